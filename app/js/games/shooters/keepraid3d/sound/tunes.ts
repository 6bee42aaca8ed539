import type { Tune } from '#kits/games/tunes.ts';

const marchDrums = 'k...s.s.k...s... k...s.s.k.k.s.ss';
const steadyDrums = 'k.h.s.h.k.h.s.h. k.h.s.h.kkh.s.hh';

/** The game's pieces by their names. */
export const tunes: Readonly<Record<string, Tune>> = {
  title: {
    bpm: 92,
    chords: 'Dm Dm Bb C Dm Gm A A | F C Dm Bb Gm Dm A Dm',
    parts: [
      {
        by: 'brass',
        vol: 0.16,
        tune: `d4:6 f4:2 a4:8 | g4:4 f4:4 e4:4 d4:4 | f4:6 bb4:2 d5:8 | c5:4 bb4:4 a4:4 g4:4 |
          a4:12 f4:4 | g4:6 bb4:2 d5:4 bb4:4 | a4:8 c#5:8 | a4:12 .:4 |
          c5:6 a4:2 f4:8 | e4:4 g4:4 c5:4 e5:4 | d5:8 a4:8 | bb4:6 a4:2 g4:4 f4:4 |
          g4:4 bb4:4 d5:4 g5:4 | f5:8 d5:8 | e5:6 d5:2 c#5:4 e5:4 | d5:14 .:2`,
      },
      { by: 'strings', vol: 0.045, octave: 4, figure: '5--------------- 8---------------' },
      { by: 'strings', vol: 0.045, octave: 4, figure: '1--------------- 3---------------' },
      { by: 'bass', vol: 0.26, octave: 2, figure: '1-----1-5---1---' },
      { by: 'drum', vol: 0.26, figure: 'k.......s.....ss k.......s.......' },
    ],
  },
  inter: {
    bpm: 116,
    chords: 'C Am F G | C Am Dm G | Em Am F G | C F G C',
    parts: [
      {
        by: 'flute',
        vol: 0.18,
        tune: `g4:4 e4:2 g4:2 c5:8 | b4:4 a4:4 e4:8 | f4:4 a4:2 c5:2 f5:8 | e5:2 d5:2 c5:2 b4:2 d5:8 |
          g4:4 e4:2 g4:2 c5:8 | e5:4 c5:4 a4:8 | d5:4 f5:4 e5:4 d5:4 | b4:8 g4:8 |
          g4:4 b4:4 e5:8 | c5:6 b4:2 a4:8 | a4:4 c5:4 f5:4 a5:4 | g5:12 .:4 |
          e5:4 c5:4 g4:8 | a4:4 c5:4 f5:4 a5:4 | g5:4 f5:4 d5:4 b4:4 | c5:12 .:4`,
      },
      { by: 'pluck', vol: 0.1, octave: 4, figure: '1.5.3.5.8.5.3.5.' },
      { by: 'bass', vol: 0.24, octave: 2, figure: '1---5---1---5---' },
      { by: 'drum', vol: 0.2, figure: 'k...h...s...h...' },
    ],
  },
  scores: {
    bpm: 100,
    chords: 'F C Dm Bb | F C Bb C | Dm Am Bb F | Gm C F F',
    parts: [
      {
        by: 'brass',
        vol: 0.14,
        tune: `a4:6 g4:2 f4:8 | g4:6 e4:2 c4:8 | f4:4 a4:4 d5:8 | c5:4 bb4:4 f4:8 |
          a4:6 bb4:2 c5:8 | e5:4 d5:4 c5:8 | d5:4 bb4:4 f4:4 bb4:4 | c5:12 .:4 |
          f5:6 e5:2 d5:8 | c5:6 b4:2 a4:8 | bb4:4 d5:4 f5:4 d5:4 | c5:8 a4:8 |
          bb4:4 g4:4 d5:4 bb4:4 | e5:8 c5:8 | f5:16 | .:16`,
      },
      { by: 'strings', vol: 0.05, octave: 4, figure: '3---------------' },
      { by: 'pluck', vol: 0.09, octave: 5, figure: '..1.5.8.5.1.5.8.' },
      { by: 'bass', vol: 0.24, octave: 2, figure: '1-------5-------' },
      { by: 'drum', vol: 0.2, figure: 'k.......s.......' },
    ],
  },
  march: {
    bpm: 112,
    chords: 'Am Am Dm Am | F C E E | Am Am Dm Am | F E Am Am',
    parts: [
      {
        by: 'brass',
        vol: 0.13,
        tune: `a4:3 a4:1 c5:4 b4:4 a4:4 | e4:8 a4:8 | d5:3 d5:1 f5:4 e5:4 d5:4 | c5:8 a4:8 |
          c5:4 a4:4 f4:4 a4:4 | g4:4 e4:4 g4:4 c5:4 | b4:6 c5:2 d5:4 b4:4 | g#4:8 e4:8 |
          a4:3 a4:1 c5:4 b4:4 a4:4 | e5:8 c5:8 | f5:4 e5:4 d5:4 f5:4 | e5:8 a4:8 |
          a4:4 c5:4 f5:4 e5:4 | d5:4 b4:4 g#4:4 b4:4 | a4:12 .:4 | .:16`,
      },
      { by: 'bass', vol: 0.28, octave: 2, figure: '1-.11-.15-.51-.1' },
      { by: 'pluck', vol: 0.08, octave: 4, figure: '..3.5...3.5.8...' },
      { by: 'drum', vol: 0.26, figure: marchDrums },
    ],
  },
  sneak: {
    bpm: 88,
    chords: 'Em Em C B | Em Em Am B | G D Em C | Am Em B Em',
    parts: [
      {
        by: 'pluck',
        vol: 0.17,
        tune: `e4:2 .:2 g4:2 .:2 b4:2 a4:2 g4:2 .:2 | f#4:2 .:2 e4:2 .:10 | c5:2 .:2 b4:2 .:2 g4:2 .:6 | d#4:2 f#4:2 b4:4 .:8 |
          e4:2 .:2 g4:2 .:2 b4:2 a4:2 g4:2 .:2 | e5:4 d5:2 b4:2 .:8 | c5:2 .:2 e5:2 .:2 a4:4 .:4 | b4:2 a4:2 f#4:2 d#4:2 .:8 |
          g4:2 .:2 b4:2 .:2 d5:4 .:4 | a4:2 .:2 d5:2 .:2 f#5:4 .:4 | g5:2 f#5:2 e5:2 b4:2 .:8 | e5:2 .:2 c5:2 .:2 g4:4 .:4 |
          a4:2 .:2 c5:2 .:2 e5:4 .:4 | b4:2 g4:2 e4:4 .:8 | f#4:2 a4:2 d#5:2 b4:2 .:8 | e4:8 .:8`,
      },
      { by: 'bass', vol: 0.26, octave: 2, figure: '1--.....5-.1....' },
      { by: 'strings', vol: 0.035, octave: 4, figure: '5--------------- 3---------------' },
      { by: 'drum', vol: 0.15, figure: 'k.......h....h.. ....h.......t...' },
    ],
  },
  drill: {
    bpm: 126,
    chords: 'Gm Gm Cm Gm | Eb Bb D D | Gm F Eb D | Cm Gm D Gm',
    parts: [
      {
        by: 'lead',
        vol: 0.08,
        tune: `g4:2 g4:2 bb4:2 g4:2 d5:4 bb4:4 | a4:2 bb4:2 a4:2 f#4:2 g4:8 | c5:2 c5:2 eb5:2 c5:2 g5:4 eb5:4 | d5:2 c5:2 bb4:2 a4:2 g4:8 |
          eb5:4 g5:4 eb5:4 bb4:4 | d5:4 f5:4 d5:4 bb4:4 | c5:2 bb4:2 a4:2 g4:2 f#4:4 a4:4 | d5:12 .:4 |
          g5:3 f5:1 d5:4 bb4:4 d5:4 | f5:3 eb5:1 c5:4 a4:4 c5:4 | eb5:3 d5:1 bb4:4 g4:4 bb4:4 | a4:4 f#4:4 d4:8 |
          c5:2 d5:2 eb5:2 c5:2 g4:8 | bb4:2 c5:2 d5:2 bb4:2 g4:8 | a4:2 bb4:2 c5:2 a4:2 f#4:8 | g4:12 .:4`,
      },
      { by: 'bass', vol: 0.28, octave: 2, figure: '1-1-5-1-1-1-5-8-' },
      { by: 'brass', vol: 0.06, octave: 4, figure: '....3--.....3--.' },
      { by: 'drum', vol: 0.24, figure: 'k.s.k.ssk.s.ksss' },
    ],
  },
  steel: {
    bpm: 120,
    chords: 'Em Em G A | Em Em C B | C D Em Em | Am C B B',
    parts: [
      { by: 'bass', vol: 0.28, octave: 2, figure: '1.11.1.15.55.1.8 1.11.1.13.33.5.3' },
      {
        by: 'brass',
        vol: 0.11,
        tune: `e4:6 g4:2 b4:8 | a4:4 g4:4 f#4:4 e4:4 | d5:6 b4:2 g4:8 | c#5:4 e5:4 a4:8 |
          e5:6 d5:2 b4:8 | g4:4 a4:4 b4:4 d5:4 | c5:6 g4:2 e4:8 | d#5:4 b4:4 f#4:8 |
          e5:4 g5:4 c5:8 | f#5:4 a5:4 d5:8 | g5:6 f#5:2 e5:8 | b4:12 .:4 |
          c5:4 e5:4 a5:8 | g5:4 e5:4 c5:8 | f#5:6 e5:2 d#5:8 | b4:12 .:4`,
      },
      { by: 'pluck', vol: 0.07, octave: 5, figure: '1...5...3...5.8.' },
      { by: 'drum', vol: 0.24, figure: steadyDrums },
    ],
  },
  crypt: {
    bpm: 72,
    chords: 'Cm Fm Cm G | Ab Eb Fm G | Cm Ab Fm G | Fm Cm G Cm',
    parts: [
      {
        by: 'organ',
        vol: 0.14,
        tune: `g4:12 eb4:4 | ab4:8 f4:8 | eb4:6 d4:2 c4:8 | b3:8 d4:8 | c5:12 ab4:4 | bb4:8 g4:8 | ab4:6 g4:2 f4:8 | g4:16 |
          eb5:8 d5:4 c5:4 | c5:8 ab4:8 | f4:4 ab4:4 c5:8 | b4:12 g4:4 | ab4:6 g4:2 f4:8 | eb4:8 g4:8 | f4:4 d4:4 b3:8 | c4:14 .:2`,
      },
      { by: 'organ', vol: 0.06, octave: 3, figure: '3---------------' },
      { by: 'organ', vol: 0.09, octave: 2, figure: '1-------5-------' },
      { by: 'bell', vol: 0.07, octave: 5, figure: '........5....... ................ ....8...........' },
      { by: 'drum', vol: 0.13, figure: 'k............... ............t...' },
    ],
  },
  boss: {
    bpm: 140,
    chords: 'Dm Dm Eb Dm | Dm Dm Bb A | Gm Dm Eb A | Bb C A A',
    parts: [
      { by: 'bass', vol: 0.3, octave: 2, figure: '1.1.8.1.1.1.7.5. 1.1.8.1.5.5.7.8.' },
      {
        by: 'brass',
        vol: 0.13,
        tune: `d4:4 a4:4 g#4:4 a4:4 | d5:6 c5:2 a4:8 | eb5:4 d5:4 bb4:4 g4:4 | a4:12 .:4 |
          d5:4 f5:4 e5:4 d5:4 | a5:6 g5:2 f5:8 | d5:4 bb4:4 f4:4 bb4:4 | c#5:8 e5:8 |
          g5:4 f5:4 d5:4 bb4:4 | a4:4 d5:4 f5:8 | g5:6 f5:2 eb5:8 | c#5:4 e5:4 a4:8 |
          bb4:4 d5:4 f5:4 bb5:4 | a5:4 g5:4 e5:4 c5:4 | c#5:4 e5:4 g5:4 e5:4 | a5:12 .:4`,
      },
      { by: 'lead', vol: 0.035, octave: 5, figure: '1.3.5.3.1.3.5.8.' },
      { by: 'drum', vol: 0.27, figure: 'k.hkshk.k.hksh.s k.hkshk.kkhkshss' },
    ],
  },
  ghosts: {
    bpm: 104,
    chords: 'Bm F#m G D | Em Bm F# F# | Bm A G D | Em G F# Bm',
    parts: [
      {
        by: 'bell',
        vol: 0.13,
        tune: `f#5:4 d5:4 b4:4 d5:4 | c#5:4 a4:4 f#4:8 | b4:4 d5:4 g5:4 d5:4 | f#5:8 a5:8 |
          g5:4 e5:4 b4:4 e5:4 | d5:4 b4:4 f#4:8 | a#4:4 c#5:4 e5:4 c#5:4 | f#5:12 .:4 |
          b5:4 f#5:4 d5:4 f#5:4 | a5:4 e5:4 c#5:4 e5:4 | g5:4 d5:4 b4:4 d5:4 | f#5:8 d5:8 |
          e5:4 g5:4 b5:4 g5:4 | d5:4 g5:4 b4:8 | c#5:4 e5:4 a#4:8 | b4:12 .:4`,
      },
      { by: 'flute', vol: 0.06, octave: 4, figure: '1-------5-------' },
      { by: 'bass', vol: 0.2, octave: 2, figure: '1---..5-1---..3-' },
      { by: 'drum', vol: 0.13, figure: 'k..h..h.k..h..h.' },
    ],
  },
  drip: {
    bpm: 80,
    chords: 'Am Am Fm Fm | Am Am Bb E | Dm Am Fm E | Am F E Am',
    parts: [
      { by: 'bass', vol: 0.26, octave: 2, figure: '1-----....1-.... 1---..5-........' },
      {
        by: 'bell',
        vol: 0.1,
        tune: `.:8 e5:4 c5:4 | .:12 a4:4 | .:8 c5:4 ab4:4 | .:16 | .:8 e5:2 g5:2 e5:4 | c5:8 a4:8 | .:4 d5:4 bb4:8 | g#4:8 b4:8 |
          f5:4 d5:4 a4:8 | .:8 e5:4 c5:4 | ab4:4 c5:4 f5:8 | e5:8 g#4:8 | a4:4 c5:4 e5:8 | .:4 f5:4 c5:8 | b4:4 g#4:4 e4:8 | a4:8 .:8`,
      },
      { by: 'strings', vol: 0.04, octave: 4, figure: '1--------------- 3---------------' },
      { by: 'drum', vol: 0.15, figure: 'k......t........ ....h.....k..... ..........t..h..' },
    ],
  },
  clinic: {
    bpm: 96,
    chords: 'Fm Db Eb C | Fm Db Gm C | Ab Eb Db C | Bbm Fm C Fm',
    parts: [
      { by: 'pluck', vol: 0.12, octave: 4, figure: '1.3.5.3.1.3.5.3. 8.5.3.5.8.5.3.1.' },
      {
        by: 'flute',
        vol: 0.14,
        tune: `c5:8 ab4:8 | f4:4 ab4:4 db5:8 | bb4:6 g4:2 eb4:8 | e4:8 g4:8 | f5:8 c5:8 | db5:4 c5:4 ab4:8 | bb4:4 d5:4 g4:8 | c5:12 .:4 |
          eb5:8 c5:8 | bb4:4 g4:4 eb5:8 | f5:4 db5:4 ab4:8 | g4:4 bb4:4 e4:8 | db5:6 bb4:2 f4:8 | c5:6 ab4:2 f4:8 | e4:4 g4:4 bb4:8 | f4:12 .:4`,
      },
      { by: 'bass', vol: 0.24, octave: 2, figure: '1-------1---5---' },
      { by: 'drum', vol: 0.16, figure: 'k..h..h.s..h..h.' },
    ],
  },
  waltz: {
    bpm: 108,
    // Three quarters go into sixteen parts as dotted figures: the gilded floors limp a little.
    chords: 'D A Bm F#m | G D Em A | Bm F#m G D | Em A D D',
    parts: [
      {
        by: 'strings',
        vol: 0.09,
        tune: `f#5:6 e5:5 d5:5 | c#5:6 e5:5 a4:5 | d5:6 c#5:5 b4:5 | a4:11 c#5:5 | b4:6 d5:5 g5:5 | f#5:6 a5:5 d5:5 | g5:6 f#5:5 e5:5 | e5:11 .:5 |
          d5:6 f#5:5 b5:5 | a5:6 f#5:5 c#5:5 | b4:6 d5:5 g5:5 | f#5:11 d5:5 | e5:6 g5:5 b5:5 | a5:6 g5:5 c#5:5 | d5:16 | .:16`,
      },
      { by: 'pluck', vol: 0.11, octave: 4, figure: '......3....5....' },
      { by: 'bass', vol: 0.24, octave: 2, figure: '1----......5---.' },
      { by: 'drum', vol: 0.12, figure: 'k.....h....h....' },
    ],
  },
  harbour: {
    bpm: 104,
    chords: 'Gm Gm Cm D | Gm F Eb D | Bb F Cm Gm | Eb Cm D Gm',
    parts: [
      {
        by: 'flute',
        vol: 0.15,
        tune: `g4:3 a4:1 bb4:4 d5:4 bb4:4 | a4:2 bb4:2 a4:2 g4:2 d4:8 | c5:3 d5:1 eb5:4 g5:4 eb5:4 | d5:4 c5:2 a4:2 f#4:8 |
          g4:3 a4:1 bb4:4 d5:4 g5:4 | f5:4 c5:4 a4:8 | g5:3 f5:1 eb5:4 bb4:4 g4:4 | a4:6 c5:2 f#4:8 |
          d5:4 f5:4 bb5:4 f5:4 | c5:4 a4:4 f5:8 | eb5:4 g5:4 c5:4 eb5:4 | d5:6 bb4:2 g4:8 |
          bb4:4 g4:4 eb5:4 g5:4 | c5:3 d5:1 eb5:4 c5:8 | d5:2 c5:2 a4:2 c5:2 f#4:4 a4:4 | g4:12 .:4`,
      },
      { by: 'organ', vol: 0.05, octave: 4, figure: '..3...5...3...5.' },
      { by: 'bass', vol: 0.26, octave: 2, figure: '1---5---1---5---' },
      { by: 'drum', vol: 0.2, figure: 'k...s..hk..ks..h' },
    ],
  },
  summit: {
    bpm: 84,
    chords: 'Dm C Dm Am | Bb F C Dm | Gm Dm Bb A | Bb C Dm Dm',
    parts: [
      {
        by: 'brass',
        vol: 0.13,
        tune: `a4:4 d5:8 f5:4 | e5:6 d5:2 c5:8 | f5:4 e5:4 d5:4 a4:4 | c5:8 e5:8 | d5:4 f5:8 d5:4 | c5:6 a4:2 f4:8 |
          g4:4 c5:4 e5:4 g5:4 | f5:4 e5:4 d5:8 | d5:4 bb4:4 g4:4 bb4:4 | a4:4 d5:4 f5:8 | f5:6 d5:2 bb4:8 | c#5:4 e5:4 a5:8 |
          bb5:4 f5:4 d5:8 | e5:4 g5:4 c5:8 | d5:16 | .:16`,
      },
      { by: 'strings', vol: 0.045, octave: 4, figure: '1--------------- 3---------------' },
      { by: 'strings', vol: 0.045, octave: 4, figure: '5--------------- 8---------------' },
      { by: 'bass', vol: 0.25, octave: 2, figure: '1-------1---5---' },
      { by: 'drum', vol: 0.2, figure: 'k.....t.s....... k.....t.s...t.t.' },
    ],
  },
  alarm: {
    bpm: 132,
    chords: 'Cm Cm Ab G | Cm Fm G G | Ab Eb Fm Cm | Fm G Cm Cm',
    parts: [
      { by: 'bass', vol: 0.28, octave: 2, figure: '1.11.8.11.1.5.7. 1.11.8.15.5.3.1.' },
      {
        by: 'lead',
        vol: 0.07,
        tune: `c5:2 c5:2 eb5:2 c5:2 g5:4 eb5:4 | d5:2 eb5:2 d5:2 b4:2 c5:8 | ab4:2 c5:2 eb5:2 c5:2 ab5:4 eb5:4 | d5:4 b4:4 g4:8 |
          g5:3 f5:1 eb5:4 c5:4 eb5:4 | f5:3 eb5:1 c5:4 ab4:4 c5:4 | b4:2 c5:2 d5:2 b4:2 g5:4 d5:4 | b4:12 .:4 |
          c5:4 eb5:4 ab5:4 g5:4 | g5:4 eb5:4 bb4:8 | ab4:4 c5:4 f5:4 eb5:4 | eb5:4 c5:4 g4:8 |
          f5:2 eb5:2 c5:2 ab4:2 f4:8 | g4:2 b4:2 d5:2 f5:2 g5:4 d5:4 | c5:12 .:4 | .:16`,
      },
      { by: 'brass', vol: 0.055, octave: 4, figure: '3..5..8.3..5..8.' },
      { by: 'drum', vol: 0.24, figure: 'k.h.s.hkk.h.s.hs' },
    ],
  },
  forge: {
    bpm: 108,
    chords: 'Em F Em D | Em F G F | Am Em F Em | C D F Em',
    parts: [
      { by: 'bass', vol: 0.3, octave: 2, figure: '1--.1.1.1--.5.1. 1--.1.1.8--.5.3.' },
      {
        by: 'brass',
        vol: 0.11,
        tune: `b4:8 e5:8 | f5:6 e5:2 c5:8 | b4:4 g4:4 e4:8 | d4:4 f#4:4 a4:8 | e5:8 g5:8 | f5:4 a5:4 f5:4 c5:4 | d5:6 b4:2 g4:8 | a4:4 c5:4 f4:8 |
          e5:4 c5:4 a4:8 | g4:4 b4:4 e5:8 | f5:6 c5:2 a4:8 | b4:12 .:4 | e5:4 g5:4 c5:8 | f#5:4 d5:4 a4:8 | c5:4 a4:4 f4:8 | e4:12 .:4`,
      },
      { by: 'bell', vol: 0.06, octave: 5, figure: '....8.......5...' },
      { by: 'drum', vol: 0.26, figure: 'k..tk.s.k..tk.ss k..tk.s.t.t.k.s.' },
    ],
  },
};
