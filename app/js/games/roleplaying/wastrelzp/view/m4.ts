/*
 * Small matrix and vector arithmetic for placing pieces, aiming a camera and projecting. Matrices
 * are stored column after column, with the translation in entries 12 to 14, and act on column
 * vectors, so in a product the right factor works first. `trs` builds on `eulerMat`, and `lookAt`
 * reduces to `view`. Nothing is kept between calls: results are new arrays, except where a caller
 * hands in `out`.
 */
import type { Triple3 } from '../rules/records.ts';

/** Sixteen numbers by columns. */
export type Matrix = Float32Array;
type V = readonly number[];

/** Turns are right-handed about their axis; a placed piece turns the other way. */
export const M4 = {
  ident: (): Matrix => new Float32Array([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1]),
  /** First `b`, then `a`. */
  mul(a: Matrix, b: Matrix, out: Matrix = new Float32Array(16)): Matrix {
    for (let c = 0; c < 16; c += 4) {
      // A column of `b` is read before the same column of `out` is written, so `out` may be `b`
      // itself. It must not be `a`, which is needed whole for the later columns.
      const [x, y, z, w] = [b[c]!, b[c + 1]!, b[c + 2]!, b[c + 3]!];
      for (let r = 0; r < 4; r++) out[c + r] = a[r]! * x + a[r + 4]! * y + a[r + 8]! * z + a[r + 12]! * w;
    }
    return out;
  },
  translate: (x: number, y: number, z: number): Matrix =>
    new Float32Array([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, z, 1]),
  scale: (x: number, y = x, z = x): Matrix => new Float32Array([x, 0, 0, 0, 0, y, 0, 0, 0, 0, z, 0, 0, 0, 0, 1]),
  /** Pitches, then yaws, then moves; a roll comes first. */
  trs(tx: number, ty: number, tz: number, yaw = 0, pitch = 0, roll = 0): Matrix {
    // Mind the order: `eulerMat` takes pitch before yaw, `trs` yaw before pitch.
    const m = eulerMat(pitch, yaw, roll);
    m[12] = tx;
    m[13] = ty;
    m[14] = tz;
    return m;
  },
  // Takes the point's fourth coordinate as 1 and does not divide by the resulting one, so it suits
  // moves, turns and scales but not `perspective`.
  transform: (m: Matrix, [x, y, z]: V): [number, number, number] => [
    m[0]! * x! + m[4]! * y! + m[8]! * z! + m[12]!,
    m[1]! * x! + m[5]! * y! + m[9]! * z! + m[13]!,
    m[2]! * x! + m[6]! * y! + m[10]! * z! + m[14]!,
  ],
  // Leaves the translation out, as a direction has no place. A scale in the matrix also changes
  // its length.
  dir: (m: Matrix, [x, y, z]: V): [number, number, number] => [
    m[0]! * x! + m[4]! * y! + m[8]! * z!,
    m[1]! * x! + m[5]! * y! + m[9]! * z!,
    m[2]! * x! + m[6]! * y! + m[10]! * z!,
  ],
  // `fov` is the full vertical angle in radians. Depth goes from -1 at `near` to 1 at `far`: with
  // 1 and 3, z = -1 gives (2 - 3) / 1 = -1 and z = -3 gives (6 - 3) / 3 = 1. `near` must be above
  // 0 and differ from `far`.
  perspective(fov: number, aspect: number, near: number, far: number): Matrix {
    const f = 1 / Math.tan(fov / 2);
    const n = 1 / (near - far);
    return new Float32Array([f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (far + near) * n, -1, 0, 0, 2 * far * near * n, 0]);
  },
  // Shows a square reaching `half` to each side; depth covers the same -1 to 1, but evenly.
  ortho(half: number, near: number, far: number): Matrix {
    const n = 1 / (near - far);
    return new Float32Array([1 / half, 0, 0, 0, 0, 1 / half, 0, 0, 0, 0, 2 * n, 0, 0, 0, (far + near) * n, 1]);
  },
  /** What a camera at this place sees: yaw 0 looks along −z, positive pitch up. */
  view(x: number, y: number, z: number, yaw: number, pitch: number, roll = 0): Matrix {
    // A growing yaw swings the view from −z toward +x, whereas the yaw of `trs` swings −z toward
    // −x. A piece that is to face where the camera looks needs the yaw negated.
    const f: Triple3 = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), -Math.cos(yaw) * Math.cos(pitch)];
    // Kept level and independent of the pitch, so it stays defined even when looking straight up
    // or down.
    const r: Triple3 = [Math.cos(yaw), 0, Math.sin(yaw)];
    const u: Triple3 = [r[1] * f[2] - r[2] * f[1], r[2] * f[0] - r[0] * f[2], r[0] * f[1] - r[1] * f[0]];
    const [c, s] = [Math.cos(roll), Math.sin(roll)];
    // Roll turns right and up within the picture and leaves the line of sight alone. The axes then
    // fill the rows of the matrix, which undoes the camera's turn, and the last column undoes its
    // position.
    const [rx, ry, rz] = [r[0] * c + u[0] * s, r[1] * c + u[1] * s, r[2] * c + u[2] * s];
    const [ux, uy, uz] = [u[0] * c - r[0] * s, u[1] * c - r[1] * s, u[2] * c - r[2] * s];
    // biome-ignore format: a column to a row
    return new Float32Array([
      rx, ux, -f[0], 0,
      ry, uy, -f[1], 0,
      rz, uz, -f[2], 0,
      -(rx * x + ry * y + rz * z), -(ux * x + uy * y + uz * z), f[0] * x + f[1] * y + f[2] * z, 1,
    ]);
  },
  lookAt(eye: V, at: V): Matrix {
    // Yaw is measured from −z, so a target straight toward +x gives a quarter turn; pitch compares
    // the rise with the level distance.
    const [dx, dy, dz] = [at[0]! - eye[0]!, at[1]! - eye[1]!, at[2]! - eye[2]!];
    return M4.view(eye[0]!, eye[1]!, eye[2]!, Math.atan2(dx, -dz), Math.atan2(dy, Math.hypot(dx, dz)));
  },
  invert(m: Matrix): Matrix {
    const [a, b, c, d, e, f, g, h, i, j, k, l, n, o, p, q] = m as unknown as number[] as [
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
      number,
    ];
    // The 2 × 2 minors of the first two columns; the `c` values are those of the last two.
    // Together they give both the determinant and the cofactors.
    const [s0, s1, s2] = [a * f - b * e, a * g - c * e, a * h - d * e];
    const [s3, s4, s5] = [b * g - c * f, b * h - d * f, c * h - d * g];
    const [c5, c4, c3] = [k * q - l * p, j * q - l * o, j * p - k * o];
    const [c2, c1, c0] = [i * q - l * n, i * p - k * n, i * o - j * n];
    // Holds the reciprocal of the determinant. If that is 0, dividing by 1 instead keeps the
    // entries finite, but the result is then no inverse.
    const det = 1 / (s0 * c5 - s1 * c4 + s2 * c3 + s3 * c2 - s4 * c1 + s5 * c0 || 1);
    // biome-ignore format: a column to a row
    return new Float32Array(
      [
        f * c5 - g * c4 + h * c3, -b * c5 + c * c4 - d * c3, o * s5 - p * s4 + q * s3, -j * s5 + k * s4 - l * s3,
        -e * c5 + g * c2 - h * c1, a * c5 - c * c2 + d * c1, -n * s5 + p * s2 - q * s1, i * s5 - k * s2 + l * s1,
        e * c4 - f * c2 + h * c0, -a * c4 + b * c2 - d * c0, n * s4 - o * s2 + q * s0, -i * s4 + j * s2 - l * s0,
        -e * c3 + f * c1 - g * c0, a * c3 - b * c1 + c * c0, -n * s3 + o * s1 - p * s0, i * s3 - j * s1 + k * s0,
      ].map((value) => value * det),
    );
  },
};

