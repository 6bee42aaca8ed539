import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';

type Height = (x: number, z: number) => number;
const shaded = (colour: number, k: number): number[] => {
  const [r, g, b] = readColour(colour);
  return [r * k, g * k, b * k, 0];
};

export function fieldGround(
  b: Builder,
  x0: number,
  x1: number,
  z0: number,
  z1: number,
  n: number,
  hf: Height,
  col: number,
): void {
  const g = rand(611);
  const at = (i: number, j: number): V => {
    const [x, z] = [x0 + ((x1 - x0) * i) / n, z0 + ((z1 - z0) * j) / n];
    return [x, hf(x, z), z];
  };
  const uv = ([x, , z]: V) => [x * 0.12, z * 0.12];
  for (let j = 0; j < n; j++)
    for (let i = 0; i < n; i++) {
      const corners = [at(i, j + 1), at(i + 1, j + 1), at(i + 1, j), at(i, j)] as const;
      const colour = shaded(col, 0.9 + 0.18 * g());
      b.quad(...corners, colour, corners.map(uv));
    }
}

export function mountains(b: Builder, R: number, n: number, seed: number, col: number, h0: number, h1: number): void {
  const g = rand(seed);
  const points = Array.from({ length: n + 1 }, (_, i): V => {
    const angle = (2 * Math.PI * i) / n;
    return [R * Math.sin(angle), h0 + (h1 - h0) * g(), R * Math.cos(angle)];
  });
  for (let i = 0; i < n; i++) {
    const [a, c] = [points[i]!, points[i + 1]!];
    const middle = V3.lerp(a, c, 0.5);
    const normal = V3.norm([-middle[0], 0, -middle[2]]);
    const low = ([x, , z]: V): V => [x, -5, z];
    b.quad(low(a), low(c), c, a, col, null, [normal, normal, normal, normal]);
  }
}

export function sky(b: Builder): void {
  b.grid(32, 12, (u, v) => {
    const [az, el] = [2 * Math.PI * u, -0.15 + (Math.PI / 2 + 0.15) * v];
    const n: V = [-Math.sin(az) * Math.cos(el), Math.sin(el), Math.cos(az) * Math.cos(el)];
    // The painted horizon is the lower edge of its picture, and that is v = 0 there as here.
    return b.vertex(V3.mul(n, 280), V3.mul(n, -1), [1, 1, 1, 1], 2 * u, v);
  });
}

export function cliffWall(b: Builder, pts: readonly (readonly [x: number, z: number])[], h: number, col: number): void {
  const g = rand(621);
  for (let i = 1; i < pts.length; i++) {
    const [[ax, az], [cx, cz]] = [pts[i - 1]!, pts[i]!];
    for (let j = 0; j < 4; j++) {
      const [j0, j1] = [0.6 * (g() - 0.5), 0.6 * (g() - 0.5)];
      const [low, high, back] = [(j * h) / 4, ((j + 1) * h) / 4, 0.3 * (j + 1)];
      const colour = shaded(col, 0.8 + 0.3 * g());
      const corners: readonly V[] = [
        [ax + j0, low, az],
        [cx + j1, low, cz],
        [cx + 0.5 * j1 - back, high, cz],
        [ax + 0.5 * j0 - back, high, az],
      ];
      const uvs = corners.map(([, y, z]) => [z * 0.3, y * 0.3]);
      b.quad(corners[0]!, corners[1]!, corners[2]!, corners[3]!, colour, uvs);
    }
    // Rock behind the slabs, or one sees the sky between them.
    const behind: readonly V[] = [
      [ax - 0.35, 0, az],
      [cx - 0.35, 0, cz],
      [cx - 1.65, h, cz],
      [ax - 1.65, h, az],
    ];
    b.quad(
      behind[0]!,
      behind[1]!,
      behind[2]!,
      behind[3]!,
      shaded(col, 0.62),
      behind.map(([, y, z]) => [z * 0.3, y * 0.3]),
    );
  }
}

export function tunnel(b: Builder): void {
  b.at(0, 1.4, 0, () => b.box(3.2, 2.8, 0.4, 0x3a3634));
  b.at(0, 1.25, 0.05, () => b.box(2.4, 2.5, 0.42, 0x0c0a0a));
  b.at(0, 2.62, 0.21, () => b.box(2.6, 0.18, 0.06, 0x8a2a24));
  for (const side of [-1, 1]) b.at(1.25 * side, 1.3, 0.21, () => b.box(0.12, 2.6, 0.06, 0x8a2a24));
  b.at(0, 1.4, -0.4, () => b.box(2.3, 2.4, 0.1, [0.416, 0.102, 0.078, 0.6]));
}

export function hangar(b: Builder): void {
  const wall = 0x7a6c5e;
  b.at(0, 3, -9, () => b.box(14, 6, 0.3, wall));
  for (const side of [-1, 1]) b.at(7 * side, 3, 0, () => b.box(0.3, 6, 18, wall));
  const beam = (points: V[], radius: number, sides: number) =>
    K.tube(
      b,
      points,
      points.map(() => radius),
      sides,
      0x3a3430,
    );
  for (let i = 0; i < 6; i++) {
    const z = -7.5 + 3 * i;
    const ends: [V, V] = [
      [-7, 6, z],
      [7, 6, z],
    ];
    beam([ends[0], [0, 7.6, z], ends[1]], 0.08, 6);
    beam(ends, 0.06, 6);
    for (let k = 1; k <= 5; k++) {
      const x = -7 + (14 * k) / 6;
      beam(
        [
          [x, 6, z],
          [x, 6 + 1.6 * (1 - Math.abs(x) / 7), z],
        ],
        0.04,
        4,
      );
    }
  }
  for (const side of [-1, 1])
    for (let i = 0; i < 4; i++)
      b.at(6.84 * side, 4.2, -6 + 4 * i, () => b.box(0.06, 1.2, 1.6, [0.91, 0.878, 0.784, 0.85]));
}

export interface Rock {
  x: number;
  z: number;
  s: number;
  rot: number;
  kind: number;
  slab: boolean;
}
export function rockField(seed: number, keep: (x: number, z: number) => boolean): Rock[] {
  const g = rand(seed);
  return Array.from({ length: 70 }, () => ({
    x: 70 * (g() - 0.5),
    z: 70 * (g() - 0.5),
    s: 0.3 + 1.6 * g(),
    rot: 2 * Math.PI * g(),
    kind: Math.floor(4 * g()),
    slab: g() < 0.25,
  })).filter(({ x, z }) => keep(x, z));
}

/** A corner of crates under an awning: there one can be very quiet. */
export function shelter(b: Builder): void {
  const crate = (x: number, z: number, w: number, h: number, yaw: number) => {
    b.push(M4.translate(x, 0, z), M4.rotY(yaw));
    b.box(w, h, w, 0x8a6a44, { base: true });
    for (const y of [0.06, h / 2, h - 0.06]) b.at(0, y, 0, () => b.box(w + 0.03, 0.07, w + 0.03, 0x6a4c2c));
    b.pop();
  };
  crate(-1.5, 0.35, 0.9, 0.9, 0.2);
  crate(-1.45, 0.35, 0.7, 1.5, 0.05);
  crate(1.65, 0.2, 0.95, 0.95, -0.15);
  // What holds the awning.
  for (const x of [-2.5, 2.5]) b.at(x, 0, 0.64, () => b.box(0.07, 2.32, 0.07, 0x5a3c26, { base: true }));
}
