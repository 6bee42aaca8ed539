import type { Vector } from '#lib/vector.ts';
import { type Build, solvePair } from './links.ts';

/** Points that fall, three numbers each: a body, what was cut off it, a dropped sword. */
export interface Fallen {
  pts: Float64Array;
  /** Where they were a step ago; nothing while they rest. */
  prev: Float64Array | null;
  /** Seconds since the fall or the last push, and without a motion. */
  t: number;
  still: number;
  frozen: boolean;
}

/** Puts a point that has got into the ground, a wall or a tree back on its surface, and says whether it had. */
export type KeepOut = (pts: Float64Array, at: number) => boolean;

/** When it comes to rest: `still` for so long and after `least`, or at `latest`; in seconds. */
const usualRest = { least: 1.5, still: 0.25, latest: 5 };

const step = 1 / 120;
const drop = 9.81 * step * step;
const stillSpeed = 0.25;
/** Of its speed, how much a point loses with each step along the ground. */
const friction = 0.15;
const rounds = 4;

/** Falls from where a pose has its points, as fast as whoever it was. */
export function fall(pose: ArrayLike<number>, velocity: Vector = [0, 0, 0]): Fallen {
  const pts = Float64Array.from(pose);
  return { pts, prev: pts.map((value, at) => value - velocity[at % 3]! * step), t: 0, still: 0, frozen: false };
}

/** Call it with each frame; true when it has just come to rest. */
export function simulate(
  body: Fallen,
  seconds: number,
  build: Build,
  keepOut: KeepOut,
  { least, still, latest } = usualRest,
): boolean {
  const { pts, prev } = body;
  if (body.frozen || !prev) return false;
  let speed = 0;
  for (let due = Math.max(1, Math.round(seconds / step)); due > 0; due--) {
    move(pts, prev, build, keepOut);
    speed = Math.max(speed, ...build.points.map((point) => speedOf(pts, prev, point * 3)));
  }
  body.t += seconds;
  body.still = speed < stillSpeed ? body.still + seconds : 0;
  if (body.t < latest && (body.t < least || body.still < still)) return false;
  Object.assign(body, { frozen: true, prev: null });
  return true;
}

function move(pts: Float64Array, prev: Float64Array, { points, links, inv }: Build, keepOut: KeepOut): void {
  for (const point of points) drift(pts, prev, point * 3);
  for (let round = 0; round < rounds; round++) for (const link of links) solvePair(pts, link, inv);
  for (const point of points) {
    if (!keepOut(pts, point * 3)) continue;
    for (const at of [point * 3, point * 3 + 2]) prev[at]! += (pts[at]! - prev[at]!) * friction;
  }
}

function drift(pts: Float64Array, prev: Float64Array, first: number): void {
  for (let at = first; at < first + 3; at++) {
    const way = pts[at]! - prev[at]!;
    prev[at] = pts[at]!;
    pts[at]! += way;
  }
  pts[first + 1]! -= drop;
}

const speedOf = (pts: Float64Array, prev: Float64Array, at: number): number =>
  Math.hypot(pts[at]! - prev[at]!, pts[at + 1]! - prev[at + 1]!, pts[at + 2]! - prev[at + 2]!) / step;

/** Lets what rests, or was carried, fall again. */
export function wake(body: Fallen): void {
  if (body.frozen) Object.assign(body, { frozen: false, prev: body.pts.slice(), t: 1, still: 0 });
  body.t = Math.min(body.t, 1);
}

/** Pushes at a place; further off the push is weaker, and nothing from `radius` on. */
export function nudge(body: Fallen, at: Vector, direction: Vector, speed: number, radius = 0.5): void {
  wake(body);
  const { pts, prev } = body;
  for (let first = 0; first < pts.length; first += 3) {
    const away = Math.hypot(pts[first]! - at[0], pts[first + 1]! - at[1], pts[first + 2]! - at[2]);
    const push = Math.max(0, 1 - away / radius) * speed * step;
    for (let axis = 0; axis < 3; axis++) prev![first + axis]! -= direction[axis]! * push;
  }
}
