/*
 * Gives the girl of the film her looks and her poses. The pose functions write joints into the
 * `Pose` they are given and return that same object, so they can be nested around a fresh one from
 * `base`; `girl` then wraps the result as an actor. They work from the beat `b`, the time `t` or
 * both, and nothing is kept between frames. Joints that a function does not set stay as they were,
 * so the order matters when two of them touch the same limb.
 */
import { type Joint, type Pose, restPose } from '#kits/films/figure/bones.ts';
import { lerp } from '#kits/films/frame.ts';
import { armAngles, armJoints } from '#kits/films/person/hold.ts';
import type { PersonLook } from '#kits/films/person/person.ts';
import { type Size, sizes } from '#kits/films/person/sizes.ts';
import { blinkAt as lidsAt } from '#kits/films/song.ts';
import type { Actor } from '../kit/company.ts';
import { bang } from './shots.ts';

const { floor, PI, sin } = Math;
const frac = (x: number) => x - floor(x);

/** She is as tall as a doll, with a head for two. */
const scale = 0.68;
/**
 * Every length of the common girl is multiplied by 0.68, but the two head values are set
 * afterwards and stay unscaled. Arms must be solved with this size, or the hands miss their
 * targets.
 */
export const girlSize: Size = {
  ...(Object.fromEntries(
    Object.entries(sizes.girl).map(([name, length]) => [name, length * scale]),
  ) as unknown as Size),
  headScale: 1.2,
  headY: 0.15,
};

export const LOOKS: Readonly<Record<string, PersonLook>> = {
  girl: {
    size: girlSize,
    skin: 0xf8d4bc,
    hair: ['bob', 0x3a2a5a],
    hat: ['headphones', 0xff7a2a, 0xfff2e0],
    face: { iris: 0x4a9a5a, lashes: true, eyes: 1.12, browSize: 0.7, nose: 0.6, lips: 0xe86a7a },
    top: { colour: 0x8ac85a, loose: 0.006, cuffs: 0xf4f0dc, stripes: [[0.3, 0.46, 0xf4f0dc]] },
    legs: { kind: 'skirt', colour: 0xf4f0dc, length: 0.36, flare: 0.06, pleats: 12, socks: 0x3a2a5a, sockHeight: 0.9 },
    shoes: { kind: 'sneakers', colour: 0xff7a2a },
  },
};

/** What she may hold. */
export type Prop = 'sticks' | 'victory' | 'mic' | 'lightStick';
export const STICKS: Prop = 'sticks';
export const VSIGN: Prop = 'victory';
export const MIC: Prop = 'mic';
export const STICK_LIGHT: Prop = 'lightStick';
export interface Girl extends Actor {
  props: readonly Prop[];
}
/**
 * With props, the right hand takes one grip: the victory sign goes before sticks, and anything
 * else is simply held. Without props no `grips` are set. `more` comes last and can replace every
 * field, `id` and `pose` included.
 */
export const girl = (pose: Pose, props: readonly Prop[] = [], more: Partial<Actor> = {}): Girl => ({
  id: 'tro',
  look: 'girl',
  pose,
  props,
  ...(props.length > 0 && {
    grips: { R: props.includes('victory') ? 'victory' : props.includes('sticks') ? 'pinch' : 'hold' },
  }),
  ...more,
});

export const base = (x: number, z: number, yaw: number): Pose => Object.assign(restPose(), { x, z, ry: yaw });
/** Whether somebody's eyes are shut just now. */
export const blinkAt = (t: number, phase: number): boolean => lidsAt(t, phase) > 0.5;

const between = (a: Joint, b: Joint, k: number): Joint => [
  lerp(a[0], b[0], k),
  lerp(a[1], b[1], k),
  lerp(a[2], b[2], k),
];
const faces = { blink: 'shut|smile', calm: 'calm', chew: 'half|pout', oh: 'wide|o', happy: 'happy' } as const;
export type FaceWord = keyof typeof faces;
export const look = (p: Pose, face: FaceWord): Pose => Object.assign(p, { mood: faces[face] });

/** One hand scratches; the other one blows a kiss at the end of every eight beats. */
export function dj(p: Pose, b: number, t: number, amp = 1): Pose {
  const k = bang(b);
  p.neck = [0.02 + 0.2 * k * amp, 0.08 * sin((PI * b) / 2), 0.06 * sin((PI * b) / 4)];
  p.spine = [0.06 + 0.07 * k * amp, 0.04 * sin((PI * b) / 2), 0];
  p.hipL = [0.1 * k * amp, 0, 0.05];
  p.hipR = [0.1 * k * amp, 0, 0.05];
  p.knL = [0.08 + 0.2 * k * amp, 0, 0];
  p.knR = [0.08 + 0.2 * k * amp, 0, 0];
  // Follows seconds and not beats, about 1.35 strokes a second. Shoulder and elbow share this
  // value, which keeps the hand on one path.
  const scratch = 0.5 + 0.5 * sin(8.5 * t);
  p.shR = between([1.05, -0.34, 0.78], [0.57, -0.12, 0.91], scratch);
  p.elR = [lerp(0.03, 0.62, scratch), 0, 0];
  const up = kissAt(b);
  p.shL = between([0.68, -0.29, 0.9], [1.44, 0.41, 0.08], up);
  p.elL = [lerp(0.45, 1.39, up), 0, 0];
  return look(p, blinkAt(t, 2) ? 'blink' : 'calm');
}
/** How near her hand is to her mouth, 0 to 1. */
export function kissAt(b: number): number {
  // Over eight beats the hand stays down until beat 6.4, touches the mouth at 7.2 and is down
  // again at 8, so it starts and ends without a jump.
  const cue = frac(b / 8);
  return cue > 0.8 ? sin(PI * (cue - 0.8) * 5) : 0;
}

