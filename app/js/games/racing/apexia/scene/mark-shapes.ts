import { type Mark, markUv, WHITE as PLAIN } from '../pictures/marks.ts';
import { type Batch, type Colour, col, MAT, type Place, shade } from './batch.ts';

export type Flat = readonly (readonly [u: number, v: number])[];
const white: Colour = [255, 255, 255, 255];
/** Faces with windows, and how brightly these are lit at night. */
export const WIN = (k: number): Colour => [255, 255, 255, Math.round(Math.min(1, k) * 250)];
const add = (a: Place, b: Place, k = 1): Place => [a[0] + b[0] * k, a[1] + b[1] * k, a[2] + b[2] * k];

/** One quad that shows a window of a region. */
export function tq(
  ...[b, region, p0, p1, p2, p3, colour = white, mat = 0, part]: [
    Batch,
    Mark,
    Place,
    Place,
    Place,
    Place,
    Colour?,
    number?,
    (readonly [number, number, number, number])?,
  ]
): void {
  b.quad(p0, p1, p2, p3, colour, mat, markUv(region, ...(part ?? [0, 0, 1, 1])));
}

export function tiled(
  ...[b, region, o, ea, eb, la, lb, ta, tb, colour = white, mat = 0]: [
    Batch,
    Mark,
    Place,
    Place,
    Place,
    number,
    number,
    number,
    number,
    Colour?,
    number?,
  ]
): void {
  for (let a0 = 0; a0 < la - 0.001; a0 += ta) {
    const a1 = Math.min(la, a0 + ta);
    for (let c0 = 0; c0 < lb - 0.001; c0 += tb) {
      const c1 = Math.min(lb, c0 + tb);
      const at = (a: number, c: number) => add(add(o, ea, a), eb, c);
      tq(b, region, at(a0, c0), at(a1, c0), at(a1, c1), at(a0, c1), colour, mat, [
        0,
        1 - (c1 - c0) / tb,
        (a1 - a0) / ta,
        1,
      ]);
    }
  }
}

type Roof = [Batch, Mark, number, number, number, number, number, number, Colour, number?];
export function roofZ(...[b, region, x0, x1, z0, z1, yE, yR, colour, t = 4]: Roof): void {
  const [h, hw] = [yR - yE, (x1 - x0) / 2];
  const sl = Math.hypot(hw, h);
  tiled(b, region, [x0, yE, z0], [0, 0, 1], [hw / sl, h / sl, 0], z1 - z0, sl, t, t, colour);
  tiled(b, region, [x1, yE, z1], [0, 0, -1], [-hw / sl, h / sl, 0], z1 - z0, sl, t, t, colour);
}
export function roofX(...[b, region, x0, x1, z0, z1, yE, yR, colour, t = 4]: Roof): void {
  const [h, hd] = [yR - yE, (z1 - z0) / 2];
  const sl = Math.hypot(hd, h);
  tiled(b, region, [x1, yE, z0], [-1, 0, 0], [0, h / sl, hd / sl], x1 - x0, sl, t, t, colour);
  tiled(b, region, [x0, yE, z1], [1, 0, 0], [0, h / sl, -hd / sl], x1 - x0, sl, t, t, colour);
}

export function walls4(
  ...[b, region, x0, z0, x1, z1, y0, y1, tw, th, colour = white, mat = 0]: [
    Batch,
    Mark,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    Colour?,
    number?,
  ]
): void {
  const side = (o: Place, ea: Place, length: number) =>
    tiled(b, region, o, ea, [0, 1, 0], length, y1 - y0, tw, th, colour, mat);
  side([x0, y0, z1], [1, 0, 0], x1 - x0);
  side([x1, y0, z0], [-1, 0, 0], x1 - x0);
  side([x1, y0, z1], [0, 0, -1], z1 - z0);
  side([x0, y0, z0], [0, 0, 1], z1 - z0);
}
export function tbox(
  ...[b, region, x0, y0, z0, x1, y1, z1, tile, colour = white, mat = 0]: [
    Batch,
    Mark,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    Colour?,
    number?,
  ]
): void {
  walls4(b, region, x0, z0, x1, z1, y0, y1, tile, tile, colour, mat);
  tiled(b, region, [x0, y1, z1], [1, 0, 0], [0, 0, -1], x1 - x0, z1 - z0, tile, tile, colour, mat);
}