/** Ry · Rx · Rz: z turns first, y last. */
export function eulerMat(rx: number, ry: number, rz: number, out: Matrix = new Float32Array(16)): Matrix {
  const [cx, sx, cy, sy, cz, sz] = [Math.cos(rx), Math.sin(rx), Math.cos(ry), Math.sin(ry), Math.cos(rz), Math.sin(rz)];
  out[0] = cy * cz + sy * sx * sz;
  out[1] = cx * sz;
  out[2] = -sy * cz + cy * sx * sz;
  out[4] = -cy * sz + sy * sx * cz;
  out[5] = cx * cz;
  out[6] = sy * sz + cy * sx * cz;
  out[8] = sy * cx;
  out[9] = -sx;
  out[10] = cy * cx;
  // All sixteen entries are written, so a reused `out` needs no clearing.
  out[3] = out[7] = out[11] = out[12] = out[13] = out[14] = 0;
  out[15] = 1;
  return out;
}

export const vec = {
  add: (a: V, b: V): Triple3 => [a[0]! + b[0]!, a[1]! + b[1]!, a[2]! + b[2]!],
  sub: (a: V, b: V): Triple3 => [a[0]! - b[0]!, a[1]! - b[1]!, a[2]! - b[2]!],
  mul: (a: V, k: number): Triple3 => [a[0]! * k, a[1]! * k, a[2]! * k],
  dot: (a: V, b: V): number => a[0]! * b[0]! + a[1]! * b[1]! + a[2]! * b[2]!,
  // Right-handed: x cross y gives z, and swapping the operands turns the sign.
  cross: (a: V, b: V): Triple3 => [
    a[1]! * b[2]! - a[2]! * b[1]!,
    a[2]! * b[0]! - a[0]! * b[2]!,
    a[0]! * b[1]! - a[1]! * b[0]!,
  ],
  len: (a: V): number => Math.hypot(a[0]!, a[1]!, a[2]!),
  norm(a: V): Triple3 {
    // A zero vector is divided by 1 and comes back as zeros rather than NaN.
    const length = Math.hypot(a[0]!, a[1]!, a[2]!) || 1;
    return [a[0]! / length, a[1]! / length, a[2]! / length];
  },
  // `t` is not clamped, so values outside 0 to 1 run on past the ends.
  lerp: (a: V, b: V, t: number): Triple3 => [
    a[0]! + (b[0]! - a[0]!) * t,
    a[1]! + (b[1]! - a[1]!) * t,
    a[2]! + (b[2]! - a[2]!) * t,
  ],
};
