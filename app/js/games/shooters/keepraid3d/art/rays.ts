import { type Capsule, type Matrix, type Prepared, product, transpose, turned, type Vector } from './model.ts';

/** The last hit: its depth, and the normal as right, up and towards the viewer. */
export const found = { t: 0, nx: 0, ny: 0, nz: 0 };

/** A test of the ray through (u, v) of the picture plane; depth grows away from the viewer. */
export function intersect(prim: Prepared, camera: Matrix): (u: number, v: number) => boolean {
  if (prim.t === 'cap') return slidingSphere(prim, camera);
  const [x0, z0, y0] = turned(camera, prim.c);
  const toLocal = product(prim.Rt!, transpose(camera));
  return prim.t === 'ell' ? ellipsoid(prim.r, toLocal, x0, y0, z0) : box(prim.h, toLocal, x0, y0, z0);
}

function ellipsoid(r: Vector, m: Matrix, x0: number, y0: number, z0: number) {
  const way = [m[1]! / r[0], m[4]! / r[1], m[7]! / r[2]] as const;
  const a = way[0] ** 2 + way[1] ** 2 + way[2] ** 2;
  return (u: number, v: number): boolean => {
    const dx = u - x0;
    const dy = v - y0;
    const px = (m[0]! * dx + m[2]! * dy) / r[0];
    const py = (m[3]! * dx + m[5]! * dy) / r[1];
    const pz = (m[6]! * dx + m[8]! * dy) / r[2];
    const b = px * way[0] + py * way[1] + pz * way[2];
    const inside = b * b - a * (px * px + py * py + pz * pz - 1);
    if (inside < 0) return false;
    const t = (-b - Math.sqrt(inside)) / a;
    const gx = (px + way[0] * t) / r[0];
    const gy = (py + way[1] * t) / r[1];
    const gz = (pz + way[2] * t) / r[2];
    const nx = m[0]! * gx + m[3]! * gy + m[6]! * gz;
    const nz = m[1]! * gx + m[4]! * gy + m[7]! * gz;
    const ny = m[2]! * gx + m[5]! * gy + m[8]! * gz;
    const length = Math.hypot(nx, ny, nz);
    found.t = z0 + t;
    found.nx = nx / length;
    found.ny = ny / length;
    found.nz = -nz / length;
    return true;
  };
}

function box(half: Vector, m: Matrix, x0: number, y0: number, z0: number) {
  return (u: number, v: number): boolean => {
    const dx = u - x0;
    const dy = v - y0;
    let near = -1e9;
    let far = 1e9;
    let side = 0;
    let sign = 1;
    for (let axis = 0; axis < 3; axis++) {
      const place = m[axis * 3]! * dx + m[axis * 3 + 2]! * dy;
      const way = m[axis * 3 + 1]!;
      if (Math.abs(way) < 1e-6) {
        if (Math.abs(place) > half[axis]!) return false;
        continue;
      }
      const one = (-Math.sign(way) * half[axis]! - place) / way;
      const other = (Math.sign(way) * half[axis]! - place) / way;
      if (one > near) {
        near = one;
        side = axis;
        sign = -Math.sign(way);
      }
      far = Math.min(far, other);
    }
    if (near > far) return false;
    found.t = z0 + near;
    found.nx = sign * m[side * 3]!;
    found.ny = sign * m[side * 3 + 2]!;
    found.nz = -sign * m[side * 3 + 1]!;
    return true;
  };
}

/**
 * A capsule is a sphere sliding from a to b. Its square under the root is q(s) = A s² + B s + C, and the place s where
 * the ray meets it first lies where the depth k s − √q(s) is least.
 */
function slidingSphere({ a, b, r, rb = r }: Capsule, camera: Matrix) {
  const [x0, z0, y0] = turned(camera, a);
  const [x1, z1, y1] = turned(camera, b);
  const dx = x1 - x0;
  const dy = y1 - y0;
  const k = z1 - z0;
  const grow = rb - r;
  const A = grow * grow - dx * dx - dy * dy;
  return (u: number, v: number): boolean => {
    const ux = u - x0;
    const uy = v - y0;
    const B = 2 * (r * grow + ux * dx + uy * dy);
    const C = r * r - ux * ux - uy * uy;
    let s = k < 0 ? 1 : 0;
    if (A < -1e-6) {
      const inside = B * B - 4 * A * C;
      if (inside < 0) return false;
      s = (-B + k * Math.sqrt(inside / (k * k - A))) / (2 * A);
      s = Math.max(0, Math.min(1, s));
    } else if (A * s * s + B * s + C < 0) {
      s = 1 - s;
    }
    const square = A * s * s + B * s + C;
    if (square < 0) return false;
    const root = Math.sqrt(square);
    const radius = r + grow * s;
    found.t = z0 + k * s - root;
    found.nx = (ux - dx * s) / radius;
    found.ny = (uy - dy * s) / radius;
    found.nz = root / radius;
    return true;
  };
}
