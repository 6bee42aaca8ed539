/*
 * Carries a flat profile along a line of points to make a mesh, and finds places along a curve by
 * length. For the mesh, `frames` first gives each point its direction and two axes across, and
 * `sweep` then sets a copy of the profile on those axes and joins neighbouring copies with quads.
 * pathPoint works on its own, from the points of the first spline.
 */
import { clamp } from '#lib/numbers.ts';
import type { Face, Vert } from '../data/types.ts';
import {
  add,
  applyTurn,
  cross,
  distance,
  dot,
  fromTurn,
  length,
  mix,
  normalize,
  scale,
  sub,
  turn,
  type Vec3,
} from '../math.ts';
import type { Curve } from './curve-data.ts';
import type { Point2 } from './polygon.ts';
import { splinePoints } from './spline-points.ts';

/** A place on a path: the way it runs, and two directions across. */
export interface Frame {
  t: Vec3;
  n: Vec3;
  b: Vec3;
}

/** A frame for each point of a path that turns along with it, and no further. */
export function frames(points: readonly Vec3[], closed: boolean): Frame[] {
  const count = points.length;
  const made: Frame[] = [];
  points.forEach((point, at) => {
    // The direction runs from neighbour to neighbour; at an open end the point stands in for the
    // missing one.
    const before = points[at - 1] ?? (closed ? points[count - 1]! : point);
    const after = points[at + 1] ?? (closed ? points[0]! : point);
    const t = normalize(sub(after, before));
    const last = made.at(-1);
    let n: Vec3;
    if (last) {
      const axis = cross(last.t, t);
      // Rounding can push the product just past 1, where acos would give NaN.
      const angle = Math.acos(clamp(dot(last.t, t), -1, 1));
      // The axes turn by the same angle as the path. Between parallel directions there is no axis
      // to turn about, so the last one is kept.
      n = length(axis) > 1e-6 ? applyTurn(fromTurn(turn(axis, angle)), last.n) : last.n;
    } else n = normalize(cross(t, Math.abs(t[2]) < 0.9 ? [0, 0, 1] : [1, 0, 0]));
    made.push({ t, n, b: cross(t, n) });
  });
  return made;
}

interface Swept {
  verts: Vert[];
  faces: Face[];
}

/** Draws a profile along a path. */
export function sweep(
  path: readonly Vec3[],
  closed: boolean,
  profile: readonly Point2[],
  profileClosed: boolean,
  mat: number,
): Swept {
  const around = frames(path, closed);
  const m = profile.length;
  const verts = path.flatMap((point, at) => {
    const { n, b } = around[at]!;
    return profile.map(([x, y]): Vert => ({ co: add(point, add(scale(n, x), scale(b, y))), sel: false, hide: false }));
  });
  const faces: Face[] = [];
  // An open path of 5 points has 4 strips, a closed one 5; the profile is counted likewise.
  for (let i = 0; i < path.length - Number(!closed); i++) {
    for (let j = 0; j < m - Number(!profileClosed); j++) {
      // Vertices lie copy after copy, m to each; the remainder leads the last copy back to the
      // first.
      const [next, beside] = [((i + 1) % path.length) * m, (j + 1) % m];
      faces.push({ v: [i * m + j, i * m + beside, next + beside, next + j], mat, smooth: true });
    }
  }
  return { verts, faces };
}

/** The place and the direction at a share of a curve's first spline. */
export function pathPoint(curve: Pick<Curve, 'nurbs' | 'resolu'>, t: number): { co: Vec3; dir: Vec3 } | null {
  const [spline] = curve.nurbs;
  if (!spline) return null;
  const points = splinePoints({ ...spline, resolu: Math.max(spline.resolu || curve.resolu, 12) });
  if (points.length < 2) return null;
  // A closed spline comes without its start repeated, so the closing stretch is added here.
  if (spline.cyclic.u) points.push(points[0]!);
  const ends = points.slice(1).map((point, at) => distance(points[at]!, point));
  // Lengths become running sums: 2, 3, 5 turn into 2, 5, 10. A share of 0.35 then wants 3.5, which
  // is halfway along the second stretch.
  for (let at = 1; at < ends.length; at++) ends[at]! += ends[at - 1]!;
  const wanted = clamp(t, 0, 1) * (ends.at(-1)! || 1);
  const found = ends.findIndex((end) => end >= wanted);
  // No end reaches the wanted length when all points coincide and the share is above 0; the last
  // stretch is taken then.
  const at = found < 0 ? ends.length - 1 : found;
  const start = ends[at - 1] ?? 0;
  const [from, to] = [points[at]!, points[at + 1]!];
  return { co: mix(from, to, (wanted - start) / (ends[at]! - start || 1)), dir: normalize(sub(to, from)) };
}
