/*
 * Describes sound effects as recipes for the sound card: the name of a ready sound, a list of
 * oscillator notes, or a function that computes samples. `swish`, `metal`, `thump` and `voice`
 * take their numbers first and a `Sampler` later, so what they return can stand as a recipe itself
 * or be called inside another to give a layer. In `mix`, a layer is its samples, its start in
 * seconds and its level; `norm` then sets the level of the sum. `Audio.sfx` looks names up here.
 */
import type { Recipe } from '#kits/games/sound-card.ts';
import { fading, type Sampler, sliding, swelling } from '#lib/music/samples.ts';
import { bp } from './filters.ts';

/** Air before a blade: a band of noise that rises and falls. */
const swish =
  (seconds: number, low: number, high: number, q = 2.4, seed = 3) =>
  (s: Sampler) =>
    s.norm(
      bp(
        s.noise(seconds, swelling(seconds, 1.4), seed),
        (t) => low + (high - low) * Math.sin((Math.PI * t) / seconds),
        q,
      ),
      0.7,
    );

/** Metal that rings: parts that do not fit each other. */
const metal =
  (pitch: number, ring: number, noisy = 0.5, seed = 8) =>
  (s: Sampler) =>
    s.norm(
      s.mix(
        ...[1, 2.76, 5.4, 8.93].map((part, at): [Float32Array, number, number] => [
          s.tone(ring * 4, pitch * part, fading(ring / (1 + at * 0.8))),
          0,
          1 / (1 + at),
        ]),
        [s.biquad(s.noise(0.05, fading(0.012), seed), { type: 'highpass', at: 2600 }), 0, noisy * 2],
      ),
      0.8,
    );

/**
 * A tone that drops while it fades, with a burst of noise whose low-pass closes from 3800 to 300
 * hertz in the same time. `seconds` is the pace and not the whole length: the tone gets three
 * times as long, to leave room for its fade. `hit` falls from 230 to 70 hertz in 0.07 seconds,
 * within 0.21 seconds of samples.
 */
const thump =
  (from: number, to: number, seconds: number, crack = 0.5, seed = 5) =>
  (s: Sampler) =>
    s.norm(
      s.mix(
        [s.tone(seconds * 3, sliding(from, to, seconds), fading(seconds)), 0, 1.2],
        [
          s.biquad(s.noise(seconds * 2, fading(seconds * 0.6), seed), {
            type: 'lowpass',
            at: sliding(3800, 300, seconds),
          }),
          0,
          crack,
        ],
      ),
      0.9,
    );

/** Somebody from the choir, in one vowel. */
const voice =
  (pitch: number, to: number, seconds: number, [first, second]: readonly [number, number], seed = 2) =>
  (s: Sampler) => {
    // The pitch wavers by 2 percent, a little over five times a second (34 radians). The seed
    // shifts the phase, so voices with different seeds do not waver together.
    const tone = (t: number) => sliding(pitch, to, seconds)(t) * (1 + 0.02 * Math.sin(t * 34 + seed));
    return s.norm(
      s.formants(s.mix(s.tone(seconds, tone, swelling(seconds, 0.5), 'saw'), [s.noise(seconds, 0.06, seed), 0, 1]), [
        [first, first / 6, 1],
        [second, second / 8, 0.6],
        [2700, 260, 0.25],
      ]),
      0.7,
    );
  };
/**
 * The first two formants of a vowel in hertz; `voice` adds the same third one, 2700, to any pair.
 * It also draws the widths from them: 760 and 1250 become bands about 127 and 156 wide, so a new
 * vowel needs only its pair.
 */
const a = [760, 1250] as const;
const o = [470, 850] as const;
const u = [330, 720] as const;
const e = [540, 1850] as const;

/**
 * One oscillator note for each pitch, starting `apart` seconds after the one before. `fanfare`
 * starts its five at 0, 0.12, 0.24, 0.36 and 0.48 and ends at 0.72; with 0 apart, as in `organ`,
 * they sound together. The volume of a note does not depend on how many there are, so a dense
 * chord is louder than a spread one.
 */
const chord = (pitches: readonly number[], apart: number, dur: number, wave: OscillatorType = 'triangle'): Recipe =>
  pitches.map((f, at) => ({ at: at * apart, f, dur, wave, vol: 0.16, index: 0.6, r: 0.2 }));

