import { expect, test } from 'vitest';
import { Parade } from './parade.ts';

test('one rides after the other, long marches by their end only, and nobody rides where he leapt', () => {
  const ride = (heroId: number, from: number, cells: number) =>
    Array.from({ length: cells }, (_, at) => ({ heroId, x: from + at, y: 0 }));
  const parade = new Parade([...ride(1, 0, 16), ...ride(2, 3, 2), ...ride(2, 40, 1)]);
  expect(parade.placeOf(2)?.x).toBe(3);
  const shown = new Set<string>();
  for (let { rider } = parade; rider; { rider } = parade) {
    shown.add(`${rider.heroId}: ${rider.x}`);
    parade.step();
  }
  const end = Array.from({ length: 14 }, (_, at) => `1: ${at + 2}`);
  expect([...shown]).toEqual([...end, '2: 3', '2: 4', '2: 40']);
});
