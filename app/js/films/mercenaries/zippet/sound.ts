/*
 * Lays out the whole soundtrack as data on the film's clock. The songs at the top are scores that
 * the music list at the end plays in short excerpts. Two helpers turn a time span into step and
 * fall cues, which are spread into the effects list. runs puts the first step on from and stops
 * before to: 13.95 to 15.9 at 0.263 gives floor(7.41) = 7 steps, the last at 15.528. tumble builds
 * on runs, so a span shorter than 0.29 gives no steps: from 48.05 to 48.22 one hears just the
 * squeak, whoosh and fall.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Instrument } from '#lib/music/instruments.ts';
import type { Song } from '#lib/music/notation.ts';
import { fanfare } from '../kit/fanfare.ts';
import { cast, duration, speech } from './script.ts';

/** It plays as he talks: fast, through the nose, and sure of itself. */
const saxophone = {
  like: 'clarinet',
  wave: 'saw',
  unison: 4,
  attack: 0.018,
  decay: 0.16,
  sustain: 0.7,
  release: 0.07,
  cutoff: 1250,
  sweep: 1.5,
  sweepTime: 0.13,
  resonance: 1.9,
  vibrato: 24,
  level: 0.2,
  echo: 0.12,
  room: 0.25,
} as const satisfies Partial<Instrument> & { like: string };

/** Before the door: on tiptoe, with a nose for trouble. */
const tiptoe: Song = {
  title: 'На цыпочках',
  bpm: 126,
  swing: 0.3,
  level: 0.8,
  players: { sax: saxophone },
  sections: {
    a: {
      chords: 'Dm Dm Gm A7',
      sax: 'z2 D z F z G ^G | A z z2 z4 | z2 G z B z c ^c | d z c A G E ^C2',
      upright: 'r...f...r...f...',
      rim: '....x.......x...',
      hat: 'x.o.x.o.x.o.x.o.',
    },
  },
  form: 'a a',
};
/** How he runs. The drummer runs beside him. */
const sprint: Song = {
  title: 'Пять секунд',
  bpm: 172,
  swing: 0.1,
  level: 0.95,
  players: { sax: saxophone },
  sections: {
    a: {
      chords: 'Dm Dm C C Bb Bb A7 A7',
      sax: 'd f a f d f a d | c A F A d2 z2 | c e g e c e g c | B G E G c2 z2 | _B d f d _B d f _B | A F D F B2 z A | A ^c e g e ^c A G | E G A ^c e4',
      upright: 'r.f.o.f.r.f.o.a.',
      kick: 'x.....x.x.....x.',
      snare: '..o.x.o...o.x.oo',
      ride: 'x.x.x.x.x.x.x.x.',
    },
    b: {
      chords: 'Gm Gm Dm Dm Bb A7 Dm Dm',
      sax: 'g2 g f d _B G2 | _B d g d g2 z2 | f2 f e d A F2 | A d f d a2 z2 | _b a g f d f _B2 | a g e ^c A ^c e2 | d a f d A d f a | d4 z4',
      upright: 'r.f.o.f.r.f.o.a.',
      kick: 'x.....x.x.....x.',
      snare: '..o.X.o.x.o.X.oo',
      ride: 'x.x.x.x.x.x.x.x.',
      crash: 'x...............',
    },
  },
  form: 'a b a b',
};
/** While he explains himself, brushes keep his feet moving. */
const excuses: Song = {
  title: 'То есть не за что',
  bpm: 138,
  swing: 0.35,
  level: 0.6,
  players: { sax: saxophone },
  sections: {
    a: {
      chords: 'F D7 Gm C7',
      sax: 'z4 c d f2 | z4 ^f d A2 | z2 _B d g2 f d | e c z2 z4',
      upright: 'r...t...f...s...',
      brush: 'x.xxx.xxx.xxx.xx',
      rim: '....x.......x...',
    },
    b: {
      chords: 'F D7 Gm C7',
      sax: 'a2 f2 c2 z2 | z2 a ^f d z3 | g f d _B G2 z2 | z4 c e g _b',
      upright: 'r...t...f...s...',
      brush: 'x.xxx.xxx.xxx.xx',
      rim: '....x.......x...',
    },
  },
  form: 'a b a b a b a b',
};
/** The same run, after an hour of it. */
const breathless: Song = {
  title: 'Пять секунд, через час',
  bpm: 84,
  swing: 0.2,
  level: 0.8,
  players: { sax: { ...saxophone, attack: 0.07, vibrato: 46, cutoff: 800, level: 0.17 } },
  sections: {
    a: {
      chords: 'Dm Gm A7 Dm',
      sax: 'd f z a z2 f z | z2 d z _B3 z | A z ^c z2 e z2 | d4 z4',
      brush: 'x.....x...x.....',
      softKick: 'x...............',
      upright: 'r-----......f---',
    },
  },
  form: 'a',
};

