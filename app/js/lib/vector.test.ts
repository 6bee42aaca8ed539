/*
 * Checks the matrix functions against results that can be worked out by hand. The values in the
 * table are computed while the module loads; the loop then makes a test of each row.
 */
import { expect, test } from 'vitest';
import * as v from './vector.ts';

const quarter = Math.PI / 2;
/**
 * Five decimals hide the rounding of 32-bit matrices. `toEqual` tells −0 from 0, hence the added
 * 0.
 */
const round = (value: number) => Math.round(value * 1e5) / 1e5 + 0; // No −0.
const near = (actual: ArrayLike<number>, expected: ArrayLike<number>) =>
  expect(Array.from(actual, round)).toEqual(Array.from(expected, round));

const cases: [string, ArrayLike<number>, ArrayLike<number>][] = [
  ['a quarter turn around y takes x to −z', v.transform(v.rotation(quarter, [0, 1, 0]), [1, 0, 0]), [0, 0, -1]],
  ['the right matrix acts first', v.transform(v.multiply(v.translation(1, 0, 0), v.scaling(2)), [1, 1, 1]), [3, 2, 2]],
  ['the camera sees its target straight ahead', v.transform(v.lookAt([0, 0, 5], [0, 0, 0]), [0, 0, 0]), [0, 0, -5]],
  ['the near plane is at −1', v.transform(v.perspective(1, 1, 0.1, 10), [0, 0, -0.1]), [0, 0, -1]],
  [
    'a matrix times its inverse changes nothing',
    v.multiply(v.invert(v.lookAt([3, 2, 1], [0, 1, 0]))!, v.lookAt([3, 2, 1], [0, 1, 0])),
    v.identity(),
  ],
];
for (const [name, actual, expected] of cases) test(name, () => near(actual, expected));

test('a flat matrix has no inverse', () => expect(v.invert(v.scaling(1, 0, 1))).toBeUndefined());
