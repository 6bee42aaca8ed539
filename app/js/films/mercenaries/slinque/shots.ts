// What every act builds its people and pictures with. All times are those of the film.
import { ease } from '#kits/films/frame.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { heroModelOf } from '../kit/guests.ts';
import { cigPlace } from '../kit/heroes/slinque.ts';
import { gripHand as weaponHand } from '../kit/korvash-props.ts';
import {
  body,
  type Gesture,
  gestureHands,
  type Hands,
  handOn,
  heroState,
  mixHands,
  placeHead as placeHeadOf,
  seg,
  track,
} from '../kit/stage.ts';
import type {
  Actor,
  CastFace,
  ClassId,
  Env,
  Hand,
  HeroFace,
  HeroModule,
  HeroState,
  Point,
  PoseRecord,
  StandOptions,
  Team,
} from '../kit/types.ts';
import { zippetGrip } from '../kit/zippet-props.ts';
import { speech } from './script.ts';
import type { HeroEntry, PropRecord, SlinqueStage } from './stage-types.ts';

export { cam, ease, seg, shake } from '../kit/stage.ts';

// ── Faces ──

export const FACE_REST: HeroFace = { lidU: 0.5, lidL: 0.32, jaw: 0 };
/** The infiltrators, of either colour. */
export const X = {
  calm: { lidU: 0.45, browDown: 0.1 },
  cold: { lidU: 0.38, lidL: 0.26, browDown: 0.35 },
  scorn: { lidU: 0.32, browUp: 0.25, smileL: 0.25, sneer: 0.25 },
  sly: { lidU: 0.36, lidL: 0.2, browDown: 0.25, smileL: 0.75, smileR: 0.1 },
  smug: { lidU: 0.34, browUp: 0.35, smileL: 0.7, smileR: 0.35 },
  angry: { lidU: 0.42, browDown: 0.95, sneer: 0.45, wide: 0.35 },
  shock: { lidU: 1, lidL: 0.75, browUp: 0.9, jaw: 0.25, round: 0.35 },
} as const satisfies Record<string, HeroFace>;
/** The runner. */
export const CX = {
  calm: { lidU: 0.58, browUp: 0.15 },
  grin: { smileL: 0.85, smileR: 0.8, wide: 0.45, jaw: 0.12, browUp: 0.35 },
  cocky: { smileL: 0.75, smileR: 0.15, browUp: 0.4, lidU: 0.45 },
  tight: { browDown: 0.45, frown: 0.35, lidU: 0.45 },
  angry: { browDown: 1, sneer: 0.5, wide: 0.55, jaw: 0.15, lidU: 0.55 },
  shock: { browUp: 1, lidU: 1, lidL: 0.7, jaw: 0.4, round: 0.35 },
  sad: { browInUp: 0.9, frown: 0.45, lidU: 0.45 },
} as const satisfies Record<string, HeroFace>;
/** The trooper: what his helmet leaves free. */
export const SX = {
  yell: { wide: 0.75, sneer: 0.4, jaw: 0.6, lower: 0.5 },
  shout: { wide: 0.55, sneer: 0.25, jaw: 0.3, lower: 0.3 },
  grimace: { wide: 0.9, sneer: 0.6, lower: 0.8, jaw: 0.05 },
  calm: { frown: 0.2 },
  sad: { frown: 0.8, press: 0.3 },
  proud: { smile: 0.6, press: 0.2 },
  smile: { smile: 0.7 },
} as const satisfies Record<string, HeroFace>;
/** Whoever has the brute's face. */
export const HX = {
  calm: { browDown: 0.2 },
  helpful: { browInUp: 0.3, smile: 0.45, lidU: 0.45 },
  worried: { browDown: 0.6, sneer: 0.2, wide: 0.3, jaw: 0.2 },
  yell: { browDown: 1, sneer: 0.5, wide: 0.75, jaw: 0.6 },
  pleased: { smile: 0.7, browUp: 0.4, lidU: 0.42, lidL: 0.2 },
  shock: { browUp: 1, lidU: 1, jaw: 0.35, round: 0.4 },
} as const satisfies Record<string, HeroFace>;

/** Single blinks, at written times. */
function blinkAt(t: number, times: readonly number[]): number {
  // The lid closes and opens in a straight line: shut at the written time, half shut 0.05 from it,
  // open again at 0.1. Where two times lie closer together than 0.2, the one that comes first in
  // the list counts.
  const near = times.find((at) => Math.abs(t - at) < 0.1);
  return near === undefined ? 0 : 1 - Math.abs(t - near) / 0.1;
}
/**
 * Adds up the gaps in turn, starting over when they run out, until a time reaches 200, which is
 * past the last cut. One round of gaps must add up to more than zero, or the loop does not end.
 */
const every = (from: number, gaps: readonly number[]) => {
  const times = [from];
  for (let at = 0; times.at(-1)! < 200; at++) times.push(times.at(-1)! + gaps[at % gaps.length]!);
  return times;
};
/**
 * This gives 29.3, 33, 35.9, 40.5, 43.6 and then 47.3, where the first gap comes round again.
 * Nobody blinks before his first time, and each has gaps of his own, so that faces in one picture
 * do not blink in step.
 */
const SLINQUE_BLINKS = every(29.3, [3.7, 2.9, 4.6, 3.1]);
const RED_BLINKS = every(97.2, [4.1, 3.3]);
const ZIPPET_BLINKS = every(9.7, [2.1, 1.4, 2.8]);
const HULMAR_BLINKS = every(20.3, [3.4, 4.4, 2.6]);

