import { type SavedRandom, savedRandom } from '#lib/random.ts';

/** The one generator of the rules; its whole state is a number, which saves keep. */
export class RNG {
  private readonly random: SavedRandom;

  constructor(seed: number) {
    this.random = savedRandom(seed >>> 0 || 0x9e3779b9);
  }

  get s(): number {
    return this.random.state >>> 0;
  }

  next(): number {
    return this.random();
  }

  /** A whole number from a to b, both included. */
  int(a: number, b: number): number {
    return a + Math.floor(this.next() * (b - a + 1));
  }

  pick<T>(list: readonly T[]): T {
    return list[Math.floor(this.next() * list.length)]!;
  }

  chance(p: number): boolean {
    return this.next() < p;
  }

  weighted<T>(list: readonly (readonly [value: T, weight: number])[]): T {
    let left = this.next() * list.reduce((sum, [, weight]) => sum + weight, 0);
    for (const [value, weight] of list) if ((left -= weight) < 0) return value;
    return list.at(-1)![0];
  }
}

/** Mixes two numbers, so that neighbouring seeds give levels that have nothing in common. */
export function hashSeed(a: number, b: number): number {
  let mixed = Math.imul(a ^ 0x85ebca6b, 0xcc9e2d51) ^ Math.imul(b + 0x165667b1, 0x1b873593);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x2c1b3c6d);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0x297a2d39);
  return (mixed ^ (mixed >>> 16)) >>> 0;
}
