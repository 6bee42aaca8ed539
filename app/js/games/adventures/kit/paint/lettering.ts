import { type Buf, Mask } from './buffer.ts';
import { font } from './font.ts';
import { C } from './palette.ts';
import { hash, outerLine } from './tools.ts';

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
  const advance = (ch: string) => font.glyph(ch).w * s;
  const width = [...text].reduce((sum, ch) => sum + advance(ch), 0);
  const print = (dx: number, dy: number, main: number, edge: number) => {
    let x = Math.round(cx - width / 2) + dx;
    for (const ch of text) {
      bigGlyph(buf, ch, x, Math.round(y) + dy, s, main, edge);
      x += advance(ch);
    }
  };
  for (let step = depth * Math.ceil(s / 2); step > 0; step--) print(step, step, C.black, 0);
  print(0, 0, colour, hi);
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
