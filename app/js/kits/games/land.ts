import { clouds } from '#lib/noise.ts';
import { clamp, mix, smooth } from '#lib/numbers.ts';
import { noGround } from './box-world.ts';

type Point = readonly [x: number, z: number];
interface Rectangle {
  x0: number;
  z0: number;
  x1: number;
  z1: number;
}

export interface Road {
  pts: readonly Point[];
  /** The full width. */
  w: number;
}

/** What shapes the ground of a level, applied in this order. */
export interface LandShape {
  seed: number;
  /** Height and width of its natural waves. */
  amp: number;
  scale: number;
  base: number;
  hills: readonly { x: number; z: number; r: number; h: number }[];
  /** Embankments and walls of earth; `w` is the width of their top. */
  ridges: readonly (Road & { h: number; slope?: number })[];
  ravines: readonly (Road & { d: number; slope?: number })[];
  /** Levelled sites; without `y` at the height of their middle. `edge` metres lead down to them. */
  flats: readonly (Rectangle & { y?: number; edge?: number })[];
  roads: readonly Road[];
  /** Places without ground, for tunnels and cellars. */
  holes: readonly Rectangle[];
  /** Beyond the bounds the ground rises by so much within `reach` metres, so that nobody sees the end of the world. */
  rim?: { h: number; reach: number };
}

export const plainLand: LandShape = {
  seed: 1,
  amp: 3,
  scale: 70,
  base: 0,
  hills: [],
  ridges: [],
  ravines: [],
  flats: [],
  roads: [],
  holes: [],
};

/** The distance to a line of points, and how far along it the nearest point lies. */
export function lineDist(x: number, z: number, pts: readonly Point[]): { d: number; x: number; z: number; s: number } {
  // Asked a million times while a level is built: plain variables leave no litter.
  let nearX = x;
  let nearZ = z;
  let s = 0;
  let length = 0;
  let least = Number.POSITIVE_INFINITY;
  const last = pts.length - 1;
  if (last < 0) return { d: least, x, z, s };
  for (let at = 0; at < Math.max(1, last); at++) {
    const from = pts[at]!;
    const to = pts[Math.min(at + 1, last)]!;
    const dx = to[0] - from[0];
    const dz = to[1] - from[1];
    const square = dx * dx + dz * dz;
    const share = square ? clamp(((x - from[0]) * dx + (z - from[1]) * dz) / square) : 0;
    const px = from[0] + dx * share;
    const pz = from[1] + dz * share;
    const away = (x - px) * (x - px) + (z - pz) * (z - pz);
    const long = Math.sqrt(square);
    if (away < least) {
      least = away;
      nearX = px;
      nearZ = pz;
      s = length + long * share;
    }
    length += long;
  }
  return { d: Math.hypot(x - nearX, z - nearZ), x: nearX, z: nearZ, s };
}

/** Most of the land lies far from a road: the rectangle around it says so at once. */
const framed = <Line extends Road>(lines: readonly Line[]): (Line & Rectangle)[] =>
  lines.map((line) => {
    const [xs, zs] = [line.pts.map(([x]) => x), line.pts.map(([, z]) => z)];
    return { ...line, x0: Math.min(...xs), z0: Math.min(...zs), x1: Math.max(...xs), z1: Math.max(...zs) };
  });

const isWithin = ({ x0, z0, x1, z1 }: Rectangle, x: number, z: number, reach: number): boolean =>
  x > x0 - reach && x < x1 + reach && z > z0 - reach && z < z1 + reach;

const distanceTo = ({ x0, z0, x1, z1 }: Rectangle, x: number, z: number): number =>
  Math.hypot(Math.max(x0 - x, 0, x - x1), Math.max(z0 - z, 0, z - z1));

/**
 * The height of the ground. It is reckoned once for each metre of the bounds and is even between these points, so that
 * what is drawn and what is walked on are the same.
 */
export class Land {
  readonly shape: LandShape;
  readonly bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  private readonly columns: number;
  private readonly rows: number;
  private readonly heights: Float32Array;
  private readonly roads: readonly (Road & Rectangle)[];
  private readonly ridges: readonly (LandShape['ridges'][number] & Rectangle)[];
  private readonly ravines: readonly (LandShape['ravines'][number] & Rectangle)[];

  constructor(bounds: readonly [number, number, number, number], shape: Partial<LandShape> = {}) {
    this.bounds = bounds;
    this.shape = { ...plainLand, ...shape };
    this.roads = framed(this.shape.roads);
    this.ridges = framed(this.shape.ridges);
    this.ravines = framed(this.shape.ravines);
    const [x0, z0, x1, z1] = bounds;
    this.columns = x1 - x0 + 1;
    this.rows = z1 - z0 + 1;
    const flats = this.shape.flats.map((flat) => ({
      ...flat,
      y: flat.y ?? this.rough((flat.x0 + flat.x1) / 2, (flat.z0 + flat.z1) / 2),
    }));
    this.shape.flats = flats;
    this.heights = new Float32Array(this.columns * this.rows);
    for (let row = 0; row < this.rows; row++) {
      for (let column = 0; column < this.columns; column++) {
        this.heights[row * this.columns + column] = this.shaped(x0 + column, z0 + row);
      }
    }
  }

