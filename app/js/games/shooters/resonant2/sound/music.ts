/*
 * Holds the game's tunes as data: a tempo, a row of chords, and parts that give an instrument, its
 * volume and its notes. Notes are written either as a figure, a pattern string in groups of 16
 * characters (canteen's pluck has 8), or as a tune of named notes with lengths. Figures other than
 * drums carry an octave, while tunes have it in the note names. The keys are the names by which
 * director.ts picks its fights, and that list is plain strings, so a key renamed here must be
 * changed there by hand. Nothing here runs; the strings are read by whoever plays them.
 */
import type { Music } from '#kits/games/sound-card.ts';

/** Most of it begins when a fight does, and ends with it. */
export const music = {
  title: {
    bpm: 72,
    chords: 'Am F C E7 Am F Dm E7',
    parts: [
      { by: 'strings', vol: 0.06, figure: '1--------------- 1---------------', octave: 3 },
      { by: 'bell', vol: 0.08, figure: '8...5...3...5... 8...7...5...3...', octave: 4 },
      { by: 'bass', vol: 0.16, figure: '1-------..1.....', octave: 2 },
      {
        by: 'flute',
        vol: 0.04,
        tune: 'a4:12 c5:4 | a4:12 f4:4 | g4:8 e4:8 | e4:16 | a4:12 c5:4 | d5:12 c5:4 | d5:8 f5:8 | e5:16',
      },
    ],
  },
  lodge: {
    bpm: 84,
    chords: 'C Am7 Dm7 G7',
    parts: [
      { by: 'organ', vol: 0.03, figure: '..3...5.....3...', octave: 3 },
      { by: 'pluck', vol: 0.045, figure: '1.....5...8..... 1.....5...3.....', octave: 3 },
    ],
  },
  canteen: {
    bpm: 112,
    chords: 'C G Am F C G F C',
    parts: [
      {
        by: 'flute',
        vol: 0.045,
        tune: 'e5:4 g5:4 c6:4 b5:4 | d5:8 g5:8 | c5:4 e5:4 a5:4 g5:4 | f5:12 .:4 | e5:4 g5:4 c6:4 b5:4 | d6:8 b5:8 | a5:4 f5:4 g5:4 b5:4 | c6:12 .:4',
      },
      { by: 'pluck', vol: 0.05, figure: '1.5.3.5.', octave: 3 },
      { by: 'drum', vol: 0.04, figure: 'k...h...k...h.h.' },
    ],
  },
  fight: {
    bpm: 140,
    chords: 'Am Am C D Am Am F E7',
    parts: [
      { by: 'bass', vol: 0.2, figure: '1.11.1.11.11.3.5', octave: 2 },
      { by: 'brass', vol: 0.055, figure: '8..8..7.8....... 8..8..7.5.......', octave: 3 },
      { by: 'drum', vol: 0.12, figure: 'k.hks.hkk.hks.ht' },
    ],
  },
  fight2: {
    bpm: 152,
    chords: 'Em Em G A Em C D B7',
    parts: [
      { by: 'bass', vol: 0.2, figure: '1.1.11.11.1.1.35', octave: 2 },
      { by: 'lead', vol: 0.045, figure: '8...5.8...7.5... 5...3.5.........', octave: 4 },
      { by: 'drum', vol: 0.12, figure: 'k..ks..kk.hks.hh' },
    ],
  },
  machine: {
    bpm: 126,
    chords: 'Dm Dm Bb C Dm F Gm A7',
    parts: [
      { by: 'bass', vol: 0.2, figure: '11.11.1111.11.15', octave: 2 },
      { by: 'organ', vol: 0.035, figure: '8.7.8.5.8.7.5.3.', octave: 3 },
      { by: 'drum', vol: 0.12, figure: 'k.k.s.k.k.kks.tt' },
    ],
  },
  flood: {
    bpm: 66,
    chords: 'Dm Bb Gm A7',
    parts: [
      { by: 'strings', vol: 0.05, figure: '1---------------', octave: 3 },
      { by: 'bell', vol: 0.05, figure: '8.....5...3..... ..7.....5.......', octave: 4 },
    ],
  },
  boat: {
    bpm: 148,
    chords: 'G G C D G Em C D',
    parts: [
      { by: 'bass', vol: 0.18, figure: '1..51..51..53..5', octave: 2 },
      { by: 'pluck', vol: 0.06, figure: '8.5.3.5.8.5.7.5.', octave: 3 },
      {
        by: 'lead',
        vol: 0.035,
        tune: 'd5:4 g5:4 b5:6 a5:2 | g5:12 .:4 | e5:4 g5:4 c6:6 b5:2 | a5:12 .:4 | d5:4 g5:4 b5:6 a5:2 | b5:8 g5:8 | c6:4 b5:4 a5:4 g5:4 | a5:12 .:4',
      },
      { by: 'drum', vol: 0.1, figure: 'k..hs..hk.khs..h' },
    ],
  },
  saws: {
    bpm: 60,
    chords: 'Am Am Bb Am',
    parts: [
      { by: 'strings', vol: 0.05, figure: '1---------------', octave: 2 },
      { by: 'bell', vol: 0.04, figure: '....5........... ..........3..... .......8........', octave: 5 },
    ],
  },
  dawn: {
    bpm: 76,
    chords: 'F C Dm Bb F C Bb C',
    parts: [
      { by: 'strings', vol: 0.06, figure: '1-------3-------', octave: 3 },
      {
        by: 'flute',
        vol: 0.05,
        tune: 'c5:8 f5:8 | g5:12 e5:4 | f5:8 a5:8 | d5:16 | c5:8 f5:8 | g5:8 c6:8 | d6:8 bb5:8 | c6:16',
      },
    ],
  },
  sands: {
    bpm: 92,
    chords: 'Em F Em D',
    parts: [
      { by: 'pluck', vol: 0.06, figure: '1..3..5..7..5... 1..3..8..7..5...', octave: 3 },
      { by: 'drum', vol: 0.06, figure: 'k.....t.k.t...t.' },
    ],
  },
  library: {
    bpm: 54,
    chords: 'C Am F G',
    parts: [{ by: 'bell', vol: 0.02, figure: '5............... ........3.......', octave: 4 }],
  },
  studio: {
    bpm: 104,
    chords: 'C Am Dm G7',
    parts: [
      { by: 'bell', vol: 0.05, figure: '1.3.5.8.5.3.....', octave: 4 },
      { by: 'strings', vol: 0.035, figure: '1-------5-------', octave: 3 },
      { by: 'drum', vol: 0.05, figure: 'h.h.h.hhh.h.h.h.' },
    ],
  },
  square: {
    bpm: 132,
    chords: 'Am Dm E7 Am F Dm E7 E7',
    parts: [
      { by: 'bass', vol: 0.18, figure: '1...5...1...5.1.', octave: 2 },
      {
        by: 'brass',
        vol: 0.055,
        tune: 'a4:4 c5:4 e5:6 d5:2 | f5:8 d5:8 | e5:4 g#4:4 b4:4 d5:4 | c5:12 .:4 | a4:4 c5:4 f5:6 e5:2 | d5:8 f5:8 | e5:4 d5:4 b4:4 g#4:4 | e4:12 .:4',
      },
      { by: 'drum', vol: 0.11, figure: 'k.s.k.ssk.s.k.ss' },
    ],
  },
  /** For forty floors. */
  lift: {
    bpm: 108,
    chords: 'C Am7 Dm7 G7 C Am7 Dm7 G7',
    parts: [
      { by: 'organ', vol: 0.035, figure: '..3.5...3..5....', octave: 3 },
      { by: 'bass', vol: 0.12, figure: '1.....5...1...5.', octave: 2 },
      {
        by: 'flute',
        vol: 0.05,
        tune: 'g5:3 a5:1 g5:4 e5:8 | c5:3 d5:1 e5:4 c5:8 | d5:3 e5:1 f5:4 a5:8 | g5:12 .:4 | g5:3 a5:1 g5:4 c6:8 | b5:3 a5:1 g5:4 e5:8 | f5:3 e5:1 d5:4 b4:8 | c5:12 .:4',
      },
      { by: 'drum', vol: 0.05, figure: 'k..hs.h.k.khs.h.' },
    ],
  },
  charged: {
    bpm: 144,
    chords: 'Dm F C G Dm F Gm A7',
    parts: [
      { by: 'bass', vol: 0.2, figure: '1111111131111115', octave: 2 },
      { by: 'brass', vol: 0.06, figure: '8---7---5---3--- 5---7---8-------', octave: 3 },
      { by: 'drum', vol: 0.12, figure: 'k.hks.hkk.hks.tt' },
    ],
  },
  reactor: {
    bpm: 118,
    chords: 'Am G F E7 Am G F E7',
    parts: [
      { by: 'strings', vol: 0.06, figure: '1-------3-------', octave: 3 },
      { by: 'bass', vol: 0.2, figure: '1.1.1.1.1.1.1.13', octave: 2 },
      { by: 'bell', vol: 0.05, figure: '8.5.3.5.8.5.3.5.', octave: 4 },
      { by: 'drum', vol: 0.11, figure: 'k...s...k.k.s..h' },
    ],
  },
  credits: {
    bpm: 88,
    chords: 'C G Am F C G F C',
    parts: [
      { by: 'pluck', vol: 0.06, figure: '1.5.8.5.3.5.8.5.', octave: 3 },
      {
        by: 'flute',
        vol: 0.055,
        tune: 'e5:6 d5:2 c5:8 | d5:6 b4:2 g4:8 | c5:6 d5:2 e5:8 | f5:6 e5:2 c5:8 | e5:6 d5:2 c5:4 g5:4 | g5:6 f5:2 d5:8 | f5:4 a5:4 g5:4 f5:4 | e5:8 c5:8',
      },
      { by: 'bass', vol: 0.14, figure: '1-------5-------', octave: 2 },
    ],
  },
} satisfies Record<string, Music>;
/**
 * The union of the keys above, such as 'fight2' or 'lodge'. It stays this narrow because the table
 * ends in satisfies: an annotation of Record<string, Music> would check the entries as well, but
 * turn this type into plain string. The empty string that the director uses for no request is not
 * a member. When adding a piece with a tune, keep its bars in step with its chords: title has
 * eight chords and eight bars, and its first bar, a4:12 c5:4, adds up to 16 like the others.
 */
export type Title = keyof typeof music;
