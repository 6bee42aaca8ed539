/*
 * Holds two pieces of music as plain data, with no code that plays them. Each theme sets a tempo,
 * a level, the players for its two melodic voices and a band of one-bar patterns. Its song then
 * lists sections whose chords and voices run side by side. The parts line up only through their
 * lengths: a bar is 16 steps, the same as a band string, and each section's 8 bars therefore need
 * 128 steps of chords and eight groups of melody between the bar lines. Rests are written out as
 * r, so a voice that pauses still fills its bar.
 */
import type { Theme } from '../kit/sound/score.ts';

/** A merry-go-round whose owner counts the laps. */
const playland: Theme = {
  bpm: 132,
  level: 0.6,
  players: { lead: { like: 'musicBox', octave: 0 }, horn: 'accordion' },
  band: {
    softKick: 'x.......x.......',
    rim: '....x.x.....x.x.',
    tuba: 'r.......f.......',
    pizzicato: '....x.x.....x.x.',
  },
  song: [
    {
      bars: 8,
      chords: 'F:16 C7:16 F:16 F7:16 Bb:16 F:16 G7:8 C7:8 F:16',
      lead: 'C5:4 F5:4 A5:4 F5:4 | G5:4 E5:4 C5:8 | F5:4 A5:4 C6:4 A5:4 | Eb6:4 C6:4 A5:8 | D6:4 Bb5:4 F5:4 Bb5:4 | C6:4 A5:4 F5:8 | B4:4 D5:4 G5:4 E5:4 | F5:4 r:4 F5:4 r:4',
    },
    {
      bars: 8,
      chords: 'Dm:16 A7:16 Dm:16 A7:16 Gm:16 Dm:16 E7:8 A7:8 C7:16',
      horn: 'D5:6 E5:2 F5:4 A5:4 | G5:4 E5:4 C#5:8 | D5:6 E5:2 F5:4 D5:4 | E5:12 r:4 | G5:4 Bb5:4 D6:4 Bb5:4 | A5:4 F5:4 D5:8 | G#5:4 B5:4 A5:4 G5:4 | E5:4 G5:4 Bb5:4 r:4',
      lead: 'r:12 A5:4 | r:12 A5:4 | r:12 A5:4 | r:4 C#6:4 A5:4 r:4 | r:16 | r:12 A5:4 | r:16 | r:8 C6:4 C6:4',
    },
    {
      bars: 8,
      chords: 'F:16 C7:16 F:16 F7:16 Bb:16 Bbm:16 F:8 C7:8 F:16',
      lead: 'A5:2 C6:2 A5:2 F5:2 C5:4 F5:4 | G5:2 Bb5:2 G5:2 E5:2 C5:8 | A5:2 C6:2 F6:4 C6:4 A5:4 | Eb6:4 C6:4 A5:8 | D6:4 Bb5:4 F5:4 Bb5:4 | Db6:4 Bb5:4 F5:8 | C6:4 A5:4 Bb5:4 G5:4 | F5:4 r:4 F6:4 r:4',
      horn: 'F4:12 r:4 | E4:12 r:4 | F4:12 r:4 | A4:12 r:4 | Bb4:12 r:4 | Db5:12 r:4 | C5:8 Bb4:8 | A4:4 r:12',
    },
  ],
};

/** The same tune, as machines hum it. */
const factory: Theme = {
  bpm: 112,
  level: 0.62,
  players: { lead: { like: 'musicBox', octave: 0 }, horn: 'brass' },
  band: {
    kick: 'x...x...x...x...',
    rim: '..x...x...x..xx.',
    tuba: 'r...r...f...r...',
    pizzicato: 'x..x..x.x..x..x.',
  },
  song: [
    {
      bars: 8,
      chords: 'Dm:32 Gm:16 Dm:16 Bb7:16 A7:16 Dm:32',
      lead: 'A4:4 D5:4 F5:4 D5:4 | E5:4 C#5:4 A4:8 | Bb4:4 D5:4 G5:4 D5:4 | F5:4 D5:4 A4:8 | Ab5:4 F5:4 D5:8 | G5:4 E5:4 C#5:8 | D5:4 F5:4 A5:4 F5:4 | D5:8 r:8',
    },
    {
      bars: 8,
      chords: 'Dm:16 Eb7:16 Dm:16 Eb7:16 Gm:16 Dm:16 A7:32',
      horn: 'D4:8 F4:4 A4:4 | Bb4:12 r:4 | D4:8 F4:4 A4:4 | G4:12 r:4 | Bb4:8 G4:8 | A4:8 F4:8 | E4:8 G4:8 | C#5:12 r:4',
      lead: 'r:8 D6:2 r:2 D6:2 r:2 | r:8 Db6:2 r:2 Db6:2 r:2 | r:8 D6:2 r:2 D6:2 r:2 | r:8 Db6:2 r:2 Db6:2 r:2 | r:16 | r:8 A5:2 r:2 A5:2 r:2 | r:16 | r:8 A5:4 A5:4',
    },
  ],
};

/**
 * The shorthand makes the constant names the keys, so renaming playland or factory also renames
 * what callers look up.
 */
export const THEMES = { playland, factory };
