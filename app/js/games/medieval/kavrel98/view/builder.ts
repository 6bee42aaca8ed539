/*
 * Builds meshes as one flat array of numbers, a run of nine per vertex. Lathed bodies, boxes,
 * ellipsoids and pyramids work out corners, normals and atlas coordinates and pass them to `tri`,
 * which appends them, so a shape returns nothing and leaves its triangles in the builder it was
 * given. To pose a part afterwards, a caller notes the array's length before appending it, and
 * `turnFrom` rewrites the vertices from there on. `slice` comes before `lathe`: it cuts a ring
 * profile down to the stretch that is to be covered.
 */
import type { Vector } from '#lib/vector.ts';
import { REGIONS, type Region, region } from './tex.ts';

/**
 * The index is written as a plain float into the ninth place of a vertex, so these numbers belong
 * to the data layout: whatever reads the slot must follow a change here.
 */
export const SLOT = {
  hair: 0,
  skin: 1,
  main: 2,
  accent: 3,
  metal: 4,
  leather: 5,
  wood: 6,
  dark: 7,
  cloth: 8,
  bandage: 9,
} as const;
export type Slot = keyof typeof SLOT;
/** Floats of a vertex: place, normal, atlas coordinate, colour slot. */
export const STRIDE = 9;

export interface MeshBuilder {
  a: number[];
}
export const builder = (): MeshBuilder => ({ a: [] });

/**
 * Height, radius along x, radius along z, and the shift of the centre in x and z. Without `rz` the
 * ring is round, so [1, 0.2] is a circle of radius 0.2 at height 1.
 */
export type Ring = readonly [y: number, rx: number, rz?: number, dx?: number, dz?: number];
export interface LatheOptions {
  /**
   * Closes the first ring of the list, as `cap1` closes the last; the order in the list counts,
   * not the height.
   */
  cap0?: boolean;
  cap1?: boolean;
  /**
   * Added to radii above 0 only, so that a ring of radius 0 stays a point and a tip stays closed.
   */
  grow?: number;
  /**
   * Asked with the middle of a wall's quad or of a cap's triangle, with `grow` already in it;
   * false leaves that piece out.
   */
  keep?(x: number, y: number, z: number): boolean;
}

export const R = (): Readonly<Record<string, Region>> => REGIONS;
export const cell = region;

type UV = readonly [number, number];

/**
 * Writes 3 + 3 + 2 + 1 = 9 numbers per corner, which is what `STRIDE` counts; the two must change
 * together.
 */
export function tri(b: MeshBuilder, p: readonly Vector[], n: readonly Vector[], uv: readonly UV[], slot: Slot): void {
  for (let at = 0; at < 3; at++) b.a.push(...p[at]!, ...n[at]!, ...uv[at]!, SLOT[slot]);
}

/**
 * Cut along the diagonal from corner 0 to corner 2, so the corners must be given in order round
 * the edge.
 */
function quad(b: MeshBuilder, p: readonly Vector[], n: readonly Vector[], uv: readonly UV[], slot: Slot): void {
  tri(b, [p[0]!, p[1]!, p[2]!], [n[0]!, n[1]!, n[2]!], [uv[0]!, uv[1]!, uv[2]!], slot);
  tri(b, [p[0]!, p[2]!, p[3]!], [n[0]!, n[2]!, n[3]!], [uv[0]!, uv[2]!, uv[3]!], slot);
}

const unit = (x: number, y: number, z: number): Vector => {
  // The fallback to 1 lets a vector of length 0 come back as zeros instead of NaN.
  const long = Math.hypot(x, y, z) || 1;
  return [x / long, y / long, z / long];
};

