import { afterEach, expect, test, vi } from 'vitest';
import type { MenuItem } from './controls/open-menu.ts';
import { discMenu } from './disc-menu.ts';
import { loadDiscs } from './files/cd-rom.ts';
import { connectFolders } from './files/computed-folders.ts';
import { vfs } from './files.ts';
import { registerProgram } from './programs.ts';

const { appExplorer } = window;
afterEach(() => {
  window.appExplorer = appExplorer;
  vfs.insertCdRom('playmoor_09_1998');
});

test('a disc that is put in starts the program that it names', async () => {
  const openItem = vi.fn();
  Object.assign(window, { appExplorer: { openItem } });
  registerProgram({
    id: 'launcher',
    title: 'Launcher',
    icon: 'exe',
    file: 'LAUNCHER.EXE',
    disc: 'office_games_2',
    open() {},
  });
  // The program is registered and the folders connected before the discs are loaded.
  connectFolders(vfs);
  await loadDiscs();
  const [insert] = discMenu();
  const discs = insert?.submenu as readonly MenuItem[];
  // Relies on `office_games_2` being the last in the list.
  discs.at(-1)?.action?.();
  expect(vfs.cdRomState.discId).toBe('office_games_2');
  expect(openItem).toHaveBeenCalledWith(null, expect.objectContaining({ key: 'LAUNCHER.EXE' }));
});
