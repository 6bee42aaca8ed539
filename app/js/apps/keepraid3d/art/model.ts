import { type Colour, hex, mix, rgb } from './colours.ts';
import { Pic } from './picture.ts';

/** Models stand on z = 0 and look along −y, towards the viewer; x grows to the viewer's right. */
export type Vector = readonly [x: number, y: number, z: number];
type Matrix = readonly number[];

export interface Material {
  c: Colour;
  /** Reflects the light in a small spot. */
  shine?: number;
  /** Shines by itself. */
  glow?: boolean;
}

interface Common {
  m?: Colour | Material;
  /** The colour of the side turned away from the light. */
  g?: Colour;
}
export interface Ellipsoid extends Common {
  t: 'ell';
  c: Vector;
  r: Vector;
  rot?: readonly number[];
}
export interface Box extends Common {
  t: 'box';
  c: Vector;
  /** Half extents. */
  h: Vector;
  rot?: readonly number[];
}
export interface Capsule extends Common {
  t: 'cap';
  a: Vector;
  b: Vector;
  r: number;
  /** The radius at b where it differs. */
  rb?: number;
}
export type Primitive = Ellipsoid | Box | Capsule;

export interface Model {
  prims: Primitive[];
  marks: Record<string, { p: Vector }>;
}

export type Prepared = Primitive & { mat: Material; g: Colour; Rm?: Matrix; Rt?: Matrix; bc: Vector; br: number };

export interface View {
  w?: number;
  h?: number;
  /** Pixels for each unit. */
  scale?: number;
  /** Where the origin of the model lies in the picture. */
  cx?: number;
  cy?: number;
  /** Turned to its left, tipped to its side, seen from above; in radians. */
  yaw?: number;
  tip?: number;
  pitch?: number;
  outline?: boolean;
}

const magenta = hex('#ff00ff');

/** The rotation matrix Rz · Ry · Rx, row by row. */
export function euler(rot: readonly number[] = []): Matrix {
  const [x = 0, y = 0, z = 0] = rot;
  const [cx, sx, cy, sy, cz, sz] = [Math.cos(x), Math.sin(x), Math.cos(y), Math.sin(y), Math.cos(z), Math.sin(z)];
  return [
    cz * cy,
    cz * sy * sx - sz * cx,
    cz * sy * cx + sz * sx,
    sz * cy,
    sz * sy * sx + cz * cx,
    sz * sy * cx - cz * sx,
    -sy,
    cy * sx,
    cy * cx,
  ];
}

const transpose = (m: Matrix): Matrix => [m[0]!, m[3]!, m[6]!, m[1]!, m[4]!, m[7]!, m[2]!, m[5]!, m[8]!];

export function turned(m: Matrix, [x, y, z]: Vector): [number, number, number] {
  return [m[0]! * x + m[1]! * y + m[2]! * z, m[3]! * x + m[4]! * y + m[5]! * z, m[6]! * x + m[7]! * y + m[8]! * z];
}

function product(a: Matrix, b: Matrix): Matrix {
  const result: number[] = [];
  for (let row = 0; row < 9; row += 3) {
    for (let column = 0; column < 3; column++) {
      result.push(a[row]! * b[column]! + a[row + 1]! * b[column + 3]! + a[row + 2]! * b[column + 6]!);
    }
  }
  return result;
}

/** A copy with its material, rotation matrices and a sphere around it. */
export function prepPrim(prim: Primitive): Prepared {
  const mat = typeof prim.m === 'object' ? prim.m : { c: prim.m ?? magenta };
  const g = prim.g ?? mat.c;
  if (prim.t === 'cap') {
    const { a, b, r, rb = r } = prim;
    const half = Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]) / 2;
    const bc: Vector = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2, (a[2] + b[2]) / 2];
    return { ...prim, mat, g, bc, br: half + Math.max(r, rb) + 0.01 };
  }
  const Rm = euler(prim.rot);
  const br = (prim.t === 'box' ? Math.hypot(...prim.h) : Math.max(...prim.r)) + 0.01;
  return { ...prim, mat, g, Rm, Rt: transpose(Rm), bc: prim.c, br };
}

/** Moves every part and mark; `rz` is added to the z angle of ellipsoids and boxes. */
export function transformModel(model: Model, fn: (point: Vector) => Vector, rz = 0): Model {
  return {
    prims: model.prims.map((prim) => {
      if (prim.t === 'cap') return { ...prim, a: fn(prim.a), b: fn(prim.b) };
      const [x = 0, y = 0, z = 0] = prim.rot ?? [];
      return { ...prim, c: fn(prim.c), rot: [x, y, z + rz] };
    }),
    marks: Object.fromEntries(Object.entries(model.marks).map(([name, { p }]) => [name, { p: fn(p) }])),
  };
}

const SAMPLES = 2;
const light: Vector = normalised([-0.5, 0.62, 0.6]); // From the left, the front and above, as the viewer sees it.
const halfway: Vector = normalised([light[0], light[1], light[2] + 1]);

