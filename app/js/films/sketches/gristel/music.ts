import type { Song } from '#lib/music/notation.ts';

const heroic = 'd4 f2 a2 | _b4 a4 | f4 c2 f2 | e8';
const chords = 'Dm Bb F C';

/** A whole orchestra comes along, for as long as it is paid. Each time somebody is missing. */
export const trailer: Song = {
  title: 'Зона зовёт',
  bpm: 122,
  form: 'A B C D',
  sections: {
    A: {
      chords,
      brass: heroic,
      strings: 'x-------x-------',
      choir: 'x---------------',
      tuba: 'r...r...r...r.r.',
      tom: 'X..x..x.X..x..xx',
      crash: 'x...............',
    },
    B: {
      chords,
      brass: heroic,
      strings: 'x-------x-------',
      tuba: 'r...r...r...r.r.',
      tom: 'X..x..x.X..x..xx',
    },
    C: { chords, clarinet: heroic, strings: 'x---------------', tuba: 'r.......r.......', tom: 'x...x...x...x...' },
    D: { chords, accordion: heroic, tuba: 'r.......f.......', triangle: '....x.......x...' },
  },
};

/** He would gladly have been faster. */
export const pursuit: Song = {
  title: 'Погоня',
  bpm: 168,
  form: 'A',
  sections: {
    A: {
      chords: 'Am Am F E7',
      synthBass: 'r.r.r.r.r.r.r.r.',
      chip: "a2 c' e' a2 e2 | a2 c' e' a'2 e'2 | f2 a c' f'2 c'2 | e2 ^g b e'4",
      kick: 'x...x...x...x...',
      snare: '....x.......x...',
      hat: 'x.x.x.x.x.x.x.x.',
    },
  },
};

/** For people who look at armour. */
export const fitting: Song = {
  title: 'Примерочная',
  bpm: 104,
  swing: 0.3,
  form: 'A',
  sections: {
    A: {
      chords: 'F Dm7 Gm7 C7',
      vibes: "c'2 a f g2 a2 | f6 z2 | _b2 g f g2 a2 | g6 z2",
      upright: 'r...f...r...a...',
      brush: 'x.x.x.x.x.x.x.x.',
      rhodes: '....x.......x...',
    },
  },
};

/** A waltz for something round. */
export const roundabout: Song = {
  title: 'Колесо',
  bpm: 138,
  bar: 12,
  form: 'A',
  sections: {
    A: {
      chords: 'F C7 F Bb',
      musicBox: "a2 c'2 f'2 | e'4 c'2 | a2 f2 c'2 | d'6",
      nylon: '....x...x...',
      tuba: 'r...........',
    },
  },
};

export const lurking: Song = {
  title: 'Вторая смена',
  bpm: 96,
  form: 'A',
  sections: {
    A: {
      chords: 'Dm Dm Eb Dm',
      tuba: 'r...r...t...r.a.',
      pizzicato: '..1...2...3...2.',
      tom: 'X.......x..x....',
      strings: 'x---------------',
    },
  },
};

/** Somebody leaves as he came, only the other way round. */
export const leaving: Song = {
  title: 'Задом',
  bpm: 112,
  form: 'A',
  sections: { A: { chords: 'F C', tuba: 'r...f...r...f...', clarinet: "c' a f a c'2 a2 | _b g e g c4" } },
};

/** What is left of the heroes. */
export const alone: Song = {
  title: 'Зона зовёт, но тише',
  bpm: 122,
  form: 'A',
  sections: { A: { chords, tuba: 'D4 F2 A2 | _B4 A4 | F4 C2 F2 | E8' } },
};

/** Everything once more. The last chord belongs to the full edition. */
export const finale: Song = {
  title: 'Рубль',
  bpm: 122,
  form: 'A',
  sections: {
    A: {
      chords: 'F Bb C F',
      brass: "f4 a2 c'2 | d'4 _b2 d'2 | e'2 d'2 c'2 _b2 | a8",
      accordion: "c'4 c'4 | _b4 _b4 | g4 g4 | f8",
      tuba: 'r...f...r...f...',
      snare: 'x..xx..xx..xx.xx',
      crash: 'x...............',
      strings: 'x-------x-------',
    },
  },
};
