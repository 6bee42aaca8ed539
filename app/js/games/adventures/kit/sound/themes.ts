/*
 * Holds background music as plain data: tempo, players, band patterns, and the tunes and chords of
 * each part, for the score functions to read. The number after a colon is a length in sixteenths,
 * and a written line must add up to its part's bars times 16, so 128 for eight bars. A helper
 * turns a tune and its answer into four parts, with lead and horn trading lines when the tune
 * returns. The answer is one object standing in two places, and some bands are shared as well, so
 * whoever reads a theme must not write into it.
 */
import type { Part, Theme } from './score.ts';

/** Brushes, a bass that walks, and somebody who lifts his hands off the keys. */
const noir = {
  softKick: 'o.......o.......',
  brush: '....x.......x.x.',
  ride: 'x...x..ox...x..o',
  upright: 'r...t...f...a...',
  rhodes: '......x-......x---..x-....x-----',
};
/**
 * Three themes lean on these rows: title and credits hold this very object, while casino spreads
 * it into a new one and adds a conga. A change here is therefore heard in all three, at 138, 148
 * and 122 beats a minute. A key written after that spread would replace the row of the same name.
 * The rows have 16 characters, as many as a bar has sixteenths, but the piano has 32 and so covers
 * two bars: its strokes stand at 2, 6 and 12, then at 18, 22 and 26, which is 2, 6 and 10 of the
 * second bar.
 */
const bigBand = {
  softKick: 'x...x...x...x...',
  snare: '....o.......o.o.',
  ride: 'x...x.x.x...x.x.',
  upright: 'r...t...f...a...',
  piano: '..x-..x-....x-....x-..x-..x-....',
};
/**
 * Kick and bass share one figure: both have marks at 0, 6, 8 and 12, counted from 0, so moving a
 * mark in one row alone pulls them apart. Brush and pizzicato answer together at 4, 12 and 14, and
 * the brush adds one more at 15, right before the bar starts again. All four meet only at 12. At
 * shop's 116 beats a minute a sixteenth lasts 15 / 116, about 0.13 seconds, and the bar about
 * 2.07. Keep 16 characters in each row: the test's count of sixteenths goes through chords and
 * voices, not through these patterns.
 */
const tango = {
  softKick: 'x.....x.x...x...',
  brush: '....o.......o.oo',
  upright: 'r.....f.r...f...',
  pizzicato: '....x.......x.x.',
};
/**
 * Two pairs of rows move together and should be edited together. Rim and nylon have the same
 * pattern, with strokes at 0, 3, 6, 10 and 13: the gaps are 3, 3, 4, 3 and, over the bar line, 3
 * again, which makes 16. Kick and bass both mark 0, 6, 8 and 14, and the bass mark at 14 is
 * already the one the next bar opens with. The shaker keeps the even count under both, on each
 * second sixteenth. Practice plays this at 104 beats a minute: its 24 bars are 384 sixteenths, so
 * 384 * 15 / 104, about 55.4 seconds.
 */
const bossa = {
  softKick: 'x.....x.x.....x.',
  rim: 'x..x..x...x..x..',
  shaker: 'x.o.x.o.x.o.x.o.',
  nylon: 'x..x..x...x..x..',
  upright: 'r.....f.f.....r.',
};

/** A tune and its answer; the second time the two players change places. */
const twice = (tune: Part, answer: Part): Part[] => [
  tune,
  answer,
  { ...tune, lead: tune.horn ?? '', horn: tune.lead ?? '' },
  answer,
];