/**
 * Loudness alone, for whoever needs no mouth shape.
 */
const open = (who: string, t: number) => mouthOf(speech, who, t).open;
/** Both infiltrators shape their mouths alike. */
const lips = (t: number) => {
  // Red goes first: his line shapes the lips while he has his mouth open, otherwise the other
  // one's does. The sign of `wide` tells a spread mouth from a round one, so at most one of the
  // two results is above zero. With an opening of 0.5 and a `wide` of -0.5, k is 0.8 and `round`
  // 0.4; from an opening of 0.625 on, the shape counts in full.
  const red = mouthOf(speech, 'red', t);
  const { open: part, wide } = red.open > 0 ? red : mouthOf(speech, 'slinque', t);
  const k = Math.min(1, part * 1.6);
  return { wide: Math.max(0, wide) * k, round: Math.max(0, -wide) * k };
};

/**
 * What a voice does to a mouth at one moment. The shape is added to that of the expression, while
 * `open` works on the jaw only.
 */
interface Voice {
  open: number;
  wide?: number;
  round?: number;
  /** How far a whole voice opens a closed mouth. */
  share?: number;
}
function speakingFace(
  expr: HeroFace,
  extra: HeroFace,
  { open: v, wide = 0, round = 0, share = 0.75 }: Voice,
  blink: number,
): HeroFace {
  // The expression lies over the face at rest, so an expression names only what differs from it.
  const e = { ...FACE_REST, ...expr };
  const base = e.jaw ?? 0;
  // The order counts: first the expression, then what the voice makes of it, and `extra` last, so
  // that a shot can overrule even the blink or the jaw. The wider the expression already holds the
  // jaw, the less the voice adds: with a share of 0.8 and a full voice, a closed jaw goes to 0.8,
  // and one at 0.4 to 1.04 instead of 1.2.
  return {
    ...e,
    wide: clamp((e.wide ?? 0) + wide, 0, 1.2),
    round: clamp((e.round ?? 0) + round),
    jaw: clamp(base + v * (share - 0.4 * base), 0, 1.15),
    blink,
    look: e.look ?? [0, 0],
    ...extra,
  };
}
/**
 * The lips come from whichever infiltrator is talking, but the jaw and the blinks from the one
 * that `isRed` picks.
 */
export function slinqueFace(t: number, expr: HeroFace, extra: HeroFace = {}, isRed = false): HeroFace {
  const { wide, round } = lips(t);
  const voice = { open: clamp(0.95 * open(isRed ? 'red' : 'slinque', t)), wide: 0.35 * wide, round: 0.8 * round };
  return speakingFace(expr, extra, voice, blinkAt(t, isRed ? RED_BLINKS : SLINQUE_BLINKS));
}
/**
 * Gives no mouth shape, so his lips stay as the expression has them and only the jaw follows the
 * words, a little further than the infiltrators' does.
 */
export function zippetFace(t: number, expr: HeroFace, extra: HeroFace = {}): HeroFace {
  const voice = { open: clamp(0.95 * open('zippet', t)), share: 0.8 };
  return speakingFace(expr, extra, voice, blinkAt(t, ZIPPET_BLINKS));
}
/**
 * Returns only the parts named here: lids, brows and blinks are dropped even if the expression has
 * them. In silence, an empty expression gives zero for every part.
 */
export function korvashFace(t: number, e: HeroFace = {}): HeroFace {
  const talk = clamp(open('korvash', t));
  const { smile = 0, frown = 0, sneer = 0, wide = 0, round = 0, lower = 0, jaw = 0, press = 0 } = e;
  // Pressed lips let go as he speaks and are quite free at full voice. The upper limit of the jaw
  // is really reached: `SX.yell` at full voice comes to 0.6 + 0.8 - 0.24 = 1.16 and is cut to
  // 1.15.
  return {
    smile,
    frown,
    sneer,
    press: press * (1 - talk),
    wide: clamp(wide + 0.25 * talk, 0, 1.2),
    round: clamp(round + 0.2 * talk),
    lower: clamp(lower + 0.2 * talk, 0, 1.2),
    jaw: clamp(jaw + talk * (0.8 - 0.4 * jaw), 0, 1.15),
  };
}
/**
 * The owner has the same face and the same blinks; `who` only chooses whose words move it. There
 * is no `extra` here: jaw, wide, round and blink are worked out after the expression, so an
 * expression can't set the blink.
 */
export function hulmarFace(t: number, e: HeroFace, who: 'hulmar' | 'owner' = 'hulmar'): HeroFace {
  const { open: voice, wide } = mouthOf(speech, who, t);
  const base = e.jaw ?? 0;
  return {
    lidU: 0.5,
    ...e,
    jaw: clamp(base + voice * (0.75 - 0.4 * base), 0, 1.15),
    wide: clamp((e.wide ?? 0) + 0.3 * Math.max(0, wide) * voice),
    round: clamp((e.round ?? 0) + 0.6 * Math.max(0, -wide) * voice),
    blink: blinkAt(t, HULMAR_BLINKS),
  };
}
/** Of those who say a word and are gone. */
export const guestSpeaks = (t: number, who: string, e: HeroFace): HeroFace => {
  // Only the jaw moves, and no blink is added, so the lids stay as the given face has them.
  const voice = clamp(open(who, t));
  return { ...e, jaw: clamp((e.jaw ?? 0) + voice * 0.55, 0, 1.15) };
};

