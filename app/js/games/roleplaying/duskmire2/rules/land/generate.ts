import { ringCells } from '#lib/cells.ts';
import { Dice } from '#lib/dice.ts';
import { strHash } from '../core.ts';
import type { Area, AreaId } from '../types.ts';
import { Land, WK } from './area.ts';
import { dungeon } from './dungeons.ts';
import { outdoors } from './outdoors.ts';
import { town } from './town.ts';

/** A place, from the game's seed and its id alone. */
export function generate(id: AreaId, seed: number): Area {
  const area = new Land(id);
  const rng = new Dice(Math.imul(seed + 1, 0x9e3779b1) ^ strHash(id));
  if (area.def.town) town(area, rng);
  else if (area.dungeon) dungeon(area, rng);
  else {
    outdoors(area, rng);
    emptyFarRock(area);
  }
  return area;
}

/** Nobody sees rock behind rock. */
function emptyFarRock(area: Area): void {
  const isLand = (x: number, y: number) =>
    area.in(x, y) && (area.walk[area.i(x, y)] === 1 || area.wall[area.i(x, y)] !== WK.cliff);
  const far: number[] = [];
  for (let y = 0; y < area.h; y++)
    for (let x = 0; x < area.w; x++) {
      const isSeen = [0, 1, 2].some((ring) => [...ringCells(ring)].some(([dx, dy]) => isLand(x + dx, y + dy)));
      if (!isSeen) far.push(area.i(x, y));
    }
  for (const cell of far) area.wall[cell] = area.ter[cell] = 0;
}
