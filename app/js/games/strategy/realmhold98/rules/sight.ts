import { Seen } from '#kits/games/seen.ts';
import { MAP } from '../tables/constants.ts';
import { OBJ } from '../tables/objects.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import { sharers } from './realm.ts';
import type { GameState, WorldMap } from './types.ts';

// Who sees what, and what was ever seen.

/** A look around writes into the cells that somebody keeps. */
const look = ({ w, h }: Pick<WorldMap, 'w' | 'h'>, cells: Uint8Array, c: number, r: number, rad: number): void =>
  void new Seen(w, h, { circle: 'disc', cells }).reveal(c, r, Math.floor(rad));

/** Marks cells as explored for the player and the people who share his sight; an allied computer keeps its own map. */
export function reveal(state: GameState, player: number, l: number, c: number, r: number, rad: number): void {
  const kept = sharers(state, player).filter(({ id, human }) => id === player || human);
  for (const { seen } of kept) if (seen[l]) look(state.map, seen[l], c, r, rad);
}

interface Source {
  c: number;
  r: number;
  rad: number;
}
function sources(state: GameState, player: number, l: number): Source[] {
  const heroes = Heroes.heroesOf(state, player)
    .filter((hero) => hero.l === l)
    .map((hero) => ({ c: hero.c, r: hero.r, rad: Math.floor(Heroes.sight(hero)) }));
  const places = state.map.objs.flatMap((object): Source[] => {
    if (object.owner !== player || object.gone || object.l !== l) return [];
    const door = MapData.entry(object) ?? object;
    const rad = object.t === 'town' ? MAP.townSight : (OBJ[object.t]?.sight ?? MAP.mineSight);
    return [{ c: door.c, r: door.r, rad }];
  });
  return [...heroes, ...places];
}

/** 1 for each cell that the player sees now, with the eyes of all allies unless `alone`. */
export function visible(state: GameState, player: number, l: number, alone = false): Uint8Array {
  const { map } = state;
  const seen = new Uint8Array(map.w * map.h);
  const eyes = alone ? [state.players[player]!] : sharers(state, player);
  for (const { id } of eyes) for (const { c, r, rad } of sources(state, id, l)) look(map, seen, c, r, rad);
  if (!Holdings.list(state, player).some(Holdings.beaconOf)) return seen;
  const mark = (c: number, r: number) => {
    const cell = MapData.idx(map, c, r);
    seen[cell] = 1;
    const own = state.players[player]!.seen[l];
    if (own) own[cell] = 1;
  };
  for (const hero of state.heroes) if (hero.alive && hero.boat !== null && hero.l === l) mark(hero.c, hero.r);
  for (const object of map.objs) if (object.t === 'boat' && !object.gone && object.l === l) mark(object.c, object.r);
  return seen;
}
