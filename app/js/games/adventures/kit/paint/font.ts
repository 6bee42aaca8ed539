import { wrapText } from '#lib/canvas.ts';
import { fonts, type Glyph } from '#lib/pixel-font.ts';
import type { Buf } from './buffer.ts';

const letters = fonts.small;

/** What the engine writes with; another game on it may bring its own. */
export interface Font {
  LINE_H: number;
  /** The set pixels of a letter as x, y pairs. */
  glyph(character: string): { bits: readonly number[]; w: number };
  measure(text: string): number;
  draw(buf: Buf, text: string, x: number, y: number, colour: number, outline?: number): void;
  drawCentered(buf: Buf, text: string, cx: number, y: number, colour: number, outline?: number): void;
  wrap(text: string, width: number): string[];
  /** Lines centred on `cx`, the last one ending at `bottom`. */
  block(buf: Buf, lines: readonly string[], cx: number, bottom: number, colour: number): void;
}

const kept = new Map<string, { bits: readonly number[]; w: number }>();

/**
 * The lettering of `lib` has strokes of one pixel, which drown in a painted room. Here every upright stroke takes two, and
 * what leans grows to the right.
 */
function bold(bits: Uint8Array, w: number): { bits: number[][]; w: number } {
  const h = bits.length / w;
  const isStem = Array.from({ length: w }, (_, x) => {
    let [run, longest] = [0, 0];
    for (let y = 0; y < h; y++) {
      run = bits[y * w + x] ? run + 1 : 0;
      longest = Math.max(longest, run);
    }
    return longest >= 3;
  });
  const leans = w > 2 && !isStem.includes(true);
  const columns = isStem.flatMap((stem, x) => (stem ? [x, x] : [x]));
  const rows = Array.from({ length: h }, (_, y) => {
    const row = columns.map((x) => bits[y * w + x]!);
    return leans ? [...row, 0].map((bit, x) => bit || (row[x - 1] ?? 0)) : row;
  });
  return { bits: rows, w: columns.length + (leans ? 1 : 0) };
}

/** What the lettering lacks, and points as heavy as its strokes; from row 0 on, the letters' feet are in row 6. */
const own: Readonly<Record<string, readonly string[]>> = {
  $: ['..##.', '.####', '##...', '.###.', '..###', '####.', '.##..'],
  '♪': ['...##.', '...###', '...#.#', '...#..', '.###..', '####..', '.##...'],
  '.': ['', '', '', '', '', '##', '##'],
  ',': ['', '', '', '', '', '##', '##', '.#', '#.'],
  ':': ['', '', '##', '##', '', '##', '##'],
  ';': ['', '', '##', '##', '', '##', '##', '.#', '#.'],
  '…': ['', '', '', '', '', '##.##.##', '##.##.##'],
};

function glyph(character: string): { bits: readonly number[]; w: number } {
  let found = kept.get(character);
  if (!found) {
    found = Object.hasOwn(own, character) ? drawn(own[character]!) : heavier(letters.glyph(character));
    kept.set(character, found);
  }
  return found;
}

const pixelsOf = (rows: readonly (readonly boolean[])[], top = 0): number[] =>
  rows.flatMap((row, y) => row.flatMap((bit, x) => (bit ? [x, y - top] : [])));

const drawn = (rows: readonly string[]) => ({
  bits: pixelsOf(rows.map((row) => [...row].map((sign) => sign === '#'))),
  w: Math.max(...rows.map(({ length }) => length)) + 1,
});

function heavier(letter: Glyph | undefined): { bits: readonly number[]; w: number } {
  if (!letter) return { bits: [], w: 0 };
  const { w, top, bits, advance } = letter;
  const grown = w ? bold(bits, w) : { bits: [], w: 0 };
  return {
    bits: pixelsOf(
      grown.bits.map((row) => row.map(Boolean)),
      top,
    ),
    w: advance + grown.w - w,
  };
}

/** Without the gap after the last letter. */
const measure = (text: string): number =>
  Math.max(
    0,
    [...text].reduce((sum, sign) => sum + glyph(sign).w, -1),
  );

function print(buf: Buf, text: string, x: number, y: number, colour: number): void {
  let left = Math.round(x);
  const top = Math.round(y);
  for (const character of text) {
    const { bits, w } = glyph(character);
    for (let at = 0; at < bits.length; at += 2) buf.set(left + bits[at]!, top + bits[at + 1]!, colour);
    left += w;
  }
}

export const font: Font = {
  LINE_H: 10,
  glyph,
  measure,
  wrap: (text, width) => wrapText(text, width, measure),
  draw(buf, text, x, y, colour, outline = 1) {
    if (outline) {
      for (const dy of [-1, 0, 1]) for (const dx of [-1, 0, 1]) if (dx || dy) print(buf, text, x + dx, y + dy, outline);
    }
    print(buf, text, x, y, colour);
  },
  drawCentered(buf, text, cx, y, colour, outline) {
    font.draw(buf, text, Math.round(cx - measure(text) / 2), y, colour, outline);
  },
  block(buf, lines, cx, bottom, colour) {
    const top = bottom - lines.length * font.LINE_H;
    for (const [at, text] of lines.entries()) font.drawCentered(buf, text, cx, top + at * font.LINE_H, colour);
  },
};