/** Every second of running has nearly four steps. */
const runs = (sound: 'stepStone' | 'stepMetal', from: number, to: number, level: number, pan = 0, every = 0.263) =>
  steps(
    sound,
    Array.from({ length: Math.floor((to - from) / every) }, (_, at) => from + at * every),
    { level, pan },
  );
/** The large one: heavy steps, a trip, air, ground. */
const tumble = (from: number, trip: number, floor: number, pan = 0): EffectCue[] => [
  ...runs('stepStone', from, trip, 0.55, pan, 0.29),
  [trip, 'squeak', { level: 0.35, pitch: 0.8, pan }],
  [trip + 0.06, 'whoosh', { level: 0.4, pan }],
  [floor, 'bodyFall', { level: 1, pitch: 0.75, pan }],
  [floor + 0.02, 'slap', { level: 0.45, pitch: 0.5, pan }],
];

/**
 * The times here follow the cuts in stage.ts by hand, so a moved cut needs its sounds moved too:
 * the room bed starts at 25.87 for the hall at 25.874, and excuses returns at 53.33 with talk3.
 * The sprint breaks off 0.02 after he loses his footing (squeak at 17.42, music out at 17.44;
 * 28.62 and 28.64; 41.85 and 41.87), so a shifted tumble must take the end of its music along. The
 * effects are not in strict time order, since a spread helper may reach past the next entry: the
 * first tumble ends at 17.92, before the pour at 17.05.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  beds: [
    ['room', 0.6, 13.9, 0.5],
    ['wind', 6.9, 11.75, 0.3],
    ['birds', 15, 19.1, 0.5],
    ['wind', 19, 25.9, 0.35],
    ['room', 25.87, 31.4, 0.9],
    ['room', 31.5, 40.3, 0.5],
    ['birds', 40.3, 42.6, 0.4],
    ['room', 42.6, 71, 0.45],
  ],
  music: [
    [tiptoe, 2.4, 13.7, 0.55, 0.4],
    [sprint, 13.9, 17.44, 0.75, 0.02],
    [sprint, 18.1, 24.64, 0.8, 0.02],
    [sprint, 25.28, 28.64, 0.7, 0.02],
    [sprint, 30.4, 31.42, 0.5, 0.02],
    [excuses, 35.2, 40.3, 0.6, 0.1],
    [sprint, 40.3, 41.87, 0.65, 0.02],
    [excuses, 43.4, 48.2, 0.6, 0.05],
    [excuses, 49.12, 51.62, 0.6, 0.05],
    [excuses, 53.33, 55.3, 0.6, 0.05],
    [excuses, 57.42, 61, 0.6, 0.05],
    [excuses, 64.1, 65.9, 0.6, 0.05],
    [{ ...fanfare('clarinet'), players: { solo: saxophone } }, 71, 82, 0.55, 0.1],
    [breathless, 82.2, 90, 0.7, 0.2],
    [sprint, 90.12, 91.45, 0.6, 0.05],
  ],
  effects: [
    [0.7, 'cloth', { level: 0.4, pan: -0.3 }],
    [1.4, 'reload', { level: 0.35, pan: 0.3 }],
    [2.05, 'switch', { level: 0.6, pan: 0.5 }],
    [2.1, 'lift', { level: 0.45, seconds: 3 }],
    [5.12, 'clang', { level: 0.3, pitch: 0.5 }],
    ...steps('swish', [7.5, 8.05, 9.15, 10, 10.75], { level: 0.16 }),
    [8.3, 'pour', { level: 0.2, seconds: 0.8 }],
    [10.25, 'snore', { level: 0.3, seconds: 0.9, pan: -0.3 }],
    [13.2, 'reload', { level: 0.75 }],
    [13.7, 'whoosh', { level: 0.5 }],
    ...runs('stepStone', 13.95, 15.9, 0.5),
    // One: a hose.
    ...steps('boing', [16.08, 16.42], { level: 0.12, pitch: 0.6 }),
    ...tumble(16.5, 17.42, 17.9, 0.15),
    [17.05, 'pour', { level: 0.25, seconds: 1.4, pan: 0.5 }],
    [17.5, 'gasp', { level: 0.4, pan: 0.5 }],
    [18.3, 'jump', { level: 0.18 }],
    [18.36, 'whoosh', { level: 0.5 }],
    ...runs('stepStone', 18.9, 22.85, 0.5),
    [19.4, 'whoosh', { level: 0.7, pitch: 0.7 }],
    ...steps('ricochet', [20.62, 20.97, 21.3, 21.62], { level: 0.32, pan: 0.3 }),
    [22.88, 'whoosh', { level: 0.6 }],
    [23.38, 'boing', { level: 0.35, pitch: 1.5 }],
    // Two: a roller skate, and a soft landing.
    [24.62, 'squeak', { level: 0.5 }],
    [24.7, 'slideUp', { level: 0.3 }],
    [25.03, 'bodyFall', { level: 0.9, pitch: 0.7 }],
    [25.28, 'boing', { level: 0.85, pitch: 0.6 }],
    [25.3, 'gasp', { level: 0.6, pitch: 0.7 }],
    ...runs('stepStone', 25.9, 26.45, 0.6),
    [26.45, 'whoosh', { level: 0.4, room: 2 }],
    ...runs('stepStone', 27.35, 28, 0.35),
    // Three: somebody has left his cannon there.
    ...tumble(27.8, 28.62, 29.12, -0.2),
    [28.63, 'clang', { level: 0.5, pitch: 0.8, pan: -0.2 }],
    [28.7, 'servo', { level: 0.35, seconds: 0.5, pan: -0.2 }],
    [29.55, 'knock', { level: 0.75, pitch: 1.5, pan: 0.2 }],
    ...runs('stepMetal', 30.4, 31.1, 0.35, -0.4),
    [31.4, 'whoosh', { level: 0.85 }],
    // An hour has gone by; one hears it.
    ...steps('tick', [32, 33, 33.95], { level: 0.4, pan: -0.4 }),
    ...runs('stepStone', 33.35, 35.1, 0.4, 0.7, 0.22),
    [35.2, 'squeak', { level: 0.45 }],
    ...runs('stepStone', 40.3, 41.4, 0.4),
    // Four: washing day.
    ...tumble(41.4, 41.85, 42.27),
    [41.88, 'cloth', { level: 0.7 }],
    [41.9, 'pop', { level: 0.4, pitch: 0.7 }],
    [42.15, 'whoosh', { level: 0.35 }],
    [42.62, 'paper', { level: 0.4 }],
    // Five: a bucket.
    [48.18, 'bucket', { level: 0.8 }],
    ...tumble(48.05, 48.22, 48.6),
    [48.68, 'bucket', { level: 0.5, pitch: 0.8, pan: 0.3 }],
    [51.62, 'tapeStop', { level: 0.3 }],
    [52.95, 'writing', { level: 0.5, seconds: 0.35 }],
    [53.36, 'cloth', { level: 0.4 }],
    ...steps(
      'squeak',
      Array.from({ length: 11 }, (_, at) => 55.34 + at * 0.17),
      { level: 0.16, pitch: 1.3 },
    ),
    [56.98, 'cloth', { level: 0.7 }],
    [58.3, 'tick', { level: 0.4 }],
    [62.3, 'cloth', { level: 0.35 }],
    [66.6, 'paper', { level: 0.4 }],
    [67.05, 'ding', { level: 0.35 }],
    // The doorstep.
    [67.2, 'doorSlam', { level: 0.5, pan: 0.5 }],
    [67.42, 'squeak', { level: 0.4, pan: 0.5 }],
    [67.88, 'bodyFall', { level: 1.1, pitch: 0.7, pan: 0.4 }],
    [67.95, 'clang', { level: 0.35, pitch: 0.6, pan: -0.4 }],
    [68.16, 'tear', { level: 0.5, pan: 0.3 }],
    [68.35, 'tada', { level: 0.35 }],
    [69.34, 'whoosh', { level: 0.6 }],
    [70.35, 'ding', { level: 0.5, pitch: 1.2 }],
    [71.02, 'slap', { level: 0.4 }],
    [78.72, 'swish', { level: 0.5, pitch: 0.7 }],
    [78.91, 'clang', { level: 0.35, pitch: 0.5 }],
    // The saxophone sits down.
    ...steps('gasp', [83, 84.95, 86.6], { level: 0.3, pitch: 1.1, pan: 0.35 }),
    ...runs('stepStone', 87.6, 88.5, 0.4, 0.3),
    // Somebody large has come after him.
    ...runs('stepStone', 88.12, 88.8, 0.6, 0.55, 0.29),
    [88.8, 'squeak', { level: 0.35, pitch: 0.7, pan: 0.5 }],
    ...runs('stepStone', 90.3, 91.4, 0.4, -0.3),
    [90.85, 'whoosh', { level: 0.35, pan: 0.3 }],
    [91.65, 'horse', { level: 0.5, room: 2 }],
    ...runs('stepStone', 92.5, 93.3, 0.16, 0.8),
  ],
};
