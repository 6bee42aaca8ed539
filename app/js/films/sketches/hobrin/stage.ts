/*
 * Works out what is to be seen at a given moment: shot, camera, poses, faces, aura, caption, boss
 * and dust. `stage` clamps the time, finds the shot and hands them to the smaller functions, which
 * keep no state between calls, so the film can be entered at any second. Mouths follow the lines
 * in script.ts, while gestures, cuts and the boss's fall are keyed in plain seconds. `under`
 * stands apart from `stage` and has to be asked separately for the two under the blanket.
 */
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Acting, Solved } from '#kits/films/person/person.ts';
import { type Pose, solve } from '#kits/films/rig.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { curve, ring, hermite as throughKeys } from '#kits/films/tracks.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { inLanguage } from '#shell/texts.ts';
import { bardSize, type GripName, knightSize } from './cast.ts';
import { type ArmourMood, BARD_AT, KNIGHT_AT } from './hall.ts';
import { bpm, CAPTIONS, duration, lands, speech } from './script.ts';

type Point = readonly number[];
export interface View {
  eye: V;
  at: V;
  fov: number;
}

// ── Shots ──

const starts = [0, 2.4, 4.9, 7.4, 9.65, 11.5, 12.95, 15.9, 17.95, 21.9, 22.772];
/**
 * One entry for each of the `starts`, as in `CAMS`; the index is the shot. Null in the last shot
 * makes `stage` pose neither of them and `auraAt` return nothing.
 */
export const WHO = [
  'bard',
  'knight',
  'bard',
  'knight',
  'bard',
  'knight',
  'bard',
  'knight',
  'bard',
  'knight',
  null,
] as const;
/**
 * A cut belongs to the shot it opens: 4.9 already gives 2. Before the first start `findLastIndex`
 * gives -1, which becomes 0.
 */
export const shotAt = (t: number): number =>
  Math.max(
    0,
    starts.findLastIndex((from) => from <= t),
  );

const view = (eye: V, at: V, fov: number): View => ({ eye, at, fov });
/**
 * Shot 4 does not use its row, since `cameraAt` follows `CLOSE` there. The last row is also handed
 * out unshaken as `bossCam`.
 */
export const CAMS: readonly View[] = [
  view([0.1, 1.5, 5.9], [1.05, 1.42, 3.4], 36),
  view([-0.42, 1.6, 5], [-1.1, 1.58, 3.4], 34),
  view([0.35, 1.3, 5.35], [1.1, 1.45, 3.4], 38),
  view([-0.1, 1.55, 5.35], [-1.08, 1.5, 3.4], 34),
  view([0.6, 1.5, 5], [1.1, 1.6, 3.4], 36),
  view([-0.62, 1.38, 4.72], [-1.1, 1.66, 3.4], 40),
  view([0.55, 0.62, 4.95], [1.12, 1.5, 3.4], 52),
  view([-0.72, 0.95, 4.6], [-1.12, 1.7, 3.4], 54),
  view([1.55, 1.28, 4.75], [1.14, 1.62, 3.4], 46),
  view([-0.3, 1.02, 6.2], [-1.08, 1.66, 3.4], 44),
  view([0, 1.25, 7.75], [0, 1.07, 3.2], 42),
];

/** A cubic piece between the second and the third key, for keys that do not stand evenly. */
export const hermite = (
  p0: number,
  p1: number,
  p2: number,
  p3: number,
  t0: number,
  t1: number,
  t2: number,
  t3: number,
  t: number,
): number => throughKeys([p0, p1, p2, p3], [t0, t1, t2, t3], t);

/** The camera cannot resist him: where its eye is and where it looks, while he sings the eleventh verse. */
const CLOSE = curve([
  [9.6, 0.2, 1.5, 5.5, 1.1, 1.5],
  [10.25, 0.75, 1.62, 4.95, 1.13, 1.62],
  [10.85, 1.35, 1.56, 4.6, 1.15, 1.66],
  [11.5, 1.5, 1.62, 4.25, 1.15, 1.68],
]);

/**
 * Starts at 22.86, just before `lands`. The cosine puts the full 0.075 into the height at once,
 * the sine starts sideways from 0, and after 0.4 s less than 0.01 is left.
 */
export const shakeAt = (t: number): readonly [number, number] => {
  const since = t - 22.86;
  if (since < 0) return [0, 0];
  const fade = 0.075 * Math.exp(-since * 5.2);
  return [fade * 0.7 * Math.sin(since * 61), fade * Math.cos(since * 47)];
};

