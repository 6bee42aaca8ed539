import { H, type Theme } from '../rules/records.ts';
import type { Pen, UI } from '../ui.ts';

export const ORANGE = '#f0a040';

export const DIM = '#9a8fb8';

/** A strip of a theme's ground from `x0` on, down to the foot of the picture. */
export function groundStrip(
  ui: UI,
  pen: Pen,
  theme: Theme,
  camera: number,
  y: number,
  x0: number,
  width: number,
): void {
  const sheet = ui.S?.tiles[theme];
  if (!sheet) return;
  pen.save();
  pen.beginPath();
  pen.rect(x0, 0, width, H);
  pen.clip();
  const shift = ((Math.round(camera) % 16) + 16) % 16;
  for (let x = x0 - shift; x < x0 + width; x += 16) {
    pen.drawImage(sheet, 16, 0, 16, 16, x, y, 16, 16);
    for (let row = y + 16; row < H; row += 16) pen.drawImage(sheet, 16, 16, 16, 16, x, row, 16, 16);
  }
  pen.restore();
}
