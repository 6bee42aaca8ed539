import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { ease, lerp } from '../frame.ts';
import type { Grip } from '../hands.ts';
import type { Dimensions, Pose } from '../rig.ts';
import { hash } from '../tracks.ts';
import type { HandTalk } from './speech-gestures.ts';

/** How hands are closed, and which of them have something to do, so that they do not talk. */
export type Hands = Record<'L' | 'R', Grip> & { busy?: 'L' | 'R' | 'LR' };

/** Where a hand goes, seen from the shoulder: to the outer side, up and forward, in lengths of the arm. */
interface HandPlace {
  at: V;
  grip: Grip;
  /** Turns of the wrist of a right hand. */
  wrist?: V;
  /** Where the elbow points: out, up, forward. */
  elbow?: V;
}
export interface Gesture {
  one: HandPlace;
  /** The other hand; without one it waits before the body. */
  other?: HandPlace;
  /** Where a stressed syllable pushes the hand. */
  beat?: V;
  /** How hands play around their places. */
  play?: (t: number) => V;
}

const palmUp: V = [-0.25, -1.15, 0.55];
const palmOut: V = [0, -0.2, 0];
const both = (place: HandPlace): Pick<Gesture, 'one' | 'other'> => ({ one: place, other: place });

/** Places are far enough from the body to be read from the last row. */
export const gestures = {
  rest: both({ at: [0.1, -0.93, 0.1], grip: 'relax' }),
  /** What hands do between two gestures of somebody who talks. */
  ready: both({ at: [0, -0.68, 0.38], grip: 'relax', wrist: [0, -0.3, 0.1] }),
  offer: { one: { at: [0.16, -0.42, 0.6], grip: 'open', wrist: palmUp }, beat: [0.03, -0.1, 0.07] },
  both: { ...both({ at: [0.18, -0.4, 0.58], grip: 'open', wrist: palmUp }), beat: [0.05, -0.1, 0.06] },
  ask: { ...both({ at: [0.42, -0.34, 0.5], grip: 'spread', wrist: palmUp }), beat: [0.05, 0.07, 0.02] },
  shrug: {
    ...both({ at: [0.46, -0.3, 0.36], grip: 'spread', wrist: palmUp, elbow: [0.5, -0.7, -0.3] }),
    beat: [0.03, 0.09, 0],
  },
  chop: { one: { at: [-0.08, -0.3, 0.62], grip: 'open' }, beat: [0, -0.2, 0.03] },
  weigh: {
    ...both({ at: [0.24, -0.38, 0.54], grip: 'open', wrist: palmUp }),
    beat: [0, -0.06, 0],
    play: (t) => [0, Math.sin(t * 4.5) * 0.07, 0],
  },
  self: { one: { at: [-0.34, -0.28, 0.34], grip: 'open', wrist: [0, 0.7, 0] }, beat: [0, 0, -0.05] },
  heart: { ...both({ at: [-0.34, -0.24, 0.35], grip: 'open', wrist: [0, 0.7, 0] }), beat: [0, 0.02, -0.04] },
  round: { one: { at: [0.4, -0.3, 0.6], grip: 'open', wrist: palmUp }, play: (t) => [Math.sin(t * 3.4) * 0.14, 0, 0] },
  you: { one: { at: [-0.04, -0.1, 0.86], grip: 'point' }, beat: [0, -0.05, 0.08] },
  there: { one: { at: [0.74, 0.06, 0.5], grip: 'point' }, beat: [0.08, 0.02, 0.03] },
  up: { one: { at: [0.16, 0.8, 0.34], grip: 'point', wrist: palmOut }, beat: [0, 0.08, 0.02] },
  one: { one: { at: [0.06, 0.06, 0.56], grip: 'point', wrist: palmOut }, beat: [0, -0.08, 0.06] },
  wide: { ...both({ at: [0.72, -0.08, 0.42], grip: 'spread', wrist: [0, -0.8, 0] }), beat: [0.08, 0.03, 0] },
  pinch: { one: { at: [0.02, -0.06, 0.56], grip: 'pinch' }, beat: [0, -0.07, 0.02] },
  stop: {
    ...both({ at: [0.04, -0.04, 0.66], grip: 'spread', wrist: palmOut }),
    beat: [0.05, 0, 0.07],
    play: (t) => [Math.sin(t * 8) * 0.04, 0, 0],
  },
  think: {
    one: { at: [-0.1, 0.3, 0.28], grip: 'point', wrist: [0, 0.5, 0], elbow: [0.6, -0.5, 0.3] },
    beat: [0.02, 0.02, 0],
  },
  chin: { one: { at: [-0.26, 0.12, 0.34], grip: 'relax', elbow: [0.3, -0.9, 0.2] } },
  fist: { one: { at: [0.12, 0.04, 0.5], grip: 'fist' }, beat: [0, -0.16, 0.08] },
  victory: { ...both({ at: [0.34, 0.84, 0.12], grip: 'fist', elbow: [1, 0, 0] }), beat: [0, 0.08, 0] },
  wave: {
    one: { at: [0.34, 0.42, 0.32], grip: 'spread', wrist: palmOut, elbow: [0.8, -0.6, 0] },
    play: (t) => [Math.sin(t * 11) * 0.13, -Math.abs(Math.sin(t * 11)) * 0.02, 0],
  },
  hips: both({ at: [0.22, -0.72, 0.06], grip: 'fist', wrist: [0, 0.6, 0], elbow: [1, 0, -0.25] }),
  cross: {
    one: { at: [-0.52, -0.42, 0.34], grip: 'open', elbow: [0.7, -0.6, 0.2] },
    other: { at: [-0.46, -0.5, 0.3], grip: 'relax', elbow: [0.7, -0.6, 0.2] },
  },
  face: both({ at: [-0.27, 0.34, 0.27], grip: 'open', elbow: [0.7, -0.6, 0.3] }),
  clap: {
    ...both({ at: [-0.26, -0.16, 0.55], grip: 'open' }),
    play: (t) => [Math.max(0, Math.sin(t * 24)) * 0.12, 0, 0],
  },
  pray: both({ at: [-0.3, -0.1, 0.42], grip: 'open', elbow: [0.8, -0.5, 0] }),
  phone: { one: { at: [-0.06, 0.28, 0.13], grip: 'hold', elbow: [0.7, -0.7, 0.2] } },
  thumb: { one: { at: [0.08, -0.02, 0.62], grip: 'thumb' }, beat: [0, 0.06, 0.05] },
} as const satisfies Record<string, Gesture>;
export type GestureName = keyof typeof gestures;

