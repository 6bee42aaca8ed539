import { describe, expect, test } from 'vitest';
import { type Body, type Box, BoxWorld, noGround } from './box-world.ts';
import { Land, lineDist } from './land.ts';
import { WalkGrid } from './walk-grid.ts';

const box = (x0: number, z0: number, x1: number, z1: number, y0: number, y1: number): Box => ({
  x0,
  z0,
  x1,
  z1,
  y0,
  y1,
});
const world = (boxes: Box[], height?: (x: number, z: number) => number) =>
  new BoxWorld({ bounds: [0, 0, 40, 40], boxes, height });
const body = (x: number, z: number, y = 0): Body => ({ x, y, z, r: 0.4, h: 1.8, vx: 0, vy: 0, vz: 0, onGround: true });

describe('the ground of a world of boxes', () => {
  const cases: [string, Box[], number, number][] = [
    ['a stack is climbed step by step', [box(9, 9, 11, 11, 0, 0.5), box(9, 9, 11, 11, 0.5, 1)], 0, 1],
    ['a box a step above the floor is climbed', [box(9, 9, 11, 11, 0.55, 2)], 0, 2],
    ['one a little higher is passed under', [box(9, 9, 11, 11, 0.56, 2)], 0, 0],
    ['one that is only touched does not count', [box(10.25, 9, 11, 11, 0, 1)], 0, 0],
    ['over a hole the lowest floor counts', [box(9, 9, 11, 11, -4, -3), box(9, 9, 11, 11, 2, 3)], noGround, -3],
    ['over a hole without a floor there is none', [], noGround, noGround],
  ];
  for (const [name, boxes, height, ground] of cases) {
    test(name, () => expect(world(boxes, () => height).groundAt(10, 10)).toBe(ground));
  }

  test('a box that is switched off is not there; whoever asks may ask again', () => {
    const boxes = [box(9, 9, 11, 11, 0, 0.5), box(8, 8, 30, 30, 0, 0.3)];
    const place = world(boxes);
    const seen: number[] = [];
    place.near(10, 10, 10, 10, ({ y1 }) => seen.push(y1, place.groundAt(10, 10)) < 0);
    expect(seen).toEqual([0.5, 0.5]);
    boxes[0]!.off = true;
    expect(place.groundAt(10, 10)).toBe(0.3);
    expect(place.floorAt(10, 10, 0.4, 0.2)).toBe(0);
  });
});

describe('bodies', () => {
  const walk = (start: Body, vx: number, vz: number, place: BoxWorld, seconds = 2) => {
    for (let step = 0; step < seconds * 60; step++) {
      Object.assign(start, { vx, vz });
      place.move(start, 1 / 60);
    }
    return start;
  };

  test('climb stairs, walk down again and slide along walls', () => {
    const stairs = [0, 1, 2, 3].map((step) => box(10 + step, 5, 20, 15, 0, (step + 1) * 0.5));
    const place = world([...stairs, box(5, 20, 15, 21, 0, 3)]);
    expect(walk(body(8, 10), 4, 0, place, 2)).toMatchObject({ y: 2, onGround: true });
    expect(walk(body(14, 10, 2), -4, 0, place, 2)).toMatchObject({ y: 0, onGround: true });
    const slid = walk(body(8, 18), 2, 3, place, 2);
    expect([slid.x, slid.z, slid.hitWall]).toEqual([expect.closeTo(12), expect.closeTo(19.6), true]);
  });

  test('pass through no thin wall, however fast, and never leave the world', () => {
    const place = world([box(20, 0, 20.1, 40, 0, 5)]);
    const runner = body(15, 10);
    Object.assign(runner, { vx: 400 });
    place.move(runner, 0.05);
    expect(runner.x).toBeCloseTo(19.6);
    expect(walk(body(38, 38), 9, 9, place)).toMatchObject({ x: expect.closeTo(39.1), z: expect.closeTo(39.1) });
  });

  test('fall, tell how hard, and bump their heads', () => {
    const place = world([box(0, 0, 40, 40, 3, 4)]);
    const jumper = body(20, 20);
    jumper.vy = 12;
    let most = 0;
    let landed = 0;
    for (let step = 0; step < 90; step++) {
      place.move(jumper, 1 / 60);
      most = Math.max(most, jumper.y);
      landed ||= jumper.landed!;
    }
    expect([most, jumper.y, jumper.onGround]).toEqual([expect.closeTo(1.2), 0, true]);
    expect(landed).toBeGreaterThan(6);
  });

  test('leave a box through its nearest side, and stand still on one they may step on', () => {
    const place = world([box(10, 10, 14, 14, 0, 2)]);
    const cases = [
      [12, 12, 0, 9.6, 12],
      [13.5, 12, 0, 14.4, 12],
      [12, 13.9, 0, 12, 14.4],
      [12, 12, 1.5, 12, 12],
    ] as const;
    for (const [x, z, y, toX, toZ] of cases) {
      const one = body(x, z, y);
      place.resolve(one);
      expect([one.x, one.z]).toEqual([expect.closeTo(toX), expect.closeTo(toZ)]);
    }
  });

  test('walk up no cliff', () => {
    const place = world([], (x) => Math.max(0, x - 20) * 2);
    expect(walk(body(18, 20), 4, 0, place).x).toBeLessThan(20.5);
  });
});