/**
 * Every rule that fits is applied, not just the first, and for the same part the later one wins.
 * Wide eyes with angry brows first get lidU 1 and browUp 0.8, then lidU 0.4 and browDown 0.9, so
 * the raised brow stays while the lid comes down. Moving a rule therefore changes faces.
 */
const fromCast: readonly (readonly [is: (face: CastFace) => boolean, sets: (face: CastFace) => HeroFace])[] = [
  [({ eyes }) => eyes === 'wide', () => ({ lidU: 1, browUp: 0.8 })],
  [({ eyes, brows }) => eyes === 'angry' || brows === 'angry', () => ({ browDown: 0.9, lidU: 0.4 })],
  [({ eyes }) => eyes === 'half', () => ({ lidU: 0.3 })],
  [({ brows }) => brows === 'sad', () => ({ browInUp: 0.8 })],
  [({ brows }) => brows === 'up', () => ({ browUp: 0.9 })],
  [({ mouth }) => mouth === 'o', () => ({ jaw: 0.4, round: 0.5 })],
  [({ mouth }) => mouth === 'open', ({ open: part = 0 }) => ({ jaw: 0.3 + 0.5 * part })],
  [({ mouth }) => mouth === 'teeth', () => ({ wide: 0.7, sneer: 0.5, jaw: 0.08 })],
  [({ mouth }) => mouth === 'smirk', () => ({ smileL: 0.6, smileR: 0.15 })],
  [({ mouth }) => mouth === 'smile', () => ({ smileL: 0.6, smileR: 0.6 })],
];
/** A face of the cast, for a head with muscles; later rules go before earlier ones. */
export const guestFace = (face?: CastFace): HeroFace =>
  Object.assign(
    { lidU: 0.45, lidL: 0.35, jaw: 0, blink: 0, look: [0, 0] },
    ...fromCast.filter(([is]) => face && is(face)).map(([, sets]) => sets(face!)),
  );

// ── Bodies ──

/** The model of a class, if there is one. */
export const heroOf = heroModelOf;
/**
 * Lets a class without a model go wherever a model is asked for: the cast solves its body, and the
 * hands take their basis from hulmar's model. That model has to exist, or this throws.
 */
const standIn = (who: ClassId): Pick<HeroModule, 'solve' | 'handBasis'> => ({
  solve: (pose) => GlimmetCast.solve(who, pose),
  handBasis: heroModelOf('hulmar')!.handBasis,
});
const moduleOf = (who: ClassId) => heroModelOf(who) ?? standIn(who);
/**
 * Sizes come from the same place as the body in `moduleOf`, so that heights and shoulders fit the
 * figure that is solved.
 */
const sizeOf = (who: ClassId) => heroModelOf(who)?.D ?? GlimmetCast.D[who];
/**
 * How high the hips are above the floor when somebody stands. The legs count for 98.5 percent of
 * their length, which leaves the knees a slight bend. Thigh and shin of 0.4 each, without a hipY,
 * give 0.075 + 0.788 = 0.863.
 */
export const heightOf = (who: ClassId): number => {
  const { thigh, shin, hipY = 0 } = sizeOf(who);
  return 0.075 + (thigh + shin) * 0.985 - hipY;
};

export const stateOf = <Extra extends object = object>(
  who: ClassId,
  pose: PoseRecord,
  hands: Hands = {},
  extra?: Extra,
) => heroState(moduleOf(who), pose, hands, extra);
export const placeHead = (who: ClassId, pose: PoseRecord, target: Point): PoseRecord =>
  placeHeadOf(moduleOf(who), pose, target);
/**
 * Solves the body without hands, so that a thing can be placed from the chest before the hands are
 * put on it. The solver gets a copy of the pose here, and so the caller's own record is not the
 * one it works on.
 */
export const chestOf = (who: ClassId, pose: PoseRecord): Matrix => moduleOf(who).solve({ ...pose }).chest;
/**
 * `local` is measured in the head's own space; left out, it gives the point the head turns about.
 */
export const headPos = ({ st }: Pick<HeroEntry, 'st'>, local: Point = [0, 0, 0]): V => M4.point(st.m.head, local as V);
/**
 * Only the directions of `fingers` and `palm` count, so they can be written in any length.
 */
export const hand = (target: Point, fingers: Point, palm: Point, pose: string): Hand => ({
  target,
  fingers: V3.norm(fingers),
  palm: V3.norm(palm),
  pose,
});
/**
 * At yaw 0 `fwd` is +z and `side` is +x; at a quarter turn they are +x and -z. `side` points to
 * the figure's own left, which is why the left foot in `walkPose` gets the positive sign.
 */
export const axes = (yaw: number): { fwd: V; side: V } => ({
  fwd: [Math.sin(yaw), 0, Math.cos(yaw)],
  side: [Math.cos(yaw), 0, -Math.sin(yaw)],
});

/**
 * `at` is the point on the floor, not the hips: `standPose` adds the height of the class. The
 * other fields go into the pose as they are, apart from `spread`, which is added to the class's
 * own.
 */
