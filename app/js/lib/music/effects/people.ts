/*
 * Builds the sounds of people: steps, blows, breath, laughter and whole crowds. Impacts are mixed
 * from thuds and bursts of noise, while voices are written as lists of notes and handed to the
 * singer. Crowds repeat this for each person with a throat and notes of their own, and applause
 * scatters a small stock of claps over time. Chance comes from generators started with the seed,
 * so the order in which numbers are drawn is part of the result: one more draw changes everything
 * drawn after it.
 */
import { mulberry32 } from '../../random.ts';
import { type Layer, type Sampler, type Samples, sliding, swelling } from '../samples.ts';
import { sing, type Throat } from '../singer.ts';
import type { SungNote } from '../singing.ts';
import { band, burst, drift, lasting, once, repeat, scatter, thud } from './strokes.ts';

/**
 * Halves the level, so the numbers in the table compare steps with each other only. `stepFloor`
 * with 0.3 ends up at 0.15, which `makeEffect` aims about 10 decibels below a voice.
 */
const step = (level: number, make: (s: Sampler, seed: number) => Samples) => once(level * 0.5, make, 0.2);

/** Heel, then toe. */
const shoe = (s: Sampler, pitch: number, low: number, high: number, seed: number) =>
  s.mix(
    [thud(s, pitch, pitch * 0.6, 0.02), 0, 0.8],
    [burst(s, low, high, 0.012, seed), 0, 1],
    [burst(s, low * 1.2, high, 0.01, seed + 1), 0.075, 0.45],
  );
/**
 * Many tiny grains make up one crunch, densest where the swell peaks. Each grain's upper edge lies
 * at random between `low` and `high`, so it never falls under the lower edge: gravel, from 1200 to
 * 7000, gets 4100 for a random 0.5.
 */
const crunch = (s: Sampler, low: number, high: number, perSecond: number, seed: number, seconds = 0.2) =>
  scatter(
    s,
    seconds,
    (time) => perSecond * swelling(seconds, 0.6)(time),
    (random) => burst(s, low, low + (high - low) * random(), 0.002 + random() * 0.004, Math.floor(random() * 1e6)),
    seed,
  );

/**
 * Times are in seconds from the start of the sound. Keys may be fractions, which the crowds use so
 * that people do not hit exactly the same pitch. The animals in nature.ts are written with this as
 * well.
 */
export const note = (
  at: number,
  length: number,
  key: number,
  vowel: string,
  onset: readonly string[] = [],
): SungNote => ({ at, length, key, vowel, onset, coda: [] });

/** Many throats at once, each with its own notes; men, women and a few children. */
function crowd(
  s: Sampler,
  count: number,
  seconds: number,
  seed: number,
  sings: (random: () => number) => SungNote[],
  throat: Throat = {},
): Samples {
  // All people draw from this one generator in turn, so a change in how many numbers `sings` takes
  // also alters everyone after the first. The seed is stretched so that this stream differs from
  // the one in `hands`, which gets the same seed in `crowdCheers`.
  const random = mulberry32(seed * 131 + 7);
  const layers: Layer[] = [];
  for (let person = 0; person < count; person++) {
    // Sizes run from 0.94 to 1.28.
    const size = 0.94 + random() * 0.34;
    // The voice shift follows the size, with up to 2 either way by chance: size 1.28 gives about
    // 10.6, size 0.94 about -2.3. Drawing both freely would produce large shifts on throats that
    // do not match them.
    const shift = (size - 1) * 38 + random() * 4 - 2;
    const notes = sings(random).sort((one, other) => one.at - other.at);
    // The given throat comes last and replaces these defaults, as `crowdGasps` does with its
    // breath of 1. Everyone is sung over the full time, so all layers can start at 0.
    const sound = sing(notes, { size, shift, breath: 0.25, vibrato: 0, fall: 2, ...throat }, seconds, s.rate);
    layers.push([sound, 0, 0.5 + random() * 0.5]);
  }
  return s.mix(...layers);
}

