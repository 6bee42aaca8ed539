import { type Colour, hex } from '#lib/pixels.ts';

/** Models stand on z = 0 and look along −y, towards the viewer; x grows to the viewer's right. */
export type Vector = readonly [x: number, y: number, z: number];
export type Matrix = readonly number[];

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
interface Ellipsoid extends Common {
  t: 'ell';
  c: Vector;
  r: Vector;
  rot?: readonly number[];
}
interface Box extends Common {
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

export const transpose = (m: Matrix): Matrix => [m[0]!, m[3]!, m[6]!, m[1]!, m[4]!, m[7]!, m[2]!, m[5]!, m[8]!];

export function turned(m: Matrix, [x, y, z]: Vector): [number, number, number] {
  return [m[0]! * x + m[1]! * y + m[2]! * z, m[3]! * x + m[4]! * y + m[5]! * z, m[6]! * x + m[7]! * y + m[8]! * z];
}

export function product(a: Matrix, b: Matrix): Matrix {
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
