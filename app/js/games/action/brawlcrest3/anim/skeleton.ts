/*
 * Works out where the joints of a body lie and how its bones are turned. `solve` builds the trunk
 * upwards from the pelvis, hangs arms and legs on it with `reach`, and scales the points to the
 * fighter's size last. `toWorld` then takes that result, turns it about the vertical and moves it
 * to its place. A frame holds nine numbers, three for each axis, and maps a vector from the part's
 * own axes to those around it.
 */
import { reach } from '#kits/games/poses.ts';
import { clamp } from '#lib/numbers.ts';
import type { Body } from '../rules/core.ts';
import type { Pose } from './pose.ts';

type Vector = readonly [number, number, number];
/** Three axes, one after the other: forward, up, to the right. */
export type Frame = readonly number[];

/**
 * The loops in `solve` and `toWorld` run over these lists. A name added here must also be filled
 * in `solve`, whose cast keeps the compiler from noticing a gap.
 */
export const POINTS = [
  'P',
  'S0',
  'N',
  'neckTop',
  'head',
  'shL',
  'shR',
  'elL',
  'elR',
  'waL',
  'waR',
  'fiL',
  'fiR',
  'hipL',
  'hipR',
  'knL',
  'knR',
  'anL',
  'anR',
] as const;
export const DIRECTIONS = ['fdL', 'fdR', 'ftL', 'ftR'] as const;
/** Pelvis, chest and head, then upper arms, forearms, thighs, shins and feet. */
export const FRAMES = ['Rp', 'Rc', 'Rh', 'RuL', 'RuR', 'RfL', 'RfR', 'RtL', 'RtR', 'RsL', 'RsR', 'RaL', 'RaR'] as const;

export type Joints = Record<(typeof POINTS)[number], Vector> &
  Record<(typeof DIRECTIONS)[number], Vector> &
  Record<(typeof FRAMES)[number], Frame> & { s: number; lo: number; ro: number };

export const add = (a: Vector, b: Vector): Vector => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const sub = (a: Vector, b: Vector): Vector => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const scale = (a: Vector, k: number): Vector => [a[0] * k, a[1] * k, a[2] * k];
const dot = (a: Vector, b: Vector) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
const cross = (a: Vector, b: Vector): Vector => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
/**
 * A vector of no length stays zero instead of becoming NaN.
 */
const unit = (a: Vector): Vector => scale(a, 1 / (Math.hypot(...a) || 1));

export const turned = (m: Frame, v: Vector): Vector => [
  m[0]! * v[0] + m[3]! * v[1] + m[6]! * v[2],
  m[1]! * v[0] + m[4]! * v[1] + m[7]! * v[2],
  m[2]! * v[0] + m[5]! * v[1] + m[8]! * v[2],
];
/**
 * Turns each axis of `b` by `a`, so `b` acts on a vector first and `a` after it. Swapping them
 * gives another result.
 */
export const both = (a: Frame, b: Frame): Frame =>
  [0, 3, 6].flatMap((at) => turned(a, [b[at]!, b[at + 1]!, b[at + 2]!]) as readonly number[]);

/** First to the right hand, then forward down, then over to the right side. */
export function frameOf(yaw: number, pitch = 0, roll = 0): Frame {
  const [cy, sy, cp, sp, cr, sr] = [
    Math.cos(yaw),
    Math.sin(yaw),
    Math.cos(pitch),
    Math.sin(pitch),
    Math.cos(roll),
    Math.sin(roll),
  ];
  const turn: Frame = [cy, 0, sy, 0, 1, 0, -sy, 0, cy];
  const bow: Frame = [cp, -sp, 0, sp, cp, 0, 0, 0, 1];
  const lean: Frame = [1, 0, 0, 0, cr, sr, 0, -sr, cr];
  // Bowing thus goes towards where the yaw faces: with yaw and pitch both a quarter turn, the up
  // axis ends up pointing to the right.
  return both(both(turn, bow), lean);
}

/** Of a bone that points away from `up`, with its front towards `front`. */
function boneFrame(up: Vector, front: Vector): Frame {
  const y = unit(up);
  // Only the part of `front` at right angles to the bone can serve as its front. If the two are
  // parallel nothing is left, and a fixed axis that is not close to the bone steps in; it is
  // squared against the bone on the line after.
  let x = sub(front, scale(y, dot(front, y)));
  if (Math.hypot(...x) < 1e-4) x = Math.abs(y[0]) < 0.9 ? [1, 0, 0] : [0, 1, 0];
  x = unit(sub(x, scale(y, dot(x, y))));
  return [...x, ...y, ...cross(x, y)];
}

