/*
 * Plays the falling-block game without a screen, by calling its methods and reading its public
 * fields. The first test lets a simple player fill and clear rows until the level has risen, then
 * stacks pieces blindly until the game ends. The others put a chosen piece or heap in place and
 * check one rule each. Seeded random numbers make each run draw the same pieces.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { AppOgFallgrid } from './fallgrid.ts';

function start(seed: number): AppOgFallgrid {
  const game = new AppOgFallgrid();
  // Set before initGame, so that the first pieces already come from the seeded numbers.
  game.random = mulberry32(seed);
  game.initGame();
  return game;
}

/** Tries every turn and column, and takes the one that leaves the flattest heap with the fewest holes. */
function place(game: AppOgFallgrid): void {
  const piece = game.currentPiece!;
  let best = { cost: Number.POSITIVE_INFINITY, shape: piece.shape, x: piece.x };
  for (let turn = 0; turn < 4; turn++) {
    for (let x = -1; x < game.cols; x++) {
      if (game.collides(x, piece.y, piece.shape)) continue;
      piece.x = x;
      const row = game.landingRow;
      const filled = new Set(
        piece.shape.flatMap((line, r) => line.map((one, c) => (one ? `${row + r} ${x + c}` : ''))),
      );
      const isFilled = (r: number, c: number) => game.grid[r]![c] !== null || filled.has(`${r} ${c}`);
      // A hole costs 30, a column its height squared, and a full row takes 60 off: a column three
      // high with one hole costs 9 + 30 = 39.
      let cost = 0;
      for (let c = 0; c < game.cols; c++) {
        let top = game.rows;
        for (let r = 0; r < game.rows; r++) {
          if (isFilled(r, c)) top = Math.min(top, r);
          else if (r > top) cost += 30;
        }
        cost += (game.rows - top) ** 2;
      }
      for (let r = 0; r < game.rows; r++) if (game.grid[r]!.every((_, c) => isFilled(r, c))) cost -= 60;
      if (cost < best.cost) best = { cost, shape: piece.shape, x };
    }
    // x still holds the last column that fitted, where the wall could shift or refuse the turn, so
    // each turn is made from column 3.
    piece.x = 3;
    game.rotatePiece();
  }
  Object.assign(piece, { shape: best.shape, x: best.x });
  game.triggerAction();
}

test('rows make the game quicker, and a full shaft ends it', () => {
  const game = start(5);
  for (let piece = 0; game.gameState === 'playing' && game.lines < 30 && piece < 400; piece++) place(game);
  // Level 4 is 1 + 30 / 10, and each level above the first multiplies the interval by 0.82: 950
  // becomes 524.
  expect([game.lines >= 30, game.level, game.dropInterval]).toEqual([true, 4, Math.round(950 * 0.82 ** 3)]);
  for (let piece = 0; game.gameState === 'playing' && piece < 60; piece++) game.triggerAction();
  expect(game.gameState).toBe('gameover');
  expect(game.highScore).toBe(game.score);
});

test('a turn at the wall is made one column further in, or not at all', () => {
  const game = start(1);
  const upright = [[1], [1], [1], [1]];
  game.currentPiece = {
    shape: [
      [1, 1],
      [1, 0],
      [1, 0],
    ],
    color: '#fff',
    x: 8,
    y: 4,
  };
  game.rotatePiece();
  expect(game.currentPiece).toMatchObject({
    x: 7,
    shape: [
      [1, 1, 1],
      [0, 0, 1],
    ],
  });
  // Lying down it needs four columns, and neither 9, 8 nor 10 leaves room for them.
  game.currentPiece = { shape: upright, color: '#fff', x: 9, y: 4 };
  game.rotatePiece();
  expect(game.currentPiece).toMatchObject({ x: 9, shape: upright });
});

test('what stands above the shaft when a piece stays is lost', () => {
  const game = start(1);
  // Its blocks are in rows -1 and 0, so only the lower one reaches the grid.
  game.currentPiece = { shape: [[1], [1]], color: '#123456', x: 0, y: -1 };
  game.lockPiece();
  expect(game.grid.flat().filter((colour) => colour === '#123456')).toHaveLength(1);
});

test('a mouse lives in a gap until its roof is gone', () => {
  const game = start(1);
  const fill = (row: number, gap: number) => {
    game.grid[row] = Array.from({ length: game.cols }, (_, c) => (c === gap ? null : '#123456'));
  };
  // Locks one block and wipes it again: the count of pieces goes up while the heap stays the same.
  const drop = () => {
    game.currentPiece = { shape: [[1]], color: '#fff', x: 0, y: 0 };
    game.lockPiece();
    game.grid[0]![0] = null;
  };
  fill(17, 4);
  fill(16, 8);
  for (let piece = 0; piece < 10; piece++) drop();
  expect(game.mouse).toEqual({ r: 17, c: 4 });
  const { score } = game;
  game.currentPiece = { shape: [[1]], color: '#fff', x: 8, y: 16 };
  game.lockPiece();
  // The full row 16 pays 100 at level 1, and the mouse that loses its roof pays another 100.
  expect([game.mouse, game.runaway !== null, game.score - score]).toEqual([null, true, 200]);
});
