/*
 * Turns rows of text into bitmap glyphs and writes with them on a canvas. The tables are read
 * once, when the module loads; an atlas for a font and colour is painted on first use and kept.
 * Measuring, wrapping and drawing share the same advances, so text ends where measure says, even
 * when a scaled pen makes draw use outline letters instead of the atlas.
 */
import { letters } from '../tables/letters.ts';

export type FontName = 'text' | 'bold';
/** Advance, offset, width, then a mask for each row. */
export type Glyph = readonly number[];

/** Height of the letters, which is their line in the atlas, too. */
const h = 16;
/**
 * A glyph wider than 20 would spill into its neighbour's cell.
 */
const cell = { w: 20, columns: 32 };

function read(rows: string): Record<string, Glyph> {
  const glyphs: Record<string, Glyph> = {};
  for (const row of rows.trim().split('\n')) {
    // Column 0 is the sign, column 1 a separator. Masks are hexadecimal, the three numbers before
    // them decimal.
    const [sign = '', ...numbers] = [row[0]!, ...row.slice(2).split(' ')];
    const [advance = '0', offset = '0', width = '0', ...masks] = numbers;
    // An underscore without width stands for the space; one with a width is the underscore itself.
    const name = sign === '_' && width === '0' ? ' ' : sign;
    glyphs[name] = [Number(advance), Number(offset), Number(width), ...masks.map((mask) => Number.parseInt(mask, 16))];
  }
  return glyphs;
}

export const FONTS: Readonly<Record<FontName, { h: number; glyphs: Readonly<Record<string, Glyph>> }>> = {
  text: { h, glyphs: read(letters.text) },
  bold: { h, glyphs: read(letters.bold) },
};

interface Atlas {
  canvas: HTMLCanvasElement;
  at: Map<string, readonly [x: number, y: number]>;
}
/**
 * Nothing is removed from here, so each new spelling of a colour keeps another canvas.
 */
const atlases = new Map<string, Atlas>();

/**
 * Both fonts need a '?', which stands in for unknown characters.
 */
export const glyph = (font: FontName, character: string): Glyph =>
  FONTS[font].glyphs[character] ?? FONTS[font].glyphs['?']!;

export const measure = (font: FontName, text: string): number =>
  [...text].reduce((width, character) => width + glyph(font, character)[0]!, 0);

/** All letters of a font in one colour. */
export function atlas(font: FontName, colour: string): Atlas {
  const key = font + colour;
  const known = atlases.get(key);
  if (known) return known;
  const { glyphs } = FONTS[font];
  const names = Object.keys(glyphs);
  const canvas = document.createElement('canvas');
  canvas.width = cell.w * cell.columns;
  canvas.height = Math.ceil(names.length / cell.columns) * h;
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = colour;
  const at = new Map<string, readonly [number, number]>();
  for (const [index, name] of names.entries()) {
    const [left, top] = [(index % cell.columns) * cell.w, Math.floor(index / cell.columns) * h];
    const [, , width = 0, ...masks] = glyphs[name]!;
    for (const [y, mask] of masks.entries()) {
      // The highest bit is the leftmost dot: width 5 and mask 0x11 set x = 0 and x = 4.
      for (let x = 0; x < width; x++) if (mask & (1 << (width - 1 - x))) pen.fillRect(left + x, top + y, 1, 1);
    }
    at.set(name, [left, top]);
  }
  const made = { canvas, at };
  atlases.set(key, made);
  return made;
}

/** The same letters as outlines, for windows in which a unit is not one dot. Their line is 13 below the upper edge. */
const outlines: Readonly<Record<FontName, string>> = {
  text: '14px Arial, "Liberation Sans", Arimo, Helvetica, sans-serif',
  bold: 'bold 14px Arial, "Liberation Sans", Arimo, Helvetica, sans-serif',
};

/** Each word stands where its pixels would. */
function drawOutlines(pen: CanvasRenderingContext2D, font: FontName, text: string, x: number, y: number): void {
  pen.font = outlines[font];
  let left = x;
  // Splits behind each space, so "to be" gives "to " and "be". Starting each part at its measured
  // place keeps differences between the fonts from adding up along the line.
  for (const part of text.split(/(?<= )/)) {
    pen.fillText(part, left, y + 13);
    left += measure(font, part);
  }
}

/** Answers where the text ends. */
export function draw(
  pen: CanvasRenderingContext2D,
  font: FontName,
  text: string,
  x: number,
  y: number,
  colour: string,
  shadow?: string,
): number {
  // The shadow goes first to lie beneath; the inner call passes none, so it ends there.
  if (shadow) draw(pen, font, text, x + 1, y + 1, shadow);
  if (pen.getTransform().a !== 1) {
    pen.fillStyle = colour;
    drawOutlines(pen, font, text, x, y);
    return x + measure(font, text);
  }
  const { canvas, at } = atlas(font, colour);
  // Whole pixels keep the bitmap sharp, so the end returned here counts from the rounded x.
  let left = Math.round(x);
  const top = Math.round(y);
  for (const character of text) {
    const [advance = 0, offset = 0, width = 0] = glyph(font, character);
    const [cellX, cellY] = at.get(character) ?? at.get('?')!;
    if (width) pen.drawImage(canvas, cellX, cellY, width, h, left + offset, top, width, h);
    left += advance;
  }
  return left;
}

export function centred(
  pen: CanvasRenderingContext2D,
  font: FontName,
  text: string,
  x: number,
  y: number,
  colour: string,
  shadow?: string,
): void {
  draw(pen, font, text, x - measure(font, text) / 2, y, colour, shadow);
}

export function wrap(font: FontName, text: unknown, width: number): string[] {
  return String(text)
    .split('\n')
    .flatMap((paragraph) => {
      const lines: string[] = [];
      let line = '';
      for (const word of paragraph.split(' ')) {
        const longer = line ? `${line} ${word}` : word;
        // A word too wide by itself still gets a line, since an empty line is not pushed first.
        if (line && measure(font, longer) > width) {
          lines.push(line);
          line = word;
        } else line = longer;
      }
      // An empty paragraph yields one empty line, so blank lines survive.
      return [...lines, line];
    });
}

export const Font = { FONTS, glyph, measure, atlas, draw, wrap };
