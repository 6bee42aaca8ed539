/*
 * Holds the film to its own script: bodies, lists of televisions, overlays, cuts and the dance are
 * asked for at chosen seconds and compared. Nothing is rendered; the tests read the state that
 * `stage`, `state` and their kin compute for a given time. Many seconds are written out, so
 * retiming the script may mean moving them too.
 */
import { expect, test } from 'vitest';
import { project } from '#lib/gpu/camera.ts';
import { hairLow, ringsOf, surfaceAt } from './cast.ts';
import { START } from './dance.ts';
import { raisedAt, state, stateKey } from './overlay.ts';
import { CUTS, chairAt, DURATION, moments, stage } from './script.ts';
import { setOf } from './sets.ts';
import { televisions } from './televisions.ts';

// Below the first row only the first number may differ from it; above the last, the whole row must
// match.
test('a trunk ends as its last rows do, and hair has its lines', () => {
  const rows = ringsOf('heavy');
  expect(surfaceAt('heavy', -9).slice(1)).toEqual(rows[0]!.slice(1));
  expect(surfaceAt('heavy', 9)).toEqual(rows.at(-1));
  expect([0, 1.2, 3].map((yaw) => hairLow([0.6, 0.2, -0.4], yaw))).toEqual([0.52, 0.2, -0.4]);
});

test('every scene has one television more, and all of them can be counted', () => {
  // In the hands of those who unpack, there is one that the list does not know.
  const carried = [4, 5, 6];
  // Scene 4 lists four sets and one is carried, which makes five, its index plus one.
  for (const [shot, list] of televisions.entries()) {
    expect(list.length + (carried.includes(shot) ? 1 : 0)).toBe(shot + 1);
    // Looked at two seconds after the cut, and at no other moment of the scene.
    const { camera } = stage(CUTS[shot]! + 2);
    for (const { at, width } of list) {
      // A point about halfway up the set, which must fall within the frame with one percent to
      // spare.
      const [x, y] = project(camera, [at[0], at[1] + width * 0.35, at[2]], 16 / 9)!;
      expect(x > 0.01 && x < 0.99 && y > 0.01 && y < 0.99, `${shot}: ${at}`).toBe(true);
    }
  }
});

// Pairs on either side of a change: the percentage steps exactly at `raisedAt`, the dot goes out
// between 15.61 and 15.63.
test.each([
  ['yellowB', raisedAt - 0.01, 'pct', 20],
  ['yellowB', raisedAt, 'pct', 21],
  ['rec', 15.61, 'dot', true],
  ['rec', 15.63, 'dot', false],
  ['yellowA', 31, 'big', 'С РУКАМИ'],
] as const)('%s at %s says %s: %s', (kind, t, field, value) =>
  expect(state(kind, t)).toMatchObject({ [field]: value }),
);

test('an overlay is painted anew when something new stands in it, and only then', () => {
  const keyAt = (kind: string, t: number) => stateKey(state(kind, t));
  expect(keyAt('chat', 107.1)).not.toBe(keyAt('chat', 107.3));
  expect(keyAt('yellowB', 88)).toBe(keyAt('yellowB', 93));
  expect(keyAt('yellowB', 93)).not.toBe(keyAt('yellowB', 93.06));
  // Old lines do not leave on their own: nothing would paint that.
  expect(state('chat', 33)).toEqual(state('chat', 29));
  expect(keyAt('nothing', 5)).toBe('');
});

// Times past the end are held at `DURATION`, in the last scene.
test('scenes begin and end where they should', () => {
  expect(stage(raisedAt).shot).toBe(9);
  expect(stage(105.62)).toMatchObject({ shot: 11, set: 'cam', fade: 0 });
  expect(stage(500)).toMatchObject({ t: DURATION, shot: 11 });
  expect(setOf({ set: 'unbox' })).toBe('unbox box');
});

// Pushed away first, so that standing still cannot pass; then back to within 0.005.
test('the chair is put back where it was', () => {
  const before = chairAt(90);
  expect(chairAt(moments.chair[0] + 0.8).pos[2]).toBeGreaterThan(0.5);
  expect(chairAt(CUTS[11])).toEqual({
    pos: before.pos.map((part) => expect.closeTo(part, 2)),
    yaw: expect.closeTo(before.yaw, 2),
  });
});

// The lower ankle decides: above 0.07 neither foot sinks in, and below 0.12 at least one still
// touches. Sampled ten times a second.
test('whoever dances has one foot on the floor, if only its toes, and none in it', () => {
  for (let t = START; t < CUTS[4]; t += 0.1) {
    const { ankleL, ankleR } = stage(t).people.vantok!.m.pts;
    expect(Math.min(ankleL[1], ankleR[1])).toBeGreaterThan(0.07);
    expect(Math.min(ankleL[1], ankleR[1])).toBeLessThan(0.12);
  }
});
