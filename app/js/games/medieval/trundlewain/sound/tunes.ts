import type { Tune } from '#kits/games/tunes.ts';

/** A lute at the gate, the road by day, the valley by night, and swords. */
export const TUNES: Readonly<Record<string, Tune>> = {
  title: {
    bpm: 96,
    chords: 'D C G D D C G A D F C G D C A D',
    parts: [
      { by: 'pluck', vol: 0.06, figure: '1.5.8.5.3.5.8.5.', octave: 3 },
      {
        by: 'flute',
        vol: 0.05,
        tune: 'a4:4 d5:4 f#5:6 e5:2 | e5:4 d5:4 c5:8 | b4:4 d5:4 g5:6 f#5:2 | f#5:8 d5:8 | a4:4 d5:4 f#5:4 a5:4 | g5:6 f#5:2 e5:8 | d5:4 b4:4 d5:4 g5:4 | e5:16',
      },
      { by: 'bass', vol: 0.08, figure: '1.......5.......', octave: 2 },
      { by: 'drum', vol: 0.03, figure: 'k...h.h.s...h.hh' },
    ],
  },
  day: {
    bpm: 74,
    chords: 'G D Em C G D C D',
    parts: [
      { by: 'pluck', vol: 0.034, figure: '1...5...8...5... 3...5...8...5...', octave: 3 },
      {
        by: 'flute',
        vol: 0.022,
        tune: 'd5:6 b4:2 g4:8 | a4:12 .:4 | b4:6 g4:2 e4:8 | e5:8 d5:8 | .:16 | .:16 | g4:4 a4:4 b4:4 c5:4 | a4:16',
      },
      { by: 'bass', vol: 0.04, figure: '1............... 5...............', octave: 2 },
    ],
  },
  night: {
    bpm: 52,
    chords: 'Em C Am B Em G Am B',
    parts: [
      { by: 'strings', vol: 0.022, figure: '1--------------- 5---------------', octave: 3 },
      { by: 'bell', vol: 0.014, figure: '........5....... ....8...........', octave: 4 },
      { by: 'bass', vol: 0.04, figure: '1...............', octave: 2 },
    ],
  },
  fight: {
    bpm: 138,
    chords: 'Dm Dm C C Bb Bb A A',
    parts: [
      { by: 'brass', vol: 0.032, figure: '1..1..1.5...3... 1..1..1.3.5.8...', octave: 3 },
      { by: 'strings', vol: 0.024, figure: '1.3.5.3.1.3.5.8.', octave: 3 },
      { by: 'bass', vol: 0.08, figure: '1.1.5.1.1.1.5.1.', octave: 2 },
      { by: 'drum', vol: 0.05, figure: 'k.t.k.t.k.t.kttt' },
    ],
  },
};
