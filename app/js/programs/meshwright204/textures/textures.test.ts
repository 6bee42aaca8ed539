/*
 * Checks colour bands, noise, point mapping, film frames and colour blending on small inputs whose
 * results can be worked out by hand. Tables of cases cover the edges of a range. The film test
 * builds its own store and pictures, so the tests share no state.
 */
import { expect, test } from 'vitest';
import { newMTex, newTexture } from '../data/defaults.ts';
import { Main } from '../data/main.ts';
import type { ColorBand } from '../data/types.ts';
import { colorband } from './colour-band.ts';
import { blendCol, texmap } from './mapping.ts';
import { pictureAt } from './movie.ts';
import { noise3 } from './noise.ts';

/**
 * The colour of each key is its own index, so the red that comes out tells which key, or which mix
 * of two, was used.
 */
const band = (...places: number[]): ColorBand => ({
  keys: places.map((pos, at) => ({ pos, col: [at, at, at, 1] })),
  ipo: 'linear',
  cur: 0,
});

test.each([
  [[], 0.3, 0.3],
  [[0.5], 0.9, 0],
  [[0, 1], 0.25, 0.25],
  [[0, 0.5, 0.5, 1], 0.5, 1],
  [[0, 0.5], 0.8, 1],
])('a colour band with keys at %j is at %d as bright as %d', (places, t, red) => {
  expect(colorband(band(...places), t)[0]).toBeCloseTo(red);
});

test('noise is nothing at whole places and bounded elsewhere', () => {
  expect(noise3(3, -7, 12)).toBeCloseTo(0);
  const values = Array.from({ length: 500 }, (_, at) => noise3(at * 0.37, at * 0.11, at * 0.73));
  expect(Math.max(...values.map(Math.abs))).toBeLessThanOrEqual(1);
  expect(new Set(values.map((value) => Math.sign(value))).size).toBeGreaterThan(1);
});

// The last case shows how `proj` picks: 3 takes z, 0 gives nothing and 1 takes x, so [5, 6, 7]
// with sizes [2, 1, 1] becomes [14, 0, 5].
test('points are mapped onto the side that they lie on', () => {
  const channel = { ...newMTex(null), size: [2, 1, 1] as [number, number, number] };
  expect(texmap({ ...channel, mapping: 'cube' }, [1, 1, 1])).toEqual([2, 1, 0]);
  expect(texmap({ ...channel, mapping: 'cube' }, [0.1, 0.2, 0])).toEqual([0.2, 0, 0]);
  expect(texmap({ ...channel, mapping: 'tube' }, [1, 0, 0.4])[0]).toBeCloseTo(1);
  expect(texmap({ ...channel, proj: [3, 0, 1] }, [5, 6, 7])).toEqual([14, 0, 5]);
});

// Pictures count from 1. Without cycling frame 9 stays on the last one; with it frame 6 wraps to 2
// and frame 0 back to 4.
test.each([
  [1, false, 1],
  [4, false, 4],
  [9, false, 4],
  [6, true, 2],
  [0, true, 4],
])('at frame %d a film of four pictures (cyclic: %s) shows number %d', (frame, cyclic, shown) => {
  const main = new Main();
  const pictures = [1, 2, 3, 4].map((at) => main.add('IM', 'Frame', { path: `C:\\render\\000${at}.tga` }));
  const texture = { ...newTexture(main, 'Screen'), image: pictures[0]!, frames: 4, cyclic };
  texture.imaflag.movie = true;
  expect(pictureAt(texture, frame, pictures)).toBe(pictures[shown - 1]);
});

test('textures are laid over a colour', () => {
  const over = (type: 'mix' | 'mul' | 'add' | 'sub') => blendCol(type, [0.5, 0.5, 0.5], [1, 0, 0.5], 2);
  expect([over('mix'), over('mul'), over('add'), over('sub')]).toEqual([
    [1, 0, 0.5],
    [0.5, 0, 0.25],
    [1.5, 0.5, 1],
    [-0.5, 0.5, 0],
  ]);
});
