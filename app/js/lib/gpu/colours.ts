/**
 * 0xRRGGBB, or red, green and blue from 0 to 1, then two numbers that may be left out: the share that shines by itself (0
 * is lit, 1 ignores the lights; below 0 it is a highlight of that strength instead), and the opacity, which counts where a
 * mesh is drawn with `blend` or `additive`.
 */
export type Colour = number | readonly number[];

/** Red, green, blue, and what a vertex keeps as its fourth number: own light or highlight, and the opacity in steps of 2. */
export function readColour(colour: Colour): [number, number, number, number] {
  if (typeof colour === 'number')
    return [((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, 0];
  const [red, green, blue, own = 0, alpha = 1] = colour;
  return [red!, green!, blue!, alpha === 1 ? own : packPaint(own, alpha)];
}

function packPaint(own: number, alpha: number): number {
  const clear = Math.round((1 - Math.max(0, Math.min(1, alpha))) * 255) * 2;
  return own < 0 ? Math.max(own, -1) - clear : Math.min(own, 1) + clear;
}

/** The colour with its channels multiplied, in the form in which it was given. */
export function shade(colour: number, k: number): number;
export function shade(colour: readonly number[], k: number): number[];
export function shade(colour: Colour, k: number): Colour;
export function shade(colour: Colour, k: number): Colour {
  if (typeof colour !== 'number') return colour.map((channel, at) => (at < 3 ? channel * k : channel));
  const channel = (shift: number) => Math.max(0, Math.min(255, Math.round(((colour >> shift) & 255) * k))) << shift;
  return channel(16) | channel(8) | channel(0);
}
