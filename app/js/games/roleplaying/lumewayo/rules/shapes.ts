import { flat, wrapAngle } from './base.ts';
import type { Point, Shape } from './records.ts';

/** Whether a place lies in what a foe has painted onto the floor. */
export function inPrep(prep: Shape, point: Point): boolean {
  if (prep.kind === 'all') return true;
  if (prep.kind === 'circles') return prep.pts.some((one) => flat(one, point) <= prep.r);
  if (flat(prep, point) > prep.r) return false;
  if (prep.kind === 'around') return true;
  return Math.abs(wrapAngle(Math.atan2(point.x - prep.x, -(point.z - prep.z)) - prep.yaw)) <= prep.arc;
}
