// What the pictures of this film are painted with, beside the kit's painters.
import { letters, type Pen, soft as spot, type TextOptions } from '#kits/films/painters.ts';
import type { Random } from '#lib/random.ts';

/** A soft spot; the colour leaves its opacity open. */
export const soft = spot;

/** One line of letters, centred at a height. */
export const text = (
  pen: Pen,
  string: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  options: TextOptions = {},
): void => letters(pen, string, x, y, size, colour, options);

/**
 * Two opposite corners as shares of the picture, which `blobs` multiplies by width and height:
 * with w 200, an x0 of 0.25 lies at 50.
 */
type Box = readonly [x0: number, y0: number, x1: number, y1: number];

/**
 * Scatters round spots whose places are shares of the picture but whose radii are plain pen units.
 * Each spot takes four numbers from `g`, for x, y, radius and colour, so a changed count shifts
 * whatever is painted later from the same generator.
 */
export function blobs(
  pen: Pen,
  [w, h]: readonly [number, number],
  g: Random,
  count: number,
  [x0, y0, x1, y1]: Box,
  [r0, r1]: readonly [number, number],
  colours: readonly string[],
  alpha: number,
): void {
  for (let at = 0; at < count; at++) {
    const x = (x0 + (x1 - x0) * g()) * w;
    const y = (y0 + (y1 - y0) * g()) * h;
    const radius = r0 + (r1 - r0) * g();
    // The index stays inside the list as long as `g` stays below 1. The list must not be empty.
    soft(pen, x, y, radius, radius, colours[Math.floor(g() * colours.length)]!, alpha);
  }
}

/**
 * Takes three numbers from `g` for each speck: shade, x and y. Specks are placed by their upper
 * left corner.
 */
export function noise(pen: Pen, g: Random, w: number, h: number, count: number, alpha: number, size: number): void {
  for (let at = 0; at < count; at++) {
    pen.fillStyle = g() < 0.5 ? `rgba(0,0,0,${alpha})` : `rgba(255,255,255,${alpha})`;
    pen.fillRect(g() * w, g() * h, size, size);
  }
}

export function fill(pen: Pen, colour: string, x: number, y: number, w: number, h: number): void {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
}

/**
 * `turn` is in radians.
 */
export function oval(pen: Pen, colour: string, x: number, y: number, rx: number, ry: number, turn = 0): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
}

/** The land under a line of heights, down to a base. */
export function land(pen: Pen, colour: string, w: number, h: number, heights: readonly number[], base: number): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [at, y] of heights.entries()) pen.lineTo((at / (heights.length - 1)) * w, y * h);
  pen.lineTo(w, base * h);
  pen.lineTo(0, base * h);
  pen.fill();
}

/**
 * With four entries and a draw of 0.6, 2.4 is floored to 2, the third entry.
 */
export const pick = (g: Random, list: readonly string[]): string => list[Math.floor(g() * list.length)]!;
