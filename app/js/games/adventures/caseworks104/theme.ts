/*
 * Writes out the game's music as data: a tempo, a level, the players behind the named voices, a
 * band pattern, and a song in sections of eight bars. Nothing is played here; the strings are left
 * for other code to parse. The band patterns are sixteen characters long and belong to the whole
 * theme, while chords and melodies change from section to section. Lead and horn share the work:
 * after the opening section one of them carries the tune and the other answers in its rests. One
 * theme, olvaris, is written elsewhere and joins the rest at the export.
 */
import type { Theme } from '../kit/sound/score.ts';
import { theme as olvaris } from './number/song.ts';

/** A brass band that has been told to be brief. */
const campaign: Theme = {
  bpm: 120,
  level: 0.62,
  players: { lead: 'brass', horn: { like: 'flute', octave: 1 } },
  band: { kick: 'x...x...x...x...', snare: '..o.x.o...o.x.oo', tuba: 'r...f...r...f...', piano: '..x...x...x...x.' },
  song: [
    {
      bars: 8,
      chords: 'Bb:16 F7:16 F7:16 Bb:16 Eb:16 Bb:16 F7:16 Bb:16',
      lead: 'F5:3 F5:1 Bb5:4 A5:2 G5:2 F5:4 | G5:4 Eb5:4 C5:6 r:2 | F5:3 F5:1 A5:4 G5:2 F5:2 Eb5:4 | D5:4 F5:4 Bb4:6 r:2 | G5:4 Bb5:4 G5:4 Eb5:4 | F5:4 D5:4 Bb4:8 | C5:2 D5:2 Eb5:4 A4:4 C5:4 | Bb4:4 F5:4 Bb5:4 r:4',
    },
    {
      bars: 8,
      chords: 'Gm:16 D7:16 Gm:16 D7:16 Cm:16 Gm:16 C7:16 F7:16',
      horn: 'D5:4 G5:4 Bb5:6 A5:2 | F#5:4 A5:4 D5:8 | G5:4 Bb5:4 D6:6 C6:2 | A5:4 F#5:4 D5:8 | Eb5:4 G5:4 C6:4 Bb5:4 | A5:2 Bb5:2 G5:4 D5:8 | E5:4 G5:4 Bb5:4 G5:4 | A5:4 C6:4 F5:4 r:4',
      lead: 'r:12 G4:4 | r:12 F#4:4 | r:12 G4:4 | r:12 A4:4 | r:12 C5:4 | r:12 Bb4:4 | r:12 C5:4 | F4:2 G4:2 A4:4 C5:4 r:4',
    },
    {
      bars: 8,
      chords: 'Bb:16 F7:16 F7:16 Bb:16 Eb:16 Ebm:16 Bb:8 F7:8 Bb:16',
      lead: 'F5:2 G5:2 F5:2 D5:2 Bb4:4 D5:4 | Eb5:4 C5:4 A4:6 r:2 | F5:2 G5:2 F5:2 Eb5:2 C5:4 Eb5:4 | D5:4 Bb4:4 F4:6 r:2 | G5:4 Bb5:4 Eb5:4 G5:4 | Gb5:4 Bb5:4 Eb5:8 | D5:4 F5:4 C5:4 A4:4 | Bb4:4 r:4 Bb5:4 r:4',
      horn: 'r:8 D6:4 r:4 | r:8 C6:4 r:4 | r:8 A5:4 r:4 | r:8 Bb5:4 r:4 | r:16 | r:8 Bb5:8 | r:16 | r:12 F5:4',
    },
  ],
};

/** Grass on which nobody may walk; it is played on tiptoe. */
const lawn: Theme = {
  bpm: 104,
  swing: 0.2,
  level: 0.56,
  players: { lead: 'flute', horn: 'clarinet' },
  band: {
    softKick: 'x.......x.......',
    rim: '....x.......x...',
    pizzicato: 'x..x..x...x.x...',
    upright: 'r.......f.......',
  },
  song: [
    {
      bars: 8,
      chords: 'G:16 C:16 D7:16 G:16 Em:16 A7:16 D7:16 G:16',
      lead: 'D5:4 B5:4 A5:2 G5:2 D5:4 | E5:4 G5:4 C6:8 | A5:4 F#5:4 D5:2 E5:2 F#5:4 | G5:8 r:8 | G5:4 E5:4 B5:6 A5:2 | G5:4 C#5:4 E5:8 | F#5:2 G5:2 A5:4 C6:4 A5:4 | G5:8 r:8',
    },
    {
      bars: 8,
      chords: 'C:16 G:16 Am7:16 D7:16 C:16 Cm:16 G:8 D7:8 G:16',
      horn: 'E5:6 G5:2 C5:8 | D5:6 G5:2 B4:8 | C5:4 E5:4 A5:4 G5:4 | F#5:10 r:6 | E5:6 G5:2 C6:8 | Eb5:6 G5:2 C5:8 | B4:4 D5:4 F#5:4 A5:4 | G5:10 r:6',
      lead: 'r:12 G5:2 A5:2 | B5:4 r:12 | r:16 | r:4 D5:2 E5:2 F#5:4 r:4 | r:16 | r:12 Eb6:4 | r:16 | r:8 D6:4 G5:4',
    },
  ],
};

