import type { Mat4 } from '../math.ts';
import type { Database } from './database.ts';

/** Triangles on the screen: x, y and nearness of three corners, and which triangle each comes from. */
export interface ScreenTriangles {
  corners: Float64Array;
  source: Int32Array;
  count: number;
}

interface Projection {
  matrix: Mat4;
  /** The scale from the middle of the picture to its edge, and the picture's size. */
  sx: number;
  sy: number;
  W: number;
  H: number;
  flat: boolean;
  near: number;
  far: number;
  /** By how much each surface counts as nearer than it is. */
  offsets?: readonly number[];
}

/**
 * Brings triangles onto a picture and cuts off what lies before the nearest plane. Nearness grows towards the eye and
 * evenly across a triangle: 1 / depth, or −depth without perspective.
 */
export function projectAll(
  database: Database,
  { matrix: m, sx, sy, W, H, flat, near, far, offsets }: Projection,
  wanted: (surface: number, t: number) => boolean,
): ScreenTriangles {
  const result: ScreenTriangles = {
    corners: new Float64Array(database.count * 9 + 9),
    source: new Int32Array(database.count + 1),
    count: 0,
  };
  const { world } = database;
  const view = new Float64Array(9);
  const emit = (points: ArrayLike<number>, t: number) => {
    if (result.count >= result.source.length) grow(result);
    const to = result.count * 9;
    const offset = offsets?.[database.surface[t]!] ?? 0;
    let [left, right, low, high] = [0, 0, 0, 0];
    for (let k = 0; k < 9; k += 3) {
      const depth = points[k + 2]!;
      const w = flat ? 1 : depth;
      const x = points[k]! / (w * sx);
      const y = points[k + 1]! / (w * sy);
      left += Number(x < -1);
      right += Number(x > 1);
      low += Number(y < -1);
      high += Number(y > 1);
      result.corners[to + k] = (x * 0.5 + 0.5) * W;
      result.corners[to + k + 1] = (y * 0.5 + 0.5) * H;
      result.corners[to + k + 2] = flat ? offset - depth : 1 / Math.max(near, depth - offset);
    }
    if (left === 3 || right === 3 || low === 3 || high === 3) return;
    result.source[result.count++] = t;
  };
  for (let t = 0; t < database.count; t++) {
    if (!wanted(database.surface[t]!, t)) continue;
    let before = 0;
    let beyond = 0;
    for (let k = 0; k < 9; k += 3) {
      const x = world[t * 9 + k]!;
      const y = world[t * 9 + k + 1]!;
      const z = world[t * 9 + k + 2]!;
      view[k] = m[0]! * x + m[4]! * y + m[8]! * z + m[12]!;
      view[k + 1] = m[1]! * x + m[5]! * y + m[9]! * z + m[13]!;
      const depth = -(m[2]! * x + m[6]! * y + m[10]! * z + m[14]!);
      view[k + 2] = depth;
      before += Number(depth < near);
      beyond += Number(depth > far);
    }
    if (before === 3 || beyond === 3) continue;
    if (before === 0) emit(view, t);
    else for (const piece of cut(view, near)) emit(piece, t);
  }
  return result;
}

function grow(triangles: ScreenTriangles): void {
  const corners = new Float64Array(triangles.corners.length * 2);
  corners.set(triangles.corners);
  const source = new Int32Array(triangles.source.length * 2);
  source.set(triangles.source);
  Object.assign(triangles, { corners, source });
}

/** What is left of a triangle behind the near plane: one or two triangles. */
function cut(view: Float64Array, near: number): number[][] {
  const kept: number[][] = [];
  for (let k = 0; k < 9; k += 3) {
    const a = [...view.subarray(k, k + 3)];
    const b = [...view.subarray((k + 3) % 9, ((k + 3) % 9) + 3)];
    if (a[2]! >= near) kept.push(a);
    if (a[2]! >= near === b[2]! >= near) continue;
    const t = (near - a[2]!) / (b[2]! - a[2]!);
    kept.push(a.map((value, i) => value + (b[i]! - value) * t));
  }
  return kept.slice(2).map((_, at) => [...kept[0]!, ...kept[at + 1]!, ...kept[at + 2]!]);
}
