import type { InstrumentName } from '#lib/music/instruments.ts';
import type { Song } from '#lib/music/notation.ts';

/**
 * The tune of the row, eleven seconds long from its first picture to its last: it walks along the nine, waits a moment for
 * the word mark (7 s) and ends with the emblem (7.9 s). Each film plays it on an instrument of its own:
 * `music: [[fanfare('tuba', -2), 76, 87, 0.8]]`; the number shifts it by octaves.
 */
export const fanfare = (solo: InstrumentName, octave = 0): Song => {
  // Eight eighths of 0.246 s: the fourth bar begins at 5.9 s, its last beat is the emblem's.
  const shift = (octave < 0 ? ',' : "'").repeat(Math.abs(octave));
  const up = (tune: string) => tune.replace(/[A-Ga-g]/g, (note) => note + shift);
  return {
    title: 'Nine, and one briefcase',
    bpm: 122,
    level: 0.95,
    players: { solo },
    sections: {
      walk: {
        chords: 'Gm Gm Eb',
        solo: up('G2 G B d2 B2 | ^c2 d2 z G B d | _e3 d c2 B2'),
        pizzicato: 'r...f...r...f...',
        snare: '....x.......x.x.',
        softKick: 'x.......x.......',
      },
      sign: {
        chords: 'D',
        solo: up('A2 A2 ^f2 z2'),
        pizzicato: 'r...r...r.......',
        snare: 'x.x.x.x.xxxx....',
        softKick: 'x.......x.......',
      },
      end: {
        chords: 'G G',
        solo: up('g6 z2 | z4 G2 z2'),
        brass: 'x-----------....',
        kick: 'x...............',
        crash: 'x...............',
        tuba: 'r-----------....',
      },
    },
    form: 'walk sign end',
  };
};