export interface Standing {
  at: Point;
  yaw?: number;
  sp?: Point;
  nk?: Point;
  spread?: number;
  eL?: Point;
  eR?: Point;
}
export function standPose(who: ClassId, { at, yaw = 0, spread = 0, ...rest }: Standing): PoseRecord {
  const height = heightOf(who);
  // Broad hips set the feet further apart. A hipX of 0.155 gives exactly the spread that was asked
  // for, and each 0.01 more adds 0.01.
  const hip = sizeOf(who).hipX + 0.035;
  return body({ ...rest, p: [at[0]!, at[1]! + height, at[2]!], yaw, height, spread: hip - 0.19 + spread });
}
/** A stroll: each foot stands for three fifths of its time. */
export function walkPose(
  who: ClassId,
  { at, yaw, phase, stride = 0.26, ...rest }: Standing & { yaw: number; phase: number; stride?: number },
): PoseRecord {
  // Starts from the standing pose and replaces the feet, then lowers the hips. `phase` counts
  // whole cycles of two steps, and the caller moves `at` himself: for a foot not to slide, the
  // body must go 2 * stride / 0.6 in a cycle, which is 0.87 for a stride of 0.26.
  const pose = standPose(who, { at, yaw, ...rest });
  const { fwd, side } = axes(yaw);
  const { hipX } = sizeOf(who);
  for (const [name, k, late] of [
    ['L', 1, 0],
    ['R', -1, 0.5],
  ] as const) {
    // The second remainder brings negative phases into 0 to 1 as well: -0.2 becomes 0.8. The right
    // foot is half a cycle off, so both are on the floor for a tenth of the cycle at each change
    // of feet.
    const u = (((phase + late) % 1) + 1) % 1;
    // On the floor the foot goes evenly from 1 ahead of the body to 1 behind, as the floor would
    // under a steady walk; in the air it is eased back to the front. Both halves give -1 at 0.6,
    // so nothing jumps there.
    const far = u < 0.6 ? 1 - (2 * u) / 0.6 : -1 + 2 * ease((u - 0.6) / 0.4);
    // Zero at both ends of the swing and 0.09 in the middle, at u = 0.8.
    const up = u < 0.6 ? 0 : 0.09 * Math.sin((Math.PI * (u - 0.6)) / 0.4);
    const foot = V3.add(V3.add(at, V3.mul(fwd, stride * far)), V3.mul(side, k * hipX * 0.9));
    // Feet are written in the space of the set, not of the body. The 0.075 is the same as in
    // `heightOf`; the two must change together, or the legs no longer fit.
    pose[`f${name}w`] = [foot[0], at[1]! + 0.075 + up, foot[2]];
    pose[`a${name}`] = u < 0.6 ? 0 : 0.5 * (1 - (u - 0.6) / 0.4);
  }
  const [x, y, z] = pose.p!;
  // The hips dip twice a cycle, once for each step. They are lowest, 0.034 under standing height,
  // at phase 0 and 0.5, when a foot has just come down far ahead and the legs have to reach
  // furthest; at 0.25 they are only 0.01 under.
  return { ...pose, p: [x!, y! - 0.022 - 0.012 * Math.cos(4 * Math.PI * phase), z!] };
}
export function runPose(
  who: ClassId,
  { at, yaw, phase, lean }: { at: Point; yaw: number; phase: number; lean?: number },
): PoseRecord {
  // `lean` is passed on only if given, so that no undefined gets into the options.
  return GlimmetPose.run(who, at[0]!, at[2]!, yaw, phase, { y: at[1]!, ...(lean !== undefined && { lean }) });
}

/** Poses of the cast know the cast's legs; a hero stands on his own. */
export const standAs = (who: ClassId, x: number, z: number, yaw: number, options: StandOptions = {}): PoseRecord =>
  GlimmetPose.stand(who, x, z, yaw, { ...options, dy: (options.dy ?? 0) + heightOf(who) - GlimmetCast.standY(who) });

// ── Gestures ──

type GestureName =
  'loose' | 'back' | 'shrug' | 'fists' | 'chest' | 'smoke' | 'smokeTalk' | 'smokePoint' | 'cross' | 'ask';
