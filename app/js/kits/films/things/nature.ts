/*
 * Grows plants and stones into a builder, with their irregularities drawn from generators seeded
 * by the caller's `seed`. The draws are taken in a fixed order, so an extra draw, or one moved,
 * changes everything that comes after it in the same plant. Trees and bushes hang balls from
 * `leaves` on their frames and give each ball a seed of its own, so that no two in one plant share
 * their lumps by design. Trees scale with `height` and bushes and stones with `size`, and they
 * stand around the origin, whereas grass and flowers take their place on the ground as arguments.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { rod, vary } from './build.ts';

export interface TreeOptions {
  height?: number;
  kind?: 'round' | 'birch' | 'pine' | 'palm' | 'bare';
  /**
   * Colour of the leaves. It has no default here because the fallback green depends on the kind; a
   * bare tree makes no use of it.
   */
  colour?: number;
  seed?: number;
}

/** A ball of leaves: lumpy, lighter where the sun is. */
function leaves(b: Builder, size: number, colour: number, seed: number, detail = 12): void {
  const g = rand(seed);
  const [p, q, s] = [g() * 6, g() * 6, g() * 6];
  const paint = readColour(colour);
  // The number of cells follows `detail`, which must be above 3 for any rows to remain; 12 gives
  // 14 by 9.
  b.grid(detail + 2, detail - 3, (u, v) => {
    const [yaw, pitch] = [u * 2 * Math.PI, (v - 0.5) * Math.PI];
    // Yaw is multiplied by whole numbers only, so the lumps agree at u = 0 and u = 1 and the ball
    // closes without a seam. The two waves change the radius by at most 17%.
    const lump = 1 + 0.09 * Math.sin(3 * yaw + p + pitch * 2) + 0.08 * Math.sin(5 * yaw + q) * Math.cos(pitch * 3 + s);
    const way = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
    const tone = 0.74 + 0.3 * v + 0.07 * Math.sin(9 * yaw + pitch * 7 + p);
    // The normal is that of a plain ball, not of the lumps, which keeps the shading soft.
    return b.vertex(V3.mul(way, size * lump), way, [...V3.mul(paint, tone), 0]);
  });
}

