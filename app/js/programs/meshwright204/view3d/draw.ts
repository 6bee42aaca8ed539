/*
 * Paints one 3D area, from the backdrop up to the labels. drawView first has setMatrices bring the
 * view's matrices up to date, then clears the window and its depth, and hands the objects to
 * drawScene. There each visible object goes through a pass for faces, one for lines and one for
 * its centre, with drawTypeOf settling how much of it is shown. The passes share the raster's mvp,
 * depthTest and depthOffset, so their order matters, and a routine that changes mvp leaves it
 * changed for the next. drawGameObject is a separate way in, for one object at a time, and skips
 * drawTypeOf.
 */
import { whereIs } from '../data/data.ts';
import type { Base, Face, MeshData, SceneObject } from '../data/types.ts';
import { isSelected } from '../edit/mesh-basics.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { multiply, placeOf } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { displayMesh } from '../object/display-mesh.ts';
import type { Raster } from '../raster/raster.ts';
import { C } from './colours.ts';
import { drawCursor, drawGizmo, drawGrid, drawLabels } from './decorations.ts';
import { drawEditMesh } from './draw-edit.ts';
import { boundBox, meshEdges } from './geometry.ts';
import { headlight, type Light, sceneLight } from './light.ts';
import { areaLayers, project, setMatrices, visibleBases } from './matrices.ts';
import { drawOutline } from './outline.ts';
import { drawAxes, drawBox, drawCamera, drawLamp } from './shapes.ts';
import { drawSolidMesh } from './solid.ts';
import { drawTexFaces, hasPictures } from './tex-faces.ts';
import type { View } from './view.ts';

type DrawType = SceneObject['dt'];
/**
 * Order is rank, from least to most. With the view on 'shaded' (3) and the object on 'wire' (1),
 * the smaller index 1 wins and the object is drawn as wire. A type not in this list has index -1,
 * finds nothing and falls back to 'wire'.
 */
const ranks: DrawType[] = ['bounds', 'wire', 'solid', 'shaded'];
/** The view's own draw type is the most that its objects get. */
const drawTypeOf = (view: View, object: SceneObject): DrawType =>
  ranks[Math.min(ranks.indexOf(view.drawtype), ranks.indexOf(object.dt))] ?? 'wire';

/** Lifts lines off the faces they lie on. */
export const LIFT = 0.0012;

export function drawView(ctx: Ctx, area: Area, r: Raster): void {
  const view = setMatrices(ctx, area);
  const { win } = view;
  // The + 1 takes in the last column and row, because rect stops short of its far edge, just as a
  // vertex of 2 pixels runs from x to x + 2.
  r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, C.BACK);
  r.clearDepth();
  // Looking through the camera (persp 2) leaves the grid out, whatever the view's own setting
  // says.
  if (view.persp !== 2 && view.shows.grid) drawGrid(r, view);
  // While the radio tool has a phase running it draws in place of the whole scene.
  if (MW204.Radio && ctx.G.radio?.phase) MW204.Radio.draw(ctx, r, view);
  else drawScene(ctx, r, view);
  // drawScene leaves the depth offset at LIFT. Both are reset here so that marks, brush, cursor
  // and labels lie on top of the objects.
  r.depthTest = false;
  r.depthOffset = 0;
  view._marks?.(r);
  MW204.Paint?.drawBrush(ctx, r, area);
  if (view.shows.cursor) drawCursor(r, view, (view.localview ?? ctx.scene).cursor);
  drawGizmo(r, view);
  if (view.shows.labels) drawLabels(ctx, r, view);
}

/**
 * Needs the matrices of setMatrices and a cleared depth buffer, both of which drawView sees to.
 */
