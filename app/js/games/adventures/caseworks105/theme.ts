/*
 * Holds the episode's music as plain data: each theme has a tempo, a level, its players, a band of
 * repeating patterns and a song made of sections. A band pattern is sixteen characters long, one
 * for each step of a bar. Notes and chords are written as name and length, with r for a rest, and
 * the lengths in a bar add up to 16: E5:4 G5:2 B5:2 G5:8 makes 4 + 2 + 2 + 8. The upright strokes
 * part the bars of a melody, and a section's bars must agree with both its chords and its
 * melodies.
 */
import type { Theme } from '../kit/sound/score.ts';

/** A lift that is proud of itself. */
const net105: Theme = {
  bpm: 112,
  level: 0.5,
  players: { lead: 'chip', horn: { like: 'chip', level: 0.07, pan: 0.3 } },
  band: {
    kick: 'x...x...x...x...',
    hat: '..o...o...o...oo',
    synthBass: 'r..r..f.r..r..a.',
    rhodes: 'x-----..x---....',
  },
  song: [
    {
      bars: 8,
      chords: 'CM7:16 Am7:16 FM7:16 G7:16 Em7:16 Am7:16 Dm7:16 G7:16',
      lead: 'E5:4 G5:2 B5:2 G5:8 | C6:4 B5:2 G5:2 E5:8 | A5:4 C6:2 E6:2 C6:8 | B5:6 D6:2 G5:8 | G5:4 B5:2 D6:2 B5:8 | C6:2 B5:2 A5:4 E5:8 | F5:4 A5:4 C6:4 A5:4 | G5:8 r:8',
      horn: 'r:8 C5:2 E5:2 G5:4 | r:8 A4:2 C5:2 E5:4 | r:8 F4:2 A4:2 C5:4 | r:8 G4:2 B4:2 D5:4 | r:8 E4:2 G4:2 B4:4 | r:8 A4:2 C5:2 E5:4 | r:16 | r:8 D5:2 F5:2 B5:4',
    },
    {
      bars: 8,
      chords: 'FM7:16 G7:16 Em7:16 Am7:16 FM7:16 G7:16 C:16 G7:16',
      lead: 'C6:6 A5:2 F5:8 | D6:6 B5:2 G5:8 | B5:6 G5:2 E5:8 | C6:4 A5:4 E5:8 | A5:2 C6:2 E6:4 C6:8 | B5:2 D6:2 F6:4 D6:8 | E6:12 r:4 | D6:4 B5:4 G5:8',
    },
  ],
};

/** The same, after the advertisers have gone home. */
const quiet105: Theme = {
  bpm: 84,
  level: 0.44,
  players: { lead: 'flute' },
  band: { softKick: 'x.......x.......', rhodes: 'x-------x-------', upright: 'r.......f.......' },
  song: [
    {
      bars: 8,
      chords: 'CM7:16 Am7:16 FM7:16 G7:16 Em7:16 Am7:16 Dm7:16 G7:16',
      lead: 'E5:8 G5:8 | r:16 | A5:8 C6:8 | r:8 B5:8 | G5:8 E5:8 | r:16 | F5:4 A5:4 C6:8 | B5:8 r:8',
    },
    {
      bars: 4,
      chords: 'FM7:16 Em7:16 Dm7:16 C:16',
      lead: 'C6:8 A5:8 | B5:8 G5:8 | A5:4 F5:4 D5:8 | E5:12 r:4',
    },
  ],
};

