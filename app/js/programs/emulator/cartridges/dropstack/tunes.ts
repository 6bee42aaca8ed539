/*
 * Builds the square-wave tunes of the game as the module loads, each with its own tempo, chords,
 * pattern and notes. Only play goes through withMiddle, which also gets a second set of chords and
 * figures in place of written notes.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * Eight chords stand against eight groups of notes in each tune, so the two lengths belong
 * together.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 130,
    wave: 'square',
    chords: 'Dm A Dm A Gm Dm A Dm',
    pattern: 'r...5...8...5...',
    notes: `5d...4a.5d.f.e.d... c#...4a.5c#.e.d.c#... f...d.f.a.g.f... e...c#.e.4a.......
     5a#...g.a#.6d.c.5a#... a...f.a.f.e.d... g...e.g.e.d.c#... d...f...d.......`,
  }),
  play: withMiddle(
    tune({
      tempo: 122,
      wave: 'square',
      chords: 'Em Am D G C B Em Em',
      pattern: 'r.5.8.5.r.5.8.5.',
      notes: `5b.g.e.g.b.a.g.f#. e.a.6c.5a.e.d.c.4b. 5d.f#.a.f#.d.e.f#.a. b...g...d.e.f#.g.
     g.e.c.e.g.a.b.6c. 5b.f#.d#.f#.b.a.g.f#. g...e...4b.5e.g.b. e.......4b...5e...`,
    }),
    {
      key: 'Em',
      chords: 'G D Am Em G D B B',
      pattern: 'r.5.8.5.r.5.8.5.',
      figures: '1...3.2.1...5... 3...5.4.3...1...',
    },
  ),
  heart: tune({
    tempo: 92,
    wave: 'square',
    chords: 'C F G C Am F G C',
    pattern: 'r.8.r.8.r.8.r.8.',
    notes: `5c.g.e.g.c.g.e.g. c.a.f.a.c.a.f.a. 4b.5g.d.g.4b.5g.d.g. c.g.e.g.6c...5g...
     5e.a.6c.5a.e.a.6c.5a. f.a.6c.5a.f.a.6c.5a. d.g.b.g.d.g.b.g. 6c...5g...e...c...`,
  }),
};
