/*
 * Writes five tunes as plain data in the Theme notation, with no playing code of its own. Each
 * theme sets a tempo, a level, the sounds behind its lead and horn lines, a sixteen-step band
 * pattern and a song of two eight-bar sections. The band is given once per theme, while chords and
 * melody belong to a section. Lengths must agree: a bar is 16 steps, so the chords of a section
 * add up to 128 and every melody bar, closed by a vertical stroke, adds up to 16. The opening
 * sections leave out either lead or horn; the second ones use both.
 */
import type { Theme } from '../kit/sound/score.ts';

/** Everything weighs a sixth; notes come down late. */
const moon: Theme = {
  bpm: 78,
  level: 0.76,
  players: { lead: { like: 'whistle', octave: 0 }, horn: 'vibes' },
  band: {
    pad: 'x---------------',
    softKick: 'x.........o.....',
    shaker: '....o.......o...',
    upright: 'r.........f.....',
    harp: '..1...3...5...7.',
  },
  song: [
    {
      bars: 8,
      chords: 'Am7:16 FM7:16 CM7:16 Em7:16 Am7:16 FM7:16 Dm7:16 E7:16',
      lead: 'r:4 E5:8 A5:4 | C6:10 B5:2 A5:4 | G5:12 E5:4 | B5:12 r:4 | r:4 A5:8 C6:4 | E6:10 D6:2 C6:4 | A5:8 F5:8 | G#5:12 r:4',
    },
    {
      bars: 8,
      chords: 'FM7:16 G6:16 CM7:16 Am7:16 FM7:16 Fm6:16 CM7:16 E7:16',
      horn: 'A5:4 C6:4 E6:8 | D6:4 B5:4 G5:8 | E5:4 G5:4 B5:8 | C6:12 r:4 | A5:4 C6:4 F6:8 | D6:4 C6:4 Ab5:8 | G5:8 E5:8 | G#5:4 B5:4 E6:8',
      lead: 'r:16 | r:12 D5:4 | r:16 | r:8 E5:4 A5:4 | r:16 | r:12 F5:4 | r:16 | r:8 B5:8',
    },
  ],
};

/** Nobody wants anything, not even the end of the phrase. */
const bubble: Theme = {
  bpm: 66,
  level: 0.95,
  players: { lead: 'choir', horn: 'flute' },
  band: {
    pad: 'x---------------',
    triangle: 'x.......o.......',
    conga: 'x.....o...x.....',
    harp: '1...5...3...5...',
  },
  song: [
    {
      bars: 8,
      chords: 'GM7:32 CM7:32 GM7:32 Am7:16 D7:16',
      horn: 'B4:4 D5:4 F#5:8 | E5:4 D5:12 | G5:4 E5:4 B4:8 | C5:12 r:4 | D5:4 F#5:4 A5:8 | B5:4 A5:12 | G5:8 E5:8 | F#5:4 A5:12',
    },
    {
      bars: 8,
      chords: 'CM7:32 GM7:32 CM7:32 Am7:16 D7:16',
      lead: 'G4:16 | E5:16 | D5:16 | B4:16 | C5:16 | E5:16 | G5:16 | F#5:8 A4:8',
      horn: 'r:12 B5:4 | r:16 | r:8 A5:4 F#5:4 | r:16 | r:12 B5:4 | r:16 | r:8 E5:8 | r:8 D5:8',
    },
  ],
};

/** The street, as it sounds when everybody smiles: its own tune, in the wrong light. */
const trance: Theme = {
  bpm: 60,
  level: 1.2,
  players: { lead: 'musicBox', horn: 'choir' },
  band: {
    pad: 'x---------------',
    bells: 'x...............',
    harp: '1.......5.......',
    shaker: 'o.......o.......',
  },
  song: [
    {
      bars: 8,
      chords: 'FM7:16 Gm7:16 FM7:16 Gm7:16 BbM7:16 FM7:16 Gm7:16 C7:16',
      lead: 'A5:8 C6:8 | Bb5:8 G5:8 | A5:8 F5:8 | G5:16 | D6:8 Bb5:8 | C6:8 A5:8 | Bb5:8 G5:4 F5:4 | E5:16',
    },
    {
      bars: 8,
      chords: 'Dm7:16 Gm7:16 C7:16 FM7:16 BbM7:16 Bbm6:16 FM7:16 C7:16',
      horn: 'F5:16 | D5:16 | E5:16 | C5:16 | D5:16 | Db5:16 | C5:16 | E5:16',
      lead: 'r:8 A5:4 F5:4 | r:16 | r:8 Bb5:4 G5:4 | r:16 | r:8 D6:4 Bb5:4 | r:16 | r:8 A5:8 | r:16',
    },
  ],
};

