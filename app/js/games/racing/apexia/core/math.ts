/*
 * Repeatable random numbers, easing, geometry on the x-z plane and a cell index for finding things
 * by place. Only the generator from rng and a Grid keep state between calls; the other functions
 * depend on their arguments alone. hash2 gives the fixed corner values that noise2 blends, and the
 * polygon functions all take an outline as a list of corners in which the last one joins the
 * first. A Grid is filled with add before query or at can find anything, and query leaves a mark
 * on the things it returns.
 */
import { clamp } from '#lib/numbers.ts';
import { mulberry32 } from '#lib/random.ts';

export { clamp };

export type Point = readonly [x: number, z: number];
export type Rgb = readonly [red: number, green: number, blue: number];

export const TAU = Math.PI * 2;

/** A generator that always gives the same numbers for the same seed. */
export interface Rng {
  (): number;
  /**
   * Built from one draw, so low can come out, while high is only the limit.
   */
  range(low: number, high: number): number;
  /** Both ends included. */
  int(low: number, high: number): number;
  pick<Thing>(list: readonly Thing[]): Thing;
  chance(share: number): boolean;
}

/**
 * The extra methods are hung on the generator function itself and draw from the same stream. One
 * more or one less call therefore shifts all numbers that follow, so the order of calls is part of
 * the result.
 */
export function rng(seed: number): Rng {
  const next = mulberry32(seed >>> 0) as Rng;
  next.range = (low, high) => low + (high - low) * next();
  // The + 1 lets high come out: for 1 to 3, floor(next() * 3) is 0, 1 or 2, which gives 1, 2 or 3.
  next.int = (low, high) => low + Math.floor(next() * (high - low + 1));
  // The list must hold something; with a length of 0 the index is 0 and nothing is there.
  next.pick = (list) => list[Math.floor(next() * list.length)]!;
  next.chance = (share) => next() < share;
  return next;
}

/** A number from 0 to 1 for a place and a seed. Every house hangs on it: it never changes. Fractions count, too. */
export function hash2(x: number, y: number, seed = 0): number {
  // Places are told apart in steps of 1/4096, and Math.imul keeps the products to 32 bits. The
  // seed counts from 1 so that place 0, 0 with seed 0 does not start from zero, which the mixing
  // below would leave at zero.
  let mixed =
    Math.imul((x * 4096) | 0, 0x27d4eb2d) ^ Math.imul((y * 4096) | 0, 0x165667b1) ^ Math.imul(seed + 1, 0x9e3779b1);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x85ebca6b);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35);
  // The shift makes the number unsigned, and dividing by 2 to the 32nd keeps the result below 1.
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
}

/**
 * Blends the hashes of the four whole-numbered corners around the place. Neighbouring cells share
 * corners, so there are no seams, and at a whole-numbered place the result is the hash itself.
 */
export function noise2(x: number, y: number, seed = 0): number {
  const column = Math.floor(x);
  const row = Math.floor(y);
  const across = x - column;
  const down = y - row;
  // Eased weights have no slope at the cell's edges, which hides the lattice that straight
  // blending would show.
  const u = across * across * (3 - 2 * across);
  const v = down * down * (3 - 2 * down);
  const above = lerp(hash2(column, row, seed), hash2(column + 1, row, seed), u);
  return lerp(above, lerp(hash2(column, row + 1, seed), hash2(column + 1, row + 1, seed), u), v);
}

/**
 * t is not held to 0 to 1; beyond that range the line simply goes on.
 */
export const lerp = (a: number, b: number, t: number): number => a + (b - a) * t;
/**
 * Never goes past the target, given a step of 0 or more: from 5 towards 4 by 3 gives max(4, 2),
 * which is 4.
 */
export const approach = (value: number, target: number, step: number): number =>
  value < target ? Math.min(target, value + step) : Math.max(target, value - step);

/**
 * Brings an angle into the turn from −π up to, but not including, π; π itself becomes −π. The
 * remainder keeps the sign of its left side, hence the added turn: −1.5π gives −0.5π, then 1.5π,
 * and in the end 0.5π.
 */
