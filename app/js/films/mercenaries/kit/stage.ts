// What timelines are written with: progress, tracks of keys, cameras, hands on things, heroes in their poses.
import { ease } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { jawOf } from '#kits/films/song.ts';
import { mouthOf, type Spoken } from '#kits/films/speech.ts';
import { changes, type Key, type MixRules, mix, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Hand, HeroFace, HeroModule, HeroState, PlacedHands, Point, PoseRecord, Side } from './types.ts';

export { clamp, ease };

/** Progress from 0 at `t0` to 1 at `t1`. */
export const seg = span;

/** Lists and numbers: each change begins at its key. */
export const steps = changes;
/** The same for records; what one of them lacks counts as `rest`, or 0. */
export const track = <T extends object>(keys: readonly Key<T>[], seconds = 0.25, rest: object = {}) =>
  changes(keys, seconds, { rest });
export const lerpObj = <T extends object>(a: T, b: T, k: number, rest: MixRules['rest'] = {}): T =>
  mix(a, b, k, { rest });

export type Shot = Camera & { eye: V; at: V; fov: number };
export const cam = (eye: Point, at: Point, fov: number, roll = 0): Shot => ({
  eye: [...eye] as V,
  at: [...at] as V,
  fov,
  ...(roll && { roll }),
});
export const headPos = ({ m }: Pick<HeroState, 'm'>): V => m.pts.head;
/** How a hand that holds a camera sways. */
export const shake = (t: number, amount: number, seed = 3): V => K.wobble(t * 2.4, amount, seed);

// ── Faces ──

/** Eyes as they are when nobody does anything with them. */
export const restFace = { lidU: 0.55, lidL: 0.35 } as const satisfies HeroFace;

export interface TalkOptions {
  /** How much of the voice the jaw takes. */
  gain?: number;
  share?: number;
  round?: number;
  wide?: number;
}
/** Lets a face say what somebody has to say: `talking(feelings(t), speech, 'hulmar', t)`. */
export function talking(
  face: HeroFace,
  lines: readonly Spoken[],
  who: string,
  t: number,
  { gain = 0.95, share = 0.75, round = 0.8, wide = 0.35 }: TalkOptions = {},
): HeroFace {
  const voice = mouthOf(lines, who, t);
  if (voice.open <= 0) return face;
  const open = Math.min(1, voice.open * 1.6); // Lips part before the jaw goes down.
  const broad = face.wide ?? 0;
  return {
    ...face,
    jaw: jawOf(face.jaw ?? 0, voice.open, { gain, share }),
    round: clamp((face.round ?? 0) + round * Math.max(0, -voice.wide) * open * (1 - broad)),
    wide: clamp(broad + wide * Math.max(0, voice.wide) * open, 0, 1.2),
    press: (face.press ?? 0) * (1 - 0.8 * Math.min(1, voice.open)),
  };
}

// ── Bodies ──

export interface Stance {
  p: Point;
  yaw?: number;
  spread?: number;
  sit?: boolean;
  /** From the pelvis down to the floor. */
  height?: number;
  sp?: Point;
  nk?: Point;
  up?: Point;
  eL?: Point;
  eR?: Point;
  hL?: Point;
  hR?: Point;
}
const sides = [
  ['L', 1],
  ['R', -1],
] as const;

/** Feet flat on the floor below the pelvis. `p` is the pelvis, which stands `height` above it. */
export function legsStanding(pose: PoseRecord, p: Point, yaw = 0, spread = 0, height = 1.02, hip = 0.19): PoseRecord {
  const [side, fwd] = [V3.norm([Math.cos(yaw), 0, -Math.sin(yaw)]), V3.norm([Math.sin(yaw), 0, Math.cos(yaw)])];
  const base = p[1]! - height;
  for (const [name, k] of sides) {
    const f = V3.add(V3.add(p, V3.mul(side, k * (hip + spread))), V3.mul(fwd, 0.04));
    pose[`f${name}w`] = [f[0], base + 0.075, f[2]];
    pose[`k${name}w`] = [f[0] + 1.4 * fwd[0] + 0.2 * k * side[0], base + 0.6, f[2] + 1.4 * fwd[2] + 0.2 * k * side[2]];
  }
  return pose;
}
/** Feet on the floor (y = 0) in front of the seat. */
export function legsSeated(pose: PoseRecord, p: Point, yaw = 0, hip = 0.2, reach = 0.48): PoseRecord {
  const [side, fwd] = [V3.norm([Math.cos(yaw), 0, -Math.sin(yaw)]), V3.norm([Math.sin(yaw), 0, Math.cos(yaw)])];
  for (const [name, k] of sides) {
    const h = V3.add(p, V3.mul(side, hip * k));
    pose[`f${name}w`] = [h[0] + reach * fwd[0], 0.08, h[2] + reach * fwd[2]];
    pose[`k${name}w`] = [h[0] + 1.5 * fwd[0] + 0.3 * k * side[0], 0.6, h[2] + 1.5 * fwd[2] + 0.3 * k * side[2]];
  }
  return pose;
}
/** A pose out of a few words; hands come later, by `heroState`. */
export function body(stance: Stance): PoseRecord {
  const { p, yaw = 0, spread = 0, sit, height, up = [0, 1, 0], sp = [0, 0, 0], nk = [0, 0, 0] } = stance;
  const pose: PoseRecord = {
    p,
    fwd: [Math.sin(yaw), 0, Math.cos(yaw)],
    up,
    sp,
    nk,
    eL: stance.eL ?? [0.85, -0.75, -0.15],
    eR: stance.eR ?? [-0.85, -0.75, -0.15],
    ...(stance.hL && { hLw: stance.hL }),
    ...(stance.hR && { hRw: stance.hR }),
  };
  return sit ? legsSeated(pose, p, yaw) : legsStanding(pose, p, yaw, spread, height);
}

