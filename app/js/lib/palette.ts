import { type Colour, mix, rgb } from './pixels.ts';

/** Up to 256 packed colours: a picture of bytes names them by their place. */
export type Palette = Uint32Array;

/** A table that gives each colour of a palette another one of the same palette. */
export type ColourMap = Uint8Array;

const away = (one: Colour, other: Colour, shift: number): number =>
  (((one >> shift) & 255) - ((other >> shift) & 255)) ** 2;

/** The place of the colour that looks most alike; from `first` on, where the ones before have a meaning of their own. */
export function nearestColour(palette: Palette, colour: Colour, first = 0): number {
  let best = first;
  let least = Number.POSITIVE_INFINITY;
  for (let at = first; at < palette.length; at++) {
    const other = palette[at]!;
    // The eye tells greens apart best and blues least.
    const difference = away(colour, other, 0) * 3 + away(colour, other, 8) * 6 + away(colour, other, 16) * 1;
    if (difference < least) [best, least] = [at, difference];
  }
  return best;
}

/** Night vision, a flash, an invisible foe: whatever changes all colours at once. Place 0 stays, since it is clear. */
export function colourMap(palette: Palette, change: (colour: Colour) => Colour): ColourMap {
  return Uint8Array.from(palette, (colour, at) => (at === 0 ? 0 : nearestColour(palette, change(colour), 1)));
}

/** From the palette itself to its darkest form; with another colour than black, things fade into fog. */
export function lightMaps(palette: Palette, levels: number, dark: Colour = rgb(0, 0, 0)): ColourMap[] {
  return Array.from({ length: levels }, (_, level) =>
    level === 0
      ? Uint8Array.from(palette, (_colour, at) => at)
      : colourMap(palette, (colour) => mix(colour, dark, level / levels)),
  );
}

/** Turns bytes into packed colours, such as those of a screen. */
export function paintBytes(bytes: Uint8Array, palette: Palette, into: Uint32Array): void {
  for (let at = 0; at < bytes.length; at++) into[at] = palette[bytes[at]!]!;
}
