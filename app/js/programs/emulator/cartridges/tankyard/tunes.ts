/*
 * Writes four melodies down as text, each with a tempo, a wave, chords and an accompaniment
 * pattern, for `tune` to turn into playable form. `yard` also gets a middle part from
 * `withMiddle`, with chords and figures of its own.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * Count one step per letter or dot, leaving out octave digits and sharps: each group has sixteen,
 * with one chord per group.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 118,
    wave: 'square',
    chords: 'C F G C Am F G C',
    pattern: 'r.8.5.8.r.8.5.8.',
    notes: `5c...4g.g.5c.e.g... a...f.a.6c...5a... g...d.g.b...g... 6c...5g.e.c.......
     5a.a.a.b.6c...5a... f.f.f.g.a...f... g.a.b.a.g.f.e.d. c...e...g...c...`,
  }),
  yard: withMiddle(
    tune({
      tempo: 122,
      wave: 'square',
      chords: 'Am Am F E Am C F E',
      pattern: 'r.r.8.r.r.r.8.5.',
      notes: `4a..a.a..5c...4b.a. e..e.e..a...g.e. f..f.f..a...g.f. e..e.e..g#...b...
     5c..c.c..e...d.c. 4g..g.g..5c...4b.g. a..a.a..5c...4a.f. g#..e.g#..b...5d.4b.`,
    }),
    {
      key: 'Am',
      chords: 'F C G Am F C Dm E',
      pattern: 'r.r.8...r.r.5.8.',
      figures: '1..1.1..3...2.1. 5..5.5..3...2.3.',
    },
  ),
  parade: tune({
    tempo: 130,
    wave: 'square',
    chords: 'C G Am F C F G C',
    pattern: 'r.5.8.5.r.5.8.5.',
    notes: `5e...c.e.g...e... d...4b.5d.g...d... c...4a.5c.e...a... f...a.6c.5a...f...
     5g.g.e.g.6c...5g... a.a.f.a.6c...5a... g.a.b.6c.d...5b... 6c...5g...e...c...`,
  }),
  over: tune({
    tempo: 190,
    wave: 'triangle',
    chords: 'Am F Dm E',
    pattern: 'r.......5.......',
    notes: '4a...g...e....... a...g...f....... f...e...d....... e...g#...b.......',
  }),
};
