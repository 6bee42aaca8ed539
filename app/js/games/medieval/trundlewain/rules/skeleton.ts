/*
 * Works out where the joints of a body are, where a weapon is during a blow, and which capsules a
 * blow can hit. poseOf is the entry for a pose: it copies the actor's state into a.anim, then lets
 * pose or quadPose fill the flat a.joints array, three numbers a joint, with ik placing elbows,
 * knees, hands and feet. Offsets are given as ahead, right and up for a body of size 1, then
 * turned by yaw and scaled by look.size. For the dead, joints come from the falling body that
 * stepRag moves, or from lie if there is none.
 */
import { clamp } from '#lib/numbers.ts';
import { type Fallen, fall, simulate } from '../../kit/fallen.ts';
import { type Build, chain, type Link } from '../../kit/links.ts';
import type { Capsule } from '../../kit/segments.ts';
import type { Game } from './game.ts';
import { mobility, shieldOf, weaponOf } from './people.ts';
import type { Actor, BodyPart, LimbName, Pose } from './records.ts';

/** Joints of somebody on two legs; three numbers each. */
export const J = {
  pelvis: 0,
  chest: 1,
  neck: 2,
  head: 3,
  shL: 4,
  elL: 5,
  haL: 6,
  shR: 7,
  elR: 8,
  haR: 9,
  hipL: 10,
  knL: 11,
  ftL: 12,
  hipR: 13,
  knR: 14,
  ftR: 15,
} as const;
export const NJ = 16;
/** Of an animal: hips, chest, neck, head, tail, then four legs of three. */
export const QNJ = 17;

/**
 * Each list runs outwards from the body. An upper cut takes all three joints of the limb, a lower
 * one leaves the shoulder or hip behind.
 */
export const LIMB_JOINTS: Readonly<Record<LimbName, { upper: readonly number[]; lower: readonly number[] }>> = {
  armL: { upper: [J.shL, J.elL, J.haL], lower: [J.elL, J.haL] },
  armR: { upper: [J.shR, J.elR, J.haR], lower: [J.elR, J.haR] },
  legL: { upper: [J.hipL, J.knL, J.ftL], lower: [J.knL, J.ftL] },
  legR: { upper: [J.hipR, J.knR, J.ftR], lower: [J.knR, J.ftR] },
};

type Vec = [x: number, y: number, z: number];
type Triple = readonly [x: number, y: number, z: number];

interface Reach {
  from: Triple;
  to: Triple;
  l1: number;
  l2: number;
  /** Where the middle joint bends to. */
  pole: Triple;
}

/** Two bones that reach for a point: the middle joint and the end are written into `out`. */
export function ik({ from, to, l1, l2, pole }: Reach, out: Float64Array | number[], o: number): void {
  let [dx, dy, dz] = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
  // A target right on the start would divide by zero below.
  let d = Math.hypot(dx, dy, dz) || 1e-4;
  // Never quite stretched: arms of 0.3 + 0.3 reach at most 0.5994, and a target farther off is
  // pulled in along the same line.
  const most = 0.999 * (l1 + l2);
  if (d > most) {
    [dx, dy, dz] = [(dx * most) / d, (dy * most) / d, (dz * most) / d];
    d = most;
  }
  const [ux, uy, uz] = [dx / d, dy / d, dz / d];
  // Only the part of the pole at right angles to the reach tells where to bend, so the part along
  // it is taken away.
  const along = pole[0] * ux + pole[1] * uy + pole[2] * uz;
  let [qx, qy, qz] = [pole[0] - ux * along, pole[1] - uy * along, pole[2] - uz * along];
  const length = Math.hypot(qx, qy, qz);
  // A pole in line with the reach leaves nothing here, and dividing would fill the joints with
  // NaN.
  if (length > 0) [qx, qy, qz] = [qx / length, qy / length, qz / length];
  // Law of cosines for the angle at the start. With both bones 0.3 and d 0.36 it gives cos 0.6 and
  // sin 0.8: the middle joint lies 0.18 along the line and 0.24 out towards the pole. The clamp
  // catches targets nearer than the bones can fold.
  const cos = clamp((l1 * l1 + d * d - l2 * l2) / (2 * l1 * d), -1, 1);
  const sin = Math.sqrt(1 - cos * cos);
  out[o] = from[0] + (ux * cos + qx * sin) * l1;
  out[o + 1] = from[1] + (uy * cos + qy * sin) * l1;
  out[o + 2] = from[2] + (uz * cos + qz * sin) * l1;
  // The end goes straight after the middle joint, so callers rely on their numbers being
  // neighbours in the joint order.
  out[o + 3] = from[0] + dx;
  out[o + 4] = from[1] + dy;
  out[o + 5] = from[2] + dz;
}

