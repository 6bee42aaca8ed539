/*
 * Checks what the village kit promises in plain numbers: when a shot is heard, how many posts and
 * vertices a fence gets, and that equal seeds grow equal plants. Tests that build geometry fill a
 * fresh `Batches` and read it back by surface key. No renderer is made, so no picture is painted
 * here.
 */
import { describe, expect, test } from 'vitest';
import { Batches } from '#kits/films/textures.ts';
import { vertexSize } from '#lib/gpu/builder.ts';
import { shotAt } from './bursts.ts';
import { cross, deadTree, fence, flat, oak, postsAlong, road, tufts } from './village.ts';
import { tip } from './village-art/effects.ts';
import { CLAMP, DRAW, entriesOf } from './village-art.ts';

describe('bursts of fire', () => {
  const at = (t: number) => shotAt([[1, 2]], 10, t);
  test('a shot fades until the next one', () => {
    expect(at(1.05)!.k).toBeCloseTo(0.5);
    expect(at(1.05)!.n).toBe(0);
    expect(at(1)).toEqual({ k: 1, n: 0 });
  });
  // The burst ends at 2 and is heard for 0.08 longer, so 2.09 lies just outside.
  test.each([0.99, 2.09, 5])('nobody shoots at %f', (t) => expect(at(t)).toBeNull());
  // Counting stops at the burst's end: n = (2 - 1) * 10 = 10, and 0.05 seconds later that shot is
  // half gone.
  test('the last shot may fade after the burst', () => expect(at(2.05)!.k).toBeCloseTo(0.5));
});

test('a short piece of fence has a post at each end', () => {
  expect(postsAlong(0, 0, 3, 0, 2.2)).toHaveLength(2);
  expect(postsAlong(0, 0, 3.7, 0, 2.5)).toHaveLength(2);
  const set = new Batches();
  fence(
    set,
    [
      [0, 0],
      [3, 0],
      [3, 3],
    ],
    { tex: 'brick', posts: true },
  );
  expect(set.on(flat).vertexCount).toBe(4 * 24);
  // The picture runs on around the corner.
  const { vertexData } = set.on('brick');
  // This reads from the fifth vertex, past the first four; 1.5 instead of 0 shows that the picture
  // has not started again.
  expect(vertexData[4 * vertexSize + 10]).toBeCloseTo(1.5);
});

test('the same seed grows the same plants', () => {
  const grow = () => {
    const set = new Batches();
    oak(set, 1, 2, 9, 4);
    deadTree(set, 0, 0, 8, 5);
    tufts(set, 0, 0, 5, 20, 6);
    return ['leavesGreen', 'branches', 'tuft'].map((key) => [...set.on(key).vertexData]);
  };
  expect(grow()).toEqual(grow());
});

test('crossed pictures and roads are lit like the ground', () => {
  const set = new Batches();
  cross(set.on('tuft'), 0, 0, 0, 1, 1, 3);
  road(
    set,
    [
      [0, 0],
      [8, 0],
    ],
    4,
  );
  for (const key of ['tuft', 'dirt']) expect(set.on(key).vertexData[4]).toBe(1);
});

test('every clamped surface exists, and the tip is as long as its picture', () => {
  const entries = entriesOf(DRAW, CLAMP);
  for (const key of CLAMP) expect(entries[key]).toBeDefined();
  // Lengths are in characters. `hint` writes at a fixed size on a picture of fixed width, so a
  // longer text needs a wider row in `DRAW`.
  expect(tip.map((line) => line.length)).toEqual([114, 17]);
  expect(tip[1]).toMatch(/\(\d\)\.$/);
});
