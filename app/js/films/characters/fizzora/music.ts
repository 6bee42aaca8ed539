import type { Song } from '#lib/music/notation.ts';
import { BPM } from './lines.ts';

/** A neighbour with a flute and a drum. Whenever she looks at the time, the same tune has twice as many notes. */
export const theme: Song = {
  title: 'Сосед сверху',
  bpm: BPM,
  // Bars are counted from the first card on; the picture is cut to them.
  form: 'cards cards2 pickup dance dance2 title late chase chase2 late2 chase chase3 tall',
  sections: {
    cards: {
      chords: 'Am Am F',
      flute: 'e4 a4 | c4 B4 | A6 z2',
      tom: 'x.......x.......',
      level: '0.6',
    },
    cards2: {
      chords: 'G Am E7',
      flute: 'd4 g4 | e4 c4 | B6 z2',
      tom: 'x.......x...x...',
      shaker: 'o.o.o.o.o.o.o.o.',
      level: '0.6>0.8',
    },
    pickup: {
      chords: 'E7',
      flute: 'e ^f ^g a b2 e2',
      snare: 'x.x.x.xxx.xxxxxx',
      level: '0.6>1',
    },
    dance: {
      chords: 'Am G F E7',
      flute: "a2 e a c'2 b a | b2 d b d'2 b g | a2 f a c'2 a f | ^g2 e ^g b2 e2",
      pizzicato: 'r...x...f...x...',
      upright: 'r...f...r...f...',
      tom: 'X...x..xX...x...',
      shaker: 'x.o.x.o.x.o.x.o.',
    },
    dance2: {
      chords: 'Am E7',
      flute: "a2 c'2 e'2 c'2 | b a ^g b e4",
      pizzicato: 'r...x...f...x...',
      upright: 'r...f...r...f...',
      tom: 'X...x..xX.x.xxxx',
      shaker: 'x.o.x.o.x.o.x.o.',
    },
    title: {
      chords: 'A',
      flute: "a/^c'/e'/^c'/ e'6",
      brass: 'X-------X-X-X---',
      upright: 'r-------r-r-r---',
      crash: 'x...............',
      tom: 'X.......X.X.X...',
    },
    late: {
      chords: 'Am F E7',
      flute:
        "e2 e2 f2 z2 | a/c'/a/c'/ b/d'/b/d'/ a/c'/a/c'/ b/d'/b/d'/ | a/c'/a/c'/ b/d'/b/d'/ c'/e'/c'/e'/ d'/f'/e'/^g/",
      pizzicato: 'x...x...x...x...',
      triangle: '................x...x...x...x...x.x.x.x.x.x.x.x.',
      tom: '................x.x.x.x.x.x.x.x.xxxxxxxxxxxxxxxx',
    },
    chase: {
      chords: 'Am G F E7',
      flute: "a a e a c' c' b a | b b d b d' d' b g | a a f a c' a g f | e ^g b e' d' b ^g e",
      strings: 'x-------x-------',
      pizzicato: 'r.x.r.x.f.x.r.x.',
      upright: 'r...r...f...f...',
      kick: 'X.......X.......',
      snare: '....x.......x..o',
      tom: '..x...x...x...xx',
      hat: 'x.x.x.x.x.x.x.x.',
    },
    // The look at a quarter to six.
    chase2: {
      chords: 'Dm',
      flute: "a f d f a d' f' d'",
      strings: 'x-------x-------',
      upright: 'r...r...f...f...',
      snare: '....x.......xxxx',
      tom: '..x...x...x...xx',
    },
    late2: {
      chords: 'E7',
      flute: "e'/d'/b/^g/ e'/d'/b/^g/ e'/d'/b/^g/ e'/d'/b/^g/",
      pizzicato: 'x.x.x.x.x.x.x.x.',
      triangle: 'x.x.x.x.x.x.x.x.',
      tom: 'xxxxxxxxxxxxxxxx',
    },
    chase3: {
      chords: 'Am',
      flute: "c'2 b a e4",
      strings: 'x-------x-------',
      upright: 'r...r...f...f...',
      tom: 'X...x...X.......',
      level: '0.9>0.4',
    },
    tall: {
      chords: 'Dm6 Dm6 E7',
      strings: 'x---------------',
      clarinet: 'D8 | F4 E4 | E8',
      musicBox: 'a2 f2 d2 f2 | a2 f2 d2 f2 | ^g2 e2 d2 B2',
      level: '0.7',
    },
  },
};

