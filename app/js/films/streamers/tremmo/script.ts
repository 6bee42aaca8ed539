/*
 * Decides what happens when: speech, shots, and how he sits, looks and holds his hands at a given
 * time. `sitting` describes his body, and on import it is sampled into a take, cut where the
 * camera cuts. `poseAt` reads that take, then adds arms, grips, headphones and face from tables of
 * their own. `stage` picks the shot and joins camera, chair and pose into what the film draws. The
 * tables run in order of time, and a row is found by the last start that has passed.
 */
import { feelingAt } from '#kits/films/acting/actor.ts';
import type { Placed } from '#kits/films/cameras.ts';
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import type { Grip } from '#kits/films/hands.ts';
import { motionAt, ZevvoMotion } from '#kits/films/motion.ts';
import type { FaceName } from '#kits/films/person/moods.ts';
import type { Expression } from '#kits/films/person/person.ts';
import { applyMotion, type Pose, solve } from '#kits/films/rig.ts';
import { blinkAt } from '#kits/films/song.ts';
import { dialogue, mouthOf, voice } from '#kits/films/speech.ts';
import { type Key, ring, takeOf } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { D, type PhonesPlace, type Shirt } from './cast.ts';
import { CHAIR, deskTop } from './corner.ts';

export const DURATION = 48;
/** When his game fills the screen, and when his mother has him on hers. */
export const GAME = [14.967, 22.767] as const;
/**
 * `freeHand`, `GRIPS` and `MOODS` repeat some of these times as plain numbers, so whoever moves a
 * cut has to move them as well.
 */
export const CALL = [28.05, 43.4] as const;

const he = 'tremmo';
const she = 'mama';
export const cast = {
  [he]: voice('youth', { key: 52, pace: 1.08, range: 1.25 }),
  [she]: voice('lady', { key: 55, pace: 1.04, pan: 0.1 }),
  // What comes out of the headphones, once they hang in his hand.
  phones: voice('lady', { key: 55, pace: 1.04, through: 'telephone', level: 0.7 }),
};
export const speech = dialogue(cast, [
  [0.6, he, 'Так. Фарк живо́й. Коро́ль оди́н.', { en: 'Right. Fark is alive. The king is alone.' }],
  [4.1, he, 'А где Пельме́нь? Кто ви́дел Пельме́ня?', { en: 'And where’s Dumpling? Who’s seen Dumpling?' }],
  [8.6, he, 'Ничего́. Я и сни́зу вы́играю.', { en: 'Never mind. I’ll win from down here.' }],
  [12.1, he, 'Всё! Добива́ем короля́!', { en: 'Now! Let’s finish the king!' }],
  [16.2, he, 'Раз!', { en: 'One!' }],
  [17.9, he, 'Два!', { en: 'Two!' }],
  [19.6, he, 'И после́дний…', { en: 'And the last one…' }],
  [23.1, he, 'Нет. Нет-нет-нет.', { en: 'No. No, no, no.' }],
  [25.4, he, 'Мам, то́лько не сейча́с!', { en: 'Mum, not now!' }],
  [28.4, she, 'Э́то я! Я на секу́ндочку.', { en: 'It’s me! Just for a second.' }],
  [30.9, she, 'Здра́вствуй, Нагиба́тор! Здра́вствуй, Тёмный Пельме́нь!', { en: 'Hello, Crusher! Hello, Dark Dumpling!' }],
  [34.95, he, 'Мам! У меня́ коро́ль!', { en: 'Mum! I’ve got the king!' }],
  [
    36.5,
    she,
    'А Пельме́нь пи́шет, что он в куста́х сле́ва.',
    { en: 'And Dumpling writes that he’s in the bushes on the left.' },
  ],
  [39.6, he, 'Сле́ва?', { en: 'On the left?' }],
  [40.7, she, 'Сле́ва, сле́ва. И не суту́лься.', { en: 'On the left, yes. And sit up straight.' }],
  [43.6, he, 'Фарк! Нале́во!', { way: 'shout', en: 'Fark! Left!' }],
  [45.15, he, 'Да-а!', { way: 'shout', en: 'Yes!' }],
  [46.25, 'phones', 'Спаси́бо, Пельме́нь.', { en: 'Thank you, Dumpling.' }],
]);
/** When Fark has turned round. */
export const wins = 45;

// ── Shots ──

