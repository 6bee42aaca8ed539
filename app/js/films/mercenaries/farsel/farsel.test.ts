/*
 * Pins the film's timing, poses and measured places to numbers, so that a retimed shot or a moved
 * set shows up as a failed test. The first test draws the film on a tiny canvas; the others call
 * the state, shot and mesh functions directly and compare what they return. No state passes from
 * one test to the next.
 */
import { expect, test, vi } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';
import { loftZ, torus } from '../kit/farsel-props.ts';
import { bobbleNod, flickHand, mirrorPose } from './act1.ts';
import { climbState, ledgeState, phoneState, shotClimb, shotPhoneWide, shotScope3 } from './act2.ts';
import { farselState, speakingFace } from './acting.ts';
import { film } from './film.ts';
import { FENCE, MIRROR_BARS, MIRROR_HOLE, SLATS, VISTA } from './sets.ts';
import { cutTimes, stage } from './stage.ts';

test('every shot can be drawn, and asks only for pictures that somebody paints', () => {
  // The spy goes in before the film is created, so a warning raised while things are built counts
  // as well as one raised while drawing.
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 64, height: 36 }));
  const scene = film.create(r);
  for (const from of cutTimes) scene.render(from + 0.2);
  r.dispose();
  expect(warned).not.toHaveBeenCalled();
  warned.mockRestore();
});

test('a hand flicks the boss, and lets go', () => {
  expect([7.7, 9.95].map(flickHand)).toEqual([undefined, undefined]);
  expect(flickHand(8.45)!.pose).toBe('flick');
  expect(flickHand(8.46)!.pose).toBe('point');
  // The idle sway is taken off both samples, leaving only what the flick itself adds.
  const idle = (t: number) => 0.025 * Math.sin(6.3 * t);
  // The samples lie 0.0001 apart on either side of 8.55, where the nod must jump from 0.55 to 0.75
  // instead of easing there.
  expect(bobbleNod(8.5499)[2] - idle(8.5499)).toBeCloseTo(0.55, 2);
  expect(bobbleNod(8.55)[2] - idle(8.55)).toBeCloseTo(0.75);
});

test('an open mouth leaves less room for words', () => {
  const loud = { jaw: 1, wide: 0, round: 0 };
  // The same loud sound adds only 0.15 to a jaw that is already at 1, but opens a closed one by
  // 0.7125.
  expect(speakingFace({ jaw: 1 }, loud).jaw).toBe(1.15);
  expect(speakingFace({}, loud).jaw).toBeCloseTo(0.7125);
});

test('hands hold what they hold', () => {
  const states = [15, 18, 41, 44].map(phoneState);
  // The point is given in the handset's own space, so the check holds however the handset is
  // turned.
  for (const { m, handset } of states)
    expect(V3.len(V3.sub(m.pts.wristR, M4.point(handset!, [0, 0.07, 0.04])))).toBeLessThan(0.13);
  // Both ends and the middle of the bolt's range are tried, as the wrists must meet their targets
  // throughout.
  for (const bolt of [0, 0.5, 1]) {
    const { m, pose } = ledgeState(73.4, bolt);
    for (const side of ['L', 'R'] as const)
      expect(V3.len(V3.sub(m.pts[`wrist${side}`], pose[`h${side}w`] as [number, number, number])), side).toBeLessThan(
        0.04,
      );
  }
  for (let t = 48.4; t < 50.8; t += 0.3) {
    const { m, pose } = climbState(t);
    for (const side of ['L', 'R'] as const)
      expect(V3.len(V3.sub(m.pts[`wrist${side}`], pose[`h${side}w`] as [number, number, number])), `${t}`).toBeLessThan(
        0.08,
      );
  }
  const stands = farselState(mirrorPose(24.8).pose).m.pts;
  expect(stands.ankleL[1]).toBeCloseTo(0.075, 2);
});

test('shots that are settled', () => {
  expect(shotClimb(49).blurAll).toBeCloseTo(0.9);
  expect(shotClimb(49.27)).toMatchObject({
    blurAll: expect.closeTo(0.45, 2),
    camera: { fov: expect.closeTo(41.5, 1) },
  });
  // Exactly 0 matters here: film.ts runs the blur for any value that isn't zero.
  expect(shotClimb(49.5).blurAll).toBe(0);
  expect(shotPhoneWide(41.95)).toMatchObject({ blur: 0.35 });
  expect(shotPhoneWide(42.42)).toMatchObject({
    blurAll: expect.closeTo(0.1),
    tintAll: [0.9, 0.35, 0.3, expect.closeTo(0)],
  });
  expect(shotScope3(74.05).actors![0]!.pose!.p).toEqual(shotScope3(73.9).actors![0]!.pose!.p);
  // The line-up draws Farsel separately from its row, so one in the row would appear twice.
  expect(stage(78).row!.actors.some(({ cls }) => cls === 'farsel')).toBe(false);
});

test('places are as they were measured', () => {
  expect([FENCE.length, FENCE.at(-1), SLATS.length, SLATS.at(-1)]).toEqual([16, 12, 8, expect.closeTo(5.54)]);
  for (const [x, z] of VISTA) {
    expect(Math.hypot(x, z)).toBeGreaterThanOrEqual(18);
    expect(Math.hypot(x, z)).toBeLessThanOrEqual(128);
  }
  const [low, high, left, right] = MIRROR_BARS;
  const { x0, x1, y0, y1 } = MIRROR_HOLE;
  // Each bar is a centre followed by a size, so half the size leads to the edge facing the hole.
  // The order must match y0, y1, x0, x1 below.
  const edges = [low![1] + low![3] / 2, high![1] - high![3] / 2, left![0] + left![2] / 2, right![0] - right![2] / 2];
  for (const [at, edge] of [y0, y1, x0, x1].entries()) expect(edges[at]).toBeCloseTo(edge);
});

test('a loft is closed unless it is to stay open, and half a ring is half a ring', () => {
  const sections = [
    [0, 0, 1, 1],
    [1, 0, 1, 1],
  ] as const;
  // Eight sides over one span give 16 triangles, and two caps of eight bring that to 32.
  const count = (caps?: boolean) => loftZ(new Builder(), sections, 8, 0xffffff, caps).indexCount / 3;
  expect([count(false), count(), count(true)]).toEqual([16, 32, 32]);
  const half = torus(new Builder(), 1, 0.1, 12, 6, 0xffffff, 0, Math.PI).vertexData;
  // Reads the height from each 12-number vertex; the limit leaves room for the tube's radius of
  // 0.1.
  for (let at = 1; at < half.length; at += 12) expect(half[at]).toBeGreaterThan(-0.11);
});
