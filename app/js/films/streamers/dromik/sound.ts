/*
 * Sets three short tunes and a list of noises on the clock of the film and hands them over, with
 * the cast and the speech from lines.ts, as one soundtrack. All times are seconds from the start,
 * the same that script.ts uses for poses and cuts. Nothing but equal numbers ties the two
 * together: whoever shifts a movement there has to shift its noise here. The drill at 38, for
 * example, lasts the 0.9 seconds of the shiver, and the fall at 56.45 is the hoodie landing.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { cast, DURATION, speech } from './lines.ts';

/** The tune of a programme about health, played by somebody in mittens. */
const hardening: Song = {
  title: 'Три аргумента',
  bpm: 96,
  form: 'A B A B',
  level: 0.7,
  sections: {
    A: {
      chords: 'F Dm Gm C7',
      piano: 'r...x...r...x...',
      bass: 'r.......f.......',
      vibes: 'c2 f2 a2 f2 | d2 f2 a2 f2 | d2 g2 _b2 g2 | c2 e2 g2 z2',
      rim: '....x.......x...',
    },
    B: {
      chords: 'Bb F C7 F',
      piano: 'r...x...r...x...',
      bass: 'r.......f.......',
      vibes: 'd2 f2 _b2 a2 | a2 f2 c2 f2 | g2 e2 c2 e2 | f4 z4',
      rim: '....x.......x...',
    },
  },
};
/** It gets colder: the same thoughts, with longer pauses. */
const frost: Song = {
  title: 'Четыре градуса',
  bpm: 58,
  form: 'A A A',
  level: 0.6,
  sections: {
    A: {
      chords: 'Fm Db Gdim C7',
      strings: 'x---------------',
      vibes: "c'4 z4 | a2 z2 f4 | g4 z4 | e2 z6",
    },
  },
};
/** For a bird. */
const arrives: Song = {
  title: 'Птица',
  bpm: 72,
  form: 'A A',
  level: 0.8,
  sections: {
    A: {
      chords: 'F Bb C7 F',
      accordion: 'r...x...x...x...',
      tuba: 'r.......f.......',
      clarinet: 'c3 f a4 | _b3 a f4 | g3 e c4 | f6 z2',
    },
  },
};

/**
 * The first tune stops at 25.4, right after the tear, and comes back with the shot at 26.6. The 27
 * clicks are his teeth, in two runs around the line at 62.5: eight from 61.7 to 62.33, then
 * nineteen from 65 to 66.8, just before the cut at 66.97. Their pitch goes round through 1.3, 1.42
 * and 1.54, so they don't sound like one click repeated. The split must keep leaving room for that
 * line, because faceAt stops the rattling while he speaks.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  room: 0.8,
  beds: [
    ['wind', 0, DURATION, 0.3, -0.6],
    ['room', 0, DURATION, 0.35],
  ],
  music: [
    [hardening, 4.9, 25.4, 0.5, 0.4],
    [hardening, 26.6, 35, 0.42, 0.4],
    [frost, 58.6, 66.97, 0.5, 0.4],
    [arrives, 82.9, DURATION, 0.55, 0.5],
  ],
  effects: [
    [1.3, 'gasp', { level: 0.5, pitch: 0.7 }],
    [2.62, 'squeak', { level: 0.35, pitch: 1.3 }],
    [2.95, 'squeak', { level: 0.3, pitch: 1.5 }],
    [13, 'stepWood', { level: 0.5 }],
    // Somebody takes the curtains; he hears nothing.
    [24.4, 'cloth', { level: 0.5, pan: -0.7 }],
    [25.25, 'tear', { level: 0.5, pan: -0.7 }],
    [25.8, 'cloth', { level: 0.6, pan: -0.7, pitch: 0.8 }],
    [34, 'clock', { level: 0.2 }],
    ...steps('tick', [31.2, 32.2, 33.2, 34.2, 35.2], { level: 0.35 }),
    [38, 'drill', { seconds: 0.9, level: 0.22, pitch: 0.6 }],
    ...steps('stepFloor', [38.05, 38.2, 38.35, 38.5, 38.65, 38.8], { level: 0.5 }),
    [39.3, 'tada', { level: 0.3 }],
    [44.2, 'doorCreak', { level: 0.3, pitch: 1.7, pan: 0.4 }],
    [44.9, 'click', { level: 0.6, pan: 0.4 }],
    ...steps('cloth', [53, 53.5, 53.9, 54.3, 54.7, 55.1], { level: 0.6 }),
    [55.62, 'whoosh', { level: 0.6, pan: -0.2 }],
    [56.45, 'bodyFall', { level: 0.35, pitch: 1.4, pan: -0.4 }],
    [60.05, 'cloth', { level: 0.7, pan: -0.4 }],
    ...Array.from(
      { length: 27 },
      (_, at): EffectCue => [
        at < 8 ? 61.7 + at * 0.09 : 65 + (at - 8) * 0.1,
        'click',
        { level: 0.34, pitch: 1.3 + (at % 3) * 0.12 },
      ],
    ),
    [66.97, 'swish', { level: 0.8, pitch: 0.6 }],
    [68.2, 'cloth', { level: 0.7 }],
    [69.3, 'gasp', { level: 0.4, pitch: 0.6 }],
    [70.7, 'cloth', { level: 0.5 }],
    [75.4, 'cloth', { level: 0.6 }],
    [80.6, 'cloth', { level: 0.5, pan: -0.7 }],
    [82.9, 'slideUp', { level: 0.25, pan: -0.4 }],
    [84.45, 'duck', { level: 0.6, pitch: 0.72, pan: -0.4 }],
    [91.4, 'duck', { level: 0.4, pitch: 0.8, pan: -0.4 }],
    [92.25, 'cork', { level: 0.35, pitch: 0.6 }],
    [94.5, 'gasp', { level: 0.3, pitch: 1.3 }],
  ],
};