// ── Blows ──

/** Shares of an attack: until here the weapon is drawn back, and until there it strikes. */
export const strikeFrom = 0.4;
export const strikeTo = 0.64;

const between = (from: number, to: number, share: number) => from + (to - from) * clamp(share);

/** How far a blow has come: three values, for drawing back, striking and coming home. */
function course(k: number, rest: number, back: number, end: number): number {
  // The factor brings the share to 1 at k = 0.32 already, ahead of the strike at 0.4.
  if (k < strikeFrom) return between(rest, back, (k / strikeFrom) * 1.25);
  if (k < strikeTo) return between(back, end, (k - strikeFrom) / (strikeTo - strikeFrom));
  return between(end, rest, (k - strikeTo) / (1 - strikeTo));
}

/**
 * The hand is a place in the world, the direction only a heading for the weapon from there, whose
 * length need not be exactly 1.
 */
export interface Blade {
  hand: Vec;
  dir: Vec;
}

/** Where hand and weapon are in an attack, for the eye and for the wound alike. */
export function bladeOf(a: Actor, k: number): Blade {
  const { yaw, look } = a;
  const s = look.size;
  const [fx, fz] = [Math.sin(yaw), -Math.cos(yaw)];
  const [rx, rz] = [Math.cos(yaw), Math.sin(yaw)];
  const { kind, aim } = a.atk ?? { kind: 'swing', aim: 0 };
  const at = (ahead: number, right: number, up: number): Vec => [
    a.x + (fx * ahead + rx * right) * s,
    a.y + up * s,
    a.z + (fz * ahead + rz * right) * s,
  ];
  if (kind === 'bite') {
    const lunge = course(k, 0.55, 0.35, 1);
    return { hand: at(lunge, 0, 0.75), dir: [fx, Math.sin(aim), fz] };
  }
  const flat = Math.cos(aim);
  if (kind === 'thrust') {
    const reach = course(k, 0.4, 0.2, 0.86);
    return { hand: at(reach * flat, 0.16, 1.22 + reach * Math.sin(aim)), dir: [fx * flat, Math.sin(aim), fz * flat] };
  }
  if (kind === 'chop') {
    // An angle above the level, in radians: 2.1 is past upright, so its cosine is about -0.5 and
    // the hand goes 0.13 behind the body before the weapon comes down to -0.55, shifted by aim.
    const rise = course(k, 0.8, 2.1, -0.55 + aim);
    const [c, up] = [Math.cos(rise), Math.sin(rise)];
    return { hand: at(0.12 + c * 0.5, 0.14, 1.3 + up * 0.46), dir: [fx * c, up, fz * c] };
  }
  const side = a.leftMain ? -1 : 1;
  // Positive turns to the right: a right-hander winds up at 1.9 and sweeps through the front to
  // -1.4 on the left; leftMain mirrors it.
  const turn = course(k, 0.5, 1.9, -1.4) * side;
  const [c, r] = [Math.cos(turn) * flat, Math.sin(turn) * flat];
  const rise = Math.sin(aim) + (k < strikeFrom ? 0.25 : 0);
  return { hand: at(c * 0.5, r * 0.5, 1.24 + rise * 0.5), dir: [fx * c + rx * r, rise, fz * c + rz * r] };
}

