// How he looks, stands, sits and talks with his hands: `FarselShots`, which every shot takes its people from.
import { mouthOf, stressesOf } from '#kits/films/speech.ts';
import { hash, pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { type FarselOptions, farselHeight, VossikFarsel } from '../kit/heroes/farsel.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import {
  clamp,
  type Gesture,
  gestureHands as gestureHandsOf,
  type Hands,
  handOn,
  headPos,
  heroState,
  legsStanding,
  placeHead as placeHeadOf,
  restFace,
} from '../kit/stage.ts';
import type { Hand, HeroFace, HeroState, Point, PoseRecord } from '../kit/types.ts';
import { speech } from './script.ts';

/**
 * Extends the shared hero state with what he may hold. The fields are optional, so a state from
 * farselState without extras is already complete, and code that reads them must expect undefined.
 */
export interface FarselState extends HeroState {
  opts?: FarselOptions;
  rifle?: Matrix;
  /** How far the bolt is back. */
  bolt?: number;
  kukri?: Matrix;
  bloody?: boolean;
  handset?: Matrix;
  mug?: Matrix;
}

// ── Faces ──

export const FACE_REST: HeroFace = { lidU: 0.3, lidL: 0.16, browDown: 0.28, frown: 0.12 };
/** What he has instead of feelings. */
export const X = {
  rest: {},
  firm: { browDown: 0.6, frown: 0.25, press: 0.5, lidU: 0.28 },
  squint: { browDown: 0.85, lidU: 0.14, lidL: 0.02, press: 0.35, sneer: 0.12 },
  polite: { browDown: 0, browUp: 0.25, smileL: 0.3, smileR: 0.22, frown: 0, lidU: 0.36 },
  proud: { browDown: 0.1, browUp: 0.2, smileL: 0.42, smileR: 0.06, frown: 0, lidU: 0.26 },
  doubt: { browDown: 0.2, browUp: 0.45, frown: 0.35, lidU: 0.4 },
  tired: { browDown: 0, browInUp: 0.7, frown: 0.45, lidU: 0.16, lidL: 0.1 },
  rage: { browDown: 1, sneer: 0.75, wide: 0.6, frown: 0.6, press: 0.2, lidU: 0.75, lidL: 0.4 },
  held: { browDown: 0.75, press: 1.1, frown: 0.35, lidU: 0.5, lidL: 0.2 },
  awake: { browDown: 0, browUp: 0.9, lidU: 0.85, lidL: 0.55, frown: 0, round: 0.15 },
  soft: { browDown: 0, browInUp: 0.45, smileL: 0.4, smileR: 0.35, frown: 0, lidU: 0.28 },
  whistle: { browDown: 0, browUp: 0.35, round: 1, frown: 0, jaw: 0.06, lidU: 0.24 },
} as const satisfies Record<string, HeroFace>;
/**
 * Unlike the entries of X these use `smile`, a key that speakingFace does not copy into its
 * result. hulmarFace spreads the whole expression, so `smile` survives there.
 */
export const HX = {
  laugh: { smile: 0.95, wide: 0.7, jaw: 0.42, browUp: 0.35, lidU: 0.26, lidL: 0.06 },
} as const satisfies Record<string, HeroFace>;

/**
 * Time is cut into windows of 4.3 seconds with one blink in each. The moment depends on t alone
 * and no state is kept, so frames can be asked for in any order.
 */
const blinkAt = (t: number): number => {
  // Seldom. Somebody might move in the meantime.
  const turn = Math.floor(t / 4.3);
  // While hash stays between 0 and 1, the blink starts 0.6 to 3.6 seconds into its window and is
  // over by 3.79. It therefore never runs into the next window, where `turn` changes and the blink
  // would be cut off.
  const at = turn * 4.3 + 0.6 + 3 * hash(turn, 5);
  // The exponent lifts the middle values, 0.5 to about 0.66, so the lid is nearly shut for longer
  // than the bare pulse would give.
  return pulse(t, at, at + 0.19) ** 0.6;
};

/**
 * `wide` and `round` exclude each other: voiceOf fills them from the two signs of one number.
 */
export interface Voice {
  jaw: number;
  wide: number;
  round: number;
}
/**
 * Splits the signed width from mouthOf and fades the lip shape out as the mouth closes. With open
 * 0.25 and wide -0.6, `lips` is 0.5, so jaw becomes 0.3125, wide 0 and round 0.3.
 */
