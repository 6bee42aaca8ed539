/*
 * Drives the whole app through key presses and then looks at its engine, mode, sounds and status
 * texts. Time passes only when a test hands seconds to handleRepeats, so no test has to wait.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { winManager } from '#shell/windows.ts';
import { Og2 } from '../frame/og2.ts';
import { StackApp } from './stack-app.ts';

afterEach(() => winManager.closeAllWindows());

function start(): StackApp {
  const game = new StackApp();
  game.open();
  game.primaryAction();
  return game;
}
const press = (game: StackApp, key: string) => game.onKeyDown(new KeyboardEvent('keydown', { key }));

test('a key moves once, and goes on after a while when it stays down', () => {
  const game = start();
  const { piece } = game.engine;
  press(game, 'ArrowLeft');
  expect(game.engine.piece.x).toBe(piece.x - 1);
  // The press set the counter to -0.18, so 0.15 seconds bring it to -0.03 and nothing repeats yet.
  game.handleRepeats(0.15);
  expect(game.engine.piece.x).toBe(piece.x - 1);
  // Now the counter reaches 0.47, enough for ten repeats of 0.045, which takes any shape to the
  // wall.
  game.handleRepeats(0.5);
  expect(Math.min(...game.engine.cellsOf(game.engine.piece).map(({ c }) => c))).toBe(0);
});

test('P and Escape pause, and a piece then stays where it is', () => {
  const game = start();
  const modes = ['p', 'Escape', 'Escape'].map((key) => {
    press(game, key);
    return game.mode;
  });
  const before = { ...game.engine.piece };
  press(game, 'ArrowRight');
  press(game, 'ArrowUp');
  expect([modes, game.engine.piece]).toEqual([['paused', 'play', 'paused'], before]);
});

test('four rows at once sound twice', () => {
  const game = start();
  const { engine } = game;
  // Rows 16 to 19 are full but for column 9, where the upright bar of the next line falls.
  engine.board = engine.board.map((row, r) => row.map((_, c) => Number(r > 15 && c < 9)));
  engine.piece = { type: 0, rotation: 1, x: 7, y: 0 };
  const beep = vi.spyOn(Og2, 'beep');
  press(game, ' ');
  // 110 is the drop, 200 the lock, 980 is 500 + 120 * 4, and 1200 comes only with four rows.
  expect(beep.mock.calls.map(([frequency]) => frequency)).toEqual([110, 200, 980, 1200]);
  expect([game.clearAnim?.info.rows, game.cells!.lines!.textContent]).toEqual([[16, 17, 18, 19], 'Ряды: 4']);
  beep.mockRestore();
});