function drawScene(ctx: Ctx, r: Raster, view: View): void {
  const bases = visibleBases(ctx, view);
  for (const { object } of bases) whereIs(object);
  const viewer = headlight(view.viewinv);
  // The scene's lamps are gathered once per redraw, and just when some object is shaded. Otherwise
  // the headlight stands in for them, and solid objects use the headlight in either case.
  const lamps = bases.some(({ object }) => drawTypeOf(view, object) === 'shaded')
    ? sceneLight(ctx, areaLayers(ctx, view), viewer)
    : viewer;
  // Faces first: what lies behind them is then hidden, whatever the order of the objects.
  r.depthTest = true;
  for (const { object } of bases) drawFaces(ctx, r, view, object, viewer, lamps);
  // Set after the faces are in the depth buffer. An edge has the same depth as the face it
  // borders, so without this offset it would show in broken pieces.
  r.depthOffset = LIFT;
  for (const base of bases) drawLines(ctx, r, view, base);
  r.depthTest = false;
  // The object in edit mode gets no centre point, which could be taken for one of its vertices.
  for (const base of bases) if (base.object !== ctx.G.obedit) drawCentre(ctx, r, view, base);
}

/**
 * Tries three ways in turn: a drawer that belongs to the object type, faces with pictures, and
 * plain solid faces. Bounds and wire have no faces to fill.
 */
function drawFaces(ctx: Ctx, r: Raster, view: View, object: SceneObject, viewer: Light, lamps: Light): void {
  const type = drawTypeOf(view, object);
  if (type === 'bounds' || type === 'wire') return;
  const own = MW204.ObTypes[object.type]?.drawFaces;
  if (own) {
    own(ctx, r, view, object, type === 'shaded');
    return;
  }
  const mesh = displayMesh(object, ctx);
  if (!mesh || mesh.faces.length === 0) return;
  // Whoever lays pictures onto faces sees them there, as the game and the renderer show them.
  const laying = ctx.G.f.faceselect && ctx.scene.basact?.object === object;
  // The mesh in edit mode goes on to drawSolidMesh even when it has pictures, because that is the
  // call which takes the test for chosen faces.
  if ((laying || type === 'shaded') && mesh !== ctx.G.editMesh && hasPictures(mesh)) {
    drawTexFaces(r, view, object, mesh, type === 'shaded' ? lamps : viewer, laying);
    return;
  }
  // Vertex colours show in shaded mode, and in solid mode too while vertex painting is on, so that
  // strokes can be seen.
  const painted = Boolean(mesh.vcols) && (type === 'shaded' || ctx.G.f.vertexpaint);
  const chosen = mesh === ctx.G.editMesh ? (face: Face) => isSelected(mesh, face) : null;
  const partial = laying || ctx.G.obedit === object;
  drawSolidMesh(r, view, object, mesh, { light: type === 'shaded' ? lamps : viewer, painted, chosen, partial });
}

/**
 * Being active counts for nothing here without being selected: an active but unselected base is
 * drawn in the plain wire colour.
 */
function baseColour(ctx: Ctx, base: Base): number {
  if (!base.sel) return C.WIRE;
  return ctx.scene.basact === base ? C.ACTIVE : C.SELECT;
}

function drawLines(ctx: Ctx, r: Raster, view: View, base: Base): void {
  const { object } = base;
  const type = drawTypeOf(view, object);
  const colour = baseColour(ctx, base);
  const editing = ctx.G.obedit === object;
  const solid = type === 'solid' || type === 'shaded';
  const extra = MW204.DrawExtra[object.type];
  if (object.type === 'mesh') {
    const mesh = displayMesh(object, ctx);
    // The order of these cases matters. Edit mode comes first, so a mesh being edited shows its
    // vertices even if its type is 'bounds'. A solid mesh without real faces still gets its wire,
    // or nothing of it would be seen. A solid mesh with faces gets lines only when selected, as an
    // outline.
    if (editing && ctx.G.editMesh) drawEditMesh(r, view, object, ctx.G.editMesh, solid);
    else if (mesh && type === 'bounds') drawBounds(r, view, object, mesh, colour);
    else if (mesh && (!solid || hasNoFaces(mesh))) drawWire(r, view, object, mesh, colour);
    else if (mesh && base.sel) drawOutline(r, view, object, mesh, colour);
    if (ctx.G.f.faceselect && ctx.scene.basact === base) MW204.Paint?.drawFaceSel(ctx, r, view, object);
  } else if (object.type === 'camera') drawCamera(ctx, r, view, object, colour);
  else if (object.type === 'lamp') drawLamp(r, view, object, colour);
  else if (object.type === 'empty') drawAxes(r, view, object, colour);
  else if (extra) extra(ctx, r, view, base, colour, type, editing);
  if (object.dtx.axis) drawAxes(r, view, object, colour);
  // Skipped for type 'bounds', where a mesh has had its box drawn already.
  const mesh = object.dtx.bounds && type !== 'bounds' ? displayMesh(object, ctx) : null;
  if (mesh) drawBounds(r, view, object, mesh, colour);
  if (object.parent) {
    // Both ends are places in the world, so the object's own matrix must be out of the mvp here.
    r.mvp = view.persmat;
    r.line3(placeOf(object.obmat), placeOf(object.parent.obmat), C.WIRE, 0x3333);
  }
}

