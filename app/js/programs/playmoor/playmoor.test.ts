/*
 * Drives the program through its real window: helpers read the heading and the page from the
 * document and press buttons by their Russian captions. The first look at a freshly opened window
 * has to wait, since the stage is imported after the window appears. Later page changes are drawn
 * at once and are checked without waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { gameManager, registerGame } from '#shell/catalogue.ts';
import { paths, vfs } from '#shell/files.ts';
import { soundSys } from '#shell/sound.ts';
import { winManager } from '#shell/windows.ts';
import { AppPlaymoor } from './playmoor.ts';

let app: AppPlaymoor;
const launch = vi.fn();
// The store game is registered before the demo, so finding the demo first in the list proves the
// sorting. Both share one launch spy.
beforeEach(() => {
  app = new AppPlaymoor();
  registerGame({ id: 'shop', title: 'Лавка', gantry: true, launch });
  registerGame({ id: 'demo', title: 'Проба', cdDemo: true, setupExe: 'DEMO.EXE', launch });
});
// A window left open would be found by the selectors of the next test.
afterEach(() => winManager.closeAllWindows());

const title = () => document.querySelector('.pm-head > h1')?.textContent;
const shown = () => document.querySelector('.pm-page')?.textContent ?? '';
/**
 * The caption must match exactly; a button that is not found is passed over silently, and the
 * expectation after it has to notice.
 */
const press = (text: string) =>
  [...document.querySelectorAll<HTMLElement>('.pm button')].find((each) => each.textContent === text)?.click();

test('every page has its heading, and an unknown one leads out', () => {
  // Pages 3, 20, 10 and 11 make the four of the play section; 20 is the first registered game.
  const pages = [1, 2, 3, 20, 10, 11, 12, 13, 14, 15, 16, 999];
  expect(pages.map((page) => app.getSectionTitle(page))).toEqual([
    'ЛИЦЕНЗИОННОЕ СОГЛАШЕНИЕ',
    'СОДЕРЖАНИЕ',
    ...Array(4).fill('ИГРАЕМ'),
    ...Array(3).fill('ВООРУЖАЕМСЯ'),
    'СУПЕРБОНУС',
    'ВЫХОД',
    'ВЫХОД',
  ]);
});

test('each opening spins the disc up; a minimised window comes back on the page that was asked for', async () => {
  const spin = vi.spyOn(soundSys, 'playCdSpinUp').mockImplementation(() => {});
  const opened = app.open();
  await vi.waitFor(() => expect(title()).toBe('СОДЕРЖАНИЕ'));
  winManager.minimizeWindow(opened.id);
  app.open(999);
  // Two spins: one for each call of open, although the second reuses the window.
  expect([opened.isMinimized, title(), spin.mock.calls.length]).toEqual([false, 'ВЫХОД', 2]);
  press('Выйти');
  expect(app.windowRef).toBeNull();
});

test('a demo is installed from its page and started there afterwards', async () => {
  expect(app.games.map(({ id }) => id).slice(0, 1)).toEqual(['demo']); // Before those that only the store has.
  app.showDemo('demo');
  await vi.waitFor(() => expect(shown()).toContain('Установить с диска'));
  // Marks the demo as installed directly, without the setup wizard.
  gameManager.state.installed.push('demo');
  // Going to the same page draws it again, so the test need not wait for the page's own check each
  // second.
  app.goToPage(app.currentPage);
  press('Играть');
  expect(launch).toHaveBeenCalledOnce();
});

test('every page can be shown, and a patch lands among the downloads', async () => {
  app.open(1);
  await vi.waitFor(() => expect(shown()).toContain('Вставляя диск в дисковод'));
  for (const page of app.order) {
    app.goToPage(page);
    expect(shown().length, `page ${page}`).toBeGreaterThan(40);
  }
  app.goToPage(app.pages.patches);
  press('Скопировать');
  expect(vfs.exists(paths.downloads, 'OVCA_103.ZIP')).toBe(true);
});