/** "Ha-ha-ha": it begins high and loud, and dies out. */
const laughter = (random: () => number, seconds: number): SungNote[] => {
  const notes: SungNote[] = [];
  const pace = 0.15 + random() * 0.07;
  // The letter а stands here four times out of seven, which makes it the likeliest vowel. One
  // laugh keeps the same vowel throughout.
  const vowel = 'аааэиоа'.charAt(Math.floor(random() * 7));
  let at = 0.15 + random() * 0.4;
  // No new round begins in the last half second. If the first start already lies beyond that, the
  // list stays empty.
  for (let round = 0; at < seconds - 0.5; round++) {
    // Four to nine syllables a round. With 6 of them the keys fall from 59 to 54, and each further
    // round starts one key lower.
    const count = 4 + Math.floor(random() * 6);
    for (let index = 0; index < count && at < seconds - 0.4; index++, at += pace)
      notes.push(note(at, pace * 0.5, 53 + 6 * (1 - index / count) - round, vowel, ['х']));
    // A pause for breath, 0.3 to 1.1 seconds on top of the last step.
    at += 0.3 + random() * 0.8;
  }
  return notes;
};

/** Hands of one listener. */
const clap = (s: Sampler, seed: number, random: () => number) => {
  // The shape of the hands: a middle of 900 gives a band from 540 to 2160, one of 1800 from 1080
  // to 4320.
  const middle = 900 + random() * 900;
  return burst(s, middle * 0.6, middle * 2.4, 0.009 + random() * 0.006, seed);
};
const hands = (s: Sampler, seconds: number, seed: number, people: number) => {
  const random = mulberry32(seed);
  // Only 24 different claps are computed and then shared by everyone. A full applause needs
  // hundreds, and making each afresh would cost far more without being heard.
  const strokes = Array.from({ length: 24 }, (_, index) => clap(s, index + 1, random));
  const layers: Layer[] = [];
  for (let person = 0; person < people; person++) {
    // Pace and loudness belong to the person and are drawn once; only the small variation in the
    // loop changes from clap to clap.
    const [pace, level] = [0.17 + random() * 0.12, 0.3 + random() * 0.7];
    // People stop somewhere in the last 30 percent, so the applause thins out instead of breaking
    // off.
    const until = seconds * (0.7 + random() * 0.3);
    // The start within the first half second and the 10 percent of play in each step keep the
    // clappers from falling into one beat.
    for (let at = random() * 0.5; at < until; at += pace * (0.9 + random() * 0.2))
      layers.push([strokes[Math.floor(random() * strokes.length)]!, at, level]);
  }
  // The silent layer covers the whole time, because the last clap may come well before the end. It
  // also gives the mix something to work on when there are no claps.
  return s.mix(new Float32Array(Math.ceil(seconds * s.rate)), ...layers);
};

/**
 * `bubble` and `sweep` are defined further down. That works because the functions here use them
 * only when a sound is made, so none may be run while the table is being built.
 */
