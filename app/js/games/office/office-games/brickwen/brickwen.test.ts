/*
 * Plays the brick game frame by frame without drawing it, from seeded or given random numbers. One
 * test plays through all floors with a paddle that follows the ball, the others set up a lost ball
 * or the draws for a capsule and check what comes of it.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { AppOgBrickwen } from './brickwen.ts';
import { levels } from './levels.ts';
import type { Ball } from './things.ts';

function start(seed: number): AppOgBrickwen {
  const game = new AppOgBrickwen();
  game.random = mulberry32(seed);
  game.initGame();
  return game;
}

test('whoever never misses takes down the walls of all floors', () => {
  const game = start(3);
  let frames = 0;
  // The limit on frames ends the loop even if a ball never gets the last brick.
  for (; game.gameState !== 'victory' && game.gameState !== 'gameover' && frames < 400_000; frames++) {
    const lowest = game.balls.reduce<Ball | undefined>(
      (one, other) => (one && one.y > other.y ? one : other),
      undefined,
    );
    if (lowest && game.gameState === 'playing') {
      // The paddle swings up to 0.4 of its width around the ball, so that bounces leave at
      // changing angles instead of straight up.
      game.onMouseMove({ x: lowest.x + Math.sin(frames / 37) * 0.4 * game.paddle.w, y: 0 });
    }
    if (game.gameState !== 'playing' || (game.paddle.laserTimer > 0 && frames % 20 === 0)) game.triggerAction();
    game.advance();
  }
  expect([game.gameState, game.level]).toEqual(['victory', levels.length]);
  expect(game.highScore).toBe(game.score);
});

test('a lost ball costs a life, the last one the game', () => {
  const game = start(1);
  for (const [state, hearts] of [
    ['ready', 2],
    ['ready', 1],
    ['gameover', 0],
  ] as const) {
    game.triggerAction();
    game.triggerAction(); // Without a laser this does nothing.
    // At 379 the ball is already below the paddle, which ends at 365, and it falls out within the
    // three frames.
    game.balls = [{ x: 40, y: 379, vx: 0, vy: 5 }];
    for (let frame = 0; frame < 3; frame++) game.advance();
    expect([game.gameState, game.lives]).toEqual([state, hearts]);
  }
});

test.each([
  [[0.29], undefined],
  [[0.28, 0.2], 'L'],
  [[0, 0.3], 'M'],
  [[0, 0.6], 'W'],
  [[0, 0.9], 'S'],
  [[0, 0.95], '+'],
])('after the draws %j falls %s', (draws, type) => {
  const game = start(1);
  game.random = () => draws.shift()!;
  // The first draw decides whether a capsule falls: 0.29 is over 0.28, while 0.28 itself is not.
  // The second picks the kind, and x moves from 50 to 60.
  game.maybeSpawnDrop(50, 60);
  expect(game.drops).toEqual(type ? [{ x: 60, y: 60, w: 16, h: 10, vy: 1.1, type }] : []);
});
