import type { Song } from '#lib/music/notation.ts';

/** Home-made: one keyboard, and its owner's favourite button. */
export const selfMade: Song = {
  title: 'Нас уже сорок семь',
  bpm: 112,
  form: 'A B',
  level: 0.7,
  sections: {
    A: {
      chords: 'C Am F G',
      organ: 'x..x..x.x..x..x.',
      bass: 'r...r.f.r...r.a.',
      kick: 'X.......X.......',
      clap: '....x.......x...',
      hat: 'x.x.x.x.x.x.x.x.',
      vibes: 'e2 g2 e2 c2 | e2 a2 e2 c2 | f2 a2 f2 c2 | g2 b2 d2 z2',
    },
    B: {
      chords: 'F G Em Am Dm G C C',
      organ: 'x..x..x.x..x..x.',
      bass: 'r...r.f.r...r.a.',
      kick: 'X.......X.......',
      clap: '....x.......x...',
      hat: 'x.x.x.x.x.x.x.x.',
      vibes: "a2 c'2 a2 f2 | b2 d'2 b2 g2 | g2 b2 g2 e2 | a4 e4 | f2 a2 d2 f2 | g2 b2 d2 f2 | e2 g2 c2 e2 | c4 z4",
    },
  },
};

/** What he hears when he looks at his pictures. */
export const glory: Song = {
  title: 'Всё честно',
  bpm: 88,
  form: 'A',
  sections: {
    A: {
      chords: 'C F/C G C Am F G C',
      brass: "g3 g c'4 | a3 a c'4 | b3 g d'4 | e'6 z2 | c'3 c' e'4 | c'3 a f4 | g2 a2 b2 d'2 | c'6 z2",
      strings: 'x---------------',
      tuba: 'r.......r.......',
      snare: 'x..xx.x.x..xx.xx',
      crash: 'x...............',
    },
  },
};

/** Geese, and what they think. */
export const chase: Song = {
  title: 'Поклонники',
  bpm: 172,
  form: 'A A',
  level: 0.8,
  sections: {
    A: {
      chords: 'Dm Dm A7 A7',
      accordion: 'x...x...x...x...',
      tuba: 'r...f...r...f...',
      snare: '..x...x...x...x.',
      clarinet: 'a f d f a f d f | a _b a g f e d2 | e g ^c g e g ^c g | a g f e d4',
    },
  },
};

/** A machine that plays as long as there is a coin in it. */
export const coin: Song = {
  title: 'Один жетон',
  bpm: 132,
  form: 'A A',
  level: 0.7,
  sections: {
    A: {
      chords: 'F C G7 C',
      musicBox: "a2 f2 c2 f2 | g2 e2 c2 e2 | f2 d2 b2 d2 | c'4 g4",
      tuba: 'r...f...r...f...',
    },
  },
};

/** Waiting rooms sound like this, also pink ones. */
export const patience: Song = {
  title: 'Игрок 2',
  bpm: 92,
  form: 'A',
  level: 0.7,
  sections: {
    A: {
      chords: 'FM7 Em7 Dm7 CM7',
      musicBox: "e2 c'2 a2 e2 | d2 b2 g2 d2 | c2 a2 f2 c2 | b4 g4",
      pad: 'x---------------',
    },
  },
};

/** Four levels. */
export const levels: Song = {
  title: 'Колени',
  bpm: 158,
  form: 'A B A',
  level: 0.9,
  sections: {
    A: {
      chords: 'C G Am F',
      chip: "c' g e g c' g e g | b g d g b g d g | a e c e a e c e | a f c f a f g b",
      synthBass: 'r.o.r.o.r.o.r.o.',
      kick: 'X...X...X...X...',
      snare: '....X.......X...',
      hat: 'x.x.x.x.x.x.x.x.',
    },
    B: {
      chords: 'F G Em Am',
      chip: "a c' f c' a c' f c' | b d' g d' b d' g d' | g b e b g b e b | a c' e c' a2 z2",
      synthBass: 'r.o.r.o.r.o.r.o.',
      kick: 'X...X...X...X...',
      snare: '....X.......X.XX',
      hat: 'x.x.x.x.x.x.x.x.',
    },
  },
};
