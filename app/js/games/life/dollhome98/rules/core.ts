import { savedRandom } from '#lib/random.ts';

export const DAY_MINUTES = 1440;
export const HOUR = 60;

/** Lengths in tiles; speeds in tiles for a minute of the game. */
export const METRICS = {
  town: 384,
  chunk: 16,
  walk: 2.4,
  run: 4.6,
  drive: 14,
  wall: 2.6,
  floorStep: 2.6,
  stairRun: 3,
  roofPitch: 0.62,
  roofOver: 0.9,
  /** Up to this step of the zoom houses are cut open. */
} as const;

/** Facings 0 to 3 as steps over the ground; at yaw 0 one looks along +z, and +x lies on the left. */
export const WAYS = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;

export const yawOf = (facing: number): number => Math.atan2(WAYS[facing & 3]![0], WAYS[facing & 3]![1]);

/** The state of a generator is one number; whoever holds it in a field keeps it in his saves. */
export interface Dice {
  rs: number;
}

/** A real from 0 up to, but never, 1. */
export function roll(dice: Dice): number {
  const random = savedRandom(dice.rs);
  const drawn = random();
  dice.rs = random.state;
  return drawn;
}

export const choose = <T>(dice: Dice, list: readonly T[]): T => list[Math.floor(roll(dice) * list.length)]!;

/** A stable hash of a text, so that the same person serves the same role. */
export function hashOf(text: string): number {
  let hash = 2166136261;
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 16777619);
  return hash >>> 0;
}

/** From 0 up to 1, the same for the same place. */
export function placeHash(x: number, z: number, salt: number): number {
  let hash = Math.imul(Math.round(x * 8) + 7919 * salt, 374761393) ^ Math.imul(Math.round(z * 8) + 31, 668265263);
  hash = Math.imul(hash ^ (hash >>> 13), 1274126177);
  return ((hash ^ (hash >>> 16)) >>> 0) / 4294967296;
}

/** «2 ч 5 мин»: the way in which all durations are written. */
export function timeText(minutes: number): string {
  const whole = Math.max(0, Math.round(minutes));
  const [hours, rest] = [Math.floor(whole / 60), whole % 60];
  if (!hours) return `${rest} мин`;
  return rest ? `${hours} ч ${rest} мин` : `${hours} ч`;
}

/** «7:05», from a minute of any day, even before midnight. */
export function clockText(minute: number): string {
  const of = ((Math.floor(minute) % DAY_MINUTES) + DAY_MINUTES) % DAY_MINUTES;
  return `${Math.floor(of / 60)}:${String(of % 60).padStart(2, '0')}`;
}

export const money = (amount: number): string => String(Math.round(amount)).replace(/\B(?=(\d{3})+$)/g, ' ');

/** The Russian word that agrees with a number: `agree(3, 'вещь', 'вещи', 'вещей')`. */
export function agree(count: number, one: string, few: string, many: string): string {
  const [tens, ones] = [Math.abs(count) % 100, Math.abs(count) % 10];
  if (tens > 10 && tens < 20) return many;
  return ones === 1 ? one : ones > 1 && ones < 5 ? few : many;
}

export const lower = (text: string): string => text.charAt(0).toLowerCase() + text.slice(1);

/** Rows of a table that is written as a text: one a line, its columns between upright strokes. */
export const rows = (text: string): string[][] =>
  text
    .trim()
    .split('\n')
    .map((line) => line.split('|').map((part) => part.trim()));
