/*
 * Plays the bead game with a seeded random source and a clock worked by hand, so that a round runs
 * the same way each time. A test sets or fills the board, picks a bead and a free cell, and lets
 * the clock pass before it looks at what the roll has led to.
 */
import { expect, test } from 'vitest';
import { mulberry32, pick } from '#lib/random.ts';
import { HandClock } from '../../../../testing/hand-clock.ts';
import { AppOgLines } from './beadrow.ts';

function start(seed: number): { game: AppOgLines; clock: HandClock } {
  const game = new AppOgLines();
  const clock = new HandClock();
  game.random = mulberry32(seed);
  game.later = clock.later;
  game.initGame();
  return { game, clock };
}

test('beads without a plan fill the board', () => {
  const { game, clock } = start(4);
  const chance = mulberry32(9);
  // 81 cells less the five beads of the start leave 76.
  expect([game.getEmptyCells().length, game.nextBalls.length]).toEqual([76, 3]);
  for (let move = 0; game.gameState === 'playing' && move < 5000; move++) {
    const free = game.getEmptyCells();
    const beads = game.board.flatMap((row, r) => row.flatMap((colour, c) => (colour < 0 ? [] : [{ r, c }])));
    const [from, to] = [pick(chance, beads), pick(chance, free)];
    game.pick(from.r, from.c);
    game.pick(to.r, to.c);
    clock.pass();
    // A bead whose way was barred stays chosen. Without this, drawing the same bead next would put
    // it down and waste the move.
    if (game.selected) game.pick(from.r, from.c);
  }
  expect([game.gameState, game.getEmptyCells().length]).toEqual(['gameover', 0]);
});

test.each([
  [5, 10],
  [6, 20],
  [9, 50],
])('%i beads in a row bring %i points', (count, points) => {
  const { game, clock } = start(1);
  game.board = game.board.map((row) => row.map(() => -1));
  for (let c = 0; c < count - 1; c++) game.board[0]![c] = 2;
  game.board[8]![8] = 2;
  game.pick(8, 8);
  game.pick(0, count - 1);
  clock.pass();
  // Six beads bring (6 - 4) * 10 = 20. All 81 cells are free because a cleared run brings no new
  // beads, and each bead throws seven sparks.
  expect([game.score, game.getEmptyCells().length, game.particles.length]).toEqual([points, 81, 7 * count]);
});

test('a bead that is shut in stays where it is', () => {
  const { game } = start(1);
  game.board = game.board.map((row) => row.map(() => -1));
  for (const [r, c] of [
    [0, 0],
    [0, 1],
    [1, 0],
  ] as const)
    game.board[r]![c] = 1;
  game.pick(0, 0);
  game.pick(5, 5);
  expect([game.rolling, game.selected]).toEqual([null, { r: 0, c: 0 }]);
});

test('a board without beads gets new ones', () => {
  const { game } = start(1);
  game.board = game.board.map((row) => row.map(() => -1));
  // One tick finds the board empty and lays three beads: 81 - 3 = 78.
  game.advance();
  expect(game.getEmptyCells().length).toBe(78);
});
