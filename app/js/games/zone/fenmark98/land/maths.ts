import { speck } from '#lib/noise.ts';
import { savedRandom } from '#lib/random.ts';

export { clamp, mix as lerp, smooth as smoothstep } from '#lib/numbers.ts';

/** The game's generator of chance, with what is asked of it most often. */
export interface GameRandom {
  (): number;
  range(from: number, to: number): number;
  /** From 0 up to, but never, `n`. */
  int(n: number): number;
  pick<T>(list: readonly T[]): T;
  chance(share: number): boolean;
  state(): number;
  setState(state: number): void;
}

export function makeRandom(seed: number): GameRandom {
  const random = savedRandom(seed >>> 0 || 0x9e3779b9);
  const next = () => random();
  return Object.assign(next, {
    range: (from: number, to: number) => from + (to - from) * random(),
    int: (n: number) => Math.floor(random() * n),
    pick: <T>(list: readonly T[]) => list[Math.floor(random() * list.length)] as T,
    chance: (share: number) => random() < share,
    state: () => random.state >>> 0,
    setState: (state: number) => {
      random.state = state | 0;
    },
  });
}

/** A number from 0 to 1 for a lattice point. */
export const hash01 = speck;

/** Soft spots about one unit wide, from 0 to 1. Written out at length: a land asks for it some millions of times. */
export function valueNoise(x: number, y: number, seed: number): number {
  const ix = Math.floor(x);
  const iy = Math.floor(y);
  const fx = x - ix;
  const fy = y - iy;
  const u = fx * fx * (3 - 2 * fx);
  const v = fy * fy * (3 - 2 * fy);
  const a = speck(ix, iy, seed);
  const b = speck(ix + 1, iy, seed);
  const c = speck(ix, iy + 1, seed);
  const d = speck(ix + 1, iy + 1, seed);
  return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v;
}

/** Spots of several sizes on each other, from 0 to 1. */
export function fbm(x: number, y: number, seed: number, octaves: number): number {
  let sum = 0;
  let all = 0;
  let strength = 1;
  let size = 1;
  for (let octave = 0; octave < octaves; octave++) {
    sum += valueNoise(x * size, y * size, seed + octave * 31) * strength;
    all += strength;
    strength *= 0.5;
    size *= 2.03; // At whole factors the lattices would meet, and show.
  }
  return sum / all;
}

export type Point = readonly [x: number, y: number];

/** The distance to a segment, and where along it, from 0 to 1, the nearest point lies. */
export function segmentDistance(px: number, py: number, a: Point, b: Point): { d: number; t: number } {
  const dx = b[0] - a[0];
  const dy = b[1] - a[1];
  const square = dx * dx + dy * dy;
  const t = square ? Math.min(1, Math.max(0, ((px - a[0]) * dx + (py - a[1]) * dy) / square)) : 0;
  return { d: Math.hypot(px - a[0] - dx * t, py - a[1] - dy * t), t };
}

export function polylineDistance(
  px: number,
  py: number,
  pts: readonly Point[],
): { d: number; along: number; total: number } {
  let [d, along, total] = [Number.POSITIVE_INFINITY, 0, 0];
  for (let i = 0; i + 1 < pts.length; i++) {
    const [a, b] = [pts[i]!, pts[i + 1]!];
    const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
    const near = segmentDistance(px, py, a, b);
    if (near.d < d) {
      d = near.d;
      along = total + near.t * length;
    }
    total += length;
  }
  return { d, along, total };
}

/** The least key comes first. */
export class MinHeap<T> {
  readonly keys: number[] = [];
  readonly vals: T[] = [];

  get size(): number {
    return this.keys.length;
  }

  push(val: T, key: number): void {
    const { keys, vals } = this;
    let at = keys.length;
    while (at > 0) {
      const above = (at - 1) >> 1;
      if (keys[above]! <= key) break;
      keys[at] = keys[above]!;
      vals[at] = vals[above]!;
      at = above;
    }
    keys[at] = key;
    vals[at] = val;
  }

  pop(): T | undefined {
    const { keys, vals } = this;
    const first = vals[0];
    const key = keys.pop();
    const val = vals.pop();
    const size = keys.length;
    if (key === undefined || size === 0) return first;
    let at = 0;
    for (;;) {
      let below = at * 2 + 1;
      if (below >= size) break;
      if (below + 1 < size && keys[below + 1]! < keys[below]!) below++;
      if (keys[below]! >= key) break;
      keys[at] = keys[below]!;
      vals[at] = vals[below]!;
      at = below;
    }
    keys[at] = key;
    vals[at] = val as T;
    return first;
  }
}
