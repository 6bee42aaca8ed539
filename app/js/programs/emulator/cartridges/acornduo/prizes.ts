/*
 * Drops, moves and hands out the prizes of a room. dropPrize adds one to game.prizes with a small
 * upward kick; stepPrizes ages and moves each, pays out those that are reached, and rebuilds the
 * list without the taken and the expired ones.
 */
import { bodyShape, number, oneOf, type Shape } from '#lib/saved-state.ts';
import { type Body, moveBody, touches } from '../../kit/body.ts';
import type { AcornDuo } from './acornduo.ts';
import { height, heroBox, width } from './pair.ts';

export const prizeKinds = ['star', 'fizzwing', 'acorn'] as const;
export interface Prize extends Body {
  kind: (typeof prizeKinds)[number];
  timer: number;
}

export const prizeShape: Shape = { ...bodyShape, kind: oneOf(...prizeKinds), timer: number };

export function dropPrize(game: AcornDuo, kind: Prize['kind'], x: number, y: number): void {
  game.prizes.push({ kind, x, y, vx: 0, vy: -2.6, ground: false, timer: 0 });
}

export function stepPrizes(game: AcornDuo): void {
  game.prizes = game.prizes.filter((prize) => {
    prize.timer++;
    prize.vy = Math.min(3, prize.vy + 0.18);
    moveBody(prize, 14, 14, game);
    // Through its first 11 steps a prize cannot be taken, so one dropped right on the heroine
    // still pops up first. Left alone, it goes when its timer reaches 900.
    if (prize.timer < 12 || !isReached(game, prize)) return prize.timer < 900;
    take(game, prize.kind);
    return false;
  });
}

/** Raskel takes only what a second player leads him to. */
function isReached({ hero, partner: { x, y }, led }: AcornDuo, prize: Prize): boolean {
  const takers = led > 0 ? [heroBox(hero), { x, y, width, height }] : [heroBox(hero)];
  return takers.some((box) => touches(box, { x: prize.x, y: prize.y, width: 14, height: 14 }));
}

function take(game: AcornDuo, kind: Prize['kind']): void {
  if (kind === 'fizzwing') game.hero.fizzTimer = 600;
  else if (kind === 'star') game.score += 2000;
  else if (++game.acorns % 15 === 0) game.lives++;
  game.score += 100;
  // The acorn is already counted here, so a remainder of 0 means the 15th, the 30th and so on,
  // which has just given a life.
  game.sound?.sfx(kind === 'acorn' ? (game.acorns % 15 ? 'coin' : 'life') : 'powerup');
}