export function wrap(angle: number): number {
  const turned = (angle + Math.PI) % TAU;
  return (turned < 0 ? turned + TAU : turned) - Math.PI;
}

export function smooth(from: number, to: number, x: number): number {
  // Works downwards too, when from is above to. When both are equal the tiny divisor makes a
  // sudden step instead of a division by zero.
  const t = clamp((x - from) / (to - from || 1e-9), 0, 1);
  return t * t * (3 - 2 * t);
}

// ── The plane ──

export interface Nearest {
  d: number;
  t: number;
  x: number;
  z: number;
}

/**
 * Drops the point onto the line and holds t to the two ends. For (3, 4) and a segment from (0, 0)
 * to (10, 0), t is 30 / 100 = 0.3, the nearest place is (3, 0) and d is 4.
 */
export function segDist(px: number, pz: number, ax: number, az: number, bx: number, bz: number): Nearest {
  const dx = bx - ax;
  const dz = bz - az;
  // This is the squared length, which is what the projection has to be divided by. A segment
  // without length counts as its first end.
  const length = dx * dx + dz * dz;
  const t = length > 0 ? clamp(((px - ax) * dx + (pz - az) * dz) / length, 0, 1) : 0;
  const x = ax + dx * t;
  const z = az + dz * t;
  return { d: Math.hypot(px - x, pz - z), t, x, z };
}

/** The distance alone, for loops that ask it a million times. */
export function segGap(px: number, pz: number, ax: number, az: number, bx: number, bz: number): number {
  const dx = bx - ax;
  const dz = bz - az;
  const length = dx * dx + dz * dz;
  // The same projection as in segDist, written out without a result object or a helper call. A
  // change to one belongs in the other.
  let t = length > 0 ? ((px - ax) * dx + (pz - az) * dz) / length : 0;
  t = t < 0 ? 0 : t > 1 ? 1 : t;
  const x = px - ax - dx * t;
  const z = pz - az - dz * t;
  return Math.sqrt(x * x + z * z);
}

export function segIntersect(
  [ax, az]: Point,
  [bx, bz]: Point,
  [cx, cz]: Point,
  [dx, dz]: Point,
): { t: number; u: number; x: number; z: number } | null {
  const rx = bx - ax;
  const rz = bz - az;
  const sx = dx - cx;
  const sz = dz - cz;
  // The cross product of both directions is near 0 when they are parallel. Segments that lie on
  // top of each other therefore give null as well.
  const den = rx * sz - rz * sx;
  if (Math.abs(den) < 1e-9) return null;
  const t = ((cx - ax) * sz - (cz - az) * sx) / den;
  const u = ((cx - ax) * rz - (cz - az) * rx) / den;
  // t runs along the first segment and u along the second; touching at an end still counts.
  if (t < 0 || t > 1 || u < 0 || u > 1) return null;
  return { t, u, x: ax + rx * t, z: az + rz * t };
}

/**
 * Puts points at equal distances along the line, not straight across its bends. Needs at least one
 * point and a step above 0, or the inner loop would not end.
 */
export function resample(points: readonly Point[], step: number): Point[] {
  const out: Point[] = [[points[0]![0], points[0]![1]]];
  let carry = 0;
  for (let at = 1; at < points.length; at++) {
    const [ax, az] = points[at - 1]!;
    const [bx, bz] = points[at]!;
    const length = Math.hypot(bx - ax, bz - az);
    let s = step - carry;
    for (; s < length; s += step) out.push([ax + ((bx - ax) * s) / length, az + ((bz - az) * s) / length]);
    // What has been walked since the last point put down, so that the spacing runs on round a
    // corner. With step 2 and a first stretch of 3, a point lands at 2 and carry is 1, so the next
    // one comes 1 into the second stretch.
    carry = length - (s - step);
  }
  const end = points.at(-1)!;
  const last = out.at(-1)!;
  // The true end is always kept. If the last point is within 0.35 of a step it is moved there,
  // which avoids a tiny final stretch; a lone start is never moved, so at least two points come
  // back.
  if (out.length === 1 || Math.hypot(end[0] - last[0], end[1] - last[1]) > 0.35 * step) out.push([end[0], end[1]]);
  else out[out.length - 1] = [end[0], end[1]];
  return out;
}

