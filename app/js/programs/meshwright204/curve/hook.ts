/*
 * Hooks curves, surfaces and texts into the suite by filling its tables of object types, edit
 * modes and drawing, and gathers the functions of this folder into one object for other modules.
 * Curves and surfaces share one way of adding: a primitive is made, brought to the cursor and
 * pushed into the curve in edit mode. Texts get an object of their own each time. The one piece of
 * state kept here is the frame for paths: setPathFrame writes it, and parentMatrix reads it when a
 * child's place is wanted.
 */
import { whereIs } from '../data/data.ts';
import type { ObjectData, SceneObject } from '../data/types.ts';
import { viewArea } from '../edit/commands.ts';
import { enterEdit, exitEdit } from '../edit/mode.ts';
import type { Ctx, ObType } from '../hooks.ts';
import { apply, copy, invert, type Mat4, multiply, toEuler, translation } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { turnOfView } from '../object/add-mesh.ts';
import { addObject } from '../object/duplicate.ts';
import { takeMaterials } from '../object/join.ts';
import * as bezier from './bezier.ts';
import { editButtons } from './buttons.ts';
import { curveKey, curveTools, drawOn } from './commands.ts';
import { convertSpline, fontToCurve, toMesh } from './convert.ts';
import { type Curve, copySpline, newCurveData, type Spline } from './curve-data.ts';
import { curveMesh } from './display.ts';
import { drawCurve, drawSolidFaces } from './draw.ts';
import { deselectAll, EditCurve, touch } from './edit-curve.ts';
import { textLoops } from './font/text-loops.ts';
import * as nurbs from './nurbs.ts';
import { placeSpline, turnOfScreen } from './place.ts';
import * as polygon from './polygon.ts';
import { curves, surfaces } from './primitives.ts';
import { splinePoints } from './spline-points.ts';
import * as sweeping from './sweep.ts';
import { EditText } from './text-edit.ts';

/** A new spline goes into the curve that is being edited, else into an object of its own. */
function addSpline(ctx: Ctx, cutype: 'curve' | 'surf', kind: string, make: () => Spline): void {
  const area = viewArea(ctx);
  const { obedit, editCurve } = ctx.G;
  const name = cutype === 'surf' ? 'Surf' : kind === 'path' ? 'Path' : 'Curve';
  // A spline joins the edited data only if the types agree. Adding a surface while a curve is
  // edited ends that edit mode first and starts a new object.
  if (!editCurve || obedit?.type !== cutype) {
    exitEdit(ctx);
    const curve = newCurveData(ctx.main, name, cutype);
    if (kind === 'path') Object.assign(curve.flag, { path: true, d3: true });
    const object = addObject(ctx, cutype, name, curve as ObjectData);
    // The new object is turned like the screen. placeSpline turns the points the same way and then
    // applies the inverse of the object's matrix, so the two turns cancel and the points stay flat
    // in the object's own space.
    object.rot = toEuler(turnOfScreen(ctx, area));
    whereIs(object);
    enterEdit(ctx, object);
    MW204.Buts.activeChanged(ctx);
  }
  // Deselecting comes before the push, so the new spline keeps the selection it was made with.
  deselectAll(ctx);
  ctx.G.editCurve!.nurbs.push(placeSpline(ctx, make(), ctx.G.obedit!, area));
  touch(ctx);
  ctx.changed();
}

/**
 * Unlike addSpline, this leaves edit mode in every case: a text is never added to one that is
 * being typed.
 */
function addText(ctx: Ctx): void {
  exitEdit(ctx);
  const object = addObject(ctx, 'font', 'Text', newCurveData(ctx.main, 'Text', 'font') as ObjectData);
  object.rot = toEuler(turnOfView(ctx));
  whereIs(object);
  enterEdit(ctx, object);
  MW204.Buts.activeChanged(ctx);
  ctx.changed();
}

/**
 * Changes the points in place, so a caller that must keep the originals passes copies, as join
 * does. Handles go through the matrix with their knots; the fourth number of a control point is
 * its weight and stays as it is.
 */
function applyMat({ nurbs }: Pick<Curve, 'nurbs'>, matrix: Mat4): void {
  for (const spline of nurbs) {
    for (const knot of spline.bezt) knot.vec = knot.vec.map((point) => apply(matrix, point)) as typeof knot.vec;
    for (const point of spline.bp) point.co = [...apply(matrix, copy(point.co)), point.co[3]];
  }
}

function join(object: SceneObject, others: readonly SceneObject[]): void {
  const curve = object.data as unknown as Curve;
  // Points go from the other object's space to the world and from there into this one's. With this
  // object at x = 5 and the other at x = 7, neither turned nor scaled, the other's origin lands at
  // 2.
  const back = invert(whereIs(object));
  // All are copied before the first is added: others may show this very curve.
  const added = others.flatMap((other) => {
    const slots = takeMaterials(object, other);
    const nurbs = (other.data as unknown as Curve).nurbs.map(copySpline);
    applyMat({ nurbs }, multiply(back, whereIs(other)));
    // Material numbers are translated to this object's slots; one without a counterpart falls back
    // to slot 0.
    return nurbs.map((spline) => ({ ...spline, mat: slots[spline.mat] ?? 0 }));
  });
  curve.nurbs.push(...added);
  curve.stamp++;
}

