/*
 * Generates the landscape as meshes: a canyon with a road, flat ground with flowers, distant
 * ground and a sky dome. Heights and road positions are pure functions of place, so separately
 * built pieces agree where they meet. The mesh functions sample those and append the result to the
 * builder they are given.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand233280 } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

const { sin, cos, PI, abs, floor, atan2 } = Math;
/**
 * Uses floor, so negative input also lands in 0 to 1: -0.25 gives 0.75.
 */
const frac = (value: number) => value - floor(value);

/** The canyon comes again after so many metres. */
export const PERIOD = 200 * PI;
/**
 * Half the width of the level floor; the walls begin beyond it.
 */
export const FLAT = 5.6;

export function canyonH(x: number, z: number): number {
  const side = x < 0 ? -1 : 1;
  // A whole number k of waves fits into PERIOD, so the height repeats without a seam. The phase of
  // 1.7 makes the right wall differ from the left.
  const w = (k: number, phase: number) => sin((2 * PI * k * z) / PERIOD + phase + (side > 0 ? 1.7 : 0));
  const ridge = 30 + 16 * w(1, 0.3) + 10 * w(3, 1.1) + 7 * w(5, 2) + 4 * w(11, 0.7);
  // 0 on the floor and 1 from 31.6 out; x = 18.6 gives 0.5. Every term below carries t, so the
  // floor stays at exactly 0.
  const t = clamp((abs(x) - FLAT) / 26);
  // 0.73 and 0.29 are chosen to close as well: over PERIOD they make 73 and 29 full turns. Other
  // factors here need the same check.
  const rough = 1.8 * sin(0.73 * z + 0.51 * abs(x)) * sin(0.29 * z - 0.83 * abs(x)) * t;
  return ridge * t ** (1.15 + 0.35 * w(2, 0.5)) + rough + 2.5 * t * w(7, 0.2);
}
export function canyonColor(x: number, z: number, h: number): number[] {
  const side = x < 0 ? 1 : 2;
  const n = frac(sin(0.71 * x + 1.37 * z + 5.1 * side) * 43758.5453);
  // One value per 3.5 of height and 30 of depth, which gives the rock its layers.
  const strata = frac(sin(floor(h / 3.5) * 7.3 + 2.2 * side + floor(z / 30)) * 1234.5);
  // Grass below a height of 2.5, full rock from 11.5; 7 gives 0.5. The left wall gets three
  // quarters of that.
  const rock = clamp((h - 2.5) / 9) * (side === 1 ? 0.75 : 1);
  const grass = [0.44 + 0.1 * n, 0.47 + 0.08 * n, 0.25 + 0.05 * n];
  const dry = [0.64 + 0.06 * n, 0.57 + 0.05 * n, 0.4];
  const red = [0.58 + 0.14 * strata, 0.3 + 0.07 * strata, 0.2 + 0.04 * n];
  const dark = [0.34 + 0.06 * n, 0.2, 0.15];
  const low = V3.lerp(grass, dry, clamp(1.4 * n - 0.4));
  const high = V3.lerp(red, dark, strata > 0.78 ? 0.7 : n > 0.85 ? 0.5 : 0);
  return [...V3.lerp(low, high, rock * (0.7 + 0.3 * n)), 0];
}

/** A piece of the canyon between two depths: its floor and both walls. */
export function canyonPiece(b: Builder, z0: number, z1: number): void {
  // Closer together near the floor, where the shape is seen best, and with a column exactly on
  // each edge of the flat part so that the crease is not cut off.
  const columns = [
    -70,
    -52,
    -42,
    -34,
    -28,
    -23,
    -19,
    -15.5,
    -12.5,
    -10,
    -8,
    -FLAT,
    0,
    FLAT,
    8,
    10,
    12.5,
    15.5,
    19,
    23,
    28,
    34,
    42,
    52,
    70,
  ];
  const rows = Math.round((z1 - z0) / 5);
  const at = (x: number, z: number): V => [x, canyonH(x, z), z];
  b.grid(columns.length - 1, rows, (u, v) => {
    const x = columns[Math.round(u * (columns.length - 1))]!;
    const z = z1 + (z0 - z1) * v;
    const [px, py, pz] = at(x, z);
    // The slope comes from the height function 0.8 to either side and not from neighbouring
    // vertices, so shading matches across the joint of two pieces.
    const normal = [canyonH(x - 0.8, z) - canyonH(x + 0.8, z), 1.6, canyonH(x, z - 0.8) - canyonH(x, z + 0.8)];
    // Lowered by 0.04 to keep the ground beneath the road surface.
    return b.vertex([px, py - 0.04, pz], normal, canyonColor(x, z, py));
  });
}

