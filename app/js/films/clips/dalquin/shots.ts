/*
 * Turns bars of the song into seconds and lays the camera takes over the whole length of the film.
 * The tempo, the first beat and the moments around midnight are fixed here, and the takes are
 * built from them. Up to midnight the takes are counted in bars, after it in seconds.
 */
import type { Shot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

/**
 * Tempo, first beat and length repeat the bpm, offset and duration of the score. `bar` counts with
 * these numbers, `beatAt` comes from the score, so both places must change together.
 */
export const BPM = 132;
export const BEAT0 = 1.2;
export const DURATION = 215;
export const song = new SongTime(score);
export const music = song.reader;
/**
 * Called bare, without `song` before it, so it must not depend on `this`.
 */
export const { beatAt } = song;
/** When a bar begins. */
export const bar = (count: number): number => BEAT0 + (count * 240) / BPM;

/** The last chord is the first of twelve strokes. */
export const MIDNIGHT = bar(108);
/** Seconds from one stroke to the next. */
export const STROKE = 0.96;
/**
 * Twelve strokes have eleven gaps: 197.56 + 10.56 = 208.12 s.
 */
export const LAST_STROKE = MIDNIGHT + 11 * STROKE;
/** He cannot sleep: now she snores. */
export const AGAIN = 211.5;

export interface Take extends Shot {
  /** How strongly the stained glass glows. */
  glass: number;
}
/**
 * Lays takes end to end from a given bar. With 3 and lengths 2, 1.5, 1.5 the takes begin at bars
 * 3, 5 and 6.5, and the last one ends at bar 8.
 */
const cut = (from: number, glass: number, ...cuts: readonly (readonly [cam: string, bars: number])[]): Take[] => {
  let at = from;
  return cuts.map(([cam, bars]) => {
    // Must be read before `at` moves on. The next take computes its start from the same bar count,
    // so no gap can open between them.
    const start = bar(at);
    at += bars;
    return { scene: 'square', cam, start, end: bar(at), glass };
  });
};
/**
 * In order and without gaps: each group's lengths must add up to the starting bar of the next
 * group, which is written out by hand.
 */
export const SHOTS: readonly Take[] = [
  { scene: 'square', cam: 'roofs', start: 0, end: bar(3), glass: 0.15 },
  ...cut(3, 0.3, ['dial', 2], ['staff', 1.5], ['open', 1.5]),
  ...cut(
    8,
    0.35,
    ['near', 2],
    ['window0', 2],
    ['far', 2],
    ['window1', 2],
    ['count', 2],
    ['window2', 2],
    ['up', 2],
    ['window3', 2],
  ),
  ...cut(24, 1, ['wide', 2], ['low', 2], ['face', 2], ['orbit', 2], ['hands', 2], ['top', 2], ['side', 2], ['pull', 2]),
  ...cut(40, 0.6, ['square', 2], ['tails', 2]),
  ...cut(
    44,
    0.35,
    ['strum', 2],
    ['window4', 2],
    ['robot', 2],
    ['window5', 2],
    ['spoon', 2],
    ['window6', 2],
    ['paws', 2],
    ['window7', 2],
  ),
  ...cut(60, 1, ['wide2', 2], ['low2', 2], ['face2', 2], ['orbit2', 2]),
  ...cut(68, 1, ['window8', 1], ['slipper', 2], ['mirror', 1], ['side2', 2], ['pull2', 2]),
  ...cut(76, 0.9, ['spin1', 2], ['spin2', 1], ['alarm', 2], ['spin3', 1], ['spin4', 2]),
  ...cut(84, 0.2, ['alone', 2], ['window8', 2], ['below', 2], ['count8', 2]),
  ...cut(
    92,
    0.5,
    ['hush', 2],
    ['whisper', 2],
    ['square', 2],
    ['tiptoe', 2],
    ['loud', 2],
    ['low', 1],
    ['top', 1],
    ['orbit', 2],
    ['oops', 2],
  ),
  { scene: 'square', cam: 'strike', start: MIDNIGHT, end: MIDNIGHT + 2.4, glass: 0.6 },
  { scene: 'square', cam: 'pillow', start: MIDNIGHT + 2.4, end: MIDNIGHT + 6.7, glass: 0.4 },
  { scene: 'square', cam: 'lies', start: MIDNIGHT + 6.7, end: LAST_STROKE + 0.5, glass: 0.15 },
  { scene: 'square', cam: 'dark', start: LAST_STROKE + 0.5, end: DURATION, glass: 0 },
];
