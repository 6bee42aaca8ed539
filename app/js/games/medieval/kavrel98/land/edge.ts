/*
 * Builds the land and water beyond the square border, so that the country does not end at its
 * edge. stations() walks once around the border and gives each stop an outward direction; ringOf()
 * pushes those stops out by the row distances, sets them to height() and lets emit() turn them
 * into triangles. height() blends from the border's own height into land(), which knows the far
 * country only by formula. The ring has a coarse far grid and a fine near one that meet at 48
 * metres, so the last of NEAR_ROWS must equal the first of FAR_ROWS.
 */
import { clamp, mix, smooth } from '#lib/numbers.ts';
import { SIZE } from '../core.ts';
import type { Spot } from '../types.ts';
import { fbm, ridged } from './noise.ts';
import type { Terrain } from './terrain.ts';

/** Over so many metres the land at the border becomes the land beyond. */
export const FADE = 240;
export const RIVER_OUT = { half: 9, bed: -1.7, level: 0, len: 900 };
export const CORNER = 6;
export const FAR_ROWS = [48, 90, 150, 240, 380, 600, 950, 1500, 2300];
export const NEAR_ROWS = [0, 1.5, 4, 8, 14, 22, 34, 48];

export interface Station {
  b: Spot;
  n: Spot;
  corner?: boolean;
}

/**
 * Without a terrain the formula below stands in for the river's course. Past SIZE + 900 the
 * river's x is held at its last value.
 */
const riverAway = (T: Terrain | undefined, x: number, z: number) =>
  Math.abs(x - (T?.riverX ?? straight)(Math.min(z, SIZE + 900)));
const straight = (z: number) => 770 + 46 * Math.sin(z / 190 + 0.6) + 18 * Math.sin(z / 77);

/** The far land: mountains in the north, hills at the sides, a plain in the south. */
export function land(x: number, z: number): number {
  // Metres beyond each side, used below as weights. At 100 metres north and 300 west, the ridge
  // counts for a quarter and the hills for three quarters. Inside the land all four are zero, and
  // the tiny addend in the divisor keeps the result at 0 instead of NaN.
  const [n, s, w, e] = [Math.max(0, -z), Math.max(0, z - SIZE), Math.max(0, -x), Math.max(0, x - SIZE)];
  const hills = 55 + 60 * fbm(x / 350, z / 350, 3, 4) + 22 * fbm(x / 110, z / 110, 9, 3);
  const ridge = 200 + 230 * smooth(0, 1, n / 900) + 150 * ridged(x / 520, z / 380, 5) * smooth(0, 1, n / 260);
  let plain = 6 + 16 * fbm(x / 420, z / 420, 11, 3);
  if (s > 0) {
    const d = riverAway(undefined, x, z);
    // The valley floor climbs 0.12 a metre from the bank, and the plain rises out of it over the
    // next 150 metres.
    const floor = d < RIVER_OUT.half ? RIVER_OUT.bed : -0.1 + 0.12 * (d - RIVER_OUT.half);
    plain = floor + (Math.max(plain, floor) - floor) * smooth(0, 1, (d - RIVER_OUT.half) / 150);
  }
  return (ridge * n + plain * s + hills * (w + e)) / (n + s + w + e + 0.000001);
}

export function height(T: Terrain, x: number, z: number): number {
  // Inside the border the surface lies 0.3 below the drawn ground, so the two do not coincide.
  if (x >= 0 && z >= 0 && x <= SIZE && z <= SIZE) return T.meshHeightAt(x, z) - 0.3;
  const [bx, bz] = [clamp(x, 0, SIZE), clamp(z, 0, SIZE)];
  const o = Math.hypot(x - bx, z - bz);
  const e = T.meshHeightAt(Math.min(bx, SIZE - 0.01), Math.min(bz, SIZE - 0.01));
  let h = mix(e, land(x, z), smooth(0, 1, o / FADE));
  const d = riverAway(T, x, z);
  if (z > SIZE && d < 40) {
    const { half, bed } = RIVER_OUT;
    const cut = d < half ? bed : bed + 0.35 * (d - half);
    // The bed is only ever cut down, never raised. In midstream the cut is complete right at the
    // border, as 4 * 12 - 2 already exceeds 40; from 12 metres off the middle it starts 2 metres
    // out and is complete at 42.
    if (cut < h) h = mix(h, cut, smooth(0, 1, (o - 2 + 4 * Math.max(0, half + 3 - d)) / 40));
  }
  return h;
}

export function stations(spacing: number): Station[] {
  const k = Math.round(SIZE / spacing);
  const sides: readonly [Spot, Spot, Spot][] = [
    [
      [0, 0],
      [1, 0],
      [0, -1],
    ],
    [
      [SIZE, 0],
      [0, 1],
      [1, 0],
    ],
    [
      [SIZE, SIZE],
      [-1, 0],
      [0, 1],
    ],
    [
      [0, SIZE],
      [0, -1],
      [-1, 0],
    ],
  ];
  return sides.flatMap(([from, way, n]) => {
    const along = Array.from({ length: k }, (_, i): Station => {
      const s = (i * SIZE) / k;
      return { b: [from[0] + way[0] * s, from[1] + way[1] * s], n };
    });
    const end: Spot = [from[0] + way[0] * SIZE, from[1] + way[1] * SIZE];
    // Each side ends in a fan at its far corner: six directions from 0 to 75 degrees, the next
    // side's first station being the seventh at 90. All share the corner point, which is also the
    // side's missing last stop.
    const fan = Array.from({ length: CORNER }, (_, i): Station => {
      const angle = (i / CORNER) * (Math.PI / 2);
      const [c, s] = [Math.cos(angle), Math.sin(angle)];
      return { b: end, n: [n[0] * c - n[1] * s, n[0] * s + n[1] * c], corner: true };
    });
    return [...along, ...fan];
  });
}

