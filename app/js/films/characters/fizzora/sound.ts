/*
 * Lays out the sound of the whole film as data: beds, music and timed effects, next to the cast
 * and speech taken from lines.ts. Times are film seconds, written by hand to match the ramps of
 * the shots. Repeated sounds are spread into the effects list from small tables, and the hook at
 * the end adds one sound that is generated on the spot.
 */
import { type EffectCue, type FilmSound, rustle, steps } from '#kits/films/soundtrack.ts';
import { barAt, cast, DURATION, speech, VISUAL_END } from './lines.ts';
import { battle, hall, relief, tale, theme, tiptoe } from './music.ts';

/**
 * Footfalls come every 0.21 seconds, the first 0.05 after the start. From 28.3 to 30.1 that makes
 * floor(8.57) = 8 steps, the last at 29.82. A span shorter than 0.21 gives none.
 */
const run = (from: number, to: number, sound: 'stepStone' | 'stepGrass', level = 0.3): EffectCue[] =>
  steps(
    sound,
    Array.from({ length: Math.floor((to - from) / 0.21) }, (_, at) => from + 0.05 + at * 0.21),
    { level },
  );
/**
 * From 70.52 on these match the blasts in second.ts, nearly all to the digit. Ten times the time,
 * rounded, becomes the seed, which differs for each entry here.
 */
const blasts = [
  30.92, 34.95, 35.55, 38.95, 70.52, 73.3, 73.8, 74.4, 74.95, 75.4, 76.9, 77.3, 78.6, 79.15, 80.4, 80.85, 81.5, 81.9,
  82.3,
];
const asks = [28.5, 29, 36.6, 41.9];
/**
 * From 56.67 the stamps fall two thirds of a second apart, on the lamp changes of hallNear.
 */
const stamps = [54.95, 55.71, 56.67, 57.33, 58, 58.67, 59.33, 60, 60.67];

export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['static', 0, 1.2, 0.12],
    ['room', 0, DURATION, 0.25],
    ['birds', 14.23, 24.2, 0.25],
    ['birds', 36.7, 46.2, 0.25],
    ['wind', 51.6, 54.6, 0.5],
    ['crickets', 70.5, 73.3, 0.25],
    ['fire', 77.9, 79.8, 0.4],
    ['crickets', 88, VISUAL_END, 0.2],
  ],
  music: [
    [theme, barAt(3), 51.7, 0.6, 0.05],
    [hall, 54.5, 60.85, 0.5, 0.3],
    [relief, 61.1, 65.1, 0.6, 0.05],
    [tiptoe, 67.3, 69.6, 0.6, 0.05],
    [battle, barAt(46), 87, 0.62, 0.05],
    [tale, barAt(58), DURATION, 0.6, 0.1],
  ],
  effects: [
    [0.1, 'click', { level: 0.5 }],
    [4.5, 'click', { level: 0.3 }],
    [24.03, 'whoosh', { level: 0.5 }],
    [26.7, 'gasp', { level: 0.35, pitch: 1.4 }],
    [27.2, 'clock', { seconds: 1.1, level: 0.5 }],
    [37.7, 'clock', { seconds: 1, level: 0.5 }],
    [69.6, 'clock', { seconds: 0.75, level: 0.5 }],
    ...run(28.3, 30.1, 'stepStone'),
    ...run(30.1, 31.4, 'stepGrass'),
    ...run(32.6, 34.8, 'stepGrass'),
    ...run(38.7, 44.8, 'stepGrass'),
    ...run(64, 65, 'stepStone'),
    ...run(83, 87, 'stepGrass'),
    ...steps('boing', asks, { level: 0.22 }),
    [31.45, 'boing', { level: 0.5 }],
    [32.05, 'poof', { level: 0.4 }],
    [32.6, 'swish', { level: 0.4 }],
    ...blasts.map((at): EffectCue => [at, 'blast', { level: 0.34, seed: Math.round(at * 10), pitch: 1.1 }]),
    [36.9, 'slideUp', { level: 0.2 }],
    ...steps('splat', [40.9, 41.5, 42], { level: 0.25 }),
    [46.3, 'stepStone', { level: 0.8, pitch: 0.8 }],
    [47.1, 'stepStone', { level: 0.8, pitch: 0.8 }],
    ...steps('knock', stamps, { level: 0.35, pitch: 0.7 }),
    [60.87, 'slap', { level: 0.9, pitch: 0.7 }],
    [61.1, 'tada', { level: 0.25 }],
    [65.1, 'thunder', { seconds: 1.4, level: 0.5 }],
    [65.45, 'brakes', { level: 0.15 }],
    [68.95, 'poof', { level: 0.12 }],
    [70.35, 'magic', { level: 0.35 }],
    [74.3, 'laser', { level: 0.2 }],
    [87.05, 'brakes', { level: 0.2, pitch: 1.2 }],
    [87.5, 'bell', { level: 0.4 }],
    [90.2, 'suspense', { level: 0.3, seconds: 1.4 }],
    [VISUAL_END, 'whoosh', { level: 0.4 }],
    [94.42, 'knock', { level: 1 }],
  ],
  more(track) {
    // Nothing has ever been asked for more quietly.
    const { rate } = track;
    // The loudness rises within 0.06 seconds and dies away at 1. Math.max matters past that point:
    // a negative base raised to 0.6 would give NaN samples.
    const hush = rustle(
      1.05,
      rate,
      3200,
      9500,
      (time) => 1.5 * Math.min(1, time / 0.06) * Math.max(0, 1 - time / 1) ** 0.6,
    );
    track.add(hush, 66.3, 0.55, 0, 0.6);
  },
};
