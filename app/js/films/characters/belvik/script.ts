/*
 * Works out the staging from the film time t, and its functions keep nothing between frames.
 * shotAt picks the camera and the set, the pose functions bend each figure for that moment, and
 * crowd moves the passengers along their marks. Shared values such as steerAt and BRAKE keep
 * camera, hands and passing town in step. Many times here meet a line of speech or a cut in rows,
 * so they have to be moved together.
 */
import { Play, type Role } from '#kits/films/acting/actor.ts';
import { glide, handHeld, hold, jolted, type Placed } from '#kits/films/cameras.ts';
import { lerp, rise, within } from '#kits/films/frame.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { sizeOf } from '#kits/films/person/sizes.ts';
import { stranger } from '#kits/films/person/strangers.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { pulse, swing } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { type CastPose, gavroDepotPose, solve } from './cast.ts';
import { DURATION, speech } from './lines.ts';
import { BED_Y } from './world.ts';

export type SceneName = 'bedroom' | 'depot';
export interface Shot {
  start: number;
  end: number;
  scene: SceneName;
  view: (t: number, u: number) => Placed;
}

/** How far he turns his wheel, to the left; the room goes along. */
export const steerAt = (t: number): number =>
  0.12 * Math.sin(t * 2.1) * within(t, 14.2, 26.6, 0.3) +
  1 * within(t, 22.6, 24.4, 0.6) -
  0.55 * within(t, 24.2, 25.2, 0.4);
const BRAKE = 25.1;
/** How far the town has gone past his window, in widths of its picture: a bed has no engine, and yet. */
export function passedAt(t: number): number {
  // Held at both ends, so the town stands still before 22.4 and after 25.45, and stays where it
  // stopped.
  const since = clamp(t, 22.4, BRAKE + 0.35) - 22.4;
  // Braking takes off a growing square: the speed falls from 0.42 to about 0.06 widths a second
  // within 0.35 seconds, and then the clamp stops it. The whole way is about 1.22 widths.
  return 0.42 * since - 0.3 * Math.max(0, t > BRAKE ? Math.min(0.35, t - BRAKE) ** 2 * 1.7 : 0);
}
/** Street lamps that pass over him: where the light is from 0 to 1, and how strong. */
export const lampAt = (t: number): readonly [place: number, strength: number] => {
  if (t < 22.4 || t > BRAKE + 0.2) return [0, 0];
  // A new lamp comes every 0.8 seconds: at 22.8 the place is 0.5 and the strength 1. The strength
  // is 0 at both ends, so the jump from 1 back to 0 is not seen.
  const place = ((t - 22.4) * 1.25) % 1;
  return [place, Math.sin(Math.PI * place)];
};

/**
 * Must stay in order of start, since SHOTS takes each end from the next row and shotAt looks for
 * the last start that has passed.
 */
const rows: readonly Omit<Shot, 'end'>[] = [
  {
    start: 0,
    scene: 'bedroom',
    view: (_, u) =>
      glide(hold([1.35, 1.75, 1.1], [0, 0.8, -1.15], 42), hold([0.95, 1.6, 0.1], [0.1, 0.78, -1.38], 42), u),
  },
  { start: 3.4, scene: 'depot', view: (t) => handHeld([1.15, 1.2, 2.25], [-0.1, 0.9, 0.05], 37, t, 0.5) },
  {
    start: 7.6,
    scene: 'bedroom',
    view: (t) => jolted(hold([0.95, 1.5, 0.72], [0.06, 0.92, -1.2], 42), t, [9.45], 0.05),
  },
  { start: 11.4, scene: 'depot', view: (t) => handHeld([0.5, 1.55, 3.7], [0, 1.1, -0.9], 42, t, 0.5) },
  {
    start: 14.1,
    scene: 'bedroom',
    view: (_, u) => glide(hold([0.35, 1.2, 1.3], [0, 0.95, -1], 38), hold([0.25, 1.15, 0.75], [0, 0.98, -1], 38), u),
  },
  // Nearer to the window, and to those who look out of the bus.
  {
    start: 18.4,
    scene: 'depot',
    // The clamp leaves the camera at rest until u is 0.125 and has it arrive at 0.75, so there is
    // time to look at both ends.
    view: (_, u) =>
      glide(
        hold([-0.1, 1.55, 3.4], [0.15, 1.35, -2.6], 42),
        hold([-0.45, 1.52, 1.75], [-0.75, 1.6, -2.6], 42),
        clamp(u * 1.6 - 0.2),
      ),
  },
  {
    start: 22.4,
    scene: 'bedroom',
    // The camera leans with the wheel: at a steer of 1 its place moves from 0.1 to 0.4 across. The
    // jolt comes at the same BRAKE that stops the town.
    view: (t) =>
      jolted(hold([0.1 + 0.3 * steerAt(t), 1.15, 0.85], [0, 0.96, -1], 40, 0.17 * steerAt(t)), t, [BRAKE], 0.07),
  },
  {
    start: 26.6,
    scene: 'depot',
    view: (_, u) =>
      glide(hold([1.1, 1.4, 3], [-0.1, 1.05, -0.2], 38), hold([1.15, 1.2, 2.2], [-0.08, 0.9, 0.05], 37), u),
  },
  {
    start: 32.2,
    scene: 'bedroom',
    view: (t) => jolted(hold([0.42, 1.28, 1.35], [-0.42, 1.05, -1.3], 42), t, [34.25], 0.05),
  },
];
export const SHOTS: readonly Shot[] = rows.map((row, at) => ({
  ...row,
  end: rows[at + 1]?.start ?? DURATION,
}));
/**
 * A time before the first start falls back to the first shot.
 */
