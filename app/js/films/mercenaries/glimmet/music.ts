// A tune for each of the nine, and a few for what happens to them.
import type { Song } from '#lib/music/notation.ts';

/** The mechanic: one guitar, one thought. */
export const tinkrel: Song = {
  title: 'Ля минор',
  bpm: 88,
  form: 'A B A C',
  players: { nylon: { like: 'nylon', level: 0.42, room: 0.3 }, low: { like: 'nylon', level: 0.3 } },
  sections: {
    A: { chords: 'Am Dm', nylon: 'e2 c A e2 c A | f2 d A f2 e d', low: 'r-------f-------' },
    B: { chords: 'G C', nylon: 'd2 B G g2 f d | e2 c G e2 d c', low: 'r-------f-------' },
    C: { chords: 'E7 Am', nylon: 'B2 ^G E d2 c B | A6 z2', low: 'r-------f-------' },
  },
};
/** The same, once somebody has listened. */
export const tinkrelTogether: Song = {
  ...tinkrel,
  title: 'Ля минор для девятерых',
  players: { ...tinkrel.players, strings: { like: 'strings', level: 0.12 } },
  sections: Object.fromEntries(
    Object.entries(tinkrel.sections).map(([name, section]) => [
      name,
      { ...section, strings: 'x---------------', upright: 'r-------f-------', musicBox: '........t.......' },
    ]),
  ) as Song['sections'],
};