export interface Shot {
  start: number;
  kind: 'cam' | 'game';
  call?: boolean;
  /** Metres added to the height of the pose's targets in the world. */
  lift?: number;
  shirt: Shirt;
  /** x, z, and where it is turned. */
  chair: readonly [x: number, z: number, yaw?: number];
  /**
   * Times of the film, not of the shot; y is added to the height of the chair. Where there are
   * keys, they replace x and z of `chair`, while its turn still counts.
   */
  chairKeys?: readonly (readonly [t: number, x: number, y: number, z: number])[];
  camera: Placed;
}

const webcam: Placed = { eye: [0.06, 1.3, 2.0], at: [0.02, 0.98, 0.7], fov: 42 };
const chair = [0, 0.72, 0.04] as const;
/**
 * Sorted by `start`, since `shotAt` takes the last one that has begun. The game's chair and camera
 * are there for the type and for the take; the game sets a camera of its own.
 */
export const shots: readonly Shot[] = [
  {
    start: 0,
    kind: 'cam',
    shirt: 'grind',
    chair,
    // It holds the air for as long as nothing depends on it.
    chairKeys: [
      [6.9, 0, 0, 0.72],
      [7.6, 0, -0.05, 0.72],
      [10.2, 0, -0.05, 0.72],
      [10.8, 0, -0.1, 0.72],
    ],
    camera: webcam,
  },
  { start: GAME[0], kind: 'game', shirt: 'grind', chair, camera: webcam },
  {
    start: GAME[1],
    kind: 'cam',
    shirt: 'grind',
    chair,
    chairKeys: [
      [24.6, 0, -0.1, 0.72],
      [25.2, 0, -0.13, 0.72],
    ],
    camera: { eye: [0.06, 1.26, 1.78], at: [0.01, 1.0, 0.7], fov: 40 },
  },
  {
    start: CALL[0],
    kind: 'cam',
    call: true,
    shirt: 'vest',
    chair: [0, 0.72, 0],
    chairKeys: [
      [31.2, 0, -0.1, 0.72],
      [32.2, 0, -0.14, 0.72],
      [33.2, 0, -0.14, 0.72],
      [34.2, 0, -0.18, 0.72],
      [37.4, 0, -0.18, 0.72],
      [38.6, 0, -0.21, 0.72],
      [41.6, 0, -0.21, 0.72],
      [41.9, 0, -0.14, 0.72],
    ],
    camera: { eye: [0.02, 1.22, 1.85], at: [0, 0.98, 0.7], fov: 36 },
  },
  {
    start: CALL[1],
    kind: 'cam',
    shirt: 'vest',
    chair,
    chairKeys: [
      [44.95, 0, -0.14, 0.72],
      [45.25, 0, 0.1, 0.72],
      [45.5, 0, 0.05, 0.72],
      [46.2, 0, 0.06, 0.72],
      [47.9, 0, -0.2, 0.72],
    ],
    camera: webcam,
  },
];
export const shotAt = (t: number): Shot => shots.findLast(({ start }) => start <= t) ?? shots[0]!;

export function chairAt({ chair: [x, z, yaw = 0], chairKeys }: Pick<Shot, 'chair' | 'chairKeys'>, t: number) {
  if (!chairKeys?.length) return [x, 0, z, yaw] as const;
  // The first key still ahead. At 7.25 in the opening shot that is the one at 7.6, and (7.25 −
  // 6.9) / 0.7 = 0.5 goes into `ease`. Before the first key its place holds, after the last one
  // that of the last. The key behind is at or before t and the next one after it, so the division
  // cannot meet a zero.
  const next = chairKeys.findIndex(([at]) => at > t);
  const [, ...last] = next < 0 ? chairKeys.at(-1)! : chairKeys[Math.max(0, next - 1)]!;
  if (next <= 0) return [...last, yaw] as const;
  const [[from], [to, ...place]] = [chairKeys[next - 1]!, chairKeys[next]!];
  const k = ease((t - from) / (to - from));
  const [px, py, pz] = V3.lerp(last, place, k);
  return [px, py, pz, yaw] as const;
}

// ── What was recorded of him ──

/** Moments at which he starts; beats of the hand on the desk. */
const blows = [16.2, 17.9, 26.2, 44.6];

