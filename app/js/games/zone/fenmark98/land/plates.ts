/*
 * Paints the name boards of places and keys their painters by plate id. Loading this only builds
 * the painters; one draws when it is called with a texture and its side `s`. It first fills the
 * whole square pixel by pixel, rim and board, and then picks a font, wraps the name and writes the
 * lines over the upper part, so the letters lie on top of the paint.
 */
import { fonts, type PixelFont } from '#lib/pixel-font.ts';
import { places } from './layout.ts';
import { hash01 } from './maths.ts';
import type { Painter, Texture } from './surfaces.ts';

/** White boards with the names of places. The upper part of the square is the board. */
export const plateShare = 0.36;
export const plateOf = (id: string): string => `plate_${id}`;

const margin = 5;

/**
 * A character without a glyph is skipped and takes no width, so the rest of the line closes up.
 */
function write(texture: Texture, font: PixelFont, text: string, y0: number): void {
  let x = Math.round((texture.s - font.measure(text)) / 2);
  for (const character of text) {
    const glyph = font.glyph(character);
    if (!glyph) continue;
    for (let y = 0; y < glyph.h; y++) {
      for (let k = 0; k < glyph.w; k++) {
        if (glyph.bits[y * glyph.w + k]) texture.put(x + k, y0 - glyph.top + y, 34, 36, 40);
      }
    }
    x += glyph.advance;
  }
}

const painter =
  (name: string): Painter =>
  (texture, s) => {
    const high = Math.round(s * plateShare);
    for (let y = 0; y < s; y++) {
      for (let x = 0; x < s; x++) {
        const isRim = x < 2 || y < 2 || x >= s - 2 || (y >= high - 2 && y < high);
        // Shifting by two gives blocks of 4 by 4 pixels one value, so rust comes in spots.
        const rust = hash01(x >> 2, y >> 2, name.length) > 0.985 ? 0.7 : 1;
        const k = (0.9 + 0.1 * hash01(x, y, 3)) * rust;
        if (isRim) texture.put(x, y, 50, 54, 60);
        else texture.put(x, y, 214 * k, 212 * k * (rust < 1 ? 0.8 : 1), 200 * k * (rust < 1 ? 0.6 : 1));
      }
    }
    // The big font needs every word to fit between the margins and at most two lines. With s = 128
    // a line has 118 pixels.
    const isShort =
      name.split(' ').every((word) => fonts.big.measure(word) <= s - 2 * margin) &&
      fonts.big.wrap(name, s - 2 * margin).length < 3;
    const font = isShort ? fonts.big : fonts.small;
    const lines = font.wrap(name, s - 2 * margin);
    const step = font.height + 5;
    const first = (high - lines.length * step) / 2 + 2;
    for (const [at, line] of lines.entries()) write(texture, font, line, Math.round(first + at * step));
  };

export const plates: Readonly<Record<string, Painter>> = Object.fromEntries(
  Object.values(places)
    .filter(({ name }) => name)
    .map(({ id, name }) => [plateOf(id), painter(name!)]),
);
