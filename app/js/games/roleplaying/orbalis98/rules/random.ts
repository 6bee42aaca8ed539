import { savedRandom } from '#lib/random.ts';

/** Chance that a seed repeats, and that a saved game goes on with. */
export class RNG {
  private readonly random;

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
  /** A whole number from `a` to `b`. */
  int(a: number, b: number): number {
    return a + Math.floor(this.random() * (b - a + 1));
  }
  /** Throws `a` dice of `b` sides. */
  d(a: number, b: number): number {
    let sum = 0;
    for (let die = 0; die < a; die++) sum += this.int(1, b);
    return sum;
  }
}
