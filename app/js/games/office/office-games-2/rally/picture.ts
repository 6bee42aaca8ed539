/*
 * Paints the game's icon: a corridor narrowing into the distance, with a figure on a chair in it.
 * The ceiling and floor follow the given size, while walls and figure sit at fixed places for a
 * width of 96.
 */
import { fillDisc, filler, fillShape } from '#lib/canvas.ts';

export function drawIcon(context: CanvasRenderingContext2D, width: number, height: number): void {
  const shape = (colour: string, ...points: (readonly [number, number])[]) => fillShape(context, colour, points);
  const box = filler(context);
  box('#8a8a90', 0, 0, width, 20);
  shape('#3a5876', [30, 20], [66, 20], [width, height], [0, height]);
  shape('#c8c2aa', [0, 8], [30, 20], [0, height]);
  shape('#c8c2aa', [96, 8], [66, 20], [96, height]);
  box('#31456e', 40, 30, 16, 16);
  fillDisc(context, '#d6b48a', 48, 26, 5);
  box('#25272e', 34, 46, 28, 4);
  box('#25272e', 36, 50, 8, 6);
  box('#25272e', 52, 50, 8, 6);
}
