import { steps } from '#kits/films/soundtrack.ts';
import { soundOf } from '../kit/reactor/listening.ts';
import * as script from './script.ts';

export const sound = soundOf(script, [
  [6.9, 'gasp', { level: 0.25, pitch: 0.8 }],
  [12.3, 'gulp', { level: 0.5 }],
  [13.1, 'gulp', { level: 0.45, seed: 2 }],
  [14.6, 'plate', { level: 0.4, pitch: 0.8, pan: 0.3 }],
  ...steps('swish', [18.6, 18.93, 19.26, 19.59, 19.92, 20.25], { level: 0.4, pitch: 0.55 }),
  [19.2, 'owl', { level: 0.4, pan: 0.2 }],
  [19.95, 'paper', { level: 0.6 }],
]);