function normalised([x, y, z]: Vector): Vector {
  const length = Math.hypot(x, y, z);
  return [x / length, y / length, z / length];
}

/** The nearest surfaces of a picture: what is hit, how far it is, and how it is turned. */
interface Surfaces {
  width: number;
  depth: Float32Array;
  colour: Uint32Array;
}

/** A model as a picture, seen without perspective. */
export function renderModel(model: Model, view: View = {}): Pic {
  const { w = 64, h = 64, scale = 1, cx = w / 2, cy = h - 2, yaw = 0, tip = 0, pitch = 0 } = view;
  const upright = euler([pitch, 0, 0]);
  const camera = product(upright, product(euler([0, tip, 0]), euler([0, 0, yaw])));
  const width = w * SAMPLES;
  const size = width * h * SAMPLES;
  const surfaces = { width, depth: new Float32Array(size).fill(1e9), colour: new Uint32Array(size) };
  const grain = scale * SAMPLES;
  for (const prim of model.prims) {
    const prepared = prepPrim(prim);
    const [right, depth, up] = turned(camera, prepared.bc);
    const reach = prepared.br * grain;
    const column = cx * SAMPLES + right * grain;
    const row = cy * SAMPLES - up * grain;
    const hit = intersect(prepared, camera);
    const paint = painter(prepared);
    const toRow = Math.min(h * SAMPLES - 1, Math.ceil(row + reach));
    const toColumn = Math.min(width - 1, Math.ceil(column + reach));
    for (let y = Math.max(0, Math.floor(row - reach)); y <= toRow; y++) {
      const v = (cy * SAMPLES - y - 0.5) / grain;
      for (let x = Math.max(0, Math.floor(column - reach)); x <= toColumn; x++) {
        const at = y * width + x;
        if (surfaces.depth[at]! < depth - prepared.br) continue;
        if (!hit((x + 0.5 - cx * SAMPLES) / grain, v) || found.t >= surfaces.depth[at]!) continue;
        surfaces.depth[at] = found.t;
        surfaces.colour[at] = paint();
      }
    }
  }
  return reduce(surfaces, w, h, view.outline ?? true);
}

/** The last hit: its depth, and the normal as right, up and towards the viewer. */
const found = { t: 0, nx: 0, ny: 0, nz: 0 };

function painter({ mat, g }: Prepared): () => Colour {
  const { c, shine = 0, glow = false } = mat;
  if (glow) return () => c;
  return () => {
    const facing = found.nx * light[0] + found.ny * light[1] + found.nz * light[2];
    // Few steps of brightness, as if from a palette.
    const lit = Math.round((0.5 + 0.5 * facing) * 12) / 12;
    const spot = shine
      ? shine * Math.max(0, found.nx * halfway[0] + found.ny * halfway[1] + found.nz * halfway[2]) ** 18
      : 0;
    const base = mix(g, c, Math.min(1, lit * 1.25));
    const k = 0.38 + 0.82 * lit;
    return rgb(
      (base & 255) * k + 255 * spot,
      ((base >> 8) & 255) * k + 250 * spot,
      ((base >> 16) & 255) * k + 240 * spot,
    );
  };
}

/** A test of the ray through (u, v) of the picture plane; depth grows away from the viewer. */
function intersect(prim: Prepared, camera: Matrix): (u: number, v: number) => boolean {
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

/** Joins the samples of each pixel, and draws dark lines where one thing stands before another. */
function reduce({ width, depth, colour }: Surfaces, w: number, h: number, outline: boolean): Pic {
  const picture = new Pic(w, h);
  const depths = new Float32Array(w * h).fill(1e9);
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      let [count, r, g, b] = [0, 0, 0, 0];
      for (let sample = 0; sample < SAMPLES * SAMPLES; sample++) {
        const at = (y * SAMPLES + Math.floor(sample / SAMPLES)) * width + x * SAMPLES + (sample % SAMPLES);
        const one = colour[at]!;
        if (!one) continue;
        count++;
        r += one & 255;
        g += (one >> 8) & 255;
        b += (one >> 16) & 255;
        depths[y * w + x] = Math.min(depths[y * w + x]!, depth[at]!);
      }
      if (count * 2 < SAMPLES * SAMPLES) depths[y * w + x] = 1e9;
      else picture.px[y * w + x] = rgb(r / count, g / count, b / count);
    }
  }
  return outline ? withLines(picture, depths) : picture;
}

function withLines(picture: Pic, depths: Float32Array): Pic {
  const { w, h } = picture;
  const depthAt = (x: number, y: number) => (x < 0 || y < 0 || x >= w || y >= h ? 0 : depths[y * w + x]!);
  return picture.map((old, x, y) => {
    if (!old) return 0;
    const own = depths[y * w + x]!;
    let k = 1;
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      const other = depthAt(x + dx, y + dy);
      if (other > 1e8) k = Math.min(k, 0.5);
      else if (own - other > 2.5) k = Math.min(k, 0.72);
    }
    return k === 1 ? old : mix(rgb(0, 0, 8), old, k);
  });
}
