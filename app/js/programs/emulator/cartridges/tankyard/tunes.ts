import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

export const tunes: Tunes = {
  '': tune(
    118,
    'square',
    'C F G C Am F G C',
    'r.8.5.8.r.8.5.8.',
    `5c...4g.g.5c.e.g... a...f.a.6c...5a... g...d.g.b...g... 6c...5g.e.c.......
     5a.a.a.b.6c...5a... f.f.f.g.a...f... g.a.b.a.g.f.e.d. c...e...g...c...`,
  ),
  yard: withMiddle(
    tune(
      122,
      'square',
      'Am Am F E Am C F E',
      'r.r.8.r.r.r.8.5.',
      `4a..a.a..5c...4b.a. e..e.e..a...g.e. f..f.f..a...g.f. e..e.e..g#...b...
     5c..c.c..e...d.c. 4g..g.g..5c...4b.g. a..a.a..5c...4a.f. g#..e.g#..b...5d.4b.`,
    ),
    'Am',
    'F C G Am F C Dm E',
    'r.r.8...r.r.5.8.',
    '1..1.1..3...2.1. 5..5.5..3...2.3.',
  ),
  parade: tune(
    130,
    'square',
    'C G Am F C F G C',
    'r.5.8.5.r.5.8.5.',
    `5e...c.e.g...e... d...4b.5d.g...d... c...4a.5c.e...a... f...a.6c.5a...f...
     5g.g.e.g.6c...5g... a.a.f.a.6c...5a... g.a.b.6c.d...5b... 6c...5g...e...c...`,
  ),
  over: tune(
    190,
    'triangle',
    'Am F Dm E',
    'r.......5.......',
    '4a...g...e....... a...g...f....... f...e...d....... e...g#...b.......',
  ),
};
