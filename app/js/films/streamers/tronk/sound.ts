/*
 * Adds this film's own noises to its script; the gulps fall within the first showing of the mug,
 * the drip where it is turned over.
 */
import { soundOf } from '../kit/reactor/listening.ts';
import * as script from './script.ts';

export const sound = soundOf(script, [
  [0.1, 'squeak', { level: 0.2, pitch: 0.5 }],
  [13.55, 'plate', { level: 0.25, pitch: 0.8 }],
  [14, 'gulp', { level: 0.7 }],
  [14.5, 'gulp', { level: 0.7, seed: 2 }],
  [15, 'gulp', { level: 0.7, seed: 3 }],
  [16.7, 'gulp', { level: 0.8, seed: 4, pitch: 0.9 }],
  [18.2, 'drip', { level: 0.7 }],
  [22.4, 'frog', { level: 0.35, pitch: 0.8 }],
  [23.2, 'sparkle', { level: 0.3 }],
]);
