/*
 * Checks the geometry and the timing of one film: points on the head and the chair, where hands
 * and headphones go, and which stage is shown at a given second. The geometric tests solve a small
 * pose and compare points in the space of a bone. The timing tests ask stage for moments on both
 * sides of a cut.
 */
import { expect, test } from 'vitest';
import { ZevvoMotion } from '#kits/films/motion.ts';
import { solve } from '#kits/films/rig.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { timerTex } from './call.ts';
import { cablePoints, D, headPt, phonesMatrix, R } from './cast.ts';
import { backPoint } from './corner.ts';
import { armsFor, CALL, chairAt, GAME, KEYS, stage } from './script.ts';

/**
 * Lets toEqual accept rounding errors in a whole list. Without it the sine of Math.PI, about
 * 1.2e-16 and not 0, would fail the row for the back of the head.
 */
const close = (numbers: readonly number[]) => numbers.map((part) => expect.closeTo(part, 5));

test.each([
  ['ahead', 0, 0, [0, 0, R]],
  ['down', 0, -Math.PI / 2, [0, -1.12 * R, 0]],
  ['back', Math.PI, 0, [0, 0, -0.93 * R]],
] as const)('the head, straight %s', (_, yaw, pitch, point) => expect(headPt(yaw, pitch)).toEqual(close(point)));

test('only the wings of a chair stand out', () => {
  // The middle of the back gives 0.06 - 0.01125 = 0.04875, so the wing at 0.95 has to lie beyond
  // 0.10875.
  const inner = backPoint(0.5, 0.5, true)[2];
  expect(inner).toBeCloseTo(0.06 - 0.015 * 0.75);
  expect(backPoint(0.95, 0.5, true)[2]).toBeGreaterThan(inner + 0.06);
});

test('headphones are held in the right hand unless it is said otherwise, and their cable ends at the belt', () => {
  const m = solve({ p: [0, 1, 0] }, D);
  expect(phonesMatrix(m, { phones: 'hand' })).toEqual(phonesMatrix(m, { phones: 'hand', phonesHand: 'R' }));
  // With no place given, the headphones get the very matrix of the head, not an equal copy; toBe
  // checks just that.
  expect(phonesMatrix(m, {})).toBe(m.head);
  expect(cablePoints(m, {}, m.head)[8]).toEqual(close(M4.point(m.pelvis, [0.12, -0.02, 0.2])));
});

test('a hand without anything to do lies exactly at the desk, a free one follows the take', () => {
  const pose = { p: [0, 0.6, 0.7], hL: [0.3, 0.2, 0.3], eL: [0.6, -0.6, 0] };
  const { chest } = solve(pose, D);
  // The callback gives the share of the take: 0 puts the hand on its key, 1 on the hL of the pose.
  // Both points are in the space of the chest.
  expect(armsFor(pose, 1, () => 0).hLw).toEqual(close(M4.point(chest, KEYS.L)));
  expect(armsFor(pose, 1, () => 1).hLw).toEqual(close(M4.point(chest, pose.hL)));
});

test('a chair waits for its first key and stays at its last one', () => {
  const keys = {
    chair: [0, 0.7, 0.1],
    chairKeys: [
      [2, 0, 0, 0.7],
      [4, 0, -0.1, 0.7],
    ],
  } as const;
  expect(chairAt({ chair: [0, 0.7] }, 3)).toEqual([0, 0, 0.7, 0]);
  // Second 1 lies before the first key and 9 after the last one; 3 is halfway between them, hence
  // -0.05.
  expect([1, 3, 9].map((t) => chairAt(keys, t)[1])).toEqual(close([0, -0.05, -0.1]));
});

test('the cuts lie where the parts of his take end', () => {
  const { channels, segs } = ZevvoMotion.Tr3mmoGr1nd!;
  expect([channels, ...segs.slice(0, 3).map(({ t1 }) => t1)]).toEqual([39, 14.967, 22.767, 28.05]);
  // The game ends just before GAME[1], which already belongs to the camera, so its last moment is
  // taken a millionth of a second earlier.
  const [first, last] = [GAME[0], GAME[1] - 1e-6].map(stage);
  expect(first).toMatchObject({ kind: 'game', k: 0 });
  expect(last).toMatchObject({ kind: 'game', k: expect.closeTo(1, 4) });
  expect(stage(GAME[1]).kind).toBe('cam');
});

test('a call of twelve seconds has lasted nine', () => {
  const now = stage(CALL[0] + 12.2);
  const written: string[] = [];
  // Stands in for a canvas: it keeps the text given to fillText, and other methods do nothing. The
  // set trap must return true, or setting a style would throw in strict code.
  const pen = new Proxy(
    {},
    { get: (_, name) => (text: string) => name === 'fillText' && written.push(text), set: () => true },
  );
  timerTex(now.kind === 'call' ? now.call!.seconds : 0)(pen as CanvasRenderingContext2D, 160, 40);
  expect(written).toEqual(['00:00:09']);
});

test('he never leaves his seat, and no frame is without him', () => {
  for (const t of [0, 8, 14.9, 22.8, 28.05, 33, 43.39, 43.4, 45.2, 48]) {
    const now = stage(t);
    // Only stages other than the game are checked for a seated pose.
    if (now.kind === 'game') continue;
    const [x, y, z] = now.chair;
    expect(V3.len(V3.sub(now.pose.p!, [x, y + 0.575, z]))).toBeLessThan(0.06);
  }
});