/** Where a child of a path is at the frame that the path was last asked for. */
function parentMatrix(parent: SceneObject): Mat4 {
  const curve = parent.data as unknown as Curve;
  // Frame 1 is the start of the path. With a pathlen of 100, frame 51 gives 0.5 and frame 101
  // gives 1; pathPoint clamps what lies beyond. The lower bound of 1 keeps a pathlen of 0 from
  // dividing by zero.
  const place = curve.flag.path ? sweeping.pathPoint(curve, (pathFrame - 1) / Math.max(1, curve.pathlen)) : null;
  // A curve that is no path, or has fewer than two points to run along, acts as a plain parent.
  if (!place) return parent.obmat;
  // The point is in the curve's own space, so the shift is applied before the parent's matrix.
  const along = multiply(parent.obmat, translation(place.co));
  if (!curve.flag.follow) return along;
  // Each axis is padded with a 0 to four numbers; the last four, 0, 0, 0, 1, add no shift, since
  // `along` already holds it.
  const axes = MW204.Data.trackAxes(place.dir, 'Y', 'Z').flatMap((axis) => [...axis, 0]);
  return multiply(along, [...axes, 0, 0, 0, 1]);
}
/**
 * Shared by all paths; the initial 1 puts children at the start.
 */
let pathFrame = 1;

/**
 * Spread first into each type, so that later entries can replace or drop these: font sets applyMat
 * to undefined.
 */
const shared: ObType = {
  dispMesh: (object, ctx) => curveMesh(object, ctx),
  drawFaces: drawSolidFaces,
  applyMat: (data, matrix) => applyMat(data as ObjectData & Curve, matrix),
  editButtons,
};

MW204.ObTypes.curve = {
  ...shared,
  kinds: {
    bezier: 'Bezier Curve',
    bezierCircle: 'Bezier Circle',
    nurbs: 'NURBS Curve',
    nurbsCircle: 'NURBS Circle',
    path: 'Path',
  },
  // A kind that is not in the table adds nothing.
  add: (ctx, kind = 'bezier') => curves[kind] && addSpline(ctx, 'curve', kind, curves[kind]),
  parentMatrix,
  join,
  /** Whoever travels on a path stands on it: beside it, it would swing around every bend. */
  placeChild(parent, child) {
    if (!(parent.data as unknown as Curve).flag.path) return;
    // The first twelve numbers, turn and scale, are kept; the shift in the last four is cleared.
    // With loc at zero as well, the child's origin falls on the path's point.
    child.parentInv = [...child.parentInv.slice(0, 12), 0, 0, 0, 1];
    child.loc = [0, 0, 0];
  },
  convertMenu: 'Convert Curve to%t|Mesh%x1',
  convert: toMesh,
};
MW204.ObTypes.surf = {
  ...shared,
  join,
  kinds: { curve: 'Curve', circle: 'Circle', surface: 'Surface', tube: 'Tube', sphere: 'Sphere', donut: 'Donut' },
  add: (ctx, kind = 'surface') => surfaces[kind] && addSpline(ctx, 'surf', kind, surfaces[kind]),
  convertMenu: 'Convert Surface to%t|Mesh%x1',
  convert: toMesh,
};
MW204.ObTypes.font = {
  ...shared,
  applyMat: undefined,
  add: addText,
  convertMenu: 'Convert Font to%t|Curve%x1|Mesh%x2',
  // The numbers are those behind %x in the menu: 1 makes a curve, anything else a mesh.
  convert: (ctx, object, choice) => (choice === 1 ? fontToCurve : toMesh)(ctx, object),
} as ObType;

// Curves and surfaces share one hook object, a copy of EditCurve with key, tools and addAt set;
// EditCurve itself stays unchanged.
MW204.EditExtra.curve = MW204.EditExtra.surf = { ...EditCurve, key: curveKey, tools: curveTools, addAt: drawOn };
MW204.EditExtra.font = EditText;
MW204.DrawExtra.curve = MW204.DrawExtra.surf = MW204.DrawExtra.font = drawCurve;

/** Curves, surfaces and texts, as other modules call them. */
export const Curves = {
  ...bezier,
  ...nurbs,
  ...polygon,
  ...sweeping,
  newCurveData,
  splinePoints,
  placeSpline,
  convertSpline,
  toMesh,
  fontToCurve,
  textLoops,
  dispMesh: curveMesh,
  drawSolidFaces,
  EditCurve,
  /** Children of paths stand where they are at this frame. */
  setPathFrame(frame: number): void {
    // Merely stores the number: matrices worked out earlier stay as they are until parentMatrix is
    // asked again.
    pathFrame = frame;
  },
};
MW204.Curves = Curves;

declare module '../mw204.ts' {
  interface Suite {
    Curves: typeof Curves;
  }
}
