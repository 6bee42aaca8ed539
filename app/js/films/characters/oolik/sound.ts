/*
 * Puts the film's sound together in one object: voices and speech, beds that lie under everything,
 * music and single effects. Its times run on the same clock as the shots, so a cue is set by the
 * moment seen in the picture. What belongs to the record takes its times from record and moves
 * with it; the other cues are plain numbers and have to be moved by hand when a shot changes.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { duration, speech, voices } from './lines.ts';
import { afternoon, own, quarrel } from './music.ts';
import { record } from './script.ts';

/** Drovik's cloth, whenever somebody is in danger. */
const wiping = [19.35, 19.8, 20.2, 42, 42.4, 42.8, 43.2].map(
  (at, index): EffectCue => [at, 'cloth', { level: 0.35, pan: 0.2, seed: index + 1 }],
);

/**
 * The effects are not in order of time: wiping brings its cues for 42 to 43.2 in before the paper
 * at 25.9. Its first three fall into shotMustard and the others into shotClimb, and each has its
 * own seed, 1 to 7. The static begins 0.7 seconds before the record and stops with it, just as the
 * tape stop sounds.
 */
export const sound: FilmSound = {
  duration,
  cast: voices,
  speech,
  room: 0.7,
  beds: [
    ['room', 0, duration, 0.5],
    ['city', 0, duration, 0.1, -0.6],
    ['static', record.from - 0.7, record.to, 0.04],
  ],
  music: [
    [afternoon, 0, 6.7, 0.45],
    [quarrel, 11.6, 35.2, 0.5],
    [own, record.from, record.to + 0.1, 1, 0.05],
  ],
  effects: [
    [2.95, 'coin', { level: 0.8, pan: 0.1 }],
    [3.48, 'swish', { level: 0.4 }],
    [6.62, 'ding', { level: 0.7, pitch: 1.5 }],
    [6.74, 'slideUp', { level: 0.16, seconds: 1.3, pitch: 0.8 }],
    [6.8, 'crowdGasps', { level: 0.3, seconds: 1 }],
    [8.3, 'whoosh', { level: 0.4, pan: -0.3 }],
    [8.47, 'coin', { level: 1, pan: -0.2, pitch: 0.9 }],
    [8.62, 'knock', { level: 0.4, pitch: 0.6 }],
    [8.75, 'powerUp', { level: 0.2 }],
    ...steps('stepFloor', [10.3, 10.36, 10.42, 10.45, 10.5, 10.56], { level: 0.7 }),
    [10.62, 'crowdBoos', { level: 0.25, seconds: 0.9 }],
    ...steps('stepFloor', [17.4, 17.78, 18.16, 18.54, 18.92], { level: 0.8, pan: 0.2 }),
    ...wiping,
    [25.9, 'paper', { level: 0.6, pan: -0.2 }],
    [27.28, 'splat', { level: 1 }],
    [27.3, 'squeak', { level: 0.3, pan: 0.4 }],
    [30.2, 'crowdBoos', { level: 0.4, seconds: 2 }],
    [35.55, 'swish', { level: 0.8 }],
    [35.85, 'paper', { level: 0.9, seconds: 0.5 }],
    [36.1, 'paper', { level: 0.9, seed: 2 }],
    [36.2, 'crowdGasps', { level: 0.5, seconds: 0.7 }],
    [36.74, 'clang', { level: 0.7, pan: -0.1 }],
    [36.76, 'punch', { level: 0.9 }],
    [37.15, 'bodyFall', { level: 0.5, pitch: 1.4 }],
    [37.5, 'static', { level: 0.25, seconds: 0.5 }],
    [39.35, 'switch', { level: 0.8 }],
    [39.6, 'scratch', { level: 0.3 }],
    [42.3, 'stepWood', { level: 0.8, pan: 0.2 }],
    [43.32, 'stepWood', { level: 0.9, pan: 0.2, seed: 2 }],
    [record.to, 'tapeStop', { level: 0.7 }],
    [55.3, 'tick', { level: 0.5 }],
    [55.9, 'tick', { level: 0.5, seed: 2 }],
    [58.68, 'switch', { level: 0.6 }],
    [58.76, 'coin', { level: 1, pan: -0.2 }],
    [59.18, 'coin', { level: 0.7, pan: -0.2, pitch: 0.9, seed: 2 }],
    ...steps('stepFloor', [59.24, 59.29, 59.33, 59.38], { level: 0.7 }),
  ],
};