/** Somebody rehearses silence, and it has an organ. */
const sanctum: Theme = {
  bpm: 70,
  level: 0.8,
  players: { lead: 'bells', horn: 'organ' },
  band: {
    pad: 'x---------------',
    softKick: 'x...............',
    triangle: '....x.......x...',
    upright: 'r.......r.......',
  },
  song: [
    {
      bars: 8,
      chords: 'Em:16 CM7:16 Em:16 B7:16 Am:16 Em:16 F#7:16 B7:16',
      lead: 'E5:4 G5:4 B5:8 | C6:4 B5:4 G5:8 | E5:4 F#5:4 G5:8 | D#5:12 r:4 | A5:4 C6:4 E6:8 | B5:4 G5:4 E5:8 | F#5:4 A#5:4 C#6:8 | B5:12 r:4',
    },
    {
      bars: 8,
      chords: 'CM7:16 G:16 Am:16 Em:16 CM7:16 G:16 F#7:16 B7:16',
      horn: 'E4:16 | D4:16 | C4:16 | B3:16 | E4:16 | D4:16 | C#4:16 | D#4:16',
      lead: 'r:8 G5:4 E5:4 | r:8 D5:8 | r:8 C6:4 A5:4 | r:8 G5:8 | r:8 G5:4 E5:4 | r:8 B5:8 | r:8 A#5:8 | r:8 B5:8',
    },
  ],
};

/** A circus that has found its inner child and will not let it go home. */
const show: Theme = {
  bpm: 148,
  level: 0.62,
  players: { lead: 'accordion', horn: { like: 'brass', level: 0.15 } },
  band: {
    kick: 'x...x...x...x...',
    snare: '..x...x...x...xx',
    tuba: 'r...f...r...f...',
    piano: '..x...x...x...x.',
  },
  song: [
    {
      bars: 8,
      chords: 'Dm:16 A7:16 A7:16 Dm:16 Gm:16 Dm:16 E7:16 A7:16',
      lead: 'D5:2 C#5:2 D5:2 F5:2 A5:4 A5:4 | G5:2 F#5:2 G5:2 Bb5:2 E5:4 r:4 | C#5:2 C5:2 C#5:2 E5:2 G5:4 G5:4 | F5:2 E5:2 F5:2 A5:2 D5:4 r:4 | Bb5:4 G5:2 D5:2 G5:4 Bb5:4 | A5:4 F5:2 D5:2 A4:4 r:4 | G#5:2 B5:2 E5:2 G#5:2 D5:4 B4:4 | C#5:2 E5:2 A5:4 A4:4 r:4',
    },
    {
      bars: 8,
      chords: 'F:16 C7:16 C7:16 F:16 Bb:16 F:16 E7:16 A7:16',
      horn: 'F5:4 A5:4 C6:6 A5:2 | Bb5:4 G5:4 E5:8 | G5:4 Bb5:4 D6:6 Bb5:2 | A5:4 F5:4 C5:8 | D6:4 Bb5:4 F5:8 | C6:4 A5:4 F5:8 | B5:4 G#5:4 E5:8 | C#6:4 A5:4 E5:4 r:4',
      lead: 'r:12 C5:2 C5:2 | r:12 C5:2 C5:2 | r:12 E5:2 E5:2 | r:12 F5:2 F5:2 | r:12 D5:2 D5:2 | r:12 C5:2 C5:2 | r:12 D5:2 D5:2 | r:8 G5:2 F5:2 E5:2 C#5:2',
    },
  ],
};

/**
 * The constant names double as lookup keys, so renaming one also changes the string a caller has
 * to use. The key type is any string, and an unlisted one such as 'sun' gives undefined at run
 * time. Readonly stops entries from being reassigned at compile time, but it copies and freezes
 * nothing. To check an edited tune, add up its lengths: the first moon bar is r:4 E5:8 A5:4, so 4
 * + 8 + 4 = 16, and the bubble chords run 32 + 32 + 32 + 16 + 16 = 128. Levels fall as tempo
 * rises, from 1.2 at 60 bpm in trance to 0.62 at 148 in show.
 */
export const THEMES: Readonly<Record<string, Theme>> = { moon, bubble, trance, sanctum, show };
