/*
 * Paints the game's icon from fixed coordinates; only the background follows the given size.
 */
import { fillDisc, filler } from '#lib/canvas.ts';

const colours = ['#c8423c', '#d98a2b', '#d8c03a', '#4f9a52'];

export function drawIcon(context: CanvasRenderingContext2D, width: number, height: number): void {
  const box = filler(context);
  box('#2b2f3a', 0, 0, width, height);
  for (const [row, colour] of colours.entries()) {
    // Six folders, 15 pixels apart, reach from 4 to 92.
    for (let column = 0; column < 6; column++) box(colour, 4 + 15 * column, 5 + 8 * row, 13, 6);
  }
  fillDisc(context, '#f4f2e8', 58, 40, 4);
  box('#c0c4cc', 36, 52, 34, 5);
  box('#2f8fd8', 40, 55, 26, 2);
}
