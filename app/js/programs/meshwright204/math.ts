/** Points, directions and 4 × 4 matrices by columns (the translation stands in 12, 13, 14); angles in radians. */
export type Vec3 = [number, number, number];
export type Mat4 = number[];
/** Turn as [w, x, y, z]. */
export type Quat = [number, number, number, number];

/**
 * The vector helpers return new arrays and leave their arguments alone, so a result can be stored
 * without tying it to its source.
 */
export const add = (a: Vec3, b: Vec3): Vec3 => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const sub = (a: Vec3, b: Vec3): Vec3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const scale = (a: Vec3, by: number): Vec3 => [a[0] * by, a[1] * by, a[2] * by];
export const dot = (a: Vec3, b: Vec3): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const length = (a: Vec3): number => Math.hypot(a[0], a[1], a[2]);
export const distance = (a: Vec3, b: Vec3): number => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]);
/**
 * A share of 0 gives a, 1 gives b, and values outside that range go on along the line: from [0, 0,
 * 0] to [4, 0, 0], a share of 0.25 gives [1, 0, 0].
 */
export const mix = (a: Vec3, b: Vec3, share: number): Vec3 => add(a, scale(sub(b, a), share));
export const copy = (a: readonly number[]): Vec3 => [a[0]!, a[1]!, a[2]!];
export const cross = (a: Vec3, b: Vec3): Vec3 => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
/**
 * A vector of length 0 is divided by 1 and stays zero instead of turning into NaN.
 */
export const normalize = (a: Vec3): Vec3 => scale(a, 1 / (length(a) || 1));

/** Of a face with three or four corners, each a place in the list of points. */
export function faceNormal(points: readonly Vec3[], v: readonly number[]): Vec3 {
  const [a, b, c] = [points[v[0]!]!, points[v[1]!]!, points[v[2]!]!];
  if (v.length === 3) return normalize(cross(sub(b, a), sub(c, a)));
  // Four corners use the two diagonals, which also suits a quad that isn't flat. For the square
  // (0,0), (1,0), (1,1), (0,1) they are (1,1) and (-1,1), whose product points along +z: corners
  // running counterclockwise face the viewer.
  return normalize(cross(sub(c, a), sub(points[v[3]!]!, b)));
}

/**
 * An empty list gives the origin.
 */
export function mean(points: readonly Vec3[]): Vec3 {
  const sum: Vec3 = [0, 0, 0];
  for (const point of points) for (let i = 0; i < 3; i++) sum[i]! += point[i]!;
  return scale(sum, 1 / (points.length || 1));
}

