/*
 * Carries the hero round a loop. enterLoop catches him when a step takes him across its foot fast
 * enough, and runLoop then sets his place from the angle until he completes the turn, rolls back
 * to the foot or falls off near the top.
 */
import { type Hero, topSpeed } from './hero.ts';
import type { RingRush } from './ringrush.ts';

export function enterLoop(game: RingRush, hero: Hero, before: number): void {
  const { loops } = game.zone;
  const index = loops.findIndex(({ x, y }) => Math.abs(hero.y - y) < 6 && before < x !== hero.x < x);
  if (index < 0 || Math.abs(hero.speed) < 3.6) return;
  hero.loop = index;
  hero.turn = 0;
}

/** `turn` runs from 0 at the bottom to a whole turn; to the left it is negative. */
export function runLoop(game: RingRush, hero: Hero, way: number): void {
  const { x, y, radius } = game.zone.loops[hero.loop]!;
  // Gravity along the track: it slows him going up and speeds him coming down, in either
  // direction, and a rolled-up hero feels less of it.
  hero.speed -= Math.sin(hero.turn) * 0.085 * (hero.ball ? 0.8 : 1);
  if (way !== 0 && hero.speed * way > 0 && Math.abs(hero.speed) < topSpeed(game, hero)) hero.speed += way * 0.05;
  hero.turn += hero.speed / radius;
  hero.x = x + Math.sin(hero.turn) * radius;
  hero.y = y - radius + Math.cos(hero.turn) * radius;
  const isTop = Math.cos(hero.turn) < 0.2;
  if (isTop && Math.abs(hero.speed) < 1.4) {
    // Too slow: he falls off the track.
    Object.assign(hero, { loop: -1, ground: false, ball: true, vx: 0, vy: 1, speed: 0 });
  } else if (
    Math.abs(hero.turn) >= Math.PI * 2 ||
    (hero.turn !== 0 && hero.turn > 0 !== hero.speed > 0 && Math.abs(hero.turn) < 0.12)
  ) {
    Object.assign(hero, { loop: -1, x: x + Math.sign(hero.speed) * 3, y });
  }
}
