/*
 * Checks the engine without a screen. Seeded random numbers make each game repeatable, and `lay`
 * puts known tiles on a quiet background, so that what a swap clears can be counted by hand. The
 * first test replays whole games from their phases, in the way the app does; the others look at
 * single rules.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { type Board, isColorBomb, Og2MixEngine, type Special } from './engine.ts';

const newGame = (seed = 3) => new Og2MixEngine(mulberry32(seed));

/** A board without groups or moves, on which the given rows are laid from the top: digits are types, a dot keeps. */
function lay(game: Og2MixEngine, ...rows: string[]): void {
  // The background uses types 0 to 4 only, so a 6 in a test can match nothing but the other sixes
  // laid. Neighbors in a row differ by one, and rows are shifted against each other so that no
  // single swap lines up three.
  const typeAt = (r: number, c: number) => (2 * r + c + 2 * Math.floor(r / 5)) % 5;
  game.board = Array.from({ length: 8 }, (_, r) =>
    Array.from({ length: 8 }, (_, c) => {
      const mark = rows[r]?.[c] ?? '.';
      return { type: mark === '.' ? typeAt(r, c) : Number(mark), special: null };
    }),
  );
}
const make = (game: Og2MixEngine, r: number, c: number, special: Special) => {
  game.board[r]![c]!.special = special;
};
const types = (board: Board) => board.map((row) => row.map((tile) => tile?.type));

test('a seeded game: every phase leads to the next board, orders are delivered, and moves run out', () => {
  const game = newGame();
  let delivered = 0;
  while (game.state !== 'over') {
    const { r1, c1, r2, c2 } = game.findMove()!;
    // Copied before the move, because `trySwap` changes the game's own board.
    let shown = game.cloneBoard();
    game.swapCells(shown, r1, c1, r2, c2);
    const { valid, phases } = game.trySwap(r1, c1, r2, c2);
    expect(valid).toBe(true);
    for (const phase of phases) {
      if (!phase.shuffle) {
        // Clearing comes before creating, as a new special tile may stand on a cleared cell.
        for (const { r, c } of phase.cleared) shown[r]![c] = null;
        for (const { r, c, type, special } of phase.created) shown[r]![c] = { type, special };
        const next: Board = phase.board.map((row) => row.map(() => null));
        // Keyed by column and starting row: a tile falling from row 3 in column 1 is "1 3". Tiles
        // not listed keep their place, and the rest are set down at `toR`.
        const moved = new Set(phase.falls.map(({ c, fromR }) => `${c} ${fromR}`));
        for (const [r, row] of shown.entries())
          for (const [c, tile] of row.entries()) if (!moved.has(`${c} ${r}`)) next[r]![c] = tile;
        for (const { c, fromR, toR } of phase.falls) next[toR]![c] = shown[fromR]![c]!;
        for (const { c, toR, type, special } of phase.spawns) next[toR]![c] = { type, special };
        expect(next).toEqual(phase.board);
      }
      shown = phase.board;
    }
    expect([shown, game.findGroups(shown)]).toEqual([game.board, []]);
    if (game.state === 'levelClear') {
      delivered++;
      game.nextLevel();
    }
  }
  expect([game.level, game.moves, game.trySwap(0, 0, 0, 1)]).toEqual([delivered + 1, 0, { valid: false, phases: [] }]);
  expect(delivered).toBeGreaterThan(0);
  game.restart();
  expect([game.state, game.score, game.level, game.moves]).toEqual(['playing', 0, 1, 20]);
});

