/*
 * Turns the score into the clip's list of shots. One SongTime made from the score converts beats
 * into seconds, `bar` does the same for bars of four beats, and `cut` strings rows of scene,
 * camera and length into shots that follow one another. SHOTS joins these strings, and its last
 * shot runs from bar 97 to the end of the score. The scene and camera names are the keys by which
 * world.ts chooses its poses, so a name changed here has to be changed there too.
 */
import type { Shot as AnyShot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

export const DURATION = score.duration;
export const song = new SongTime(score);
export const music = song.reader;
export const { beatAt } = song;
/** When a bar begins. */
export const bar = (count: number): number => song.timeOf(count * 4);

/** A word that jumps into the picture: where, how large, how aslant. */
export type Word = readonly [text: string, x: number, y: number, colour: string, size?: number, turn?: number];
export interface Shot extends AnyShot {
  word?: Word;
  /** Seconds until it comes. */
  wordAt?: number;
  /** The light of something that goes wrong, for the first half of each beat. */
  alarm?: boolean;
}

type Cut = readonly [scene: string, cam: string, bars: number, more?: Partial<Shot>];
/** One camera after the other, each for so many bars. */
const cut = (from: number, ...cuts: readonly Cut[]): Shot[] => {
  // A running count in bars, not seconds. The end of a shot and the start of the next come from
  // the same `bar(at)`, so no gap can open between them. From bar 4, lengths of 1.5 and 2.5 give
  // bars 4 to 5.5 and 5.5 to 8.
  let at = from;
  return cuts.map(([scene, cam, bars, more]) => {
    const start = bar(at);
    at += bars;
    // `more` is spread last, so a start or end given in it would win over the computed one.
    return { scene, cam, start, end: bar(at), ...more };
  });
};

const red = '#ff4030';
const yellow = '#ffd83a';
const white = '#ffffff';

/**
 * Every `cut` begins at a bar written out by hand, so its lengths must add up to the number that
 * the next one begins with. From bar 28 they are 2 + 1 + 1 + 2 + 1 + 0.25 + 0.75 = 8, which leads
 * to 36. Lengthening one shot means shortening a neighbour or moving whatever follows.
 */
export const SHOTS: readonly Shot[] = [
  { scene: 'flat', cam: 'sunrise', start: 0, end: bar(2) },
  ...cut(2, ['flat', 'snap', 1], ['flat', 'proud', 1]),
  // He gets up, and the sun shines.
  ...cut(4, ['flat', 'sunrise', 1.5], ['flat', 'blind', 2.5], ['flat', 'fridge', 2], ['flat', 'note', 2]),
  ...cut(12, ['flat', 'clip', 2], ['flat', 'snow', 2], ['flat', 'match', 1], ['flat', 'leg', 3]),
  ...cut(
    20,
    ['street', 'folk', 1],
    ['street', 'face', 1],
    ['street', 'girls', 1],
    ['street', 'face2', 1],
    ['street', 'wide', 2],
    ['street', 'lean', 2],
  ),
  // Something is heard in the shop.
  ...cut(
    28,
    ['burst', 'shop', 2],
    ['burst', 'puk', 1, { word: ['ПУК!', 0.74, 0.26, yellow, 0.27, -0.12], alarm: true }],
    ['burst', 'stare', 1],
    ['burst', 'show', 2],
    ['burst', 'puk2', 1],
    ['burst', 'puk3', 0.25, { word: ['ПУК', 0.24, 0.3, white, 0.16, -0.2] }],
    ['burst', 'bow', 0.75],
  ),
  ...cut(
    36,
    ['pool', 'swim', 2],
    ['pool', 'peeSwim', 2],
    ['pool', 'surface', 1],
    ['pool', 'deck', 1],
    ['pool', 'nobody', 2],
  ),
  ...cut(
    44,
    ['burst', 'belly', 1],
    ['burst', 'face', 1],
    ['burst', 'back', 1],
    ['burst', 'nani', 1, { word: ['НАНИ?!', 0.3, 0.26, red, 0.22, -0.1], alarm: true }],
    ['burst', 'cool', 0.5, { word: ['ТЯНЬ', 0.24, 0.28, white, 0.2, -0.2] }],
    ['burst', 'cool2', 0.5, { word: ['ТЯЯНЬ', 0.74, 0.26, yellow, 0.23, 0.14] }],
    ['burst', 'cool3', 0.5, { word: ['ТЯЯЯНЬ', 0.36, 0.2, red, 0.25, -0.08] }],
    ['burst', 'cool4', 0.5, { word: ['ТЯЯЯЯНЬ', 0.5, 0.83, white, 0.29, 0.04] }],
    ['burst', 'flex', 2],
  ),
  ...cut(
    52,
    ['burst', 'hammer', 1],
    ['burst', 'bzdyn', 1, { word: ['БЗДЫНЬ!', 0.34, 0.2, yellow, 0.25, -0.1], alarm: true }],
    ['burst', 'prize', 1],
    ['burst', 'gone', 1],
  ),
  ...cut(56, ['bridge', 'step', 2], ['bridge', 'back', 2], ['bridge', 'town', 2], ['bridge', 'friend', 2]),
  ...cut(
    64,
    ['bridge', 'granny', 2],
    ['bridge', 'grannyBand', 2],
    ['bridge', 'pluck', 1, { word: ['ПУУУК', 0.5, 0.8, yellow, 0.2, -0.04] }],
    ['bridge', 'flag', 1],
    ['bridge', 'split', 2],
  ),
  // Nobody cuts: somebody has asked him something.
  ...cut(72, ['bridge', 'hold', 6], ['bridge', 'fingers', 1]),
  ...cut(
    79,
    ['bridge', 'away', 1],
    ['sky', 'face', 1],
    ['burst', 'nani2', 1, { word: ['НАНИ?!!', 0.5, 0.17, red, 0.28, -0.05], alarm: true }],
    ['sky', 'face2', 1],
    ['burst', 'bzdyn2', 1, { word: ['БЗДЫНННЬ!!', 0.5, 0.86, yellow, 0.2, 0.03], alarm: true }],
    ['pool', 'skip', 1],
    ['burst', 'puk4', 0.5, { word: ['ПУУУУУК!', 0.5, 0.84, yellow, 0.26, -0.05], alarm: true }],
    ['street', 'sheet', 0.5],
    ['flat', 'crash', 1, { word: ['ХЛОП!', 0.66, 0.26, white, 0.28, 0.1], wordAt: 1 }],
  ),
  ...cut(
    87,
    ['flat', 'frozen', 1.5],
    ['flat', 'borsch', 1.5],
    ['flat', 'guests', 1],
    ['flat', 'party', 2],
    ['flat', 'news', 1],
    ['flat', 'party2', 1],
  ),
  ...cut(95, ['flat', 'bye', 1], ['street', 'granny', 1]),
  { scene: 'street', cam: 'end', start: bar(97), end: DURATION },
];
