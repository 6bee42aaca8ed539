/*
 * Sets out everything that is heard in the film on one time line, counted in seconds from its
 * start. The songs are written as notation, and small helpers turn a time or a span into rows of
 * music or effects that are spread into the lists of the exported object. Blows, pops, shakes and
 * falls take their times from the modules that own them, so these sounds move when the event
 * moves. The other times are plain numbers and have to be shifted by hand. The shanty is placed
 * backwards from each blow, so that the blow cuts it off at a chosen bar.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Instrument } from '#lib/music/instruments.ts';
import type { Song } from '#lib/music/notation.ts';
import { fanfare } from '../kit/fanfare.ts';
import { benchFalls, pops } from './bench.ts';
import { tapeLands } from './finale.ts';
import { shakes } from './moves.ts';
import { bangs, cast, duration, speech } from './script.ts';

/** Small, breathy, and proud of having come so far. */
const concertina = {
  like: 'accordion',
  attack: 0.018,
  release: 0.09,
  cutoff: 1900,
  vibrato: 16,
  level: 0.17,
  room: 0.2,
} as const satisfies Partial<Instrument> & { like: string };
/**
 * The names must match the parts in the songs: 'concertina' carries the melody and 'left' the
 * accompanying pattern. The left hand is the same instrument, only quieter and duller, so a change
 * to the concertina's attack or vibrato reaches both.
 */
const players = { concertina, left: { ...concertina, level: 0.055, cutoff: 1200 } };

/**
 * One bar has four beats, so it lasts 240 / 132, about 1.82 seconds. The shanty takes its bpm from
 * here and its entries are reckoned back in these bars, so a new tempo keeps blow and bar
 * together.
 */
export const tempo = { bpm: 132, bar: (4 * 60) / 132 } as const;
/** Eight bars and a last chord. Three times something happens in the seventh. */
export const shanty: Song = {
  title: 'Чуть-чуть не доиграл',
  bpm: tempo.bpm,
  level: 0.95,
  players,
  sections: {
    tune: {
      chords: 'Dm C Dm A7 Dm C Bb A7',
      concertina:
        'D F A d A F D2 | E G c e c G E2 | F A d f d A F A | ^c A E A ^c e a2 | d2 f d A2 d A | c2 e c G2 c G | _B d g f d _B d f | e ^c A ^c e g a2',
      left: 'r...x...f...x...',
      tom: 'x.......x...x...',
      snare: '....x..o....x.oo',
    },
    end: {
      chords: 'D D',
      concertina: '[d^fa]8 | z8',
      left: 'x---------------',
      kick: 'x...............',
      crash: 'x...............',
    },
  },
  form: 'tune end',
};
const upbeat: Song = {
  title: 'Вступление',
  bpm: tempo.bpm,
  players,
  sections: {
    a: {
      chords: 'Dm A7',
      concertina: 'D F A d f2 e2 | ^c2 A2 z4',
      left: 'r...x...f...x...',
      snare: '....x.......x.xx',
      tom: 'x.......x.......',
    },
  },
  form: 'a',
};
/** There is soot in the bellows. */
const tired: Song = {
  title: 'С копотью в мехах',
  bpm: 76,
  swing: 0.1,
  players: { ...players, concertina: { ...concertina, attack: 0.09, vibrato: 38, cutoff: 1300 } },
  sections: {
    a: {
      chords: 'Dm Gm Dm A7',
      concertina: 'D2 F A4 | _B2 A G4 | F2 E D2 z2 | E2 ^C2 A,2 z2',
      left: 'r.......x.......',
      softKick: 'x...............',
    },
  },
  form: 'a a',
};
/** Boots on stairs, and nothing else. */
const hurry: Song = {
  title: 'Торопится',
  bpm: 176,
  sections: {
    a: { chords: 'Dm Dm Dm Dm', tom: 'x.x.x.x.x.x.x.x.', snare: '..o...o...o...oo', kick: 'x...x...x...x...' },
  },
  form: 'a a',
};

/**
 * A footstep every 0.27 seconds, the first exactly at the start. The count is rounded down, so no
 * step falls after the end: from 18.75 to 19.4 there is room for 2.4 steps, and two are heard, at
 * 18.75 and 19.02. A span shorter than 0.27 is silent, and a change of floor needs a second call
 * with another sound.
 */
const run = (
  from: number,
  to: number,
  level: number,
  pan = 0,
  sound: 'stepStone' | 'stepWood' | 'stepGravel' = 'stepStone',
) =>
  steps(
    sound,
    Array.from({ length: Math.floor((to - from) / 0.27) }, (_, at) => from + 0.27 * at),
    { level, pan },
  );
