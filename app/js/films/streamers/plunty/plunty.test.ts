import { expect, test } from 'vitest';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { CHEST_RINGS, cablePoints, chestAt, D, micFrame } from './figure.ts';
import { mask, OPEN, TILES } from './overlay.ts';
import { manAt, song, trips } from './script.ts';

test('a chest ends as its last rows do', () => {
  const [low, high] = [CHEST_RINGS[0]!, CHEST_RINGS.at(-1)!];
  expect(chestAt(-9)).toEqual({ rx: low[1], rz: low[2], cz: low[3] });
  expect(chestAt(9)).toEqual({ rx: high[1], rz: high[2], cz: high[3] });
});

/** A hand so far before the mouth of a head at the origin; it hangs down. */
const handBefore = (far: number) => {
  const grip: V = [0, -0.55 * D.head, 1.25 * D.head + far];
  const wrist = V3.sub(grip, [0.012, -0.095, 0]);
  return { head: M4.ident(), handR: M4.translate(...wrist), pts: { wristR: wrist } };
};
const towards = [0, 0, -1];

test.each([
  // Within reach of the mouth it looks at it; at arm's length it lies in the hand.
  [0.1, 1, true],
  [0.1, 0, false],
  [0.45, 1, false],
] as const)('the microphone, %s m from the mouth, raised by %s', (far, micUp, looks) => {
  const { dir, m } = micFrame(handBefore(far), { micUp });
  expect(V3.dot(dir, towards) > 0.999).toBe(looks);
  expect([...m].every(Number.isFinite)).toBe(true); // Along z, too.
});

test('on the way it has turned by its share', () => {
  const rest = micFrame(handBefore(0.3), { micUp: 0 }).dir;
  const { dir } = micFrame(handBefore(0.3));
  expect(dir).toEqual(V3.norm(V3.add(V3.mul(rest, 0.6), V3.mul(towards, 0.4))).map((part) => expect.closeTo(part, 4)));
});

test('the cable goes from the tail of the microphone to its place on the floor', () => {
  const points = cablePoints({ base: [0, 1.4, 0.2], dir: [0, 1, 0] }, [0.5, 0.01, -0.3]);
  expect(points[0]).toEqual([0, 1.4 - 0.17, 0.2].map((part) => expect.closeTo(part, 6)));
  expect(points[8]).toEqual([0.5, 0.01, -0.3].map((part) => expect.closeTo(part, 6)));
});

test('the picture opens tile by tile, without a gap between two of them', () => {
  expect(mask(-1)).toEqual([[0, 0, 960, 540]]);
  expect(mask(OPEN)).toEqual([]);
  const area = (t: number) => mask(t).reduce((sum, [, , w, h]) => sum + w * h, 0);
  const open = (t: number) =>
    TILES.filter(([t0]) => t0 <= t).reduce((sum, [, [x0, y0, x1, y1]]) => sum + (x1 - x0) * (y1 - y0), 0);
  for (const t of [0, 0.7, 2, 3.2, 4.9]) expect(area(t) + open(t)).toBeCloseTo(960 * 540);
});

test('forty-four bars; he stands on the floor until the cable, and sings on', () => {
  expect(song.reader.sections.at(-1)!.end).toBeCloseTo(110);
  for (const t of [6, 30, 61, 80, 94]) {
    const { ankleL, ankleR } = manAt(t).m.pts;
    expect(Math.min(ankleL[1], ankleR[1])).toBeCloseTo(0.078, 1);
  }
  expect(manAt(trips + 1.5).acting.open).toBeGreaterThan(0.8);
});
