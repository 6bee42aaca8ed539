/*
 * Sets out what is heard in one film: a battle tune, a fan that runs from start to end, the speech
 * and a list of timed effects. Times are seconds of the film; the turning points come from the
 * script and the game, the others are plain numbers. The tune plays faintly up to GAME[0], louder
 * up to ringsAt, is silent until CALL[1] and then returns until wins.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { ringsAt } from './game.ts';
import { CALL, cast, DURATION, GAME, speech, wins } from './script.ts';

/** What the game plays for those who are about to win. */
const battle: Song = {
  title: 'Последний удар',
  bpm: 148,
  level: 0.7,
  sections: {
    a: {
      chords: 'Em Em C D',
      kick: 'X..xX..xX..xX.xx',
      snare: '....X.......X...',
      synthBass: 'r.rr.rr.r.rr.rf.',
      strings: 'x---------------',
      brass: 'x.....x...x.....',
      lead: 'e2 g b3 a | g2 e g4 z | c2 e g3 e | ^f2 a d4 z',
    },
  },
  form: 'a a a a a a',
};

/**
 * Effects bound to ringsAt, CALL[1] and wins move with those values, while plain numbers have to
 * be moved by hand. The list isn't in order of time, because steps places one effect at several
 * moments: a slideDown at 24.65 stands before a squeak at 7.5.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [['fan', 0, DURATION, 0.4]],
  music: [
    [battle, 0, GAME[0], 0.14, 0.3],
    [battle, GAME[0], ringsAt, 0.5, 0.05],
    [battle, CALL[1], wins, 0.45, 0.05],
  ],
  effects: [
    ...steps('typing', [0.2, 2.6, 5.9, 10.4], { level: 0.35, seconds: 1.2, pan: 0.1 }),
    // The chair lets its air out, and says so.
    ...steps('slideDown', [6.95, 10.25, 24.65], { level: 0.2, pitch: 0.6 }),
    ...steps('squeak', [7.5, 10.7, 25.1], { level: 0.3, pitch: 0.55 }),
    ...steps('sword', [16.2, 17.9], { level: 0.8 }),
    ...steps('hurt', [16.3, 18], { level: 0.4, pitch: 0.6 }),
    [20, 'charge', { level: 0.45 }],
    ...steps('mobile', [ringsAt, 22.9, 25], { level: 0.55 }),
    [23.75, 'cloth', { level: 0.4 }],
    [26.2, 'knock', { level: 0.9, pitch: 0.7 }],
    [27.8, 'accept', { level: 0.6 }],
    ...steps('slideDown', [31.2, 33.2, 37.5], { level: 0.22, pitch: 0.55 }),
    [41.7, 'squeak', { level: 0.5, pitch: 0.6 }],
    [CALL[1], 'click', { level: 0.6 }],
    [44.75, 'sword', { level: 0.9 }],
    [wins, 'victory', { level: 0.8 }],
    [wins + 0.05, 'boing', { level: 0.4, pitch: 0.6 }],
    [46.5, 'slideDown', { level: 0.3, pitch: 0.45 }],
    [47.6, 'squeak', { level: 0.35, pitch: 0.5 }],
  ],
  room: 0.6,
};