/** How he sits at a time: out of this the take is made. */
function sitting(t: number): Pose {
  const [x, y, z, yaw] = chairAt(shotAt(t), t);
  // These weights blend the attitudes: `near` leans to the screen, `back` falls away from it,
  // `small` shrinks before his mother, `upright` obeys her. They may overlap, and their shares are
  // added up below.
  const near = rise(t, 11.6, 13) * (1 - rise(t, 22.8, 23.3)) + rise(t, 43.4, 43.8) * (1 - rise(t, 44.9, 45.1));
  const back = within(t, 22.8, 28, 0.4) + rise(t, 45, 45.3) * (1 - rise(t, 46.6, 47.4));
  const small = within(t, 30.8, 41.6, 1.2);
  const upright = within(t, 41.7, 43.4, 0.25);
  const jerk = blows.reduce((sum, at) => sum + ring(t, at, 3, 7), 0);
  const plays = t < 22.8 ? 1 : 0.3;
  return {
    p: [x, y + CHAIR.seatY + 0.105, z + 0.03 * near],
    fwd: [Math.sin(yaw), 0, Math.cos(yaw)],
    up: V3.norm([0.02 * Math.sin(t * 1.3) * plays, 1, -0.08 * back + 0.1 * near]),
    sp: [
      0.16 + 0.16 * near - 0.16 * back + 0.2 * small - 0.3 * upright + 0.07 * jerk,
      0.06 * Math.sin(t * 0.9),
      0.03 * Math.sin(t * 1.7),
    ],
    nk: [
      0.03 - 0.14 * near - 0.16 * small - 0.06 * upright + 0.04 * Math.sin(t * 3.1) * plays + 0.1 * jerk,
      lookAside(t),
      0.05 * Math.sin(t * 0.8) + 0.1 * small * Math.sin(t * 1.1),
    ],
    hL: freeHand(t, 1),
    hR: freeHand(t, -1),
    eL: [0.6, -0.65, -0.2],
    eR: [-0.6, -0.65, -0.2],
    fLw: [x + 0.16, 0.078, z + 0.42],
    fRw: [x - 0.17, 0.078, z + 0.38],
    kL: [0.18, 0.6, 0.9],
    kR: [-0.2, 0.6, 0.9],
  };
}

const asides: readonly (readonly [t: number, yaw: number])[] = [
  [0, 0],
  [4.4, 0.35],
  [5.4, -0.3],
  [6.6, 0],
  [7.1, -0.45],
  [8.5, 0],
  [23.6, 0.3],
  [24.4, -0.25],
  [25.2, 0],
  [28.1, 0],
  [33.6, 0.4],
  [34.6, 0],
  [39.3, -0.5],
  [40.6, 0],
  [41.3, -0.4],
  [43.5, 0.35],
  [45.1, 0],
];
function lookAside(t: number): number {
  // The last row that has begun is the goal, reached within 0.25 s from the yaw of the row before.
  // Rows closer together than that would make the head jump, because the turn starts from the full
  // earlier yaw. The first row has none before it and starts from itself.
  const at = asides.findLastIndex(([from]) => from <= t);
  const [from, yaw] = asides[Math.max(0, at)]!;
  return lerp(asides[Math.max(0, at - 1)]![1], yaw, ease((t - from) / 0.25));
}

/** Where a hand goes when it leaves the desk, seen from the chest. */
function freeHand(t: number, sign: 1 | -1): V {
  const shake = Math.sin(t * 8.5) * 0.02;
  // The branches are tried in order, so each one covers what the earlier ones left over. In the
  // call the hands differ: the left stays near the chest, the right is held out to the side with
  // the headphones.
  if (t < 6.5) return [sign * 0.32, 0.2 + shake, 0.34];
  // Under the seat, where the lever is.
  if (t < 11) return [sign * 0.34, -0.24 + Math.abs(Math.sin(t * 7)) * 0.05, 0.02];
  if (t < 24.3) return [sign * 0.17, 0.5, 0.09];
  if (t < 28.05) return [sign * 0.3, 0.26 + shake, 0.34];
  if (t < 43.4) return sign > 0 ? [0.1, 0.34 + shake * 0.4, 0.24] : [-0.42, 0.3 + shake * 0.3, 0.26];
  return [sign * 0.34, 0.62 + shake, 0.08];
}