export function cameraAt(t: number, shot: number): View {
  const fixed = CAMS[shot]!;
  if (shot === 4) {
    // The keys of `CLOSE` run from 9.6 to 11.5 and so cover this shot, which gets no wobble.
    const [x, y, z, atX, atY] = CLOSE(t) as [number, number, number, number, number];
    return view([x, y, z], [atX, atY, 3.4], 36);
  }
  const [dx, dy] = K.wobble(0.5 * t, 0.004, shot + 1);
  const [sx, sy] = shot === 10 ? shakeAt(t) : [0, 0];
  const { eye, at, fov } = fixed;
  // The wobble moves the eye alone and leaves the aim still. The shake moves the aim further than
  // the eye, so the view tilts as well as jumps.
  return view(V3.add(eye, [dx + sx, dy + sy, 0]), V3.add(at, [1.4 * sx, 1.6 * sy, 0]), fov);
}

// ── Speech ──

/** Who speaks from when to when, and in how many syllables. */
export const TALK = speech.map(({ who, at, end, notes }) => [who, at, end, notes.length] as const);

/**
 * How far a speaker's mouth is open, from 0 to 1, and 0 outside his lines. A line has to end later
 * than it starts, because its length is divided by.
 */
export function talkAt(who: string, t: number): number {
  const row = TALK.find(([speaker, start, end]) => speaker === who && start <= t && t <= end);
  if (!row) return 0;
  const [, start, end, n] = row;
  const u = (t - start) / (end - start);
  // Opens over the first 8% of the line and closes over the last 8%, so both ends are 0.
  const edge = Math.min(1, u / 0.08) * Math.min(1, (1 - u) / 0.08);
  // One hump for each note: with four notes the mouth is shut at u = 1/4, 1/2 and 3/4. The last
  // factor swings between 0.5 and 1, so the humps differ in height.
  return Math.abs(Math.sin(Math.PI * n * u)) * edge * (0.75 + 0.25 * Math.sin(9.1 * t + n));
}

/**
 * Shut for 0.045 × 2.9 = 0.13 s out of 2.9 s. `seed` shifts the moment, so that knight and bard do
 * not blink together.
 */
const blinkAt = (t: number, seed: number) => (K.frac(t / 2.9 + seed) < 0.045 ? 1 : 0);

// ── The knight and the bard ──

export interface Posed {
  m: Solved;
  acting: Acting;
  grips: Readonly<Record<'L' | 'R', GripName>>;
}

/** Turn, bend and tilt of the body; nod, turn and tilt of the head; right and left hand seen from the chest. */
type Keyed = readonly number[];
/**
 * Takes twelve numbers in the order given above. The rows of the table below have thirteen,
 * because the first is the time.
 */
const posed = ([yaw, bend, tilt, nod, turn, lean, rx, ry, rz, lx, ly, lz]: Keyed): Pose => ({
  yaw: yaw!,
  sp: [bend!, 0, tilt!],
  nk: [nod!, turn!, lean!],
  hR: [rx!, ry!, rz!],
  hL: [lx!, ly!, lz!],
  eR: [-0.5, -1, 0],
  eL: [0.5, -1, 0],
});

/** Jumps at cuts, where nobody sees it; moves within a shot. */
const keyed = (shots: readonly (readonly [from: number, keys: readonly Keyed[]])[]) => {
  // A curve of its own for each shot keeps the last pose of one from blending into the first pose
  // of the next.
  const curves = shots.map(([from, keys]) => [from, curve(keys)] as const);
  return (t: number) => (curves.findLast(([from]) => from <= t) ?? curves[0]!)[1](t);
};
/**
 * The outer numbers are the starts of the knight's shots, with 0 in place of 2.4 so that earlier
 * times have a curve too. They repeat `starts`: a cut moved there must be moved here.
 */
