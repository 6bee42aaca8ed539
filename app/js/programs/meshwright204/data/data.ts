import {
  add,
  cross,
  distance,
  fromEuler,
  identity,
  type Mat4,
  multiply,
  normalize,
  placeOf,
  scale,
  scaling,
  sub,
  translation,
  type Vec3,
} from '../math.ts';
import { MW204 } from '../mw204.ts';
import * as defaults from './defaults.ts';
import type { Axis, SceneObject, TrackAxis } from './types.ts';

const axes = ['X', 'Y', 'Z'];

/** The three axes of a turn whose track axis points along a direction and whose up axis stays upright. */
export function trackAxes(direction: Vec3, track: TrackAxis = 'Y', up: Axis = 'Z'): [Vec3, Vec3, Vec3] {
  const trackSlot = Math.max(0, axes.indexOf(track.slice(-1)));
  let upSlot = Math.max(0, axes.indexOf(up));
  if (upSlot === trackSlot) upSlot = trackSlot === 2 ? 1 : 2;
  const forward = normalize(scale(direction, track.startsWith('-') ? -1 : 1));
  const reference: Vec3 = Math.abs(forward[2]) > 0.999 ? [0, 1, 0] : [0, 0, 1];
  const side = normalize(cross(reference, forward));
  const result: Vec3[] = [];
  result[trackSlot] = forward;
  result[upSlot] = normalize(cross(forward, side));
  const third = 3 - trackSlot - upSlot;
  result[third] = normalize(cross(result[(third + 1) % 3]!, result[(third + 2) % 3]!));
  return result as [Vec3, Vec3, Vec3];
}

/** What the parent does to the object: a parent of another kind may answer for itself (`ObTypes[…].parentMatrix`). */
export function parentEffect(object: SceneObject): Mat4 {
  const { parent } = object;
  if (!parent) return identity();
  const place = MW204.ObTypes[parent.type]?.parentMatrix?.(parent, object) ?? parent.obmat;
  return multiply(place, object.parentInv);
}

export function localMatrix(object: SceneObject): Mat4 {
  const turned = multiply(translation(add(object.loc, object.dloc)), fromEuler(add(object.rot, object.drot)));
  return multiply(turned, scaling(add(object.size, object.dsize)));
}

const underWay = new Set<SceneObject>();

/** Brings the object's world matrix up to date, and those of its parent and of what it looks at. */
export function whereIs(object: SceneObject): Mat4 {
  if (underWay.has(object)) return object.obmat; // Two objects that hang on each other.
  underWay.add(object);
  try {
    if (object.parent) whereIs(object.parent);
    if (object.track) whereIs(object.track);
    const matrix = multiply(parentEffect(object), localMatrix(object));
    if (object.track) turnTowards(object, matrix, placeOf(object.track.obmat));
    object.obmat = matrix;
    return matrix;
  } finally {
    underWay.delete(object);
  }
}

function turnTowards(object: SceneObject, matrix: Mat4, target: Vec3): void {
  const place = placeOf(matrix);
  if (distance(place, target) < 1e-6) return;
  trackAxes(sub(target, place), object.trackaxis, object.upaxis).forEach((axis, at) => {
    const size = Math.hypot(matrix[at * 4]!, matrix[at * 4 + 1]!, matrix[at * 4 + 2]!);
    for (let row = 0; row < 3; row++) matrix[at * 4 + row] = axis[row]! * size;
  });
}

export const Data = { ...defaults, trackAxes, whereIs };

MW204.Data = Data;

declare module '../mw204.ts' {
  interface Suite {
    Data: typeof Data;
  }
}
