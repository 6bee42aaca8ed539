/*
 * Holds the piece colours that the icon and the running game share, and paints the icon from a
 * fixed list of blocks.
 */
import { filler } from '#lib/canvas.ts';

/** The colour of each piece type. */
export const COLORS = ['#35b8d8', '#e8c030', '#a060d0', '#50b850', '#e05048', '#4870d8', '#e88830'] as const;

/** Column, row and type. */
const blocks = [
  [2, 3, 0],
  [3, 3, 0],
  [4, 3, 0],
  [5, 3, 0],
  [0, 2, 5],
  [0, 3, 5],
  [1, 3, 5],
  [6, 2, 4],
  [6, 3, 4],
  [7, 3, 4],
  [3, 2, 2],
  [4, 2, 2],
  [4, 1, 2],
  [5, 2, 6],
  [5, 1, 6],
  [5, 0, 6],
] as const;

export function drawIcon(context: CanvasRenderingContext2D, width: number, height: number): void {
  const box = filler(context);
  box('#171c27', 0, 0, width, height);
  // Positions are fixed pixels: column 7 ends at x 88 and row 3 at y 53, whatever width and height
  // are.
  for (const [column, row, type] of blocks) {
    const x = 8 + 10 * column;
    const y = 6 + 12 * row;
    box(COLORS[type], x, y, 10, 11);
    box('rgba(255,255,255,0.5)', x, y, 10, 2);
    box('rgba(0,0,0,0.35)', x, y + 9, 10, 2);
  }
}
