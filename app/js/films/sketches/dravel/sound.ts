/*
 * Lays music, crowd and noises over the same seconds as the picture. The turning points come from
 * the script and the camera clicks from the stage's own FLASHES, so a moved flash takes its click
 * along. The other times are written out and have to be moved by hand.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { cast, duration, moments, speech } from './script.ts';
import { FLASHES } from './stage.ts';

const { turns, wakes, runs, poster } = moments;

/** The future, as it is heard from a stage in 1999. */
const future: Song = {
  title: 'Вольтрейвен',
  bpm: 96,
  form: 'A A B',
  sections: {
    A: {
      chords: 'Em C Am B7',
      pad: 'x---------------',
      synthBass: 'r.....r.r.......',
      tom: 'x.......x..x....',
      level: '0.7',
    },
    B: {
      chords: 'Em C D B7',
      pad: 'x---------------',
      synthBass: 'r.r.r.r.r.r.r.r.',
      strings: 'x---------------',
      tom: 'x...x...x.x.x.xx',
    },
  },
};
/** For whoever is not of the future. */
const son: Song = {
  title: 'Дима',
  bpm: 70,
  form: 'A',
  sections: { A: { chords: 'G Em C D', piano: '1.3.4.3.1.3.4.3.', strings: 'x---------------' } },
};
/**
 * At 120 beats a minute eight beats last 4 seconds, just the span from 48.6 to 52.6 that it is
 * given below.
 */
const blow: Song = {
  title: 'Уже в магазинах',
  bpm: 120,
  form: 'A',
  sections: {
    A: {
      chords: 'Em C',
      brass: 'x.......x.......',
      choir: 'x---------------',
      kick: 'x.......x.......',
      crash: 'x.......x.......',
    },
  },
};
/**
 * Eight beats at 84 take about 5.7 seconds, close to the 5.9 left for it.
 */
const home: Song = {
  title: 'Ещё в садике',
  bpm: 84,
  form: 'A',
  sections: { A: { chords: 'G D', musicBox: 'd2 b2 a2 g2 | a2 f2 g4', pad: 'x---------------' } },
};

/**
 * The first two numbers after a song are where it starts and stops. Between 43.15 and 48.6 there
 * is none, so the steps, the door and the falling card are heard without music.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  beds: [['crowdTalks', 0, poster, 0.16]],
  music: [
    [future, 0, wakes, 0.36, 0.6],
    [son, wakes + 0.2, runs - 0.4, 0.5, 0.3],
    [blow, poster, 52.6, 0.8, 0.3],
    [home, 52.7, duration, 0.7, 0.2],
  ],
  effects: [
    ...FLASHES.map(
      (at, seed): EffectCue => [at, 'camera', { level: 0.32, pan: -0.7 + (seed % 5) * 0.35, seed: seed + 1 }],
    ),
    [turns[0], 'paper', { level: 0.8 }],
    [24.9, 'crowdGasps', { level: 0.2 }],
    [runs + 0.08, 'whoosh', { level: 0.9, pan: -0.4 }],
    ...steps('stepWood', [runs + 0.2, runs + 0.42, runs + 0.62, runs + 0.8, runs + 0.98, runs + 1.16], {
      level: 0.5,
      pan: -0.8,
    }),
    [runs + 1.5, 'doorSlam', { level: 0.4, pan: -0.8 }],
    [runs + 2.1, 'paper', { level: 0.5 }],
    [46.9, 'crowdClaps', { seconds: 2, level: 0.5 }],
    [55.1, 'doorOpen', { level: 0.4, pan: 0.3 }],
    ...steps('stepSnow', [54.2, 54.45, 54.7, 54.95], { level: 0.5, pan: 0.5 }),
  ],
  room: 0.5,
};
