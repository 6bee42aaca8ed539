/*
 * Puts together the whole soundtrack of the film as one exported value, with times in seconds on
 * the film's own clock. A waiting melody is arranged in three ways and laid under different
 * stretches, while beds and effects are plain tables of times. The cuckoo is computed sample by
 * sample and needs the track's rate, so it is added last, in `more`, from its own table of calls.
 * Some calls take their time from `strikes`; the other times are written out and have to be moved
 * by hand when a cut moves.
 */
import { type FilmSound, make, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { fanfare } from '../kit/fanfare.ts';
import { cast, duration, speech, strikes } from './script.ts';

/** What one hears while one is being put through. After three months one knows it by heart. */
const chords = 'G Em C D7 G Em A7 D7 G G7 C Cm G D7 G G';
/**
 * Sixteen bars for the sixteen chords above. The lengths in each bar add up to 6, as in d4 B2 or
 * e2 c2 A2, so a bar that is changed must keep that sum and the count must stay equal.
 */
const tune =
  'd4 B2 | g4 e2 | e2 c2 A2 | ^F6 | d4 B2 | g4 b2 | a2 g2 e2 | d6 | d4 B2 | f4 d2 | e4 c2 | _e4 c2 | d2 B2 G2 | A4 ^F2 | G6 | z6';
/**
 * Chords, tune and tempo are the same for all three; only the players differ. The organ alone gets
 * `deep` and `pad`, both as players and as patterns, and the two must be named alike. For the
 * others the spread of `false` adds nothing. A pattern has twelve characters, as many as `bar`
 * says.
 */
const hold = (who: 'organ' | 'whistle' | 'receiver'): Song => ({
  title: 'Ожидайте ответа',
  bpm: 132,
  bar: 12,
  players:
    who === 'whistle'
      ? { tune: { like: 'whistle', level: 0.34, room: 0.5 } }
      : who === 'organ'
        ? { tune: 'organ', deep: { like: 'organ', octave: -1, level: 0.1 }, pad: { like: 'organ', level: 0.07 } }
        : { tune: { like: 'organ', cutoff: 1500, level: 0.1 } },
  sections: {
    a: {
      chords,
      tune,
      ...(who === 'organ' && { deep: 'r-----------', pad: '....x-..x-..' }),
    },
  },
  form: 'a a',
});
const organ = hold('organ');
const whistles = hold('whistle');
const receiver = hold('receiver');

/** Two wooden pipes, a third apart, and a small bellows that is proud of it. */
const cuckoo = (rate: number) =>
  make(0.86, rate, (t, random) => {
    // One note that begins at `from` and lasts 0.34 seconds, with silence on both sides. It swells
    // for 0.02 seconds and fades over the last 0.09, so it neither starts nor ends with a click:
    // at u = 0.01 and again at u = 0.295 it has half its loudness.
    const pipe = (from: number, pitch: number) => {
      const u = t - from;
      if (u < 0 || u > 0.34) return 0;
      const loud = Math.min(1, u / 0.02) * Math.min(1, (0.34 - u) / 0.09);
      const phase = 2 * Math.PI * pitch * u;
      return (
        loud * (Math.sin(phase) + 0.22 * Math.sin(2 * phase) + 0.07 * Math.sin(3 * phase) + 0.05 * (random() - 0.5))
      );
    };
    // The second note ends at 0.48 + 0.34 = 0.82, within the 0.86 asked for above. The notes do
    // not overlap, so the sum stays below 0.7. The gap of 0.48 is also the one in `birdAt`, which
    // keeps beak and voice together.
    return 0.5 * (pipe(0, 740) + pipe(0.48, 587));
  });
/** In his hut it is loud. One hears it four kilometres away. */
const heard: readonly (readonly [at: number, level: number, pan: number, room: number])[] = [
  [strikes[0], 0.9, -0.2, 0.2],
  [13.3, 0.14, 0.5, 0.8],
  [strikes[1], 0.34, 0.4, 0.9],
  [26.2, 0.22, 0.5, 0.6],
  [42.2, 0.2, -0.4, 0.9],
  [strikes[2], 0.34, 0.4, 0.9],
  [strikes[3], 1.1, -0.3, 0.2],
  [strikes[4], 0.4, 0.4, 0.9],
  [84, 0.7, 0.2, 0.3],
  [90.9, 0.75, -0.3, 0.1],
];

/**
 * Many limits here are cuts of the picture: the engine starts at 4.83 with the first drive, and
 * the last bed ends at 77, where the row and the fanfare begin.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  room: 0.25,
  beds: [
    ['wind', 0.4, 4.9, 0.35],
    ['engine', 4.83, 13.2, 0.2, -0.2],
    ['wind', 14.2, 22.6, 0.2],
    ['wind', 22.6, 24.7, 0.12],
    ['wind', 28.5, 30, 0.25],
    ['engine', 30, 39.96, 0.2, -0.2],
    ['wind', 39.96, 47.05, 0.25],
    ['crickets', 47.05, 48.35, 0.5],
    ['wind', 48.35, 57.3, 0.35],
    ['room', 57.3, 66.45, 0.4],
    ['engine', 66.45, 70.55, 0.2, -0.2],
    ['wind', 70.55, 77, 0.2],
  ],
  music: [
    [whistles, 0.9, 4.7, 0.45, 0.4],
    // From the soap dish, then from his left ear.
    [receiver, 24.75, 28.5, 0.35, 0.05],
    [organ, 28.5, 39.9, 0.5, 0.1],
    [receiver, 45.7, 47.05, 0.35, 0.1],
    [whistles, 47.05, 50.9, 0.5, 0.05],
    [receiver, 50.9, 57.4, 0.22, 0.2],
    [organ, 66.45, 70.5, 0.42, 0.1],
    [fanfare('whistle'), 77, 88, 0.55, 0.1],
    [receiver, 88.3, 93.8, 0.5, 0.2],
  ],
  effects: [
    [2.45, 'carPasses', { level: 1, seconds: 2.6 }],
    [8.45, 'boing', { level: 0.35, pitch: 1.5 }],
    ...steps('squeak', [8.75, 9.2, 9.66, 10.15, 10.7], { level: 0.09, pitch: 1.5 }),
    [12.22, 'click', { level: 0.5 }],
    [14.3, 'pickUp', { level: 0.15 }],
    [14.22, 'coin', { level: 0.4 }],
    // He holds his breath for this.
    ...steps('heartbeat', [22.7, 23.2], { level: 0.6 }),
    ...steps('stepGravel', [23.98, 24.1, 24.22, 24.34, 24.46], { level: 0.3, pan: -0.4 }),
    ...steps('splash', [25.5, 26], { level: 0.45 }),
    ...steps('drip', [26.7, 27.25, 27.8, 28.2], { level: 0.35 }),
    [28.5, 'carPasses', { level: 0.5, seconds: 1.6, pan: 0.3 }],
    [28.62, 'boing', { level: 0.2, pitch: 0.7 }],
    [31.6, 'carPasses', { level: 0.5, seconds: 2 }],
    ...steps('stepGravel', [32.15, 32.42, 32.8, 33.06, 33.3], { level: 0.35 }),
    ...steps('squeak', [35.95, 36.25, 69.95, 70.25], { level: 0.12, pitch: 1.5 }),
    ...steps('coin', [39.1, 39.45], { level: 0.1, pitch: 0.8 }),
    [41.95, 'whoosh', { level: 0.9 }],
    ...steps('owl', [47.4], { level: 0.4, pan: 0.4 }),
    ...steps('stepWood', [48.4, 48.75, 49.1, 49.5, 49.9, 50.3], { level: 0.3 }),
    [51.75, 'swish', { level: 0.35 }],
    [53.4, 'click', { level: 0.4 }],
    ...steps('bite', [54.2, 54.5, 54.85], { level: 0.25, pan: 0.2 }),
    [56.35, 'slap', { level: 0.25, pan: 0.3, pitch: 0.8 }],
    ...steps('stepGravel', [56.2, 56.35, 56.5, 56.7, 56.85, 57.05], { level: 0.25 }),
    ...steps('tick', [57.5, 58, 58.5, 59, 59.5, 61.5, 62, 62.5, 62.9, 64.9, 65.4, 65.9], { level: 0.28, pan: -0.4 }),
    ...steps('knock', [58.79, 59.2], { level: 0.3, pitch: 1.5 }),
    ...steps('stepWood', [59.85, 60.3, 60.75, 61.1], { level: 0.1, pitch: 1.2, pan: -0.3 }),
    [62, 'cloth', { level: 0.3, pan: -0.2 }],
    [62.5, 'sword', { level: 0.3, pan: -0.2 }],
    [62.8, 'drumroll', { level: 0.25, seconds: 0.55 }],
    [63.34, 'slideUp', { level: 0.3, pitch: 1.5 }],
    [63.47, 'knock', { level: 1, pitch: 1.2 }],
    [63.5, 'boing', { level: 0.6 }],
    [64.2, 'bodyFall', { level: 1, pan: -0.2 }],
    [73.3, 'reload', { level: 0.6 }],
    [74, 'rifle', { level: 1 }],
    [74.25, 'bodyFall', { level: 0.25, pan: 0.2 }],
    [74.45, 'reload', { level: 0.6, pitch: 1.05 }],
    [74.6, 'coin', { level: 0.3 }],
    [75.4, 'rifle', { level: 1, pitch: 0.98 }],
    [75.62, 'bodyFall', { level: 0.2 }],
    [75.75, 'busyTone', { level: 0.4, seconds: 1.25 }],
    [78.35, 'swish', { level: 0.3 }],
    [84.15, 'clang', { level: 0.3, pitch: 0.6 }],
    [90.86, 'boing', { level: 0.4, pitch: 1.3 }],
    [91.75, 'hangUp', { level: 0.5 }],
    [92.6, 'horse', { level: 0.4, room: 2 }],
  ],
  // The bird is computed once and laid in ten times, so the calls differ only in level, pan and
  // room.
  more(track) {
    const bird = cuckoo(track.rate);
    for (const [at, level, pan, room] of heard) track.add(bird, at, level, pan, room);
  },
};
