/*
 * Checks the drawing kit on tiny pictures whose pixels can be counted by hand: colour steps,
 * clipping, shapes, walls and writing, and the random numbers besides. Most tests paint into a
 * fresh buffer and then compare single pixels or the count of one colour. The expected numbers
 * follow from the buffer sizes, so changing a size means working them out again.
 */
import { expect, test } from 'vitest';
import { bricks, textOn, vignette } from '../places/scenery.ts';
import { RNG } from '../rng.ts';
import { Buf, type Mask } from './buffer.ts';
import { font } from './font.ts';
import { C, DARKER, LIGHTER } from './palette.ts';
import { Pen } from './pen.ts';
import { blit, crop, light, line, panel, shade } from './tools.ts';

const whole = (buf: Buf) => new Pen(buf).rect(0, 0, buf.w, buf.h);
const count = (buf: Buf, colour: number) => buf.px.filter((pixel) => pixel === colour).length;

test('chance begins with 1 when it is given 0, and leaves what it shuffles', () => {
  const [zero, one] = [new RNG(0), new RNG(1)];
  expect([zero.next(), zero.next()]).toEqual([one.next(), one.next()]);
  const cards = [1, 2, 3, 4, 5];
  // The default sort compares as text, which is right only while the cards have one digit.
  expect([...zero.shuffle(cards)].sort()).toEqual(cards);
  expect(cards).toEqual([1, 2, 3, 4, 5]);
});

test('one step and a half darkens all and half of it again; black and nothing stay', () => {
  const buf = new Buf(8, 8, C.red[3]);
  buf.set(0, 0, 0);
  buf.set(1, 0, C.black);
  // Copied before the shading, so that `light` starts from the same red.
  const lit = buf.clone();
  shade(buf, whole(buf), 1.5);
  // Of 64 pixels two are set apart, which leaves 62: all go down one step, and 31 of them a second
  // one.
  expect([count(buf, C.red[2]), count(buf, C.red[1])]).toEqual([31, 31]);
  expect(buf.get(0, 0)).toBe(0);
  light(lit, whole(lit), 1.5);
  expect([lit.get(0, 0), lit.get(1, 0)]).toEqual([0, C.black]);
  // The ends are left out, since the darkest colour leads to black and the lightest to itself.
  for (const ramp of [C.red, C.grey, C.fur]) {
    expect(ramp.slice(0, -1).map((index) => LIGHTER[index])).toEqual(ramp.slice(1));
    expect(ramp.slice(1).map((index) => DARKER[index])).toEqual(ramp.slice(0, -1));
  }
});

test('pictures are cut at the edges, and lines come to an end', () => {
  const frame = new Buf(6, 2);
  const source = new Buf(6, 1);
  source.px.set([1, 2, 3, 4, 5, 6]);
  // -3.6 is rounded to -4, so four pixels fall off on the left and 5 and 6 remain.
  blit(frame, source, -3.6, 0);
  expect([...frame.px.subarray(0, 6)]).toEqual([5, 6, 0, 0, 0, 0]);
  blit(frame, source, 3, 1, true, 9);
  expect([...frame.px.subarray(6)]).toEqual([0, 0, 0, 9, 9, 9]);
  // Nothing is drawn here, and the smallest picture possible comes back.
  expect(crop(new Buf(5, 5))).toMatchObject({ x: 0, y: 0, buf: { w: 1, h: 1 } });
  const long = new Buf(5000, 1);
  line(long, 0, 0, 10000, 0, 7);
  // The line stops after 4000 pixels, though the picture has room for 5000.
  expect(count(long, 7)).toBe(4000);
});

test('a board has its left edge over the others', () => {
  const buf = new Buf(12, 12);
  panel(buf, 0, 0, 12, 12, [11, 12, 13, 14, 15]);
  const at = (x: number, y: number) => buf.get(x, y);
  // The light left edge wins in both of its corners, and the dark right one wins over the top.
  expect([at(0, 5), at(1, 1), at(5, 1), at(1, 10), at(5, 10), at(10, 1)]).toEqual([C.black, 15, 15, 15, 11, 11]);
});

test('shapes can be joined and cut', () => {
  const pen = new Pen(new Buf(40, 40));
  const [left, right] = [pen.rect(0, 0, 4, 2), pen.rect(2, 0, 6, 2)];
  const size = (mask: Mask) => mask.m.reduce((sum, bit) => sum + bit, 0);
  // 8 and 12 pixels share 2 columns of 2 rows: 8 + 12 - 4 = 16 joined, 4 shared, 8 - 4 = 4 left.
  expect([size(left.or(right)), size(left.and(right)), size(left.minus(right))]).toEqual([16, 4, 4]);
  const small = pen.at(20, 20).scaled(3, 3, 0.5);
  // Point 3 stays at 20 + 3 = 23, and 5 lies half of 2 beyond it, at 24.
  expect([small.X(3), small.Y(3), small.X(5)]).toEqual([23, 23, 24]);
});

test('walls, edges and writing', () => {
  const buf = new Buf(40, 12, C.grey[3]);
  vignette(buf, 0);
  expect(count(buf, C.grey[3])).toBe(480);
  bricks(buf, whole(buf), 8, 2, C.brick, C.black);
  // A joint under any of the six samples would put a second colour into the set.
  expect(new Set([1, 3, 5].flatMap((y) => [buf.get(2, y), buf.get(9, y)]))).toEqual(new Set([C.brick[1]]));
  const [plain, mirrored] = [new Buf(40, 14), new Buf(40, 14)];
  textOn(plain, 'Сыск', 4, 2, 9);
  textOn(mirrored, 'Сыск', 4, 2, 9, 0, true);
  // Two pixels more on either side of the text, which starts at 4, so the mirrored span begins at
  // 2.
  const wide = font.measure('Сыск') + 4;
  for (let y = 0; y < 14; y++)
    for (let x = 0; x < wide; x++) expect(mirrored.get(2 + x, y)).toBe(plain.get(2 + wide - 1 - x, y));
});

test('the font has all that is said', () => {
  for (const sign of 'АЯабвёЁйщьЭAZaz09.,:;!?—–-«»()→$…♪')
    expect(font.glyph(sign).bits.length, sign).toBeGreaterThan(0);
  // A line exactly as wide as the limit still fits.
  expect(font.wrap('раз два три', font.measure('раз два'))).toEqual(['раз два', 'три']);
});
