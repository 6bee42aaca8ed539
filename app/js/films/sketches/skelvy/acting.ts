import type { Expression } from '#kits/films/face.ts';
import { ease, within } from '#kits/films/frame.ts';
import type { Grip } from '#kits/films/hands.ts';
import { K } from '#kits/films/kit.ts';
import { faceOf, mixFaces } from '#kits/films/person/moods.ts';
import { type Pose, solve } from '#kits/films/rig.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { type Acting, type CastId, castIds, pupil } from './cast.ts';
import { speech } from './lines.ts';
import { lookAngles, type Present } from './looking.ts';
import { blendPoses, onChair, onFloor, type Place, placeAt, type Step, tugged, upright } from './moves.ts';
import type { Held } from './props.ts';
import { speechAt } from './script.ts';
import { owlPath } from './track.ts';

const half = Math.PI / 2;

/** Where everybody goes. */
export const paths: Record<CastId, readonly Step[]> = {
  lad: [
    [0, -1.17, 2.9, Math.PI],
    [5.6, -1.25, -2.3, Math.PI],
    [8.2, -2.6, -2.85, -0.9],
    [10.6, -2.6, -2.85, -0.9],
    [11.6, -2.6, -2.85, 1.4],
    [40.4, -2.6, -2.85, 1.4],
    [41.4, -2.6, -2.85, 0.4],
    [43.2, -2.6, -2.85, 0.5],
    [58, -2.6, -2.85, 0.5],
    [58.8, -2.3, -2.62, 0.12],
    [60.6, -2.3, -2.62, 0.3],
    [61.6, -2.3, -2.85, 1.35],
    [97.8, -2.2, -2.95, 1.35],
    [99.2, -1.86, -3.1, half],
    [107.6, -1.86, -3.1, half],
    [113.4, -2, -3.05, half],
    [118.4, -2, -3.05, half],
    [120, -1.55, -3.08, 0.35],
    [133.2, -1.55, -3.08, 0.35],
    [134.6, -1.17, -1.6, 0],
    [137.6, -1.17, 4.2, 0],
  ],
  girl: [
    [8, 0.9, -3.05, -half],
    [11, -1.25, -3.0, -half],
    [60, -1.25, -3.0, -half],
    [61, -1.5, -2.7, 1.4],
    [68, -1.5, -2.7, 1.4],
    [76.4, -1.55, -2.75, 0.5],
    // Past him, not through him: she leaves the diary in his hands on the way.
    [97.2, -1.55, -2.75, 0.6],
    [98.1, -2.25, -2.26, -2.9],
    [99.3, -3, -2.8, -3.6],
    [100.4, -2.75, -3.5, -5.18],
    [132.8, -2.75, -3.5, -5.18],
    [135, -1.3, -1.9, -6.283],
    [138.2, -1.2, 4.2, -6.283],
  ],
  pal: [
    [0, -0.2, -2.62, -2.5],
    [24.6, -0.2, -2.62, -2.5],
    [26.4, -0.45, -2.7, -1.9],
    [60.6, -0.45, -2.7, -1.9],
    [62, -1.0, -3.75, 0.9],
    [97.8, -1.0, -3.75, 0.9],
    [99.8, -0.35, -3.75, -1.1],
    [133, -0.35, -3.75, -1.1],
    [134.5, -0.5, -2.75, -0.7],
    [135.6, -1.1, -2.1, 0],
    [139, -1.17, 4.2, 0],
  ],
  warlock: [
    [60, 3.3, -3.05, -half],
    [64.6, 0.15, -3.1, -half],
    [93, 0.15, -3.1, -half],
    [96.6, -0.55, -3.1, -half],
    [100.8, -0.95, -3.1, -half],
    [107.6, -0.95, -3.1, -half],
    [113.2, -0.95, -3.12, 0.25],
    [120.4, -0.95, -3.12, 0.25],
    [121.6, -0.95, -3.12, -0.5],
    [126.4, -0.95, -3.12, -0.5],
    [127.6, -0.95, -3.12, 0.2],
    [134.9, -0.95, -3.12, 0.2],
    [137, -1.17, -1.9, 0],
    [139.6, -1.17, 4.2, 0],
  ],
  reader: [[0, -0.33, -1.42, Math.PI]],
};

