/*
 * Wraps the library's noise for the land: single values per whole number, smooth noise, and
 * layered sums of it with finer, weaker octaves.
 */
import { cloud, speck } from '#lib/noise.ts';

/** A number from 0 to 1 for whole numbers. */
export const lattice = speck;

/** Smooth, from −1 to 1. */
export const vnoise = (x: number, z: number, seed = 0): number => 2 * cloud(x, z, seed) - 1;

export function fbm(x: number, z: number, seed = 0, octaves = 3): number {
  let [sum, all, strength] = [0, 0, 1];
  for (let octave = 0; octave < octaves; octave++) {
    sum += vnoise(x, z, seed + octave * 17) * strength;
    all += strength;
    x = x * 2.03 + 11.7;
    z = z * 2.03 - 5.3;
    strength *= 0.5;
  }
  // Dividing by the summed strengths, 1.75 for three octaves, keeps the result from -1 to 1
  // however many are added.
  return sum / all;
}

/** Crests instead of spots. */
export function ridged(x: number, z: number, seed = 0, octaves = 4): number {
  let [sum, all, strength] = [0, 0, 1];
  for (let octave = 0; octave < octaves; octave++) {
    // Peaks at 1 where the noise crosses zero, and squaring narrows the crest.
    sum += (1 - Math.abs(vnoise(x, z, seed + octave * 17))) ** 2 * strength;
    all += strength;
    x = x * 2.07 + 3.1;
    z = z * 2.07 - 9.4;
    strength *= 0.5;
  }
  return sum / all;
}
