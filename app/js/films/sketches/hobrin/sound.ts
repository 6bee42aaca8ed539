/*
 * Puts the film's sound together: voices and lines from the script, two beds, a song that breaks
 * off at the landing, timed effects, and two tones made by `landing`. Some effects around the fall
 * are counted from `lands`, others are plain seconds that follow the stage, such as 22.6, when the
 * boss starts to drop. A new landing time therefore needs both kinds looked after.
 */
import { type EffectCue, type FilmSound, type Soundtrack, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { bpm, cast, duration, lands, speech } from './script.ts';

/**
 * Spread into the four sections. Their chord roots A, B, C, D, E and F sharp lie 0, 2, 3, 5, 7 and
 * 9 semitones above A, the same numbers that the verses before the landing pass as `higher`;
 * change one side alone and bard and band part.
 */
const lute = { nylon: '1.3.4.3.1.3.4.3.', tuba: 'r...f...r...f...' };
/** It climbs with the bard, and everybody in the band joins in. Nobody has hired a band. */
const sneaking: Song = {
  title: 'Крадёмся мы тихо',
  bpm,
  form: 'A B C D',
  sections: {
    A: { chords: 'Am Am Am,Bm Bm', ...lute, pizzicato: 'x...x...x...x...', softKick: 'x.......x.......', level: '0.7' },
    B: {
      chords: 'Bm Cm',
      ...lute,
      pizzicato: 'x.x.x.x.x.x.x.x.',
      softKick: 'x...x...x...x...',
      triangle: '..x...x...x...x.',
      level: '0.8',
    },
    C: {
      chords: 'Cm,Dm Dm Dm',
      ...lute,
      brass: 'x...x...x...x...',
      kick: 'x...x...x...x...',
      snare: '..x...x...x...x.',
      strings: 'x---------------',
    },
    D: {
      chords: 'Em F#m F#m',
      ...lute,
      brass: 'x.x.x.x.x.x.x.x.',
      choir: 'x---------------',
      strings: 'x---------------',
      kick: 'x...x...x...x...',
      snare: '..x...x...x.x.xx',
      crash: 'x...............',
      level: '1>1.3',
    },
  },
};

/** A ceiling comes down, with somebody on it. */
function landing(track: Soundtrack): void {
  const { sampler: s } = track;
  // The first curve falls from 86 to about 33 in 1.5 s. By then the second is down to 0.006, so
  // the end is not heard as a cut.
  const boom = s.tone(
    1.5,
    (time) => 62 * Math.exp(-time * 1.3) + 24,
    (time) => Math.exp(-time * 3.4),
  );
  track.add(boom, lands - 0.02, 0.75, 0, 0.7);
  // One string of the lute has outlived the verse.
  const string = s.tone(
    1.9,
    (time) => 196 * (1 - 0.03 * time),
    (time) => Math.exp(-time * 2.6),
  );
  track.add(string, 24.95, 0.13, 0.4, 0.5);
}

/**
 * The times lie in the two spans in which `dustAt` lets crumbs fall. `seed` is the index: the
 * level grows from 0.2 to 0.38, and the pan walks through -0.3, 0 and 0.3.
 */
const crumbs: EffectCue[] = [14.2, 15.1, 18.8, 19.7, 21.3, 21.9, 22.2].map((at, seed) => [
  at,
  'stepGravel',
  { level: 0.2 + seed * 0.03, pitch: 1.5, seed: seed + 1, pan: -0.3 + (seed % 3) * 0.3 },
]);

export const sound: FilmSound = {
  duration,
  cast,
  speech,
  beds: [
    ['room', 0, duration, 0.5],
    ['wind', 22.9, duration, 0.12],
  ],
  music: [[sneaking, 0, lands - 0.02, 0.62, 0.02]],
  effects: [
    ...steps('cloth', [2.6, 4.1, 7.5, 8.4], { level: 0.4, pan: -0.3 }),
    ...steps('clang', [11.7, 12.4, 16.3, 17.3], { level: 0.16, pan: -0.3, pitch: 1.5 }),
    ...crumbs,
    [22.05, 'doorCreak', { level: 0.7, pitch: 0.6, seconds: 0.5 }],
    [22.6, 'slideDown', { level: 0.4, pitch: 0.8 }],
    [lands - 0.03, 'crash', { level: 0.95, pitch: 0.75 }],
    [lands, 'bodyFall', { level: 1.2, pitch: 0.5 }],
    [lands + 0.5, 'stepWood', { level: 0.4, pan: 0.5 }],
    [lands + 0.85, 'stepWood', { level: 0.3, pan: -0.5, seed: 2 }],
    // One can hear the roof now.
    ...steps('drip', [26.75, 28, 29.25], { level: 0.5, pan: 0.6 }),
    [26.4, 'cloth', { level: 0.5, pan: 0.3 }],
    [27.95, 'cloth', { level: 0.5, pan: -0.3 }],
    [28.5, 'snore', { level: 0.8, pitch: 0.6 }],
  ],
  more: landing,
  room: 0.8,
};
