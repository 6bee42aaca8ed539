/*
 * Checks the curve code at two levels. The first tests call the geometry functions directly on
 * small shapes whose results can be worked out by hand. The later ones start a whole App in the
 * page before each test and convert curve and text objects through the registered object types.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { SceneObject } from '../data/types.ts';
import { polyArea } from '../edit/triangulate.ts';
import type { Vec3 } from '../math.ts';
import { App, MW204 } from '../suite.ts';
import { calcBezHandles } from './bezier.ts';
import { bezierKnot, type Curve, newSpline } from './curve-data.ts';
import { fillShape, groupLoops, offsetLoop, type Point2 } from './polygon.ts';

const { knots, basis, splinePoints, frames, pathPoint, textLoops } = MW204.Curves;
/**
 * Size is half a side, and the corners run counterclockwise, so the signed area is positive:
 * square(3) has 36.
 */
const square = (size: number, x = 0, y = 0): Point2[] => [
  [x - size, y - size],
  [x + size, y - size],
  [x + size, y + size],
  [x - size, y + size],
];
const flat = (xs: number[]): Vec3[] => xs.map((x) => [x, 0, 0]);
/**
 * Knots spread evenly on the unit circle. The handles start on the knots themselves, and
 * calcBezHandles places them.
 */
const bezier = (count: number, cyclic: boolean) => {
  const places: Vec3[] = Array.from({ length: count }, (_, at) => {
    const angle = (at / count) * 2 * Math.PI;
    return [Math.cos(angle), Math.sin(angle), 0];
  });
  const spline = newSpline('bezier', {
    bezt: places.map((at) => bezierKnot(at, at, at)),
    cyclic: { u: cyclic, v: false },
  });
  calcBezHandles(spline);
  return spline;
};

test('knot vectors', () => {
  // Four points of order 4 need 4 + 4 = 8 knot values.
  expect(knots(4, 4, 'endpoint', false)).toEqual([0, 0, 0, 0, 1, 1, 1, 1]);
  expect(knots(4, 3, 'uniform', false)).toEqual([0, 1, 2, 3, 4, 5, 6]);
  expect(knots(4, 4, 'bezier', false)).toEqual([0, 0, 1, 1, 1, 2, 2, 2]);
  const kv = knots(6, 4, 'endpoint', false);
  // Inside the valid range the basis functions add up to 1 at any place, here 1.3.
  const sum = [0, 1, 2, 3, 4, 5].reduce((total, index) => total + basis(kv, 4, 1.3, index), 0);
  expect(sum).toBeCloseTo(1);
});

test('splines as lines', () => {
  // Three knots have two open segments of 6 steps plus the last point, 2 * 6 + 1 = 13. Closed
  // there are three segments and no extra point, 18.
  expect(splinePoints(bezier(3, false), 6)).toHaveLength(13);
  expect(splinePoints(bezier(3, true), 6)).toHaveLength(18);
  // Four automatic knots come within 0.005 of a true circle.
  for (const [x, y] of splinePoints(bezier(4, true))) expect(Math.hypot(x, y)).toBeCloseTo(1, 2);
  const nurbs = newSpline('nurbs', {
    knotsu: 'endpoint',
    bp: flat([0, 1, 2, 4]).map(([x, y, z]) => ({ co: [x, y, z, 1], f: false })),
  });
  const line = splinePoints(nurbs);
  // Endpoint knots make the line begin on the first point and finish on the last.
  expect([line[0]![0], line.at(-1)![0]]).toEqual([0, expect.closeTo(4)]);
});

test('outlines find their holes, move in and out, and are filled', () => {
  // Turned round, the hole has the area -4. It is passed first, so that finding the outline cannot
  // depend on the order.
  const hole = square(1).reverse();
  const [shape, ...others] = groupLoops([hole, square(3)]);
  expect([others.length, shape!.holes.length]).toEqual([0, 1]);
  expect([polyArea(shape!.outline), polyArea(shape!.holes[0]!)]).toEqual([36, -4]);
  // The corners from fillShape are indices into the outline followed by the holes, so the points
  // have to be joined in this order.
  const points = [...shape!.outline, ...shape!.holes[0]!];
  const filled = fillShape(shape!).map((corners) => polyArea(corners.map((at) => points[at]!)));
  // No piece may be turned over; together they must cover 36 - 4 = 32.
  expect(Math.min(...filled)).toBeGreaterThanOrEqual(0);
  expect(filled.reduce((sum, area) => sum + area)).toBeCloseTo(32);

  // A positive distance moves a counterclockwise outline inwards, from half side 2 to 1.5.
  expect(offsetLoop(square(2), 0.5)).toEqual(square(1.5));
  const needle: Point2[] = [
    [0, 0],
    [100, 0.5],
    [0, 1],
  ];
  // At so sharp a tip the exact offset corner would lie about 200 away; the expected distance is
  // held to 1 / 0.3, about 3.33.
  const tip = offsetLoop(needle, 1)[1]!;
  expect(Math.hypot(tip[0] - 100, tip[1] - 0.5)).toBeCloseTo(1 / 0.3);
});

