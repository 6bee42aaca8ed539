/*
 * Vectors, angles, seeded chance and ray tests for the rules. The vector functions return new
 * objects and leave their arguments as they are, so results can be changed freely. Angles are in
 * radians, and both ray tests give the distance in lengths of the direction, which is metres only
 * when that has length 1.
 */
import { savedRandom } from '#lib/random.ts';

/** A point or a direction: metres, y up. Yaw 0 looks along +z, and +x then lies on the left. */
export interface Vec {
  x: number;
  y: number;
  z: number;
}

export const vec = (x = 0, y = 0, z = 0): Vec => ({ x, y, z });
export const vcopy = ({ x, y, z }: Vec): Vec => ({ x, y, z });
export const vadd = (a: Vec, b: Vec, scale = 1): Vec => vec(a.x + b.x * scale, a.y + b.y * scale, a.z + b.z * scale);
export const vsub = (a: Vec, b: Vec): Vec => vec(a.x - b.x, a.y - b.y, a.z - b.z);
export const vscale = (a: Vec, by: number): Vec => vec(a.x * by, a.y * by, a.z * by);
export const vlen = ({ x, y, z }: Vec): number => Math.sqrt(x * x + y * y + z * z);
/**
 * A vector of no length stays zero instead of becoming NaN.
 */
export const vnorm = (a: Vec): Vec => vscale(a, 1 / (vlen(a) || 1));
export const vdot = (a: Vec, b: Vec): number => a.x * b.x + a.y * b.y + a.z * b.z;
export const vcross = (a: Vec, b: Vec): Vec => vec(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);
export const dist = (a: Vec, b: Vec): number => vlen(vsub(a, b));
export const distXZ = (a: { x: number; z: number }, b: { x: number; z: number }): number => {
  const [x, z] = [a.x - b.x, a.z - b.z];
  return Math.sqrt(x * x + z * z);
};
export const clamp = (value: number, least: number, most: number): number => Math.max(least, Math.min(most, value));
export const lerp = (a: number, b: number, share: number): number => a + (b - a) * share;

/** The short way from one yaw to another, −π to π. */
export const turnBetween = (from: number, to: number): number => {
  // Sine and cosine drop whole turns: from 10 to 350 degrees the plain difference is 340, and the
  // result is -20 degrees.
  const way = to - from;
  return Math.atan2(Math.sin(way), Math.cos(way));
};
/** Turns by at most `step`, the short way. */
export const turnTo = (yaw: number, target: number, step: number): number =>
  yaw + clamp(turnBetween(yaw, target), -step, step);
export const forward = (yaw: number): Vec => vec(Math.sin(yaw), 0, Math.cos(yaw));
/**
 * At yaw 0 forward is +z and this gives -x, in keeping with +x on the left.
 */
export const rightOf = (yaw: number): Vec => vec(-Math.cos(yaw), 0, Math.sin(yaw));
export const aimAt = (yaw: number, pitch: number): Vec =>
  vec(Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch));
/**
 * x comes before z because yaw counts from +z: a target straight along +x gives π/2.
 */
export const yawTo = (from: { x: number; z: number }, to: { x: number; z: number }): number =>
  Math.atan2(to.x - from.x, to.z - from.z);

export const rng = savedRandom;
/** 0 to 1, the same for the same two whole numbers. */
export function hash2(x: number, y: number): number {
  // Math.imul keeps the products within 32 bits, where plain multiplication would lose the low
  // digits. Fractions are cut off first.
  let mixed = Math.imul(x | 0, 374761393) + Math.imul(y | 0, 668265263);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  // The unsigned shift makes the number positive, so the share stays below 1.
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

export interface Bounds {
  x1: number;
  y1: number;
  z1: number;
  x2: number;
  y2: number;
  z2: number;
}
export interface RayHit {
  t: number;
  n: Vec;
}

const axes = ['x', 'y', 'z'] as const;

/** Where a ray enters a box; one that begins inside hits nothing. */
export function rayBox(o: Vec, d: Vec, box: Bounds, most = Number.POSITIVE_INFINITY): RayHit | undefined {
  // The ray is inside the box where it is between both faces of every axis at once. near is the
  // latest entry so far, far the earliest exit, and side the axis of that latest entry.
  let near = Number.NEGATIVE_INFINITY;
  let far = most;
  let side = 0;
  for (let at = 0; at < 3; at++) {
    const axis = axes[at]!;
    const low = at === 0 ? box.x1 : at === 1 ? box.y1 : box.z1;
    const high = at === 0 ? box.x2 : at === 1 ? box.y2 : box.z2;
    const way = d[axis];
    // Parallel to these faces: it misses if it starts outside them, otherwise this axis sets no
    // limit.
    if (Math.abs(way) < 1e-9) {
      if (o[axis] < low || o[axis] > high) return undefined;
      continue;
    }
    const one = (low - o[axis]) / way;
    const other = (high - o[axis]) / way;
    const first = Math.min(one, other);
    if (first > near) {
      near = first;
      side = at;
    }
    far = Math.min(far, Math.max(one, other));
    // From x = 0 along +x, a box from 2 to 3 gives near 2 and far 3; with most at 1, near passes
    // far and nothing is hit.
    if (near > far) return undefined;
  }
  if (near < 0) return undefined;
  const n = vec();
  // The normal looks back against the ray.
  n[axes[side]!] = d[axes[side]!] > 0 ? -1 : 1;
  return { t: near, n };
}

/** Möller and Trumbore's test; the normal always points upwards. */
export function rayTri(o: Vec, d: Vec, a: Vec, b: Vec, c: Vec): RayHit | undefined {
  const [e1, e2] = [vsub(b, a), vsub(c, a)];
  const p = vcross(d, e2);
  const det = vdot(e1, p);
  // The ray runs along the plane of the triangle, or the triangle has no area.
  if (Math.abs(det) < 1e-9) return undefined;
  const from = vsub(o, a);
  // u and v are the shares of the two edges that lead to the hit; inside, neither is negative and
  // their sum is at most 1.
  const u = vdot(from, p) / det;
  if (u < 0 || u > 1) return undefined;
  const q = vcross(from, e1);
  const v = vdot(d, q) / det;
  if (v < 0 || u + v > 1) return undefined;
  const t = vdot(e2, q) / det;
  if (t < 0) return undefined;
  const n = vnorm(vcross(e1, e2));
  return { t, n: n.y < 0 ? vscale(n, -1) : n };
}
