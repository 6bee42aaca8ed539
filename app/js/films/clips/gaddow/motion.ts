/*
 * Turns names of gestures, styles of dance and the voices of the song into joint angles, grips and
 * names of faces. For arms, gestureAt picks two names and a weight, armsFor finds the angles of
 * each, and setArms blends them into the pose before wiggle adds movement on top. walkPose and
 * dancePose write legs, spine and arms into the pose they are given, so whatever is set later
 * wins. Mouths go from voice to opening to a name that faceFor appends to the mood. The solved
 * arms are the one state kept between calls.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { heldTo } from '#kits/films/song.ts';
import { clamp } from '#lib/numbers.ts';
import { type ArmAngles, Ferrask } from '../kit/cast/arm.ts';
import type { CastPose } from '../kit/cast/types.ts';
import { beatAt, energyAt, music, punch, song } from './shots.ts';

const { sin, cos, PI, abs, max } = Math;
type Side = 'L' | 'R';
export type Arms = Readonly<Record<Side, ArmAngles>>;

// ── Arms by name ──

export const REST: ArmAngles = [0.06, 0, 0.12, 0.22];
/**
 * Left and right share one array here; armsFor copies it before handing it out.
 */
const both = (a: ArmAngles) => ({ L: a, R: a });
/**
 * Angles given directly. A side that is left out rests, so 'wave' moves the right arm only.
 */
const ARMS: Readonly<Record<string, Partial<Record<Side, ArmAngles>>>> = {
  rest: both(REST),
  up: both([2.7, 0, -0.12, 0.35]),
  out: both([0.35, 0, 0.5, 1.5]),
  stop: { R: [1.35, 0.05, 0.12, 0.35] },
  pointUp: { L: [0.35, 0, 0.5, 1.5], R: [2.85, 0, 0, 0.08] },
  point: { R: [1.55, -0.15, 0.1, 0.08] },
  wave: { R: [2.35, 0, 0.3, 0.75] },
  pail: { R: [0.16, 0, 0.2, 0.16] },
  beckon: { R: [1.1, 0, 0.15, 0.9] },
};
/** Places of hands, seen from the chest; a mirrored one has the other sign. */
const IKS: Readonly<Record<string, Partial<Record<Side, readonly [number, number, number]>>>> = {
  sip: { R: [-0.06, 0.47, 0.23] },
  chest: { R: [-0.01, 0.3, 0.16] },
  hips: { L: [0.165, 0.045, 0.04], R: [-0.165, 0.045, 0.04] },
  pocket: { R: [-0.18, -0.01, 0.08] },
  pockets: { L: [0.18, -0.01, 0.08], R: [-0.18, -0.01, 0.08] },
  cross: { L: [-0.11, 0.23, 0.14], R: [0.11, 0.27, 0.165] },
  remote: { L: [0.09, 0.22, 0.3], R: [-0.09, 0.22, 0.3] },
  board: { L: [0.06, 0.2, 0.27], R: [-0.06, 0.27, 0.28] },
  nose: { R: [-0.015, 0.54, 0.19] },
  pointL: { L: [0.33, 0.47, 0.16] },
  eat: { R: [0.035, 0.48, 0.2], L: [0.08, 0.16, 0.24] },
  tray: { L: [0.17, 0.17, 0.3], R: [-0.17, 0.17, 0.3] },
  tie: { L: [0.035, 0.3, 0.16], R: [-0.015, 0.37, 0.16] },
  rip: { L: [0.22, 0.33, 0.2], R: [-0.22, 0.33, 0.2] },
  glasses: { R: [-0.1, 0.53, 0.18] },
  hearts: { L: [0.19, 0.3, 0.28], R: [-0.19, 0.3, 0.28] },
  walls: { L: [0.2, 0.4, 0.3], R: [-0.2, 0.4, 0.3] },
  clap: { L: [0.03, 0.36, 0.28], R: [-0.03, 0.36, 0.28] },
  kissOut: { R: [-0.02, 0.5, 0.2] },
  ear: { R: [-0.15, 0.54, 0.1] },
  knock: { R: [-0.08, 0.5, 0.34] },
  /** Asleep with the chin on a broom. */
  sleep: { R: [-0.05, 0.62, 0.28], L: [0.2, 0.62, 0.3] },
  hold: { L: [0.12, 0.02, 0.16], R: [-0.12, 0.02, 0.16] },
};
/**
 * Handed to the solver as a last argument; names without an entry pass undefined.
 */
const elbows: Readonly<Record<string, ArmAngles>> = { hips: [-0.3, 0.3, 0.85, 1.6] };

const solved = new Map<string, Arms>();
/** Found once for each form and name; whoever changes them copies them first. */
export function armsFor(form: string, name: string): Arms {
  const key = `${form}:${name}`;
  const kept = solved.get(key);
  if (kept) return kept;
  const arms = Object.fromEntries(
    (['L', 'R'] as const).map((side) => {
      // A place of the hand wins over angles of the same name, and a name found in neither table
      // gives REST. For 'sip' the right arm is solved and the left one rests.
      const place = IKS[name]?.[side];
      return [side, place ? Ferrask.ik(form, side, place, elbows[name]) : [...(ARMS[name]?.[side] ?? REST)]];
    }),
  ) as Record<Side, ArmAngles>;
  solved.set(key, arms);
  return arms;
}

