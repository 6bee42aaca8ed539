/*
 * Builds the soundtrack of a looping film: a short song, one voice cast with its speech, a room
 * bed and a list of timed effects. The data are fixed when the module loads; the song is only
 * rendered when `more` runs, because it needs the track's sample rate. Times are in seconds and
 * take their limits from DURATION and ROUND.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { renderSong } from '#lib/music/performance.ts';
import { cast, speech } from './lines.ts';
import { DURATION, ROUND } from './walk.ts';

/** Seven bars that end on a question, which the first one answers: nobody can tell where it begins. */
const song: Song = {
  title: 'По коридору',
  bpm: 120,
  swing: 0.24,
  level: 0.9,
  sections: {
    round: {
      chords: 'Dm7 G7 CM7 Am7 Dm7 G7 E7,A7',
      upright: 'r...t...f...a...',
      brush: '....x.......x...',
      ride: 'x...x.o.x...x.o.',
      softKick: 'o...o...o...o...',
      rhodes: '......x-......x-',
      vibes: 'a2 f d f2 a2 | b2 g f d2 f2 | e4 g2 e2 | c2 e2 a2 g2 | f2 a f d4 | d2 f2 b2 a2 | ^g2 b2 a2 ^c2',
      guitar: '....o.......o...',
    },
  },
  form: 'round',
};

/** Longer than the film: the end of a sound fades, and here nobody may hear one. */
const TAIL = 0.3;

/**
 * Footsteps fall every half second from 0 to DURATION inclusive, which is one per beat at the
 * song's 120 bpm. The effects after them are not sorted by time.
 */
export const sound: FilmSound = {
  duration: DURATION + TAIL,
  cast,
  speech,
  beds: [['room', -3, DURATION + 4, 0.25]],
  effects: [
    ...steps(
      'stepCarpet',
      Array.from({ length: 2 * DURATION + 1 }, (_, at) => at / 2),
      { level: 0.9, seed: 3, pitch: 1 },
    ),
    [3.7, 'whoosh', { level: 0.25, seconds: 0.6 }],
    [4.4, 'typing', { level: 0.2, seconds: 1.2, pan: -0.4 }],
    [5.9, 'drill', { level: 0.12, seconds: 0.9, pan: -0.5 }],
    [7.7, 'paper', { level: 0.5, pan: -0.4 }],
    [8.3, 'typing', { level: 0.4, seconds: 1.6, pan: -0.4 }],
    [10.1, 'telephone', { level: 0.16, seconds: 0.8, pan: -0.5 }],
    [1.2, 'drip', { level: 0.5, pan: -0.4, seconds: 1.4 }],
    [3.55, 'pop', { level: 0.7, pan: -0.5 }],
    [3.98, 'boing', { level: 0.7, pan: -0.1 }],
    [8.8, 'click', { level: 0.5, pan: -0.3 }],
    [14, 'drip', { level: 0.5, pan: -0.4, seconds: 0.9 }],
    [17.1, 'whoosh', { level: 0.25, seconds: 0.6, pan: 0.2 }],
    [17.98, 'boing', { level: 0.7, pan: -0.1 }],
    [18.4, 'typing', { level: 0.2, seconds: 1.2, pan: -0.4 }],
    [20.3, 'paper', { level: 0.5, pan: 0.3 }],
    [22.2, 'typing', { level: 0.4, seconds: 1.6, pan: -0.4 }],
    [24.1, 'telephone', { level: 0.16, seconds: 0.8, pan: -0.5 }],
    [24.5, 'drill', { level: 0.12, seconds: 0.9, pan: -0.5 }],
  ],
  room: 0.4,
  more(track) {
    const round = renderSong(song, track.rate, { loop: true });
    // The song is rendered once and placed three times. The pass that starts at DURATION is cut at
    // DURATION + TAIL, so the last 0.3 seconds carry the song's opening.
    for (const from of [0, ROUND, DURATION])
      track.addMusic(round, from, 0.8, from, Math.min(from + ROUND, DURATION + TAIL), 0.0005);
  },
};
