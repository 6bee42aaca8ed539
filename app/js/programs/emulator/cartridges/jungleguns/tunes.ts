import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

export const tunes: Tunes = {
  '': tune(
    112,
    'square',
    'Em C D Em Em G D B',
    'r.r.8.r.r.r.8.5.',
    `4e..e..e.g.b.5e... e..c..4g.5c.e.g... f#..d..4a.5d.f#.a... b...g...e.......
     b..b..a.g.f#.e... g..g..f#.e.d.4b... 5a..a..g.f#.e.d... d#...f#...b.......`,
  ),
  jungle: withMiddle(
    tune(
      106,
      'square',
      'Am Am F G Am Am F G',
      'r.8.r.8.r.r.8.5.',
      `4a.a.5c.4a.5d.c.4a.g. a.a.5c.4a.5e.d.c.4a. f.f.a.f.5c.4a.f.a. g.g.b.g.5d.4b.g.b.
     5e...e.d.c.d.e... a...g.e.d.c.4a... 5f...e.c.4a.5c.f... g.f.e.d.4b...g...`,
    ),
    'Am',
    'Dm Dm Am Am F G E E',
    'r.r.r.8.r.r.5.8.',
    '1.1.3.1.5.3.1.3. 5.5.8.5.3.5.3.1.',
  ),
  base: withMiddle(
    tune(
      110,
      'sawtooth',
      'Dm A# C A Dm A# C A',
      'r.r.r.8.r.r.5.8.',
      `4d.d.f.a.d.d.a.f. a#.a#.f.d.a#.a#.5d.4f. c.c.e.g.5c.4g.e.g. a.a.5c#.e.a.e.c#.4a.
     5d...f.e.d.c.d... 4a#...5d.c.4a#.a.f... g...5c.4b.5c.d.e... 4a.5c#.e.g.e.c#.4a.5c#.`,
    ),
    'Dm',
    'Gm Gm Dm Dm A# C A A',
    'r.8.r.8.r.8.5.8.',
    '1.3.5.8.5.3.1.3. 8.8.5.8.3.5.1...',
  ),
  boss: tune(
    94,
    'square',
    'Em Em F B',
    'r.r.r.r.8.r.r.5.',
    '4e.e.f.e.g.f.e.d#. e.e.f.e.a#.a.g.f. f.f.f#.f.g#.g.f.e. b.a#.a.g#.g.f#.f.d#.',
  ),
  escape: tune(
    84,
    'square',
    'Am G F E',
    'r.8.r.8.r.8.r.8.',
    '5a.e.c.e.a.e.c.e. g.d.4b.5d.g.d.4b.5d. f.c.4a.5c.f.c.4a.5c. e.4b.g#.b.5e.4b.g#.b.',
  ),
  ending: tune(
    150,
    'triangle',
    'D A Bm G D A G D',
    'r...5...8...5...',
    `5f#...a...f#.e.d... e...c#...4a....... 5d...f#...b...a... g...b...6d.......
     5a...f#...d...f#... e...a...6c#....... 5b...g...d...g... f#.......d.......`,
  ),
};