/** The brute: a waltz for a tuba that has eaten. */
export const hulmar: Song = {
  title: 'Второй вкусный',
  bpm: 132,
  bar: 12,
  form: 'A B',
  players: { low: { like: 'tuba', level: 0.5 }, solo: { like: 'tuba', level: 0.42, room: 0.3 } },
  sections: {
    A: {
      chords: 'F F Bb F',
      low: 'r...........',
      clarinet: 'z6 | z6 | z6 | z2 c2 A2',
      accordion: '....x...x...',
      solo: 'F3 G A2 | c4 A2 | _B3 A G2 | F6',
    },
    B: {
      chords: 'C7 C7 F F',
      low: 'r...........',
      accordion: '....x...x...',
      solo: 'E3 F G2 | c4 G2 | A3 G F2 | F4 z2',
      brush: '....o...o...',
    },
  },
};
/** The runner: it has begun before one was ready. */
export const zippet: Song = {
  title: 'Уже бегу',
  bpm: 176,
  form: 'A A B',
  sections: {
    A: {
      chords: 'G C D G',
      brass: 'd d g d b2 g2 | e e g e c2 e2 | ^f ^f a ^f d2 ^f2 | g4 z4',
      guitar: '..x...x...x...x.',
      bass: 'r...f...r...f...',
      kick: 'x.......x.......',
      snare: '....x.......x...',
      hat: 'x.x.x.x.x.x.x.x.',
    },
    B: {
      chords: 'Em C D D',
      brass: 'e g b g e2 b2 | c e g e c2 g2 | d ^f a ^f d2 a2 | d ^f a ^f d d d d',
      guitar: '..x...x...x...x.',
      bass: 'r...f...r...f...',
      kick: 'x.......x.......',
      snare: '....x.......x.xx',
      hat: 'x.x.x.x.x.x.x.x.',
    },
  },
};
/** The trooper: everybody in step, nobody in the right direction. */
export const korvash: Song = {
  title: 'Шагом марш на месте',
  bpm: 112,
  form: 'A A B',
  sections: {
    A: {
      chords: 'C C G7 C',
      flute: "g2 e g c'2 b a | g2 e2 c4 | f2 d f b2 a g | e2 g2 c4",
      tuba: 'r...f...r...f...',
      snare: 'x.x.xxx.x.x.xxxx',
      kick: 'x.......x.......',
    },
    B: {
      chords: 'F C D7 G7',
      brass: 'a2 f a c4 | g2 e g c4 | a2 ^f a d4 | b2 g2 g g g2',
      tuba: 'r...f...r...f...',
      snare: 'x.x.xxx.x.x.xxxx',
      crash: 'x...............................................................',
    },
  },
};
/** The marksman: somebody whistles, far away. */
export const farsel: Song = {
  title: 'С километра',
  bpm: 84,
  form: 'A B',
  sections: {
    A: {
      chords: 'Em C G D',
      whistle: 'e4 g2 b2 | a6 g2 | b4 d2 b2 | a8',
      nylon: 'r...x...f...x...',
      upright: 'r-------f-------',
    },
    B: {
      chords: 'Em C Am B7',
      whistle: 'e4 g2 b2 | c6 b2 | a4 e2 ^f2 | e8',
      nylon: 'r...x...f...x...',
      upright: 'r-------f-------',
    },
  },
};
/** The healer: a tango to which nobody is asked. */
export const salvik: Song = {
  title: 'Следующий',
  bpm: 118,
  form: 'A B',
  sections: {
    A: {
      chords: 'Dm Dm A7 A7',
      accordion: "a3 ^g a f2 d | a3 ^g a d'2 z | ^g3 ^f ^g e2 ^c | e3 f g4",
      strings: 'x...x...x.x.x...',
      upright: 'r...r...r.r.r...',
    },
    B: {
      chords: 'Gm Dm E7 A7',
      accordion: "_b3 a _b g2 d | a3 ^g a f2 d | e3 ^f ^g b2 d' | ^c'2 a2 e4",
      strings: 'x...x...x.x.x...',
      upright: 'r...r...r.r.r...',
    },
  },
};
/** The infiltrator: on the tips of somebody else’s toes. */
export const slinque: Song = {
  title: 'Меня здесь не было',
  bpm: 104,
  swing: 0.3,
  form: 'A A B',
  sections: {
    A: {
      chords: 'Cm Cm Fm G7',
      vibes: 'z2 g _e z2 c2 | z2 g _e f _e c2 | z2 c _a z2 f2 | b g f d B4',
      upright: 'r...t...f...t...',
      rim: '....x.......x...',
      ride: 'x...x.x.x...x.x.',
    },
    B: {
      chords: 'Ab G7 Cm Cm',
      vibes: "_e c _e _a c'2 _a2 | g f d B g4 | c _e g _e c'4 | z8",
      upright: 'r...t...f...t...',
      rim: '....x.......x...',
      ride: 'x...x.x.x...x.x.',
    },
  },
};
/** The flame suit: he has never seen anything burn that was not a party. */
export const torchel: Song = {
  title: 'Как тепло',
  bpm: 96,
  bar: 12,
  form: 'A B',
  sections: {
    A: {
      chords: 'C F G C',
      musicBox: "g2 e2 c2 | a2 f2 c2 | b2 g2 d2 | c'4 g2",
      harp: 'r...t...f...',
      bells: 'z6 | z6 | z6 | e2 g2 c2',
    },
    B: { chords: 'Am F D7 G', musicBox: "e2 a2 c'2 | f2 a2 c'2 | ^f2 a2 d'2 | b2 g2 d2", harp: 'r...t...f...' },
  },
};
/** The expert: a jig that is counted in. */
export const grennik: Song = {
  title: 'До десяти',
  bpm: 168,
  bar: 12,
  form: 'A A B',
  sections: {
    A: {
      chords: 'D D G A',
      accordion: 'd ^f a d ^f a | d ^f a b a ^f | g b d b g d | e a ^c a e ^c',
      tuba: 'r.....f.....',
      tom: 'x...o.x...o.',
    },
    B: {
      chords: 'G D A D',
      accordion: 'b g d b g d | a ^f d a ^f d | ^c e a ^c e a | d3 d3',
      tuba: 'r.....f.....',
      tom: 'x...o.x...o.',
    },
  },
};

// ── What happens to them ──

export const lift: Song = {
  title: 'Перерыв',
  bpm: 120,
  form: 'A B A',
  sections: {
    B: {
      chords: 'Em7 A7 Dm7 G7',
      vibes: 'b2 g d b4 | a2 g e ^c4 | c2 A F d4 | f2 d B g4',
      nylon: 'x..x..x...x.x...',
      upright: 'r.....f.r.....f.',
      shaker: 'x.o.x.o.x.o.x.o.',
    },
    A: {
      chords: 'FM7 Em7 Dm7 G7',
      organ: 'a3 c e4 | g3 B d4 | f3 A c4 | B2 d2 f2 a2',
      nylon: 'x..x..x...x.x...',
      upright: 'r.....f.r.....f.',
      shaker: 'x.o.x.o.x.o.x.o.',
    },
  },
};
/** Played on a floor, a handle and a bucket. */
export const mop: Song = {
  title: 'Соло на швабре',
  bpm: 96,
  swing16: 0.25,
  form: 'A B',
  sections: {
    A: {
      chords: 'Am Am',
      brush: 'x...o.x.x...o.xo',
      softKick: 'x.....x...x.....',
      rim: '....x.......x..x',
      upright: 'r..r..f.r..t.fa.',
    },
    B: {
      chords: 'Dm E7',
      brush: 'x.o.o.x.x.oxo.xo',
      softKick: 'x.....x...x..x..',
      rim: '....x..x....x.xx',
      cowbell: '..........x.....',
      upright: 'r..r..f.r..t.fa.',
    },
  },
};
/**
 * Both sections have four chords, and each melody line has four bars of eight units to match: d'6
 * b2 is 6 + 2. The step lines are sixteen long, so a melody unit is worth two steps, and a changed
 * note must keep its bar at eight. The flute has the tune in A and hands it to the brass in B,
 * where the crash also comes in; strings, harp, tuba and choir are written in both. The brass ends
 * on a full bar of rest, z8, while the others still have their part under the last C.
 */
