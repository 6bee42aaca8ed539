import { expect, test } from 'vitest';
import { createSurface } from '#lib/canvas.ts';
import { paintModel } from './canvas-models.ts';
import { boxFaces, type P3, Poser, prismFaces, rotGroup } from './solids.ts';

test('joints, prisms and boxes', () => {
  const near = (values: readonly number[]) => values.map((value) => expect.closeTo(value, 5));
  expect(rotGroup([0, 0, 10], 'arm', { arm: { rot: Math.PI / 2 } })).toEqual(near([10, 0, 0]));
  expect(rotGroup([10, 0, 0], 'arm', { arm: { yaw: Math.PI / 2 } })).toEqual(near([0, 10, 0]));
  const poser = new Poser(Math.PI / 2, 2, { all: { dz: 5 } });
  expect([poser.w([1, 0, 3]), poser.w([1, 0, 3], 'shadow')]).toEqual([near([0, 2, 16]), near([0, 2, 6])]);
  expect([prismFaces(poser, [0, 0, 0], 2, 4, 4).length, prismFaces(poser, [0, 0, 0], 2, 4, 4, 0).length]).toEqual([
    6, 5,
  ]);
  const [, , front] = boxFaces(new Poser(0), [0, 0, 0], [10, 2, 2], undefined, 0, Math.PI / 2);
  expect(Math.max(...front!.map(([, , z]) => z))).toBeCloseTo(-5);
});

test.each<[string, P3, number, number, [number, number]]>([
  ['looks to the right', [20, 0, 0], Math.PI / 4, Math.PI / 2, [20, 0]],
  ['looks towards us', [20, 0, 0], (3 * Math.PI) / 4, Math.PI / 2, [0, 20]],
  ['looks to the left', [20, 0, 0], (5 * Math.PI) / 4, Math.PI / 2, [-20, 0]],
  ['is seen from the side', [0, 0, 20], 0, 0, [0, -20]],
])('where a part lies when its model %s', (_how, centre, face, slant, [x, y]) => {
  const { context } = createSurface(64, 64);
  paintModel(context, { parts: [['ball', centre, 3, '#804020']] }, { x: 32, y: 32, face, slant });
  expect(context.getImageData(32 + x, 32 + y, 1, 1).data[3]).toBe(255);
});

test('a barrel is seen with its lid on', () => {
  const { context } = createSurface(64, 64);
  const parts = [['cone', [0, 0, 0], 20, 20, '#804020']] as const;
  paintModel(context, { parts }, { x: 32, y: 44, face: 0 });
  expect(context.getImageData(32, 22, 1, 1).data[3]).toBe(255);
});
