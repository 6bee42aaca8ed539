/*
 * Lists the noises of the visit, with cloth and touches panned left, and hands them to soundOf
 * with the script.
 */
import { soundOf } from '../kit/reactor/listening.ts';
import * as script from './script.ts';

/**
 * The switch takes its time from offAt and so moves with the darkness; the call at 19.1 is set by
 * hand to come after it.
 */
export const sound = soundOf(script, [
  [0.3, 'squeak', { level: 0.2, pitch: 0.5 }],
  [9.4, 'cloth', { level: 0.3, pan: -0.7 }],
  [11.4, 'cloth', { level: 0.2, pan: -0.4 }],
  // It smells at him.
  [12.75, 'swish', { level: 0.35, pitch: 0.7, pan: -0.2 }],
  [13.4, 'slap', { level: 0.18, pitch: 0.8, pan: -0.2 }],
  [16.2, 'cloth', { level: 0.25, pan: -0.3 }],
  [script.offAt, 'switch', { level: 0.8 }],
  [19.1, 'elephant', { level: 0.35, pan: -0.5, room: 2 }],
]);
