/*
 * Wraps one seeded generator as a callable with helpers; each call or helper takes one draw from
 * the same sequence, so adding a draw shifts whatever comes after it.
 */
import { mulberry32 } from '#lib/random.ts';

/** Chance of the rules: the same seed gives the same drops. */
export interface Chance {
  (): number;
  range(a: number, b: number): number;
  int(n: number): number;
  pick<T>(list: readonly T[]): T;
  sign(): 1 | -1;
}

export function RNG(seed: number): Chance {
  const draw = mulberry32(seed >>> 0, 1);
  const int = (n: number) => Math.floor(n * draw());
  return Object.assign(() => draw(), {
    range: (a: number, b: number) => a + (b - a) * draw(),
    int,
    // The list must not be empty, or the cast hides an undefined.
    pick: <T>(list: readonly T[]) => list[int(list.length)] as T,
    sign: () => (draw() < 0.5 ? (-1 as const) : (1 as const)),
  });
}
