import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

export const tunes: Tunes = {
  '': tune(
    124,
    'square',
    'G C D G Em C D G',
    'r.5.8.5.r.5.8.5.',
    `4b.5d.g...d.4b.g... 5c.e.g...e.c.4g... 5d.f#.a...f#.d.4a... 5g...d...4b...g...
     5e.e.g.e.b...g... e.e.g.e.6c...5g... f#.a.f#.d.a...f#... g.....d.4b.g.....`,
  ),
  field: withMiddle(
    tune(
      116,
      'square',
      'C Am F G C Am Dm G',
      'r..8..5.r.8.5.8.',
      `5g..e..c.d.e.g... a..e..c.4b.5c.e... f..a..6c.5a.f.a... g..d..4b.5d.g.....
     5g..e..c.d.e.g... a..6c..5a.g.e.c... d.e.f.a.6d...5a... g.f.e.d.4b...g...`,
    ),
    'C',
    'F C Dm G F C D G',
    'r...5...8...5...',
    '5.3.1.3.5...3... 1.2.3.5.3...1...',
  ),
  high: withMiddle(
    tune(
      110,
      'square',
      'D A Bm G D A G A',
      'r.8.r.8.5.8.5.8.',
      `5f#.d.a...f#.d.a... e.c#.4a...5c#.e.a... f#.d.b...a.f#.d... g.b.6d...5b.g.d...
     5a.a.f#.d.a...f#... g.e.c#.e.a...e... b.b.g.d.b...g... a.g.f#.e.c#...e...`,
    ),
    'D',
    'Bm G D A Bm G E A',
    'r...8...5...8...',
    '8...5.3.5...3.1. 3.5.8.5.3.5.3.1.',
  ),
  cave: withMiddle(
    tune(
      138,
      'triangle',
      'Cm Cm G# G Cm Fm G Cm',
      'r...r.r.r...5...',
      `4c.d#.g...d#.c..... c.d#.g...a#.g..... g#.5c.d#...c.4g#..... g.b.5d...4b.g.....
     5c.4g.d#...g.5c..... 4g#.f.c...f.g#..... g.5d.4b...g.d..... c.......g.......`,
      'square',
    ),
    'Cm',
    'G# A# Cm Cm G# A# Fm G',
    'r.....r.5.......',
    '1.3.5.......5... 8.5.3.......1...',
  ),
  hall: tune(
    104,
    'sawtooth',
    'Am A# Am G#',
    'r.r.8.r.r.r.5.8.',
    '4a.5c.e.c.4a.5c.e.g. 4a#.5d.f.d.4a#.5d.f.a. 4a.5c.e.c.a.e.c.4a. g#.5c.d#.c.4g#.b.5d.4b.',
  ),
  star: tune(
    80,
    'square',
    'C Dm C Dm',
    'r.8.r.8.r.8.r.8.',
    '5c.e.g.6c.5g.e.c.e. d.f.a.6d.5a.f.d.f. e.g.6c.e.c.5g.e.g. f.a.6d.f.d.5a.f.a.',
  ),
  ending: tune(
    150,
    'triangle',
    'G Em C D G Em C D',
    'r...5...8...5...',
    `5d.......4b...5d... e.......4b...g... 5c...e...g...e... d...f#...a.......
     b.......g...d... e...g...b....... 6c...5g...e...c... d...e...f#...d...`,
  ),
};