/**
 * Names that are missing here leave the pose's grips as they were.
 */
const grips: Readonly<Record<string, CastPose['grips']>> = {
  stop: { R: 'flat' },
  pointL: { L: 'point' },
  pointUp: { R: 'point' },
  point: { R: 'point' },
  up: 'open',
  wave: { R: 'open' },
  clap: 'flat',
  knock: { R: 'fist' },
  pail: { R: 'fist' },
  sip: { R: 'hold' },
  nose: { R: 'hold' },
  glasses: { R: 'hold' },
  eat: { R: 'hold' },
  tray: 'hold',
  remote: 'hold',
  hearts: 'hold',
  walls: 'hold',
  board: 'hold',
  sleep: 'fist',
  rip: 'fist',
};

// ── Gestures ──

export type Gestures = readonly (readonly [start: number, name: string])[];
/** Every change takes 0.45 seconds. */
export function gestureAt(ts: number, list?: Gestures): { a: string; b: string; w: number } {
  if (!list?.length) return { a: 'rest', b: 'rest', w: 0 };
  // The list has to be sorted by start. Before its first start nothing is found, -1 becomes 0, and
  // the first gesture is held from the beginning.
  const at = max(
    0,
    list.findLastIndex(([start]) => start <= ts),
  );
  const [start, b] = list[at]!;
  const before = list[at - 1];
  // Blends with the direct predecessor only. Starts should be at least 0.45 apart: with 1.5 and
  // 1.7 the second change would begin from a gesture not yet reached, and the arms would jump.
  return before ? { a: before[1], b, w: ease((ts - start) / 0.45) } : { a: b, b, w: 0 };
}

const turn = (joint: readonly number[], at: number, much: number) =>
  joint.map((angle, i) => (i === at ? angle + much : angle));
/** What a gesture does beside standing there. */
export function wiggle(pose: CastPose, t: number, name: string, w: number): void {
  if (w === 0) return;
  // Read once before anything moves, so the movement is added to the angles that setArm left.
  // Changed joints are new arrays; the old ones stay untouched.
  const [shL = [0, 0, 0], shR = [0, 0, 0], elR = [0, 0, 0]] = [pose.shL, pose.shR, pose.elR];
  const elbow = (much: number) => {
    pose.elR = [elR[0]! + much, 0, 0];
  };
  if (name === 'wave') elbow(0.45 * sin(9 * t) * w);
  else if (name === 'clap') {
    // Zero on every whole beat, so the hands are together on the beat and open by up to 0.2
    // between beats.
    const k = abs(sin(PI * beatAt(t))) * w;
    pose.shL = turn(shL, 2, 0.2 * k);
    pose.shR = turn(shR, 2, 0.2 * k);
  } else if (name === 'point' || name === 'stop') pose.shR = turn(shR, 0, 0.08 * sin(2 * PI * beatAt(t)) * w);
  else if (name === 'beckon') elbow(0.35 * (0.5 + 0.5 * sin(7 * t)) * w);
  else if (name === 'kissOut') elbow(-(0.25 - 0.25 * cos(2 * PI * 0.7 * t)) * w);
  else if (name === 'knock') elbow(-0.3 * abs(sin(2 * PI * beatAt(t))) * w);
}

export function setArms(pose: CastPose, form: string, ts: number, t: number, list?: Gestures): CastPose {
  // ts chooses the gesture from the list, while t drives the movement and the beat; they need not
  // be the same clock.
  const { a, b, w } = gestureAt(ts, list);
  const [from, to] = [armsFor(form, a), armsFor(form, b)];
  for (const side of ['L', 'R'] as const)
    Ferrask.setArm(
      pose,
      side,
      from[side].map((angle, at) => lerp(angle, to[side][at]!, w)),
    );
  // The weights add up to 1, so one movement fades out as the next fades in. Both calls have to
  // follow setArm, whose angles they build on.
  wiggle(pose, t, a, 1 - w);
  wiggle(pose, t, b, w);
  // Grips cannot be blended; they switch at half of the change.
  const grip = grips[w < 0.5 ? a : b];
  if (grip) pose.grips = grip;
  return pose;
}

// ── Steps ──

export function walkPose(pose: CastPose, ph: number, w = 1): CastPose {
  const s = sin(ph);
  // The bend lags the hip by 0.6 and acts on one knee at a time. At a phase of PI / 2 and full
  // weight the right knee has 0.15 + 0.5 * 0.83 = 0.56 and the left 0.15.
  const knee = (side: number): [number, number, number] => [(0.15 + 0.5 * max(0, side * sin(ph - 0.6))) * w, 0, 0];
  return Object.assign(pose, {
    hipL: [0.42 * s * w, 0, 0.04],
    hipR: [-0.42 * s * w, 0, 0.04],
    knL: knee(-1),
    knR: knee(1),
    shL: [-0.3 * s * w, 0, 0.1],
    shR: [0.3 * s * w, 0, 0.1],
    elL: [0.3, 0, 0],
    elR: [0.3, 0, 0],
    spine: [0.04, 0.06 * s * w, 0],
  });
}

