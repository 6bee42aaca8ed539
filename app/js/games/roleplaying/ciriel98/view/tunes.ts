import type { Tune } from '#kits/games/tunes.ts';

type Part = Tune['parts'][number];
const song = (
  by: 'flute' | 'bell' | 'strings' | 'lead' | 'brass' | 'organ' | 'pluck',
  vol: number,
  tune: string,
): Part => ({ by, vol, tune });
const under = (
  by: 'pluck' | 'bass' | 'strings' | 'organ' | 'bell' | 'drum',
  vol: number,
  figure: string,
  octave = 3,
): Part => ({
  by,
  vol,
  figure,
  octave,
});

/** They are relatives: four tones, up to the fourth and back, turn up in nearly all of them. */
export const tunes: Readonly<Record<string, Tune>> = {
  ossaret: {
    bpm: 74,
    chords: 'Dm C G Dm F C Gm A7',
    parts: [
      song(
        'flute',
        0.16,
        'a4:6 d5:2 c5:4 a4:4 | g4:8 e4:4 g4:4 | b4:6 d5:2 b4:4 g4:4 | a4:12 .:4 | f5:6 e5:2 c5:4 a4:4 | g4:4 c5:4 e5:8 | d5:6 c5:2 a#4:4 g4:4 | a4:12 .:4',
      ),
      under('pluck', 0.11, '1.5.8.5.3.5.8.5.'),
      under('strings', 0.035, '1---------------', 2),
    ],
  },
  market: {
    bpm: 108,
    chords: 'G C G D Em C D G',
    parts: [
      song(
        'pluck',
        0.2,
        'd5:3 b4:3 g4:2 b4:4 d5:4 | e5:3 c5:3 g4:2 c5:8 | d5:3 b4:3 g4:2 b4:4 d5:4 | a4:8 .:4 d5:4 | g5:3 f#5:3 e5:2 b4:4 e5:4 | c5:3 e5:3 g5:2 e5:8 | f#5:4 e5:4 d5:4 a4:4 | g4:12 .:4',
      ),
      under('bass', 0.2, '1...5...1...5...', 2),
      under('drum', 0.12, 'k..hs..hk.khs..h'),
      under('organ', 0.03, '..3...3...3...3.'),
    ],
  },
  deep: {
    bpm: 60,
    chords: 'Dm Dm Bb Dm Gm Dm A7 Dm',
    parts: [
      song(
        'bell',
        0.1,
        'd5:8 .:8 | a4:4 d5:4 c5:8 | .:8 f5:8 | d5:12 .:4 | a#4:8 .:8 | a4:4 d5:4 f5:8 | e5:8 c#5:8 | d5:12 .:4',
      ),
      under('strings', 0.05, '1-------5-------', 2),
      under('drum', 0.05, 't...........t...'),
    ],
  },
  cells: {
    bpm: 66,
    chords: 'Am Am F E Am C Dm E',
    parts: [
      song(
        'pluck',
        0.16,
        'a4:2 a4:2 a4:4 e5:8 | .:16 | a4:2 a4:2 a4:4 f5:8 | e5:8 .:8 | a4:2 a4:2 a4:4 c5:8 | g4:4 c5:4 e5:8 | f5:6 e5:2 d5:8 | e5:12 .:4',
      ),
      under('organ', 0.045, '1---------------', 2),
      under('bell', 0.03, '........8.......', 4),
    ],
  },
  temple: {
    bpm: 84,
    chords: 'F C Dm Am Bb F Gm C',
    parts: [
      song(
        'flute',
        0.14,
        'c5:6 f5:2 e5:4 c5:4 | e5:8 g4:8 | a4:6 d5:2 c5:4 a4:4 | c5:12 .:4 | d5:6 f5:2 d5:4 a#4:4 | c5:4 a4:4 f4:8 | g4:6 a#4:2 d5:8 | e5:12 .:4',
      ),
      under('pluck', 0.11, '1.3.5.3.8.5.3.5.'),
      under('bass', 0.1, '1-------5-------', 2),
    ],
  },
  night: {
    bpm: 92,
    chords: 'Em Em C B7 Em G Am B7',
    parts: [
      song(
        'bell',
        0.09,
        'e5:2 .:2 g5:2 .:2 b4:2 .:6 | .:8 e5:2 .:2 f#5:4 | g5:2 .:2 e5:2 .:2 c5:8 | b4:8 .:8 | e5:2 .:2 g5:2 .:2 b5:2 .:6 | d5:4 b4:4 g4:8 | c5:4 e5:4 a5:8 | f#5:8 d#5:8',
      ),
      under('bass', 0.16, '1.......1..5....', 2),
      under('drum', 0.05, 'h...h...h...h.h.'),
    ],
  },
  manor: {
    bpm: 96,
    chords: 'Gm D7 Gm F Eb Bb Cm D7',
    parts: [
      song(
        'strings',
        0.06,
        'd5:8 a#4:4 g4:4 | f#4:8 a4:8 | a#4:6 d5:2 c5:4 a#4:4 | a4:12 .:4 | g4:6 a#4:2 d#5:8 | d5:4 f5:4 a#4:8 | c5:6 d#5:2 d5:4 c5:4 | a4:8 f#4:8',
      ),
      under('pluck', 0.15, '1...3.5.8...5.3.'),
      under('bass', 0.14, '1-----..5-----..', 2),
    ],
  },
  dance: {
    bpm: 126,
    chords: 'Dm Gm A7 Dm Bb F A7 Dm',
    parts: [
      song(
        'strings',
        0.08,
        'a4:4 d5:4 f5:4 e5:4 | d5:8 a#4:8 | c#5:4 e5:4 g5:4 e5:4 | f5:12 .:4 | f5:4 d5:4 a#4:4 d5:4 | c5:8 a4:8 | e5:4 c#5:4 a4:4 g4:4 | d5:12 .:4',
      ),
      under('bass', 0.2, '1...............', 2),
      under('pluck', 0.13, '....3...5...3...'),
      under('drum', 0.07, 'k...h...h...h...'),
    ],
  },
  ash: {
    bpm: 70,
    chords: 'Dm Dm Eb Dm Dm Gm Eb Dm',
    parts: [
      song(
        'brass',
        0.06,
        'd4:12 .:4 | a4:8 g4:8 | a#4:8 g4:8 | a4:16 | d5:12 .:4 | d5:4 a#4:4 g4:8 | g4:8 d#4:8 | d4:12 .:4',
      ),
      under('strings', 0.055, '1---5---1---5---', 2),
      under('drum', 0.11, 'k.....t.k...t...'),
    ],
  },
  wood: {
    bpm: 88,
    chords: 'Am G F Em Am C G Am',
    parts: [
      song(
        'flute',
        0.15,
        'e5:6 a5:2 g5:4 e5:4 | d5:8 b4:8 | c5:6 f5:2 e5:4 c5:4 | b4:12 .:4 | a4:4 c5:4 e5:8 | g5:6 e5:2 c5:8 | b4:4 d5:4 g4:8 | a4:12 .:4',
      ),
      under('pluck', 0.12, '1..5..8..5..3.5.'),
      under('strings', 0.03, '1---------------', 2),
    ],
  },
  shore: {
    bpm: 62,
    chords: 'C Am F G C Em F C',
    parts: [
      song(
        'bell',
        0.11,
        'g4:6 c5:2 .:8 | a4:8 .:8 | .:4 a4:4 c5:8 | b4:12 .:4 | g4:6 c5:2 e5:8 | .:4 g4:4 b4:8 | c5:4 a4:4 f4:8 | g4:12 .:4',
      ),
      under('strings', 0.04, '1-------5-------', 3),
    ],
  },
  city: {
    bpm: 100,
    chords: 'Em C G D Em C Am B7',
    parts: [
      song(
        'lead',
        0.055,
        'b4:6 e5:2 d5:4 b4:4 | c5:8 g4:8 | b4:6 d5:2 g5:8 | f#5:12 .:4 | g5:4 f#5:4 e5:8 | e5:6 d5:2 c5:8 | a4:4 c5:4 e5:8 | d#5:8 b4:8',
      ),
      under('bass', 0.2, '1.1.5.1.1.1.5.3.', 2),
      under('drum', 0.12, 'k.h.s.h.k.h.s.hh'),
      under('organ', 0.03, '1-------5-------'),
    ],
  },
  citadel: {
    bpm: 82,
    chords: 'Dm F Gm A7 Bb Gm A7 Dm',
    parts: [
      song(
        'brass',
        0.075,
        'a4:6 d5:2 c5:4 a4:4 | f5:12 .:4 | d5:6 a#4:2 g4:8 | a4:8 c#5:8 | d5:6 f5:2 a#5:8 | a5:4 g5:4 d5:8 | e5:6 c#5:2 a4:8 | d5:12 .:4',
      ),
      under('strings', 0.05, '1-1-1-1-5-5-5-5-', 2),
      under('drum', 0.13, 'k...s...k.k.s...'),
    ],
  },
  battle: {
    bpm: 138,
    chords: 'Dm Dm Bb C Dm F Gm A7',
    parts: [
      song(
        'lead',
        0.06,
        'd5:2 f5:2 a5:4 g5:4 f5:4 | e5:4 d5:4 a4:8 | d5:2 f5:2 a#5:4 a5:4 f5:4 | g5:8 e5:8 | d5:2 f5:2 a5:4 d6:8 | c6:4 a5:4 f5:8 | d5:4 g5:4 a#5:4 g5:4 | a5:8 c#6:8',
      ),
      under('bass', 0.22, '1.1.8.1.1.1.8.5.', 2),
      under('drum', 0.15, 'k.h.s.h.kkh.s.hs'),
      under('organ', 0.03, '1...3...5...3...'),
    ],
  },
  flight: {
    bpm: 150,
    chords: 'Am F C G Am F Dm E',
    parts: [
      song(
        'lead',
        0.06,
        'a4:2 c5:2 e5:4 a5:8 | g5:4 f5:4 c5:8 | e5:2 g5:2 c6:4 b5:4 g5:4 | d5:12 .:4 | a4:2 c5:2 e5:4 a5:8 | c6:4 a5:4 f5:8 | d5:4 f5:4 a5:8 | g#5:8 e5:8',
      ),
      under('bass', 0.21, '1.111.111.111.35', 2),
      under('drum', 0.15, 'k.hks.h.k.hks.hh'),
    ],
  },
  home: {
    bpm: 70,
    chords: 'F C Dm Bb F C Bb F',
    parts: [
      song(
        'flute',
        0.15,
        'c5:6 f5:2 e5:4 c5:4 | g5:8 e5:8 | f5:6 a5:2 g5:4 f5:4 | d5:12 .:4 | c5:6 f5:2 a5:8 | g5:4 e5:4 c5:8 | d5:6 f5:2 d5:8 | c5:4 a4:4 f4:8',
      ),
      under('pluck', 0.12, '1.5.8.5.3.5.8.5.'),
      under('strings', 0.045, '1-------5-------', 2),
    ],
  },
};
