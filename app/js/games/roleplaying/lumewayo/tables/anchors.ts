/*
 * Lists the named anchor places, each with a zone and a spot on its floor given by x and z, and
 * offers them by id through ANCHORS.
 */
import type { AnchorPlace } from '../rules/nav.ts';

export interface Anchor extends AnchorPlace {
  name: string;
}
const list: readonly Anchor[] = [
  { id: 'a_clock', zone: 'base', x: 0, z: 6, name: 'Под часами' },
  { id: 'a_canteen', zone: 'base', x: 40, z: 40, name: 'У столовой' },
  { id: 'a_scales', zone: 'supply', x: 0, z: 14, name: 'У весов' },
  { id: 'a_belt', zone: 'supply', x: -44, z: -42, name: 'За лентой' },
  { id: 'a_map', zone: 'control', x: 0, z: 12, name: 'Под картой' },
  { id: 'a_hall', zone: 'storage', x: 0, z: 22, name: 'Окно выдачи' },
  { id: 'a_chess', zone: 'storage', x: 52, z: -46, name: 'У шахматистов' },
  { id: 'a_night', zone: 'storage2', x: 0, z: 34, name: 'Ночная смена' },
];
/**
 * Ids must stay unique over all zones, since a repeated one would silently replace the earlier
 * place.
 */
export const ANCHORS: Readonly<Record<string, Anchor>> = Object.fromEntries(list.map((anchor) => [anchor.id, anchor]));