/** A surface of revolution around y. Its seam lies at the back, so that a face painted on it looks ahead. */
export function lathe(
  b: MeshBuilder,
  rings: readonly Ring[],
  sides: number,
  slot: Slot,
  where: string,
  { cap0 = false, cap1 = false, grow = 0, keep }: LatheOptions = {},
): void {
  const place = REGIONS[where]!;
  // Side 0 points to +z, and the seam with it; halfway round, at atlas share 0.5, the surface
  // faces -z.
  const angle = (side: number) => (2 * Math.PI * side) / sides;
  const at = ([y, rx, rz = rx, dx = 0, dz = 0]: Ring, side: number): Vector => {
    const a = angle(side);
    return [dx + (rx + (rx > 0 ? grow : 0)) * Math.sin(a), y, dz + (rz + (rz > 0 ? grow : 0)) * Math.cos(a)];
  };
  const normal = (ring: number, side: number): Vector => {
    // Inner rings take the slope between their two neighbours; the clamping makes the end rings
    // use themselves and their one neighbour.
    const [below, above] = [rings[Math.max(0, ring - 1)]!, rings[Math.min(rings.length - 1, ring + 1)]!];
    const rise = above[0] - below[0] || 1e-6;
    // Change of the mean radius per unit of height. A cone that goes from radius 1 at y 0 to
    // radius 0 at y 1 has slope -1, so its normal leans upwards by 45 degrees.
    const slope = (above[1] - below[1] + (above[2] ?? above[1]) - (below[2] ?? below[1])) / 2 / rise;
    const a = angle(side);
    return unit(Math.sin(a), -slope, Math.cos(a));
  };
  const span = rings.at(-1)![0] - rings[0]![0];
  // Runs by height from 1 at the first ring to 0 at the last: heights 0, 1 and 4 give 1, 0.75 and
  // 0. If both ends lie at one height, the ring's index is used, which avoids dividing by zero.
  const v = (ring: number) =>
    Math.abs(span) < 1e-6 ? ring / (rings.length - 1) : 1 - (rings[ring]![0] - rings[0]![0]) / span;
  const emit = (p: Vector[], n: Vector[], uv: UV[]) => {
    const middle = [0, 1, 2].map((axis) => (p[0]![axis]! + p[1]![axis]! + p[2]![axis]!) / 3);
    if (!keep || keep(middle[0]!, middle[1]!, middle[2]!)) tri(b, p, n, uv, slot);
  };
  for (let ring = 1; ring < rings.length; ring++) {
    for (let side = 0; side < sides; side++) {
      const corners = [
        [ring - 1, side],
        [ring - 1, side + 1],
        [ring, side + 1],
        [ring, side],
      ] as const;
      const p = corners.map(([r, s]) => at(rings[r]!, s));
      const n = corners.map(([r, s]) => normal(r, s));
      // `s` reaches `sides` and does not wrap to 0: with 8 sides the last quad spans 7/8 to 1,
      // where wrapping would squeeze the whole picture backwards into it.
      const uv = corners.map(([r, s]) => region(place, s / sides, v(r)));
      // Both halves stay or go: edges are straight, and have no teeth.
      const [mx, my, mz] = [0, 1, 2].map((axis) => p.reduce((sum, corner) => sum + corner[axis]!, 0) / 4);
      if (keep && !keep(mx!, my!, mz!)) continue;
      tri(b, [p[0]!, p[1]!, p[2]!], [n[0]!, n[1]!, n[2]!], [uv[0]!, uv[1]!, uv[2]!], slot);
      tri(b, [p[0]!, p[2]!, p[3]!], [n[0]!, n[2]!, n[3]!], [uv[0]!, uv[2]!, uv[3]!], slot);
    }
  }
  for (const [isClosed, ring, up] of [
    [cap0, rings[0]!, -1],
    [cap1, rings.at(-1)!, 1],
  ] as const) {
    if (!isClosed) continue;
    const n: Vector = [0, rings[0]![0] < rings.at(-1)![0] ? up : -up, 0];
    const centre: Vector = [ring[3] ?? 0, ring[0], ring[4] ?? 0];
    for (let side = 0; side < sides; side++) {
      // The cap shows a disc of radius 0.45 round the middle of the region, which keeps it clear
      // of the region's edges.
      const uv = (s: number): UV => region(place, 0.5 + 0.45 * Math.sin(angle(s)), 0.5 + 0.45 * Math.cos(angle(s)));
      emit([centre, at(ring, side), at(ring, side + 1)], [n, n, n], [region(place, 0.5, 0.5), uv(side), uv(side + 1)]);
    }
  }
}

/**
 * Per face: the way it looks, its up and its side. The three are at right angles, so adding up and
 * side, each times -1 or 1, to the first gives a corner of the unit cube.
 */
const faces = [
  [
    [1, 0, 0],
    [0, 1, 0],
    [0, 0, 1],
  ],
  [
    [-1, 0, 0],
    [0, 1, 0],
    [0, 0, -1],
  ],
  [
    [0, 1, 0],
    [0, 0, 1],
    [1, 0, 0],
  ],
  [
    [0, -1, 0],
    [0, 0, 1],
    [-1, 0, 0],
  ],
  [
    [0, 0, 1],
    [0, 1, 0],
    [-1, 0, 0],
  ],
  [
    [0, 0, -1],
    [0, 1, 0],
    [1, 0, 0],
  ],
] as const;

