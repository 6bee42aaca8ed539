/*
 * Describes sounds as data: a length with a function that reckons one sample, or the name of a
 * library effect. `buf` in `audio.ts` calls the function sample by sample from first to last and
 * hands over one state, which the filters and tones here move on as they are called. So a recipe
 * calls `dull`, `duller`, `tone` and `second` at most once each per sample: another call would
 * advance the same state twice. `boom`, `chime` and `grunt` build families of recipes from a few
 * numbers.
 */
import type { EffectName } from '#lib/music/effects.ts';

/** What a recipe keeps from one sample to the next. */
export interface SoundState {
  /**
   * Where `dull` has got to; each call moves it a share of the way towards new noise.
   */
  lp: number;
  lp2: number;
  /**
   * Phase of `tone` in radians, summed up sample by sample, so that a changing pitch bends the
   * wave without a jump.
   */
  ph: number;
  /**
   * Phase of `second`, kept apart for recipes with two tones at once.
   */
  ph2: number;
  /**
   * Used by `hat`: taking 0.6 of its last value from new noise thins out the low part and leaves a
   * hiss.
   */
  prev: number;
  /** Samples a second. */
  sr: number;
}
/** One sample: by its time, a generator of −1 to 1, the state, and the share of the whole that has passed. */
export type SampleAt = (t: number, rnd: () => number, st: SoundState, u: number) => number;
export type Recipe = readonly [seconds: number, at: SampleAt] | EffectName | readonly [EffectName, pitch: number];

const { abs, sin, exp, PI, max, min } = Math;
const turn = 2 * PI;
/** Noise through a low-pass filter; `soft` near 0 is dark. */
const dull = (rnd: () => number, st: SoundState, soft: number) => (st.lp += soft * (rnd() - st.lp));
/**
 * Takes any value, not noise alone; run after `dull` it cuts the highs more steeply. `soft`
 * belongs between 0, where nothing moves, and 1, where the value passes unchanged.
 */
const duller = (value: number, st: SoundState, soft: number) => (st.lp2 += soft * (value - st.lp2));
/** A tone whose pitch may change as it sounds. */
const tone = (st: SoundState, hertz: number) => sin((st.ph += (turn * hertz) / st.sr));
const second = (st: SoundState, hertz: number) => sin((st.ph2 += (turn * hertz) / st.sr));
/**
 * Clips a sine into nearly a square wave: the limit is met once the sine passes 0.27, so most of
 * each turn is flat.
 */
const buzz = (value: number) => max(-0.8, min(0.8, value * 3));

/** Quieter than its first instant: what follows is heard, too. */
const loud = (value: number) => Math.tanh(value * 2.6);

/**
 * The noise fades by its share of `seconds`, to e^-4 or about 0.02 at the end of any length, while
 * its filter closes to a fifth of `soft`. The tone keeps its own pace: with `low` 96 it starts at
 * 120 Hz and is near 59 after 0.2 s.
 */
const boom = (seconds: number, low: number, soft: number): Recipe => [
  seconds,
  (t, rnd, st, u) =>
    loud(
      duller(dull(rnd, st, soft * (1 - u * 0.8)), st, 0.5) * 2.4 * exp(-t * (4 / seconds)) +
        tone(st, low * exp(-t * 5) + 24) * exp(-t * 7),
    ),
];
/**
 * Notes start `each` seconds apart and ring over one another. `item` lasts 0.05 × 2 + 0.08 = 0.18
 * s, and its second note begins at 0.05.
 */
const chime = (notes: readonly number[], each: number, long: number): Recipe => [
  each * notes.length + long,
  (t) =>
    notes.reduce((sum, hertz, at) => {
      // Below 0 the note has not begun and adds nothing. The pitch is fixed, so the phase comes
      // straight from the time and needs no state.
      const since = t - at * each;
      return since < 0
        ? sum
        : sum + (sin(turn * hertz * since) + 0.35 * sin(turn * hertz * 2.01 * since)) * exp(-since / long);
    }, 0),
];
/**
 * `fall` is the share of the pitch lost by the end: 150 with 0.4 ends at 90. A negative one rises,
 * as in `jump`, from 165 to about 223. `rough` is the widest random shift in hertz, drawn anew for
 * each sample.
 */
