/*
 * Plays the gem game without a page loop, mostly with seeded random numbers and a clock moved by
 * hand, so that boards and delays are repeatable. `start` builds such a game and `findSwap` picks
 * a move for it by trying swaps on the real grid. One test keeps real timers, to see that a
 * restart cancels what was pending.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { HandClock } from '../../../../testing/hand-clock.ts';
import { AppOgGems } from './gems.ts';

/**
 * The random source and the clock go in before `initGame`, because the first board is already
 * drawn from `random`.
 */
function start(seed: number): { game: AppOgGems; clock: HandClock } {
  const game = new AppOgGems();
  const clock = new HandClock();
  game.random = mulberry32(seed);
  game.later = clock.later;
  game.initGame();
  return { game, clock };
}

/** Two neighbours whose swap makes a run, or makes none. */
function findSwap(game: AppOgGems, isMatch: boolean): [number, number, number, number] {
  for (let r = 0; r < 8; r++) {
    for (let c = 0; c < 7; c++) {
      // The first pair lies side by side; the second uses the same numbers with row and column
      // exchanged, so it lies one above the other. `c` stops at 6 to keep `c + 1` on the board.
      for (const swap of [
        [r, c, r, c + 1],
        [c, r, c + 1, r],
      ] as [number, number, number, number][]) {
        game.swapInGrid(...swap);
        const works = game.findMatches().length > 0;
        // Swapped back before the answer is used, so the search leaves the grid as it was.
        game.swapInGrid(...swap);
        if (works === isMatch) return swap;
      }
    }
  }
  throw new Error('No such swap');
}

test('a game lasts until its moves are used up', () => {
  const { game, clock } = start(11);
  // The limit of 500 makes a game that never ends fail the test instead of hanging it.
  for (let move = 0; game.gameState === 'playing' && move < 500; move++) {
    expect(game.findMatches()).toEqual([]);
    const [r1, c1, r2, c2] = findSwap(game, true);
    game.pick(r1, c1);
    game.pick(r2, c2);
    clock.pass();
  }
  expect([game.gameState, game.movesLeft]).toEqual(['gameover', 0]);
  expect(game.level).toBeGreaterThan(1);
  expect(game.highScore).toBe(game.score);
});

test('a swap for nothing is taken back and costs no move', () => {
  const { game, clock } = start(2);
  const before = structuredClone(game.grid);
  game.attemptSwap(...findSwap(game, false));
  clock.pass(299);
  expect([game.isAnimating, game.grid]).not.toEqual([true, before]);
  clock.pass(1);
  expect([game.isAnimating, game.grid, game.movesLeft]).toEqual([false, before, 30]);
});

test('what was to happen in the old game does not reach the new one', async () => {
  const game = new AppOgGems();
  game.initGame();
  game.attemptSwap(...findSwap(game, false));
  game.restartGame();
  const fresh = structuredClone(game.grid);
  // Waits 320 ms of real time, just past the 300 ms after which a refused swap goes back.
  await new Promise((done) => setTimeout(done, 320));
  expect(game.grid).toEqual(fresh);
});

test('a tile that was chosen already can still be pulled onto its neighbour', () => {
  const { game, clock } = start(2);
  const [r1, c1, r2, c2] = findSwap(game, true);
  const [from, to] = [game.centreOf({ r: r1, c: c1 }), game.centreOf({ r: r2, c: c2 })];
  // The first click chooses the tile, the second lets it go but still grasps it, and the pressed
  // move then swaps it, for one move out of 30.
  game.onCanvasClick(from);
  game.onMouseMove(from);
  game.onCanvasClick(from);
  game.onMouseMove(to, true);
  clock.pass();
  expect(game.movesLeft).toBe(29);
});
