import type { Point } from '../frame/office-game.ts';

export interface Ball extends Point {
  vx: number;
  vy: number;
}
export interface Brick extends Point {
  w: number;
  h: number;
  color: string;
  /** Hits that it still takes. */
  hits: number;
  /** It was hard when it was new. */
  isHard: boolean;
}
type CapsuleType = 'L' | 'M' | 'W' | 'S' | '+';
export interface Capsule extends Point {
  w: number;
  h: number;
  vy: number;
  type: CapsuleType;
}

export const field = { width: 320, height: 380 };
export const ballRadius = 4;

/** How often each kind falls; together 1. */
export const capsuleWeights: readonly (readonly [CapsuleType, number])[] = [
  ['L', 0.22],
  ['M', 0.22],
  ['W', 0.25],
  ['S', 0.22],
  ['+', 0.09],
];
