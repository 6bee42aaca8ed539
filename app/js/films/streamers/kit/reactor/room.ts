import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { LOOK } from './body.ts';

/** Middle, size and colour of each box of the back wall. */
const wallBoxes = [
  [[0, 0, -1.9], [5.2, 3.2, 0.1], LOOK.wall],
  [[1.22, 0.62, -1.84], [0.9, 0.9, 0.04], 0xb9b6b0],
  // Where both panels lie over each other, one must be in front, or they flicker.
  [[1.1, 0, -1.846], [0.7, 1.2, 0.04], 0x2a2018],
  [[-1.15, 0, -1.84], [0.9, 3, 0.06], 0x14101a],
  [[-0.76, 0, -1.8], [0.045, 3, 0.05], 0x8c8e94],
  [[-0.5, 0, -1.8], [0.05, 3, 0.05], 0x707278],
  [[-0.28, 0, -1.8], [0.18, 3, 0.04], 0x37202a],
  [[0.7, 0.2, -1.8], [0.04, 3, 0.04], 0xa8286a],
  [[-0.3, 0.2, -1.82], [0.03, 3, 0.03], 0xa8286a],
] as const;

export function buildWall(b: Builder): void {
  for (const [[x, y, z], [w, h, d], colour] of wallBoxes) b.at(x, y, z, () => b.box(w, h, d, colour));
}

/** Of the kind that promises speed. */
export function buildChair(b: Builder): void {
  const [dark, seam] = [0x17171c, 0xa8286a];
  const half = (v: number) => 0.3 + 0.05 * Math.sin(v * Math.PI) - 0.11 * Math.max(0, v - 0.62) ** 0.8;
  const deep = (u: number) => 0.09 * Math.max(0, Math.abs(u) - 0.45) ** 1.2 * 2;
  for (const back of [false, true])
    b.grid(14, 12, (u, v) => {
      const across = u * 2 - 1;
      const edge = Math.abs(across) > 0.62 && Math.abs(across) < 0.72;
      const point = [across * half(v), -0.75 + v * 0.92, -0.02 + deep(across) - (back ? 0.07 : 0)];
      const paint = edge && !back ? seam : shade(dark, 1 + 0.4 * (Math.abs(across) > 0.72 ? 1 : 0));
      const [r, g, bl] = [(paint >> 16) / 255, ((paint >> 8) & 255) / 255, (paint & 255) / 255];
      return b.vertex(point, [-across * 0.5, 0.1, back ? -1 : 1], [r, g, bl, 0], u, v);
    });
  // Its edge, and the two holes for straps that nobody has ever seen.
  const rim = Array.from({ length: 33 }, (_, at) => {
    const k = at / 32;
    const v = k < 0.35 ? k / 0.35 : k < 0.65 ? 1 : (1 - k) / 0.35;
    const across = k < 0.35 ? -1 : k < 0.65 ? ((k - 0.35) / 0.3) * 2 - 1 : 1;
    return [across * half(v), -0.75 + v * 0.92 + 0.02 * (1 - across * across), -0.055 + deep(across)];
  });
  K.tube(
    b,
    rim,
    rim.map(() => 0.036),
    7,
    dark,
  );
  for (const s of [-1, 1]) b.at(s * 0.12, 0.02, 0.004, () => b.ellipsoid(0.05, 0.022, 0.012, 10, 5, 0x050507));
}

/** A tube of light on the wall that hums when it is quiet. */
export function buildPink(b: Builder): void {
  const heart = Array.from({ length: 29 }, (_, at) => {
    const a = (at / 28) * 2 * Math.PI;
    return [
      0.16 * Math.sin(a) ** 3,
      0.13 * Math.cos(a) - 0.05 * Math.cos(2 * a) - 0.02 * Math.cos(3 * a) - 0.01 * Math.cos(4 * a),
      0,
    ];
  });
  b.push(M4.translate(0.93, 0.62, -1.78));
  K.tube(
    b,
    heart,
    heart.map(() => 0.014),
    6,
    [1, 0.36, 0.62, 1],
  );
  b.pop();
}

const shelf = { x: 0.94, y: 0.16, z: -1.66 };

/** The shelf, lit from below, where he keeps what each video has left him: one thing more each time. */
export function buildPurple(b: Builder, keepsakes = 0): void {
  const { x, y, z } = shelf;
  b.at(x, y, z, () => b.box(0.78, 0.03, 0.24, 0x3a3040));
  b.at(x, y - 0.022, z + 0.1, () => b.box(0.76, 0.012, 0.02, [0.62, 0.34, 1, 1]));
  for (const [at, build] of things.slice(0, keepsakes).entries())
    b.at(x - 0.27 + at * 0.18, y + 0.015, z, () => build(b));
}

/** An elephant, an envelope with a seal, a lute, a bottle that glows. */
const things: readonly ((b: Builder) => unknown)[] = [
  (b) => {
    const grey = 0x8a8894;
    b.at(0, 0.075, 0, () => b.ellipsoid(0.05, 0.045, 0.04, 10, 7, grey));
    b.at(0.045, 0.105, 0.012, () => b.ellipsoid(0.03, 0.03, 0.03, 9, 7, grey));
    for (const s of [-1, 1])
      b.at(0.035, 0.105, 0.012 + s * 0.034, () => b.ellipsoid(0.022, 0.028, 0.006, 8, 5, shade(grey, 0.85)));
    K.tube(
      b,
      [
        [0.07, 0.1, 0.012],
        [0.092, 0.07, 0.012],
        [0.1, 0.035, 0.012],
        [0.112, 0.03, 0.012],
      ],
      [0.012, 0.01, 0.008, 0.006],
      6,
      grey,
    );
    for (const [dx, dz] of [
      [-0.03, -0.02],
      [-0.03, 0.02],
      [0.025, -0.02],
      [0.025, 0.02],
    ] as const)
      b.at(dx, 0, dz, () => b.prism(7, 0.013, 0.013, 0, 0.013, 0.013, 0.05, grey));
  },
  (b) => {
    b.push(M4.translate(0, 0.06, -0.02), M4.rotX(-0.3));
    b.box(0.14, 0.1, 0.006, 0xf0e2c0);
    b.at(0, 0, 0.005, () => b.ellipsoid(0.017, 0.017, 0.005, 9, 5, 0xb02828));
    b.pop();
  },
  (b) => {
    b.push(M4.translate(0, 0.055, 0), M4.rotZ(0.25), M4.rotX(-0.15));
    b.ellipsoid(0.05, 0.06, 0.02, 12, 7, 0xa8682c);
    b.at(0, 0.005, 0.019, () => b.ellipsoid(0.014, 0.014, 0.004, 8, 4, 0x20120a));
    b.at(0, 0.1, 0.008, () => b.box(0.013, 0.1, 0.012, 0x5a3418));
    b.at(0, 0.155, 0.0, () => b.box(0.026, 0.03, 0.012, 0x3a2010));
    b.pop();
  },
  (b) => {
    // A sock without the other one.
    K.tube(
      b,
      [
        [0, 0.12, 0],
        [0, 0.035, 0],
        [0.035, 0.02, 0.02],
        [0.06, 0.018, 0.03],
      ],
      [0.024, 0.024, 0.023, 0.014],
      8,
      0x4a86b8,
    );
    b.at(0, 0.105, 0, () => b.prism(8, 0.026, 0.026, 0, 0.027, 0.027, 0.02, 0xe8e4dc));
  },
];