const KNIGHT = keyed([
  [
    0,
    [
      [2.4, 0.5, 0.1, 0, 0.06, 0.1, 0, -0.2, 0.1, 0.24, 0.23, -0.1, 0.16],
      [2.75, 0.5, 0.2, 0, 0.1, -0.06, 0.1, -0.02, 0.33, 0.27, 0.24, -0.1, 0.16],
      [3.6, 0.5, 0.22, 0, 0.06, 0.1, 0.08, -0.02, 0.335, 0.27, 0.24, -0.1, 0.16],
      [4.1, 0.5, 0.14, 0, -0.3, -0.2, 0, -0.34, 0.5, 0.14, 0.24, -0.1, 0.16],
      [4.9, 0.5, 0.16, 0, -0.2, -0.1, 0, -0.34, 0.47, 0.15, 0.24, -0.1, 0.16],
    ],
  ],
  [
    7.4,
    [
      [7.4, 0.42, 0, 0, 0, 0, 0, -0.2, 0.16, 0.34, 0.2, 0.16, 0.34],
      [7.9, 0.42, 0.06, 0, 0.06, 0, 0, -0.19, 0.04, 0.36, 0.19, 0.04, 0.36],
      [8.3, 0.42, 0.04, 0, 0.02, 0.06, 0, -0.19, 0.12, 0.36, 0.19, 0.12, 0.36],
      [8.8, 0.42, 0.1, 0, 0.1, 0.04, 0.06, -0.18, -0.03, 0.34, 0.18, -0.03, 0.34],
      [9.65, 0.42, 0.08, 0, 0.08, 0.04, 0.06, -0.18, -0.04, 0.34, 0.18, -0.04, 0.34],
    ],
  ],
  [
    11.5,
    [
      [11.5, 0.34, 0.04, 0, -0.02, 0, 0, -0.3, 0.3, 0.2, 0.3, 0.3, 0.2],
      [11.75, 0.34, 0.26, 0, -0.2, 0, 0, -0.3, 0.44, 0.24, 0.3, 0.44, 0.24],
      [12.15, 0.34, 0.1, 0, -0.06, 0, -0.06, -0.28, 0.26, 0.28, 0.28, 0.26, 0.28],
      [12.45, 0.34, 0.3, 0, -0.24, 0, 0.06, -0.32, 0.5, 0.2, 0.32, 0.5, 0.2],
      [12.95, 0.34, 0.24, 0, -0.2, 0, 0.06, -0.32, 0.46, 0.2, 0.32, 0.46, 0.2],
    ],
  ],
  [
    15.9,
    [
      [15.9, 0.36, 0, 0, 0, 0, 0, -0.14, 0.06, 0.26, 0.24, 0, 0.2],
      [16.3, 0.36, -0.1, 0.04, -0.1, 0, 0, -0.04, 0.17, 0.22, 0.36, 0.4, 0.1],
      [16.9, 0.36, -0.06, 0, -0.04, 0.08, 0.06, -0.06, 0.13, 0.24, 0.32, 0.36, 0.14],
      [17.4, 0.36, -0.18, 0.06, -0.2, 0, 0, -0.32, 0.56, 0.06, 0.34, 0.58, 0.04],
      [17.95, 0.36, -0.18, 0.06, -0.2, 0, 0, -0.32, 0.58, 0.06, 0.34, 0.6, 0.04],
    ],
  ],
  [
    21.9,
    [
      [21.9, 0.36, 0, 0, 0, 0.2, 0, -0.22, 0, 0.26, 0.22, 0, 0.26],
      [22.25, 0.36, -0.02, 0, -0.16, 0.06, 0, -0.22, -0.06, 0.24, 0.22, -0.06, 0.24],
      [22.55, 0.36, -0.14, 0, -0.62, 0, 0, -0.24, 0.02, 0.24, 0.24, 0.02, 0.24],
      [22.78, 0.36, -0.16, 0, -0.7, 0, 0, -0.3, 0.42, 0.22, 0.3, 0.42, 0.22],
    ],
  ],
]);

const standingAt = (place: Point, hip: number): Pose => ({ p: [place[0]!, hip, place[2]!] });
const hip = 0.9;

export function knightPose(t: number): Posed {
  const b = 0.006 * Math.sin(2.1 * t);
  const pose = { ...standingAt(KNIGHT_AT, hip), ...posed(KNIGHT(t)) };
  pose.p = V3.add(pose.p!, [0, 0.4 * b, 0]);
  pose.sp = V3.add(pose.sp!, [b, 0, 0]);
  const talk = talkAt('knight', t);
  // The spans of shots 5 and 7, again in plain seconds.
  const shouts = (t > 11.5 && t < 12.95) || (t > 15.9 && t < 17.95);
  const acting: Acting = {
    mood: t > 21.9 ? 'surprised' : shouts ? 'angry' : t > 7 ? 'determined' : 'scared|flat',
    open: t > 21.9 ? 0.4 + 0.35 * rise(t, 22.5, 22.7) : talk * (shouts ? 1 : t < 5 ? 0.45 : 0.75),
    wide: mouthOf(speech, 'knight', t).wide * 0.6,
    teeth: 0,
    blink: t > 22.3 ? 0 : blinkAt(t, 0.2),
    ...(t > 22.6 && { lids: -1, pupils: 0.5 }),
    ...(t > 22.2 && { gaze: [0, 0.9] }),
  };
  // Points in shot 1, is a fist in shot 5, points again in shot 7 until 17.3, and is open
  // otherwise.
  const right: GripName = t < 4.9 ? 'point' : shouts ? (t > 17.3 ? 'open' : t > 15 ? 'point' : 'fist') : 'open';
  const left: GripName = t < 4.9 ? 'fist' : shouts && t < 15 ? 'fist' : 'open';
  return { m: solve(pose, knightSize), acting, grips: { R: right, L: left } };
}

