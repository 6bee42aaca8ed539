import { expect, test } from 'vitest';
import type { Vector } from '#lib/vector.ts';
import { segDist, sweepHit } from './segments.ts';

test.each([
  ['that cross at a height', '-1,0,0 1,0,0 0,2,-1 0,2,3', { d: 2, s: 0.5, t: 0.25 }],
  ['of which one ends too early', '0,0,0 1,0,0 3,0,-1 3,0,1', { d: 2, s: 1, t: 0.5 }],
  ['that pass each other at both ends', '0,0,0 1,0,0 4,4,0 4,9,0', { d: 5, s: 1, t: 0 }],
  ['side by side', '0,0,0 4,0,0 1,3,0 3,3,0', { d: 3, s: 0.25, t: 0 }],
  ['of which the first is a point', '1,1,0 1,1,0 0,0,0 4,0,0', { d: 1, s: 0, t: 0.25 }],
  ['of which the second is a point', '0,0,0 4,0,0 9,0,0 9,0,0', { d: 5, s: 1, t: 0 }],
  ['that are both points', '0,0,0 0,0,0 0,0,2 0,0,2', { d: 2, s: 0, t: 0 }],
])('the way between segments %s', (_, ends, closest) => {
  const [p1, q1, p2, q2] = ends.split(' ').map((end) => end.split(',').map(Number) as unknown as Vector);
  expect(segDist(p1!, q1!, p2!, q2!)).toMatchObject(closest);
});

test('a blade hits what it is deepest in, then what is nearer to its hilt', () => {
  const limb = (name: string, x: number, y = 0) => ({ name, a: [x, y, -1], b: [x, y, 1], r: 0.2 }) as const;
  const hit = (...limbs: ReturnType<typeof limb>[]) => sweepHit(limbs, [0, 0, 0], [2, 0, 0], 0.05)?.cap.name;
  expect(hit(limb('far', 1.5), limb('near', 0.5))).toBe('near');
  expect(hit(limb('grazed', 0.5, 0.2), limb('pierced', 1.5))).toBe('pierced');
  expect(hit(limb('missed', 1, 0.25))).toBeUndefined();
});
