// The town, laid out by somebody who thought of one thing only: a wall like a plate's edge, a road with four ends to its
// left, a pond like a blade to its right.
import type { Batches } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { boxAt, grid, rgb } from './builders.ts';

const { sin, cos, PI } = Math;
/** So it lies before the first camera. */
const turn = -0.62;
const rim = 150;

/** Four walls under a gabled roof; the roof has its picture, the windows are lit. */
export function house(
  s: Batches,
  x: number,
  z: number,
  yaw: number,
  w: number,
  h: number,
  d: number,
  key: string,
  wall: number,
  y = 0,
): void {
  const [walls, roof] = [s.on(''), s.on(key)];
  const place = [M4.translate(x, y, z), M4.rotY(yaw)];
  walls.push(...place);
  walls.box(w, h, d, wall, { base: true });
  const top = h + w * 0.55;
  for (const end of [1, -1])
    walls.tri([-w / 2, h, (end * d) / 2], [w / 2, h, (end * d) / 2], [0, top, (end * d) / 2], wall);
  for (const end of [1, -1])
    for (const side of [-0.24, 0.24])
      boxAt(walls, [side * w, h * 0.6, end * d * 0.5], [w * 0.16, h * 0.26, 0.08], [1, 0.82, 0.42, 0.75]);
  walls.pop();
  roof.push(...place);
  const over = 0.08 * w;
  for (const side of [1, -1])
    roof.quad(
      [side * (w / 2 + over), h - over, -d / 2 - over],
      [side * (w / 2 + over), h - over, d / 2 + over],
      [0, top + 0.02 * w, d / 2 + over],
      [0, top + 0.02 * w, -d / 2 - over],
      [1, 1, 1, 0],
      [
        [0, 0],
        [d / 6, 0],
        [d / 6, w / 9],
        [0, w / 9],
      ],
    );
  roof.pop();
}

function cutlery(b: Builder): void {
  const silver = rgb(0xeef0f2, 0.35);
  const lie = (x0: number, z0: number, x1: number, z1: number) =>
    b.quad([x0, 0.5, z1], [x1, 0.5, z1], [x1, 0.5, z0], [x0, 0.5, z0], silver);
  // The fork: a road that cannot decide.
  lie(-212, -10, -202, 130);
  lie(-228, -26, -186, -10);
  for (const tine of [0, 1, 2, 3]) lie(-228 + tine * 11.4, -112, -220.5 + tine * 11.4, -24);
  // The knife: a canal and its mill pond.
  lie(199, 22, 208, 130);
  const edge = Array.from({ length: 13 }, (_, at) => [224 - 25 * (at / 12) ** 3, -(at / 12) * 138 + 24]);
  const water = rgb(0xd4ecf6, 0.4);
  edge.slice(1).forEach(([x, z], at) => {
    const [px, pz] = edge[at]!;
    b.quad([198, 0.5, pz!], [px!, 0.5, pz!], [x!, 0.5, z!], [198, 0.5, z!], water);
  });
}

/** A mill for pepper, of the size of a cathedral. */
function cathedral(b: Builder): void {
  for (const [r0, y0, r1, y1, colour] of [
    [13, 0, 13, 4, 0xc8a888],
    [10, 4, 7, 22, 0xb06a3c],
    [7, 22, 9, 34, 0xa05a30],
    [9.6, 34, 9.6, 37, 0xe8c05a],
    [9, 37, 5, 46, 0xb06a3c],
  ] as const)
    b.prism(16, r0, r0, y0, r1, r1, y1, colour);
  b.at(0, 49, 0, () => b.ellipsoid(4, 4, 4, 12, 8, 0xe8c05a));
  for (let window = 0; window < 8; window++) {
    const angle = (window / 8) * 2 * PI;
    b.push(M4.rotY(angle), M4.translate(0, 28, 8.3));
    b.box(1.6, 5, 0.6, [1, 0.84, 0.46, 0.8]).pop();
  }
}

export function town(s: Batches): void {
  grid(
    s.on('grass'),
    -900,
    -900,
    900,
    900,
    24,
    24,
    (x, z) => Math.max(0, Math.hypot(x, z) - 420) * 0.09 * (1 + 0.5 * sin(x * 0.011) * cos(z * 0.013)) - 0.4,
    (x, z) => [0xe8e0a0, 0xd8ec9c, 0xf8dc8c, 0xc8e088][Math.abs(Math.floor(x / 75) * 3 + Math.floor(z / 75)) % 4]!,
    0.02,
  );
  const b = s.on('');
  b.push(M4.rotY(turn));
  cutlery(b);
  b.pop();
  // The plate: a flat middle, and an edge that rises.
  const porcelain = rgb(0xf2ece0, 0.12);
  b.disc(rim - 24, 40, 0xd8c8b0, 0);
  for (const [r0, y0, r1, y1, colour] of [
    [rim - 24, 0.2, rim - 3, 6, porcelain],
    [rim - 3, 6, rim, 6, rgb(0x4a78b0, 0.2)],
    [rim, 6, rim + 4, 0, porcelain],
  ] as const)
    b.grid(48, 1, (u, v) => {
      const angle = u * 2 * PI;
      const [r, y] = v ? [r1, y1] : [r0, y0];
      return b.vertex([sin(angle) * r, y, cos(angle) * r], [0, 1, 0], colour);
    });
  const g = rand(12);
  for (const r of [34, 51, 68, 85, 102, 118]) {
    const count = Math.round((2 * PI * r) / 15.5);
    for (let at = 0; at < count; at++) {
      const angle = ((at + 0.3 * g()) / count) * 2 * PI;
      const [w, h, d] = [7 + 2.5 * g(), 6 + 5 * g(), 9 + 4 * g()];
      const wall = [0xf0e2c4, 0xe4ccaa, 0xf4ead8, 0xd8bca0][Math.floor(g() * 4)]!;
      house(s, sin(angle) * r, cos(angle) * r, angle + PI / 2, w, h, d, g() < 0.8 ? 'roofs' : 'blueRoofs', wall);
    }
  }
  cathedral(b);
}
