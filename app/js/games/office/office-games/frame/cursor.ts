import type { Cell } from '#lib/board.ts';
import { clamp } from '#lib/numbers.ts';

export type Arrow = 'left' | 'right' | 'up' | 'down';

export const arrowKeys: Readonly<Record<string, Arrow>> = {
  arrowleft: 'left',
  arrowright: 'right',
  arrowup: 'up',
  arrowdown: 'down',
};
const steps = { left: [0, -1], right: [0, 1], up: [-1, 0], down: [1, 0] } as const;

/** The cell chosen by keys on a square board; the first key shows it in the middle. */
export function stepCursor(cursor: Cell | null, arrow: Arrow, size: number): Cell {
  if (!cursor) return { r: Math.floor(size / 2), c: Math.floor(size / 2) };
  const [dr, dc] = steps[arrow];
  return { r: clamp(cursor.r + dr, 0, size - 1), c: clamp(cursor.c + dc, 0, size - 1) };
}
