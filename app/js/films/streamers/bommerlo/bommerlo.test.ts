/*
 * Checks the dancer's script as numbers, without drawing: the names he sings, his path, legs and
 * face, and the height of his shoes. The functions under test take a time in seconds and answer
 * for it alone, so a test may ask for moments in any order.
 */
import { expect, test } from 'vitest';
import { V3 } from '#lib/gpu/matrices.ts';
import { DURATION, distanceAt, faceAt, legsAt, manAt, pathAt, speedAt } from './script.ts';
import { names } from './song.ts';

test('forty people but one, who has written his name on the wall', () => {
  const said = names.flatMap((line) => line.split(' '));
  expect([said.length, new Set(said).size, said.includes('Валера')]).toEqual([39, 39, false]);
});

test('whoever stands still does not walk', () => {
  // From 19.6 to 26 his place does not change, so the speed is 0 and the legs fall back to their
  // standing values.
  expect(distanceAt(24)).toBeCloseTo(distanceAt(21), 5);
  const { fL, fR, bob, sway } = legsAt(24, speedAt(23));
  expect(fL).toEqual([0.2, -0.84, 0.04].map((part) => expect.closeTo(part, 4)));
  expect(fR).toEqual([-0.2, -0.84, 0.04].map((part) => expect.closeTo(part, 4)));
  expect([bob, sway]).toEqual([0, 0].map((part) => expect.closeTo(part, 5)));
});

test('his way begins and ends where it should', () => {
  expect(pathAt(-3)).toEqual(pathAt(0));
  const [after, end] = [DURATION + 9, DURATION].map((t) => pathAt(t));
  expect(after!.pos).toEqual(end!.pos.map((part) => expect.closeTo(part, 6)));
});

// The last row sits on the limit itself: 0.52 already counts as wide.
test.each([
  ['a quiet face smirks once', 8.8, 0, 'smirk'],
  ['and is shut at any other time', 9.1, 0, 'shut'],
  ['a voice', 8.8, 0.3, 'open'],
  ['a loud voice', 8.8, 0.52, 'wide'],
] as const)('%s', (_, t, voice, mouth) => expect(faceAt(t, {}, () => voice).mouth).toBe(mouth));

test('he blinks every three seconds, but not while he laughs', () => {
  const shut = (eyes: string) =>
    Array.from({ length: 300 }, (_, at) => faceAt(at / 50, { eyes }).eyes).filter((each) => each === 'shut');
  // 300 samples at 50 a second are six seconds, which hold two blinks of about 0.106 seconds each.
  expect(shut('open').length / 50).toBeCloseTo(0.21, 1);
  expect(shut('happy')).toHaveLength(0);
});

test('no shoe is in the floor, and he is never far above it', () => {
  for (let t = 0; t < DURATION; t += 0.13) {
    const { ankleL, ankleR } = manAt(t).m.pts;
    const lowest = Math.min(ankleL[1], ankleR[1]);
    // Measured at the ankle, which is 0.078 above the floor when the sole touches it.
    expect(lowest, `at ${t.toFixed(2)}`).toBeGreaterThan(0.06);
    expect(lowest, `at ${t.toFixed(2)}`).toBeLessThan(0.13);
  }
  expect(V3.len(V3.sub(manAt(38).m.pts.pelvis, [1.98, 0.9, -2.34]))).toBeLessThan(0.15);
});