// ── Hands ──

interface Gesture {
  /** Seen from the chest; a place of `null` leaves the hand to hang. */
  L?: V;
  R?: V;
  grip?: Grip;
  /** How the hands play around their places. */
  play?: (t: number) => V;
}
const shake = (speed: number, far: number) => (t: number) =>
  [Math.sin(t * speed) * far, Math.cos(t * speed * 0.8) * far * 0.6, 0] as V;
const gestures = {
  chest: { R: [-0.05, 0.12, 0.2], grip: 'open' },
  hips: { L: [0.24, -0.1, 0.05], R: [-0.24, -0.1, 0.05], grip: 'fist' },
  ask: { L: [0.3, 0.03, 0.27], R: [-0.3, 0.03, 0.27], grip: 'open', play: shake(2.4, 0.015) },
  point: { R: [-0.18, 0.26, 0.46], grip: 'point', play: shake(9, 0.008) },
  up: { R: [-0.2, 0.52, 0.14], grip: 'point', play: shake(7, 0.012) },
  claws: { L: [0.32, 0.42, 0.2], R: [-0.32, 0.42, 0.2], grip: 'spread', play: shake(8, 0.015) },
  fist: { R: [-0.14, 0.3, 0.26], grip: 'fist', play: shake(10, 0.012) },
  give: { L: [0.1, 0.14, 0.46], R: [-0.1, 0.14, 0.46], grip: 'open', play: shake(6, 0.012) },
  hold: { L: [0.165, 0.1, 0.3], R: [-0.165, 0.1, 0.3], grip: 'hold' },
  read: { L: [0.1, 0.19, 0.31], R: [-0.1, 0.19, 0.31], grip: 'hold' },
  tug: { L: [0.07, 0.13, 0.36], R: [-0.07, 0.13, 0.36], grip: 'hold' },
  face: { L: [0.055, 0.43, 0.17], R: [-0.055, 0.43, 0.17], grip: 'open', play: shake(9, 0.005) },
  wipe: { R: [-0.05, 0.44, 0.19], grip: 'fist', play: shake(6, 0.018) },
  wave: { R: [-0.27, 0.42, 0.16], grip: 'spread', play: (t) => [Math.sin(t * 11) * 0.05, 0, 0] },
  lay: { R: [0.1, -0.16, 0.46], grip: 'hold' },
} as const satisfies Record<string, Gesture>;

const doing: readonly (readonly [from: number, to: number, who: CastId, what: keyof typeof gestures])[] = [
  [6.6, 9.2, 'lad', 'chest'],
  [11, 13.2, 'girl', 'hips'],
  [16, 18.4, 'girl', 'point'],
  [20.2, 21.8, 'pal', 'claws'],
  [21.8, 24.2, 'pal', 'ask'],
  [30.3, 33.2, 'lad', 'ask'],
  [34.4, 35.8, 'girl', 'hips'],
  [36, 37.8, 'girl', 'ask'],
  [38.6, 41.2, 'pal', 'up'],
  [43, 58.8, 'lad', 'read'],
  [58.8, 60.4, 'lad', 'lay'],
  [47.4, 49, 'girl', 'hips'],
  [54.6, 57.6, 'pal', 'fist'],
  [61, 64, 'warlock', 'claws'],
  [65, 67.5, 'girl', 'hips'],
  [68, 70.4, 'warlock', 'fist'],
  [70.6, 72.6, 'warlock', 'ask'],
  [76.4, 98.1, 'girl', 'hold'],
  [77.4, 79.8, 'pal', 'point'],
  [92, 94.4, 'lad', 'chest'],
  [95, 98.2, 'warlock', 'point'],
  [98.1, 100.9, 'lad', 'hold'],
  [98.6, 100.9, 'warlock', 'give'],
  [100.9, 107.6, 'lad', 'tug'],
  [100.9, 107.6, 'warlock', 'tug'],
  [108.6, 112.6, 'pal', 'claws'],
  [113.3, 114.2, 'warlock', 'face'],
  [114.5, 116.6, 'warlock', 'ask'],
  [116.9, 119.3, 'warlock', 'chest'],
  [119.8, 122.6, 'warlock', 'wipe'],
  [120.7, 122.6, 'lad', 'wave'],
  [123.5, 126, 'warlock', 'wave'],
  [131.6, 133.2, 'girl', 'face'],
  [131.8, 133.2, 'pal', 'claws'],
];

