/*
 * Corrects a pose against the world: feet keep their place on the ground, hands hold the body
 * being thrown, and the whole figure is lifted out of the floor. plant and grip change the pose
 * before it is solved, while aboveFloor moves the joints afterwards. Feet are remembered as places
 * in the world, so the pose is turned into the world and back again. Steps and grips advance with
 * the calls, so more than one call a frame would hurry them.
 */
import { wrap } from '../rules/core.ts';
import type { Animator, Posed } from './animator.ts';
import { easeBoth, type Point, type Pose } from './pose.ts';
import { type Joints, POINTS } from './skeleton.ts';
import { isGripping } from './throw-poses.ts';

export interface Foot {
  x: number;
  z: number;
  /** From 0 to 1 while it is on its way to another place. */
  step: number;
  fromX: number;
  fromZ: number;
}
/**
 * NaN marks a foot that has no place yet; plant() sees it and sets the foot down without a step.
 */
export const foot = (): Foot => ({ x: Number.NaN, z: 0, step: 1, fromX: 0, fromZ: 0 });

/** In these states feet stay where they are until it is time for a step. */
const planted: ReadonlySet<string> = new Set([
  'intro',
  'idle',
  'walk',
  'crouch',
  'rise',
  'stance',
  'move',
  'hit',
  'block',
  'dash',
  'bdash',
  'run',
  'ss',
  'land',
  'win',
  'getup',
]);

const gap = (a: Point, b: Point) => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]);

/** A foot that the pose puts on the floor stays where it is, until the body has gone too far from it. */
export function plant(an: Animator, pose: Pose): Pose {
  const { f, feet, style, B } = an;
  const stands =
    (planted.has(f.state) || an.winT >= 0) &&
    f.pos.y < 0.03 &&
    Math.abs(wrap(pose.bp)) < 0.3 &&
    Math.abs(wrap(pose.br)) < 0.3;
  const yaw = f.yaw + wrap(pose.by);
  const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
  // Turns a point of the pose into a world place: the pelvis offset follows f.yaw, the rest
  // pose.by as well. With yaw 0, by a quarter turn, size 1, the pelvis 0.1 and the foot 0.3 ahead,
  // x grows by 0.1 and z by 0.2.
  const place = ([x, , z]: Point) => {
    const [px, pz] = [pose.p[0] * B.size, pose.p[2] * B.size];
    const [ax, az] = [x * B.size - px, z * B.size - pz];
    const [c0, s0] = [Math.cos(f.yaw), Math.sin(f.yaw)];
    return {
      x: f.pos.x + px * c0 - pz * s0 + ax * cos - az * sin,
      z: f.pos.z + px * s0 + pz * c0 + ax * sin + az * cos,
    };
  };
  const change: Record<string, Point> = {};
  const isRunning = f.state === 'run' || f.state === 'dash';
  for (const [side, own, other] of [
    ['L', feet.L, feet.R],
    ['R', feet.R, feet.L],
  ] as const) {
    const key = side === 'L' ? 'lf' : 'rf';
    const wanted = pose[key];
    const target = place(wanted);
    if (!stands || wanted[1] > 0.03 || isRunning || Number.isNaN(own.x)) {
      Object.assign(own, target, { step: 1 });
      continue;
    }
    const isBusy = f.state === 'move' || f.state === 'hit' || f.state === 'block';
    const away = Math.hypot(target.x - own.x, target.z - own.z);
    // A foot sets off once it is further away than this and the other has done 0.6 of its own
    // step. Beyond 0.34 it no longer waits for the other, and beyond 0.75 it jumps to its target.
    const most = isBusy ? 0.16 : 0.1;
    if (away > 0.75) Object.assign(own, target, { step: 1 });
    else if (own.step >= 1 && away > most && (other.step >= 0.6 || away > 0.34))
      Object.assign(own, { step: 0, fromX: own.x, fromZ: own.z });
    let up = 0;
    if (own.step < 1) {
      own.step = Math.min(1, own.step + 1 / (isBusy ? 6 : style.step));
      an.hasStepped ||= own.step >= 1;
      const share = easeBoth(own.step);
      // A walker's foot lands a little ahead of where he is now.
      const lead = f.state === 'walk' ? 0.11 * f.walkDir : 0;
      own.x = own.fromX + (target.x + lead * cos - own.fromX) * share;
      own.z = own.fromZ + (target.z + lead * sin - own.fromZ) * share;
      up = Math.sin(own.step * Math.PI) * style.lift;
    }
    const [dx, dz] = [own.x - f.pos.x, own.z - f.pos.z];
    const [c0, s0] = [Math.cos(f.yaw), Math.sin(f.yaw)];
    // The way back of place(): yaw and size are undone here and pose.by below, so a foot that
    // rests in the world gets the pose values that leave it there.
    const [bx, bz] = [(dx * c0 + dz * s0) / B.size - pose.p[0], (-dx * s0 + dz * c0) / B.size - pose.p[2]];
    const turn = wrap(pose.by);
    change[key] = [
      pose.p[0] + bx * Math.cos(turn) + bz * Math.sin(turn),
      wanted[1] + up,
      pose.p[2] - bx * Math.sin(turn) + bz * Math.cos(turn),
    ];
  }
  return Object.keys(change).length ? { ...pose, ...change } : pose;
}

