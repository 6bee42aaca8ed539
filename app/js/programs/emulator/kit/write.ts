import type { Brush } from './cartridge.ts';
import { glyphOf } from './font.ts';
import { paintOnce } from './pictures.ts';

export interface TextStyle {
  /** Where `x` is: the left end (if left out), the middle or the right end. */
  align?: 'centre' | 'right';
  /** Colour of a copy one pixel right and below. */
  shadow?: string;
  /** Colour of a line all around. */
  edge?: string;
}

/** One colour, or several from top to bottom of each letter. */
export type Ink = string | readonly string[];

const size = 8;
const painted = new Map<string, OffscreenCanvas | undefined>();

function letterIn(letter: string, ink: Ink): OffscreenCanvas | undefined {
  const key = `${letter}${ink}`;
  if (painted.has(key)) return painted.get(key);
  const rows = glyphOf(letter);
  const picture =
    rows &&
    paintOnce(size, size, (brush) => {
      rows.forEach((row, y) => {
        brush.fillStyle = typeof ink === 'string' ? ink : (ink[Math.floor((y * ink.length) / size)] ?? '#fff');
        for (let x = 0; x < row.length; x++) if (row.charAt(x) === '#') brush.fillRect(x, y, 1, 1);
      });
    });
  painted.set(key, picture);
  return picture;
}

/** Writes one line; letters are eight pixels wide. */
export function write(context: Brush, text: string, x: number, y: number, ink: Ink, style: TextStyle = {}): void {
  const width = text.length * size;
  const left = Math.round(style.align === 'centre' ? x - width / 2 + 0.5 : style.align === 'right' ? x - width : x);
  const put = (dx: number, dy: number, colour: Ink) => {
    for (let index = 0; index < text.length; index++) {
      const letter = letterIn(text.charAt(index), colour);
      if (letter) context.drawImage(letter, left + dx + index * size, Math.round(y) + dy);
    }
  };
  if (style.edge) {
    for (let dy = -1; dy <= 1; dy++) for (let dx = -1; dx <= 1; dx++) if (dx || dy) put(dx, dy, style.edge);
  }
  if (style.shadow) put(1, 1, style.shadow);
  put(0, 0, ink);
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
    glyphOf(character)?.forEach((row, y) => {
      for (let x = 0; x < row.length; x++) if (row.charAt(x) === '#') visit(letter * size + x, y, letter);
    });
  });
}
