import type { Point } from '../frame/office-game.ts';

export type Path = 'across' | 'up' | 'toss' | 'peek';
interface Kind {
  points: number;
  /** How near a shot has to be. */
  radius: number;
  path: Path;
  speed: number;
  /** Seconds of play after which it first shows itself. */
  from: number;
}

export const kinds = {
  plane: { points: 10, radius: 17, path: 'across', speed: 1.5, from: 0 },
  balloon: { points: 15, radius: 16, path: 'up', speed: 0.9, from: 0 },
  pigeon: { points: 20, radius: 15, path: 'across', speed: 2.3, from: 0 },
  folder: { points: 25, radius: 15, path: 'toss', speed: 1, from: 12 },
  colleague: { points: -30, radius: 15, path: 'peek', speed: 1, from: 18 },
  stapler: { points: 50, radius: 13, path: 'across', speed: 3.6, from: 30 },
  clock: { points: 10, radius: 15, path: 'across', speed: 1.2, from: Number.POSITIVE_INFINITY },
} as const satisfies Record<string, Kind>;
export type TargetType = keyof typeof kinds;

export interface Target extends Point {
  type: TargetType;
  vx: number;
  vy: number;
  /** Frames that it has been on its way. */
  age: number;
  /** Where it goes up and down around. */
  level: number;
}

export const view = { width: 460, height: 310 };
/** Desks stand here: what comes from behind them cannot be hit yet. */
export const deskTop = 242;
