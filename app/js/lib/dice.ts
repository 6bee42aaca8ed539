import { pick, type SavedRandom, savedRandom, shuffled, weighted } from './random.ts';

/** All chance of one game. The same seed gives the same game; the whole state is one number, which saves keep. */
export class Dice {
  private readonly random: SavedRandom;

  constructor(seed: number) {
    this.random = savedRandom(seed);
  }

  get state(): number {
    return this.random.state;
  }
  set state(state: number) {
    this.random.state = state;
  }

  /** From 0 up to, but never, 1. */
  next(): number {
    return this.random();
  }
  range(from: number, to: number): number {
    return from + this.random() * (to - from);
  }
  /** A whole number; both bounds are included. */
  int(from: number, to: number): number {
    return from + Math.floor(this.random() * (to - from + 1));
  }
  /** The sum of so many dice. */
  roll(count: number, sides: number): number {
    let sum = 0;
    for (let die = 0; die < count; die++) sum += this.int(1, sides);
    return sum;
  }
  /** True in this share of all cases. */
  chance(share: number): boolean {
    return this.random() < share;
  }
  pick<T>(list: readonly T[]): T {
    return pick(this.random, list);
  }
  /** Returns a copy in another order. */
  shuffle<T>(list: readonly T[]): T[] {
    return shuffled(this.random, list);
  }
  weighted<T>(list: readonly T[], weightOf: (item: T) => number): T {
    return weighted(this.random, list, weightOf) ?? (list.at(-1) as T);
  }
}
