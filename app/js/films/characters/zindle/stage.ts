/*
 * Turns a moment of the film into everything needed to draw it: camera, surroundings, props and a
 * pose for each person in the shot. Sparse keys give places and moods, a take recorded once
 * supplies the fine motion, and `keep` decides which parts of the take win over the keys. Speech
 * then adds lips and nods as the last step. The woman goes her own way, because her legs are
 * computed from the path of her keys instead of coming from the take. Her step table is built
 * while the module loads; the take is recorded at the first request for a frame.
 */
import { type Walked, walkedAt, walkedTable } from '#kits/films/acting/footholds.ts';
import { motionAt as frameOf, ZevvoMotion } from '#kits/films/motion.ts';
import { applyMotion, motionKeys, type Pose } from '#kits/films/rig.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { INSIDE, OFFSET, RATE, recordTake } from './acting.ts';
import { names, type Who, ZindleCast } from './cast.ts';
import { compile, type Keys, keyed } from './keys.ts';
import { DURATION, speech } from './lines.ts';
import { cameraAt, type Props, type ShotRecord } from './shots.ts';

export type Mouth = 'shut' | 'talk' | 'open' | 'grin' | 'wide' | 'smile' | 'o';
export interface KeyRecord extends Pose {
  mouth?: Mouth;
  eyes?: string;
  /** Names of further pose keys that come out of the take. */
  keep?: string;
  /**
   * Added to the neck angles after the take has been applied, since a kept `nk` would otherwise
   * overwrite it. It needs a frame, and the woman's path does not read it.
   */
  nkAdd?: readonly number[];
  /** 1 sits: the feet stand before the chair. */
  seat?: number;
}
export type StagePose = KeyRecord & { gaze?: readonly number[] };

const { D } = ZindleCast;
/**
 * With `p` in this list the body stands where the take has it, so its footholds already fit. The
 * woman's list leaves out `p`, `fwd` and `up`: her keys lead her.
 */
const body = 'p fwd up sp nk hL hR eL eR';

// ── Who is where ──

const high = 0.905;
/**
 * Each field runs between its own keys, so a place is written twice to hold it: without the key at
 * 42.9 she would drift from 8.85 on instead of standing until then.
 */
const womanKeys: Keys<KeyRecord> = [
  [4.21, { pos: [-9, high, 2.2], yaw: Math.PI / 2, mouth: 'shut', seat: 0, keep: 'sp nk hL hR eL eR' }],
  [8, { yaw: Math.PI / 2, mouth: 'smile' }],
  [8.85, { pos: [-3.75, high, 2.1], yaw: 0.8 }],
  [14.6, { mouth: 'shut' }],
  [42.9, { pos: [-3.75, high, 2.1], yaw: 0.8 }],
  [43.4, { yaw: 1.4 }],
  [44.3, { pos: [-2.45, high, 1.95], yaw: 0.6 }],
  [55.6, { pos: [-2.45, high, 1.95], yaw: 0.6 }],
  [56, { yaw: 1.8 }],
  [57.99, { pos: [0.75, high, 0.5], yaw: 2, seat: 0 }],
  [INSIDE, { pos: [0.15, 0.705, -1.25], yaw: 0.471, seat: 1, mouth: 'smile' }],
];
export const WOMAN = compile(womanKeys);
export const BOY = compile<KeyRecord>([
  [0, { pos: [-1.75, 0.6, 1.85], yaw: 0.05, mouth: 'shut', keep: body }],
  [INSIDE, { pos: [-5.15, 0.6, 3.34] }],
]);
/**
 * A mouth does not blend but holds until the next key: the 'o' of 22.4 lasts to 23.8.
 */
