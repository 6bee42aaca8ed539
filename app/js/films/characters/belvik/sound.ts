/*
 * Lays beds of background noise and single effects under the speech, on the same clock as the
 * picture. The beds change at the cuts in script.ts, and the engine moves from the left in the
 * depot to the right in the bedroom. These times are written out here, not imported, so a cut or a
 * waking moved there has to be moved here too.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { cast, DURATION, speech } from './lines.ts';

const snores = (times: readonly number[]): EffectCue[] => steps('snore', times, { level: 0.42, pitch: 0.85 });
/** The thing beside him trembles. */
const buzzes = [0.7, 1.4, 2.1, 2.8].map(
  (at): EffectCue => [at, 'servo', { level: 0.22, pitch: 0.5, seconds: 0.4, pan: 0.3 }],
);

/**
 * The boings come 0.05 seconds after each waking, and the brakes at 25.1 match BRAKE. The fourteen
 * footsteps run from 19 to 20.69, while the passengers are going out to the bus.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['room', 0, DURATION, 0.3],
    ['clock', 0, 3.4, 0.2],
    ['engine', 3.4, 7.6, 0.1, -0.2],
    ['crowdTalks', 3.4, 7.6, 0.07],
    ['engine', 11.4, 14.1, 0.1, -0.2],
    ['engine', 18.4, 22.4, 0.2, -0.2],
    ['engine', 14.3, 18.4, 0.05, 0.5],
    ['engine', 22.4, 26.6, 0.1, 0.5],
    ['clock', 26.6, 32.2, 0.25],
    ['crickets', 32.2, DURATION, 0.08],
  ],
  effects: [
    ...snores([0.3, 2.4, 32.4]),
    ...buzzes,
    [3.45, 'slap', { level: 0.3, pitch: 0.7 }],
    [5.35, 'ding', { level: 0.2 }],
    [7.9, 'cloth', { level: 0.5 }],
    [9.25, 'boing', { level: 0.35, pitch: 0.7 }],
    [9.3, 'gasp', { level: 0.3, pitch: 0.7 }],
    [13, 'crowdSighs', { level: 0.25, seconds: 1 }],
    [17.7, 'zip', { level: 0.35, pitch: 0.6 }],
    [18.5, 'doorClose', { level: 0.35, pan: 0.5 }],
    [18.6, 'crowdGasps', { level: 0.35, seconds: 1 }],
    ...steps(
      'stepStone',
      Array.from({ length: 14 }, (_, at) => 19 + at * 0.13),
      { level: 0.25, pan: 0.4 },
    ),
    [20.5, 'doorSlam', { level: 0.35, pan: 0.5 }],
    [20.9, 'engineStart', { level: 0.4, pan: -0.2 }],
    [25.1, 'brakes', { level: 0.3, pitch: 0.9 }],
    [26, 'doorbell', { level: 0.16 }],
    [31.3, 'ding', { level: 0.2 }],
    [33, 'brakes', { level: 0.4, pan: -0.5 }],
    [33.7, 'horn', { level: 0.5, pan: -0.5, seconds: 0.5 }],
    [34.15, 'boing', { level: 0.35, pitch: 0.7 }],
    [35.1, 'crowdClaps', { level: 0.3, seconds: 0.9, pan: -0.5 }],
  ],
  room: 0.6,
};