export interface PartCapsule extends Capsule {
  part: BodyPart;
}

/** A body as rounded sticks, for what strikes it. */
export function capsOf(a: Actor): PartCapsule[] {
  const s = a.look.size;
  const [fx, fz] = [Math.sin(a.yaw), -Math.cos(a.yaw)];
  const at = (ahead: number, right: number, up: number): Vec => [
    a.x + (fx * ahead - fz * right) * s,
    a.y + up * s,
    a.z + (fz * ahead + fx * right) * s,
  ];
  // An animal's four legs share two parts: the fore pair counts as legL, the hind pair as legR,
  // and no capsule stands for an arm.
  if (a.quad)
    return [
      { part: 'torso', a: at(-0.5, 0, 0.75), b: at(0.45, 0, 0.75), r: 0.3 * s },
      { part: 'head', a: at(0.6, 0, 0.85), b: at(0.9, 0, 0.8), r: 0.18 * s },
      { part: 'legL', a: at(0.4, 0, 0.1), b: at(0.4, 0, 0.6), r: 0.14 * s },
      { part: 'legR', a: at(-0.5, 0, 0.1), b: at(-0.5, 0, 0.6), r: 0.14 * s },
    ];
  // Crawling squeezes only the heights: the foot of the head's stick drops from 1.58 to about
  // 0.55, while all sticks stay over the same spot.
  const low = mobility(a).mode === 'crawl' ? 0.35 : 1;
  const stick = (part: BodyPart, right: number, from: number, to: number, r: number): PartCapsule => ({
    part,
    a: at(0, right, from * low),
    b: at(0, right, to * low),
    r: r * s,
  });
  return [
    stick('torso', 0, 0.95, 1.4, 0.23),
    stick('head', 0, 1.58, 1.7, 0.14),
    stick('armL', -0.31, 0.95, 1.38, 0.08),
    stick('armR', 0.31, 0.95, 1.38, 0.08),
    stick('legL', -0.12, 0.1, 0.85, 0.11),
    stick('legR', 0.12, 0.1, 0.85, 0.11),
  ];
}

// ── Poses ──

type Floor = (x: number, z: number) => number;

interface Frame {
  put(joint: number, ahead: number, right: number, up: number): Vec;
  at(ahead: number, right: number, up: number): Vec;
}

function frameOf(a: Actor, joints: Float64Array): Frame {
  const s = a.look.size;
  const [fx, fz] = [Math.sin(a.yaw), -Math.cos(a.yaw)];
  const at = (ahead: number, right: number, up: number): Vec => [
    a.x + (fx * ahead - fz * right) * s,
    a.y + up * s,
    a.z + (fz * ahead + fx * right) * s,
  ];
  const put = (joint: number, ahead: number, right: number, up: number): Vec => {
    const point = at(ahead, right, up);
    joints.set(point, joint * 3);
    return point;
  };
  return { at, put };
}

interface Hands {
  left: Vec;
  right: Vec;
  dir: Vec;
  side: Vec;
}

/**
 * Later steps override earlier ones: first the hands of a walker, then at most one of drinking, a
 * blow, aiming or an armed stance, then the block, and last the torch.
 */
