/*
 * Builds the sounds that stand for something: magic, jokes, fanfares, and the answers of menus and
 * games. Short tunes are lists of keys played one after the other, magic is a shower of small
 * ringing tones, and the comic brass is a sawtooth behind a moving filter. The remaining entries
 * mix gliding tones with thuds and bursts of noise. As in the other groups, the table holds only
 * functions with their settings, and sound is computed when one of them is called. Tunes use key
 * numbers, which `pitchOf` turns into pitches, while glides give their pitches directly.
 */
import { fading, type Layer, type Sampler, type Samples, sliding, swelling } from '../samples.ts';
import { pitchOf } from '../voices.ts';
import { band, burst, drift, once, repeat, ring, scatter, thud } from './strokes.ts';

/**
 * Plays the keys in the order given, one every `gap` seconds. Each tone lasts five times `fade`,
 * so with the values used here neighbours ring into each other: `powerUp` starts a tone of 0.45
 * seconds every 0.06, the sixth at 0.3, and is over at 0.75. Raising `fade` therefore lengthens
 * the whole sound as well as each tone. The 0.7 leaves some room for the overlap, and the `Layer`
 * type keeps the three values a tuple that `mix` accepts.
 */
const keys = (
  s: Sampler,
  notes: readonly number[],
  gap: number,
  fade: number,
  wave: 'sine' | 'triangle' | 'square' = 'triangle',
): Samples =>
  s.mix(...notes.map((key, index): Layer => [s.tone(fade * 5, pitchOf(key), fading(fade), wave), index * gap, 0.7]));
/**
 * About 38 sparks a second, each with its own pitch and ringing time. Dividing by `seconds` makes
 * the climb depend on the share of time gone by, so a long shower and a short one end equally
 * high: pitches start between 1800 and 4200 and finish between 4400 and 6800. A negative `rising`
 * lets them sink; `poof` with -0.4 ends between 760 and 3160. Below about -0.69 the lowest pitches
 * would drop under zero.
 */
const sparks = (s: Sampler, seconds: number, seed: number, rising = 1) =>
  scatter(
    s,
    seconds,
    38,
    (random, time) =>
      ring(s, [[1800 + (rising * time * 2600) / seconds + random() * 2400, 0.5, 0.05 + random() * 0.08]]),
    seed,
  );
/**
 * The pitch is a function because its users bend it: `honk` falls from 290 to about 269 in 0.16
 * seconds, and the last note of `sadTrombone` gets a wobble that grows to 3 percent over half a
 * second. `tada` instead holds each pitch and puts its long voices up to 0.3 percent out of tune,
 * which makes the chord sound like several players.
 */
const horn = (s: Sampler, seconds: number, pitch: (time: number) => number) =>
  s.biquad(s.tone(seconds, pitch, swelling(seconds, 0.25), 'saw'), {
    type: 'lowpass',
    // The filter opens from 700 and closes again along with the note, like a hand or mute before
    // the bell. A fixed filter would leave a flat buzz.
    at: (t) => 700 + 1300 * swelling(seconds, 0.5)(t),
  });