function addGestures(pose: Pose, who: CastId, t: number, grips: Record<'L' | 'R', Grip>): void {
  for (const [from, to, id, what] of doing) {
    if (id !== who || t <= from || t >= to) continue;
    const { L, R, grip, play }: Gesture = gestures[what];
    const k = within(t, from, to, Math.min(0.4, (to - from) / 3));
    const [dx, dy, dz] = play?.(t) ?? [0, 0, 0];
    for (const [side, place, sign] of [
      ['L', L, 1],
      ['R', R, -1],
    ] as const) {
      if (!place) continue;
      const rest = pose[`h${side}`] ?? [sign * 0.2, -0.2, 0.06];
      pose[`h${side}`] = V3.lerp(rest, V3.add(place, [dx * -sign, dy, dz]), k);
      pose[`e${side}`] = V3.lerp(pose[`e${side}`] ?? [sign * 0.5, -0.3, -0.8], [sign * 0.75, -0.65, -0.35], k);
      if (k > 0.4) grips[side] = grip!;
    }
  }
}

// ── Faces ──

/** What the film calls a mood, and the face of the kit for it. */
const moods = {
  calm: 'calm',
  sad: 'sad',
  angry: 'angry',
  stern: 'determined',
  happy: 'happy',
  proud: 'smug',
  amazed: 'surprised',
  bored: 'tired',
  crying: 'crying',
  touched: 'touched',
} as const;
type Mood = keyof typeof moods;
const faceFor = (mood: Mood): Expression =>
  mood === 'sad'
    ? { ...faceOf('sad'), tears: 0 }
    : mood === 'touched'
      ? { ...faceOf('shy'), smile: 0.65, tears: 0.4, gaze: [0, 0] }
      : faceOf(moods[mood]);

const feelings: Record<CastId, readonly (readonly [t: number, mood: Mood])[]> = {
  lad: [
    [0, 'sad'],
    [13.6, 'amazed'],
    [16, 'sad'],
    [38.6, 'amazed'],
    [43, 'happy'],
    [49, 'amazed'],
    [51.5, 'sad'],
    [61, 'amazed'],
    [66, 'calm'],
    [81, 'amazed'],
    [92, 'touched'],
    [95, 'amazed'],
    [98, 'proud'],
    [101, 'angry'],
    [113, 'amazed'],
    [116, 'sad'],
    [120.2, 'happy'],
    [127, 'calm'],
    [130.6, 'amazed'],
  ],
  girl: [
    [0, 'stern'],
    [14, 'stern'],
    [34, 'calm'],
    [36, 'proud'],
    [38.6, 'amazed'],
    [43.4, 'calm'],
    [47, 'stern'],
    [61, 'bored'],
    [76, 'happy'],
    [81, 'proud'],
    [87, 'amazed'],
    [90, 'touched'],
    [98, 'amazed'],
    [113, 'sad'],
    [120.5, 'touched'],
    [130.6, 'amazed'],
  ],
  pal: [
    [0, 'happy'],
    [24, 'calm'],
    [38, 'amazed'],
    [43, 'happy'],
    [54, 'sad'],
    [61, 'amazed'],
    [70, 'calm'],
    [77, 'happy'],
    [91, 'amazed'],
    [113, 'sad'],
    [120.8, 'happy'],
    [130.6, 'amazed'],
  ],
  warlock: [
    [60, 'angry'],
    [67.4, 'proud'],
    [76.6, 'calm'],
    [79, 'amazed'],
    [84, 'sad'],
    [94, 'angry'],
    [107, 'angry'],
    [113, 'crying'],
    [121.4, 'touched'],
    [123.4, 'happy'],
    [130.6, 'amazed'],
  ],
  reader: [
    [0, 'bored'],
    [126.6, 'calm'],
    [131.5, 'proud'],
  ],
};

