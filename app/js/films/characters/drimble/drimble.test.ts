import { expect, test } from 'vitest';
import { headPoint, solve } from './cast.ts';
import { cameraAt, compile, mouthFor, stage } from './script.ts';

test('values ease within a shot and jump after a cut', () => {
  const keys = [
    [4, { yaw: 0, face: 'one' }],
    [6, { yaw: 1, face: 'other' }],
  ] as const;
  const cut = compile<{ yaw: number; face: string }>(keys, [5]);
  const whole = compile<{ yaw: number; face: string }>(keys, []);
  expect([0, 5.9, 6, 9].map((t) => cut(t).yaw)).toEqual([0, 0, 1, 1]);
  expect([whole(5).yaw, whole(5).face, whole(6).face]).toEqual([0.5, 'one', 'other']);
});

test('a mouth obeys the voice in three of six shots, unless it is told to do something else', () => {
  const cases = [
    ['talk', 1, 0.2, 'talk'],
    ['talk', 1, 0.59, 'wide'],
    ['open', 1, 0.1, 'open'],
    ['shut', 1, 0.9, 'shut'],
    ['talk', 3, 0.4, 'open'],
    ['talk', 0, 0.9, 'talk'],
    ['smirk', 4, 0.9, 'smirk'],
  ] as const;
  for (const [keyed, shot, voice, mouth] of cases) expect(mouthFor(keyed, shot, voice)).toBe(mouth);
});

test('the close-up drifts, and time ends with the film', () => {
  expect(cameraAt(7, 3).eye).toEqual([-0.01, 1.325, 0.44]);
  expect(cameraAt(9, 3).eye).toEqual([0.01, 1.318, 0.44]);
  expect([stage(-3).t, stage(99).t, stage(99).shot]).toEqual([0, 16, 5]);
});

test('she has a chin, stands upright, and leans when she is told to', () => {
  const wanted = [
    [0, 0, [0, 0, 0.92]],
    [0, Math.PI / 2, [0, 0.92, 0]],
    [0, -Math.PI / 2, [0, -0.8648, 0]],
    [Math.PI / 2, 0, [0.95, 0, 0]],
    [Math.PI, 0, [0, 0, -0.966]],
  ] as const;
  for (const [yaw, pitch, point] of wanted)
    headPoint(1, yaw, pitch).forEach((part, at) => {
      expect(part).toBeCloseTo(point[at]!, 4);
    });
  const upright = solve({}).pts;
  expect(upright.pelvis).toEqual([0, expect.closeTo(0.9), 0]);
  expect(solve({ lean: 0.3 }).pts.head[2]).toBeGreaterThan(upright.head[2] + 0.08);
});
