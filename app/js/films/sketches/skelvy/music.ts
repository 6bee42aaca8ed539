import type { Song } from '#lib/music/notation.ts';

/** One guitar, a window, and nobody who understands. */
export const drama: Song = {
  title: 'Девятый класс',
  bpm: 84,
  form: 'A A B A B',
  sections: {
    A: {
      chords: 'Am F C G',
      nylon: '1.3.2.3.4.3.2.3.',
      pad: 'x---------------',
      piano: 'z8 | z4 e2 c2 | e3 d z4 | z2 G2 B2 d2',
      upright: 'r---------f-----',
    },
    B: {
      chords: 'Dm Am F E',
      nylon: '1.3.2.3.4.3.2.3.',
      strings: 'x---------------',
      piano: 'f4 e2 d2 | c4 A4 | A2 c2 f2 a2 | ^g6 z2',
      upright: 'r---------f-----',
      softKick: 'x.......x.......',
      shaker: '..o...o...o...o.',
    },
  },
};

/** Post, at last. */
export const post: Song = {
  title: 'Письмо',
  bpm: 104,
  form: 'A A',
  sections: {
    A: {
      chords: 'F G C Am',
      harp: '1.2.3.4.5.4.3.2.',
      bells: "c2 f2 a4 | b2 d2 g4 | e2 g2 c'4 | a4 e4",
      strings: 'x---------------',
      upright: 'r-------f-------',
    },
  },
};

/** Evil enters, and would like to be announced. */
export const evil: Song = {
  title: 'Явление зла',
  bpm: 92,
  form: 'A B A',
  sections: {
    A: {
      chords: 'Dm Dm Bb A',
      organ: 'x---x---x-------',
      tuba: 'r---r---r-.r-.r.',
      choir: 'x---------------',
      tom: 'X...x...X..x.x..',
      crash: 'x...............',
    },
    B: {
      chords: 'Gm Dm A A7',
      organ: 'x.......x.......',
      tuba: 'r---....r---....',
      pizzicato: 'd2 _b G d2 _b G | a2 f d a2 f d | e2 ^c A e2 ^c A | g4 z4',
      rim: '....x.......x...',
    },
  },
};

/** A diary is a music box: one opens it, and it begins. */
export const secrets: Song = {
  title: 'Дорогой дневник',
  bpm: 96,
  bar: 12,
  form: 'A A B',
  sections: {
    A: {
      chords: 'C Em F G C Am F G',
      musicBox: "g2 e2 c2 | b2 g2 e2 | a2 f2 c2 | b2 g2 d2 | e'2 c'2 g2 | c'2 a2 e2 | a2 f2 d2 | g4 z2",
      pizzicato: 'r...t...f...',
    },
    B: {
      chords: 'Am Em F C Dm Am F G',
      musicBox: "a2 e2 c2 | g2 e2 B2 | f2 c2 A2 | e2 c2 G2 | d'2 a2 f2 | c'2 a2 e2 | a2 f2 c2 | g4 z2",
      strings: 'x-----------',
    },
  },
};

/** Two people and one book. */
export const quarrel: Song = {
  title: 'Отдай',
  bpm: 148,
  form: 'A A B A B',
  sections: {
    A: {
      chords: 'E5 E5 G5 A5',
      guitar: 'x.xx.x.xx.x.x.xx',
      bass: 'r.rr.r.rr.r.r.rr',
      kick: 'X..x..X...x.X...',
      snare: '....X.......X..o',
      hat: 'x.x.x.x.x.x.x.x.',
    },
    B: {
      chords: 'C5 D5 E5 E5',
      guitar: 'x---x---x---x---',
      lead: 'e2 g2 a2 b2 | a2 ^f2 d2 ^f2 | g2 e2 B2 e2 | e8',
      bass: 'r.r.r.r.r.r.r.r.',
      kick: 'X...X...X...X...',
      snare: '....X.......X.XX',
      crash: 'x...............',
    },
  },
};

/** Somebody says hello. */
export const hello: Song = {
  title: 'Привет',
  bpm: 72,
  form: 'A B B',
  sections: {
    A: {
      chords: 'Am Em F E',
      piano: 'e4 c4 | B4 G4 | A2 c2 f4 | e6 z2',
      pad: 'x---------------',
    },
    B: {
      chords: 'F G C C',
      piano: "a2 g2 f2 c2 | b2 a2 g2 d2 | c'4 g2 e2 | c8",
      nylon: '1...3...2...3...',
      strings: 'x---------------',
      upright: 'r---------------',
    },
  },
};

/** Everybody runs. */
export const late: Song = {
  title: 'Контрольная',
  bpm: 168,
  form: 'A A',
  sections: {
    A: {
      chords: 'C C G7 C',
      accordion: "g a g e c e g2 | e g e c G c e2 | f a f d B d f2 | e2 c2 c'2 z2",
      tuba: 'r...f...r...f...',
      softKick: 'x.......x.......',
      brush: '....x.......x.x.',
    },
  },
};
