import { centred, draw, measure } from './font.ts';

export type Pen = CanvasRenderingContext2D;

export const GOLD = '#f4c86a';
export const INK = '#efe4cc';
export const SHADOW = '#0c0814';
export const DIM = '#9a8a70';
/** The usual box: fill, light edge, dark edge. */
export const BOX = ['rgba(20,14,32,0.94)', '#d8b884', '#4a3020'] as const;

/** A box whose upper edges catch the light. */
export function bevel(pen: Pen, x: number, y: number, w: number, h: number, ...colours: readonly string[]): void {
  const [fill = '', light = '', dark = ''] = colours;
  pen.fillStyle = fill;
  pen.fillRect(x, y, w, h);
  pen.fillStyle = light;
  pen.fillRect(x, y, w, 2);
  pen.fillRect(x, y, 2, h);
  pen.fillStyle = dark;
  pen.fillRect(x, y + h - 2, w, 2);
  pen.fillRect(x + w - 2, y, 2, h);
  pen.fillStyle = '#000000';
  pen.fillRect(x - 1, y - 1, w + 2, 1);
  pen.fillRect(x - 1, y + h, w + 2, 1);
  pen.fillRect(x - 1, y, 1, h);
  pen.fillRect(x + w, y, 1, h);
}

/** A row of a list: lit, it is what Enter does. */
export function row(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  w: number,
  { isLit = false, isEnabled = true, note = '', indent = 12 } = {},
): void {
  if (isLit) {
    pen.fillStyle = isEnabled ? GOLD : '#8a7450';
    pen.fillRect(x, y, w, 20);
  }
  const ink = isLit ? '#1c1840' : isEnabled ? INK : '#7c7066';
  draw(pen, 'text', text, x + indent, y + 2, ink, isLit ? undefined : SHADOW);
  if (note)
    draw(
      pen,
      'text',
      note,
      x + w - measure('text', note) - 10,
      y + 2,
      isLit ? '#3c2c50' : DIM,
      isLit ? undefined : SHADOW,
    );
}

/** Letters twice as large, from pixels that stay pixels. */
export function large(
  pen: Pen,
  font: 'text' | 'bold',
  text: string,
  x: number,
  y: number,
  scale: number,
  colour: string,
): void {
  const width = measure(font, text) + 2;
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, width);
  canvas.height = 18;
  draw(canvas.getContext('2d')!, font, text, 1, 1, colour, '#05030a');
  pen.imageSmoothingEnabled = false;
  pen.drawImage(canvas, Math.round(x - (width * scale) / 2), y, width * scale, 18 * scale);
}

export const UIKit = { bevel, GOLD, INK, SHADOW, centred };
