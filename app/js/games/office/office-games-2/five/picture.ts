/*
 * Gives the balls their colors, found by a ball's `colour` number, and draws the game's icon. Only
 * the icon's background follows `width` and `height`; its cells and balls have fixed places.
 */
import { fillDisc } from '#lib/canvas.ts';

export const ballColours = ['#e53935', '#1e88e5', '#43a047', '#fdd835', '#8e24aa', '#00acc1', '#6d4c41'] as const;

export function drawIcon(context: CanvasRenderingContext2D, width: number, height: number): void {
  context.fillStyle = '#808080';
  context.fillRect(0, 0, width, height);
  context.fillStyle = '#c0c0c0';
  for (let r = 0; r < 3; r++) for (let c = 0; c < 5; c++) context.fillRect(4 + 17 * c, 6 + 17 * r, 15, 15);
  const ball = (colour: string, x: number, y: number) => fillDisc(context, colour, x, y, 6);
  for (let i = 0; i < 5; i++) ball(ballColours[i]!, 11.5 + 17 * i, 31);
  ball(ballColours[0], 28, 14);
  ball(ballColours[2], 62, 48);
}
