/*
 * Works out the state of the scene for a given second: the shot, the face, the body, the card, the
 * microphone and the flash. It is a pure function of time, built from ramps, sines and the spoken
 * lines, so jumping about in the film gives the same pictures as playing it. film.ts only draws
 * what it returns.
 */
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { ring } from '#kits/films/tracks.ts';
import { clamp } from '#lib/numbers.ts';
import type { CloseUp } from './art.ts';
import { duration, moments, speech } from './script.ts';

/** `zoom` leads from one size to another during the shot. */
export const SHOTS: readonly { from: number; key: CloseUp | 'poster' | 'dima'; zoom: readonly [number, number] }[] = [
  { from: 0, key: 'closeA', zoom: [1.0, 1.07] },
  { from: 10.4, key: 'closeB', zoom: [1.0, 1.03] },
  { from: 17.9, key: 'closeA', zoom: [1.04, 1.04] },
  { from: 28.4, key: 'closeB', zoom: [1.0, 1.03] },
  { from: 33.2, key: 'closeA', zoom: [1.06, 1.08] },
  { from: 36.1, key: 'closeB', zoom: [1.0, 1.16] },
  { from: 43.1, key: 'closeA', zoom: [1.0, 1.0] },
  { from: moments.poster, key: 'poster', zoom: [1.12, 1.02] },
  { from: 52.7, key: 'dima', zoom: [1.0, 1.12] },
];

/** Photographers. */
export const FLASHES = [1.5, 2.1, 8.6, 9.1, 9.3, 13.9, 20.3, 29.9, 32.9, 44.3, 45.1];
/**
 * Takes the strongest flash and not the sum, so two close ones never exceed 0.34. At 9.3 the flash
 * from 9.1 is down to about 0.04 and the new one wins.
 */
export const flashAt = (t: number): number =>
  FLASHES.reduce((most, at) => Math.max(most, t >= at ? 0.34 * Math.exp(-(t - at) * 11) : 0), 0);

const isTalking = (who: string, t: number) =>
  speech.some((line) => line.who === who && t > line.at - 0.1 && t < line.end);

/** −1 to 1: to the left of the picture and to the right, up and down. */
export function gazeAt(t: number): readonly [number, number] {
  if (t > 7.5 && t < 10.1) return [-0.85, -0.95];
  if (t > moments.wakes && t < 39.6) return [0.02, 0.04];
  if (t >= 39.6) return [0.8, 0];
  if (isTalking('mark', t) || within(t, moments.turns[0], 28, 0.1) > 0.5) {
    // Along a line, and back to the next one.
    const along = K.frac(t / 0.95);
    // A line takes 0.95 seconds: 86 percent of it from left to right, the rest for the quick way
    // back. At 0.43 he is in the middle going right, at 0.93 in the middle coming back.
    return [lerp(-0.6, 0.6, along < 0.86 ? along / 0.86 : 1 - (along - 0.86) / 0.14), 0.95];
  }
  return isTalking('host', t) ? [0.85, 0.05] : [0.1, K.frac(t * 0.31) < 0.5 ? 0.9 : 0.1];
}

export function stage(time: number) {
  const t = clamp(time, 0, duration);
  // The first shot starts at 0 and t is never below it, so a shot is always found.
  const shot = SHOTS.findLastIndex(({ from }) => from <= t);
  const { key, zoom, from } = SHOTS[shot]!;
  // The share of the shot that has passed. The last one has no successor and ends with the film.
  const u = (t - from) / ((SHOTS[shot + 1]?.from ?? duration) - from);
  const voice = mouthOf(speech, 'mark', t);
  const proud = within(t, 7.4, 10.2, 0.35);
  const wakes = rise(t, moments.wakes, moments.wakes + 0.6);
  const alarmed = rise(t, 42.5, 42.9);
  // Two clocks of 3.3 and 5.1 seconds, each shutting the eyes for about 0.15, keep the blinking
  // from looking regular.
  const blink = Math.max(K.frac(t / 3.3) < 0.045 ? 1 : 0, K.frac(t / 5.1 + 0.4) < 0.03 ? 1 : 0);
  // The whole run takes 0.42 seconds. After 0.28 of it he stands 34 to the right, and at the end
  // he is at -1016, beyond the -1000 where film.ts stops drawing him.
  const runs = clamp((t - moments.runs) / 0.42);
  const [turnsFrom, turnsTo] = moments.turns;
  // Reading gives lids of 0.2 + 0.3 * 0.95, about 0.49. Alarm takes them below 0, hence the clamp,
  // and also suppresses the blinks. As he starts to run, card.low drops to 0 and card.fallen takes
  // over.
  return {
    t,
    shot,
    key,
    zoom: lerp(zoom[0], zoom[1], ease(u)),
    voice,
    gaze: gazeAt(t),
    /** 0 open, 1 shut. */
    lids: Math.max(
      blink * (1 - alarmed),
      clamp(0.2 + 0.3 * Math.max(0, gazeAt(t)[1]) + 0.18 * proud - 0.1 * wakes - 0.3 * alarmed, 0, 1),
    ),
    brows: {
      up: 0.25 * voice.open + 0.75 * proud + 0.35 * wakes + 1.5 * alarmed,
      worry: 0.75 * wakes * (1 - 0.3 * alarmed),
    },
    head: {
      turn: 0.012 * Math.sin(t * 0.9) - 0.075 * proud + 0.035 * wakes * Math.sin(t * 0.6) + 0.02 * voice.open,
      x: 3 * Math.sin(t * 0.7) - 7 * proud,
      y: 2.2 * Math.sin(t * 1.3) + 3.5 * voice.open - 9 * proud - 5 * alarmed,
    },
    /** Back a little, then out of the picture. */
    away: runs > 0 ? (runs < 0.28 ? 34 * ease(runs / 0.28) : 34 - 1050 * ((runs - 0.28) / 0.72) ** 2) : 0,
    card: {
      /** 1 the official side, −1 the other; between them it is turned. */
      side: Math.cos(Math.PI * rise(t, turnsFrom, turnsTo)),
      low: 46 * wakes * (t < moments.runs ? 1 : 0),
      fallen: clamp((t - moments.runs) / 2.3),
    },
    /** How near the microphone is to him. */
    mic: clamp(
      0.5 + 0.5 * rise(t, 3.4, 4) - 0.5 * (isTalking('host', t) ? 1 : 0) + 0.05 * ring(t, moments.runs, 1.6, 2),
    ),
    flash: flashAt(t),
  };
}
export type Stage = ReturnType<typeof stage>;
