import { ease } from '#kits/films/frame.ts';
import type { Pose } from '#kits/films/rig.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { pupil } from './cast.ts';

/** Somebody stands at a place from a time on, and walks to the next one until its time. */
export type Step = readonly [t: number, x: number, z: number, yaw: number];

export interface Place {
  x: number;
  z: number;
  yaw: number;
  /** 0 standing, 1 walking, more running. */
  walk: number;
  /** Of the stride. */
  phase: number;
}

const stride = 1.25;

/** Where a path has led to at a time. */
export function placeAt(steps: readonly Step[], t: number): Place {
  const next = steps.findIndex(([time]) => time > t);
  const after = next < 0 ? steps.length - 1 : Math.max(1, next);
  const [a, b] = [steps[after - 1] ?? steps[0]!, steps[after] ?? steps[0]!];
  const seconds = Math.max(0.01, b[0] - a[0]);
  const share = clamp((t - a[0]) / seconds);
  const k = ease(share);
  const way = Math.hypot(b[1] - a[1], b[2] - a[2]);
  let gone = way * k;
  for (let at = 1; at < after; at++)
    gone += Math.hypot(steps[at]![1] - steps[at - 1]![1], steps[at]![2] - steps[at - 1]![2]);
  const speed = (way / seconds) * 6 * share * (1 - share);
  const turn = Math.atan2(Math.sin(b[3] - a[3]), Math.cos(b[3] - a[3]));
  return {
    x: a[1] + (b[1] - a[1]) * k,
    z: a[2] + (b[2] - a[2]) * k,
    yaw: a[3] + turn * ease(share * 1.6),
    walk: Math.min(1.8, speed / 0.9),
    phase: (gone / stride) * 2 * Math.PI,
  };
}

const legLength = pupil.thigh + pupil.shin;
const sides = [
  ['L', 1, 0],
  ['R', -1, Math.PI],
] as const;

/** Whoever stands or walks there, with swinging arms. `low` bends the knees. */
export function upright({ x, z, yaw, walk, phase }: Place, low = 0): Pose {
  const forward: V = [Math.sin(yaw), 0, Math.cos(yaw)];
  const aside: V = [Math.cos(yaw), 0, -Math.sin(yaw)];
  const height = legLength * 0.985 + 0.078 - low - Math.abs(Math.sin(phase)) * 0.02 * walk;
  const pose: Pose = {
    p: [x, height, z],
    fwd: forward,
    up: V3.norm(V3.add([0, 1, 0], V3.mul(forward, 0.05 * walk))),
    sp: [0.04 + 0.05 * walk, Math.sin(phase) * 0.1 * walk, 0],
  };
  for (const [side, sign, offset] of sides) {
    const swing = Math.sin(phase + offset);
    const lift = Math.max(0, Math.cos(phase + offset)) * 0.11 * walk;
    const foot = V3.add(
      V3.mul(aside, sign * pupil.hipX * 1.15),
      V3.mul(forward, swing * 0.3 * Math.min(1.3, walk) + sign * 0.012),
    );
    pose[`f${side}w`] = [x + foot[0], 0.078 + lift, z + foot[2]];
    pose[`k${side}`] = [sign * 0.12, 0, 1];
    pose[`a${side}`] = Math.min(0.5, lift * 3.5);
    const arm = -swing * 0.2 * walk;
    pose[`h${side}`] = [sign * (pupil.shX + 0.06), -0.19 + Math.abs(arm) * 0.25, 0.05 + arm];
    pose[`e${side}`] = [sign * 0.45, -0.2, -0.9];
  }
  return pose;
}

/** On a chair, the knees under a desk. */
export function onChair({ x, z, yaw }: Place): Pose {
  const turn = M4.chain(M4.translate(x, 0, z), M4.rotY(yaw));
  const pose: Pose = { p: [x, 0.53, z], fwd: M4.dir(turn, [0, 0, 1]), up: [0, 1, 0], sp: [0.1, 0, 0] };
  for (const [side, sign] of sides) {
    pose[`f${side}w`] = M4.point(turn, [sign * 0.1, 0.08, 0.42]);
    pose[`k${side}`] = [sign * 0.1, 1, 0.6];
  }
  return pose;
}

/** On the floor with drawn-up knees. */
export function onFloor({ x, z, yaw }: Place): Pose {
  const turn = M4.chain(M4.translate(x, 0, z), M4.rotY(yaw));
  const pose: Pose = {
    p: [x, 0.13, z],
    fwd: M4.dir(turn, [0, 0, 1]),
    up: M4.dir(turn, [0, 1, 0.08]),
    sp: [0.35, 0, 0],
  };
  for (const [side, sign] of sides) {
    pose[`f${side}w`] = M4.point(turn, [sign * 0.11, 0.08, 0.5]);
    pose[`k${side}`] = [sign * 0.25, 1, 0.1];
  }
  return pose;
}

const vectors = 'p fwd up sp nk hL hR eL eR fLw fRw kL kR'.split(' ') as (keyof Pose)[];

/** Between two poses of the same kind. */
export function blendPoses(a: Pose, b: Pose, k: number): Pose {
  if (k <= 0) return a;
  if (k >= 1) return b;
  const pose: Pose = { ...a };
  for (const key of vectors) {
    const [from, to] = [a[key], b[key]] as (readonly number[] | undefined)[];
    if (from && to) Object.assign(pose, { [key]: V3.lerp(from, to, k) });
  }
  return pose;
}

/** The diary between them: it goes to and fro, and all four hands go with it. */
export function tugged(t: number): { place: V; yaw: number; tilt: number } {
  const pull = Math.sin(t * 4) * 0.07 + Math.sin(t * 11) * 0.012;
  return { place: [-1.405 + pull, 1.13 + 0.02 * Math.sin(t * 7), -3.1], yaw: 0, tilt: 0.12 * Math.sin(t * 9) };
}
