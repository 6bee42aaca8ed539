import { Buf, Mask } from './buffer.ts';
import { font } from './font.ts';
import { C } from './palette.ts';
import { blit, hash, outerLine } from './tools.ts';

/** One letter of a title, each of its pixels `s` wide, with an outline and a lit upper left edge. */
export function bigGlyph(buf: Buf, ch: string, x: number, y: number, s: number, colour: number, hi = 0): void {
  const { bits, w } = font.glyph(ch);
  const mask = new Mask(x - s * 2, y - s * 4, (w + 4) * s, 16 * s);
  for (let at = 0; at < bits.length; at += 2)
    for (let dy = 0; dy < s; dy++)
      for (let dx = 0; dx < s; dx++) mask.put(x + bits[at]! * s + dx, y + bits[at + 1]! * s + dy, 1);
  outerLine(buf, mask, C.black);
  mask.each((px, py) => buf.set(px, py, hi && !mask.has(px - 1, py - 1) ? hi : colour));
}

/** Titles that have been written; credits need the most of them. */
const written = new Map<string, Buf>();
const margin = 8;

function write(text: string, s: number, colour: number, hi: number, depth: number): Buf {
  const advance = (ch: string) => font.glyph(ch).w * s;
  const buf = new Buf(
    [...text].reduce((sum, ch) => sum + advance(ch), margin * 2),
    13 * s + margin * 2,
  );
  const print = (shift: number, main: number, edge: number) => {
    let x = margin + shift;
    for (const ch of text) {
      bigGlyph(buf, ch, x, margin + s + shift, s, main, edge);
      x += advance(ch);
    }
  };
  for (let step = depth * Math.ceil(s / 2); step > 0; step--) print(step, C.black, 0);
  print(0, colour, hi);
  return buf;
}

/** Title letters centred on `cx`; `depth` is how far their shadow falls. */
export function bigText(
  buf: Buf,
  text: string,
  cx: number,
  y: number,
  s: number,
  colour: number,
  hi = 0,
  depth: 1 | 2 = 1,
): void {
  const key = [text, s, colour, hi, depth].join('|');
  let picture = written.get(key);
  if (!picture) {
    if (written.size > 80) written.clear();
    picture = write(text, s, colour, hi, depth);
    written.set(key, picture);
  }
  blit(buf, picture, cx - (picture.w - margin * 2) / 2 - margin, Math.round(y) - s - margin);
}

/** A night sky in four colours, from dark ground to bright stars. */
export function starfield(buf: Buf, seed: number, ...colours: readonly [number, number, number, number]): void {
  for (let y = 0; y < buf.h; y++) {
    for (let x = 0; x < buf.w; x++) {
      const chance = hash(x, y, seed);
      buf.px[y * buf.w + x] = colours[chance < 0.992 ? 0 : chance < 0.995 ? 1 : chance < 0.998 ? 2 : 3];
    }
  }
}
