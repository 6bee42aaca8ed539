/*
 * Builds the film's soundtrack as data, in seconds of film time. One tune and bass make the march
 * and its drumless versions, while small helpers turn a single event into several cues that the
 * big table spreads into its effects. Cues written relative to drumless and sneeze move with the
 * script; those with plain numbers have to be moved by hand. The fanfare is added last through a
 * hook, because rendering it needs the rate of the track.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { renderSong } from '#lib/music/performance.ts';
import { fanfare } from '../kit/fanfare.ts';
import { cast, duration, sneeze, speech } from './script.ts';
import { drumless } from './visits.ts';

const bpm = 110;
/**
 * About 0.545 s. The cue that ends at drumless starts eight beats earlier, about 4.36 s, so the
 * march breaks off after a whole number of beats.
 */
const beat = 60 / bpm;
const tune =
  'c2 c G c2 e2 | d2 B G d2 f2 | e2 c G e2 g2 | f e d B c4 | a2 a e c2 e2 | g2 g d B2 d2 | f e d f e2 c2 | d2 B2 c4';
/**
 * Shared by the march and both drumless versions. The latter override the tuba with a pattern half
 * as dense, which works because the later key wins in a spread.
 */
const low = {
  chords: 'C G C G,C Am G F,C G,C',
  tuba: 'r...f...r...f...',
  tune,
};
/** A march with all that belongs to it. */
const march: Song = {
  title: 'Марш с барабаном',
  bpm,
  players: { tune: 'brass' },
  sections: {
    a: { ...low, snare: 'x.xxx.x.x.xxx.xx', kick: 'x...x...x...x...', crash: 'x...............' },
  },
  form: 'a a',
};
/** From now on they do without: slower, and each a little for himself. */
const without = (title: string, tempo: number, level = 0.85): Song => ({
  title,
  bpm: tempo,
  level,
  swing: 0.12,
  players: { tune: { like: 'brass', vibrato: 30, attack: 0.05 } },
  sections: { a: { ...low, tuba: 'r.......f.......' } },
  form: 'a a',
});
const brave = without('Марш без барабана', 94);
const evening = without('Марш без барабана, вечером', 66, 0.7);
/** The fanfare of the nine; where a drum was written, there is a pause. */
const silentDrums = new Set(['snare', 'softKick', 'kick', 'crash']);
/**
 * Made once on load. The sections are copied without their drum parts, so the song that fanfare
 * returned is not altered. The cast is there because Object.fromEntries loses the names of the
 * parts.
 */
const row: Song = (() => {
  const song = fanfare('brass');
  const sections = Object.fromEntries(
    Object.entries(song.sections).map(([name, section]) => [
      name,
      Object.fromEntries(Object.entries(section).filter(([part]) => !silentDrums.has(part))) as typeof section,
    ]),
  );
  return { ...song, sections };
})();

/**
 * Only whole paces count, so the last step comes a pace or more before the end: 2.05 to 3.1 at
 * 0.36 gives floor(2.92) = 2 steps, at 2.05 and 2.41. A range shorter than one pace gives none.
 */
const marching = (from: number, to: number, pace: number, level: number, pan = 0) =>
  steps(
    'stepGravel',
    Array.from({ length: Math.floor((to - from) / pace) }, (_, at) => from + pace * at),
    { level, pan },
  );
const bang = (at: number, level: number, pitch = 1): EffectCue[] => [
  [at, 'blast', { level, pitch }],
  [at + 0.04, 'blast', { level: 0.5 * level, pitch: 0.6 * pitch, seed: 3 }],
];
/**
 * The seconds are those of the whoosh alone. Launched at 19.72 with 0.3 s, it ends at 20.04, over
 * the bang at 19.98; at 45.22 with 1.1 s it ends at 46.34, right before the bang at 46.35.
 */
const rocket = (at: number, seconds: number, level = 0.7): EffectCue[] => [
  [at, 'cannon', { level: 0.6 * level, pitch: 1.3 }],
  [at + 0.02, 'whoosh', { level, seconds, pitch: 0.8 }],
];

