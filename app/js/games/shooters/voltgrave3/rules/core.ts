import { hashText } from '#lib/hash-text.ts';
import { clamp } from '#lib/numbers.ts';
import { savedRandom } from '#lib/random.ts';
import type { Vec } from './records.ts';

/** Seconds of one step of the game. */
export const TICK = 1 / 60;
export const DEG = Math.PI / 180;
export const TAU = Math.PI * 2;

// ── What a brush is filled with, and whom that stops ──
export const SOLID = 1;
/** Stops players, not shots. */
export const PLAYERCLIP = 2;
export const LAVA = 4;
export const SLIME = 8;
export const MASK_PLAYER = SOLID | PLAYERCLIP;
export const MASK_SHOT = SOLID;
export const MASK_LIQUID = LAVA | SLIME;

// ── The measures of a player ──
export const PLAYER_MINS: Vec = [-15, -15, -24];
export const PLAYER_MAXS: Vec = [15, 15, 32];
export const CROUCH_MAXZ = 16;
export const DEAD_MAXZ = -8;
export const VIEWHEIGHT = 26;
export const CROUCH_VIEWHEIGHT = 12;
export const DEAD_VIEWHEIGHT = -16;
export const RUN_SPEED = 320;
export const GRAVITY = 800;
export const JUMP_VELOCITY = 270;
export const STEP_HEIGHT = 18;
export const OVERCLIP = 1.001;
/** A floor that is steeper is none. */
export const MIN_WALK_NORMAL = 0.7;
export const PMF = { DUCKED: 1, JUMP_HELD: 2, TIME_KNOCKBACK: 4 } as const;

/** The box that touches players who walk over an item. */
export const ITEM_MINS: Vec = [-15, -15, -15];
export const ITEM_MAXS: Vec = [15, 15, 15];

// ── Chance ──

export interface Chance {
  (): number;
  /** −1 to 1. */
  crandom(): number;
  int(below: number): number;
  pick<T>(list: readonly T[]): T;
  state(): number;
}

/** The numbers of a seed. The match has one of these, which nothing else may touch: or no replay would end as it did. */
export function rng(seed: number): Chance {
  const random = savedRandom(seed >>> 0 || 1);
  const int = (below: number) => Math.floor(random() * below);
  return Object.assign(() => random(), {
    crandom: () => random() * 2 - 1,
    int,
    pick: <T>(list: readonly T[]) => list[int(list.length)]!,
    state: () => random.state >>> 0,
  });
}

export const hash = hashText;
export { clamp };

// ── Angles ──

/** −π to π. */
export function wrapAng(angle: number): number {
  const turned = angle % TAU;
  if (turned > Math.PI) return turned - TAU;
  return turned < -Math.PI ? turned + TAU : turned;
}
/** The short way from `b` to `a`. */
export const angDiff = (a: number, b: number): number => wrapAng(a - b);

const angleSteps = 65536;
export const angToShort = (angle: number): number => Math.round((angle * angleSteps) / TAU) & (angleSteps - 1);
/** Takes both 0 to 65535 and what a signed number of 16 bits makes of it. */
export const shortToAng = (value: number): number => (((value << 16) >> 16) * TAU) / angleSteps;
/** What a recorded match will give back for this angle. */
export const quantAng = (angle: number): number => shortToAng(angToShort(angle));

// ── Vectors ──

export const vadd = (a: Vec, b: Vec): Vec => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const vsub = (a: Vec, b: Vec): Vec => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const vscale = (a: Vec, by: number): Vec => [a[0] * by, a[1] * by, a[2] * by];
/** `a` and so much of the direction `b`. */
export const vma = (a: Vec, by: number, b: Vec): Vec => [a[0] + by * b[0], a[1] + by * b[1], a[2] + by * b[2]];
export const vdot = (a: Vec, b: Vec): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const vcross = (a: Vec, b: Vec): Vec => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const vlen = (a: Vec): number => Math.sqrt(a[0] * a[0] + a[1] * a[1] + a[2] * a[2]);
export function vnorm(a: Vec): Vec {
  const length = vlen(a);
  return length > 0 ? [a[0] / length, a[1] / length, a[2] / length] : [0, 0, 0];
}
export const vlerp = (a: Vec, b: Vec, share: number): Vec => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];
export const vdist = (a: Vec, b: Vec): number => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]);
/** Only over the ground. */
export const vdist2 = (a: Vec, b: Vec): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

export interface Axes {
  fwd: Vec;
  right: Vec;
  up: Vec;
}
/** Where somebody looks: yaw 0 is +x and grows to the left, a positive pitch looks down. */
export function axesOf(yaw: number, pitch: number): Axes {
  const [sy, cy, sp, cp] = [Math.sin(yaw), Math.cos(yaw), Math.sin(pitch), Math.cos(pitch)];
  return { fwd: [cp * cy, cp * sy, -sp], right: [sy, -cy, 0], up: [sp * cy, sp * sy, cp] };
}
export const yawOf = (direction: Vec): number => Math.atan2(direction[1], direction[0]);
export const pitchOf = (direction: Vec): number => Math.atan2(-direction[2], Math.hypot(direction[0], direction[1]));

// ── Rays and boxes ──

/** Where a ray enters a box, 0 to `len`; 0 from inside, −1 when it misses. */
export function rayBox(start: Vec, dir: Vec, len: number, bmin: Vec, bmax: Vec): number {
  let [enter, leave] = [0, len];
  for (let axis = 0; axis < 3; axis++) {
    const [s, d] = [start[axis]!, dir[axis]!];
    if (Math.abs(d) < 1e-12) {
      if (s < bmin[axis]! || s > bmax[axis]!) return -1;
      continue;
    }
    const [a, b] = [(bmin[axis]! - s) / d, (bmax[axis]! - s) / d];
    enter = Math.max(enter, Math.min(a, b));
    leave = Math.min(leave, Math.max(a, b));
    if (enter > leave) return -1;
  }
  return enter;
}

export interface BoxHit {
  f: number;
  inside: boolean;
  normal: Vec;
}
/** The same with the side that is hit, no farther than `fmax`. */
export function rayBoxNormal(start: Vec, dir: Vec, bmin: Vec, bmax: Vec, fmax: number): BoxHit | null {
  let [enter, leave, side] = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY, 2];
  for (let axis = 0; axis < 3; axis++) {
    const [s, d] = [start[axis]!, dir[axis]!];
    if (Math.abs(d) < 1e-9) {
      if (s < bmin[axis]! || s > bmax[axis]!) return null;
      continue;
    }
    const [a, b] = [(bmin[axis]! - s) / d, (bmax[axis]! - s) / d];
    if (Math.min(a, b) > enter) [enter, side] = [Math.min(a, b), axis];
    leave = Math.min(leave, Math.max(a, b));
    if (enter > leave) return null;
  }
  if (leave < 0 || enter > fmax) return null;
  if (enter < 0) return { f: 0, inside: true, normal: [0, 0, 1] };
  const normal: Vec = [0, 0, 0];
  normal[side] = dir[side]! > 0 ? -1 : 1;
  return { f: enter, inside: false, normal };
}
