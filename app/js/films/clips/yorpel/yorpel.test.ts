/*
 * Tries the film's timetable, its people, the shapes of car and land and the flight of the name by
 * calling the functions behind them with fixed numbers. Nothing is drawn: meshes are judged by the
 * counts and raw data in a Builder, people by the points that their bone matrices give. No test
 * leaves a value behind for another.
 */
import { expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { handAt } from '../kit/cast/arm.ts';
import { Cast } from '../kit/cast/cast.ts';
import { bouquet, loft, profile, type Station } from './car.ts';
import { roundRect } from './cast.ts';
import { flashAt, titleAt } from './film.ts';
import { canyonH, FLAT } from './land.ts';
import { goldenCast, pair, placed, walkAlong, wheelSetup } from './people.ts';
import { NAME_CUBES } from './places.ts';
import { DURATION, PHOTOS, SHOTS } from './shots.ts';
import { SCENES, worldFor } from './world.ts';

// Shots are compared with toBe, so an end and the next start must be the very same number, not
// merely close. Before the first shot there is no entry, and its start must be 0.
test('every shot and every photograph has a scene, and one shot follows the other', () => {
  for (const [at, { start, cam }] of SHOTS.entries()) {
    expect(start, cam).toBe(SHOTS[at - 1]?.end ?? 0);
    // The photos shot has no scene of its own; the scenes it needs are those named in PHOTOS,
    // checked below.
    if (cam !== 'photos') expect(SCENES[cam], cam).toBeDefined();
  }
  expect(SHOTS.at(-1)!.end).toBe(DURATION);
  for (const { cam, at } of PHOTOS) {
    expect(SCENES[cam], cam).toBeDefined();
    expect(flashAt(at)).toBeGreaterThan(0.8);
  }
  expect([titleAt(9), titleAt(11), titleAt(13)]).toEqual([0, 1, 0]);
});

test('nobody who stands is in the floor', () => {
  // Each shot is tried once, in its middle: one from 10 to 14 would be looked at only at 12.
  for (const shot of SHOTS.filter(({ cam }) => cam !== 'photos'))
    for (const { id, form, m, pose, base } of worldFor((shot.start + shot.end) / 2, shot).cast) {
      // Only an explicit false excuses a pose; one that leaves ground undefined is still measured.
      if (pose.ground === false || base) continue;
      const { shin } = Cast.dimsOf(form);
      // The ankle is the far end of the shin, one shin length down the bone's own y axis. Index 1
      // keeps its height, and the lower of the two has to clear the floor, so a raised leg does no
      // harm.
      const ankles = [m!.shinL, m!.shinR].map((part) => M4.point(part, [0, -shin, 0])[1]);
      expect(Math.min(...ankles), `${id} in ${shot.cam}`).toBeGreaterThan(0.02);
    }
});

test('the canyon is flat up to 5.6 metres from its middle', () => {
  for (const z of [-200, 0, 77]) {
    for (const x of [-FLAT, 0, 3, FLAT]) expect(canyonH(x, z)).toBeCloseTo(0, 6);
    expect(canyonH(31, z)).toBeGreaterThan(8);
  }
});

test('a bouquet of five has four leaves, and none of none', () => {
  // A fresh Builder each time, so the first 60 numbers belong to this bouquet alone and can be
  // compared between seeds.
  const grown = (n: number, seed: number) => {
    const b = new Builder();
    return [bouquet(b, [0, 0, 0], [0xffffff], n, 0.1, seed), [...b.vertexData.slice(0, 60)]] as const;
  };
  expect(grown(5, 3)[0]).toEqual({ heads: 5, leaves: 4 });
  expect(grown(0, 3)[0]).toEqual({ heads: 0, leaves: 0 });
  expect(grown(5, 3)[1]).toEqual(grown(5, 3)[1]);
  expect(grown(5, 3)[1]).not.toEqual(grown(5, 4)[1]);
});

test('a door takes five sides of one piece of the car', () => {
  const stations: Station[] = [0, 1, 2].map((z) => [z, 0.9, 0.2, 0.7, 0.85]);
  const quads = (skip?: (za: number, zb: number) => boolean) => {
    const b = new Builder();
    loft(b, stations, true, skip);
    return b.vertexCount / 4;
  };
  expect([profile(stations[0]!, false).length, profile(stations[0]!, true).length]).toEqual([8, 12]);
  // Three stations bound two pieces, and a profile of 12 points gives 2 × 12 = 24 sides. Skipping
  // the piece that begins at z 0 costs five: 24 - 5 = 19.
  expect([quads(), quads(() => false), quads((za) => za === 0)]).toEqual([24, 24, 19]);
  expect(roundRect(0.03, 0.02, 0.01, 3)).toHaveLength(16);
});

test('his hands are on the wheel', () => {
  const { frame } = wheelSetup();
  const he = placed(pair(M4.ident(), 18)[0]!);
  const d = Cast.dimsOf('yorpelSinger');
  for (const [side, x] of [
    ['L', -0.15],
    ['R', 0.15],
  ] as const) {
    const angles = [...he.pose[`sh${side}`]!, he.pose[`el${side}`]![0]!];
    expect(V3.len(V3.sub(handAt(d, side, angles).hand, M4.point(frame, [x, 0.08, 0])))).toBeLessThan(0.02);
  }
});

test('the camera is put away for the dance, and comes back in the other hand', () => {
  const held = (t: number) => goldenCast(t, 0, 0)[1]!.props!.map(({ part }) => part);
  // The hands are empty at 120.7 and foreL holds the camera at 120.8, so the change has to fall
  // between these two times.
  expect([held(90), held(103.5), held(120.7), held(120.8)]).toEqual([['foreR'], [], [], ['foreL']]);
});

test('whoever walks begins at the first place; a stretch without time is behind him', () => {
  // A place is time, x, z. At 1.5 he is halfway from the first to the second, so x is 2. Two
  // places share the time 2, and the later one wins: z is already 8.
  const way = [
    [1, 0, 0],
    [2, 4, 0],
    [2, 4, 8],
  ] as const;
  expect(walkAlong(way, 0)).toMatchObject({ x: 0, z: 0 });
  expect(walkAlong(way, 1.5)).toMatchObject({ x: 2, z: 0 });
  expect(walkAlong(way, 2)).toMatchObject({ x: 4, z: 8 });
});

test('the name flies in from afar, its middle in the middle', () => {
  const xs = NAME_CUBES.map(({ to }) => to[0]);
  // The smallest and the largest x cancel out only when the row reaches equally far to both sides
  // of 0.
  expect(Math.min(...xs) + Math.max(...xs)).toBeCloseTo(0, 5);
  for (const { to, from, start } of NAME_CUBES) {
    expect(V3.len(V3.sub(from, to))).toBeGreaterThan(2.5);
    expect(start).toBeLessThan(3.5);
  }
});
