// Skulls and strands of hair of people who are drawn rather than filmed. Their faces stand in drawn-face.ts.
import { lerp } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

type Point = readonly number[];

/** Yaw 0 is the face, positive to the figure's left; pitch is positive upwards. */
export function headPoint(R: number, yaw: number, pitch: number): V {
  const front = clamp(Math.cos(yaw));
  const back = clamp(-Math.cos(yaw));
  // The jaw starts below pitch −0.2 and is complete at −1.35, where (1.35 − 0.2) / 1.15 = 1. The
  // cubic in the next line has no slope at either end, so the narrowing leaves no crease where it
  // begins.
  const s = clamp((-pitch - 0.2) / 1.15);
  const jaw = s * s * (3 - 2 * s);
  const sx = R * (0.94 - 0.5 * jaw * (0.45 + 0.55 * front));
  const sy = R * (0.95 + 0.16 * jaw * front);
  const sz = R * (0.9 + 0.06 * front * (1 - jaw) - 0.16 * (1 - front) * jaw + 0.05 * back * (1 - jaw));
  return [Math.sin(yaw) * Math.cos(pitch) * sx, Math.sin(pitch) * sy, Math.cos(yaw) * Math.cos(pitch) * sz];
}
export const hp = (R: number, yaw: number, pitch: number, sc = 1): V => V3.mul(headPoint(R, yaw, pitch), sc);

export function headGrid(
  b: Builder,
  R: number,
  yaw0: number,
  yaw1: number,
  pitch0: number,
  pitch1: number,
  nu: number,
  nv: number,
  colour: Colour,
  sc = 1,
  uv = false,
): void {
  const P = (u: number, v: number) => hp(R, lerp(yaw0, yaw1, u / nu), lerp(pitch0, pitch1, v / nv), sc);
  const paint = uv ? [1, 1, 1, 0] : readColour(colour);
  b.grid(nu, nv, (gu, gv) => {
    const [u, v] = [gu * nu, gv * nv];
    const point = P(u, v);
    // The normal comes from central differences of a hundredth of a cell to both sides. At pitch
    // ±90° all yaws meet in one point and the cross product vanishes, so the direction from the
    // centre steps in. The normals face outwards while yaw and pitch both rise along the grid.
    const cross = V3.cross(V3.sub(P(u + 0.01, v), P(u - 0.01, v)), V3.sub(P(u, v + 0.01), P(u, v - 0.01)));
    return b.vertex(point, V3.len(cross) < 1e-9 ? V3.norm(point) : V3.norm(cross), paint, gu, gv);
  });
}

/**
 * A Catmull-Rom curve through each of the points, with `per` steps a section; a missing neighbour
 * at an end is replaced by the end point itself. Sections leave out their last place, hence the
 * final point is added at the end: 4 points at 4 steps give 3 × 4 + 1 = 13.
 */
export function spline(points: readonly Point[], per: number): V[] {
  if (points.length === 2) return Array.from({ length: per + 1 }, (_, k) => V3.lerp(points[0]!, points[1]!, k / per));
  const list: V[] = [];
  for (let i = 0; i < points.length - 1; i++) {
    const [p1, p2] = [points[i]!, points[i + 1]!];
    const [p0, p3] = [points[i - 1] ?? p1, points[i + 2] ?? p2];
    for (let k = 0; k < per; k++) {
      const s = k / per;
      list.push(
        [0, 1, 2].map((at) => {
          const [a, b, c, d] = [p0[at]!, p1[at]!, p2[at]!, p3[at]!];
          return 0.5 * (2 * b + (c - a) * s + (2 * a - 5 * b + 4 * c - d) * s * s + (3 * b - a - 3 * c + d) * s ** 3);
        }) as V,
      );
    }
  }
  return [...list, points.at(-1) as V];
}

export interface LockLook {
  tip?: Colour;
  taper?: number;
  rootW?: number;
  swell?: number;
  blunt?: boolean;
  center?: Point;
  out?: (point: V) => Point;
}
/** A flattened tube along some points, its broad side to `out`. */
export function lock(
  b: Builder,
  points: readonly Point[],
  width: number,
  thick: number,
  colour: Colour,
  { tip = colour, taper = 1, rootW = 1, swell = 0, blunt = false, center = [0, 0, 0], out }: LockLook = {},
): void {
  const way = spline(points, 4);
  const last = way.length - 1;
  const [from, to] = [readColour(colour), readColour(tip)];
  b.grid(8, last, (u, v) => {
    const at = Math.round(v * last);
    const point = way[at]!;
    const along = V3.norm(V3.sub(way[Math.min(last, at + 1)]!, way[Math.max(0, at - 1)]!));
    const outwards = out ? out(point) : V3.sub(point, center);
    // `outwards` must not run parallel to the strand, or this cross product has no direction and
    // the cross-section collapses.
    const across = V3.norm(V3.cross(along, outwards));
    const up = V3.norm(V3.cross(across, along));
    // A pointed tip keeps 0.02 of the width, a blunt one 0.8. A higher `taper` holds the width
    // longer: half-way down, 1 leaves 0.51 and 2 leaves 0.755.
    const narrow = blunt ? 1 - 0.2 * v : Math.max(0.02, 1 - v ** taper * 0.98);
    // `rootW` acts on the first third alone, since 1 − 3v reaches 0 there, while `swell` is
    // greatest half-way and nil at both ends.
    const half =
      (width / 2) * narrow * (1 + (rootW - 1) * Math.max(0, 1 - 3 * v)) * (1 + swell * Math.sin(Math.PI * v));
    const angle = u * 2 * Math.PI;
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    const high = thick * 0.5 * (0.4 + 0.6 * narrow);
    const place = V3.add(point, V3.add(V3.mul(across, c * half), V3.mul(up, s * high)));
    const normal = V3.add(V3.mul(across, c * 0.7), V3.mul(up, s));
    const paint = from.map((part, channel) => lerp(part, to[channel]!, v ** 2));
    return b.vertex(place, normal, paint, u, v);
  });
}