/** A face passes from one mood to the next in a moment. */
function feelingAt(who: CastId, t: number): Expression {
  const list = feelings[who];
  const index = Math.max(
    0,
    list.findLastIndex(([from]) => from <= t),
  );
  const now = faceFor(list[index]![1]);
  if (index === 0) return now;
  // Surprise is over sooner than its cause.
  const since = t - list[index]![0];
  const settled =
    list[index]![1] === 'amazed'
      ? mixFaces(now, { brows: 0.7, lids: -0.3, open: 0.12 }, ease((since - 1.4) / 0.8))
      : now;
  return mixFaces(faceFor(list[index - 1]![1]), settled, ease(since / 0.3));
}

const hurt: Expression = { arcs: -1, open: 0.35, teeth: 1, wide: 0.4, brows: 0.3, worry: 0.8, blush: 1 };

function actingAt(who: CastId, t: number): Acting {
  const spoken = speechAt(t);
  const own = spoken.who === who ? spoken.v : 0;
  const seed = castIds.indexOf(who) * 0.37;
  const blinks = K.frac(t / 3.3 + seed) < 0.035 || K.frac(t / 4.9 + seed * 2) < 0.03;
  const feeling = Math.abs(feltBy(who, t)) > 0.08 ? hurt : feelingAt(who, t);
  const isTalking = speech.some((line) => line.who === who && t > line.at - 0.1 && t < line.end + 0.1);
  return {
    mood: { ...feeling, brows: (feeling.brows ?? 0) + own * 0.35 },
    ...(isTalking && { open: clamp(own * 0.95), wide: mouthOf(speech, who, t).wide, teeth: 0, tongue: 0 }),
    blink: blinks ? 1 : 0,
  };
}

// ── Heads ──

type Target = CastId | 'speaker' | 'sky' | 'window' | 'owl' | 'page' | 'floor' | 'camera' | 'door' | 'front';
const looking: Record<CastId, readonly (readonly [t: number, at: Target])[]> = {
  lad: [
    [0, 'floor'],
    [6, 'window'],
    [10.9, 'girl'],
    [19.8, 'pal'],
    [29.6, 'floor'],
    [33.8, 'girl'],
    [38.6, 'owl'],
    [43, 'page'],
    [53, 'floor'],
    [54.6, 'pal'],
    [58.4, 'page'],
    [60.4, 'door'],
    [62, 'warlock'],
    [76.6, 'girl'],
    [93, 'warlock'],
    [98.4, 'page'],
    [100.8, 'warlock'],
    [127, 'reader'],
    [131.6, 'speaker'],
    [133, 'camera'],
  ],
  girl: [
    [0, 'lad'],
    [19.8, 'pal'],
    [24.8, 'lad'],
    [38.6, 'owl'],
    [43, 'lad'],
    [60.6, 'warlock'],
    [77, 'page'],
    [91.6, 'lad'],
    [94.8, 'warlock'],
    [98, 'lad'],
    [113, 'warlock'],
    [127, 'reader'],
    [133, 'camera'],
  ],
  pal: [
    [0, 'lad'],
    [34, 'girl'],
    [38.4, 'owl'],
    [43, 'lad'],
    [60.8, 'warlock'],
    [76.8, 'girl'],
    [92, 'lad'],
    [95, 'warlock'],
    [127, 'reader'],
    [133, 'camera'],
  ],
  warlock: [
    [0, 'lad'],
    [64.8, 'girl'],
    [68, 'lad'],
    [76.8, 'girl'],
    [91.8, 'lad'],
    [94.8, 'girl'],
    [98, 'lad'],
    [113, 'floor'],
    [114.1, 'sky'],
    [118.6, 'floor'],
    [120.6, 'lad'],
    [127, 'reader'],
    [133, 'camera'],
  ],
  reader: [
    [0, 'page'],
    [126.9, 'front'],
  ],
};

const places: Record<'sky' | 'window' | 'floor' | 'camera' | 'door' | 'front', V> = {
  sky: [-1.15, 1.2, 0.6],
  window: [-4.6, 1.75, -1.2],
  floor: [-1.4, 0.2, -2.2],
  camera: [-1.3, 1.4, 2.5],
  front: [-1.2, 0.9, -3.2],
  door: [3.4, 1.5, -3.1],
};

function targetOf(who: CastId, at: Target, t: number, cast: Present): V | undefined {
  if (at === 'owl') return owlPath(t);
  if (at === 'page') {
    const { wristL, wristR } = cast[who]!.m!.pts;
    return V3.add(V3.lerp(wristL, wristR, 0.5), [0, 0.02, 0]);
  }
  if (at in places) return places[at as keyof typeof places];
  const id = at === 'speaker' ? speechAt(t).who : at;
  return cast[id as CastId]?.m?.pts.head;
}

