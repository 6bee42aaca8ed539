import { clamp } from '#lib/numbers.ts';
import { add, axisOf, dot, normalize, placeOf, scale, sub, turn, type Vec3 } from '../math.ts';
import { project, screenToWorld } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';
import type { Transform } from './items.ts';

/** Along which axes the motion goes: the numbers of the axes, or nothing for all of them. */
export type Constraint = readonly number[] | null;

export interface Motion {
  view: View;
  pivot: Vec3;
  start: readonly [number, number];
  mouse: readonly [number, number];
  constraint: Constraint;
  /** What was typed for x, y and z, or for the one number of a turn. */
  typed: readonly (number | null)[];
  /** Steps instead of any value; 0 for none. */
  snap: boolean;
  /** How far the pointer has turned around the pivot, over all its rounds. */
  angle: number;
}

const unit = (axis: number): Vec3 => [0, 1, 2].map((at) => (at === axis ? 1 : 0)) as Vec3;

/** The line of sight through a pixel. */
function ray(view: View, [x, y]: readonly [number, number], near: Vec3): { from: Vec3; way: Vec3 } {
  const at = screenToWorld(view, x, y, near);
  const flat = view.persmat[3] === 0 && view.persmat[7] === 0 && view.persmat[11] === 0;
  const way = flat ? scale(axisOf(view.viewinv, 2), -1) : normalize(sub(at, placeOf(view.viewinv)));
  return { from: at, way };
}

/** How far along an axis through the pivot the pointer is. */
function alongAxis(view: View, mouse: readonly [number, number], pivot: Vec3, axis: Vec3): number | null {
  const { from, way } = ray(view, mouse, pivot);
  const between = sub(from, pivot);
  const slant = dot(way, axis);
  const room = 1 - slant * slant;
  if (room < 0.003) return null;
  return (dot(between, axis) - dot(between, way) * slant) / room;
}

function onPlane(view: View, mouse: readonly [number, number], pivot: Vec3, normal: Vec3): Vec3 | null {
  const { from, way } = ray(view, mouse, pivot);
  const slant = dot(way, normal);
  return Math.abs(slant) < 0.03 ? null : add(from, scale(way, dot(sub(pivot, from), normal) / slant));
}

function grabDelta({ view, pivot, start, mouse, constraint, typed, snap }: Motion): Vec3 {
  let delta: Vec3;
  const free = () => sub(screenToWorld(view, ...mouse, pivot), screenToWorld(view, ...start, pivot));
  if (typed.some((value) => value !== null)) {
    delta = typed.map((value) => value ?? 0) as Vec3;
    if (constraint?.length === 1) delta = scale(unit(constraint[0]!), typed[0] ?? 0);
    return delta;
  }
  if (constraint?.length === 1) {
    const axis = unit(constraint[0]!);
    const [from, to] = [start, mouse].map((place) => alongAxis(view, place, pivot, axis));
    // An axis that points at the viewer follows the pointer up and down.
    const far = from === null || to === null || from === undefined || to === undefined;
    delta = scale(axis, far ? ((mouse[1] - start[1]) / view.winy) * view.dist * 2 : to! - from!);
  } else if (constraint?.length === 2) {
    const normal = unit([0, 1, 2].find((axis) => !constraint.includes(axis))!);
    const [from, to] = [start, mouse].map((place) => onPlane(view, place, pivot, normal));
    delta = from && to ? sub(to, from) : free();
    delta = sub(delta, scale(normal, dot(delta, normal)));
  } else delta = free();
  return snap ? (delta.map((value) => Math.round(value / view.grid) * view.grid) as Vec3) : delta;
}

/** The angle in degrees, and the axis it goes around. */
export function turnOf({ view, constraint, typed, snap, angle }: Motion): { degrees: number; axis: Vec3 } {
  const towards = axisOf(view.viewinv, 2);
  const axis = constraint ? unit(constraint[0]!) : normalize(towards);
  let degrees = (angle * 180) / Math.PI;
  if (constraint && dot(axis, towards) < 0) degrees = -degrees;
  if (snap) degrees = Math.round(degrees / 5) * 5;
  return { degrees: typed[0] ?? degrees, axis };
}

