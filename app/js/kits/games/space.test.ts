import { describe, expect, test } from 'vitest';
import { Iso, pick } from './iso.ts';
import { ItemGrid } from './item-grid.ts';
import { harden, Pictures } from './pictures.ts';
import { curve, joined, Polyline } from './polyline.ts';
import { Seen } from './seen.ts';

describe('a bag of things', () => {
  const sizes: Record<string, [number, number]> = { sword: [1, 3], shield: [2, 2], ring: [1, 1], bow: [2, 4] };
  const bag = () => new ItemGrid<string>(4, 4, { size: (item) => sizes[item]! });

  test('takes them at the first place, swaps one and refuses two', () => {
    const grid = bag();
    for (const item of ['shield', 'sword', 'ring']) expect(grid.add(item)).toBe(true);
    expect(grid.entries.map(({ x, y }) => [x, y])).toEqual([
      [0, 0],
      [2, 0],
      [3, 0],
    ]);
    expect(grid.add('bow')).toBe(false);
    expect(grid.put('bow', 2, 0)).toEqual({ isPut: false });
    expect(grid.put('bow', 0, 0)).toEqual({ isPut: true, held: 'shield' });
    expect([grid.at(1, 3)?.item, grid.at(3, 3)]).toEqual(['bow', undefined]);
    expect(grid.put('ring', 4, 0).isPut).toBe(false);
    expect([grid.fits('sword', 2, 1), grid.fits('sword', 2, 1, 'sword')]).toEqual([false, true]);
  });

  test('lays what is dropped around the cell, inside the bag', () => {
    expect(bag().around('bow', 3, 3)).toEqual({ x: 2, y: 0 });
    expect(bag().around('shield', 1, 1)).toEqual({ x: 1, y: 1 });
  });

  test('packs a stock, the largest first, and tells what is left over', () => {
    expect(bag().pack(['ring', 'bow', 'shield', 'bow'])).toEqual(['shield', 'ring']);
  });
});

describe('what was seen', () => {
  test('differs by the kind of circle', () => {
    const count = (circle: 'corner' | 'middle' | 'disc') => new Seen(20, 20, { circle }).reveal(10, 10, 2);
    expect([count('corner'), count('middle'), count('disc')]).toEqual([9, 12, 21]);
  });

  test('is saved as runs, and only a fitting text is loaded', () => {
    const seen = new Seen(3, 2);
    seen.cells.set([0, 0, 1, 1, 1, 0]);
    expect(seen.save()).toBe('2,3,1');
    const other = new Seen(3, 2);
    for (const broken of ['2,3', '2,x,4', '-1,7', '']) expect(other.load(broken)).toBe(false);
    expect([other.load('0,1,5'), other.has(0, 0), other.has(1, 0), other.save()]).toEqual([true, true, false, '0,1,5']);
    other.join(seen);
    expect(other.save()).toBe('0,1,1,3,1');
  });
});

test('the ground seen aslant: there and back, in order, and what lies under the pointer', () => {
  for (const turn of [
    [1, 1],
    [1, -1],
  ] as const) {
    const iso = new Iso({ across: 32, down: 16, turn }, 640, 480);
    iso.camera = { x: 7, y: 3 };
    expect(iso.toScreen(7, 3)).toEqual({ x: 320, y: 240 });
    const { x, y } = iso.toScreen(9.5, 1.25, 2);
    expect(iso.toGround(x, y, 2)).toEqual({ x: 9.5, y: 1.25 });
    const { x0, y0, x1, y1 } = iso.cells();
    expect([x0 <= -3, x1 >= 17, y0 <= -7, y1 >= 13]).toEqual([true, true, true, true]);
  }
  const iso = new Iso({ across: 32, down: 16 }, 640, 480);
  const [carpet, near, far] = [
    { x: 9, y: 9, isFlat: true },
    { x: 5, y: 5 },
    { x: 1, y: 2 },
  ];
  expect(iso.order([near, carpet, far])).toEqual([carpet, far, near]);
  const box = { left: 0, top: 0, right: 10, bottom: 10 };
  const shown = [
    { ...box, thing: 'tree', depth: 9 },
    { ...box, thing: 'wolf', depth: 3, rank: 2 },
    { ...box, thing: 'bear', depth: 4, rank: 2 },
  ];
  expect([pick(shown, 10, 10)?.thing, pick(shown, 11, 0)]).toEqual(['bear', undefined]);
});

describe('ways through points', () => {
  const road = new Polyline([
    [0, 0],
    [10, 0],
    [10, 0],
    [10, 10],
  ]);
  test.each([
    [-5, [0, 0]],
    [10, [10, 0]],
    [15, [10, 5]],
    [99, [10, 10]],
  ])('after %d', (progress, point) => expect(road.at(progress)).toEqual(point));

  test('the nearest point tells progress and distance, the first of equals', () => {
    expect(road.project(4, 3)).toMatchObject({ progress: 4, distance: 3 });
    expect(road.project(12, 30)).toMatchObject({ progress: 20 });
    expect(road.project(5, 5)).toMatchObject({ progress: 5, segment: 0 });
    expect(road.project(5, 5, { progress: 18, window: 3 })).toMatchObject({ progress: 15 });
    expect(new Polyline([[3, 4]]).project(0, 0)).toMatchObject({ progress: 0, distance: 5 });
  });

  test('a closed one goes round and carries height along', () => {
    const ring = new Polyline(
      [
        [0, 0, 5],
        [10, 0, 7],
        [10, 10, 5],
        [0, 10, 5],
      ],
      true,
    );
    expect([ring.length, ring.at(45), ring.at(-5)]).toEqual([40, [5, 0, 6], [0, 5, 5]]);
    expect(ring.project(1, 1, { progress: 39, window: 2 }).progress).toBeCloseTo(1);
  });

  test('curves go through their points, roads are joined in either direction', () => {
    const bend = curve(
      [
        [0, 0],
        [4, 4],
        [8, 0],
      ],
      4,
    );
    expect([bend.length, bend[4], bend.at(-1)]).toEqual([9, [4, 4], [8, 0]]);
    const roads = [
      {
        points: [
          [0, 0],
          [5, 0],
        ],
      },
      {
        points: [
          [9, 0],
          [5.1, 0],
        ],
        isReversed: true,
      },
    ];
    expect(joined(roads)).toEqual([
      [0, 0],
      [5, 0],
      [9, 0],
    ]);
  });
});

test('pictures are made once, and the right one goes when there is no more room', () => {
  const left = (full: 'oldest' | 'unused' | 'all') => {
    const pictures = new Pictures<string>(2, full);
    for (const key of ['a', 'b', 'a', 'c']) pictures.get(key, () => key);
    return ['a', 'b', 'c'].filter((key) => pictures.has(key)).join('');
  };
  expect([left('oldest'), left('unused'), left('all')]).toEqual(['bc', 'ac', 'c']);
});

test('soft shapes become hard, with a line at their sides only', () => {
  const alphas = [0, 0, 0, 0, 111, 110, 0, 0, 0];
  const bytes = new Uint8ClampedArray(alphas.flatMap((alpha) => [9, 9, 9, alpha]));
  harden(bytes, 3, 3, 110, [1, 2, 3]);
  const shown = alphas.map((_, at) => (bytes[at * 4 + 3] === 255 ? bytes[at * 4] : 0));
  expect(shown).toEqual([0, 1, 0, 1, 9, 1, 0, 1, 0]);
});