export const DAD = compile<KeyRecord>([
  [0, { pos: [-2.55, 0.9, 1.65], yaw: 0.2, mouth: 'smile', keep: body }],
  [22.4, { mouth: 'o' }],
  [23.8, { mouth: 'shut' }],
  [26, { mouth: 'grin' }],
  [29.3, { mouth: 'shut' }],
  [33.3, { mouth: 'smile' }],
  [38.6, { mouth: 'shut' }],
  [48, { mouth: 'grin' }],
  [51.9, { mouth: 'o' }],
  [54.6, { mouth: 'smile' }],
  [INSIDE, { mouth: 'grin' }],
]);
export const GIRL = compile<KeyRecord>([
  [0, { pos: [0.72, 0.87, -1.1], yaw: 0, mouth: 'smile', keep: body }],
  [41.5, { mouth: 'o' }],
  [42.6, { mouth: 'shut' }],
  [48, { mouth: 'smile' }],
]);

// ── Speech ──

const speakerAt = (t: number) => speech.find(({ at, end }) => t >= at - 0.05 && t < end + 0.05);
/**
 * Is 0 while no line runs. Where two lines overlap, the one listed first counts. The gain comes
 * before the thresholds of `mouthFor`: an opening of 0.5 arrives there as 0.65 and already gives
 * 'open'.
 */
export const VOICE = (t: number): number => {
  const line = speakerAt(t);
  return line ? clamp(mouthOf(speech, line.who, t).open * 1.3) : 0;
};

/**
 * A listener keeps the base mouth. In the pauses of a speaker friendly mouths stay and the others
 * close. Above that the base colours the talk: 'o' with a voice of 0.15 gives 'talk', with 0.3 it
 * stays 'o'.
 */
export function mouthFor(who: string, t: number, base: Mouth, speaker = speakerAt(t)?.who, v = VOICE(t)): Mouth {
  if (speaker !== who) return base;
  if (v < 0.12) return base === 'grin' || base === 'smile' || base === 'wide' ? base : 'shut';
  if (base === 'grin' || base === 'wide') return v > 0.55 ? 'wide' : 'grin';
  if (base === 'o' && v > 0.2) return 'o';
  return v > 0.6 ? 'open' : 'talk';
}
/**
 * Two closings in every 3.4 seconds, one of 0.13 and one of 0.1. The offset grows with the length
 * of the name, so the girl blinks 0.13 seconds before dad.
 */
const blink = (t: number, offset: number) => {
  const since = (t + offset) % 3.4;
  return since < 0.13 || (since > 1.9 && since < 2);
};

/** Whoever speaks nods; everybody blinks. */
export function finish(who: string, pose: StagePose, key: KeyRecord, t: number): StagePose {
  const v = speakerAt(t)?.who === who ? VOICE(t) : 0;
  // Three unrelated rates keep the nod from looking like a loop, and the factor `v` lets it die
  // away with the voice.
  const nod = [v * 0.04 * Math.sin(11 * t), v * 0.03 * Math.sin(6.3 * t), v * 0.02 * Math.sin(4.7 * t)];
  const isShut = blink(t, 0.13 * who.length) || key.eyes === 'shut';
  const done: StagePose = {
    ...pose,
    nk: V3.add(pose.nk ?? [0, 0, 0], nod),
    mouth: mouthFor(who, t, key.mouth ?? 'shut'),
  };
  const eyes = isShut ? 'shut' : key.eyes;
  if (eyes) done.eyes = eyes;
  return done;
}

// ── Bodies ──

export function bodyFromKeys(key: KeyRecord): StagePose {
  const { yaw = 0, lean = 0, roll = 0, pos } = key;
  // Yaw 0 looks along +z and a quarter turn along +x. A positive lean tips `up` towards `fwd`.
  const [sy, cy] = [Math.sin(yaw), Math.cos(yaw)];
  return {
    ...key,
    ...(pos && { p: pos }),
    fwd: [sy, 0, cy],
    up: [
      sy * Math.sin(lean) + cy * Math.sin(roll),
      Math.cos(lean) * Math.cos(roll),
      cy * Math.sin(lean) - sy * Math.sin(roll),
    ],
  };
}

const [T0, STRIDE, PERIOD] = [4.21, 0.6, 1.05];
/**
 * Two strides to a period: 1.2 / 1.05, about 1.14 units a second. At this speed the swing of the
 * feet matches the ground covered.
 */