function handsOf(a: Actor, { at }: Frame, lean: number, breath: number): Hands {
  const { anim, yaw, atk } = a;
  const [fx, fz] = [Math.sin(yaw), -Math.cos(yaw)];
  // The left foot uses the same sine with the opposite sign, so arms and legs swing against each
  // other.
  const swing = Math.sin(anim.phase) * Math.min(0.34, anim.speed * 0.09);
  const hang = 0.84 + breath;
  const hands: Hands = {
    left: at(lean - swing, -0.265, hang),
    right: at(lean + swing, 0.265, hang),
    dir: [fx, -0.1, fz],
    side: [-fz, 0, fx],
  };
  const [cosine, sine] = [Math.cos(a.pitch), Math.sin(a.pitch)];
  if (a.action?.kind === 'drink') hands.right = at(0.2, 0.06, 1.56);
  else if (atk?.melee) {
    const { hand, dir } = bladeOf(a, atk.t / atk.dur);
    Object.assign(hands, { right: hand, dir });
    hands.left = anim.twoHand
      ? [hand[0] - dir[0] * 0.2, hand[1] - dir[1] * 0.2, hand[2] - dir[2] * 0.2]
      : at(0.3, -0.24, 1.2);
  } else if (anim.mode === 'bow') {
    hands.left = at(0.62 * cosine, -0.1, 1.42 + 0.62 * sine);
    // A full draw on the level brings the right hand back from 0.5 to 0.08 ahead of the body.
    hands.right = at(0.5 * cosine - anim.draw * 0.42, 0.06 + anim.draw * 0.05, 1.42 + (0.5 - anim.draw * 0.42) * sine);
    Object.assign(hands, { dir: [fx * cosine, sine, fz * cosine] });
  } else if (anim.mode === 'xbow') {
    hands.left = at(0.52 * cosine, 0.02, 1.32 + 0.5 * sine);
    hands.right = at(0.2, 0.12, 1.3 + 0.2 * sine);
    Object.assign(hands, { dir: [fx * cosine, sine, fz * cosine] });
  } else if (anim.armed) {
    hands.right = anim.twoHand
      ? at(0.3 + swing * 0.2, 0.16, 1.02 + breath)
      : at(0.3 + swing * 0.3, 0.28, 1.02 + breath);
    hands.dir = [fx * 0.5, 0.86, fz * 0.5];
    if (anim.twoHand) hands.left = at(0.38, 0.02, 1.14);
    else if (a.offLook === 'shield') hands.left = at(0.26 - swing * 0.3, -0.26, 1.06);
  }
  if (anim.block) {
    if (a.offLook === 'shield') hands.left = at(0.44, -0.08, 1.3);
    else {
      hands.right = at(0.42, 0.22, 1.24);
      // Across the body: from the right hand the weapon points left and somewhat up.
      hands.dir = [fz * 0.9, 0.45, -fx * 0.9];
      if (anim.twoHand) hands.left = at(0.44, -0.12, 1.32);
    }
  }
  // Comes last, so the torch wins the left hand over shield, bow or second grip.
  if (anim.torch) hands.left = at(0.42, -0.24, 1.36);
  return hands;
}