/** Seen from the shoulders: aside from them, above them, ahead. */
const gestures: Readonly<Record<GestureName, (x: number, y: number) => Gesture>> = {
  // Left is +x, so the left hand adds to the shoulder's x and the right one subtracts. Written
  // this way, the hands hang beside broad and narrow bodies alike.
  loose: (x, y) => ({
    L: [[x + 0.08, y - 0.6, 0.08], [0.06, -1, 0.12], [-1, 0, 0.15], 'relax', [0.7, -0.6, -0.45]],
    R: [[-x - 0.08, y - 0.6, 0.08], [-0.06, -1, 0.12], [1, 0, 0.15], 'relax', [-0.7, -0.6, -0.45]],
  }),
  // The width of the shoulders is left out because the hands meet behind the middle of the back.
  // The right one is a little higher and further back, so that they do not lie in each other.
  back: (_x, y) => ({
    L: [[0.02, y - 0.5, -0.17], [-0.8, -0.5, -0.1], [0, 0, -1], 'relax', [0.9, -0.2, -0.5]],
    R: [[-0.04, y - 0.47, -0.19], [0.8, -0.5, -0.1], [0, 0, -1], 'relax', [-0.9, -0.2, -0.5]],
  }),
  shrug: (x, y) => ({
    L: [[x + 0.26, y - 0.2, 0.26], [0.7, 0.1, 0.6], [0.1, 1, 0.1], 'open', [0.6, -0.9, -0.2]],
    R: [[-x - 0.26, y - 0.2, 0.26], [-0.7, 0.1, 0.6], [-0.1, 1, 0.1], 'open', [-0.6, -0.9, -0.2]],
  }),
  // The right fist is 0.04 higher and further ahead than the left, as in a guard.
  fists: (x, y) => ({
    L: [[x - 0.02, y - 0.06, 0.34], [-0.1, 0.75, 0.6], [-1, 0.1, -0.1], 'fist', [0.8, -0.8, 0]],
    R: [[-x + 0.02, y - 0.02, 0.38], [0.1, 0.75, 0.6], [1, 0.1, -0.1], 'fist', [-0.8, -0.8, 0]],
  }),
  chest: (x, y) => ({
    L: [[x + 0.08, y - 0.6, 0.08], [0.06, -1, 0.12], [-1, 0, 0.15], 'relax', [0.7, -0.6, -0.45]],
    R: [[0.06, y - 0.12, 0.16], [0.95, 0.2, -0.15], [0.1, 0, -1], 'flat', [-0.8, -0.6, 0.1]],
  }),
  // The right hand is above the shoulder and near the middle, at the mouth; `smokeTalk` takes it
  // aside so that the mouth is free, and `smokePoint` stretches it out ahead. The left hangs alike
  // in all three, so it stays still when they follow each other.
  smoke: (x, y) => ({
    L: [[x + 0.06, y - 0.58, 0.1], [0.02, -1, 0.12], [-1, 0, 0.15], 'relax', [0.7, -0.6, -0.45]],
    R: [[-0.085, y + 0.115, 0.225], [0.3, 0.95, -0.05], [0.45, 0.1, -0.85], 'smoke', [-0.7, -0.8, 0]],
  }),
  smokeTalk: (x, y) => ({
    L: [[x + 0.06, y - 0.58, 0.1], [0.02, -1, 0.12], [-1, 0, 0.15], 'relax', [0.7, -0.6, -0.45]],
    R: [[-x - 0.06, y + 0.06, 0.26], [0.12, 0.96, 0.15], [0.7, 0, -0.7], 'smoke', [-0.7, -0.8, -0.1]],
  }),
  smokePoint: (x, y) => ({
    L: [[x + 0.06, y - 0.58, 0.1], [0.02, -1, 0.12], [-1, 0, 0.15], 'relax', [0.7, -0.6, -0.45]],
    R: [[-x + 0.1, y - 0.02, 0.6], [0.1, 0.12, 1], [0.6, -0.8, 0], 'smoke', [-0.8, -0.6, 0]],
  }),
  // Each hand goes past the middle to the other side. The right one is 0.05 lower and a little
  // further out, so that the forearms lie over each other and not through.
  cross: (_x, y) => ({
    L: [[-0.1, y - 0.16, 0.2], [-0.95, 0.15, 0.1], [0, 0, -1], 'relax', [0.8, -0.7, 0.1]],
    R: [[0.12, y - 0.21, 0.225], [0.95, 0.15, 0.1], [0, 0, -1], 'relax', [-0.8, -0.7, 0.1]],
  }),
  ask: (x, y) => ({
    L: [[x + 0.08, y - 0.6, 0.08], [0.06, -1, 0.12], [-1, 0, 0.15], 'relax', [0.7, -0.6, -0.45]],
    R: [[-x - 0.1, y - 0.14, 0.42], [-0.2, 0.2, 1], [0.2, 1, 0], 'open', [-0.6, -0.9, -0.1]],
  }),
};
/**
 * `blend` is the time in seconds that the hands take to arrive, counted from `at`.
 */
export type GestureKey = readonly [at: number, gesture: GestureName, blend?: number];
export interface Gestured {
  hands: Hands;
  elbows: PoseRecord;
}
/** What hands do at a time: the last key counts, and comes out of the one before it. */
export function gestureAt(who: ClassId, chest: Matrix, keys: readonly GestureKey[], t: number): Gestured {
  const { shX, shY = 0.34 } = sizeOf(who);
  const make = (name: GestureName) => gestureHands(chest, gestures[name](shX, shY));
  // The keys must be in order of time, and there must be at least one. Before the first key's time
  // its gesture already holds.
  const at = Math.max(
    0,
    keys.findLastIndex(([from]) => from <= t),
  );
  const [from, name, blend = 0.35] = keys[at]!;
  const now = make(name);
  // The first key has nothing to come out of, so it is there at once.
  if (at === 0 || t - from >= blend) return now;
  // The blend starts from the earlier gesture in full, not from where the hands happen to be, so
  // keys need at least the earlier one's blend between them. Only the hands are mixed; the elbows
  // take the new direction at once.
  return { hands: mixHands(make(keys[at - 1]![1]).hands, now.hands, ease((t - from) / blend)), elbows: now.elbows };
}
/**
 * The elbows of the gesture replace those of the pose.
 */
export const withGesture = (who: ClassId, pose: PoseRecord, { hands, elbows }: Gestured): HeroState =>
  stateOf(who, { ...pose, ...elbows }, hands);

const speakers: Partial<Record<ClassId, string>> = {
  slinque: 'slinque',
  zippet: 'zippet',
  korvash: 'korvash',
  hulmar: 'hulmar',
};
/** How much somebody is saying, without the gaps between his syllables. */
const emphasis = (who: string, t: number): number =>
  [-0.12, -0.04, 0.04, 0.12].reduce((sum, late) => sum + open(who, t + late), 0) / 4;