/** What only films and games say with sounds: jokes, magic, and a machine's answers. */
export const signs = {
  magic: once(
    0.45,
    (s, seed) =>
      s.mix([sparks(s, 1.1, seed), 0], [s.tone(1.1, sliding(330, 1320, 1.1), (t) => 0.25 * swelling(1.1)(t)), 0]),
    0.5,
  ),
  sparkle: once(0.3, (s, seed) => sparks(s, 0.6, seed), 0.4),
  poof: once(
    0.55,
    (s, seed) =>
      s.mix(
        [burst(s, 150, 2600, 0.12, seed, 0.02), 0],
        [thud(s, 160, 60, 0.05), 0, 0.6],
        [sparks(s, 0.5, seed, -0.4), 0.08, 0.3],
      ),
    0.3,
  ),
  teleport: once(
    0.45,
    (s, seed) =>
      s.mix(
        [s.tone(0.9, (t) => 200 + 1700 * (t / 0.9) ** 2 + 130 * Math.sin(t * 130), swelling(0.9), 'triangle'), 0],
        [sparks(s, 0.9, seed), 0.2, 0.5],
      ),
    0.5,
  ),
  curse: once(
    0.5,
    (s, seed) =>
      s.mix(
        [s.tone(1.2, sliding(520, 70, 1.2), swelling(1.2, 0.5), 'saw'), 0, 0.5],
        [s.tone(1.2, sliding(551, 74, 1.2), swelling(1.2, 0.5), 'saw'), 0, 0.5],
        [band(s, s.noise(1.2, swelling(1.2), seed), 200, 1800), 0, 0.4],
      ),
    0.5,
  ),
  zap: once(0.5, (s, seed) =>
    band(
      s,
      s.noise(0.4, (t) => Math.exp(-t / 0.16) * Number(drift(130, seed)(t) > 0.42), seed),
      600,
      9000,
    ),
  ),
  charge: once(0.4, (s) => s.tone(1.2, sliding(110, 1500, 1.2), (t) => (t / 1.2) ** 1.5, 'saw')),
  powerUp: once(0.35, (s) => keys(s, [60, 64, 67, 72, 76, 79], 0.06, 0.09, 'square')),
  boing: once(0.5, (s) =>
    s.tone(0.7, (t) => 170 + 95 * Math.sin(t * (34 + t * 40)) * Math.exp(-t * 2.5) + t * 60, fading(0.24), 'triangle'),
  ),
  pop: once(0.45, (s) => s.tone(0.07, sliding(420, 1250, 0.05), fading(0.018))),
  squeak: once(0.35, (s) =>
    repeat(s, [0, 0.17], (index) =>
      s.tone(0.12, sliding(index ? 1500 : 1100, index ? 1050 : 1750, 0.12), swelling(0.12, 0.5), 'triangle'),
    ),
  ),
  splat: once(0.65, (s, seed) =>
    s.mix(
      [burst(s, 250, 2600, 0.05, seed), 0],
      [thud(s, 190, 70, 0.04), 0],
      [
        scatter(s, 0.3, 60, (random) => s.tone(0.03, sliding(300 + random() * 500, 900, 0.03), swelling(0.03)), seed),
        0.04,
        0.5,
      ],
    ),
  ),
  slideUp: once(0.35, (s) => s.tone(0.6, sliding(420, 1700, 0.6), swelling(0.6, 0.4))),
  slideDown: once(0.35, (s) => s.tone(0.8, sliding(1700, 260, 0.8), swelling(0.8, 0.4))),
  honk: once(0.5, (s) => repeat(s, [0, 0.2], () => horn(s, 0.16, (t) => 290 - t * 130))),
  sadTrombone: once(
    0.5,
    (s) =>
      s.mix(
        ...[58, 57, 56, 55].map(
          (key, index): Layer => [
            horn(
              s,
              index === 3 ? 1.3 : 0.36,
              (t) => pitchOf(key) * (1 + (index === 3 ? 0.03 * Math.sin(t * 34) * Math.min(1, t * 2) : 0)),
            ),
            index * 0.42,
          ],
        ),
      ),
    0.25,
  ),
  tada: once(
    0.55,
    (s) =>
      s.mix(
        ...[60, 64, 67, 72].flatMap((key, voice): Layer[] => [
          [horn(s, 0.13, () => pitchOf(key)), 0, 0.5],
          [horn(s, 1, () => pitchOf(key) * (1 + voice * 0.001)), 0.17, 0.5],
        ]),
      ),
    0.35,
  ),
  drumroll: once(
    0.5,
    (s, seed) =>
      s.mix(
        ...Array.from(
          { length: 42 },
          (_, index): Layer => [burst(s, 300, 6000, 0.02, seed + index), index * 0.036, 0.3 + index / 60],
        ),
        [burst(s, 2500, 11000, 0.4, seed), 1.55, 1.2],
        [thud(s, 120, 50, 0.08), 1.55, 1.4],
      ),
    0.2,
  ),
  badumtss: once(
    0.65,
    (s, seed) =>
      s.mix(
        [thud(s, 210, 130, 0.05), 0],
        [thud(s, 150, 90, 0.06), 0.18],
        [burst(s, 3000, 12000, 0.3, seed), 0.42, 0.9],
        [thud(s, 90, 45, 0.06), 0.42],
      ),
    0.2,
  ),
  suspense: once(
    0.55,
    (s) =>
      s.mix(...[36, 39, 42, 45].map((key) => s.tone(1.8, pitchOf(key + 12), fading(0.6, 0.01), 'saw')), [
        thud(s, 70, 36, 0.3),
        0,
        2,
      ]),
    0.5,
  ),
  click: once(0.14, (s, seed) => burst(s, 1200, 6500, 0.004, seed), 0),
  hover: once(0.08, (s) => s.tone(0.05, 1250, fading(0.01)), 0),
  accept: once(0.3, (s) => keys(s, [76, 83], 0.07, 0.08), 0),
  cancel: once(0.3, (s) => keys(s, [71, 64], 0.08, 0.08), 0),
  error: once(0.35, (s) => keys(s, [52, 51], 0.13, 0.12, 'square'), 0),
  message: once(0.32, (s) => keys(s, [79, 84, 88], 0.08, 0.16), 0.15),
  beep: once(0.25, (s) => s.tone(0.14, 1000, (t) => Number(t < 0.13), 'square'), 0),
  pickUp: once(0.32, (s) => keys(s, [83, 88], 0.06, 0.12, 'square'), 0),
  bonus: once(0.34, (s) => keys(s, [72, 76, 79, 84, 88], 0.07, 0.14), 0.1),
  hurt: once(
    0.45,
    (s, seed) =>
      s.mix([s.tone(0.2, sliding(330, 130, 0.2), fading(0.07), 'saw'), 0], [burst(s, 400, 2600, 0.03, seed), 0, 0.6]),
    0.05,
  ),
  jump: once(0.32, (s) => s.tone(0.2, sliding(260, 720, 0.16), fading(0.09), 'square'), 0),
  gameOver: once(0.4, (s) => keys(s, [67, 63, 60, 55, 48], 0.18, 0.22, 'square'), 0.2),
  victory: once(0.45, (s) => keys(s, [60, 60, 60, 65, 69, 67, 65, 72], 0.14, 0.22, 'square'), 0.2),
} as const;