const pace = (2 * STRIDE) / PERIOD;
const TICK = 1 / 30;
/** Her legs' own time: at her pace it is that of the film, faster when she hurries, and it stands when she stands. */
const steps: { clock: number; share: number }[] = [{ clock: T0, share: 0 }];
// Each entry adds to the clock of the one before, so the table is filled in order, and WOMAN must
// be defined above it.
for (let at = 1; at <= (DURATION - T0) / TICK + 2; at++) {
  const [a, b] = [WOMAN(T0 + (at - 1) * TICK).pos!, WOMAN(T0 + at * TICK).pos!];
  const far = Math.hypot(b[0]! - a[0]!, b[2]! - a[2]!);
  // More than 0.5 within one tick is a cut, not a walk. It counts as standing, or the legs would
  // race through many steps at once.
  const speed = far > 0.5 ? 0 : far / TICK / pace;
  // Slow walking shortens the stride before it slows the rhythm: at speed 0.2 the clock still runs
  // at full rate with a fifth of the stride, at 0.05 it runs at 0.4, and at 1.5 it runs at 1.5
  // with a full stride.
  steps.push({
    clock: steps[at - 1]!.clock + TICK * Math.max(Math.min(1, speed * 8), speed),
    share: Math.min(1, speed),
  });
}
function stepsAt(t: number): { clock: number; share: number } {
  // Stops just short of the last entry, so that a next one exists to blend with. Before T0 the
  // result is the first entry, standing.
  const place = clamp((t - T0) / TICK, 0, steps.length - 1.001);
  const [a, b] = [steps[Math.floor(place)]!, steps[Math.floor(place) + 1]!];
  const k = place - Math.floor(place);
  return { clock: a.clock + (b.clock - a.clock) * k, share: a.share + (b.share - a.share) * k };
}

/** Walking legs under a body that its keys lead. `share` 0 stands on both feet. */
export function walkPose(
  who: Who,
  key: KeyRecord,
  clock: number,
  t0: number,
  stride: number,
  period: number,
  share = 1,
): KeyRecord {
  const phase = (2 * Math.PI * (clock - t0)) / period;
  const [x, y, z] = key.pos as V;
  const { seat = 0 } = key;
  const pose: KeyRecord = { ...key, pos: [x, y + (0.012 * Math.abs(Math.sin(phase)) - 0.01) * (1 - seat), z] };
  for (const [side, sign] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    const a = phase + (sign > 0 ? 0 : Math.PI);
    // The lift follows the cosine, which is positive just while the swing goes forward, so a foot
    // is in the air on its way ahead and on the ground on its way back.
    const swing = Math.sin(a) * stride * 0.5 * share;
    const lift = Math.max(0, Math.cos(a)) * 0.07 * share;
    // Measured from the hip, hence the minus: the ankle rests 0.07 above the ground. Sitting
    // pushes both feet 0.4 forward.
    pose[`f${side}`] = [sign * D[who].hipX, -(y - 0.07) + lift, swing + 0.03 + 0.4 * seat];
    pose[`a${side}`] = -0.25 * Math.sin(a) * share;
    pose[`k${side}`] = [0.1 * sign, 0, 1];
  }
  return pose;
}

// ── The take ──

export const LEGS = ['fLw', 'fRw', 'kL', 'kR'];
/**
 * A frame holds three numbers for each motion key. Behind them come `wL`, `wR`, the angles `aL`
 * and `aR`, and from the tenth number on the gaze.
 */
const extra = motionKeys.length * 3;

export function motionAt(who: Who, t: number): number[] | undefined {
  // The empty loop runs the recording to its end in one go; later calls find the take and skip it.
  if (!ZevvoMotion.zindle) for (const _ of recordTake());
  if (t < 0) return undefined;
  // Between the last picture outside and the first one inside nobody flies through the wall.
  const held = t < INSIDE && t > INSIDE - 1 / RATE ? INSIDE - 1 / RATE : t;
  // The people lie one after another in a single take, OFFSET seconds apart in the order of
  // `names`.
  return frameOf(ZevvoMotion.zindle!, names.indexOf(who) * OFFSET + held);
}

