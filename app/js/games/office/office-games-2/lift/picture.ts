/*
 * Paints the lift game's icon from flat rectangles, later ones over earlier; wall and floor follow
 * the given size, while lift, box and worker keep fixed pixel places.
 */
import { filler } from '#lib/canvas.ts';

export function drawIcon(context: CanvasRenderingContext2D, width: number, height: number): void {
  const box = filler(context);
  box('#d9d2bd', 0, 0, width, height);
  box('#4a5f78', 0, 46, width, height - 46);
  box('#9ca3ab', 68, 10, 22, 36);
  box('#7e858d', 78, 10, 2, 36);
  box('#9a6e3a', 40, 36, 12, 10);
  box('#2a2f55', 14, 32, 3, 14);
  box('#2a2f55', 20, 32, 3, 12);
  box('#f2f0e8', 14, 20, 8, 12);
  box('#c8322a', 18, 21, 2, 8);
  box('#e8c49a', 15, 12, 7, 7);
}
