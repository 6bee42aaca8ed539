import type { Tune } from '#kits/games/tunes.ts';

const march = 'k...s...k.k.s...';
const pulse = '1...1...1...1...';

/** Two each for the menu, for quiet, for an alarm and for the end. */
export const themes = {
  menu: {
    bpm: 76,
    chords: 'Dm Bb F C Dm Gm A A',
    parts: [
      {
        by: 'brass',
        vol: 0.07,
        tune: 'd4:8 f4:4 a4:4 | d5:12 c5:4 | a4:8 f4:8 | g4:8 e4:8 | f4:8 a4:4 d5:4 | bb4:8 g4:8 | a4:12 g4:4 | a4:16',
      },
      { by: 'strings', vol: 0.035, figure: '1---------------', octave: 3 },
      { by: 'strings', vol: 0.03, figure: '5---------------', octave: 3 },
      { by: 'bass', vol: 0.12, figure: '1.......5.......', octave: 2 },
      { by: 'drum', vol: 0.13, figure: '..s.s.s.s.ssssss s...s...s...s.ss' },
    ],
  },
  menu2: {
    bpm: 88,
    chords: 'Gm Eb Bb F Gm Cm D7 Gm',
    parts: [
      {
        by: 'flute',
        vol: 0.1,
        tune: 'g4:4 bb4:4 d5:6 c5:2 | bb4:8 g4:8 | f4:4 bb4:4 d5:8 | c5:12 .:4 | d5:4 eb5:4 d5:4 bb4:4 | c5:8 eb5:8 | d5:8 f#4:8 | g4:16',
      },
      { by: 'pluck', vol: 0.06, figure: '1.3.5.3.1.3.5.3.', octave: 3 },
      { by: 'bass', vol: 0.12, figure: '1-------5-------', octave: 2 },
      { by: 'drum', vol: 0.11, figure: march },
    ],
  },
  quiet: {
    bpm: 58,
    chords: 'Am Am F Em',
    parts: [
      { by: 'strings', vol: 0.022, figure: '1--------------- 5---------------', octave: 3 },
      { by: 'bass', vol: 0.07, figure: '1............... 1.........5.....', octave: 2 },
      { by: 'bell', vol: 0.018, figure: '......5.........  ..........3.....', octave: 5 },
      { by: 'drum', vol: 0.05, figure: 't.......t.......' },
    ],
  },
  quiet2: {
    bpm: 64,
    chords: 'Em Em C B7',
    parts: [
      { by: 'organ', vol: 0.016, figure: '1---------------', octave: 3 },
      { by: 'pluck', vol: 0.028, figure: '1.....5...3..... ........5.......', octave: 3 },
      { by: 'bass', vol: 0.07, figure: '1...............', octave: 2 },
    ],
  },
  tense: {
    bpm: 132,
    chords: 'Dm Dm Bb A Dm Dm Gm A7',
    parts: [
      { by: 'strings', vol: 0.05, figure: '1.1.1.1.3.3.1.1.', octave: 3 },
      {
        by: 'brass',
        vol: 0.06,
        tune: 'd4:12 f4:4 | e4:16 | d4:8 bb3:8 | a3:16 | d4:8 a4:8 | g4:8 f4:8 | bb4:12 a4:4 | c#4:16',
      },
      { by: 'bass', vol: 0.13, figure: pulse, octave: 2 },
      { by: 'drum', vol: 0.13, figure: 'k.h.s.h.k.k.s.hh' },
    ],
  },
  tense2: {
    bpm: 140,
    chords: 'Cm Ab Fm G7',
    parts: [
      { by: 'brass', vol: 0.06, figure: '1...5...8.7.5...', octave: 3 },
      { by: 'strings', vol: 0.045, figure: '1111....3333....', octave: 4 },
      { by: 'bass', vol: 0.13, figure: '1.1.1.1.1.1.5.5.', octave: 2 },
      { by: 'drum', vol: 0.13, figure: 'k.s.k.s.k.s.ssss' },
    ],
  },
  end: {
    bpm: 92,
    chords: 'F C Dm Bb F C Bb F',
    parts: [
      {
        by: 'brass',
        vol: 0.08,
        tune: 'f4:4 a4:4 c5:8 | g4:4 c5:4 e5:8 | f5:8 d5:8 | bb4:12 c5:4 | a4:8 f5:8 | e5:8 c5:8 | d5:8 bb4:8 | f4:16',
      },
      { by: 'strings', vol: 0.035, figure: '1-------3-------', octave: 4 },
      { by: 'bass', vol: 0.12, figure: '1...5...1...5...', octave: 2 },
      { by: 'drum', vol: 0.12, figure: march },
    ],
  },
  end2: {
    bpm: 60,
    chords: 'Dm Gm Dm A',
    parts: [
      { by: 'flute', vol: 0.09, tune: 'a4:8 f4:8 | g4:12 f4:4 | e4:8 d4:8 | c#4:16' },
      { by: 'strings', vol: 0.03, figure: '1---------------', octave: 3 },
      { by: 'bass', vol: 0.09, figure: '1---------------', octave: 2 },
    ],
  },
} as const satisfies Record<string, Tune>;

export type ThemeName = keyof typeof themes;
