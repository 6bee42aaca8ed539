/** 0xRRGGBB, or red, green and blue from 0 to 1 with the share that shines by itself: 0 is lit, 1 ignores the lights. */
export type Colour = number | readonly number[];

/** Red, green, blue and the self-lit share. */
export function readColour(colour: Colour): [number, number, number, number] {
  if (typeof colour === 'number')
    return [((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, 0];
  return [colour[0]!, colour[1]!, colour[2]!, colour[3] ?? 0];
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
