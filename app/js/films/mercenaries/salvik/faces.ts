/*
 * Turns an expression and a moment into the numbers of a face. The tables hold still expressions;
 * voiceOf reads the mouth from the spoken lines, and the face functions lay expression over
 * resting lids, add the voice, and let the caller's extra values win at the end. Blink times and
 * stresses are worked out once on loading, so a face depends on nothing but its arguments and the
 * same moment gives the same face.
 */
import { mouthOf, type Spoken, stressesOf } from '#kits/films/speech.ts';
import { pulse } from '#kits/films/tracks.ts';
import { clamp } from '../kit/stage.ts';
import type { HeroFace } from '../kit/types.ts';
import { chorus, speech } from './script.ts';

/**
 * Lies beneath every expression of his, so an entry that leaves out the lids still gets half-open
 * eyes.
 */
export const SALVIK_REST: HeroFace = { lidU: 0.5, lidL: 0.34, browUp: 0.12 };
export const SALVIK_EXPR = {
  talk: { browUp: 0.3, smileL: 0.14, smileR: 0.08, lidU: 0.55 },
  focus: { browDown: 0.55, press: 0.45, lidU: 0.42, lidL: 0.24, look: [0, -0.3] },
  calm: { lidU: 0.46, smileL: 0.08 },
  shock: { browUp: 1, lidU: 1, lidL: 0.75, jaw: 0.3, round: 0.35 },
  grimace: { browInUp: 0.6, browDown: 0.2, wide: 0.85, frown: 0.35, lidU: 0.4, lidL: 0.15 },
  gleeful: { browUp: 0.75, smileL: 0.95, smileR: 0.95, wide: 0.55, jaw: 0.22, lidU: 0.85, lidL: 0.32 },
  smug: { browUp: 0.25, browDown: 0.25, smileL: 0.75, smileR: 0.15, lidU: 0.32, lidL: 0.2 },
  story: { browUp: 0.6, browInUp: 0.25, smileL: 0.3, smileR: 0.3, lidU: 0.6 },
  tender: { browInUp: 0.8, smileL: 0.45, smileR: 0.45, lidU: 0.42, lidL: 0.22 },
  grin: { browUp: 0.3, smileL: 0.9, smileR: 0.9, wide: 0.4, lidU: 0.4, lidL: 0.12 },
  mad: { browDown: 0.75, smileL: 1, smileR: 0.85, wide: 0.65, lidU: 0.85, lidL: 0.2 },
  stern: { browDown: 0.6, press: 0.35, frown: 0.15, lidU: 0.4, lidL: 0.22 },
  laugh: { browDown: 0.4, browUp: 0.2, smileL: 1, smileR: 1, wide: 0.8, lidU: 0.36, lidL: 0.08 },
} as const satisfies Record<string, HeroFace>;
export const HULMAR_EXPR = {
  calm: { browUp: 0.2 },
  stern: { browDown: 0.7, frown: 0.25, lidU: 0.45, lidL: 0.22 },
  grin: { smile: 0.9, wide: 0.4, browUp: 0.25, lidU: 0.45, lidL: 0.15 },
  oh: { browUp: 1, round: 0.7, jaw: 0.25, lidU: 1, lidL: 0.6 },
  roar: { browDown: 1, sneer: 0.75, wide: 0.9, jaw: 0.85, lidU: 0.8, lidL: 0.3 },
  scream: { browInUp: 0.9, wide: 0.6, jaw: 1.1, lidU: 1, lidL: 0.6 },
  curious: { browUp: 0.65, browInUp: 0.2, lidU: 0.75, lidL: 0.42 },
  worried: { browInUp: 0.9, frown: 0.45, lidU: 0.72, lidL: 0.42 },
  happy: { smile: 0.75, browUp: 0.5, lidU: 0.6, lidL: 0.2 },
  guilty: { browInUp: 0.6, press: 0.7, lidU: 0.6, lidL: 0.35, look: [0.75, 0.25] },
} as const satisfies Record<string, HeroFace>;
export const ZIPPET_EXPR = {
  yell: { browUp: 0.7, wide: 0.4, jaw: 0.35, lidU: 0.8 },
  scream: { browInUp: 1, wide: 0.55, jaw: 1, lidU: 1, lidL: 0.7 },
  dead: { browInUp: 0.3, jaw: 0.22, frown: 0.2, lidU: 0.4, lidL: 0.3 },
  happy: { browUp: 0.8, smileL: 0.9, smileR: 0.9, wide: 0.5, jaw: 0.25, lidU: 0.7 },
  grin: { smileL: 0.95, smileR: 0.75, wide: 0.45, browDown: 0.15, lidU: 0.5 },
} as const satisfies Record<string, HeroFace>;
export const GRENNIK_EXPR = {
  shout: { browDown: 0.8, wide: 0.55, jaw: 0.55, lidU: 0.85 },
  hurt: { browInUp: 1, frown: 0.6, wide: 0.25, lidU: 0.38 },
  laugh: { browUp: 0.5, smileL: 1, smileR: 1, wide: 0.6, jaw: 0.5, lidU: 0.45 },
} as const satisfies Record<string, HeroFace>;

/**
 * Takes the strongest pulse, so overlapping blinks do not add up beyond one; the leading 0 covers
 * moments with no blink and an empty list. Each lid movement lasts 0.16 seconds.
 */
const blinking = (times: readonly number[]) => (t: number) =>
  Math.max(0, ...times.map((at) => pulse(t, at, at + 0.16)));
