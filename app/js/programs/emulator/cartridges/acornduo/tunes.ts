/*
 * Lists the music of the game as text, which tune turns into something playable under a name for
 * each piece. Two of the pieces go through withMiddle, which adds a second part with a key, chords
 * and pattern of its own.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * Each pattern is sixteen steps long, and the notes come in groups of sixteen, one group to a
 * chord. A letter with its sharp is one step and so is a dot, while octave digits take none:
 * '5c.4a.5c.f...c.4a...' makes sixteen. A new chord therefore needs a new group.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 118,
    wave: 'square',
    chords: 'F A# C F Dm Gm C F',
    pattern: 'r.5.8.5.r.5.8.5.',
    notes: `5c.4a.5c.f...c.4a... 5d.4a#.5d.f...d.4a#... 5e.c.e.g...e.c... f.a.6c...5a...f...
     5a.f.d.f.a...6d... 5a#.g.d.g.a#...g... g.e.c.e.g...a#... a...f...c...f...`,
  }),
  store: withMiddle(
    tune({
      tempo: 122,
      wave: 'square',
      chords: 'C F C G Am F G C',
      pattern: 'r...8...5...8...',
      notes: `5c.4g.e.g.5c.d.e.c. f.c.4a.5c.f.g.a.f. g.e.c.e.g.a.g.e. d.4b.g.b.5d.e.d.4b.
     5c.e.a.e.c.e.a.g. f.a.6c.5a.f.e.d.c. 4b.5d.g.d.4b.5d.f.d. e.c.4g.5c.e.......`,
    }),
    {
      key: 'C',
      chords: 'Am Em F C Am Em D G',
      pattern: 'r...5...8...5...',
      figures: '1...3.5.3...1... 5.4.3.2.1...3...',
    },
  ),
  belt: withMiddle(
    tune({
      tempo: 112,
      wave: 'square',
      chords: 'Em C D B Em Am D B',
      pattern: 'r.r.8.r.r.r.8.r.',
      notes: `4e.g.b.g.5e.4b.g.b. c.e.g.e.5c.4g.e.g. d.f#.a.f#.5d.4a.f#.a. b.5d#.f#.d#.b.f#.d#.4b.
     5e...g.f#.e.d.e... c...e.d.c.4b.a... 5d...f#.e.d.c.4a... b...5d#.f#.b.......`,
    }),
    {
      key: 'Em',
      chords: 'G D Am Em G D C B',
      pattern: 'r.r.8.r.r.r.8.r.',
      figures: '1.3.5.3.1.3.5.8. 5...3...2...1...',
    },
  ),
  fizz: tune({
    tempo: 76,
    wave: 'sawtooth',
    chords: 'C G C G',
    pattern: 'r.8.r.8.r.8.r.8.',
    notes: '5cdcdefefgagagfed dedefgfgababagfe efefgagabagfedef gfgfedededcdcded',
  }),
  chief: tune({
    tempo: 108,
    wave: 'square',
    chords: 'Dm A# Gm A',
    pattern: 'r..r..8.r..r..5.',
    notes: '4d..d..f.a..g..f. a#..a#..5d.f..d..4a#. g..g..a#.5d..c..4a#. a..a..5c#.e..c#..4a.',
  }),
  ending: tune({
    tempo: 150,
    wave: 'triangle',
    chords: 'F Dm A# C F Dm Gm C',
    pattern: 'r...5...8...5...',
    notes: `5a.......f...a... f.......d...f... d...f...a#...f... g...e...c.......
     c...f...a....... f...a...6d....... 5a#...g...d...g... e...g...c.......`,
  }),
};
