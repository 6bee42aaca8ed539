/*
 * Shapes the trunk of a body from flat ellipses stacked by height, and finds places on its
 * surface. The measured rows of `trunks` are fitted once, as the module loads, to the shoulders
 * and arms of the same body; after that the code reads `TORSO`. `onTorso` turns an angle and a
 * height into a point and its outward direction, and `strap` and `pinned` go through it, so both
 * follow when a row changes. `buildTorso` makes the skin from the same rows.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { ARMS, D } from './cast-measures.ts';
import { catmull, profile } from './cast-surface.ts';
import type { CastId, Point } from './types.ts';

export type V4 = readonly [number, number, number, number];

/** Rows [y, half the width, half the depth, how far its middle lies in front], seen from the chest; the last two are its neck. */
const trunks: Readonly<Record<CastId, readonly Point[]>> = {
  zippet: [
    [-0.13, 0.108, 0.082, 0],
    [0, 0.106, 0.08, 0.004],
    [0.14, 0.122, 0.086, 0.004],
    [0.26, 0.138, 0.088, -0.004],
    [0.34, 0.11, 0.074, -0.01],
    [0.39, 0.062, 0.056, -0.01],
    [0.42, 0.046, 0.046, -0.004],
  ],
  korvash: [
    [-0.14, 0.182, 0.136, 0.004],
    [0, 0.188, 0.142, 0.012],
    [0.14, 0.212, 0.15, 0.014],
    [0.27, 0.225, 0.142, 0],
    [0.36, 0.18, 0.112, -0.012],
    [0.42, 0.106, 0.094, -0.01],
    [0.45, 0.084, 0.08, -0.005],
  ],
  torchel: [
    [-0.14, 0.205, 0.165, 0.01],
    [0, 0.2, 0.164, 0.018],
    [0.13, 0.19, 0.15, 0.014],
    [0.25, 0.19, 0.132, 0],
    [0.34, 0.16, 0.112, -0.01],
    [0.4, 0.112, 0.1, -0.005],
    [0.43, 0.094, 0.092, 0],
  ],
  grennik: [
    [-0.13, 0.14, 0.11, 0],
    [0, 0.148, 0.112, 0.006],
    [0.15, 0.188, 0.128, 0.01],
    [0.3, 0.215, 0.13, -0.002],
    [0.38, 0.172, 0.106, -0.012],
    [0.44, 0.094, 0.084, -0.01],
    [0.475, 0.07, 0.07, -0.005],
  ],
  hulmar: [
    [-0.17, 0.236, 0.17, 0.004],
    [-0.02, 0.25, 0.184, 0.02],
    [0.14, 0.282, 0.19, 0.016],
    [0.3, 0.306, 0.18, 0],
    [0.41, 0.262, 0.146, -0.014],
    [0.48, 0.16, 0.118, -0.012],
    [0.53, 0.11, 0.104, -0.004],
  ],
  tinkrel: [
    [-0.13, 0.168, 0.136, 0.006],
    [0, 0.17, 0.138, 0.014],
    [0.12, 0.174, 0.132, 0.012],
    [0.24, 0.178, 0.12, 0],
    [0.33, 0.148, 0.098, -0.01],
    [0.385, 0.09, 0.08, -0.01],
    [0.42, 0.07, 0.07, -0.004],
  ],
  salvik: [
    [-0.14, 0.136, 0.104, 0],
    [0, 0.128, 0.098, 0.004],
    [0.14, 0.148, 0.106, 0.004],
    [0.29, 0.17, 0.106, -0.006],
    [0.37, 0.136, 0.088, -0.012],
    [0.43, 0.076, 0.07, -0.01],
    [0.475, 0.056, 0.058, -0.004],
  ],
  farsel: [
    [-0.13, 0.112, 0.088, 0],
    [0, 0.112, 0.086, 0.002],
    [0.15, 0.134, 0.094, 0.002],
    [0.3, 0.156, 0.096, -0.008],
    [0.39, 0.124, 0.08, -0.014],
    [0.45, 0.068, 0.062, -0.012],
    [0.49, 0.05, 0.05, -0.004],
  ],
  slinque: [
    [-0.14, 0.13, 0.096, 0],
    [-0.02, 0.114, 0.086, 0.002],
    [0.13, 0.14, 0.096, 0.004],
    [0.28, 0.168, 0.1, -0.004],
    [0.36, 0.148, 0.086, -0.012],
    [0.42, 0.072, 0.066, -0.01],
    [0.46, 0.052, 0.052, -0.004],
  ],
  man: [
    [-0.13, 0.146, 0.126, 0.014],
    [-0.02, 0.158, 0.146, 0.034],
    [0.12, 0.162, 0.132, 0.024],
    [0.26, 0.166, 0.11, 0.002],
    [0.34, 0.138, 0.092, -0.01],
    [0.4, 0.082, 0.076, -0.01],
    [0.44, 0.06, 0.06, -0.004],
  ],
};