/** Breath, weight that shifts, and a head that goes with its words. */
export function alive(pose: PoseRecord, who: ClassId, t: number, voice = speakers[who]): PoseRecord {
  // A different start of the waves for each class, so that a group does not sway in step:
  // 'slinque' gives 7 + 115 * 0.7 = 87.5, 'hulmar' 78.8. Everything here depends on `t` alone, and
  // so any moment can be drawn without those before it.
  const seed = who.length + who.charCodeAt(0) * 0.7;
  const says = voice ? emphasis(voice, t) : 0;
  const [sx, sy, sz] = pose.sp ?? [0, 0, 0];
  const [nx, ny, nz] = pose.nk ?? [0, 0, 0];
  // The sway is added to the bend that the pose already has. Only the two terms with `says` stop
  // when he is silent.
  return {
    ...pose,
    sp: [
      sx! + 0.012 * Math.sin(t * 1.7 + seed),
      sy! + 0.016 * Math.sin(t * 0.6 + seed),
      sz! + 0.01 * Math.sin(t * 0.43 + seed),
    ],
    nk: [
      nx! - 0.13 * says + 0.012 * Math.sin(t * 1.1 + seed),
      ny! + 0.03 * Math.sin(t * 0.8 + seed),
      nz! + 0.05 * says * Math.sin(t * 3.1),
    ],
  };
}

/** Somebody with free hands. */
export function person(
  who: ClassId,
  team: Team,
  t: number,
  standing: Standing,
  keys: readonly GestureKey[],
  face: HeroFace,
  more: Partial<HeroEntry> = {},
): HeroEntry {
  // For anybody who is not red the undefined brings in the default voice of `alive`. The breath
  // has to come before the gesture, because the hands are placed from the chest that it moves.
  const pose = alive(standPose(who, standing), who, t, team === 'red' ? 'red' : undefined);
  const gesture = gestureAt(who, chestOf(who, pose), keys, t);
  const voice = team === 'red' ? 'red' : (speakers[who] ?? who);
  // The beat of the hands while talking, between 0.4 and 1 times 0.07 at full voice.
  const up = 0.07 * emphasis(voice, t) * (0.7 + 0.3 * Math.sin(t * 5));
  // Only hands more than 0.1 above the hips go with the words; hanging ones would twitch. The
  // hands are replaced by copies, not changed in place.
  const hands: Hands = Object.fromEntries(
    Object.entries(gesture.hands).map(([side, one]) => [
      side,
      one.target[1]! > pose.p![1]! + 0.1 ? { ...one, target: V3.add(one.target, [0, up, 0]) } : one,
    ]),
  );
  // `more` comes last and can replace anything, the face and the state included.
  return { who, team, st: withGesture(who, pose, { ...gesture, hands }), face, ...more };
}

// ── With their things ──

export const gripHand = weaponHand;
/** Both hands on the rotary gun: the post behind it, and the bar above it. */
export const hulmarGunHands = (M: Matrix): Hands => ({
  R: handOn(M, [-0.56, 0.08, 0.07], [0, -1, 0.15], [0, 0, -1], 'grip'),
  L: handOn(M, [-0.36, 0.28, 0], [0.2, -0.6, 1], [0, -1, 0.2], 'grip'),
});
export function withRotary(
  pose: PoseRecord,
  [move, turnY, turnZ]: readonly [V, number, number],
  team: Team = 'tarq',
): HeroEntry {
  // The gun is hung from the chest first and the hands are then put on the gun, so both stay on it
  // however the body bends. It is moved before it is turned, which means the turns are about its
  // own origin and do not swing it round the chest.
  const M = M4.chain(chestOf('hulmar', pose), M4.translate(...move), M4.rotY(turnY), M4.rotZ(turnZ));
  return { who: 'hulmar', team, st: stateOf('hulmar', pose, hulmarGunHands(M)), rotary: { M, spin: 0 } };
}

/** How the trooper has his shotgun, seen from his chest: one hand or both. */
export type HoldName = 'hang' | 'low' | 'aim' | 'rest';
/**
 * Places are in the chest's space, angles in radians. `aim` is the highest and has almost no turn,
 * so there the gun points where the chest does.
 */
const holds: Readonly<Record<HoldName, readonly [move: V, yaw: number, pitch: number]>> = {
  hang: [[-0.24, -0.02, 0.3], 0.35, 0.75],
  low: [[-0.06, 0.06, 0.31], 0.6, 0.3],
  aim: [[-0.16, 0.27, 0.34], 0.06, 0],
  rest: [[-0.06, 0.1, 0.34], 0.9, -0.55],
};
export function korvashHolding(t: number, pose: PoseRecord, hold: HoldName, expression: HeroFace, kick = 0): HeroEntry {
  const elbows = hold === 'aim' ? { eR: [-0.6, -1, -0.1], eL: [0.5, -1, 0.1] } : {};
  // The elbows are set after the breath, and the gun below is hung from this same pose; using the
  // still pose for one of them would let the gun drift from the hands.
  const own = { ...alive(pose, 'korvash', t), ...elbows };
  const [[x, y, z], yaw, pitch] = holds[hold];
  // He has no hand free for talking: his gun does it.
  const beat = emphasis('korvash', t);
  // A kick takes the gun back and turns it by the same number: aiming with 0.1 goes from z 0.34 to
  // 0.24 and from pitch 0 to -0.1. Words lift it by up to 0.03 and turn it the same way as a kick
  // does.
  const M = M4.chain(
    chestOf('korvash', own),
    M4.translate(x, y + 0.03 * beat, z - kick),
    M4.rotY(yaw),
    M4.rotX(pitch - kick - 0.14 * beat),
  );
  const hands = { R: gripHand('shotgun', 'R', M), L: gripHand('shotgun', 'L', M) };
  return {
    who: 'korvash',
    team: 'tarq',
    st: stateOf('korvash', own, hands),
    face: korvashFace(t, expression),
    shotgun: M,
  };
}

