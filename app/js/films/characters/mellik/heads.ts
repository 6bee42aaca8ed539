// Skulls and hair of people who are drawn rather than filmed.
import { clamp, lerp } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';

type Point = readonly number[];
export interface HairLook {
  hair: number;
}

/** Yaw 0 is the face, positive to the figure's left; pitch is positive upwards. */
export function headPoint(R: number, yaw: number, pitch: number): V {
  const front = clamp(Math.cos(yaw));
  const back = clamp(-Math.cos(yaw));
  const s = clamp((-pitch - 0.2) / 1.15);
  const jaw = s * s * (3 - 2 * s);
  const sx = R * (0.94 - 0.5 * jaw * (0.45 + 0.55 * front));
  const sy = R * (0.95 + 0.16 * jaw * front);
  const sz = R * (0.9 + 0.06 * front * (1 - jaw) - 0.16 * (1 - front) * jaw + 0.05 * back * (1 - jaw));
  return [Math.sin(yaw) * Math.cos(pitch) * sx, Math.sin(pitch) * sy, Math.cos(yaw) * Math.cos(pitch) * sz];
}
export const hp = (R: number, yaw: number, pitch: number, sc = 1): V => V3.mul(headPoint(R, yaw, pitch), sc);

export function headGrid(
  b: Builder,
  R: number,
  yaw0: number,
  yaw1: number,
  pitch0: number,
  pitch1: number,
  nu: number,
  nv: number,
  colour: Colour,
  sc = 1,
  uv = false,
): void {
  const P = (u: number, v: number) => hp(R, lerp(yaw0, yaw1, u / nu), lerp(pitch0, pitch1, v / nv), sc);
  const paint = uv ? [1, 1, 1, 0] : readColour(colour);
  b.grid(nu, nv, (gu, gv) => {
    const [u, v] = [gu * nu, gv * nv];
    const point = P(u, v);
    const cross = V3.cross(V3.sub(P(u + 0.01, v), P(u - 0.01, v)), V3.sub(P(u, v + 0.01), P(u, v - 0.01)));
    return b.vertex(point, V3.len(cross) < 1e-9 ? V3.norm(point) : V3.norm(cross), paint, gu, gv);
  });
}

export function spline(points: readonly Point[], per: number): V[] {
  if (points.length === 2) return Array.from({ length: per + 1 }, (_, k) => V3.lerp(points[0]!, points[1]!, k / per));
  const list: V[] = [];
  for (let i = 0; i < points.length - 1; i++) {
    const [p1, p2] = [points[i]!, points[i + 1]!];
    const [p0, p3] = [points[i - 1] ?? p1, points[i + 2] ?? p2];
    for (let k = 0; k < per; k++) {
      const s = k / per;
      list.push(
        [0, 1, 2].map((at) => {
          const [a, b, c, d] = [p0[at]!, p1[at]!, p2[at]!, p3[at]!];
          return 0.5 * (2 * b + (c - a) * s + (2 * a - 5 * b + 4 * c - d) * s * s + (3 * b - a - 3 * c + d) * s ** 3);
        }) as V,
      );
    }
  }
  return [...list, points.at(-1) as V];
}

export interface LockLook {
  tip?: Colour;
  taper?: number;
  rootW?: number;
  swell?: number;
  blunt?: boolean;
  center?: Point;
  out?: (point: V) => Point;
}
/** A flattened tube along some points, its broad side to `out`. */
export function lock(
  b: Builder,
  points: readonly Point[],
  width: number,
  thick: number,
  colour: Colour,
  { tip = colour, taper = 1, rootW = 1, swell = 0, blunt = false, center = [0, 0, 0], out }: LockLook = {},
): void {
  const way = spline(points, 4);
  const last = way.length - 1;
  const [from, to] = [readColour(colour), readColour(tip)];
  b.grid(8, last, (u, v) => {
    const at = Math.round(v * last);
    const point = way[at]!;
    const along = V3.norm(V3.sub(way[Math.min(last, at + 1)]!, way[Math.max(0, at - 1)]!));
    const outwards = out ? out(point) : V3.sub(point, center);
    const across = V3.norm(V3.cross(along, outwards));
    const up = V3.norm(V3.cross(across, along));
    const narrow = blunt ? 1 - 0.2 * v : Math.max(0.02, 1 - v ** taper * 0.98);
    const half =
      (width / 2) * narrow * (1 + (rootW - 1) * Math.max(0, 1 - 3 * v)) * (1 + swell * Math.sin(Math.PI * v));
    const angle = u * 2 * Math.PI;
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    const high = thick * 0.5 * (0.4 + 0.6 * narrow);
    const place = V3.add(point, V3.add(V3.mul(across, c * half), V3.mul(up, s * high)));
    const normal = V3.add(V3.mul(across, c * 0.7), V3.mul(up, s));
    const paint = from.map((part, channel) => lerp(part, to[channel]!, v ** 2));
    return b.vertex(place, normal, paint, u, v);
  });
}

