/*
 * Joins the speech, the timed noises and the music of the film into one sound description. Cast,
 * speech and length come from the script, the tune from the song.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { performScore } from '#lib/music/perform-score.ts';
import { cast, DURATION, speech } from './script.ts';
import { score } from './song.ts';

export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  effects: [
    ...steps('squeak', [19.15, 30.15], { level: 0.4, pitch: 0.8 }),
    ...steps('whoosh', [19.1, 30.1], { level: 0.35 }),
    [27.75, 'gulp', { level: 0.6 }],
    ...steps('squeak', [34.1, 34.5, 34.95, 35.35, 35.8, 36.2], { level: 0.22, pitch: 1.2 }),
    // Paint that was not dry, and paint that has found a new place.
    [36.8, 'splat', { level: 0.55, pitch: 0.8 }],
    [39.45, 'zip', { level: 0.5, pitch: 0.6 }],
    [39.55, 'splat', { level: 0.4, pitch: 1.3 }],
    [43.6, 'bucket', { level: 0.5, pan: 0.5, room: 3 }],
  ],
  // The score is performed only when `more` is called, because the sample rate is not known before
  // there is a track.
  more: (track) => track.addMusic(performScore(score, track.rate), 0, 0.85, 0, DURATION, 0.05),
};
