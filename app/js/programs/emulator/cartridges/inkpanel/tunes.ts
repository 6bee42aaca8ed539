/*
 * Holds the music of the comic as text, which tune and withMiddle turn into playable form when the
 * module loads. A tune gives its tempo, its wave, a row of chords, a pattern for the accompaniment
 * and the melody.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * Leaving out octave digits and sharp signs, a group of notes has 16 marks, as many as its
 * pattern, and a tune has as many groups as chords. An edit should keep these counts together.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 116,
    wave: 'sawtooth',
    chords: 'Em Em Am Am B A Em B',
    pattern: 'r..8..r.5..8..5.',
    notes: `4e.g.a.a#.b...g... 5e.d.4b.a.g...e... a.5c.d.d#.e...c... d.c.4a.g.e...a...
     4b.5d#.f#.a.b...f#... 4a.5c#.e.g.a...e... 4b.g.e.g.b.a#.a.g. f#.a.b.5d#.4b.......`,
  }),
  street: withMiddle(
    tune({
      tempo: 104,
      wave: 'square',
      chords: 'Em Em Am B Em G A B',
      pattern: 'r..r..8.5..r..8.',
      notes: `4e..g..a.b..g..e. e..g..b.5d..4b..g. a..5c..d.e..c..4a. b..a..g.f#..d#..f#.
     5e..d..4b.a..b..5d. 4b..g..5d.4b..a..g. a..5c#..e.g..e..c#. 4b..5d#..f#.a..f#..d#.`,
    }),
    {
      key: 'Em',
      chords: 'C C G G Am Am B B',
      pattern: 'r..r..8.5..r..8.',
      figures: '1..3..5.8..5..3. 5..3..1.......3.',
    },
  ),
  chief: tune({
    tempo: 96,
    wave: 'sawtooth',
    chords: 'Em Em C B',
    pattern: 'r.r.r.r.8.r.r.8.',
    notes: '4e.f.e.d#.e.g.f.e. a#.a.g#.g.f#.f.e.d#. c.e.g.a#.5c.4a#.g.e. b.5c.4b.a#.b...f#...',
  }),
  ending: tune({
    tempo: 122,
    wave: 'square',
    chords: 'G C D G Em C D G',
    pattern: 'r..8..5.r..8..5.',
    notes: `5d.4b.5d.g...f#.d... e.c.e.g...e.c... f#.d.f#.a...f#.d... g...b...6d...5g...
     b.g.b.6e...d.5b... 6c.5g.6c.e...c.5g... a.f#.a.6d...c.5a... b...g...d...g...`,
  }),
};