/** Every few seconds, and never quite evenly. */
const blinksFrom = (seed: number, every: number): number[] =>
  Array.from({ length: Math.floor(248 / every) }, (_, at) => (at + 0.5 * Math.sin(at * 7.3 + seed)) * every + 1);
/**
 * The shift is at most half an interval either way. With seed 1 and 3.7 the first blink falls at
 * 0.5 * sin(1) * 3.7 + 1, about 2.56 seconds.
 */
export const SALVIK_BLINKS = blinksFrom(1, 3.7);
export const HULMAR_BLINKS = blinksFrom(4, 3.1);
const salvikBlinks = blinking(SALVIK_BLINKS);
const hulmarBlinks = blinking(HULMAR_BLINKS);

const everything: readonly Spoken[] = [...speech, ...chorus];
/** Jaw, width and rounding of a mouth that speaks. */
export function voiceOf(who: string, t: number): { jaw: number; wide: number; round: number } {
  const { open, wide } = mouthOf(everything, who, t);
  const parted = Math.min(1, open * 1.6);
  // The signed width is split in two: above zero it spreads the mouth, below zero it rounds it.
  // Both are held back while the mouth is nearly shut: open 0.5 and wide -0.5 give parted 0.8, so
  // round 0.4 and wide 0.
  return { jaw: open, wide: Math.max(0, wide) * parted, round: Math.max(0, -wide) * parted };
}

/**
 * Built from speech alone, so chorus lines move a mouth but cause no nod.
 */
const accents = { salvik: stressesOf(speech, 'salvik'), hulmar: stressesOf(speech, 'hulmar') };
/** Heads go along with what they stress, and are never quite still: nod, turn, tilt. */
export function alive(who: keyof typeof accents, t: number): readonly [number, number, number] {
  // The nod starts 0.08 seconds before the stress, and stresses close together add up.
  const nod = accents[who].reduce((sum, { at, loud }) => sum + 0.07 * loud * pulse(t, at - 0.08, at + 0.3), 0);
  // A different phase for each, or both heads would sway in step.
  const own = who === 'salvik' ? 0 : 2;
  return [nod + 0.012 * Math.sin(t * 1.1 + own), 0.03 * Math.sin(t * 0.63 + own), 0.022 * Math.sin(t * 0.47 + own)];
}

type Expression<Table> = keyof Table | HeroFace;
/**
 * Callers may pass a name from the table, a face of their own, or nothing, which leaves only the
 * resting lids.
 */
const read = <Table extends Record<string, HeroFace>>(table: Table, expr: Expression<Table> | undefined): HeroFace =>
  expr === undefined ? {} : typeof expr === 'object' ? expr : table[expr as keyof Table]!;

/**
 * Because extra comes last, a jaw given there replaces the spoken one: the line-up passes 0.08 and
 * his mouth then ignores the voice.
 */
export function salvikFace(t: number, expr?: Expression<typeof SALVIK_EXPR>, extra: HeroFace = {}): HeroFace {
  const e: HeroFace = { ...SALVIK_REST, ...read(SALVIK_EXPR, expr) };
  const voice = voiceOf('salvik', t);
  const v = clamp(0.95 * voice.jaw);
  // The wider the expression already opens the jaw, the less the voice adds: from 0.22 a full v of
  // 1 leads to 0.22 + 0.85 - 0.088, about 0.98.
  const base = e.jaw ?? 0;
  return {
    ...e,
    wide: clamp((e.wide ?? 0) + 0.35 * voice.wide, 0, 1.2),
    round: clamp((e.round ?? 0) + 0.8 * voice.round),
    press: (e.press ?? 0) * (1 - Math.min(1, 2 * voice.jaw)),
    jaw: clamp(base + v * (0.85 - 0.4 * base), 0, 1.15),
    blink: salvikBlinks(t),
    look: e.look ?? [0, 0],
    ...extra,
  };
}
/**
 * The voice is chosen by who, so this face can speak with another track, but the blinks stay his
 * own.
 */
export function hulmarFace(
  t: number,
  expr?: Expression<typeof HULMAR_EXPR>,
  extra: HeroFace = {},
  who = 'hulmar',
): HeroFace {
  const e: HeroFace = { lidU: 0.55, lidL: 0.35, ...read(HULMAR_EXPR, expr) };
  const voice = voiceOf(who, t);
  return {
    ...e,
    press: (e.press ?? 0) * (1 - Math.min(1, 2 * voice.jaw)),
    round: clamp((e.round ?? 0) + 0.6 * voice.round),
    jaw: clamp((e.jaw ?? 0) + 0.6 * clamp(0.95 * voice.jaw), 0, 1.15),
    blink: Math.max(e.blink ?? 0, hulmarBlinks(t)),
    ...extra,
  };
}
/**
 * Binds table, voice and resting lids once and returns the face function. Guests have no blink
 * schedule: they blink only if the expression or extra says so.
 */
const guestFace =
  <Table extends Record<string, HeroFace>>(table: Table, who: string, lids: HeroFace) =>
  (t: number, expr?: Expression<Table>, extra: HeroFace = {}): HeroFace => {
    const e: HeroFace = { ...lids, ...read(table, expr) };
    const v = clamp(0.95 * voiceOf(who, t).jaw);
    return {
      ...e,
      jaw: clamp((e.jaw ?? 0) + 0.7 * v, 0, 1.15),
      blink: e.blink ?? 0,
      look: e.look ?? [0, 0],
      ...extra,
    };
  };
export const zippetFace = guestFace(ZIPPET_EXPR, 'zippet', { lidU: 0.45, lidL: 0.35 });
export const grennikFace = guestFace(GRENNIK_EXPR, 'grennik', { lidU: 0.5, lidL: 0.35 });