/** The runner's bat, over his shoulder. */
export const batOnShoulder = (chest: Matrix): Matrix =>
  M4.chain(chest, M4.translate(-0.2, 0.16, 0.23), M4.rotX(-0.85), M4.rotZ(0.12));
/**
 * Pass a pose that already has its breath, since the bat is placed from it as it stands. `more`
 * can add the left hand, or take the right one off the bat.
 */
export function zippetWithBat(pose: PoseRecord, more: Hands = {}): Pick<HeroEntry, 'st' | 'bat'> {
  const bat = batOnShoulder(chestOf('zippet', pose));
  const own = { ...pose, eR: [-0.8, -0.6, 0.2] };
  return { st: stateOf('zippet', own, { R: zippetGrip('bat', 'R', bat, 0.04), ...more }), bat };
}

/** The palm of the right hand, with y where the thumb is and z where the fingers point. */
const palmOf = ({ m, hands }: Pick<HeroState, 'm' | 'hands'>): Matrix =>
  M4.chain(
    hands.R?.M ?? M4.mul(m.handR, M4.rotY(Math.PI / 2)),
    M4.translate(0, -0.075, 0.03),
    new Float32Array([0, 0, 1, 0, -1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 0, 1]),
  );
export const revolverIn = (state: HeroState): Matrix => M4.mul(palmOf(state), M4.translate(0, 0.012, 0.065));
/** A blade that comes out of the fist beside the thumb. */
export const knifeInHand = (state: HeroState): Matrix => palmOf(state);
/** `turn` shows its flat side to the camera. */
export const bladeIn = (m: Pick<HeroState['m'], 'handR'>, turn?: number): Matrix =>
  M4.chain(m.handR, M4.translate(0, -0.075, 0.01), M4.rotX((turn ? 1 : -1) * (Math.PI / 2) + 0.3), M4.rotY(turn ?? 0));

/** Smoke and ember of what he holds. */
export function cigFx({ st, cig }: HeroEntry): Partial<SlinqueStage> {
  // An empty record instead of undefined, so that the result can go straight into `merge`.
  if (!cig) return {};
  const ember = M4.point(cigPlace(st.m, st.hands), [0, 0, 0.076]);
  return {
    smoke: [{ p: ember, n: 5, a: 0.2, rise: 0.32 }],
    glows: [{ p: ember, s: 0.026, tint: [1, 0.4, 0.12], a: 0.7 }],
  };
}

// ── Pictures ──

const lists = ['heroes', 'actors', 'props', 'blood', 'sparks', 'smoke', 'flashes', 'glows'] as const;
/** Lists are joined; anything else of the second record goes before the first one's. */
export function merge(stage: SlinqueStage, more: Partial<SlinqueStage>): SlinqueStage {
  // First everything of `more` wins, lists too; the loop then mends the lists that both have, with
  // those of `stage` in front. A list that only one of them has is already right. Leave a key out
  // rather than set it to undefined, which would wipe what `stage` has. Neither record is changed.
  const joined: SlinqueStage = { ...stage, ...more };
  for (const key of lists) if (stage[key] && more[key]) Object.assign(joined, { [key]: [...stage[key], ...more[key]] });
  return joined;
}

/**
 * The exact type is kept, so the compiler knows that `ENV.alarm` has a key light and no check is
 * needed. Colours can go above 1.
 */
export const ENV = {
  /** At the map, for whoever looks back at the table and its lamp. */
  talk: {
    key: { dir: [0.4, -0.5, 0.76], col: [1.12, 0.95, 0.74] },
    ambTop: [0.36, 0.42, 0.54],
    ambBot: [0.28, 0.24, 0.22],
    clear: [0.04, 0.045, 0.06],
  },
  /** In the hut, away from the window. */
  hutRoom: {
    key: { dir: [-0.55, -0.5, -0.62], col: [1.12, 0.84, 0.56] },
    ambTop: [0.63, 0.51, 0.45],
    ambBot: [0.54, 0.39, 0.27],
    clear: [0.1, 0.07, 0.05],
  },
  alarm: {
    key: { dir: [0.3, -0.7, -0.65], col: [0.95, 0.95, 1] },
    ambTop: [0.42, 0.46, 0.58],
    ambBot: [0.24, 0.24, 0.28],
    clear: [0.05, 0.06, 0.09],
  },
  stairs: {
    key: { dir: [-0.3, -0.8, -0.5], col: [0.95, 0.92, 0.88] },
    ambTop: [0.4, 0.43, 0.52],
    ambBot: [0.22, 0.22, 0.25],
    clear: [0.05, 0.06, 0.09],
  },
  hall: {
    key: { dir: [-0.55, -0.7, -0.45], col: [1, 0.92, 0.78] },
    ambTop: [0.42, 0.44, 0.5],
    ambBot: [0.26, 0.24, 0.24],
    clear: [0.05, 0.06, 0.08],
  },
  room: {
    key: { dir: [-0.35, -0.72, -0.6], col: [1.12, 0.94, 0.7] },
    ambTop: [0.34, 0.37, 0.46],
    ambBot: [0.3, 0.24, 0.2],
    clear: [0.04, 0.045, 0.06],
  },
  map: {
    key: { dir: [0.3, -0.6, -0.74], col: [0.85, 0.92, 1.05] },
    ambTop: [0.32, 0.38, 0.5],
    ambBot: [0.28, 0.23, 0.2],
    clear: [0.04, 0.045, 0.06],
  },
  sentry: {
    key: { dir: [0.2, -0.75, -0.6], col: [0.95, 0.88, 0.76] },
    ambTop: [0.54, 0.61, 0.75],
    ambBot: [0.34, 0.34, 0.37],
    clear: [0.04, 0.05, 0.07],
  },
  hut: {
    key: { dir: [0.35, -0.45, 0.8], col: [1.1, 0.82, 0.5] },
    ambTop: [0.59, 0.48, 0.42],
    ambBot: [0.48, 0.35, 0.25],
    clear: [0.75, 0.62, 0.42],
  },
  salvik: {
    key: { dir: [-0.2, -0.85, -0.5], col: [0.95, 1, 0.98] },
    ambTop: [0.48, 0.54, 0.56],
    ambBot: [0.3, 0.34, 0.34],
    clear: [0.1, 0.12, 0.12],
  },
} as const satisfies Record<string, Env>;
/**
 * Factors for red, green and blue, not colours: this one takes a little red away and adds 30
 * percent to the blue.
 */
