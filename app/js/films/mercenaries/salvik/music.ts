// A bakery's waltz, and a chorus that rises like dough: each time it comes back there is more of it.
import type { Song } from '#lib/music/notation.ts';

/**
 * No bar length is given here, so each pattern string has 16 marks; the songs that set bar: 12
 * have 12. The melody is cut by | into as many bars as there are chords, four here. Keep both
 * counts equal when changing either.
 */
export const dusk: Song = {
  title: 'Поле после работы',
  bpm: 66,
  players: { whistle: { like: 'whistle', level: 0.3, room: 0.6 } },
  sections: {
    a: {
      chords: 'Dm Bb Gm A',
      strings: 'x---------------',
      whistle: 'A2 d4 c/B/ | _B2 f4 e2 | d2 _B2 G4 | A8',
      tom: 'x.......x.o.....',
    },
  },
  form: 'a',
};

/** Played in a room that smells of buns no longer. */
export const waltz = (who: 'musicBox' | 'clarinet' | 'accordion', level = 1): Song => ({
  title: 'Здесь была пекарня',
  bpm: 126,
  bar: 12,
  level,
  players: { tune: who, pluck: { like: 'pizzicato', level: 0.3 } },
  sections: {
    a: {
      chords: 'G D7 D7 G Em C D7 G',
      tune: 'B4 d2 | c4 A2 | ^F2 A2 c2 | B4 z2 | G2 B2 e2 | e4 c2 | A2 ^F2 A2 | G4 z2',
      upright: 'r...........',
      pluck: '....x...x...',
    },
    b: {
      chords: 'C G A7 D C G D7 G',
      tune: 'e4 g2 | d4 B2 | ^c2 e2 g2 | ^f4 d2 | e2 g2 e2 | d2 B2 G2 | A2 c2 ^F2 | G4 z2',
      upright: 'r...........',
      pluck: '....x...x...',
    },
  },
  form: 'a b a b',
});

/**
 * One chord for each of the eight bars of the tune below. It stands outside rising because all
 * three sizes play the same harmony.
 */
const chords = 'D A Bm G D A G D';
/**
 * Note lengths add up to 8 in each bar, as in D2 E2 ^F4. For sizes 2 and 3, rising also derives
 * its high part from this string: the replace puts a ' after each note letter, so ^F4 becomes
 * ^F'4, with the accidental still in front and the length still behind. The part for size 3 is
 * spread in last, so its kick and snare replace those of size 2, while deep, high and tuba stay.
 */
const tune = 'D2 E2 ^F4 | E2 ^F2 A4 | ^F2 A2 B4 | B2 A2 G4 | A2 B2 d4 | ^c2 d2 e4 | ^f4 e2 d2 | d8';
/** 1: somebody gets up. 2: somebody glows. 3: nobody else is standing. */
export const rising = (size: 1 | 2 | 3): Song => ({
  title: ['Поднимается', 'Поднялось', 'С корочкой'][size - 1]!,
  bpm: 103,
  level: [0.85, 1, 1.1][size - 1]!,
  players: {
    lead: size === 1 ? 'clarinet' : 'brass',
    high: { like: 'strings', level: 0.2 },
    deep: { like: 'choir', level: 0.34, room: 0.6 },
  },
  sections: {
    a: {
      chords,
      lead: tune,
      harp: '1.2.3.4.3.2.3.2.',
      choir: 'x---------------',
      ...(size > 1 && {
        deep: 'r-------f-------',
        high: tune.replace(/[A-Ga-g]/g, (note) => `${note}'`),
        tuba: 'r...r...f...r.f.',
        kick: 'x.......x.......',
        snare: 'o.o.x.o.o.o.x.xx',
      }),
      ...(size > 2 && {
        strings: 'x-------x-------',
        bells: 'r.......f.......',
        crash: 'x...............',
        kick: 'x...x...x...x...',
        snare: 'x.oox.oox.oox.xX',
        tom: '....x.....x...xx',
      }),
    },
  },
  form: 'a',
});

/**
 * No part here holds a melody: three bars of one chord, with bass, drums and a held string chord.
 */
