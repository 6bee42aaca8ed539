/*
 * Makes the splines that the add menus offer, one table for curves and one for surfaces. Each
 * entry is a function that builds a new spline at every call, which matters because placing a
 * spline rewrites its points in place. Flat shapes lie in the XY plane around the origin, while
 * tube, sphere and donut are stacks of eight-point rings around the Z axis.
 */
import type { Vec3 } from '../math.ts';
import { calcBezHandles } from './bezier.ts';
import { bezierKnot, type ControlPoint, controlPoint, newSpline, type Spline } from './curve-data.ts';

/** Eight points on a circle of this radius hold a cubic spline of radius 1. */
const HOLD = 1.1083;
/**
 * At a knot, a uniform cubic spline through the pull of eight such points reaches (4 + 2 cos 45°)
 * / 6 = 0.902 of their radius, and 0.902 × 1.1083 is about 1. `at` decides in which plane the ring
 * lies.
 */
const eight = (radius: number, at: (x: number, y: number) => Vec3, weight = 1): ControlPoint[] =>
  Array.from({ length: 8 }, (_, step) => {
    // Steps 0 to 7 end at 315°; the first point is not repeated, as the cyclic flag closes the
    // ring.
    const angle = (step / 8) * 2 * Math.PI;
    return controlPoint(at(radius * Math.cos(angle), radius * Math.sin(angle)), weight);
  });

const row = (points: Vec3[]): ControlPoint[] => points.map((point) => controlPoint(point));

function bezierCurve(): Spline {
  // In both knots the handles lie on a straight line through the point, equally far from it.
  const bezt = [
    bezierKnot([-1.5, -0.5, 0], [-1, 0, 0], [-0.5, 0.5, 0], 'align'),
    bezierKnot([0, 0, 0], [1, 0, 0], [2, 0, 0], 'align'),
  ];
  return newSpline('bezier', { bezt });
}

function bezierCircle(): Spline {
  const places: Vec3[] = [
    [-1, 0, 0],
    [0, 1, 0],
    [1, 0, 0],
    [0, -1, 0],
  ];
  const bezt = places.map((at) => bezierKnot(at, at, at));
  const circle = newSpline('bezier', { bezt, cyclic: { u: true, v: false } });
  // Needs the finished spline with its cyclic flag. Until this call the handles sit on their
  // points, which would give a square with straight sides.
  calcBezHandles(circle);
  return circle;
}

/**
 * With 'endpoint' the curve begins and ends exactly on its outer points.
 */
const nurbsCurve = (): Spline =>
  newSpline('nurbs', {
    bp: row([
      [-1.5, 0, 0],
      [-1, 1, 0],
      [1, 1, 0],
      [1.5, 0, 0],
    ]),
    knotsu: 'endpoint',
  });
const nurbsCircle = (): Spline =>
  newSpline('nurbs', { bp: eight(HOLD, (x, y) => [x, y, 0]), cyclic: { u: true, v: false } });

export const curves: Record<string, () => Spline> = {
  bezier: bezierCurve,
  bezierCircle,
  nurbs: nurbsCurve,
  nurbsCircle,
  // A straight line of length 4, running from -2 to 2 along X.
  path: () =>
    newSpline('nurbs', {
      bp: row([
        [-2, 0, 0],
        [-1, 0, 0],
        [0, 0, 0],
        [1, 0, 0],
        [2, 0, 0],
      ]),
      knotsu: 'endpoint',
    }),
};

function patch(): Spline {
  const steps = [-1.5, -0.5, 0.5, 1.5];
  const inner = (value: number) => Math.abs(value) < 1;
  // X runs fastest, as nurbsSurface expects with row * pntsu + column. The four inner points are
  // raised to 1, the twelve on the rim stay at 0.
  const bp = steps.flatMap((y) => steps.map((x) => controlPoint([x, y, inner(x) && inner(y) ? 1 : 0])));
  return newSpline('nurbs', { bp, pntsu: 4, pntsv: 4, orderv: 4, knotsu: 'endpoint', knotsv: 'endpoint' });
}

/** Rings of eight points, each with its radius, height and weight. */
const turned = (
  rings: readonly (readonly [radius: number, z: number, weight?: number])[],
  fields: Partial<Spline>,
): Spline =>
  newSpline('nurbs', {
    bp: rings.flatMap(([radius, z, weight]) => eight(radius * HOLD, (x, y) => [x, y, z], weight)),
    pntsu: 8,
    pntsv: rings.length,
    cyclic: { u: true, v: false },
    ...fields,
  });

function donut(): Spline {
  // The ring serves as a cross-section: its x, moved out by 1, becomes a ring's radius and its
  // second number the height. The radii run from about 0.61 to 1.39 before `turned` scales them.
  const rings = eight(0.35 * HOLD, (x, z) => [1 + x, z, 0]).map(({ co }) => [co[0], co[1]] as const);
  // This replaces the whole cyclic entry of `turned`, so u has to be named again beside v.
  return turned(rings, { orderv: 4, cyclic: { u: true, v: true } });
}

export const surfaces: Record<string, () => Spline> = {
  curve: nurbsCurve,
  circle: nurbsCircle,
  surface: patch,
  // Order 2 along the height gives straight walls between the two rings; the ends stay open.
  tube: () =>
    turned(
      [
        [1, -1],
        [1, 1],
      ],
      { orderv: 2, knotsv: 'endpoint' },
    ),
  // Half a circle in two exact quarters, turned around.
  sphere: () =>
    turned(
      [
        [0, -1],
        [1, -1, Math.SQRT1_2],
        [1, 0],
        [1, 1, Math.SQRT1_2],
        [0, 1],
      ],
      { orderv: 3, knotsv: 'bezier' },
    ),
  donut,
};
