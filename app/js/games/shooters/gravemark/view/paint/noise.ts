/*
 * Builds seeded noise that repeats without a seam. One noise fills a small grid of random values
 * once and returns a function that blends the four grid points around a position. The weighted mix
 * adds several such grids of different cell sizes, and the same seed gives the same picture again.
 */
import { mulberry32, type Random } from '#lib/random.ts';

export const rng = (seed: number): Random => mulberry32(seed);
type Noise = (x: number, y: number) => number;

const smooth = (share: number) => share * share * (3 - 2 * share);

/** Value noise from 0 to 1 that joins at the edges of w × h. */
export function vnoise(w: number, h: number, cell: number, seed: number): Noise {
  // A whole number of cells must fit, or the edges would not meet: w 64 with cell 10 gives 6 cells
  // of about 10.7 pixels.
  const across = Math.max(1, Math.round(w / cell));
  const down = Math.max(1, Math.round(h / cell));
  const random = rng(seed);
  const grid = Float32Array.from({ length: across * down }, random);
  return (x, y) => {
    // The second remainder brings negative positions back into the grid: with 4 across, -1 becomes
    // 3.
    const column = ((((x / w) * across) % across) + across) % across;
    const row = ((((y / h) * down) % down) + down) % down;
    const left = Math.floor(column);
    const top = Math.floor(row);
    const right = (left + 1) % across;
    const bottom = (top + 1) % down;
    const shareX = smooth(column - left);
    const shareY = smooth(row - top);
    const above = grid[top * across + left]! * (1 - shareX) + grid[top * across + right]! * shareX;
    const below = grid[bottom * across + left]! * (1 - shareX) + grid[bottom * across + right]! * shareX;
    return above * (1 - shareY) + below * shareY;
  };
}

/** Several noises in one, each with its cell size and weight. */
export function fbm(
  w: number,
  h: number,
  octaves: readonly (readonly [cell: number, weight: number])[],
  seed: number,
): Noise {
  const total = octaves.reduce((sum, [, weight]) => sum + weight, 0);
  const parts = octaves.map(([cell, weight], at) => ({
    noise: vnoise(w, h, cell, seed + at * 101),
    share: weight / total,
  }));
  return (x, y) => parts.reduce((sum, { noise, share }) => sum + noise(x, y) * share, 0);
}
