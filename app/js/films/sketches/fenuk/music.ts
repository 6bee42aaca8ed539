import type { Song } from '#lib/music/notation.ts';

/** A show that believes in itself: brass, and a bass that walks on the spot. */
export const theme: Song = {
  title: 'Не переключай',
  bpm: 138,
  form: 'A A B A',
  sections: {
    A: {
      chords: 'C A7 Dm G7',
      kick: 'X...X...X...X...',
      snare: '....X.......X..x',
      hat: 'x.x.x.x.x.x.x.x.',
      bass: 'r...f...r...a...',
      brass: 'g2 z e g2 z2 | ^c2 z A e2 z2 | f2 d A f2 e d | b g f d B4',
      organ: '..x...x...x...x.',
    },
    B: {
      chords: 'F F#dim C/G A7 D7 G7 C C',
      kick: 'X...X...X...X...',
      clap: '....X.......X...',
      hat: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.f.f.r.r.a.a.',
      brass:
        "a2 c' a f2 z2 | a2 c' a ^f2 z2 | g2 e c g2 e2 | a4 ^c4 | ^f2 a2 d2 a2 | g2 b2 d2 b2 | c'2 z g e2 c2 | c'4 z4",
    },
  },
};

/** An office at which time passes by. */
export const office: Song = {
  title: 'Рабочий день',
  bpm: 92,
  level: 0.7,
  form: 'A A B A',
  sections: {
    A: {
      chords: 'F Dm Gm C7',
      upright: 'r-------f-------',
      pizzicato: 'c2 z A c2 z2 | d2 z A F2 z2 | d2 z B G2 z2 | e2 c G E4',
      rim: '....x.......x...',
    },
    B: {
      chords: 'Bb F G7 C7',
      upright: 'r---f---r---f---',
      pizzicato: 'f2 d B f2 z2 | c2 A F c2 z2 | d2 B G f2 z2 | e2 g2 c4',
      rim: '....x.......x.x.',
    },
  },
};

/** Evening in a place where everybody listens. */
export const lounge: Song = {
  title: 'Столик у окна',
  bpm: 104,
  swing: 0.3,
  level: 0.6,
  form: 'A B',
  sections: {
    A: {
      chords: 'Cm9 F9 BbM7 EbM7',
      rhodes: 'x---..x-....x---',
      upright: 'r---t---f---s---',
      shaker: '..x...x...x...x.',
      rim: '......x.......x.',
    },
    B: {
      chords: 'Am7b5 D7 Gm7 G7',
      rhodes: 'x---..x-....x---',
      upright: 'r---t---f---a---',
      shaker: '..x...x...x...x.',
      bells: 'z4 c2 e2 | z4 ^f2 a2 | z4 _b2 g2 | f4 d4',
    },
  },
};

/** A long road, and nothing that holds one back. */
export const road: Song = {
  title: 'До Китая неделя',
  bpm: 152,
  level: 0.7,
  form: 'A',
  sections: {
    A: {
      chords: 'D D A A G D A D',
      nylon: 'x.xxx.xxx.xxx.xx',
      upright: 'r...f...r...f...',
      accordion: '^f2 a2 d2 a2 | ^f4 d4 | e2 a2 ^c2 a2 | e4 ^c4 | g2 b2 d2 b2 | ^f2 a2 d2 a2 | e2 ^c2 A2 ^c2 | d4 z4',
      snare: '....x.......x...',
    },
  },
};

/** A village, a morning, and a year that one had already had. */
export const village: Song = {
  title: 'Четвёртое июля',
  bpm: 84,
  level: 0.7,
  form: 'A A',
  sections: {
    A: {
      chords: 'G Em C D7',
      accordion: 'x---------------',
      nylon: '1.3.2.3.4.3.2.3.',
      flute: 'd4 B2 G2 | e4 B4 | g2 e2 c2 e2 | ^f4 d4',
    },
  },
};

/** Flying in circles. */
export const flight: Song = {
  title: 'Видимость отличная',
  bpm: 168,
  bar: 12,
  level: 0.7,
  form: 'A A',
  sections: {
    A: {
      chords: 'Bb Eb F7 Bb Gm Cm F7 Bb',
      tuba: 'r...........',
      organ: '....x...x...',
      flute: 'd2 f2 _b2 | g2 _e2 _B2 | c2 f2 a2 | _b4 z2 | g2 _b2 d2 | c2 _e2 g2 | f2 _e2 c2 | _B4 z2',
      snare: '....o...o...',
    },
  },
};

/** Somebody runs without getting anywhere. */
export const alarmed: Song = {
  title: 'Бегу доложить',
  bpm: 176,
  level: 0.8,
  form: 'A A',
  sections: {
    A: {
      chords: 'Am Am E E',
      kick: 'X...X...X...X...',
      snare: '..x...x...x...x.',
      bass: 'r.r.r.r.r.r.r.r.',
      vibes: 'a g ^f g a g ^f g | a c e c a e c A | ^g b e b ^g b e b | ^g e B ^G E4',
    },
  },
};
