import { pick, type SavedRandom, savedRandom, shuffled } from '#lib/random.ts';

/** The chance of one play-through; its state `s` is saved with it. */
export class RNG {
  private readonly random: SavedRandom;

  constructor(seed: number) {
    this.random = savedRandom(seed >>> 0 || 1);
  }

  get s(): number {
    return this.random.state >>> 0;
  }

  set s(state: number) {
    this.random.state = state | 0;
  }

  /** From 0 up to 1. */
  next(): number {
    return this.random();
  }

  int(count: number): number {
    return Math.floor(this.random() * count);
  }

  pick<T>(list: readonly T[]): T {
    return pick(this.random, list);
  }

  shuffle<T>(list: readonly T[]): T[] {
    return shuffled(this.random, list);
  }
}