export type Profile = readonly (readonly [radius: number, height: number])[];
/** Turns a profile about a vertical axis. Flat faces keep their edges; round ones, and a picture on each, when asked. */
export function lathe(
  ...[b, cx, cz, profile, n, colour, mat = 0, region, from = 0, isTiled = true, isTall = false]: [
    Batch,
    number,
    number,
    Profile,
    number,
    Colour,
    number?,
    (Mark | undefined)?,
    number?,
    boolean?,
    boolean?,
  ]
): void {
  for (let i = 0; i + 1 < profile.length; i++) {
    const [[r0, y0], [r1, y1]] = [profile[i]!, profile[i + 1]!];
    for (let k = 0; k < n; k++) {
      const [a, c] = [from + (k / n) * 2 * Math.PI, from + ((k + 1) / n) * 2 * Math.PI];
      const at = (angle: number, r: number, y: number): Place => [
        cx + Math.cos(angle) * r,
        y,
        cz + Math.sin(angle) * r,
      ];
      const high = isTall ? 1 : Math.min(1, Math.hypot(r1 - r0, y1 - y0) / 4);
      const uv = region ? markUv(region, 0, 0, isTiled ? 1 : 0.5, high) : null;
      const own = region ? colour : shade(colour, 0.84 + 0.16 * Math.abs(Math.cos((a + c) / 4 + 0.6)));
      b.quad(at(c, r0, y0), at(a, r0, y0), at(a, r1, y1), at(c, r1, y1), own, mat, uv);
    }
  }
}
export const bands = (radius: number, y0: number, y1: number, step: number): Profile => {
  const out: [number, number][] = [];
  for (let y = y0; y < y1 - 0.001; y += step) out.push([radius, y]);
  return [...out, [radius, y1]];
};

export function clockFace(b: Batch, x: number, y: number, z: number, nx: number, nz: number, r: number): void {
  const [rx, rz] = [nz, -nx];
  const at = (s: number, u: number): Place => [x + rx * s * r, y + u * r, z + rz * s * r];
  tq(b, 'clock', at(-1, -1), at(1, -1), at(1, 1), at(-1, 1), [255, 255, 255, 255], MAT.LAMP);
}

/** A side of a building, along it, up it, and out of it. */
export interface Face {
  P(s: number, y: number, d?: number): Place;
  rect(s0: number, y0: number, s1: number, y1: number, colour: Colour, mat?: number): void;
  tri(
    a: readonly [number, number],
    b: readonly [number, number],
    c: readonly [number, number],
    colour: Colour,
    mat?: number,
  ): void;
}
export function face(b: Batch, o: Place, along: Place, out: Place, region?: Mark, tile = 4): Face {
  const P: Face['P'] = (s, y, d = 0) => [o[0] + along[0] * s + out[0] * d, o[1] + y, o[2] + along[2] * s + out[2] * d];
  return {
    P,
    rect(s0, y0, s1, y1, colour, mat = 0) {
      if (region) tiled(b, region, P(s0, y0), along, [0, 1, 0], s1 - s0, y1 - y0, tile, tile, colour, mat);
      else b.quad(P(s0, y0), P(s1, y0), P(s1, y1), P(s0, y1), colour, mat);
    },
    tri(a, c, d, colour, mat = 0) {
      b.triangle(P(...a), P(...c), P(...d), colour, mat);
    },
  };
}

export function stepGable(
  ...[b, f, W, H, n, win, mat, colour, cap, depth]: [
    Batch,
    Face,
    number,
    number,
    number,
    Colour,
    number,
    Colour,
    Colour,
    number,
  ]
): void {
  for (let k = 0; k < n; k++) {
    const s0 = (k * W) / (2 * n);
    const s1 = W - s0;
    const [y0, y1] = [(k * H) / n, ((k + 1) * H) / n];
    f.rect(s0, y0, s1, y1, win, mat);
    b.quad(f.P(s1, y0, -depth), f.P(s0, y0, -depth), f.P(s0, y1, -depth), f.P(s1, y1, -depth), colour);
    b.quad(f.P(s0, y0, -depth), f.P(s0, y0), f.P(s0, y1), f.P(s0, y1, -depth), colour);
    b.quad(f.P(s1, y0), f.P(s1, y0, -depth), f.P(s1, y1, -depth), f.P(s1, y1), colour);
    const [a, c] = [s0 - 0.08, s1 + 0.08];
    b.quad(f.P(a, y1, 0.08), f.P(c, y1, 0.08), f.P(c, y1, -depth - 0.08), f.P(a, y1, -depth - 0.08), cap);
  }
}

