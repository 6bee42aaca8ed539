import { mulberry32, type Random } from '#lib/random.ts';

/** Stands in for seed 0. */
const SEED_FOR_ZERO = 0x1234567;
const STEP = 0x6d2b79f5;

/** The one source of chance in a game: the same seed and the same commands give the same end. */
export class RNG {
  /** A whole number of 32 bits; saved with the game. */
  state: number;

  constructor(seed = 1998) {
    this.state = seed >>> 0 || SEED_FOR_ZERO;
  }

  next(): number {
    const draw: Random = mulberry32(this.state, 0);
    this.state = (this.state + STEP) >>> 0;
    return draw();
  }

  /** A byte. */
  P(): number {
    return Math.floor(this.next() * 256);
  }

  /** From -255 to 255, mostly near 0. */
  sub(): number {
    const first = this.P();
    return first - this.P();
  }
}
