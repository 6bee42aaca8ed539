import { afterEach, expect, test, vi } from 'vitest';
import { winManager } from '#shell/windows.ts';
import { Og2 } from '../frame/og2.ts';
import { FiveApp } from './five-app.ts';
import { BOARD_X, BOARD_Y, CELL } from './paint.ts';

afterEach(() => winManager.closeAllWindows());

/** A press in the middle of a cell of the board as it is shown on the screen. */
function press({ canvas }: FiveApp, r: number, c: number): void {
  const { left, top, width } = canvas!.getBoundingClientRect();
  const scale = width / canvas!.width;
  const clientX = left + (BOARD_X + (c + 0.5) * CELL) * scale;
  const clientY = top + (BOARD_Y + (r + 0.5) * CELL) * scale;
  canvas!.dispatchEvent(new PointerEvent('pointerdown', { clientX, clientY, button: 0 }));
}

test('a move made with the pointer is played back, and only then the game is over', () => {
  const game = new FiveApp();
  game.open();
  game.canvas!.style.width = `${game.canvas!.width / 2}px`; // Shown at another size, it finds its cells all the same.
  game.canvas!.style.height = `${game.canvas!.height / 2}px`;
  press(game, 0, 0); // Begins the game.
  // Two free cells: the ball moves, three new ones want to come, and the board is full.
  const full = Array.from({ length: 9 }, (_, r) => Array.from({ length: 9 }, (_, c) => ({ colour: (2 * r + c) % 5 })));
  game.engine.board = full.map((row, r) => row.map((ball, c) => (r === 0 && c < 2 ? null : ball)));
  game.shown = game.engine.board.map((row) => [...row]);
  press(game, 0, 2);
  press(game, 0, 0);
  expect([game.engine.turns, game.shown[0]![0], game.selected]).toEqual([1, null, null]);
  const beep = vi.spyOn(Og2, 'beep');
  const modes = new Set<string>();
  for (let frame = 0; frame < 100; frame++) {
    if (game.steps.length > 0 || game.anim) modes.add(game.mode);
    if (game.mode === 'play') game.advance(0.02);
  }
  expect([[...modes], game.mode, game.shown]).toEqual([['play'], 'over', game.engine.board]);
  expect(beep.mock.calls.filter(([frequency]) => frequency === 120)).toHaveLength(1);
});
