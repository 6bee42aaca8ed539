/*
 * Turns bar counts into seconds and lays the camera shots end to end from 0 to DURATION. Bar 0
 * falls on BEAT0 and a bar is four beats of 60 / BPM seconds, about 2.1375 s, so bar(1) is about
 * 3.73. The list is built once, when the module loads, and the song object made from the score is
 * shared for finer questions of time.
 */
import type { Shot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

export const BPM = 112.28;
export const BEAT0 = 1.59;
export const DURATION = 206.8;
export const song = new SongTime(score);
export const music = song.reader;
export const { beatAt } = song;
/** When a bar begins. */
export const bar = (count: number): number => BEAT0 + (count * 240) / BPM;

/** One camera after the other, each for so many bars. */
const cut = (from: number, ...cams: readonly (readonly [scene: string, cam: string, bars: number])[]): Shot[] => {
  // Counted in bars, so the end of one shot and the start of the next come from the same value and
  // leave no gap. From 44 with 1.25 and 0.75 bars, the first shot ends at bar 45.25 and the second
  // at 46.
  let at = from;
  return cams.map(([scene, cam, bars]) => {
    const start = bar(at);
    at += bars;
    return { scene, cam, start, end: bar(at) };
  });
};

/**
 * The first shot starts at 0 and not at bar 0, which covers the 1.59 s before the first beat. Each
 * cut names its first bar anew and nothing checks it: the 8 bars after 44 must add up to the 52
 * that follows. The borders 203.2 and 204.95 are plain seconds, each written twice.
 */
export const SHOTS: readonly Shot[] = [
  { scene: 'loft', cam: 'sign', start: 0, end: bar(1) },
  ...cut(1, ['street', 'house', 1], ['bar', 'hands', 1], ['loft', 'back', 1]),
  // Everybody goes to sleep, also what has wheels.
  ...cut(4, ['street', 'yawn', 2], ['street', 'tram', 2], ['street', 'snore', 2], ['loft', 'micClose', 2]),
  ...cut(12, ['studio', 'wide', 2], ['studio', 'waltz', 2], ['studio', 'stance', 2], ['studio', 'hand', 2]),
  ...cut(20, ['below', 'pillow', 1], ['below', 'clock', 1], ['street', 'dawn', 1], ['loft', 'trio', 1]),
  ...cut(
    24,
    ['loft', 'wide', 1],
    ['loft', 'micClose', 1],
    ['arcade', 'flip', 1],
    ['arcade', 'girlFace', 1],
    ['loft', 'girls', 1],
    ['studio', 'girl', 1],
    ['below', 'plaster', 1],
    ['loft', 'trio', 1],
  ),
  // One glass.
  ...cut(32, ['bar', 'barman', 2], ['bar', 'face', 2], ['bar', 'glass', 2], ['bar', 'ring', 2]),
  ...cut(40, ['arcade', 'machines', 1], ['arcade', 'screen', 1], ['street', 'quilt', 1], ['loft', 'rise', 1]),
  ...cut(
    44,
    ['loft', 'open', 1.25],
    ['loft', 'girls', 0.75],
    ['arcade', 'bboy', 1],
    ['studio', 'croon', 1],
    ['arcade', 'girl', 1],
    ['loft', 'micClose2', 1],
    ['below', 'up', 1],
    ['loft', 'circle', 1],
  ),
  // Somebody below has talent.
  ...cut(52, ['below', 'broom', 2], ['loft', 'floor', 2], ['house', 'section', 2], ['below', 'twirl', 2]),
  // Nobody cuts: one falls asleep after the other.
  ...cut(60, ['loft', 'asleep', 4.75], ['below', 'silence', 1.25], ['below', 'knock', 1]),
  ...cut(
    67,
    ['loft', 'awake', 0.75],
    ['arcade', 'flip2', 1.25],
    ['arcade', 'enter', 2],
    ['arcade', 'black', 2],
    ['arcade', 'floor', 2],
    ['arcade', 'girl', 2],
    ['arcade', 'girlFace', 1],
    ['arcade', 'crane', 1],
    ['arcade', 'bob', 2],
    ['arcade', 'all', 1],
    ['below', 'stairs', 1],
  ),
  ...cut(
    83,
    ['loft', 'door', 1],
    ['loft', 'party', 1],
    ['bar', 'leap', 1],
    ['loft', 'barman', 1],
    ['street', 'windows', 1],
    ['loft', 'line', 1],
    ['loft', 'broom', 1],
    ['loft', 'party2', 1],
  ),
  ...cut(91, ['loft', 'last', 1.4]),
  { scene: 'studio', cam: 'last', start: bar(92.4), end: 203.2 },
  { scene: 'loft', cam: 'end', start: 203.2, end: 204.95 },
  { scene: 'bar', cam: 'end', start: 204.95, end: DURATION },
];
