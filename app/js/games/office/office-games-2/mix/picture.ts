/*
 * Paints a small picture: six pale tiles in two rows of three on a green ground, with five simple
 * things laid over them. Positions are fixed pixels, reaching 92 by 57 with the shadows; `width`
 * and `height` stretch nothing but the ground.
 */
import { fillDisc, filler } from '#lib/canvas.ts';

const tiles = ['#c9d8f0', '#f6e6a0', '#f6c6d0', '#f2b0a8', '#f6d0a0', '#b8e6b8'];

export function drawIcon(context: CanvasRenderingContext2D, width: number, height: number): void {
  const box = filler(context);
  const disc = (colour: string, x: number, y: number, radius: number) => fillDisc(context, colour, x, y, radius);
  box('#35523f', 0, 0, width, height);
  for (const [index, colour] of tiles.entries()) {
    const x = 6 + 29 * (index % 3);
    const y = 4 + 27 * Math.floor(index / 3);
    box('rgba(0,0,0,0.25)', x + 2, y + 2, 26, 24);
    box(colour, x, y, 26, 24);
  }
  disc('#c8322a', 19, 17, 6);
  box('#e2b020', 40, 10, 5, 14);
  box('#e8a0b0', 65, 14, 14, 8);
  disc('#e07a20', 19, 44, 7);
  box('#2e8a46', 66, 36, 6, 14);
}