/** Turns a head towards what interests it; a quarter of a second lies between two interests. */
function headAngles(who: CastId, t: number, cast: Present): V {
  const sum: V = [0, 0, 0];
  const looks = [0, 0.08, 0.16, 0.24, 0.32];
  for (const late of looks) {
    const at = looking[who].findLast(([from]) => from <= t - late)?.[1] ?? looking[who][0]![1];
    const target = targetOf(who, at, t, cast);
    if (!target) continue;
    const [pitch, yaw] = lookAngles(cast[who]!.m!, target);
    sum[0] += pitch / looks.length;
    sum[1] += yaw / looks.length;
  }
  return sum;
}

// ── Everybody ──

/** Who slaps whom, and when the hand arrives; in the end both at once. */
const slaps: readonly (readonly [t: number, by: CastId])[] = [
  [108.5, 'warlock'],
  [109.9, 'lad'],
  [111.5, 'lad'],
  [111.5, 'warlock'],
];
const opponents = { lad: 'warlock', warlock: 'lad' } as const;

/** How much of a blow somebody still feels: a jerk that swings out. */
function feltBy(who: CastId, t: number): number {
  const last = slaps.findLast(([at, by]) => by !== who && at < t);
  if (!last || !(who in opponents)) return 0;
  const since = t - last[0];
  return since > 1.6 ? 0 : Math.exp(-since * 2.7) * Math.cos(since * 9) * Math.min(1, since * 16);
}

/** How the two of them pull at each other, and what comes of it. */
function fight(pose: Pose, who: CastId, t: number, grips: Record<'L' | 'R', Grip>): void {
  const sign = who === 'lad' ? 1 : -1;
  if (t > 100.9 && t < 107.6) {
    const { place, tilt } = tugged(t);
    const pull = place[0] + 1.405;
    pose.p = V3.add(pose.p!, [pull * 0.9 - sign * 0.03, -0.05, 0]);
    pose.up = V3.norm([-sign * 0.2 + pull, 1, 0]);
    for (const side of ['L', 'R'] as const) {
      // Both look along x, so that a left hand is at −z for one and at +z for the other.
      const deep = (side === 'L' ? -1 : 1) * sign;
      pose[`h${side}w`] = V3.add(place, [-sign * 0.155, -0.02 + deep * 0.05 * tilt, deep * 0.1]);
      pose[`e${side}`] = [side === 'L' ? 0.9 : -0.9, -0.5, -0.2];
      grips[side] = 'hold';
    }
    return;
  }
  if (t < 107.6 || t >= 113.4) return;
  const felt = feltBy(who, t);
  pose.p = V3.add(pose.p!, [-sign * 0.11 * Math.abs(felt), -0.04, 0]);
  pose.up = V3.norm([-sign * 0.28 * Math.abs(felt), 1, 0.12 * felt]);
  pose.hL = [0.2, 0.18, 0.24];
  pose.hR = [-0.2, 0.18, 0.24];
  grips.L = 'fist';
  grips.R = 'fist';
  for (const [at, by] of slaps) {
    if (by !== who || t < at - 0.6 || t > at + 0.6) continue;
    const back = ease((t - at + 0.6) / 0.36);
    const hit = ease((t - at + 0.12) / 0.12);
    const home = ease((t - at - 0.14) / 0.4);
    const ready: V = [-0.2, 0.18, 0.24];
    const drawn = V3.lerp(ready, [-0.4, 0.34, -0.1], back);
    pose.hR = V3.lerp(V3.lerp(drawn, [0.1, 0.36, 0.5], hit), ready, home);
    pose.eR = [-0.9, 0.1, -0.3];
    grips.R = 'open';
    const turn = -0.45 * back + 0.95 * hit - 0.5 * home;
    pose.sp = [0.1 * hit * (1 - home), turn, 0];
    pose.p = V3.add(pose.p!, [sign * 0.34 * hit * (1 - home), 0, 0]);
  }
}

