import { type Kind, list, number, type Shape, whole, wholeRecord } from '#lib/saved-state.ts';

// What the record of a round may hold. Whatever a game counts up to, or walks along, has bounds.

export const within =
  (from: number, to: number): Kind =>
  (value) =>
    number(value) && (value as number) >= from && (value as number) <= to;
export const count = whole(0, 10_000_000);
/** Seconds or frames. */
export const duration = within(0, 1_000_000);
export const things = (shape: Shape): Kind => list(wholeRecord(shape));
/** The same, but at least two: a way, or a body behind its head. */
export const row =
  (shape: Shape): Kind =>
  (value) =>
    things(shape)(value) && (value as unknown[]).length > 1;
/** A square board's cells, row by row. */
export const board = (kind: Kind, rows: number, columns = rows): Kind => list(list(kind, columns), rows);