export const shotAt = (t: number): Shot => SHOTS.findLast(({ start }) => start <= t) ?? SHOTS[0]!;

// ── He who is not asleep ──

const wakes = [9.2, 34.1] as const;
/** 1 flat on his back, 0 upright. */
export function reclineAt(t: number): number {
  // After the first waking he sinks back by 0.1, which is also the middle of the sway below. The
  // changes of branch at 14 and 30 fall in depot shots, so his sudden drop from upright to flat at
  // 30 happens off screen.
  if (t < 14) return 1 - swing(t, wakes[0], wakes[0] + 0.5, 0.02, 0.12) + 0.1 * rise(t, 10.9, 11.4);
  if (t < 30) return 0.1 + 0.03 * Math.sin(t * 1.3);
  return 1 - swing(t, wakes[1], wakes[1] + 0.5, 0.02, 0.12);
}
/**
 * False from 10.9 to 34.1, so his eyes are shut all the while he drives.
 */
const isAwake = (t: number) => (t > wakes[0] && t < 10.9) || t > wakes[1];
/** Whoever drives holds a wheel, or something as round. */
export const drives = (t: number): boolean => t >= 14 && t < 30;
/** Seen from his chest; like that of any bus it lies flat. */
export const WHEEL_AT: V = [0, 0.01, 0.45];
export const WHEEL_TILT = 0.55;
/** The thing lies beside him until he takes it. */
export const PHONE_AT: V = [0.46, BED_Y + 0.075, -1.42];
export const TAKES = 8.05;

