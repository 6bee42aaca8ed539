import type { Vec3 } from '../math.ts';
import type { ControlPoint, KnotKind, Spline } from './curve-data.ts';

/** The knot vector of a spline: `count + order` values. */
export function knots(count: number, order: number, kind: KnotKind, cyclic: boolean): number[] {
  return Array.from({ length: count + order }, (_, i) => {
    if (cyclic) return i;
    if (kind === 'endpoint') return i < order ? 0 : i >= count ? count - order + 1 : i - order + 1;
    if (kind === 'bezier') return Math.floor((i + 1) / (order - 1));
    return i;
  });
}

/** How much the point of an index has to say at `t`. */
export function basis(kv: readonly number[], order: number, t: number, index: number): number {
  if (order <= 1) return kv[index]! <= t && t < kv[index + 1]! ? 1 : 0;
  const [from, to] = [kv[index]!, kv[index + order]!];
  const rise = kv[index + order - 1]! - from;
  const fall = to - kv[index + 1]!;
  let sum = 0;
  if (rise > 0) sum += ((t - from) / rise) * basis(kv, order - 1, t, index);
  if (fall > 0) sum += ((to - t) / fall) * basis(kv, order - 1, t, index + 1);
  return sum;
}

/** For each step along a row of control points, which of them count there, and how much. */
function spanWeights(
  count: number,
  wantedOrder: number,
  kind: KnotKind,
  cyclic: boolean,
  steps: number,
): [at: number, weight: number][][] {
  const order = Math.max(2, Math.min(wantedOrder, count));
  const all = cyclic ? count + order - 1 : count;
  const kv = knots(all, order, kind, cyclic);
  const [start, end] = [kv[order - 1]!, kv[all]!];
  if (end <= start) return [];
  const samples = cyclic ? count * steps : (count - 1) * steps + 1;
  return Array.from({ length: samples }, (_, step) => {
    const share = step / (cyclic ? samples : samples - 1 || 1);
    const t = Math.min(start + share * (end - start), end - 1e-9); // The end itself belongs to no span.
    const weights: [number, number][] = [];
    for (let index = 0; index < all; index++) {
      if (t < kv[index]! || t >= kv[index + order]!) continue;
      const weight = basis(kv, order, t, index);
      if (weight > 0) weights.push([index % count, weight]);
    }
    return weights;
  });
}

/** The points of a NURBS curve, `steps` for each of its control points. */
export function nurbsCurvePoints(
  points: readonly ControlPoint['co'][],
  order: number,
  kind: KnotKind,
  cyclic: boolean,
  steps: number,
): Vec3[] {
  if (points.length < 2) return points.map(([x, y, z]) => [x, y, z]);
  return spanWeights(points.length, order, kind, cyclic, steps).map((weights) => {
    const sum = [0, 0, 0, 0];
    for (const [at, weight] of weights) addWeighted(sum, points[at]!, weight);
    return overWeight(sum);
  });
}

function addWeighted(sum: number[], [x, y, z, w]: ControlPoint['co'], weight: number): void {
  const share = weight * w;
  sum[0]! += x * share;
  sum[1]! += y * share;
  sum[2]! += z * share;
  sum[3]! += share;
}

const overWeight = ([x, y, z, w]: number[]): Vec3 => [x! / (w || 1), y! / (w || 1), z! / (w || 1)];

/** The points of a surface, row by row, with the length of a row. */
export function nurbsSurface(
  spline: Spline,
  resolu: number,
  resolv: number,
): { rows: number; columns: number; points: Vec3[] } {
  const { bp, pntsu, pntsv, orderu, orderv, knotsu, knotsv, cyclic } = spline;
  const across = spanWeights(pntsu, orderu, knotsu, cyclic.u, resolu);
  const up = spanWeights(pntsv, orderv, knotsv, cyclic.v, resolv);
  const points = up.flatMap((rowWeights) =>
    across.map((columnWeights) => {
      const sum = [0, 0, 0, 0];
      for (const [row, one] of rowWeights)
        for (const [column, other] of columnWeights) addWeighted(sum, bp[row * pntsu + column]!.co, one * other);
      return overWeight(sum);
    }),
  );
  return { rows: up.length, columns: across.length, points };
}
