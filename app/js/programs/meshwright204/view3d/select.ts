/*
 * Turns pointer positions in a 3D view into selections and into a place for the cursor. Picking,
 * borders and the cursor call setMatrices first, because going from points to pixels and back
 * relies on the matrices of the current window. A click ranks the shown objects by their distance
 * in pixels and keeps its place in `_picked`, so that the next click there can move on to another
 * object. A border tests projected points instead, and in edit mode leaves the selecting to
 * editBorder.
 */
import { clamp } from '#lib/numbers.ts';
import { whereIs } from '../data/data.ts';
import type { Base, MeshData, SceneObject } from '../data/types.ts';
import { editBorder } from '../edit/select.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { apply, placeOf, sub, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { displayMesh } from '../object/display-mesh.ts';
import { meshEdges, pointInPoly, segmentDistance } from './geometry.ts';
import { project, screenToWorld, setMatrices, visibleBases } from './matrices.ts';
import type { View } from './view.ts';

const isSolid = (view: View, { dt }: SceneObject) =>
  [view.drawtype, dt].every((type) => type === 'solid' || type === 'shaded');

/** How deep a face lies behind a point of the screen, where depths are as even as the face itself. */
function depthAt([a, b, c]: readonly Vec3[], x: number, y: number): number {
  // The point is written as a + along * one + beside * other. With corners (0, 0, 0.2), (10, 0,
  // 0.4) and (0, 10, 0.6) the point (5, 2) gives 0.5 and 0.2, so a depth of 0.2 + 0.1 + 0.08 =
  // 0.38.
  const [one, other] = [sub(b!, a!), sub(c!, a!)];
  const area = one[0] * other[1] - one[1] * other[0];
  // A triangle seen edge-on has no area to divide by, so its first corner stands for it.
  if (Math.abs(area) < 1e-6) return a![2];
  const [dx, dy] = [x - a![0], y - a![1]];
  const along = (dx * other[1] - dy * other[0]) / area;
  const beside = (one[0] * dy - one[1] * dx) / area;
  return a![2] + along * one[2] + beside * other[2];
}

/** A face under the pointer counts as 9 pixels and a little for its depth: lines come first, then what lies in front. */
function faceDistance(mesh: MeshData, screen: readonly (Vec3 | null)[], x: number, y: number): number {
  let nearest = Number.POSITIVE_INFINITY;
  for (const { v } of mesh.faces) {
    const corners = v.map((at) => screen[at]!);
    if (v.length < 3 || corners.includes(null as unknown as Vec3) || !pointInPoly(x, y, corners)) continue;
    // The result stays between 9 and 10: not below the 9 up to which wireDistance is content with
    // lines, and within the 10 that pickObject accepts. A depth of 0.38 gives 9.69.
    nearest = Math.min(nearest, 9.5 + clamp(depthAt(corners, x, y), -1, 1) / 2);
  }
  return nearest;
}

/** How many pixels an object's lines, or its centre, lie from the pointer. */
export function wireDistance(ctx: Ctx, view: View, base: Base, x: number, y: number): number {
  const { object } = base;
  const place = whereIs(object);
  const centre = project(view, placeOf(place));
  let nearest = centre ? Math.hypot(centre[0] - x, centre[1] - y) : Number.POSITIVE_INFINITY;
  // Lamps and cameras can be hit from further off than their bare centre: 15 pixels away counts as
  // 7.
  if (object.type === 'camera' || object.type === 'lamp') nearest = Math.max(0, nearest - 8);
  const mesh = displayMesh(object, ctx);
  if (!mesh) {
    for (const line of MW204.ObTypes[object.type]?.lines?.(object, ctx) ?? []) {
      const [from, to] = line.map((co) => project(view, apply(place, co)));
      if (from && to) nearest = Math.min(nearest, segmentDistance(x, y, from, to));
    }
    return nearest;
  }
  const screen = mesh.verts.map(({ co }) => project(view, apply(place, co)));
  for (const [a, b] of meshEdges(mesh)) {
    const [from, to] = [screen[a], screen[b]];
    if (from && to) nearest = Math.min(nearest, segmentDistance(x, y, from, to));
  }
  return nearest > 9 && isSolid(view, object) ? Math.min(nearest, faceDistance(mesh, screen, x, y)) : nearest;
}

/** Selects what lies nearest to the pointer; clicking again at the same place goes through what lies over one another. */
export function pickObject(ctx: Ctx, area: Area, { x, y, shift }: SuiteEvent): Base | null {
  const { scene } = ctx;
  const view = setMatrices(ctx, area);
  const near = visibleBases(ctx, view)
    .map((base) => ({ base, far: wireDistance(ctx, view, base, x, y) }))
    .filter(({ far }) => far <= 10)
    .sort((a, b) => a.far - b.far)
    .map(({ base }) => base);
  const isAgain = view._picked !== undefined && Math.hypot(view._picked[0] - x, view._picked[1] - y) < 4;
  // The step past the active base wraps round to the nearest one. An active base that is not in
  // the list gives -1 + 1 = 0, the nearest again; an empty list ends in null either way.
  const pick = near[isAgain ? (near.indexOf(scene.basact as Base) + 1) % near.length : 0] ?? null;
  view._picked = [x, y];
  if (shift && pick?.sel && pick === scene.basact) pick.sel = false;
  else {
    // This includes bases on layers that are not shown. A click on nothing clears the selection
    // but keeps `basact`.
    if (!shift) for (const base of scene.bases) base.sel = false;
    if (pick) {
      pick.sel = true;
      scene.basact = pick;
    }
  }
  MW204.Buts.activeChanged(ctx);
  ctx.redrawAll();
  return pick;
}

export interface Border {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

export function applyBorder(ctx: Ctx, area: Area, border: Border, select: boolean): void {
  const view = setMatrices(ctx, area);
  const inside = (point: Vec3) => {
    const at = project(view, point);
    return Boolean(at && at[0] >= border.x1 && at[0] <= border.x2 && at[1] >= border.y1 && at[1] <= border.y2);
  };
  if (ctx.G.obedit) {
    editBorder(ctx, view, inside, select);
    ctx.redrawAll();
    return;
  }
  for (const base of visibleBases(ctx, view)) {
    const { object } = base;
    const place = whereIs(object);
    const mesh = object.type === 'mesh' ? displayMesh(object, ctx) : null;
    // The origin or a single vertex inside is enough; an edge that merely crosses the border does
    // not count.
    if (!inside(placeOf(place)) && !mesh?.verts.some(({ co }) => inside(apply(place, co)))) continue;
    base.sel = select;
    if (select) ctx.scene.basact ??= base;
  }
  MW204.Buts.activeChanged(ctx);
  ctx.redrawAll();
}

export function setCursor(ctx: Ctx, area: Area, { x, y }: SuiteEvent): void {
  const view = setMatrices(ctx, area);
  const target = view.localview ?? ctx.scene;
  // A pixel alone fixes no depth, so the old cursor lends its own and the new one lies at the same
  // depth.
  const place = screenToWorld(view, x, y, target.cursor);
  const onGrid = (value: number) => Math.round(value / view.grid) * view.grid;
  target.cursor = ctx.G.f.gridSnapCursor ? (place.map(onGrid) as Vec3) : place;
  ctx.redrawType('view3d');
}
