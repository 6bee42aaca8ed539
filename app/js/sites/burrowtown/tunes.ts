/*
 * Holds tunes as text notation, keyed by file name, and looks one up by that name. A tune is split
 * into lettered sections, and form gives the order in which they are played, so a letter in form
 * needs a section of that name. Chords, melody and step patterns run side by side: a section has
 * eight chords and its melody eight bars, parted by upright lines. With bar: 12 a pattern has 12
 * characters and the note lengths of a bar add up to 6; without bar it is 16 and 8. A shared
 * groove is spread in before the tune's own parts, so a part written after it wins.
 */
import type { Song } from '#lib/music/notation.ts';
import { grooves } from '#shell/music/songs/grooves.ts';

/** Tunes that hang on the pages; their owners have typed them in themselves. */
export const tunes = {
  'vals-bez-povoda.mid': {
    title: 'Вальс без повода',
    bpm: 156,
    bar: 12,
    sections: {
      a: {
        chords: 'Am Am Dm Dm E7 E7 Am Am',
        ...grooves.waltz,
        tuba: 'r...........',
        accordion: "e4 c2 | A6 | d4 f2 | a6 | ^g4 b2 | e'4 d'2 | c'2 b2 a2 | a4 z2",
      },
      b: {
        chords: 'C C Dm Dm E7 E7 Am Am',
        ...grooves.waltz,
        tuba: 'r...f...f...',
        accordion: "[ec']4 g2 | [eg]6 | [fd']4 a2 | [fa]6 | e2 f2 ^g2 | b2 a2 ^g2 | a2 e2 c2 | [Ace]6",
      },
    },
    form: 'a b a b',
  },
  'beton.mid': {
    title: 'Гимн клана Бетон',
    bpm: 168,
    sections: {
      a: {
        chords: 'Am G F E7 Am G F E7',
        ...grooves.march,
        synthBass: 'r.r.o.r.r.r.o.r.',
        chip: "a2 e2 a2 c'2 | b2 g2 d2 g2 | a2 f2 c2 f2 | ^g2 e2 ^g2 b2 | a a e e c' c' a2 | g g d d b b g2 | f a c' a f a c'2 | e' d' c' b ^g2 e2",
      },
      b: {
        chords: 'C G Am E7 C G Am Am',
        ...grooves.march,
        synthBass: 'r.o.r.o.r.o.r.o.',
        chip: "c'2 c' d' e'4 | d'2 d' c' b4 | c'2 c' b a4 | b2 ^g2 e4 | c' e' c' e' g'4 | b d' b d' g'4 | a c' e' c' a2 e2 | a4 a2 z2",
      },
    },
    form: 'a b a',
  },
  'polnaya-luna.mid': {
    title: 'Полная луна',
    bpm: 84,
    bar: 12,
    sections: {
      a: {
        chords: 'C Em F C Am F G C',
        harp: '1.2.3.4.3.2.',
        musicBox: "g4 e2 | b4 g2 | a2 c'2 a2 | g6 | e2 a2 c'2 | c'2 a2 f2 | d2 g2 b2 | c'6",
      },
      b: {
        chords: 'F G Em Am Dm G7 C C',
        harp: '1.2.3.4.3.2.',
        strings: 'x-----------',
        musicBox: "a4 c'2 | b4 d'2 | b2 g2 e2 | c'6 | a2 f2 d2 | f2 d2 B2 | c6 | z6",
      },
    },
    form: 'a b a',
  },
  'zanosi.mid': {
    title: 'Заноси (народная)',
    bpm: 88,
    sections: {
      a: {
        chords: 'Dm Dm Gm Dm A7 A7 Dm Dm',
        softKick: 'x.......x.......',
        tuba: 'r.......r.......',
        choir:
          '[D,D]4 [D,D]2 [E,E]2 | [F,F]4 [D,D]4 | [G,G]4 [B,_B]4 | [A,A]8 | [A,A]4 [G,G]2 [F,F]2 | [E,E]4 [A,A]4 | [D,D]8 | z8',
      },
      b: {
        chords: 'F C Dm Dm Gm A7 Dm Dm',
        softKick: 'x.......x...x...',
        tuba: 'r.......f.......',
        choir:
          '[FA]4 [FA]2 [Gc]2 | [Gc]4 [EG]4 | [FA]4 [DF]4 | [DF]8 | [G_B]4 [G_B]2 [FA]2 | [EG]4 [^CE]4 | [D,D]8 | z4 [D,D]4',
      },
    },
    form: 'a b a',
  },
  'svet-est.mid': {
    title: 'Свет есть',
    bpm: 72,
    sections: {
      a: {
        chords: 'Em C G D Em C D Em',
        pad: 'x---------------',
        nylon: 'r...1...3...2...',
        clarinet: "b6 a g | e8 | d3 e g4 | a8 | b6 d'2 | c'4 g4 | a3 g ^f4 | e8",
      },
    },
    form: 'a a',
  },
  'rodnichok.mid': {
    title: 'Огуречная кадриль',
    bpm: 148,
    sections: {
      a: {
        chords: 'G G D7 D7 G C D7 G',
        ...grooves.polka,
        tuba: 'r.......f.......',
        accordion:
          "g2 b2 d'2 b2 | g b d' b g4 | a2 c'2 ^f2 a2 | d ^f a c' a4 | b2 g2 d'2 b2 | c' e' c' a g2 e2 | ^f a c' a ^f2 d2 | g2 b2 g4",
      },
      b: {
        chords: 'C G D7 G C G D7 G',
        ...grooves.polka,
        tuba: 'r.......f.......',
        clarinet:
          "e'2 c'2 g2 c'2 | d'2 b2 g4 | c'2 a2 ^f2 a2 | b2 d'2 g4 | e' e' c' c' g2 c'2 | d' d' b b g4 | c' b a g ^f2 a2 | g2 z2 g4",
      },
    },
    form: 'a b a',
  },
} satisfies Record<string, Song>;

/**
 * The table is checked with satisfies and not annotated as a Record, so its literal keys survive
 * and this becomes a union of the file names, extension included. With an annotation it would
 * widen to plain string.
 */
export type TuneFile = keyof typeof tunes;
/**
 * Takes any string, matched exactly, and gives undefined for a name that is not in the table. The
 * own-property check comes before the cast because a name such as 'toString' would otherwise find
 * a function inherited from Object.prototype and pass it off as a Song.
 */
export const tuneNamed = (file: string): Song | undefined =>
  Object.hasOwn(tunes, file) ? tunes[file as TuneFile] : undefined;