/** Hands between two poses: places seen from the chest, and turns of the wrists. */
interface Reached {
  hand: V;
  elbow: V;
  wrist: V;
  grip: Grip;
}
const sides = [
  ['L', 1],
  ['R', -1],
] as const;
const hanging: HandPlace = { at: [0.1, -0.93, 0.1], grip: 'relax' };

function placeOf(
  { at, grip, wrist = [0, 0, 0], elbow = [0.45, -0.75, -0.35] }: HandPlace,
  sign: 1 | -1,
  d: Dimensions,
) {
  const arm = d.upper + d.fore;
  const shoulder = d.shY ?? d.neckY * 0.74;
  // Hands before a stout body are further out, and so are its elbows.
  const stout = Math.max(0, (d.depth ?? 0.1) + (d.belly ?? 0) - 0.1);
  const before = clamp(at[2] / 0.3) * clamp(1.2 - Math.abs(at[0] + 0.2)) * clamp((0.2 - at[1]) / 0.3);
  return {
    hand: [sign * (d.shX + at[0] * arm), shoulder + at[1] * arm, at[2] * arm + stout * before] as V,
    elbow: [sign * (elbow[0] + 5 * stout * before), elbow[1], elbow[2]] as V,
    // Written for a right hand; the left one is its picture in a mirror.
    wrist: [wrist[0], wrist[1] * -sign, wrist[2] * -sign] as V,
    grip,
  } satisfies Reached;
}

/** What both hands do in a gesture at a time. `lead` is the hand that does the telling part. */
export function handsOf(name: GestureName, t: number, d: Dimensions, lead: 'L' | 'R' = 'R', accent = 0) {
  const { one, other, beat, play }: Gesture = gestures[name];
  const [dx, dy, dz] = play?.(t) ?? [0, 0, 0];
  const [bx, by, bz] = V3.mul(beat ?? [0, -0.05, 0.02], accent);
  const reached = {} as Record<'L' | 'R', Reached>;
  for (const [side, sign] of sides) {
    const isLead = side === lead;
    const place: HandPlace = isLead ? one : (other ?? gestures.ready.one);
    const moves = isLead || other ? 1 : 0.3;
    const mirrored = isLead ? 1 : name === 'weigh' ? -1 : 1;
    const at: V = [
      place.at[0] + (dx + bx) * moves,
      place.at[1] + (dy * mirrored + by) * moves,
      place.at[2] + (dz + bz) * moves,
    ];
    reached[side] = placeOf({ ...place, at }, sign, d);
  }
  return reached;
}

