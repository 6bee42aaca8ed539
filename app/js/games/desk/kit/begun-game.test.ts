import { afterEach, expect, test, vi } from 'vitest';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { AppFreeCell } from '../freecell/freecell.ts';
import { play, solve } from '../freecell/test-player.ts';
import { AppHearts } from '../hearts/hearts.ts';
import { AppMinesweeper } from '../minesweeper/minesweeper.ts';
import { AppPinball } from '../pinball/pinball.ts';
import { AppSolitaire } from '../solitaire/solitaire.ts';
import { readResult, writeResult } from './results.ts';

const touch = ({ element }: WindowRecord) => element.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
const leavePage = () => window.dispatchEvent(new Event('pagehide'));
afterEach(() => winManager.closeAllWindows());

const board = ({ cascades, freeCells, movesCount, currentGameNumber }: AppFreeCell) =>
  JSON.stringify([cascades, freeCells, movesCount, currentGameNumber]);
const cards = ({ stock, waste, foundations, tableaux, score }: AppSolitaire) =>
  JSON.stringify([stock, waste, foundations, tableaux, score]);
const hands = ({ players, trick, sheet, phase, direction }: AppHearts) =>
  JSON.stringify([players, trick, sheet, phase, direction]);

/** How each is begun, and what must lie there again. `spoil` makes a record that no game could have written. */
const games = {
  solitaire: {
    create: () => new AppSolitaire(),
    begin(game: AppSolitaire) {
      for (let draw = 0; draw < 5; draw++) game.drawCard();
      game.autoPlayAll();
    },
    see: (game: AppSolitaire) => [cards(game), (game.undo(), cards(game))],
    spoil: [['"stock":[', '"stock":[0,0,']],
  },
  freecell: {
    create: () => new AppFreeCell(),
    begin(game: AppFreeCell) {
      game.startNewGame(1);
      for (const move of solve(game)!.slice(0, 12)) play(game, move);
    },
    see: (game: AppFreeCell) => [board(game), (game.undo(), board(game))],
    spoil: [['"cascade"', '"toString"']],
  },
  hearts: {
    create: () => new AppHearts(),
    begin(game: AppHearts) {
      for (const card of game.players[0]!.hand.slice(-3)) game.togglePass(card);
      game.passCards();
      while (game.trick.length < 4) game.playCard(game.turnIndex, game.choiceOf(game.turnIndex));
      game.resolveTrick();
      if (game.turnIndex === 0) game.playCard(0, game.choiceOf(0));
    },
    see: (game: AppHearts) => [hands(game)],
    spoil: [['"gone":[', '"gone":[7,']],
  },
  minesweeper: {
    create: () => new AppMinesweeper(),
    begin(game: AppMinesweeper) {
      game.setDifficulty(undefined, 'expert');
      game.openCell(8, 8);
      const mine = game.board.flat().find(({ isMine }) => isMine)!;
      game.cycleMark(mine.r, mine.c);
    },
    see: ({ board, flagsLeft, difficulty }: AppMinesweeper) => [JSON.stringify(board), flagsLeft, difficulty],
    spoil: [['"rows":16', '"rows":1e9']],
  },
  pinball: {
    create: () => new AppPinball(),
    begin(game: AppPinball) {
      game.releasePlunger();
      game.update(0.3);
      Object.assign(game, { ballNumber: 2, score: 4200, rank: 3 });
    },
    see: ({ ball, ballNumber, score, rank, paused }: AppPinball) => [ball.x, ball.y, ballNumber, score, rank, paused],
    spoil: [['"state":"play"', '"state":"won"']],
  },
};

test.each(Object.entries(games))('%s: a game that was begun lies there when the page comes back', (id, each) => {
  const { create, begin, see, spoil } = each as (typeof games)['solitaire'];
  const key = `orvane_${id}_game`;
  const game = create();
  touch(game.open());
  begin(game);
  if (id === 'pinball') (game as unknown as AppPinball).togglePause();
  leavePage();
  const stored = localStorage.getItem(key)!;
  const left = see(game);
  winManager.closeAllWindows();
  localStorage.setItem(key, stored);

  const comeBack = () => {
    const found = create();
    found.open();
    const seen = see(found);
    winManager.closeAllWindows();
    return seen;
  };
  expect(comeBack()).toEqual(left);
  for (const [part, wrong] of spoil) {
    expect(stored).toContain(part);
    localStorage.setItem(key, stored.replace(part!, wrong!));
    expect(comeBack()).not.toEqual(left); // Something else is dealt.
  }
});

test('what web storage has refused is still there this evening', () => {
  const write = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  expect(writeResult('orvane_desk_trial', { best: 700 })).toBe(false);
  write.mockRestore();
  expect(readResult('orvane_desk_trial', { best: 0 })).toEqual({ best: 700 });
});
