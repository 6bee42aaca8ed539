/*
 * Checks the bin's window and its desktop picture against the real file system and window manager
 * of the shell, without replacing either. One test restores by double-click and then switches
 * language; the other watches which picture is asked for. Windows and language are put back after
 * each test, since both are shared.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { type FilePath, vfs } from '#shell/files.ts';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import '#shell/desktop.ts';
import { AppRecycleBin } from './app.ts';

const documents: FilePath = ['My Computer', 'C:', 'My Documents'];
const rows = () => [...document.querySelectorAll<HTMLElement>('.recycle-bin .list-row')];

afterEach(() => {
  winManager.closeAllWindows();
  i18n.setLanguage('ru');
});

test('of two files of one name the chosen one comes back, also when its folder is gone', async () => {
  vfs.emptyRecycleBin();
  // Each file holds the name of its folder, so the content tells which of the two equal names came
  // back.
  for (const folder of ['One', 'Two']) {
    vfs.createFolder(documents, folder);
    vfs.writeFile([...documents, folder], 'a.txt', folder);
    vfs.deleteItem([...documents, folder], 'a.txt');
  }
  // With false the folder does not land in the bin, as the final count of one row confirms.
  vfs.deleteItem(documents, 'One', false);
  await new AppRecycleBin().open();
  rows()[0]?.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  // The folder One had been deleted, so reading the file also proves that it was made again.
  expect(vfs.readFile([...documents, 'One'], 'a.txt')).toBe('One');
  expect(vfs.exists([...documents, 'Two'], 'a.txt')).toBe(false);
  expect(rows()).toHaveLength(1);
  i18n.setLanguage('en');
  expect(winManager.windows.get('app_recycle_bin')?.title).toBe('Recycle Bin');
});

test("the desktop's bin is full or empty in the user's own pictures", () => {
  const bin = new AppRecycleBin();
  window.desktop.renderIcons();
  const slots = vi.spyOn(window.desktop, 'systemIcon');
  vfs.emptyRecycleBin();
  // Forgets calls made while the bin was being emptied, so the next check can be met only by the
  // direct call below.
  slots.mockClear();
  bin.updateDesktopBinIcon();
  expect(slots).toHaveBeenLastCalledWith('recycle-bin-empty');
  vfs.writeFile(documents, 'b.txt', '');
  vfs.deleteItem(documents, 'b.txt');
  bin.updateDesktopBinIcon();
  expect(slots).toHaveBeenLastCalledWith('recycle-bin');
});
