import { fonts } from '#lib/pixel-font.ts';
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

function glyph(character: string): { bits: readonly number[]; w: number } {
  let found = kept.get(character);
  if (!found) {
    const { w = 0, top = 0, bits = [], advance = 0 } = letters.glyph(character) ?? {};
    const pixels: number[] = [];
    for (const [at, bit] of bits.entries()) if (bit) pixels.push(at % w, Math.floor(at / w) - top);
    found = { bits: pixels, w: advance };
    kept.set(character, found);
  }
  return found;
}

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
  measure: (text) => letters.measure(text),
  wrap: (text, width) => letters.wrap(text, width),
  draw(buf, text, x, y, colour, outline = 1) {
    if (outline) {
      for (const dy of [-1, 0, 1]) for (const dx of [-1, 0, 1]) if (dx || dy) print(buf, text, x + dx, y + dy, outline);
    }
    print(buf, text, x, y, colour);
  },
  drawCentered(buf, text, cx, y, colour, outline) {
    font.draw(buf, text, Math.round(cx - letters.measure(text) / 2), y, colour, outline);
  },
  block(buf, lines, cx, bottom, colour) {
    const top = bottom - lines.length * font.LINE_H;
    for (const [at, text] of lines.entries()) font.drawCentered(buf, text, cx, top + at * font.LINE_H, colour);
  },
};