/** What plays where. A case may bring more. */
export const THEMES = {
  title: {
    bpm: 138,
    swing: 0.3,
    level: 0.66,
    players: { lead: 'clarinet', horn: { like: 'brass', level: 0.13 } },
    band: bigBand,
    song: [
      {
        bars: 8,
        chords: 'Dm6:16 A7:16 Dm6:16 A7:16 Gm6:16 Dm6:16 E7:8 A7:8 Dm6:16',
        lead: 'D5:2 r:2 F5:2 r:2 A5:4 G#5:2 A5:2 | G5:4 E5:4 C#5:6 r:2 | D5:2 r:2 F5:2 r:2 A5:4 B5:2 A5:2 | G5:4 Bb5:4 A5:6 r:2 | Bb5:4 A5:2 G5:2 E5:4 G5:4 | A5:4 G5:2 F5:2 D5:6 r:2 | E5:2 F5:2 G#5:4 A5:2 G5:2 E5:4 | D5:8 r:8',
      },
      {
        bars: 8,
        chords: 'Dm6:16 A7:16 Dm6:16 A7:16 Gm6:16 Dm6:16 E7:8 A7:8 Dm6:16',
        lead: 'D5:2 r:2 F5:2 r:2 A5:4 G#5:2 A5:2 | G5:4 E5:4 C#5:6 r:2 | D5:2 r:2 F5:2 r:2 A5:4 B5:2 A5:2 | G5:4 Bb5:4 A5:6 r:2 | Bb5:4 A5:2 G5:2 E5:4 G5:4 | A5:4 G5:2 F5:2 D5:6 r:2 | E5:2 F5:2 G#5:4 A5:2 G5:2 E5:4 | D5:4 r:4 D6:4 r:4',
        horn: 'r:10 F4:2 D4:4 | r:10 E4:2 G4:4 | r:10 F4:2 D4:4 | r:10 C#5:2 E5:4 | D5:12 r:4 | F4:12 r:4 | G#4:8 G4:8 | F4:4 r:4 F4:4 r:4',
      },
      {
        bars: 8,
        chords: 'F6:16 D7:16 Gm7:16 C7:16 F6:16 D7:16 Gm6:16 A7:16',
        lead: 'C5:4 A5:6 G5:2 A5:4 | F#5:4 A5:4 C6:4 A5:4 | Bb5:6 A5:2 G5:4 F5:4 | E5:8 r:4 G5:4 | A5:4 C6:6 Bb5:2 A5:4 | F#5:8 D5:4 F#5:4 | G5:4 Bb5:4 D6:4 Bb5:4 | A5:6 G5:2 E5:4 C#5:4',
        horn: 'F4:12 r:4 | C5:12 r:4 | D5:12 r:4 | Bb4:12 r:4 | F4:12 r:4 | A4:12 r:4 | D5:12 r:4 | C#5:6 r:2 E4:4 G4:4',
      },
      {
        bars: 8,
        chords: 'Dm6:16 A7:16 Dm6:16 A7:16 Gm6:16 Dm6:16 E7:8 A7:8 Dm6:16',
        horn: 'D5:2 r:2 F5:2 r:2 A5:4 G#5:2 A5:2 | G5:4 E5:4 C#5:6 r:2 | D5:2 r:2 F5:2 r:2 A5:4 B5:2 A5:2 | G5:4 Bb5:4 A5:6 r:2 | Bb5:4 A5:2 G5:2 E5:4 G5:4 | A5:4 G5:2 F5:2 D5:6 r:2 | E5:2 F5:2 G#5:4 A5:2 G5:2 E5:4 | D5:8 r:8',
        lead: 'r:16 | r:8 E5:2 G5:2 A5:2 C#6:2 | D6:8 r:8 | r:8 E5:2 A5:2 G5:2 E5:2 | D5:8 r:8 | r:8 A5:2 D6:2 A5:4 | r:16 | r:4 A5:2 C#6:2 D6:4 r:4',
      },
    ],
  },

  office: {
    bpm: 92,
    swing: 0.32,
    level: 0.56,
    players: { lead: 'clarinet', horn: 'vibes' },
    band: noir,
    song: [
      {
        bars: 8,
        chords: 'Gm6:16 Eb7:16 Gm6:16 D7:16 Cm7:16 Gm6:16 Am7b5:8 D7:8 Gm6:16',
        lead: 'r:4 D5:4 Bb5:6 A5:2 | G5:10 r:6 | r:4 D5:4 Bb5:4 A5:2 G5:2 | F#5:10 r:6 | r:4 G5:4 Eb5:4 G5:4 | D5:10 r:6 | C5:4 Eb5:4 F#5:4 A5:4 | G5:12 r:4',
      },
      {
        bars: 8,
        chords: 'Cm7:16 F7:16 BbM7:16 EbM7:16 Am7b5:16 D7:16 Gm6:16 D7:16',
        horn: 'Eb5:4 G5:4 Bb5:4 G5:4 | A5:8 F5:8 | D5:4 F5:4 A5:4 F5:4 | G5:12 r:4 | C5:4 Eb5:4 G5:4 Eb5:4 | F#5:8 A5:8 | G5:4 Bb5:4 D6:8 | C6:4 A5:4 F#5:4 D5:4',
      },
      {
        bars: 8,
        chords: 'Gm6:16 Eb7:16 Gm6:16 D7:16 Cm7:16 Gm6:16 Am7b5:8 D7:8 Gm6:16',
        lead: 'r:4 G5:4 D6:6 C6:2 | Bb5:10 r:6 | r:4 G5:4 D6:4 Bb5:4 | A5:6 F#5:10 | r:4 Eb5:4 C6:4 Bb5:4 | Bb5:4 G5:10 r:2 | A5:4 G5:4 F#5:4 C5:4 | Bb4:4 D5:4 G5:4 r:4',
        horn: 'r:8 G4:8 | r:8 Bb4:4 Db5:4 | r:8 G4:8 | r:8 C5:4 A4:4 | r:8 Eb5:8 | r:8 D5:4 Bb4:4 | C5:8 C5:8 | Bb4:12 r:4',
      },
      {
        bars: 8,
        chords: 'Cm7:16 F7:16 BbM7:16 EbM7:16 Am7b5:16 D7:16 Gm6:16 D7:16',
        band: { ride: 'x.......x.......', brush: '....x.......x...' },
        horn: 'r:8 Eb5:4 Bb5:4 | A5:12 r:4 | r:8 D5:4 A5:4 | G5:12 r:4 | r:8 C5:4 G5:4 | F#5:12 r:4 | r:4 Bb4:4 D5:4 G5:4 | F#5:4 r:12',
      },
    ],
  },

  street: {
    bpm: 108,
    level: 0.65,
    players: {
      lead: { like: 'brass', level: 0.15 },
      horn: 'flute',
      slapBass: { like: 'bass', level: 0.38, cutoff: 1500 },
      clav: { like: 'arp', level: 0.11, echo: 0.05, pan: -0.35 },
    },
    band: {
      kick: 'X..x......x..x..',
      snare: '....X..o.o..X..o',
      hat: 'xoxoxoxoxoxoxoxo',
      slapBass: 'r..r..o...s.r.a.',
      clav: '1.x..3.x.1x..5.x',
    },
    song: [
      {
        bars: 8,
        chords: 'G7:32 C7:32 G7:16 E7:16 A7:8 D7:8 G7:16',
        lead: 'G4:2 Bb4:2 B4:2 D5:4 r:2 B4:2 G4:2 | D5:2 E5:2 D5:2 B4:2 G4:4 r:4 | C5:2 D#5:2 E5:2 G5:4 r:2 E5:2 C5:2 | Bb4:2 G4:2 E4:2 G4:2 C5:4 r:4 | G4:2 Bb4:2 B4:2 D5:4 r:2 F5:2 D5:2 | G#5:4 B5:4 E5:4 D5:4 | C#5:4 E5:4 C5:4 A4:4 | B4:2 D5:2 G5:8 r:4',
      },
      {
        bars: 8,
        chords: 'Em7:16 A7:16 Em7:16 A7:16 Am7:16 D7:16 G6:16 D7:16',
        horn: 'B5:6 G5:2 E5:4 G5:4 | A5:8 E5:4 C#5:4 | B5:6 G5:2 E5:4 D5:4 | C#5:8 r:8 | C5:4 E5:4 A5:4 G5:4 | F#5:4 A5:4 C6:4 A5:4 | B5:8 G5:4 D5:4 | C6:2 A5:2 F#5:2 D5:2 A4:4 r:4',
        lead: 'r:16 | r:8 C#5:2 r:2 C#5:2 r:2 | r:16 | r:4 E5:2 C#5:2 G4:4 r:4 | r:16 | r:8 F#4:2 r:2 F#4:2 r:2 | r:16 | r:8 D5:2 r:2 D5:4',
      },
      {
        bars: 8,
        chords: 'G7:32 C7:32 G7:16 E7:16 A7:8 D7:8 G7:16',
        lead: 'G4:2 Bb4:2 B4:2 D5:4 r:2 B4:2 G4:2 | D5:2 E5:2 D5:2 B4:2 G4:4 r:4 | C5:2 D#5:2 E5:2 G5:4 r:2 E5:2 C5:2 | Bb4:2 G4:2 E4:2 G4:2 C5:4 r:4 | G4:2 Bb4:2 B4:2 D5:4 r:2 F5:2 D5:2 | G#5:4 B5:4 E5:4 D5:4 | C#5:4 E5:4 C5:4 A4:4 | B4:2 D5:2 G5:4 r:8',
        horn: 'r:8 B5:4 D6:4 | r:8 B5:8 | r:8 C6:4 E6:4 | r:8 G5:8 | r:8 D6:4 B5:4 | B5:8 G#5:8 | G5:8 F#5:8 | G5:4 B5:4 G5:4 r:4',
      },
    ],
  },

  shop: {
    bpm: 116,
    level: 0.53,
    players: { lead: 'accordion', horn: 'clarinet' },
    band: tango,
    song: [
      {
        bars: 8,
        chords: 'Am:32 Dm:16 E7:16 Am:16 F:16 B7:8 E7:8 Am:16',
        lead: 'E5:6 D#5:2 E5:4 A5:4 | C6:6 B5:2 A5:8 | F5:6 E5:2 F5:4 A5:4 | G#5:6 F5:2 E5:8 | A5:2 B5:2 C6:4 B5:2 A5:2 E5:4 | F5:6 A5:2 C6:4 A5:4 | B5:4 A5:4 G#5:4 B5:4 | A5:4 r:4 A5:4 r:4',
      },
      {
        bars: 8,
        chords: 'C:16 G7:16 C:16 E7:16 F:16 C:16 E7:16 Am:8 E7:8',
        lead: 'G5:4 E5:4 G5:4 C6:4 | B5:6 A5:2 G5:4 F5:4 | E5:4 G5:4 C6:4 E6:4 | D6:6 B5:2 G#5:8 | A5:4 C6:4 F5:4 A5:4 | G5:6 E5:2 C5:8 | B4:4 D5:4 G#5:4 B5:4 | C6:2 B5:2 A5:4 E5:8',
        horn: 'E4:12 r:4 | D4:12 r:4 | C5:12 r:4 | B4:12 r:4 | A4:12 r:4 | G4:12 r:4 | E4:8 D5:8 | C5:8 B4:8',
      },
      {
        bars: 8,
        chords: 'Am:32 Dm:16 E7:16 Am:16 F:16 B7:8 E7:8 Am:16',
        horn: 'E5:6 D#5:2 E5:4 A5:4 | C6:6 B5:2 A5:8 | F5:6 E5:2 F5:4 A5:4 | G#5:6 F5:2 E5:8 | A5:2 B5:2 C6:4 B5:2 A5:2 E5:4 | F5:6 A5:2 C6:4 A5:4 | B5:4 A5:4 G#5:4 B5:4 | A5:4 r:4 A5:4 r:4',
        lead: 'C5:4 r:4 C5:4 r:4 | E5:4 r:4 C5:8 | A4:4 r:4 D5:8 | B4:4 r:4 D5:8 | C5:4 r:4 E5:8 | C5:4 r:4 F5:8 | D#5:4 F#5:4 E5:4 D5:4 | C5:4 r:4 E5:4 r:4',
      },
    ],
  },

  practice: {
    bpm: 104,
    level: 0.51,
    players: { lead: 'flute', horn: 'vibes' },
    band: bossa,
    song: [
      {
        bars: 8,
        chords: 'FM7:32 Gm7:16 C7:16 Am7:16 D7:16 Gm7:8 C7:8 FM7:16',
        lead: 'r:4 C5:4 A5:6 G5:2 | A5:4 E5:8 r:4 | r:4 D5:4 Bb5:6 A5:2 | Bb5:4 G5:4 E5:8 | r:4 E5:4 C6:6 G5:2 | A5:4 F#5:8 r:4 | Bb5:4 G5:4 E5:4 D5:4 | C5:12 r:4',
      },
      {
        bars: 8,
        chords: 'BbM7:16 Bbm6:16 Am7:16 Dm7:16 Gm7:16 C7:16 FM7:16 C7:16',
        lead: 'D5:6 F5:2 A5:8 | Db5:6 F5:2 G5:8 | C5:6 E5:2 G5:8 | F5:8 A5:4 C6:4 | Bb5:6 A5:2 G5:8 | E5:6 G5:2 Bb5:8 | A5:12 r:4 | r:8 G5:4 E5:4',
        horn: 'F4:16 | F4:16 | E4:16 | A4:16 | D5:16 | Bb4:16 | r:4 C5:4 E5:4 A5:4 | G5:8 r:8',
      },
      {
        bars: 8,
        chords: 'FM7:32 Gm7:16 C7:16 Am7:16 D7:16 Gm7:8 C7:8 FM7:16',
        horn: 'r:4 A4:4 C5:4 E5:4 | A5:12 r:4 | r:4 Bb4:4 D5:4 F5:4 | E5:12 r:4 | r:4 C5:4 E5:4 G5:4 | F#5:8 C5:8 | D5:8 Bb4:8 | A4:12 r:4',
      },
    ],
  },

  home: {
    bpm: 84,
    level: 0.65,
    players: { lead: 'bells', horn: 'choir' },
    band: {
      harp: '1.3.5.3.1.3.5.3.',
      upright: 'r-------f-------',
      brush: '............o...',
      triangle: 'o...............',
    },
    song: twice(
      {
        bars: 8,
        chords: 'Em:16 C7:16 Em:16 B7:16 Em:16 Bb7:16 Am6:16 B7:16',
        lead: 'E5:4 G5:4 B5:8 | Bb5:12 r:4 | E5:4 G5:4 E6:8 | D#6:12 r:4 | B5:4 G5:4 E5:8 | D5:4 F5:4 Ab5:8 | A5:6 F#5:2 E5:4 C5:4 | D#5:8 F#5:4 A5:4',
      },
      {
        bars: 8,
        chords: 'Am6:16 Em:16 F#m7b5:16 B7:16 Am6:16 Em:16 C7:8 B7:8 Em:16',
        horn: 'A4:8 C5:8 | B4:16 | C5:8 E5:8 | D#5:16 | C5:8 F#5:8 | G5:16 | E5:8 D#5:8 | E5:16',
        lead: 'r:12 E6:4 | r:12 B5:4 | r:12 A5:4 | r:8 F#5:4 A5:4 | r:12 E6:4 | r:12 G6:4 | r:16 | r:4 B5:4 G5:4 E5:4',
      },
    ),
  },

  studio: {
    bpm: 124,
    level: 0.66,
    players: { lead: 'organ', horn: { like: 'brass', level: 0.14 } },
    band: {
      kick: 'X.......X.x.....',
      snare: '....X.......X...',
      hat: 'x.x.x.x.x.x.x.x.',
      synthBass: 'r.r.r.r.r.r.r.o.',
      stab: '..x...x...x...x.',
    },
    song: twice(
      {
        bars: 8,
        chords: 'Cm:32 Ab7:16 G7:16 Cm:16 F7:16 Ab7:8 G7:8 Cm:16',
        lead: 'C5:2 r:2 Eb5:2 r:2 G5:2 F5:2 Eb5:2 C5:2 | G5:2 r:2 G5:2 F#5:2 G5:4 r:4 | C5:2 r:2 Eb5:2 r:2 Gb5:2 F5:2 Eb5:2 C5:2 | B4:2 D5:2 F5:2 Ab5:2 G5:4 r:4 | C5:2 r:2 Eb5:2 r:2 G5:2 F5:2 Eb5:2 C5:2 | A5:2 r:2 A5:2 G5:2 F5:4 Eb5:4 | Gb5:4 Eb5:4 D5:4 B4:4 | C5:4 r:4 C6:4 r:4',
      },
      {
        bars: 8,
        chords: 'Fm:16 Cm:16 G7:16 Cm:16 Fm:16 Cm:16 D7:16 G7:16',
        horn: 'C5:4 F5:4 Ab5:4 G5:4 | G5:6 Eb5:2 C5:8 | B4:4 D5:4 F5:4 D5:4 | Eb5:12 r:4 | C5:4 F5:4 Ab5:4 C6:4 | G5:12 r:4 | F#5:4 A5:4 C6:4 A5:4 | B5:8 G5:2 F5:2 D5:2 B4:2',
        lead: 'r:8 F4:2 r:2 F4:2 r:2 | r:8 G4:2 r:2 G4:2 r:2 | r:8 G4:2 r:2 G4:2 r:2 | r:4 C6:2 B5:2 G5:4 r:4 | r:8 F4:2 r:2 F4:2 r:2 | r:4 Eb6:2 D6:2 C6:4 r:4 | r:16 | r:16',
      },
    ),
  },

  dream: {
    bpm: 76,
    level: 1.06,
    players: { lead: 'musicBox', horn: 'choir' },
    band: { rhodes: 'x---------------', harp: '1...3...5...7...', triangle: '........o.......' },
    song: twice(
      {
        bars: 8,
        chords: 'CM7:16 Eb6:16 CM7:16 AbM7:16 FM7:16 Fm6:16 CM7:16 Gaug:16',
        lead: 'G4:4 E4:4 B4:8 | Bb4:4 G4:4 C5:8 | G4:4 E4:4 D5:8 | C5:4 G4:4 Eb4:8 | A4:4 C5:4 E5:8 | D5:4 C5:4 Ab4:8 | G4:4 E4:4 C4:8 | D#4:4 G4:4 B4:8',
      },
      {
        bars: 8,
        chords: 'Am7:16 D7:16 Gm7:16 C7:16 FM7:16 Fm6:16 CM7:16 Gaug:16',
        horn: 'E5:8 C5:8 | F#5:8 A5:8 | D5:8 Bb4:8 | E5:8 G5:8 | A5:8 E5:8 | Ab5:8 D5:8 | G5:16 | D#5:8 B4:8',
        lead: 'r:12 G4:4 | r:12 C5:4 | r:12 F4:4 | r:12 Bb4:4 | r:8 C5:4 E5:4 | r:8 F5:4 C5:4 | r:4 B4:4 G4:4 E4:4 | r:16',
      },
    ),
  },

  credits: {
    bpm: 148,
    swing: 0.3,
    level: 0.66,
    players: { lead: 'clarinet', horn: { like: 'brass', level: 0.15 } },
    band: bigBand,
    song: [
      {
        bars: 8,
        chords: 'F6:16 D7:16 Gm7:16 C7:16 F6:16 D7:16 Gm7:8 C7:8 F6:16',
        lead: 'F5:2 r:2 A5:2 r:2 C6:4 B5:2 C6:2 | A5:4 F#5:4 D5:6 r:2 | G5:2 r:2 Bb5:2 r:2 D6:4 C#6:2 D6:2 | Bb5:4 G5:4 E5:6 r:2 | F5:2 r:2 A5:2 r:2 C6:4 D6:2 C6:2 | A5:4 C6:4 F#5:6 r:2 | Bb5:4 A5:2 G5:2 E5:4 G5:4 | F5:8 r:8',
      },
      {
        bars: 8,
        chords: 'Bb6:16 Bdim7:16 F6:16 D7:16 G7:32 C7:32',
        horn: 'D5:4 Bb4:4 F4:8 | D5:4 B4:4 Ab4:8 | C5:4 A4:4 F4:4 A4:4 | F#4:8 A4:4 C5:4 | B4:6 A4:2 G4:8 | F4:4 G4:4 B4:4 D5:4 | C5:12 r:4 | E4:2 G4:2 Bb4:2 C5:2 E5:4 r:4',
        lead: 'r:8 F5:2 G5:2 Bb5:4 | r:8 F5:2 Ab5:2 D6:4 | r:8 C6:2 A5:2 F5:4 | r:8 D5:2 F#5:2 A5:4 | r:16 | r:8 D5:2 F5:2 G5:4 | r:4 E5:2 G5:2 Bb5:4 G5:4 | r:16',
      },
      {
        bars: 8,
        chords: 'F6:16 D7:16 Gm7:16 C7:16 F6:16 D7:16 Gm7:8 C7:8 F6:16',
        horn: 'F4:2 r:2 A4:2 r:2 C5:4 B4:2 C5:2 | A4:4 F#4:4 D4:6 r:2 | G4:2 r:2 Bb4:2 r:2 D5:4 C#5:2 D5:2 | Bb4:4 G4:4 E4:6 r:2 | F4:2 r:2 A4:2 r:2 C5:4 D5:2 C5:2 | A4:4 C5:4 F#4:6 r:2 | Bb4:4 A4:2 G4:2 E4:4 G4:4 | F4:4 r:4 F4:4 r:4',
        lead: 'C6:8 A5:8 | C6:8 A5:8 | D6:8 Bb5:8 | Bb5:4 C6:4 G5:8 | A5:8 C6:8 | C6:8 A5:8 | D6:8 C6:8 | A5:4 r:4 F5:4 r:4',
      },
    ],
  },

  drive: {
    bpm: 152,
    level: 0.57,
    players: { lead: { like: 'guitar', echo: 0.4 }, horn: 'organ' },
    band: {
      kick: 'X...x.x.X...x.x.',
      snare: '....X.......X..x',
      hat: 'x.x.x.x.x.x.x.x.',
      synthBass: 'r.r.r.r.f.f.r.a.',
      nylon: '..x...x...x...x.',
    },
    song: twice(
      {
        bars: 8,
        chords: 'Em:32 Am:16 Em:16 C:16 B7:16 Em:16 B7:16',
        lead: 'E5:2 E5:2 G5:2 E5:2 B5:4 A5:4 | G5:2 F#5:2 E5:4 B4:8 | A5:2 A5:2 C6:2 A5:2 E6:4 D6:4 | B5:2 A5:2 G5:4 E5:8 | C6:2 B5:2 G5:2 E5:2 C5:4 E5:4 | D#5:2 F#5:2 A5:2 B5:2 D#6:4 B5:4 | E6:4 B5:4 G5:4 E5:4 | F#5:2 G5:2 F#5:2 D#5:2 B4:4 r:4',
      },
      {
        bars: 8,
        chords: 'Am:16 D7:16 G:16 C:16 Am:16 B7:16 Em:16 B7:16',
        lead: 'E5:4 C5:4 A4:8 | D5:4 C5:4 F#4:8 | D5:4 B4:4 G4:8 | C5:4 G4:4 E4:8 | A4:4 B4:4 C5:4 E5:4 | D#5:4 B4:4 A4:4 F#4:4 | E4:2 G4:2 B4:2 E5:2 B4:8 | A4:2 F#4:2 D#4:2 B3:2 r:8',
        horn: 'C5:16 | C5:16 | B4:16 | E5:16 | C5:16 | B4:16 | G4:16 | r:8 D#5:4 F#5:4',
      },
    ),
  },

  finale: {
    bpm: 146,
    level: 0.62,
    players: { lead: { like: 'brass', level: 0.2 }, horn: 'strings' },
    band: {
      kick: 'X...x...X...x...',
      snare: '..o.x.o...o.x.xx',
      tom: 'x.......x.....x.',
      synthBass: 'r.r.r.r.r.r.f.a.',
      strings: 'x---------------',
    },
    song: twice(
      {
        bars: 8,
        chords: 'Dm:32 Bb:16 A7:16 Dm:16 Gm:16 Bb:8 A7:8 Dm:16',
        lead: 'D5:4 A5:2 A5:2 G#5:2 A5:2 F5:4 | D5:4 A5:2 A5:2 C6:4 A5:4 | Bb5:4 F5:2 D5:2 F5:8 | E5:2 F5:2 G5:2 A5:2 C#6:8 | D5:4 A5:2 A5:2 G#5:2 A5:2 F5:4 | D6:4 Bb5:4 G5:4 Bb5:4 | F5:4 D5:4 E5:4 C#5:4 | D5:8 r:8',
      },
      {
        bars: 8,
        chords: 'Gm:32 Dm:32 E7:32 A7:32',
        lead: 'G4:4 Bb4:4 D5:4 Bb4:4 | G5:8 D5:8 | A4:4 D5:4 F5:4 D5:4 | A5:8 F5:8 | G#4:4 B4:4 E5:4 B4:4 | G#5:8 E5:8 | A4:4 C#5:4 E5:4 G5:4 | A5:4 G5:4 E5:4 C#5:4',
        horn: 'D6:16 | Bb5:16 | D6:16 | A5:16 | E6:16 | D6:16 | C#6:16 | E6:16',
      },
    ),
  },

  sitcom: {
    bpm: 138,
    swing: 0.2,
    level: 0.59,
    players: { lead: { like: 'whistle', octave: 0 }, horn: { like: 'brass', level: 0.13 } },
    band: {
      kick: 'x.......x.......',
      clap: '....x.......x...',
      hat: 'x.x.x.x.x.x.x.x.',
      upright: 'r.......f...a...',
      piano: '....x-..x-..x-..',
    },
    song: twice(
      {
        bars: 8,
        chords: 'C:16 Am7:16 Dm7:16 G7:16 C:16 A7:16 Dm7:8 G7:8 C:16',
        lead: 'G5:4 E5:2 G5:2 C6:4 G5:4 | A5:4 E5:2 G5:2 A5:8 | F5:4 D5:2 F5:2 A5:4 F5:4 | G5:2 A5:2 G5:2 F5:2 D5:8 | G5:4 E5:2 G5:2 C6:4 E6:4 | C#6:4 A5:4 G5:8 | F5:4 A5:4 G5:4 B5:4 | C6:4 r:4 C6:4 r:4',
      },
      {
        bars: 8,
        chords: 'F:16 C:16 F:16 C:16 Dm7:16 G7:16 Am7:8 D7:8 G7:16',
        lead: 'A5:6 F5:2 C6:4 A5:4 | G5:8 E5:8 | A5:6 F5:2 C6:4 D6:4 | E6:8 C6:8 | D6:4 A5:4 F5:4 A5:4 | B5:4 G5:4 F5:8 | E5:4 C5:4 F#5:4 A5:4 | G5:8 r:8',
        horn: 'r:8 C5:2 r:2 C5:2 r:2 | r:8 C5:2 r:2 C5:4 | r:8 C5:2 r:2 C5:2 r:2 | r:8 G4:2 r:2 G4:4 | D5:12 r:4 | D5:12 r:4 | C5:8 C5:8 | B4:2 B4:2 D5:2 F5:2 G5:4 r:4',
      },
    ),
  },

  mobchase: {
    bpm: 164,
    swing: 0.32,
    level: 0.66,
    players: { lead: 'accordion', horn: 'nylon' },
    band: {
      kick: 'x...x...x...x...',
      snare: '..o...o...o..xx.',
      tuba: 'r...f...r...f...',
      nylon: '..x...x...x...x.',
      shaker: 'xoxoxoxoxoxoxoxo',
    },
    song: twice(
      {
        bars: 8,
        chords: 'Gm:32 Cm:16 D7:16 Gm:16 Eb:16 D7:16 Gm:16',
        lead: 'D5:2 G5:2 A5:2 Bb5:2 A5:2 G5:2 D5:4 | Bb5:2 A5:2 G5:2 A5:2 Bb5:4 D6:4 | C6:2 Bb5:2 G5:2 Eb5:2 C5:4 Eb5:4 | D5:2 F#5:2 A5:2 C6:2 Bb5:2 A5:2 F#5:4 | D5:2 G5:2 A5:2 Bb5:2 D6:2 Bb5:2 G5:4 | G5:2 Bb5:2 Eb6:4 Bb5:4 G5:4 | F#5:2 G5:2 A5:2 F#5:2 D5:4 C5:4 | Bb4:4 D5:4 G5:4 r:4',
      },
      {
        bars: 8,
        chords: 'Cm:16 F7:16 Bb:16 Eb:16 Am7b5:16 D7:16 Gm:16 D7:16',
        lead: 'Eb5:4 G5:2 Eb5:2 C6:4 G5:4 | A5:4 F5:2 A5:2 C6:4 A5:4 | Bb5:4 F5:2 D5:2 Bb5:8 | G5:4 Bb5:2 G5:2 Eb6:8 | C6:4 A5:2 G5:2 Eb5:4 C5:4 | D5:2 Eb5:2 F#5:2 A5:2 C6:4 A5:4 | Bb5:2 A5:2 G5:4 D5:4 Bb4:4 | A4:2 C5:2 F#5:2 A5:2 D6:4 r:4',
      },
    ),
  },

  /** Corridors with doors behind which one is famous. */
  station: {
    bpm: 118,
    level: 0.54,
    players: { lead: 'bells', horn: { like: 'brass', level: 0.14 } },
    band: {
      kick: 'X...X...X...X...',
      clap: '....x.......x...',
      openHat: '..x...x...x...x.',
      synthBass: 'r.o.r.o.r.o.f.a.',
      arp: '1.3.5.3.1.3.5.4.',
    },
    song: twice(
      {
        bars: 8,
        chords: 'D:16 Bm7:16 G:16 A7:16 D:16 F#m7:16 G:8 A7:8 D:16',
        lead: 'A5:4 F#5:4 D5:4 F#5:4 | B5:6 A5:2 F#5:8 | G5:4 B5:4 D6:4 B5:4 | C#6:6 B5:2 A5:8 | A5:4 F#5:4 D6:4 F#5:4 | E5:4 A5:4 C#6:8 | B5:4 G5:4 E5:4 C#5:4 | D5:8 r:8',
      },
      {
        bars: 8,
        chords: 'G:16 A:16 F#m7:16 Bm7:16 Em7:16 A7:16 D:16 A7:16',
        horn: 'B4:6 A4:2 G4:4 D5:4 | C#5:6 B4:2 A4:8 | A4:4 C#5:4 E5:4 C#5:4 | D5:12 r:4 | G4:4 B4:4 E5:4 D5:4 | C#5:4 E5:4 G5:4 E5:4 | F#5:4 D5:4 A4:8 | r:8 E5:2 C#5:2 A4:4',
        lead: 'r:12 D6:4 | r:12 E6:4 | r:12 A5:4 | r:8 F#5:4 B5:4 | r:12 G5:4 | r:12 A5:4 | r:4 D5:4 F#5:4 A5:4 | r:16',
      },
    ),
  },

  /** A retreat where even the bell is relaxed. */
  guru: {
    bpm: 84,
    level: 1.03,
    players: { lead: 'nylon', horn: 'flute' },
    band: {
      pad: 'x---------------',
      conga: 'x.....x.x..x..x.',
      shaker: 'o...o...o...o...',
      triangle: 'x...............',
      harp: '1.......5.......',
    },
    song: twice(
      {
        bars: 8,
        chords: 'D5:64 C:16 D5:16 C:16 D5:16',
        lead: 'D5:2 E5:2 F#5:4 A5:8 | G5:2 F#5:2 E5:4 D5:8 | A5:4 B5:2 A5:2 F#5:8 | E5:4 F#5:2 E5:2 D5:8 | E5:4 G5:4 C5:8 | D5:4 A4:4 D5:8 | G5:4 E5:4 C5:8 | D5:12 r:4',
      },
      {
        bars: 8,
        chords: 'D5:32 G:16 D5:16 C:16 G:16 D5:32',
        horn: 'A5:12 F#5:4 | A5:16 | B5:8 G5:8 | A5:16 | G5:8 E5:8 | D5:8 B5:8 | A5:4 F#5:4 E5:4 F#5:4 | D5:16',
      },
    ),
  },

  /** Green cloth, small stakes, large ears. */
  casino: {
    bpm: 122,
    swing: 0.3,
    level: 0.56,
    players: { lead: 'organ', horn: 'vibes' },
    band: { ...bigBand, conga: '..x...xx..x...xx' },
    song: twice(
      {
        bars: 8,
        chords: 'Bb6:16 G7:16 Cm7:16 F7:16 Bb6:16 G7:16 Cm7:8 F7:8 Bb6:16',
        lead: 'F5:4 D5:2 F5:2 G5:4 F5:4 | B4:4 D5:4 F5:8 | Eb5:4 C5:2 Eb5:2 G5:4 Eb5:4 | A4:4 C5:4 Eb5:8 | F5:4 D5:2 F5:2 Bb5:4 G5:4 | F5:4 D5:4 B4:8 | C5:4 Eb5:4 A5:4 F5:4 | Bb5:4 r:4 Bb4:4 r:4',
      },
      {
        bars: 8,
        chords: 'Eb6:16 Edim7:16 Bb6:16 G7:16 C7:32 F7:32',
        horn: 'G5:4 Eb5:4 C6:8 | G5:4 E5:4 Bb5:8 | F5:4 D5:4 G5:8 | F5:8 B5:8 | E5:4 G5:4 C6:4 Bb5:4 | G5:16 | A5:4 F5:4 Eb5:4 C5:4 | A5:8 F5:8',
      },
    ),
  },

  /** An offer that one refuses only once. */
  family: {
    bpm: 92,
    level: 0.77,
    players: { lead: { like: 'nylon', level: 0.34, pan: 0 }, horn: 'clarinet' },
    band: {
      softKick: 'x.......x.......',
      upright: 'r.......f.......',
      nylon: '....x-..x-..x-..',
      brush: '....o...o...o...',
    },
    song: twice(
      {
        bars: 8,
        chords: 'Cm:32 Fm:16 Cm:16 Ab:16 Fm:16 G7:16 Cm:16',
        lead: 'r:4 G4:4 C5:4 Eb5:2 D5:2 | C5:4 Eb5:4 C5:4 D5:4 | C5:4 Ab4:4 F4:8 | r:4 G4:4 C5:4 Eb5:4 | Eb5:4 C5:4 Ab4:4 C5:4 | F5:6 Eb5:2 D5:4 C5:4 | B4:8 D5:8 | C5:12 r:4',
      },
      {
        bars: 8,
        chords: 'Bb7:16 Eb:16 G7:16 Cm:16 Fm:16 Cm:16 Ab:8 G7:8 Cm:16',
        horn: 'D5:4 F5:4 Ab5:4 F5:4 | G5:12 r:4 | F5:4 D5:4 B4:4 D5:4 | Eb5:12 r:4 | Ab5:4 G5:4 F5:4 C5:4 | Eb5:8 G5:8 | Eb5:4 C5:4 D5:4 B4:4 | C5:12 r:4',
        lead: 'r:12 D5:4 | r:8 Bb4:4 Eb5:4 | r:12 G4:4 | r:8 G4:4 C5:4 | r:12 F4:4 | r:8 C5:4 G4:4 | r:16 | r:4 Eb5:4 C5:4 G4:4',
      },
    ),
  },

  /** Everything that is fought with buttons. */
  battle5: {
    bpm: 160,
    level: 0.55,
    players: { lead: 'chip', horn: { like: 'chip', level: 0.09, pan: 0.3 } },
    band: {
      kick: 'X...X...X...X...',
      snare: '....X.......X.xx',
      hat: 'xoxoxoxoxoxoxoxo',
      synthBass: 'r.r.o.r.r.r.o.a.',
    },
    song: twice(
      {
        bars: 8,
        chords: 'Am:16 F:16 G:16 Am:16 Am:16 F:16 E7:32',
        lead: 'A5:2 C6:2 E6:2 C6:2 A5:4 E5:4 | F5:2 A5:2 C6:2 A5:2 F5:8 | G5:2 B5:2 D6:2 B5:2 G5:4 D5:4 | E5:2 A5:2 C6:2 B5:2 A5:8 | A5:2 C6:2 E6:2 C6:2 A5:4 E6:4 | F6:4 E6:2 C6:2 A5:8 | G#5:2 B5:2 E6:2 B5:2 G#5:4 E5:4 | D6:2 B5:2 G#5:2 E5:2 B5:4 r:4',
        horn: 'E4:2 A4:2 C5:2 A4:2 E4:2 A4:2 C5:2 A4:2 | F4:2 A4:2 C5:2 A4:2 F4:2 A4:2 C5:2 A4:2 | G4:2 B4:2 D5:2 B4:2 G4:2 B4:2 D5:2 B4:2 | E4:2 A4:2 C5:2 A4:2 E4:2 A4:2 C5:2 A4:2 | E4:2 A4:2 C5:2 A4:2 E4:2 A4:2 C5:2 A4:2 | F4:2 A4:2 C5:2 A4:2 F4:2 A4:2 C5:2 A4:2 | E4:2 G#4:2 B4:2 G#4:2 E4:2 G#4:2 B4:2 G#4:2 | E4:2 G#4:2 D5:2 G#4:2 B4:8',
      },
      {
        bars: 4,
        chords: 'Dm:16 Am:16 Dm:16 E7:16',
        lead: 'F5:4 A5:4 D6:4 A5:4 | E6:6 C6:2 A5:8 | F5:4 A5:4 D6:4 F6:4 | E6:8 G#5:4 B5:4',
      },
    ),
  },

  /** Whoever lives below the floor and keeps a ledger. */
  demon21: {
    bpm: 112,
    level: 0.86,
    players: { lead: 'organ', horn: 'choir' },
    band: {
      softKick: 'x.......x.......',
      snare: '....o.......o.o.',
      tuba: 'r.......f.......',
      pizzicato: '....x.......x...',
      bells: '................x...............',
    },
    song: twice(
      {
        bars: 8,
        chords: 'Dm:16 Edim7:16 Dm:16 A7:16 Gm:16 Dm:16 E7:8 A7:8 Dm:16',
        lead: 'D5:4 F5:4 A5:4 F5:4 | G5:4 E5:4 Bb4:4 C#5:4 | D5:4 F5:4 A5:4 D6:4 | C#6:8 A5:4 E5:4 | Bb5:4 G5:4 D5:4 G5:4 | A5:4 F5:4 D5:8 | E5:4 G#5:4 A5:4 C#5:4 | D5:4 r:4 D4:4 r:4',
      },
      {
        bars: 8,
        chords: 'Bb:16 F:16 Gm:16 A7:16 Bb:16 Gm:16 A7:16 Dm:16',
        horn: 'D5:16 | C5:16 | Bb4:8 D5:8 | C#5:16 | F5:16 | G5:8 D5:8 | E5:8 C#5:8 | D5:16',
        lead: 'r:8 F5:2 D5:2 Bb4:4 | r:8 A5:2 F5:2 C5:4 | r:8 G5:2 D5:2 Bb4:4 | r:8 E5:2 C#5:2 A4:4 | r:8 Bb5:2 F5:2 D5:4 | r:8 Bb5:2 G5:2 D5:4 | r:4 A5:4 G5:4 E5:4 | F5:4 r:4 D5:4 r:4',
      },
    ),
  },

  /** Small hammers, long lists. */
  workshop21: {
    bpm: 126,
    level: 0.76,
    players: { lead: { like: 'musicBox', octave: 0 }, horn: 'clarinet' },
    band: {
      softKick: 'x.......x.......',
      rim: '....x.x.....x.xx',
      tuba: 'r.......f.......',
      pizzicato: '....x.......x...',
      triangle: '..x...x...x...x.',
    },
    song: twice(
      {
        bars: 8,
        chords: 'G:32 C:16 G:16 Em:16 A7:16 D7:16 G:16',
        lead: 'D5:2 D5:2 G5:4 B5:4 G5:4 | D6:4 B5:2 G5:2 D5:8 | E5:2 E5:2 G5:4 C6:4 G5:4 | B5:4 G5:4 D5:8 | E5:4 G5:4 B5:4 G5:4 | A5:4 G5:2 E5:2 C#5:8 | D5:2 E5:2 F#5:2 A5:2 C6:4 A5:4 | G5:4 r:4 G5:4 r:4',
      },
      {
        bars: 8,
        chords: 'D7:16 G:16 D7:16 G:16 Am7:16 D7:16 G:8 E7:8 A7:8 D7:8',
        horn: 'F#5:6 E5:2 D5:4 A4:4 | B4:4 D5:4 G5:8 | A5:6 F#5:2 D5:4 C5:4 | B4:12 r:4 | C5:4 E5:4 A5:4 E5:4 | F#5:4 D5:4 C5:8 | B4:4 D5:4 G#4:4 B4:4 | C#5:4 E5:4 D5:4 F#5:4',
        lead: 'r:12 D6:4 | r:8 B5:2 D6:2 B5:4 | r:12 C6:4 | r:8 G5:2 B5:2 D6:4 | r:16 | r:8 A5:2 C6:2 A5:4 | r:16 | r:16',
      },
    ),
  },
} satisfies Record<string, Theme>;