/**
 * Corners are scaled by the half sizes in the box's own frame and then turned by `axes`. The axes
 * must be of length 1 and at right angles, since the normals are turned by them and not normalised
 * again.
 */
function boxOn(
  b: MeshBuilder,
  centre: Vector,
  axes: readonly [Vector, Vector, Vector],
  half: Vector,
  slot: Slot,
  where: string,
): void {
  const place = REGIONS[where]!;
  const along = (v: Vector): Vector =>
    [0, 1, 2].map((axis) => axes[0][axis]! * v[0] + axes[1][axis]! * v[1] + axes[2][axis]! * v[2]) as unknown as Vector;
  for (const [n, up, side] of faces) {
    const corner = (s: number, u: number): Vector => {
      // With half sizes [1, 2, 3], the +x face at u 1 and s -1 gives the corner [1, 2, -3].
      const local = [0, 1, 2].map(
        (axis) => (n[axis]! + up[axis]! * u + side[axis]! * s) * half[axis]!,
      ) as unknown as Vector;
      const off = along(local);
      return [centre[0] + off[0], centre[1] + off[1], centre[2] + off[2]];
    };
    const normal = along(n);
    quad(
      b,
      [corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)],
      [normal, normal, normal, normal],
      [region(place, 0, 1), region(place, 1, 1), region(place, 1, 0), region(place, 0, 0)],
      slot,
    );
  }
}

export const box = (b: MeshBuilder, centre: Vector, half: Vector, slot: Slot, where: string): void =>
  boxOn(
    b,
    centre,
    [
      [1, 0, 0],
      [0, 1, 0],
      [0, 0, 1],
    ],
    half,
    slot,
    where,
  );

/** From one point to another, so thick along `up` and across. */
export function obox(
  b: MeshBuilder,
  from: Vector,
  to: Vector,
  up: Vector,
  a: number,
  across: number,
  slot: Slot,
  where: string,
): void {
  const axis = unit(to[0] - from[0], to[1] - from[1], to[2] - from[2]);
  const long = Math.hypot(to[0] - from[0], to[1] - from[1], to[2] - from[2]);
  const along = up[0] * axis[0] + up[1] * axis[1] + up[2] * axis[2];
  // Takes out of `up` what runs along the axis: axis [0, 1, 0] and up [1, 1, 0] leave [1, 0, 0].
  // `up` must not be parallel to the axis, or rise and side vanish and the box shrinks to a line.
  const rise = unit(up[0] - along * axis[0], up[1] - along * axis[1], up[2] - along * axis[2]);
  const side: Vector = [
    axis[1] * rise[2] - axis[2] * rise[1],
    axis[2] * rise[0] - axis[0] * rise[2],
    axis[0] * rise[1] - axis[1] * rise[0],
  ];
  // The length fits exactly between the two points, while `a` and `across` are half sizes: 0.05
  // makes the box 0.1 thick.
  boxOn(
    b,
    [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2, (from[2] + to[2]) / 2],
    [rise, axis, side],
    [a, long / 2, across],
    slot,
    where,
  );
}

export function ell(
  b: MeshBuilder,
  centre: Vector,
  radii: Vector,
  segments: number,
  bands: number,
  slot: Slot,
  where: string,
): void {
  const place = REGIONS[where]!;
  const at = (band: number, segment: number): [Vector, Vector, UV] => {
    const [e, a] = [(Math.PI * band) / bands, (2 * Math.PI * segment) / segments];
    // Direction on the unit sphere, from the top pole down. The surface normal divides it by the
    // radii, so that a flattened body is lit as flat; a radius must therefore not be 0.
    const n: Vector = [Math.sin(e) * Math.sin(a), Math.cos(e), Math.sin(e) * Math.cos(a)];
    return [
      [centre[0] + n[0] * radii[0], centre[1] + n[1] * radii[1], centre[2] + n[2] * radii[2]],
      unit(n[0] / radii[0], n[1] / radii[1], n[2] / radii[2]),
      region(place, segment / segments, band / bands),
    ];
  };
  for (let band = 0; band < bands; band++)
    for (let segment = 0; segment < segments; segment++) {
      const c = [at(band, segment), at(band + 1, segment), at(band + 1, segment + 1), at(band, segment + 1)];
      // At the poles one edge of the quad shrinks to a point, so the first and the last band give
      // one triangle per segment: 8 segments and 4 bands make 48 triangles.
      if (band > 0)
        tri(b, [c[0]![0], c[1]![0], c[3]![0]], [c[0]![1], c[1]![1], c[3]![1]], [c[0]![2], c[1]![2], c[3]![2]], slot);
      if (band < bands - 1)
        tri(b, [c[1]![0], c[2]![0], c[3]![0]], [c[1]![1], c[2]![1], c[3]![1]], [c[1]![2], c[2]![2], c[3]![2]], slot);
    }
}