/** Seven companies, one letter box: money on tiptoe. */
const bank105: Theme = {
  bpm: 96,
  swing: 0.2,
  level: 0.5,
  players: { lead: 'clarinet', horn: { like: 'chip', level: 0.06 } },
  band: {
    pizzicato: 'x..x..x...x.x...',
    rim: '....x.......x...',
    upright: 'r...f...r...a...',
    shaker: 'o.x.o.x.o.x.o.x.',
  },
  song: [
    {
      bars: 8,
      chords: 'Gm:16 Cm:16 D7:16 Gm:16 Eb:16 Cm:16 D7:16 Gm:16',
      lead: 'D5:2 r:2 G5:2 r:2 Bb5:4 A5:4 | G5:2 r:2 Eb5:2 r:2 C5:8 | F#5:2 r:2 A5:2 r:2 D6:4 C6:4 | Bb5:4 G5:4 r:8 | G5:2 Bb5:2 Eb6:4 D6:8 | C6:2 Bb5:2 G5:4 Eb5:8 | D5:2 F#5:2 A5:2 C6:2 Bb5:4 A5:4 | G5:8 r:8',
      horn: 'r:12 G5:1 r:1 G5:1 r:1 | r:16 | r:12 D6:1 r:1 D6:1 r:1 | r:16 | r:12 Bb5:1 r:1 Bb5:1 r:1 | r:16 | r:16 | r:8 G6:1 r:7',
    },
    {
      bars: 8,
      chords: 'Eb:16 Bb:16 Cm:16 Gm:16 Eb:16 Bb:16 D7:16 D7:16',
      lead: 'r:4 G5:2 Bb5:2 Eb6:8 | r:4 F5:2 Bb5:2 D6:8 | r:4 Eb5:2 G5:2 C6:8 | r:4 D5:2 G5:2 Bb5:8 | Eb6:2 D6:2 C6:2 Bb5:2 G5:8 | D6:2 C6:2 Bb5:2 F5:2 D5:8 | C6:2 A5:2 F#5:2 D5:2 C6:2 A5:2 F#5:2 D5:2 | A5:4 r:4 F#5:2 r:2 D5:4',
    },
  ],
};

/** A bar whose piano stands on a slope. */
const bar105: Theme = {
  bpm: 92,
  swing: 0.34,
  level: 0.52,
  players: { lead: 'clarinet' },
  band: { brush: '....x.......x.x.', ride: 'x...x..ox...x..o', upright: 'r...t...f...a...', piano: '..x...x.....x..x' },
  song: [
    {
      bars: 8,
      chords: 'F:16 D7:16 Gm7:16 C7:16 F:16 D7:16 Gm7:8 C7:8 F:16',
      lead: 'C5:4 A5:3 G5:1 F5:8 | F#5:4 C6:3 A5:1 F#5:8 | G5:4 Bb5:3 A5:1 G5:8 | E5:6 G5:2 C6:8 | A5:4 C6:3 A5:1 F5:8 | D6:4 C6:3 A5:1 F#5:8 | Bb5:4 G5:4 E5:4 C5:4 | F5:10 r:6',
    },
    {
      bars: 4,
      chords: 'Bb:16 Bdim:16 F:8 D7:8 Gm7:8 C7:8',
      lead: 'D6:6 Bb5:2 F5:8 | D6:6 B5:2 Ab5:8 | C6:4 A5:4 F#5:4 A5:4 | Bb5:4 G5:4 E5:8',
    },
  ],
};

/** Graphics and music have failed to load. Somebody hums. */
const letters105: Theme = {
  bpm: 66,
  level: 0.5,
  players: { lead: { like: 'chip', level: 0.3 } },
  band: { softKick: 'x...............' },
  song: [
    {
      bars: 8,
      chords: 'Am:16 F:16 C:16 G:16 Am:16 F:16 G:16 Am:16',
      lead: 'A4:4 C5:4 E5:8 | F5:4 E5:4 C5:8 | G4:4 C5:4 E5:8 | D5:12 r:4 | A4:4 C5:4 E5:4 A5:4 | G5:4 F5:4 C5:8 | B4:4 D5:4 G5:8 | A4:12 r:4',
    },
  ],
};

/**
 * The shorthand makes each constant's name the key by which its theme is found, so renaming a
 * constant renames the key too. The keys are typed as plain strings, so the compiler won't object
 * to a misspelt one. The first section of quiet105 repeats the chords of net105, and a change of
 * harmony in one has to be copied to the other if they are to stay related. Chords needn't fill a
 * bar: in bar105, Gm7:8 C7:8 share the seventh, which keeps nine chords within eight bars.
 */
export const THEMES: Readonly<Record<string, Theme>> = { net105, quiet105, bank105, bar105, letters105 };
