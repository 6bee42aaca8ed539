import { M4 } from '#lib/gpu/matrices.ts';

type Triple = readonly [number, number, number];

export const perspective = (angle: number, aspect: number, near: number, far: number): Float32Array =>
  M4.perspective((angle * 180) / Math.PI, aspect, near, far);
export const lookFrom = (eye: Triple, at: Triple): Float32Array => M4.lookAt(eye, at);
export const multiply = (a: Float32Array, b: Float32Array): Float32Array => M4.mul(a, b);

/** By elimination; the camera's matrix always has an inverse. */
export function invert(m: Float32Array): Float32Array {
  const rows = [0, 1, 2, 3].map((row) => [
    ...[0, 1, 2, 3].map((column) => m[column * 4 + row]!),
    ...[0, 1, 2, 3].map((column) => Number(column === row)),
  ]);
  for (let at = 0; at < 4; at++) {
    let pivot = at;
    for (let row = at + 1; row < 4; row++) if (Math.abs(rows[row]![at]!) > Math.abs(rows[pivot]![at]!)) pivot = row;
    [rows[at], rows[pivot]] = [rows[pivot]!, rows[at]!];
    const scale = rows[at]![at]! || 1e-9;
    rows[at] = rows[at]!.map((value) => value / scale);
    for (let row = 0; row < 4; row++) {
      const factor = rows[row]![at]!;
      if (row !== at) rows[row] = rows[row]!.map((value, column) => value - factor * rows[at]![column]!);
    }
  }
  const inverse = new Float32Array(16);
  for (let row = 0; row < 4; row++)
    for (let column = 0; column < 4; column++) inverse[column * 4 + row] = rows[row]![4 + column]!;
  return inverse;
}