/** A strip along z, `n` pieces long. */
export function quadsZ(
  b: Builder,
  x0: number,
  x1: number,
  z0: number,
  z1: number,
  y0: number,
  y1: number,
  colour: readonly number[],
  n: number,
  scale: number,
): void {
  const up = [0, 1, 0];
  for (let i = 0; i < n; i++) {
    const [from, to] = [z0 + ((z1 - z0) * i) / n, z0 + ((z1 - z0) * (i + 1)) / n];
    const corners = [
      [x0, y0, to],
      [x1, y1, to],
      [x1, y1, from],
      [x0, y0, from],
    ];
    // Taken from world position, so the texture runs on unbroken from piece to piece.
    const uvs = corners.map(([x, , z]) => [x! * scale, z! * scale]);
    b.quad(corners[0]!, corners[1]!, corners[2]!, corners[3]!, colour, uvs, [up, up, up, up]);
  }
}
export function groundTiles(b: Builder, half: number, step: number, y: number): void {
  // Rounded to whole cells: half 10 with step 3 gives 7 cells of about 2.86.
  const n = Math.round((2 * half) / step);
  b.grid(n, n, (u, v) => {
    const [x, z] = [-half + 2 * half * u, half - 2 * half * v];
    return b.vertex([x, y, z], [0, 1, 0], [1, 1, 1, 0], x / 4, z / 4);
  });
}
export function flowerClumps(b: Builder, seed: number, count = 900): void {
  // Seeded, so the field is the same each time. An extra draw inside the loop would shift every
  // later clump.
  const g = rand233280(seed);
  const normal = [0, 0.6, 1];
  for (let clump = 0; clump < count; clump++) {
    const [x, z] = [34 * (g() - 0.5), -9 + 28 * g()];
    const high = 0.18 + 0.22 * g();
    const half = 0.18 + 0.14 * g();
    const angle = PI * g();
    // Picks one of four columns of the texture: 0, 0.25, 0.5 or 0.75.
    const u = floor(4 * g()) / 4;
    // Two upright cards crossed at a right angle, so a clump has width from every side.
    for (const turn of [angle, angle + PI / 2]) {
      const [dx, dz] = [half * cos(turn), half * sin(turn)];
      b.quad(
        [x - dx, 0, z - dz],
        [x + dx, 0, z + dz],
        [x + dx, high, z + dz],
        [x - dx, high, z - dz],
        [1, 1, 1, 0],
        [
          [u, 0],
          [u + 0.25, 0],
          [u + 0.25, 1],
          [u, 1],
        ],
        [normal, normal, normal, normal],
      );
    }
  }
}
const rings = [120, 200, 320, 520, 850, 1400, 2400, 4000];
export function farGround(b: Builder, colour: readonly number[]): void {
  b.grid(32, rings.length - 1, (u, v) => {
    // Runs from the outermost ring inwards; nothing is drawn within 120.
    const [a, r] = [2 * PI * u, rings[rings.length - 1 - Math.round(v * (rings.length - 1))]!];
    return b.vertex([r * sin(a), -0.05, r * cos(a)], [0, 1, 0], colour);
  });
}
export const SKY_LOW = -0.12;
export function skyDome(b: Builder): void {
  b.grid(32, 10, (u, v) => {
    // Starts 0.12 radians below the horizon, about 359 units down at this radius, so no gap shows
    // above the ground's edge.
    const [a, e] = [2 * PI * u, SKY_LOW + (PI / 2 - SKY_LOW) * v];
    return b.vertex(
      [3000 * sin(a) * cos(e), 3000 * sin(e), 3000 * cos(a) * cos(e)],
      [0, -1, 0],
      [1, 1, 1, 1],
      u,
      (e - SKY_LOW) / (PI / 2 - SKY_LOW),
    );
  });
}

// ── The road ──

/** A place of the road through the canyon, so many metres from its start. */
export function road(s: number): V {
  const z = s - 290;
  // The road sways by at most 2.2, and with its half width of 3.1 it stays inside FLAT. Here s
  // advances along z, not along the curve.
  return [1.5 * sin(z / 47) + 0.7 * sin(z / 21), 0, z];
}
export function roadMatrix(s: number, aside = 0, lower = 0): Matrix {
  const [p, q] = [road(s), road(s + 2)];
  // Heading is taken from a point 2 further on. The shift aside comes after the turn, so it is
  // measured across the road.
  const heading = atan2(q[0] - p[0], q[2] - p[2]);
  return M4.chain(M4.translate(p[0], p[1] - lower, p[2]), M4.rotY(heading), M4.translate(aside, 0, 0));
}
export function roadMesh(b: Builder): void {
  const strip = (x0: number, x1: number, y: number, colour: readonly number[], isDashed = false) => {
    for (let s = -30; s < 620; s += 4) {
      if (isDashed && (s / 4) % 3 === 0) continue;
      // Neighbouring pieces use the same matrix at their common end and therefore join in bends.
      const [a, c] = [roadMatrix(s), roadMatrix(s + 4)];
      const up = [0, 1, 0];
      b.quad(
        M4.point(c, [x1, y, 0]),
        M4.point(c, [x0, y, 0]),
        M4.point(a, [x0, y, 0]),
        M4.point(a, [x1, y, 0]),
        colour,
        null,
        [up, up, up, up],
      );
    }
  };
  strip(-3.1, 3.1, 0.01, [0.36, 0.35, 0.36, 0]);
  // Markings lie 0.008 above the asphalt so that the two do not flicker.
  for (const x of [-2.85, 2.75]) strip(x, x + 0.1, 0.018, [0.86, 0.84, 0.78, 0]);
  strip(-0.07, 0.07, 0.018, [0.92, 0.78, 0.3, 0], true);
}
