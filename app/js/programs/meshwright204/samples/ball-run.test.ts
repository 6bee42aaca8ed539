/*
 * Runs the ball game without a screen by setting the ball down at each coin in turn, then checks
 * that the coins are gone and that ball and board both show 8.
 */
import { expect, test } from 'vitest';
import { World } from '../game/world.ts';
import { copy } from '../math.ts';
import { App, MW204 } from '../suite.ts';

test('the ball gathers all coins, and the board counts them', () => {
  const root = document.createElement('div');
  const ctx = new App(root, { noSplash: true });
  ctx.setMain(MW204.Samples.scenes.ballRun!());
  const world = new World(ctx, { keys: new Set(), buttons: new Set(), moved: false });
  const ball = world.named('Ball')!;
  // The places are gathered before the first tick, because coins leave the world while the loop
  // runs.
  const coins = world.entities.filter(({ props }) => props.has('coin')).map(({ object }) => copy(object.loc));
  expect(coins).toHaveLength(8);
  for (const place of coins) {
    ball.mover!.place = place;
    for (let tick = 0; tick < 4; tick++) world.tick();
  }
  expect(world.entities.some(({ props }) => props.has('coin'))).toBe(false);
  expect([ball.props.get('score'), world.named('Score')!.props.get('Text'), world.wants]).toEqual([8, 8, null]);
  ctx.destroy();
});
