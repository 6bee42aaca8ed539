/*
 * Holds the small shared ground of the rules: seeded chance, the units of time, directions, ages,
 * terrain, and the texts for clock and money. The functions outside the random class are pure.
 * Several tables are read by position or compared by size, so their order is part of their
 * meaning.
 */
import { savedRandom } from '#lib/random.ts';

/** Chance with a seed, whose whole state is one number. */
export class Rng {
  private readonly random;

  constructor(seed: number) {
    this.random = savedRandom(seed);
  }

  /**
   * Saving this number and setting it again continues the same sequence of draws.
   */
  get state(): number {
    return this.random.state;
  }

  set state(state: number) {
    this.random.state = state;
  }

  next(): number {
    return this.random();
  }

  /** A whole number, both ends included. */
  int(a: number, b: number): number {
    // int(1, 6) spreads over six values; without the + 1 the upper end would not come up.
    return a + Math.floor(this.next() * (b - a + 1));
  }

  range(a: number, b: number): number {
    return a + this.next() * (b - a);
  }

  chance(p: number): boolean {
    return this.next() < p;
  }

  pick<T>(list: readonly T[]): T {
    // An empty list gives undefined in spite of the type, so callers should have something to pick
    // from.
    return list[Math.floor(this.next() * list.length)] as T;
  }

  shuffle<T>(list: readonly T[]): T[] {
    // Works on a copy and swaps from the end down. An element may be swapped with itself, which
    // every order needs in order to be equally likely.
    const copy = [...list];
    for (let last = copy.length - 1; last > 0; last--) {
      const other = this.int(0, last);
      [copy[last], copy[other]] = [copy[other] as T, copy[last] as T];
    }
    return copy;
  }
}

/**
 * Game time counts in minutes, so minute 1505 is 01:05 on the second day.
 */
export const HOUR = 60;
export const DAY = 1440;

/** North, east, south, west. */
export const DX = [0, 1, 0, -1] as const;
/**
 * y grows towards the south, so north is -1.
 */
export const DY = [-1, 0, 1, 0] as const;
export const FRONTS = ['N', 'E', 'S', 'W'] as const;
export type Front = (typeof FRONTS)[number];

/**
 * The mask wraps any whole number round: 5 is east again, and -1 is west.
 */
export const forward = (r: number): readonly [number, number] => [DX[r & 3]!, DY[r & 3]!];
/** To the right of whoever looks at a thing's front. */
export const sideways = (r: number): readonly [number, number] => [DY[r & 3]!, -DX[r & 3]!];
export const dirAngle = (r: number): number => Math.atan2(DY[r & 3]!, DX[r & 3]!);

/**
 * From youngest to oldest; growing up takes the next entry, and limits compare indices.
 */
export const AGES = ['baby', 'toddler', 'child', 'teen', 'ya', 'adult', 'elder'] as const;
export type Age = (typeof AGES)[number];
export const ageIdx = (age: Age): number => AGES.indexOf(age);
export const isAdultish = (age: Age): boolean => ageIdx(age) >= 4;
export type Gender = 'm' | 'f';

export const TER = {
  grass: 0,
  grass2: 1,
  dirt: 2,
  flowers: 3,
  gravel: 4,
  sand: 5,
  walk: 6,
  plaza: 7,
  path: 8,
  rock: 9,
  road: 10,
  bridge: 11,
  sea: 12,
  pond: 13,
  pool: 14,
} as const;
/**
 * Relies on sea, pond and pool having the highest numbers; a new dry terrain must stay below them,
 * as the bridge does.
 */
export const isWet = (terrain: number): boolean => terrain >= TER.sea;

/** A whole number for a text, always the same. */
export function hashStr(text: string): number {
  // This is 32-bit FNV-1a over UTF-16 units. Math.imul keeps the product within 32 bits, and the
  // final shift makes it unsigned.
  let hash = 2166136261;
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 16777619);
  return hash >>> 0;
}

const weekDays = ['Пн', 'Вт', 'Ср', 'Чт', 'Пт', 'Сб', 'Вс'] as const;
/** 0 is Monday. */
export const dowOf = (day: number): number => ((day % 7) + 7) % 7;
const dayName = (day: number): string => weekDays[dowOf(day)]!;

const two = (number: number) => String(number).padStart(2, '0');
export const fmtHour = (t: number): string => `${two(Math.floor(t / HOUR) % 24)}:${two(Math.floor(t % HOUR))}`;
export const fmtClock = (t: number): string => `${dayName(Math.floor(t / DAY))} ${fmtHour(t)}`;
export const fmtMoney = (amount: number): string =>
  `${amount < 0 ? '−' : ''}§${String(Math.abs(Math.round(amount))).replace(/\B(?=(\d{3})+$)/g, '\u00a0')}`;

/** A place where somebody may stand. */
export type Tile = readonly [x: number, y: number, lv?: number];
export interface Spot {
  x: number;
  y: number;
  lv?: number;
}