/** Strings that agree. */
const oval: Theme = {
  bpm: 84,
  level: 0.54,
  players: { lead: 'strings', horn: 'brass' },
  band: {
    softKick: 'x.......x.......',
    brush: '....x.......x...',
    upright: 'r...t...f...t...',
    rhodes: 'x-------x-------',
  },
  song: [
    {
      bars: 8,
      chords: 'C:16 Am:16 F:16 G7:16 E7:16 Am:16 D7:16 G7:16',
      lead: 'G4:6 C5:2 E5:8 | E5:6 D5:2 C5:8 | A4:6 C5:2 F5:8 | D5:4 F5:4 B4:8 | G#4:6 B4:2 E5:8 | C5:6 B4:2 A4:8 | F#4:4 A4:4 C5:4 D5:4 | B4:10 r:6',
    },
    {
      bars: 8,
      chords: 'C:16 Am:16 F:16 Fm:16 C:16 A7:16 Dm7:8 G7:8 C:16',
      horn: 'E4:4 G4:4 C5:6 r:2 | E4:4 A4:4 C5:6 r:2 | F4:4 A4:4 C5:6 r:2 | F4:4 Ab4:4 C5:6 r:2 | G4:4 C5:4 E5:8 | G4:4 C#5:4 E5:8 | F5:4 D5:4 B4:4 D5:4 | C5:8 r:8',
      lead: 'r:8 E5:8 | r:8 E5:8 | r:8 F5:8 | r:8 Ab5:8 | r:16 | r:8 A5:8 | r:16 | r:4 E5:4 G5:8',
    },
  ],
};

/** Something counts, and has forgotten up to what. */
const war: Theme = {
  bpm: 96,
  level: 0.58,
  players: { lead: { like: 'brass', level: 0.13 }, horn: 'vibes' },
  band: {
    kick: 'x.....x.x.......',
    rim: '..x...x...x..xx.',
    synthBass: 'r.r.r.r.r.f.r.a.',
    pizzicato: '....x.......x...',
  },
  song: [
    {
      bars: 8,
      chords: 'Em:32 C7:16 B7:16 Em:32 F7:16 B7:16',
      horn: 'B4:4 E5:4 G5:4 E5:4 | F#5:4 E5:4 B4:8 | Bb4:4 E5:4 G5:8 | A5:4 F#5:4 D#5:8 | E5:4 G5:4 B5:4 G5:4 | A5:4 G5:4 E5:8 | Eb5:4 A5:4 C6:8 | B5:4 A5:4 F#5:4 D#5:4',
    },
    {
      bars: 8,
      chords: 'Em:16 Am:16 Em:16 B7:16 Am:16 Em:16 F#7:16 B7:16',
      lead: 'E4:8 G4:4 B4:4 | C5:8 A4:8 | B4:8 G4:4 E4:4 | D#4:12 r:4 | A4:8 C5:4 E5:4 | E5:8 B4:8 | A#4:8 C#5:8 | B4:12 r:4',
      horn: 'r:12 E6:2 r:2 | r:12 E6:2 r:2 | r:12 E6:2 r:2 | r:12 D#6:2 r:2 | r:12 E6:2 r:2 | r:12 E6:2 r:2 | r:12 E6:2 r:2 | r:8 D#6:2 r:2 D#6:2 r:2',
    },
  ],
};

/** Each second step has the weight of a small church. */
const gavelchase: Theme = {
  bpm: 146,
  level: 0.64,
  players: { lead: 'brass', horn: 'strings', slapBass: { like: 'bass', level: 0.36, cutoff: 1500 } },
  band: {
    kick: 'X.......X.......',
    snare: '....x.o.....x.oo',
    hat: 'xoxoxoxoxoxoxoxo',
    slapBass: 'r.r.r.o.r.r.f.a.',
    tuba: 'r-------r-------',
  },
  song: [
    {
      bars: 8,
      chords: 'Dm:32 Gm:16 Dm:16 Bb:16 C:16 A7:32',
      lead: 'D5:4 D5:4 F5:4 E5:2 D5:2 | A4:4 D5:4 A5:6 r:2 | Bb5:4 A5:2 G5:2 D5:4 G5:4 | F5:4 D5:4 A4:6 r:2 | D5:4 F5:4 Bb5:4 F5:4 | E5:4 G5:4 C6:6 r:2 | A5:4 G5:4 E5:4 C#5:4 | A4:4 C#5:4 E5:4 r:4',
    },
    {
      bars: 8,
      chords: 'F:16 C:16 Dm:16 A7:16 Bb:16 F:16 Gm:8 A7:8 Dm:16',
      horn: 'C5:8 F5:8 | E5:8 G5:8 | F5:8 A5:8 | G5:8 E5:8 | D5:8 F5:8 | C5:8 A5:8 | Bb5:8 C#5:8 | D5:12 r:4',
      lead: 'r:8 A5:2 A5:2 r:4 | r:8 G5:2 G5:2 r:4 | r:8 A5:2 A5:2 r:4 | r:8 C#6:2 C#6:2 r:4 | r:8 Bb5:2 Bb5:2 r:4 | r:8 C6:2 C6:2 r:4 | r:16 | r:4 D5:4 D6:4 r:4',
    },
  ],
};

/**
 * A note or chord is a name, a colon and a length in steps, with r for a rest, and a bar holds
 * sixteen steps. Melodies mark their bars with a stroke but chords do not, so count when editing:
 * the last chord line of campaign has six entries of 16, then Bb:8 and F7:8 sharing a bar, then
 * Bb:16, which makes 128, or eight bars. A chord may also span bars, as Em:32 does in war. The
 * shorthand turns the constants' names into keys, so renaming a constant renames the theme for
 * whoever looks it up.
 */
export const THEMES = { campaign, lawn, oval, war, gavelchase, olvaris };
