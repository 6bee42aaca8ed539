/*
 * Lists what is heard and when, on the same clock as the pictures: seconds from the start of the
 * film. Cues that belong to a cut on the beat are reckoned with `beat`, as in the timeline, while
 * the others carry plain seconds that have to be moved by hand when their shot moves. Helpers turn
 * a stretch of running or a shower of food into rows of single cues, which are spread into one
 * list. The music is performed from the score and laid under everything at the end.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { performScore } from '#lib/music/perform-score.ts';
import { cast, speech } from './lines.ts';
import { score } from './music.ts';
import { DURATION } from './script.ts';
import { beat } from './stage.ts';

/**
 * One step every 0.21 s, the first 0.05 s after the start. From 31.906 to 33.9 there is room for
 * floor(1.994 / 0.21) = 9 steps, the last at 33.636. A stretch shorter than 0.21 s gives none.
 */
const run = (from: number, to: number, sound: 'stepGrass' | 'stepStone' | 'stepGravel', level = 0.35): EffectCue[] =>
  steps(
    sound,
    Array.from({ length: Math.floor((to - from) / 0.21) }, (_, at) => from + 0.05 + at * 0.21),
    { level },
  );
/**
 * The same numbers as in the `ovation` shot: a thing flies for 0.8 s and the next one follows 0.13
 * s later, so each splat falls on a landing. Change them in both places.
 */
const ovation = Array.from({ length: 8 }, (_, at) => beat(96) + 0.8 + at * 0.13);

export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['static', 0, 0.8, 0.15],
    ['wind', 0, 4.7, 0.3],
    ['birds', 24.7, 33.9, 0.3],
    ['fire', 62.3, 63.4, 0.4],
    ['wind', beat(146), 78.9, 0.35],
    ['fire', 91.4, 99.4, 0.2],
  ],
  effects: [
    [0.05, 'click', { level: 0.5 }],
    [1.72, 'sparkle', { level: 0.35 }],
    [4.8, 'rooster', { level: 0.3, pan: -0.4 }],
    ...steps(
      'swish',
      [12.5, 13.25, 14, 14.75].map((count) => beat(count)),
      { level: 0.5 },
    ),
    ...run(beat(20), beat(23.5), 'stepStone', 0.45),
    [beat(21), 'whoosh', { level: 0.5, pan: 0.3 }],
    [beat(23.9), 'slideDown', { level: 0.2 }],
    ...steps(
      'whoosh',
      Array.from({ length: 11 }, (_, at) => 12.4 + 0.16 * at),
      { level: 0.3 },
    ),
    [beat(55), 'growl', { level: 0.8, pitch: 0.55, seconds: 1, pan: -0.1 }],
    [beat(56), 'growl', { level: 0.55, pitch: 0.8, seconds: 0.7, pan: 0.25 }],
    [beat(57), 'crow', { level: 0.3, pan: 0.3 }],
    [beat(57.6), 'owl', { level: 0.2 }],
    [31, 'duck', { level: 0.25, pitch: 1.3 }],
    ...run(31.906, 33.9, 'stepGrass'),
    [beat(67), 'lift', { level: 0.25, seconds: 0.9, pitch: 0.7 }],
    [beat(72), 'lift', { level: 0.3, seconds: 1, pitch: 0.7 }],
    ...run(beat(74), 37.2, 'stepGrass', 0.2),
    [37.9, 'sword', { level: 0.35 }],
    [beat(79), 'paper', { level: 0.5 }],
    [beat(81.6), 'fly', { level: 0.4, seconds: 0.8 }],
    ...steps('pop', [83.5, 84, 84.5].map(beat), { level: 0.4 }),
    [beat(85.6), 'gasp', { level: 0.5, pitch: 1.2 }],
    ...steps('plate', [87, 87.5, 88].map(beat), { level: 0.35 }),
    [beat(89), 'switch', { level: 0.8 }],
    [44.64, 'ding', { level: 0.4 }],
    [beat(94.5), 'whoosh', { level: 0.3 }],
    ...steps('splat', ovation, { level: 0.32 }),
    [beat(96), 'crowdCheers', { level: 0.4, seconds: 2 }],
    [49.55, 'bubbles', { level: 0.5, seconds: 1.1 }],
    [50.1, 'pop', { level: 0.4 }],
    [51.9, 'heartbeat', { level: 0.6, seconds: 1 }],
    [54, 'sword', { level: 0.5 }],
    [beat(112), 'magic', { level: 0.3 }],
    [56.2, 'gong', { level: 0.35, pitch: 0.7 }],
    ...steps('whoosh', [56.69, 56.79, 56.89], { level: 0.4 }),
    [beat(116.5), 'clang', { level: 0.5 }],
    ...steps('squeak', [117, 117.5, 118].map(beat), { level: 0.25 }),
    [beat(118.6), 'growl', { level: 0.7, pitch: 0.45, seconds: 1 }],
    [beat(118.8), 'wind', { level: 0.8, seconds: 3.2 }],
    ...run(beat(120), beat(122), 'stepGravel', 0.5),
    ...steps('gulp', [123.3, 123.7, 124.1, 124.5].map(beat), { level: 0.8, pitch: 0.6 }),
    [beat(125), 'suspense', { level: 0.3, seconds: 1 }],
    [62.27, 'blast', { level: 0.8 }],
    [62.8, 'whoosh', { level: 0.5 }],
    [63.4, 'slideUp', { level: 0.2 }],
    [68.5, 'charge', { level: 0.3, seconds: 1.8 }],
    [70.36, 'blast', { level: 1, pitch: 0.7 }],
    // The oven.
    [beat(149), 'ding', { level: 1 }],
    ...steps('pop', [153, 153.5, 154].map(beat), { level: 0.4 }),
    [beat(154.2), 'slideDown', { level: 0.25 }],
    [beat(155), 'bodyFall', { level: 0.9 }],
    [78.15, 'sparkle', { level: 0.4 }],
    [79, 'whoosh', { level: 0.4 }],
    [81.7, 'cloth', { level: 0.4 }],
    [beat(169), 'cloth', { level: 0.6 }],
    [84.5, 'sparkle', { level: 0.3 }],
    [86, 'squeak', { level: 0.15, pan: -0.3 }],
    [87.4, 'tada', { level: 0.15 }],
    // He keeps it warm.
    [91.1, 'match', { level: 0.4 }],
    [97.55, 'plate', { level: 0.3 }],
    [99.4, 'switch', { level: 0.7 }],
  ],
  // Performed at the track's own sample rate, so that the music keeps its pitch and its beat
  // against the cues. It spans the whole film, and the cuts on the beat fit only while it begins
  // at 0.
  more: (track) => track.addMusic(performScore(score, track.rate), 0, 0.85, 0, DURATION, 0.05),
  room: 0.8,
};
