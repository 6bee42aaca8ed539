import type { Land, Marker } from '../types.ts';

/** Other names that a point may stand under. */
const others: Readonly<Record<string, string>> = {
  trader_tavrovsk: 'trader',
  mechanic_tavrovsk: 'mechanic',
  medic_tavrovsk: 'medic',
  crate_blackbox: 'blackbox_crate',
  wreck_kitehawk2: 'kitehawk2',
  wreck_kitehawk3: 'kitehawk3',
  wreck_kitehawk4: 'kitehawk4',
  wreck_kitehawk5: 'kitehawk5',
};

export const markerOf = (world: Land, name: string): Marker | undefined =>
  world.markers[name] ?? world.markers[others[name] ?? ''];

/** Everything that burns to sit by. */
export const campfires = ({ markers }: Pick<Land, 'markers'>): Marker[] =>
  Object.keys(markers).flatMap((name) => (name.startsWith('fire_') ? markers[name]! : []));

/** Where people of a place sit together. */
export const fireOf = (world: Land, place: string): Marker | undefined =>
  world.markers[`fire_${place}`] ?? world.markers[`camp_${place}`];