/** How far he has left the ground of good taste. */
const heat = (t: number) => (t < 4.9 ? 0.15 : t < 9 ? 0.35 : t < 12.9 ? 0.5 : t < 17 ? 0.85 : 1);

export function bardPose(t: number): Posed {
  // A full swing takes two beats, one second at 120, so he leans one way on one beat and the other
  // way on the next. `strum` runs twice as fast, once a beat.
  const beat = Math.sin(t * (bpm / 60) * Math.PI);
  const hot = heat(t);
  const talk = talkAt('bard', t);
  const note = mouthOf(speech, 'bard', t);
  // Three spans in the verses that begin at 13, 18 and 20.25. This one value drives arm, back,
  // head, lids and mood, so they change together.
  const held = Math.max(within(t, 14, 16.2, 0.3), within(t, 18.9, 20.2, 0.25), within(t, 21.1, 22.9, 0.25));
  const strum = 0.055 * Math.sin(t * (bpm / 60) * 2 * Math.PI);
  // The right hand leaves the strings for the long notes: they need to be shown the way.
  const sky = held * (t > 13 ? 1 : 0);
  const pose: Pose = {
    ...standingAt(BARD_AT, hip + 0.012 * Math.abs(beat) * (1 + hot)),
    yaw: -0.42 + 0.1 * beat * hot,
    sp: [0.04 - 0.3 * held * hot, 0.08 * beat, 0.07 * beat * (0.5 + hot)],
    nk: [-0.06 - 0.24 * held - 0.05 * talk, 0.12 * beat, -0.1 * beat * hot],
    hR: V3.lerp([-0.075, 0.0 + strum, 0.3], [-0.36, 0.62, 0.12], sky),
    hL: [0.3, 0.13, 0.27],
    eR: [-0.9, -0.6, -0.2],
    eL: [0.6, -0.9, -0.1],
  };
  const acting: Acting = {
    mood: held > 0.5 ? 'in love|flat' : 'happy',
    open: Math.max(talk * 0.9, note.open * 0.75) * (0.75 + 0.35 * hot),
    wide: note.wide * 0.7,
    teeth: 0,
    hearts: 0,
    lids: 0.75 * held,
    brows: 0.5 + 0.6 * held,
    blink: blinkAt(t, 0.6),
  };
  return { m: solve(pose, bardSize), acting, grips: { L: 'neck', R: sky > 0.4 ? 'open' : 'strum' } };
}

// ── What is around them ──

export interface Aura {
  at: V;
  size: number;
  colour: Point;
  strength: number;
  turn: number;
}
/** Whoever speaks is right; whoever speaks later is more so. */
export function auraAt(t: number): Aura | null {
  const who = WHO[shotAt(t)];
  if (!who || t > 21.9) return null;
  // The floor of 0.4 keeps the aura from going out between syllables.
  const voice = Math.max(talkAt(who, t), 0.4);
  // 0.62 at the start, 1.12 after 11 s, and about 1.6 when the auras end at 21.9.
  const grown = 0.62 + t / 22;
  const place = who === 'knight' ? KNIGHT_AT : BARD_AT;
  return {
    at: [place[0], 1.62, place[2] - 0.62],
    size: 1.25 * grown + 0.16 * voice,
    colour: who === 'knight' ? [0.5, 0.74, 1] : [1, 0.7, 0.34],
    strength: clamp(0.28 + 0.24 * grown * voice),
    turn: t * (who === 'knight' ? -0.35 : 0.5),
  };
}

/** Empty armour knows when it has heard enough, and when to go. */
export const armourAt = (shot: number): ArmourMood => (shot < 6 ? 'stands' : shot < 9 ? 'suffers' : 'gone');

/** 1 on the beat, then falling; the music ends with the boss. */
export const beatPhase = (t: number): number => (t < lands ? 1 - K.frac((t * bpm) / 60) : 0);

/** The ceiling has been listening for a while. */
export const dustAt = (t: number) => ({
  crumbs: t < 22.9 ? within(t, 13.9, 16, 0.3) * 0.4 + within(t, 18.7, 22.9, 0.3) * 0.9 : 0,
  landed: t >= 22.86 ? 22.86 : undefined,
});

