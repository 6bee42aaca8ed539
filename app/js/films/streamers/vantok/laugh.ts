import { rand } from '#lib/gpu/chance.ts';
import type { SungNote } from '#lib/music/singing.ts';
import { clamp } from '#lib/numbers.ts';

/** He was only asked to laugh a little. Each breath makes it worse. */
const rounds = [
  // From when on, how many, how fast, how high.
  [105.75, 3, 0.24, 50],
  [106.75, 7, 0.17, 56],
  [108.2, 5, 0.19, 58],
  [109.35, 9, 0.145, 61],
  [110.85, 6, 0.16, 64],
] as const;

const g = rand(21);
export const laughter: readonly SungNote[] = rounds.flatMap(([from, count, pace, key]) =>
  Array.from({ length: count }, (_, at) => ({
    at: from + at * pace * (0.94 + 0.12 * g()),
    length: pace * 0.55,
    key: key + 5 * (1 - at / count),
    vowel: 'а',
    onset: ['х'],
    coda: [],
  })),
);

/** How loud he is, 0 to 1. */
export const VOICE = (t: number): number =>
  laughter.reduce((most, { at, length }) => Math.max(most, 1 - Math.abs(t - at - length * 0.5) / (length * 0.95)), 0);

/** How far the laughter shakes him: it goes on between two breaths. */
export const laughAt = (t: number): number =>
  clamp([-0.06, 0, 0.06].reduce((sum, late) => sum + VOICE(t + late) / 3, 0) * 1.3);
