import { add, cross, dot, length, mix, normalize, scale, subtract, type Vector } from '#lib/vector.ts';

export { add, cross, dot, length, mix, normalize, scale, subtract, type Vector };

/** Turned about x, then y, then z. */
export function turned([x, y, z]: Vector, [ax, ay, az]: Vector): Vector {
  const [cx, sx, cy, sy, cz, sz] = [Math.cos(ax), Math.sin(ax), Math.cos(ay), Math.sin(ay), Math.cos(az), Math.sin(az)];
  const [y1, z1] = [y * cx - z * sx, y * sx + z * cx];
  const [x2, z2] = [x * cy + z1 * sy, z1 * cy - x * sy];
  return [x2 * cz - y1 * sz, x2 * sz + y1 * cz, z2];
}

/** The same turn taken back. */
export function turnedBack(point: Vector, [ax, ay, az]: Vector): Vector {
  return turned(turned(turned(point, [0, 0, -az]), [0, -ay, 0]), [-ax, 0, 0]);
}

export const mean = (points: readonly Vector[]): Vector =>
  scale(
    points.reduce<Vector>((sum, point) => add(sum, point), [0, 0, 0]),
    1 / (points.length || 1),
  );

/** A point turned around an axis that runs along x, y or z. */
export const around = (point: Vector, axis: number, angle: number): Vector =>
  turned(point, [0, 1, 2].map((at) => (at === axis ? angle : 0)) as unknown as Vector);
