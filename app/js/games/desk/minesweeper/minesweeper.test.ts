/*
 * Tries the rules on a bare `MineField` and the storing, timing and asking for names on a whole
 * `AppMinesweeper`. The field draws its mines from a seeded generator, so each run meets the same
 * ones. Small situations are drawn with `lay`, while `playOn` plays a large field by reasoning.
 * The tests with a window use false timers and close all windows at the end, so that the next one
 * starts without any.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { type Cell, keepPlayable, MineField } from './field.ts';
import { AppMinesweeper } from './minesweeper.ts';
import { ledText } from './picture.ts';

let field: MineField;
beforeEach(() => {
  field = new MineField(mulberry32(3));
  field.resetGame();
});

/** A field drawn with `*` for mines and `.` for the rest, begun. */
function lay(drawing: string): void {
  // With `totalMines` at 0, `startGame` lays nothing and only sets the game going; the drawing
  // then decides where the mines are.
  const rows = drawing.split(' ');
  Object.assign(field, { rows: rows.length, cols: rows[0]!.length, totalMines: 0 });
  field.resetGame();
  field.startGame(0, 0);
  for (const cell of field.board.flat()) cell.isMine = rows[cell.r]![cell.c] === '*';
  // Needs a loop of its own: a count is right only once all the mines around the cell are in
  // place.
  for (const cell of field.board.flat()) cell.neighborMines = field.around(cell).filter(({ isMine }) => isMine).length;
}
const revealed = () => field.board.flat().filter(({ isRevealed }) => isRevealed).length;

/** Opens and marks what follows from the numbers; when nothing does, it peeks. */
function playOn(): void {
  const around = (cell: Cell) => field.around(cell).filter(({ isRevealed }) => !isRevealed);
  // The list is made before anything opens, so cells opened in this round are reasoned about in
  // the next.
  for (const cell of field.board.flat().filter(({ isRevealed, neighborMines }) => isRevealed && neighborMines > 0)) {
    const closed = around(cell);
    // As many closed neighbours as the number says means that all of them are mines.
    if (closed.length === cell.neighborMines)
      for (const mine of closed) if (mine.state === 'none') field.cycleMark(mine.r, mine.c);
    field.chordCell(cell.r, cell.c);
  }
  // Opening one free cell per round keeps the game moving when no number helps.
  const safe = field.board.flat().find(({ isMine, isRevealed }) => !isMine && !isRevealed);
  if (safe) field.openCell(safe.r, safe.c);
}

test('a whole field can be cleared', () => {
  field.applyDifficulty('expert');
  field.resetGame();
  field.openCell(8, 15);
  expect(field.board.flat().filter(({ isMine }) => isMine)).toHaveLength(99);
  // Each round opens at least one cell, and 480 - 99 = 381 are free, so 500 rounds are enough; the
  // limit only stops an endless loop.
  for (let round = 0; round < 500 && !field.isOver; round++) playOn();
  expect([field.gameState, field.flagsLeft]).toEqual(['won', 0]);
});

test('the first cell is free, even when it is the only one', () => {
  // Set directly, past `keepPlayable`, which would allow only 64 mines here. With 80 on 81 cells,
  // the first opening is already the win.
  field.custom = { rows: 9, cols: 9, mines: 80 };
  field.applyDifficulty('custom');
  field.resetGame();
  field.openCell(4, 4);
  expect(field.gameState).toBe('won');
});

test.each([
  [true, ['flag', 'question', 'none']],
  [false, ['flag', 'none', 'flag']],
])('marks with questions %s', (marks, expected) => {
  field.marks = marks;
  const states = expected.map(() => {
    field.cycleMark(0, 0);
    return field.board[0]![0]!.state;
  });
  expect(states).toEqual(expected);
});

describe('opening around a number', () => {
  // The 1 at row 1, column 1 comes from the upper left mine; the other mine is out of its reach.
  beforeEach(() => lay('*... .... ...*'));

  test('needs as many flags as it says', () => {
    field.openCell(1, 1);
    field.chordCell(1, 1);
    expect(revealed()).toBe(1);
    field.cycleMark(0, 0);
    field.chordCell(1, 1);
    expect(revealed()).toBeGreaterThan(5);
  });

  // One flag satisfies the 1 although it stands beside the mine. The mine goes off, yet the lower
  // left cell has been opened before that.
  test('goes wrong with a wrong flag, but opens the others', () => {
    field.openCell(1, 1);
    field.cycleMark(0, 1);
    field.chordCell(1, 1);
    expect([field.gameState, field.board[0]![0]!.exploded, field.board[2]![0]!.isRevealed]).toEqual([
      'lost',
      true,
      true,
    ]);
  });
});

test.each([
  [10 - 15, '-05'],
  [-120, '-99'],
  [7, '007'],
  [1200, '999'],
])('%i shows as %s', (value, text) => expect(ledText(value)).toBe(text));

test('a stored field of nothing but mines is brought into bounds', () => {
  // Must be stored before the game is made, since the constructor reads it. `yes` is not a
  // boolean, so `marks` is expected to keep its default.
  localStorage.setItem(
    'orvane_minesweeper_prefs',
    JSON.stringify({ custom: { rows: 9, cols: 9, mines: 81 }, difficulty: 'custom', marks: 'yes' }),
  );
  const { rows, cols, totalMines, marks } = new AppMinesweeper();
  expect([rows, cols, totalMines, marks]).toEqual([9, 9, 64, true]);
  expect(keepPlayable({ rows: Number.NaN, cols: 1000, mines: -1 })).toEqual({ rows: 9, cols: 30, mines: 10 });
});

test('who beats his own record finds his name already there', () => {
  // Has to precede the game, so that the delay before the question for a name runs on the false
  // clock.
  vi.useFakeTimers();
  localStorage.setItem('orvane_minesweeper_best', JSON.stringify({ beginner: { time: 50, name: 'Ada' } }));
  const game = new AppMinesweeper();
  game.open();
  game.setDifficulty(undefined, 'beginner');
  game.startGame(0, 0);
  for (const { isMine, r, c } of game.board.flat()) if (!isMine) game.revealCell(r, c);
  // `revealCell` does not look for a win by itself, unlike `openCell`.
  game.checkWin();
  // The question comes 150 ms after the win; the time of 0 seconds beats the stored 50.
  vi.advanceTimersByTime(200);
  vi.useRealTimers();
  expect([...document.querySelectorAll('input')].map(({ value }) => value)).toEqual(['Ada']);
  window.winManager.closeAllWindows();
});

test('a field that was begun lies there when the window opens again, and its time goes on', () => {
  vi.useFakeTimers();
  const game = new AppMinesweeper();
  game.open();
  game.startGame(4, 4);
  game.cycleMark(0, 0);
  const { board } = game;
  vi.advanceTimersByTime(3000);
  window.winManager.closeAllWindows();
  vi.advanceTimersByTime(3000);
  game.open();
  vi.advanceTimersByTime(2000);
  vi.useRealTimers();
  // Three seconds before closing and two after opening again make 5; the three in between do not
  // count.
  expect([game.board, game.timer, game.flagsLeft]).toEqual([board, 5, game.totalMines - 1]);
  window.winManager.closeAllWindows();
});
