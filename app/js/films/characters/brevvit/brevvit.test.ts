/*
 * Checks the dance film by its numbers alone, without drawing anything: stairs and feet, keyed
 * poses, the two pursuers, the cameras, the recording of the dance and the pieces that hang from a
 * head. Most cases probe a moment just before and just after a change, so new timings in the film
 * need new numbers here.
 */
import { expect, test } from 'vitest';
import { M4 } from '#lib/gpu/matrices.ts';
import { hangMatrix, lapelW } from './body.ts';
import { barTime, DURATION, footOn, keyed, performance, recordDance } from './dance.ts';
import { pileOf } from './set.ts';
import { groundAt, SEGS, stepY, TOP_S } from './stairs.ts';
import { CAMS, cameraAt, copsAt, mcam, plindorPose, SHOTS, shotAt, spin } from './timeline.ts';

test('the stairs end 24 metres up, and feet find the treads that are built', () => {
  const last = SEGS.at(-1)!;
  expect(last.s0).toBe(TOP_S);
  expect(last.y0).toBeCloseTo(stepY(TOP_S + 0.1), 6);
  expect(groundAt(0, -10.45)).toBe(stepY(10.45));
  expect(pileOf(-9.5, 14, 16, 1.6, 11).map((bag) => bag[6])).toEqual(Array.from({ length: 16 }, (_, at) => 143 + at));
});

test('keys are met on their time, and names change half-way', () => {
  const at = keyed([
    [1, { yaw: 0, grip: 'open', only: 1 }],
    [3, { yaw: 2, grip: 'fist' }],
  ] as [number, { yaw: number; grip: string; only?: number }][]);
  // Times outside the keys hold the nearest one. Names cannot be blended, so at 2.02, just past
  // the middle, the grip is already that of the second key.
  expect([0, 1, 2.02, 3, 9].map((t) => at(t).grip)).toEqual(['open', 'open', 'fist', 'fist', 'fist']);
  // A value that the next key lacks is held until that key is reached, and is gone from then on.
  expect([at(2).yaw, at(2).only, at(3).only]).toEqual([1, 1, undefined]);
});

test('he is lowest twice while he spins', () => {
  const high = (t: number) => spin(t).pos![1]!;
  // Each time is compared with its neighbours 0.05 s away on both sides, which proves a dip there
  // and not merely a low height.
  for (const at of [55.337, 56.283]) for (const by of [-0.05, 0.05]) expect(high(at)).toBeLessThan(high(at + by));
});

test('a foot with one place stays there, and one on its way down never sinks into a tread', () => {
  expect(footOn(99, [[0, 1, 5]], 0.2)[2]).toBe(-5);
  for (let t = 0; t < DURATION; t += 0.05) {
    const { fLw, fRw } = performance(t);
    for (const [x, y, z] of [fLw, fRw] as [number, number, number][])
      expect(y - groundAt(x, z), `foot at ${t.toFixed(2)}`).toBeGreaterThan(0.05);
  }
});

test('the two wait until 85.9 s, the second a quarter of a second longer, and reach the street with the music', () => {
  // They come from negative z, so the sign is turned to make a greater number mean further away.
  const far = (t: number) => copsAt(t).map(({ pose }) => -pose.pos![2]!);
  expect(far(85.89)).toEqual(far(0));
  expect(far(86.1)[0]).toBeLessThan(far(0)[0]!);
  // The second sets out at about 86.15, so at 86.1 he must not have moved at all.
  expect(far(86.1)[1]).toBe(far(0)[1]);
  expect(far(DURATION)[0]).toBeLessThan(0.2);
});

test('cameras hold before and after their time, also those that last none', () => {
  expect(cameraAt(-5)).toEqual(cameraAt(0));
  expect(cameraAt(DURATION + 5)).toEqual(cameraAt(DURATION));
  const fallback = { eye: [1, 2, 3], at: [0, 0, 0], fov: 30 };
  expect(mcam('nobody', () => fallback)(3, {})).toBe(fallback);
  // Equal start and end times would mean a division by zero in a plain blend; the camera must give
  // its first eye instead. The entry goes into the shared table and is taken out again below.
  CAMS.still = { t0: 4, t1: 4, eye0: [0, 1, 2], eye1: [9, 9, 9], at0: [0, 0, 0], fov: 30 };
  expect(mcam('still', () => fallback)(4, {}).eye).toEqual([0, 1, 2]);
  delete CAMS.still;
});

test('the recording gives back what he danced', () => {
  // The recording is made step by step by a generator, and has to be run to its end before poses
  // can be read from it.
  for (const _ of recordDance());
  for (const t of [3, barTime(13.3), 70, 104]) {
    // A shot that does not play the recording is replaced by one that plays it from 0, so that the
    // time is the same on both sides.
    const pose = plindorPose(t, SHOTS[shotAt(t)]!.mocap ? SHOTS[shotAt(t)]! : { start: 0, mocap: true })!;
    for (const [at, part] of performance(t).pos!.entries()) expect(pose.p![at]).toBeCloseTo(part, 1);
  }
  expect(plindorPose(500, { start: 0, mocap: true })).toBeNull();
});

test('what hangs without gravity stays where the head has it', () => {
  const head = M4.chain(M4.translate(1, 2, 3), M4.rotX(0.4));
  // Without gravity or swing the head's own matrix comes back untouched and can be compared
  // exactly; full gravity goes through a rotation and is only close.
  const [rest, down] = [0, 1].map((gravity) => hangMatrix(head, [0, 0.1, 0], [0, 0, 0], gravity));
  expect(rest).toEqual(M4.chain(head, M4.translate(0, 0.1, 0)));
  expect(M4.dir(down!, [0, -1, 0])[1]).toBeCloseTo(-1, 5);
  expect([-0.1, 0.235, 0.265, 1].map((y) => lapelW({ peak: true }, y).toFixed(2))).toEqual([
    '0.00',
    '0.62',
    '0.22',
    '0.22',
  ]);
});