export const BLUE_FLASH = [0.86, 1, 1.3] as const;
export const HALL_FLASH = [0.96, 1.02, 1.14] as const;

/**
 * `rate` counts changes, not whole rounds: at 3.2 the lamp is on until 0.3125, then off until
 * 0.625.
 */
const isOn = (t: number, rate: number) => Math.floor(t * rate) % 2 === 0;
/** A lamp that goes on and off. It follows the film's time, so that it goes on through all cuts. */
export function flicker(env: Env, t: number, rate = 4, depth = 0.4, tint?: Point): Env {
  // Off, the key light loses `depth` of itself and the light from above only three tenths of that:
  // a depth of 0.45 leaves 0.55 and 0.865. The light from below stays, so the dark half is not
  // black. The tint is for the lit half only.
  const k = isOn(t, rate) ? 1 : 1 - depth;
  const tn = isOn(t, rate) && tint ? tint : [1, 1, 1];
  const times = (colour: Point, share: number): V => [0, 1, 2].map((at) => colour[at]! * share * tn[at]!) as V;
  return {
    ...env,
    ...(env.key && { key: { dir: env.key.dir, col: times(env.key.col, k) } }),
    ...(env.ambTop && { ambTop: times(env.ambTop, 0.7 + 0.3 * k) }),
  };
}
/** The same lamp, for walls. */
export const flickerOpts = (t: number, rate: number, depth: number, tint: Point): { tint: V; glow: V } => {
  // Must use the same `isOn` as the figures do, or walls and people would change at different
  // moments.
  const k = isOn(t, rate) ? 1 : 1 - depth;
  const own = isOn(t, rate) ? tint : [1, 1, 1];
  const at = (share: number): V => [0, 1, 2].map((part) => own[part]! * share) as V;
  // Walls keep a quarter of their light whatever the depth: with 0.45, an unlit lamp leaves
  // 0.6625. The glow has two fixed steps and does not follow the depth.
  return { tint: at(0.25 + 0.75 * k), glow: at(isOn(t, rate) ? 1.15 : 0.35) };
};
/**
 * Rate, depth and tint stand twice and have to agree, so that people and set flicker as one.
 */
export const alarmLight = (t: number, env: Env = ENV.alarm, depth = 0.45) => ({
  env: flicker(env, t, 3.2, depth, BLUE_FLASH),
  setOpts: flickerOpts(t, 3.2, depth, BLUE_FLASH),
});
/**
 * The same beat as the alarm, but shallower and nearly white, so a cut between the two keeps the
 * rhythm.
 */
export const hallLight = (t: number) => ({
  env: flicker(ENV.hall, t, 3.2, 0.25, HALL_FLASH),
  setOpts: flickerOpts(t, 3.2, 0.25, HALL_FLASH),
});

/** A guest as his model, or as the cast's body with the same feelings; what he holds comes along. */
export function guestScene(
  who: ClassId,
  pose: PoseRecord,
  as: Partial<Actor>,
  face: HeroFace,
  item?: string,
): Pick<SlinqueStage, 'heroes' | 'props' | 'actors'> {
  // Without a model, `face` and `item` are not used: what he feels and holds has to be in `as`,
  // which also goes over the defaults. With a model it is the other way round, and `as` counts for
  // nothing.
  if (!heroOf(who)) return { actors: [{ cls: who, team: 'tarq', pose, eyewear: 'glasses', ...as }] };
  const st = stateOf(who, pose);
  // The thing is placed from the solved right hand, so the state has to come first.
  const props: PropRecord[] = item ? [{ kind: item, M: bladeIn(st.m) }] : [];
  return { heroes: [{ who, team: 'tarq', st, face }], ...(item && { props }) };
}
/** Where somebody's head is, whoever plays him. */
export const headOf = (who: ClassId, pose: PoseRecord): V => moduleOf(who).solve({ ...pose }).pts.head;

export const moods = track;
export const u = seg;
