import { add, length, normalize, scale, sub, type Vec3 } from '../math.ts';
import type { BezierKnot, Spline } from './curve-data.ts';

/** The point at `t` of a cubic with four control points. */
export function bezPoint(
  p0: readonly number[],
  p1: readonly number[],
  p2: readonly number[],
  p3: readonly number[],
  t: number,
): Vec3 {
  const s = 1 - t;
  const [a, b, c, d] = [s * s * s, 3 * s * s * t, 3 * s * t * t, t * t * t];
  return [0, 1, 2].map((i) => a * p0[i]! + b * p1[i]! + c * p2[i]! + d * p3[i]!) as Vec3;
}

/** By this share of the way between knots four automatic handles make a circle. */
const ROUND = ((4 / 3) * (Math.SQRT2 - 1)) / Math.SQRT2;

/** Lays the handles as their types ask: smooth, towards the neighbour, or in line with the other handle. */
export function calcBezHandles({ bezt, cyclic }: Spline): void {
  const last = bezt.length - 1;
  bezt.forEach((knot, at) => {
    const before = bezt[at - 1] ?? (cyclic.u ? bezt[last] : undefined);
    const after = bezt[at + 1] ?? (cyclic.u ? bezt[0] : undefined);
    if (last > 0) layHandles(knot, before?.vec[1], after?.vec[1]);
  });
}

function layHandles(knot: BezierKnot, before?: Vec3, after?: Vec3): void {
  const [, at] = knot.vec;
  // At an open end the missing neighbour lies as far on the other side.
  const from = before ?? sub(scale(at, 2), after!);
  const to = after ?? sub(scale(at, 2), before!);
  const [back, on] = [sub(at, from), sub(to, at)];
  const along = normalize(add(normalize(back), normalize(on)));
  if (knot.h1 === 'auto') knot.vec[0] = sub(at, scale(along, length(back) * ROUND));
  if (knot.h2 === 'auto') knot.vec[2] = add(at, scale(along, length(on) * ROUND));
  if (knot.h1 === 'vector') knot.vec[0] = sub(at, scale(back, 1 / 3));
  if (knot.h2 === 'vector') knot.vec[2] = add(at, scale(on, 1 / 3));
  // An aligned handle follows the other one, and the one that was moved leads.
  if (knot.h1 === 'align' && (knot.h2 !== 'align' || (knot.f3 && !knot.f1))) alignHandle(knot, 0);
  else if (knot.h2 === 'align') alignHandle(knot, 2);
}

function alignHandle({ vec }: BezierKnot, which: 0 | 2): void {
  const other = sub(vec[2 - which]!, vec[1]);
  if (length(other) < 1e-9) return;
  vec[which] = sub(vec[1], scale(normalize(other), length(sub(vec[which], vec[1]))));
}
