import type { Shot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

export const BPM = 155.92;
export const BEAT0 = 1.482;
export const DURATION = 186.2;
export const song = new SongTime(score);
export const music = song.reader;
export const { beatAt } = song;
/** When a bar begins. */
export const bar = (count: number): number => BEAT0 + (count * 240) / BPM;

/** What the big screen shows. */
export type Screen = 'sky' | 'stars' | 'night' | 'sunset' | 'burst' | 'live';
export type Light = 'day' | 'night' | 'arena';
/** The colours of the day. */
export type Tone = 'yellow' | 'pink' | 'mint' | 'blue';
export interface Take extends Shot {
  light: Light;
  tone: Tone;
  screen: Screen;
}

type Look = readonly [light: Light, tone: Tone, screen: Screen];
const noon: Look = ['day', 'yellow', 'sky'];
const pink: Look = ['day', 'pink', 'stars'];
const evening: Look = ['day', 'pink', 'sunset'];
const mint: Look = ['day', 'mint', 'stars'];
const live: Look = ['day', 'blue', 'live'];
const disco: Look = ['night', 'blue', 'night'];
const soft: Look = ['night', 'pink', 'live'];
const burst: Look = ['day', 'yellow', 'burst'];

const cut = (from: number, look: Look, ...cuts: readonly (readonly [cam: string, bars: number])[]): Take[] => {
  let at = from;
  return cuts.map(([cam, bars]) => {
    const start = bar(at);
    at += bars;
    const [light, tone, screen] = look;
    return { scene: 'arena', cam, start, end: bar(at), light, tone, screen };
  });
};

/** The current fails in the middle of a word; a torch comes; the current is back. */
export const DARK = bar(91) + (60 / BPM) * 1.5;
export const TORCH = bar(94);
export const BACK = bar(112);

export const SHOTS: readonly Take[] = [
  { scene: 'arena', cam: 'waiting', start: 0, end: bar(2), light: 'arena', tone: 'yellow', screen: 'sky' },
  ...cut(2, noon, ['point', 2], ['title', 2]),
  // The tram stop.
  ...cut(
    6,
    noon,
    ['full', 2],
    ['close', 2],
    ['guard', 2],
    ['side', 2],
    ['feet', 2],
    ['sausage', 2],
    ['clap', 2],
    ['wide', 2],
  ),
  // The lesson, from the front, so that one can learn it.
  ...cut(
    22,
    pink,
    ['learn', 4],
    ['phone', 2],
    ['call', 2],
    ['umbrella', 2],
    ['star', 2],
    ['smile', 1],
    ['craneOut1', 3],
  ),
  ...cut(38, mint, ['guardNod', 2], ['rows', 2]),
  ...cut(
    42,
    evening,
    ['orbit', 3],
    ['close2', 1],
    ['clapHall', 2],
    ['turn', 2],
    ['low', 2],
    ['balcony', 2],
    ['search', 2],
    ['guardYawn', 2],
  ),
  ...cut(
    58,
    live,
    ['screen', 2],
    ['learn', 2],
    ['phoneHall', 2],
    ['call', 2],
    ['umbrellaTop', 2],
    ['star', 2],
    ['bite', 2],
    ['craneOut2', 2],
  ),
  ...cut(74, disco, ['ball', 1], ['disco', 2], ['discoLow', 1], ['discoSide', 2], ['feet', 1], ['discoFar', 1]),
  ...cut(82, soft, ['edge', 2], ['brow', 2], ['edgeClose', 2], ['browBack', 2]),
  ...cut(90, burst, ['wide2', 2]),
  // Nobody cuts fast while it is dark.
  ...cut(92, disco, ['black', 2], ['torch', 2]),
  ...cut(
    96,
    disco,
    ['firstSticks', 2],
    ['sea', 3],
    ['listening', 3],
    ['umbrellas', 2],
    ['answers', 2],
    ['guardDances', 2],
    ['seaWide', 2],
  ),
  ...cut(112, burst, ['blaze', 2], ['duo', 2], ['sausageEnd', 1], ['craneIn', 2]),
  { scene: 'arena', cam: 'final', start: bar(119), end: DURATION, light: 'day', tone: 'yellow', screen: 'sky' },
];
