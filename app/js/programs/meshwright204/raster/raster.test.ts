/*
 * Draws into small frame buffers and counts or looks up the pixel words that result, so the tests
 * need neither canvas nor browser. They cover flat rectangles and lines, text with and without
 * font data, cutting at the eye and the depth test.
 */
import { expect, test } from 'vitest';
import { rgb } from './colour.ts';
import { readGlyph, textWidth } from './font.ts';
import { Raster } from './raster.ts';

const red = rgb(255, 0, 0);
const green = rgb(0, 255, 0);
const count = ({ buf }: Raster, colour = red) => buf.filter((word) => word === colour).length;

test('rectangles fill up to their second corner, in whatever order the corners come', () => {
  const r = new Raster(10, 10);
  r.rect(3, 3, 3, 8, red);
  expect(count(r)).toBe(0);
  r.rect(7, 8, 2, 3, red);
  // From 2 to 7 and from 3 to 8 are five pixels each way. The lowest filled row, y = 3, is row 6
  // of the buffer, because the buffer begins at the top.
  expect(count(r)).toBe(25);
  expect(r.buf[(9 - 3) * 10 + 2]).toBe(red);
});

test('a line that ends far outside stays inside the clip', () => {
  const r = new Raster(100, 100);
  r.line(0, 0, 1_000_000, 5, red);
  expect(count(r)).toBe(100);
  // The lowest four bits of 0xcccc are 1100, so pixels 0 and 1 stay empty, 2 and 3 are drawn, and
  // 4 begins the pattern anew.
  r.line(0, 50, 15, 50, green, 0xcccc);
  expect([0, 1, 2, 3, 4].map((x) => r.buf[49 * 100 + x] === green)).toEqual([false, false, true, true, false]);
});

test('characters that a font lacks show its question mark; a font without data is empty', () => {
  expect(textWidth('helv12', '\u0081')).toBe(textWidth('helv12', '?'));
  expect(textWidth('helv12', 'Куб')).toBeGreaterThan(10);
  expect(textWidth('none', 'abc')).toBe(18);
  const r = new Raster(30, 20);
  expect(r.text('none', 'abc', 1, 5, red)).toBe(19);
  expect(count(r)).toBe(0);
  expect([...readGlyph('5,3,2,0,0,b4')!.bits]).toEqual([1, 0, 1, 1, 0, 1]);
});

test('lines and faces are cut where they pass behind the eye', () => {
  const r = new Raster(50, 50);
  // Looking along −z without any further ado.
  r.mvp = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, -1, -1, 0, 0, -0.5, 0];
  // With this matrix w is −z, so both ends, at z = 1 and 2, are behind the eye. The next line has
  // one end on each side and must be cut, not dropped.
  r.line3([0, 0, 1], [0, 0.5, 2], red);
  expect(count(r)).toBe(0);
  r.line3([0.2, 0.2, 5], [0.2, 0.2, -5], red);
  expect(count(r)).toBeGreaterThan(5);
  r.polyClip(
    [
      [-1, -0.5, 5],
      [1, -0.5, 5],
      [1, -0.5, -5],
      [-1, -0.5, -5],
    ],
    green,
  );
  expect(count(r, green)).toBeGreaterThan(100);
});

test('the nearer of two faces is seen, whatever their order', () => {
  for (const order of [0, 1]) {
    const r = new Raster(20, 20);
    r.depthTest = true;
    const square = (z: number) => [
      [-1, -1, z],
      [1, -1, z],
      [1, 1, z],
      [-1, 1, z],
    ];
    // The matrix is still the identity, so z is the depth itself: red at 0.2 must cover green at
    // 0.7 in all 400 pixels.
    const faces = [() => r.polyClip(square(0.2), red), () => r.polyClip(square(0.7), green)];
    faces[order]!();
    faces[1 - order]!();
    expect(count(r)).toBe(400);
  }
});
