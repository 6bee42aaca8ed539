/*
 * Checks the pure arithmetic of window geometry with plain numbers, without any DOM. The cases
 * share one window and one area, so each expected value can be worked out by hand from these
 * constants. They cover resizing, the placing of new windows and the limits that keep windows
 * reachable.
 */
import { describe, expect, test } from 'vitest';
import { type Bounds, followArea, freePlace, keepReachable, resize } from './geometry.ts';

const start: Bounds = { x: 100, y: 50, width: 300, height: 200 };
const smallest = { width: 120, height: 60 };
const area = { width: 800, height: 572 };

// Pulling nw by 1000 would make the size negative, so it stops at 120 × 60; the right edge stays
// at 400 and the bottom at 250, hence x 280 and y 190.
describe('resizing keeps the opposite edge', () => {
  test.each([
    ['e', 40, 9, { ...start, width: 340 }],
    ['s', 9, 40, { ...start, height: 240 }],
    ['w', -40, 9, { ...start, x: 60, width: 340 }],
    ['nw', 1000, 1000, { x: 280, y: 190, ...smallest }],
    ['se', -1000, -1000, { ...start, ...smallest }],
  ] as const)('%s by %i, %i', (edge, dx, dy, expected) => {
    expect(resize(start, edge, dx, dy, smallest)).toEqual(expected);
  });
});

describe('new windows', () => {
  const size = { width: 600, height: 500 };
  test('step down the diagonal past those that are open', () => {
    const first = freePlace(size, area, []);
    const second = freePlace(size, area, [first]);
    expect([first, second]).toEqual([
      { x: 88, y: 22 },
      { x: 110, y: 44 },
    ]);
  });
  // The room is 200 × 72, which gives six steps across and three down, so only six different
  // places. With 40 windows the search must give up and accept a taken one instead of looping on.
  test('never leave the area, however many there are', () => {
    const taken: { x: number; y: number }[] = [];
    for (let count = 0; count < 40; count++) taken.push(freePlace(size, area, taken));
    expect(taken.every(({ x, y }) => x >= 0 && y >= 0 && x <= 200 && y <= 72)).toBe(true);
  });
  test('too large ones begin at the corner', () => {
    expect(freePlace({ width: 900, height: 700 }, area, [])).toEqual({ x: 0, y: 0 });
  });
});

describe('windows stay within reach', () => {
  // Here the room left for the window is 100 × 100, so x 480 becomes 100, which happens to equal
  // the x of start.
  const small = { width: 400, height: 300 };
  test.each([
    ['above the top', keepReachable({ ...start, y: -30 }, area), { ...start, y: 0 }],
    ['below the bottom', keepReachable({ ...start, y: 900 }, area), { ...start, y: 550 }],
    ['past the left edge', keepReachable({ ...start, x: -900 }, area), { ...start, x: -252 }],
    ['wholly seen before the area shrank', followArea({ ...start, x: 480, y: 300 }, area, small), { ...start, y: 100 }],
    ['partly outside before it', followArea({ ...start, x: -20 }, area, small), { ...start, x: -20 }],
  ])('%s', (_, bounds, expected) => expect(bounds).toEqual(expected));
});
