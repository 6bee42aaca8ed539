/*
 * Checks the game of patience from three sides: the rules alone, the program in its window, and
 * the counting of wins and losses. Tests of the rules get a fresh game 1 and often lay out their
 * own columns, cells and home piles over it. Tests of the window load the program on demand and
 * drive it by its commands, closing all windows at the end.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { dealOf, FreeCellGame } from './rules.ts';
import { countResult, readStatistics } from './statistics.ts';
import { play, solve } from './test-player.ts';

/**
 * Cards by names such as `10♥`, taken from a real deal. `pile` lays them out from the bottom up,
 * so the last name is the card that lies open.
 */
const cards = new Map(dealOf(1).map((card) => [`${card.rank}${card.symbol}`, card]));
const pile = (text: string) => text.split(' ').map((name) => cards.get(name)!);
let game: FreeCellGame;
beforeEach(() => {
  game = new FreeCellGame();
  game.startNewGame(1);
});

test('the first game is always the same', () => {
  expect(game.cascades.map(([card]) => card!.rank + card!.symbol).join(' ')).toBe('J♦ 2♦ 9♥ J♣ 5♦ 7♥ 7♣ 5♥');
  // Four columns of 7 and four of 6 make the 52 cards.
  expect(game.cascades.map((column) => column.length)).toEqual([7, 7, 7, 7, 6, 6, 6, 6]);
});

test.each([
  [0, 1],
  [-5, 1],
  [40000, 32000],
  ['617', 617],
  ['a game', 1],
])('%s deals game %i', (wanted, number) => {
  game.startNewGame(wanted);
  expect(game.currentGameNumber).toBe(number);
});

test.each([1, 32000])('game %i can be played to its end', (number) => {
  game.startNewGame(number);
  const moves = solve(game);
  // Should the solver find no way, nothing is played here and the check for a finished game fails.
  for (const move of moves ?? []) expect(play(game, move)).toBe(true);
  expect(game.isComplete).toBe(true);
});

describe('moves', () => {
  test.each([
    [4, 1, 2, true],
    [4, 0, 5, true],
    [1, 0, 2, true],
    [0, 1, 2, true],
    [1, 0, 3, false],
    [0, 0, 2, false],
  ])('with %i cells and %i empty columns %i cards together: %s', (cells, columns, count, allowed) => {
    // The rule under test is (free cells + 1), doubled for each empty column. Four cells allow 5
    // cards; no cell but one empty column allows 2.
    game.freeCells = game.freeCells.map((_, index) => (index < cells ? null : cards.get('K♠')!));
    const run = pile('9♠ 8♥ 7♠ 6♥ 5♠').slice(0, count);
    // The last columns are left empty; the first two are replaced just below by the run and its
    // goal.
    game.cascades = Array.from({ length: 8 }, (_, index) => (index < 8 - columns ? pile('K♥') : []));
    game.cascades[0] = run;
    game.cascades[1] = pile('10♥');
    game.select({ type: 'cascade', index: 0 }, 0);
    expect(game.moveTo({ type: 'cascade', index: 1 })).toBe(allowed);
  });

  test('as many cards go along as belong there', () => {
    game.cascades = [pile('K♦ 9♠ 8♥ 7♠'), pile('9♣'), ...Array(6).fill(pile('K♥'))];
    // Whether the 7 or the 9 is pointed at, the 8 and the 7 go along, since only the 8 fits on the
    // black 9.
    for (const pointedAt of [3, 1]) {
      game.select({ type: 'cascade', index: 0 }, pointedAt);
      expect(game.moveTo({ type: 'cascade', index: 1 })).toBe(true);
      expect(game.cascades[1]).toEqual(pile('9♣ 8♥ 7♠'));
      game.undo();
    }
  });

  test('a three goes home by itself only when no two could want it', () => {
    // The two of spades is still out and could want to lie on the red three.
    game.foundations = [pile('A♦ 2♦'), pile('A♣ 2♣'), pile('A♠'), []];
    expect(game.isSafeHome(cards.get('3♦')!)).toBe(false);
    game.foundations[2] = pile('A♠ 2♠');
    expect(game.isSafeHome(cards.get('3♦')!)).toBe(true);
  });

  test('a double click finds no place when all cells are full', () => {
    game.freeCells = pile('K♠ K♥ K♣ K♦');
    expect(game.moveToCell(0)).toBe(false);
    expect(game.movesCount).toBe(0);
  });

  test('everything that followed from a move is taken back with it', () => {
    game.cascades = [pile('2♣ K♠'), pile('A♣'), ...Array(6).fill(pile('K♥'))];
    expect(game.moveToCell(0)).toBe(true);
    // The king's move uncovers the two of clubs, and ace and two then go home by themselves. One
    // `undo` takes back all three.
    expect(game.foundations[0]).toHaveLength(2);
    game.undo();
    expect([game.cascades[0]!.length, game.foundations[0]!.length, game.movesCount]).toEqual([2, 0, 0]);
  });
});

test('a game that was begun lies there when the window opens again, and can still be lost', async () => {
  const { appFreeCell } = await import('./freecell.ts');
  appFreeCell.open();
  appFreeCell.startNewGame(11);
  appFreeCell.moveToCell(0);
  window.winManager.closeAllWindows();
  appFreeCell.open();
  expect([appFreeCell.currentGameNumber, appFreeCell.movesCount]).toEqual([11, 1]);
  // Compared with the count before, so losses from elsewhere do not matter.
  const { lost } = readStatistics();
  appFreeCell.command('new');
  expect([readStatistics().lost, appFreeCell.movesCount]).toEqual([lost + 1, 0]);
  window.winManager.closeAllWindows();
});

test.each([
  ['abc', 11, 1],
  ['0', 11, 1],
  ['', 11, 1],
  [' 617 ', 617, 0],
])('"%s" as the number of a deal leads to game %i', async (typed, number, moves) => {
  const { appFreeCell } = await import('./freecell.ts');
  appFreeCell.open();
  appFreeCell.startNewGame(11);
  appFreeCell.moveToCell(0);
  appFreeCell.command('select');
  // The prompt was opened last and so is the last window in the map.
  const prompt = [...window.winManager.windows.values()].at(-1)!;
  prompt.body.querySelector('input')!.value = typed;
  prompt.body.querySelector<HTMLElement>('.is-default')!.click();
  // An unusable number leaves game 11 with its one move as it was; blanks around a good one are
  // ignored.
  expect([appFreeCell.currentGameNumber, appFreeCell.movesCount]).toEqual([number, moves]);
  window.winManager.closeAllWindows();
});

test('a loss ends a run of wins, whose length is remembered', () => {
  for (const won of [true, true, true, false]) countResult(won);
  // The totals are exact, so this needs statistics that start from zero. The loss begins a new run
  // of 1, while `bestWin` keeps the 3.
  expect(readStatistics()).toEqual({ won: 3, lost: 1, streak: 1, streakType: 'lost', bestWin: 3, bestLoss: 1 });
});
