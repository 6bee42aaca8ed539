import type { Random } from '#lib/random.ts';
import type { Point } from './places.ts';

/** A ball of yarn. */
export interface Yarn extends Point {
  vx: number;
  vy: number;
  /** How often the cat will still strike it. */
  strikes: number;
  age: number;
}

const longest = 3600; // Frames.

/** It comes down from the top of the screen. */
export function dropYarn(random: Random, width: number): Yarn {
  const x = 60 + random() * (width - 120);
  return { x, y: -10, vx: (random() - 0.5) * 5, vy: 0, strikes: 7, age: 0 };
}

/** Rolls it on by one frame, between the edges of the screen; answers whether it is still there. */
export function rollYarn(yarn: Yarn, { width, ground }: { width: number; ground: number }): boolean {
  const floor = ground - 7;
  yarn.age++;
  yarn.vy += 0.28;
  yarn.x += yarn.vx;
  yarn.y += yarn.vy;
  if (yarn.y > floor) {
    yarn.y = floor;
    yarn.vy = yarn.vy > 1 ? yarn.vy * -0.55 : 0;
    yarn.vx *= 0.985;
  }
  if (yarn.x < 8 || yarn.x > width - 8) {
    yarn.x = Math.min(width - 8, Math.max(8, yarn.x));
    yarn.vx *= -0.7;
  }
  return yarn.age <= longest;
}
