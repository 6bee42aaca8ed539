import { type SavedRandom, savedRandom } from '#lib/random.ts';

/** The luck of one game. Its whole state is a number, so that loading draws no new luck. */
export class RNG {
  private readonly random: SavedRandom;

  constructor(seed: number) {
    this.random = savedRandom(seed);
  }

  get state(): number {
    return this.random.state;
  }

  next(): number {
    return this.random();
  }

  int(from: number, to: number): number {
    return from + Math.floor(this.random() * (to - from + 1));
  }

  pick<T>(list: readonly T[]): T {
    return list[Math.floor(this.random() * list.length)] as T;
  }

  shuffle<T>(list: T[]): T[] {
    for (let last = list.length - 1; last > 0; last--) {
      const other = this.int(0, last);
      [list[last], list[other]] = [list[other] as T, list[last] as T];
    }
    return list;
  }

  chance(share: number): boolean {
    return this.random() < share;
  }
}
