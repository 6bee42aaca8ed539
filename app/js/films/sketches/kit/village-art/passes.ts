/*
 * Holds the passes that the painters share, from plain fills to specks, stains and letters.
 * Callers lay them in order, as each covers what is there. The pen's fill colour stays changed
 * after `fill` and `disc`, so a caller sets its own again before it goes on.
 */
import { letters, type Pen, specks, stains } from '#kits/films/painters.ts';
import type { Random } from '#lib/random.ts';

export type { Pen };

/** Dark and light specks all over the picture. */
export const noise = (pen: Pen, w: number, h: number, g: Random, amount: number, density = 0.25, size = 2): void =>
  specks(pen, w, h, g, { alpha: amount, density, size });

/** Soft stains that go on over the edges. */
export const blobs = (
  pen: Pen,
  w: number,
  h: number,
  g: Random,
  count: number,
  colours: readonly string[],
  smallest: number,
  largest: number,
  alpha: number,
): void => stains(pen, w, h, g, { count, colours, radius: [smallest, largest], alpha });

export function fill(pen: Pen, w: number, h: number, colour: string): void {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
}

export function disc(pen: Pen, x: number, y: number, radius: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
}

/** Letters over a game's picture: `y` is their top. */
export function hudText(
  pen: Pen,
  x: number,
  y: number,
  text: string,
  size: number,
  colour: string,
  hasShadow = false,
): void {
  // `letters` is given the middle of the line, hence half the size; dx moves the copy right and
  // down alike.
  const write = (dx: number, paint: string) =>
    letters(pen, text, x + dx, y + size / 2 + dx, size, paint, { weight: 'normal', align: 'left' });
  // The shadow goes first, to lie under the letters. At size 21 it is 1.47 pixels off, and never
  // less than 1.
  if (hasShadow) write(Math.max(1, size * 0.07), 'rgba(0,0,0,0.85)');
  write(0, colour);
}
