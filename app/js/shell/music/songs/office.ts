/*
 * Holds ten short songs as data and exports them in one object. Each is built from a few sections,
 * usually of eight bars, which `form` repeats in an order such as `a a b a`. A section spreads a
 * groove or writes out its own drums, then sets chords, bass, accompaniment and a tune beside
 * them, and these must agree in length. Where a part follows a spread groove, it replaces a part
 * of the same name in it. Only `chairs` brings a player of its own.
 */
import type { Song } from '../../../lib/music/notation.ts';
import { grooves } from './grooves.ts';

/**
 * A7, D7 and G7 at the end of `a` lead by fifths back to C, where `a` starts again. The tune marks
 * the notes these chords borrow, `^c'` over A7 and `^f'` over D7. `ding` is a two-bar pattern with
 * its one hit near the end of the second bar.
 */
const stapler: Song = {
  title: 'Степлер с наклейкой',
  bpm: 144,
  sections: {
    a: {
      chords: 'C C G7 C C A7 D7 G7',
      key: 'x.xxx.xxx.xxx.x.',
      ding: '..............................x.',
      tuba: 'r.......f.......',
      piano: '....x.......x...',
      clarinet:
        "g/e/ g c'2 g/e/ g e2 | g a g e c4 | f/d/ f b2 f/d/ f d2 | g f e d c2 z2 | g/e/ g c'2 e'/c'/ e' c'2 | ^c'2 e'2 a' g' e'2 | d'/c'/ d' ^f'2 a' ^f' d'2 | b2 d'2 g'2 g2",
    },
    b: {
      chords: 'F C G7 C F C D7 G7',
      ...grooves.polka,
      key: 'x.xxx.xxx.xxx.x.',
      tuba: 'r.......f.......',
      piano: '....x.......x...',
      accordion:
        "a2 c'2 f' e' d' c' | g2 e2 c'4 | b a g f d2 b2 | c' b a g e4 | a2 c'2 f' e' d' c' | e'2 c'2 g4 | ^f a d' a c' a ^f2 | g2 z2 g2 z2",
    },
  },
  form: 'a a b a',
};

/**
 * `ding` is padded to 8 * 16 = 128 steps, so it sounds once at the start of each `a` and not in
 * `b`. In `b` the flute's first phrase returns with `_a` for `a`, because FM7 turns into Fm6.
 */
const lift: Song = {
  title: 'Лифт до обеда',
  bpm: 108,
  sections: {
    a: {
      chords: 'CM7 Am7 Dm7 G9 CM7 Am7 Dm7 G7',
      ...grooves.bossa,
      ding: 'x'.padEnd(128, '.'),
      nylon: 'x..x..x...x..x..',
      upright: 'r.....f.f.....r.',
      vibes: "e3 g b2 a2 | g6 e2 | f3 a c'2 b2 | a6 z2 | e'3 d' b2 g2 | c'3 b a2 e2 | d2 f2 a3 c' | b4 g4",
    },
    b: {
      chords: 'FM7 Fm6 Em7 A7 Dm7 G7 CM7 G7',
      ...grooves.bossa,
      nylon: 'x..x..x...x..x..',
      upright: 'r.....f.f.....a.',
      strings: 'x---------------',
      flute:
        "a3 g a2 c'2 | _a3 g _a2 d'2 | g3 ^f g2 b2 | ^c'6 z2 | d'3 c' a2 f2 | b3 a g2 f2 | e6 z2 | z2 g a b c' d'2",
    },
  },
  form: 'a a b a',
};

/**
 * The field `twang` in the sections works through the player of the same name above, so both must
 * be renamed together. The last two bars of `b` run down and then up the notes of B7, which pulls
 * back to the Em that opens `a`.
 */