type Arm = readonly [number, number, number, number];
/** Seen from her chest: over the bowl, half way, and at her mouth. */
const EAT_DIP = armAngles(girlSize, 'R', [-0.1, 0.09, 0.28]) as Arm;
/**
 * All three arm positions are solved once, when the module loads; each later one is also given the
 * angles found before it.
 */
const EAT_MID = armAngles(girlSize, 'R', [-0.1, 0.2, 0.27], EAT_DIP) as Arm;
const EAT_HIGH = armAngles(girlSize, 'R', [-0.07, 0.28, 0.24], EAT_MID) as Arm;
const mixArm = (a: Arm, b: Arm, k: number) => a.map((angle, at) => lerp(angle, b[at]!, k)) as unknown as Arm;

/** Four steps of the sticks; nobody who is hungry moves softly. */
export function eating(p: Pose, t: number): Pose {
  // 6.25 steps a second make a bite of four steps last 0.64 seconds. The pose jumps from step to
  // step, with no blending between.
  const step = floor(6.25 * t) % 4;
  const up = [0, 0.5, 1, 0.5][step]!;
  p.spine = [0.12, 0, 0];
  p.shL = [0.73, 0.12, -0.61];
  p.elL = [0.6, 0, 0];
  // At 0.5 the second branch starts with a share of 0, which is exactly `EAT_MID`.
  const [pitch, yaw, roll, bend] =
    up < 0.5 ? mixArm(EAT_DIP, EAT_MID, 2 * up) : mixArm(EAT_MID, EAT_HIGH, 2 * (up - 0.5));
  p.shR = [pitch, yaw, roll];
  p.elR = [bend, 0, 0];
  p.neck = [lerp(0.3, 0.02, up), 0, lerp(0.05, -0.04, up)];
  // Of the three heights, 1 chews, 0.5 opens the mouth and 0 smiles.
  return look(p, up > 0.7 ? 'chew' : up > 0.2 ? 'oh' : 'happy');
}

export function idle(p: Pose, b: number, t: number): Pose {
  const k = bang(b);
  p.neck = [0.06 + 0.14 * k, 0.1 * sin(0.7 * t), 0.08 * sin((PI * b) / 2)];
  p.shL = [0.53, -0.86, 0.1];
  p.shR = [0.53, -0.86, 0.1];
  p.elL = [0.05, 0, 0];
  p.elR = [0.05, 0, 0];
  p.knL = [0.05 + 0.1 * k, 0, 0];
  p.knR = [0.05 + 0.1 * k, 0, 0];
  return look(p, blinkAt(t, 1) ? 'blink' : 'calm');
}

/** Height of her hips on the stool. */
const seat = 0.55;
/**
 * Sets the hips and knees but neither spine nor arms, so it goes together with `eating`. After
 * `dj` or `cheerPose` it replaces their legs; before them, its own would be lost.
 */
export const seated = (p: Pose): Pose =>
  Object.assign(p, {
    ground: false,
    y: seat - 0.642,
    hipL: [1.45, 0, 0.1],
    hipR: [1.45, 0, 0.1],
    knL: [1.35, 0, 0],
    knR: [1.35, 0, 0],
  });

/** There is no more room in her. */
export function slumped(p: Pose, t: number): Pose {
  seated(p);
  p.spine = [0.5 + 0.02 * sin(1.6 * t), 0, 0.06];
  p.neck = [0.25, 0.5, 0.35];
  Object.assign(p, armJoints(girlSize, 'L', [0.2, -0.02, 0.2]), armJoints(girlSize, 'R', [-0.2, -0.02, 0.2]));
  // Written directly, because `look` takes only the words in `faces`.
  return Object.assign(p, { mood: 'tired' });
}

export function vsign(p: Pose, b: number): Pose {
  const k = bang(b);
  Object.assign(p, armJoints(girlSize, 'R', [-0.17, 0.33 + 0.02 * 1, 0.2]));
  p.shL = [-0.2, 0.3, 0.6];
  p.elL = [1.6, 0, 0];
  p.neck = [0.02 + 0.08 * k, 0.06, -0.2];
  p.spine = [0.02, 0.1, 0.08];
  return look(p, 'happy');
}

export function micPose(p: Pose, b: number): Pose {
  const k = bang(b);
  // The right hand is solved from a point near the face, while the left arm has fixed angles and
  // jerks with the beat.
  Object.assign(p, armJoints(girlSize, 'R', [-0.04, 0.24, 0.2]));
  p.shL = [2.2 + 0.3 * k, 0, 0.4];
  p.elL = [0.5, 0, 0];
  p.neck = [-0.06, 0.1 * sin((PI * b) / 2), 0.12];
  p.spine = [-0.04, 0, 0.06 * sin((PI * b) / 2)];
  return look(p, 'happy');
}

export function cheerPose(p: Pose, b: number): Pose {
  const k = bang(b);
  const s = sin(PI * b);
  p.shL = [2.6, 0, 0.35 + 0.2 * k];
  p.shR = [2.5 + 0.3 * s, 0, 0.3];
  p.elL = [0.35, 0, 0];
  p.elR = [0.4, 0, 0];
  // Added to the lift already in the pose, unlike the joints, which are replaced; a second call on
  // the same pose would raise her twice.
  p.lift += 0.07 * k;
  p.knL = [0.12 + 0.3 * k, 0, 0];
  p.knR = [0.12 + 0.3 * k, 0, 0];
  p.hipL = [0.06 + 0.15 * k, 0, 0.1];
  p.hipR = [0.06 + 0.15 * k, 0, 0.1];
  p.spine = [-0.04, 0.1 * s, 0.1 * s];
  return look(p, 'happy');
}
