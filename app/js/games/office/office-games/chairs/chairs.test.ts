/*
 * Plays the chair race frame by frame through `advance`, with a seeded random source so that each
 * ride repeats exactly. One test lets a simple driver steer by the pointer until the game is over;
 * the others call the hit and collect methods directly or clear the corridor to look at one rule.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { AppOgChairs } from './chairs.ts';
import { obstacleSizes } from './things.ts';

function start(seed: number): AppOgChairs {
  const game = new AppOgChairs();
  game.random = mulberry32(seed);
  game.initGame();
  game.triggerAction();
  return game;
}

/** Looks for the place with the least furniture ahead. */
function lookAhead(game: AppOgChairs): number {
  const ahead = game.obstacles.filter(({ y }) => y > 40 && y < game.player.y + 10);
  const costAt = (x: number) => {
    // Furniture counts if its middle is within 34 pixels of the place. The lower it is on the
    // screen, the nearer and dearer: at y 200 it outweighs 333 pixels of steering.
    const inTheWay = ahead.filter((one) => Math.abs(one.x + obstacleSizes[one.type][0] / 2 - x) < 34);
    return inTheWay.reduce((sum, { y }) => sum + y, 0) + Math.abs(x - game.player.x) * 0.6;
  };
  return Array.from({ length: 25 }, (_, place) => 56 + place * 10).reduce((one, other) =>
    costAt(other) < costAt(one) ? other : one,
  );
}

test('a careful driver sees several departments before the third crash', () => {
  const game = start(5);
  let frames = 0;
  // The frame limit ends a ride that never would; the state is then still 'playing' and the check
  // below fails.
  for (; game.gameState === 'playing' && frames < 200_000; frames++) {
    game.onMouseMove({ x: lookAhead(game), y: 0 });
    game.advance();
  }
  expect([game.gameState, game.lives]).toEqual(['gameover', 0]);
  expect(game.department).toBeGreaterThan(1);
  expect(game.highScore).toBe(game.score);
});

test('skidding takes speed and no life, a crash ends the coffee', () => {
  const game = start(1);
  game.player.speed = 2;
  game.hitObstacle({ type: 'puddle' }, 0);
  // 2 - 1.2 would be 0.8, but a skid leaves at least 1.5.
  expect([game.player.speed, game.player.spinTimer, game.lives]).toEqual([1.5, 32, 3]);
  game.collectItem({ type: 'coffee', x: 0, y: 0, points: 30 }, 0);
  expect([game.player.boostTimer, game.score]).toEqual([210, 30]);
  game.hitObstacle({ type: 'cabinet' }, 0);
  expect([game.player.speed, game.player.boostTimer, game.lives]).toEqual([1.8, 0, 2]);
});

test('whoever creeps is overtaken, and leaves the tortoise behind with some effort', () => {
  const creep = start(2);
  let frames = 0;
  const ride = (game: AppOgChairs, isDone: () => boolean) => {
    for (frames = 0; !isDone() && frames < 3000; frames++) {
      // Without furniture no crash or skid can disturb the speed.
      game.obstacles = [];
      game.advance();
    }
  };
  creep.keys.down = true;
  ride(creep, () => creep.tortoise?.hasPassed === true);
  expect(creep.tortoise!.y).toBeLessThan(creep.player.y);
  creep.keys.down = false;
  creep.keys.up = true;
  ride(creep, () => creep.tortoise === null);
  expect(frames).toBeLessThan(600);
});
