import { cloud, speck } from '#lib/noise.ts';
import { savedRandom } from '#lib/random.ts';

/** The chance of a world or a game; its whole state is one number. */
export interface Rng {
  (): number;
  range(a: number, b: number): number;
  /** A whole number, both ends included. */
  int(a: number, b: number): number;
  pick<T>(list: readonly T[]): T;
  readonly state: number;
  setState(state: number): void;
}

export function rng(seed: number): Rng {
  const next = savedRandom(seed | 0 || 1);
  const whole = (a: number, b: number) => a + Math.floor(next() * (b - a + 1));
  const own = Object.assign(() => next(), {
    range: (a: number, b: number) => a + (b - a) * next(),
    int: whole,
    pick: <T>(list: readonly T[]) => list[Math.floor(next() * list.length)] as T,
    setState: (state: number) => {
      next.state = state | 0;
    },
  });
  return Object.defineProperty(own, 'state', { get: () => next.state >>> 0 }) as unknown as Rng;
}

/** From 0 up to 1 for two whole numbers and a seed; the pictures are painted with it as well. */
export const hash2: (i: number, j: number, seed: number) => number = speck;

export const noise2: (x: number, z: number, seed: number) => number = cloud;

export type Plane = readonly [a: number, b: number, c: number, d: number];

/** Left, right, bottom, top, near and far of what a camera sees; inside, a·x + b·y + c·z + d is not negative. */
export function frustumPlanes(m: ArrayLike<number>): Plane[] {
  return [0, 1, 2].flatMap((row) =>
    [1, -1].map((sign): Plane => {
      const part = (column: number) => m[column + 3]! + sign * m[column + row]!;
      const [a, b, c, d] = [part(0), part(4), part(8), part(12)];
      const length = Math.hypot(a, b, c) || 1;
      return [a / length, b / length, c / length, d / length];
    }),
  );
}
