/*
 * Answers questions about towns from the game state and the building table, and keeps nothing of
 * its own. A town holds only the keys of what it has built; most answers turn these into table
 * records through `buildings` and then take a maximum, a sum or a first match. What a player has
 * is asked anew of the towns he owns at that moment, so one building in one town is enough for a
 * yes, and a town that changes hands takes its gifts along.
 */
import { BUILDINGS } from '../tables/buildings.ts';
import type { Building } from '../tables/records.ts';
import * as MapData from './map-data.ts';
import { Moons, obj } from './realm.ts';
import type { GameState, Hero, MapObject, Town } from './types.ts';

// What a player's towns are and give; how they grow and trade stands in `towns.ts`.

export const isTown = (object: MapObject): object is Town => object.t === 'town' && !object.gone;
export const list = (state: GameState, player?: number): Town[] =>
  state.map.objs.filter(
    (object): object is Town => isTown(object) && (player === undefined || object.owner === player),
  );
export function byId(state: GameState, id: number): Town | null {
  const object = obj(state, id);
  return object && isTown(object) ? object : null;
}
export const has = (town: Town, key: string): boolean => town.built.includes(key);
export const def = (town: Pick<Town, 'faction'>, key: string): Building | null => BUILDINGS[town.faction][key] ?? null;
/**
 * A key that the town's faction has no record for drops out here and adds neither gold nor
 * defence, though `has` still says yes to it.
 */
export const buildings = (town: Town): Building[] =>
  town.built.map((key) => def(town, key)).filter((one) => one !== null);

/**
 * Compares with the entry cell, not with the object's own corner, so an object without an entry
 * has nobody at it. Fallen heroes are passed over.
 */
export const heroAtEntry = (state: GameState, object: MapObject): Hero | null => {
  const door = MapData.entry(object);
  return (
    state.heroes.find(
      ({ alive, l, c, r }) => alive && door !== null && l === object.l && c === door.c && r === door.r,
    ) ?? null
  );
};
/** The owner's hero who stands at the gate. */
export function visitor(state: GameState, town: Town): Hero | null {
  const hero = heroAtEntry(state, town);
  return hero?.owner === town.owner ? hero : null;
}

const gives = (state: GameState, player: number, gift: Building['gives']): boolean =>
  list(state, player).some((town) => buildings(town).some((building) => building.gives === gift));
export const volcano = (state: GameState, player: number): boolean => gives(state, player, 'volcano');
export const kings = (state: GameState, player: number): boolean => gives(state, player, 'kings');
export const mirrorHall = (state: GameState, player: number): boolean => gives(state, player, 'mirrorHall');
export const worldTree = (state: GameState, player: number): boolean => gives(state, player, 'worldTree');
export const harbor = (state: GameState, player: number): boolean => gives(state, player, 'harbor');
export const exchange = (state: GameState, player: number): boolean => gives(state, player, 'exchange');
export const beaconOf = (town: Town): boolean => buildings(town).some((building) => building.gives === 'beacon');

/** A town whose Heart has a house cheers all heroes of its owner. */
export const altarMorale = (state: GameState, player: number): number =>
  list(state, player).some((town) => town.heart && has(town, 'altar')) ? 1 : 0;
/** The town that raises a fallen hero. */
export const altarRise = (state: GameState, hero: Hero): Town | null =>
  list(state, hero.owner).find((town) => has(town, 'altar')) ?? null;
export const riseDays = (town: Town): number => def(town, 'altar')?.heroRise ?? 2;

/** Gold in a day: of its best hall, and of all else. */
export function goldOf(state: GameState, town: Town): number {
  // Only the best hall pays, while other buildings add up: halls of 500 and 1000 with another
  // building of 250 make 1250, and under the gold moon 1562.5, rounded to 1563. The 0 in the
  // maximum keeps a town without halls from giving minus infinity.
  const halls = buildings(town).filter(({ id }) => id.startsWith('hall'));
  const others = buildings(town).filter(({ id }) => !id.startsWith('hall'));
  const gold =
    Math.max(0, ...halls.map((hall) => hall.gold ?? 0)) + others.reduce((sum, one) => sum + (one.gold ?? 0), 0);
  return Math.round(gold * (Moons.is(state, 'gold') ? 1.25 : 1));
}

export interface DefenceBonus {
  guard: number;
  hp: number;
  morale: number;
  luck: number;
}
export function defence(town: Town): DefenceBonus {
  const bonus: DefenceBonus = { guard: 0, hp: 0, morale: 0, luck: 0 };
  for (const building of buildings(town)) {
    // Guards do not add up as the other three do: guards of 10 and 20 leave 20, but hp of 1 and 2
    // make 3.
    bonus.guard = Math.max(bonus.guard, building.guard ?? 0);
    bonus.hp += building.hp ?? 0;
    bonus.morale += building.morale ?? 0;
    bonus.luck += building.luck ?? 0;
  }
  return bonus;
}
/**
 * Looks from the highest level down, so a town that has both `fort1` and `fort3` counts as 3.
 */
export const fortOf = (town: Town): number => [3, 2, 1].find((level) => has(town, `fort${level}`)) ?? 0;