/** A hand around a thing: `M` places the thing, the rest is seen from it. `lift` holds it with the finger tips. */
export function handOn(M: Matrix, local: Point, fingersL: Point, palmL: Point, pose: string, lift = 0): Hand {
  const fingers = V3.norm(M4.dir(M, fingersL));
  const palm = V3.norm(M4.dir(M, palmL));
  const wrist = V3.sub(M4.point(M, local), V3.mul(fingers, 0.075 + lift));
  return { target: V3.sub(wrist, V3.mul(palm, 0.035)), fingers, palm, pose };
}
/** A hand that follows its forearm to a place. */
export const freeHand = (target: Point, pose = 'relax'): Hand => ({
  target,
  pose,
  free: true,
  fingers: [0, -1, 0],
  palm: [0, 0, 1],
});

export type Hands = Partial<Record<Side, Hand>>;

/** Finds a hero's bones and lays his hands where they belong. */
export function heroState<Extra extends object = object>(
  hero: Pick<HeroModule, 'solve' | 'handBasis'>,
  pose: PoseRecord,
  hands: Hands = {},
  extra: Extra = {} as Extra,
): HeroState & Extra {
  const own = { ...pose };
  for (const [side] of sides) if (hands[side]) own[`h${side}w`] = hands[side].target;
  const m = hero.solve({ ...own });
  const placed: PlacedHands = {};
  for (const [side] of sides) {
    const hand = hands[side];
    if (!hand) continue;
    const M = hand.free ? null : hero.handBasis(m.pts[`wrist${side}`], hand.fingers, hand.palm);
    placed[side] = { pose: hand.pose, M };
  }
  return { pose: own, m, hands: placed, ...extra };
}

/** Moves a body until its head is at a place; the feet stay on the floor. */
export function placeHead(hero: Pick<HeroModule, 'solve'>, pose: PoseRecord, target: Point): PoseRecord {
  const away = V3.sub(target, hero.solve({ ...pose }).pts.head);
  const moved = { ...pose, p: V3.add(pose.p ?? [0, 1, 0], away) };
  for (const [side] of sides) {
    const [knee, foot, hand] = [pose[`k${side}w`], pose[`f${side}w`], pose[`h${side}w`]];
    if (knee) moved[`k${side}w`] = V3.add(knee, away);
    if (foot) moved[`f${side}w`] = V3.add(foot, [away[0], 0, away[2]]);
    if (hand) moved[`h${side}w`] = V3.add(hand, away);
  }
  return moved;
}

/** Seen from the chest: finger tips, where the fingers point, where the palm looks, the hand's shape, the elbow's pole. */
export type Gesture = Partial<
  Record<Side, readonly [tips: Point, fingers: Point, palm: Point, pose: string, elbow?: Point]>
>;
/** Hands in the air, for talk: spread `elbows` into the pose. */
export function gestureHands(chest: Matrix, gesture: Gesture, reach = 0.08): { hands: Hands; elbows: PoseRecord } {
  const hands: Hands = {};
  const elbows: PoseRecord = {};
  for (const [side] of sides) {
    const given = gesture[side];
    if (!given) continue;
    const [tips, fingersL, palmL, pose, elbow] = given;
    const fingers = V3.norm(M4.dir(chest, fingersL));
    const target = V3.sub(M4.point(chest, tips), V3.mul(fingers, reach));
    hands[side] = { target, fingers, palm: V3.norm(M4.dir(chest, palmL)), pose };
    if (elbow) elbows[`e${side}`] = elbow;
  }
  return { hands, elbows };
}
/** Between two gestures; the shape of a hand changes halfway. */
export const mixHands = (a: Hands, b: Hands, k: number): Hands => {
  if (k <= 0) return a;
  if (k >= 1) return b;
  return mix(a, b, k, { missing: 'own' });
};