/** Where one whispers. */
export const hall: Song = {
  title: 'Читальный зал',
  bpm: BPM / 2,
  form: 'A',
  level: 0.7,
  sections: {
    A: {
      chords: 'Am F Dm E7',
      musicBox: 'e2 a2 c2 a2 | f2 a2 c2 a2 | f2 a2 d2 a2 | e2 ^g2 b2 ^g2',
      pad: 'x---------------',
    },
  },
};

/** She may keep it for seven minutes. */
export const relief: Song = {
  title: 'Продлили',
  bpm: BPM,
  form: 'A',
  sections: {
    A: {
      chords: 'C G A7',
      flute: "c'/d'/e' g' e' c' e' g'2 | d' b g b d'2 b2 | ^c' e' a e' ^c'2 z2",
      pizzicato: 'r...x...f...x...',
      upright: 'r...f...r...f...',
      tom: 'X...x..xX...x...',
      shaker: 'x.o.x.o.x.o.x.o.',
    },
  },
};

/** The same tune, on its toes. */
export const tiptoe: Song = {
  title: 'Тише',
  bpm: BPM,
  form: 'A',
  level: 0.4,
  sections: {
    A: {
      chords: 'Am E7',
      pizzicato: '1...3...2...3...',
      triangle: '............o...',
    },
  },
};

/** Four times of the day in a quarter of a minute. */
export const battle: Song = {
  title: 'Всё ещё сегодня',
  bpm: BPM,
  form: 'late fight fight2 fight late3',
  sections: {
    late: {
      chords: 'Am',
      flute: "a/c'/a/c'/ b/d'/b/d'/ c'/e'/c'/e'/ d'/f'/d'/f'/",
      tom: 'xxxxxxxxxxxxxxxx',
      triangle: 'x.x.x.x.x.x.x.x.',
      pizzicato: 'x.x.x.x.x.x.x.x.',
    },
    fight: {
      chords: 'Am G F E7',
      flute: "a a e a c' c' b a | b b d b d' d' b g | a a f a c' a g f | e ^g b e' d' b ^g e",
      brass: 'x-----x-----x---',
      strings: 'x-------x-------',
      upright: 'r.r.r.r.f.f.r.r.',
      kick: 'X...X...X...X...',
      snare: '....X.......X..x',
      tom: '..x...x...x..xxx',
      hat: 'x.x.x.x.x.x.x.x.',
    },
    fight2: {
      chords: 'F G',
      flute: "c'2 a f a c' f'2 | d'2 b g b d' g'2",
      brass: 'x-----x-----x---',
      strings: 'x-------x-------',
      upright: 'r.r.r.r.f.f.r.r.',
      kick: 'X...X...X...X...',
      snare: '....X.......X.xx',
      tom: '..x...x...x..xxx',
      hat: 'x.x.x.x.x.x.x.x.',
    },
    late3: {
      chords: 'E7',
      flute: "e'/d'/b/^g/ e'/d'/b/^g/ f'/e'/d'/b/ f'/e'/d'/b/",
      tom: 'xxxxxxxxxxxxxxxx',
      crash: '..............x.',
      pizzicato: 'x.x.x.x.x.x.x.x.',
    },
  },
};

/** The tune as one would read it to somebody. */
export const tale: Song = {
  title: 'Чем кончилось',
  bpm: BPM,
  form: 'A end',
  sections: {
    A: {
      chords: 'F C',
      musicBox: "a2 c'2 a2 f2 | g2 e2 c2 e2",
      flute: 'c8 | e8',
      strings: 'x---------------',
      level: '0.8',
    },
    end: {
      chords: 'E7 Am Am',
      strings: 'x-------........',
      pizzicato: '................x...............',
      tom: '................X...............',
      level: '0.9',
    },
  },
};
