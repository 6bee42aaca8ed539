import { centred, draw, measure } from './font.ts';

export type Pen = CanvasRenderingContext2D;

export const GOLD = '#f4c86a';
export const INK = '#efe4cc';
export const SHADOW = '#0c0814';
export const DIM = '#9a8a70';
/** The usual box: fill, light edge, dark edge. */
export const BOX = ['rgba(20,14,32,0.94)', '#d8b884', '#4a3020'] as const;

/** The whole window, whatever of it the layout takes. */
export function cover(pen: Pen, colour: string): void {
  pen.save();
  pen.resetTransform();
  pen.fillStyle = colour;
  pen.fillRect(0, 0, pen.canvas.width, pen.canvas.height);
  pen.restore();
}

/** A box whose upper edges catch the light. All its edges lie between dots, or they would be blurred. */
export function bevel(pen: Pen, x: number, y: number, w: number, h: number, ...colours: readonly string[]): void {
  const [fill = '', light = '', dark = ''] = colours;
  const { a: scale, e, f } = pen.getTransform();
  const [left, top] = [Math.round(x * scale + e), Math.round(y * scale + f)];
  const [right, bottom] = [Math.round((x + w) * scale + e), Math.round((y + h) * scale + f)];
  const [wide, high] = [right - left, bottom - top];
  const [thin, thick] = [Math.max(1, Math.round(scale)), Math.max(1, Math.round(2 * scale))];
  pen.save();
  pen.resetTransform();
  pen.fillStyle = fill;
  pen.fillRect(left, top, wide, high);
  pen.fillStyle = light;
  pen.fillRect(left, top, wide, thick);
  pen.fillRect(left, top, thick, high);
  pen.fillStyle = dark;
  pen.fillRect(left, bottom - thick, wide, thick);
  pen.fillRect(right - thick, top, thick, high);
  pen.fillStyle = '#000000';
  pen.fillRect(left - thin, top - thin, wide + 2 * thin, thin);
  pen.fillRect(left - thin, bottom, wide + 2 * thin, thin);
  pen.fillRect(left - thin, top, thin, high);
  pen.fillRect(right, top, thin, high);
  pen.restore();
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

/** Larger letters, from pixels that stay pixels: each is a whole number of dots. */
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
  const { a: unit, e, f } = pen.getTransform();
  const dots = Math.max(1, Math.round(scale * unit));
  pen.save();
  pen.resetTransform();
  pen.imageSmoothingEnabled = false;
  pen.drawImage(
    canvas,
    Math.round(x * unit + e - (width * dots) / 2),
    Math.round(y * unit + f),
    width * dots,
    18 * dots,
  );
  pen.restore();
}

export const UIKit = { bevel, GOLD, INK, SHADOW, centred };
