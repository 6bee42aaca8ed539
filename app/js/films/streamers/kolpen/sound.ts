import { soundOf } from '../kit/reactor/listening.ts';
import * as script from './script.ts';

export const sound = soundOf(script, [
  [6.35, 'cloth', { level: 0.3 }],
  // What he hears is so loud that his desk hears it, too.
  [script.lands, 'bodyFall', { level: 0.7, pitch: 0.6, room: 2 }],
  [script.lands + 0.1, 'plate', { level: 0.3 }],
  [15.2, 'squeak', { level: 0.3, pitch: 0.5 }],
  [15.97, 'knock', { level: 0.5, pitch: 0.7, pan: 0.3 }],
  [15.98, 'boing', { level: 0.3, pitch: 0.8, pan: 0.3 }],
]);
