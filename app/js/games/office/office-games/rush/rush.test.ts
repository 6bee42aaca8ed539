/*
 * Plays seeded runs of the rush game without a canvas and checks how they end. One test lets a
 * simple runner play all the floors, while the others set positions or keys by hand and read the
 * resulting state.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { thingSizes } from './course.ts';
import { AppOgRush } from './rush.ts';

function start(seed: number): AppOgRush {
  const game = new AppOgRush();
  // Seeded before initGame() and triggerAction(), so each run starts from the same random
  // sequence.
  game.random = mulberry32(seed);
  game.initGame();
  game.triggerAction();
  return game;
}

/** Runs on, and jumps over what comes near. */
function run(game: AppOgRush): void {
  const { player, course } = game;
  const front = player.x + 18;
  const isAhead = course.things.some(({ type, x, y, vx }) => {
    // Something rolling towards the runner needs an earlier jump: at a `vx` of -1.1 the reach is
    // 20 + 13.2 = 33.2 pixels, at rest it is 20.
    const reach = 20 - 12 * Math.min(0, vx);
    return type !== 'lamp' && x + thingSizes[type][0] > player.x && x - front < reach && y + 30 > player.y;
  });
  game.keys.right = true;
  if (isAhead && game.isOnFloor) game.onCanvasClick();
  // Held down, because a released jump key cuts the rise short.
  game.keys.jump = true;
  game.advance();
}

test('three floors lead to the street, and tomorrow is another day', () => {
  const game = start(6);
  const seen: string[] = [];
  for (let frames = 0; game.gameState !== 'victory' && frames < 60_000; frames++) {
    game.lives = 3; // The way has to be passable, not this runner perfect.
    run(game);
    if (game.gameState !== 'levelclear') continue;
    seen.push(`${game.level}`);
    game.triggerAction();
  }
  expect([game.gameState, ...seen]).toEqual(['victory', '1', '2']);
  const { score } = game;
  game.triggerAction();
  expect([game.gameState, game.day, game.level, game.score]).toEqual(['playing', 2, 1, score]);
});

test('a hit sets the runner back, the last one ends the run', () => {
  const game = start(1);
  game.player.x = 400;
  game.hitObstacle();
  expect(game.player).toMatchObject({ x: 340, y: 180, vy: -3 });
  game.player.x = 50;
  game.hitObstacle();
  expect(game.player.x).toBe(20);
  // The third hit takes the last life and returns before the setback, so `x` stays at 20.
  game.hitObstacle();
  expect([game.gameState, game.player.x]).toEqual(['gameover', 20]);
});

test('whoever runs back to his desk is not home before tomorrow, and no poorer', () => {
  const game = start(1);
  game.keys.left = true;
  // About 27 frames take him from 60 to the wall at 0, and 170 more there end the day.
  for (let frame = 0; frame < 240; frame++) game.advance();
  expect([game.gameState, game.isOvertime, game.score]).toEqual(['victory', true, 1]);
  game.triggerAction();
  expect([game.gameState, game.isOvertime, game.day]).toEqual(['playing', false, 2]);
});
