import { type Ink, Lettering } from '#lib/lettering.ts';
import type { Brush } from './cartridge.ts';
import { font } from './font.ts';

export interface TextStyle {
  /** Where `x` is: the left end (if left out), the middle or the right end. */
  align?: 'centre' | 'right';
  /** Colour of a copy one pixel right and below. */
  shadow?: string;
  /** Colour of a line all around. */
  edge?: string;
}

export type { Ink };

const size = 8;
const letters = new Lettering(font);

/** Writes one line; letters are eight pixels wide. */
export function write(context: Brush, text: string, x: number, y: number, ink: Ink, style: TextStyle = {}): void {
  const width = text.length * size;
  const left = style.align === 'centre' ? x - width / 2 + 0.5 : style.align === 'right' ? x - width : x;
  letters.draw(context, text, left, y, ink, { shadow: style.shadow, edge: style.edge });
}

/** Several lines, nine or more pixels apart. */
export function writeLines(
  context: Brush,
  text: string,
  x: number,
  y: number,
  ink: Ink,
  style?: TextStyle,
  leading = 12,
): void {
  text.split('\n').forEach((line, index) => {
    write(context, line, x, y + index * leading, ink, style);
  });
}

/** A number with leading zeros. */
export const digits = (value: number, length: number): string => String(Math.floor(value)).padStart(length, '0');

/** Visits each pixel of a word's letters: for titles built of bricks, tiles and the like. */
export function eachDot(word: string, visit: (x: number, y: number, letter: number) => void): void {
  [...word].forEach((character, letter) => {
    font.glyph(character)?.bits.forEach((bit, at) => {
      if (bit) visit(letter * size + (at % size), Math.floor(at / size), letter);
    });
  });
}
