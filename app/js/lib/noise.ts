import { mulberry32, type Random, shuffled } from './random.ts';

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
  let sum = 0;
  let all = 0;
  let size = 1;
  let strength = 1;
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

export const fade = (t: number): number => t * t * t * (t * (t * 6 - 15) + 10);

/** How far the offset reaches along one of twelve directions. */
export function grad(hash: number, x: number, y: number, z: number): number {
  const h = hash & 15;
  const u = h < 8 ? x : y;
  const v = h < 4 ? y : h === 12 || h === 14 ? x : z;
  return ((h & 1) === 0 ? u : -u) + ((h & 2) === 0 ? v : -v);
}

/** Gradient noise of one seed. */
export class Perlin {
  /** The order of the lattice's directions, twice, so that sums of two places need no wrapping. */
  readonly perm: Uint8Array;

  constructor(seed: number) {
    const order = shuffled(
      mulberry32(seed),
      Array.from({ length: 256 }, (_, at) => at),
    );
    this.perm = Uint8Array.from([...order, ...order]);
  }

  /** About −1 to 1, and 0 at every whole place. */
  noise3(x: number, y: number, z: number): number {
    const { perm } = this;
    const floorX = Math.floor(x);
    const floorY = Math.floor(y);
    const floorZ = Math.floor(z);
    const X = floorX & 255;
    const Y = floorY & 255;
    const Z = floorZ & 255;
    x -= floorX;
    y -= floorY;
    z -= floorZ;
    const u = fade(x);
    const v = fade(y);
    const w = fade(z);
    const A = perm[X]! + Y;
    const AA = perm[A]! + Z;
    const AB = perm[A + 1]! + Z;
    const B = perm[X + 1]! + Y;
    const BA = perm[B]! + Z;
    const BB = perm[B + 1]! + Z;
    const near = grad(perm[AA]!, x, y, z);
    const nearUp = grad(perm[AB]!, x, y - 1, z);
    const far = grad(perm[AA + 1]!, x, y, z - 1);
    const farUp = grad(perm[AB + 1]!, x, y - 1, z - 1);
    const low = near + u * (grad(perm[BA]!, x - 1, y, z) - near);
    const high = nearUp + u * (grad(perm[BB]!, x - 1, y - 1, z) - nearUp);
    const lowFar = far + u * (grad(perm[BA + 1]!, x - 1, y, z - 1) - far);
    const highFar = farUp + u * (grad(perm[BB + 1]!, x - 1, y - 1, z - 1) - farUp);
    const front = low + v * (high - low);
    return front + w * (lowFar + v * (highFar - lowFar) - front);
  }

  /** A plane of it in several sizes on each other, each half as large and half as strong; about −1 to 1. */
  fbm2(x: number, y: number, octaves: number): number {
    let [sum, all, share] = [0, 0, 1];
    for (let octave = 0; octave < octaves; octave++) {
      sum += share * this.noise3(x, octave + 0.5, y); // Half way between two layers it is nowhere flat.
      all += share;
      share /= 2;
      x *= 2;
      y *= 2;
    }
    return (sum / all) * 1.6;
  }
}
