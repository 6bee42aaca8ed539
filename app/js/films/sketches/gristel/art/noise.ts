import { type Pen, soft, stains as softStains, specks } from '#kits/films/painters.ts';
import type { Random } from '#lib/random.ts';

export type { Pen };
/** Fills a whole canvas. */
export type Painter = (pen: Pen, w: number, h: number) => void;

export function fill(pen: Pen, w: number, h: number, colour: string): void {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
}

export const speckle = (pen: Pen, w: number, h: number, g: Random, amount: number, density = 0.25, size = 2): void =>
  specks(pen, w, h, g, { alpha: amount, density, size, order: 'strength first' });

/** They go on over the edges, so that a surface that repeats has no seam. */
export const stains = (
  pen: Pen,
  w: number,
  h: number,
  g: Random,
  count: number,
  colours: readonly string[],
  r0: number,
  r1: number,
  alpha: number,
): void => softStains(pen, w, h, g, { count, colours, radius: [r0, r1], alpha, wrap: true });

/** What rain and rust leave on a wall. */
export function streaks(pen: Pen, w: number, h: number, g: Random, count: number, colour: string, alpha: number): void {
  for (let drip = 0; drip < count; drip++) {
    const [x, y] = [g() * w, g() * 0.6 * h];
    const long = h * (0.1 + 0.5 * g());
    const light = pen.createLinearGradient(0, y, 0, y + long);
    light.addColorStop(0, `rgba(${colour},${alpha})`);
    light.addColorStop(1, `rgba(${colour},0)`);
    pen.fillStyle = light;
    pen.fillRect(x, y, 1 + 4 * g(), long);
  }
}

/** Goes on at the other side of the picture, but not above or below it. */
export function cloud(
  pen: Pen,
  x: number,
  y: number,
  rw: number,
  rh: number,
  colour: string,
  alpha: number,
  w: number,
): void {
  for (const shift of [-w, 0, w])
    if (x + shift + rw > 0 && x + shift - rw < w) soft(pen, x + shift, y, rw, rh, colour, alpha);
}
