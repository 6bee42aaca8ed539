/*
 * Drives a minimal game through the shared window frame and the Og2 functions, checking scores,
 * pausing, the boss screen, kept rounds and the status bar. Frames are mostly fed by hand: a test
 * calls `loop` with invented times counted from `lastFrame`, so the amount of play is known
 * exactly. Web storage is emptied before each test and all windows are closed after it, which also
 * ends the frame loops of open games.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/texts-common.ts';
import { winManager } from '#shell/windows.ts';
import { count } from '../../kit/kinds.ts';
import { OfficeGame } from './office-game.ts';
import { addGame, Og2 } from './og2.ts';
import { scorePrefix } from './scores.ts';

/**
 * Leaves out `frameCap` and `ticksPerSecond`, so a frame counts at most 0.05 s and `advance`
 * receives plain seconds. `time` adds them up and is not reset by `newGame`, so tests compare
 * differences.
 */
class Mix extends OfficeGame<'ready' | 'play' | 'paused' | 'over', 'left'> {
  engine = { score: 0 };
  time = 0;
  constructor(id: 'mix' | 'range' = 'mix') {
    super({
      id,
      title: ['Микс', 'Mix'],
      width: 100,
      height: 80,
      modes: { first: 'ready', playing: 'play', paused: 'paused', over: 'over' },
      roles: { a: 'left', arrowleft: 'left' },
      round: { score: count },
      cells: { moves: ['Ходы', 'Moves'] },
    });
  }
  advance(seconds: number): void {
    this.time += seconds;
  }
  draw(): void {}
  end(): void {
    this.finish(110, 0.1, 0.05);
  }
  protected newGame(): void {
    this.engine.score = 0;
  }
  protected cellTexts() {
    return { moves: 3 };
  }
}

beforeEach(() => localStorage.clear());
// Closing submits the score of an unfinished round; the clearing before the next test removes what
// that stores.
afterEach(() => winManager.closeAllWindows());

test('a new best is kept once, whole, and told', () => {
  const told = vi.fn();
  const stop = Og2.onBestScore(told);
  expect(['', 0, -5].map((score) => Og2.submitScore('mix', Number(score)))).toEqual([false, false, false]);
  // The repeated 1234.9 exceeds the stored 1234 by its fraction, so it is refused only if the
  // score is made whole before the comparison.
  expect([Og2.submitScore('mix', 1234.9), Og2.bestScore('mix'), Og2.submitScore('mix', 1234.9)]).toEqual([
    true,
    1234,
    false,
  ]);
  expect([localStorage.getItem(`${scorePrefix}mix`), told.mock.calls]).toEqual(['1234', [['mix', 1234]]]);
  stop();
});

test('a score counts although web storage refuses it', () => {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect([Og2.submitScore('range', 70), Og2.bestScore('range')]).toEqual([true, 70]);
  vi.restoreAllMocks();
});

test('a game stands still behind the spreadsheet and goes on from there', () => {
  const game = new Mix();
  game.open();
  game.primaryAction();
  const start = game.lastFrame;
  // Six frames, 20 ms apart. The first also counts the gap since the previous frame, up to the
  // cap.
  const pass = (from: number) => {
    const before = game.time;
    for (let now = from; now <= from + 100; now += 20) game.loop(start + now);
    return Math.round((game.time - before) * 1000);
  };
  // The first pass has no gap and gives 5 × 20 = 100 ms; the second starts 900 ms late, which
  // counts as 50, so 150.
  expect([pass(0), pass(1000)]).toEqual([100, 150]); // However late a frame comes, it counts 0.05 s.
  const changes = vi.fn();
  Og2.switchBoss(game.winId, changes);
  expect([pass(2000), game.mode, Og2.isBossShown(game.winId)]).toEqual([0, 'play', true]);
  Og2.switchBoss(game.winId, changes);
  // Hidden frames still move `lastFrame` on, to 2100 here, so the return brings no jump: 100 ms
  // again.
  expect([pass(2100), changes.mock.calls]).toEqual([100, [[true], [false]]]);
  Og2.switchBoss(game.winId);
  winManager.closeWindow(game.winId);
  expect([game.win, Og2.isBossShown(game.winId)]).toEqual([null, false]);
});

