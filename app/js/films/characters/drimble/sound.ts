/*
 * Times the sounds of one film: a quiet bed of birds runs from 0 to DURATION, and the effects
 * stand in order of their start times, so a change of timing in the script means moving the
 * matching cues here by hand.
 */
import type { FilmSound } from '#kits/films/soundtrack.ts';
import { cast, speech } from './lines.ts';
import { DURATION } from './script.ts';

export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [['birds', 0, DURATION, 0.35]],
  effects: [
    [0.05, 'click', { level: 0.4 }],
    [2.45, 'bird', { level: 0.35, pan: 0.4 }],
    [4.85, 'bird', { level: 0.3, pan: 0.4, pitch: 1.1 }],
    [7.6, 'bird', { level: 0.35, pan: 0.4, pitch: 0.95 }],
    [8.62, 'ding', { level: 0.25, pitch: 1.5 }],
    [10.9, 'bird', { level: 0.3, pan: 0.4 }],
    [12.7, 'whoosh', { level: 0.45 }],
    [13.15, 'ding', { level: 0.3 }],
    [15.34, 'hangUp', { level: 0.9, pan: -0.3 }],
    [15.45, 'fly', { level: 0.25, seconds: 0.4, pan: 0.5 }],
    [15.56, 'slideDown', { level: 0.14, seconds: 0.35 }],
  ],
  room: 0.25,
};