const chairs: Song = {
  title: 'Кресла до лифта',
  bpm: 160,
  players: {
    twang: {
      like: 'guitar',
      unison: 0,
      wave: 'pulse',
      attack: 0.002,
      decay: 0.7,
      sustain: 0.25,
      echo: 0.4,
      room: 0.35,
      level: 0.2,
    },
  },
  sections: {
    a: {
      chords: 'Em Em Am Em Am Em B7 Em',
      kick: 'X.....x.x.......',
      snare: '....X.xx....X...',
      ride: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.o.r.f.f.r.f.',
      organ: '..x...x...x...x.',
      twang:
        "e/e/ e/e/ g ^f e2 B2 | e/e/ e/e/ g a b4 | a/a/ a/a/ c' b a2 e2 | g ^f e ^d e4 | a/a/ a/a/ c' b a2 c'2 | b/b/ b/b/ g e b4 | b a ^f ^d B2 ^d2 | e4 z4",
    },
    b: {
      chords: 'C D Em Em C D B7 B7',
      kick: 'X.....x.x.......',
      tom: '..x...x.....x.x.',
      highTom: '....x.....x.....',
      bass: 'r.r.o.r.f.f.r.f.',
      organ: 'x---------------',
      twang:
        "g3 e c4 | a3 ^f d4 | b3 g e4 | e'6 z2 | g3 e c'4 | a3 ^f d'4 | b/a/ ^f/^d/ b/a/ ^f/^d/ b4 | b ^d' ^f' a' b'2 z2",
    },
  },
  form: 'a a b a a b',
};

/**
 * The clarinet rests for two units, four steps, at the start of its first five bars. That leaves
 * the downbeat to tuba and rim, and it enters together with the first `pizzicato` stroke. Dashes
 * hold a note and dots are silence: the tuba sounds for six steps and leaves two open.
 */
const meeting: Song = {
  title: 'Совещание о совещании',
  bpm: 78,
  sections: {
    a: {
      chords: 'Cm Cm Fm G7 Cm Ab G7 Cm',
      rim: 'x.......x.......',
      tuba: 'r-----..f-----..',
      pizzicato: '....x.......x...',
      clarinet: "z2 g _a g4 | z2 _e d c4 | z2 _a g f4 | z2 B d f4 | z2 g _a g2 c'2 | _e'3 d' c'4 | b2 g2 f2 d2 | c6 z2",
    },
    /** Somebody has fallen asleep. */
    b: {
      chords: 'Ab Eb Bb7 Eb Ab Cm G7 G7',
      rim: 'x.......x.......',
      musicBox: "c2 _e2 _a4 | g2 _e2 _B4 | f2 _a2 d'4 | _e'6 z2 | c2 _e2 _a4 | g2 _e2 c4 | d2 f2 b4 | g6 z2",
      strings: 'x---------------',
    },
  },
  form: 'a b a',
};

/**
 * Sharps such as `^d` in `e3 ^d e2` are brief dips of a semitone and not notes of the chord. Bar
 * seven of `a` has two chords, so `e2 c' b` lies over Am and `^g2 e2` over E7.
 */
const cactus: Song = {
  title: 'Кактус отдела кадров',
  bpm: 118,
  sections: {
    a: {
      chords: 'Am E7 E7 Am A7 Dm Am,E7 Am',
      snare: '..............oo',
      upright: 'r...r...r...r.a.',
      piano: 'x...x...x...x...',
      accordion:
        "e3 ^d e2 c2 | B3 ^A B2 ^G2 | d3 ^c d2 B2 | c4 A4 | a3 ^g a2 g2 | f3 e f2 d2 | e2 c' b ^g2 e2 | a2 z2 A2 z2",
    },
    b: {
      chords: 'F C E7 Am F C B7 E7',
      snare: '..............oo',
      upright: 'r...r...r...r.a.',
      piano: 'x...x...x...x...',
      strings: 'x---------------',
      guitar:
        "c'3 b a2 f2 | g3 ^f g2 e2 | b3 a ^g2 e2 | a4 e4 | f'3 e' c'2 a2 | e'3 ^d' e'2 c'2 | ^d'3 b a2 ^f2 | ^g2 b2 e'4",
    },
  },
  form: 'a a b a',
};

