/*
 * Holds the game's music as text, which tune and withMiddle turn into playable form when the
 * module loads. Each entry pairs a line of chords with a bass pattern and a melody, and fight and
 * night add a middle part built from figures.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * Spaces part the melody into groups of 16 steps, one for each chord, and the patterns are 16 long
 * too. Octave digits and sharps take no step: 5d.4b. fills four. Whoever changes a group should
 * keep its count, or the melody drifts against the chords.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 112,
    wave: 'sawtooth',
    chords: 'Em F Em Dm Em F G Em',
    pattern: 'r.r.8.r.r.r.5.8.',
    notes: `4e...g.f.e.f.g... a...g.f.e.f.a... b...5c.4b.a.g.f... a.g.f.e.d.......
     5e...4b.5d.e.g.e... f...c.4a.5c.f.e... d...4b.g.b.5d.c... 4b.a.g.f.e.......`,
  }),
  fight: withMiddle(
    tune({
      tempo: 98,
      wave: 'square',
      chords: 'Em Em F G Em Em F D',
      pattern: 'r.r.r.8.r.r.5.8.',
      notes: `4e.e.g.e.a.g.e.g. e.e.g.b.a.g.e.d. f.f.a.f.5c.4a.f.a. g.g.b.5d.4b.g.f.d.
     5e...d.4b.5d.e.g... e...4b.g.b.5d.e... f...e.c.4a.5c.f... d.c.4a.f#.d...f#...`,
    }),
    {
      key: 'Em',
      chords: 'C D Em Em C D B B',
      pattern: 'r.r.r.8.r.r.5.8.',
      figures: '1.1.5.1.8.5.3.5. 1.3.5.3.1.5.3.1.',
    },
  ),
  night: withMiddle(
    tune({
      tempo: 106,
      wave: 'square',
      chords: 'Am F Dm E Am F Dm E',
      pattern: 'r..r..8.r..r..5.',
      notes: `4a.5c.e.c.d.c.4b.g. f.a.5c.4a.b.a.g.f. d.f.a.f.g.f.e.d. e.g#.b.g#.5d.4b.g#.e.
     5e...a.g.e.d.c... f...a.g.f.e.c... d...f.e.d.c.4a... g#.b.5d.4b.g#...e...`,
    }),
    {
      key: 'Am',
      chords: 'Dm G C F Dm Am E E',
      pattern: 'r..r..8.r..r..5.',
      figures: '5...3.1.3...5... 8...5.3.1.......',
    },
  ),
  finish: tune({
    tempo: 170,
    wave: 'sawtooth',
    chords: 'E F',
    pattern: 'r...r...r...r...',
    notes: '4e.......f....... e.......d#.......',
  }),
  ending: tune({
    tempo: 150,
    wave: 'triangle',
    chords: 'Em C G B Em C G B',
    pattern: 'r...5...8...5...',
    notes: `4b...5e...g...f#... e...c...4g...5c... d...4b...g...b... 5d#...f#...b.......
     5g...b...6e....... c...5g...e...g... b...g...d...g... f#...d#...4b.......`,
  }),
};
