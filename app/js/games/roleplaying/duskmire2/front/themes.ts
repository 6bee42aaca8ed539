/** Six pieces for the road, and one for the fire before it. A step is an eighth; notes are counted in half tones, 0 rests. */
import { speck } from '#lib/noise.ts';
import type { Music } from '../rules/types.ts';

export interface ThemeRecord {
  bpm: number;
  /** The lowest note of each bar and whether its third is minor. */
  bars: readonly (readonly [root: number, minor: 0 | 1])[];
  /** Which steps of the chord are plucked in a bar: 0 root, 1 fifth, 2 octave, 3 third, 4 upper fifth; -1 rests. */
  pick: readonly number[];
  tune: readonly number[];
  /** Every so many rounds of the tune it is silent, and the strings are heard. */
  rests?: number;
  volume?: number;
  drums?: readonly number[];
  /** Steps between two strokes of a bell, and its note. */
  bell?: readonly [every: number, note: number];
  /** What sounds all the while. */
  pad?: readonly number[];
  /** Chance that a note of the tune is left out: places where nobody plays for long. */
  lost?: number;
}

export type Theme = Music | 'title';

export const THEMES: Readonly<Record<Theme, ThemeRecord>> = {
  title: {
    bpm: 66,
    bars: [
      [38, 1],
      [34, 0],
      [41, 0],
      [33, 0],
      [38, 1],
      [43, 1],
      [34, 0],
      [33, 0],
    ],
    pick: [0, 1, 2, 3, 4, 3, 2, 1],
    tune: [
      62, 0, 0, 65, 69, 0, 0, 0, 70, 0, 69, 0, 65, 0, 0, 0, 65, 0, 67, 69, 72, 0, 0, 69, 73, 0, 0, 0, 69, 0, 0, 0, 74,
      0, 0, 77, 76, 0, 74, 0, 74, 0, 70, 0, 67, 0, 0, 0, 65, 0, 70, 0, 69, 0, 65, 0, 64, 0, 0, 0, 61, 0, 0, 0,
    ],
    bell: [64, 62],
    drums: [0.3, 0, 0, 0, 0, 0, 0.12, 0],
  },
  town: {
    bpm: 84,
    bars: [
      [45, 1],
      [43, 0],
      [41, 0],
      [40, 0],
      [45, 1],
      [48, 0],
      [41, 0],
      [43, 0],
    ],
    pick: [0, 2, 3, 4, 1, 4, 3, 2],
    tune: [
      69, 0, 72, 0, 76, 0, 74, 72, 71, 0, 0, 67, 71, 0, 74, 0, 72, 0, 69, 0, 65, 0, 69, 0, 68, 0, 0, 0, 64, 0, 68, 71,
      72, 0, 0, 76, 81, 0, 79, 76, 79, 0, 76, 0, 72, 0, 0, 0, 69, 0, 72, 0, 77, 0, 76, 74, 74, 0, 71, 0, 67, 0, 0, 0,
    ],
    rests: 3,
  },
  wild: {
    bpm: 96,
    bars: [
      [40, 1],
      [40, 1],
      [38, 0],
      [38, 0],
      [36, 0],
      [36, 0],
      [35, 1],
      [47, 0],
    ],
    pick: [0, -1, 1, 2, -1, 3, 2, -1],
    tune: [
      64, 0, 0, 0, 67, 0, 66, 64, 71, 0, 0, 0, 0, 0, 69, 0, 66, 0, 0, 69, 74, 0, 0, 0, 73, 0, 69, 0, 66, 0, 0, 0, 67, 0,
      0, 72, 76, 0, 74, 72, 71, 0, 0, 67, 64, 0, 0, 0, 62, 0, 66, 0, 71, 0, 0, 0, 69, 66, 63, 0, 59, 0, 0, 0,
    ],
    drums: [0.28, 0, 0, 0.12, 0.2, 0, 0.12, 0],
    rests: 2,
    volume: 0.8,
    lost: 0.12,
  },
  cave: {
    bpm: 58,
    bars: [
      [33, 1],
      [33, 1],
      [34, 0],
      [32, 1],
    ],
    pick: [0, -1, -1, -1, 1, -1, -1, -1],
    tune: [57, 0, 0, 60, 0, 0, 0, 63, 0, 0, 0, 0, 62, 0, 0, 0, 58, 0, 0, 0, 65, 0, 64, 0, 0, 0, 59, 0, 0, 0, 0, 0],
    pad: [33, 40],
    lost: 0.45,
    bell: [48, 69],
    volume: 0.7,
  },
  tower: {
    // A waltz for one who dances alone: six eighths, and two in which she turns.
    bpm: 104,
    bars: [
      [38, 1],
      [45, 0],
      [38, 1],
      [34, 0],
      [43, 1],
      [38, 1],
      [40, 0],
      [45, 0],
    ],
    pick: [0, 3, 4, 1, 3, 4, -1, -1],
    tune: [
      74, 0, 77, 0, 81, 0, 80, 81, 79, 0, 76, 0, 73, 0, 0, 0, 77, 0, 74, 0, 69, 0, 0, 0, 70, 0, 74, 0, 77, 0, 0, 0, 79,
      0, 82, 0, 81, 0, 79, 0, 77, 0, 76, 77, 74, 0, 0, 0, 76, 0, 80, 0, 83, 0, 80, 0, 81, 0, 0, 0, 73, 0, 69, 0,
    ],
    bell: [64, 62],
    volume: 0.75,
  },
  monastery: {
    bpm: 60,
    bars: [
      [41, 1],
      [44, 0],
      [39, 0],
      [36, 0],
      [37, 0],
      [34, 1],
      [36, 0],
      [36, 0],
    ],
    pick: [0, -1, 1, -1, 2, -1, 3, -1],
    tune: [
      72, 0, 0, 0, 73, 0, 72, 0, 68, 0, 0, 0, 0, 0, 0, 0, 70, 0, 0, 0, 72, 0, 70, 0, 67, 0, 0, 0, 64, 0, 0, 0, 65, 0, 0,
      0, 68, 0, 73, 0, 70, 0, 0, 0, 65, 0, 0, 0, 67, 0, 68, 0, 67, 0, 64, 0, 60, 0, 0, 0, 0, 0, 0, 0,
    ],
    pad: [53, 56, 60],
    bell: [32, 53],
    volume: 0.7,
  },
  boss: {
    bpm: 148,
    bars: [
      [33, 1],
      [33, 1],
      [36, 0],
      [34, 0],
      [33, 1],
      [33, 1],
      [32, 1],
      [40, 0],
    ],
    pick: [0, 0, 2, 0, 1, 0, 2, 3],
    tune: [
      69, 0, 0, 68, 69, 0, 72, 0, 0, 0, 71, 0, 69, 0, 0, 0, 72, 0, 0, 71, 72, 0, 76, 0, 77, 0, 76, 0, 74, 0, 70, 0, 81,
      0, 0, 80, 81, 0, 76, 0, 0, 0, 77, 0, 76, 0, 0, 0, 75, 0, 74, 0, 71, 0, 68, 0, 64, 0, 68, 0, 71, 0, 76, 0,
    ],
    drums: [0.46, 0, 0.2, 0.3, 0.4, 0, 0.26, 0.26],
    pad: [33],
    bell: [64, 57],
  },
};

/** Which note of the tune belongs to a step; 0 for none. */
export function tuneAt({ tune, rests, lost = 0 }: ThemeRecord, step: number): number {
  const round = Math.floor(step / tune.length);
  if (rests && round % rests === rests - 1) return 0;
  return speck(step, round, 7) < lost ? 0 : tune[step % tune.length]!;
}