export const identity = (): Mat4 => [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
export const translation = ([x, y, z]: Vec3): Mat4 => [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, z, 1];
export const scaling = ([x, y, z]: Vec3): Mat4 => [x, 0, 0, 0, 0, y, 0, 0, 0, 0, z, 0, 0, 0, 0, 1];
export const placeOf = (matrix: Mat4): Vec3 => [matrix[12]!, matrix[13]!, matrix[14]!];
/**
 * The axis keeps its length, so it also tells how far the matrix stretches that direction.
 */
export const axisOf = (matrix: Mat4, axis: number): Vec3 => [
  matrix[axis * 4]!,
  matrix[axis * 4 + 1]!,
  matrix[axis * 4 + 2]!,
];

/** First `b`, then `a`. */
export function multiply(a: Mat4, b: Mat4): Mat4 {
  // The product gets its own array, so a and b may be the same matrix. Each column of b is sent
  // through a.
  const product = new Array<number>(16);
  for (let column = 0; column < 16; column += 4) {
    const x = b[column]!;
    const y = b[column + 1]!;
    const z = b[column + 2]!;
    const w = b[column + 3]!;
    for (let row = 0; row < 4; row++)
      product[column + row] = a[row]! * x + a[row + 4]! * y + a[row + 8]! * z + a[row + 12]! * w;
  }
  return product;
}

/** A point through a matrix without perspective. */
export const apply = (m: Mat4, [x, y, z]: Vec3): Vec3 => [
  m[0]! * x + m[4]! * y + m[8]! * z + m[12]!,
  m[1]! * x + m[5]! * y + m[9]! * z + m[13]!,
  m[2]! * x + m[6]! * y + m[10]! * z + m[14]!,
];

/** A direction through a matrix: the translation has no part in it. */
export const applyTurn = (m: Mat4, [x, y, z]: Vec3): Vec3 => [
  m[0]! * x + m[4]! * y + m[8]! * z,
  m[1]! * x + m[5]! * y + m[9]! * z,
  m[2]! * x + m[6]! * y + m[10]! * z,
];

/** The inverse; a matrix that flattens space gives the identity. */
export function invert(matrix: Mat4): Mat4 {
  // Gauss-Jordan elimination: each row holds four values of the matrix and four of the identity.
  // Turning the left half into the identity leaves the inverse in the right half.
  const rows = [0, 1, 2, 3].map((row) => [
    ...[0, 4, 8, 12].map((column) => matrix[column + row]!),
    ...[0, 1, 2, 3].map((column) => (column === row ? 1 : 0)),
  ]);
  for (let column = 0; column < 4; column++) {
    let best = column;
    // The row with the largest value in this column becomes the pivot, which avoids dividing by
    // zero or by a needlessly small number.
    for (let row = column; row < 4; row++)
      if (Math.abs(rows[row]![column]!) > Math.abs(rows[best]![column]!)) best = row;
    const pivot = rows[best]!;
    const size = pivot[column]!;
    if (Math.abs(size) < 1e-14) return identity();
    // The pivot row was kept above, so the two rows can change places without losing one.
    rows[best] = rows[column]!;
    rows[column] = pivot.map((value) => value / size);
    // The column is cleared in the rows above as well as below, so no back substitution is needed.
    for (let row = 0; row < 4; row++) {
      const share = rows[row]![column]!;
      if (row !== column && share !== 0) rows[row] = rows[row]!.map((value, at) => value - share * rows[column]![at]!);
    }
  }
  // The rows are read out column by column, as Mat4 is stored.
  return [0, 1, 2, 3].flatMap((column) => rows.map((row) => row[column + 4]!));
}

/** Around x first, then y, then z. */
export function fromEuler([x, y, z]: Vec3): Mat4 {
  const [cx, cy, cz] = [Math.cos(x), Math.cos(y), Math.cos(z)];
  const [sx, sy, sz] = [Math.sin(x), Math.sin(y), Math.sin(z)];
  return [
    cy * cz,
    cy * sz,
    -sy,
    0,
    sx * sy * cz - cx * sz,
    sx * sy * sz + cx * cz,
    sx * cy,
    0,
    cx * sy * cz + sx * sz,
    cx * sy * sz - sx * cz,
    cx * cy,
    0,
    0,
    0,
    0,
    1,
  ];
}

/** The angles of a matrix whose axes have length 1. */
export function toEuler(m: Mat4): Vec3 {
  // This is the absolute cosine of the y angle; the y result therefore lies between -π/2 and π/2.
  const flat = Math.hypot(m[0]!, m[1]!);
  if (flat > 1e-6) return [Math.atan2(m[6]!, m[10]!), Math.atan2(-m[2]!, flat), Math.atan2(m[1]!, m[0]!)];
  // With y at a quarter turn, x and z turn about the same axis and can't be told apart. Z is set
  // to 0 and x takes it all: at y = 90°, x 50° and z 20° come back as x 30°, z 0°.
  return [Math.atan2(-m[9]!, m[5]!), Math.atan2(-m[2]!, flat), 0];
}

/**
 * The axis may have any length but zero. Half the angle goes in because a quaternion acts from
 * both sides: half a turn about z is [0, 0, 0, 1].
 */
export function turn(axis: Vec3, angle: number): Quat {
  const [x, y, z] = scale(normalize(axis), Math.sin(angle / 2));
  return [Math.cos(angle / 2), x, y, z];
}

/** First `b`, then `a`. */
export const multiplyTurns = (a: Quat, b: Quat): Quat => [
  a[0] * b[0] - a[1] * b[1] - a[2] * b[2] - a[3] * b[3],
  a[0] * b[1] + a[1] * b[0] + a[2] * b[3] - a[3] * b[2],
  a[0] * b[2] - a[1] * b[3] + a[2] * b[0] + a[3] * b[1],
  a[0] * b[3] + a[1] * b[2] - a[2] * b[1] + a[3] * b[0],
];

export function normalizeTurn(q: Quat): Quat {
  const size = Math.hypot(...q) || 1;
  return [q[0] / size, q[1] / size, q[2] / size, q[3] / size];
}

/**
 * Expects length 1; otherwise the matrix would also distort. A quaternion and its negative give
 * the same matrix, as its parts appear in pairs.
 */
export function fromTurn([w, x, y, z]: Quat): Mat4 {
  return [
    1 - 2 * (y * y + z * z),
    2 * (x * y + z * w),
    2 * (x * z - y * w),
    0,
    2 * (x * y - z * w),
    1 - 2 * (x * x + z * z),
    2 * (y * z + x * w),
    0,
    2 * (x * z + y * w),
    2 * (y * z - x * w),
    1 - 2 * (x * x + y * y),
    0,
    0,
    0,
    0,
    1,
  ];
}

/** Whether a matrix turns right hands into left ones: faces then run the other way round. */
export const isMirrored = (m: Mat4): boolean => dot(cross(axisOf(m, 0), axisOf(m, 1)), axisOf(m, 2)) < 0;