export function captionAt(t: number): { text: string; k: number } | null {
  // `from` counts and `to` does not. A caption comes in over 0.16 s and leaves at once.
  const found = CAPTIONS.find(({ from, to }) => t >= from && t < to);
  return found ? { text: inLanguage(found.text), k: clamp((t - found.from) / 0.16) } : null;
}

// ── The boss ──

export interface Boss {
  /** How high his lowest point is over the place where he comes to rest. */
  drop: number;
  height?: number;
  blur: number;
  isFalling: boolean;
}
export function bossAt(t: number, shot: number): Boss | null {
  // 0.172 s lead from 22.6 exactly to the cut at 22.772. Squaring `k` lets the fall start slowly
  // and gather speed: 2.62 at first, 2.4525 halfway, 1.95 at the cut.
  if (shot === 9 && t > 22.6) {
    const k = clamp((t - 22.6) / 0.172);
    const height = 2.62 + (1.95 - 2.62) * k * k;
    return { drop: height, height, blur: 0, isFalling: true };
  }
  if (shot !== 10) return null;
  // The rest of the fall, taken up at 0.55 in the new shot. 22.772 + 0.11 is 22.882, the value of
  // `lands`, but written out: change one alone and the picture parts from the crash.
  const k = clamp((t - 22.772) / 0.11);
  const s = clamp((t - 22.88) / 0.25);
  // After the landing he sinks to 0.012 below his resting place at 23.005 and is back by 23.13.
  const drop = 0.55 * (1 - k) ** 2 - 0.012 * Math.sin(Math.PI * s);
  return { drop, blur: clamp(1 - (t - 22.86) / 0.4), isFalling: false };
}

/**
 * Times outside the film show its first or last moment. A pose is solved for the person in view;
 * the other stays null.
 */
export function stage(time: number) {
  const t = clamp(time, 0, duration);
  const shot = shotAt(t);
  const who = WHO[shot]!;
  return {
    t,
    shot,
    who,
    camera: cameraAt(t, shot),
    knight: who === 'knight' ? knightPose(t) : null,
    bard: who === 'bard' ? bardPose(t) : null,
    aura: auraAt(t),
    caption: captionAt(t),
    boss: bossAt(t, shot),
    bossCam: shot === 10 ? CAMS[10]! : null,
    dust: dustAt(t),
    beat: beatPhase(t),
  };
}
export type Stage = ReturnType<typeof stage>;

/** Two heads come out from under the blanket: one to sing, one to be against it. */
export function under(who: 'knight' | 'bard', t: number): Posed | null {
  // The two `cloth` cues in sound.ts follow these times by 0.05 s, at 26.4 and 27.95.
  const from = who === 'bard' ? 26.35 : 27.9;
  if (t < from) return null;
  // Comes out within half a second, with a small ringing on top that is eased in over the same
  // time.
  const k = rise(t, from, from + 0.5) + 0.06 * ring(t, from + 0.5, 2, 5) * ease((t - from) / 0.5);
  const side = who === 'bard' ? 1 : -1;
  const size = who === 'bard' ? bardSize : knightSize;
  const z = lerp(2.9, 3.84, k);
  const x = side * 0.86;
  // 1.46 is close to a quarter turn, so the body lies nearly flat, and the neck bends back by 0.95
  // to lift the face. Hands and feet are placed from `x` and `z` and slide along with it.
  const pose: Pose = {
    p: [x, 0.15, z],
    yaw: side * -0.06,
    lean: 1.46,
    sp: [-0.3, 0, 0],
    nk: [-0.95, side * -0.1 + (who === 'bard' ? 0.1 * Math.sin(t * 4) : 0), 0.1 * side],
    hRw: [x - 0.26, 0.05, z + (who === 'knight' ? 0.62 : 0.5)],
    hLw: [x + 0.26, 0.05, z + 0.5],
    fLw: [x + 0.1, 0.1, z - 0.8],
    fRw: [x - 0.1, 0.1, z - 0.8],
  };
  const talk = talkAt(who, t);
  const acting: Acting =
    who === 'bard'
      ? { mood: 'happy', open: talk * 0.4, blink: blinkAt(t, 0.1), gaze: [0, 0.2] }
      : { mood: 'tired', gaze: [0.8, 0], lids: 0.4, open: 0 };
  return { m: solve(pose, size), acting, grips: { L: 'relax', R: who === 'knight' ? 'point' : 'relax' } };
}
