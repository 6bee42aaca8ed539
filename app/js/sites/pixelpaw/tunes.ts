/*
 * Holds the club's music as data: the opening song and three tunes for the episodes, written as
 * text patterns and note strings. The songs share one set of players, and sections of the opening
 * share one drum beat. The two sung melodies stand apart from the song because the score of the
 * voice uses them together with themeSong, so their lengths must keep to the sections they are
 * sung over.
 */
import type { Section, Song } from '#lib/music/notation.ts';

/**
 * The check against Song keeps the literal values in the type, so a wrong setting fails when types
 * are checked.
 */
const players = {
  toy: { like: 'chip', level: 0.13, vibrato: 10 },
  toyBass: { like: 'synthBass', level: 0.24, cutoff: 700 },
  ding: { like: 'bells', octave: 1, level: 0.12 },
} as const satisfies Song['players'];

/** What the voice sings; a line has two bars. */
export const verseMelody =
  "d e ^f ^f e2 d2 | ^f ^f g ^f e4 | d e ^f ^f a2 ^f2 | b b a ^f e2 e2 | d e ^f ^f g g a a | b b a ^f a4 | b b b a g g a b | d' b a b a4";
/**
 * Eight bars of eight units, one for each chord of the chorus; a change of length here needs the
 * same in its chords.
 */
export const chorusMelody =
  "a2 d'2 a2 d'2 | e' d' d' b a2 ^f2 | a2 d'2 a2 d'2 | e' d' d' b a2 b2 | g g ^f e ^f2 a2 | b b a g ^f e e2 | d d ^f ^f a a b b | d'4 d'4";

/**
 * Sixteen steps to a bar.
 */
const beat = { kick: 'X...x...x.x.x...', snare: '....x.......x..o', hat: 'x.o.x.o.x.o.x.o.' };
/**
 * Used under two names, verse and verse2, so that the voice can have different words over the same
 * music.
 */
const verse: Section = { chords: 'D A Bm G D Bm G A', ...beat, toyBass: 'r..r..o.r..r..a.', arp: '1.3.2.4.1.3.2.4.' };
/**
 * The crash is one stroke for the section: 128 steps are eight chords of sixteen.
 */
const chorus: Section = {
  chords: 'D G D G Em A D D',
  ...beat,
  crash: 'x'.padEnd(128, '.'),
  toyBass: 'r.o.r.o.r.o.r.o.',
  stab: '..x...x...x...x.',
  strings: 'x---------------',
  ding: "d''4 z4 | z8 | d''4 z4 | z8 | z8 | z8 | z8 | d''4 d''4",
};

/**
 * The words in form are keys of sections, so renaming a section means changing both, and the
 * vocals in the score too.
 */
export const themeSong: Song = {
  title: 'Chirin! (Pixelpaw opening)',
  bpm: 146,
  players,
  sections: {
    coin: { chords: 'D', ding: "^f''/b''/ z z6", coins: 'x.x.............' },
    start: {
      chords: 'D A Bm G',
      ...beat,
      toy: "d' a ^f a d' a ^f' d' | ^c' a e a ^c' a e' ^c' | b ^f d ^f b ^f d' b | b g d g b d' g' b'",
      toyBass: 'r..r..o.r..r..a.',
    },
    verse,
    verse2: verse,
    chorus,
    off: { chords: 'D D', crash: 'x'.padEnd(32, '.'), toy: "d'8 | z8", ding: "z8 | ^f''4 z4" },
  },
  form: 'coin start verse chorus start verse2 chorus off',
};

/** Under the episodes, by where they mostly are. */
export const episodeSongs: Readonly<Record<'night' | 'sea' | 'game', Song>> = {
  night: {
    title: 'After eleven',
    bpm: 92,
    players,
    level: 0.8,
    sections: {
      a: {
        chords: 'DM7 Bm7 GM7 A7 DM7 Bm7 Em7 A7',
        softKick: 'x.......o.......',
        shaker: 'x.o.x.o.x.o.x.o.',
        rhodes: 'x-----x-........',
        upright: 'r.......f.....a.',
        vibes: "z2 a ^f d4 | z2 b a ^f4 | z2 b d' a4 | g2 e2 ^c4 | z2 a ^f a4 | d'2 b2 ^f4 | z2 g b e'4 | ^c'2 a2 e4",
      },
    },
    form: 'a a',
  },
  sea: {
    title: 'It does not repeat',
    bpm: 76,
    players,
    level: 0.8,
    sections: {
      a: {
        chords: 'D A Bm G D A G D',
        shaker: 'oooxxxooo..oxxo.',
        harp: '1.2.3.4.5.4.3.2.',
        strings: 'x---------------',
        musicBox: "^f4 a4 | e6 z2 | d4 ^f4 | b6 z2 | a4 d'4 | ^c'4 a4 | b2 a2 g2 e2 | d6 z2",
      },
    },
    form: 'a a',
  },
  game: {
    title: 'World 1',
    bpm: 150,
    players,
    level: 0.8,
    sections: {
      a: {
        chords: 'D G D A Bm G A D',
        hat: 'x.x.x.x.x.x.x.x.',
        softKick: 'x...x...x...x...',
        toyBass: 'r.o.r.o.r.o.r.o.',
        toy: "d' z a z ^f a d' z | b z g z d g b z | a z ^f z d ^f a z | e' z ^c' z a ^c' e' z | d' z b z ^f b d' z | b d' g' z d' b g z | a ^c' e' g' e' ^c' a2 | d' z d' z d'4",
      },
    },
    form: 'a a a',
  },
};
