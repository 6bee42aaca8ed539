import { clamp, lerp } from '../core/math.ts';

/** x and z of four points, one after the other. */
export type Bezier = readonly [number, number, number, number, number, number, number, number];
const TABLE = 16;

/** The way round a corner, and how long and how tight it is. */
export interface Curve {
  P: Bezier;
  len: number;
  lut: Float32Array;
  end: { x: number; z: number; tx: number; tz: number };
  kmax: number;
}

export function bezAt({ P }: Pick<Curve, 'P'>, u: number) {
  const v = 1 - u;
  const value = (at: 0 | 1) =>
    v * v * v * P[at]! + 3 * v * v * u * P[at + 2]! + 3 * v * u * u * P[at + 4]! + u * u * u * P[at + 6]!;
  const first = (at: 0 | 1) =>
    3 * v * v * (P[at + 2]! - P[at]!) + 6 * v * u * (P[at + 4]! - P[at + 2]!) + 3 * u * u * (P[at + 6]! - P[at + 4]!);
  const second = (at: 0 | 1) =>
    6 * v * (P[at + 4]! - 2 * P[at + 2]! + P[at]!) + 6 * u * (P[at + 6]! - 2 * P[at + 4]! + P[at + 2]!);
  return { x: value(0), z: value(1), dx: first(0), dz: first(1), ddx: second(0), ddz: second(1) };
}

/** From one place and direction to another. */
export function curveOf(
  a: { x: number; z: number; tx: number; tz: number },
  b: { x: number; z: number; tx: number; tz: number },
): Curve {
  const away = Math.hypot(b.x - a.x, b.z - a.z);
  // Two handles that meet a quarter circle, and run straight where nobody turns.
  const hold = away * lerp(0.55, 0.34, clamp((a.tx * b.tx + a.tz * b.tz + 0.1) / 1.1, 0, 1));
  const P: Bezier = [a.x, a.z, a.x + a.tx * hold, a.z + a.tz * hold, b.x - b.tx * hold, b.z - b.tz * hold, b.x, b.z];
  const lut = new Float32Array(TABLE + 1);
  let kmax = 0;
  let before = bezAt({ P }, 0);
  for (let k = 1; k <= TABLE; k++) {
    const p = bezAt({ P }, k / TABLE);
    lut[k] = lut[k - 1]! + Math.hypot(p.x - before.x, p.z - before.z);
    const speed = Math.hypot(p.dx, p.dz);
    if (speed > 1e-6) kmax = Math.max(kmax, Math.abs(p.dx * p.ddz - p.dz * p.ddx) / speed ** 3);
    before = p;
  }
  return { P, lut, len: lut[TABLE]!, end: { x: b.x, z: b.z, tx: b.tx, tz: b.tz }, kmax };
}

/** The place so many metres along, and straight on behind the end. */
export function bez(curve: Curve, s: number): { x: number; z: number; tx: number; tz: number } {
  const { lut, len, end } = curve;
  if (s >= len) {
    const more = s - len;
    return { x: end.x + end.tx * more, z: end.z + end.tz * more, tx: end.tx, tz: end.tz };
  }
  let k = 0;
  while (k < TABLE - 1 && lut[k + 1]! < s) k++;
  const t = clamp((s - lut[k]!) / (lut[k + 1]! - lut[k]! || 1), 0, 1);
  const { x, z, dx, dz } = bezAt(curve, (k + t) / TABLE);
  const length = Math.hypot(dx, dz) || 1;
  return { x, z, tx: dx / length, tz: dz / length };
}
