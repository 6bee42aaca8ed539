/*
 * Finds the cells a hero must walk to before a war can begin, by numbering connected ground on
 * each level and then searching outward from the ground the hero stands on. The generator pauses
 * after each level is numbered and does the search in one go afterwards. Answers are tried in a
 * fixed order: enemy towns on the same ground, the first portal of a chain towards one, boats
 * ashore, then shipyards. An empty set means that no road was found.
 */
import { MP } from '../../tables/constants.ts';
import { OBJ } from '../../tables/objects.ts';
import { grid, stepCosts } from '../ground.ts';
import * as Holdings from '../holdings.ts';
import * as MapData from '../map-data.ts';
import { exitsOf } from '../map-file.ts';
import { afford, isFoe } from '../realm.ts';
import type { GameState, Hero, MapObject } from '../types.ts';
import { truceOf } from './plan.ts';

// How one comes to the enemies at all: over land, down a stair, or by boat.

/** Ground that hangs together once its guards are gone has one number; 0 is closed. */
function regionsOf(state: GameState, hero: Hero, l: number): Int32Array {
  const { w, h } = state.map;
  const ground = grid(state, l);
  const prices = stepCosts(state, hero, ground, l);
  const regions = new Int32Array(w * h);
  // A door cell can take the number of its neighbour but is neither a seed nor spread from, so two
  // grounds that touch only at a door stay apart.
  const isDoor = (cell: number) => ground.entry[cell] !== 0 && ground.guard[cell] !== 2;
  let count = 0;
  for (let first = 0; first < regions.length; first++) {
    if (regions[first] || isDoor(first) || prices(first) <= 0) continue;
    regions[first] = ++count;
    for (const open = [first]; open.length > 0; ) {
      const cell = open.pop()!;
      if (isDoor(cell)) continue;
      const c = cell % w;
      for (let dr = -w; dr <= w; dr += w)
        for (let dc = -1; dc <= 1; dc++) {
          const next = cell + dr + dc;
          // The column test stops a wrap into the next row: with w = 10, cell 19 plus 1 is cell
          // 20, but column 10 is refused.
          if (c + dc < 0 || c + dc >= w || next < 0 || next >= regions.length) continue;
          if (regions[next] || prices(next) <= 0) continue;
          regions[next] = count;
          open.push(next);
        }
    }
  }
  return regions;
}

/** Cells to which the leader should go for a war: enemies' gates, or the door, boat or yard that leads on. */
export function* roadsToWar(state: GameState, hero: Hero): Generator<null, Set<number>> {
  const { map } = state;
  const levels: Int32Array[] = [];
  for (let l = 0; l < map.levels; l++) {
    levels.push(regionsOf(state, hero, l));
    yield null;
  }
  const cellOf = (object: MapObject) => {
    const door = MapData.entry(object);
    return door && MapData.inside(map, door.c, door.r) ? MapData.idx(map, door.c, door.r) : 0;
  };
  // The level goes into the millions, so region 3 of level 1 is 1000003 and cannot be mistaken for
  // region 3 of level 0.
  const regionOf = (object: MapObject) => object.l * 1e6 + levels[object.l]![cellOf(object)]!;
  const around = [-map.w - 1, -map.w, -map.w + 1, -1, 1, map.w - 1, map.w, map.w + 1];
  const at = MapData.idx(map, hero.c, hero.r);
  const own = levels[hero.l]!;
  // Whoever stands in a door belongs to the ground before it.
  const here = hero.l * 1e6 + (own[at] || own[at + map.w] || 0);
  const towns = Holdings.list(state).filter(
    ({ owner }) => owner >= 0 && isFoe(state, hero.owner, owner) && state.day >= truceOf(state, owner),
  );
  const near = towns.filter((town) => regionOf(town) === here);
  if (near.length > 0) return new Set(near.map(cellOf));

  const hostile = new Set(towns.map(regionOf));
  const doors = map.objs.filter(({ t, gone }) => !gone && OBJ[t]?.kind === 'portal');
  const known = new Set([here]);
  const open: { region: number; first: MapObject | null }[] = [{ region: here, first: null }];
  // A breadth-first search over regions. Each entry keeps the first portal taken from here, so a
  // chain through A and then B answers with A, the one that can be walked to now.
  for (let step = open.shift(); step; step = open.shift()) {
    const { region, first } = step;
    if (first && hostile.has(region)) return new Set([cellOf(first)]);
    for (const door of doors) {
      const exit = regionOf(door) === region ? exitsOf(map, door)[0] : undefined;
      if (!exit || known.has(regionOf(exit))) continue;
      known.add(regionOf(exit));
      open.push({ region: regionOf(exit), first: first ?? door });
    }
  }

  if (hero.boat !== null) return new Set();
  // Takes the level off again, because `own` holds bare region numbers.
  const region = here % 1e6;
  const isAshore = (object: MapObject) => around.some((step) => own[cellOf(object) + step] === region);
  const afloat = map.objs.filter((one) => !one.gone && one.l === hero.l && one.t === 'boat' && isAshore(one));
  if (afloat.length > 0) return new Set(afloat.map(cellOf));
  if (!afford(state.players[hero.owner]!.res, MP.boat)) return new Set();
  return new Set(
    map.objs
      .filter((one) => !one.gone && one.t === 'shipyard' && regionOf(one) === here && cellOf(one) !== at)
      .map(cellOf),
  );
}
