import { parentEffect, whereIs } from '../data/data.ts';
import type { SceneObject } from '../data/types.ts';
import { editPoints } from '../edit/points.ts';
import type { Ctx, EditPoint } from '../hooks.ts';
import {
  add,
  apply,
  applyTurn,
  axisOf,
  copy,
  cross,
  dot,
  fromTurn,
  length,
  type Mat4,
  mean,
  placeOf,
  type Quat,
  scale,
  sub,
  toEuler,
  turn,
  type Vec3,
} from '../math.ts';
import { MW204 } from '../mw204.ts';
import { boundBox, boxCentre } from '../view3d/geometry.ts';
import { areaLayers } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';

export type TransformType = 'grab' | 'rot' | 'size' | 'shear' | 'warp';

export interface Transform {
  type: TransformType;
  /** By how much a grab moves, in the world. */
  delta: Vec3;
  quat: Quat;
  size: Vec3;
  fac: number;
}

interface PointItem {
  p: EditPoint;
  co: Vec3;
  world: Vec3;
  /** 1 for a selected point, else 0. */
  w: number;
  /** How much of the motion it takes. */
  f: number;
  /** How far it lies from the nearest selected point; worked out when it is asked for. */
  far?: number;
  apply?(co: Vec3): void;
  restore?(co: Vec3): void;
}

export interface ObjectItem {
  ob: SceneObject;
  loc: Vec3;
  rot: Vec3;
  size: Vec3;
  world: Mat4;
}

export type TransformData = { mode: 'edit'; items: PointItem[] } | { mode: 'object'; items: ObjectItem[] };

/** The selected objects that are shown; a child of another one moves with it. */
export function selectedObjects(ctx: Ctx, view: View): SceneObject[] {
  const chosen = new Set(
    ctx.scene.bases.filter(({ object, sel }) => sel && object.lay & areaLayers(ctx, view)).map(({ object }) => object),
  );
  const hangs = (object: SceneObject) => {
    const met = new Set<SceneObject>();
    for (let above = object.parent; above && !met.has(above); above = above.parent) {
      if (chosen.has(above)) return true;
      met.add(above);
    }
    return false;
  };
  return [...chosen].filter((object) => !hangs(object));
}

export function collect(ctx: Ctx, view: View): TransformData {
  const { obedit, editMesh } = ctx.G;
  if (!obedit) {
    const items = selectedObjects(ctx, view).map(
      (ob): ObjectItem => ({
        ob,
        loc: copy(ob.loc),
        rot: copy(ob.rot),
        size: copy(ob.size),
        world: [...whereIs(ob)],
      }),
    );
    return { mode: 'object', items };
  }
  const place = whereIs(obedit);
  const points = (!editMesh && MW204.EditExtra[obedit.type]?.transPoints?.(ctx)) || editPoints(ctx);
  const items = points.map((p): PointItem => {
    const w = p.sel ? 1 : 0;
    const { apply: write, restore: putBack } = p;
    const item: PointItem = { p, co: copy(p.co), world: apply(place, p.co), w, f: w };
    if (write) item.apply = (co) => write.call(p, co);
    if (putBack) item.restore = (co) => putBack.call(p, co);
    return item;
  });
  return { mode: 'edit', items };
}

export function pivotOf(ctx: Ctx, view: View, data: TransformData): Vec3 {
  const cursor = copy((view.localview ?? ctx.scene).cursor);
  if (view.around === 'cursor') return cursor;
  const points =
    data.mode === 'edit'
      ? data.items.filter(({ w }) => w === 1).map(({ world }) => world)
      : data.items.map(({ world }) => placeOf(world));
  if (points.length === 0) return cursor;
  return view.around === 'median' || view.around === 'individual' ? mean(points) : boxCentre(boundBox(points));
}

/** The distance to the nearest of many points, whose coordinates follow one another. */
function distanceTo(points: Float64Array, [x, y, z]: Vec3): number {
  let least = Number.POSITIVE_INFINITY;
  for (let at = 0; at < points.length; at += 3) {
    const [dx, dy, dz] = [points[at]! - x, points[at + 1]! - y, points[at + 2]! - z];
    const square = dx * dx + dy * dy + dz * dz;
    if (square < least) least = square;
  }
  return Math.sqrt(least);
}

/** How much of the motion each point takes: all when it is selected, less with its distance when others come along. */
export function propWeights(ctx: Ctx, data: TransformData, radius: number): void {
  if (data.mode !== 'edit') return;
  const { proportional, propSmooth } = ctx.G.f;
  const chosen = Float64Array.from(data.items.flatMap(({ p, world }) => (p.sel ? world : [])));
  for (const item of data.items) {
    if (item.p.sel) item.f = 1;
    else if (!proportional) item.f = 0;
    else {
      const far = (item.far ??= distanceTo(chosen, item.world));
      const t = far >= radius ? 0 : 1 - far / radius;
      item.f = propSmooth ? 3 * t * t - 2 * t * t * t : t * t;
    }
  }
}

/** From no turn to a turn, by a share. */
export function slerpIdent(quat: Quat, share: number): Quat {
  const [w, ...axis] = quat[0] < 0 ? (quat.map((value) => -value) as Quat) : quat;
  const long = length(axis);
  if (long < 1e-9) return [1, 0, 0, 0];
  return turn(axis, 2 * Math.atan2(long, w) * share);
}

/** Where a point goes when it takes a share `w` of the motion. */
export function pointXform(transform: Transform, point: Vec3, pivot: Vec3, view: View, w: number): Vec3 {
  const { type, delta, quat, size, fac } = transform;
  const from = sub(point, pivot);
  switch (type) {
    case 'grab':
      return add(point, scale(delta, w));
    case 'rot':
      return add(pivot, applyTurn(fromTurn(w === 1 ? quat : slerpIdent(quat, w)), from));
    case 'size':
      return add(pivot, from.map((value, axis) => value * (1 + (size[axis]! - 1) * w)) as Vec3);
    case 'shear': {
      const [right, up] = [axisOf(view.viewinv, 0), axisOf(view.viewinv, 1)];
      return add(point, scale(right, dot(from, up) * fac * w));
    }
    default:
      return copy(point);
  }
}

/** Puts everything back where it was. */
export function restore(data: TransformData): void {
  if (data.mode === 'edit') {
    for (const { p, co, restore: putBack, apply: write } of data.items) {
      if (putBack) putBack(copy(co));
      else if (write) write(copy(co));
      else p.co = copy(co);
    }
    return;
  }
  for (const { ob, loc, rot, size } of data.items) {
    ob.loc = copy(loc);
    ob.rot = copy(rot);
    ob.size = copy(size);
    whereIs(ob);
  }
}

/** Place, angles and sizes of a matrix; one that mirrors has a negative size. */
export function decompose(matrix: Mat4): { loc: Vec3; rot: Vec3; size: Vec3 } {
  const axes = [0, 1, 2].map((axis) => axisOf(matrix, axis)) as [Vec3, Vec3, Vec3];
  const size = axes.map(length) as Vec3;
  if (dot(cross(axes[0], axes[1]), axes[2]) < 0) size[0] = -size[0];
  const turned = axes.flatMap((axis, at) => [...scale(axis, 1 / (size[at] || 1)), 0]);
  return { loc: placeOf(matrix), rot: toEuler([...turned, 0, 0, 0, 1]), size };
}

export { parentEffect };
