/** Points, directions and colours as plain triples; matrices of 16 numbers by columns, as the GPU takes them. */
export type Vector = readonly [x: number, y: number, z: number];
type Quaternion = readonly [x: number, y: number, z: number, w: number];
export type Matrix = Float32Array | readonly number[];

export const add = (a: Vector, b: Vector): Vector => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const subtract = (a: Vector, b: Vector): Vector => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const scale = (a: Vector, by: number): Vector => [a[0] * by, a[1] * by, a[2] * by];
export const dot = (a: Vector, b: Vector): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const length = (a: Vector): number => Math.hypot(a[0], a[1], a[2]);
/**
 * A share of 0 gives `a` and 1 gives `b`; it is not clamped, so 1.5 goes on past `b`.
 */
export const mix = (a: Vector, b: Vector, share: number): Vector => add(a, scale(subtract(b, a), share));
export const cross = (a: Vector, b: Vector): Vector => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
/** The direction of a vector; one without length stays as it is. */
export const normalize = (a: Vector): Vector => scale(a, 1 / (length(a) || 1));

export const identity = (): Float32Array => new Float32Array([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1]);

/** First `b`, then `a`. */
export function multiply(a: Matrix, b: Matrix): Float32Array {
  const product = new Float32Array(16);
  for (let column = 0; column < 4; column++) {
    for (let row = 0; row < 4; row++) {
      let sum = 0;
      // The number in a row and column stands at `column * 4 + row`, so this is a row of `a` times
      // a column of `b`.
      for (let k = 0; k < 4; k++) sum += a[k * 4 + row]! * b[column * 4 + k]!;
      product[column * 4 + row] = sum;
    }
  }
  return product;
}

export function translation(x: number, y: number, z: number): Float32Array {
  return new Float32Array([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, z, 1]);
}

/**
 * A single argument scales all three axes alike.
 */
export function scaling(x: number, y = x, z = x): Float32Array {
  return new Float32Array([x, 0, 0, 0, 0, y, 0, 0, 0, 0, z, 0, 0, 0, 0, 1]);
}

/** By an angle in radians around an axis, counter-clockwise when the axis points at the viewer. */
export function rotation(angle: number, axis: Vector): Float32Array {
  return fromQuaternion(turn(angle, axis));
}

/** The field of view is the vertical one, in radians. */
export function perspective(fieldOfView: number, aspect: number, near: number, far: number): Float32Array {
  // A quarter turn of view gives 1: at distance d the picture reaches d up and d down.
  const reach = 1 / Math.tan(fieldOfView / 2);
  // Negative as long as `far` lies beyond `near`; the two must differ. With 0.1 and 10, a point at
  // z = −0.1 gets depth −0.1 and fourth part 0.1, which divides to −1.
  const depth = 1 / (near - far);
  return new Float32Array([
    reach / aspect,
    0,
    0,
    0,
    0,
    reach,
    0,
    0,
    0,
    0,
    (far + near) * depth,
    -1,
    0,
    0,
    2 * far * near * depth,
    0,
  ]);
}

export function lookAt(eye: Vector, target: Vector, up: Vector = [0, 1, 0]): Float32Array {
  // The camera looks along its negative z axis, so its z axis points from the target back to the
  // eye.
  const back = normalize(subtract(eye, target));
  // `up` must not run along the line of sight, nor may eye and target coincide: the cross product
  // would be 0 and the matrix could not be inverted.
  const right = normalize(cross(up, back));
  const above = cross(back, right);
  return new Float32Array([
    right[0],
    above[0],
    back[0],
    0,
    right[1],
    above[1],
    back[1],
    0,
    right[2],
    above[2],
    back[2],
    0,
    -dot(right, eye),
    -dot(above, eye),
    -dot(back, eye),
    1,
  ]);
}

/** A point through a matrix, divided by its fourth part. */
export function transform(matrix: Matrix, [x, y, z]: Vector): Vector {
  const part = (row: number) => matrix[row]! * x + matrix[row + 4]! * y + matrix[row + 8]! * z + matrix[row + 12]!;
  // A fourth part of 0 would divide to infinity; such a point is left undivided.
  const w = part(3) || 1;
  return [part(0) / w, part(1) / w, part(2) / w];
}

/** The inverse, or nothing for a matrix that flattens space. */
export function invert(matrix: Matrix): Float32Array | undefined {
  // Each row holds four numbers of the matrix and then four of the identity. The steps that turn
  // the left half into the identity turn the right half into the inverse.
  const rows = Array.from({ length: 4 }, (_, row) => [
    ...[0, 4, 8, 12].map((column) => matrix[column + row]!),
    ...[0, 1, 2, 3].map((column) => (column === row ? 1 : 0)),
  ]);
  for (let column = 0; column < 4; column++) {
    // Takes the row with the largest number in this column, which keeps rounding errors small and
    // avoids a 0 where another row has something better.
    let best = column;
    for (let row = column; row < 4; row++)
      if (Math.abs(rows[row]![column]!) > Math.abs(rows[best]![column]!)) best = row;
    const pivot = rows[best]!;
    // Nothing left to divide by: the columns depend on one another.
    if (Math.abs(pivot[column]!) < 1e-12) return undefined;
    rows[best] = rows[column]!;
    rows[column] = pivot.map((value) => value / pivot[column]!);
    for (let row = 0; row < 4; row++) {
      if (row === column) continue;
      // Clears this column in the rows above as well as below, so no second pass is needed.
      const share = rows[row]![column]!;
      rows[row] = rows[row]!.map((value, at) => value - share * rows[column]![at]!);
    }
  }
  // Reads the right halves back column by column.
  return new Float32Array([0, 1, 2, 3].flatMap((column) => rows.map((row) => row[column + 4]!)));
}

export function turn(angle: number, axis: Vector): Quaternion {
  // Half the angle goes in, because a quaternion acts twice on a vector. A quarter turn around y
  // gives y and w of about 0.707 each.
  const [x, y, z] = scale(normalize(axis), Math.sin(angle / 2));
  return [x, y, z, Math.cos(angle / 2)];
}

/** First `b`, then `a`. */
export function multiplyTurns(a: Quaternion, b: Quaternion): Quaternion {
  return [
    a[3] * b[0] + a[0] * b[3] + a[1] * b[2] - a[2] * b[1],
    a[3] * b[1] - a[0] * b[2] + a[1] * b[3] + a[2] * b[0],
    a[3] * b[2] + a[0] * b[1] - a[1] * b[0] + a[2] * b[3],
    a[3] * b[3] - a[0] * b[0] - a[1] * b[1] - a[2] * b[2],
  ];
}

/**
 * Expects a quaternion of length 1, as `turn` gives for an axis that has a length. For the quarter
 * turn around y, 2 * (x * z − y * w) is −1, so x goes to −z.
 */
function fromQuaternion([x, y, z, w]: Quaternion): Float32Array {
  return new Float32Array([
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
  ]);
}
