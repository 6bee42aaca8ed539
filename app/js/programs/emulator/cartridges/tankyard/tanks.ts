/*
 * Holds the data about tanks that the rest of the game shares: directions, kinds, points, starting
 * places and the form in which a tank is saved.
 */
import { number, type Shape, whole } from '#lib/saved-state.ts';

/** 0 up, 1 right, 2 down, 3 left. */
export type Direction = number;
/**
 * Indexed by Direction. Even numbers are upright and odd ones level, which is what the tests with
 * % 2 rely on.
 */
export const ahead = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;

export interface Tank {
  x: number;
  y: number;
  dir: Direction;
  /** Steps until it can fire again. */
  cd: number;
  /**
   * Steps tried so far; it picks the picture of the tracks.
   */
  moveTick: number;
  /**
   * Steps for which hits do no harm.
   */
  shield: number;
}
export interface Ally extends Tank {
  active: boolean;
}
export type EnemyKind = 'basic' | 'fast' | 'power' | 'armor';
export interface Enemy extends Tank {
  kind: EnemyKind;
  hp: number;
  maxHp: number;
  bonus: boolean;
  /**
   * Steps until it has arrived; before that it is not drawn, hit or in the way.
   */
  spawnFlash: number;
}

/**
 * The order matters: enemies arrive in this turn and the tally lists its rows by it.
 */
export const enemyKinds: readonly EnemyKind[] = ['basic', 'fast', 'power', 'armor'];
export const points: Record<EnemyKind, number> = { basic: 100, fast: 200, power: 300, armor: 400 };
/**
 * A function, so that each stage counts in an object of its own.
 */
export const noKills = (): Record<EnemyKind, number> => ({ basic: 0, fast: 0, power: 0, armor: 0 });

export const tankShape: Shape = {
  x: number,
  y: number,
  dir: whole(0, 3),
  cd: number,
  moveTick: number,
  shield: number,
};

/** Where the two friends arrive, on both sides of the headquarters. */
export const bays = { player: 80, ally: 144 };

/**
 * At y = 192 the tank stands across rows 11 and 12, so both cells of its bay must be free.
 */
export const startTank = (x: number): Tank => ({ x, y: 192, dir: 0, cd: 0, moveTick: 0, shield: 180 });
