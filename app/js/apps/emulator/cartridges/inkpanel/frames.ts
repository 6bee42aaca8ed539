/*
 * Paints the page's ground and the ink border of a panel.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { fill } from '../../kit/scenery.ts';
import { ink, paper } from './sheets.ts';

export const panelAt = { x: 8, y: 62 };

export function paintPaper(context: Brush): void {
  fill(context, paper, 0, 0, 256, 224);
  // Fixed multiples place the specks, so they stay put from frame to frame.
  for (let speck = 0; speck < 60; speck++) fill(context, '#e4d8bc', (speck * 97) % 256, (speck * 61) % 224, 2, 1);
}

/**
 * Takes the inner area; the border lies three pixels outside it, so it covers none of the picture.
 */
export function frame(context: Brush, x: number, y: number, width: number, height: number): void {
  fill(context, ink, x - 3, y - 3, width + 6, 3);
  fill(context, ink, x - 3, y + height, width + 6, 3);
  fill(context, ink, x - 3, y, 3, height);
  fill(context, ink, x + width, y, 3, height);
}