const mixReached = (a: Reached, b: Reached, k: number, grips = clamp(k)): Reached => ({
  hand: V3.lerp(a.hand, b.hand, k),
  elbow: V3.lerp(a.elbow, b.elbow, clamp(k)),
  wrist: V3.lerp(a.wrist, b.wrist, clamp(k)),
  grip: grips > 0.45 ? b.grip : a.grip,
});

/** Puts a share of a gesture on a pose; hands that hold something are left alone. */
export function gesture(
  pose: Pose,
  hands: Hands,
  name: GestureName,
  k: number,
  t: number,
  d: Dimensions,
  lead: 'L' | 'R' = 'R',
): void {
  if (k === 0) return;
  lay(pose, hands, handsOf(name, t, d, lead), k, d);
}

function lay(pose: Pose, hands: Hands, reached: Record<'L' | 'R', Reached>, k: number, d: Dimensions): void {
  for (const [side, sign] of sides) {
    if (pose[`h${side}w`] || hands.busy?.includes(side)) continue;
    const idle = placeOf(hanging, sign, d);
    const now: Reached = {
      hand: (pose[`h${side}`] ?? idle.hand) as V,
      elbow: (pose[`e${side}`] ?? idle.elbow) as V,
      wrist: (pose[`w${side}`] ?? [0, 0, 0]) as V,
      grip: hands[side],
    };
    const next = mixReached(now, reached[side], k);
    pose[`h${side}`] = next.hand;
    pose[`e${side}`] = next.elbow;
    pose[`w${side}`] = next.wrist;
    hands[side] = next.grip;
  }
}

/** The push that stressed syllables give: a little back before, down on the syllable, and home. */
export function accentAt(accents: readonly number[], t: number): number {
  const next = accents.findIndex((at) => at > t);
  const [last, coming] = [accents[next < 0 ? accents.length - 1 : next - 1], accents[next]];
  const after = last === undefined ? 0 : Math.exp(-(t - last) * 7) * (1 - Math.exp(-(t - last) * 60));
  const before = coming === undefined ? 0 : Math.max(0, 1 - (coming - t) / 0.16);
  return after * 1.2 - 0.45 * Math.sin(Math.PI * before) + (before > 0.5 ? (before - 0.5) * 0.6 : 0);
}

const comes = 0.42;

/**
 * Hands of somebody who talks: the stroke of each gesture falls on the word that it belongs to, and between two of them
 * the hands wait before the body. `liveliness` 1 is a southerner, 0.4 a clerk.
 */
export function talkWithHands(
  pose: Pose,
  hands: Hands,
  talk: HandTalk,
  t: number,
  d: Dimensions,
  seed = 1,
  liveliness = 1,
): void {
  const { gestures: list, accents } = talk;
  const next = list.findIndex(({ at }) => at - comes > t);
  const at = next < 0 ? list.length - 1 : next - 1;
  const now = list[at];
  const coming = list[at + 1];
  const accent = accentAt(accents, t) * lerp(0.6, 1.2, liveliness);
  if (!now) return;
  const leadOf = (index: number) => (hash(index, seed) < 0.25 ? 'L' : 'R');
  // A gesture lasts until its phrase ends, then the hands wait; they sink only when nothing more comes.
  const rests = coming && coming.at - comes - now.until < 1.1;
  const from = rests || !coming ? Math.max(now.until, now.at + 0.5) : now.until;
  const before = list[at - 1];
  const wasUp = before && now.at - comes - before.until < 1.1;
  const wait = (name: GestureName) => handsOf(name, t, d, 'R', accent * 0.4);
  const start = wasUp
    ? now.at - comes < before.until + 0.3
      ? handsOf(before.name, t, d, leadOf(at - 1))
      : wait('ready')
    : wait('rest');
  const shown = handsOf(now.name, t, d, leadOf(at), accent);
  const end = wait(rests ? 'ready' : 'rest');
  const rise = overshoot((t - now.at + comes) / comes);
  const sink = ease((t - from) / (rests ? 0.4 : 0.7));
  const reached = {} as Record<'L' | 'R', Reached>;
  for (const [side] of sides) reached[side] = mixReached(mixReached(start[side], shown[side], rise), end[side], sink);
  const began = wasUp ? 1 : ease((t - now.at + comes) / 0.2);
  const ends = rests ? 1 : 1 - ease((t - from - 0.45) / 0.5);
  lay(pose, hands, reached, Math.min(began, ends) * lerp(0.75, 1, liveliness), d);
}

/** Arrives a little too far and comes back. */
function overshoot(k: number): number {
  if (k <= 0) return 0;
  if (k < 1) return ease(k) * 1.06;
  return 1 + 0.06 * Math.exp(-(k - 1) * 4) * Math.cos((k - 1) * 5);
}
