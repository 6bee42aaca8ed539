import { expect, test } from 'vitest';
import { PointerWill } from './pointer-will.ts';

test('once keys steer, the pointer has to travel before it does again', () => {
  const will = new PointerWill();
  const means = (...places: number[]) => places.map((x) => will.means({ x, y: 5 }));
  expect(means(10, 300)).toEqual([true, true]);
  will.keysSteer();
  expect(means(300, 310, 295, 330, 331)).toEqual([false, false, false, true, true]);
  will.keysSteer();
  will.pressed();
  expect(means(300)).toEqual([true]);
});
