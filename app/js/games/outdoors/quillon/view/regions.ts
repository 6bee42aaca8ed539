// What is hidden until one walks in.
import type { Grid } from '../levels/text.ts';
import { at } from '../levels/text.ts';

const sides = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;

/** Numbers the groups of `X` cells that touch side by side; every other cell has −1. */
export function numberRegions(lv: Grid): { region: Int32Array; count: number } {
  const region = new Int32Array(lv.w * lv.h).fill(-1);
  let count = 0;
  for (let cell = 0; cell < region.length; cell++) {
    if (lv.tiles[cell] !== 'X' || region[cell] !== -1) continue;
    const open = [cell];
    region[cell] = count;
    while (open.length) {
      const from = open.pop()!;
      for (const [dx, dy] of sides) {
        const [x, y] = [(from % lv.w) + dx, Math.floor(from / lv.w) + dy];
        const to = y * lv.w + x;
        if (at(lv, x, y) !== 'X' || region[to] !== -1) continue;
        region[to] = count;
        open.push(to);
      }
    }
    count++;
  }
  return { region, count };
}
/** What lies inside a region is covered with it, cell by cell from its edge. */
export function coversOf(lv: Grid, region: Int32Array): Int32Array {
  const covers = region.slice();
  const open = [...covers.keys()].filter((cell) => covers[cell]! >= 0);
  while (open.length) {
    const from = open.shift()!;
    for (const [dx, dy] of sides) {
      const [x, y] = [(from % lv.w) + dx, Math.floor(from / lv.w) + dy];
      const to = y * lv.w + x;
      if (!'oF'.includes(at(lv, x, y)) || covers[to] !== -1) continue;
      // A thing beside a wall of covers is inside only when it is shut in.
      const isShut = sides.every(([ox, oy]) => {
        const side = at(lv, x + ox, y + oy);
        return side === 'X' || side === 'o' || side === 'F';
      });
      if (!isShut) continue;
      covers[to] = covers[from]!;
      open.push(to);
    }
  }
  return covers;
}
