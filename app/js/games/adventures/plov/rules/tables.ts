/*
 * Turns the ids of a day into fresh tables, clean and without guests, by adding the place of a
 * table's row to the offsets that its kind shares.
 */
import { TABLE_KINDS, TABLES } from '../tables/room.ts';
import type { Table } from './records.ts';

/** Where the tables of a day stand, and where one sits and serves at them. */
export function tablesOf(ids: readonly string[]): Table[] {
  // The order is that of TABLES, not of `ids`; an id that TABLES lacks simply yields nothing.
  return TABLES.filter(({ id }) => ids.includes(id)).map((row) => {
    const { cap, rect, hit, use, bubble, seats } = TABLE_KINDS[row.kind];
    // Only the corner moves; width and height stay.
    const box = ([x, y, w, h]: readonly [number, number, number, number]) => ({ x: row.x + x, y: row.y + y, w, h });
    const point = ([x, y]: readonly [number, number]) => ({ x: row.x + x, y: row.y + y });
    return {
      ...row,
      cap,
      rect: box(rect),
      hit: box(hit),
      use: point(use),
      bubble: point(bubble),
      seats: seats.map(({ dx, dy, dir, pose }) => ({ x: row.x + dx, y: row.y + dy, dir, pose })),
      group: undefined,
      dirty: false,
      food: [],
    };
  });
}