  private rough(x: number, z: number): number {
    const { seed, amp, scale, base, hills } = this.shape;
    let y = base + (clouds(x / scale, z / scale, seed, { count: 4 }) * 2 - 1) * amp;
    for (const hill of hills) y += hill.h * smooth(hill.r, 0, Math.hypot(x - hill.x, z - hill.z));
    for (const ridge of this.ridges) {
      const { pts, w, h, slope = 1.5 } = ridge;
      const reach = w / 2 + Math.abs(h) * slope;
      if (isWithin(ridge, x, z, reach)) y += h * smooth(reach, w / 2, lineDist(x, z, pts).d);
    }
    for (const ravine of this.ravines) {
      const { pts, w, d, slope = 1 } = ravine;
      const reach = w / 2 + d * slope;
      if (isWithin(ravine, x, z, reach)) y -= d * smooth(reach, w / 2, lineDist(x, z, pts).d);
    }
    return y;
  }

  private shaped(x: number, z: number): number {
    let y = this.rough(x, z);
    for (const road of this.roads) {
      const { pts, w } = road;
      if (!isWithin(road, x, z, w / 2 + 5)) continue;
      const near = lineDist(x, z, pts);
      const share = smooth(w / 2 + 5, w / 2 + 0.5, near.d);
      if (share > 0) y = mix(y, this.rough(near.x, near.z) - 0.08, share);
    }
    for (const flat of this.shape.flats) {
      const { edge = 6 } = flat;
      if (isWithin(flat, x, z, edge)) y = mix(y, flat.y!, smooth(edge, 0, distanceTo(flat, x, z)));
    }
    const { rim } = this.shape;
    if (rim) {
      const [x0, z0, x1, z1] = this.bounds;
      y += rim.h * smooth(0, rim.reach, distanceTo({ x0, z0, x1, z1 }, x, z));
    }
    return y;
  }

  isHole(x: number, z: number): boolean {
    return this.shape.holes.some(({ x0, z0, x1, z1 }) => x > x0 && x < x1 && z > z0 && z < z1);
  }

  /** `noGround` in holes. */
  readonly height = (x: number, z: number): number => (this.isHole(x, z) ? noGround : this.surface(x, z));

  /** As if there were no holes. */
  surface(x: number, z: number): number {
    const [fx, fz] = [x - this.bounds[0], z - this.bounds[1]];
    if (fx < 0 || fz < 0 || fx > this.columns - 1 || fz > this.rows - 1) return this.shaped(x, z);
    const column = Math.min(this.columns - 2, Math.floor(fx));
    const row = Math.min(this.rows - 2, Math.floor(fz));
    const at = row * this.columns + column;
    const { heights, columns } = this;
    const [u, v] = [fx - column, fz - row];
    return mix(mix(heights[at]!, heights[at + 1]!, u), mix(heights[at + columns]!, heights[at + columns + 1]!, u), v);
  }

  /** Which way the ground looks. */
  normal(x: number, z: number): [x: number, y: number, z: number] {
    const dx = (this.surface(x - 0.5, z) - this.surface(x + 0.5, z)) / 1;
    const dz = (this.surface(x, z - 0.5) - this.surface(x, z + 0.5)) / 1;
    const length = Math.hypot(dx, 1, dz);
    return [dx / length, 1 / length, dz / length];
  }

  /** How much bare earth shows, from 0 to 1: in patches, on slopes and beside roads. */
  dirt(x: number, z: number, up = this.normal(x, z)[1]): number {
    const patches = clamp(clouds(x / 28, z / 28, 31, { count: 3 }) * 1.8 - 0.55);
    let share = Math.max(patches, clamp((0.92 - up) * 5));
    for (const road of this.roads) {
      const { pts, w } = road;
      if (!isWithin(road, x, z, w / 2 + 2.5)) continue;
      const away = lineDist(x, z, pts).d - w / 2;
      if (away < 2.5) share = Math.max(share, Math.min(1, 1 - away / 2.5));
    }
    return share;
  }

  /** Grass and earth, mixed and unevenly bright. */
  colour(x: number, z: number, { grass, dirt, bright = 1.7, uneven = 0.3 }: GroundColours): [number, number, number] {
    const share = this.dirt(x, z);
    const light = (1 - uneven / 2 + uneven * clouds(x / 6, z / 6, 9, { count: 2 })) * bright;
    return [0, 1, 2].map((at) => mix(grass[at]!, dirt[at]!, share) * light) as [number, number, number];
  }
}

export interface GroundColours {
  grass: readonly [number, number, number];
  dirt: readonly [number, number, number];
  bright?: number;
  uneven?: number;
}