const voiceOf = (who: string, t: number): Voice => {
  const { open, wide } = mouthOf(speech, who, t);
  const lips = Math.min(1, open * 2);
  return { jaw: Math.min(1, open * 1.25), wide: Math.max(0, wide) * lips, round: Math.max(0, -wide) * lips };
};

/** An expression that says something. */
export function speakingFace(expression: HeroFace, voice: Voice, extra: HeroFace = {}): HeroFace {
  // The rest face lies underneath, so an expression names just what differs from it; X.rest is
  // empty and gives the rest face itself.
  const e: HeroFace = { ...FACE_REST, ...expression };
  const v = clamp(0.95 * voice.jaw);
  const base = e.jaw ?? 0;
  // The result is built key by key, so a key of the expression that is not named here is lost.
  // Speech loosens pressed lips: X.held has press 1.1, and at full jaw (v = 0.95) about 0.16 of it
  // is left. An already open jaw gets less on top, and `extra` comes last, so it replaces even the
  // spoken jaw.
  return {
    browDown: e.browDown ?? 0,
    browUp: e.browUp ?? 0,
    browInUp: e.browInUp ?? 0,
    smileL: e.smileL ?? 0,
    smileR: e.smileR ?? 0,
    sneer: e.sneer ?? 0,
    press: (e.press ?? 0) * (1 - 0.9 * v),
    ...(e.lidU !== undefined && { lidU: e.lidU }),
    ...(e.lidL !== undefined && { lidL: e.lidL }),
    frown: clamp((e.frown ?? 0) * (1 - 0.5 * v)),
    wide: clamp((e.wide ?? 0) + 0.35 * voice.wide, 0, 1.2),
    round: clamp((e.round ?? 0) + 0.8 * voice.round),
    jaw: clamp(base + v * (0.75 - 0.4 * base), 0, 1.15),
    blink: e.blink ?? 0,
    look: e.look ?? [0, 0],
    ...extra,
  };
}
/**
 * The blink goes in through `extra`, so it beats a blink in the expression, while a blink in the
 * caller's own `extra` beats both.
 */
export const farselFace = (t: number, expression: HeroFace = {}, extra: HeroFace = {}): HeroFace =>
  speakingFace(expression, voiceOf('farsel', t), { blink: blinkAt(t), ...extra });

/**
 * Speech moves just the jaw here, not the lips, and no blink is computed. The voice adds at most
 * 0.35 × 0.9 = 0.315: a laugh at 0.42 opens to 0.735.
 */
export const hulmarFace = (t: number, expression: HeroFace = {}, extra: HeroFace = {}): HeroFace => ({
  ...restFace,
  ...expression,
  jaw: clamp((expression.jaw ?? 0) + 0.35 * clamp(0.9 * voiceOf('hulmar', t).jaw), 0, 1.15),
  ...extra,
});

/**
 * Worked out once when the module loads; emphasis goes through the whole list at each call.
 */
const stresses = stressesOf(speech, 'farsel');
/** What he stresses, his head says, too: a centimetre of it. */
export const emphasis = (t: number): number =>
  stresses.reduce((sum, { at, loud }) => sum + 0.04 * loud * pulse(t, at - 0.05, at + 0.3), 0);

// ── Bodies ──

export const placeHead = (pose: PoseRecord, target: Point): PoseRecord => placeHeadOf(VossikFarsel, pose, target);
export const farselState = (pose: PoseRecord, hands: Hands = {}, extra: Partial<FarselState> = {}): FarselState =>
  heroState(VossikFarsel, pose, hands, extra);
export const hulmarState = (pose: PoseRecord, hands: Hands = {}): HeroState => heroState(VossikHulmar, pose, hands);

export interface PoseOptions {
  sp?: Point;
  nk?: Point;
  spread?: number;
  eL?: Point;
  eR?: Point;
}
/**
 * The point is where he stands on the floor; farselHeight lifts it to `p`. Yaw 0 looks along +z
 * and a quarter turn along +x. His left is +x at yaw 0, hence the mirrored signs of the elbow
 * defaults.
 */
