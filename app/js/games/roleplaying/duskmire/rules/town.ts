/*
 * Builds the town, level 0, from fixed tables and formulas without a random generator, so its
 * ground comes out the same each time. Order matters: trees and floor come first, then the brook,
 * then the houses, and the paths last, because paving takes hold only on cells that are still
 * floor. After the ground come the way down, the objects and the people, whose cells are added to
 * the level's goals. The whole map is marked as explored.
 */
import { room } from './dig.ts';
import type { House } from './level.ts';
import { Level, THEMES, tile } from './level.ts';
import { npcAt } from './npcs.ts';
import { hashSeed } from './random.ts';

const houses: readonly (readonly [look: House['look'], x: number, y: number, w: number, h: number])[] = [
  ['cathedral', 13, 3, 7, 5],
  ['smithy', 6, 10, 4, 3],
  ['healer', 23, 10, 4, 3],
  ['tavern', 6, 19, 5, 3],
  ['witch', 26, 20, 3, 3],
  ['home', 17, 22, 3, 3],
  ['home', 12, 24, 3, 3],
];

const people: readonly (readonly [id: string, x: number, y: number])[] = [
  ['brandoc', 8, 14],
  ['saldric', 24, 14],
  ['vessaly', 26, 24],
  ['marta', 9, 23],
  ['oldan', 13, 17],
  ['tobble', 20, 19],
  ['goose', 18, 16],
];

/** Harrowmere stands as it has always stood; only the people change. */
export function buildTown(): Level {
  const level = new Level(0, 34, 32, THEMES.town);
  const { w, h } = level;
  // One byte for each cell: 0 is bare ground, 1 a path and 2 the plank over the brook.
  level.paving = new Uint8Array(w * h);
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      // Distance to the nearest border. The outer two rings are solid wood; in the next two a hash
      // of the cell leaves about one in three open, which makes the edge ragged.
      const edge = Math.min(x, y, w - 1 - x, h - 1 - y);
      const isWood = edge < 2 || (edge < 4 && hashSeed(x, y) % 3 > 0);
      level.set(x, y, isWood ? tile.TREE : tile.FLOOR);
    }
  }
  // The brook behind which the dealer in magic lives, with a plank across.
  for (let y = 17; y < h - 2; y++) {
    // The sine moves the brook between columns 21 and 23. It is two cells wide, and rows 24 and 25
    // stay floor to carry the plank.
    const x = 22 + Math.round(Math.sin(y * 0.7));
    if (y !== 24 && y !== 25) for (const column of [x, x + 1]) level.set(column, y, tile.POOL);
    else level.paving[y * w + x] = level.paving[y * w + x + 1] = 2;
  }
  for (const [look, x, y, width, height] of houses) {
    level.houses.push({ look, ...room(x, y, width, height) });
    for (let row = y; row < y + height; row++)
      for (let column = x; column < x + width; column++) level.set(column, row, tile.HOUSE);
  }
  const pave = (x: number, y: number) => {
    const at = y * w + x;
    // Water, houses and trees are left alone, and so is anything already paved, which keeps the
    // plank from turning into path.
    if (level.get(x, y) === tile.FLOOR && !level.paving![at]) level.paving![at] = 1;
  };
  // Walks along the longer remaining side first and paves two cells abreast. It stops on reaching
  // the goal, without paving from that cell.
  const path = (x: number, y: number, toX: number, toY: number) => {
    while (x !== toX || y !== toY) {
      pave(x, y);
      pave(x + 1, y);
      if (y !== toY && (x === toX || Math.abs(toY - y) > Math.abs(toX - x))) y += Math.sign(toY - y);
      else x += Math.sign(toX - x);
    }
  };
  path(16, 17, 16, 8);
  // The first five people get a path from the square, so the order of the table matters; tobble
  // and the goose have none.
  for (const [, x, y] of people.slice(0, 5)) path(16, 17, x, y);
  // The square is a disc of radius 3.2 around (16.5, 16.5).
  for (let y = 14; y < 20; y++) for (let x = 14; x < 20; x++) if (Math.hypot(x - 16.5, y - 16.5) < 3.2) pave(x, y);
  level.down = { x: 16, y: 9 };
  level.set(16, 9, tile.DOWN);
  level.goals.push(level.down);
  level.addObject({ type: 'well', x: 16, y: 15, solid: true });
  level.addObject({ type: 'sign', x: 18, y: 10, solid: true, what: 'cathedral' });
  level.addObject({ type: 'sign', x: 11, y: 21, solid: true, what: 'tavern' });
  for (const [x, y] of [
    [10, 12],
    [5, 14],
    [11, 19],
  ] as const)
    level.addObject({ type: 'barrel', x, y, solid: true, used: false, what: 'town' });
  level.genObjects = level.objects.length;
  level.portalSpot = { x: 18, y: 19 };
  for (const [id, x, y] of people) {
    const npc = npcAt(level, id, x, y);
    // Uses the cell the person actually has, not the one asked for in the table.
    level.goals.push({ x: npc.tx, y: npc.ty });
  }
  level.explored.fill(1);
  return level;
}
