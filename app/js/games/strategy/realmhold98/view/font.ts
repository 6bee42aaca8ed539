import { createSurface } from '#lib/canvas.ts';
import { letters } from './letters.ts';

/** Advance, offset and width of a letter, and its rows as bits, the highest one on the left. */
export type Glyph = readonly [advance: number, offset: number, width: number, ...rows: number[]];
export type FontKey = keyof typeof letters;
export interface FontData {
  h: number;
  wide: number;
  /** Where capitals begin and end. */
  top: number;
  base: number;
  glyphs: Readonly<Record<string, Glyph>>;
}

const read = (text: string): Record<string, Glyph> =>
  Object.fromEntries(
    text.split('\n').map((line) => {
      const [letter] = line;
      const [advance, offset, width, ...rows] = line.slice(letter!.length).split(' ');
      return [
        letter,
        [Number(advance), Number(offset), Number(width), ...rows.map((row) => Number.parseInt(row || '0', 16))],
      ];
    }),
  );

/** Signs that no font of ours has by itself; they stand on the line like capitals. */
const signs: Readonly<Record<string, readonly string[]>> = {
  '✓': ['......#', '.....##', '#...##.', '##.##..', '.###...', '..#....'],
  '↑': ['...#...', '..###..', '.#####.', '...#...', '...#...', '...#...'],
  '↓': ['...#...', '...#...', '...#...', '.#####.', '..###..', '...#...'],
  '›': ['#...', '.#..', '..#.', '.#..', '#...'],
  '‹': ['..#.', '.#..', '#...', '.#..', '..#.'],
};
function withSigns(glyphs: Record<string, Glyph>, top: number, base: number): Record<string, Glyph> {
  const size = base - top >= 12 ? 2 : 1;
  for (const [letter, picture] of Object.entries(signs)) {
    if (glyphs[letter]) continue;
    const wide = picture[0]!.length * size;
    const rows = picture.flatMap((line) => {
      const bits = [...line].reduce((sum, dot) => (dot === '#' ? (sum << size) | ((1 << size) - 1) : sum << size), 0);
      return Array.from({ length: size }, () => bits);
    });
    const above = Array.from({ length: Math.max(0, base - rows.length) }, () => 0);
    glyphs[letter] = [wide + 1, 0, wide, ...above, ...rows];
  }
  return glyphs;
}

/** The glyph tables by font. */
export const FONTS = Object.fromEntries(
  Object.entries(letters).map(([key, { glyphs, ...rest }]) => [
    key,
    { ...rest, glyphs: withSigns(read(glyphs), rest.top, rest.base) },
  ]),
) as Readonly<Record<FontKey, FontData>>;

export interface Atlas {
  canvas: HTMLCanvasElement;
  /** Where a letter's cell begins. */
  at: Readonly<Record<string, readonly [x: number, y: number]>>;
}

const perRow = 32;
/** By font and colour; nothing is ever thrown away. */
export const cache = new Map<string, Atlas>();

/** All letters of a font in one colour, each drawn once. */
export function atlas(font: FontKey, colour: string): Atlas {
  const key = `${font} ${colour}`;
  const known = cache.get(key);
  if (known) return known;
  const { h, wide, glyphs } = FONTS[font];
  const list = Object.entries(glyphs);
  const { canvas, context } = createSurface((wide + 1) * perRow, h * Math.ceil(list.length / perRow));
  const at: Record<string, readonly [number, number]> = {};
  context.fillStyle = colour;
  list.forEach(([letter, [, , width, ...rows]], index) => {
    const [left, top] = [(index % perRow) * (wide + 1), Math.floor(index / perRow) * h];
    at[letter] = [left, top];
    rows.forEach((row, y) => {
      for (let x = 0; x < width; x++) if ((row >>> (width - 1 - x)) & 1) context.fillRect(left + x, top + y, 1, 1);
    });
  });
  const made = { canvas, at };
  cache.set(key, made);
  return made;
}

/** A letter that the font lacks looks like a question mark. */
export const glyph = (font: FontKey, letter: string): Glyph => FONTS[font].glyphs[letter] ?? FONTS[font].glyphs['?']!;

export function measure(font: FontKey, text: string | number): number {
  let width = 0;
  for (const letter of String(text)) width += glyph(font, letter)[0];
  return width;
}

/** Draws a line whose letters begin at (x, y); answers its width. */
export function draw(
  pen: CanvasRenderingContext2D,
  font: FontKey,
  text: string | number,
  x: number,
  y: number,
  colour: string,
): number {
  const { canvas, at } = atlas(font, colour);
  const { h } = FONTS[font];
  const start = Math.round(x);
  const top = Math.round(y);
  let left = start;
  for (const letter of String(text)) {
    const [advance, offset, width] = glyph(font, letter);
    const cell = at[letter] ?? at['?']!;
    if (width > 0) pen.drawImage(canvas, cell[0], cell[1], width, h, left + offset, top, width, h);
    left += advance;
  }
  return left - start;
}

/** Lines no wider than `width`; a single longer word stays whole. */
export function wrap(font: FontKey, text: string, width: number): string[] {
  return text.split('\n').flatMap((paragraph) => {
    const lines: string[] = [];
    let line = '';
    for (const word of paragraph.split(' ')) {
      const longer = line === '' ? word : `${line} ${word}`;
      if (line !== '' && measure(font, longer) > width) {
        lines.push(line);
        line = word;
      } else line = longer;
    }
    return [...lines, line];
  });
}
