import { expect, test } from 'vitest';
import { solve as solveRig } from '#kits/films/rig.ts';
import { DIMS, gavroDepotPose, solve } from './cast.ts';
import { belvikPose, reclineAt, SHOTS } from './script.ts';
import { camFrame } from './world.ts';

test.each([
  [0.9, 0.9, [-0.45, 0.5, 0.2], 'relax', 'wide'],
  [1.4, 0.3, [-0.22, 0.68, 0.3], 'open', 'open'],
  [2.3, 0.9, [-0.22, 0.68, 0.3], 'open', 'shut'],
  [2.8, 0.1, [-0.45, 0.5, 0.2], 'relax', 'shut'],
] as const)('%s s into his moment, with a voice of %s', (dt, voice, hand, grip, mouth) => {
  const pose = gavroDepotPose(dt, voice);
  for (const [at, part] of hand.entries()) expect(pose.hRw![at]).toBeCloseTo(part);
  expect([pose.gR, pose.mouth]).toEqual([grip, mouth]);
});

test('whoever leans takes his head along; a stranger has the body of the first one', () => {
  expect(solve('gavro', {}).pts.pelvis[1]).toBeCloseTo(0.9);
  const [straight, leaning] = [solve('gavro', {}), solve('gavro', { lean: 0.5 })];
  expect(leaning.pts.head[2]).toBeGreaterThan(straight.pts.head[2] + 0.2);
  expect(solve('nobody', {}).pts.wristL).toEqual(
    solveRig({ p: [0, 0.9, 0], fwd: [0, 0, 1], up: [0, 1, 0] }, DIMS.belvik!).pts.wristL,
  );
});

test('he lies, sits up when he is called, and drives with his eyes shut', () => {
  expect([2, 10, 35].map((t) => Math.round(reclineAt(t)))).toEqual([1, 0, 0]);
  expect([2, 10, 16, 35].map((t) => belvikPose(t).eyes)).toEqual(['shut', 'wide', 'shut', 'wide']);
  for (const [at, { start }] of SHOTS.slice(1).entries()) expect(start).toBe(SHOTS[at]!.end);
});

test('what is modelled before the camera has its axes', () => {
  const { basis, rgt } = camFrame({ eye: [0, 1, 5], at: [0, 1, 0] });
  expect(rgt[0]).toBeCloseTo(1);
  expect([...basis.slice(12, 15)]).toEqual([0, 1, 5]);
});
