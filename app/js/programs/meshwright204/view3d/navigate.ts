/*
 * Changes where a 3D view looks from, by turning, panning, zooming and framing, and by switching
 * to and from the scene's camera. The free view is a centre `ofs`, a turn `quat` and a distance
 * `dist`; `persp` is 0 for flat, 1 for perspective and 2 for looking through the camera. The
 * matrices are derived from these in setMatrices, so code here that reads `viewmat`, `viewinv` or
 * `persmat` calls it first. Orbiting, panning and centring leave the camera before they change the
 * view.
 */
import { clamp } from '#lib/numbers.ts';
import { parentEffect, whereIs } from '../data/data.ts';
import { editPoints } from '../edit/points.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import {
  add,
  apply,
  axisOf,
  copy,
  invert,
  multiply,
  multiplyTurns,
  normalizeTurn,
  placeOf,
  type Quat,
  scale,
  sub,
  toEuler,
  turn,
  type Vec3,
} from '../math.ts';
import { displayMesh } from '../object/display-mesh.ts';
import { error } from '../ui/messages.ts';
import { boundBox, boxCentre, matToQuat } from './geometry.ts';
import { areaLayers, EYE, screenToWorld, setMatrices, visibleBases } from './matrices.ts';
import type { View } from './view.ts';

const half = Math.SQRT1_2;
/** The turns of the standard views, by the key of the numeric pad; with Ctrl from the other side. */
const standard: Record<number, Quat> = {
  1: [half, -half, 0, 0],
  3: [0.5, -0.5, -0.5, -0.5],
  7: [1, 0, 0, 0],
  11: [0, 0, -half, -half],
  13: [0.5, -0.5, 0.5, 0.5],
  17: [0, 1, 0, 0],
};

export function standardView(ctx: Ctx, area: Area, key: number): void {
  const view = area.space as View;
  const quat = standard[key];
  if (!quat) return;
  view.quat = [...quat];
  view.view = key;
  // setMatrices leaves `ofs` and `dist` alone while the camera is in use, so the free view comes
  // back around its old centre.
  if (view.persp === 2 || view.autoPersp) view.persp = 0;
  ctx.redraw(area);
}

/** Through the camera, and back to where the view was. */
export function cameraView(ctx: Ctx, area: Area): void {
  const view = area.space as View;
  if (!ctx.scene.camera) {
    error(ctx, 'No camera');
    return;
  }
  if (view.persp === 2) view.persp = view.beforeCamera;
  else {
    view.beforeCamera = view.persp;
    view.persp = 2;
  }
  ctx.redraw(area);
}

/** Leaving the camera, the view stays where the camera is. */
function leaveCamera(ctx: Ctx, area: Area): void {
  const view = area.space as View;
  if (view.persp !== 2) return;
  // Turn and eye are read from the camera's matrices, so these must be current. The eye then keeps
  // its place: at 14 units from the old centre `dist` becomes 14 / 2.8 = 5, and the new centre
  // lies 14 units straight ahead.
  setMatrices(ctx, area);
  const turned = [...view.viewmat.slice(0, 12), 0, 0, 0, 1];
  view.quat = matToQuat(turned);
  const eye = placeOf(view.viewinv);
  view.dist = Math.max(1, Math.hypot(...sub(eye, view.ofs))) / EYE;
  view.ofs = sub(eye, scale(axisOf(view.viewinv, 2), view.dist * EYE));
  view.persp = 1;
  view.view = 0;
}

export function zoomView(ctx: Ctx, area: Area, factor: number): void {
  const view = area.space as View;
  // Through the camera only the picture is enlarged. A factor below 1 magnifies in both cases,
  // hence a division here and a product below.
  if (view.persp === 2) view.camzoom = clamp(view.camzoom / factor, 0.2, 8);
  else view.dist = clamp(view.dist * factor, 0.02, 5000);
  ctx.redraw(area);
}

/** Turns the view around what it looks at: about the world's upright axis, and up and down. */
export function orbit(ctx: Ctx, area: Area, aside: number, upwards: number): void {
  leaveCamera(ctx, area);
  const view = area.space as View;
  const around = multiplyTurns(view.quat, turn([0, 0, 1], aside));
  // The upright turn is applied in the world's space, this one in the view's own; normalizing
  // keeps rounding errors from piling up over many small drags.
  view.quat = normalizeTurn(multiplyTurns(turn([1, 0, 0], upwards), around));
  view.view = 0;
  if (view.persp === 0 && view.autoPersp) view.persp = 1;
  ctx.redraw(area);
}

