import { expect, test } from 'vitest';
import { V3 } from '#lib/gpu/matrices.ts';
import { armTo, handAt } from './figure/arm.ts';
import { DIM } from './figure/bones.ts';

const targets = [
  ['at the mouth', 'R', [0.02, 0.58, 0.2], 0.002],
  ['on the strings', 'R', [-0.06, 0.08, 0.22], 0.002],
  ['on the neck of a guitar', 'L', [0.42, 0.25, 0.2], 0.002],
  ['out of reach: as near as the arm allows', 'L', [0.2, 0.4, 1.2], 0.72],
] as const;
for (const [name, side, target, most] of targets) {
  test(`a hand ${name}`, () => {
    for (const size of Object.values(DIM)) {
      const { shoulder, elbow } = armTo(size, side, target);
      const missed = V3.len(V3.sub(handAt(size, side, [...shoulder, elbow[0]]), target));
      expect(missed).toBeLessThan(most);
    }
  });
}