test('paths: frames that do not twist, and places along the way', () => {
  const normals = frames(flat([0, 1, 2, 3]), false).map(({ n }) => n);
  // Along a straight line all normals must be equal, so as text they leave one entry in the set.
  expect(new Set(normals.map(String)).size).toBe(1);
  const path = {
    nurbs: [newSpline('poly', { bp: flat([0, 1, 4]).map((co) => ({ co: [...co, 1], f: false })) })],
    resolu: 6,
  };
  const at = (t: number) => pathPoint(path as unknown as Curve, t)!.co[0];
  // Places go by length, not by point: halfway along a path of length 4 is 2, though the middle
  // point is at 1. Values outside 0 to 1 stop at the ends.
  expect([-1, 0.5, 9].map(at)).toEqual([0, 2, 4]);
});

test('every letter of the vector font is one clean shape or several', () => {
  const letters = 'ABCXYZ abcxyz 0189 &@%№ АБЯ жщыё «»!?';
  for (const letter of letters.replaceAll(' ', '')) {
    const loops = textLoops({
      str: letter,
      fsize: 1,
      spacing: 1,
      linedist: 1,
      shear: 0,
      xof: 0,
      yof: 0,
      resolu: 4,
    } as Curve);
    const shapes = groupLoops(loops);
    // Holes have negative area, so the plain sum is the inked surface, which the filled pieces
    // must match.
    const ink = loops.reduce((sum, loop) => sum + polyArea(loop), 0);
    const filled = shapes.flatMap((shape) => {
      const points = [...shape.outline, ...shape.holes.flat()];
      return fillShape(shape).map((corners) => Math.abs(polyArea(corners.map((at) => points[at]!))));
    });
    expect(shapes.length, letter).toBeGreaterThan(0);
    expect(
      filled.reduce((sum, area) => sum + area),
      letter,
    ).toBeCloseTo(ink, 4);
  }
});

let ctx: App;
// The root gets a fixed size and is attached to the page before the App is built in it.
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'position:fixed;left:0;top:0;width:900px;height:650px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
});
afterEach(() => {
  ctx.destroy();
  ctx.root.remove();
});
const active = (): SceneObject => ctx.scene.basact!.object;

test('a curve keeps what was edited, and becomes a mesh of edges or of faces', () => {
  MW204.ObTypes.curve!.add!(ctx, 'bezier');
  const [point] = MW204.EditExtra.curve!.points!(ctx);
  // Moves the first knot while editing; after leaving edit mode the curve's own data must show the
  // new place.
  point!.apply!([5, 5, 0]);
  MW204.Edit.exit(ctx);
  const curve = active().data as unknown as Curve;
  expect(curve.nurbs[0]!.bezt[0]!.vec[1]).toEqual([5, 5, 0]);
  MW204.ObTypes.curve!.convert!(ctx, active(), 1);
  // The one open line has 7 points and so 6 edges, which the mesh stores as faces with two
  // corners.
  expect([active().type, active().data!.verts.length, active().data!.faces.length]).toEqual(['mesh', 7, 6]);

  MW204.ObTypes.font!.add!(ctx);
  MW204.Edit.exit(ctx);
  MW204.ObTypes.font!.convert!(ctx, active(), 1);
  expect(active().type).toBe('curve');
  expect((active().data as unknown as Curve).nurbs).toHaveLength(5); // "Text": the e has a hole.
  // The outlines are closed, so the converted text is still shown filled.
  expect(MW204.displayMesh(active(), ctx)!.faces.length).toBeGreaterThan(20);
});
