/*
 * Turns a spline of any type into a list of points, which sweeping and path following build on.
 */
import { copy, type Vec3 } from '../math.ts';
import { bezPoint } from './bezier.ts';
import type { Spline } from './curve-data.ts';
import { nurbsCurvePoints } from './nurbs.ts';

/** The line that a spline runs along; a surface has none. */
export function splinePoints(spline: Spline, resolution?: number): Vec3[] {
  const { type, bezt, bp, cyclic, pntsv, orderu, knotsu } = spline;
  // The spline's own value wins, then the argument, then 6; a 0 counts as not set.
  const steps = Math.max(1, spline.resolu || resolution || 6);
  if (type === 'bezier') return bezierPoints(bezt, cyclic.u, steps);
  if (pntsv > 1) return [];
  // The corners are the line, so the resolution plays no part.
  if (type === 'poly') return bp.map(({ co }) => copy(co));
  return nurbsCurvePoints(
    bp.map(({ co }) => co),
    orderu,
    knotsu,
    cyclic.u,
    steps,
  );
}

function bezierPoints(bezt: Spline['bezt'], cyclic: boolean, steps: number): Vec3[] {
  if (bezt.length === 0) return [];
  const points: Vec3[] = [];
  const segments = cyclic && bezt.length > 1 ? bezt.length : bezt.length - 1;
  for (let at = 0; at < segments; at++) {
    const [, from, out] = bezt[at]!.vec;
    const [into, to] = bezt[(at + 1) % bezt.length]!.vec;
    // The end of a segment is left to the next one, so no point appears twice.
    for (let step = 0; step < steps; step++) points.push(bezPoint(from, out, into, to, step / steps));
  }
  // Three knots at 6 steps give 13 points when open and 18 when closed, where the start is not
  // repeated.
  if (!cyclic || bezt.length === 1) points.push(copy(bezt.at(-1)!.vec[1]));
  return points;
}