/** Hands that throw somebody hold on to him. */
export function grip(an: Animator, pose: Pose): Pose {
  const { f, held, grips } = an;
  const s = f.m.throwS;
  const name = s?.script.a.find(([frame]) => frame >= s.t)?.[1];
  if (f.state !== 'throw' || !s || !held || s.t > s.script.end || !name || !isGripping(name)) {
    grips.L = grips.R = undefined;
    return pose;
  }
  const { f: other, j } = held;
  const change: Record<string, Point> = {};
  for (const side of ['L', 'R'] as const) {
    const key = side === 'L' ? 'lh' : 'rh';
    const own = pose[key];
    const candidates = [j.shL, j.shR, j.elL, j.elR, j.hipL, j.hipR, j.S0, j.N].map((point) =>
      toOwn(an, point, other, pose),
    );
    const near = candidates.reduce((best, one) => (gap(one, own) < gap(best, own) ? one : best));
    // With no joint within 0.75 the hand stays as the pose has it instead of being stretched
    // across.
    if (gap(near, own) > 0.75) continue;
    const last = grips[side] ?? own;
    // Each frame covers 40% of what is left, so a gap of 0.5 shrinks to 0.3 and then 0.18.
    // Clearing grips above makes the next hold start from the pose's own hand.
    const next = last.map((value, at) => value + (near[at]! - value) * 0.4) as unknown as Point;
    grips[side] = next;
    change[key] = next;
  }
  return { ...pose, ...change };
}

/** A point of somebody else's body as a target for the own hand. */
export function toOwn(an: Animator, point: readonly [number, number, number], other: Posed, pose: Pose): Point {
  const { f, B } = an;
  const [c, s] = [Math.cos(other.yaw), Math.sin(other.yaw)];
  const x = other.pos.x + point[0] * c - point[2] * s - f.pos.x;
  const z = other.pos.z + point[0] * s + point[2] * c - f.pos.z;
  const [c0, s0] = [Math.cos(f.yaw), Math.sin(f.yaw)];
  return [
    (x * c0 + z * s0) / B.size - pose.p[0],
    (other.pos.y + point[1] - f.pos.y) / B.size - pose.p[1],
    (-x * s0 + z * c0) / B.size - pose.p[2],
  ];
}
/** Whoever rolls or gets up does it on the floor, not in it. */
export function aboveFloor(an: Animator, j: Joints): Joints {
  const { f } = an;
  // Standing states are left to plant(). Getting up and moves of the whole body are checked all
  // the same, as they can bring more than the feet to the floor.
  const isFeat = f.state === 'move' && (f.move?.anim?.arch === 'whole' || f.move?.getup);
  if (planted.has(f.state) && f.state !== 'getup' && !isFeat) return j;
  const s = j.s * an.B.bulk;
  const lowest = Math.min(
    j.head[1] - 0.12 * s,
    j.P[1] - 0.1 * s,
    j.N[1] - 0.08 * s,
    j.anL[1] - 0.05 * s,
    j.anR[1] - 0.05 * s,
    j.knL[1] - 0.05 * s,
    j.knR[1] - 0.05 * s,
  );
  const under = -(lowest + f.pos.y);
  if (under <= 0) return j;
  // The points rise by the same amount, so no bone changes its length. The given joints are
  // changed in place.
  for (const name of POINTS) j[name] = [j[name][0], j[name][1] + under, j[name][2]];
  return j;
}
