import { mulberry32 } from '#lib/random.ts';

export interface Chance {
  (): number;
  range(from: number, to: number): number;
  int(count: number): number;
  pick<T>(list: readonly T[]): T;
  chance(share: number): boolean;
}

/** The one generator of land, rules and pictures. */
export function makeRandom(seed: number): Chance {
  const next = mulberry32(seed, 0x9e3779b9);
  return Object.assign(() => next(), {
    range: (from: number, to: number) => from + (to - from) * next(),
    int: (count: number) => Math.floor(next() * count),
    pick: <T>(list: readonly T[]) => list[Math.floor(next() * list.length)]!,
    chance: (share: number) => next() < share,
  });
}

/** The seed for what the player has typed. */
export function seedFromString(text?: string): number {
  const typed = (text ?? '').trim();
  if (typed === '') return crypto.getRandomValues(new Uint32Array(1))[0]!;
  if (/^-?\d+$/.test(typed)) return Number(BigInt.asUintN(32, BigInt(typed)));
  let hash = 2166136261;
  for (let at = 0; at < typed.length; at++) hash = Math.imul(hash ^ typed.charCodeAt(at), 16777619);
  return hash >>> 0;
}

/** One seed for a place, so that what grows there depends on nothing else. */
export const placeSeed = (seed: number, x: number, z: number, salt = 0): number => {
  let mixed = Math.imul(x | 0, 374761393) ^ Math.imul(z | 0, 668265263) ^ Math.imul(salt + 1, 974634777) ^ seed;
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return (mixed ^ (mixed >>> 16)) >>> 0;
};
