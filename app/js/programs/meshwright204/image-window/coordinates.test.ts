/*
 * Checks which corners move as one point and which corner a press reaches, on a small hand-made
 * mesh.
 */
import { expect, test } from 'vitest';
import type { Mesh } from '../data/types.ts';
import { nearestCorner, sharedCorners } from './coordinates.ts';

const face = (v: number[], uv: [number, number][], sel = true) => ({ v, uv, sel, mat: 0, smooth: false });
const mesh = {
  faces: [
    face(
      [0, 1, 2],
      [
        [0, 0],
        [1, 0],
        [1, 1],
      ],
    ),
    face(
      [0, 2, 3],
      [
        [0, 0],
        [1, 1],
        [0, 1],
      ],
    ),
    face(
      [2, 3, 4],
      [
        [0.5, 1],
        [0, 0],
        [0.9, 0],
      ],
    ),
    face(
      [2, 5, 6],
      [
        [1, 1],
        [0, 0],
        [0, 0],
      ],
      false,
    ),
  ],
} as unknown as Mesh;

test('corners at one vertex and one place belong together, those of other faces alone do not', () => {
  // Face 2 has vertex 2 at another place and face 3 is not selected, so only face 1's corner is
  // left.
  expect(sharedCorners(mesh, [0, 2])).toEqual([[1, 1]]);
  expect(sharedCorners(mesh, [2, 0])).toEqual([]);
});

test('the nearest corner of a selected face is picked, within 12 pixels', () => {
  const onScreen = ([u, v]: readonly number[]): [number, number] => [u! * 200, v! * 200];
  // Corner 2 of face 2 lands at (180, 0), about 7.8 pixels away.
  expect(nearestCorner(mesh, onScreen, 185, 6)).toEqual([2, 2]);
  // The nearest corner, at (0, 0), is about 57 pixels away.
  expect(nearestCorner(mesh, onScreen, 40, 40)).toBe(null);
});
