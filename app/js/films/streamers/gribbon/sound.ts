/*
 * Gives the village reaction its noises: a squeak, a run of bucket knocks that swells, and four
 * clangs, all handed to soundOf with the script.
 */
import { type EffectCue, steps } from '#kits/films/soundtrack.ts';
import { soundOf } from '../kit/reactor/listening.ts';
import * as script from './script.ts';

/** It starts next door with his second outburst, and comes nearer. */
const spinning: EffectCue[] = Array.from({ length: 34 }, (_, at) => {
  const near = at / 33;
  // Squaring near keeps three quarters of the growth for the second half: the level is 0.05 at 9.5
  // seconds, about 0.15 halfway and 0.45 at 14.85, just inside the fifteen seconds.
  return [
    9.5 + at * 0.162,
    'bucket',
    { level: 0.05 + near * near * 0.4, pitch: 0.42, pan: -0.8, seed: at + 1, room: 2 },
  ];
});

export const sound = soundOf(script, [
  [3.5, 'squeak', { level: 0.25, pitch: 0.5 }],
  ...spinning,
  ...steps('clang', [13.6, 13.95, 14.28, 14.62], { level: 0.3, pitch: 0.6, pan: -0.6 }),
]);
