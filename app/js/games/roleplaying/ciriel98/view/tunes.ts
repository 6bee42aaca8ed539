import type { Tune } from '#kits/games/tunes.ts';

/** They are relatives: four tones, up to the fourth and back, turn up in nearly all of them. */
export const tunes: Readonly<Record<string, Tune>> = {
  ossaret: {
    bpm: 74,
    chords: 'Dm C G Dm F C Gm A7',
    parts: [
      {
        by: 'flute',
        vol: 0.16,
        tune: 'a4:6 d5:2 c5:4 a4:4 | g4:8 e4:4 g4:4 | b4:6 d5:2 b4:4 g4:4 | a4:12 .:4 | f5:6 e5:2 c5:4 a4:4 | g4:4 c5:4 e5:8 | d5:6 c5:2 a#4:4 g4:4 | a4:12 .:4',
      },
      { by: 'pluck', vol: 0.11, figure: '1.5.8.5.3.5.8.5.', octave: 3 },
      { by: 'strings', vol: 0.035, figure: '1---------------', octave: 2 },
    ],
  },
  market: {
    bpm: 108,
    chords: 'G C G D Em C D G',
    parts: [
      {
        by: 'pluck',
        vol: 0.2,
        tune: 'd5:3 b4:3 g4:2 b4:4 d5:4 | e5:3 c5:3 g4:2 c5:8 | d5:3 b4:3 g4:2 b4:4 d5:4 | a4:8 .:4 d5:4 | g5:3 f#5:3 e5:2 b4:4 e5:4 | c5:3 e5:3 g5:2 e5:8 | f#5:4 e5:4 d5:4 a4:4 | g4:12 .:4',
      },
      { by: 'bass', vol: 0.2, figure: '1...5...1...5...', octave: 2 },
      { by: 'drum', vol: 0.12, figure: 'k..hs..hk.khs..h', octave: 3 },
      { by: 'organ', vol: 0.03, figure: '..3...3...3...3.', octave: 3 },
    ],
  },
  deep: {
    bpm: 60,
    chords: 'Dm Dm Bb Dm Gm Dm A7 Dm',
    parts: [
      {
        by: 'bell',
        vol: 0.1,
        tune: 'd5:8 .:8 | a4:4 d5:4 c5:8 | .:8 f5:8 | d5:12 .:4 | a#4:8 .:8 | a4:4 d5:4 f5:8 | e5:8 c#5:8 | d5:12 .:4',
      },
      { by: 'strings', vol: 0.05, figure: '1-------5-------', octave: 2 },
      { by: 'drum', vol: 0.05, figure: 't...........t...', octave: 3 },
    ],
  },
  cells: {
    bpm: 66,
    chords: 'Am Am F E Am C Dm E',
    parts: [
      {
        by: 'pluck',
        vol: 0.16,
        tune: 'a4:2 a4:2 a4:4 e5:8 | .:16 | a4:2 a4:2 a4:4 f5:8 | e5:8 .:8 | a4:2 a4:2 a4:4 c5:8 | g4:4 c5:4 e5:8 | f5:6 e5:2 d5:8 | e5:12 .:4',
      },
      { by: 'organ', vol: 0.045, figure: '1---------------', octave: 2 },
      { by: 'bell', vol: 0.03, figure: '........8.......', octave: 4 },
    ],
  },
  temple: {
    bpm: 84,
    chords: 'F C Dm Am Bb F Gm C',
    parts: [
      {
        by: 'flute',
        vol: 0.14,
        tune: 'c5:6 f5:2 e5:4 c5:4 | e5:8 g4:8 | a4:6 d5:2 c5:4 a4:4 | c5:12 .:4 | d5:6 f5:2 d5:4 a#4:4 | c5:4 a4:4 f4:8 | g4:6 a#4:2 d5:8 | e5:12 .:4',
      },
      { by: 'pluck', vol: 0.11, figure: '1.3.5.3.8.5.3.5.', octave: 3 },
      { by: 'bass', vol: 0.1, figure: '1-------5-------', octave: 2 },
    ],
  },
  night: {
    bpm: 92,
    chords: 'Em Em C B7 Em G Am B7',
    parts: [
      {
        by: 'bell',
        vol: 0.09,
        tune: 'e5:2 .:2 g5:2 .:2 b4:2 .:6 | .:8 e5:2 .:2 f#5:4 | g5:2 .:2 e5:2 .:2 c5:8 | b4:8 .:8 | e5:2 .:2 g5:2 .:2 b5:2 .:6 | d5:4 b4:4 g4:8 | c5:4 e5:4 a5:8 | f#5:8 d#5:8',
      },
      { by: 'bass', vol: 0.16, figure: '1.......1..5....', octave: 2 },
      { by: 'drum', vol: 0.05, figure: 'h...h...h...h.h.', octave: 3 },
    ],
  },
  manor: {
    bpm: 96,
    chords: 'Gm D7 Gm F Eb Bb Cm D7',
    parts: [
      {
        by: 'strings',
        vol: 0.06,
        tune: 'd5:8 a#4:4 g4:4 | f#4:8 a4:8 | a#4:6 d5:2 c5:4 a#4:4 | a4:12 .:4 | g4:6 a#4:2 d#5:8 | d5:4 f5:4 a#4:8 | c5:6 d#5:2 d5:4 c5:4 | a4:8 f#4:8',
      },
      { by: 'pluck', vol: 0.15, figure: '1...3.5.8...5.3.', octave: 3 },
      { by: 'bass', vol: 0.14, figure: '1-----..5-----..', octave: 2 },
    ],
  },
  dance: {
    bpm: 126,
    chords: 'Dm Gm A7 Dm Bb F A7 Dm',
    parts: [
      {
        by: 'strings',
        vol: 0.08,
        tune: 'a4:4 d5:4 f5:4 e5:4 | d5:8 a#4:8 | c#5:4 e5:4 g5:4 e5:4 | f5:12 .:4 | f5:4 d5:4 a#4:4 d5:4 | c5:8 a4:8 | e5:4 c#5:4 a4:4 g4:4 | d5:12 .:4',
      },
      { by: 'bass', vol: 0.2, figure: '1...............', octave: 2 },
      { by: 'pluck', vol: 0.13, figure: '....3...5...3...', octave: 3 },
      { by: 'drum', vol: 0.07, figure: 'k...h...h...h...', octave: 3 },
    ],
  },
  ash: {
    bpm: 70,
    chords: 'Dm Dm Eb Dm Dm Gm Eb Dm',
    parts: [
      {
        by: 'brass',
        vol: 0.06,
        tune: 'd4:12 .:4 | a4:8 g4:8 | a#4:8 g4:8 | a4:16 | d5:12 .:4 | d5:4 a#4:4 g4:8 | g4:8 d#4:8 | d4:12 .:4',
      },
      { by: 'strings', vol: 0.055, figure: '1---5---1---5---', octave: 2 },
      { by: 'drum', vol: 0.11, figure: 'k.....t.k...t...', octave: 3 },
    ],
  },
  wood: {
    bpm: 88,
    chords: 'Am G F Em Am C G Am',
    parts: [
      {
        by: 'flute',
        vol: 0.15,
        tune: 'e5:6 a5:2 g5:4 e5:4 | d5:8 b4:8 | c5:6 f5:2 e5:4 c5:4 | b4:12 .:4 | a4:4 c5:4 e5:8 | g5:6 e5:2 c5:8 | b4:4 d5:4 g4:8 | a4:12 .:4',
      },
      { by: 'pluck', vol: 0.12, figure: '1..5..8..5..3.5.', octave: 3 },
      { by: 'strings', vol: 0.03, figure: '1---------------', octave: 2 },
    ],
  },
  shore: {
    bpm: 62,
    chords: 'C Am F G C Em F C',
    parts: [
      {
        by: 'bell',
        vol: 0.11,
        tune: 'g4:6 c5:2 .:8 | a4:8 .:8 | .:4 a4:4 c5:8 | b4:12 .:4 | g4:6 c5:2 e5:8 | .:4 g4:4 b4:8 | c5:4 a4:4 f4:8 | g4:12 .:4',
      },
      { by: 'strings', vol: 0.04, figure: '1-------5-------', octave: 3 },
    ],
  },
  city: {
    bpm: 100,
    chords: 'Em C G D Em C Am B7',
    parts: [
      {
        by: 'lead',
        vol: 0.055,
        tune: 'b4:6 e5:2 d5:4 b4:4 | c5:8 g4:8 | b4:6 d5:2 g5:8 | f#5:12 .:4 | g5:4 f#5:4 e5:8 | e5:6 d5:2 c5:8 | a4:4 c5:4 e5:8 | d#5:8 b4:8',
      },
      { by: 'bass', vol: 0.2, figure: '1.1.5.1.1.1.5.3.', octave: 2 },
      { by: 'drum', vol: 0.12, figure: 'k.h.s.h.k.h.s.hh', octave: 3 },
      { by: 'organ', vol: 0.03, figure: '1-------5-------', octave: 3 },
    ],
  },
  citadel: {
    bpm: 82,
    chords: 'Dm F Gm A7 Bb Gm A7 Dm',
    parts: [
      {
        by: 'brass',
        vol: 0.075,
        tune: 'a4:6 d5:2 c5:4 a4:4 | f5:12 .:4 | d5:6 a#4:2 g4:8 | a4:8 c#5:8 | d5:6 f5:2 a#5:8 | a5:4 g5:4 d5:8 | e5:6 c#5:2 a4:8 | d5:12 .:4',
      },
      { by: 'strings', vol: 0.05, figure: '1-1-1-1-5-5-5-5-', octave: 2 },
      { by: 'drum', vol: 0.13, figure: 'k...s...k.k.s...', octave: 3 },
    ],
  },
  battle: {
    bpm: 138,
    chords: 'Dm Dm Bb C Dm F Gm A7',
    parts: [
      {
        by: 'lead',
        vol: 0.06,
        tune: 'd5:2 f5:2 a5:4 g5:4 f5:4 | e5:4 d5:4 a4:8 | d5:2 f5:2 a#5:4 a5:4 f5:4 | g5:8 e5:8 | d5:2 f5:2 a5:4 d6:8 | c6:4 a5:4 f5:8 | d5:4 g5:4 a#5:4 g5:4 | a5:8 c#6:8',
      },
      { by: 'bass', vol: 0.22, figure: '1.1.8.1.1.1.8.5.', octave: 2 },
      { by: 'drum', vol: 0.15, figure: 'k.h.s.h.kkh.s.hs', octave: 3 },
      { by: 'organ', vol: 0.03, figure: '1...3...5...3...', octave: 3 },
    ],
  },
  flight: {
    bpm: 150,
    chords: 'Am F C G Am F Dm E',
    parts: [
      {
        by: 'lead',
        vol: 0.06,
        tune: 'a4:2 c5:2 e5:4 a5:8 | g5:4 f5:4 c5:8 | e5:2 g5:2 c6:4 b5:4 g5:4 | d5:12 .:4 | a4:2 c5:2 e5:4 a5:8 | c6:4 a5:4 f5:8 | d5:4 f5:4 a5:8 | g#5:8 e5:8',
      },
      { by: 'bass', vol: 0.21, figure: '1.111.111.111.35', octave: 2 },
      { by: 'drum', vol: 0.15, figure: 'k.hks.h.k.hks.hh', octave: 3 },
    ],
  },
  home: {
    bpm: 70,
    chords: 'F C Dm Bb F C Bb F',
    parts: [
      {
        by: 'flute',
        vol: 0.15,
        tune: 'c5:6 f5:2 e5:4 c5:4 | g5:8 e5:8 | f5:6 a5:2 g5:4 f5:4 | d5:12 .:4 | c5:6 f5:2 a5:8 | g5:4 e5:4 c5:8 | d5:6 f5:2 d5:8 | c5:4 a4:4 f4:8',
      },
      { by: 'pluck', vol: 0.12, figure: '1.5.8.5.3.5.8.5.', octave: 3 },
      { by: 'strings', vol: 0.045, figure: '1-------5-------', octave: 2 },
    ],
  },
};