export function standPose([x, y, z]: Point, yaw: number, options: PoseOptions = {}): PoseRecord {
  const { sp = [0, 0, 0], nk = [0, 0, 0], spread = 0, eL = [0.75, -0.7, -0.3], eR = [-0.75, -0.7, -0.3] } = options;
  const p: V = [x!, y! + farselHeight, z!];
  const pose: PoseRecord = { p, fwd: [Math.sin(yaw), 0, Math.cos(yaw)], up: [0, 1, 0], sp, nk, eL, eR };
  return legsStanding(pose, p, yaw, spread, farselHeight, 0.095);
}

export interface SitOptions extends PoseOptions {
  /** How far before the seat his feet stand, and how high the floor lies. */
  reach?: number;
  floor?: number;
}
/**
 * `seat` becomes `p` as it is: no height is added, unlike in standPose, so the caller passes the
 * point on the seat and not one on the floor.
 */
export function sitPose(seat: Point, yaw: number, options: SitOptions = {}): PoseRecord {
  const { reach = 0.48, floor = 0, spread = 0.06, sp = [0, 0, 0], nk = [0, 0, 0] } = options;
  const { eL = [0.6, -0.6, -0.3], eR = [-0.6, -0.6, -0.3] } = options;
  const [f, s]: [V, V] = [
    [Math.sin(yaw), 0, Math.cos(yaw)],
    [Math.cos(yaw), 0, -Math.sin(yaw)],
  ];
  // `k` is 1 for the left leg and -1 for the right. The foot takes its height from `floor`, not
  // from the seat. With yaw 0, seat [0, 0.5, 0] and the defaults, the left foot lands at [0.145,
  // 0.075, 0.48] and its knee point at [0.355, 1.2, 1.2].
  const leg = (k: number) => {
    const hip = V3.add(seat, V3.mul(s, 0.085 * k));
    const foot = V3.add(V3.add(hip, V3.mul(f, reach)), V3.mul(s, k * spread));
    const knee = V3.add(hip, V3.add(V3.mul(f, 1.2), V3.mul(s, k * (0.15 + 2 * spread))));
    return { foot: [foot[0], floor + 0.075, foot[2]], knee: [knee[0], knee[1] + 0.7, knee[2]] };
  };
  const [l, r] = [leg(1), leg(-1)];
  return { p: seat, fwd: f, up: [0, 1, 0], sp, nk, eL, eR, fLw: l.foot, fRw: r.foot, kLw: l.knee, kRw: r.knee };
}

/** A hand around something round: `offset` from its middle to the wrist's line. */
export function gripHand(at: Point, fingers: V, palm: V, pose: string, offset: number): Hand {
  // Takes out the part of `fingers` that runs along the palm, so the two end up at right angles.
  // This needs a `palm` of length 1 and fingers that are not parallel to it, or nothing is left to
  // normalise.
  const f = V3.norm(V3.sub(fingers, V3.mul(palm, V3.dot(fingers, palm))));
  return { target: V3.sub(V3.sub(at, V3.mul(f, 0.07)), V3.mul(palm, offset)), fingers: f, palm, pose };
}

// ── What he does with his free hand on the telephone ──

export const GEST = {
  explain: {
    L: [[0.16, 0.1, 0.36], [-0.1, 0.25, 1], [-0.35, 0.9, 0.1], 'open', [0.8, -0.8, 0]],
    R: [[-0.16, 0.1, 0.36], [0.1, 0.25, 1], [0.35, 0.9, 0.1], 'open', [-0.8, -0.8, 0]],
  },
  count: {
    L: [[0.1, 0.2, 0.34], [-0.3, 1, 0.25], [-0.4, 0.1, -1], 'point', [0.8, -0.8, 0]],
    R: [[-0.1, 0.2, 0.34], [0.3, 1, 0.25], [0.4, 0.1, -1], 'point', [-0.8, -0.8, 0]],
  },
  calm: {
    L: [[0.14, 0.05, 0.4], [-0.25, 0.1, 1], [0, -1, 0], 'flat', [0.8, -0.6, 0]],
    R: [[-0.14, 0.05, 0.4], [0.25, 0.1, 1], [0, -1, 0], 'flat', [-0.8, -0.6, 0]],
  },
  hip: {
    L: [[0.16, -0.16, 0.1], [-0.9, -0.2, 0.5], [-0.5, 0, -0.85], 'relax', [1, 0, -0.4]],
    R: [[-0.16, -0.16, 0.1], [0.9, -0.2, 0.5], [0.5, 0, -0.85], 'relax', [-1, 0, -0.4]],
  },
} as const satisfies Record<string, Gesture>;
export type GestureName = keyof typeof GEST;
/**
 * The table is written relative to the chest, so a gesture follows the body. A new one needs both
 * L and R, mirrored in x like the others.
 */
