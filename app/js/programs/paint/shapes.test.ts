/*
 * Checks the pixel geometry of `shapes.ts` and the flood fill on small cases that can be counted
 * by hand. `line` and `areaOf` collect what the callbacks receive, so that whole results can be
 * compared.
 */
import { expect, test } from 'vitest';
import { floodFill } from '#lib/flood-fill.ts';
import {
  bresenham,
  brushOffsets,
  constrainBox,
  constrainLine,
  ellipsePoints,
  type Pair,
  polygonRuns,
  roundRectPoints,
} from './shapes.ts';

function line(...ends: [number, number, number, number]): Pair[] {
  const points: Pair[] = [];
  bresenham(...ends, (x, y) => points.push([x, y]));
  return points;
}
const areaOf = (points: Pair[]) => {
  let area = 0;
  polygonRuns(points, (_x, _y, length) => (area += length));
  return area;
};

test('the twelve brushes', () => {
  const sizes = Array.from({ length: 12 }, (_, index) => brushOffsets(index).length);
  expect(sizes).toEqual([52, 21, 4, 64, 25, 4, 8, 5, 2, 8, 5, 2]);
  // Offsets of the size 8 brush run from -4 to 3, hence `row - 4`.
  const rows = Array.from({ length: 8 }, (_, row) => brushOffsets(0).filter(([, y]) => y === row - 4).length);
  expect(rows).toEqual([4, 6, 8, 8, 8, 8, 6, 4]);
  // Index 8 is the third kind in its smallest size, 2.
  expect(brushOffsets(8)).toEqual([
    [0, -1],
    [-1, 0],
  ]);
});

test('lines', () => {
  expect(line(3, 3, 3, 3)).toEqual([[3, 3]]);
  expect(line(4, 2, 0, 0)).toEqual([
    [4, 2],
    [3, 1],
    [2, 1],
    [1, 0],
    [0, 0],
  ]);
  // The end lies 30,000 steps away, but plotting stops at the limit of 20,000.
  expect(line(0, 0, 30_000, 5)).toHaveLength(20_000);
});

test.each([
  [
    { x: 10, y: 4 },
    { x: 10, y: 0 },
    { x: 4, y: 4 },
  ],
  [
    { x: 10, y: 7 },
    { x: 10, y: 10 },
    { x: 7, y: 7 },
  ],
  [
    { x: -3, y: 12 },
    { x: 0, y: 12 },
    { x: -3, y: 3 },
  ],
  [
    { x: -9, y: -8 },
    { x: -9, y: -9 },
    { x: -8, y: -8 },
  ],
])('drawn to %o with Shift', (to, end, corner) => {
  const start = { x: 0, y: 0 };
  // Without Shift the very same object comes back, not a copy.
  expect(constrainLine(start, to, false)).toBe(to);
  expect(constrainLine(start, to, true)).toEqual(end);
  // The line takes the longer distance and the box the shorter: from (10, 7) come (10, 10) and (7,
  // 7).
  expect(constrainBox(start, to, true)).toEqual(corner);
});

test('polygons are filled up to the pixels whose centre is inside', () => {
  const square: Pair[] = [
    [0, 0],
    [4, 0],
    [4, 4],
    [0, 4],
  ];
  expect(areaOf(square)).toBe(16);
  // Four rows of five: a row's run includes both ends, while the bottom edge at 4.5 adds no row.
  expect(areaOf(square.map(([x, y]) => [x + 0.5, y + 0.5]))).toBe(20); // Both ends of a run lie on centres.
  expect(areaOf(square.slice(0, 2))).toBe(0);
  expect(areaOf(square.map(([x]) => [x, 2]))).toBe(0);
});

test('outlines of ellipses and rounded rectangles', () => {
  expect(new Set(ellipsePoints(5, 5, 5, 5).map(String))).toEqual(new Set(['5,5']));
  expect(ellipsePoints(5, 5, 5, 5)).toHaveLength(16);
  // 1.5 * (20 + 10) = 45 points, above the minimum of 16 that the single-pixel ellipse gets.
  expect(ellipsePoints(0, 0, 40, 20)).toHaveLength(45);
  // The distance from the right side to the last point on the top edge is the corner radius.
  const radiusOf = (width: number, height: number) =>
    width -
    Math.max(
      ...roundRectPoints(0, 0, width, height)
        .filter(([, y]) => y < 1e-9)
        .map(([x]) => x),
    );
  expect(radiusOf(10, 4)).toBeCloseTo(2);
  expect(radiusOf(100, 100)).toBeCloseTo(8);
  expect(roundRectPoints(0, 0, 100, 100)).toHaveLength(28);
});

test('paint flows to all that touches, not across corners', () => {
  const picture = Uint32Array.from('11011' + '10001' + '01110' + '01010', Number);
  // The zeros at the ends of the third row touch the filled area only by a corner and stay.
  // Repeating the fill on a place that is 7 already answers false.
  expect(floodFill(picture, 5, 2, 0, 7)).toBe(true);
  expect([...picture].join('')).toBe('11711' + '17771' + '01110' + '01010');
  expect(floodFill(picture, 5, 2, 0, 7)).toBe(false);
});