export function belvikPose(t: number): CastPose {
  const recline = reclineAt(t);
  // Flat is 1.2 radians, about 69 degrees. The sine and cosine then give up and fwd at right
  // angles to each other and of length 1, and both have to come from the same angle.
  const angle = recline * 1.2;
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  const breath = Math.sin(t * 1.9);
  const brake = pulse(t, BRAKE, BRAKE + 0.7);
  const steer = steerAt(t);
  const nods = drives(t) ? 0.2 + 0.06 * Math.sin(t * 1.7) : 0;
  // The hips lie higher when he is flat than when he sits. The recline is clamped for them alone,
  // so a swing past 0 or 1 tips his body further but does not lift or sink him.
  const pose: CastPose = {
    pos: [0, lerp(BED_Y + 0.1, BED_Y + 0.22, clamp(recline)) + 0.006 * breath, -0.95],
    up: [0, c, -s],
    fwd: [0, s, c],
    sp: [0.03 * breath + 0.42 * brake, 0.12 * steer, -0.16 * steer],
    nk: [nods + 0.3 * brake - (isAwake(t) ? 0.05 : 0), 0.1 * steer, drives(t) ? -0.32 : 0.02 * breath],
    hL: [0.13, -0.1, 0.29 + 0.01 * breath],
    hR: [-0.5, 0.02, 0.02],
    eL: [1, -0.7, -0.4],
    eR: [-0.8, -0.5, -0.2],
    gL: 'relax',
    gR: 'relax',
    fLw: [0.16, BED_Y + 0.04, -0.12],
    fRw: [-0.16, BED_Y + 0.04, -0.12],
    kL: [0.2, 0.3, 1],
    kR: [-0.2, 0.3, 1],
    eyes: isAwake(t) ? 'wide' : 'shut',
  };
  if (drives(t)) {
    const [x, y] = [0.2 * Math.cos(steer), 0.2 * Math.sin(steer)];
    const shuts = within(t, 15.9, 17.5, 0.35);
    // The factors 0.85 and 0.52 are the cosine and sine of WHEEL_TILT, so the hands move in the
    // plane of the tilted wheel. Change them along with the tilt. At a steer of 0 the hands are
    // 0.21 to either side.
    const rim = (side: number): V =>
      V3.add(WHEEL_AT, [side * x * 1.05, side * y * 0.85 - 0.02, side * y * 0.52 - 0.07]);
    pose.hL = rim(1);
    // For the doors the right hand leaves the rim, trembles beside it and comes back. The left one
    // steers on.
    pose.hR = V3.lerp(rim(-1), [-0.36, 0.16 + 0.03 * Math.sin(t * 9), 0.48], shuts);
    pose.gR = shuts > 0.4 ? 'open' : 'relax';
    return pose;
  }
  if (isAwake(t)) {
    pose.hR = [-0.42, 0.2, 0.34];
    pose.gR = 'open';
    if (t > 30) {
      pose.hL = [0.42, 0.2, 0.34];
      pose.gL = 'open';
    }
  }
  // Only before 14: in the last scene rise would still be at its end, and he would wake with the
  // telephone at his ear.
  const takes = t < 14 ? rise(t, 7.65, TAKES) : 0;
  if (takes <= 0) return pose;
  // To the telephone, and with it to the ear.
  const m = solve('belvik', pose);
  // The ear is taken from the solved head, so the hand follows however he lies or sits. The pose
  // must be otherwise complete before solve is called.
  const ear = M4.point(m.head, [0.2, -0.13, 0]);
  if (takes > 0.9) pose.eL = [0.5, -1, 0.3];
  const there = V3.add(PHONE_AT, [0, 0.06, 0]);
  // Two blends in a row: from where the wrist is anyway to just above the telephone, then from
  // 8.15 to 8.65 up to the ear. Starting at the solved wrist avoids a jump.
  pose.hLw = V3.lerp(V3.lerp(m.pts.wristL, there, takes), ear, rise(t, TAKES + 0.1, TAKES + 0.6));
  return pose;
}

// ── At the depot ──

export const GAVRO_AT = 3.4;
const SECOND = 29.9;
export const VOICE = (who: string, t: number): number => clamp(mouthOf(speech, who, t).open * 1.3);

export function gavroPose(t: number): CastPose {
  // The same movement is played twice, from 3.4 and from 29.9. The second time it is held at 2.25,
  // reached at 32.15, just before the cut at 32.2.
  const pose = gavroDepotPose(t < SECOND ? t - GAVRO_AT : Math.min(t - SECOND, 2.25), VOICE('gavro', t));
  const looksOut = within(t, 18.6, 29.6, 0.5);
  // Relies on gavroDepotPose having set nk; the cast hides it if that changes.
  const [x, y, z] = pose.nk as V;
  pose.nk = [x - 0.25 * looksOut, y + 0.95 * looksOut, z];
  // The second time he only speaks.
  if (t > 11 && t < SECOND) pose.mouth = VOICE('gavro', t) > 0.2 ? 'open' : 'shut';
  if (looksOut > 0.5) pose.eyes = t < 24 ? 'wide' : 'open';
  return pose;
}

const STAYS: V = [-0.13, 0.605, 0.4];
const HERS: V = [0.14, 0.605, 0.14];
/** The glass goes to whom it belongs. */
export const teaAt = (t: number): V => V3.lerp(STAYS, HERS, rise(t, 5.2, 5.7) * (1 - rise(t, 31.1, 31.7)));
/** It steams less and less. */
export const warmth = (t: number): number => 1 - rise(t, 3, 27);

