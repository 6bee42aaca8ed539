/*
 * Holds the game's music as text for `tune` to read, one entry for each melody. A melody is given
 * as chords, an accompaniment pattern and notes, and the shore and jungle tunes get a further
 * section through `withMiddle`.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * Bars must stay the same length when edited: a pattern has 16 places, and so has each group of
 * notes, with one group to a chord. Octave digits and sharps take no place of their own, so
 * `4b.5d` fills four. The `figures` differ: they hold two groups of 16 beside eight chords.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 116,
    wave: 'triangle',
    chords: 'C F G C Am F G C',
    pattern: 'r..5..8.5..8..5.',
    notes: `5e..g..e.c..d..e. f..a..f.c..d..f. g..b..g.d..e..f. e..c..e.g.......
     a..6c..5a.e..g..a. a..f..a.6c..5a..f. b..g..d.g..a..b. 6c..5g..e.c.......`,
    bassWave: 'square',
  }),
  shore: withMiddle(
    tune({
      tempo: 110,
      wave: 'triangle',
      chords: 'G C D G Em C D G',
      pattern: 'r..8..5.r..8..5.',
      notes: `5d..g..b.a..g..d. e..g..6c.5b..g..e. f#..a..6d.c..5a..f#. g..d..4b.5d..g....
     5b..g..e.g..a..b. 6c..5g..e.g..b..6c. d..c..5a.f#..a..6c. 5b..a..g.d..g....`,
      bassWave: 'square',
    }),
    { key: 'G', chords: 'C G Am D C G A D', pattern: 'r..8..5.r..8..5.', figures: '3..5..8.5..3..1. 5..3..2.1.......' },
  ),
  jungle: withMiddle(
    tune({
      tempo: 112,
      wave: 'triangle',
      chords: 'Dm C Dm A Dm Gm Dm A',
      pattern: 'r.8.r.5.r.8.5.8.',
      notes: `5d.f.a.f.g.f.d.c. c.e.g.e.f.e.c.4b. 5d.f.a.6c.5a.f.d.f. e.c#.4a.5c#.e.g.e.c#.
     5a...f.a.6d.c.5a... a#...g.a#.6d.c.5a#... a...f.d.f.a.f... e.g.e.c#.4a...5c#...`,
      bassWave: 'square',
    }),
    {
      key: 'Dm',
      chords: 'A# F C Dm A# F Gm A',
      pattern: 'r.8.r.5.r.8.5.8.',
      figures: '1.3.5.3.8...5... 3.2.1.2.3...1...',
    },
  ),
  pelican: tune({
    tempo: 98,
    wave: 'square',
    chords: 'Am F Dm E',
    pattern: 'r.r.8.r.r.r.5.8.',
    notes: '4a.5c.e.d#.e.d#.e.c. 4f.a.5c.4b.5c.4b.5c.4a. d.f.a.g#.a.g#.a.f. e.g#.b.a#.b.5d.4b.g#.',
  }),
  ending: tune({
    tempo: 160,
    wave: 'triangle',
    chords: 'F Dm A# C F Dm Gm C',
    pattern: 'r...5...8...5...',
    notes: `5a...6c...5a...f... f...a...f...d... d...f...a#...f... g...e...c.......
     6c...5a...f...a... 6d...5a...f...a... a#...g...d...g... e...g...6c.......`,
  }),
};
