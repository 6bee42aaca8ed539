/** Seconds of a step. */
export const DT = 1 / 30;
/**
 * Turns seconds into whole ticks, 30 to the second, so that times can be compared with the world's
 * tick: sec(1.2) is 36.
 */
export const sec = (seconds: number): number => Math.round(seconds / DT);

export const PI = Math.PI;
export const TWO_PI = 2 * PI;
export const MAX_LEVEL = 10;
export const MAX_QUESTS = 12;
export const MAX_HEROES = 8;
export const BAG_SIZE = 32;

/**
 * A deep copy, so nested objects are not shared; structuredClone throws on functions.
 */
export const copy = <T>(value: T): T => structuredClone(value);
/** Into −π..π. */
export const wrapAngle = (angle: number): number => Math.atan2(Math.sin(angle), Math.cos(angle));
/**
 * Distance over the ground. Height is left out, so somebody straight above is at distance 0.
 */
export const flat = (one: { x: number; z: number }, other: { x: number; z: number }): number =>
  Math.hypot(one.x - other.x, one.z - other.z);

/** How people and things move. Metres and seconds. */
export const MOVE = {
  run: 6.4,
  back: 3.6,
  turn: 2.8,
  jump: 6.2,
  gravity: 18,
  fastest: 30,
  radius: 0.4,
  height: 1.8,
  step: 0.5,
  drop: 0.55,
  eps: 0.001,
} as const;

/** Numbers of a fight that many rules read. */
export const FIGHT = {
  melee: 2.6,
  group: 45,
  ultimate: 6,
  energy: 30,
  energyMost: 100,
  release: 0.5,
  crit: 0.08,
  critDamage: 0.5,
  mendBelow: 0.35,
  mendFactor: 1.25,
  healThreat: 0.5,
  switchMelee: 1.1,
  switchRanged: 1.3,
  slow: 0.35,
  dash: 9,
  dashTime: 0.35,
  gcd: 1.2,
  use: 3,
  talk: 3.5,
  revive: 30,
} as const;