// Each swap brings the 6 from the top row down into row 1. The cleared count includes the cell
// where the special tile appears; the corner has three across and three down sharing one cell, so
// 3 + 3 - 1 = 5.
test.each([
  ['three', ['..6', '66'], [0, 2, 1, 2], 3, []],
  ['four in a row', ['..6', '66.6'], [0, 2, 1, 2], 4, ['column 1 2']],
  ['five in a row', ['..6', '66.66'], [0, 2, 1, 2], 5, ['color 1 2']],
  ['a corner', ['..6', '66.', '..6', '..6'], [0, 2, 1, 2], 5, ['blast 1 2']],
] as const)('%s', (_, rows, [r1, c1, r2, c2], cleared, created) => {
  const game = newGame();
  lay(game, ...rows);
  const [phase] = game.trySwap(r1, c1, r2, c2).phases;
  if (!phase || phase.shuffle) throw new Error('Nothing was cleared');
  expect(phase.cleared).toHaveLength(cleared);
  expect(phase.created.map(({ special, r, c }) => `${special} ${r} ${c}`)).toEqual(created);
});

test('a swap that brings nothing together is refused', () => {
  const game = newGame();
  lay(game, '66');
  const before = game.cloneBoard();
  // Three ways to fail: no group arises, the cells are two apart, or one lies off the board. None
  // costs a move.
  expect([game.trySwap(5, 5, 5, 6), game.trySwap(0, 0, 0, 2), game.trySwap(0, 0, -1, 0)]).toEqual(
    Array(3).fill({ valid: false, phases: [] }),
  );
  expect([game.board, game.moves]).toEqual([before, 20]);
});

test('a colour bomb takes every tile of a type, and two of them everything', () => {
  const game = newGame();
  lay(game, '6', '.......6', '...6');
  make(game, 0, 1, 'color');
  expect(game.findMove()).toEqual({ r1: 0, c1: 0, r2: 0, c2: 1 });
  // The bomb itself comes first, then the three sixes in board order.
  expect(game.bombTargets(game.board, 0, 0, 0, 1).map(({ r, c }) => `${r}${c}`)).toEqual(['01', '00', '17', '23']);
  make(game, 0, 0, 'color');
  // The board has 64 cells, so a list of 65 names one twice; the 640 points below equal ten for
  // each of the 64 cells, with no cell paid twice.
  expect(game.bombTargets(game.board, 0, 0, 0, 1)).toHaveLength(65);
  const [phase] = game.trySwap(0, 0, 0, 1).phases;
  expect(phase).toMatchObject({ points: 640, chain: 1 });
  expect(game.board.flat().some(isColorBomb)).toBe(false);
});

test('special tiles set each other off', () => {
  const game = newGame();
  lay(game, '..6', '66', '');
  make(game, 1, 0, 'row');
  make(game, 1, 6, 'column');
  const [phase] = game.trySwap(0, 2, 1, 2).phases;
  // The row tile clears the 8 cells of row 1, among them the column tile, which adds the 7 others
  // of column 6: 15 cells at ten points make 150.
  expect(phase).toMatchObject({ points: 150, fired: [{ special: 'row' }, { special: 'column' }] });
});

test('new tiles come as one block from above, and a board without moves is mixed', () => {
  const game = newGame();
  // Three gaps in column 1, so each new tile starts three rows above its landing place. Old tiles
  // drop by the gaps below them: row 3 by two, rows 1 and 0 by three.
  for (const r of [2, 4, 5]) game.board[r]![1] = null;
  const { falls, spawns } = game.collapse(game.board);
  expect(spawns.map(({ c, fromR, toR }) => [c, fromR, toR])).toEqual([
    [1, -1, 2],
    [1, -2, 1],
    [1, -3, 0],
  ]);
  expect(falls).toEqual([
    { c: 1, fromR: 3, toR: 5 },
    { c: 1, fromR: 1, toR: 4 },
    { c: 1, fromR: 0, toR: 3 },
  ]);
  lay(game);
  expect([game.findMove(), game.findGroups(game.board)]).toEqual([null, []]);
  const before = types(game.board).flat().sort();
  const { board } = game.shuffleBoard();
  // The sorted types are equal, so the shuffle only moves tiles about; it also has to leave a
  // possible move and no ready group.
  expect([types(board).flat().sort(), game.findMove() !== null, game.findGroups(board)]).toEqual([before, true, []]);
});