export const gestureHands = (chest: Matrix, name: GestureName) => gestureHandsOf(chest, GEST[name], 0.08);

// ── The telephone ──

/** The handset at his right ear, or with `k` 1 at the left one. */
export function handsetFrame(st: Pick<HeroState, 'm'>, k: 1 | -1 = -1): Matrix {
  const mouth = VossikFarsel.headPoint(st.m, [0.012 * k, -0.1, 0.1]);
  const ear = VossikFarsel.headPoint(st.m, [0.082 * k, 0.004, 0]);
  // The handset's long axis runs from mouth to ear, so it fits the head however that is turned.
  const y = V3.norm(V3.sub(ear, mouth));
  const toFace = V3.norm(M4.dir(st.m.head, [-0.7 * k, 0, -0.3]));
  const out = V3.mul(toFace, -1);
  // Removes the part of `out` along y; without this the axes would not be perpendicular and the
  // handset would be sheared. The cross product below then has length 1 by itself.
  const z = V3.norm(V3.sub(out, V3.mul(y, V3.dot(out, y))));
  const x = V3.cross(y, z);
  const at = V3.add(V3.add(mouth, V3.mul(z, 0.03)), V3.mul(y, -0.01));
  return new Float32Array([...x, 0, ...y, 0, ...z, 0, ...at, 1]);
}
const onHandset = (HS: Matrix): Hand => handOn(HS, [0.012, 0.072, 0.044], [0.88, 0.46, 0], [0, 0, -1], 'hold');

/** Somebody who listens: the right hand has the handset, the left one is free for thoughts. */
export function listening(pose: PoseRecord, left: GestureName | Hand, extra: Partial<FarselState> = {}): FarselState {
  // The order matters: the head gives the handset its place, and the handset gives the right hand
  // its place. The copy keeps solve from writing fields into the caller's pose.
  const first = VossikFarsel.solve({ ...pose });
  const handset = handsetFrame({ m: first });
  const free = typeof left === 'string' ? gestureHands(first.chest, left) : undefined;
  // The right elbow is always replaced. The left one changes only for a named gesture; a
  // ready-made Hand keeps the elbow of the pose.
  const held = { ...pose, eR: [-0.5, -0.9, 0.75], ...(free?.elbows.eL && { eL: free.elbows.eL }) };
  const L = free ? free.hands.L! : (left as Hand);
  // `extra` may bring another handset, but the right hand still goes to the one computed here.
  return farselState(held, { L, R: onHandset(handset) }, { handset, ...extra });
}
/** Between ear and shoulder: he needs both hands. */
export const clamped = (st: FarselState, k: 1 | -1 = -1): FarselState => ({ ...st, handset: handsetFrame(st, k) });

/** From the mouthpiece down, and on to wherever it came from. */
export function cordFrom(handset: Matrix, ...rest: readonly Point[]): Point[] {
  // The start turns with the handset; the second point hangs 0.12 straight down in the world,
  // whatever the tilt.
  const from = M4.point(handset, [0, -0.035, 0.012]);
  return [from, V3.add(from, [0, -0.12, 0.02]), ...rest];
}

// ── The rifle ──

/** Both hands on it: one behind the trigger or at the bolt, one below the wood. */
export function rifleHands(M: Matrix, bolt = 0, knob?: Matrix, fore = 0.2): Hands {
  // The right hand leaves the trigger only if the bolt is back by more than 0.02 and a knob matrix
  // is given; without `knob` it stays at the trigger. `fore` slides the left hand along the
  // rifle's z axis.
  const R =
    bolt > 0.02 && knob
      ? handOn(knob, [-0.058, -0.012, -0.03], [0.75, -0.1, 0.6], [0.55, -0.2, -0.85], 'bolt', 0.02)
      : handOn(M, [-0.012, -0.052, -0.125], [0.15, -0.4, 1], [1, 0, 0.05], 'trigger');
  return { R, L: handOn(M, [0, -0.03, fore], [-1, 0.1, 0.45], [0, 1, 0], 'hold') };
}

export { headPos };
