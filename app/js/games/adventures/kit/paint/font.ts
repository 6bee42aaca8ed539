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

/** Letters as one writes with them: outlined, centred, broken into lines. */
export function fontOf(glyph: Font['glyph'], height: number): Font {
  /** Without the gap after the last letter. */
  const measure = (text: string): number =>
    Math.max(
      0,
      [...text].reduce((sum, sign) => sum + glyph(sign).w, -1),
    );
  const print = (buf: Buf, text: string, x: number, y: number, colour: number): void => {
    let left = Math.round(x);
    const top = Math.round(y);
    for (const character of text) {
      const { bits, w } = glyph(character);
      for (let at = 0; at < bits.length; at += 2) buf.set(left + bits[at]!, top + bits[at + 1]!, colour);
      left += w;
    }
  };
  const made: Font = {
    LINE_H: height,
    glyph,
    measure,
    wrap: (text, width) => wrapText(text, width, measure),
    draw(buf, text, x, y, colour, outline = 1) {
      if (outline) {
        for (const dy of [-1, 0, 1])
          for (const dx of [-1, 0, 1]) if (dx || dy) print(buf, text, x + dx, y + dy, outline);
      }
      print(buf, text, x, y, colour);
    },
    drawCentered(buf, text, cx, y, colour, outline) {
      made.draw(buf, text, Math.round(cx - measure(text) / 2), y, colour, outline);
    },
    block(buf, lines, cx, bottom, colour) {
      const top = bottom - lines.length * height;
      for (const [at, text] of lines.entries()) made.drawCentered(buf, text, cx, top + at * height, colour);
    },
  };
  return made;
}

export const font: Font = fontOf(glyph, 10);

/** The same letters for a picture with twice as many rows. */
export const largeFont: Font = (() => {
  const large = new Map<string, { bits: readonly number[]; w: number }>();
  return fontOf((character) => {
    let found = large.get(character);
    if (!found) {
      const { bits, w } = glyph(character);
      const has = (x: number, y: number) => bits.some((bit, at) => at % 2 === 0 && bit === x && bits[at + 1] === y);
      const dots: number[] = [];
      for (let at = 0; at < bits.length; at += 2) {
        const [x, y] = [bits[at]!, bits[at + 1]!];
        for (const dy of [0, 1])
          for (const dx of [0, 1]) {
            // A corner that stands out alone is rounded.
            const isCorner =
              !has(x + 2 * dx - 1, y) && !has(x, y + 2 * dy - 1) && (has(x + 1 - 2 * dx, y) || has(x, y + 1 - 2 * dy));
            const isEnd = isCorner && has(x + 1 - 2 * dx, y) && has(x, y + 1 - 2 * dy);
            if (!isEnd) dots.push(2 * x + dx, 2 * y + dy);
          }
      }
      found = { bits: dots, w: w * 2 };
      large.set(character, found);
    }
    return found;
  }, 19);
})();
