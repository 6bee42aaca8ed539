/*
 * Checks how the app plays an engine move on the screen. Each test opens a real game window and
 * then moves time by feeding `advance` small frames, comparing `shown` with the engine's board.
 * The windows are closed after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { winManager } from '#shell/windows.ts';
import { Og2 } from '../frame/og2.ts';
import { MixApp } from './mix-app.ts';

afterEach(() => winManager.closeAllWindows());

function start(): MixApp {
  const game = new MixApp();
  game.open();
  game.primaryAction();
  return game;
}
/**
 * Rounding the frame count absorbs floating-point error: 0.1 seconds gives 10 frames.
 */
function play(game: MixApp, seconds: number): void {
  for (let frame = 0; frame < Math.round(seconds * 100); frame++) game.advance(0.01);
}

test('a move is played back step by step until the screen shows what the engine has', () => {
  const game = start();
  const { r1, c1, r2, c2 } = game.engine.findMove()!;
  const before = structuredClone(game.shown);
  game.attemptSwap({ r: r1, c: c1 }, { r: r2, c: c2 });
  // One swap step comes first, then a clear and a fall for each phase; this count holds for a move
  // without a shuffle.
  const phases = (game.steps.length - 1) / 2;
  expect([game.shown, game.steps.map(({ dur }) => dur).slice(0, 3)]).toEqual([before, [0.14, 0.22, 0.3]]);
  play(game, 0.1);
  expect([game.shown, game.busy()]).toEqual([before, true]);
  // A phase lasts 0.22 + 0.3 = 0.52 seconds; 0.56 leaves spare frames, as each step ends on a
  // whole frame.
  play(game, 0.1 + phases * 0.56);
  expect([game.shown, game.busy(), game.mode]).toEqual([game.engine.board, false, 'play']);
});

test('a swap in vain slides back with a low tone', () => {
  const game = start();
  const beep = vi.spyOn(Og2, 'beep');
  vi.spyOn(game.engine, 'trySwap').mockReturnValue({ valid: false, phases: [] });
  const before = structuredClone(game.shown);
  game.attemptSwap({ r: 0, c: 0 }, { r: 0, c: 1 });
  expect(beep.mock.calls).toEqual([[160, 0.08, 'sawtooth', 0.04]]);
  play(game, 0.3);
  expect([game.shown, game.busy()]).toEqual([before, false]);
  beep.mockRestore();
});

test('a hint comes after six idle seconds and goes with the next press', () => {
  const game = start();
  // 5.9 and then 0.2 seconds fall on both sides of the six-second limit.
  play(game, 5.9);
  expect(game.hint).toBeNull();
  play(game, 0.2);
  expect(game.hint).toEqual(game.engine.findMove());
  const { left, top } = game.canvas!.getBoundingClientRect();
  game.onMouseDown(new MouseEvent('pointerdown', { clientX: left + 160, clientY: top + 30 }));
  expect([game.hint, game.selected]).toEqual([null, { r: 0, c: 0 }]);
});
