/*
 * Turns heroes, places and ground into short lines of Russian text. Each of the line builders
 * lists its possible lines, leaves an empty string where one does not apply, and filters those out
 * at the end. Numbers of foreign or neutral troops pass through a table of vague words, while the
 * player's own army is counted exactly.
 */
import * as MapData from '../rules/map-data.ts';
import * as MapFile from '../rules/map-file.ts';
import { isFoe } from '../rules/realm.ts';
import type { GameState, Hero, MapObject, StackPlan } from '../rules/types.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { PLAYER_NAMES } from '../tables/constants.ts';
import { FIELDS, ROADS } from '../tables/grounds.ts';
import { OBJ } from '../tables/objects.ts';
import { UNITS } from '../tables/units.ts';

// What the map says of a place.

/** Nobody counts a crowd exactly from afar. */
const crowds: readonly (readonly [number, string])[] = [
  [4, 'горстка'],
  [9, 'кучка'],
  [19, 'отряд'],
  [49, 'толпа'],
  [99, 'орда'],
  [249, 'полчище'],
  [Number.POSITIVE_INFINITY, 'тьма'],
];
/**
 * Takes the first bound that is not below the count: 19 is «отряд», 20 is already «толпа». The
 * bounds must rise, and the infinite last one makes sure that any large count finds a word.
 */
export const crowd = (count: number): string => crowds.find(([most]) => count <= most)![1];

/**
 * A negative owner means nobody. Names go by the player's colour, with the owner's number standing
 * in when there is no such player.
 */
export const whose = ({ players }: Pick<GameState, 'players'>, owner: number): string =>
  owner < 0 ? 'Ничьё' : `Владеет ${PLAYER_NAMES[players[owner]?.color ?? owner]!.toLowerCase()} игрок`;

export const armyLine = (army: readonly (StackPlan | null)[]): string =>
  army.flatMap((stack) => (stack ? [`${UNITS[stack.unit]!.many}: ${crowd(stack.count)}`] : [])).join(', ');

export function heroLines(state: GameState, hero: Hero, pid: number): string[] {
  const isOwn = hero.owner === pid;
  return [
    `${hero.name}, ${hero.level}-й уровень`,
    isOwn ? '' : whose(state, hero.owner),
    isOwn
      ? hero.army.flatMap((stack) => (stack ? [`${UNITS[stack.unit]!.many}: ${stack.count}`] : [])).join(', ')
      : armyLine(hero.army),
    isFoe(state, pid, hero.owner) ? 'Враг' : '',
  ].filter(Boolean);
}

/**
 * Monsters and artifacts need their unit or art set to get their own text; without it they fall
 * through to the general lines.
 */
export function placeLines(state: GameState, object: MapObject, hero: Hero | null): string[] {
  const type = OBJ[object.t]!;
  if (type.kind === 'monster' && object.unit)
    return [
      object.name ?? `${UNITS[object.unit]!.many}: ${crowd(object.count ?? 1)}`,
      object.owner < 0 ? (UNITS[object.unit]!.about ?? '') : whose(state, object.owner),
    ].filter(Boolean);
  if (type.kind === 'artifact' && object.art) {
    const art = ARTIFACTS[object.art]!;
    return [art.name, art.about];
  }
  // The visit is a matter of the chosen hero, so with no hero, or no list of visitors, the line is
  // left out.
  const isOld = hero !== null && object.served?.includes(hero.id) === true;
  return [
    MapFile.objName(object),
    type.about,
    type.flagged ? whose(state, object.owner) : '',
    isOld ? `${hero.name} здесь уже был${hero.name.endsWith('а') ? 'а' : ''}` : '',
  ].filter(Boolean);
}

export function groundLines({ map }: GameState, l: number, c: number, r: number): string[] {
  const at = MapData.idx(map, c, r);
  const { name, cost } = MapData.terrainAt(map, l, c, r);
  // A missing layer or cell falls back to entry 0 of the table.
  const field = FIELDS[map.over[l]?.[at] ?? 0]!;
  // A road does two things below: it joins the ground's name, and it silences the line about tired
  // feet.
  const road = ROADS[map.road[l]?.[at] ?? 0]!;
  return [
    road.id ? `${name}, ${road.name.toLowerCase()}` : name,
    cost > 1 && !road.id ? 'Ноги устают быстрее' : '',
    field.id ? `${field.name}. ${field.about}` : '',
  ].filter(Boolean);
}