export function tree(b: Builder, options: TreeOptions = {}): void {
  const { height = 5, kind = 'round', seed = 1 } = options;
  const g = rand(seed * 77 + 5);
  if (kind === 'pine') {
    const green = options.colour ?? 0x3a6a48;
    rod(
      b,
      [
        [0, 0, 0],
        [0, height * 0.9, 0],
      ],
      height * 0.03,
      0x6a4a34,
      height * 0.008,
    );
    for (let tier = 0; tier < 5; tier++) {
      // Each tier starts 0.16 of the height above the last but is 0.27 tall, so they overlap and
      // hide the trunk. At height 5 the lowest goes from 0.8 to 2.15 with radius 1.1, and the next
      // starts at 1.6.
      const [low, wide] = [height * (0.16 + tier * 0.16), height * (0.22 - tier * 0.036)];
      b.push(M4.translate(0, low, 0), M4.rotY(g() * 6));
      b.prism(11, wide, wide, 0, wide * 0.12, wide * 0.12, height * 0.27, vary(green, tier / 5, 0.3), {
        topColor: green,
      });
      b.pop();
    }
    return;
  }
  if (kind === 'palm') {
    // The trunk bends as the square of the height, so it leaves the ground upright. At k = 1 it
    // ends at (0.14 · height, height), the very point the leaves are pushed to below.
    const bend = (k: number) => [height * 0.14 * k * k, height * k, 0];
    rod(b, [0, 0.25, 0.5, 0.75, 1].map(bend), height * 0.034, 0x9a7a54, height * 0.022);
    for (let leaf = 0; leaf < 9; leaf++) {
      b.push(M4.translate(height * 0.14, height, 0), M4.rotY((leaf / 9) * 2 * Math.PI + g() * 0.3));
      const long = height * (0.36 + g() * 0.08);
      b.grid(2, 7, (u, v) => {
        const [x, wide] = [(u - 0.5) * 2, Math.sin(Math.PI * Math.min(1, v * 0.9 + 0.08)) * height * 0.055];
        // A leaf climbs for about the first fifth of its length and then droops to 0.53 of it
        // below the crown. The second term lets both edges hang lower than the middle rib.
        const y = long * (0.42 * v - 0.95 * v * v) - Math.abs(x) * wide * 0.5;
        return b.vertex(
          [x * wide, y, v * long],
          [0, 1, 0],
          [...V3.mul(readColour(options.colour ?? 0x4f9a4a), 0.75 + 0.35 * (1 - Math.abs(x))), 0.1],
        );
      });
      b.pop();
    }
    return;
  }
  const isBirch = kind === 'birch';
  const bark = isBirch ? 0xe8e6de : 0x6e5038;
  const thick = height * (isBirch ? 0.02 : 0.036);
  const top = height * (isBirch ? 0.92 : 0.62);
  const lean = (g() - 0.5) * height * 0.05;
  // The trunk starts 0.05 under the ground so that its foot never shows an edge. It may lean by up
  // to 2.5% of the height either way.
  rod(
    b,
    [
      [0, -0.05, 0],
      [lean * 0.5, top * 0.5, 0],
      [lean, top, 0],
    ],
    thick * 1.15,
    bark,
    thick * 0.4,
    9,
  );
  if (isBirch)
    for (let mark = 0; mark < 9; mark++) {
      b.push(M4.translate(0, 0.2 + mark * height * 0.07, 0), M4.rotY(g() * 6));
      b.at(0, 0, thick * 1.02, () => b.box(thick * 1.1, 0.03, 0.01, 0x2c2a28));
      b.pop();
    }
  const green = options.colour ?? (isBirch ? 0x86b04c : 0x5f9440);
  const count = kind === 'bare' ? 9 : 6;
  for (let branch = 0; branch < count; branch++) {
    const angle = (branch / count) * 2 * Math.PI + g();
    const from = [lean * 0.7, height * (0.34 + 0.05 * branch), 0];
    // Higher branches are shorter by 5% a step, which gives the crown its taper; bare ones are
    // half as long again, since no leaves fill them out.
    const long = height * (isBirch ? 0.13 : 0.2) * (1 - branch * 0.05) * (kind === 'bare' ? 1.5 : 1);
    const end = V3.add(from, [Math.sin(angle) * long, long * 0.75, Math.cos(angle) * long]);
    rod(b, [from, end], thick * 0.45, bark, thick * 0.12, 5);
    if (kind === 'bare') {
      // Two twigs leave the branch at 60% of its length and spread to either side, past its end.
      for (const turn of [-0.6, 0.5]) {
        const tip = V3.add(end, [
          Math.sin(angle + turn) * long * 0.5,
          long * 0.45,
          Math.cos(angle + turn) * long * 0.5,
        ]);
        rod(b, [V3.lerp(from, end, 0.6), tip], thick * 0.2, bark, thick * 0.06, 4);
      }
      continue;
    }
    const size = height * (isBirch ? 0.12 : 0.18) * (0.85 + g() * 0.3);
    b.at(end[0], end[1], end[2], () => leaves(b, size, vary(green, g(), 0.24), seed * 10 + branch));
  }
  if (kind !== 'bare')
    b.at(lean, height * 0.8, 0, () => leaves(b, height * (isBirch ? 0.15 : 0.23), vary(green, 0.8), seed * 10 + 9, 14));
}

export function bush(b: Builder, size = 0.7, colour = 0x5a8c3e, seed = 1): void {
  const g = rand(seed * 31);
  for (let ball = 0; ball < 5; ball++) {
    const [x, z, round] = [(g() - 0.5) * size * 1.3, (g() - 0.5) * size * 0.9, size * (0.38 + g() * 0.22)];
    // The centre is at 0.72 of the radius, so each ball sinks a little into the ground and the
    // bush does not seem to rest on points.
    b.at(x, round * 0.72, z, () => leaves(b, round, vary(colour, g(), 0.3), seed * 9 + ball, 10));
  }
}