export function pan(ctx: Ctx, area: Area, dx: number, dy: number): void {
  const view = area.space as View;
  if (view.persp === 2) leaveCamera(ctx, area);
  setMatrices(ctx, area);
  const { win, winx, winy, ofs } = view;
  const [x, y] = [win.x1 + winx / 2, win.y1 + winy / 2];
  // Both points lie at the depth of `ofs`, so what is looked at follows the pointer at whatever
  // zoom.
  const moved = sub(screenToWorld(view, x, y, ofs), screenToWorld(view, x + dx, y + dy, ofs));
  view.ofs = add(ofs, moved);
  ctx.redraw(area);
}

/** The middle button turns, with Shift moves, with Ctrl zooms. */
export function dragView(ctx: Ctx, area: Area, down: SuiteEvent): void {
  let { x, y } = down;
  ctx.modal = {
    move(event) {
      // Only the step since the last event counts, so a modifier pressed midway changes the action
      // without a jump. Ten pixels upwards with Ctrl give 1.01 ** -10, about 0.905, and come
      // closer.
      const [dx, dy] = [event.x - x, event.y - y];
      ({ x, y } = event);
      if (event.shift) pan(ctx, area, dx, dy);
      else if (event.ctrl) zoomView(ctx, area, 1.01 ** -(dy || dx));
      else orbit(ctx, area, dx * 0.009, -dy * 0.009);
      return false;
    },
    up: () => true,
  };
}

export function centreAt(ctx: Ctx, area: Area, place: Vec3): void {
  // Goes first, since leaving the camera sets `ofs` itself.
  leaveCamera(ctx, area);
  (area.space as View).ofs = copy(place);
  ctx.redraw(area);
}

function pointsToShow(ctx: Ctx, view: View, selected: boolean): Vec3[] {
  const { obedit } = ctx.G;
  if (obedit) {
    const place = whereIs(obedit);
    return editPoints(ctx).flatMap(({ co, sel }) => (sel || !selected ? [apply(place, co)] : []));
  }
  return visibleBases(ctx, view).flatMap(({ object, sel }) => {
    if (selected && !sel) return [];
    const place = whereIs(object);
    const mesh = object.type === 'mesh' ? displayMesh(object, ctx) : null;
    return mesh && mesh.verts.length > 0 ? mesh.verts.map(({ co }) => apply(place, co)) : [placeOf(place)];
  });
}

export function viewAll(ctx: Ctx, area: Area, selected = false): void {
  const view = ctx.spaceOf(area) as View;
  const points = pointsToShow(ctx, view, selected);
  if (points.length === 0) return;
  const box = boundBox(points);
  const size = Math.max(0.5, ...sub(box.max, box.min));
  view.ofs = boxCentre(box);
  // A box 4 units across gives 4, which puts the eye 4 * 2.8 = 11.2 units from its centre. A
  // single point counts as 0.5 units across.
  view.dist = size * 0.75 + 1;
  if (view.persp === 2) view.persp = 1;
  ctx.redrawAll();
}

export function toggleLocal(ctx: Ctx, area: Area): void {
  const view = ctx.spaceOf(area) as View;
  if (view.localview) {
    Object.assign(view, view.localview.saved);
    view.localview = null;
    ctx.redrawAll();
    return;
  }
  const obs = ctx.scene.bases
    .filter(({ object, sel }) => sel && object.lay & areaLayers(ctx, view))
    .map(({ object }) => object);
  if (obs.length === 0) return;
  const { ofs, dist, quat, persp, view: number } = view;
  const saved = { ofs: copy(ofs), dist, quat: [...quat] as Quat, persp, view: number };
  // Must be in place before viewAll, since visibleBases then yields just these objects. viewAll
  // overwrites `ofs` and `dist`, which is why `saved` is taken beforehand.
  view.localview = { obs, lay: 0xffffffff, cursor: copy(ctx.scene.cursor), saved };
  viewAll(ctx, area);
}

/** What the camera would see: places it where the eye of the view is. */
export function cameraToView(ctx: Ctx, area: Area): void {
  const { camera } = ctx.scene;
  const view = area.space as View;
  if (!camera || view.persp === 2) return;
  setMatrices(ctx, area);
  // Takes the parent's effect out of the eye's matrix, as `loc` and `rot` are relative to it.
  // `persp` may become 2 only afterwards, or setMatrices would answer with the camera's old place.
  const local = multiply(invert(parentEffect(camera)), view.viewinv);
  camera.loc = sub(placeOf(local), camera.dloc);
  camera.rot = sub(toEuler(local), camera.drot);
  view.beforeCamera = view.persp;
  view.persp = 2;
  whereIs(camera);
  ctx.changed();
}