/** Where everything of a body lies in a pose, in the fighter's own frame. */
export function solve(pose: Pose, B: Body): Joints {
  const { p } = pose;
  // Turns the whole body about the pelvis, for falls, rolls and spins. `swing` is for points and
  // `aim` for directions, which must not be shifted by the pelvis.
  const whole = frameOf(pose.by, pose.bp, pose.br);
  const isTurned = pose.by !== 0 || pose.bp !== 0 || pose.br !== 0;
  const swing = (v: Vector): Vector => (isTurned ? add(p, turned(whole, sub(v, p))) : v);
  const aim = (v: Vector): Vector => (isTurned ? turned(whole, v) : v);
  const own = (frame: Frame): Frame => (isTurned ? both(whole, frame) : frame);

  // Chest and head angles are not added to those of the pelvis. Pelvis and head only borrow a
  // share of the chest's bow: `cp` 0.4 bows the pelvis by 0.1 and adds 0.14 to the head.
  const Rp = frameOf(pose.py, pose.cp * 0.25, pose.cr * 0.4);
  const Rc = frameOf(pose.cy, pose.cp, pose.cr);
  const Rh = frameOf(pose.hy, pose.hp + pose.cp * 0.35, pose.cr * 0.3);
  // The trunk is kept unturned up to here, because the shoulders below are still measured from
  // `N`; each point is swung once, when it is stored.
  const S0 = add(p, turned(Rp, [0, 0.09, 0]));
  const N = add(S0, turned(Rc, [0, B.spine - 0.06, 0]));
  const neckTop = add(N, scale(add(turned(Rc, [0.012, 0.03, 0]), turned(Rh, [0.02, 0.042, 0])), 1));
  const head = add(neckTop, turned(Rh, [0.015, 0.1 * B.head, 0]));

  const joints: Record<string, Vector | Frame | number> = {
    P: p,
    S0: swing(S0),
    N: swing(N),
    neckTop: swing(neckTop),
    head: swing(head),
    Rp: own(Rp),
    Rc: own(Rc),
    Rh: own(Rh),
    s: B.size,
    lo: pose.lo,
    ro: pose.ro,
  };
  for (const side of ['L', 'R'] as const) {
    const sign = side === 'L' ? -1 : 1;
    const is = side === 'L';
    // The shoulder follows an arm that reaches far.
    const target = add(p, is ? pose.lh : pose.rh);
    const rest = add(N, turned(Rc, [0, -0.075, sign * B.shoulders]));
    const away = sub(target, rest);
    // Nothing up to a distance of 0.42, 0.028 at 0.5, and the full 0.05 from about 0.56 on.
    const far = clamp((Math.hypot(...away) - 0.42) * 0.35, 0, 0.05);
    const shoulder = swing(add(rest, scale(unit(away), far)));
    const elbowPole = aim(is ? pose.le : pose.re);
    const arm = reach(shoulder, swing(target), [B.upperArm, B.foreArm], elbowPole);
    // The front of an arm bone faces away from the elbow's pole, that of a leg bone towards the
    // knee's.
    const upper = boneFrame(sub(shoulder, arm.middle), scale(elbowPole, -1));
    const fore = boneFrame(sub(arm.middle, arm.end), scale(elbowPole, -1));
    joints[`sh${side}`] = shoulder;
    joints[`el${side}`] = arm.middle;
    joints[`wa${side}`] = arm.end;
    // The hand of a pose is the wrist; the fist lies 0.09 further along the forearm.
    joints[`fi${side}`] = add(arm.end, scale(unit(sub(arm.end, arm.middle)), 0.09));
    joints[`Ru${side}`] = upper;
    joints[`Rf${side}`] = fore;

    const hip = swing(add(p, turned(Rp, [0, -0.03, sign * B.hips])));
    const foot = is ? pose.lf : pose.rf;
    const kneePole = aim(is ? pose.lk : pose.rk);
    // Unlike the hands, feet are not measured from the pelvis, so they stay planted while it
    // moves. The ankle sits 0.085 above the foot.
    const leg = reach(hip, swing([foot[0], foot[1] + 0.085, foot[2]]), [B.thigh, B.shin], kneePole);
    const shin = boneFrame(sub(leg.middle, leg.end), kneePole);
    // On the floor it lies flat and points where the pose says; in the air it hangs from the shin.
    const flat = clamp(1 - (foot[1] - 0.02) / 0.12);
    const yaw = is ? pose.lfy : pose.rfy;
    const stands = aim([Math.cos(yaw), 0, Math.sin(yaw)]);
    // The front of the shin, tipped down along it: its up axis points to the knee, hence the
    // minus.
    const hangs = unit(add([shin[0]!, shin[1]!, shin[2]!], scale([shin[3]!, shin[4]!, shin[5]!], -0.45)));
    const ahead = unit(add(scale(stands, flat), scale(hangs, 1 - flat)));
    // The extra 0.001 keeps the sum from vanishing when an upside-down shin meets a `flat` of one
    // half.
    const above = unit(add(scale(aim([0, 1, 0]), flat + 0.001), scale([shin[3]!, shin[4]!, shin[5]!], 1 - flat)));
    const sole = boneFrame(sub(above, scale(ahead, dot(above, ahead))), ahead);
    joints[`hip${side}`] = hip;
    joints[`kn${side}`] = leg.middle;
    joints[`an${side}`] = leg.end;
    joints[`fd${side}`] = ahead;
    joints[`ft${side}`] = [sole[3]!, sole[4]!, sole[5]!];
    joints[`Rt${side}`] = boneFrame(sub(hip, leg.middle), kneePole);
    joints[`Rs${side}`] = shin;
    joints[`Ra${side}`] = sole;
  }
  const solved = joints as unknown as Joints;
  // Every length above is for size 1. Scaling about the origin on the floor keeps planted feet on
  // the floor; directions and frames have no length to scale.
  for (const name of POINTS) solved[name] = scale(solved[name], B.size);
  return solved;
}

/** The same in the world: only turned about the vertical, and moved. */
export function toWorld(j: Joints, pos: { x: number; y: number; z: number }, yaw: number): Joints {
  const turn = frameOf(yaw);
  const world = { s: j.s, lo: j.lo, ro: j.ro } as Joints;
  const place: Vector = [pos.x, pos.y, pos.z];
  // Points are turned first and moved after; the other way round, the place itself would be swung
  // about the world's origin.
  for (const name of POINTS) world[name] = add(place, turned(turn, j[name]));
  for (const name of DIRECTIONS) world[name] = turned(turn, j[name]);
  for (const name of FRAMES) world[name] = both(turn, j[name]);
  return world;
}
