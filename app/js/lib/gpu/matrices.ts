import { lookAt, normalize, perspective, type Vector } from '../vector.ts';

/** Sixteen numbers by columns; the translation stands in elements 12 to 14. */
export type Matrix = Float32Array;
type Numbers = ArrayLike<number>;

/** One by one: a list would be read as something unknown, which takes several times as long. */
function fromNumbers(...numbers: number[]): Matrix {
  const matrix = new Float32Array(16);
  for (let at = 0; at < 16; at++) matrix[at] = numbers[at]!;
  return matrix;
}

function multiply(a: Numbers, b: Numbers): Matrix {
  const product = new Float32Array(16);
  const [a0, a1, a2, a3] = [a[0]!, a[1]!, a[2]!, a[3]!];
  const [a4, a5, a6, a7] = [a[4]!, a[5]!, a[6]!, a[7]!];
  const [a8, a9, a10, a11] = [a[8]!, a[9]!, a[10]!, a[11]!];
  const [a12, a13, a14, a15] = [a[12]!, a[13]!, a[14]!, a[15]!];
  for (let column = 0; column < 16; column += 4) {
    const x = b[column]!;
    const y = b[column + 1]!;
    const z = b[column + 2]!;
    const w = b[column + 3]!;
    product[column] = a0 * x + a4 * y + a8 * z + a12 * w;
    product[column + 1] = a1 * x + a5 * y + a9 * z + a13 * w;
    product[column + 2] = a2 * x + a6 * y + a10 * z + a14 * w;
    product[column + 3] = a3 * x + a7 * y + a11 * z + a15 * w;
  }
  return product;
}

/** The matrices of films. Angles are radians, but the field of view is in degrees. */
export const M4 = {
  ident: (): Matrix => fromNumbers(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1),
  translate: (x: number, y: number, z: number): Matrix => fromNumbers(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, z, 1),
  scale: (x: number, y = x, z = x): Matrix => fromNumbers(x, 0, 0, 0, 0, y, 0, 0, 0, 0, z, 0, 0, 0, 0, 1),
  rotX(angle: number): Matrix {
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    return fromNumbers(1, 0, 0, 0, 0, c, s, 0, 0, -s, c, 0, 0, 0, 0, 1);
  },
  rotY(angle: number): Matrix {
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    return fromNumbers(c, 0, -s, 0, 0, 1, 0, 0, s, 0, c, 0, 0, 0, 0, 1);
  },
  rotZ(angle: number): Matrix {
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    return fromNumbers(c, s, 0, 0, -s, c, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1);
  },
  /** First `b`, then `a`. */
  mul: multiply,
  /** The last one acts first: `chain(place, turn, size)`. */
  chain(...matrices: readonly Numbers[]): Matrix {
    if (matrices.length === 0) return M4.ident();
    let product: Numbers = matrices[0]!;
    for (let at = 1; at < matrices.length; at++) product = multiply(product, matrices[at]!);
    return product instanceof Float32Array && matrices.length > 1 ? product : new Float32Array(Array.from(product));
  },
  point: (m: Numbers, [x, y, z]: readonly number[]): V => [
    m[0]! * x! + m[4]! * y! + m[8]! * z! + m[12]!,
    m[1]! * x! + m[5]! * y! + m[9]! * z! + m[13]!,
    m[2]! * x! + m[6]! * y! + m[10]! * z! + m[14]!,
  ],
  /** Only turned and sized, not moved. */
  dir: (m: Numbers, [x, y, z]: readonly number[]): V => [
    m[0]! * x! + m[4]! * y! + m[8]! * z!,
    m[1]! * x! + m[5]! * y! + m[9]! * z!,
    m[2]! * x! + m[6]! * y! + m[10]! * z!,
  ],
  perspective: (degrees: number, aspect: number, near: number, far: number): Matrix =>
    perspective((degrees * Math.PI) / 180, aspect, near, far),
  lookAt: (eye: readonly number[], at: readonly number[], up: readonly number[] = [0, 1, 0]): Matrix =>
    lookAt(eye as unknown as Vector, at as unknown as Vector, steady(eye, at, up)),
};

/** A direction that is not the one of the view: looking straight down, "up" would be nowhere. */
function steady(eye: readonly number[], at: readonly number[], up: readonly number[]): Vector {
  const view = normalize([at[0]! - eye[0]!, at[1]! - eye[1]!, at[2]! - eye[2]!]);
  const above = normalize(up as unknown as Vector);
  const along = view[0] * above[0] + view[1] * above[1] + view[2] * above[2];
  return Math.abs(along) > 0.99999 ? [0, 0, view[1] > 0 ? 1 : -1] : above;
}

export type V = [x: number, y: number, z: number];
type Triple = readonly number[];

/** Operations on `[x, y, z]`. */
export const V3 = {
  add: (a: Triple, b: Triple): V => [a[0]! + b[0]!, a[1]! + b[1]!, a[2]! + b[2]!],
  sub: (a: Triple, b: Triple): V => [a[0]! - b[0]!, a[1]! - b[1]!, a[2]! - b[2]!],
  mul: (a: Triple, by: number): V => [a[0]! * by, a[1]! * by, a[2]! * by],
  dot: (a: Triple, b: Triple): number => a[0]! * b[0]! + a[1]! * b[1]! + a[2]! * b[2]!,
  cross: (a: Triple, b: Triple): V => [
    a[1]! * b[2]! - a[2]! * b[1]!,
    a[2]! * b[0]! - a[0]! * b[2]!,
    a[0]! * b[1]! - a[1]! * b[0]!,
  ],
  len: (a: Triple): number => Math.sqrt(a[0]! * a[0]! + a[1]! * a[1]! + a[2]! * a[2]!),
  norm(a: Triple): V {
    const length = V3.len(a) || 1;
    return [a[0]! / length, a[1]! / length, a[2]! / length];
  },
  /** Not limited to what lies between: `k` may leave 0 to 1. */
  lerp: (a: Triple, b: Triple, k: number): V => [
    a[0]! + (b[0]! - a[0]!) * k,
    a[1]! + (b[1]! - a[1]!) * k,
    a[2]! + (b[2]! - a[2]!) * k,
  ],
};

/**
 * Takes the world to the coordinates of a light pattern that is thrown in a direction: the square around `center` with
 * half its side `half` becomes 0 to 1.
 */
export function cookieMatrix(direction: Triple, center: Triple, half: number): Matrix {
  const view = M4.lookAt(V3.sub(center, V3.norm(direction)), center);
  const size = 0.5 / half;
  return M4.chain(M4.translate(0.5, 0.5, 0), M4.scale(size, size, 1), view);
}
