/*
 * Pins down worked numbers for the set, the effects and the poses, then walks through the whole
 * film to see that its cuts are in order and its textures can be painted. The scenes are plain
 * data here: nothing is drawn, and a texture counts as paintable when its name is found in `ART`.
 */
import { expect, test } from 'vitest';
import { stair, stairGuards } from './act1.ts';
import { clockShot } from './act2.ts';
import { casingsAt, laserWeb } from './act3.ts';
import { ART } from './art.ts';
import { crystalBurst, petalField, web } from './fx.ts';
import { duration } from './lines.ts';
import { frameOf, runPose, solveGuard, solveSabrel, walkPose } from './poses.ts';
import { shotAt, timeline } from './script.ts';
import { guard, look, lyingGuard, running, sabrel, walking } from './shots.ts';
import { balustersOf, stageSquares } from './world.ts';

const near = (value: number) => expect.closeTo(value, 3);

test('what stands in the palace stands where it should', () => {
  expect(stair(-6.2)).toEqual(near(0.371));
  expect(stairGuards(21.95).guards.map(({ base }) => base![1])).toEqual([0, near(0.371), 0]);
  expect([0.5, 3].map(balustersOf)).toEqual([3, 11]);
  expect(stageSquares).toHaveLength(144);
  const faceDown = lyingGuard(0, 0, 0, false);
  expect([faceDown.fLw, faceDown.fRw]).toEqual([
    [near(0.16), 0.08, near(-0.92)],
    [near(-0.16), 0.08, near(-0.92)],
  ]);
  expect(casingsAt(0.2 / 0.9)[0]!.p[1]).toEqual(near(1.2));
});

test('a web grows ring by ring, and has all of them in the end', () => {
  // Takes away the 14 spokes and divides by the 14 pieces of a ring. At 0.6 of six rings, 3.6 have
  // grown and 3 are expected: a ring counts once it is whole.
  const rings = (grow: number) =>
    (web([0, 0, 0], [1, 0, 0], [0, 1, 0], 3.2, 14, 6, 0.03, [1, 1, 1], grow).length - 14) / 14;
  expect([0.5, 0.6, 1].map(rings)).toEqual([3, 3, 6]);
  expect(laserWeb(81.38).lines).toHaveLength(14 * 7);
  expect(crystalBurst(1, 4, [0, 0, 0], 1, 1).map(({ dir }) => Math.sign(dir[0]!))).toEqual([-1, 1, -1, 1]);
  const heights = petalField(3, 40, [0, 0, 0], [1, 2, 1], 100).map(({ p }) => p[1]!);
  expect(heights.every((y) => y >= 0 && y < 2)).toBe(true);
});

test('bodies turn, walk and look as shots ask them to', () => {
  expect(frameOf({ lean: Math.PI / 2 })).toEqual({
    fwd: [near(0), near(-1), near(0)],
    up: [near(0), near(0), near(1)],
  });
  expect(walkPose(0, 7, 0.2, 0.07)).toMatchObject({
    footL: [0.09, 0, 0, near(0.17)],
    footR: [-0.09, 0, near(0), 0.1],
    bob: 0.02,
  });
  expect(runPose(Math.PI / 2, 1).footL[2]).toEqual(near(0.38));
  expect(look([0, 3, 0], [0, 0, 0], 0, 0.4).up![0]).toEqual(near(Math.sin(0.4)));
  expect(clockShot(0, 0, 1, 6, [0, 0, 0], [0, 0, 2]).clockRot).toEqual(near(Math.PI / 2));
});

test('a foot that is down stays at its height, however wide the step', () => {
  const [still, wide] = [sabrel(0, 0), running(0.14, 0, 0, 0, 2)];
  // The lower ankle is the one compared, since in a stride the other foot may be in the air.
  for (const pose of [still, wide, ...[0.1, 0.4, 0.7].map((t) => walking(t, 0, 0, 0.4, 0.7))]) {
    const { ankleL, ankleR } = solveSabrel(pose).pts;
    expect(Math.min(ankleL[1], ankleR[1])).toBeCloseTo(0.1, 2);
  }
  expect(solveGuard(guard(1, 1, 2, 'aim', 3)).pts.ankleL[1]).toBeCloseTo(0.08, 2);
});

test('every shot follows the one before, and has a painter for all that it shows', () => {
  expect(timeline.length).toBeGreaterThanOrEqual(85);
  const starts = timeline.map(([from]) => from);
  // The set drops repeated starts and the sort mends their order, so either mistake in the
  // timeline makes the two lists differ.
  expect(starts).toEqual([...new Set(starts)].toSorted((one, other) => one - other));
  const names = new Set<string>();
  // The shortest shot, `overShoulder`, lasts 0.3 s, so steps of 0.2 s land in every shot at least
  // once.
  for (let t = 0; t < duration; t += 0.2) {
    const { backdrop, front } = shotAt(t).scene;
    for (const { tex } of [...backdrop, ...front]) names.add(tex);
  }
  // A name passes whole or by its part up to and including the colon, so one painter can serve a
  // family of textures.
  const missing = [...names].filter((name) => !(name in ART) && !(name.slice(0, name.indexOf(':') + 1) in ART));
  expect(missing).toEqual([]);
});
