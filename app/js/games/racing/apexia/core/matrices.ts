/** Sixteen numbers by columns. */
export type Matrix = Float32Array<ArrayBuffer>;
/**
 * A place is on the inner side where a * x + b * y + c * z + d is 0 or more.
 */
export type Plane = readonly [a: number, b: number, c: number, d: number];

/**
 * Starts with zeros, so the builders below set only the other places.
 */
const make = (): Matrix => new Float32Array(16);

type Place = readonly [x: number, y: number, z: number];
export const M4 = {
  // The angle is the full height of the view in radians. Depth ends up from −1 at near to 1 at
  // far: with near 1 and far 3, m[10] is −2 and m[14] is −3, so z = −1 gives −1 / 1 and z = −3
  // gives 3 / 3.
  persp(fovY: number, aspect: number, near: number, far: number): Matrix {
    const f = 1 / Math.tan(fovY / 2);
    const m = make();
    m[0] = f / aspect;
    m[5] = f;
    m[10] = (far + near) / (near - far);
    // Puts −z into w, so that the later division makes far things small.
    m[11] = -1;
    m[14] = (2 * far * near) / (near - far);
    return m;
  },

  // Takes half sizes, as the box is centred on the line of sight. w stays 1, so distance does not
  // change the size.
  ortho(halfWidth: number, halfHeight: number, near: number, far: number): Matrix {
    const m = make();
    m[0] = 1 / halfWidth;
    m[5] = 1 / halfHeight;
    m[10] = 2 / (near - far);
    m[14] = (far + near) / (near - far);
    m[15] = 1;
    return m;
  },

  // The up direction must not run along the line of sight: the cross product would be 0 and the
  // side axis lost. The fallback length of 1 only keeps NaN out.
  lookAt([ex, ey, ez]: Place, [tx, ty, tz]: Place, [ux, uy, uz]: Place = [0, 1, 0]): Matrix {
    // The axis points from the target back to the eye, because the view looks along −z.
    let [zx, zy, zz] = [ex - tx, ey - ty, ez - tz];
    let length = Math.hypot(zx, zy, zz) || 1;
    zx /= length;
    zy /= length;
    zz /= length;
    let [xx, xy, xz] = [uy * zz - uz * zy, uz * zx - ux * zz, ux * zy - uy * zx];
    length = Math.hypot(xx, xy, xz) || 1;
    xx /= length;
    xy /= length;
    xz /= length;
    // Needs no scaling, as both of its factors have length 1 and stand at right angles.
    const [yx, yy, yz] = [zy * xz - zz * xy, zz * xx - zx * xz, zx * xy - zy * xx];
    const m = make();
    // The axes lie in the rows, which is the inverse of the eye's own turning; the last column
    // then moves the eye to the origin.
    m.set([xx, yx, zx, 0, xy, yy, zy, 0, xz, yz, zz, 0]);
    m[12] = -(xx * ex + xy * ey + xz * ez);
    m[13] = -(yx * ex + yy * ey + yz * ez);
    m[14] = -(zx * ex + zy * ey + zz * ez);
    m[15] = 1;
    return m;
  },

  /** `out` may be `b`, but not `a`. */
  mul(a: Matrix, b: Matrix, out: Matrix = make()): Matrix {
    for (let column = 0; column < 16; column += 4) {
      // The column of b is read whole before out is written, which is why both may be the same
      // array. All of a is needed for each column, so a must stay untouched. The product applies b
      // first, then a.
      const x = b[column]!;
      const y = b[column + 1]!;
      const z = b[column + 2]!;
      const w = b[column + 3]!;
      for (let row = 0; row < 4; row++)
        out[column + row] = a[row]! * x + a[4 + row]! * y + a[8 + row]! * z + a[12 + row]! * w;
    }
    return out;
  },

  /** Where the heading faces, the model's −z points. */
  pose([x, y, z]: Place, yaw: number, pitch = 0, roll = 0, s = 1, out: Matrix = make()): Matrix {
    // Turns by roll first, then pitch, then yaw. With yaw 0 the nose points to −z, and with a
    // quarter turn to +x, hence the minus; a positive pitch lifts it.
    const cy = Math.cos(-yaw);
    const sy = Math.sin(-yaw);
    const cp = Math.cos(pitch);
    const sp = Math.sin(pitch);
    const cr = Math.cos(roll);
    const sr = Math.sin(roll);
    out[0] = (cy * cr + sy * sp * sr) * s;
    out[1] = cp * sr * s;
    out[2] = (-sy * cr + cy * sp * sr) * s;
    // The zeros are written as well, since out may hold an older matrix.
    out[3] = 0;
    out[4] = (-cy * sr + sy * sp * cr) * s;
    out[5] = cp * cr * s;
    out[6] = (sy * sr + cy * sp * cr) * s;
    out[7] = 0;
    out[8] = sy * cp * s;
    out[9] = -sp * s;
    out[10] = cy * cp * s;
    out[11] = 0;
    out[12] = x;
    out[13] = y;
    out[14] = z;
    out[15] = 1;
    return out;
  },

  // Takes the view's six sides from a projection times view matrix, in the order left, right,
  // bottom, top, near, far.
  planes(m: Matrix): Plane[] {
    const row = (at: number) => [m[at]!, m[4 + at]!, m[8 + at]!, m[12 + at]!];
    const last = row(3);
    return [0, 1, 2].flatMap((at) =>
      [1, -1].map((sign): Plane => {
        // A point is in view while −w ≤ x ≤ w, and likewise for y and z. So w + x ≥ 0 is one side
        // and w − x ≥ 0 the other, each a sum of two rows.
        const [a, b, c, d] = row(at).map((value, k) => last[k]! + sign * value) as [number, number, number, number];
        // Scaled so that the plane's value is a distance in the units of the scene.
        const length = Math.hypot(a, b, c) || 1;
        return [a / length, b / length, c / length, d / length];
      }),
    );
  },

  invert(m: Matrix): Matrix {
    const [a00, a01, a02, a03, a10, a11, a12, a13, a20, a21, a22, a23, a30, a31, a32, a33] = m as unknown as number[] &
      Record<number, number>;
    // The 2 by 2 determinants of the first two columns, then those of the last two. Each entry of
    // the inverse is put together from three of them.
    const b = [
      a00! * a11! - a01! * a10!,
      a00! * a12! - a02! * a10!,
      a00! * a13! - a03! * a10!,
      a01! * a12! - a02! * a11!,
      a01! * a13! - a03! * a11!,
      a02! * a13! - a03! * a12!,
      a20! * a31! - a21! * a30!,
      a20! * a32! - a22! * a30!,
      a20! * a33! - a23! * a30!,
      a21! * a32! - a22! * a31!,
      a21! * a33! - a23! * a31!,
      a22! * a33! - a23! * a32!,
    ] as const;
    // Already the reciprocal, so the entries are multiplied by it. A matrix without an inverse
    // gives huge numbers instead of a division by zero.
    const det = 1 / (b[0] * b[11] - b[1] * b[10] + b[2] * b[9] + b[3] * b[8] - b[4] * b[7] + b[5] * b[6] || 1e-30);
    return new Float32Array(
      [
        a11! * b[11] - a12! * b[10] + a13! * b[9],
        a02! * b[10] - a01! * b[11] - a03! * b[9],
        a31! * b[5] - a32! * b[4] + a33! * b[3],
        a22! * b[4] - a21! * b[5] - a23! * b[3],
        a12! * b[8] - a10! * b[11] - a13! * b[7],
        a00! * b[11] - a02! * b[8] + a03! * b[7],
        a32! * b[2] - a30! * b[5] - a33! * b[1],
        a20! * b[5] - a22! * b[2] + a23! * b[1],
        a10! * b[10] - a11! * b[8] + a13! * b[6],
        a01! * b[8] - a00! * b[10] - a03! * b[6],
        a30! * b[4] - a31! * b[2] + a33! * b[0],
        a21! * b[2] - a20! * b[4] - a23! * b[0],
        a11! * b[7] - a10! * b[9] - a12! * b[6],
        a00! * b[9] - a01! * b[7] + a02! * b[6],
        a31! * b[1] - a30! * b[3] - a32! * b[0],
        a20! * b[3] - a21! * b[1] + a22! * b[0],
      ].map((value) => value * det),
    );
  },

  /** With w, which is 0 or less behind the eye. */
  apply(m: Matrix, x: number, y: number, z: number): [x: number, y: number, z: number, w: number] {
    // One row of the matrix times the point, whose own w is taken as 1.
    const row = (at: number) => m[at]! * x + m[4 + at]! * y + m[8 + at]! * z + m[12 + at]!;
    const w = row(3);
    const by = 1 / (w || 1e-9);
    return [row(0) * by, row(1) * by, row(2) * by, w];
  },

  boxVisible(
    planes: readonly Plane[],
    x0: number,
    y0: number,
    z0: number,
    x1: number,
    y1: number,
    z1: number,
  ): boolean {
    // For each plane only the corner farthest along its normal is tried; if even that one is
    // outside, the whole box is. For the plane 1, 0, 0, −2 and x from 0 to 1, that is 1 − 2 = −1,
    // so it is hidden. A box beyond a corner of the view, but not wholly behind one plane, still
    // counts as visible.
    for (const [a, b, c, d] of planes)
      if (a * (a > 0 ? x1 : x0) + b * (b > 0 ? y1 : y0) + c * (c > 0 ? z1 : z0) + d < 0) return false;
    return true;
  },

  // A new array for each call, so the caller may write into it.
  ident: (): Matrix => new Float32Array([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1]),
};
