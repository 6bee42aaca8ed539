/*
 * Finds grid places by first fit, searching row by row from the top left again for each thing, so
 * a later small one can fill a gap.
 */
import { footprint } from '../../rules/items.ts';

interface Placed<Thing> {
  it: Thing;
  x: number;
  y: number;
  w: number;
  h: number;
}

/** Lays things into columns, each at the first place that is free. */
export function pack<Thing extends { id: string }>(
  list: readonly Thing[],
  cols: number,
): { cells: Placed<Thing>[]; rows: number } {
  const taken: boolean[] = [];
  const cells: Placed<Thing>[] = [];
  const isFree = (x: number, y: number, w: number, h: number) => {
    for (let row = y; row < y + h; row++)
      for (let column = x; column < x + w; column++) if (taken[row * cols + column]) return false;
    return true;
  };
  for (const it of list) {
    const [wide, h] = footprint(it.id);
    // Cut to the grid's width, or a wider thing would never fit.
    const w = Math.min(wide, cols);
    let [x, y] = [0, 0];
    while (!isFree(x, y, w, h)) {
      // With 4 columns and 2 taken at the left, a thing 3 wide fails at x 0 and 1, then starts the
      // next row.
      if (++x + w <= cols) continue;
      x = 0;
      y++;
    }
    for (let row = y; row < y + h; row++)
      for (let column = x; column < x + w; column++) taken[row * cols + column] = true;
    cells.push({ it, x, y, w, h });
  }
  return { cells, rows: cells.reduce((most, { y, h }) => Math.max(most, y + h), 0) };
}
