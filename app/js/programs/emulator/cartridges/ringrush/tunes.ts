/*
 * Holds the game's music as text and turns it into playable tunes while the module loads, so an
 * importer finds the finished results under their names. Each entry hands chords, an accompaniment
 * pattern and a melody to `tune`. Four of them then go through `withMiddle`, which takes a second
 * set of chords in a stated key, with figures written as numbers instead of note names.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * Every pattern is 16 steps long, and each melody group between spaces fills the same 16, counting
 * letters and dots but not digits or sharps: `5c.e.g...6c.5b.g...` is six notes and ten dots.
 * There is one group per chord, so a new chord needs a new group. A digit is written only where it
 * changes and carries over spaces and line breaks, so moving a group can alter the notes after it.
 * Flats are spelled as sharps, such as A# in F.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 110,
    wave: 'square',
    chords: 'C G Am F C G F G',
    pattern: 'r.8.r.8.5.8.5.8.',
    notes: `5c.e.g...6c.5b.g... d.g.b...6d.5b.g... e.a.6c...e.d.c... 5a.6c.f...e.c.5a...
     6c...5g.e.g.6c.5g... b...g.d.g.b.g... a...f.c.f.a.f... g.a.b.6d.5b...g...`,
  }),
  steppe: withMiddle(
    tune({
      tempo: 104,
      wave: 'square',
      chords: 'D G A D Bm G Em A',
      pattern: 'r..8..r.5..8..5.',
      notes: `5f#.a.f#.d.e.f#.a... g.b.g.d.g.a.b... a.6c#.5a.e.a.g.e... f#.d.4a.5d.f#.......
     b.f#.d.f#.b.a.f#... b.g.d.g.b.6d.5b... g.e.4b.5e.g.a.b... 6c#.5a.e.a.6c#...e...`,
    }),
    {
      key: 'D',
      chords: 'Bm F#m G D Bm F#m G A',
      pattern: 'r..8..r.5..8..5.',
      figures: '8.5.3.5.8...5... 3.5.8.5.3.2.1...',
    },
  ),
  canyon: withMiddle(
    tune({
      tempo: 108,
      wave: 'sawtooth',
      chords: 'A G D A A G D E',
      pattern: 'r.r.8.r.r.5.8.5.',
      notes: `4a.5c#.e.4a.5g.e.c#.e. 4g.b.5d.4g.5f.d.4b.5d. 4d.f#.a.5d.c.4a.f#.a. a.5c#.e.a.g.e.c#.4a.
     5a...g.e.c#.e.a... g...f.d.4b.5d.g... f#...e.d.4a.5d.f#... e.g#.b.g#.e...b...`,
    }),
    {
      key: 'A',
      chords: 'F#m D A E F#m D B E',
      pattern: 'r.r.8.r.r.5.8.5.',
      figures: '1..3..5.8..5..3. 5..3..1.3..2..1.',
    },
  ),
  harbor: withMiddle(
    tune({
      tempo: 118,
      wave: 'triangle',
      chords: 'F Em Dm C F Em Dm G',
      pattern: 'r..5..8.5..8..5.',
      notes: `5a..f..c.e.f.a... g..e..4b.5d.e.g... f..d..4a.5c.d.f... e..c..4g.b.5c.e...
     6c..5a..f.g.a.6c... 5b..g..e.f.g.b... a..f..d.e.f.a... g.a.b.6c.d...5g...`,
      bassWave: 'square',
    }),
    {
      key: 'F',
      chords: 'A# C Am Dm A# C F F',
      pattern: 'r..5..8.5..8..5.',
      figures: '5..3..1.3.4.5... 8..5..3.2.3.1...',
    },
  ),
  railway: withMiddle(
    tune({
      tempo: 98,
      wave: 'square',
      chords: 'Gm Gm D# F Gm Gm D# F',
      pattern: 'r.8.r.8.r.8.r.8.',
      notes: `4g.g.a#.g.5d.c.4a#.g. g.g.a#.5d.g.f.d.c. 4d#.d#.g.d#.a#.g.d#.g. f.f.a.f.5c.4a.f.a.
     5d...g.f.d.c.d... g...a#.a.g.f.g... g...d#.g.a#.g.d#... f.g.a.f.c...4a...`,
    }),
    {
      key: 'Gm',
      chords: 'Cm F A# D# Cm F D D',
      pattern: 'r.8.r.8.r.8.r.8.',
      figures: '1.1.3.3.5.5.8.5. 8.5.8.5.3.2.1...',
    },
  ),
  boss: tune({
    tempo: 92,
    wave: 'sawtooth',
    chords: 'Cm Cm C# B',
    pattern: 'r.r.8.r.r.r.8.5.',
    notes: '4c.c.d#.c.f#.f.d#.c. c.c.d#.g.f#.f.d#.d. c#.c#.f.c#.g.f#.f.c#. b.a#.b.f#.d#.f#.b...',
  }),
  super: tune({
    tempo: 84,
    wave: 'square',
    chords: 'C D F G',
    pattern: 'r.8.5.8.r.8.5.8.',
    notes: '5c.e.g.6c.e.c.5g.e. d.f#.a.6d.f#.d.5a.f#. f.a.6c.f.c.5a.f.a. g.b.6d.g.d.5b.g.b.',
  }),
  ending: tune({
    tempo: 132,
    wave: 'square',
    chords: 'C F G C Am F G C',
    pattern: 'r.5.8.5.r.5.8.5.',
    notes: `5g...e...c...e... a...f...c...f... b...g...d...g... 6c.......5g.......
     6e...c...5a...6c... 5a...6c...f....... d...5b...g...b... 6c.......c.......`,
  }),
};