/** Somebody on two legs: fills his joints, and tells how he holds what he carries. */
export function pose(a: Actor, joints: Float64Array, floor: Floor, time = 0): Pose {
  const frame = frameOf(a, joints);
  const { anim, yaw, look } = a;
  const s = look.size;
  const { mode } = mobility(a);
  const isCrawling = mode === 'crawl';
  const isSitting = a.wagonSeat !== null;
  // The id shifts the phase, so that a crowd does not breathe in step.
  const breath = Math.sin(time * 1.7 + a.id) * 0.008;
  const bob = Math.abs(Math.cos(anim.phase)) * Math.min(0.05, anim.speed * 0.014);
  // Running leans forward up to 0.17, reached at speed 5.3; a stun throws the body back by 0.14.
  const lean = Math.min(0.17, anim.speed * 0.032) + (a.stun > 0 ? -0.14 : 0);
  const low = isSitting ? -0.4 : a.block || anim.mode ? -0.05 : 0;
  if (isCrawling) {
    frame.put(J.pelvis, -0.35, 0, 0.24);
    frame.put(J.chest, 0.05, 0, 0.34);
    frame.put(J.neck, 0.28, 0, 0.42);
    frame.put(J.head, 0.52, 0, 0.56);
  } else {
    frame.put(J.pelvis, 0, 0, 0.94 - bob + low);
    frame.put(J.chest, lean * 0.6, 0, 1.28 - bob + low + breath);
    frame.put(J.neck, lean, 0, 1.5 - bob + low + breath);
    frame.put(J.head, lean * 1.2 + Math.sin(a.pitch) * -0.05, 0, 1.79 - bob + low + breath);
  }
  const [fx, fz] = [Math.sin(yaw), -Math.cos(yaw)];
  const hands = handsOf(a, frame, lean, breath);
  const shoulder = isCrawling ? 0.4 : 1.43 - bob + low;
  const ahead = isCrawling ? 0.2 : lean * 0.9;
  for (const [side, sh, target] of [
    [-1, J.shL, hands.left],
    [1, J.shR, hands.right],
  ] as const) {
    const from = frame.put(sh, ahead, side * 0.21, shoulder);
    // A crawler's arms ignore the hands worked out above and grope ahead in turn.
    const to = isCrawling ? frame.at(0.6 + Math.sin(anim.phase + side) * 0.2, side * 0.3, 0.05) : target;
    const pole: Triple = [-fx * 0.7 - fz * side * 0.42, -0.6, -fz * 0.7 + fx * side * 0.42];
    ik({ from, to, l1: 0.3 * s, l2: 0.3 * s, pole }, joints, (sh + 1) * 3);
  }
  const stride = Math.min(0.46, anim.speed * 0.13);
  for (const [side, hip] of [
    [-1, J.hipL],
    [1, J.hipR],
  ] as const) {
    const from = frame.put(hip, isCrawling ? -0.35 : 0, side * 0.11, isCrawling ? 0.22 : 0.915 - bob + low);
    const turn = anim.phase + (side > 0 ? Math.PI : 0);
    const step = Math.sin(turn) * stride;
    // Only while the cosine is positive, when the foot swings forward, does it leave the ground.
    const lift = Math.max(0, Math.cos(turn)) * Math.min(0.24, anim.speed * 0.06);
    const to = isCrawling
      ? frame.at(-1.05 + step * 0.3, side * 0.16, 0.08)
      : isSitting
        ? frame.at(0.5, side * 0.14, 0.08)
        : frame.at(step + (anim.armed && anim.speed < 0.3 ? side * -0.12 : 0), side * 0.13, 0.08 + lift);
    // The floor can only raise a foot, and counts for no more than a.y + 0.5, so a high ledge
    // beside the walker does not pull the leg up.
    if (!isSitting && !isCrawling)
      to[1] = Math.max(to[1], Math.min(a.y + 0.5, floor(to[0], to[2])) + 0.08 * s + lift * s);
    const limp = a.limbs[side < 0 ? 'legL' : 'legR'].state !== 'ok' ? 0.2 : 0;
    // Standing, hip to foot is about 0.84, just under the 0.864 of both bones, so the knee is
    // almost straight.
    ik({ from, to, l1: 0.432 * s, l2: 0.432 * s, pole: [fx + limp, 0, fz] }, joints, (hip + 1) * 3);
  }
  // Read back from the joints, since ik may have stopped short of the wanted hand.
  return {
    hand: [...joints.subarray(J.haR * 3, J.haR * 3 + 3)],
    dir: hands.dir,
    side: hands.side,
    off: [...joints.subarray(J.haL * 3, J.haL * 3 + 3)],
    ahead: [fx, 0, fz],
  };
}

