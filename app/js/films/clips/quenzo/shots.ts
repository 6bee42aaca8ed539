import type { Shot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

export const BPM = 130;
export const BEAT0 = 0.027;
export const DURATION = 180.95;
export const song = new SongTime(score);
export const music = song.reader;
export const { beatAt } = song;
/** When a bar begins. */
export const bar = (count: number): number => BEAT0 + (count * 240) / BPM;

const cut = (from: number, ...cuts: readonly (readonly [scene: string, cam: string, bars: number])[]): Shot[] => {
  let at = from;
  return cuts.map(([scene, cam, bars]) => {
    const start = bar(at);
    at += bars;
    return { scene, cam, start, end: bar(at) };
  });
};

export const SHOTS: readonly Shot[] = [
  // Yesterday evening.
  { scene: 'concert', cam: 'arrival', start: 0, end: bar(2) },
  ...cut(
    2,
    ['concert', 'lantern', 2],
    ['concert', 'fan', 2],
    ['concert', 'tap', 1.5],
    ['concert', 'lids', 1],
    ['room', 'morning', 1.5],
  ),
  // Monday, a quarter past seven.
  ...cut(
    10,
    ['bus', 'corvella', 1],
    ['bus', 'badge', 1],
    ['bus', 'rissan', 1],
    ['bus', 'glare', 1],
    ['bus', 'bag', 1],
    ['campus', 'arrive', 2],
    ['room', 'costumes', 0.5],
    ['room', 'gorilla', 0.5],
    ['room', 'knock', 1],
    ['lift', 'elevator', 1],
    ['hall', 'crowd', 2],
    ['hall', 'spotted', 1],
  ),
  // Where evenings go.
  ...cut(
    23,
    ['campus', 'lean', 1],
    ['lab', 'tube', 2],
    ['lab', 'jar', 1],
    ['lab', 'shelf', 3],
    ['concert', 'rehearsal', 1],
    ['room', 'helmet', 1],
    ['hall', 'bow', 2],
    ['hall', 'corner', 2],
  ),
  ...cut(
    36,
    ['hall', 'standoff', 0.5],
    ['hall', 'stopped', 0.5],
    ['hall', 'ring', 1],
    ['hall', 'jury', 1],
    ['hall', 'bowing', 1],
    ['hall', 'chase', 2],
    ['hall', 'queue', 2],
    ['hall', 'fooled', 1],
    ['campus', 'blush', 1.5],
    ['campus', 'bench', 1.5],
  ),
  ...cut(
    48,
    ['club', 'floor', 1],
    ['club', 'robots2', 1],
    ['club', 'dance', 3.5],
    ['club', 'tandem', 1.5],
    ['club', 'gone', 1],
    ['room', 'hands', 1.5],
    ['room', 'stare', 0.5],
    ['room', 'gynoid', 1],
    ['room', 'holo', 1],
    ['room', 'phase', 2],
  ),
  ...cut(
    62,
    ['lab', 'jars', 2],
    ['lab', 'label', 1],
    ['hall', 'alone', 2],
    // Nobody cuts: she sings to a hall without people.
    ['concert', 'empty', 4],
    ['hall', 'salute', 1],
    ['room', 'corners', 2],
    ['room', 'started', 1],
    ['room', 'bed', 1],
  ),
  ...cut(
    76,
    ['room', 'wake', 1],
    ['room', 'found', 1],
    ['hall', 'run', 2],
    ['concert', 'door', 1],
    ['concert', 'chorus', 1],
    ['concert', 'meet', 0.75],
    ['concert', 'shown', 0.5],
    ['concert', 'her', 0.75],
    ['concert', 'his', 0.5],
    ['concert', 'known', 0.5],
    ['concert', 'robots', 0.75],
    ['concert', 'party', 0.75],
    ['concert', 'photo', 0.5],
    ['concert', 'device', 1],
  ),
  ...cut(88, ['room', 'night', 1], ['room', 'tidy', 2.5], ['lab', 'last', 1.5], ['bus', 'again', 1.25]),
  { scene: 'room', cam: 'coda', start: bar(94.25), end: DURATION },
];