export function flat(b: Batch, points: Flat, o: Place, ex: Place, ey: Place, colour: Colour, mat = 0): void {
  const middle = [0, 1].map((axis) => points.reduce((sum, point) => sum + point[axis]!, 0) / points.length);
  const at = (u: number, v: number) => add(add(o, ex, u), ey, v);
  for (const [i, p] of points.entries()) {
    const q = points[(i + 1) % points.length]!;
    b.triangle(at(middle[0]!, middle[1]!), at(...p), at(...q), colour, mat);
  }
}
const bird: Flat = [
  [-0.5, 0],
  [0.3, 0],
  [0.55, 0.4],
  [0.62, 0.78],
  [0.44, 0.92],
  [0.34, 0.66],
  [0.02, 0.52],
  [-0.3, 0.98],
  [-0.62, 0.5],
];
export function rooster(b: Batch, x: number, y: number, z: number, s: number, colour: Colour): void {
  const own: Flat = bird.map(([u, v]) => [u * s, (v + 0.12) * s]);
  flat(b, own, [x, y, z], [1, 0, 0], [0, 1, 0], colour, MAT.TRIM);
  // It is seen from both banks.
  flat(b, own.toReversed(), [x, y, z], [1, 0, 0], [0, 1, 0], colour, MAT.TRIM);
  b.box(x, y + 0.06 * s, z, 0.03 * s, 0.07 * s, 0.03 * s, colour, MAT.TRIM);
}
export function cross(b: Batch, x: number, y: number, z: number, h: number, colour: Colour): void {
  b.box(x, y + h / 2, z, 0.05 * h, h / 2, 0.05 * h, colour, MAT.TRIM);
  b.box(x, y + 0.72 * h, z, 0.3 * h, 0.04 * h, 0.04 * h, colour, MAT.TRIM);
  b.box(x, y + 0.88 * h, z, 0.16 * h, 0.035 * h, 0.035 * h, colour, MAT.TRIM);
  b.beam([x - 0.2 * h, y + 0.26 * h, z], [x + 0.2 * h, y + 0.4 * h, z], 0.035 * h, colour, MAT.TRIM);
}
export function dish(
  ...[b, cx, cy, cz, nx, nz, r, colour, back]: [Batch, number, number, number, number, number, number, Colour, Colour]
): void {
  const rim = Array.from({ length: 10 }, (_, i): Place => {
    const t = (i / 10) * 2 * Math.PI;
    return [cx - nz * Math.cos(t) * r, cy + Math.sin(t) * r, cz + nx * Math.cos(t) * r];
  });
  const behind = (k: number): Place => [cx - k * r * nx, cy, cz - k * r * nz];
  for (const [i, p] of rim.entries()) {
    const q = rim[(i + 1) % 10]!;
    b.triangle(behind(0.15), q, p, colour);
    b.triangle(behind(0.5), p, q, back);
  }
}
export function gallery(
  ...[b, cx, cz, y0, y1, rp, rf, colour, dark]: [Batch, number, number, number, number, number, number, Colour, Colour]
): void {
  lathe(
    b,
    cx,
    cz,
    [
      [0.01, y0 - 0.02],
      [rf, y0],
      [rf, y0 + 0.25],
      [0, y0 + 0.25],
    ],
    8,
    colour,
  );
  b.cyl(cx, y0 + 0.25, cz, 0.6 * rp, y1 - y0 - 0.25, 8, dark);
  for (let i = 0; i < 8; i++) {
    const a = Math.PI / 8 + (i * Math.PI) / 4;
    const at = (r: number): [number, number] => [cx + Math.cos(a) * r, cz + Math.sin(a) * r];
    const [px, pz] = at(rp);
    b.box(px, (y0 + y1) / 2 + 0.12, pz, 0.13, (y1 - y0) / 2 - 0.12, 0.13, colour);
    const [qx, qz] = at(rf - 0.08);
    b.box(qx, y0 + 0.7, qz, 0.05, 0.45, 0.05, colour);
  }
  lathe(
    b,
    cx,
    cz,
    [
      [rf - 0.05, y0 + 1.05],
      [rf - 0.05, y0 + 1.18],
    ],
    12,
    colour,
  );
}
export { col, PLAIN, white as WHITE };
