/*
 * Turns curve data into other forms: a spline into another type of spline, a curve object into a
 * mesh, and a text into outlines. The first works on one spline in place. The other two leave edit
 * mode first, then read the object's data; toMesh puts a new mesh block in its place, while
 * fontToCurve keeps the block and fills it with splines.
 */
import { idUnlink, idUser, newMesh } from '../data/defaults.ts';
import type { Face, ObjectData, SceneObject, Vert } from '../data/types.ts';
import { exitEdit } from '../edit/mode.ts';
import type { Ctx } from '../hooks.ts';
import { add, copy, type Vec3 } from '../math.ts';
import { calcBezHandles } from './bezier.ts';
import { bezierKnot, type Curve, controlPoint, newSpline, type Spline } from './curve-data.ts';
import { curveMesh } from './display.ts';
import { textLoops } from './font/text-loops.ts';

/** Makes a spline one of another type; its points stay where they are. */
export function convertSpline(spline: Spline, type: Spline['type']): void {
  const before = spline.type;
  if (before === type) return;
  spline.type = type;
  if (before === 'bezier') {
    // A poly line takes only the knots, a NURBS spline the handles as well: three knots give 3
    // points or 9. In the second case order 4 and bezier knots are set to match.
    const places = spline.bezt.flatMap(({ vec }) => (type === 'poly' ? [vec[1]] : vec));
    Object.assign(spline, {
      bp: places.map((place) => controlPoint(place)),
      bezt: [],
      pntsu: places.length,
      pntsv: 1,
      orderu: type === 'poly' ? 2 : 4,
      knotsu: type === 'poly' ? 'uniform' : 'bezier',
      knotsv: 'uniform',
      orderv: 1,
      resolv: 1,
    } satisfies Partial<Spline>);
  } else if (type === 'bezier') {
    // The handles start 0.3 to either side only to have a place; they are of type auto, and
    // calcBezHandles runs over them at the end.
    const beside = (place: Vec3, x: number) => add(place, [x, 0, 0]);
    spline.bezt = spline.bp.map(({ co }) => {
      const place = copy(co);
      return bezierKnot(beside(place, -0.3), place, beside(place, 0.3));
    });
    spline.bp = [];
    calcBezHandles(spline);
  }
}

/** The object becomes a mesh of what it shows; bare lines become loose edges. */
export function toMesh(ctx: Ctx, object: SceneObject): void {
  exitEdit(ctx);
  const curve = object.data as unknown as Curve;
  // Worked out while the object still holds its curve, since the data is replaced below.
  const shown = curveMesh(object, ctx);
  const mesh = newMesh(ctx.main, curve.name);
  const vert = (co: Vec3): Vert => ({ co: copy(co), sel: false, hide: false });
  // Where there are faces, the wires are not looked at.
  if (shown.faces.length > 0) {
    mesh.verts = shown.verts.map(({ co }) => vert(co));
    mesh.faces = shown.faces.map(({ v, mat, smooth }): Face => ({ v: [...v], mat, smooth }));
  } else {
    for (const { pts, closed } of shown.wires ?? []) {
      // Corners count from the first vertex of this line. A closed line of three points that
      // starts at vertex 10 gives the edges 10-11, 11-12 and 12-10.
      const first = mesh.verts.length;
      for (const place of pts) mesh.verts.push(vert(place));
      const edge = (a: number, b: number): Face => ({ v: [first + a, first + b], mat: 0, smooth: false });
      for (let at = 1; at < pts.length; at++) mesh.faces.push(edge(at - 1, at));
      if (closed) mesh.faces.push(edge(pts.length - 1, 0));
    }
  }
  // Each material gains a user for the mesh before the curve is given up.
  mesh.mats = curve.mats.map((material) => idUser(material));
  mesh.stamp++;
  idUnlink(curve);
  object.data = idUser(mesh) as unknown as ObjectData;
  object.type = 'mesh';
  object.dt = 'shaded';
}

/** The outlines of a text become splines that can be edited. */
export function fontToCurve(ctx: Ctx, object: SceneObject): void {
  exitEdit(ctx);
  const curve = object.data as unknown as Curve;
  // The letters are read from the curve before its list of splines is overwritten. Each loop
  // becomes a closed poly line with nothing selected.
  curve.nurbs = textLoops(curve).map((loop) =>
    newSpline('poly', {
      bp: loop.map(([x, y]) => controlPoint([x, y, 0], 1, false)),
      cyclic: { u: true, v: false },
      resolu: 1,
    }),
  );
  curve.cutype = 'curve';
  curve.stamp++;
  object.type = 'curve';
}