/** Six numbers a vertex: position and normal. */
function emit(
  out: number[],
  grid: readonly (readonly [number, number, number])[],
  columns: number,
  rows: number,
): void {
  const vertex = (row: number, column: number) => grid[row * columns + (column % columns)]!;
  const normal = (row: number, column: number) => {
    // Adding columns before subtracting one keeps the remainder from going negative, so the ring
    // closes on itself.
    const [a, b] = [vertex(row, column + columns - 1), vertex(row, column + 1)];
    const [c, d] = [vertex(Math.max(0, row - 1), column), vertex(Math.min(rows - 1, row + 1), column)];
    const [ux, uy, uz, vx, vy, vz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2], d[0] - c[0], d[1] - c[1], d[2] - c[2]];
    const n = [vy * uz - vz * uy, vz * ux - vx * uz, vx * uy - vy * ux] as const;
    // Normals are turned to point up. In the near grid's first row a corner's fan is a single
    // point, so the cross product is zero there; dividing by 1 leaves a zero normal instead of
    // NaN.
    const by = (n[1] < 0 ? -1 : 1) / (Math.hypot(...n) || 1);
    return [n[0] * by, n[1] * by, n[2] * by];
  };
  for (let row = 0; row < rows - 1; row++)
    for (let column = 0; column < columns; column++)
      for (const [r, c] of [
        [0, 0],
        [1, 0],
        [0, 1],
        [0, 1],
        [1, 0],
        [1, 1],
      ] as const)
        out.push(...vertex(row + r, column + c), ...normal(row + r, column + c));
}

/**
 * Kept for as long as the terrain lives. Each call returns the same array, so it must not be
 * altered, and later changes to the ground do not reach it.
 */
const meshes = new WeakMap<Terrain, Float32Array<ArrayBuffer>>();
/** The ring around the land, the far part first. */
export function mesh(T: Terrain): Float32Array<ArrayBuffer> {
  let made = meshes.get(T);
  if (!made) meshes.set(T, (made = ringOf(T)));
  return made;
}

function ringOf(T: Terrain): Float32Array<ArrayBuffer> {
  const out: number[] = [];
  const grid = (list: readonly Station[], rows: readonly number[]) =>
    rows.flatMap((o) => list.map(({ b, n }): [number, number, number] => [b[0] + n[0] * o, 0, b[1] + n[1] * o]));
  const [far, near] = [stations(24), stations(3)];
  const farGrid = grid(far, FAR_ROWS);
  for (const point of farGrid) point[1] = height(T, point[0], point[2]);
  const nearGrid = grid(near, NEAR_ROWS);
  const last = (NEAR_ROWS.length - 1) * near.length;
  // Stations on one side, its corner included. The arithmetic below needs SIZE to be a multiple of
  // 24.
  const [nearSide, farSide] = [SIZE / 3 + CORNER, SIZE / 24 + CORNER];
  nearGrid.forEach((point, at) => {
    if (at < last) {
      // The first row lies on the border itself, under the drawn ground.
      point[1] =
        at < near.length
          ? height(T, clamp(point[0], 0.01, SIZE - 0.01), clamp(point[2], 0.01, SIZE - 0.01)) + 0.3
          : height(T, point[0], point[2]);
      return;
    }
    const [side, k] = [Math.floor((at - last) / nearSide), (at - last) % nearSide];
    const first = side * farSide;
    if (k >= SIZE / 3) {
      point[1] = farGrid[first + SIZE / 24 + k - SIZE / 3]![1];
      return;
    }
    // Eight fine steps span one coarse step, and the outermost fine row takes its heights from the
    // coarse edge, so no gap opens between the grids. For k = 10, low is 1 and the share 0.25.
    // Corner stations match one to one and were copied above.
    const low = Math.floor(k / 8);
    point[1] = mix(farGrid[first + low]![1], farGrid[first + low + 1]![1], k / 8 - low);
  });
  emit(out, farGrid, far.length, FAR_ROWS.length);
  emit(out, nearGrid, near.length, NEAR_ROWS.length);
  return new Float32Array(out);
}

/** Eleven numbers a vertex, as for the river inside. */
export function water(T: Terrain): Float32Array<ArrayBuffer> {
  const { half, level, bed, len } = RIVER_OUT;
  const out: number[] = [];
  // The strip starts 3 metres inside the land, so it overlaps the border.
  const rows = [SIZE - 3];
  for (let z = SIZE + 6; z <= SIZE + len; z += 6) rows.push(z);
  const vertex = (z: number, side: number) => {
    const x = T.riverX(z);
    const [dx, dz] = [T.riverX(z + 1) - x, 1];
    const by = 1 / Math.hypot(dx, dz);
    // Unit direction of the flow; the offset to either bank is taken at right angles to it, so the
    // strip keeps its width in bends.
    const [tx, tz] = [dx * by, dz * by];
    const off = side * (half + 1);
    out.push(
      x - tz * off,
      level,
      z + tx * off,
      T.river.length + z - SIZE,
      off,
      half,
      level - bed,
      0,
      0.6,
      0,
      Math.atan2(tx, -tz),
    );
  };
  for (let row = 1; row < rows.length; row++) {
    const [from, to] = [rows[row - 1]!, rows[row]!];
    for (const [z, side] of [
      [from, 1],
      [to, 1],
      [from, -1],
      [from, -1],
      [to, 1],
      [to, -1],
    ] as const)
      vertex(z, side);
  }
  return new Float32Array(out);
}
