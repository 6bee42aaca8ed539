/*
 * Draws the game's icon: a paper plane, a red ball and a crosshair before a window and a desk.
 * Only wall and desk follow the given size; the rest has fixed places.
 */
import { fillDisc, filler } from '#lib/canvas.ts';

export function drawIcon(context: CanvasRenderingContext2D, width: number, height: number): void {
  const box = filler(context);
  box('#cfc9b6', 0, 0, width, height);
  box('#9fc9ea', 6, 6, 38, 22);
  box('#7e5f38', 0, 46, width, height - 46);
  context.fillStyle = '#f4f4ee';
  context.beginPath();
  for (const [x, y] of [
    [34, 20],
    [16, 14],
    [20, 20],
    [16, 26],
  ] as const)
    context.lineTo(x, y);
  context.fill();
  fillDisc(context, '#c0392b', 24, 38, 6);
  context.strokeStyle = '#ff3b2f';
  context.lineWidth = 2;
  context.beginPath();
  context.arc(66, 28, 14, 0, 2 * Math.PI);
  // Moving first keeps the circle and the two lines unconnected.
  context.moveTo(46, 28);
  context.lineTo(86, 28);
  context.moveTo(66, 8);
  context.lineTo(66, 48);
  context.stroke();
}
