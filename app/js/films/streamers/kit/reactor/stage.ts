import { ease } from '#kits/films/frame.ts';
import { mouthOf, type Spoken } from '#kits/films/speech.ts';
import { curve } from '#kits/films/tracks.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { ChatEntry } from './chat.ts';
import { type Brows, type Eyes, faceKey, type Mouth } from './face.ts';
import { lens } from './webcam.ts';

/** From a time on until another one, which does not belong to it. */
export type Span = readonly [start: number, end: number];

export interface FaceRecord {
  eyes: string;
  brows: string;
  mouth: string;
  gaze: number;
  spread: number;
  /** The loudness that moved the mouth. */
  voice: number;
}
export interface HandShown {
  side: 'L' | 'R';
  /** Seen from the head, in metres. */
  at: V;
  turn: V;
}
export interface MugShown {
  at: V;
  /** Towards his mouth, in radians. */
  tilt: number;
}
export interface ReactorPose {
  p: V;
  yaw: number;
  pitch: number;
  roll: number;
  lean: number;
  face: string;
  hand: readonly HandShown[];
  mug?: MugShown;
}
export interface Stage {
  t: number;
  pose: ReactorPose;
  face: FaceRecord;
  /** The newest row of the chat, and how far it has come in. */
  chat: { row: number; k: number };
  grade: readonly number[];
  size: number;
}

/** What a reaction says of its faces. Lists of times stand in order. */
export interface FaceTables {
  BLINKS: readonly number[];
  EYES: readonly (readonly [t: number, eyes: Eyes])[];
  BROWS: readonly (readonly [t: number, brows: Brows])[];
  ROUND_SPANS: readonly Span[];
  TEETH_SPANS: readonly Span[];
  SMIRK_SPANS: readonly Span[];
  POUT_SPANS?: readonly Span[];
  /** Outside of them the mouth hardly follows the voice. */
  SPEECH_SPANS?: readonly Span[];
}
export interface FaceRules {
  /** A softer voice leaves the mouth shut. */
  shutBelow: number;
  /** A voice as soft as that does not round the lips. */
  roundAbove: number;
  /** Turns of the head from which on the eyes go the other way, to stay on the screen. */
  gazeLeft: number;
  gazeRight: number;
}

export const inSpan = (spans: readonly Span[] | undefined, t: number): boolean =>
  !!spans?.some(([start, end]) => t >= start && t < end);
const valueAt = <T>(keys: readonly (readonly [number, T])[], t: number): T =>
  (keys.findLast(([from]) => from <= t) ?? keys[0]!)[1];

/** What the face does: each step may override the one before. */
export function faceRules(
  voiceAt: (t: number) => number,
  tables: FaceTables,
  { shutBelow, roundAbove, gazeLeft, gazeRight }: FaceRules,
): (t: number, yaw: number) => FaceRecord {
  const { BLINKS, EYES, BROWS, ROUND_SPANS, TEETH_SPANS, SMIRK_SPANS, POUT_SPANS, SPEECH_SPANS } = tables;
  return (t, yaw) => {
    const voice = voiceAt(t) * (SPEECH_SPANS && !inSpan(SPEECH_SPANS, t) ? 0.16 : 1);
    const isBlinking = BLINKS.some((at) => t > at && t < at + 0.12);
    const isBare = inSpan(TEETH_SPANS, t);
    let mouth: Mouth = voice < shutBelow ? 'shut' : voice < 0.28 ? 'a1' : voice < 0.5 ? 'a2' : 'a3';
    if (inSpan(ROUND_SPANS, t) && voice > roundAbove) mouth = 'round';
    if (isBare) mouth = 'teeth';
    if (mouth === 'shut' && inSpan(POUT_SPANS, t)) mouth = 'pout';
    if (mouth === 'shut' && inSpan(SMIRK_SPANS, t)) mouth = 'smirk';
    return {
      eyes: isBlinking ? 'shut' : valueAt(EYES, t),
      brows: valueAt(BROWS, t),
      mouth,
      gaze: yaw > gazeLeft ? -1 : yaw < gazeRight ? 1 : 0,
      spread: isBare && voice > 0.42 ? 1 : 0,
      voice,
    };
  };
}

// ── Out of the lines ──

export const who = 'fedor';

/** How loud he is, 0 to 1. */
export const voiceOf =
  (speech: readonly Spoken[]) =>
  (t: number): number => {
    const line = speech.findLast(({ at }) => at - 0.1 <= t);
    return mouthOf(speech, who, t).open * (line?.way === 'whisper' ? 0.6 : 1);
  };

/** The times of some vowels: lips are rounded for `оу`, and show teeth for a long `и`. */
export const vowelSpans = (speech: readonly Spoken[], vowels: string, onlyStressed = false): Span[] =>
  speech.flatMap(({ notes }) =>
    notes
      .filter(({ vowel, isStressed }) => vowels.includes(vowel || '-') && (isStressed || !onlyStressed))
      .map(({ at, length }) => [at - 0.03, at + length] as const),
  );

// ── Shapes in time ──

/** Rises within `ra` seconds from `a` on, stays, and falls within `rb` seconds from `b` on. */
export const W = (t: number, a: number, ra: number, b: number, rb: number): number =>
  ease((t - a) / ra) * (1 - ease((t - b) / rb));

// ── Hands ──

