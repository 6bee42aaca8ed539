import { whereIs } from '../data/data.ts';
import type { Base, SceneObject } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import {
  axisOf,
  distance,
  dot,
  fromTurn,
  invert,
  type Mat4,
  multiply,
  placeOf,
  scale,
  translation,
  type Vec3,
} from '../math.ts';
import type { View } from './view.ts';

/** How far the picture of a camera reaches to the side and upwards at distance 1; `aspect` is width by height. */
export function cameraExtents(lens: number, aspect = 1.25): { hx: number; hy: number } {
  const hx = 20.48 / lens;
  return { hx, hy: hx / aspect };
}

/** Width by height of the rendered picture. */
export function renderAspect(ctx: Ctx): number {
  const { xsch, ysch, xasp, yasp } = ctx.scene.r;
  return (xsch * xasp) / (ysch * yasp);
}

/** A camera without perspective sees as much as one with it sees where the world's middle is. */
export function flatReach(viewinv: Mat4): number {
  const depth = dot(placeOf(viewinv), axisOf(viewinv, 2));
  return depth > 1 ? depth : 8;
}

/** The eye stands so many viewing distances away: what `viewAll` frames fits into the window. */
export const EYE = 2.8;

/**
 * Depth is 1 − near / distance: fine around what is looked at, whatever its size. Without perspective it grows as fast.
 * `focus` is how many half windows something measures that is as large as it is far away.
 */
export function projection(focusX: number, focusY: number, reach: number, flat: boolean): Mat4 {
  const near = reach / 2;
  return flat
    ? [focusX / reach, 0, 0, 0, 0, focusY / reach, 0, 0, 0, 0, -0.5 / reach, 0, 0, 0, 0, 1]
    : [focusX, 0, 0, 0, 0, focusY, 0, 0, 0, 0, -1, -1, 0, 0, -near, 0];
}

export function setMatrices(ctx: Ctx, area: Area): View {
  const view = ctx.spaceOf(area) as View;
  view.win = area.win;
  // Of a window that is closed down to its header there is nothing left, yet keys still move its view.
  view.winx = Math.max(1, area.winx);
  view.winy = Math.max(1, area.winy);
  const { camera } = ctx.scene;
  const through = view.persp === 2 && camera?.data ? camera : null;
  if (through) {
    const place = whereIs(through);
    const axes = [0, 1, 2].map((at) => axisOf(place, at)).map((axis) => scale(axis, 1 / (Math.hypot(...axis) || 1)));
    view.viewinv = [...axes.flatMap((axis) => [...axis, 0]), ...placeOf(place), 1];
    view.viewmat = invert(view.viewinv);
    const { hx, hy } = cameraExtents(through.data!.lens, renderAspect(ctx));
    const pixels = Math.min((view.winx * 0.46) / hx, (view.winy * 0.46) / hy) * view.camzoom;
    const { ortho } = through.data!;
    const reach = ortho ? flatReach(view.viewinv) : Math.max(1, distance(placeOf(place), view.ofs));
    const focus = [(2 * pixels) / view.winx, (2 * pixels) / view.winy] as const;
    view.persmat = multiply(projection(focus[0], focus[1], reach, Boolean(ortho)), view.viewmat);
    return view;
  }
  const turned = multiply(fromTurn(view.quat), translation(scale(view.ofs, -1)));
  const reach = view.dist * EYE;
  view.viewmat = multiply(translation([0, 0, -reach]), turned);
  view.viewinv = invert(view.viewmat);
  const focus = (view.lens / 11.5) * Math.min(view.winx, view.winy);
  const persmat = projection(focus / view.winx, focus / view.winy, reach, view.persp === 0);
  view.persmat = multiply(persmat, view.viewmat);
  return view;
}

function clipOf(m: Mat4, [x, y, z]: readonly number[]): [number, number, number, number] {
  const row = (at: number) => m[at]! * x! + m[at + 4]! * y! + m[at + 8]! * z! + m[at + 12]!;
  return [row(0), row(1), row(2), row(3)];
}

/** A world point as canvas pixels and depth, or null behind the eye. */
export function project(view: View, point: readonly number[]): Vec3 | null {
  const [x, y, z, w] = clipOf(view.persmat, point);
  if (w < 0.0001) return null;
  const { win, winx, winy } = view;
  return [win.x1 + (x / w + 1) * 0.5 * winx, win.y1 + (y / w + 1) * 0.5 * winy, z / w];
}

/** The world point under a pixel, as far from the eye as another point. */
export function screenToWorld(view: View, x: number, y: number, like: Vec3): Vec3 {
  const [, , z, w] = clipOf(view.persmat, clipOf(view.persmat, like)[3] < 0.0001 ? view.ofs : like);
  const { win, winx, winy } = view;
  const [px, py, pz, pw] = clipPoint(invert(view.persmat), [
    (((x - win.x1) / winx) * 2 - 1) * w,
    (((y - win.y1) / winy) * 2 - 1) * w,
    z,
    w,
  ]);
  return [px / pw, py / pw, pz / pw];
}

function clipPoint(m: Mat4, [x, y, z, w]: [number, number, number, number]): [number, number, number, number] {
  const row = (at: number) => m[at]! * x + m[at + 4]! * y + m[at + 8]! * z + m[at + 12]! * w;
  return [row(0), row(1), row(2), row(3)];
}

/** The direction in which the view looks. */
export const viewVector = (view: View): Vec3 => scale(axisOf(view.viewinv, 2), -1);

/** The layers that the view shows. */
export function areaLayers(ctx: Ctx, view: View): number {
  if (view.localview) return view.localview.lay;
  return view.scenelock ? ctx.scene.lay : view.lay;
}

export function isShown(ctx: Ctx, view: View, object: SceneObject): boolean {
  return view.localview ? view.localview.obs.includes(object) : (object.lay & areaLayers(ctx, view)) !== 0;
}

export const visibleBases = (ctx: Ctx, view: View): Base[] =>
  ctx.scene.bases.filter((base) => isShown(ctx, view, base.object));