export function mavettePose(t: number): CastPose {
  const reach = Math.max(within(t, 4.7, 7, 0.45), within(t, 30.7, 33, 0.4));
  const looksOut = within(t, 18.6, 28.6, 0.5);
  const breath = Math.sin(t * 1.6);
  const pose: CastPose = {
    pos: [0.3, 0.846, -0.32],
    yaw: -0.28,
    sp: [0.03 + 0.01 * breath + 0.42 * reach, -0.08, 0],
    nk: [0.12 - 0.1 * reach - 0.1 * looksOut, -0.2 + 1.1 * looksOut, 0.06 * Math.sin(t * 0.7)],
    hL: [0.07, -0.03, 0.17],
    hR: [-0.07, -0.02, 0.18],
    eL: [0.8, -0.6, -0.2],
    eR: [-0.8, -0.6, -0.2],
    gL: 'clasp',
    gR: 'clasp',
    eyes: looksOut > 0.5 && t < 24 ? 'wide' : 'open',
  };
  if (reach > 0) {
    const m = solve('mavette', pose);
    // The hand aims at teaAt itself, so it stays with the glass while that moves.
    pose.hRw = V3.lerp(m.pts.wristR, V3.add(teaAt(t), [0.05, 0.1, -0.05]), reach);
    if (reach > 0.3) pose.gR = 'open';
  }
  return pose;
}

export const passengers = ['granny', 'clerk', 'student', 'lady'] as const;
export type Passenger = (typeof passengers)[number];
export const looks: Record<Passenger, PersonLook> = {
  granny: {
    size: { base: 'woman', thigh: 0.36, shin: 0.36, waist: 0.15, hips: 0.17, chest: 0.155, depth: 0.12 },
    skin: 0xecc4a8,
    hair: ['bun', 0xb8b4b0],
    glasses: ['round', 0x6a5a4a],
    top: { colour: 0x9a4a6a, buttons: 0xf0e0c0 },
    legs: { kind: 'skirt', colour: 0x4a4a5a, length: 0.7 },
    shoes: { kind: 'boots', colour: 0x3a2a22 },
    scarf: 0xe8b84a,
  },
  clerk: stranger(7, {
    size: 'thin',
    hat: ['fedora', 0x5a4a3a],
    over: { kind: 'coat', colour: 0x6a6a5a },
    beard: 'moustache',
  } as never),
  student: stranger(11, { size: 'lad', hat: ['headphones', 0x2a2a30] } as never),
  lady: stranger(4, { size: 'woman' } as never),
};
/**
 * Taken from looks, so that the walking figure and the drawn one have the same measures.
 */
const sizes = Object.fromEntries(passengers.map((who) => [who, sizeOf(looks[who].size)])) as unknown as Record<
  Passenger,
  Role['size']
>;
const watch: Role['looks'] = [
  [0, [-0.4, 1, 0.9]],
  [12.6, [0.2, 1.3, 4]],
  [18.5, [-1, 1.6, -5]],
  [33, [0, 1.1, -0.9]],
];
/**
 * The first mark repeats the starting place, so that nobody sets off before their time. The second
 * stands before the middle of the depot door, the third beyond the wall. The last to go is granny:
 * 18.9 + 1.9 = 20.8, when isThere turns false.
 */
const out = (from: number, x: number, z: number): Role['marks'] => [
  [from, x, z],
  [from + 1.5, 2.1, -2.2],
  [from + 1.9, 2.7, -3.4],
];
const moods: Role['moods'] = [
  [0, 'tired'],
  [11.6, 'thinking'],
  [18.6, 'surprised'],
  [19.4, 'happy'],
];
/**
 * By 33 they stand behind the bedroom wall, at the given place across. Those left of -1.5, the
 * clerk and the lady, wave; the other two put hands on hips. The 40 lies past the end of the film,
 * so nobody stops early.
 */
const role = (who: Passenger, x: number, z: number, yaw: number, leaves: number, window: number): Role => ({
  size: sizes[who],
  marks: [[0, x, z, yaw], ...out(leaves, x, z), [33, window, -2.42, 0.25]],
  doing: [[33.2, 40, window < -1.5 ? 'wave' : 'hips']],
  looks: watch,
  moods,
});
export const crowd = new Play<Passenger>(
  {
    granny: role('granny', 1.3, -1.55, -0.35, 18.9, -1.08),
    clerk: role('clerk', -1.45, -1.8, 0.3, 18.65, -1.8),
    student: role('student', -2.2, -1.3, 0.6, 18.55, -1.45),
    lady: role('lady', 2.15, -1, -0.6, 18.75, -3),
  },
  speech,
);
/** Who is still inside, and who looks in at the end. */
export const isThere = (t: number): boolean => t < 20.8 || t > 33.1;

/** The bus stands, then it goes by itself. */
export const LEAVES = 20.9;
/**
 * The square makes it gather speed from rest: at the cut at 22.4 it has gone 3.8 and is at about
 * -4.4.
 */
export const busAt = (t: number): number => -0.6 - 1.7 * Math.max(0, t - LEAVES) ** 2;
/** It comes to fetch him. */
export const ARRIVES = 33;
