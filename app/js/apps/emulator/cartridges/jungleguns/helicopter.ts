/*
 * Draws a helicopter from plain shapes, swaying 3 pixels up and down, with its rope hanging below.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { disc, fill } from '../../kit/scenery.ts';
import { white } from './sheets.ts';

export function paintHelicopter(context: Brush, x: number, height: number, frame: number): void {
  const y = Math.round(height + Math.sin(frame / 14) * 3);
  if (x > 280) return;
  fill(context, '#585c68', x + 6, y + 26, 1, 70);
  disc(context, '#005820', x + 8, y + 14, 16, 0.7);
  fill(context, '#005820', x + 18, y + 9, 30, 5);
  fill(context, '#005820', x + 44, y + 2, 5, 12);
  disc(context, '#a4e4fc', x, y + 12, 6, 0.8);
  fill(context, '#080810', x + 7, y, 2, 6);
  // Half the blade's length, changing every two frames so that it seems to turn.
  const blade = frame & 2 ? 30 : 12;
  fill(context, white, x + 8 - blade, y - 1, blade * 2, 2);
}