/** A blow, the room that answers, and what comes down afterwards. */
const bang = (at: number, level: number, pitch = 1): EffectCue[] => [
  [at, 'blast', { level, pitch, room: 1.6 }],
  [at + 0.03, 'blast', { level: 0.5 * level, pitch: 0.6 * pitch, seed: 3 }],
  ...steps('clang', [at + 0.7, at + 0.95, at + 1.25], { level: 0.12 * level, pitch: 1.2 }),
];
/**
 * Starts the shanty six bars, about 10.9 seconds, before the blow and ends it on the blow, so the
 * tune breaks off where its seventh bar would begin. The start is reckoned from the end, so a blow
 * earlier than 10.9 would ask for a start before zero. The last blow does not use this: there the
 * music begins eight bars ahead, about 14.5 seconds, and the closing chord falls on the blow
 * itself.
 */
const toBang = (at: number): readonly [Song, number, number, number, number] => [
  shanty,
  at - 6 * tempo.bar,
  at,
  0.62,
  0.015,
];

/**
 * A bed gives its sound, start, end and level, and beds may overlap, as fire and wind do from 89.5
 * to 95. Between 87.4 and 88.4 no bed runs, so the effects stand alone there. In the effects a
 * single sound is one row, while steps, run and bang give several and must be spread. The rows are
 * only roughly in order of time: the run from 41 stands after the gun at 41.17. The last blow is
 * three bangs, at 0, 0.12 and 0.58 seconds, each with a different pitch.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  room: 0.5,
  beds: [
    ['room', 2.2, 17.4, 0.4],
    ['wind', 17.6, 23.9, 0.35],
    ['fire', 23.9, 30.7, 0.16, 0.3],
    ['wind', 30.7, 35.3, 0.45],
    ['room', 35.3, 45.4, 0.35],
    ['wind', 45.4, 50.2, 0.35],
    ['room', 50.2, 64, 0.6],
    ['wind', 64, 87.4, 0.28],
    ['fire', 88.4, 95, 0.3],
    ['wind', 89.5, 95, 0.3],
  ],
  music: [
    [upbeat, 0.1, 3.6, 0.6, 0.05],
    toBang(bangs[0]),
    [hurry, 18.75, 20.7, 0.55, 0.02],
    toBang(bangs[1]),
    toBang(bangs[2]),
    [tired, 50.6, 63.9, 0.5, 0.3],
    // Nobody stops them any more: the last blow is the last beat.
    [shanty, bangs[3] - 8 * tempo.bar, bangs[3] + 2.6, 0.75, 0.02],
    [{ ...fanfare('accordion', 1), players: { solo: { ...concertina, level: 0.13 } } }, 95, 106, 0.55, 0.1],
    [tired, 106.1, 109.3, 0.4, 0.2],
  ],
  effects: [
    [2.2, 'click', { level: 0.6, pan: -0.3 }],
    ...steps('static', [2.3], { level: 0.1, seconds: 0.25, pan: -0.3 }),
    [8.3, 'knock', { level: 0.3 }],
    [10.45, 'swish', { level: 0.6 }],
    [10.75, 'crash', { level: 0.75, pan: 0.6 }],
    ...steps('clang', [11, 11.2, 11.62], { level: 0.3, pan: 0.6, pitch: 1.5 }),
    [12, 'paper', { level: 0.6 }],
    [13.2, 'pour', { level: 0.42, seconds: 3, pitch: 1.7, pan: 0.1 }],
    [16.5, 'click', { level: 0.7 }],
    ...steps('tick', [16.7, 16.84, 16.98, 17.12, 17.26], { level: 0.5 }),
    ...bang(bangs[0], 1.2),
    ...bang(17.95, 0.6, 1.2),
    ...run(18.75, 19.4, 0.7),
    [19.3, 'whoosh', { level: 0.8 }],
    [19.9, 'blast', { level: 0.6, pitch: 1.3 }],
    [20.65, 'bodyFall', { level: 0.6 }],
    ...bang(20.75, 0.85, 0.9),
    [23.9, 'click', { level: 0.4, pan: -0.3 }],
    [28.9, 'clang', { level: 0.3, pitch: 1.6 }],
    [29.3, 'click', { level: 0.7 }],
    ...steps('tick', [29.42, 29.52, 29.62], { level: 0.45 }),
    [pops.pipe, 'ding', { level: 0.85 }],
    [pops.pipe + 0.02, 'whoosh', { level: 0.5 }],
    [30.78, 'whoosh', { level: 0.3, pitch: 0.8 }],
    ...steps('clang', [31.06, 31.3, 31.5], { level: 0.4, pitch: 1.3, pan: 0.2 }),
    ...steps('beep', [31.6, 31.8, 32, 32.2], { level: 0.16, pitch: 1.2, pan: 0.2 }),
    ...steps('cannon', [32.342, 32.642, 32.942], { level: 0.5, pitch: 1.5 }),
    ...steps('blast', [33.24, 33.54, 33.84], { level: 0.3, pitch: 1.2, pan: 0.5 }),
    [33.4, 'swish', { level: 0.5 }],
    [34.05, 'fire', { level: 0.5, seconds: 0.5, pan: 0.3 }],
    ...bang(bangs[1], 1.1),
    ...steps('clang', [34.75, 34.9, 35.02, 35.2], { level: 0.5, pitch: 0.9 }),
    [35.35, 'cork', { level: 0.6 }],
    [37.5, 'servo', { level: 0.55, seconds: 1.6, pan: 0.2 }],
    ...steps('slap', shakes, { level: 0.35, pitch: 0.8 }),
    [40.95, 'servo', { level: 0.5, seconds: 0.3 }],
    [41.17, 'machineGun', { level: 0.7, seconds: 1.15, pan: 0.25 }],
    ...run(41, 41.9, 0.25),
    [41.98, 'bodyFall', { level: 0.35 }],
    [43.3, 'splat', { level: 0.6 }],
    [43.42, 'glass', { level: 0.12 }],
    [44.85, 'click', { level: 0.6 }],
    ...steps('ding', [pops.volley, pops.volley + 0.13, pops.volley + 0.26], { level: 0.7 }),
    [45.5, 'scratch', { level: 0.2, seconds: 0.8, pitch: 0.5 }],
    ...steps('clang', [45.6, 45.95, 46.25, 46.5, 47.1, 47.4, 47.7], { level: 0.2, pitch: 1.8 }),
    [47, 'servo', { level: 0.6, seconds: 1.2, pitch: 0.85 }],
    ...steps('beep', [47.6, 47.85, 48.05, 48.18], { level: 0.18 }),
    ...bang(bangs[2], 1.15, 0.95),
    [49.3, 'clang', { level: 0.4, pitch: 0.6 }],
    [52.75, 'knock', { level: 0.3, pitch: 1.5 }],
    ...steps('tick', [55.5, 55.75, 56, 56.25], { level: 0.3 }),
    [pops.coal, 'ding', { level: 0.85 }],
    [58.3, 'bite', { level: 1 }],
    ...steps('bite', [58.55, 58.75, 58.95], { level: 0.45, pitch: 0.8 }),
    [60.05, 'gasp', { level: 0.3 }],
    [benchFalls - 0.5, 'doorCreak', { level: 0.5, seconds: 0.5 }],
    [benchFalls + 0.15, 'crash', { level: 0.9, pitch: 0.8 }],
    ...run(66.4, 68.7, 0.2, -0.5),
    ...run(68.8, 71.9, 0.4, 0, 'stepGravel'),
    ...run(73.4, 74.6, 0.5, 0.2),
    ...run(74.6, 75.55, 0.6, 0, 'stepWood'),
    ...steps('pop', [75.95, 76.35, 76.75, 77.15], { level: 0.8, pitch: 0.6 }),
    ...steps('splat', [76.15, 76.55, 76.95, 77.35], { level: 0.3, pitch: 1.4 }),
    ...steps(
      'tick',
      Array.from({ length: 14 }, (_, at) => 80.2 + at * 0.5),
      { level: 0.32 },
    ),
    ...run(82.6, 83.25, 0.5),
    ...run(83.25, 84.1, 0.5),
    [86.98, 'click', { level: 0.8, pitch: 0.6 }],
    [87.2, 'ding', { level: 1 }],
    ...bang(bangs[3], 1.4, 0.85),
    ...bang(bangs[3] + 0.12, 0.8, 1.1),
    ...bang(bangs[3] + 0.58, 0.9, 0.7),
    ...steps('bodyFall', [89.9, 90.3, 91.6, 92.1], { level: 0.16, pitch: 1.5 }),
    ...steps('clang', [tapeLands, tapeLands + 0.35, tapeLands + 0.6], { level: 0.45, pitch: 0.8, pan: 0.3 }),
    [90.4, 'slideDown', { level: 0.35, seconds: 0.6 }],
    [91.05, 'bodyFall', { level: 1 }],
    [91.1, 'clang', { level: 0.3 }],
    [93.3, 'slap', { level: 0.35, pitch: 1.4 }],
    [93.36, 'ding', { level: 0.5, pitch: 1.3 }],
    [101.72, 'swish', { level: 0.5, pitch: 0.7 }],
    [101.91, 'clang', { level: 0.35, pitch: 0.5 }],
    [109.1, 'click', { level: 0.5 }],
    ...bang(109.38, 0.5, 1.3),
    [111, 'ding', { level: 0.35 }],
  ],
};
