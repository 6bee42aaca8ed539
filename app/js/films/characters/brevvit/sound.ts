/*
 * Sets out the film's sound in seconds: a city bed and the song throughout, with footsteps and
 * single effects on top. Footsteps follow the dance's beats through timeOf, the other cues are
 * fixed seconds or musical times.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { barTime, DURATION, PARTS, timeOf } from './dance.ts';
import { cast, speech } from './lines.ts';
import { song } from './music.ts';
import { BEAT } from './stairs.ts';

/**
 * Leaves out from and takes in to: beats(168, 219) gives beats 169 to 219, 51 steps. A backward
 * range gives none.
 */
const beats = (from: number, to: number): number[] =>
  Array.from({ length: Math.max(0, Math.floor(to - from)) }, (_, at) => timeOf(from + at + 1));
/**
 * After slice(1), PARTS[at] is the part before, so steps fill the gaps between parts, four beats
 * to a bar.
 */
const flights = PARTS.slice(1).flatMap(({ from }, at) => beats(4 * PARTS[at]!.to, 4 * from));
const two = beats(168, 219);

export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [['city', 0, DURATION, 0.16]],
  music: [[song, timeOf(0), DURATION, 0.85, 0.05]],
  effects: [
    [0.9, 'static', { level: 0.25, seconds: 0.3 }],
    [7.7, 'static', { level: 0.25, seconds: 0.2 }],
    ...steps('stepStone', flights, { level: 0.35 }),
    ...steps('stepStone', two, { level: 0.3, pan: -0.3, pitch: 0.8 }),
    ...steps(
      'stepStone',
      two.map((at) => at + 0.25),
      { level: 0.3, pan: 0.3, pitch: 1.2 },
    ),
    [55.1, 'whoosh', { level: 0.5, seconds: 0.7 }],
    [55.85, 'whoosh', { level: 0.5, seconds: 0.7, pitch: 1.15 }],
    ...[57.7, 60.9].map((at): EffectCue => [at, 'writing', { level: 0.5, seconds: 0.8, pan: 0.3 }]),
    [barTime(52.4), 'ding', { level: 0.7 }],
    [barTime(52.4) + 0.35, 'doorOpen', { level: 0.4 }],
    [timeOf(216) + BEAT * 2.4, 'writing', { level: 0.4, seconds: 0.5, pan: 0.3 }],
  ],
  room: 0.8,
};
