import { Perlin } from '#lib/noise.ts';

export { fade, grad } from '#lib/noise.ts';

const lattice = new Perlin(204);
export const { perm } = lattice;

/** Gradient noise, about −1 to 1, and 0 at every whole place. */
export const noise3 = (x: number, y: number, z: number): number => lattice.noise3(x, y, z);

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
