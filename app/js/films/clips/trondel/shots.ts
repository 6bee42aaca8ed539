/*
 * Lays the clip out as a timetable in seconds: which scene and camera fill the picture when, which
 * effects go over them, and how many bowls have been emptied by then. SHOTS is joined from runs
 * built by `cuts`, each with its own fixed start, so the lengths in one run must add up to the
 * start of the next. FX has absolute times of its own and does not follow when a cut is moved.
 * bowlsEaten reads SHOTS back for its sum, so a longer, shorter or grey 'eat' shot also changes
 * the piles in later scenes.
 */
import { progressOf, type Shot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

export const BPM = 120;
export const BEAT0 = 1;
export const DURATION = 190.5;
export const song = new SongTime(score);
export const music = song.reader;
/**
 * Both are taken off `song` and called without it, so neither may depend on `this`.
 */
export const { bang, beatAt } = song;

/** What a picture, or a part of it, shows. */
export interface View {
  scene: string;
  cam: string;
  start: number;
  end: number;
  /** She can eat no more. */
  gray?: boolean;
  /** Of the wall behind the counter. */
  color?: number;
  /** When there is a rainbow over the stage. */
  rainbow?: readonly [from: number, to: number];
}
export type Hud = 'vhs' | 'vhsRed' | 'iso';
/**
 * In SHOTS a duo brings one further view in `others`, a trio two and a quad three; the shot itself
 * fills the remaining panel.
 */
export type Layout = 'duo' | 'trio' | 'quad' | 'inset';
export interface TrondelShot extends View, Shot {
  hud?: Hud;
  layout?: Layout;
  /** What the further panels show. */
  others?: readonly (readonly [scene: string, cam: string, more?: Partial<View>])[];
}

/** How far a view has gone. */
export const local = (view: View, t: number): number => progressOf(view, t);

/**
 * The first entry is a length, not a point in time.
 */
type Cut = readonly [seconds: number, scene: string, cam: string, more?: Partial<TrondelShot>];
/**
 * Turns lengths into times by carrying `at` along: from 9, lengths 3 and 1 give 9 to 12 and 12 to
 * 13. The order of the list is therefore the order on screen. `more` is spread last, so a `start`
 * or `end` in it would win over the computed one.
 */
const cuts = (from: number, ...list: readonly Cut[]): TrondelShot[] => {
  let at = from;
  return list.map(([seconds, scene, cam, more]) => {
    const start = at;
    at += seconds;
    return { scene, cam, start, end: at, ...more };
  });
};

const orange = 0xf0a030;
const mint = 0x58b89a;
const rose = 0xe86a8a;
const sky = 0x4a8ac8;
/**
 * Seconds of the song, not of the shot. It reaches one second past 177, where the stage shots end,
 * so the rainbow never goes out while they still run.
 */
const rainbow = [161, 178] as const;

/** A bar lasts two seconds: everything begins on whole ones. */
export const SHOTS: readonly TrondelShot[] = [
  ...cuts(0, [5, 'hud', 'title'], [4, 'hud', 'split']),
  // A bowl a beat.
  ...cuts(
    9,
    [3, 'eat', 'front', { color: orange }],
    [1, 'split', 'scribble'],
    [3, 'eat', 'front', { color: mint }],
    [1, 'split', 'pink'],
    [2, 'eat', 'front', { color: rose, layout: 'duo', others: [['eat', 'front', { color: sky }]] }],
    [2, 'vhs', 'green', { hud: 'iso' }],
    [
      4,
      'eat',
      'front',
      {
        color: orange,
        layout: 'trio',
        others: [
          ['eat', 'front', { color: mint }],
          ['eat', 'front', { color: rose }],
        ],
      },
    ],
  ),
  // Her room at night: nobody cuts for ten seconds.
  ...cuts(25, [10, 'room', 'quiet'], [2, 'split', 'blue'], [4, 'room', 'quiet', { hud: 'vhs' }]),
  ...cuts(
    41,
    [4, 'room', 'party'],
    [2, 'vhs', 'green', { layout: 'duo', others: [['split', 'pink']] }],
    [2, 'room', 'party'],
    [2, 'stage', 'front'],
    [
      2,
      'room',
      'party',
      {
        layout: 'quad',
        others: [
          ['vhs', 'red'],
          ['split', 'pink'],
          ['eat', 'front', { color: mint }],
        ],
      },
    ],
    [2, 'vhs', 'red', { hud: 'vhsRed' }],
    [2, 'stage', 'crowd'],
  ),
  ...cuts(
    57,
    [4, 'torii', 'walk'],
    [4, 'torii', 'wobble'],
    [4, 'torii', 'door'],
    [4, 'torii', 'wobble'],
    [4, 'torii', 'break'],
    [4, 'street', 'towers'],
  ),
  ...cuts(
    81,
    [2, 'stage', 'front'],
    [2, 'stage', 'low'],
    [2, 'stage', 'crowd'],
    [2, 'stage', 'hands'],
    [
      2,
      'split',
      'pink',
      {
        layout: 'trio',
        others: [
          ['stage', 'face'],
          ['vhs', 'green'],
        ],
      },
    ],
    [2, 'stage', 'side'],
    [2, 'stage', 'far'],
    [2, 'stage', 'face'],
  ),
  // Whoever films this has a stalk.
  ...cuts(
    97,
    [4, 'vhs', 'green', { hud: 'vhs' }],
    [4, 'stage', 'crowd', { hud: 'iso' }],
    [2, 'split', 'scribble', { hud: 'vhs' }],
    [2, 'vhs', 'red', { hud: 'vhsRed' }],
    [4, 'vhs', 'mirror', { hud: 'iso' }],
  ),
  ...cuts(113, [5, 'street', 'lantern'], [5, 'street', 'towers'], [6, 'street', 'dome']),
  ...cuts(129, [8, 'eat', 'front', { gray: true }], [4, 'eat', 'offer', { color: orange }]),
  ...cuts(
    141,
    [2, 'eat', 'front', { color: mint, layout: 'duo', others: [['eat', 'front', { color: orange }]] }],
    [
      2,
      'eat',
      'front',
      {
        color: rose,
        layout: 'quad',
        others: [
          ['eat', 'front', { color: sky }],
          ['eat', 'front', { color: orange }],
          ['eat', 'front', { color: mint }],
        ],
      },
    ],
  ),
  // The stage stands on all that she has eaten.
  ...cuts(
    145,
    [2, 'stage', 'front'],
    [2, 'stage', 'rise'],
    [2, 'stage', 'low'],
    [2, 'room', 'party'],
    [4, 'stage', 'tower'],
    [2, 'stage', 'hands'],
    [2, 'split', 'pink', { layout: 'duo', others: [['stage', 'crowd']] }],
  ),
  ...cuts(
    161,
    [4, 'stage', 'sky', { rainbow }],
    [2, 'stage', 'face', { rainbow }],
    [2, 'stage', 'side', { rainbow }],
    [
      2,
      'split',
      'pink',
      {
        layout: 'quad',
        others: [
          ['split', 'blue'],
          ['stage', 'sky', { rainbow }],
          ['vhs', 'red'],
        ],
      },
    ],
    [3, 'stage', 'last', { rainbow }],
    [3, 'stage', 'tip', { rainbow }],
  ),
  ...cuts(177, [6, 'street', 'fall'], [DURATION - 183, 'eat', 'end', { color: orange }]),
];

/**
 * 'whiteOut' and 'whiteout' are two different kinds that differ in one capital letter.
 */
export type EffectKind = 'dissolve' | 'whiteIn' | 'whiteOut' | 'whiteout' | 'glitch' | 'blur' | 'blobs';
export type Fx = readonly [from: number, to: number, kind: EffectKind, data?: { scene: string; cam: string }];
/**
 * Each dissolve starts on a cut and names a second picture. At 57, 113, 129 and 183 that is the
 * shot which has just ended; at 25 and 97 it is another one, so the names cannot simply be derived
 * from SHOTS.
 */
export const FX: readonly Fx[] = [
  [8.4, 9, 'whiteOut'],
  [9, 9.5, 'whiteIn'],
  [25, 26.5, 'dissolve', { scene: 'split', cam: 'scribble' }],
  [40.5, 41, 'whiteOut'],
  [41, 41.6, 'whiteIn'],
  [51, 51.4, 'blur'],
  [57, 58.6, 'dissolve', { scene: 'stage', cam: 'crowd' }],
  [76.4, 77, 'whiteout'],
  [77, 77.8, 'whiteIn'],
  [81, 81.5, 'whiteIn'],
  [97, 98.2, 'dissolve', { scene: 'stage', cam: 'far' }],
  [101, 101.4, 'glitch'],
  [105, 105.4, 'glitch'],
  [109, 109.3, 'whiteout'],
  [113, 114.8, 'dissolve', { scene: 'vhs', cam: 'mirror' }],
  [121.5, 129, 'blobs'],
  [129, 131, 'dissolve', { scene: 'street', cam: 'dome' }],
  [136.6, 137, 'blur'],
  [144.5, 145, 'whiteOut'],
  [145, 145.6, 'whiteIn'],
  [161, 161.6, 'whiteIn'],
  [176.6, 177, 'blur'],
  [183, 184.6, 'dissolve', { scene: 'street', cam: 'fall' }],
];
/**
 * The end is exclusive: at 9 the 'whiteOut' from 8.4 is over and the 'whiteIn' has begun, so the
 * two never overlap.
 */
export const effectsAt = (t: number): readonly Fx[] => FX.filter(([from, to]) => from <= t && t < to);

/** Empty bowls of the whole evening: they are in every place where she comes later. */
export function bowlsEaten(t: number): number {
  let sum = 0;
  // Each shot counts as in bowlsOf: two bowls at once, one more every half second, six at most. At
  // 10.2 the shot from 9 gives 2 + floor(2.4) = 4, and from 11 on it gives 6. By 25 four such
  // shots make 24, by 145 it is 42. The views in `others` are not counted. Because `start < t` is
  // strict, asking at the very start of a shot leaves that shot out, which worldEat relies on.
  for (const { scene, start, end, gray } of SHOTS)
    if (scene === 'eat' && !gray && start < t) sum += Math.min(6, 2 + Math.floor((Math.min(t, end) - start) / 0.5));
  return sum;
}
