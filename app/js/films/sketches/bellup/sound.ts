import type { EffectCue, FilmSound } from '#kits/films/soundtrack.ts';
import { voice } from '#kits/films/speech.ts';
import { duration, speech, switchedOff } from './script.ts';

/** An elephant says something from far away. */
const trumpets: EffectCue[] = [
  [20.2, 'elephant', { level: 0.32, pan: 0.5, room: 3 }],
  [45, 'elephant', { level: 0.4, pan: -0.6, pitch: 0.85, seed: 2, room: 3 }],
  [61.9, 'elephant', { level: 0.28, pan: 0.6, pitch: 1.1, seed: 3, room: 3 }],
];
/** His fingers on the camera. */
const fingers = [0.12, 0.45, 0.9, 59, 59.35, 59.8, 72.9, 73.6, 74.2, 74.9, 75.5].map(
  (at, index): EffectCue => [at, 'stepCarpet', { level: 0.9, pan: ((index % 3) - 1) * 0.3, seed: index + 1 }],
);

/** What goes on behind him can be heard a little, too. He does not listen. */
const mischief: EffectCue[] = [
  ...[29.9, 43.7].map(
    (at, index): EffectCue => [at, 'bodyFall', { level: 0.25, pan: -0.6, pitch: 0.6, seed: index + 1, room: 2 }],
  ),
  [35.8, 'helicopter', { level: 0.16, pan: -0.6, pitch: 0.7, seconds: 7.6 }],
  // A log that comes down on a trunk.
  ...Array.from(
    { length: 9 },
    (_, at): EffectCue => [(60 + at) / 1.15, 'knock', { level: 0.22, pan: -0.5, pitch: 0.6, seed: at + 1, room: 2 }],
  ),
  ...Array.from(
    { length: 7 },
    (_, at): EffectCue => [
      64.4 + at * 0.62,
      'stepGravel',
      { level: 0.55, pan: -0.6 - at * 0.05, pitch: 0.45, seed: at + 1 },
    ],
  ),
];

/** The zoo on a Saturday morning. */
export const sound: FilmSound = {
  duration,
  cast: { harnel: voice('man', { size: 1.02, breath: 0.1 }) },
  speech,
  beds: [
    ['forest', 0, duration, 0.5],
    ['crowdTalks', 0, duration, 0.07, 0.3],
  ],
  effects: [...trumpets, ...fingers, ...mischief, [switchedOff, 'switch']],
  room: 0.3,
  more(track) {
    const { sampler: s } = track;
    // The motor of the camera.
    track.add(
      s.tone(duration, 247, (time) => 0.5 + 0.2 * Math.sin(time * 31)),
      0,
      0.004,
      0,
      0,
      'beds',
    );
    // What an elephant's stomach says is more felt than heard.
    const stomach = s.tone(1.6, 34, (time) => Math.sin(2 * Math.PI * 9 * time) ** 2 * Math.sin((time / 1.6) * Math.PI));
    for (const at of [26.8, 50.8]) track.add(stomach, at, 0.16);
  },
};