export const people = {
  stepFloor: step(0.3, (s, seed) => shoe(s, 140, 500, 2600, seed)),
  stepWood: step(0.34, (s, seed) => s.mix(shoe(s, 105, 300, 1800, seed), [thud(s, 210, 180, 0.03), 0, 0.5])),
  stepStone: step(0.32, (s, seed) => shoe(s, 170, 1400, 5200, seed)),
  stepMetal: step(0.32, (s, seed) =>
    s.mix([shoe(s, 160, 900, 5000, seed), 0], [s.tone(0.3, 410 + (seed % 3) * 37, (t) => Math.exp(-t / 0.07)), 0, 0.4]),
  ),
  stepGravel: step(0.26, (s, seed) => crunch(s, 1200, 7000, 320, seed)),
  stepSnow: step(0.24, (s, seed) =>
    s.mix(crunch(s, 500, 2600, 420, seed, 0.26), [burst(s, 300, 1200, 0.05, seed, 0.05), 0, 0.5]),
  ),
  stepGrass: step(0.16, (s, seed) => crunch(s, 2200, 9000, 260, seed, 0.18)),
  stepCarpet: step(0.18, (s, seed) => s.mix(thud(s, 90, 60, 0.03), [burst(s, 200, 900, 0.02, seed, 0.01), 0, 0.7])),
  stepWater: step(0.3, (s, seed) =>
    s.mix(burst(s, 500, 3500, 0.06, seed, 0.02), [bubble(s, 500, 1100, 0.08), 0.05, 0.5]),
  ),
  slap: once(0.75, (s, seed) =>
    s.mix([burst(s, 900, 6500, 0.014, seed), 0], [burst(s, 300, 1500, 0.03, seed + 1), 0, 0.8]),
  ),
  punch: once(0.85, (s, seed) =>
    s.mix(
      [thud(s, 150, 55, 0.05), 0, 1],
      [burst(s, 250, 2400, 0.022, seed), 0, 0.9],
      [burst(s, 1500, 5000, 0.008, seed), 0.004, 0.4],
    ),
  ),
  bodyFall: once(0.8, (s, seed) =>
    s.mix(
      [thud(s, 95, 42, 0.09), 0],
      [burst(s, 120, 900, 0.06, seed), 0, 0.8],
      [thud(s, 110, 60, 0.05), 0.16, 0.5],
      [burst(s, 200, 1400, 0.04, seed), 0.17, 0.4],
    ),
  ),
  whoosh: once(0.4, (s, seed) => sweep(s, 0.42, 350, 2600, seed)),
  swish: once(0.34, (s, seed) => sweep(s, 0.2, 1200, 6000, seed)),
  cloth: once(0.2, (s, seed) =>
    band(
      s,
      s.noise(0.35, (t) => swelling(0.35)(t) * drift(40, seed)(t), seed),
      900,
      6000,
    ),
  ),
  heartbeat: once(0.6, (s) => repeat(s, [0, 0.24], (index) => thud(s, 62 - index * 8, 38, 0.07))),
  bite: once(0.4, (s, seed) =>
    s.mix(crunch(s, 1200, 6500, 500, seed, 0.12), [crunch(s, 900, 4000, 200, seed + 1, 0.3), 0.2, 0.5]),
  ),
  gulp: once(0.4, (s) => s.mix([bubble(s, 260, 620, 0.09), 0], [bubble(s, 200, 420, 0.12), 0.13])),
  kiss: once(0.3, (s, seed) =>
    s.mix([s.tone(0.1, sliding(900, 2300, 0.09), swelling(0.1, 2)), 0, 0.5], [burst(s, 1500, 6000, 0.006, seed), 0.09]),
  ),
  sneeze: once(0.7, (s, seed) => {
    const notes = [note(0.1, 0.28, 57, 'а'), note(0.62, 0.16, 62, 'и', ['п', 'ч', 'х'])];
    // The burst starts at 0.56, just ahead of the second note at 0.62, so the rush of air leads
    // into the voice.
    return s.mix(sing(notes, { breath: 0.5, fall: 3, clear: 2.2 }, 1, s.rate), [
      burst(s, 1800, 7000, 0.06, seed),
      0.56,
      0.35,
    ]);
  }),
  snore: once(0.4, (s) => {
    const nose = sing([note(0.1, 1.1, 33, 'ы')], { growl: 0.9, breath: 0.9, nose: 1, fall: 1 }, 1.4, s.rate);
    // Breathing in is sung for 1.4 seconds; breathing out is faint noise from 1.6 to 2.5, after a
    // short rest.
    return s.mix(nose, [band(s, s.noise(0.9, swelling(0.9)), 700, 2600), 1.6, 0.12]);
  }),
  gasp: once(0.35, (s, seed) =>
    s.formants(
      s.noise(0.45, (t) => Math.min(1, t / 0.25) ** 2 * Math.min(1, (0.45 - t) / 0.04), seed),
      [
        [700, 180, 1],
        [1400, 260, 0.9],
        [2700, 500, 0.7],
      ],
    ),
  ),
  scream: once(
    0.75,
    (s) =>
      sing([note(0.08, 1.1, 79, 'а')], { size: 1.2, growl: 0.25, vibrato: 0.9, breath: 0.2, fall: 5 }, 1.3, s.rate),
    0.3,
  ),
  laughMan: once(0.5, (s, seed) =>
    sing(laughter(mulberry32(seed + 2), 1.9), { breath: 0.25, fall: 2, shift: -6 }, 2, s.rate),
  ),
  laughWoman: once(0.5, (s, seed) =>
    sing(laughter(mulberry32(seed + 5), 1.9), { size: 1.18, breath: 0.25, fall: 2, shift: 6 }, 2, s.rate),
  ),
  laughEvil: once(
    0.7,
    (s) =>
      sing(
        Array.from({ length: 9 }, (_, index) => note(0.1 + index * 0.26, 0.17, 47 - index * 0.9, 'а', ['х'])),
        { size: 0.86, growl: 0.5, breath: 0.2, fall: 2 },
        2.6,
        s.rate,
      ),
    0.5,
  ),
  crowdLaughs: lasting(0.55, 3, (s, seconds, seed) =>
    crowd(s, 14, seconds, seed, (random) => laughter(random, seconds)),
  ),
  crowdGasps: once(
    0.5,
    (s, seed) =>
      s.mix(
        crowd(s, 12, 1.3, seed, (random) => [note(0.12 + random() * 0.12, 0.45, 58 + random() * 4, 'а')], {
          breath: 1,
          whisper: 0.6,
          fall: -2,
        }),
        [band(s, s.noise(0.5, swelling(0.5), seed), 700, 3800), 0.05, 0.4],
      ),
    0.25,
  ),
  crowdClaps: lasting(0.5, 4, (s, seconds, seed) => hands(s, seconds, seed, 45)),
  crowdCheers: lasting(0.6, 3.5, (s, seconds, seed) =>
    s.mix(
      [
        crowd(
          s,
          14,
          seconds,
          seed,
          (random) => [
            note(0.1 + random() * 0.3, seconds * (0.4 + random() * 0.4), 62 + random() * 7, random() < 0.6 ? 'а' : 'у'),
          ],
          { growl: 0.3, fall: 3 },
        ),
        0,
      ],
      [hands(s, seconds, seed, 25), 0, 0.7],
    ),
  ),
  crowdBoos: lasting(0.5, 3, (s, seconds, seed) =>
    crowd(
      s,
      16,
      seconds,
      seed,
      (random) => [note(0.1 + random() * 0.5, seconds * (0.4 + random() * 0.35), 49 + random() * 4, 'у')],
      { fall: 5, growl: 0.15 },
    ),
  ),
  crowdSighs: once(
    0.45,
    (s, seed) =>
      crowd(s, 12, 1.8, seed, (random) => [note(0.1 + random() * 0.15, 1 + random() * 0.3, 57 + random() * 3, 'о')], {
        fall: 6,
      }),
    0.25,
  ),
  crowdTalks: lasting(0.3, 8, (s, seconds, seed) =>
    crowd(s, 10, seconds, seed, (random) => {
      const notes: SungNote[] = [];
      // The step forward is at the end of the body, as it depends on the length drawn there. A
      // syllable lasts at most 0.21 seconds, so the last one ends before the sound does. Someone
      // who would start too late says nothing.
      for (let at = random() * 2; at < seconds - 0.4; ) {
        const length = 0.09 + random() * 0.12;
        notes.push(
          note(
            at,
            length,
            49 + random() * 6,
            'аоуэиы'.charAt(Math.floor(random() * 6)),
            ['т', 'н', 'к', 'р', 'л', 'с', 'в', 'м'].slice(Math.floor(random() * 8)).slice(0, 1),
          ),
        );
        // About one syllable in eight is followed by a longer pause, which breaks the babble into
        // phrases.
        at += length + 0.07 + (random() < 0.12 ? random() * 1.6 : 0);
      }
      return notes;
    }),
  ),
} as const;

export const bubble = (s: Sampler, from: number, to: number, seconds: number): Samples =>
  s.tone(seconds, sliding(from, to, seconds), swelling(seconds, 1.5));
export const sweep = (s: Sampler, seconds: number, low: number, high: number, seed: number): Samples => {
  // Moves in equal ratios, as the ear hears pitch: halfway between 350 and 2600 lies about 954,
  // not 1475. `low` must therefore be above zero.
  const middle = (time: number) => low * (high / low) ** swelling(seconds)(time);
  // Loudness and filter swell over the same time, so the sound is brightest around the moment when
  // it is loudest.
  return s.biquad(s.noise(seconds, swelling(seconds, 1.6), seed), { type: 'bandpass', at: middle, quality: 1.2 });
};
