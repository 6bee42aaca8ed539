/*
 * Paints the game's icon at fixed pixel places; only the chequered floor follows the given width
 * and height.
 */
import { filler } from '#lib/canvas.ts';

const cable = [
  [10, 46],
  [26, 46],
  [42, 46],
  [42, 30],
  [58, 30],
  [74, 30],
  [74, 14],
] as const;

export function drawIcon(context: CanvasRenderingContext2D, width: number, height: number): void {
  const box = filler(context);
  box('#3a6068', 0, 0, width, height);
  for (let y = 0; y < height; y += 16) {
    for (let x = 0; x < width; x += 16) if (((x + y) / 16) % 2 === 0) box('#42707a', x, y, 16, 16);
  }
  // Tiles of 14 at steps of 16 leave gaps of 2.
  for (const [index, [x, y]] of cable.entries()) box(index % 3 === 0 ? '#183a8c' : '#2860d2', x, y, 14, 14);
  box('#d0d0cc', 70, 8, 18, 14);
  box('#e6be3c', 74, 4, 10, 4);
}
