/*
 * Runs the real games and the launcher inside the window system and checks what they share: boss
 * key, saved best scores, rules, shortcuts and pauses. Each game is reached through the global its
 * record names, after `open` has been awaited. Frames are driven by calling `gameLoop` with chosen
 * times, so the tests need not wait. Storage is cleared before each test and windows are closed
 * after it, which keeps scores and open games from leaking into the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/texts-common.ts';
import { vfs } from '#shell/files.ts';
import { findProgram } from '#shell/programs.ts';
import { inLanguage } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { register } from '../app.ts';
import { games } from '../games.ts';
import { appOfficeLauncher } from './launcher.ts';
import type { OfficeGame } from './office-game.ts';

register();
beforeEach(() => localStorage.clear());
afterEach(() => winManager.closeAllWindows());

/**
 * Dispatched on the window's element, where the game listens for keys, so the game must be open.
 */
const press = (game: OfficeGame, key: string) =>
  game.win!.element.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));

test.each(games.map((game) => [game.id, game] as const))('%s opens, hides, rests and ends', async (id, record) => {
  const frames = vi.spyOn(window, 'requestAnimationFrame');
  await record.open();
  const game = (window as unknown as Record<string, OfficeGame>)[record.global]!;
  expect([game.winId, winManager.isTopWindow(record.winId)]).toEqual([record.winId, true]);
  press(game, ' ');
  const draw = vi.spyOn(game, 'draw');
  press(game, 'F12');
  // A full second is well beyond the frame gate, so only boss mode can keep `draw` from being
  // called.
  game.gameLoop(game.lastFrameTime + 1000);
  expect([game.bossMode, draw.mock.calls.length]).toEqual([true, 0]);
  press(game, 'F2'); // The boss is still looking.
  press(game, 'Escape');
  game.gameLoop(game.lastFrameTime + 1000);
  expect([game.bossMode, draw.mock.calls.length > 0]).toEqual([false, true]);

  game.score = game.highScore + 5;
  window.dispatchEvent(new Event('pagehide'));
  expect(localStorage.getItem(`office_games_scores_${id}`)).toBe(String(game.score));
  localStorage.setItem(`office_games_scores_${id}`, '999999'); // Another window of the machine has done better.
  // The score is still far below 999999, so saving must leave the stored value alone.
  game.score++;
  window.dispatchEvent(new Event('pagehide'));
  expect(localStorage.getItem(`office_games_scores_${id}`)).toBe('999999');

  winManager.closeWindow(record.winId);
  // Forgets the frames requested while the game was open; a late `gameLoop` after closing must
  // request none.
  frames.mockClear();
  game.gameLoop(game.lastFrameTime + 5000);
  expect([game.win, game.animId, frames.mock.calls.length]).toEqual([null, null, 0]);
  vi.restoreAllMocks();
});

test('F1 tells how to play, and the boss sees neither the rules nor the game', async () => {
  const rush = games.find(({ id }) => id === 'rush')!;
  await rush.open();
  const game = (window as unknown as Record<string, OfficeGame>)[rush.global]!;
  press(game, 'F1');
  // The first window is the game's, the second the rules'.
  const [, rules] = [...winManager.windows.values()];
  expect(rules?.body.textContent).toContain(inLanguage(rush.about));
  rules!.element.dispatchEvent(new KeyboardEvent('keydown', { key: 'F12', bubbles: true, cancelable: true }));
  expect([winManager.windows.size, game.bossMode]).toEqual([1, true]);
});

test('the open launcher shows a new best, and its shortcut survives a restart', () => {
  const launcher = appOfficeLauncher.open();
  localStorage.setItem('office_games_scores_gems', '1234');
  appOfficeLauncher.populateList();
  expect(launcher.body.textContent).toContain('1234');
  expect(appOfficeLauncher.open()).toBe(launcher);
  const gems = games.find(({ id }) => id === 'gems')!;
  appOfficeLauncher.createDesktopShortcut(gems);
  const shortcut = vfs.resolvePath([`${gems.title}.lnk`])!;
  // Going through JSON shows what would be stored: `action` is not among it.
  expect(JSON.parse(JSON.stringify(shortcut))).toEqual({
    type: 'shortcut',
    name: `${gems.title}.lnk`,
    icon: 'og-gems',
    app: 'og_gems',
  });
  expect([typeof shortcut.action, findProgram('og_gems')?.open]).toEqual(['function', gems.open]);
  winManager.closeWindow(launcher.id);
  expect(appOfficeLauncher.win).toBe(null);
});

test.each(['snake3d', 'fallgrid'])('%s does not jump when a pause ends', async (id) => {
  const record = games.find((each) => each.id === id)!;
  await record.open();
  const game = (window as unknown as Record<string, OfficeGame & { snake?: object[]; currentPiece?: object }>)[
    record.global
  ]!;
  if (game.gameState === 'ready') press(game, ' ');
  const place = () => JSON.stringify([game.gameState, game.snake, game.currentPiece]);
  const now = performance.now();
  // Sets the time of last play to `now + 50`. After the pause the game is therefore told of 60,050
  // ms of rest and has to shift its own clocks by that much.
  game.gameLoop(now + 50);
  const before = place();
  press(game, 'p');
  game.gameLoop(now + 60_000);
  press(game, 'p');
  game.gameLoop(now + 60_100);
  expect(place()).toBe(before);
  // Nearly two seconds of play later the piece or snake must have moved, which proves that the
  // game did resume.
  game.gameLoop(now + 62_000);
  expect(place()).not.toBe(before);
});
