/*
 * Gathers everything heard in the film into one exported object, computed once when the module
 * loads. Three songs are written out as patterns and placed by the second. Footfalls are worked
 * backwards from the distance walked, and the noises of cars and gags come from the shared tables,
 * so these follow when the timing of the picture moves. Cues typed as bare seconds have to be
 * moved by hand.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { B } from './beats.ts';
import { cast, DURATION, speech } from './lines.ts';
import { distAt, GAGS, RISES, STRIDE } from './script.ts';

/** Two people, one errand, no hurry. */
const errand: Song = {
  title: 'За хлебом',
  bpm: 104,
  swing: 0.3,
  form: 'A B A C',
  level: 0.7,
  sections: {
    A: {
      chords: 'G Em C D7',
      guitar: '..x...x...x...x.',
      upright: 'r.......f.......',
      brush: 'x.x.x.x.x.x.x.x.',
      whistle: 'd2 g2 b2 a g | g3 e g4 | e2 g2 a2 g e | d6 z2',
    },
    B: {
      chords: 'G B7 Em C',
      guitar: '..x...x...x...x.',
      upright: 'r.......f.......',
      brush: 'x.x.x.x.x.x.x.x.',
      whistle: "d2 g2 b2 d'2 | d'3 b ^d'4 | e'2 b2 g2 b2 | c'6 z2",
    },
    C: {
      chords: 'C D7 G G',
      guitar: '..x...x...x...x.',
      upright: 'r.......f.......',
      brush: 'x.x.x.x.x.x.x.x.',
      whistle: 'e2 g2 e2 c2 | d2 ^f2 a2 c2 | b4 g4 | g4 z4',
    },
  },
};
/** Nothing but a notice on a door. */
const closed: Song = {
  title: 'Учёт',
  bpm: 70,
  form: 'A A',
  level: 0.7,
  sections: {
    A: {
      chords: 'Em Am B7 Em',
      accordion: 'x.......x.......',
      upright: 'r.......f.......',
      clarinet: 'e4 d2 c2 | c4 b4 | ^d4 ^f2 a2 | g6 z2',
    },
  },
};
/** Up, and up. */
const seventh: Song = {
  title: 'На седьмом небе',
  bpm: 112,
  form: 'A A',
  sections: {
    A: {
      chords: 'G C D G',
      strings: 'x---------------',
      harp: '1.2.3.4.5.4.3.2.',
      kick: 'X.......X.......',
      brass: "d2 g2 b2 d'2 | e'4 c'4 | d'2 a2 ^f2 a2 | g8",
    },
  },
};

/**
 * Two footfalls to a STRIDE, each in the middle of its half. A way of ten strides gives twenty,
 * the first at 0.25 of a stride and the last at 9.75, so each distance asked for is reached before
 * the end.
 */
const footfalls = Array.from({ length: Math.floor((distAt(DURATION) / STRIDE) * 2) }, (_, step) => {
  // The moment at which so much of the way was walked.
  const far = ((step + 0.5) * STRIDE) / 2;
  // distAt turns time into distance, and here the time is wanted, so the span is halved 18 times.
  // This needs a distAt that never falls. Over 130 seconds the answer is good to half a
  // millisecond. In a pause the strict comparison settles on the moment of arrival.
  let [low, high] = [0, DURATION];
  for (let round = 0; round < 18; round++) {
    const middle = (low + high) / 2;
    if (distAt(middle) < far) low = middle;
    else high = middle;
  }
  return low;
});
/** Only cars that come near are heard. */
const passing = B.TRAFFIC.filter(([tc]) => tc < RISES).map(
  ([tc, kind, , dir]): EffectCue => [
    Math.max(0, tc - 1.1),
    'carPasses',
    { seconds: 2.6, level: 0.34, pan: -0.3 * dir, pitch: kind === 'truck' ? 0.7 : 1 },
  ],
);
/**
 * Three noises to a gag: at its start, 0.22 seconds later and at its end. Captions are compared
 * letter by letter, and one that matches nothing gets slideDown, boing and pop.
 */
const gags = GAGS.flatMap(({ from, to, caption }): EffectCue[] => [
  [from, caption === 'ВЫРОС' ? 'slideUp' : caption === 'КРУГОМ' ? 'whoosh' : 'slideDown', { level: 0.55 }],
  [from + 0.22, caption === 'РАЗДАВЛЕН' ? 'splat' : 'boing', { level: 0.6 }],
  [to, 'pop', { level: 0.55, pitch: 0.8 }],
]);

/**
 * Effects are grouped by kind, not sorted by time. The birds stop and the wind begins at the same
 * RISES.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['city', 0, DURATION, 0.4],
    ['birds', 0, RISES, 0.25],
    ['wind', RISES, DURATION, 0.5],
  ],
  music: [
    [errand, 0, 41.8, 0.4, 0.5],
    [errand, 49.4, 90.8, 0.4, 0.5],
    [closed, 95.9, 112, 0.45, 0.4],
    [errand, 113.6, RISES, 0.35, 0.5],
    [seventh, RISES, DURATION, 0.6, 0.3],
  ],
  effects: [
    ...steps('stepStone', footfalls, { level: 0.3 }),
    ...passing,
    ...gags,
    [19.3, 'cloth', { level: 0.5 }],
    // The pram wants oil.
    ...steps('squeak', [22.6, 23.4, 24.2, 25, 25.8, 26.6, 27.4], { level: 0.2, pitch: 1.3, pan: 0.4 }),
    ...steps('squeak', [58.2, 59, 59.8, 60.6, 61.4], { level: 0.2, pitch: 1.3, pan: 0.4 }),
    ...steps('squeak', [98.4, 99.3, 100.2, 101.1, 102, 102.9], { level: 0.22, pitch: 1.3, pan: -0.5 }),
    ...steps('whoosh', [67.4, 68.3, 69.2, 70.1], { level: 0.35 }),
    [82.2, 'horn', { level: 0.3, pan: 0.3 }],
    [83.7, 'horn', { level: 0.32, pitch: 1.2, pan: -0.2 }],
    [86.1, 'horn', { level: 0.36, pitch: 0.7 }],
    [95.4, 'knock', { level: 0.5 }],
    [112.3, 'sparkle', { level: 0.4 }],
    [112.75, 'tear', { level: 0.25 }],
    ...steps('bite', [117.9, 119.9, 121.7], { level: 0.4 }),
    [RISES + 0.1, 'whoosh', { level: 0.7, pitch: 0.7 }],
    [RISES + 0.5, 'slideUp', { level: 0.35 }],
    [127.4, 'bird', { level: 0.4 }],
  ],
};
