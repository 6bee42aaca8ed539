import { mulberry32, type Random } from '../random.ts';

/** The chance of films: the same seed always gives the same numbers, so every frame can be drawn again. */
export const rand = (seed: number): Random => mulberry32(seed);

/** A second generator with the short memory of its time; some pictures are drawn by its numbers. */
export function rand233280(seed: number): Random {
  let state = seed;
  return () => {
    state = (9301 * state + 49297) % 233280;
    return state / 233280;
  };
}
