/*
 * The small drawing tools shared by the other painters: filled and stroked shapes, soft light and
 * shades of a colour. Shades and glow pictures are kept by colour, because the same few are asked
 * for again in every frame. The tools leave their fill, stroke and line width set on the pen, so
 * callers should not count on earlier values.
 */
import { Pictures, paint } from '#kits/games/pictures.ts';
import { channelsOf } from '#lib/colour.ts';

export type Pen = CanvasRenderingContext2D;
export type Point = readonly [x: number, y: number];

const shades = new Map<string, string>();

/** A colour made darker for a negative amount and lighter for a positive one, by that share. */
export function shade(colour: string, amount: number): string {
  // Colour and amount together make the key, as one colour is used in several shades.
  const key = `${colour}${amount}`;
  const known = shades.get(key);
  if (known) return known;
  // Short colours such as #fff are spelled out to six digits first.
  const long = colour.length === 4 ? `#${[...colour.slice(1)].map((digit) => digit + digit).join('')}` : colour;
  const to = amount < 0 ? 0 : 255;
  // Each channel moves by its share towards 0 or 255: 200 becomes 150 at −0.25 and 211 at 0.2.
  const channels = channelsOf(long).map((channel) => Math.round(channel + (to - channel) * Math.abs(amount)));
  const made = `rgb(${channels.join(',')})`;
  shades.set(key, made);
  return made;
}

/** A whole number that is fixed for a tile. */
export function hash(x: number, y: number, salt = 0): number {
  // Math.imul keeps the products within 32 bits. The salt yields different numbers for the same
  // tile.
  let mixed = Math.imul(x + 101, 374761393) ^ Math.imul(y + 57, 668265263) ^ Math.imul(salt + 1, 974634777);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  // The last shift turns a negative result into a positive one, so that it can serve with a
  // remainder.
  return (mixed ^ (mixed >>> 16)) >>> 0;
}

const glows = new Pictures(200);

/** Light that falls off around a point. The picture of each colour is made once. */
export function glow(pen: Pen, x: number, y: number, radius: number, colour: string): void {
  // The radius is no part of the key: one picture of 64 by 64 is stretched to any size.
  const light = glows.get(colour, () =>
    paint(64, 64, (soft) => {
      const fill = soft.createRadialGradient(32, 32, 0, 32, 32, 32);
      fill.addColorStop(0, colour);
      fill.addColorStop(1, 'rgba(0,0,0,0)');
      soft.fillStyle = fill;
      soft.fillRect(0, 0, 64, 64);
    }),
  );
  pen.drawImage(light, x - radius, y - radius, radius * 2, radius * 2);
}

export function shape(pen: Pen, colour: string, points: readonly Point[]): void {
  pen.fillStyle = colour;
  pen.beginPath();
  // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
}

/**
 * Across and down are measured from the centre, so the oval is twice as wide and high. The turn is
 * in radians.
 */
export function oval(pen: Pen, colour: string, x: number, y: number, across: number, down: number, turn = 0): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, across, down, turn, 0, 2 * Math.PI);
  pen.fill();
}

export function box(pen: Pen, colour: string, x: number, y: number, width: number, height: number): void {
  pen.fillStyle = colour;
  pen.fillRect(x, y, width, height);
}

/**
 * The line stays open, and its ends follow the lineCap that the caller has set.
 */
export function stroke(pen: Pen, colour: string, width: number, points: readonly Point[]): void {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.stroke();
}

export function arc(
  pen: Pen,
  colour: string,
  width: number,
  x: number,
  y: number,
  r: number,
  from: number,
  to: number,
  back = false,
): void {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.beginPath();
  pen.arc(x, y, r, from, to, back);
  pen.stroke();
}

/** Draws with the lights added up, as fire does. */
export function additive(pen: Pen, draw: () => void): void {
  pen.globalCompositeOperation = 'lighter';
  draw();
  // Goes back to the normal mode, not to the one before, so calls must not be nested.
  pen.globalCompositeOperation = 'source-over';
}