/** Blades of grass on a rectangle; a meadow needs some 12 a square metre near the camera. */
export function grass(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  count = 400,
  colour = 0x6aa048,
  seed = 1,
): void {
  const g = rand(seed);
  for (let blade = 0; blade < count; blade++) {
    const x = x0 + g() * (x1 - x0);
    const z = z0 + g() * (z1 - z0);
    const turn = g() * Math.PI;
    const high = 0.08 + g() * 0.13;
    // Half the width of the foot of a blade, which is 0.06 wide. The tip is moved by the same two
    // numbers swapped, one negated, and so leans at a right angle to the foot.
    const [dx, dz] = [Math.sin(turn) * 0.03, Math.cos(turn) * 0.03];
    const tone = vary(colour, g(), 0.4);
    // Normals straight up light the blades as the ground is lit; their true normals would make
    // each one flash differently.
    const up = [
      [0, 1, 0],
      [0, 1, 0],
      [0, 1, 0],
    ];
    b.tri(
      [x - dx, 0, z - dz],
      [x + dx, 0, z + dz],
      [x + dz * 2, high, z - dx * 2],
      [shade(tone, 0.75), shade(tone, 0.75), tone],
      null,
      up,
    );
  }
}

export function flowers(
  b: Builder,
  x: number,
  z: number,
  radius = 0.6,
  count = 14,
  colours = [0xe85a6a, 0xf8c840, 0xf4f0ff, 0x8a6ad8],
  seed = 1,
): void {
  const g = rand(seed * 13);
  for (let at = 0; at < count; at++) {
    // The square root spreads the flowers evenly over the disc, where a plain draw would crowd
    // them in the middle: a draw of 0.25 lands at half the radius. `colours` must not be empty.
    const [angle, far, high] = [g() * 2 * Math.PI, Math.sqrt(g()) * radius, 0.14 + g() * 0.16];
    const colour = colours[Math.floor(g() * colours.length)]!;
    b.at(x + Math.sin(angle) * far, 0, z + Math.cos(angle) * far, () => {
      rod(
        b,
        [
          [0, 0, 0],
          [0.01, high, 0],
        ],
        0.005,
        0x5a8c3e,
        0.004,
        4,
      );
      for (let petal = 0; petal < 5; petal++) {
        // The last shift acts first: it moves the petal out from the stem, and the turn then
        // carries it round.
        b.push(M4.translate(0.01, high, 0), M4.rotY((petal / 5) * 2 * Math.PI), M4.translate(0, 0, 0.025));
        b.ellipsoid(0.017, 0.007, 0.024, 6, 4, colour);
        b.pop();
      }
      b.at(0.01, high + 0.006, 0, () => b.ellipsoid(0.013, 0.01, 0.013, 6, 4, 0xf0b830));
    });
  }
}

export function stone(b: Builder, size = 0.4, colour = 0x8c8a84, seed = 1): void {
  const g = rand(seed * 7 + 1);
  const [p, q] = [g() * 6, g() * 6];
  const cut = (x: number, y: number, z: number) => 1 + 0.12 * Math.sin(x * 4 + p) + 0.12 * Math.sin(z * 5 + q + y * 3);
  b.push(M4.translate(0, size * 0.32, 0), M4.rotY(p));
  // A corner depends only on its indices, so neighbouring faces meet without cracks, and column 9
  // falls on column 0. The random draws go to the colour of each face alone.
  const ring = (at: number, row: number) => {
    const [yaw, pitch] = [(at / 9) * 2 * Math.PI, (row / 5 - 0.5) * Math.PI];
    const way = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch) * 0.66, Math.cos(yaw) * Math.cos(pitch) * 0.82];
    return V3.mul(way, size * cut(way[0]!, way[1]!, way[2]!));
  };
  for (let row = 0; row < 5; row++)
    for (let at = 0; at < 9; at++)
      b.quad(ring(at, row), ring(at + 1, row), ring(at + 1, row + 1), ring(at, row + 1), vary(colour, g(), 0.14));
  b.pop();
}
