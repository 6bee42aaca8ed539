import { type Matrix, V3 } from './matrices.ts';
import type { DrawOptions, Renderer } from './renderer.ts';

type Triple = readonly number[];

export interface Plane {
  /** A point on it, and the direction in which it looks. */
  at: Triple;
  facing: Triple;
}
export const floorAt = (height: number): Plane => ({ at: [0, height, 0], facing: [0, 1, 0] });

/**
 * Moves every point along the light until it lies on the plane, a little before it. From a lamp at a point (`lamp`) shadows
 * grow with the distance. For `pre` in the options of a draw.
 */
export function shadowMatrix(plane: Plane, light: { dir: Triple } | { lamp: Triple }, lift = 0.004): Matrix {
  const n = V3.norm(plane.facing);
  const height = V3.dot(n, plane.at) + lift;
  let source: Triple;
  if ('lamp' in light) source = [...light.lamp, 1];
  else {
    // Light that only grazes the plane would throw shadows without an end.
    const dir = V3.norm(light.dir);
    const along = V3.dot(n, dir);
    const steep = along < -0.15 ? dir : V3.sub(dir, V3.mul(n, along + 0.15));
    source = [...V3.mul(steep, -1), 0];
  }
  const all = [...n, -height];
  const dot = all.reduce((sum, part, at) => sum + part * source[at]!, 0);
  const matrix = new Float32Array(16);
  for (let column = 0; column < 4; column++) {
    for (let row = 0; row < 4; row++) {
      matrix[column * 4 + row] = ((row === column ? dot : 0) - source[row]! * all[column]!) / dot;
    }
  }
  return matrix;
}

/**
 * Throws whatever is drawn meanwhile onto a plane as one even shadow, however many parts lie over each other:
 * `throwShadows(r, floorAt(0), { dir: light.sunDir }, (options) => r.draw(mesh, place, options));`
 */
export function throwShadows(
  r: Renderer,
  plane: Plane,
  light: { dir: Triple } | { lamp: Triple },
  draw: (options: DrawOptions) => void,
  dark = 0.4,
): void {
  const pre = shadowMatrix(plane, light);
  r.once(() => draw({ pre, flat: [0.01, 0.01, 0.04, dark], blend: true, noFog: true }));
}