export function quadPose(a: Actor, joints: Float64Array, time = 0): Pose {
  const { put, at } = frameOf(a, joints);
  const { anim, atk, kind } = a;
  const s = a.look.size;
  const isCow = kind === 'cow';
  const lunge = atk ? bladeOf(a, atk.t / atk.dur).hand : undefined;
  // A bite rests at 0.55, which gives 0 here; it goes to -0.2 when drawn back and 0.45 at full
  // lunge, and carries chest, neck and head along.
  const reach = lunge ? Math.hypot(lunge[0] - a.x, lunge[2] - a.z) / s - 0.55 : 0;
  const bob = Math.abs(Math.sin(anim.phase)) * Math.min(0.07, anim.speed * 0.015);
  // A cow that stands lowers its head for a little under half of each 57 units of time; the id
  // keeps a herd from doing so together.
  const grazes = isCow && anim.speed < 0.1 && Math.sin(time * 0.11 + a.id * 2) > 0.1;
  put(0, -0.52, 0, 0.76 + bob);
  put(1, 0.42 + reach * 0.5, 0, 0.78 + bob * 0.6);
  put(2, 0.7 + reach, 0, grazes ? 0.5 : 0.95);
  put(3, (grazes ? 0.86 : 1.04) + reach * 1.2, 0, grazes ? 0.16 : anim.speed > 2 ? 0.92 : 1);
  put(4, -0.9, Math.sin(time * 3 + a.id) * 0.1, isCow ? 0.45 : 0.62);
  for (let leg = 0; leg < 4; leg++) {
    const [ahead, side] = [leg < 2 ? 0.4 : -0.5, leg % 2 ? 0.16 : -0.16];
    // Diagonal legs move together: 0 with 3, and 1 with 2 half a cycle later.
    const turn = anim.phase + (leg === 0 || leg === 3 ? 0 : Math.PI);
    const from = put(5 + leg * 3, ahead, side, 0.66 + bob);
    const step = Math.sin(turn) * Math.min(0.34, anim.speed * 0.1);
    const to = at(ahead + step, side, 0.04 + Math.max(0, Math.cos(turn)) * Math.min(0.16, anim.speed * 0.05));
    const bend = leg < 2 ? 1 : -1;
    const pole: Triple = [Math.sin(a.yaw) * bend, 0, -Math.cos(a.yaw) * bend];
    ik({ from, to, l1: 0.34 * s, l2: 0.34 * s, pole }, joints, (6 + leg * 3) * 3);
  }
  const ahead = [Math.sin(a.yaw), 0, -Math.cos(a.yaw)];
  return { hand: [...joints.subarray(9, 12)], dir: ahead, side: [0, 1, 0], off: [0, 0, 0], ahead };
}

/** Who fell before the game was loaded lies flat. */
function lie(a: Actor, joints: Float64Array): void {
  const { put } = frameOf(a, joints);
  if (a.quad) {
    for (const [joint, ahead, up] of [
      [0, -0.5, 0.2],
      [1, 0.4, 0.2],
      [2, 0.7, 0.2],
      [3, 1, 0.12],
      [4, -0.9, 0.08],
    ] as const)
      put(joint, ahead, 0, up);
    // Both pairs are stretched out to the right, odd legs 0.12 higher, so that the animal lies on
    // its side.
    for (let leg = 0; leg < 4; leg++)
      for (let bone = 0; bone < 3; bone++)
        put(5 + leg * 3 + bone, leg < 2 ? 0.4 : -0.5, 0.2 + bone * 0.28, 0.1 + (leg % 2) * 0.12);
    return;
  }
  const spine = [-0.1, 0.25, 0.47, 0.76];
  for (const [joint, ahead] of spine.entries()) put(joint, ahead, 0, 0.14);
  for (const side of [-1, 1])
    for (let bone = 0; bone < 3; bone++) {
      put((side < 0 ? J.shL : J.shR) + bone, 0.4 - bone * 0.1, side * (0.2 + bone * 0.26), 0.1);
      put((side < 0 ? J.hipL : J.hipR) + bone, -0.12 - bone * 0.42, side * (0.11 + bone * 0.08), 0.1);
    }
}

