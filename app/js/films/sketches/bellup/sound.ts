import type { EffectCue, FilmSound } from '#kits/films/soundtrack.ts';
import { voice } from '#kits/films/speech.ts';
import { duration, speech } from './script.ts';

/** An elephant says something from far away. */
const trumpets: EffectCue[] = [
  [20.2, 'elephant', { level: 0.16, pan: 0.5, room: 3 }],
  [45, 'elephant', { level: 0.2, pan: -0.6, pitch: 0.85, seed: 2, room: 3 }],
  [61.9, 'elephant', { level: 0.14, pan: 0.6, pitch: 1.1, seed: 3, room: 3 }],
];
/** His fingers on the camera. */
const fingers = [0.12, 0.45, 0.9, 59, 59.35, 59.8, 72.9, 73.6, 74.2, 74.9, 75.5].map(
  (at, index): EffectCue => [at, 'stepCarpet', { level: 0.9, pan: ((index % 3) - 1) * 0.3, seed: index + 1 }],
);

/** The zoo on a Saturday morning. */
export const sound: FilmSound = {
  duration,
  cast: { harnel: voice('man', { size: 1.02, breath: 0.1 }) },
  speech,
  beds: [
    ['forest', 0, duration, 0.5],
    ['crowdTalks', 0, duration, 0.07, 0.3],
  ],
  effects: [...trumpets, ...fingers, [75.7, 'switch']],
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
