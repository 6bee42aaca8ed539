import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { cast, courses, DURATION, moments, speech, TRACKS } from './script.ts';

/** A tune for one, played on what would be enough for six. */
const dinner: Song = {
  title: 'Ужин на шестерых',
  bpm: 84,
  bar: 12,
  level: 0.7,
  sections: {
    a: { chords: 'F Dm Gm C', piano: 'x---..x---..', softKick: 'x...........', accordion: 'x-----------' },
    b: {
      chords: 'F Dm Bb C',
      piano: 'x---..x---..',
      softKick: 'x...........',
      accordion: 'x-----------',
      flute: 'c3 A2 F | A3 F2 D | B,3 D2 F | G4 z2',
    },
    c: { chords: 'Bb C Dm Dm', piano: 'x-----------', accordion: 'x-----------' },
  },
  form: 'a b a b c',
};
/** For whoever has sat down at a table, and hears nobody. */
const alone: Song = {
  title: 'Торт режут, когда все',
  bpm: 60,
  level: 0.6,
  sections: { a: { chords: 'Dm Bb', piano: '1...3...5...3...' } },
  form: 'a',
};

const [bell, again, last] = moments.bells;
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [['room', 0, DURATION, 0.35]],
  music: [
    [dinner, 51.4, 92.4, 0.34, 1],
    [alone, 92.6, bell, 0.34, 0.6],
  ],
  effects: [
    // One hears it in every pause.
    ...steps(
      'tick',
      Array.from({ length: 108 }, (_, at) => at + 0.5),
      { level: 0.5, pan: -0.35 },
    ),
    ...TRACKS.flatMap((track) => steps('stepWood', track.footfalls, { level: 0.42 })),
    [moments.putDown, 'plate', { level: 0.35 }],
    ...steps('plate', [...moments.turns], { level: 0.16, pitch: 1.3 }),
    [22.9, 'crowdSighs', { level: 0.05, seconds: 0.8 }],
    [moments.tastes, 'splat', { level: 0.18, pitch: 1.2 }],
    [30.7, 'kiss', { level: 0.35, pitch: 0.8 }],
    [moments.hides, 'pop', { level: 0.3 }],
    [35.2, 'doorCreak', { level: 0.2, pitch: 1.4 }],
    ...steps('knock', [36.3, 36.42, 36.54, 36.66, 37.3, 37.42, 37.54, 37.66], { level: 0.12, pitch: 1.5 }),
    // Somebody goes past.
    ...moments.steps.map(
      (at, index) =>
        [
          at,
          'stepStone',
          { level: 0.35 + 0.3 * Math.sin((index / 6) * Math.PI), pan: -0.7, room: 3, seed: index + 1 },
        ] as const,
    ),
    [38.95, 'squeak', { level: 0.35, pitch: 0.6 }],
    [41.5, 'doorSlam', { level: 0.3, pitch: 0.9, pan: -0.5, room: 4 }],
    [42.3, 'doorCreak', { level: 0.2, pitch: 1.3 }],
    ...steps('bell', [...moments.strikes], { level: 0.55, pan: -0.35 }),
    ...courses.flatMap(({ dish, dips, eats }) =>
      dish === 'cake'
        ? []
        : ([
            [dips, 'glass', { level: 0.12, pitch: 1.6 }],
            [
              eats,
              dish === 'soup' ? 'gulp' : 'bite',
              { level: dish === 'pickles' ? 1 : 0.4, room: dish === 'pickles' ? 4 : 1 },
            ],
          ] as const),
    ),
    ...steps('boing', [53.5, 54.4, 55.2], { level: 0.1, pitch: 1.6 }),
    [72.35, 'gasp', { level: 0.4 }],
    [80.35, 'fuse', { level: 0.3, seconds: 1.6 }],
    [80.4, 'gasp', { level: 0.5, pitch: 1.1 }],
    ...steps('bite', [90, 90.7, 91.3], { level: 0.6, room: 4 }),
    [98.3, 'glass', { level: 0.2, pitch: 0.8 }],
    [bell, 'doorbell', { level: 1, pan: -0.4 }],
    [again, 'doorbell', { level: 1, pan: -0.4 }],
    [99.2, 'squeak', { level: 0.4, pitch: 0.6 }],
    ...steps('pop', [100.3, 101.1], { level: 0.35 }),
    [moments.winds - 0.05, 'scratch', { level: 0.2, pitch: 1.4 }],
    [moments.winds + 0.7, 'bell', { level: 0.2, pan: -0.2 }],
    [last, 'doorbell', { level: 1 }],
    [moments.opens, 'doorOpen', { level: 0.6 }],
    [moments.opens + 0.5, 'crowdCheers', { level: 0.3, seconds: 1.6 }],
  ],
  room: 1.2,
};