// A little longer than the film: its last picture is a part of it.
const segments = [0, GAME[0], GAME[1], CALL[0], CALL[1], DURATION + 0.1];
ZevvoMotion.Tr3mmoGr1nd = {
  channels: 39,
  segs: segments.slice(1).map((t1, at) => {
    const t0 = segments[at]!;
    // At t1 itself `shotAt` would already give the next shot with its chair, so the time is held
    // just short of the cut. A segment thus ends in its own shot and nothing blends across.
    return takeOf((t) => sitting(Math.min(t, t1 - 1e-4)), t0, t1).segs[0]!;
  }),
};

// ── The pose ──

/** Each row holds from its time on. */
const GRIPS: readonly (readonly [t: number, left: Grip, right: Grip])[] = [
  [0, 'relax', 'relax'],
  [4.2, 'open', 'relax'],
  [6.4, 'relax', 'relax'],
  [7.3, 'fist', 'relax'],
  [10, 'relax', 'relax'],
  [23.3, 'hold', 'hold'],
  [24.5, 'open', 'open'],
  [28.05, 'relax', 'relax'],
  [30.6, 'relax', 'hold'],
  [45.05, 'fist', 'hold'],
];
/** Over the ears to hear enemies; round the neck to hear the telephone; in the hand, because she is loud. */
const PHONES: readonly (readonly [t: number, phones: NonNullable<PhonesPlace['phones']>, hand: 'L' | 'R'])[] = [
  [0, 'head', 'R'],
  [23.75, 'neck', 'R'],
  [30.9, 'hand', 'R'],
];
/** Spans in which a hand has something better to do than lie at the desk. */
const free: Record<'L' | 'R', readonly (readonly [from: number, to: number])[]> = {
  L: [
    [4.1, 6.2],
    [7, 10.2],
    [23.2, 27.6],
    [34.6, 36.3],
    [45.05, 46.9],
  ],
  R: [
    [23.2, 27.6],
    [30.5, 43.2],
    [45.05, 99],
  ],
};
/**
 * The strongest of the spans, or 0 where none applies: 0 leaves the hand at the desk, 1 gives it
 * wholly to the take.
 */
const visible = (side: 'L' | 'R', t: number) =>
  Math.max(0, ...free[side].map(([from, to]) => within(t, from, to, 0.35)));
/** Keyboard and mouse, seen from the chest. */
export const KEYS: Record<'L' | 'R', V> = { L: [0.15, 0.06, 0.42], R: [-0.24, 0.06, 0.4] };

/** His wrists over the keys, which he hits, and behind the mouse, which he pushes about. */
const onDesk = (side: 'L' | 'R', t: number): V =>
  side === 'L'
    ? [0.17 + 0.03 * Math.sin(t * 2.3), deskTop + 0.042 + 0.014 * Math.abs(Math.sin(t * 9)), 1.19]
    : [-0.25 + 0.025 * Math.sin(t * 3.7), deskTop + 0.04, 1.18 + 0.015 * Math.sin(t * 5.1)];

/** Where hands and elbows go in the world: to the desk, or where the take has them. */
export function armsFor(pose: Pose, t: number, visibility = visible): Pick<Pose, 'hLw' | 'hRw' | 'eLw' | 'eRw'> {
  // The take holds hands relative to the chest, so the chest has to be solved before they can be
  // put into the world.
  const { chest } = solve(pose, D);
  const arms: Pick<Pose, 'hLw' | 'hRw' | 'eLw' | 'eRw'> = {};
  for (const [side, sign] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    const vis = visibility(side, t);
    const desk = M4.point(chest, KEYS[side]);
    const pole = M4.point(chest, [sign * 0.45, -0.2, -0.25]);
    const hand = pose[`h${side}`];
    const elbow = pose[`e${side}`];
    // A pose without a hand gets the desk, and one without an elbow gets the pole beside the body.
    // An elbow is a direction, so it is turned with the chest and added to a point near the
    // shoulder.
    arms[`h${side}w`] = hand ? V3.lerp(desk, M4.point(chest, hand), vis) : desk;
    arms[`e${side}w`] = elbow
      ? V3.lerp(pole, V3.add(M4.point(chest, [sign * 0.17, 0.2, 0]), M4.dir(chest, elbow)), vis)
      : pole;
  }
  return arms;
}

/**
 * Before the first row the first one holds. The rows must be sorted, and there must be at least
 * one.
 */
