/*
 * Geometry that drawing and picking can share: turning a matrix into a quaternion, listing a
 * mesh's edges, boxes around points, and two tests in screen space. The functions keep no state of
 * their own; meshEdges alone writes to its argument, storing its result on the mesh for the next
 * call.
 */
import type { MeshData } from '../data/types.ts';
import type { Mat4, Quat, Vec3 } from '../math.ts';
import { normalizeTurn } from '../math.ts';

/**
 * Picks the branch whose square root is largest, so that s stays well away from zero as a divisor.
 * The identity has t = 3, s = 4 and gives [1, 0, 0, 0]. A half turn about x has t = -1, takes the
 * second branch with s = 4 and gives [0, 1, 0, 0].
 */
export function matToQuat(m: Mat4): Quat {
  const [m0, m5, m10] = [m[0]!, m[5]!, m[10]!];
  const t = m0 + m5 + m10;
  let quat: Quat;
  if (t > 0) {
    const s = 2 * Math.sqrt(t + 1);
    quat = [s / 4, (m[6]! - m[9]!) / s, (m[8]! - m[2]!) / s, (m[1]! - m[4]!) / s];
  } else if (m0 > m5 && m0 > m10) {
    const s = 2 * Math.sqrt(1 + m0 - m5 - m10);
    quat = [(m[6]! - m[9]!) / s, s / 4, (m[4]! + m[1]!) / s, (m[8]! + m[2]!) / s];
  } else if (m5 > m10) {
    const s = 2 * Math.sqrt(1 + m5 - m0 - m10);
    quat = [(m[8]! - m[2]!) / s, (m[4]! + m[1]!) / s, s / 4, (m[9]! + m[6]!) / s];
  } else {
    const s = 2 * Math.sqrt(1 + m10 - m0 - m5);
    quat = [(m[1]! - m[4]!) / s, (m[8]! + m[2]!) / s, (m[9]! + m[6]!) / s, s / 4];
  }
  return normalizeTurn(quat);
}

/** The same for (a, b) and (b, a). */
export const edgeKey = (a: number, b: number): number => (a < b ? a * 1_000_000 + b : b * 1_000_000 + a);

/** Each edge once, in the order met. */
export function meshEdges(mesh: MeshData): [number, number][] {
  const { faces, stamp, _edgeCache: cache } = mesh;
  // The stored list holds while the faces array, its length and the stamp are unchanged. Code that
  // alters a face's indices in place must therefore change the stamp. Callers receive the stored
  // array itself and must not modify it.
  if (cache && cache.faces === faces && cache.count === faces.length && cache.stamp === stamp) return cache.edges;
  const met = new Set<number>();
  const edges: [number, number][] = [];
  const meet = (a: number, b: number) => {
    // Keys stay distinct while vertex indices are below 1,000,000: (2, 5) and (5, 2) both give
    // 2,000,005.
    const key = edgeKey(a, b);
    if (met.has(key)) return;
    met.add(key);
    edges.push([a, b]);
  };
  for (const { v } of faces) {
    for (let at = 1; at < v.length; at++) meet(v[at - 1]!, v[at]!);
    // Closes the ring, as in 0-1, 1-2, 2-0. A face of two vertices is a single edge and has
    // nothing to close.
    if (v.length > 2) meet(v.at(-1)!, v[0]!);
  }
  mesh._edgeCache = { faces, count: faces.length, stamp, edges };
  return edges;
}

export interface Box {
  min: Vec3;
  max: Vec3;
}

export function boundBox(points: readonly (readonly number[])[]): Box {
  // Without points the loops below would leave infinite bounds, so a box two units wide stands in.
  if (points.length === 0) return { min: [-1, -1, -1], max: [1, 1, 1] };
  const min: Vec3 = [Infinity, Infinity, Infinity];
  const max: Vec3 = [-Infinity, -Infinity, -Infinity];
  for (const point of points) {
    for (let axis = 0; axis < 3; axis++) {
      const value = point[axis]!;
      if (value < min[axis]!) min[axis] = value;
      if (value > max[axis]!) max[axis] = value;
    }
  }
  return { min, max };
}

export const boxCentre = ({ min, max }: Box): Vec3 => [
  (min[0] + max[0]) / 2,
  (min[1] + max[1]) / 2,
  (min[2] + max[2]) / 2,
];

/** Even-odd test of a screen point. */
export function pointInPoly(x: number, y: number, polygon: readonly (readonly number[])[]): boolean {
  let inside = false;
  polygon.forEach((a, at) => {
    const b = polygon[(at + 1) % polygon.length]!;
    // An edge counts when its ends lie on different sides of y. A level edge fails that first
    // test, so the division by the difference in height never meets zero.
    if (a[1]! > y !== b[1]! > y && x < a[0]! + ((y - a[1]!) * (b[0]! - a[0]!)) / (b[1]! - a[1]!)) inside = !inside;
  });
  return inside;
}

/** How far a point lies from a segment, all in pixels. */
export function segmentDistance(x: number, y: number, a: readonly number[], b: readonly number[]): number {
  const dx = b[0]! - a[0]!;
  const dy = b[1]! - a[1]!;
  const long = dx * dx + dy * dy;
  // Holding t between 0 and 1 keeps the nearest point on the segment. From (0, 0) to (10, 0), the
  // point (13, 4) gives t = 1.3, held to 1, and a distance of 5. Ends that coincide give t = 0,
  // and the distance to that one point.
  const t = long === 0 ? 0 : Math.min(1, Math.max(0, ((x - a[0]!) * dx + (y - a[1]!) * dy) / long));
  return Math.hypot(a[0]! + dx * t - x, a[1]! + dy * t - y);
}
