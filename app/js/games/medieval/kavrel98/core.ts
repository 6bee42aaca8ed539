import { clamp } from '#lib/numbers.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import type { Place, Spot } from './types.ts';

/** The side of the land in metres. */
export const SIZE = 1536;
/** A day takes half an hour, an hour 75 seconds. */
export const HOUR = 75;

export const METRICS = { eyeStand: 1.66, eyeCrouch: 1.02, step: 0.45, radius: 0.29, height: 1.78 };

export const rng = (seed: number): Random => mulberry32(seed, 0x9e3779b9);
export const pickOf = <T>(list: readonly T[], random: Random): T => list[Math.floor(random() * list.length)] as T;

/** The value of one pair of value and weight. */
export function weighted<T>(pairs: readonly (readonly [value: T, weight: number])[], random: Random): T {
  let left = random() * pairs.reduce((sum, [, weight]) => sum + weight, 0);
  for (const [value, weight] of pairs) {
    left -= weight;
    if (left < 0) return value;
  }
  return pairs.at(-1)![0];
}

const turn = 2 * Math.PI;
/** Into −π to π. */
export const wrapAngle = (angle: number): number => angle - turn * Math.round(angle / turn);

/** Forward lies along (sin, −cos): at 0 one looks along −z. */
export const yawTo = (from: ArrayLike<number>, to: ArrayLike<number>, isFlat = false): number =>
  isFlat ? Math.atan2(to[0]! - from[0]!, from[1]! - to[1]!) : Math.atan2(to[0]! - from[0]!, from[2]! - to[2]!);

/** On the ground, between two places of three numbers. */
/** On the ground. Asked for thousands of times a frame, and Math.hypot takes ten times as long. */
export function apart(a: ArrayLike<number>, b: ArrayLike<number>): number {
  const dx = a[0]! - b[0]!;
  const dz = a[2]! - b[2]!;
  return Math.sqrt(dx * dx + dz * dz);
}
export const spotOf = (at: ArrayLike<number>): Spot => [at[0]!, at[2]!];
export function farFrom(at: ArrayLike<number>, to: readonly [number, number]): number {
  const dx = at[0]! - to[0];
  const dz = at[2]! - to[1];
  return Math.sqrt(dx * dx + dz * dz);
}

/** Turns towards an angle by so much at most. */
export function turnTo(from: number, to: number, most: number): number {
  const way = wrapAngle(to - from);
  return wrapAngle(from + clamp(way, -most, most));
}

/** Nears a value, by the same law at any number of frames. */
export const easeTo = (from: number, to: number, rate: number, seconds: number): number =>
  to + (from - to) * Math.exp(-rate * seconds);

export const cm = (value: number): number => Math.round(value * 100) / 100;
export const mm = (value: number): number => Math.round(value * 1000) / 1000;

export const place = (x: number, y: number, z: number): Place => [x, y, z];
