import { mulberry32, type Random } from './random.ts';

/** A number from 0 to 1 for a place: always the same, with no pattern to see. */
export function speck(x: number, y: number, seed = 0): number {
  let mixed = Math.imul(x | 0, 374761393) ^ Math.imul(y | 0, 668265263) ^ Math.imul(seed + 1, 974634777);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

const ease = (share: number) => share * share * (3 - 2 * share);

/** Between the values at the four corners of a cell. */
function blend(at: (column: number, row: number) => number, x: number, y: number): number {
  const [left, top] = [Math.floor(x), Math.floor(y)];
  const [across, down] = [ease(x - left), ease(y - top)];
  const above = at(left, top) * (1 - across) + at(left + 1, top) * across;
  const below = at(left, top + 1) * (1 - across) + at(left + 1, top + 1) * across;
  return above * (1 - down) + below * down;
}

/** Soft spots about one unit wide, from 0 to 1. */
export const cloud = (x: number, y: number, seed = 0): number => blend((column, row) => speck(column, row, seed), x, y);

export interface Octaves {
  /** How many sizes lie on each other. */
  count?: number;
  /** How much smaller each is than the one before. */
  finer?: number;
  /** How much weaker each is. */
  weaker?: number;
}

/** Clouds of several sizes on each other, from 0 to 1. */
export function clouds(x: number, y: number, seed = 0, octaves: Octaves = {}): number {
  const { count = 3, finer = 2.1, weaker = 0.5 } = octaves; // At whole factors their lattices would meet, and show.
  let [sum, all, size, strength] = [0, 0, 1, 1];
  for (let octave = 0; octave < count; octave++) {
    sum += cloud(x * size, y * size, seed + octave) * strength;
    all += strength;
    size *= finer;
    strength *= weaker;
  }
  return sum / all;
}

/** Soft spots that go on over the edges of a square texture: `cells` of them along a side that is `side` long. */
export function tilingClouds(random: Random | number, cells: number, side: number): (x: number, y: number) => number {
  const next = typeof random === 'number' ? mulberry32(random) : random;
  const lattice = Array.from({ length: cells * cells }, next);
  const wrap = (at: number) => ((at % cells) + cells) % cells;
  const at = (column: number, row: number) => lattice[wrap(row) * cells + wrap(column)]!;
  return (x, y) => blend(at, (x / side) * cells, (y / side) * cells);
}
