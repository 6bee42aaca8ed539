/*
 * Turns an npc or a goal into the name of a place by searching the zone tables. Both questions
 * share the map `known`, where answers stay for good, so the tables must not change while the
 * program runs.
 */
import type { Point, ZoneDef } from '../rules/records.ts';
import { FOES } from '../tables/foes.ts';
import type { Goal } from '../tables/quest-row.ts';
import { ZONES, zoneName } from '../tables/zones.ts';

const known = new Map<string, string>();
/**
 * These two zones are never searched, so no name is taken from them.
 */
const zones = Object.values(ZONES).filter(({ id }) => id !== 'greybox' && id !== 'showroom');

function nameAt(zone: ZoneDef, { x, z }: Point): string {
  const area = zone.areas.find(({ x0, x1, z0, z1 }) => x > x0 && x < x1 && z > z0 && z < z1);
  return area ? `${zoneName(zone.id)}, ${area.name}` : zoneName(zone.id);
}
function find(find1: (zone: ZoneDef) => Point | undefined, first = ''): string {
  // Puts the zone `first` in front and leaves the others in table order, as the sort is stable;
  // `toSorted` works on a copy.
  for (const zone of zones.toSorted((one, other) => Number(other.id === first) - Number(one.id === first))) {
    const point = find1(zone);
    if (point) return nameAt(zone, point);
  }
  return '';
}

/** Where somebody lives, as one would tell a newcomer. */
export const whereIs = (npc: string): string => {
  if (!known.has(npc))
    known.set(
      npc,
      find(({ npcs }) => npcs.find(({ id }) => id === npc)),
    );
  return known.get(npc)!;
};

/** Where a goal is reached; if there are several places, the one where whoever asks lives. */
export function placeOf(goal: Goal, giver: string): string {
  // The giver is part of the key because the same goal may have another answer for another giver.
  const key = JSON.stringify([goal, giver]);
  const home = zones.find(({ npcs }) => npcs.some(({ id }) => id === giver))?.id;
  let place = known.get(key);
  if (place === undefined) {
    const middle = ({ x0, x1, z0, z1 }: ZoneDef['areas'][number]) => ({ x: (x0 + x1) / 2, z: (z0 + z1) / 2 });
    // The goal's own zone goes first, then its area. Only the last search, for things and foes,
    // starts from the giver's home.
    if (goal.zone) place = zoneName(goal.zone);
    else if (goal.area) place = find(({ areas }) => areas.filter(({ id }) => id === goal.area).map(middle)[0]);
    else if (goal.obj === 'incubator_chest') place = zoneName('incubator');
    else
      place = find(
        ({ objects, foes }) =>
          objects.find(({ id, give }) => (goal.obj ? id === goal.obj : give === goal.item)) ??
          foes.find(({ id }) => FOES[id]!.drops.some(({ item }) => item === goal.item)),
        home,
      );
    known.set(key, place);
  }
  return place;
}
