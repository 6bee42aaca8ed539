import { expect, test } from 'vitest';
import { tile } from './arrange.ts';

test.each([
  [1, 'rows', ['0,0 800x600']],
  [2, 'rows', ['0,0 800x300', '0,300 800x300']],
  [2, 'columns', ['0,0 400x600', '400,0 400x600']],
  [3, 'columns', ['0,0 267x600', '267,0 266x600', '533,0 267x600']],
  [5, 'columns', ['0,0 400x300', '400,0 400x300', '0,300 267x300', '267,300 266x300', '533,300 267x300']],
] as const)('%i windows in %s fill the area', (count, direction, expected) => {
  const cells = tile(count, 800, 600, direction);
  expect(cells.map(({ x, y, width, height }) => `${x},${y} ${width}x${height}`)).toEqual(expected);
});