export function inPoly(x: number, z: number, points: readonly Point[]): boolean {
  let isIn = false;
  for (let at = 0, before = points.length - 1; at < points.length; before = at++) {
    const [ax, az] = points[at]!;
    const [bx, bz] = points[before]!;
    // Counts the edges crossed on the way towards greater x; an odd count means inside. A corner
    // exactly at z belongs to one side only, so it is not counted twice, and level edges are
    // skipped, which keeps bz - az from being 0.
    if (az > z !== bz > z && x < ((bx - ax) * (z - az)) / (bz - az) + ax) isIn = !isIn;
  }
  return isIn;
}

/** A curve through all points; whatever else a point carries, as a width, is curved alike. */
export function catmull(points: readonly (readonly number[])[], steps: number, closed = false): number[][] {
  const count = points.length;
  // A closed curve takes its neighbours from round the other end; an open one repeats its end
  // points.
  const at = (index: number) => (closed ? points[(index + count) % count]! : points[clamp(index, 0, count - 1)]!);
  const out: number[][] = [];
  for (let span = 0; span < (closed ? count : count - 1); span++) {
    const [a, b, c, d] = [at(span - 1), at(span), at(span + 1), at(span + 2)];
    for (let step = 0; step < steps; step++) {
      // t starts at 0 on each span, so each given point is itself in the result. Being below 1, it
      // leaves the next point to the next span, and an open curve needs its last one added after
      // the loop. A closed one does not repeat its first.
      const t = step / steps;
      out.push(
        b.map((value, k) => {
          const [p, q, r] = [a[k]!, c[k]!, d[k]!];
          const cubic = -p + 3 * value - 3 * q + r;
          const square = 2 * p - 5 * value + 4 * q - r;
          return 0.5 * (2 * value + (q - p) * t + square * t * t + cubic * t * t * t);
        }),
      );
    }
  }
  if (!closed) out.push([...points[count - 1]!]);
  return out;
}

export interface Bounds {
  x0: number;
  z0: number;
  x1: number;
  z1: number;
}

export function polyBox(points: readonly Point[]): Bounds {
  // With no points the box stays inside out, and fillPoly then finds no rows.
  const box = { x0: Infinity, z0: Infinity, x1: -Infinity, z1: -Infinity };
  for (const [x, z] of points) {
    if (x < box.x0) box.x0 = x;
    if (x > box.x1) box.x1 = x;
    if (z < box.z0) box.z0 = z;
    if (z > box.z1) box.z1 = z;
  }
  return box;
}

/** Above 0 where the corners go round with x towards z. */
export function turnOf(points: readonly Point[]): number {
  let sum = 0;
  for (let at = 0, before = points.length - 1; at < points.length; before = at++)
    sum += points[before]![0] * points[at]![1] - points[at]![0] * points[before]![1];
  // Each cross product is twice the area of a triangle with the origin.
  return sum / 2;
}
export const polyArea = (points: readonly Point[]): number => Math.abs(turnOf(points));

/**
 * Measures to the outline, so a place inside gets a positive distance too; inPoly tells the sides
 * apart.
 */
export function polyEdgeDist(x: number, z: number, points: readonly Point[]): number {
  let best = Infinity;
  for (let at = 0, before = points.length - 1; at < points.length; before = at++)
    best = Math.min(best, segGap(x, z, points[before]![0], points[before]![1], points[at]![0], points[at]![1]));
  return best;
}

export interface Raster {
  width: number;
  height: number;
  /** The middle of the first cell. */
  x: number;
  z: number;
  cell: number;
}