/**
 * A face of two vertices is a loose edge and fills nothing. Lengths 2 and 2 answer true, 2 and 4
 * false, and an empty list true.
 */
const hasNoFaces = ({ faces }: MeshData) => faces.every(({ v }) => v.length < 3);

/**
 * The box is measured in the object's own space and then turned with it, so it need not be the
 * smallest box along the world's axes.
 */
function drawBounds(r: Raster, view: View, object: SceneObject, mesh: MeshData, colour: number): void {
  r.mvp = multiply(view.persmat, object.obmat);
  drawBox(r, boundBox(mesh.verts.map(({ co }) => co)), colour);
}

export function drawWire(r: Raster, view: View, object: SceneObject, mesh: MeshData, colour: number): void {
  r.mvp = multiply(view.persmat, object.obmat);
  // Each vertex is projected once here, although several edges may share it.
  const screen = mesh.verts.map(({ co }) => r.toScreen(co));
  for (const [a, b] of meshEdges(mesh)) {
    const [from, to] = [screen[a], screen[b]];
    // When an end has no place on the screen, the edge goes to line3 in object coordinates, which
    // relies on the mvp set above.
    if (!from || !to) r.line3(mesh.verts[a]!.co, mesh.verts[b]!.co, colour);
    else if (r.depthTest) r.lineZ(from[0], from[1], from[2], to[0], to[1], to[2], colour);
    else r.line(from[0], from[1], to[0], to[1], colour);
  }
}

/** The point an object turns around, and its name if it is to be shown. */
function drawCentre(ctx: Ctx, r: Raster, view: View, base: Base): void {
  const { object, sel } = base;
  const place = project(view, placeOf(object.obmat));
  if (!place) return;
  const colour = sel ? C.CENTRE_SELECT : C.CENTRE;
  // Cameras, lamps and empties show a centre only while selected. The bigger point goes first and
  // leaves a dark rim around the smaller one.
  if (!['camera', 'lamp', 'empty'].includes(object.type) || sel) {
    r.pointZ(place, C.WIRE, 4);
    r.pointZ(place, colour, 2);
  }
  if (object.dtx.name) r.text('helv12', object.name, place[0] + 7, place[1] - 3, baseColour(ctx, base));
}

/** An object while the game plays: solid and in its light, lines in black. */
export function drawGameObject(
  ctx: Ctx,
  r: Raster,
  view: View,
  object: SceneObject,
  light = sceneLight(ctx, ctx.scene.lay, headlight(view.viewinv)),
): void {
  const mesh = displayMesh(object, ctx);
  const own = MW204.ObTypes[object.type]?.drawFaces;
  // Switched on for this object and off again at the end, so a caller finds the depth test off
  // afterwards.
  r.depthTest = true;
  if (own) own(ctx, r, view, object, true);
  else if (mesh) drawSolidMesh(r, view, object, mesh, { light, painted: Boolean(mesh.vcols) });
  // The extra drawers expect a base, so a bare one is made up on the spot, unselected and not in
  // edit mode.
  if (object.type !== 'mesh')
    MW204.DrawExtra[object.type]?.(ctx, r, view, { object, sel: false }, C.WIRE, 'shaded', false);
  r.depthTest = false;
}
