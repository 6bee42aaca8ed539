import { wrapText } from './canvas.ts';
import { accented, letters, sameAs, signs, tiny } from './pixel-letters.ts';
import type { Colour, Picture } from './pixels.ts';

/** A letter as bits, row by row; `top` is how far it rises above the line's first row. */
export interface Glyph {
  w: number;
  h: number;
  top: number;
  bits: Uint8Array;
  advance: number;
}

export interface LetterOptions {
  align?: 'left' | 'center' | 'right';
  /** The colour of a second print to the right and below, so that the text stands out from any ground. */
  shadow?: Colour;
}

/** Letters made of whole pixels. Each is made when it is first needed, and kept. */
export class PixelFont {
  /** The height of a capital. */
  readonly height: number;
  private readonly make: (character: string) => Glyph | undefined;
  private readonly kept = new Map<string, Glyph | undefined>();

  constructor(height: number, make: (character: string) => Glyph | undefined) {
    this.height = height;
    this.make = make;
  }

  /** Nothing for a character that the font lacks: it takes no room. */
  glyph(character: string): Glyph | undefined {
    if (!this.kept.has(character)) this.kept.set(character, this.make(character));
    return this.kept.get(character);
  }

  /** The width in pixels, without the gap after the last letter. */
  measure(text: string): number {
    let width = 0;
    let gap = 0;
    for (const character of text) {
      const glyph = this.glyph(character);
      if (!glyph) continue;
      width += glyph.advance;
      gap = glyph.w ? glyph.advance - glyph.w : 0;
    }
    return width - gap;
  }

  /** Lines no wider than `width`; line breaks count. */
  wrap(text: string, width: number): string[] {
    return wrapText(text, width, (part) => this.measure(part));
  }

  /** How far the shadow falls. */
  get depth(): number {
    return this.height > 20 ? 2 : 1;
  }

  /** The column where a text begins. */
  startOf(text: string, x: number, align: LetterOptions['align'] = 'left'): number {
    if (align === 'left') return x;
    return Math.round(x - this.measure(text) / (align === 'center' ? 2 : 1));
  }

  /** `y` is the first row of a capital. */
  draw(picture: Picture, text: string, x: number, y: number, colour: Colour, options: LetterOptions = {}): void {
    const start = this.startOf(text, x, options.align);
    if (options.shadow !== undefined) {
      this.print(picture, text, start + this.depth, y + this.depth, options.shadow);
    }
    this.print(picture, text, start, y, colour);
  }

  private print(picture: Picture, text: string, x: number, y: number, colour: Colour): void {
    let left = x;
    for (const character of text) {
      const glyph = this.glyph(character);
      if (!glyph) continue;
      const { w, top, bits, advance } = glyph;
      bits.forEach((bit, at) => {
        if (bit) picture.set(left + (at % w), y - top + Math.floor(at / w), colour);
      });
      left += advance;
    }
  }
}

/** A glyph from rows in which `#` stands for a set pixel. */
export function glyphFromRows(rows: readonly string[], top = 0): Glyph {
  const w = rows[0]?.length ?? 0;
  const bits = Uint8Array.from(rows.join(''), (sign) => (sign === '#' ? 1 : 0));
  return { w, h: rows.length, top, bits, advance: w + 1 };
}

/** Blocks of letters drawn side by side, a blank column between them, their names in the line above. */
export function readLetters(text: string): Map<string, string[]> {
  const found = new Map<string, string[]>();
  for (const block of text.trim().split('\n\n')) {
    const [names = '', ...rows] = block.split('\n');
    const columns = rows.map((row) => row.trim().split(' '));
    for (const [index, name] of names.trim().split(/ +/).entries()) {
      found.set(
        name,
        columns.map((column) => column[index] ?? ''),
      );
    }
  }
  return found;
}

const blank = (advance: number): Glyph => ({ w: 0, h: 0, top: 0, bits: new Uint8Array(0), advance });

const blocks = readLetters(letters);

function smallGlyph(character: string): Glyph | undefined {
  if (character === ' ') return blank(4);
  const name = sameAs[character] ?? character;
  const dressed = accented[name];
  if (dressed) {
    const [base, accent] = dressed;
    const rows = blocks.get(base)!;
    const isLow = rows[0]!.indexOf('#') < 0;
    return isLow ? glyphFromRows([accent, ...rows.slice(1)]) : glyphFromRows([accent, '.....', ...rows], 2);
  }
  const sign = signs[name];
  const rows = sign ? sign.split('|') : blocks.get(name);
  return rows && glyphFromRows(rows);
}

/** Five rows high: capitals only. */
function tinyGlyph(character: string): Glyph | undefined {
  if (character === ' ') return blank(3);
  const upper = character.toUpperCase();
  const rows = tiny[sameAs[upper] ?? upper] ?? (upper === 'Ё' ? tiny.E : undefined);
  return rows === undefined ? undefined : glyphFromRows(rows.split('|'));
}

/** Twice as large; where a stroke climbs in steps, its corners are cut and its notches filled. */
function doubled({ w, h, top, bits, advance }: Glyph): Glyph {
  const at = (x: number, y: number) => (x < 0 || y < 0 || x >= w || y >= h ? 0 : bits[y * w + x]!);
  const large = new Uint8Array(w * h * 4);
  for (let y = 0; y < h * 2; y++) {
    for (let x = 0; x < w * 2; x++) {
      const [column, row] = [x >> 1, y >> 1];
      const aside = x % 2 ? 1 : -1;
      const above = y % 2 ? 1 : -1;
      const own = at(column, row);
      const neighbours = at(column + aside, row) + at(column, row + above);
      const isStep = own
        ? neighbours === 0 && (at(column - aside, row + above) || at(column + aside, row - above))
        : neighbours === 2 && !at(column + aside, row + above);
      large[y * w * 2 + x] = isStep ? 1 - own : own;
    }
  }
  return { w: w * 2, h: h * 2, top: top * 2, bits: large, advance: advance * 2 };
}

/** Every stroke one pixel wider. */
function bolder({ w, h, top, bits, advance }: Glyph): Glyph {
  const wide = new Uint8Array((w + 1) * h);
  bits.forEach((bit, at) => {
    if (!bit) return;
    const place = Math.floor(at / w) * (w + 1) + (at % w);
    wide[place] = wide[place + 1] = 1;
  });
  return { w: w + 1, h, top, bits: wide, advance: advance + 1 };
}

const grown = (character: string, change: (glyph: Glyph) => Glyph): Glyph | undefined => {
  const glyph = smallGlyph(character);
  return glyph && (glyph.w ? change(glyph) : { ...glyph, advance: change(glyph).advance });
};

/** One hand in four sizes, in Latin and Russian letters; the smallest has capitals only. */
export const fonts = {
  tiny: new PixelFont(5, tinyGlyph),
  small: new PixelFont(7, smallGlyph),
  big: new PixelFont(14, (character) => grown(character, (glyph) => bolder(doubled(glyph)))),
  huge: new PixelFont(28, (character) => grown(character, (glyph) => bolder(doubled(bolder(doubled(glyph)))))),
} as const;

export type FontName = keyof typeof fonts;
