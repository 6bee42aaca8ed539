import { expect, test } from 'vitest';
import { giveWay } from './give-way.ts';

test('whoever runs into somebody stops before him, squeezes by in the end, and does not stay inside him', () => {
  const man = [[0, 0]] as const;
  let x = -3;
  const run = (seconds: number, speed: number) => {
    for (let step = 0; step < seconds * 60; step++) x += giveWay([speed, 0], [x, 0.01], man)[0] / 60;
    return x;
  };
  expect(run(1, 4)).toBeLessThan(-0.5);
  expect(run(5, 4)).toBeGreaterThan(1);
  x = 0.2;
  expect(run(2, 0)).toBeGreaterThan(0.7);
});