export const gearUp: Song = {
  title: 'Перчатка, пальто, взбивалка',
  bpm: 112,
  sections: {
    a: {
      chords: 'Dm Dm Dm',
      upright: 'r.....r.r.......',
      tom: 'x.......x...x...',
      rim: '....x.......x...',
      strings: 'x---------------',
    },
  },
  form: 'a',
};
/**
 * The flute line needs double quotes, because the ' in d'4 is part of the notation.
 */
export const doves: Song = {
  title: 'Выход с голубями',
  bpm: 84,
  sections: {
    a: {
      chords: 'D Bm G',
      choir: 'x---------------',
      strings: 'x---------------',
      harp: '1.2.3.4.5.4.3.2.',
      flute: "a4 ^f4 | b4 d'4 | b8",
      bells: 'r...............',
    },
  },
  form: 'a',
};
/**
 * The form names section a twice, so its four bars are heard two times over. Rests (z2) count
 * towards the 8 of a bar, as in d2 z2 f2 z2.
 */
export const war: Song = {
  title: 'Народу много',
  bpm: 126,
  sections: {
    a: {
      chords: 'Dm Dm Bb A',
      tuba: 'r.r.f.r.r.r.f.r.',
      snare: 'x.oxx.ox.oxoxoxx',
      kick: 'x.......x.......',
      brass: 'd2 z2 f2 z2 | e d e f d4 | _B2 z2 d2 z2 | ^c2 e2 A4',
    },
  },
  form: 'a a',
};
/**
 * The chord roots climb by a semitone a bar, from D over Eb and E to F. The tom crowds towards the
 * end of its pattern: gaps of four steps, then two, then one.
 */
export const intoTheRed: Song = {
  title: 'Дальше никто не крутил',
  bpm: 140,
  level: 0.9,
  sections: {
    a: {
      chords: 'Dm Ebdim Edim Fdim',
      strings: 'x-x-x-x-x-x-x-x-',
      pizzicato: 'r.r.r.r.r.r.r.r.',
      tom: 'x...x...x.x.xxxx',
    },
  },
  form: 'a a',
};
/**
 * The harp runs through 1 to 7 on the first seven steps, and the bell is placed on the seventh,
 * together with the top of the run.
 */
export const holy: Song = {
  title: 'С отличием',
  bpm: 80,
  sections: { a: { chords: 'D', choir: 'x---------------', harp: '1234567.........', bells: '......r.........' } },
  form: 'a',
};
/**
 * Two bars for two chords: the brass climbs through the notes of C and lands on g, the root of the
 * second chord.
 */
export const twelvePersons: Song = {
  title: 'На двенадцать персон',
  bpm: 120,
  sections: {
    a: {
      chords: 'C G',
      brass: 'G2 c2 e2 g2 | g6 z2',
      choir: 'x---------------',
      strings: 'x---------------',
      crash: 'x...............',
      bells: 'r...r...r...r...',
    },
  },
  form: 'a',
};
/** For people who have time. */
export const lift: Song = {
  title: 'Пожалуйста, ожидайте',
  bpm: 118,
  players: { tune: { like: 'vibes', level: 0.34, room: 0.3 } },
  sections: {
    a: {
      chords: 'CM7 A7 Dm7 G7',
      tune: 'e3 d e2 g2 | g3 e ^c4 | d3 c d2 f2 | f2 e2 d2 B2',
      nylon: 'x..x..x...x.x...',
      upright: 'r.....f.r.....f.',
      shaker: 'x.o.x.o.x.o.x.o.',
      organ: 'x---------------',
    },
  },
  form: 'a a',
};
/**
 * With bar: 12 the patterns have 12 marks and the note lengths of a bar add up to 6, as in e2 g2
 * e2 or the closing G6.
 */
export const lastBun: Song = {
  title: 'Осталась одна',
  bpm: 96,
  bar: 12,
  players: { tune: 'musicBox' },
  sections: { a: { chords: 'C G D7 G', tune: 'e2 g2 e2 | d2 B2 G2 | A2 c2 ^F2 | G6', harp: '1...........' } },
  form: 'a',
};
