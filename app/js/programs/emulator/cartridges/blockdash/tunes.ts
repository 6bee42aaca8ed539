/*
 * Holds the game's music as text, one entry per key, each turned into a tune when the module
 * loads. Three entries are also passed through withMiddle, which takes a second part with its own
 * key, chords and pattern, and figures in place of written notes.
 */
import { type Tunes, tune, withMiddle } from '../../sound/notes.ts';

/**
 * The strings must agree in length. Leaving out octave digits and sharps, each group of notes has
 * 16 letters and dots, as many as the pattern, and there is one group for each chord: hall has
 * four chords and four groups, field eight of both. In the middle parts, two figures of 16 serve
 * eight chords. A dropped dot would shift whatever follows it.
 */
export const tunes: Tunes = {
  '': tune({
    tempo: 124,
    wave: 'square',
    chords: 'G C D G Em C D G',
    pattern: 'r.5.8.5.r.5.8.5.',
    notes: `4b.5d.g...d.4b.g... 5c.e.g...e.c.4g... 5d.f#.a...f#.d.4a... 5g...d...4b...g...
     5e.e.g.e.b...g... e.e.g.e.6c...5g... f#.a.f#.d.a...f#... g.....d.4b.g.....`,
  }),
  field: withMiddle(
    tune({
      tempo: 116,
      wave: 'square',
      chords: 'C Am F G C Am Dm G',
      pattern: 'r..8..5.r.8.5.8.',
      notes: `5g..e..c.d.e.g... a..e..c.4b.5c.e... f..a..6c.5a.f.a... g..d..4b.5d.g.....
     5g..e..c.d.e.g... a..6c..5a.g.e.c... d.e.f.a.6d...5a... g.f.e.d.4b...g...`,
    }),
    { key: 'C', chords: 'F C Dm G F C D G', pattern: 'r...5...8...5...', figures: '5.3.1.3.5...3... 1.2.3.5.3...1...' },
  ),
  high: withMiddle(
    tune({
      tempo: 110,
      wave: 'square',
      chords: 'D A Bm G D A G A',
      pattern: 'r.8.r.8.5.8.5.8.',
      notes: `5f#.d.a...f#.d.a... e.c#.4a...5c#.e.a... f#.d.b...a.f#.d... g.b.6d...5b.g.d...
     5a.a.f#.d.a...f#... g.e.c#.e.a...e... b.b.g.d.b...g... a.g.f#.e.c#...e...`,
    }),
    {
      key: 'D',
      chords: 'Bm G D A Bm G E A',
      pattern: 'r...8...5...8...',
      figures: '8...5.3.5...3.1. 3.5.8.5.3.5.3.1.',
    },
  ),
  cave: withMiddle(
    tune({
      tempo: 138,
      wave: 'triangle',
      chords: 'Cm Cm G# G Cm Fm G Cm',
      pattern: 'r...r.r.r...5...',
      notes: `4c.d#.g...d#.c..... c.d#.g...a#.g..... g#.5c.d#...c.4g#..... g.b.5d...4b.g.....
     5c.4g.d#...g.5c..... 4g#.f.c...f.g#..... g.5d.4b...g.d..... c.......g.......`,
      bassWave: 'square',
    }),
    {
      key: 'Cm',
      chords: 'G# A# Cm Cm G# A# Fm G',
      pattern: 'r.....r.5.......',
      figures: '1.3.5.......5... 8.5.3.......1...',
    },
  ),
  hall: tune({
    tempo: 104,
    wave: 'sawtooth',
    chords: 'Am A# Am G#',
    pattern: 'r.r.8.r.r.r.5.8.',
    notes: '4a.5c.e.c.4a.5c.e.g. 4a#.5d.f.d.4a#.5d.f.a. 4a.5c.e.c.a.e.c.4a. g#.5c.d#.c.4g#.b.5d.4b.',
  }),
  star: tune({
    tempo: 80,
    wave: 'square',
    chords: 'C Dm C Dm',
    pattern: 'r.8.r.8.r.8.r.8.',
    notes: '5c.e.g.6c.5g.e.c.e. d.f.a.6d.5a.f.d.f. e.g.6c.e.c.5g.e.g. f.a.6d.f.d.5a.f.a.',
  }),
  ending: tune({
    tempo: 150,
    wave: 'triangle',
    chords: 'G Em C D G Em C D',
    pattern: 'r...5...8...5...',
    notes: `5d.......4b...5d... e.......4b...g... 5c...e...g...e... d...f#...a.......
     b.......g...d... e...g...b....... 6c...5g...e...c... d...e...f#...d...`,
  }),
};
