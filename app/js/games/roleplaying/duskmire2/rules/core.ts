import { channelsOf, hexOf } from '#lib/colour.ts';
import { hashText } from '#lib/hash-text.ts';
import { clouds, speck } from '#lib/noise.ts';

/** The game's canvas. */
export const W = 800;
export const H = 600;
export const TAU = Math.PI * 2;
export const FONT = 'Georgia, "Times New Roman", serif';
export const CAIRN_RUNES = ['ᚠ', 'ᚱ', 'ᛉ', 'ᛟ', 'ᛗ'] as const;

export const INV_W = 10;
export const INV_H = 4;
export const STASH_W = 6;
export const STASH_H = 8;

const channel = (value: number) => Math.max(0, Math.min(255, value));

export const rgb = (colour: string): [red: number, green: number, blue: number] => channelsOf(colour);
export const mix = (one: string, other: string, share: number): string => {
  const [from, to] = [rgb(one), rgb(other)];
  return hexOf(from.map((value, at) => channel(value + (to[at]! - value) * share)));
};
/** Toward white for a positive amount, toward black for a negative one. */
export const shade = (colour: string, amount: number): string =>
  mix(colour, amount < 0 ? '#000000' : '#ffffff', Math.min(1, Math.abs(amount)));

/** Clouds of several sizes, in about 0 to 1. */
export const fbm = (x: number, y: number, seed: number, octaves: number): number =>
  clouds(x, y, seed, { count: octaves });
export const hash2 = speck;
export const strHash = hashText;

const ease = (share: number) => share * share * (3 - 2 * share);
/** The same, repeating after `period` on both axes. */
export function pfbm(x: number, y: number, period: number, seed: number, octaves: number): number {
  let sum = 0;
  let all = 0;
  let strength = 1;
  let size = 1;
  for (let octave = 0; octave < octaves; octave++) {
    const every = period * size;
    const wrap = (at: number) => ((at % every) + every) % every;
    const [px, py] = [x * size, y * size];
    const [left, top] = [Math.floor(px), Math.floor(py)];
    const [across, down] = [ease(px - left), ease(py - top)];
    const at = (dx: number, dy: number) => speck(wrap(left + dx), wrap(top + dy), seed + octave);
    const above = at(0, 0) * (1 - across) + at(1, 0) * across;
    const below = at(0, 1) * (1 - across) + at(1, 1) * across;
    sum += (above * (1 - down) + below * down) * strength;
    all += strength;
    strength /= 2;
    size *= 2;
  }
  return sum / all;
}
