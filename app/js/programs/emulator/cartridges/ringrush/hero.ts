import { flag, number, oneOf, type Shape, whole } from '#lib/saved-state.ts';
import type { RingRush } from './ringrush.ts';

export interface Hero {
  /** The middle of his feet. */
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** Along the ground. */
  speed: number;
  dir: 1 | -1;
  ground: boolean;
  /** Rolled up: whatever he touches breaks. */
  ball: boolean;
  duck: boolean;
  /** Wound up for a start from standing. */
  charge: number;
  safe: number;
  hurt: boolean;
  shield: boolean;
  /** Steps for which the fast shoes last. */
  shoes: number;
  /** The loop he runs in, and how far round he is. */
  loop: number;
  turn: number;
  pace: number;
  still: number;
  /** 1 while a jump is held, 2 after a spring. */
  rise: number;
}

export const heroShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  speed: number,
  dir: oneOf(1, -1),
  ground: flag,
  ball: flag,
  duck: flag,
  charge: number,
  safe: number,
  hurt: flag,
  shield: flag,
  shoes: number,
  loop: whole(-1, 99),
  turn: number,
  pace: number,
  still: number,
  rise: number,
};
export const newHero = (x: number, y: number): Hero => ({
  x,
  y,
  vx: 0,
  vy: 0,
  speed: 0,
  dir: 1,
  ground: true,
  ball: false,
  duck: false,
  charge: 0,
  safe: 0,
  hurt: false,
  shield: false,
  shoes: 0,
  loop: -1,
  turn: 0,
  pace: 0,
  still: 0,
  rise: 0,
});
export const climb = 14;

export const topSpeed = (game: RingRush, hero: Hero) => (game.superZephro ? 8.5 : hero.shoes > 0 ? 8 : 6);