test('F12 on the desktop hides every open game, and the same key shows them again', () => {
  const games = [new Mix('mix'), new Mix('range')];
  for (const game of games) game.open();
  const shown = () => games.map(({ winId }) => Og2.isBossShown(winId));
  const press = () =>
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'F12', bubbles: true, cancelable: true }));
  // One game is hidden beforehand, so the first F12 must hide the rest instead of flipping each
  // game.
  games[1]!.switchBoss();
  press();
  expect(shown()).toEqual([true, true]);
  press();
  expect(shown()).toEqual([false, false]);
});

test('a round that is left keeps its score and counts it once; a new one asks when the old one was long', () => {
  const told = vi.fn();
  const stop = Og2.onBestScore(told);
  const game = new Mix();
  const open = () => {
    game.open();
    // Button 1 is not the main button: the frame swallows the press and the mode stays as it was.
    game.canvas!.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, button: 1 }));
  };
  open();
  game.primaryAction();
  game.engine.score = 80_000;
  window.dispatchEvent(new Event('pagehide'));
  expect(localStorage.getItem(`${scorePrefix}mix`)).toBe('80000'); // The status bar has shown it as the best.
  winManager.closeWindow(game.winId);
  open();
  // A round left while playing comes back paused, so that it does not run on before the player is
  // ready.
  expect([game.mode, game.engine.score]).toEqual(['paused', 80_000]);
  game.primaryAction();
  const start = game.lastFrame;
  // Steps of 0.05 s equal the frame cap, so no time is lost and the round has about 61 s of play
  // behind it.
  for (let second = 0; second < 61; second += 0.05) game.loop(start + 1000 * second);
  const renew = () =>
    game.win!.element.dispatchEvent(new KeyboardEvent('keydown', { key: 'F2', bubbles: true, cancelable: true }));
  renew();
  const [, question] = [...winManager.windows.values()];
  // The second button declines: the round stays and the question's window goes.
  question!.body.querySelectorAll('button')[1]!.click();
  expect([game.engine.score, winManager.windows.size]).toEqual([80_000, 1]);
  game.end();
  // The best was already stored as 80000 on leaving, yet the record still counts as beaten,
  // because `bestBefore` is restored with the round. The equal score at the end is not told again.
  expect([game.recordBeaten, told.mock.calls]).toEqual([true, [['mix', 80_000]]]);
  winManager.closeWindow(game.winId);
  open();
  expect([game.mode, game.engine.score]).toEqual(['ready', 0]);
  stop();
});

test('the status bar follows the score past the best', () => {
  const game = new Mix();
  game.open();
  game.engine.score = 95_000;
  game.updateStatus();
  expect(Object.values(game.cells!).map(({ textContent }) => textContent)).toEqual([
    'Очки: 95000',
    'Ходы: 3',
    'Рекорд: 95000',
  ]);
  game.end();
  expect([game.mode, game.recordBeaten]).toEqual(['over', true]);
  // `settling` holds back only keys and clicks, so this direct call starts anew at once, with
  // 95000 now the score to beat.
  game.primaryAction();
  expect([game.mode, game.recordBeaten, game.engine.score]).toEqual(['play', false, 0]);
});

test('an item is opened by its id, or announced', () => {
  const open = vi.fn();
  addGame({ id: 'five', title: ['Пятёрка', 'Five'], file: 'FIVE.EXE', about: ['', ''], keys: [], open });
  Og2.openApp('og2_five');
  Og2.openApp('og2_nothing');
  expect([open.mock.calls.length, winManager.windows.size]).toEqual([1, 0]);
  // Nothing in this test adds this id, yet it gets a window with its title, unlike the unknown id
  // above.
  Og2.openApp('og2_stack');
  expect([...winManager.windows.values()].map(({ title }) => title)).toEqual(['Стопка']);
});
