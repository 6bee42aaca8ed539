/*
 * Plays the written solution from start to end and expects a finished game, nothing missed and no
 * log entry that mentions a script error.
 */
import { expect, test } from 'vitest';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { shockwire } from './shockwire.ts';
import { routes, solution } from './solution.ts';

test('the case is played to its end, saved and loaded at every door', () => {
  const player = new Walkthrough(shockwire, routes);
  player.play(solution);
  expect([player.game.ended, player.missed]).toEqual([true, []]);
  expect(player.game.log.filter((entry) => entry.includes('script error'))).toEqual([]);
});
