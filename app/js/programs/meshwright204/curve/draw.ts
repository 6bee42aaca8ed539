/*
 * Draws curve, surface and text objects into the raster from the mesh that `curveMesh` supplies.
 * `drawSolidFaces` fills the faces, while `drawCurve` adds bounds, wires or an outline and, in
 * edit mode, the control points and handles or the text cursor. Points are handed over in the
 * object's own space, so `r.mvp` has to hold the view matrix times the object's matrix before
 * anything is drawn with them.
 */
import type { Base, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { applyTurn, axisOf, dot, multiply, normalize, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { rgb, rgbf } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import { drawOutline } from '../view3d/outline.ts';
import type { View } from '../view3d/view.ts';
import type { BezierKnot, HandleType, Spline } from './curve-data.ts';
import { curveMesh } from './display.ts';
import { editedNurbs } from './edit-curve.ts';
import { splinePoints } from './spline-points.ts';
import { drawTextCursor } from './text-edit.ts';

/** Fills the faces of a curve: the more they face the viewer, the lighter they are. */
export function drawSolidFaces(ctx: Ctx, r: Raster, view: View, object: SceneObject, shaded: boolean): void {
  const mesh = curveMesh(object, ctx);
  const { obMaterial, normalMatrix } = MW204.View3D;
  const turned = normalMatrix(object.obmat);
  const sight = normalize(axisOf(view.viewinv, 2));
  r.mvp = multiply(view.persmat, object.obmat);
  // The two parts add up to 1, so a face seen head-on has its full colour. At a dot product of 0.5
  // a shaded face gets 0.2 + 0.8 * 0.5 = 0.6 of it.
  const [least, rest] = shaded ? [0.2, 0.8] : [0.25, 0.75];
  for (const face of mesh.faces) {
    if (face.v.length < 3) continue;
    const normal = normalize(applyTurn(turned, MW204.MeshOps.faceNormal(mesh, face)));
    // The absolute value lights both sides of a face alike, so the order of its corners does not
    // matter here.
    const light = least + rest * Math.abs(dot(normal, sight));
    const { r: red, g: green, b: blue } = obMaterial(object, face.mat) ?? { r: 0.8, g: 0.8, b: 0.8 };
    const points = face.v.map((at) => mesh.verts[at]!.co);
    r.polyClip(points, rgbf(red * light, green * light, blue * light));
  }
}

const handleColours: Record<HandleType, number> = {
  auto: rgb(220, 200, 60),
  vector: rgb(70, 170, 80),
  align: rgb(200, 120, 190),
  free: rgb(30, 30, 30),
};

export function drawCurve(
  ctx: Ctx,
  r: Raster,
  view: View,
  { object, sel }: Pick<Base, 'object' | 'sel'>,
  colour: number,
  drawType: SceneObject['dt'],
  editing: boolean,
): void {
  const { C, drawWire, drawBox, boundBox } = MW204.View3D;
  const mesh = curveMesh(object, ctx);
  const bare = mesh.faces.length === 0;
  // A mesh without faces is drawn as wire even when its type asks for solid. A solid object that
  // is neither selected nor edited gets no lines from this function.
  const solid = !bare && (drawType === 'solid' || drawType === 'shaded');
  if (drawType === 'bounds' && !editing) {
    r.mvp = multiply(view.persmat, object.obmat);
    drawBox(r, boundBox(mesh.verts.map(({ co }) => co)), colour);
  } else if (!solid) drawWire(r, view, object, mesh, editing ? C.WIRE : colour);
  else if (sel && !editing) drawOutline(r, view, object, mesh, colour);
  else if (object.type === 'font' && editing) drawOutline(r, view, object, mesh, C.WIRE); // Flat letters may be as grey as the ground.
  if (!editing) return;
  r.mvp = multiply(view.persmat, object.obmat);
  // Points and handles must show through the object's own faces. The test is switched on again at
  // the end, since the raster is shared with whatever is drawn next.
  r.depthTest = false;
  if (object.type === 'font') drawTextCursor(ctx, r);
  else for (const spline of editedNurbs(ctx)) drawSpline(r, spline);
  r.depthTest = true;
}

/** A spline with its handles, or with the net of its points. */
function drawSpline(r: Raster, spline: Spline): void {
  const { C } = MW204.View3D;
  const vertex = (point: Vec3, selected: boolean) => MW204.Edit.drawVert(r, point, selected ? C.VERTSEL : C.VERT);
  if (spline.type === 'bezier') {
    const line = splinePoints(spline);
    // The points of a closed spline do not repeat the first one, so it is added to draw the last
    // piece.
    if (spline.cyclic.u && line.length > 0) line.push(line[0]!);
    for (let at = 1; at < line.length; at++) r.line3(line[at - 1]!, line[at]!, C.WIRE);
    for (const knot of spline.bezt) drawKnot(r, knot, vertex);
    return;
  }
  const { bp, pntsu, pntsv, cyclic } = spline;
  const places = bp.map(({ co }): Vec3 => [co[0], co[1], co[2]]);
  // A line of the net counts as selected only if both of its ends are.
  const join = (a: number, b: number) =>
    r.line3(places[a]!, places[b]!, bp[a]!.f && bp[b]!.f ? C.EDGESEL : C.WIRE, spline.type === 'poly' ? 0 : 0x5555);
  for (let at = 0; at < bp.length; at++) {
    // Points lie row by row: with `pntsu` 4, point 7 is column 3 of row 1, and a cyclic row joins
    // it back to point 4. Every point draws only towards the next column and row, so no line comes
    // twice. With just two points the closing line would repeat the one between them, hence the
    // test for more than 2.
    const [column, row] = [at % pntsu, Math.floor(at / pntsu)];
    if (column + 1 < pntsu) join(at, at + 1);
    else if (cyclic.u && pntsu > 2) join(at, row * pntsu);
    if (row + 1 < pntsv) join(at, at + pntsu);
    else if (cyclic.v && pntsv > 2) join(at, column);
  }
  // Drawn after the net, so that the points lie over its lines.
  for (const [at, { f }] of bp.entries()) vertex(places[at]!, f);
}

function drawKnot(r: Raster, knot: BezierKnot, vertex: (point: Vec3, selected: boolean) => void): void {
  const [before, at, after] = knot.vec;
  r.line3(at, before, handleColours[knot.h1]);
  r.line3(at, after, handleColours[knot.h2]);
  vertex(before, knot.f1);
  vertex(after, knot.f3);
  // The knot itself comes last and stays visible where a handle lies on it.
  vertex(at, knot.f2);
}
