/*
 * Describes a pose as plain numbers and offers the small tools for working with it: changing,
 * mixing, mirroring and easing, plus fixed poses for standing, lying and flying. Poses are
 * read-only, so variants are derived from a base by mod. Shares are clamped before use, so callers
 * may pass a time that has run past its end.
 */
import { changed, type Mirror, mirrored, mix as mixPoses, type PoseKey, track } from '#kits/games/poses.ts';
import { clamp, ease } from '#lib/numbers.ts';

export type Point = readonly [number, number, number];
/** Forward, up, to the right; the left hand's side is negative. Feet are measured from the floor, hands from the pelvis. */
export type Pose = {
  readonly p: Point;
  readonly py: number;
  readonly cy: number;
  readonly cp: number;
  readonly cr: number;
  readonly hy: number;
  readonly hp: number;
  readonly bp: number;
  readonly by: number;
  readonly br: number;
  readonly lh: Point;
  readonly rh: Point;
  readonly le: Point;
  readonly re: Point;
  readonly lf: Point;
  readonly rf: Point;
  readonly lk: Point;
  readonly rk: Point;
  readonly lfy: number;
  readonly rfy: number;
  readonly lo: number;
  readonly ro: number;
};
export type Change = Readonly<Record<string, number | readonly number[]>>;

export interface Key {
  f: number;
  pose: Pose;
  e?: 'io' | 'in' | 'out' | undefined;
}

/**
 * A plain name in change replaces the value, and one with a plus adds to it: '+p' of [0, -0.2, 0]
 * lowers a pelvis at 0.92 to 0.72.
 */
export const mod = (pose: Pose, change: Change): Pose => changed(pose, change);
export const mix = (a: Pose, b: Pose, share: number): Pose => mixPoses(a, b, clamp(share));

export function evalTrack(keys: readonly Key[], frame: number, start?: Pose): Pose {
  return track(keys.map(({ f, pose, e = 'io' }): PoseKey<Pose> => [f, pose, e]))(frame, start);
}

/**
 * Mirroring swaps left and right and turns the sign of what points sideways: an lh of [0.08,
 * -0.06, -0.27] becomes an rh of [0.08, -0.06, 0.27]. cp, hp and bp are not listed and keep their
 * sign.
 */
const sides: Mirror = {
  pairs: [
    ['lh', 'rh'],
    ['le', 're'],
    ['lf', 'rf'],
    ['lk', 'rk'],
    ['lfy', 'rfy'],
    ['lo', 'ro'],
  ],
  turned: {
    p: [2],
    py: true,
    cy: true,
    cr: true,
    hy: true,
    by: true,
    br: true,
    lh: [2],
    rh: [2],
    le: [2],
    re: [2],
    lf: [2],
    rf: [2],
    lk: [2],
    rk: [2],
    lfy: true,
    rfy: true,
  },
};
export const mirrorPose = (pose: Pose): Pose => mirrored(pose, sides);

export const easeIn = (share: number) => clamp(share) ** 2;
export const easeOut = (share: number) => 1 - (1 - clamp(share)) ** 2;
export const easeBoth = (share: number) => ease(clamp(share));

/** Somebody who stands there and waits for nothing. */
export const upright: Pose = {
  p: [0, 0.92, 0],
  py: 0,
  cy: 0,
  cp: 0.02,
  cr: 0,
  hy: 0,
  hp: 0,
  bp: 0,
  by: 0,
  br: 0,
  lh: [0.08, -0.06, -0.27],
  rh: [0.08, -0.06, 0.27],
  le: [-1, -0.2, -0.5],
  re: [-1, -0.2, 0.5],
  lf: [0.02, 0, -0.11],
  rf: [0, 0, 0.11],
  lk: [1, 0, -0.1],
  rk: [1, 0, 0.1],
  lfy: -0.2,
  rfy: 0.2,
  lo: 0.4,
  ro: 0.4,
};

/**
 * Made from upright, the pelvis goes from 0.92 to 0.58 while the feet keep their height and stand
 * 15% wider, so the knees have to bend.
 */
export const crouchOf = (stand: Pose): Pose =>
  mod(stand, {
    '+p': [0.03, -0.34, 0],
    '+cp': 0.16,
    '+hp': -0.08,
    lf: [stand.lf[0] + 0.04, stand.lf[1], stand.lf[2] * 1.15],
    rf: [stand.rf[0] - 0.04, stand.rf[1], stand.rf[2] * 1.15],
    lk: [1, 0.3, -0.3],
    rk: [1, 0.3, 0.3],
    '+lh': [0, -0.06, 0],
    '+rh': [0, -0.06, 0],
  });

const lies: Pose = {
  ...upright,
  p: [0, 0.13, 0],
  cp: 0,
  le: [0, -0.3, -1],
  re: [0, -0.3, 1],
  lo: 1,
  ro: 1,
};
/**
 * The body is tipped back by a quarter turn, so a foot's negative height becomes length along the
 * floor: from the pelvis at 0.13 to -0.72 is 0.85.
 */
const onBack = mod(lies, {
  bp: -Math.PI / 2,
  hp: -0.15,
  lh: [-0.04, 0.02, -0.34],
  rh: [0.05, 0.08, 0.36],
  lf: [-0.05, -0.72, -0.18],
  rf: [-0.05, -0.6, 0.16],
  lk: [1, 0, -0.4],
  rk: [1, 0, 0.3],
});
/** What points ahead points into the floor now: knees and toes turn outwards, the face to the side. */
const onFront = mod(lies, {
  bp: Math.PI / 2,
  hp: 0,
  hy: 1.1,
  lh: [0.06, 0.5, -0.36],
  rh: [0.06, 0.04, 0.34],
  lf: [0.04, -0.8, -0.16],
  rf: [0.04, -0.7, 0.2],
  lk: [0, 0, -1],
  rk: [0, 0, 1],
  lfy: -1.4,
  rfy: 1.4,
});
export const lying = (face: 'up' | 'down'): Pose => (face === 'up' ? onBack : onFront);

/**
 * airOrLie() counts how far the feet sink from the 0.9 given here, so both numbers must change
 * together. The hands wave at different rates, 0.4 and 0.3, and so do not move in step.
 */
export const airborne = (pitch: number, clock: number): Pose => ({
  ...upright,
  p: [0, 0.9, 0],
  py: 0.2,
  cp: -0.2,
  hp: -0.4,
  bp: pitch,
  lh: [0.1 - 0.1 * Math.sin(0.4 * clock), 0.55, -0.42],
  rh: [0, 0.45 + 0.1 * Math.sin(0.3 * clock), 0.44],
  le: [0, 0.2, -1],
  re: [0, 0.2, 1],
  lf: [0.25, 0.3, -0.16],
  rf: [0.05, 0.12, 0.16],
  lk: [1, 0.2, -0.2],
  rk: [1, 0.3, 0.2],
  lo: 1,
  ro: 1,
});
