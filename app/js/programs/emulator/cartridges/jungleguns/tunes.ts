/*
 * Holds the game's music as text, which tune and withMiddle turn into playable pieces. Each piece
 * has a chord line, an accompaniment pattern and a melody; the jungle and base pieces also get a
 * middle part in a key of its own, made from short figures instead of written notes.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * Melody groups match the chords one to one, and each group fills 16 places like the pattern. A
 * note with its sharp takes one place, a dot another, and octave digits take none:
 * 4e..e..e.g.b.5e... is 3 + 3 + 2 + 2 + 2 + 4. Keep that sum when changing notes.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 112,
    wave: 'square',
    chords: 'Em C D Em Em G D B',
    pattern: 'r.r.8.r.r.r.8.5.',
    notes: `4e..e..e.g.b.5e... e..c..4g.5c.e.g... f#..d..4a.5d.f#.a... b...g...e.......
     b..b..a.g.f#.e... g..g..f#.e.d.4b... 5a..a..g.f#.e.d... d#...f#...b.......`,
  }),
  jungle: withMiddle(
    tune({
      tempo: 106,
      wave: 'square',
      chords: 'Am Am F G Am Am F G',
      pattern: 'r.8.r.8.r.r.8.5.',
      notes: `4a.a.5c.4a.5d.c.4a.g. a.a.5c.4a.5e.d.c.4a. f.f.a.f.5c.4a.f.a. g.g.b.g.5d.4b.g.b.
     5e...e.d.c.d.e... a...g.e.d.c.4a... 5f...e.c.4a.5c.f... g.f.e.d.4b...g...`,
    }),
    {
      key: 'Am',
      chords: 'Dm Dm Am Am F G E E',
      pattern: 'r.r.r.8.r.r.5.8.',
      figures: '1.1.3.1.5.3.1.3. 5.5.8.5.3.5.3.1.',
    },
  ),
  base: withMiddle(
    tune({
      tempo: 110,
      wave: 'sawtooth',
      chords: 'Dm A# C A Dm A# C A',
      pattern: 'r.r.r.8.r.r.5.8.',
      notes: `4d.d.f.a.d.d.a.f. a#.a#.f.d.a#.a#.5d.4f. c.c.e.g.5c.4g.e.g. a.a.5c#.e.a.e.c#.4a.
     5d...f.e.d.c.d... 4a#...5d.c.4a#.a.f... g...5c.4b.5c.d.e... 4a.5c#.e.g.e.c#.4a.5c#.`,
    }),
    {
      key: 'Dm',
      chords: 'Gm Gm Dm Dm A# C A A',
      pattern: 'r.8.r.8.r.8.5.8.',
      figures: '1.3.5.8.5.3.1.3. 8.8.5.8.3.5.1...',
    },
  ),
  boss: tune({
    tempo: 94,
    wave: 'square',
    chords: 'Em Em F B',
    pattern: 'r.r.r.r.8.r.r.5.',
    notes: '4e.e.f.e.g.f.e.d#. e.e.f.e.a#.a.g.f. f.f.f#.f.g#.g.f.e. b.a#.a.g#.g.f#.f.d#.',
  }),
  escape: tune({
    tempo: 84,
    wave: 'square',
    chords: 'Am G F E',
    pattern: 'r.8.r.8.r.8.r.8.',
    notes: '5a.e.c.e.a.e.c.e. g.d.4b.5d.g.d.4b.5d. f.c.4a.5c.f.c.4a.5c. e.4b.g#.b.5e.4b.g#.b.',
  }),
  ending: tune({
    tempo: 150,
    wave: 'triangle',
    chords: 'D A Bm G D A G D',
    pattern: 'r...5...8...5...',
    notes: `5f#...a...f#.e.d... e...c#...4a....... 5d...f#...b...a... g...b...6d.......
     5a...f#...d...f#... e...a...6c#....... 5b...g...d...g... f#.......d.......`,
  }),
};