export const neverWas: Song = {
  title: 'Чего не было',
  bpm: 76,
  form: 'A B',
  sections: {
    A: {
      chords: 'C G/B Am F',
      strings: 'x---------------',
      harp: '1.2.3.4.3.2.3.2.',
      flute: "g4 e'4 | d'6 b2 | c'4 a4 | g8",
      tuba: 'r-------f-------',
      choir: 'x---------------',
    },
    B: {
      chords: 'F G C C',
      strings: 'x---------------',
      harp: '1.2.3.4.3.2.3.2.',
      brass: "a4 c'4 | b4 d'4 | e'8 | z8",
      crash: 'x...............................................................',
      choir: 'x---------------',
      tuba: 'r-------f-------',
    },
  },
};
/**
 * Two parts are both like a guitar, so each needs a player of its own, and the names solo and
 * rhythm must match the keys in the sections. The rhythm is quieter, 0.13 against 0.24, and set
 * off to one side. The chords are fifths without a third, which leaves the solo free to colour
 * them. Each bar of the solo adds up to eight units. B grows busier: the open hat goes from four
 * strokes to eight, the kick gains one on step 13, and the snare adds steps 15 and 16 to lead back
 * round.
 */
export const rock: Song = {
  title: 'Они меня любят',
  bpm: 126,
  form: 'A B',
  players: {
    solo: { like: 'guitar', level: 0.24, room: 0.4, echo: 0.3 },
    rhythm: { like: 'guitar', level: 0.13, pan: -0.3 },
  },
  sections: {
    A: {
      chords: 'E5 G5 A5 E5',
      solo: "e g a b e'2 d' b | d' b a g b2 a g | a c' e' c' a2 g e | e' e' d' b a g e2",
      rhythm: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.r.r.r.r.r.r.',
      kick: 'X...x...X.x.....',
      snare: '....X.......X...',
      openHat: 'x...x...x...x...',
      crash: 'x...............................................................',
    },
    B: {
      chords: 'C5 D5 E5 E5',
      solo: "g' e' g' e' c'2 g2 | a' ^f' a' ^f' d'2 a2 | b'4 e'4 | e'8",
      rhythm: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.r.r.r.r.r.r.',
      kick: 'X...x...X.x.x...',
      snare: '....X.......X.XX',
      openHat: 'x.x.x.x.x.x.x.x.',
    },
  },
};
/**
 * The form plays the one section twice, so its end must join its beginning: it starts and closes
 * on F, and the accordion's last bar, f a c' a f2 z2, leaves two units of rest before the repeat.
 * The drums share out the sixteen steps without meeting: kick on 1 and 9, snare on 5 and 13,
 * cowbell on 3, 7, 11 and 15. The tuba moves with the kick. Every accordion bar adds up to eight
 * units, and the four bars go with the four chords, so a change in one needs the same count in the
 * other.
 */
export const steam: Song = {
  title: 'После вас',
  bpm: 184,
  form: 'A A',
  sections: {
    A: {
      chords: 'F C7 C7 F',
      accordion: "c f a f c' a f c | e g b g c' b g e | e g b g c' b g e | f a c' a f2 z2",
      tuba: 'r.......f.......',
      snare: '....x.......x...',
      cowbell: '..x...x...x...x.',
      kick: 'x.......x.......',
    },
  },
};
/** Four notes for somebody to repeat. */
export const fourNotes: Song = {
  title: 'Повторяй',
  bpm: 150,
  form: 'A',
  players: { nylon: { like: 'nylon', level: 0.6, room: 0.2 } },
  sections: { A: { chords: 'Am', nylon: 'A2 c2 e2 a2' } },
};