export type Style = 'sway' | 'fist' | 'up' | 'head';
/** Nobody dances by the book, but everybody on the beat. */
export function dancePose(pose: CastPose, style: Style, t: number, seed: number): CastPose {
  const e = 0.45 + 0.55 * energyAt(t);
  // Seven degrees of lateness, up to 0.18 of a beat: a seed of 9 gives 2 * 0.03 = 0.06. bob gets
  // the same delay, so knees and sway stay together.
  const late = (seed % 7) * 0.03;
  const b = beatAt(t) - late;
  const down = song.bob(t, late) * e;
  // Changes sign with each beat, so the weight goes left and right once in two beats.
  const side = sin(PI * b) * e;
  Object.assign(pose, {
    hipL: [0.2 * down + 0.12 * max(0, side), 0, 0.1],
    hipR: [0.2 * down + 0.12 * max(0, -side), 0, 0.1],
    knL: [0.38 * down + 0.3 * max(0, side), 0, 0],
    knR: [0.38 * down + 0.3 * max(0, -side), 0, 0],
    spine: [0.06 + 0.05 * down, 0.16 * sin((PI * b) / 2), 0.1 * side],
    neck: [0.08 * down, 0.12 * sin((PI * b) / 2 + seed), -0.08 * side],
    hair: 0.25 * side,
  });
  // Added to the place, not set: a pose used again for the next frame would drift. The step
  // follows the dancer's own side, along x at a turn of 0 and along -z at PI / 2.
  pose.x = (pose.x ?? 0) + 0.05 * side * cos(pose.ry ?? 0);
  pose.z = (pose.z ?? 0) - 0.05 * side * sin(pose.ry ?? 0);
  const arms: Record<Style, Arms> = {
    sway: {
      L: [0.55 + 0.25 * side, 0.1, 0.3, 1.5 + 0.25 * down],
      R: [0.55 - 0.25 * side, 0.1, 0.3, 1.5 + 0.25 * down],
    },
    fist: { L: [0.3, 0.1, 0.25, 1.4], R: [2.1 + 0.6 * down, 0, 0, 1.1 - 0.8 * down] },
    up: { L: [2.55, 0, -0.1 + 0.16 * side, 0.5 - 0.2 * down], R: [2.55, 0, -0.1 - 0.16 * side, 0.5 - 0.2 * down] },
    head: {
      L: [0.9 + 0.7 * max(0, side), 0.3, 0.35, 1.7 - 0.9 * max(0, side)],
      R: [0.9 + 0.7 * max(0, -side), 0.3, 0.35, 1.7 - 0.9 * max(0, -side)],
    },
  };
  // Replaces the neck set above, so it has to come after it.
  if (style === 'head') pose.neck = [0.16 + 0.26 * punch(t) * e, 0, 0.05 * side];
  for (const hand of ['L', 'R'] as const) Ferrask.setArm(pose, hand, arms[style][hand]);
  pose.grips = style === 'fist' ? { R: 'fist' } : style === 'up' ? 'open' : 'relax';
  return pose;
}

// ── Mouths ──

/** When she sings. */
export const GIRL_VOICE: readonly (readonly [number, number])[] = music.lines
  .filter(({ singer }) => singer === 'girl')
  .map(({ at, end }) => [at, end] as const);
const loud = (t: number) => max(song.voiceAt('hero', t), song.voiceAt('girl', t));
export const singing = (t: number): boolean => song.singing('hero', t);

/** How far a role's mouth is open, 0 to 1. */
export function mouthFor(role: string, t: number): number {
  // Up to 0.12 the mouth stays shut, and from 0.82 it is fully open; a voice of 0.47 gives 0.5.
  if (role === 'hero') return singing(t) ? clamp((song.voiceAt('hero', t) - 0.12) / 0.7) : 0;
  // Open only within one of her lines, both ends included, however loud the voice is outside them.
  if (role === 'girl')
    return GIRL_VOICE.some(([from, to]) => t >= from && t <= to) ? clamp((song.voiceAt('girl', t) - 0.12) / 0.7) : 0;
  // Follows whichever voice is louder and opens earlier, from 0.08. Any other role stays shut.
  return role === 'lips' ? clamp((loud(t) - 0.08) / 0.6) : 0;
}
/** A mood, and a mouth that sings when there is something to sing. */
export function faceFor(role: string, time: number, mood: string): string {
  const k = mouthFor(role, heldTo(time));
  // An opening of 0.54 gives 'sing', so 'smug' becomes 'smug|sing': the brows read the part before
  // the bar, the mouth the part after it. At 0.12 or less the mood is returned alone.
  const mouth = k > 0.72 ? 'belt' : k > 0.42 ? 'sing' : k > 0.12 ? 'say' : '';
  return mouth ? `${mood}|${mouth}` : mood;
}