test('sight and rays: walls hide, edges do not, hills do', () => {
  const place = world([box(10, 10, 12, 12, 0, 2)], (x) => (x > 20 && x < 24 ? 3 : 0));
  expect(place.los(5, 1, 11, 15, 1, 11)).toBe(false);
  expect(place.los(5, 1, 12, 15, 1, 12)).toBe(true);
  expect(place.los(5, 2.5, 11, 15, 2.5, 11)).toBe(true);
  expect(place.los(15, 1, 11, 30, 1, 11)).toBe(false);
  expect(place.ray([5, 1, 11], [1, 0, 0], 50)).toMatchObject({ t: 5, normal: [-1, 0, 0], box: { x0: 10 } });
  expect(place.ray([5, 1, 12], [1, 0, 0], 6)).toMatchObject({ t: 5 });
  expect(place.ray([11, 9, 11], [0, -1, 0], 50)).toMatchObject({ t: 7, normal: [0, 1, 0] });
  expect(place.ray([5, 5, 5], [0, -1, 0], 50)?.t).toBeCloseTo(5, 1);
  expect(place.ray([5, 1, 11], [1, 0, 0], 4)).toBeUndefined();
});

describe('the grid of those who walk', () => {
  test('ways lead through doors, around hazards, up stairs and down drops', () => {
    const wall = [box(20, 0, 21, 30, 0, 3), box(20, 32, 21, 40, 0, 3)];
    const grid = new WalkGrid(world(wall));
    const way = grid.path(10, 10, 30, 10)!;
    expect(way.at(-1)).toEqual([30, 10]);
    expect(way.some(([x, z]) => x > 19 && x < 22 && z > 29 && z < 33)).toBe(true);
    expect(way.length).toBeLessThan(6);
    expect(grid.reachable(10, 10, 30, 10)).toBe(true);
    expect(grid.path(10, 10, 30, 10, 50)).toBeUndefined();
    grid.markCost(20.5, 31, 3, 12);
    expect(grid.walkLine(grid.cellOf(10, 31), grid.cellOf(30, 31))).toBe(false);
    grid.chase(30, 10);
    expect(grid.flowDir(18.5, 10)![1]).toBeGreaterThan(0);
    wall[0]!.off = true;
    grid.refresh(20, 0, 21, 30);
    grid.chase(30, 10);
    expect(grid.flowDir(18.5, 10.5)).toEqual([1, 0]);
  });

  test('low beams and the borders are closed; a metre can be climbed, not more', () => {
    const beams = [box(5, 5, 8, 8, 1.8, 2), box(15, 5, 18, 8, 2.2, 3)];
    const grid = new WalkGrid(world([...beams, box(25, 5, 30, 10, 0, 1), box(32, 5, 36, 10, 0, 1.01)]));
    const isOpen = (x: number, z: number) => grid.navOK[grid.cellOf(x, z)] === 1;
    expect([isOpen(6, 6), isOpen(16, 6), isOpen(0, 6), isOpen(2, 6)]).toEqual([false, true, false, true]);
    expect([grid.reachable(10, 20, 27, 7), grid.reachable(10, 20, 34, 7)]).toEqual([true, false]);
    expect([grid.nearestOK(6.5, 6.5, 0), grid.cellOf(-1, 5)]).toEqual([-1, -1]);
  });
});

test('the land: flat sites are flat, roads even, holes open, and the same seed gives the same hills', () => {
  const shape = {
    amp: 6,
    hills: [{ x: 80, z: 80, r: 20, h: 12 }],
    flats: [{ x0: 10, z0: 10, x1: 30, z1: 30, y: 2 }],
    holes: [{ x0: 18, z0: 18, x1: 22, z1: 22 }],
    roads: [
      {
        pts: [
          [50, 0],
          [50, 100],
        ] as const,
        w: 6,
      },
    ],
    rim: { h: 20, reach: 60 },
  };
  const land = new Land([0, 0, 100, 100], shape);
  expect([land.height(12.3, 28.8), land.height(20, 20), land.surface(20, 20)]).toEqual([2, noGround, 2]);
  expect(Math.abs(land.height(48, 40) - land.height(52, 40))).toBeLessThan(0.01);
  expect(land.height(80, 80) - land.height(80, 59)).toBeGreaterThan(6);
  expect(land.height(170, 50)).toBeGreaterThan(10);
  expect(land.height(63.7, 11.2)).toBe(new Land([0, 0, 100, 100], shape).height(63.7, 11.2));
  expect([land.dirt(50, 50), land.normal(20, 20)]).toEqual([1, [0, 1, 0]]);
  expect(
    lineDist(3, 4, [
      [0, 0],
      [0, 10],
    ]),
  ).toEqual({ d: 3, x: 0, z: 4, s: 4 });
});
