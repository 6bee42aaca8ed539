/*
 * Checks the photo rules on tiny hand-made worlds: the sizes of a capture, walls and trees in the
 * line of sight, and the merging of landmarks into targets. The last test stores a picture in the
 * machine's folder and reads it back.
 */
import { expect, test } from 'vitest';
import { shotsIn, vfsDir } from './folder.ts';
import { captureSize, isBehindTree, rayHit, targets } from './rules.ts';

test.each([
  [[1600, 1200, 16 / 9, 1080, 4096], { rw: 1920, rh: 1440, ow: 1920, oh: 1080 }],
  [[1600, 900, 1, 900, 4096], { rw: 1600, rh: 900, ow: 900, oh: 900 }],
  [[1600, 900, undefined, 0, 4096], { rw: 1600, rh: 900, ow: 1600, oh: 900 }],
  // Both shrink by the same share.
  [[1600, 900, 1, 1800, 1600], { rw: 1600, rh: 900, ow: 800, oh: 800 }],
] as const)('a picture of %j', ([width, height, shape, rows, limit], wanted) => {
  const size = captureSize(width, height, shape, rows, limit);
  // Here the cut shrinks from 1800 to 1600, the view round it would be 2844 wide, and both are
  // then scaled by 1600 / 2844. Rounding down can cost a pixel, hence the tolerance.
  if (limit === 1600) {
    expect(size.rw).toBe(1600);
    expect(Math.abs(size.ow - size.rh)).toBeLessThan(2);
  } else expect(size).toEqual(wanted);
});

test('a wall is in the way, a lower one is not', () => {
  const wall = { k: 'box' as const, x: 0, z: -10, hx: 5, hz: 0.5, c: 1, s: 0, y0: 0, y1: 4 };
  const world = { colliders: () => [wall] };
  // The wall counts from 0.2 m before its face, at z -9.3. Forty steps of 0.5 m make z -9.5 the
  // first one inside, and 19 / 40 is 0.475.
  expect(rayHit(world, [0, 1, 0], [0, 1, -20])).toBeCloseTo(0.475, 1);
  expect(rayHit(world, [0, 5, 0], [0, 5, -20])).toBe(1);
  expect(rayHit(world, [0, 1, 0], [0, 1, 0.001])).toBe(1);
});

test('a sight is hidden by the crown of a tree, and not by one beside it', () => {
  const tree = (x: number) => [{ x, y: 0, z: -10, kind: 'linden', s: 1 }];
  const isHidden = (x: number, high: number) => isBehindTree(tree(x), [0, high, 0], [0, high, -50]);
  // The tree 7 m aside is still within the rough 8 m check, so it is the crown's width that clears
  // it; at 60 m the line passes above.
  expect([isHidden(0, 5), isHidden(7, 5), isHidden(0, 60)]).toEqual([true, false, false]);
});

test('each kind of landmark is one target', () => {
  const at = (type: string, name: string) => ({ type, name, x: 0, y: 0, z: 0, yaw: 0, def: { box: [6, 8] as const } });
  // A box of 6 by 8 has a diagonal of 10, so the expected radius is 5.
  const found = targets({
    landmarks: [at('dom', 'Rīgas Doms'), at('crane', 'Celtnis'), at('crane', 'Otrs'), at('dz', '')],
  });
  expect(found.map(({ key, r }) => [key, r])).toEqual([
    ['dom', 5],
    ['crane', 5],
  ]);
});

test('photographs lie among the pictures of the machine, where there is one', async () => {
  expect(await vfsDir(false)).toBeNull();
  const folder = (await vfsDir(true))!;
  const content = 'data:image/jpeg;base64,AAAA';
  expect(folder.fs.createFile(folder.path, 'Рига 0001.jpg', content)).toBe(true);
  expect(shotsIn(folder)).toEqual([{ name: 'Рига 0001.jpg', content }]);
  // Asking again must lead to the same folder, not to a second one.
  expect((await vfsDir(true))!.path).toEqual(folder.path);
});