/**
 * The brass carries the tune in `a` and steps back in `b` to two long notes a bar, which leaves
 * room for the flute. The flute's `f'/e'/ f'/g'/` puts one note on each of four steps.
 */
const order: Song = {
  title: 'Приказ № 14-Б',
  bpm: 112,
  sections: {
    a: {
      chords: 'C G7 C F C Am Dm,G7 C',
      ...grooves.march,
      tuba: 'r.......f.......',
      piano: '....x.......x...',
      brass: "c2 e2 g3 e | f2 d2 B4 | e2 g2 c'3 b | a4 f4 | g2 e' d' c'2 b2 | a2 c' b a2 g2 | f2 e2 d2 g2 | c4 c2 z2",
    },
    b: {
      chords: 'F C G7 C F C D7 G7',
      ...grooves.march,
      tuba: 'r.......f.......',
      flute:
        "f'/e'/ f'/g'/ a'2 f'2 c'2 | e'/d'/ e'/f'/ g'2 e'2 c'2 | d'/c'/ d'/e'/ f'2 d'2 b2 | c'2 e'2 g'4 | f'/e'/ f'/g'/ a'2 f'2 c'2 | e'/d'/ e'/f'/ g'2 e'2 c'2 | d'2 ^f'2 a'3 c' | b2 d'2 g'2 z2",
      brass: 'c4 A4 | c4 G4 | B4 G4 | c4 e4 | c4 A4 | c4 G4 | ^F4 A4 | G4 B4',
    },
  },
  form: 'a a b a',
};

/**
 * Both sections write out the same drums, organ and bass, and only the lead passes from brass to
 * clarinet. A change to the accompaniment has to be made twice or it will jump between sections.
 * In `c'2 a c' z f'2 z` the `f'` starts after five units, on step eleven, together with organ and
 * hat.
 */
const cardboard: Song = {
  title: 'Картонный начальник',
  bpm: 150,
  sections: {
    a: {
      chords: 'F Dm Gm C7 F Dm Gm,C7 F',
      kick: 'x.......x.......',
      snare: '....x.......x..o',
      hat: '..x...x...x...x.',
      organ: '..x...x...x...x.',
      bass: 'r...t...f...t...',
      brass:
        "c'2 a c' z f'2 z | d'2 a d' z f'2 z | _b2 g _b z d'2 z | c'2 g _b z e'2 z | f' e' f' g' a'2 f'2 | d' c' d' e' f'2 a2 | g2 _b2 c'2 e'2 | f'4 z4",
    },
    b: {
      chords: 'Bb F C7 F Bb F G7 C7',
      kick: 'x.......x.......',
      snare: '....x.......x..o',
      hat: '..x...x...x...x.',
      organ: '..x...x...x...x.',
      bass: 'r...t...f...t...',
      clarinet:
        "d' _b d' f' z d'2 z | c' a c' f' z c'2 z | _b g _b e' z _b2 z | a c' f' c' a4 | d' _b d' f' z g'2 z | f' c' a c' z f'2 z | d' b g b d' f'3 | e'2 g'2 z4",
    },
  },
  form: 'a a b a',
};

/**
 * The opening and `a` have the same four chords and the same `acid` line, so the bass runs on
 * unbroken when the jungle drums come in. `a` is four bars long and is played twice to balance the
 * eight of `b`.
 */
const urgent: Song = {
  title: '17:59, срочно',
  bpm: 172,
  sections: {
    i: { chords: 'Gm Gm Eb F', kick: 'X...x...x...x...', acid: 'r.rro.r.rsr.o.f.', rim: 'x...x...x...x...' },
    a: {
      chords: 'Gm Gm Eb F',
      ...grooves.jungle,
      acid: 'r.rro.r.rsr.o.f.',
      chip: 'g/g/ g d g _b2 a2 | g f d f d4 | _e/_e/ _e _B _e g2 f2 | f _e d c d4',
      pad: 'x---------------',
    },
    b: {
      chords: 'Eb F Gm Dm Eb F D7 D7',
      ...grooves.jungle,
      synthBass: 'r..r..r...r.r...',
      stab: '..x..x..x..x..x.',
      hoover: "g4 _b4 | a4 c'4 | _b4 d'4 | a6 z2 | g4 _b4 | c'4 f'4 | ^f'4 d'4 | a'2 ^f'2 d'2 z2",
      ding: '............x.x.',
    },
  },
  form: 'i a a b a a b',
};

