import type { Song } from '#lib/music/notation.ts';

/** Afternoon on the radio: nobody listens, and nobody would do without it. */
export const afternoon: Song = {
  title: 'После обеда',
  bpm: 112,
  swing: 0.3,
  form: 'A A',
  sections: {
    A: {
      chords: 'F6 Dm7 Gm7 C7',
      vibes: 'c2 f a z2 g2 | f2 d z4 z | _b2 a g z d2 z | e2 g _b2 a z2',
      upright: 'r...t...f...a...',
      brush: 'x..xx..xx..xx..x',
      rhodes: '....x.......x...',
    },
  },
};

/** Seven people, one key to press. */
export const quarrel: Song = {
  title: 'Семь песен',
  bpm: 124,
  form: 'A B C D',
  sections: {
    A: {
      chords: 'Dm Dm A7 Dm',
      pizzicato: "d f a f z2 d2 | f a d' a z4 | e g ^c' g z2 e2 | d z a z d' z z2",
      tuba: 'r...f...r...f...',
      rim: '....x.......x..x',
      level: '0.8',
    },
    B: {
      chords: 'Gm Dm E7 A7',
      pizzicato: "g _b d' _b g z z2 | f a d' a f z z2 | ^g b e' b ^g z z2 | a z ^g z a z z2",
      clarinet: 'z8 | a2 ^g a z4 | z8 | e2 f e ^c2 z2',
      tuba: 'r...f...r...f...',
      rim: '....x.......x..x',
      level: '0.85',
    },
    // Somebody has lost a page.
    C: {
      chords: 'Dm Gm',
      pizzicato: 'd z4 f z2 | g z4 _b z2',
      tuba: 'r.......f.......',
      level: '0.6',
    },
    // All of them at once, and then nothing: whoever throws needs no drum.
    D: {
      chords: 'E7 A7',
      pizzicato: '[eb]2 [eb]2 [eb]2 [eb]2 | [ea] [ea] [ea] [ea] [ea] [ea] [ea] [ea]',
      brass: 'e2 z2 e2 z2 | a8',
      tuba: 'r...r...r...r...',
      snare: '....x.......x...x...x...x.x.xxxx',
      level: '0.7>1',
    },
  },
};

/** What the jukebox plays when it plays its own: nobody asked for it, and everybody had meant it. */
export const own: Song = {
  title: 'Своя',
  bpm: 128,
  form: 'A B C D',
  players: {
    solo: { like: 'guitar', level: 0.2, pan: 0.1, room: 0.4, echo: 0.25 },
    rhythm: { like: 'guitar', level: 0.075, pan: -0.35 },
  },
  sections: {
    A: {
      chords: 'D A/C#',
      organ: 'x---------------',
      piano: "z4 a2 d'2 | ^c'4 a4",
      bass: 'r---------------',
      hat: 'x...x...x...x...',
      tom: '........................x.x.xxxx',
      level: '0.7>1',
    },
    B: {
      chords: 'Bm G',
      kick: 'X.......X.x.....',
      snare: '....X.......X...',
      openHat: 'x...x...x...x...',
      bass: 'r.r.r.r.r.r.f.a.',
      rhythm: 'x-------x-------',
      organ: 'x---------------',
      solo: "d'3 ^c' b2 ^f2 | g2 b2 d'4",
      crash: 'x...............',
    },
    C: {
      chords: 'D A',
      kick: 'X.......X.x.....',
      snare: '....X.......X...',
      openHat: 'x...x...x...x...',
      bass: 'r.r.r.r.r.r.f.a.',
      rhythm: 'x-------x-------',
      strings: 'x---------------',
      solo: "^f'3 e' d'2 a2 | e'2 ^c'2 a2 e'2",
      crash: 'x...............',
    },
    D: {
      chords: 'G A',
      kick: 'X...X...X...X...',
      snare: '....X.......X.XX',
      openHat: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.r.r.r.r.r.r.',
      rhythm: 'x---x---x---x---',
      choir: 'x---------------',
      strings: 'x---------------',
      solo: "g'2 ^f' e' d'2 b2 | a' ^g' a' b' a' e' ^c' e'",
      crash: 'x...............',
    },
  },
};