/** Calls with each cell whose middle lies in the polygon, row by row. */
export function fillPoly(
  { width, height, x, z, cell }: Raster,
  points: readonly Point[],
  use: (index: number) => void,
): void {
  const box = polyBox(points);
  const first = Math.max(0, Math.ceil((box.z0 - z) / cell));
  const last = Math.min(height - 1, Math.floor((box.z1 - z) / cell));
  const crossings: number[] = [];
  for (let row = first; row <= last; row++) {
    const here = z + row * cell;
    crossings.length = 0;
    for (let at = 0, before = points.length - 1; at < points.length; before = at++) {
      const [ax, az] = points[at]!;
      const [bx, bz] = points[before]!;
      // The same half-open test as in inPoly, so crossings come in pairs.
      if (az > here !== bz > here) crossings.push(ax + ((bx - ax) * (here - az)) / (bz - az));
    }
    crossings.sort((one, other) => one - other);
    for (let at = 0; at + 1 < crossings.length; at += 2) {
      const from = Math.max(0, Math.ceil((crossings[at]! - x) / cell));
      // A middle exactly on the left crossing is in and one on the right is out, so two shapes
      // that share an edge do not both claim it. Crossings at 1 and 3 with cells of 1 from 0 fill
      // columns 1 and 2.
      const to = Math.min(width - 1, Math.ceil((crossings[at + 1]! - x) / cell) - 1);
      for (let column = from; column <= to; column++) use(row * width + column);
    }
  }
}

/** Finds what lies near a place: everything is filed in each cell that its box touches. */
export class Grid<Thing extends object> {
  readonly cell: number;
  readonly map = new Map<number, Thing[]>();
  private stamps = 0;

  constructor(cell: number) {
    this.cell = cell;
  }

  key(ix: number, iz: number): number {
    // Two cell numbers in one; each must lie from −32768 to 32767, or it would run into the key of
    // another cell.
    return (ix + 32768) * 65536 + iz + 32768;
  }

  stamp(): number {
    return ++this.stamps;
  }

  add(thing: Thing, x0: number, z0: number, x1: number, z1: number): void {
    const { cell, map } = this;
    for (let ix = Math.floor(x0 / cell); ix <= Math.floor(x1 / cell); ix++) {
      for (let iz = Math.floor(z0 / cell); iz <= Math.floor(z1 / cell); iz++) {
        const key = this.key(ix, iz);
        const list = map.get(key);
        if (list) list.push(thing);
        else map.set(key, [thing]);
      }
    }
  }

  /**
   * Returns what is filed in the cells under the box, which may still lie outside the box itself.
   * Passing the same out and stamp to several calls gathers them all without repeats.
   */
  query(x0: number, z0: number, x1: number, z1: number, out: Thing[] = [], stamp: number = this.stamp()): Thing[] {
    const { cell, map } = this;
    for (let ix = Math.floor(x0 / cell); ix <= Math.floor(x1 / cell); ix++) {
      for (let iz = Math.floor(z0 / cell); iz <= Math.floor(z1 / cell); iz++) {
        const list = map.get(this.key(ix, iz));
        if (!list) continue;
        for (const thing of list as (Thing & { stamp?: number })[]) {
          // A thing filed in several cells is met several times; the mark lets it through once
          // without a set. The count belongs to this grid, so the marks mean nothing to another.
          if (thing.stamp === stamp) continue;
          thing.stamp = stamp;
          out.push(thing);
        }
      }
    }
    return out;
  }

  /**
   * Hands out the grid's own list, not a copy, and one shared empty list where nothing is filed.
   */
  at(x: number, z: number): readonly Thing[] {
    return this.map.get(this.key(Math.floor(x / this.cell), Math.floor(z / this.cell))) ?? nothing;
  }
}
const nothing: never[] = [];

// ── What is shown ──

export const hexRgb = (text: string): [number, number, number] => {
  // Needs a leading sign and six digits: #ff8000 gives 1, 128 / 255 and 0.
  const value = Number.parseInt(text.slice(1), 16);
  return [(value >> 16) / 255, ((value >> 8) & 255) / 255, (value & 255) / 255];
};

/** 12345 as 12 345. */
export const fmtCR = (amount: number): string => String(Math.round(amount)).replace(/\B(?=(\d{3})+$)/g, '\u00a0');
