import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Lifetime } from '../lib/lifetime.ts';
import { menuBar } from './controls/menu-bar.ts';
import { vfs } from './files.ts';
import { registerProgram } from './programs.ts';
import { defaultSettings, loadSettings } from './taskbar/settings.ts';
import { toggleShowDesktop } from './taskbar/show-desktop.ts';
import { taskbar } from './taskbar.ts';
import { addTexts } from './texts.ts';
import { winManager } from './windows.ts';

const open = (...ids: string[]) => ids.map((id) => winManager.createWindow({ id, title: id }));
const visible = () => [...winManager.windows.values()].filter(({ isMinimized }) => !isMinimized).map(({ id }) => id);

afterEach(() => {
  winManager.closeAllWindows();
  taskbar.startMenu.close();
  taskbar.settings = defaultSettings();
  taskbar.applySettings();
  vi.useRealTimers();
});

test('stored options of the wrong kind are ignored', () => {
  localStorage.setItem('orvane_taskbar_settings', '{"autoHide":"yes","showClock":false}');
  expect(loadSettings()).toEqual({ ...defaultSettings(), showClock: false });
});

test('a window button raises its window, puts it away and brings it back', () => {
  open('a', 'b');
  const button = taskbar.buttons.map.get('a');
  const steps = [1, 2, 3].map(() => {
    button?.click();
    return `${winManager.activeWindowId} ${button?.classList.contains('active')}`;
  });
  expect(steps).toEqual(['a true', 'b false', 'a true']);
  winManager.closeWindow('a');
  expect(document.getElementById('taskbar-btn-a')).toBeNull();
});

test('show desktop brings back what it put away, in the old order, without dialogs and closed windows', () => {
  open('a', 'b', 'c', 'd');
  winManager.bringToTop('a');
  winManager.minimizeWindow('d');
  const dialog = winManager.createWindow({ id: 'dialog', isDialog: true });
  toggleShowDesktop();
  expect(visible()).toEqual([dialog.id]);
  winManager.closeWindow('b');
  winManager.closeWindow('dialog');
  toggleShowDesktop();
  expect(visible()).toEqual(['a', 'c']);
  expect(winManager.activeWindowId).toBe('a');
  toggleShowDesktop();
  expect(visible()).toEqual([]);
});

test.each([
  ['{Control>}{Escape}{/Control}', true],
  ['{Alt>}{Home}{/Alt}', true],
  ['{Meta}', true],
  ['{Meta>}d{/Meta}', false],
])('%s opens the start menu: %s', async (keys, opens) => {
  const life = new Lifetime();
  onTestFinished(() => life.end());
  document.body.append(menuBar({ menus: [{ label: 'File', items: [] }] }, life).element);
  await userEvent.keyboard(keys);
  expect(taskbar.startMenu.isOpen).toBe(opens);
  if (!opens) return;
  await userEvent.keyboard('{ArrowDown}');
  const told = document.activeElement?.getAttribute('aria-activedescendant') ?? '';
  expect(document.getElementById(told)?.matches('.start-menu-item.kb-focus')).toBe(true);
});

test('the taskbar hides only when nobody needs it', () => {
  vi.useFakeTimers();
  const shown = () => taskbar.element.classList.contains('is-revealed');
  expect(taskbar.hiding.peek()).toBe(false);
  expect(shown()).toBe(false);
  taskbar.changeSettings({ autoHide: true });
  taskbar.startMenu.toggle();
  vi.advanceTimersByTime(5000);
  expect(shown()).toBe(true);
  taskbar.startMenu.close();
  vi.advanceTimersByTime(500);
  expect(shown()).toBe(false);
  expect(taskbar.hiding.peek(900)).toBe(true);
  vi.advanceTimersByTime(800);
  expect(shown()).toBe(true);
  vi.advanceTimersByTime(1100);
  expect(shown()).toBe(false);
});

test('the start menu is filled by registration, and works by keys alone', () => {
  addTexts({ 'test.title': ['Яблоко', 'Apple'] });
  const run = vi.fn();
  registerProgram({ id: 'apple', title: 'test.title', icon: 'file-exe', menu: 'accessories', open: run });
  taskbar.startMenu.toggle();
  for (const key of ['ArrowDown', 'ArrowRight', 'ArrowRight', 'я']) {
    window.dispatchEvent(new KeyboardEvent('keydown', { key, cancelable: true }));
  }
  expect(run).toHaveBeenCalledOnce();
  expect(document.querySelector('#start-menu.open, #start-menu .kb-focus, #start-menu .is-open')).toBeNull();
});

test("the user's entries get free names, are text, and go into the built-in folder of their name", () => {
  const folder = ['My Computer', 'C:', 'ORVANE', 'Start Menu'];
  expect(taskbar.addStartMenuShortcut([...folder, 'Nowhere'], 'x', 'calc')).toBeUndefined();
  const keys = [1, 2].map(() => taskbar.addStartMenuShortcut([...folder, 'Games'], '<b>x</b>', 'D:\\MISSING.EXE'));
  expect(keys).toEqual(['<b>x</b>', '<b>x</b> (2)']);
  expect(vfs.resolvePath([...folder, 'Games', keys[0] ?? ''])).toMatchObject({ content: 'run:D:\\MISSING.EXE' });
  taskbar.startMenu.render();
  const entry = document.querySelector<HTMLElement>('[data-menu="games"] > .start-submenu > [data-link]');
  expect(entry?.textContent).toBe('<b>x</b>');
  entry?.click();
  expect(document.querySelector('.is-dialog')?.textContent).toContain('<b>x</b>');
});

test('the built-in entries are listed with their folders', () => {
  const entries = taskbar.startMenu.builtinEntries();
  expect(entries[0]).toMatchObject({ key: 'menu:programs', parent: 'root', folder: true });
  expect(entries.find(({ key }) => key === 'menu:graphics')?.parent).toBe('menu:accessories');
});

test('what lies in the StartUp folder runs when the desktop appears', () => {
  const run = vi.fn();
  registerProgram({ id: 'hello', title: 'test.title', icon: 'file-exe', file: 'HELLO.EXE', open: run });
  vfs.writeFile(['My Computer', 'C:', 'ORVANE'], 'HELLO.EXE', { type: 'executable', app: 'hello' });
  const path = taskbar.startMenuFolderPath('menu:startup');
  expect(taskbar.addStartMenuShortcut(path ?? [], 'Hello', 'C:\\ORVANE\\HELLO.EXE')).toBe('Hello');
  window.appExplorer = { currentPath: [], open: vi.fn(), refresh: vi.fn(), openItem: run };
  window.dispatchEvent(new Event('desktop-shown'));
  expect(run).toHaveBeenCalledOnce();
  delete window.appExplorer;
});