/** Everything that is heard, by the names the rules use. */
export const effects = {
  // The hero
  swing: swish(0.2, 500, 2600),
  swingEx: (s: Sampler) =>
    s.norm(s.mix(swish(0.3, 400, 3000)(s), [s.tone(0.3, sliding(90, 240, 0.2), fading(0.16), 'saw'), 0, 0.8])),
  hit: thump(230, 70, 0.07, 1),
  hitBig: thump(190, 42, 0.16, 1.1, 9),
  parry: metal(1340, 0.22, 1),
  rev: (s: Sampler) => {
    // Climbs from 62 to 192 hertz at 0.17 seconds and is back at 62 by 0.34. `Math.min` holds it
    // there for the rest of the 0.42 seconds; without it the sine would turn negative and pull the
    // pitch below zero.
    const roar = (t: number) => 62 + 130 * Math.sin(Math.min(1, t / 0.34) * Math.PI);
    return s.norm(
      s.biquad(s.mix(s.tone(0.42, roar, swelling(0.42), 'saw'), [s.noise(0.42, swelling(0.42), 4), 0, 0.25]), {
        type: 'lowpass',
        at: 1500,
      }),
      0.8,
    );
  },
  exact: (s: Sampler) =>
    s.norm(s.mix(metal(880, 0.12)(s), [s.tone(0.3, sliding(120, 420, 0.2), fading(0.14), 'saw'), 0, 0.7])),
  maxact: (s: Sampler) =>
    s.norm(
      s.mix(
        metal(1174, 0.3)(s),
        [s.tone(0.5, sliding(140, 700, 0.35), fading(0.2), 'saw'), 0, 0.7],
        [metal(1760, 0.3)(s), 0.08, 0.8],
      ),
    ),
  swell: chord([330, 495], 0.03, 0.08, 'square'),
  jump: swish(0.16, 300, 900, 1.6),
  roll: ['cloth', { pitch: 0.9 }],
  land: thump(120, 50, 0.05, 0.6),
  gun: 'shot',
  gunBig: 'rifle',
  gunE: ['shot', { pitch: 1.25 }],
  snatch: (s: Sampler) => s.norm(s.mix(swish(0.3, 200, 3400, 4)(s), [voice(130, 260, 0.26, o)(s), 0, 0.7])),
  grab: (s: Sampler) => s.norm(s.mix(thump(160, 60, 0.1)(s), [voice(170, 120, 0.3, u)(s), 0.02, 0.6])),
  throw: swish(0.36, 300, 2800, 2),
  hurt: voice(190, 130, 0.2, a, 7),
  death: (s: Sampler) => s.norm(s.mix([voice(220, 70, 1.1, o, 4)(s), 0, 1], [metal(220, 0.8)(s), 0.4, 0.5])),
  taunt: voice(260, 330, 0.3, e, 3),
  ravokon: (s: Sampler) =>
    s.norm(s.mix(voice(80, 160, 0.8, a)(s), [thump(140, 30, 0.4)(s), 0.1, 1], [swish(0.7, 200, 3000)(s), 0, 0.5])),
  ravokoff: voice(150, 70, 0.5, u),
  // Orbs and items
  orb: [{ f: 980, to: 1470, dur: 0.05, wave: 'triangle', vol: 0.2, index: 0.4 }],
  orbw: chord([880, 1320], 0.05, 0.14),
  heal: chord([523, 659, 784], 0.06, 0.16),
  holy: chord([1046, 1318, 1568, 2093], 0.05, 0.5),
  revive: chord([392, 523, 659, 784, 1046], 0.09, 0.4),
  fanfare: chord([523, 523, 659, 784, 1046], 0.12, 0.24, 'square'),
  frag: chord([1318, 1760, 2093], 0.06, 0.2),
  keyitem: chord([659, 880, 1046], 0.1, 0.3),
  // Foes
  tell: [{ f: 1480, to: 1720, dur: 0.07, wave: 'square', vol: 0.12, index: 0.3 }],
  tellBoss: [
    { f: 196, to: 262, dur: 0.24, wave: 'sawtooth', vol: 0.24, index: 0.8 },
    { f: 98, to: 131, dur: 0.24, wave: 'square', vol: 0.2, index: 0.4 },
  ],
  spawn: (s: Sampler) => s.norm(s.mix(swish(0.7, 120, 900, 1.2)(s), [voice(98, 147, 0.6, o, 13)(s), 0.1, 0.7])),
  swingE: swish(0.26, 300, 1500, 1.8, 6),
  slam: thump(130, 28, 0.3, 1.2, 12),
  fall: thump(110, 45, 0.07, 0.8),
  block: metal(620, 0.09, 1),
  clang: metal(430, 0.3, 1),
  shieldbreak: (s: Sampler) =>
    s.norm(s.mix(metal(310, 0.4, 1)(s), [metal(505, 0.3, 1)(s), 0.05, 0.8], [thump(180, 40, 0.2)(s), 0, 1])),
  freeze: (s: Sampler) => s.norm(s.mix(swish(0.6, 3000, 7000, 6)(s), [metal(2100, 0.4)(s), 0.2, 0.4])),
  icehit: metal(1900, 0.06, 1),
  icebreak: 'glass',
  cloak: 'cloth',
  fire: swish(0.5, 200, 900, 0.8, 14),
  // 262, 330 and 392 hertz make a major chord. Each voice ends on the pitch it starts with, so
  // nothing slides, and the small delays and different seeds keep the three from melting into one.
  choir: (s: Sampler) =>
    s.norm(
      s.mix(
        [voice(262, 262, 0.7, a, 1)(s), 0, 1],
        [voice(330, 330, 0.7, a, 2)(s), 0.02, 0.8],
        [voice(392, 392, 0.7, o, 3)(s), 0.03, 0.8],
      ),
    ),
  organ: chord([131, 196, 262, 311], 0, 0.7, 'sawtooth'),
  hiccup: voice(240, 520, 0.12, e),
  bell: metal(196, 1.3, 0.4),
  die_scarecrow: voice(310, 150, 0.4, a, 5),
  die_angelo: voice(392, 196, 0.6, a, 6),
  die_frost: voice(110, 60, 0.6, o, 7),
  die_assault: ['catAngry', { pitch: 0.8 }],
  die_meph: voice(480, 90, 0.5, u, 8),
  die_gladius: metal(980, 0.3, 1),
  die_gunner: voice(220, 120, 0.4, e, 9),
  die_weeper: voice(420, 240, 0.7, u, 10),
  die_singer: voice(330, 110, 0.8, o, 11),
  die_dancer: voice(520, 300, 0.5, e, 12),
  die_organ: chord([262, 233, 196, 131], 0.12, 0.3, 'sawtooth'),
  die_hound: ['dog', { pitch: 0.7 }],
  // Things
  boom: 'blast',
  wave: (s: Sampler) =>
    s.norm(
      s.biquad(s.noise(1.6, swelling(1.6, 0.8), 17), {
        type: 'lowpass',
        // Opens from 300 to 2200 hertz at 0.8 seconds and closes again. The 1.6 is the length of
        // the noise above; both must change together, or the filter would not be back at 300 when
        // the noise ends.
        at: (t) => 300 + 1900 * Math.sin((Math.PI * t) / 1.6),
      }),
    ),
  breakstone: 'crash',
  breakwood: ['crash', { pitch: 1.5 }],
  machine: 'servo',
  gyro: metal(720, 0.5, 0.8),
  die: thump(320, 140, 0.05, 1),
  door: 'doorCreak',
  // The meter, and the front
  rank1: chord([392, 523], 0.05, 0.09, 'square'),
  rank2: chord([440, 587], 0.05, 0.1, 'square'),
  rank3: chord([494, 659, 784], 0.05, 0.1, 'square'),
  rank4: chord([523, 659, 880], 0.05, 0.12, 'square'),
  rank5: chord([587, 740, 880, 1174], 0.05, 0.14, 'square'),
  rank6: chord([659, 830, 987, 1318], 0.05, 0.24, 'square'),
  move: [{ f: 520, dur: 0.03, wave: 'triangle', vol: 0.14, index: 0.4 }],
  choose: chord([392, 587], 0.05, 0.08),
  back: chord([392, 294], 0.05, 0.07),
  buy: 'coin',
  applause: ['crowdClaps', { seconds: 3.4 }],
} satisfies Record<string, Recipe>;

/**
 * The exact names, since `satisfies` checks the recipes without widening the keys to `string`.
 * `Audio.sfx` gets plain strings and therefore asks `name in effects` before it casts.
 */
export type SoundName = keyof typeof effects;