type HandPlace = Pick<HandShown, 'at' | 'turn'>;
/** Written for his left hand, which is at +x. */
const places = {
  /** Both hands on the cheeks. */
  cheek: { at: [0.13, -0.085, 0.08], turn: [-0.2, Math.PI - 0.7, 0.1] },
  /** The palm against the screen. */
  stop: { at: [0.2, -0.06, 0.16], turn: [-0.2, 0.1, 0.1] },
  /** Beside the mouth, as if that carried further. */
  call: { at: [0.1, -0.1, 0.13], turn: [-0.1, 1.9, 0.25] },
  /** On the ear cup. */
  phones: { at: [0.19, -0.02, 0], turn: [0, -1.6, 0] },
  head: { at: [0.11, 0.1, 0.06], turn: [0.35, Math.PI, -0.55] },
  mouth: { at: [0.015, -0.09, 0.16], turn: [0, Math.PI, -1.2] },
  heart: { at: [0.05, -0.3, 0.16], turn: [-0.1, Math.PI, -1.25] },
  ask: { at: [0.195, -0.13, 0.1], turn: [-0.5, 0.2, -0.5] },
  wave: { at: [0.24, -0.02, 0.12], turn: [-0.1, 0, 0] },
  /** A tear away. */
  wipe: { at: [0.065, -0.015, 0.15], turn: [0, Math.PI, -0.9] },
} as const satisfies Record<string, HandPlace>;
export type HandDoing = keyof typeof places;

/** From when to when which hand does what. */
export type HandRow = readonly [from: number, to: number, side: 'L' | 'R' | 'LR', what: HandDoing];
const away: V = [0.24, -0.52, 0.2];

export function handsAt(rows: readonly HandRow[], t: number): HandShown[] {
  return rows.flatMap(([from, to, sides, what]) => {
    if (t <= from || t >= to) return [];
    const { at, turn }: HandPlace = places[what];
    const soft = Math.min(0.3, (to - from) / 3);
    const k = Math.min(ease((t - from) / soft), ease((to - t) / soft));
    const shake =
      what === 'wave' ? Math.sin(t * 13) * 0.35 : what === 'ask' || what === 'stop' ? Math.sin(t * 9) * 0.05 : 0;
    return [...sides].map((side) => {
      const sign = side === 'L' ? 1 : -1;
      const place = V3.lerp(away, at, k);
      return {
        side: side as 'L' | 'R',
        at: [place[0] * sign, place[1] + Math.sin(t * 3.1 + sign) * 0.003, place[2]],
        turn: [turn[0], turn[1] * sign, (turn[2] + shake) * sign],
      } satisfies HandShown;
    });
  });
}

/** He takes the mug up to his mouth and down again; `drinks` lies between. */
export function mugAt(t: number, from: number, to: number, tilt = 0.75): MugShown | undefined {
  if (t <= from || t >= to) return undefined;
  const k = Math.min(ease((t - from) / 0.55), ease((to - t) / 0.45));
  const tips = Math.min(ease((t - from - 0.5) / 0.3), ease((to - 0.4 - t) / 0.3));
  return { at: V3.lerp([0.12, -0.5, 0.24], [0.012, -0.125, 0.185], k), tilt: tilt * tips };
}

// ── The stage ──

export interface Reaction extends FaceTables {
  DURATION: number;
  speech: readonly Spoken[];
  /** Time; where the head is in the picture, from its upper left corner; its height there; yaw, pitch and roll. */
  HEAD: readonly (readonly [t: number, x: number, y: number, size: number, yaw: number, pitch: number, roll: number])[];
  /** Each message with its time; those before 0 stand there already. */
  CHAT: readonly (readonly [t: number, ...ChatEntry])[];
  HANDS?: readonly HandRow[];
  rules: FaceRules;
  /** How bright the screen is that he looks at, 0 to 1. */
  glow(t: number): number;
  grade?(t: number): readonly number[];
  jolt?(t: number): number;
  mug?(t: number): MugShown | undefined;
}

export interface ReactionScript {
  reaction: Reaction;
  VOICE(t: number): number;
  faceAt(t: number, yaw: number): FaceRecord;
  stage(t: number): Stage;
}

/** The functions of a reaction's script, all of them of the time alone. */
export function script(reaction: Reaction): ReactionScript {
  const { DURATION, HEAD, CHAT, HANDS = [], rules, grade, jolt, mug } = reaction;
  const VOICE = voiceOf(reaction.speech);
  const faceAt = faceRules(VOICE, reaction, rules);
  const headAt = curve(HEAD, 0.6);
  const stage = (t: number): Stage => {
    const tt = clamp(t, 0, DURATION);
    const [k0, k1, k2, k3, k4, k5] = headAt(tt) as [number, number, number, number, number, number];
    const place = lens(k0, k1, k2);
    const yaw = k3 + Math.sin(2.8 * tt) * 0.011;
    const face = faceAt(tt, yaw);
    const { eyes, brows, mouth, gaze, spread, voice } = face;
    const held = mug?.(tt);
    const row = CHAT.findLastIndex(([at]) => at <= tt);
    return {
      t: tt,
      pose: {
        p: V3.add(place, [Math.sin(1.9 * tt) * 0.004 + (jolt?.(tt) ?? 0), Math.sin(2.5 * tt + 1) * 0.003, 0]),
        yaw,
        pitch: k4 + 0.03 * voice,
        roll: k5,
        lean: clamp((k2 - 0.35) / 0.7),
        face: faceKey(eyes, brows, mouth, gaze, spread),
        hand: handsAt(HANDS, tt),
        ...(held && { mug: held }),
      },
      face,
      chat: { row, k: ease((tt - Math.max(-1, CHAT[Math.max(0, row)]![0])) / 0.16) },
      grade: grade?.(tt) ?? [1, 1, 1, 0],
      size: k2,
    };
  };
  return { reaction, VOICE, faceAt, stage };
}
