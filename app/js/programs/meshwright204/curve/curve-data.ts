/*
 * Holds the shape of curve, surface and text data and the functions that make and copy its parts.
 * One Curve block serves all three, told apart by cutype, and owns a list of splines. A Bézier
 * spline keeps its knots in bezt, a poly or NURBS spline its points in bp, and the other list
 * stays empty. The makers fill in defaults; copySpline gives a copy that shares no knot, point or
 * vector, which the edit commands rely on for cancelling.
 */
import type { Main } from '../data/main.ts';
import type { Id, Material, SceneObject } from '../data/types.ts';
import type { Vec3 } from '../math.ts';

export type HandleType = 'auto' | 'vector' | 'align' | 'free';
export type KnotKind = 'uniform' | 'endpoint' | 'bezier';

/** A knot with its two handles: `vec` is first handle, knot, second handle, and `f1` to `f3` tell which are selected. */
export interface BezierKnot {
  vec: [Vec3, Vec3, Vec3];
  f1: boolean;
  f2: boolean;
  f3: boolean;
  /**
   * Type of the handle in vec[0]; h2 belongs to vec[2]. Whoever reverses a knot must swap these
   * together with the vectors.
   */
  h1: HandleType;
  h2: HandleType;
}

/** Place and weight of a point of a poly or NURBS spline. */
export interface ControlPoint {
  /**
   * The fourth number is the weight, so code that moves a point has to carry it over.
   */
  co: [number, number, number, number];
  f: boolean;
}

export interface Spline {
  type: 'bezier' | 'poly' | 'nurbs';
  cyclic: { u: boolean; v: boolean };
  resolu: number;
  resolv: number;
  /**
   * Material slot, the number selectMaterial compares with.
   */
  mat: number;
  bezt: BezierKnot[];
  /** A surface has `pntsv` rows of `pntsu` points. */
  bp: ControlPoint[];
  /**
   * For points, bp holds row after row: the point in row r and column c is at r * pntsu + c. A
   * plain curve has one row.
   */
  pntsu: number;
  pntsv: number;
  orderu: number;
  orderv: number;
  knotsu: KnotKind;
  knotsv: KnotKind;
}

/**
 * The fields from str onwards describe text and have values in curves and surfaces too.
 */
export interface Curve extends Id {
  cutype: 'curve' | 'surf' | 'font';
  nurbs: Spline[];
  flag: Record<'front' | 'back' | 'd3' | 'uvorco' | 'noPunoFlip' | 'path' | 'follow', boolean>;
  width: number;
  ext1: number;
  ext2: number;
  bevresol: number;
  bevobj: SceneObject | null;
  resolu: number;
  resolv: number;
  pathlen: number;
  mats: (Material | null)[];
  texspace: { center: Vec3; size: Vec3 } | null;
  str: string;
  pos: number;
  fsize: number;
  linedist: number;
  spacing: number;
  shear: number;
  xof: number;
  yof: number;
  spacemode: 'left' | 'middle' | 'right' | 'flush';
  textoncurve: SceneObject | null;
  family: string;
  vfont: string;
  /**
   * Counted up when the data changes, as fontToCurve does after replacing the splines.
   */
  stamp: number;
}

export const newCurveData = (main: Main, name: string, cutype: Curve['cutype']): Curve =>
  main.add('CU', name, {
    cutype,
    nurbs: [],
    flag: { front: true, back: true, d3: false, uvorco: false, noPunoFlip: false, path: false, follow: false },
    width: 1,
    ext1: 0,
    ext2: 0,
    bevresol: 0,
    bevobj: null,
    resolu: 6,
    resolv: 6,
    pathlen: 100,
    mats: [],
    texspace: null,
    str: 'Text',
    pos: 4,
    fsize: 1,
    linedist: 1,
    spacing: 1,
    shear: 0,
    xof: 0,
    yof: 0,
    spacemode: 'left',
    textoncurve: null,
    family: '',
    vfont: 'MWfont',
    stamp: 0,
  });

/**
 * The given fields come last and override the defaults. All points passed in bp count as one row,
 * so a surface must pass pntsu and pntsv itself: 16 points alone would make a row of 16.
 */
export function newSpline(type: Spline['type'], fields: Partial<Spline> = {}): Spline {
  return {
    type,
    cyclic: { u: false, v: false },
    resolu: 6,
    resolv: 6,
    mat: 0,
    bezt: [],
    bp: [],
    pntsu: fields.bp?.length ?? 0,
    pntsv: 1,
    orderu: type === 'poly' ? 2 : 4,
    orderv: 1,
    knotsu: 'uniform',
    knotsv: 'uniform',
    ...fields,
  };
}

/**
 * New points are selected and weigh 1 unless told otherwise.
 */
export const controlPoint = ([x, y, z]: Vec3, weight = 1, f = true): ControlPoint => ({ co: [x, y, z, weight], f });

/**
 * Keeps the vectors it is given without copying them, so a caller that reuses one shares it. All
 * three parts start selected.
 */
export const bezierKnot = (before: Vec3, at: Vec3, after: Vec3, handle: HandleType = 'auto'): BezierKnot => ({
  vec: [before, at, after],
  f1: true,
  f2: true,
  f3: true,
  h1: handle,
  h2: handle,
});

/** A copy that can be edited; also what a copied object gets. */
export const copySpline = (spline: Spline): Spline => ({
  ...spline,
  cyclic: { ...spline.cyclic },
  bezt: spline.bezt.map((knot) => ({ ...knot, vec: knot.vec.map((co) => [...co]) as BezierKnot['vec'] })),
  bp: spline.bp.map(({ co, f }) => ({ co: [...co], f })),
});

/**
 * Adds the curve to the known kinds of data blocks, so that the key CU stands for a Curve in the
 * types.
 */
declare module '../data/types.ts' {
  interface Blocks {
    CU: Curve;
  }
}
