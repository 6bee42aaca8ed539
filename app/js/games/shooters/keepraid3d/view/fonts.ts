/*
 * Turns letters drawn as text into bitmaps and hands them out through fonts of four sizes. The
 * drawings are read once into `blocks` when the module loads; a glyph is built from them at its
 * first request and then kept by its font. The two largest fonts have no drawings of their own:
 * they pass a small glyph through `doubled` and `bolder`, once or twice.
 */
import { accented, letters, sameAs, signs, tiny } from './glyphs.ts';

/** A letter as bits: `rows[y]` holds true for each set pixel; `top` is how far it rises above the line's first row. */
export interface Glyph {
  w: number;
  h: number;
  top: number;
  bits: Uint8Array;
  advance: number;
}

export interface Font {
  /** Height of a capital. */
  height: number;
  glyph(character: string): Glyph | undefined;
}

const fromRows = (rows: readonly string[], top = 0): Glyph => {
  // The first row sets the width for all, so rows must be equally long, or the pixels after an
  // uneven one slip sideways.
  const w = rows[0]?.length ?? 0;
  const bits = Uint8Array.from(rows.join(''), (sign) => (sign === '#' ? 1 : 0));
  return { w, h: rows.length, top, bits, advance: w + 1 };
};

/** Blocks of letters drawn side by side, a blank column between them. */
function readBlocks(text: string): Map<string, string[]> {
  const found = new Map<string, string[]>();
  for (const block of text.trim().split('\n\n')) {
    const [names = '', ...rows] = block.split('\n');
    const columns = rows.map((row) => row.trim().split(' '));
    for (const [index, name] of names.trim().split(/ +/).entries()) {
      // The nth drawing in each row belongs to the nth name, so a single space parts the columns
      // and no drawing may hold a space.
      const drawing = columns.map((column) => column[index] ?? '');
      found.set(name, drawing);
    }
  }
  return found;
}

const blank = (width: number): Glyph => ({ w: 0, h: 0, top: 0, bits: new Uint8Array(0), advance: width });

/** Glyphs are made when they are first needed, and kept. */
function fontOf(height: number, make: (character: string) => Glyph | undefined): Font {
  const kept = new Map<string, Glyph | undefined>();
  return {
    height,
    glyph(character) {
      // Asking `has` also remembers a character without a glyph, so it is not looked up again.
      if (!kept.has(character)) kept.set(character, make(character));
      return kept.get(character);
    },
  };
}

const blocks = readBlocks(letters);

function smallGlyph(character: string): Glyph | undefined {
  if (character === ' ') return blank(4);
  const name = sameAs[character] ?? character;
  const dressed = accented[name];
  if (dressed) {
    const [base, accent] = dressed;
    const rows = blocks.get(base)!;
    // A letter with an empty first row takes the accent there and keeps its height. Another grows
    // by two rows, from 7 to 9, and `top` 2 keeps its foot on the line.
    const isLow = rows[0]!.indexOf('#') < 0;
    return isLow ? fromRows([accent, ...rows.slice(1)]) : fromRows([accent, '.....', ...rows], 2);
  }
  const sign = signs[name];
  const rows = sign ? sign.split('|') : blocks.get(name);
  return rows && fromRows(rows);
}

/** The five rows high pixel font: capitals only. */
export function pixGlyph(character: string): Glyph | undefined {
  if (character === ' ') return { ...blank(3), w: 3 };
  const upper = character.toUpperCase();
  const rows = tiny[sameAs[upper] ?? upper] ?? (upper === 'Ё' ? tiny.E : undefined);
  return rows === undefined ? undefined : fromRows(rows.split('|'));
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
      // For a stroke from (0,0) down to (1,1), the lower left quarter of the first pixel is
      // cleared, as nothing touches it and (1,1) is set. The lower left quarter of the empty (1,0)
      // is filled, as it lies between both.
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
    // Rows are now one longer, so places shift: with w 5, bit 7 is row 1, column 2, and goes to 8
    // and 9.
    const place = Math.floor(at / w) * (w + 1) + (at % w);
    wide[place] = wide[place + 1] = 1;
  });
  return { w: w + 1, h, top, bits: wide, advance: advance + 1 };
}

const grown = (character: string, change: (glyph: Glyph) => Glyph): Glyph | undefined => {
  const glyph = smallGlyph(character);
  // A space stays without pixels and only its advance grows: from 4 to 9 in `big` and to 19 in
  // `huge`.
  return glyph && (glyph.w ? change(glyph) : { ...glyph, advance: change(glyph).advance });
};

export const fonts = {
  pix: fontOf(5, pixGlyph),
  small: fontOf(7, smallGlyph),
  big: fontOf(14, (character) => grown(character, (glyph) => bolder(doubled(glyph)))),
  huge: fontOf(28, (character) => grown(character, (glyph) => bolder(doubled(bolder(doubled(glyph)))))),
} as const;

export type FontName = keyof typeof fonts;
