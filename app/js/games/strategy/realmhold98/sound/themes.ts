/*
 * Holds the music as plain data, with a tempo, a chord line and several parts for each theme. The
 * first part of every theme carries a written-out tune; the others repeat a short figure at a
 * fixed octave. Chords and tune run side by side: sixteen chords stand against sixteen bars parted
 * by '|', and the lengths after the colons add up to 16 in each bar, dotted entries included.
 * Figures are sixteen characters long, or two such groups in the title's strings, so a change to
 * one string must keep these counts or the parts drift from one another.
 */
import type { Tune } from '#kits/games/tunes.ts';

/** One theme for each kind of screen; every people's town has its own scale and its own instrument. */
export const THEMES = {
  /** Eight bars for eight moons. */
  title: {
    bpm: 78,
    chords: 'Dm F C Gm Bb Gm A7 Dm Bb C F Dm Gm Em A7 Dm',
    parts: [
      {
        by: 'brass',
        vol: 0.09,
        tune: 'd4:6 f4:2 a4:8 | c5:6 a4:2 f4:8 | g4:6 e4:2 c5:8 | bb4:8 a4:4 g4:4 | f4:6 g4:2 bb4:8 | d5:6 c5:2 bb4:8 | a4:4 c#5:4 e5:4 c#5:4 | d5:16 | f5:6 d5:2 bb4:8 | e5:6 c5:2 g4:8 | a4:4 c5:4 f5:8 | f5:4 e5:4 d5:8 | bb4:6 a4:2 g4:8 | g4:4 bb4:4 e5:8 | c#5:8 a4:4 e4:4 | d4:16',
      },
      { by: 'strings', vol: 0.035, figure: '1-------3------- 5-------3-------', octave: 4 },
      { by: 'bass', vol: 0.12, figure: '1-----1-5-------', octave: 2 },
      { by: 'drum', vol: 0.07, figure: 't.......t.....tt', octave: 1 },
    ],
  },
  meadow: {
    bpm: 96,
    chords: 'G Em C D G C Am D Em Bm C G Am C D G',
    parts: [
      {
        by: 'flute',
        vol: 0.09,
        tune: 'b4:4 d5:4 g5:6 f#5:2 | e5:8 b4:8 | c5:4 e5:4 g5:4 e5:4 | d5:12 .:4 | b4:4 a4:4 g4:4 b4:4 | c5:6 d5:2 e5:8 | e5:4 c5:4 a4:4 c5:4 | d5:16 | g5:6 e5:2 b4:8 | f#5:6 d5:2 b4:8 | e5:4 c5:4 g4:4 c5:4 | b4:12 .:4 | a4:4 c5:4 e5:4 a5:4 | g5:6 e5:2 c5:8 | d5:4 f#5:4 a5:4 f#5:4 | g5:16',
      },
      { by: 'pluck', vol: 0.06, figure: '1.5.3.5.8.5.3.5.', octave: 3 },
      { by: 'bass', vol: 0.1, figure: '1-------5-------', octave: 2 },
    ],
  },
  steppe: {
    bpm: 84,
    chords: 'Am Am G Am F G Em Am Dm Am F G Am Em Em Am',
    parts: [
      {
        by: 'flute',
        vol: 0.09,
        tune: 'a4:12 c5:2 b4:2 | a4:8 e4:8 | g4:6 a4:2 b4:4 d5:4 | a4:16 | c5:6 a4:2 f4:8 | b4:6 g4:2 d4:8 | e4:4 g4:4 b4:4 g4:4 | a4:16 | d5:6 e5:2 f5:8 | e5:6 c5:2 a4:8 | a4:4 c5:4 f5:4 c5:4 | d5:8 b4:8 | c5:6 b4:2 a4:8 | g4:6 e4:2 b4:8 | e4:8 g#4:8 | a4:16',
      },
      { by: 'strings', vol: 0.035, figure: '1---------------', octave: 3 },
      { by: 'pluck', vol: 0.06, figure: '1..1..5...1.5.5.', octave: 3 },
      { by: 'drum', vol: 0.07, figure: 't..t..t...t.t...', octave: 1 },
    ],
  },
  town_league: {
    bpm: 112,
    chords: 'C F G C Am F G C F C G C F Em G C',
    parts: [
      {
        by: 'pluck',
        vol: 0.1,
        tune: 'e4:2 g4:2 c5:4 b4:2 c5:2 d5:4 | c5:2 a4:2 f4:4 a4:4 c5:4 | d5:2 b4:2 g4:4 b4:4 d5:4 | e5:8 c5:8 | c5:2 b4:2 a4:4 e5:4 c5:4 | a4:2 c5:2 f5:4 e5:4 d5:4 | b4:4 d5:4 g5:4 f5:4 | e5:8 c5:8 | f5:4 c5:4 a4:4 c5:4 | e5:4 c5:4 g4:4 c5:4 | d5:4 b4:4 g4:4 d5:4 | c5:12 .:4 | a4:4 c5:4 f5:4 a5:4 | g5:4 e5:4 b4:4 e5:4 | d5:4 f5:4 b4:4 d5:4 | c5:16',
      },
      { by: 'bell', vol: 0.04, figure: '5...8...5...3...', octave: 4 },
      { by: 'bass', vol: 0.11, figure: '1---5---1---5-3-', octave: 2 },
      { by: 'drum', vol: 0.06, figure: 'k...h...s...h.h.', octave: 1 },
    ],
  },
  town_barrows: {
    bpm: 62,
    chords: 'Dm Am Bb F Gm Dm Gm A7 Dm C Bb Am Gm F A7 Dm',
    parts: [
      {
        by: 'organ',
        vol: 0.07,
        tune: 'd4:12 f4:4 | e4:12 c4:4 | d4:8 f4:8 | c5:8 a4:8 | bb4:12 g4:4 | a4:12 f4:4 | g4:8 bb4:8 | a4:8 c#5:8 | d5:12 a4:4 | c5:12 g4:4 | f4:8 bb4:8 | e4:8 a4:8 | g4:8 d5:8 | c5:8 f4:8 | e4:8 a4:4 c#5:4 | d4:16',
      },
      { by: 'strings', vol: 0.035, figure: '1-------5-------', octave: 3 },
      { by: 'bell', vol: 0.035, figure: '8...........5...', octave: 4 },
      { by: 'drum', vol: 0.06, figure: 't...........t...', octave: 1 },
    ],
  },
  town_thicket: {
    bpm: 90,
    chords: 'Em D Em G C D Bm Em Am Em C G Am D B7 Em',
    parts: [
      {
        by: 'flute',
        vol: 0.09,
        tune: 'e5:3 b4:1 g4:4 b4:4 e5:4 | f#5:3 d5:1 a4:4 d5:8 | e5:3 g5:1 f#5:4 e5:8 | d5:4 b4:4 g4:8 | c5:3 e5:1 g5:4 e5:8 | d5:3 f#5:1 a5:4 f#5:8 | b4:4 d5:4 f#5:4 d5:4 | e5:12 .:4 | a4:3 c5:1 e5:4 c5:8 | b4:3 e5:1 g5:4 e5:8 | c5:4 g4:4 e5:4 c5:4 | b4:4 d5:4 g5:8 | a5:3 e5:1 c5:4 e5:8 | d5:3 a4:1 f#5:4 d5:8 | d#5:4 f#5:4 b4:8 | e5:16',
      },
      { by: 'pluck', vol: 0.055, figure: '1.3.5.8.5.3.5.3.', octave: 3 },
      { by: 'strings', vol: 0.025, figure: '5---------------', octave: 4 },
    ],
  },
  town_forge: {
    bpm: 100,
    chords: 'Em Em C D Em G A B7 Em Em C D Am C B7 Em',
    parts: [
      {
        by: 'brass',
        vol: 0.08,
        tune: 'e4:4 e4:2 g4:2 b4:8 | e4:4 e4:2 g4:2 a4:8 | c5:4 b4:4 g4:4 e4:4 | f#4:4 a4:4 d5:8 | e5:4 d5:2 b4:2 g4:8 | b4:4 d5:4 g4:8 | a4:4 c#5:4 e5:8 | d#5:8 b4:8 | e5:4 e5:2 d5:2 b4:8 | g4:4 a4:4 b4:8 | c5:4 e5:4 g4:8 | a4:4 f#4:4 d4:8 | a4:4 c5:4 e5:8 | e5:4 c5:4 g4:8 | f#4:4 a4:4 d#5:8 | e4:16',
      },
      { by: 'bass', vol: 0.13, figure: '1-1-..1-5-5-..5-', octave: 2 },
      { by: 'bell', vol: 0.05, figure: '8.....8.....8...', octave: 3 },
      { by: 'drum', vol: 0.11, figure: 'k..ss..kk..ss.h.', octave: 1 },
    ],
  },
  town_tide: {
    bpm: 72,
    chords: 'F C Dm Bb F Am Bb C Dm Am Bb F Gm Bb C F',
    parts: [
      {
        by: 'flute',
        vol: 0.085,
        tune: 'a4:6 c5:6 f5:4 | e5:6 c5:6 g4:4 | f4:6 a4:6 d5:4 | d5:6 bb4:6 f4:4 | c5:6 a4:6 f4:4 | e4:6 a4:6 c5:4 | bb4:6 d5:6 f5:4 | e5:12 .:4 | f5:6 d5:6 a4:4 | e5:6 c5:6 a4:4 | d5:6 bb4:6 f4:4 | c5:6 a4:6 f4:4 | g4:6 bb4:6 d5:4 | f5:6 d5:6 bb4:4 | g4:6 c5:6 e5:4 | f5:16',
      },
      { by: 'bell', vol: 0.04, figure: '1..5..8..5..3...', octave: 4 },
      { by: 'strings', vol: 0.04, figure: '1---------------', octave: 3 },
    ],
  },
  town_throne: {
    bpm: 104,
    chords: 'D A Bm F#m G D G A D A Bm F#m G A A7 D',
    parts: [
      {
        by: 'lead',
        vol: 0.045,
        tune: 'f#5:4 a5:2 f#5:2 d5:8 | e5:4 c#5:2 e5:2 a4:8 | d5:4 f#5:2 d5:2 b4:8 | c#5:4 a4:2 c#5:2 f#4:8 | b4:4 d5:2 b4:2 g4:8 | a4:4 d5:2 a4:2 f#4:8 | g4:4 b4:4 d5:4 g5:4 | e5:12 .:4 | a5:4 f#5:2 d5:2 f#5:8 | e5:4 a4:2 c#5:2 e5:8 | f#5:4 b4:2 d5:2 f#5:8 | a4:4 f#4:2 a4:2 c#5:8 | b4:4 g4:2 b4:2 d5:8 | c#5:4 e5:4 a5:8 | g5:4 e5:4 c#5:4 a4:4 | d5:16',
      },
      { by: 'pluck', vol: 0.065, figure: '1...5.5.3...5.5.', octave: 3 },
      { by: 'strings', vol: 0.03, figure: '5-------3-------', octave: 4 },
    ],
  },
  field: {
    bpm: 126,
    chords: 'Am Am F G Am Dm E7 Am F G C Am Dm Am E7 Am',
    parts: [
      {
        by: 'brass',
        vol: 0.075,
        tune: 'a4:4 e4:2 a4:2 c5:4 b4:4 | a4:6 b4:2 c5:8 | c5:4 a4:4 f4:4 a4:4 | b4:6 c5:2 d5:8 | e5:4 c5:2 a4:2 e5:8 | f5:4 d5:4 a4:8 | g#4:4 b4:4 e5:4 d5:4 | c5:8 a4:8 | f5:4 c5:4 a4:8 | g5:4 d5:4 b4:8 | e5:4 g5:4 c5:8 | c5:4 b4:4 a4:8 | d5:4 f5:4 a5:8 | e5:4 c5:4 a4:8 | b4:4 g#4:4 e4:8 | a4:16',
      },
      { by: 'bass', vol: 0.13, figure: '1.1.1.1.5.5.1.1.', octave: 2 },
      { by: 'strings', vol: 0.03, figure: '1---3---5---3---', octave: 4 },
      { by: 'drum', vol: 0.1, figure: 'k..kk.s.k..kk.ss', octave: 1 },
    ],
  },
  siege: {
    bpm: 92,
    chords: 'Dm Dm Gm Dm Bb C A7 Dm Gm Dm Bb F Gm A7 A7 Dm',
    parts: [
      {
        by: 'brass',
        vol: 0.085,
        tune: 'd4:8 a4:4 f4:4 | d4:12 e4:4 | g4:8 bb4:4 g4:4 | a4:12 .:4 | bb4:6 d5:2 f5:8 | e5:6 c5:2 g4:8 | c#5:4 e5:4 a4:8 | d5:12 .:4 | bb4:8 d5:4 g5:4 | f5:8 d5:4 a4:4 | d5:4 bb4:4 f4:8 | a4:4 c5:4 f5:8 | d5:4 bb4:4 g4:8 | e5:4 c#5:4 a4:8 | g4:4 e4:4 c#4:8 | d4:16',
      },
      { by: 'strings', vol: 0.04, figure: '1-5-1-5-1-5-1-5-', octave: 3 },
      { by: 'bass', vol: 0.13, figure: '1-------1---1---', octave: 2 },
      { by: 'drum', vol: 0.12, figure: 't..tt...t..tt.t.', octave: 1 },
    ],
  },
} satisfies Record<string, Tune>;
/**
 * The names come from the table itself, so adding a theme extends this type with no second list to
 * keep. That works because THEMES is checked with satisfies, which tests each entry against Tune
 * yet keeps the exact keys; an annotation of Record<string, Tune> would widen this type to string,
 * and isTheme would then narrow nothing. Renaming a key breaks typed uses at compile time, but
 * names that arrive as plain strings merely fail isTheme at run time. The six town_ keys end in
 * the same words as the faction keys in buildings.ts, and nothing in the types ties the two
 * together.
 */
export type ThemeName = keyof typeof THEMES;
