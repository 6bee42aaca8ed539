/*
 * Checks the game kit's helpers by running them on small, hand-computable cases and comparing the
 * results with exact or close numbers. Levels are laid out by `LevelBuilder`, and their solids go
 * on into a `BoxWorld` and a `WalkGrid`, so the house test covers layout, collision and path
 * finding together. The tests of walking share one world and grid, but each takes a fresh walker,
 * since thinking and moving change it. Chance comes from seeded or constant generators, which
 * keeps expected values repeatable.
 */
import { describe, expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { BoxWorld } from './box-world.ts';
import { Effects, setLights } from './effects.ts';
import { LevelBuilder } from './level-builder.ts';
import * as minds from './minds.ts';
import { changed, mirrored, mix, reach, track } from './poses.ts';
import { isInside, mark, Raster, type VisitCell } from './raster.ts';
import { WalkGrid } from './walk-grid.ts';

/**
 * Options given by a test replace whole entries, so one that brings its own `terrain` has to
 * repeat `amp: 0`.
 */
const builder = (options = {}) => new LevelBuilder({ bounds: [0, 0, 60, 60], terrain: { amp: 0 }, ...options });

describe('a level', () => {
  test('walls leave their openings free, and no piece without size', () => {
    const level = builder();
    // Openings count from the wall's beginning and are given out of order on purpose: `a: 6` means
    // x = 16. The second has no heights and gets 0 to 2.2, which leaves just a lintel from 2.2 to
    // 3.
    level.wall('x', 10, 20, 30, 0.4, 0, 3, 'brick', [
      { a: 6, b: 8, y0: 1, y1: 2 },
      { a: 0, b: 1 },
    ]);
    const pieces = level.boxes.map(({ x0, x1, y0, y1 }) => [x0, x1, y0, y1]);
    // Order matters here: for each opening from left to right come the wall before it, the part
    // below and the part above. The stretch from 10 to 10 has no length and is dropped.
    expect(pieces).toEqual([
      [10, 11, 2.2, 3],
      [11, 16, 0, 3],
      [16, 18, 0, 1],
      [16, 18, 2, 3],
      [18, 20, 0, 3],
    ]);
    expect(level.boxes[0]).toMatchObject({ z0: 29.8, z1: 30.2, tex: 'brick', top: 'brick', collide: true });
  });

  // The last entry is the lowest step as x0, x1, z0, z1. Four steps over 10 metres are 2.5 deep
  // each, and a flight to the south starts at the high end of z. Full steps reach to the far end
  // of the flight, so the lowest covers all of it.
  test.each([
    ['n', false, [0, 10, 0, 2.5]],
    ['s', false, [0, 10, 7.5, 10]],
    ['e', true, [0, 10, 0, 10]],
    ['w', true, [0, 10, 0, 10]],
  ] as const)('stairs to %s', (dir, hasFullStairs, first) => {
    const level = builder({ hasFullStairs });
    level.stairs(0, 0, 10, 10, 0, 2, dir, 'stone', 0.5);
    expect(level.boxes.map(({ y1 }) => y1)).toEqual([0.5, 1, 1.5, 2]);
    const { x0, x1, z0, z1, y0 } = level.boxes[0]!;
    expect([x0, x1, z0, z1]).toEqual(first);
    // A slab is 0.3 thick below its top at 0.5; a full step stands on the foot of the flight.
    expect(y0).toBe(hasFullStairs ? 0 : 0.2);
  });

  test('a house can be entered by its door alone, a wood leaves road and house free and grows the same again', () => {
    const build = () => {
      const road = {
        pts: [
          [0, 50],
          [60, 50],
        ] as const,
        w: 6,
      };
      const level = builder({ terrain: { amp: 0, roads: [road] } });
      level.building(20, 20, 30, 30, { doors: [['s', 4, 1.8]], windows: [['n', 4, 1.5]], roof: 'gable' });
      level.forest(5, 5, 55, 55, 60);
      return level;
    };
    const level = build();
    const grid = new WalkGrid(new BoxWorld({ bounds: [0, 0, 60, 60], boxes: level.solids, height: level.land.height }));
    // The straight way in from the north meets a window whose sill is 1 high, so the path has to
    // go round to the door in the south wall, which spans x from 24 to 25.8.
    const way = grid.path(25, 40, 25, 25)!;
    expect(way.some(([x, z]) => x > 23.9 && x < 26 && z < 22)).toBe(true);
    expect(level.trees.length).toBeGreaterThan(30);
    for (const { x, z } of level.trees) {
      // Half the road's width and the wood's gap make 3 + 2.5 = 5.5 metres from the middle line.
      expect(Math.abs(z - 50)).toBeGreaterThan(5);
      expect(x < 20 || x > 30 || z < 20 || z > 30).toBe(true);
    }
    // The wood's seed comes from its corner and count, here 13 · 5 + 7 · 5 + 60 = 160, so a second
    // build draws the same numbers.
    expect(build().trees).toEqual(level.trees);
  });

  test('a turned car is solid where it stands', () => {
    const level = builder();
    level.vehicle('bus', 30, 30, Math.PI / 4);
    const world = new BoxWorld({ bounds: [0, 0, 60, 60], boxes: level.solids });
    const isSolid = (x: number, z: number) => world.ray([x, 9, z], [0, -1, 0], 20)!.y > 1;
    // The turned bus is a row of upright squares along the diagonal where x and z grow together.
    // The outermost centres lie about 2.6 from the middle on both axes, so (33, 33) and (27, 27)
    // are covered while (33, 27), across the row, stays free.
    expect([isSolid(30, 30), isSolid(33, 33), isSolid(33, 27), isSolid(27, 27)]).toEqual([true, true, false, true]);
  });
});

describe('somebody who walks by himself', () => {
  const wall = { x0: 28, y0: 0, z0: 10, x1: 29, y1: 1.2, z1: 50 };
  const world = new BoxWorld({ bounds: [0, 0, 60, 60], boxes: [wall] });
  const grid = new WalkGrid(world);
  const walker = (): minds.Walker => ({
    x: 20,
    y: 0,
    z: 30,
    yaw: 0,
    tvx: 0,
    tvz: 0,
    home: { x: 20, z: 30 },
    leash: 40,
    ai: minds.newMind(mulberry32(1)),
  });
  // `act` merely sets the wanted speed; the position is advanced here, without collision. The 30
  // steps a second must match the 1/30 that the callers hand to `search`.
  const walk = (one: minds.Walker, act: () => unknown, seconds: number) => {
    for (let step = 0; step < seconds * 30; step++) {
      act();
      one.x += one.tvx / 30;
      one.z += one.tvz / 30;
    }
  };

  test('goes where he heard something, looks around there and gives up', () => {
    const one = walker();
    minds.alertTo(one.ai, { x: 35, z: 30 }, 30);
    const search = () => minds.search(grid, one, 0, 1 / 30, 0, { speed: 3.8 });
    // 29 seconds stay within the 30 given to `alertTo`; the 2 after them go past it.
    walk(one, search, 29);
    expect(minds.away(one, { x: 35, z: 30 })).toBeLessThan(3.2);
    walk(one, search, 2);
    expect([one.ai.state, one.tvx, one.tvz]).toEqual(['idle', 0, 0]);
  });

  test('whoever keeps his place only turns', () => {
    const one = { ...walker(), leash: 0 };
    minds.alertTo(one.ai, { x: 40, z: 30 });
    walk(one, () => minds.search(grid, one, 0, 1 / 30, 0, { speed: 4 }), 2);
    // The sound came from straight along +x, which is a yaw of a quarter turn, as yaw 0 looks
    // along +z.
    expect([one.x, one.yaw]).toEqual([20, expect.closeTo(Math.PI / 2)]);
  });

  test('is surprised once, barks now and then, and hides where he can still peek', () => {
    const one = walker();
    const random = mulberry32(3);
    const foe = { x: 45, y: 1.6, z: 30 };
    expect([minds.acquire(one.ai, foe, random), minds.acquire(one.ai, foe, random)]).toEqual([true, false]);
    expect(one.ai.reactT).toBeGreaterThan(0.3);
    one.ai.barkT = 0;
    expect([minds.mayBark(one.ai, random), minds.mayBark(one.ai, random)]).toEqual([true, false]);
    const cover = minds.findCover(world, grid, one, foe)!;
    // The wall is 1.2 high, so it can hide a body at 0.9 from an eye at 1.6.
    expect([cover.peek, world.los(foe.x, foe.y, foe.z, cover.x, 0.9, cover.z)]).toEqual([true, false]);
  });

  test('throws so that it comes down at the point', () => {
    const speed = minds.throwAt({ x: 0, y: 1.5, z: 0 }, { x: 12, y: 0, z: 5 }, 9.8)!;
    // The flight time follows from x alone; z and the height must then fit the same moment, with
    // 4.9 as half the gravity.
    const time = 12 / speed.vx;
    expect(speed.vz * time).toBeCloseTo(5);
    expect(1.5 + speed.vy * time - 4.9 * time * time).toBeCloseTo(0);
    expect(minds.throwAt({ x: 0, y: 0, z: 0 }, { x: 90, y: 0, z: 0 }, 9.8)).toBeUndefined();
  });
});

describe('shapes on a grid', () => {
  const draw = (paint: (raster: Raster, visit: VisitCell) => void, options = {}) => {
    const cells = new Uint8Array(25);
    paint(new Raster(5, 5, options), mark(cells, 1));
    return Array.from({ length: 5 }, (_, row) => [...cells.subarray(row * 5, row * 5 + 5)].join(''));
  };
  // Cells count by their centres unless `by` says corners. The disc's four neighbours lie exactly
  // 1 away, so they belong to it until `isStrict` leaves the edge out.
  test.each([
    ['a disc', draw((raster, visit) => raster.disc(2.5, 2.5, 1, visit)), ['00000', '00100', '01110', '00100', '00000']],
    [
      'one without its edge',
      draw((raster, visit) => raster.disc(2.5, 2.5, 1, visit), { isStrict: true }),
      ['00000', '00000', '00100', '00000', '00000'],
    ],
    [
      'one by corners',
      draw((raster, visit) => raster.disc(2, 2, 1, visit), { by: 'corner' }),
      ['00000', '00100', '01110', '00100', '00000'],
    ],
    [
      'a turned rectangle',
      draw((raster, visit) => raster.rectangle(2.5, 2.5, 3, 0.4, Math.PI / 4, visit)),
      ['10000', '01000', '00100', '00010', '00001'],
    ],
    [
      'a polygon',
      draw((raster, visit) =>
        raster.polygon(
          [
            [0, 0],
            [5, 0],
            [0, 5],
          ],
          visit,
        ),
      ),
      ['11110', '11100', '11000', '10000', '00000'],
    ],
    [
      'a road',
      draw((raster, visit) => raster.near([-5, 1], [9, 1], 0.6, visit)),
      ['11111', '11111', '00000', '00000', '00000'],
    ],
    [
      'a path',
      draw((raster, visit) => raster.path([0, 0], [2, 3], visit)),
      ['10000', '11000', '01100', '00100', '00000'],
    ],
  ])('%s', (_, drawn, expected) => expect(drawn).toEqual(expected));

  test('a mark of higher rank stays', () => {
    const cells = [0, 1, 5];
    for (let cell = 0; cell < 3; cell++) mark(cells, 3)(cell, cell, 0);
    // A lower number ranks higher, and 0 is empty: 3 fills the 0 and replaces the 5, but the 1
    // stays.
    expect(cells).toEqual([3, 1, 3]);
    expect([
      isInside(
        [
          [0, 0],
          [2, 0],
          [2, 2],
        ],
        1.5,
        1,
      ),
      isInside(
        [
          [0, 0],
          [2, 0],
          [2, 2],
        ],
        0.5,
        1,
      ),
    ]).toEqual([true, false]);
  });
});

describe('poses', () => {
  test('are mixed, changed and mirrored by their names', () => {
    // A value missing from the second pose is mixed towards zero, so `b` goes from 4 to 2.
    expect(mix<Record<string, number | number[]>>({ a: 2, b: [4, 0] }, { a: 4 }, 0.5)).toEqual({ a: 3, b: [2, 0] });
    expect(changed({ p: [0, 1, 0], cp: 1 }, { '+p': [0, -0.5, 0], cp: 0.2 })).toEqual({ p: [0, 0.5, 0], cp: 0.2 });
    const pose = { lh: [1, 2, -3], rh: [4, 5, 6], py: 0.5 };
    const mirror = { pairs: [['lh', 'rh']], turned: { lh: [2], rh: [2], py: true } } as const;
    // Hands swap sides first, then the listed components change sign: `lh` takes 4, 5, 6 and turns
    // the last.
    expect(mirrored(pose, mirror)).toEqual({ lh: [4, 5, -6], rh: [1, 2, 3], py: -0.5 });
  });

  test('a movement begins where the body is, and the last pose holds', () => {
    const strike = track([
      [4, { a: 8 }, 'line'],
      [10, { a: 2 }],
    ]);
    // From the given 0 the value reaches 8 at time 4, then falls to 2 at time 10, passing 5
    // halfway at 7. Without a starting pose, the first pose holds from the beginning.
    expect([0, 2, 4, 7, 99].map((time) => strike(time, { a: 0 }).a)).toEqual([0, 4, 8, 5, 2]);
    expect(strike(0).a).toBe(8);
  });

  test.each([
    ['near', [0.3, -0.2, 0.1]],
    ['far', [3, 0, 0]],
    ['at its root', [0, 0, 0]],
    ['along its pole', [0, 0.5, 0]],
  ] as const)('a limb reaches for what is %s, with bones that keep their length', (_, target) => {
    const { middle, end } = reach([0, 0, 0], target, [0.3, 0.25], [0, 1, 0]);
    expect(Math.hypot(...middle)).toBeCloseTo(0.3);
    // Measured to the returned `end`, not the target, because a target 3 away is beyond the 0.55
    // that both bones span.
    expect(Math.hypot(...middle.map((value, at) => value - end[at]!))).toBeCloseTo(0.25);
  });
});

test('effects live for a while; lights that matter come first, and fade', () => {
  const effects = new Effects({ most: 50, random: () => 0.5 });
  effects.puff(1, 2, 3, 80, { col: [1, 1, 1, 1], life: 1, grav: 1 });
  expect(effects.particles).toHaveLength(50);
  effects.arc([0, 0, 0], [6, 0, 0], 0.2);
  expect([effects.beams.length, effects.beams.at(-1)!.b]).toEqual([6, [6, 0, 0]]);
  effects.flash(0, 0, 0, 4, [1, 0.5, 0], 1);
  effects.lights.push({ x: 0, y: 0, z: 50, r: 4, col: [1, 1, 1] });
  effects.step(0.5);
  const { col } = setLights(effects.lights, [0, 0, 0], 3);
  // Each light takes four numbers, colour and radius. The flash has lost half its strength after
  // half its life, the light without a life keeps its own, and the unused third slot is black with
  // radius 1.
  expect([...col]).toEqual([0.5, 0.25, 0, 4, 1, 1, 1, 4, 0, 0, 0, 1]);
  effects.step(0.5);
  expect([effects.particles.length, effects.beams.length, effects.lights.length]).toEqual([0, 0, 1]);
});