export function sizesOf({ view, pivot, start, mouse, constraint, typed, snap }: Motion): Vec3 {
  const centre = project(view, pivot) ?? [0, 0, 0];
  const far = (place: readonly [number, number]) => Math.hypot(place[0] - centre[0], place[1] - centre[1]);
  let factor = far(mouse) / Math.max(8, far(start));
  const way = (mouse[0] - centre[0]) * (start[0] - centre[0]) + (mouse[1] - centre[1]) * (start[1] - centre[1]);
  if (way < 0) factor = -factor; // Beyond the pivot it mirrors.
  if (snap) factor = Math.round(factor * 10) / 10;
  const value = typed[0] ?? factor;
  return [0, 1, 2].map((axis) => (!constraint || constraint.includes(axis) ? value : 1)) as Vec3;
}

export function transformOf(type: Transform['type'], motion: Motion): Transform {
  const { start, mouse, typed, snap, view, pivot } = motion;
  const transform: Transform = { type, delta: [0, 0, 0], quat: [1, 0, 0, 0], size: [1, 1, 1], fac: 0 };
  if (type === 'grab') transform.delta = grabDelta(motion);
  if (type === 'rot') {
    const { degrees, axis } = turnOf(motion);
    transform.quat = turn(axis, (degrees * Math.PI) / 180);
  }
  if (type === 'size') transform.size = sizesOf(motion);
  if (type === 'shear') {
    const above = start[1] - (project(view, pivot)?.[1] ?? 0);
    const reach = Math.abs(above) < 40 ? 100 : above;
    const fac = (mouse[0] - start[0]) / reach;
    transform.fac = typed[0] ?? (snap ? Math.round(fac * 10) / 10 : fac);
  }
  if (type === 'warp') {
    const degrees = (mouse[0] - start[0]) * 0.75;
    transform.fac = typed[0] ?? (snap ? Math.round(degrees / 5) * 5 : degrees);
  }
  return transform;
}

/** Bends what lies side by side around a point above (or below) the middle, by an angle in degrees from end to end. */
export function warper(view: View, points: readonly Vec3[], degrees: number): (point: Vec3, share: number) => Vec3 {
  const [right, up] = [axisOf(view.viewinv, 0), axisOf(view.viewinv, 1)];
  const across = points.map((point) => dot(point, right));
  const [low, high] = [Math.min(...across), Math.max(...across)];
  const heights = points.map((point) => dot(point, up));
  const floor = (Math.min(...heights) + Math.max(...heights)) / 2;
  const width = high - low;
  return (point, share) => {
    const angle = (degrees * share * Math.PI) / 180;
    if (Math.abs(angle) < 1e-4 || width < 1e-9) return [...point];
    const radius = width / angle;
    const [x, y] = [dot(point, right), dot(point, up)];
    const bend = angle * clamp((x - (low + high) / 2) / width, -1, 1);
    const reach = radius - (y - floor);
    const [toX, toY] = [(low + high) / 2 + reach * Math.sin(bend), floor + radius - reach * Math.cos(bend)];
    return add(point, add(scale(right, toX - x), scale(up, toY - y)));
  };
}

/** The axis along which the pointer has moved on the screen. */
export function axisUnder(view: View, pivot: Vec3, dx: number, dy: number): number {
  const from = project(view, pivot);
  const reach = 0.05 * view.dist;
  const fits = [0, 1, 2].map((axis) => {
    const to = project(view, add(pivot, scale(unit(axis), reach)));
    if (!from || !to) return 0;
    const [x, y] = [to[0] - from[0], to[1] - from[1]];
    return Math.hypot(x, y) < 1 ? 0 : Math.abs(x * dx + y * dy) / Math.hypot(x, y);
  });
  return fits.indexOf(Math.max(...fits));
}