/** With shoulders that lead to the arms, wherever those begin. */
export const TORSO = Object.fromEntries(
  Object.entries(trunks).map(([name, rows]) => {
    const { shX, shY = 0.34 } = D[name as CastId];
    const [armTop] = ARMS[name as CastId].upper as [number];
    // Rows are taken by their place: four stay as they are, the fifth gives depth and shift at the
    // shoulders, then come neck and top. The cast hides a wrong count from the compiler, so a body
    // needs exactly seven.
    const [, , , , [, , deep, back], [neckY, neckX, neckZ, neckC], top] = rows as [
      Point,
      Point,
      Point,
      Point,
      V4,
      V4,
      V4,
    ];
    const slope = shY + armTop * 0.52;
    // Heights must go on rising. With `shY` 0.34 and `armTop` 0.1 the slope is at 0.392; a neck at
    // 0.39 then moves up to 0.422, and a top at 0.42 to 0.444.
    const collar = Math.max(neckY, slope + 0.03);
    return [
      name,
      [
        ...rows.slice(0, 4),
        [shY + 0.012, shX * 1.02, deep * 0.98, back],
        [slope, shX * 0.62 + neckX * 0.38, deep * 0.84, back],
        [collar, neckX, neckZ, neckC],
        [Math.max(top[0], collar + 0.022), ...top.slice(1)],
      ],
    ];
  }),
) as unknown as Readonly<Record<CastId, readonly Point[]>>;
/**
 * The last row but one is the collar after fitting, so its height can be above the one in
 * `trunks`.
 */
export const neckOf = (cls: CastId) => TORSO[cls].at(-2) as V4;

/** A place on the clothes of the chest: `angle` 0 is the front, positive to the body's left. */
export function onTorso(cls: CastId, angle: number, y: number, out = 0): { point: V; normal: V } {
  const keys = TORSO[cls];
  const [rx, rz, cz] = [1, 2, 3].map((column) => catmull(keys, y, column)) as V;
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  // Sine over width and cosine over depth give the true direction of an ellipse, not that of a
  // circle. It has no y: the slope of the trunk is left out, and `pinned` counts on that.
  const normal = V3.norm([s / rx, 0, c / rz]);
  return { point: [s * rx + normal[0] * out, y, cz + c * rz + normal[2] * out], normal };
}

/** A strap over the clothes, through places [angle, height]. */
export function strap(
  b: Builder,
  cls: CastId,
  way: readonly Point[],
  width: number,
  colour: Colour,
  out = 0.006,
): void {
  const paint = readColour(colour);
  const steps = 7;
  // A stretch gives seven spots with its start but without its end, and the last place adds
  // itself: three places make 7 + 7 + 1 = 15. The added 0 only fills up the vectors for `lerp`.
  const spots = way.flatMap((from, at) => {
    const to = way[at + 1];
    if (!to) return [from];
    return Array.from({ length: steps }, (_, step) => V3.lerp([...from, 0], [...to, 0], step / steps));
  });
  b.grid(spots.length - 1, 1, (u, v) => {
    // Rounding gets the whole index back from a fraction that may come out as 2.9999.
    const at = Math.round(u * (spots.length - 1));
    const spot = onTorso(cls, spots[at]![0]!, spots[at]![1]!, out);
    // The direction comes from both neighbours, at the ends from one. Places that follow each
    // other must differ, or there is no direction to lay the width across.
    const [before, after] = [spots[Math.max(0, at - 1)]!, spots[Math.min(spots.length - 1, at + 1)]!];
    const run = V3.sub(onTorso(cls, after[0]!, after[1]!).point, onTorso(cls, before[0]!, before[1]!).point);
    const across = V3.norm(V3.cross(spot.normal, run));
    return b.vertex(V3.add(spot.point, V3.mul(across, (v - 0.5) * width)), spot.normal, paint, u, v);
  });
}

/** Builds something on the clothes: its z looks away from them, its y up. */
export function pinned(b: Builder, cls: CastId, angle: number, y: number, out: number, build: () => void): void {
  const { point, normal } = onTorso(cls, angle, y, out);
  // The normal is level, so one turn about y is enough to bring z onto it, and y stays upright.
  b.push(M4.translate(...point), M4.rotY(Math.atan2(normal[0], normal[2])));
  build();
  b.pop();
}

/**
 * White, because `Dresser.body` draws this mesh with the cloth as its texture, for which it needs
 * the uv.
 */
export const buildTorso = (b: Builder, cls: CastId): void =>
  profile(b, TORSO[cls], 13, 18, 0xffffff, { uv: true, capTop: true, capBottom: true });
