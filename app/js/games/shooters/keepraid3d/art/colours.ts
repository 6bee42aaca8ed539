/** A packed colour: red in the lowest byte, then green, blue and an opaque alpha; 0 is transparent. */
export type Colour = number;

export const rgb = (r: number, g: number, b: number): Colour =>
  ((255 << 24) | (channel(b) << 16) | (channel(g) << 8) | channel(r)) >>> 0;

const channel = (value: number): number => (value < 0 ? 0 : value > 255 ? 255 : value | 0);

/** `#rrggbb` as a packed colour. */
export function hex(text: string): Colour {
  const value = Number.parseInt(text.slice(1), 16);
  return rgb(value >> 16, (value >> 8) & 255, value & 255);
}

/** Every channel times k. */
export const shade = (colour: Colour, k: number): Colour =>
  rgb((colour & 255) * k, ((colour >> 8) & 255) * k, ((colour >> 16) & 255) * k);

/** From a (t = 0) to b (t = 1). */
export function mix(a: Colour, b: Colour, t: number): Colour {
  const blend = (shift: number) => ((a >> shift) & 255) * (1 - t) + ((b >> shift) & 255) * t;
  return rgb(blend(0), blend(8), blend(16));
}
