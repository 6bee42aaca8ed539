/*
 * Puts one window under the boss key and leaves another outside it, then checks which of them the
 * taskbar still names after hiding and after both ways back.
 */
import { expect, test } from 'vitest';
import './taskbar.ts';
import { hideAll, hideByBossKey } from './boss-key.ts';
import { winManager } from './windows.ts';

test('what the boss key puts away is not named on the taskbar until the corridor is empty again', () => {
  const shelf = winManager.createWindow({ id: 'app_shelf', title: 'Games' });
  const report = winManager.createWindow({ id: 'app_report', title: 'Report' });
  hideByBossKey(shelf.life, {
    isHidden: () => shelf.isMinimized,
    hide: () => winManager.minimizeWindow(shelf.id),
    show: () => {},
  });
  const isNamed = ({ id }: { id: string }) => window.taskbar?.buttons.map.get(id)?.hidden === false;
  hideAll(true);
  expect([isNamed(shelf), isNamed(report)]).toEqual([false, true]);
  hideAll(false);
  // `show` does nothing here, so only the button returns.
  expect(isNamed(shelf)).toBe(true);
  hideAll(true);
  // Opened by hand, without hideAll(false).
  winManager.restoreWindow(shelf.id);
  expect(isNamed(shelf)).toBe(true);
  winManager.closeAllWindows();
});
