/*
 * Holds the scores of three songs as plain data. Each song names its sections, and `form` gives
 * the order in which they are played, repeats included. Melodies are written in notes and lengths,
 * accompaniment as patterns with one character per step.
 */
import type { Song } from '#lib/music/notation.ts';

/** A grey morning, an empty road, one string that is a little flat. */
export const outskirts: Song = {
  title: 'Околица',
  bpm: 76,
  form: 'A B A',
  sections: {
    A: {
      chords: 'Am Am Dm E7',
      nylon: '1...3...2...4...',
      pad: 'x---------------',
      accordion: 'z8 | e4 d2 c2 | d6 z2 | B4 z4',
    },
    B: {
      chords: 'Am F Dm E7',
      nylon: '1...3...2.3.4...',
      pad: 'x---------------',
      upright: 'r---------------',
      accordion: 'a4 g2 e2 | f4 e2 c2 | d2 e2 f4 | e4 z4',
    },
  },
};

/**
 * Four bars, one for each chord of the section. Lengths in a bar add up to 8, a note without a
 * number counting 1: 2 + 1 + 1 + 2 + 2 in the first.
 */
const tune = 'd2 f a f2 d2 | g2 _b g d2 g2 | e2 ^c A e2 g2 | f2 d2 d4';
const answer = 'f2 a2 a g f g | _b2 a g d4 | e2 g2 g f e f | a2 ^g a d4';
/**
 * Played over `tune` in C and over `answer` in E, so it has to agree with both.
 */
const high = "a2 d' a f2 a2 | _b2 d' _b g2 _b2 | g2 e ^c a2 g2 | f a d' a d4";
/**
 * Sixteen steps to a bar. It is spread before a section's own parts, so a part of the same name
 * written after it would win.
 */
const band = { tuba: 'r...f...r...f...', nylon: '..x...x...x...x.' };

/** Furniture dances to it. Each round somebody else joins in. */
export const polka: Song = {
  title: 'Сквозняковская полька',
  bpm: 122,
  form: 'A B C D C E',
  sections: {
    A: { chords: 'Dm Gm A7 Dm', tuba: 'r.......f.......', accordion: tune, level: '0.7' },
    B: { chords: 'Dm Gm A7 Dm', ...band, accordion: answer, triangle: '..x...x...x...x.', level: '0.8' },
    C: {
      chords: 'Dm Gm A7 Dm',
      ...band,
      accordion: tune,
      clarinet: high,
      softKick: 'x.......x.......',
      snare: '....x.......x.xx',
    },
    D: {
      chords: 'F C A7 Dm',
      ...band,
      accordion: "c'2 a f c2 f2 | e2 g c' g2 e2 | e2 ^c A g2 e2 | d f a d' a4",
      brass: 'f4 a4 | g4 e4 | g4 e4 | f4 d4',
      kick: 'x.......x.......',
      snare: '....x.......x.xx',
    },
    E: {
      chords: 'Dm Gm A7 Dm',
      ...band,
      accordion: answer,
      clarinet: high,
      brass: 'd4 f4 | g4 _b4 | a4 g4 | f4 d4',
      kick: 'x...x...x...x...',
      snare: '..x...x...x.x.xx',
      crash: 'x...............',
    },
  },
};

/** The same, from far above. */
export const flight: Song = {
  title: 'Местами вы',
  bpm: 132,
  bar: 12,
  form: 'A B',
  sections: {
    A: {
      chords: 'F C Dm Bb',
      accordion: "a2 c'2 f'2 | e'4 c'2 | d'2 a2 f2 | d'4 _b2",
      tuba: 'r...........',
      nylon: '....x...x...',
      strings: 'x-----------',
    },
    B: {
      chords: 'F C7 F F',
      accordion: "a2 c'2 f'2 | g'4 e'2 | f'6 | f'6",
      tuba: 'r...........',
      nylon: '....x...x...',
      strings: 'x-----------',
      bells: "f'2 a'2 c'2 | z6 | f'6 | z6",
    },
  },
};
