/*
 * Checks the film's helpers against fixed numbers: track points and ball hits seen from a simple
 * camera, the stage at given times, and the sets with the painters they ask for. The last two
 * tests look at solved joints and at recorded keys instead of at pictures. No test leaves anything
 * behind for the next one.
 */
import { describe, expect, test } from 'vitest';
import { V3 } from '#lib/gpu/matrices.ts';
import { ZentikCast } from '../kit/blogger/zentik.ts';
import { plateNames, surfaces } from './art.ts';
import { DURATION } from './lines.ts';
import { SHOTS, stage, towelZ } from './script.ts';
import { buildPlace, placeNames } from './sets.ts';
import { sphereHit, Track, trackDepth } from './track.ts';

const close = (numbers: readonly number[]) => numbers.map((part) => expect.closeTo(part, 4));
/**
 * The eye is on the z axis and looks at the origin, so a larger z means nearer to the camera.
 */
const camera = { eye: [0, 0, 5] as [number, number, number], at: [0, 0, 0] as const, fov: 40 };

describe('points in the picture', () => {
  test('the ends of a track hold, and nobody knows an unknown one', () => {
    expect(Track.at('greece', 0)).toEqual(Track.at('greece', 15));
    expect(Track.at('greece', 99)).toEqual(Track.at('greece', 23));
    expect(Track.at('nothing', 1)).toBeUndefined();
  });
  test.each([
    ['front', [0, 0, 1]],
    ['back', [0, 0, -1]],
    ['mid', [0, -1, 0]],
  ] as const)('a ball seen in its middle, %s', (depth, point) =>
    expect(sphereHit(camera, 0.5, 0.5, [0, 0, 0], 1, depth)).toEqual(close(point)),
  );
  test('a ball beside the ray gives the point next to it', () => {
    // The ray misses the ball, so the answer has to lie on its surface, one radius of 0.2 from the
    // centre.
    expect(V3.len(sphereHit(camera, 0.95, 0.5, [0, 0, 0], 0.2, 'front'))).toBeCloseTo(0.2);
  });
  test('somebody who seems larger is nearer', () => {
    const far = (t: number) => trackDepth(camera, 'greece', t, 0.42).mid[2];
    expect(far(23)).toBeGreaterThan(far(15));
  });
});

test('the man in the towel', () => expect([39, 40.35, 41.7].map(towelZ)).toEqual(close([-1.55, -0.55, 0.45])));
test('time before and after the film shows its first and its last picture', () => {
  expect([stage(-3).shot, stage(900).shot, stage(900).t]).toEqual(['stream', 'bra', DURATION - 0.001]);
  expect(SHOTS.map(([t]) => t)).toEqual([0, 1, 3, 4.2, 5.8, 9.6, 15, 23, 31, 39, 41.8, 42.2, 45.2]);
});
test('whoever stands, stands on the ground', () => {
  for (const t of [2.5, 15.2, 17, 20, 22.8]) {
    const { cast } = stage(t);
    const { pts } = ZentikCast.solve(cast[0]!.who, cast[0]!.pose);
    // The lower ankle decides, so one foot may be lifted in mid step.
    const lower = Math.min(pts.ankleL[1], pts.ankleR[1]);
    expect(lower).toBeGreaterThan(0.06);
    expect(lower).toBeLessThan(0.13);
  }
});
test('every set finds its painters, and every picture its plate', () => {
  const asked: string[] = [];
  // Each lookup is noted and answered with null, so only the names asked for count.
  const table = { get: (key: string) => (asked.push(key), null) };
  const nobody = { mesh: () => ({}), draw() {} };
  for (const name of placeNames) buildPlace(name).draw(nobody as never, table);
  expect(asked.filter((key) => !(key in surfaces) && key !== 'sky')).toEqual([]);
  // A hundredth past a start is still inside its shot: the closest two starts, 41.8 and 42.2, are
  // 0.4 apart.
  expect(SHOTS.map(([t]) => stage(t + 0.01).overlay).filter((name) => name && !plateNames.includes(name))).toEqual([]);
});
