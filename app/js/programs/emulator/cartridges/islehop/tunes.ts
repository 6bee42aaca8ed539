import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

export const tunes: Tunes = {
  '': tune(
    116,
    'triangle',
    'C F G C Am F G C',
    'r..5..8.5..8..5.',
    `5e..g..e.c..d..e. f..a..f.c..d..f. g..b..g.d..e..f. e..c..e.g.......
     a..6c..5a.e..g..a. a..f..a.6c..5a..f. b..g..d.g..a..b. 6c..5g..e.c.......`,
    'square',
  ),
  shore: withMiddle(
    tune(
      110,
      'triangle',
      'G C D G Em C D G',
      'r..8..5.r..8..5.',
      `5d..g..b.a..g..d. e..g..6c.5b..g..e. f#..a..6d.c..5a..f#. g..d..4b.5d..g....
     5b..g..e.g..a..b. 6c..5g..e.g..b..6c. d..c..5a.f#..a..6c. 5b..a..g.d..g....`,
      'square',
    ),
    'G',
    'C G Am D C G A D',
    'r..8..5.r..8..5.',
    '3..5..8.5..3..1. 5..3..2.1.......',
  ),
  jungle: withMiddle(
    tune(
      112,
      'triangle',
      'Dm C Dm A Dm Gm Dm A',
      'r.8.r.5.r.8.5.8.',
      `5d.f.a.f.g.f.d.c. c.e.g.e.f.e.c.4b. 5d.f.a.6c.5a.f.d.f. e.c#.4a.5c#.e.g.e.c#.
     5a...f.a.6d.c.5a... a#...g.a#.6d.c.5a#... a...f.d.f.a.f... e.g.e.c#.4a...5c#...`,
      'square',
    ),
    'Dm',
    'A# F C Dm A# F Gm A',
    'r.8.r.5.r.8.5.8.',
    '1.3.5.3.8...5... 3.2.1.2.3...1...',
  ),
  pelican: tune(
    98,
    'square',
    'Am F Dm E',
    'r.r.8.r.r.r.5.8.',
    '4a.5c.e.d#.e.d#.e.c. 4f.a.5c.4b.5c.4b.5c.4a. d.f.a.g#.a.g#.a.f. e.g#.b.a#.b.5d.4b.g#.',
  ),
  ending: tune(
    160,
    'triangle',
    'F Dm A# C F Dm Gm C',
    'r...5...8...5...',
    `5a...6c...5a...f... f...a...f...d... d...f...a#...f... g...e...c.......
     6c...5a...f...a... 6d...5a...f...a... a#...g...d...g... e...g...6c.......`,
  ),
};
