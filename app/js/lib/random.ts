/** A generator of numbers from 0 up to, but never, 1. */
export type Random = () => number;

const range = 2 ** 32;

/** Mulberry32. Seed 0 would be as good as any, but callers may fix which seed it stands for. */
export function mulberry32(seed: number, seedForZero = 0): Random {
  let state = (seed | 0 || seedForZero) | 0;
  return () => {
    state = (state + step) | 0;
    return scrambled(state);
  };
}

const step = 0x6d2b79f5;

function scrambled(state: number): number {
  let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
  mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
  return ((mixed ^ (mixed >>> 14)) >>> 0) / range;
}

/** A generator whose whole state is one number, which a saved record keeps and gives back. */
export interface SavedRandom extends Random {
  state: number;
}

/** The numbers of `mulberry32`, to be gone on with after loading: `savedRandom(record.chance)`. */
export function savedRandom(state: number): SavedRandom {
  const random = () => {
    random.state = (random.state + step) | 0;
    return scrambled(random.state);
  };
  random.state = state | 0;
  return random;
}

/** The linear generator of the boot screen's art: state × 1664525 + 1013904223 over 32 bits. */
export function linear32(seed: number): Random {
  let state = seed >>> 0;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / range;
  };
}

/** The linear generator state × 16807 modulo 2³¹ − 1, which draws the paint program's sprays. It has no state 0. */
export function minimal31(seed: number): Random {
  const modulus = 2147483647;
  let state = seed % modulus;
  if (state <= 0) state += modulus - 1;
  return () => {
    state = (state * 16807) % modulus;
    return state / modulus;
  };
}

/** A whole number from `from` to `to`, both included. */
export function between(random: Random, from: number, to: number): number {
  return from + Math.floor(random() * (to - from + 1));
}

export function pick<T>(random: Random, list: readonly T[]): T {
  return list[Math.floor(random() * list.length)] as T;
}

/** A shuffled copy. */
export function shuffled<T>(random: Random, list: readonly T[]): T[] {
  const copy = [...list];
  for (let last = copy.length - 1; last > 0; last--) {
    const other = Math.floor(random() * (last + 1));
    [copy[last], copy[other]] = [copy[other] as T, copy[last] as T];
  }
  return copy;
}

/** True in this share of all cases. */
export const chance = (random: Random, share: number): boolean => random() < share;

/** One of a list, each as likely as its weight; nothing when no weight is above 0. */
export function weighted<T>(random: Random, list: readonly T[], weightOf: (item: T) => number): T | undefined {
  const weights = list.map((item) => Math.max(0, weightOf(item)));
  let left = random() * weights.reduce((sum, weight) => sum + weight, 0);
  const at = weights.findIndex((weight) => weight > 0 && (left -= weight) < 0);
  return list[at < 0 ? weights.findLastIndex((weight) => weight > 0) : at];
}