const grunt = (pitch: number, seconds: number, fall: number, rough: number): Recipe => [
  seconds,
  (_t, rnd, st, u) => {
    const voice = buzz(tone(st, pitch * (1 - fall * u) + rnd() * rough));
    // The fade reaches zero at a `u` of about 0.91. Without `min` the sine would then turn
    // negative, and a negative number to the power 0.6 is NaN. The filter opens from 0.16 to 0.26
    // in the middle and closes again.
    return duller(voice + dull(rnd, st, 0.3) * 0.4, st, 0.16 + 0.1 * sin(u * PI)) * sin(PI * min(1, u * 1.1)) ** 0.6;
  },
];

/** Some seventy sounds. Those with a name of their own stand in the library that all games share. */
export const sounds = {
  // Weapons.
  gauntlet: [0.5, (t, rnd, st) => buzz(tone(st, 96 + 8 * sin(t * 90))) * 0.5 + dull(rnd, st, 0.7) * 0.5],
  saw_hit: [0.25, (t, rnd, st) => (buzz(tone(st, 210 - t * 300)) + rnd() * 0.8) * exp(-t * 11)],
  machinegun: [
    0.16,
    (t, rnd, st) => loud(dull(rnd, st, 0.55) * exp(-t * 34) * 1.5 + tone(st, 190 * exp(-t * 22)) * exp(-t * 26)),
  ],
  shotgun: [
    0.5,
    (t, rnd, st) => loud(dull(rnd, st, 0.42) * exp(-t * 11) * 1.6 + tone(st, 120 * exp(-t * 12)) * exp(-t * 14)),
  ],
  grenade: [0.3, (t, rnd, st) => tone(st, 150 * exp(-t * 7)) * exp(-t * 14) + dull(rnd, st, 0.16) * exp(-t * 16)],
  rocket: [
    0.6,
    (t, rnd, st, u) =>
      loud(duller(dull(rnd, st, 0.32), st, 0.34 - 0.24 * u) * 2.4 * (1 - u) ** 1.4 + tone(st, 88) * exp(-t * 12)),
  ],
  lg: [
    0.42,
    (t, rnd, st) =>
      buzz(tone(st, 118)) * 0.4 + (rnd() > 0.72 ? rnd() : 0) * 0.6 + second(st, 2400 + 500 * sin(t * 74)) * 0.12,
  ],
  lightning: [0.2, (t, rnd, st) => (rnd() * 0.8 + buzz(tone(st, 330))) * exp(-t * 18)],
  railgun: [
    0.95,
    (t, rnd, st) =>
      loud(
        tone(st, 1450 * exp(-t * 4.5) + 90) * exp(-t * 4.6) * 0.8 + rnd() * exp(-t * 44) + second(st, 74) * exp(-t * 9),
      ),
  ],
  rail_ready: [0.3, (_t, _, st, u) => tone(st, 700 + 900 * u) * 0.4 * sin(PI * u)],
  plasma: [0.18, (t, _, st) => buzz(tone(st, 880 * exp(-t * 11) + 140)) * exp(-t * 17)],
  bfg: [
    0.7,
    (_t, rnd, st, u) => (buzz(tone(st, 62 + 190 * u)) + dull(rnd, st, 0.2)) * sin(PI * min(1, u * 2.2)) * (1 - u),
  ],
  noammo: [0.07, (t, rnd) => rnd() * exp(-t * 140)],
  switch: [
    0.16,
    (t, rnd, st) =>
      rnd() * (exp(-t * 90) + (t > 0.08 ? exp(-(t - 0.08) * 110) : 0)) + tone(st, 240) * exp(-t * 50) * 0.3,
  ],
  // What they do.
  explode: boom(1.15, 96, 0.4),
  explode_small: boom(0.45, 170, 0.5),
  explode_bfg: boom(1.5, 70, 0.3),
  bounce: [0.12, (t, _, st) => tone(st, 620 + 200 * exp(-t * 60)) * exp(-t * 42)],
  ricochet: 'ricochet',
  ricochet2: ['ricochet', 1.3],
  hiss: [0.3, (t, rnd) => rnd() * exp(-t * 15)],
  gib: [
    0.55,
    (t, rnd, st) =>
      duller(dull(rnd, st, 0.3), st, 0.25) * 3 * exp(-t * 7) * (1 + 0.6 * sin(t * 120)) +
      tone(st, 120 * exp(-t * 9)) * exp(-t * 11),
  ],
  splat: 'splat',
  hit: chime([1250], 0, 0.05),
  hit_hard: chime([880], 0, 0.07),
  // People.
  pain: grunt(150, 0.32, 0.4, 34),
  pain_high: grunt(245, 0.3, 0.35, 40),
  pain_beast: grunt(430, 0.24, 0.6, 190),
  death: grunt(140, 0.75, 0.62, 44),
  death_high: grunt(270, 0.7, 0.6, 50),
  death_beast: grunt(520, 0.6, 0.8, 230),
  jump: grunt(165, 0.15, -0.35, 18),
  jump_high: grunt(285, 0.14, -0.35, 20),
  jump_beast: grunt(500, 0.12, -0.6, 90),
  land: [0.16, (t, rnd, st) => tone(st, 90 * exp(-t * 10)) * exp(-t * 24) + dull(rnd, st, 0.2) * exp(-t * 30)],
  fall: ['bodyFall', 1],
  taunt: grunt(130, 0.5, -0.3, 60),
  step1: 'stepStone',
  step2: ['stepStone', 1.12],
  step_metal1: 'stepMetal',
  step_metal2: ['stepMetal', 1.1],
  burning: ['fire', 1.2],
  bubbles: ['bubbles', 0.6],
  wind: 'wind',
  // Things.
  item: chime([660, 880], 0.05, 0.08),
  weapon: [
    0.3,
    (t, rnd, st) =>
      rnd() * (exp(-t * 60) + (t > 0.11 ? exp(-(t - 0.11) * 70) : 0)) * 0.8 + tone(st, 330) * exp(-t * 14) * 0.4,
  ],
  ammo: [0.2, (t, rnd, st) => dull(rnd, st, 0.8) * (exp(-t * 50) + (t > 0.07 ? exp(-(t - 0.07) * 60) : 0))],
  shard: chime([1500, 2100], 0.03, 0.06),
  armor: [0.4, (t, rnd, st) => tone(st, 270) * exp(-t * 9) + second(st, 411) * exp(-t * 10) + rnd() * exp(-t * 50)],
  health: chime([523, 784], 0.07, 0.1),
  compote: chime([392, 523, 659, 1046], 0.08, 0.2),
  powerup: chime([294, 440, 587, 880, 1174], 0.07, 0.35),
  quad: [
    1.3,
    (_t, _, st, u) => (buzz(tone(st, 55 + 30 * u)) * 0.5 + second(st, 220 + 220 * u)) * sin(PI * min(1, u * 1.4)),
  ],
  quad_shot: [0.35, (t, _, st) => (buzz(tone(st, 110)) + second(st, 221)) * exp(-t * 9)],
  suit: chime([880, 660], 0.06, 0.1),
  regen: chime([740, 990], 0.05, 0.12),
  medkit: chime([392, 494, 587], 0.06, 0.2),
  respawn: [0.4, (_t, _, st, u) => tone(st, 400 + 1000 * u) * sin(PI * u) * 0.6],
  pad: [0.42, (_t, rnd, st, u) => tone(st, 120 + 460 * u) * (1 - u) + dull(rnd, st, 0.5) * (1 - u) * 0.5],
  teleport: [
    0.8,
    (t, rnd, st, u) => tone(st, 300 + 900 * abs(sin(t * 11))) * (1 - u) * 0.6 + dull(rnd, st, 0.4) * sin(PI * u) * 0.7,
  ],
  spawn: [0.6, (_t, _, st, u) => (tone(st, 900 - 650 * u) + second(st, 453)) * sin(PI * u) * (1 - u)],
  // The announcer, menus and the end.
  sting: [
    0.55,
    (t, rnd, st) => (buzz(tone(st, 110)) * 0.5 + second(st, 165)) * exp(-t * 6) + rnd() * exp(-t * 80) * 0.5,
  ],
  award: chime([587, 880, 1174], 0.06, 0.25),
  frag: chime([520, 390], 0.05, 0.09),
  menu: [0.035, (t, _, st) => tone(st, 1500) * exp(-t * 110)],
  menu_ok: [0.12, (t, rnd, st) => tone(st, 240 * exp(-t * 9)) * exp(-t * 26) + rnd() * exp(-t * 160)],
  message: chime([980], 0, 0.06),
  victory: chime([392, 523, 659, 784, 1046], 0.13, 0.6),
  defeat: chime([392, 349, 311, 233], 0.2, 0.5),
  // What plays along with the music.
  snare: [0.18, (t, rnd, st) => rnd() * exp(-t * 26) + tone(st, 190) * exp(-t * 34) * 0.6],
  hat: [0.05, (t, rnd, st) => (st.prev = rnd() - st.prev * 0.6) * exp(-t * 90)],
} as const satisfies Record<string, Recipe>;

/**
 * The exact names, since `satisfies` checks the table without widening its keys to plain strings.
 * `beat` takes only these; `play` takes any string, because cries and spoken lines have keys
 * outside the table.
 */
export type SoundKey = keyof typeof sounds;
