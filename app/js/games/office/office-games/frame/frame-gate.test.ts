/*
 * Checks that the gate holds a steady average pace on faster screens and forgets long rests.
 */
import { expect, test } from 'vitest';
import { FrameGate } from './frame-gate.ts';

test.each([
  [60, 60],
  [75, 63],
  [120, 63],
  [144, 63],
])('a screen with %i pictures a second lets a game advance %i times', (pictures, steps) => {
  const gate = new FrameGate(16);
  let last = 0;
  let passed = 0;
  // Ten simulated seconds are averaged, because a 16 ms gate passes 62.5 times a second, no whole
  // number.
  for (let picture = 1; picture <= 10 * pictures; picture++) {
    const now = (picture * 1000) / pictures;
    if (!gate.opens(now - last)) continue;
    last = now;
    passed++;
  }
  expect(Math.round(passed / 10)).toBe(steps);
});

test('after a rest nothing is caught up', () => {
  const gate = new FrameGate(16);
  expect([5000, 10, 16, 15.9].map((waited) => gate.opens(waited))).toEqual([true, false, true, false]);
});
