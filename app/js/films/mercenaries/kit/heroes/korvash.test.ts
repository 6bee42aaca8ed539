/*
 * Checks geometric promises of the coat, helmet, skirt and weapon grips without drawing anything.
 * Most cases compute points or matrices from a pose and compare lengths, directions or positions.
 * Two small helpers take a column out of a matrix and compare two points with a tolerance.
 */
import { expect, test } from 'vitest';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GRENADE_SLOTS, grenadeRest, strapFrame, strapPath } from '../korvash-coat.ts';
import { chinStrapM, helmetPt, SKIRT_RINGS } from '../korvash-helmet.ts';
import { KorvashProps } from '../korvash-props.ts';
import { skirtPoint } from '../korvash-skirt.ts';
import { VossikKorvash } from './korvash.ts';

/**
 * Matrices hold their columns one after another, four numbers each: 0 to 2 are the axes and 3 is
 * the position.
 */
const column = (m: Matrix, at: number): V => [m[at * 4]!, m[at * 4 + 1]!, m[at * 4 + 2]!];
const near = (a: readonly number[], b: readonly number[]) => expect(V3.len(V3.sub(a, b))).toBeLessThan(1e-5);

test('the strap stays behind him all the way, also between its points', () => {
  for (const [angle] of strapPath(true)) expect(Math.abs(angle)).toBeGreaterThanOrEqual(Math.PI - 0.95 - 1e-9);
  for (let share = 0; share <= 1; share += 0.01) expect(strapFrame(true, share).p[2]).toBeLessThan(0);
  // Shares outside 0 to 1 must stop at the ends of the strap and not run on.
  near(strapFrame(false, 3).p, strapFrame(false, 1).p);
  near(strapFrame(false, -1).p, strapFrame(false, 0).p);
});

test('grenades hang with their tops towards his shoulder', () => {
  GRENADE_SLOTS.forEach((share, slot) => {
    const m = grenadeRest(slot);
    const [x, y, z] = [0, 1, 2].map((at) => column(m, at)) as [V, V, V];
    // A right-handed frame with unit axes at right angles: a mirrored or stretched grenade would
    // fail here.
    near(V3.cross(x, y), z);
    near([V3.len(x), V3.len(y), V3.dot(x, y)], [1, 1, 0]);
    const { p, n } = strapFrame(false, share);
    near(column(m, 3), V3.add(p, V3.mul(n, 0.03)));
    // More than 0.5 means that the axis leans less than 60 degrees from upright.
    expect(y[1]).toBeGreaterThan(0.5);
  });
});

test('chin straps hang, however he holds his head', () => {
  // The tilts go well past level, to 2.4 radians, yet the strap's second axis must still point
  // upwards.
  for (const tilt of [-1.2, 0, 0.8, 2.4])
    for (const side of ['L', 'R'] as const)
      expect(column(chinStrapM(M4.mul(M4.rotX(tilt), M4.rotZ(0.4)), side), 1)[1]).toBeGreaterThan(0);
});

test('the rim is the widest ring of his helmet', () => {
  for (const th of [0, 1.5, 3])
    expect(V3.len(helmetPt(th, 0))).toBeGreaterThan(V3.len(helmetPt(th, SKIRT_RINGS)) * 1.01);
});

test('each half of the coat goes with its own leg', () => {
  const hem = (fLw: V) => {
    const m = VossikKorvash.solve({ p: [0, 0.97, 0], fwd: [0, 0, 1], up: [0, 1, 0], fLw, fRw: [-0.14, 0.075, 0] });
    return [Math.PI / 2, -Math.PI / 2].map((th) => skirtPoint(m, th, 1)[2]);
  };
  // Only the left foot moves, 0.5 forward and a little up. The left hem has to follow by more than
  // 0.1 while the right one stays put to five digits.
  const [still, stepping] = [hem([0.14, 0.075, 0]), hem([0.14, 0.2, 0.5])];
  expect(stepping[0]! - still[0]!).toBeGreaterThan(0.1);
  expect(stepping[1]!).toBeCloseTo(still[1]!, 5);
});

test('grips move with their weapon', () => {
  const [M, T] = [M4.translate(0.1, 0.2, 0.3), M4.mul(M4.translate(1, 2, 3), M4.rotY(0.7))];
  for (const kind of ['launcher', 'shotgun'] as const)
    for (const side of ['L', 'R'] as const) {
      // Moving the weapon first and asking for the grip must equal asking first and moving the
      // answer. The position moves as a point, but fingers and palm are directions and only turn.
      const [rest, moved] = [KorvashProps.grip(kind, side, M), KorvashProps.grip(kind, side, M4.mul(T, M))];
      near(moved.pos, M4.point(T, rest.pos));
      near(moved.fingers, M4.dir(T, rest.fingers));
      near(moved.palm, M4.dir(T, rest.palm));
      expect(moved.pose in VossikKorvash.HAND_POSES).toBe(true);
    }
});
