import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';

type Point = readonly number[];
/** Places on the ground: x and z. */
export type Outline = readonly (readonly [x: number, z: number])[];

/** A flat fan at a height; faces up. */
export function disc(b: Builder, r: number, y: number, seg: number, col: Colour, uvScale = 1, sx = 1, sz = 1): void {
  const paint = readColour(col);
  const add = (x: number, z: number) =>
    b.vertex([x, y, z], [0, 1, 0], paint, 0.5 + (x / (2 * r * sx)) * uvScale, 0.5 + (z / (2 * r * sz)) * uvScale);
  const centre = add(0, 0);
  for (let at = 0; at <= seg; at++) {
    const a = (at / seg) * 2 * Math.PI;
    add(Math.sin(a) * r * sx, Math.cos(a) * r * sz);
    if (at) b.triangle(centre, centre + at, centre + at + 1);
  }
}

/** A rectangle with round corners, `n` + 1 points for each. */
export function roundRect(w: number, d: number, rad: number, n: number): Outline {
  const corners = [
    [1, 1],
    [-1, 1],
    [-1, -1],
    [1, -1],
  ] as const;
  return corners.flatMap(([sx, sz], corner) =>
    Array.from({ length: n + 1 }, (_, at) => {
      const a = ((corner + at / n) * Math.PI) / 2;
      return [sx * (w / 2 - rad) + rad * Math.cos(a), sz * (d / 2 - rad) + rad * Math.sin(a)] as const;
    }),
  );
}

/** Fills an outline; `w` and `d` are covered by one texture. */
export function flatPoly(b: Builder, pts: Outline, y: number, col: Colour, w: number, d: number): void {
  const paint = readColour(col);
  const add = (x: number, z: number) => b.vertex([x, y, z], [0, 1, 0], paint, 0.5 + x / w, 0.5 + z / d);
  const centre = add(0, 0);
  for (const [x, z] of pts) add(x, z);
  for (let at = 0; at < pts.length; at++) b.triangle(centre, centre + 1 + at, centre + 1 + ((at + 1) % pts.length));
}

/** A band from one outline to another. */
export function wallLoop(
  b: Builder,
  pts0: Outline,
  pts1: Outline,
  y0: number,
  y1: number,
  col: Colour,
  outward: boolean,
): void {
  const n = pts0.length;
  for (let at = 0; at < n; at++) {
    const next = (at + 1) % n;
    const [a, c, d, e] = [pts0[at]!, pts0[next]!, pts1[next]!, pts1[at]!];
    const k = outward ? 1 : -1;
    const normal = [((a[0] + c[0]) / 2) * k, 0, ((a[1] + c[1]) / 2) * k];
    const uvs = [
      [at / n, 0],
      [(at + 1) / n, 0],
      [(at + 1) / n, 1],
      [at / n, 1],
    ];
    const points = [
      [a[0], y0, a[1]],
      [c[0], y0, c[1]],
      [d[0], y1, d[1]],
      [e[0], y1, e[1]],
    ] as const;
    b.quad(...points, col, uvs, [normal, normal, normal, normal]);
  }
}

export interface LatheOptions {
  /** How often a texture repeats around and along. */
  repeat?: Point;
  inward?: boolean;
}
/** Turns a profile of radii and heights around y. */
export function lathe(b: Builder, profile: readonly Point[], seg: number, col: Colour, options: LatheOptions = {}) {
  const { repeat = [1, 1], inward = false } = options;
  const paint = readColour(col);
  const last = profile.length - 1;
  b.grid(seg, last, (u, v) => {
    const at = Math.round(v * last);
    const [r, y] = profile[at]! as [number, number];
    const [low, high] = [profile[Math.max(0, at - 1)]!, profile[Math.min(last, at + 1)]!];
    const k = inward ? -1 : 1;
    const [out, up] = [(high[1]! - low[1]!) * k, (low[0]! - high[0]!) * k];
    const a = u * 2 * Math.PI;
    const [s, c] = [Math.sin(a), Math.cos(a)];
    return b.vertex([s * r, y, c * r], [s * out, up, c * out], paint, u * repeat[0]!, v * repeat[1]!);
  });
}

/** Upright on a height; closed at both ends unless told otherwise. */
export const cyl = (b: Builder, r: number, y0: number, y1: number, seg: number, col: Colour, caps = true): Builder =>
  b.prism(seg, r, r, y0, r, r, y1, col, { capTop: caps, capBottom: caps, flat: false });

/** A box by its middle and its size. */
export const boxAt = (b: Builder, [x, y, z]: Point, [w, h, d]: Point, col: Colour): Builder =>
  b.at(x!, y!, z!, () => b.box(w!, h!, d!, col));

/** Of a pan: it leaves the rim along +z. */
export function buildHandle(b: Builder, length: number, r0: number, r1: number): void {
  const points = [0, 0.12, 0.5, 0.9, 1].map((k) => [0, 0.018 * Math.sin(k * 1.6), k * length]);
  K.tube(b, points, [r0 * 0.7, r0, r1, r1, r1 * 0.7], 8, 0x1c1c20);
  b.at(0, 0.016, length * 0.94, () =>
    b
      .push(M4.rotX(Math.PI / 2))
      .disc(0.004, 8, 0x5a5a60, 0.0)
      .pop(),
  );
}
