/*
 * Holds the timetable of the film: which scene and camera run when, and how the radio's knob,
 * pointer and inside move with them. Times are seconds from the start of the film. The rows give
 * only starting times, and SHOTS derives the ends from them, so shots can neither overlap nor
 * leave gaps while the rows stay in rising order. pointerAt and tiltAt compute their value from t
 * alone, so one can jump to any moment.
 */
import { ease, lerp, type Shot, shotIn } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

export const DURATION = score.duration;
export const song = new SongTime(score);
export const music = song.reader;
/**
 * Both are taken off the object and called bare, so they have to work without `this`.
 */
export const { beatAt, bob } = song;
export const energyAt = (t: number): number => music.energyAt(t);

export interface Take extends Shot {
  /** Seconds in which it comes out of the shot before it. */
  mix?: number;
}
type Row = readonly [start: number, scene: string, cam: string, mix?: number];
/** When a scene begins; it ends with the next one. */
const rows: readonly Row[] = [
  [0, 'night', 'moonRise'],
  [18.5, 'night', 'radio'],
  [28.65, 'night', 'tunes'],
  [29.8, 'studio', 'bandWide', 0.6],
  [32.6, 'night', 'knob'],
  [34, 'white', 'keysTilt'],
  [35.8, 'studio', 'soupFalls'],
  [38, 'night', 'moonRight', 0.5],
  [44.95, 'night', 'tunes'],
  [46.05, 'studio', 'rollsAway'],
  [48.6, 'night', 'tooFar'],
  [50.1, 'night', 'burst'],
  [52.6, 'night', 'burnt', 0.4],
  [56, 'night', 'sparkle2'],
  [59.5, 'night', 'duet2', 0.5],
  [63.6, 'night', 'silverNight', 0.5],
  [66.3, 'lab', 'reels'],
  [70.95, 'lab', 'pianoLab'],
  [73.4, 'lab', 'walkTube'],
  [77.88, 'white', 'keysHands'],
  [79.7, 'white', 'keysSynths'],
  [82, 'pink', 'twinsClose'],
  [84, 'lab', 'singerTv'],
  [86.6, 'studio', 'drumFlies'],
  [89.7, 'lab', 'tvTwins2'],
  [91.9, 'pink', 'twinsFull'],
  [94, 'studio', 'five'],
  [95.2, 'lab', 'singerClose'],
  [101.5, 'lab', 'rise'],
  [103.5, 'lab', 'girlFace'],
  [105.7, 'lab', 'goesOut'],
  [108.2, 'lab', 'pianoTv'],
  [111, 'white', 'keysHands2'],
  [113, 'white', 'keysLean'],
  [115, 'pile', 'heap'],
  [117.44, 'pile', 'climb'],
  [123.28, 'pink', 'twinsSing', 0.4],
  [126, 'pink', 'twinsLeft'],
  [127.9, 'pink', 'twinsRight'],
  [130, 'pink', 'four'],
  [138, 'pile', 'found', 0.4],
  [140.4, 'pile', 'shatter'],
  [142.9, 'tvpile', 'tvHeap', 0.5],
  [145, 'tvpile', 'tvLong'],
  [160, 'lab', 'flyUp'],
  [163.3, 'studio', 'lands'],
  [165.9, 'studio', 'soup'],
  [168.3, 'studio', 'bass'],
  [170.6, 'studio', 'whip'],
  [174.2, 'studio', 'rollsBack'],
  [177.3, 'pink', 'twinsDance'],
  [179.3, 'studio', 'silverDance'],
  [181.4, 'studio', 'eye'],
  [185.4, 'studio', 'danceLong'],
  [191, 'night', 'again'],
  [193.5, 'studio', 'freeze'],
  [195.3, 'night', 'plaster'],
];
/**
 * A shot ends where the next row starts, and the last one at DURATION: 'radio' runs from 18.5 to
 * 28.65. Without a mix the spread adds nothing, and the key is absent.
 */
export const SHOTS: readonly Take[] = rows.map(([start, scene, cam, mix], at) => ({
  scene,
  cam,
  start,
  end: rows[at + 1]?.[0] ?? DURATION,
  ...(mix && { mix }),
}));
export const shotAt = (t: number): Take => shotIn(SHOTS, t);

/** When she turns the knob: everybody inside feels it. */
const turns = [33.6, 35.9, 46.3, 49.4, 86.8, 113.2, 134, 136] as const;
/** When her hand moves the pointer along the scale, and where it stays, 0 to 1. */
const stations = [
  [0, 0.2],
  [28.8, 0.55],
  [32.7, 0.8],
  [45.1, 0.62],
  [48.7, 0.97],
  [191.4, 0.7],
  [195.3, 0.5],
] as const;
/**
 * Goes through the stations in order, pulling the place so far towards the next one for 0.6
 * seconds. This relies on ease staying 0 before a move and 1 after it: at 30 the pointer rests on
 * 0.55.
 */
export const pointerAt = (t: number): number =>
  stations.slice(1).reduce<number>((place, [at, to]) => lerp(place, to, ease((t - at) / 0.6)), stations[0][1]);

/** How far the inside of the radio leans, −1 to 1: it swings out like water in a tub. */
export function tiltAt(t: number): number {
  let tilt = 0;
  // Neighbouring turns swing to opposite sides. Those at 134 and 136 are also when two of the four
  // twins vanish in world.ts.
  for (const [at, from] of turns.entries()) {
    const since = t - from;
    // A swing builds up in 0.2 seconds and is dropped after 2.6, when less than 0.03 of it is
    // left.
    if (since > 0 && since < 2.6)
      tilt += (at % 2 ? -1 : 1) * Math.min(1, since * 5) * Math.exp(-since * 1.1) * Math.cos(since * 3.2);
  }
  // Swings can overlap, as those from 33.6 and 35.9 do, so their sum is held within the range.
  return Math.max(-1, Math.min(1, tilt));
}
