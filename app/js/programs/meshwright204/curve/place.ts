import { whereIs } from '../data/data.ts';
import type { SceneObject } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx } from '../hooks.ts';
import { add, apply, applyTurn, axisOf, identity, invert, type Mat4, normalize, type Vec3 } from '../math.ts';
import { setMatrices } from '../view3d/matrices.ts';
import type { Spline } from './curve-data.ts';

/** From the plane of the screen into the world; without a 3D window both are the same. */
export function turnOfScreen(ctx: Ctx, area: Area | null): Mat4 {
  if (!area) return identity();
  const { viewmat } = setMatrices(ctx, area);
  const axes = [0, 1, 2].map((axis) => normalize(axisOf(viewmat, axis)));
  return [0, 1, 2].flatMap((row) => [...axes.map((axis) => axis[row]!), 0]).concat(0, 0, 0, 1);
}

/** Brings a new spline, drawn on the plane of the screen, to the 3D cursor and into the space of its object. */
export function placeSpline(ctx: Ctx, spline: Spline, object: SceneObject, area: Area | null): Spline {
  const turned = turnOfScreen(ctx, area);
  const back = invert(whereIs(object));
  const { cursor } = ctx.scene;
  const place = ([x, y, z]: readonly number[]): Vec3 => apply(back, add(applyTurn(turned, [x!, y!, z!]), cursor));
  for (const knot of spline.bezt) knot.vec = knot.vec.map(place) as typeof knot.vec;
  for (const point of spline.bp) point.co = [...place(point.co), point.co[3]];
  return spline;
}