/**
 * `bar: 12` makes this a waltz: patterns here are 12 characters to the bar, and tune bars add up
 * to 6 units, as in `B2 d2 g2`. A 16-step pattern would drift against the bar. `harp` and
 * `pizzicato` stand before the spread, so a part of the same name in the groove would win over
 * them.
 */
const pigeon: Song = {
  title: 'Голубь в форточке',
  bpm: 152,
  bar: 12,
  sections: {
    a: {
      chords: 'G Em C D G Em Am,D G',
      harp: 'r...x...x...',
      ...grooves.waltz,
      musicBox: 'B2 d2 g2 | e4 B2 | c2 e2 g2 | ^f4 d2 | B2 d2 g2 | g2 e2 B2 | c2 B2 A2 | G6',
    },
    b: {
      chords: 'C D Bm Em Am D G G',
      pizzicato: 'r...x...x...',
      ...grooves.waltz,
      strings: 'x-----------',
      flute: "e'4 c'2 | ^f'4 d'2 | d'2 ^c' d' ^f'2 | e'4 b2 | c'2 e'2 a'2 | a'2 ^f'2 d'2 | g'4 d'2 | b6",
    },
  },
  form: 'a a b b a',
};

/**
 * A twelve-bar blues, so each tune has twelve bars and the closing E7 leads round to A7. The
 * clarinet's `c'3 ^c'` slides from the minor to the major third of A7, and the plain `c'` is
 * intended. This is the only song here that sets `swing`.
 */
const cable: Song = {
  title: 'Провод смотали без нас',
  bpm: 98,
  swing: 0.32,
  sections: {
    a: {
      chords: 'A7 A7 A7 A7 D7 D7 A7 A7 E7 D7 A7 E7',
      kick: 'x.....o.x.......',
      snare: '....x.......x...',
      ride: 'x...x.o.x...x.o.',
      upright: 'r...t...f...s...',
      organ: '..x...x...x...x.',
      guitar:
        "z e/g/ a c' a2 g2 | e2 d/e/ g e4 | z e/g/ a c' a2 g2 | a6 z2 | z e/g/ a c' d'2 c'2 | a2 g/a/ c' a4 | z e/g/ a c' a2 g2 | e2 d/e/ g e4 | b2 b/d'/ e' d' b2 z | a2 a/c'/ d' c' a2 z | z e/g/ a c' a4 | ^g2 b2 e'2 z2",
    },
    b: {
      chords: 'A7 A7 A7 A7 D7 D7 A7 A7 E7 D7 A7 E7',
      kick: 'x.....o.x.......',
      snare: '....x.......x...',
      ride: 'x...x.o.x...x.o.',
      upright: 'r...t...f...s...',
      piano: 'x.....x.....x.x.',
      clarinet:
        "a'4 g'2 e'2 | d' e' g' e' a4 | a'4 g'2 e'2 | c'3 ^c' e'4 | ^f'4 e'2 d'2 | c' d' e' d' a4 | a'4 g'2 e'2 | c'3 ^c' e'4 | ^g'2 b'2 e'4 | ^f'2 a'2 d'4 | e' g' e' c' a4 | b2 ^g2 e2 z2",
    },
  },
  form: 'a b a',
};

/**
 * Shorthand makes each constant's name its public key as well, so renaming a song above also
 * changes what importers must ask for.
 */
export const officeSongs = { stapler, lift, chairs, meeting, cactus, order, cardboard, urgent, pigeon, cable };
