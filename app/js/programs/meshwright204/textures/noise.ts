import { mulberry32, shuffled } from '#lib/random.ts';

const order = shuffled(
  mulberry32(204),
  Array.from({ length: 256 }, (_, at) => at),
);
/** The order of the lattice's directions, twice, so that sums of two places need no wrapping. */
export const perm = Uint8Array.from([...order, ...order]);

export const fade = (t: number): number => t * t * t * (t * (t * 6 - 15) + 10);

/** How far the offset reaches along one of twelve directions. */
export function grad(hash: number, x: number, y: number, z: number): number {
  const h = hash & 15;
  const u = h < 8 ? x : y;
  const v = h < 4 ? y : h === 12 || h === 14 ? x : z;
  return ((h & 1) === 0 ? u : -u) + ((h & 2) === 0 ? v : -v);
}

/** Gradient noise, about −1 to 1, and 0 at every whole place. */
export function noise3(x: number, y: number, z: number): number {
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

/** Noise of several sizes on each other, 0 to 1; hard noise has creases where soft noise passes its middle. */
export function turbulence(x: number, y: number, z: number, depth: number, hard: boolean): number {
  let sum = 0;
  let share = 1;
  let total = 0;
  for (let level = 0; level <= depth; level++) {
    const value = noise3(x, y, z);
    sum += share * (hard ? Math.abs(value) * 1.6 : 0.5 + value * 0.75);
    total += share;
    share /= 2;
    x *= 2;
    y *= 2;
    z *= 2;
  }
  return Math.min(1, Math.max(0, sum / total));
}

/** Numbers without any order, 0 to 1, the same at the same place. */
export function whiteNoise(x: number, y: number, z: number): number {
  const mixed = Math.sin(x * 127.1 + y * 311.7 + z * 74.7) * 43758.5453;
  return mixed - Math.floor(mixed);
}