function bodyAt(who: CastId, t: number): Pose {
  const place: Place = placeAt(paths[who], t);
  if (who === 'reader') {
    const pose = onChair(place);
    pose.hL = [0.1, 0.13, 0.33];
    pose.hR = [-0.13, 0.05 + Math.max(0, Math.sin(t * 1.3)) * 0.01, 0.3];
    return pose;
  }
  if (who === 'pal' && t < 20.9) {
    // He comes up from under the desk.
    const up = ease((t - 19.9) / 0.9);
    return upright(place, 0.45 * (1 - up));
  }
  // One sits down in the cut, the other beside him; when they run, both get up first.
  const down = { warlock: t >= 113.4 ? 1 : 0, lad: ease((t - 118.9) / 0.9) }[who as string] ?? 0;
  if (down > 0) return blendPoses(upright(place), onFloor(place), down * (1 - ease((t - 132.9) / 0.55)));
  return upright(place);
}

export interface Actor extends Acting {
  grips: Record<'L' | 'R', Grip>;
  held?: Held;
}
export type Performance = Present & { acts: Partial<Record<CastId, Actor>> };

const isThere: Partial<Record<CastId, (t: number) => boolean>> = {
  girl: (t) => t >= 8,
  pal: (t) => t >= 19.6,
  warlock: (t) => t >= 60.2,
};

/** Everybody on the scene at a time: bones, faces, and what they hold. */
export function castAt(t: number): Performance {
  const cast: Performance = { acts: {} };
  const poses: Partial<Record<CastId, Pose>> = {};
  for (const who of castIds) {
    if (isThere[who] && !isThere[who](t)) {
      cast[who] = { hidden: true };
      continue;
    }
    const pose = bodyAt(who, t);
    const grips: Record<'L' | 'R', Grip> = who === 'reader' ? { L: 'hold', R: 'pinch' } : { L: 'relax', R: 'relax' };
    addGestures(pose, who, t, grips);
    if (who === 'lad' || who === 'warlock') fight(pose, who, t, grips);
    const drift = K.wobble(t * 0.7, 0.02, castIds.indexOf(who) * 3 + 1);
    pose.sp = V3.add(pose.sp ?? [0, 0, 0], [drift[0], drift[1], drift[2]]);
    poses[who] = pose;
    cast[who] = { m: solve(pose, pupil) };
    cast.acts[who] = { ...actingAt(who, t), grips };
  }
  for (const who of castIds) {
    const pose = poses[who];
    if (!pose) continue;
    const [pitch, yaw] = headAngles(who, t, cast);
    const { who: speaker, v } = speechAt(t);
    const nod = speaker === who ? v * 0.06 : 0;
    const sob = who === 'warlock' ? within(t, 113.3, 120, 0.4) * (0.04 + 0.05 * Math.sin(t * 9)) : 0;
    const lean = K.wobble(t * 0.6, 0.07, castIds.indexOf(who) + 11)[2];
    const felt = feltBy(who, t);
    pose.nk = [pitch + nod + sob - 0.15 * felt, yaw + 0.75 * felt, lean + 0.3 * felt];
    const act = cast.acts[who]!;
    cast[who]!.m = solve(pose, pupil);
    act.gaze = [clamp(yaw * 0.25, -0.35, 0.35), clamp(-pitch * 0.5, -0.3, 0.2)];
    const held = heldAt(who, t);
    if (held) act.held = held;
  }
  return cast;
}

function heldAt(who: CastId, t: number): Held | undefined {
  if (who === 'reader') return { hand: 'L', item: 'book', off: [-0.09, -0.02, 0.05], rot: [-0.5, Math.PI, 0] };
  if (who === 'lad' && t >= 43.05 && t < 60.2)
    return { hand: t < 58.9 ? 'both' : 'R', item: 'letter', off: [0, 0.05, 0.015], rot: [-0.35, Math.PI, 0] };
  if (who === 'girl' && t >= 76.6 && t < 98.1) {
    const item = t < 80.7 ? 'diary' : 'diaryOpen';
    return { hand: 'both', item, off: [0, 0.06, 0.02], rot: [-0.4, item === 'diary' ? 0 : Math.PI, 0] };
  }
  if (who === 'lad' && t >= 98.1 && t < 101)
    return { hand: 'both', item: 'diaryOpen', off: [0, 0.06, 0.02], rot: [-0.4, Math.PI, 0] };
  return undefined;
}