export function capGrid(
  b: Builder,
  R: number,
  sc: number,
  lowFront: number,
  lowBack: number,
  colour: Colour,
  gap = 0,
): void {
  const paint = readColour(colour);
  b.grid(28, 9, (u, v) => {
    const yaw = -Math.PI + 2 * Math.PI * u;
    const low = lerp(lowFront, lowBack, ((1 - Math.cos(yaw)) / 2) ** 0.8);
    const point = hp(R, yaw, lerp(low, Math.PI / 2 - 0.02, v), sc + gap * Math.sin(Math.PI * v));
    return b.vertex(point, V3.norm(point), paint, u, v);
  });
}

export type Bang = readonly [yaw: number, len: number, w: number, curl: number, rootPitch?: number];
export function bangs(b: Builder, R: number, { hair }: HairLook, list: readonly Bang[], k = 1): void {
  for (const [yaw, len, w, curl, rootPitch = 1.12] of list) {
    const points = [
      hp(R, 0.3 * yaw, rootPitch, k),
      hp(R, 0.8 * yaw + 0.12 * curl, 0.62, 1.085 * k),
      hp(R, yaw + 0.22 * curl, lerp(0.4, 0.04, len), 1.07 * k),
      hp(R, yaw + 0.36 * curl, lerp(0.34, -0.14, len), 1.04 * k),
    ];
    lock(b, points, 1.35 * w, 0.008, hair, { tip: hair, taper: 1.15, rootW: 1.3, out: (point) => point });
  }
}

const nine = Array.from({ length: 9 }, (_, i) => i);
const behind = () => [0, 0, -1];

export function hairMorikumoBack(b: Builder, { hair }: HairLook): void {
  for (const i of nine) {
    const x = (i - 4) * 0.034;
    const z = -0.07 - (1 - Math.abs(i - 4) / 4) * 0.03;
    const points = [
      [0.8 * x, 0.34, z + 0.01],
      [x, 0.16, z - 0.014],
      [1.12 * x, -0.06, z - 0.006],
      [1.16 * x, -0.26, z + 0.004],
      [1.08 * x, -0.4, z + 0.016],
    ];
    lock(b, points, 0.046, 0.016, i % 2 ? hair : shade(hair, 0.86), {
      center: [0, 0, 0.02],
      out: behind,
      taper: 1.25,
    });
  }
}

export function hairLongBack(b: Builder, { hair }: HairLook, len: number, width: number): void {
  for (const i of nine) {
    const x = (i - 4) * width;
    const z = -0.072 - (1 - Math.abs(i - 4) / 4) * 0.028;
    const points = [
      [0.8 * x, 0.34, z + 0.01],
      [x, 0.16, z - 0.014],
      [1.1 * x, -0.04, z - 0.006],
      [1.12 * x, 0.34 - len, z + 0.012],
    ];
    lock(b, points, 1.35 * width, 0.016, hair, { center: [0, 0, 0.02], out: behind, taper: 1.2, swell: 0.15 });
  }
}

const parting: readonly Bang[] = [
  [-0.85, 0.85, 0.04, -0.4],
  [-0.6, 1, 0.044, -0.3],
  [-0.36, 1.05, 0.044, -0.25],
  [-0.12, 1, 0.04, -0.2],
  [0.14, 0.9, 0.044, 0.3],
  [0.42, 0.85, 0.044, 0.4],
  [0.7, 0.75, 0.04, 0.45],
];
export function hairTamsy(b: Builder, R: number, cfg: HairLook): void {
  const { hair } = cfg;
  capGrid(b, R, 1.055, 0.55, -1, hair);
  bangs(b, R, cfg, parting);
  for (const s of [-1, 1]) {
    const points = [
      hp(R, 1.02 * s, 0.7, 1.03),
      hp(R, 1.14 * s, 0.08, 1.12),
      [1.04 * s * R, -0.8 * R, 0.32 * R],
      [s * R, -2 * R, 0.3 * R],
      [0.92 * s * R, -2.9 * R, 0.36 * R],
    ];
    lock(b, points, 0.052, 0.016, hair, { taper: 1, swell: 0.2 });
  }
  for (const i of nine) {
    const yaw = Math.PI + (i - 4) * 0.3;
    const points = [
      hp(R, yaw, 0.85),
      hp(R, yaw, 0, 1.12),
      hp(R, yaw, -0.75, 1.14),
      [Math.sin(yaw) * 0.9 * R, -1.5 * R, Math.cos(yaw) * 1.05 * R],
    ];
    lock(b, points, 0.065, 0.02, i % 2 ? hair : shade(hair, 0.88), { blunt: true, swell: 0.25 });
  }
}