/** Fills the joints of an actor as he stands, strikes or lies. */
export function poseOf(g: Game, a: Actor): void {
  a.joints ??= new Float64Array((a.quad ? QNJ : NJ) * 3);
  if (a.dead) {
    if (a.rag) a.joints.set(a.rag.pts);
    else lie(a, a.joints);
    return;
  }
  const { anim } = a;
  const weapon = weaponOf(a);
  const isRanged = weapon.kind === 'bow' || weapon.kind === 'xbow';
  anim.armed = a.drawn && weapon.look !== 'none' && !a.quad;
  anim.twoHand = a.drawn && weapon.hand === 2;
  anim.leftMain = a.leftMain;
  anim.block = a.block;
  anim.aim = a.aim;
  anim.pitch = a.pitch;
  anim.mode = a.drawn && isRanged ? (weapon.kind as string) : '';
  anim.draw = a.draw;
  anim.atk = a.atk ? { kind: a.atk.kind, t: a.atk.t } : null;
  anim.torch = a.torch;
  a.offLook = shieldOf(a) ? 'shield' : '';
  const time = g.tick / 30;
  a.pose = a.quad
    ? quadPose(a, a.joints, time)
    : pose(a, a.joints, (x, z) => g.world.floorAt(x, z, a.y + 0.5, 0.8), time);
}

// ── Bodies that fall ──

const bones = [
  [0, 1], [1, 2], [2, 3], [2, 4], [4, 5], [5, 6], [2, 7], [7, 8], [8, 9], [0, 10], [10, 11], [11, 12], [0, 13], [13, 14], [14, 15],
  [4, 7], [10, 13], [4, 10], [7, 13], [4, 13], [7, 10], [1, 4], [1, 7], [0, 2],
] as const; // biome-ignore format: a skeleton reads best as rows of bones.
const quadBones = [
  [0, 1], [1, 2], [2, 3], [0, 4], [1, 5], [1, 8], [5, 8], [0, 11], [0, 14], [11, 14], [5, 11], [8, 14], [5, 14],
  [5, 6], [6, 7], [8, 9], [9, 10], [11, 12], [12, 13], [14, 15], [15, 16], [1, 3],
] as const; // biome-ignore format: a skeleton reads best as rows of bones.

const builds = new WeakMap<Fallen, Build>();

/**
 * Links are measured from the points at the first call and then reused, so that call must come
 * while the body still has its proper shape. The weak map lets a build go together with its body.
 */
function buildOf(rag: Fallen): Build {
  let build = builds.get(rag);
  if (build) return build;
  const { pts } = rag;
  const count = pts.length / 3;
  if (count < NJ) build = chain(pts);
  else {
    const apart = (a: number, b: number) =>
      Math.hypot(pts[a * 3]! - pts[b * 3]!, pts[a * 3 + 1]! - pts[b * 3 + 1]!, pts[a * 3 + 2]! - pts[b * 3 + 2]!);
    // Besides real bones the tables hold braces, such as 4-7 between the shoulders and 4-13 from a
    // shoulder to the opposite hip, which keep the trunk from folding.
    const links = (count === NJ ? bones : quadBones).map(([a, b]): Link => [a, b, apart(a, b), apart(a, b)]);
    build = { points: Array.from({ length: count }, (_, point) => point), links };
  }
  builds.set(rag, build);
  return build;
}

/** Lets a body or a piece of one fall on; it rests by itself. */
export function stepRag(g: Game, rag: Fallen, dt: number): void {
  if (rag.frozen) return;
  const { world } = g;
  simulate(rag, dt, buildOf(rag), (pts, at) => {
    // The search starts 0.2 above the point, which leaves room for one that has sunk a little; the
    // 0.08 keeps joints off the surface.
    const floor = world.floorAt(pts[at]!, pts[at + 2]!, pts[at + 1]! + 0.2, 0.3) + 0.08;
    if (pts[at + 1]! >= floor) return false;
    pts[at + 1] = floor;
    return true;
  });
}

/** What a blade has cut off, with the joints that it took along. */
export function limbPiece(
  joints: Float64Array,
  part: LimbName,
  cut: 'upper' | 'lower',
  vel: Triple,
): { rag: Fallen; ids: readonly number[] } {
  const ids = LIMB_JOINTS[part][cut];
  const pts = ids.flatMap((id) => [...joints.subarray(id * 3, id * 3 + 3)]);
  return { rag: fall(pts, vel), ids };
}
