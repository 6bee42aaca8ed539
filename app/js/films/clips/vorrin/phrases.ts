/*
 * Gathers what can be danced in this clip: places for the palms, whole-body poses that name those
 * places, and four phrases that set the poses on beats. A pose refers to its arms by key, so an
 * entry renamed in the arm table must be renamed in the poses as well. The phrases get their beats
 * from the order of a list or have them written out by hand. Everything ends in one Dance, which
 * runs on the clock of the clip's own song.
 */
import { type ArmPose, Dance, type KeyPose, type Move } from '#kits/films/dance.ts';
import { armAngles } from '#kits/films/person/hold.ts';
import { sizes } from '#kits/films/person/sizes.ts';
import { beatAt, song } from './shots.ts';

/** Places of palms, seen from the chest; they are those of the left hand unless `abs` says otherwise. */
const arms: Readonly<Record<string, ArmPose>> = {
  cheekR: { abs: [-0.19, 0.4, 0.13] },
  cheekL: { abs: [0.19, 0.4, 0.13] },
  cheekRunder: { abs: [-0.16, 0.31, 0.17] },
  cheekLunder: { abs: [0.16, 0.31, 0.17] },
  push: { ik: [0.2, 0.34, 0.48] },
  throw: { a: [2.4, -0.1, 0.5, 0.1] },
  ring: { ik: [0.1, 0.74, 0.12], wig: [0.1, 0, 0.28, 0.2] },
  anvil: { abs: [0.04, 0.08, 0.33] },
  hammer: { abs: [-0.04, 0.17, 0.35] },
  hammerUp: { a: [2.5, 0.2, 0.2, 1.1] },
  poleHigh: { abs: [0.03, 0.72, 0.2] },
  poleLow: { abs: [-0.03, 0.5, 0.24] },
  poleHighDown: { abs: [0.03, 0.44, 0.27] },
  poleLowDown: { abs: [-0.03, 0.2, 0.28] },
  glass: { abs: [0.11, 0.3, 0.33] },
  rubA: { abs: [0.02, 0.38, 0.31] },
  rubB: { abs: [-0.02, 0.22, 0.35] },
  toast: { a: [2.3, 0, 0.25, 0.35] },
};

/**
 * The place in the list is the beat, so the third pose lands on beat 2. A phrase made this way
 * needs as many poses as its `len`: `pillow` has 8 + 4 + 4 = 16. Count again after any change.
 */
const on = (...poses: readonly KeyPose[]): Move['keys'] => poses.map((pose, beat) => [beat, pose] as const);
/**
 * Repeats the whole row, not each pose: a, b becomes a, b, a, b.
 */
const twice = (...poses: readonly KeyPose[]): KeyPose[] => [...poses, ...poses];

const sleepRight: KeyPose = {
  L: 'cheekRunder',
  R: 'cheekR',
  legs: 'right',
  tilt: -0.5,
  roll: -0.24,
  dx: -0.2,
  mood: 'asleep',
};
/**
 * The mirror of the pose before it, with sides and signs changed; only the mood is taken over.
 */
const sleepLeft: KeyPose = {
  ...sleepRight,
  L: 'cheekL',
  R: 'cheekLunder',
  legs: 'left',
  tilt: 0.5,
  roll: 0.24,
  dx: 0.2,
};
const push: KeyPose = { L: 'push', R: 'push', legs: 'squat', lean: 0.3, nod: -0.25, mood: 'determined' };
const away: KeyPose = { L: 'throw', R: 'throw', legs: 'apart', lean: -0.2, nod: -0.25, dy: 0.14, mood: 'happy' };

const strike: KeyPose = {
  L: 'anvil',
  R: 'hammer',
  legs: 'squat',
  lean: 0.34,
  nod: 0.15,
  twist: 0.25,
  mood: 'determined',
};
/**
 * The left hand stays on the anvil here as in `strike`, so between the two only the right arm
 * swings.
 */
const raise: KeyPose = {
  L: 'anvil',
  R: 'hammerUp',
  legs: 'right',
  lean: -0.12,
  twist: -0.45,
  dx: -0.08,
  mood: 'surprised',
};
const ringing: KeyPose = { L: 'ring', R: 'ring', legs: 'left', roll: 0.22, dx: 0.18, mood: 'mad' };
const ringingBack: KeyPose = { ...ringing, legs: 'right', roll: -0.22, dx: -0.18 };

const knock: KeyPose = { L: 'poleHigh', R: 'poleLow', legs: 'stand', nod: -0.5, lean: -0.12, dy: 0.06, mood: 'happy' };
/**
 * From `knock` to here the palms sink by 0.28 and 0.3, nearly the same, so they keep their
 * distance along the pole.
 */
const lower: KeyPose = { L: 'poleHighDown', R: 'poleLowDown', legs: 'bent', nod: -0.2, lean: 0.08, mood: 'happy' };

/** Round and round with a cloth, and the hips go along. */
const rub = (side: 1 | -1, name: 'rubA' | 'rubB'): KeyPose => ({
  L: 'glass',
  R: name,
  legs: side > 0 ? 'left' : 'right',
  dx: 0.22 * side,
  roll: -0.2 * side,
  twist: 0.45 * side,
  nod: 0.2,
  lean: name === 'rubB' ? 0.2 : 0,
  mood: 'thinking',
});
const toast: KeyPose = {
  L: 'toast',
  R: 'hip',
  legs: 'kneeR',
  nod: -0.35,
  turn: 0.3,
  lean: -0.15,
  roll: 0.12,
  mood: 'proud',
};

/** Four phrases of sixteen beats, each out of a line of the song. Whoever has seen them once can dance them. */
export const moves: Readonly<Record<string, Move>> = {
  pillow: {
    len: 16,
    keys: on(
      ...twice(sleepRight, sleepLeft, push, away),
      sleepRight,
      sleepRight,
      sleepLeft,
      sleepLeft,
      ...twice(push, away),
    ),
  },
  alarm: {
    len: 16,
    keys: on(
      ...twice(ringing, ringingBack),
      ...twice(raise, strike),
      ...twice(ringing, ringingBack),
      raise,
      strike,
      push,
      away,
    ),
  },
  glass: {
    len: 16,
    keys: on(
      ...twice(
        rub(1, 'rubA'),
        rub(1, 'rubB'),
        rub(-1, 'rubA'),
        rub(-1, 'rubB'),
        rub(1, 'rubA'),
        rub(1, 'rubB'),
        toast,
        {
          ...toast,
          turn: -0.2,
          dy: 0.1,
        },
      ),
    ),
  },
  broom: {
    len: 16,
    // Knock, knock, and three quick ones: as the neighbour does it.
    keys: [0, 4, 8, 12].flatMap((from) => [
      [from, lower] as const,
      [from + 0.5, knock] as const,
      [from + 1, lower] as const,
      [from + 1.5, knock] as const,
      [from + 2, lower] as const,
      [from + 2.25, knock] as const,
      [from + 2.5, lower] as const,
      [from + 2.75, knock] as const,
      [from + 3, lower] as const,
      [from + 3.25, knock] as const,
      [from + 3.5, { L: 'out', R: 'out', legs: 'bent', mood: 'happy' }] as const,
    ]),
  },
};

export const dance = new Dance({
  beatAt,
  beat: song.beat,
  arms,
  moves,
  // The palm places become joint angles by the measures of `sizes.man`, so the table of arms is to
  // be read in the scale of that body.
  reach: (side, place, hint) => armAngles(sizes.man, side, place, hint),
});