const rowAt = <T extends readonly [number, ...unknown[]]>(rows: readonly T[], t: number): T =>
  rows.findLast(([from]) => from <= t) ?? rows[0]!;

export interface GamerPose extends Pose, PhonesPlace {
  gL: Grip;
  gR: Grip;
  shirt: Shirt;
  face: Expression & { blink: number };
}

const MOODS: readonly Key<FaceName>[] = [
  [0, 'determined'],
  [4, 'thinking'],
  [6.9, 'surprised'],
  [8.4, 'smug'],
  [11.8, 'mad'],
  [22.7, 'surprised'],
  [23.6, 'scared'],
  [25.3, 'sad'],
  [28.05, 'happy'],
  [30.4, 'shy'],
  [32.8, 'scared'],
  [34.6, 'sad'],
  [36.4, 'tired'],
  [38.9, 'surprised'],
  [40.6, 'thinking'],
  [42.9, 'determined'],
  [43.4, 'mad'],
  [45, 'happy'],
  [46.3, 'touched'],
  [46.9, 'shy'],
];

function faceAt(t: number): GamerPose['face'] {
  const spoken = mouthOf(speech, he, t);
  // Later parts win. While he speaks, the mouth of the speech covers that of the mood; when it is
  // closed, `false` spreads to nothing and the mood keeps its own.
  return { ...feelingAt(MOODS, t), ...(spoken.open > 0 && spoken), blink: blinkAt(t, 4) };
}

export function poseAt(t: number, { lift = 0, shirt }: Pick<Shot, 'lift' | 'shirt'>): GamerPose {
  // A place to sit in case there is no motion for this time.
  const pose: Pose = { p: [0, 0.6, 0.72] };
  const frame = motionAt(ZevvoMotion.Tr3mmoGr1nd!, t);
  if (frame) {
    applyMotion(pose, frame);
    for (const key of ['fLw', 'fRw', 'hLw', 'hRw', 'eLw', 'eRw', 'kLw', 'kRw'] as const)
      if (pose[key]) pose[key] = V3.add(pose[key], [0, lift, 0]);
  }
  // However he leans and sinks, keyboard and mouse stay where they are.
  const arms = armsFor(pose, t);
  // `armsFor` aims at a desk that moves with the chest, so the resting hand is drawn to the fixed
  // one here. The weight thus counts twice: at 0.5, a quarter of the free hand is left, and at 0
  // the hand is exactly on the desk.
  for (const side of ['L', 'R'] as const)
    arms[`h${side}w`] = V3.lerp(onDesk(side, t), arms[`h${side}w`]!, visible(side, t));
  const [, gL, gR] = rowAt(GRIPS, t);
  const [, phones, phonesHand] = rowAt(PHONES, t);
  // `arms` comes after `pose`, so these hands and elbows replace those from the take.
  return { ...pose, ...arms, gL, gR, phones, phonesHand, shirt, face: faceAt(t) };
}

/** He hits the desk, and his camera stands on it. */
export const spinAt = (t: number): number =>
  0.1 * rise(t, 26.2, 26.26) * (1 - rise(t, 28, 28.05)) +
  0.05 * ring(t, 26.2, 6, 6) +
  0.16 * rise(t, 45.3, 45.4) +
  0.07 * ring(t, 45.3, 5, 5);

export type Stage =
  | { t: number; kind: 'game'; shot: Shot; k: number }
  | {
      t: number;
      kind: 'cam' | 'call';
      shot: Shot;
      camera: Placed;
      chair: readonly [number, number, number, number];
      pose: GamerPose;
      call?: { seconds: number };
    };

export function stage(t: number): Stage {
  // Times outside the film show its first or last picture.
  const tt = clamp(t, 0, DURATION);
  const shot = shotAt(tt);
  // The game needs no pose, so none is worked out; `k` runs from 0 to 1 across the shot.
  if (shot.kind === 'game') return { t: tt, kind: 'game', shot, k: (tt - GAME[0]) / (GAME[1] - GAME[0]) };
  return {
    t: tt,
    kind: shot.call ? 'call' : 'cam',
    shot,
    camera: { ...shot.camera, roll: spinAt(tt) },
    chair: chairAt(shot, tt),
    pose: poseAt(tt, shot),
    ...(shot.call && { call: { seconds: Math.floor(tt - CALL[0]) } }),
  };
}