export const sound: FilmSound = {
  duration,
  cast,
  speech,
  room: 0.35,
  beds: [
    ['wind', 2, 77.5, 0.3],
    ['birds', 15.7, 19.9, 0.3],
    ['crickets', 83.4, 90, 0.5],
    ['wind', 83.4, 90, 0.16],
  ],
  music: [
    [march, 0.05, 2.25, 0.75, 0.04],
    [march, 15.7, 16.95, 0.5, 0.05],
    // The drummer is in the last bar that has a drum.
    [march, drumless - 8 * beat, drumless, 0.85, 0.02],
    [brave, 39.85, 47.3, 0.55, 0.05],
    [brave, 55.3, 58.3, 0.4, 0.2],
    [brave, 61.4, 67.4, 0.35, 0.2],
    [evening, 83.6, 84.5, 0.22, 0.2],
    [evening, 89, 90, 0.3, 0.2],
  ],
  effects: [
    [0.15, 'whoosh', { level: 0.5 }],
    ...marching(2.05, 3.1, 0.36, 0.9),
    [3.11, 'stepStone', { level: 1 }],
    [10.9, 'crow', { level: 0.35, pan: -0.6 }],
    ...steps('scratch', [14.1, 14.3], { level: 0.14, seconds: 0.12 }),
    ...marching(15.75, 16.9, 0.33, 0.6),
    ...steps('knock', [17.1, 17.37, 17.64], { level: 0.9 }),
    [19.1, 'reload', { level: 0.6 }],
    ...rocket(19.72, 0.3),
    ...bang(19.98, 1.3),
    [20.1, 'crash', { level: 0.9 }],
    ...steps('stepWood', [20.7, 20.95, 21.3, 21.9], { level: 0.4 }),
    [23.05, 'doorCreak', { level: 0.6, seconds: 0.5 }],
    ...steps('stepCarpet', [23.55, 23.69, 23.83, 23.97], { level: 0.7 }),
    ...steps('scratch', [29.05, 29.25], { level: 0.14, seconds: 0.12 }),
    ...rocket(34.28, 0.6),
    ...marching(34.5, drumless, 0.543, 0.5),
    [35.45, 'whoosh', { level: 0.9, seconds: 0.7, pitch: 1.2 }],
    ...bang(drumless, 1.4, 0.95),
    [36.35, 'clang', { level: 0.25, pitch: 0.5 }],
    ...steps('knock', [37.35, 37.62, 37.86, 38.08], { level: 0.4, pitch: 0.5 }),
    [38.5, 'bodyFall', { level: 0.8, pitch: 0.6 }],
    [38.62, 'drumroll', { level: 0.2, seconds: 0.3 }],
    ...marching(41.67, 43.3, 0.34, 0.6),
    [42.55, 'reload', { level: 0.7 }],
    [43.35, 'crowdCheers', { level: 0.5, seconds: 2.2 }],
    ...rocket(45.22, 1.1),
    ...bang(46.35, 1.3, 0.85),
    ...steps(
      'pop',
      Array.from({ length: 30 }, (_, at) => 46.6 + 0.075 * at + 0.02 * ((at * 7) % 5)),
      { level: 0.34 },
    ),
    ...steps('bite', [47.5, 47.8, 48.95, 49.2], { level: 0.5 }),
    [47.35, 'crowdGasps', { level: 0.35 }],
    ...steps('scratch', [51.45, 51.6], { level: 0.14, seconds: 0.12 }),
    ...bang(56.72, 0.7, 1.3),
    [57.15, 'bodyFall', { level: 0.6 }],
    ...bang(57.82, 1),
    [58.25, 'slideUp', { level: 0.35, seconds: 0.5 }],
    [58.6, 'scream', { level: 0.25, pitch: 0.7 }],
    [59.1, 'splash', { level: 0.9 }],
    ...steps('bubbles', [59.35], { level: 0.5, seconds: 0.45 }),
    ...bang(59.82, 1.2),
    [59.95, 'slideUp', { level: 0.3, seconds: 0.9 }],
    [61.42, 'stepWood', { level: 1 }],
    [61.5, 'stepWood', { level: 0.8 }],
    [62.9, 'clang', { level: 0.2, pitch: 2 }],
    [64.1, 'whoosh', { level: 0.5 }],
    [64.8, 'bodyFall', { level: 0.4 }],
    ...steps('ding', [66.95, 67.06, 67.17], { level: 0.6, pitch: 1.5 }),
    ...bang(67.5, 1.4, 0.9),
    ...marching(67.4, 68.35, 0.38, 0.5),
    [73.7, 'crow', { level: 0.3, pan: 0.6 }],
    [sneeze - 0.62, 'sneeze', { level: 1.2, pan: 0.3 }],
    ...steps(
      'clang',
      [0.4, 0.44, 0.5, 0.53, 0.58].map((after) => sneeze + after),
      { level: 0.22, pitch: 1.4 },
    ),
    ...steps(
      'knock',
      [0.52, 0.72, 0.84].map((after) => sneeze + after),
      { level: 0.45, pitch: 0.7 },
    ),
  ],
  // The emblem in the picture lands at 80.32, and second 7.9 of the fanfare has to meet it, so the
  // song is laid from 72.42, before the row appears. Its eleven seconds reach 83.42, just past
  // 83.3. Whoever moves the emblem in the stage code must move this too.
  more(track) {
    // Its emblem drops into place when that of the picture does.
    track.addMusic(renderSong(row, track.rate, { seconds: 11 }), 80.32 - 7.9, 0.6, 77.55, 83.3, 0.06);
  },
};