/**
 * Kept for good, by person and shot: a table is not rebuilt if the take or the shot's times change
 * afterwards.
 */
const gaits = new Map<string, Walked[]>();
export function gaitFor(who: Who, shot: ShotRecord): Walked[] {
  const key = `${who} ${shot.index}`;
  let table = gaits.get(key);
  if (!table) {
    const sample = (t: number) => {
      const frame = motionAt(who, t);
      return frame && { p: [frame[0]!, frame[2]!] as const, h: [frame[3]!, frame[5]!] as const };
    };
    gaits.set(key, (table = walkedTable(sample, shot.start, shot.end)));
  }
  return table;
}
export const rowAt = walkedAt;

/** Footholds go along when the keys lead a body elsewhere than where the take was recorded. */
function feet(pose: StagePose, table: readonly Walked[], t: number): void {
  const row = rowAt(table, 't', t);
  if (!row || !pose.p) return;
  // How far the keys have moved the body from its recorded place, on the ground alone. Without
  // this shift the legs would stretch back to the old footholds.
  const aside: V = [pose.p[0]! - row.p[0], 0, pose.p[2]! - row.p[1]];
  if (Math.hypot(aside[0], aside[2]) < 0.02) return;
  for (const side of ['fLw', 'fRw'] as const) if (pose[side]) pose[side] = V3.add(pose[side], aside);
}

const fromTake = (pose: StagePose, frame: readonly number[], keep: readonly string[]): void => {
  applyMotion(pose, frame, (key) => LEGS.includes(key) || keep.includes(key));
  pose.wL = frame.slice(extra, extra + 3);
  pose.wR = frame.slice(extra + 3, extra + 6);
  pose.gaze = frame.slice(extra + 9, extra + 11);
};

export function poseFor(who: Who, key: KeyRecord, t: number, shot: ShotRecord): StagePose {
  const pose = bodyFromKeys(key);
  const frame = motionAt(who, t);
  if (frame) {
    const keep = key.keep?.split(' ') ?? [];
    fromTake(pose, frame, keep);
    [pose.aL, pose.aR] = [frame[extra + 6]!, frame[extra + 7]!];
    if (!keep.includes('p')) feet(pose, gaitFor(who, shot), t);
    if (key.nkAdd) pose.nk = V3.add(pose.nk ?? [0, 0, 0], key.nkAdd);
  }
  return finish(who, pose, key, t);
}

function womanAt(t: number): StagePose {
  const key = WOMAN(t) as KeyRecord;
  const { clock, share } = stepsAt(t);
  const pose = bodyFromKeys(walkPose('woman', key, clock, T0, STRIDE, PERIOD, share));
  const frame = motionAt('woman', t);
  if (frame) {
    // `fromTake` replaces the legs whatever `keep` says, so the walking ones are put aside first.
    // Afterwards the take's footholds are deleted where walking gave none, leaving `fL` and `fR`
    // to lead.
    const legs = Object.fromEntries(LEGS.map((name) => [name, pose[name as 'fLw']]));
    fromTake(pose, frame, key.keep?.split(' ') ?? []);
    for (const name of LEGS) {
      if (legs[name]) Object.assign(pose, { [name]: legs[name] });
      else delete pose[name as 'fLw'];
    }
  }
  return finish('woman', pose, key, t);
}

// ── The stage ──

export const doorAt = (spec: Props['door'], t: number): number => keyed(spec, t);

export function stage(t: number) {
  // Times outside the film show its first or last moment.
  const tt = clamp(t, 0, DURATION);
  const camera = cameraAt(tt);
  const { shot } = camera;
  const { o } = shot;
  const tracks = { boy: BOY, dad: DAD, girl: GIRL };
  const cast = o.cast.map((who) => ({
    who,
    pose: who === 'woman' ? womanAt(tt) : poseFor(who, tracks[who](tt) as KeyRecord, tt, shot),
  }));
  return { t: tt, shot, camera, env: o.env, cast, props: { ...o.props, door: doorAt(o.props.door, tt) } };
}
