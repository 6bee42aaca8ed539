/*
 * Places music, background beds and single noises on the film's own clock, in seconds from its
 * start. Voices and cast come ready from lines.ts and are handed on unchanged. What ends with the
 * film is counted from DURATION and moves with it; the other times are plain numbers and must be
 * shifted by hand when the film is recut.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { cast, DURATION, speech } from './lines.ts';

/** What language courses play before somebody begins to speak slowly. */
const jingle: Song = {
  title: 'Урок английского',
  bpm: 126,
  swing: 0.3,
  form: 'A B A B A B A B A B A B',
  sections: {
    A: {
      chords: 'C Am Dm G',
      vibes: 'e2 g e c2 z2 | e2 c A4 z2 | f2 a f d2 z2 | d2 B G4 z2',
      upright: 'r...f...r...f...',
      nylon: '....x.......x...',
      hat: '..x...x...x...x.',
      rim: '....o.......o...',
    },
    B: {
      chords: 'C E7 F G7',
      vibes: 'g2 e c g2 z2 | ^g2 e B ^g2 z2 | a2 f c a g f | g4 B2 d2',
      upright: 'r...f...r...a...',
      nylon: '....x.......x...',
      hat: '..x...x...x...x.',
      rim: '....o.......o.o.',
    },
  },
};

/**
 * The count is rounded down and the first step falls on `from`, so `to` itself gets none:
 * walk(20.3, 21.6, 0.4) has room for 3.25 intervals and gives 20.3, 20.7 and 21.1. `place` is
 * spread last and may therefore replace the level too.
 */
const walk = (from: number, to: number, every: number, place = {}): EffectCue[] =>
  steps(
    'stepStone',
    Array.from({ length: Math.floor((to - from) / every) }, (_, at) => from + at * every),
    { level: 0.3, ...place },
  );

/**
 * Some entries lean on each other's times: the train starts at 63.3 and lasts 4.2 seconds, so it
 * is over at 67.5, just before the jingle returns at 67.6. Move one and the other has to follow.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['city', 0, DURATION, 0.22],
    ['static', 0, 3.5, 0.08],
    ['pour', 58, 63.1, 0.12],
  ],
  music: [
    [jingle, 0, 3.9, 0.6, 0.2],
    [jingle, 20, 36.4, 0.2, 1],
    [jingle, 47.8, 63, 0.24, 1],
    [jingle, 67.6, DURATION, 0.6, 0.1],
  ],
  effects: [
    [0.05, 'click', { level: 0.8 }],
    ...walk(4.7, 8.9, 0.52, { pan: -0.6 }),
    ...[3.95, 5.85, 7.55, 18.15, 34.25, 48.65, 65.45].map((at): EffectCue => [at, 'ding', { level: 0.16, pitch: 1.2 }]),
    [16.95, 'doorOpen', { level: 0.5, pan: 0.4 }],
    [17.1, 'bell', { level: 0.35, pan: 0.4, pitch: 1.5 }],
    ...walk(20.3, 21.6, 0.4),
    [22, 'carPasses', { level: 0.35, seconds: 2.6 }],
    [24.35, 'suspense', { level: 0.2, seconds: 1.2 }],
    [26.2, 'sparkle', { level: 0.2 }],
    [33.5, 'slideDown', { level: 0.16 }],
    [37.5, 'slap', { level: 0.25, pitch: 1.4 }],
    ...walk(43, 44.3, 0.3, { pan: -0.3 }),
    [48.1, 'slideUp', { level: 0.14 }],
    ...walk(55.7, 57.8, 0.22),
    [55.7, 'doorOpen', { level: 0.5, pan: 0.3 }],
    [55.9, 'bell', { level: 0.35, pan: 0.3, pitch: 1.5 }],
    [58.2, 'bubbles', { level: 0.4, seconds: 4.6 }],
    [58.1, 'till', { level: 0.3, pan: 0.5 }],
    [62.8, 'steamWhistle', { level: 0.45, seconds: 1.4, room: 3 }],
    [63.3, 'train', { level: 0.4, seconds: 4.2, pan: 0.3 }],
    [DURATION - 0.45, 'tapeStop', { level: 0.5 }],
  ],
  room: 0.5,
};
