import type { Tune } from '#kits/games/tunes.ts';

/** One for each kind of place, one for fights, one for the title and one for the end. */
export const tunes: Readonly<Record<string, Tune>> = {
  title: {
    bpm: 76,
    chords: 'Am F C G Am F Dm E',
    parts: [
      { by: 'strings', vol: 0.05, figure: '1--------------- 3---------------', octave: 3 },
      { by: 'pluck', vol: 0.1, figure: '1...5...8...5...', octave: 4 },
      { by: 'bass', vol: 0.13, figure: '1-------5-------', octave: 2 },
      {
        by: 'flute',
        vol: 0.09,
        tune: 'a4:8 c5:4 e5:4 | f5:12 e5:4 | e5:8 g5:4 e5:4 | d5:12 .:4 | c5:8 e5:4 a5:4 | g5:4 f5:8 c5:4 | d5:4 f5:4 a5:4 f5:4 | e5:16',
      },
    ],
  },
  quay: {
    bpm: 88,
    chords: 'Dm C Bb C Dm Gm A Dm',
    parts: [
      { by: 'bass', vol: 0.12, figure: '1---..5-1---..5-', octave: 2 },
      { by: 'pluck', vol: 0.08, figure: '..3..5..8..5..3.', octave: 4 },
      {
        by: 'organ',
        vol: 0.07,
        tune: 'd4:6 f4:2 a4:8 | g4:6 e4:2 c4:8 | d4:6 f4:2 bb4:8 | g4:4 e4:4 g4:8 | a4:6 d5:2 f5:8 | d5:6 bb4:2 g4:8 | a4:4 c#5:4 e5:4 a4:4 | d5:16',
      },
      { by: 'drum', vol: 0.05, figure: 'h...h...h...h.h.' },
    ],
  },
  holds: {
    bpm: 66,
    chords: 'Em Em C B Em Am B Em',
    parts: [
      { by: 'bass', vol: 0.15, figure: '1-----------....', octave: 2 },
      { by: 'bell', vol: 0.05, figure: '....8.......5... ........3.......', octave: 5 },
      { by: 'strings', vol: 0.035, figure: '5---------------', octave: 3 },
      { by: 'drum', vol: 0.05, figure: 't.........t..... ..............k.' },
    ],
  },
  lift: {
    bpm: 112,
    chords: 'F Dm Gm C F Dm Bb C',
    parts: [
      { by: 'bass', vol: 0.12, figure: '1.5.1.5.1.5.1.5.', octave: 2 },
      { by: 'organ', vol: 0.05, figure: '..3...3...3...3.', octave: 4 },
      {
        by: 'bell',
        vol: 0.06,
        tune: 'c5:2 a4:2 f4:4 a4:2 c5:6 | d5:2 a4:2 f4:4 d5:8 | bb4:2 d5:2 g5:4 f5:2 d5:6 | e5:4 g5:4 c5:8 | f5:2 e5:2 c5:4 a4:8 | d5:4 f5:4 a5:8 | bb5:2 a5:2 f5:4 d5:8 | c5:12 .:4',
      },
      { by: 'drum', vol: 0.05, figure: 'k..hs..hk.khs..h' },
    ],
  },
  market: {
    bpm: 104,
    chords: 'Gm Gm Cm D Gm Eb Cm D',
    parts: [
      { by: 'bass', vol: 0.14, figure: '1..1..5.1..8..5.', octave: 2 },
      { by: 'pluck', vol: 0.08, figure: '1.3.5.8.5.3.1.5.', octave: 4 },
      {
        by: 'lead',
        vol: 0.045,
        tune: 'g4:4 bb4:2 d5:2 c5:4 bb4:4 | a4:2 bb4:6 g4:8 | c5:4 eb5:2 g5:2 f5:4 eb5:4 | d5:8 f#4:8 | g5:4 f5:2 d5:2 bb4:8 | bb4:4 g4:4 eb5:8 | c5:2 d5:2 eb5:4 g5:4 eb5:4 | d5:16',
      },
      { by: 'drum', vol: 0.06, figure: 'k.h.s.hkk.h.s.hh' },
    ],
  },
  arc: {
    bpm: 138,
    chords: 'Em G D A Em G C B',
    parts: [
      { by: 'bass', vol: 0.14, figure: '1.11.11.1.11.15.', octave: 2 },
      { by: 'brass', vol: 0.045, figure: '5..5..5.8..5..3.', octave: 4 },
      {
        by: 'lead',
        vol: 0.04,
        tune: 'e5:4 g5:4 b5:6 a5:2 | g5:4 d5:4 b4:8 | f#5:4 a5:4 d5:8 | e5:4 c#5:4 a4:8 | b4:2 e5:2 g5:4 b5:8 | d6:4 b5:4 g5:8 | c5:2 e5:2 g5:4 c6:8 | b5:16',
      },
      { by: 'drum', vol: 0.08, figure: 'k.hhs.hkk.hhs.hs' },
    ],
  },
  cantina: {
    bpm: 126,
    chords: 'Cm Fm G7 Cm Ab Fm G7 Cm',
    parts: [
      { by: 'bass', vol: 0.14, figure: '1.5.8.5.1.3.5.7.', octave: 2 },
      { by: 'organ', vol: 0.05, figure: '..3.5...3.5...5.', octave: 4 },
      {
        by: 'brass',
        vol: 0.05,
        tune: 'c5:3 eb5:1 g5:4 f5:3 eb5:1 d5:4 | c5:4 ab4:4 f4:8 | g4:3 b4:1 d5:4 f5:3 d5:1 b4:4 | c5:12 .:4 | eb5:3 c5:1 ab4:4 c5:8 | f5:3 ab5:1 g5:4 f5:8 | g5:2 f5:2 d5:2 b4:2 g4:8 | c5:16',
      },
      { by: 'drum', vol: 0.06, figure: 'k..hs.h.k.khs.hh' },
    ],
  },
  orbit: {
    bpm: 70,
    chords: 'Cm Ab Eb Bb Cm Ab Fm G',
    parts: [
      { by: 'strings', vol: 0.05, figure: '1---------------', octave: 4 },
      { by: 'bell', vol: 0.07, figure: '1...5...8...3...', octave: 5 },
      { by: 'bass', vol: 0.12, figure: '1---------------', octave: 2 },
      {
        by: 'flute',
        vol: 0.06,
        tune: 'g5:12 eb5:4 | c5:16 | bb4:8 g5:8 | f5:16 | eb5:8 d5:4 c5:4 | ab4:16 | f5:8 ab5:8 | g5:16',
      },
    ],
  },
  battle: {
    bpm: 150,
    chords: 'Am Am F G Am C Dm E',
    parts: [
      { by: 'bass', vol: 0.16, figure: '1.1.1.5.1.1.8.5.', octave: 2 },
      { by: 'brass', vol: 0.06, figure: '1--.1.5-..8-5...', octave: 4 },
      { by: 'strings', vol: 0.03, figure: '1.3.5.3.1.3.5.8.', octave: 4 },
      { by: 'drum', vol: 0.1, figure: 'k.hks.hkk.kks.ss' },
    ],
  },
  ending: {
    bpm: 80,
    chords: 'C G Am F C F G C',
    parts: [
      { by: 'strings', vol: 0.05, figure: '3---------------', octave: 3 },
      { by: 'pluck', vol: 0.1, figure: '1.5.8.5.3.5.8.5.', octave: 3 },
      { by: 'bass', vol: 0.12, figure: '1-------1-------', octave: 2 },
      {
        by: 'flute',
        vol: 0.1,
        tune: 'g4:4 c5:4 e5:8 | d5:4 b4:4 g4:8 | a4:4 c5:4 e5:8 | f5:4 e5:4 c5:8 | e5:4 g5:4 c6:8 | a5:4 f5:4 c5:8 | d5:4 f5:4 b4:8 | c5:16',
      },
    ],
  },
};
