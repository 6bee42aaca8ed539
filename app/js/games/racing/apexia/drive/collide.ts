/*
 * Tells whether a footprint overlaps a collider on the x-z plane, and how to part them. touch
 * picks the test by the collider's kind, and the tests answer with the shallowest way out or null
 * when there is a gap. The normal points from the collider towards the footprint, so moving the
 * footprint by d along it ends the overlap. Nothing is moved here and heights are not looked at;
 * both are left to the caller.
 */
import { clamp, inPoly, type Point, segDist } from '../core/math.ts';
import type { Collider } from '../world/records.ts';

/** A car seen from above. */
export interface Footprint {
  x: number;
  z: number;
  /**
   * Forward and right must have length 1 and stand at right angles, since lengths are measured by
   * projecting onto them.
   */
  fx: number;
  fz: number;
  rx: number;
  rz: number;
  hl: number;
  hw: number;
}
/** How deep something stands in the car, where, and which way out. */
export interface Contact {
  nx: number;
  nz: number;
  d: number;
  px: number;
  pz: number;
}

/**
 * A place inside the footprint comes back as it is; one outside is held to the edge. With forward
 * along x, right along z, hl 2 and hw 1, (5, 0.5) becomes (2, 0.5) from the origin.
 */
export function closest({ x, z, fx, fz, rx, rz, hl, hw }: Footprint, px: number, pz: number): Point {
  const along = clamp((px - x) * fx + (pz - z) * fz, -hl, hl);
  const across = clamp((px - x) * rx + (pz - z) * rz, -hw, hw);
  return [x + fx * along + rx * across, z + fz * along + rz * across];
}

type Box = Required<Pick<Collider, 'x' | 'z' | 'hx' | 'hz' | 'c' | 's'>>;

export function obbObb(o: Footprint, b: Box): Contact | null {
  const axes = [
    [o.fx, o.fz],
    [o.rx, o.rz],
    [b.c, b.s],
    [-b.s, b.c],
  ] as const;
  let best: Contact | null = null;
  // Two boxes are apart if a gap shows along one of their four side directions. Otherwise the
  // direction with the least overlap is the shortest way out.
  for (const [ax, az] of axes) {
    const own = o.hl * Math.abs(o.fx * ax + o.fz * az) + o.hw * Math.abs(o.rx * ax + o.rz * az);
    const other = b.hx * Math.abs(b.c * ax + b.s * az) + b.hz * Math.abs(-b.s * ax + b.c * az);
    const away = (o.x - b.x) * ax + (o.z - b.z) * az;
    // Both half widths along the axis less the distance of the middles: 2 + 1 − 2.5 leaves 0.5.
    // Mere touching is no contact.
    const d = own + other - Math.abs(away);
    if (d <= 0) return null;
    const sign = away < 0 ? -1 : 1;
    if (!best || d < best.d) best = { nx: ax * sign, nz: az * sign, d, px: 0, pz: 0 };
  }
  // hx + hz reaches past the box however it is turned, so the point stays near it even on a long
  // car.
  const half = b.hx + b.hz;
  const [px, pz] = closest(o, b.x, b.z);
  return { ...best!, px: clamp(px, b.x - half, b.x + half), pz: clamp(pz, b.z - half, b.z + half) };
}

export function obbCirc(o: Footprint, cx: number, cz: number, r: number): Contact | null {
  const [px, pz] = closest(o, cx, cz);
  const away = Math.hypot(px - cx, pz - cz);
  if (away >= r) return null;
  // The circle's middle lies in the car, so there is no direction between the two points. The
  // car's middle gives one, or +x if even the middles meet.
  if (away < 1e-4) {
    const length = Math.hypot(o.x - cx, o.z - cz);
    return length
      ? { nx: (o.x - cx) / length, nz: (o.z - cz) / length, d: r, px: cx, pz: cz }
      : { nx: 1, nz: 0, d: r, px: cx, pz: cz };
  }
  return { nx: (px - cx) / away, nz: (pz - cz) / away, d: r - away, px, pz };
}

/** Against a house of any convex shape. */
export function obbPoly(o: Footprint, pts: readonly Point[], cx: number, cz: number): Contact | null {
  const corners: Point[] = (
    [
      [1, 1],
      [1, -1],
      [-1, -1],
      [-1, 1],
    ] as const
  ).map(([a, b]) => [o.x + o.fx * o.hl * a + o.rx * o.hw * b, o.z + o.fz * o.hl * a + o.rz * o.hw * b]);
  const axes: Point[] = [
    [o.fx, o.fz],
    [o.rx, o.rz],
  ];
  for (let at = 0; at < pts.length; at++) {
    const [a, b] = [pts[at]!, pts[(at + 1) % pts.length]!];
    const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
    // Very short edges give no usable direction. Which way the normal faces does not matter, as
    // the sign is chosen below.
    if (length > 0.1) axes.push([(b[1] - a[1]) / length, -(b[0] - a[0]) / length]);
  }
  const range = (line: readonly Point[], [ax, az]: Point) => {
    let [low, high] = [Infinity, -Infinity];
    for (const [x, z] of line) {
      const at = x * ax + z * az;
      if (at < low) low = at;
      if (at > high) high = at;
    }
    return [low, high] as const;
  };
  let best: Contact | null = null;
  for (const axis of axes) {
    const [a0, a1] = range(corners, axis);
    const [b0, b1] = range(pts, axis);
    // How far the car would have to go forwards or backwards along the axis to get clear. With the
    // car at 0 to 4 and the house at 3 to 10 that is 10 or 1, so it goes back by 1.
    const [up, down] = [b1 - a0, a1 - b0];
    if (up <= 0 || down <= 0) return null;
    const d = Math.min(up, down);
    const sign = up < down ? 1 : -1;
    if (!best || d < best.d) best = { nx: axis[0] * sign, nz: axis[1] * sign, d, px: 0, pz: 0 };
  }
  // The deepest corner of the car is where it hurts; else the one of the house.
  const deep = (p: Point) => p[0] * best!.nx + p[1] * best!.nz;
  // toSorted leaves the given points in their order.
  const own = corners.toSorted((one, other) => deep(one) - deep(other))[0]!;
  const theirs = pts.toSorted((one, other) => deep(other) - deep(one))[0]!;
  const [px, pz] = inPoly(own[0], own[1], pts) ? own : closest(o, theirs[0], theirs[1]);
  return { ...best!, px: px || cx, pz: pz || cz };
}

export function touch(o: Footprint, c: Collider): Contact | null {
  if (c.k === 'box') return obbObb(o, c as Box);
  if (c.k === 'poly') return obbPoly(o, c.pts!, c.x, c.z);
  if (c.k === 'seg') {
    // A wall with thickness r. The place on it nearest to the car's middle is refined once from
    // the car's own edge, then tested as a circle, so a long car is also caught away from its
    // middle.
    const near = segDist(o.x, o.z, c.x1!, c.z1!, c.x2!, c.z2!);
    const [px, pz] = closest(o, near.x, near.z);
    const again = segDist(px, pz, c.x1!, c.z1!, c.x2!, c.z2!);
    return obbCirc(o, again.x, again.z, c.r!);
  }
  // Without a radius there is never a contact.
  return obbCirc(o, c.x, c.z, c.r ?? 0);
}