/** The four sides of a pyramid; its base stays open. */
export function wedge(
  b: MeshBuilder,
  base: readonly [Vector, Vector, Vector, Vector],
  tip: Vector,
  slot: Slot,
  where: string,
): void {
  const place = REGIONS[where]!;
  const c = [0, 1, 2].map((axis) => base.reduce((sum, corner) => sum + corner[axis]!, 0) / 4) as unknown as Vector;
  const uv = [region(place, 0, 1), region(place, 1, 1), region(place, 0.5, 0)];
  for (let k = 0; k < 4; k++) {
    const [p, q] = [base[k]!, base[(k + 1) % 4]!];
    const [e, f] = [
      [q[0] - p[0], q[1] - p[1], q[2] - p[2]],
      [tip[0] - p[0], tip[1] - p[1], tip[2] - p[2]],
    ] as const;
    let n = unit(e[1]! * f[2]! - e[2]! * f[1]!, e[2]! * f[0]! - e[0]! * f[2]!, e[0]! * f[1]! - e[1]! * f[0]!);
    // Three times the way from the middle of the base to the middle of the face, measured along
    // the normal. A negative value means that the normal looks inwards, so the base may be listed
    // either way round.
    const out = [0, 1, 2].reduce((sum, axis) => sum + n[axis]! * (p[axis]! + q[axis]! + tip[axis]! - 3 * c[axis]!), 0);
    // What looks inwards is turned round, and so are its corners: the picture tells front from back by them.
    if (out < 0) n = [-n[0], -n[1], -n[2]];
    tri(b, out < 0 ? [q, p, tip] : [p, q, tip], [n, n, n], uv, slot);
  }
}

/** Moves everything that was appended since a place. */
export function turnFrom(b: MeshBuilder, start: number, map: (v: Vector) => Vector): void {
  for (let at = start; at < b.a.length; at += STRIDE)
    for (const off of [0, 3]) {
      const [x, y, z] = map([b.a[at + off]!, b.a[at + off + 1]!, b.a[at + off + 2]!]);
      [b.a[at + off], b.a[at + off + 1], b.a[at + off + 2]] = [x, y, z];
    }
}

/** The section of a ring profile between two heights, for what covers a part of a limb. */
export function slice(rings: readonly Ring[], a: number, b: number, grow = 0, scale = 1): Ring[] {
  type Whole = [number, number, number, number, number];
  const sorted = rings
    .map(([y, rx, rz = rx, dx = 0, dz = 0]): Whole => [y, rx, rz, dx, dz])
    .sort((one, other) => one[0] - other[0]);
  const [lo, hi] = [Math.min(a, b), Math.max(a, b)];
  // Blends the two rings around a height: radius 1 at y 0 and 3 at y 2 give 1.5 at y 0.5. Outside
  // the profile there is no such pair, and the section then ends at the profile's own last ring.
  const sample = (y: number): Whole | undefined => {
    const at = sorted.findIndex((ring, k) => k > 0 && sorted[k - 1]![0] <= y && ring[0] >= y);
    if (at < 1) return undefined;
    const [p, q] = [sorted[at - 1]!, sorted[at]!];
    const t = (y - p[0]) / (q[0] - p[0] || 1);
    return p.map((value, axis) => (axis === 0 ? y : value + (q[axis]! - value) * t)) as Whole;
  };
  // The small margin keeps a ring that lies right at a cut from coming in twice.
  const list = [sample(lo), ...sorted.filter(([y]) => y > lo + 1e-9 && y < hi - 1e-9), sample(hi)];
  // Scaled first and then widened: radius 0.1 with scale 1.2 and grow 0.01 becomes 0.13. Here a
  // radius of 0 grows too, unlike in `lathe`.
  return list
    .filter((ring) => ring !== undefined)
    .map(([y, rx, rz, dx, dz]): Ring => [y, rx * scale + grow, rz * scale + grow, dx, dz]);
}
