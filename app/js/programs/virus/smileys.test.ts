/*
 * Moves 200 faces, half of them turbo, through 300 frames with seeded chance, so that each run
 * sees the same paths.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { move, newSmiley } from './smileys.ts';

test('no face is ever outside, and turbo is quicker', () => {
  const random = mulberry32(4);
  const smileys = Array.from({ length: 200 }, (_, index) => newSmiley(300, 120, index % 2 === 1, random));
  const isInside = () => smileys.every(({ x, y, r }) => x >= r && y >= r && x <= 300 - r && y <= 120 - r);
  expect(isInside()).toBe(true);
  const speedOf = (isTurbo: boolean) =>
    Math.min(...smileys.filter((_, index) => (index % 2 === 1) === isTurbo).map(({ vx, vy }) => Math.hypot(vx, vy)));
  // Turbo speeds begin at 6 × 0.8 = 4.8, and calm ones end below 2.5 × 1.4 = 3.5.
  expect(speedOf(true)).toBeGreaterThan(4.7);
  expect(speedOf(false)).toBeLessThan(3.6);
  for (let frame = 0; frame < 300; frame++) move(smileys, 300, 120, random);
  expect(isInside()).toBe(true);
});
