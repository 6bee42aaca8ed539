/*
 * Lists the noises of the film by their second and lays the song under them. Times that hang on
 * the story come from the script and the stream, so their sounds move along when those constants
 * change; the plain numbers have to be moved by hand.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { performScore } from '#lib/music/perform-score.ts';
import { breaks, cast, DURATION, speech, trips } from './script.ts';
import { score } from './song.ts';
import { paidAt } from './stream.ts';

/**
 * A sound that follows an event is written as an offset from it, such as the tape stop 0.35
 * seconds after the payment.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [['room', 0, DURATION, 0.5]],
  effects: [
    [0.4, 'knock', { level: 0.5, pitch: 0.8 }],
    [0.75, 'squeak', { level: 0.25 }],
    [paidAt, 'till', { level: 0.9 }],
    [paidAt + 0.35, 'tapeStop', { level: 0.5 }],
    [91.2, 'gulp', { level: 0.6 }],
    ...steps('stepWood', [92.9, 93.3, 93.7, 94.1], { level: 0.5, pan: -0.2 }),
    [trips, 'swish', { level: 0.6, pan: -0.3 }],
    [trips + 0.1, 'boing', { level: 0.25, pan: -0.3 }],
    [95.35, 'bodyFall', { level: 0.8, pan: -0.4 }],
    [97.4, 'whoosh', { level: 0.4, pan: 0.4 }],
    [98.2, 'cloth', { level: 0.5, pan: 0.1 }],
    [99, 'plate', { level: 0.7, pitch: 0.5 }],
    // One floor below.
    [102.35, 'glass', { level: 0.75, pitch: 0.8, room: 3 }],
    [103.3, 'crash', { level: 0.5, pitch: 0.7, room: 3 }],
    [103.95, 'paper', { level: 0.6, pan: 0.4 }],
    [breaks + 0.14, 'bodyFall', { level: 1, pitch: 0.7, pan: -0.3 }],
    [breaks + 0.2, 'doorCreak', { level: 0.5, pitch: 0.7, pan: -0.3 }],
    [106.2, 'knock', { level: 0.35, pitch: 0.6, room: 2 }],
    [108.9, 'coin', { level: 0.6 }],
  ],
  // The song is performed at the rate of the track it is added to, so this has to wait until there
  // is a track.
  more: (track) => track.addMusic(performScore(score, track.rate), 0, 0.8, 0, DURATION, 0.05),
};
