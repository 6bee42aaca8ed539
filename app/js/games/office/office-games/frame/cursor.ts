import type { Cell } from '#lib/board.ts';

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
  const within = (value: number) => Math.min(size - 1, Math.max(0, value));
  return { r: within(cursor.r + dr), c: within(cursor.c + dc) };
}
