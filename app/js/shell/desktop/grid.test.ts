/*
 * Checks the grid arithmetic with plain numbers, without any page. Two grids for the same area,
 * one of small and one of large cells, serve all the tests.
 */
import { expect, test } from 'vitest';
import { arrange, dropOnGrid, gridOf, regrid, shownPositions } from './grid.ts';

/**
 * Without the margins 780 by 552 pixels remain: 10 columns and 7 rows of small cells, 8 and 6 of
 * large ones.
 */
const small = gridOf(800, 572, false);
const large = gridOf(800, 572, true);
const ids = [...'abcdefghi'];

test('nine arranged icons fill the first column of seven and begin the second', () => {
  expect(small).toMatchObject({ maxRows: 7, maxCols: 10 });
  const places = arrange(ids, small);
  expect([places.a, places.g, places.h, places.i]).toEqual([
    { x: 10, y: 10 },
    { x: 10, y: 466 },
    { x: 88, y: 10 },
    { x: 88, y: 86 },
  ]);
});

test('larger icons keep their cells; a cell that is no longer there is forgotten', () => {
  // `kept` is in column 2, row 3 of both grids; row 6 and column 9 exist only in the small one.
  const saved = { kept: { x: 166, y: 238 }, low: { x: 10, y: 466 }, right: { x: 712, y: 10 } };
  expect(regrid(saved, small, large)).toEqual({ kept: { x: 198, y: 286 } });
});

const shownCases = [
  ['a free place of its own', { b: { x: 166, y: 10 } }, { a: [10, 10], b: [166, 10] }],
  ['a place off the screen', { b: { x: 5000, y: 10 } }, { a: [10, 10], b: [10, 86] }],
  ['a place that another has', { a: { x: 88, y: 10 }, b: { x: 90, y: 14 } }, { a: [88, 10], b: [10, 10] }],
  ['a place between cells', { a: { x: 60, y: 60 } }, { a: [88, 86], b: [10, 10] }],
] as const;
for (const [name, saved, expected] of shownCases) {
  test(`an icon with ${name}`, () => {
    const shown = shownPositions(['a', 'b'], saved, small);
    for (const [id, [x, y]] of Object.entries(expected)) expect(shown[id]).toEqual({ x, y });
  });
}

test('a file may be called like something that every record has', () => {
  // Assigning `__proto__` on an ordinary object would add no key.
  const shown = shownPositions(['toString', '__proto__'], {}, small);
  expect(Object.keys(shown)).toEqual(['toString', '__proto__']);
});

test('an icon dropped onto another takes the nearest free cell', () => {
  const others = [
    { x: 88, y: 86 },
    { x: 88, y: 10 },
  ];
  // The wanted cell (1,1) is taken, as is (1,0); of the free cells at distance 1, (0,1) is met
  // first.
  expect(dropOnGrid({ a: { x: 90, y: 90 } }, others, small).a).toEqual({ x: 10, y: 86 });
});
