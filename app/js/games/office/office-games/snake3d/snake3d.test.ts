/*
 * Drives the snake game through its keys and its clock, and checks growth, turning and the half
 * step of grace before a crash. Most tests place the snake by hand and call step() directly; the
 * long one lets steer() play with a made-up clock.
 */
import { expect, test } from 'vitest';
import { findPath } from '#lib/board.ts';
import { mulberry32 } from '#lib/random.ts';
import { AppOgSnake3d } from './snake3d.ts';

function start(seed: number): AppOgSnake3d {
  const game = new AppOgSnake3d();
  game.random = mulberry32(seed);
  game.initGame();
  game.triggerAction();
  return game;
}

const press = (game: AppOgSnake3d, key: string) => game.onKeyDown(new KeyboardEvent('keydown', { key }));

/** Goes the shortest way to the food, or wherever there is room. */
function steer(game: AppOgSnake3d): void {
  const [head] = game.snake as [{ x: number; y: number }];
  // The path finder counts in rows and columns, so `r` is compared with `y` and `c` with `x`.
  const isFree = (r: number, c: number) => ![...game.snake, ...game.obstacles].some(({ x, y }) => x === c && y === r);
  const path = findPath(game.gridSize, { r: head.y, c: head.x }, { r: game.foods[0]!.y, c: game.foods[0]!.x }, isFree);
  const ways = { ArrowRight: [1, 0], ArrowLeft: [-1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] } as const;
  const fits = ([dx, dy]: readonly [number, number]) => {
    const [x, y] = [head.x + dx, head.y + dy];
    // The path begins with the head's own cell, so its second entry is the next step.
    if (path) return path[1]!.c === x && path[1]!.r === y;
    return x >= 0 && y >= 0 && x < game.gridSize && y < game.gridSize && isFree(y, x);
  };
  const way = Object.entries(ways).find(([, step]) => fits(step));
  if (way) press(game, way[0]);
}

test('a hungry snake grows through several levels until it bites something', () => {
  const game = start(7);
  for (let now = 0; game.gameState === 'playing' && now < 3_000_000; now += 50) {
    // Steers only when a step is due, so the key goes down just before the step it is meant for.
    if (now - game.lastStepTime >= game.speed) steer(game);
    game.advance(now);
  }
  expect(game.gameState).toBe('gameover');
  expect(game.level).toBeGreaterThan(2);
  expect(game.obstacles.length).toBe(2 * (game.level - 1));
  expect(game.highScore).toBe(game.score);
});

test('two quick turns are both made, none straight back', () => {
  const game = start(1);
  press(game, 'ArrowLeft');
  expect(game.nextDir).toEqual({ x: 1, y: 0 });
  // The first turn waits in `nextDir`, the second behind it: from (5, 7) up to (5, 6), then left
  // to (4, 6).
  for (const key of ['ArrowUp', 'ArrowLeft']) press(game, key);
  game.step();
  game.step();
  expect(game.snake[0]).toEqual({ x: 4, y: 6 });
});

test('at the edge of the desk half a step is left to turn aside', () => {
  const game = start(1);
  game.snake = [13, 12, 11].map((x) => ({ x, y: 7 }));
  game.step();
  press(game, 'ArrowUp');
  game.step();
  expect([game.gameState, game.snake[0]]).toEqual(['playing', { x: 13, y: 6 }]);
  // Six steps reach the upper edge, the seventh startles the snake and the eighth ends the round.
  for (let step = 0; step < 8; step++) game.step();
  expect(game.gameState).toBe('gameover');
});

test('startled, it does not turn into its own neck', () => {
  const game = start(1);
  game.snake = [6, 5, 4].map((x) => ({ x, y: 0 }));
  press(game, 'ArrowUp');
  game.step();
  expect(game.isStartled).toBe(true);
  // The snake now faces up, so left would pass as an ordinary turn although the neck is there.
  press(game, 'ArrowLeft');
  press(game, 'ArrowRight');
  game.step();
  expect([game.gameState, game.snake[0]]).toEqual(['playing', { x: 7, y: 0 }]);
});
