/*
 * Holds two songs as plain data, one for the day and one for the night, and hands them out by
 * number. Each song names its sections, and its `form` lists them in playing order, so a section
 * may sound more than once. Rhythms and melodies used in several places are constants, spread or
 * named inside the sections. A name in `form` has to match a key of `sections`.
 */
import type { Song } from '#lib/music/notation.ts';

/**
 * Spread into four sections of the day, so a change here is heard in all of them; `cellar` writes
 * its own brush and has neither kick nor hat. Each pattern has sixteen places.
 */
const steps = { kick: 'x.......x.x.....', brush: '....x.......x..o', hat: '..x...x...x...x.' };
const walking = 'r...f...o...f...';
const tail = "e g a g e2 c2 | e g a c' a2 g2 | f a c' a f2 a2 | g a b d' b4";
/**
 * Four bars of `tail` and four more make eight, as many as the chord groups of `fence`, where
 * `Dm,G` is one group. A bar added here needs a chord there.
 */
const door = `${tail} | e' d' c' a g2 e2 | c e a e c'2 a2 | d f a f g f e d | c2 g2 c'4`;
const hill =
  "a2 c' a f2 a2 | b2 d' b g2 b2 | g2 b g e2 g2 | a2 c' a e4 | f g a c' d'2 c' a | b a g b d'2 b2 | c'3 g e2 g2 | c'6 z2";

/** By day: somebody walks on a fence and knows that he is being looked at. */
const day: Song = {
  title: 'Quillon: По забору',
  bpm: 136,
  swing: 0.16,
  players: { tune: { like: 'chip', level: 0.1, echo: 0.12 }, answer: { like: 'clarinet', octave: 0 } },
  sections: {
    steps: { chords: 'C Am F G', ...steps, upright: walking, pizzicato: '1...3...2...3...' },
    fence: { chords: 'C Am F G C Am Dm,G C', ...steps, upright: walking, tune: door, rhodes: '..x...x...x...x.' },
    fence2: {
      chords: 'C Am F G C Am Dm,G C',
      ...steps,
      upright: walking,
      tune: door,
      pizzicato: '1.3.2.3.1.3.2.3.',
      shaker: 'o.x.o.x.o.x.o.x.',
    },
    hill: {
      chords: 'F G Em Am F G C C',
      ...steps,
      upright: 'r.......f.......',
      answer: hill,
      accordion: '..x...x...x...x.',
    },
    cellar: {
      chords: 'Am E7 Am E7 F C D7 G',
      brush: '....x.......x...',
      upright: 'r.......r...a...',
      pizzicato:
        "A c e c a2 e2 | ^g e B e b4 | A c e c' a2 e2 | d' b ^g e B4 | f a c' f' e'2 c'2 | e g c' e' g'2 e'2 | ^f a d' ^f' a'2 ^f'2 | g'2 d'2 b2 g2",
      rim: 'x.....x.....x...',
    },
  },
  form: 'steps fence hill fence2 cellar hill fence',
};

/**
 * The beat of `lamp` and `roof`; `hum` and `stars` go without it.
 */
const pulse = { kick: 'x.....x.x.....x.', clap: '....x.......x...', hat: 'x.o.x.o.x.o.x.oo' };
const lamp = "a3 f d4 | f3 d _B4 | c f a c' a4 | g2 e2 c4 | d f a d' c'2 a2 | _b3 a f4 | g _b d' _b g2 f2 | e2 ^c2 A4";
const roof =
  "d'4 _b4 | e'4 c'4 | f'3 e' d'2 a2 | d'6 z2 | d' c' _b g d2 g2 | e' d' c' g e2 g2 | a2 c'2 f'4 | e'2 ^c'2 a4";

/** By night: warm roofs, cold stars, and what hums in a sign. */
const night: Song = {
  title: 'Quillon: Тёплая крыша',
  bpm: 112,
  swing16: 0.14,
  players: { sign: { like: 'lead', level: 0.09, echo: 0.25, octave: 0 } },
  sections: {
    hum: { chords: 'Dm7 Bb F C', pad: 'x---------------', synthBass: 'r.......r.......', arp: '1.3.2.4.1.3.2.4.' },
    lamp: {
      chords: 'Dm7 Bb F C Dm7 Bb Gm7 A7',
      ...pulse,
      synthBass: 'r..r..o.r..r..o.',
      vibes: lamp,
      pad: 'x---------------',
    },
    roof: {
      chords: 'Bb C Dm7 Dm7 Gm7 C F A7',
      ...pulse,
      synthBass: 'r..r..o.r..r..o.',
      sign: roof,
      arp: '1.3.2.4.1.3.2.4.',
    },
    stars: {
      chords: 'Gm7 Dm7 Bb F Gm7 Dm7 A7 A7',
      pad: 'x---------------',
      harp: '1.2.3.4.3.2.1.2.',
      softKick: 'x.......x.......',
      vibes: "z4 d'2 _b2 | a4 f4 | z4 f'2 d'2 | c'6 z2 | z4 d'2 _b2 | a2 f2 d4 | e2 ^c2 A4 | A2 ^c2 e2 g2",
    },
  },
  form: 'hum lamp roof lamp stars roof',
};

/**
 * The keys are numbers, so a song is looked up as `tunes[1]` or `tunes[2]`.
 */
export const tunes = { 1: day, 2: night };
