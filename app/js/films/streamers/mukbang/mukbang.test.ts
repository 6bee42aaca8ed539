/*
 * Checks the shapes, curves, walks and timing of the dinner by numbers, without drawing anything.
 * Small functions are compared with values worked out by hand, while walks are sampled frame by
 * frame and put through `solve`, so that feet and legs are judged together. Blends between
 * recording and keys are compared with the same mix made here from its two sources.
 */
import { expect, test } from 'vitest';
import { ZevvoMotion } from '#kits/films/motion.ts';
import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { hairline, headPt, R, solve } from './cast.ts';
import { browHeights } from './face.ts';
import { blendPose, footOf, keyedAt, spline } from './motion.ts';
import { glareAt, turned } from './room.ts';
import { BLEND, basePose, DURATION, hoursAt, KEY_POSES, MOCAP, mocapPose, moments, poseAt, TRACKS } from './script.ts';

const near = (numbers: readonly number[]) => numbers.map((part) => expect.closeTo(part, 4));

test.each([
  [0.3, 0.9],
  [-0.75, 0.7],
  [1.25, 0.28],
  [1.9, -0.02],
  [3.1, -0.36],
])('hair ends at yaw %s at %s', (yaw, pitch) => expect(hairline(yaw)).toBeCloseTo(pitch));

test('a head has its poles, and brows their heights', () => {
  expect(headPt(0, Math.PI / 2)).toEqual(near([0, 1.12 * R, 0]));
  expect(headPt(0, -Math.PI / 2)).toEqual(near([0, -1.52 * R, 0]));
  expect(browHeights('tilt', 'wide', -1).slice(0, 2)).toEqual(near([0.33, 0.32]));
  expect(browHeights('tilt', 'wide', 1).slice(0, 2)).toEqual(near([0.28, 0.275]));
});

test('the lamp outside lights a strip of the floor; a turned leg is wide at its top', () => {
  expect(glareAt(-6, -3)).toBeCloseTo(0, 3);
  for (let z = -9.5; z < 1; z += 0.5) expect(glareAt(2.2, z)).toBeLessThanOrEqual(1);
  const b = new Builder();
  // The top ring has to have the full radius. The narrow one, 0.01875, is 0.00625 off and would
  // miss the default tolerance of 0.005.
  turned(b, 0, 0.46, 0.025, 0xffffff);
  const data = b.vertexData;
  let widest = 0;
  // A vertex begins with x, y and z, and the next follows `vertexSize` numbers later.
  for (let at = 0; at < data.length; at += vertexSize)
    if (data[at + 1]! > 0.459) widest = Math.max(widest, Math.hypot(data[at]!, data[at + 2]!));
  expect(widest).toBeCloseTo(0.025);
});

test('a curve through two keys starts and ends at half its speed', () => {
  const keys = [
    [0, 0, 10],
    [1, 1, 10],
  ] as const;
  expect(spline(keys, -1)).toEqual([0, 10]);
  expect(spline(keys, 0.5)[0]).toBeCloseTo(0.5);
  // The cubic for end slopes of 0.5, written out: 0.05 + 0.015 - 0.001 = 0.064.
  expect(spline(keys, 0.1)[0]).toBeCloseTo(0.5 * 0.1 + 1.5 * 0.01 - 0.001, 4);
});

test('a foot whose next place is near stays where it is', () => {
  const falls = [
    { side: 'L', d: 0, x: 0, z: 0, yaw: 0 },
    { side: 'L', d: 1.1, x: 1, z: 0, yaw: 0 },
  ] as const;
  // The swing would run from 0.6 to 1.1 - 0.6 = 0.5, which is no span at all.
  expect(footOf({ falls, stepLen: 1 }, 0.45, 'L')).toEqual({ x: 0, z: 0, y: 0.08, yaw: 0 });
});

test('the dinner was recorded; where nothing is recorded, the keys hold', () => {
  expect(ZevvoMotion.MukbangDinner!.channels).toBe(39);
  expect(mocapPose(5)).toBeUndefined();
  const [from, to] = MOCAP[0]!;
  expect(basePose(from).p).toEqual(keyedAt(KEY_POSES, from).p!.map((part) => expect.closeTo(part, 3)));
  // Half of `BLEND` before the recording ends, both sources should weigh the same.
  const half = to - BLEND / 2;
  const expected = blendPose(keyedAt(KEY_POSES, half), mocapPose(half)!, 0.5);
  expect(basePose(half).hRw).toEqual(near(expected.hRw as number[]));
});

test('the same time always gives the same pose, also outside the film', () => {
  for (const t of [-5, 3, 60, DURATION + 5]) expect(poseAt(t)).toEqual(poseAt(t));
});

test('on a walk each foot stands until it is lifted, and no leg is too short for it', () => {
  for (const track of TRACKS) {
    let before = track.pose(track.w.t0);
    for (let t = track.w.t0; t < track.w.t1; t += 1 / 30) {
      const pose = track.pose(t);
      const { pts } = solve(pose);
      for (const side of ['L', 'R'] as const) {
        const [foot, last] = [pose[`f${side}w`]!, before[`f${side}w`]!];
        expect(foot[1]).toBeGreaterThanOrEqual(0.08);
        // Sliding is judged just where the foot was down in both frames; a lifted foot may move
        // freely.
        if (foot[1]! < 0.0801 && last[1]! < 0.0801)
          expect(Math.hypot(foot[0]! - last[0]!, foot[2]! - last[2]!)).toBeLessThan(0.01);
        // If the hips were too high, the solved ankle would hang above the place asked for.
        expect(Math.abs(pts[`ankle${side}`][1] - foot[1]!)).toBeLessThan(0.03);
      }
      before = pose;
    }
  }
});

test('the clock strikes seven, is an hour fast, and is set back before the door opens', () => {
  expect(hoursAt(moments.strikes[0])).toBeCloseTo(7, 2);
  // One decimal allows 0.05 hours, which is three minutes on the dial.
  expect(hoursAt(105)).toBeCloseTo(8, 1);
  expect(hoursAt(109.5)).toBeCloseTo(7, 1);
});
