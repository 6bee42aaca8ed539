/*
 * Lists the noises of the yard and makes two humming voices out of the movement of the necks. The
 * hums read the curves of script.ts and follow them by themselves, but the times under effects are
 * written by hand and must be moved along with the script.
 */
import type { FilmSound } from '#kits/films/soundtrack.ts';
import { duration, neckAt, otherNeckAt, speech, voices } from './script.ts';

/** How fast a neck grows or shrinks, in metres a second. */
const speedOf = (neck: (t: number) => number) => (t: number) => Math.abs(neck(t + 0.02) - neck(t - 0.02)) / 0.04;
/**
 * Measured across 0.04 seconds around t, so the curves are also asked slightly before 0 and after
 * the end.
 */
const [ownSpeed, otherSpeed] = [speedOf(neckAt), speedOf(otherNeckAt)];

export const sound: FilmSound = {
  duration,
  cast: voices,
  speech,
  room: 0.3,
  beds: [
    ['wind', 0, duration, 0.16],
    ['birds', 0, duration, 0.2, 0.5],
  ],
  effects: [
    [0.35, 'cloth', { level: 0.4 }],
    [0.7, 'cloth', { level: 0.4, seed: 2 }],
    [3.82, 'cork', { level: 0.7 }],
    [7.55, 'crow', { level: 0.35, pan: 0.6, room: 2 }],
    [12.02, 'pop', { level: 0.9 }],
    [12.06, 'knock', { level: 0.6, pitch: 1.3 }],
    [13.9, 'squeak', { level: 0.16 }],
    [17.35, 'knock', { level: 0.5, pitch: 1.3, seed: 2 }],
  ],
  more(track) {
    const { sampler: s } = track;
    // Somebody behind the sheds has been looking around for a while.
    const early = (t: number) => (t < 3.4 ? 0.5 + 0.5 * Math.sin(t * 2.6 - 0.6) : 0);
    const hum = (pitch: (t: number) => number, level: (t: number) => number) =>
      s.mix(s.tone(duration, pitch, level, 'triangle'), [s.tone(duration, (t) => pitch(t) * 2.01, level), 0, 0.35]);
    // Until 3.4 this neck does not move, so early alone makes him heard.
    const other = hum(
      (t) => 98 + 34 * otherNeckAt(t) + 26 * early(t),
      (t) => Math.min(1, otherSpeed(t) * 0.7 + early(t) * 0.8),
    );
    // Length sets the pitch, speed the loudness: a still neck is silent, and from about 1.43
    // metres a second the level stays at 1. At 3.02 the pitch is about 203.
    const own = hum(
      (t) => 82 + 40 * neckAt(t),
      (t) => Math.min(1, ownSpeed(t) * 0.7),
    );
    track.add(other, 0, 0.16, -0.5, 0.3);
    track.add(own, 0, 0.2, 0.05, 0.1);
  },
};
