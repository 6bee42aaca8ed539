import { expect, test } from 'vitest';
import { type PictureSize, pack, type Sheet } from './atlas.ts';

type Case = [string, PictureSize<string>[], Omit<Sheet, 'name'>, Record<string, number[]> | 'overflow'];
const flush = { isFlush: true, keepsOrder: true };
const cases: Case[] = [
  [
    'the tallest first, then the widest, a gap around each',
    [
      ['low', 4, 2],
      ['slim', 3, 5],
      ['wide', 6, 5],
    ],
    { width: 13, gap: 1 },
    { wide: [1, 1, 6, 5], slim: [9, 1, 3, 5], low: [1, 8, 4, 2] },
  ],
  [
    'in their order, a gap only between them, up to the very edges',
    [
      ['slim', 3, 5],
      ['wide', 6, 5],
      ['low', 4, 2],
    ],
    { width: 10, height: 8, gap: 1, ...flush },
    { slim: [0, 0, 3, 5], wide: [4, 0, 6, 5], low: [0, 6, 4, 2] },
  ],
  [
    'one pixel too high',
    [
      ['one', 4, 5],
      ['two', 4, 5],
    ],
    { width: 4, height: 10, gap: 1, ...flush },
    'overflow',
  ],
  ['one pixel too wide', [['one', 9, 1]], { width: 10, gap: 1 }, 'overflow'],
];
for (const [name, sizes, sheet, expected] of cases) {
  test(`pictures on shelves: ${name}`, () => {
    const regions = () => pack(sizes, { name: 'street', ...sheet }).regions;
    if (expected === 'overflow') expect(regions).toThrow('street atlas overflow');
    else expect(regions()).toEqual(expected);
  });
}

test('a window of a picture, measured from below', () => {
  const atlas = pack([['sign', 4, 2]], { name: 'street', width: 8, gap: 1 });
  expect(atlas.uv('sign')).toEqual([1, 5, 5, 5, 5, 7, 1, 7].map((part) => part / 8));
  expect(atlas.uv('sign', [0.5, 0, 1, 0.5])).toEqual([3, 5, 5, 5, 5, 6, 3, 6].map((part) => part / 8));
});

test('edges go on into the gap, and holes stay holes', () => {
  const atlas = pack([['fence', 3, 3]], { name: 'street', width: 5, gap: 1 });
  const draw = (ground = {}) => {
    const canvas = atlas.paint((_id, pen) => {
      pen.fillStyle = '#ff0000';
      pen.fillRect(0, 0, 3, 3);
      pen.clearRect(1, 1, 1, 1);
    }, ground);
    const { data } = canvas.getContext('2d')!.getImageData(0, 0, 5, 5);
    const letter = (at: number) => (data[at + 3] === 0 ? '.' : data[at + 1] === 0 ? 'r' : 'g');
    return Array.from({ length: 5 }, (_, y) => Array.from({ length: 5 }, (_, x) => letter((y * 5 + x) * 4)).join(''));
  };
  expect(draw()).toEqual(['.rrr.', 'rrrrr', 'rr.rr', 'rrrrr', '.rrr.']);
  expect(draw({ colour: '#808080' })).toEqual(['grrrg', 'rrrrr', 'rr.rr', 'rrrrr', 'grrrg']);
  expect(draw({ colour: '#808080', hasCorners: true })).toEqual(['rrrrr', 'rrrrr', 'rr.rr', 'rrrrr', 'rrrrr']);
});
