/*
 * Lays the soundtrack on the same clock as the picture: times are bars multiplied by `BAR`, or
 * hang on a named shot through `timeOf`. Cuts are taken from the timeline; times written by hand
 * have to follow the acts whenever these move. The song is added on top, performed from the score.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { performScore } from '#lib/music/perform-score.ts';
import { BAR } from './dance.ts';
import { score } from './music.ts';
import { DURATION, timeline, timeOf } from './script.ts';

const cuts = timeline.filter(({ from }) => from > 0).map(({ from }) => from / BAR);
/**
 * The bars where the set changes, the same cuts that flash in the picture. The list filters
 * `cuts`, so a shot that is moved loses its sound until its bar is changed here too.
 */
const flashes = cuts.filter((bar) => [8, 9, 11.5, 20, 21, 24, 25, 38].includes(bar)).map((bar) => bar * BAR);
/** The feet that she puts down in each bar of the dance. */
const footfalls = Array.from({ length: 34 }, (_, bar) => bar + 4)
  .filter((bar) => bar < 11 || (bar > 11 && bar < 20) || bar > 31)
  .flatMap((bar) => [bar * BAR, (bar + 0.5) * BAR]);

/**
 * Several times meet a movement: the cork at bar 26, when the revolver goes off, the knocks at
 * 0.62 of a bar, when the toy lands, and the door at 38.96, just after she has gone.
 */
export const sound: FilmSound = {
  duration: DURATION,
  beds: [['room', 0, 4 * BAR, 0.3]],
  effects: [
    [BAR - 0.1, 'doorOpen', { level: 0.5, pan: 0.6 }],
    ...steps(
      'stepFloor',
      [0.25, 0.42, 0.58, 0.74, 0.9].map((at) => (1 + at) * BAR),
      { level: 0.5, pan: 0.2 },
    ),
    [timeOf('ruler') + 0.5, 'swish', { level: 0.6 }],
    ...steps('stepWood', footfalls, { level: 0.22 }),
    ...steps('cloth', flashes, { level: 0.5 }),
    [timeOf('up') + 0.25, 'whoosh', { level: 0.5 }],
    [timeOf('down') + 0.32, 'paper', { level: 0.7 }],
    ...steps(
      'paper',
      [12, 12.5, 13, 13.5, 32, 32.5, 33, 33.5].map((bar) => bar * BAR),
      { level: 0.25 },
    ),
    ...steps(
      'crowdClaps',
      [14, 14.5, 34, 34.5].map((bar) => bar * BAR),
      { level: 0.14, seconds: 0.25 },
    ),
    ...steps(
      'knock',
      [21.62, 22.62, 23.62].map((bar) => bar * BAR),
      { level: 0.5, seconds: 0.1, pitch: 1.3 },
    ),
    [25.2 * BAR, 'reload', { level: 0.4 }],
    [26 * BAR, 'cork', { level: 1 }],
    [26 * BAR + 0.15, 'sparkle', { level: 0.35 }],
    [27.3 * BAR, 'gasp', { level: 0.35, pitch: 0.8 }],
    [31.5 * BAR, 'magic', { level: 0.3 }],
    ...steps(
      'stepFloor',
      [0.1, 0.27, 0.43, 0.6, 0.76].map((at) => (38 + at) * BAR),
      { level: 0.5, pan: 0.4 },
    ),
    [38.96 * BAR, 'doorClose', { level: 0.7, pan: 0.6 }],
    ...steps(
      'stepCarpet',
      [1.3, 1.42, 1.54, 1.66, 1.78].map((at) => (38 + at) * BAR),
      { level: 0.5 },
    ),
  ],
  // The score is performed when a track asks for it, at that track's own rate.
  more: (track) => track.addMusic(performScore(score, track.rate), 0, 0.85, 0, DURATION, 0.05),
  room: 0.8,
};
