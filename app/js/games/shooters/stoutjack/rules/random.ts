import { mulberry32 } from '#lib/random.ts';

/** The game's own chance: a call gives the next number, and every helper draws exactly one. */
export interface Generator {
  (): number;
  range(from: number, to: number): number;
  int(count: number): number;
  pick<T>(list: readonly T[]): T;
  sign(): -1 | 1;
}

export function RNG(seed: number): Generator {
  const next = mulberry32(seed, 1);
  return Object.assign(() => next(), {
    range: (from: number, to: number) => from + (to - from) * next(),
    int: (count: number) => Math.floor(next() * count),
    pick: <T>(list: readonly T[]) => list[Math.floor(next() * list.length)] as T,
    sign: () => (next() < 0.5 ? -1 : 1) as -1 | 1,
  });
}

/** A difference of angles, brought into one turn around 0. */
export const wrapAng = (angle: number): number => Math.atan2(Math.sin(angle), Math.cos(angle));
