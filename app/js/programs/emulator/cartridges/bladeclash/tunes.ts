import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

export const tunes: Tunes = {
  '': tune(
    112,
    'sawtooth',
    'Em F Em Dm Em F G Em',
    'r.r.8.r.r.r.5.8.',
    `4e...g.f.e.f.g... a...g.f.e.f.a... b...5c.4b.a.g.f... a.g.f.e.d.......
     5e...4b.5d.e.g.e... f...c.4a.5c.f.e... d...4b.g.b.5d.c... 4b.a.g.f.e.......`,
  ),
  fight: withMiddle(
    tune(
      98,
      'square',
      'Em Em F G Em Em F D',
      'r.r.r.8.r.r.5.8.',
      `4e.e.g.e.a.g.e.g. e.e.g.b.a.g.e.d. f.f.a.f.5c.4a.f.a. g.g.b.5d.4b.g.f.d.
     5e...d.4b.5d.e.g... e...4b.g.b.5d.e... f...e.c.4a.5c.f... d.c.4a.f#.d...f#...`,
    ),
    'Em',
    'C D Em Em C D B B',
    'r.r.r.8.r.r.5.8.',
    '1.1.5.1.8.5.3.5. 1.3.5.3.1.5.3.1.',
  ),
  night: withMiddle(
    tune(
      106,
      'square',
      'Am F Dm E Am F Dm E',
      'r..r..8.r..r..5.',
      `4a.5c.e.c.d.c.4b.g. f.a.5c.4a.b.a.g.f. d.f.a.f.g.f.e.d. e.g#.b.g#.5d.4b.g#.e.
     5e...a.g.e.d.c... f...a.g.f.e.c... d...f.e.d.c.4a... g#.b.5d.4b.g#...e...`,
    ),
    'Am',
    'Dm G C F Dm Am E E',
    'r..r..8.r..r..5.',
    '5...3.1.3...5... 8...5.3.1.......',
  ),
  finish: tune(170, 'sawtooth', 'E F', 'r...r...r...r...', '4e.......f....... e.......d#.......'),
  ending: tune(
    150,
    'triangle',
    'Em C G B Em C G B',
    'r...5...8...5...',
    `4b...5e...g...f#... e...c...4g...5c... d...4b...g...b... 5d#...f#...b.......
     5g...b...6e....... c...5g...e...g... b...g...d...g... f#...d#...4b.......`,
  ),
};
