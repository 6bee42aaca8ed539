import { beforeEach, expect, test, vi } from 'vitest';
import { demoRenames } from '../catalogue/known-games.ts';
import { Desktop, desktop } from '../desktop.ts';
import { dropFiles, dropPlaceAt } from '../file-drop.ts';
import { vfs } from '../files.ts';
import { registerProgram } from '../programs.ts';
import { winManager } from '../windows.ts';
import { makeBriefcase, paste } from './actions.ts';
import { desktopPath, writeShortcut } from './files.ts';
import { showProperties } from './properties.ts';

const documents = ['My Computer', 'C:', 'My Documents'];
const names = () => vfs.getDesktopItems().map(({ key }) => key);
/**
 * The key is added to a copy of the node, which is the form that the clipboard and drops take. The
 * file has to be written first: for a missing child the result holds nothing but the key.
 */
const itemAt = (path: string[], key: string) => ({ ...vfs.resolvePath(path)!.children![key]!, key });

// Drawing comes last, so that the icons match the emptied folder.
beforeEach(() => {
  for (const name of names()) vfs.deleteItem(desktopPath, name, false);
  window.sharedFileClipboard = null;
  desktop.renderIcons();
});

test('new documents never take a name that is there', () => {
  // The number goes before the ending. A leading dot begins no ending, so the second `.rc` becomes
  // `.rc (2)`.
  const made = ['Letter.txt', 'Letter.txt', 'Letter.txt', '.rc', '.rc', 'notes'].map((name) =>
    desktop.createDesktopFile(name, '', 'file-txt'),
  );
  expect(made).toEqual(['Letter.txt', 'Letter (2).txt', 'Letter (3).txt', '.rc', '.rc (2)', 'notes']);
});

// The names are expected in Russian. Only the last ending counts, so the number in the shortcut's
// name stands after `.TXT` and before `.lnk`.
test('a second briefcase or shortcut leaves the first one alone', () => {
  makeBriefcase(desktop);
  makeBriefcase(desktop);
  writeShortcut('A.TXT', undefined, documents);
  writeShortcut('A.TXT', undefined, documents);
  expect(names()).toEqual(['Портфель.bfc', 'Портфель (2).bfc', 'Ярлык для A.TXT.lnk', 'Ярлык для A.TXT (2).lnk']);
});

test('a cut file moves, a copied one can be pasted again', () => {
  vfs.writeFile(documents, 'a.txt', 'one');
  window.sharedFileClipboard = { item: itemAt(documents, 'a.txt'), mode: 'copy', sourcePath: documents };
  paste(desktop);
  paste(desktop);
  expect(names()).toEqual(['a.txt', 'a (2).txt']);
  // Copying left the clipboard filled, so the same item can be turned into a cut one. Pasting that
  // removes the source and empties the clipboard, since a second paste would find nothing to move.
  window.sharedFileClipboard = { ...window.sharedFileClipboard, mode: 'cut' };
  paste(desktop);
  expect(vfs.exists(documents, 'a.txt')).toBe(false);
  expect(window.sharedFileClipboard).toBeNull();
});

// Source and target are one folder here. A move done as copy and delete could leave `a (2).txt` or
// lose the file, hence the check of both name and content.
test('cutting a file and pasting it where it was changes nothing', () => {
  vfs.writeFile(desktopPath, 'a.txt', 'one');
  window.sharedFileClipboard = { item: itemAt([], 'a.txt'), mode: 'cut', sourcePath: ['Desktop'] };
  paste(desktop);
  expect(names()).toEqual(['a.txt']);
  expect(vfs.readFile(desktopPath, 'a.txt')).toBe('one');
});

test('a file called like a program is an icon of its own', () => {
  vfs.createFolder(desktopPath, 'my-computer');
  desktop.renderIcons();
  // Both ids end alike but must differ, or the two icons would share one entry in the positions.
  // Places are listed before files, which gives the order of this pair.
  const [place, folder] = desktop.icons.filter(({ id }) => id.endsWith('my-computer'));
  expect([place?.isFile, folder?.isFile]).toEqual([false, true]);
  const shown = desktop.shownPositions();
  expect(shown[folder!.id]).not.toEqual(shown[place!.id]);
});

test('the same icon settings draw nothing again', () => {
  expect(desktop.applyIconSettings(true, { network: 'folder' })).toBe(true);
  expect(desktop.applyIconSettings(true, { network: 'folder' })).toBe(false);
  expect(desktop.systemIcon('network')).toBe('folder');
  // Going back counts as a change too, and leaves the shared desktop without these settings for
  // the tests that follow.
  expect(desktop.applyIconSettings(false, {})).toBe(true);
});

test('places of former icons are forgotten, those of renamed ones move along', () => {
  const [former, id] = Object.entries(demoRenames)[0]!;
  // Three fates in one record: `pixelpaw` is dropped, the former id hands its place to the new
  // one, and `a` is kept as it is.
  const positions = { pixelpaw: { x: 10, y: 10 }, [former]: { x: 88, y: 10 }, a: { x: 166, y: 10 } };
  localStorage.setItem('orvane_desktop_icons', JSON.stringify(positions));
  expect(Desktop.prototype.loadIconPositions()).toEqual({ [id]: { x: 88, y: 10 }, a: { x: 166, y: 10 } });
});

test('every place but the computer itself shows the properties of what lies behind it', () => {
  const openPropertiesDialog = vi.fn();
  vi.stubGlobal('appExplorer', { openPropertiesDialog });
  for (const icon of desktop.icons) showProperties(icon);
  vi.unstubAllGlobals();
  // Folder and key joined give the full path of what was opened. My Computer is missing from the
  // list because it makes no call to this dialog.
  expect(openPropertiesDialog.mock.calls.map(([item, folder]) => [...folder, item.key])).toEqual([
    documents,
    ['Network Neighborhood'],
    ['Recycle Bin'],
  ]);
});

test('a taskbar that hides leaves its room to the icons', () => {
  // Rows are whole cells, so freed height counts only when it completes another one; the expected
  // extra row therefore depends on the window height and on the cells of 92 pixels. The setting is
  // put back before returning.
  const rowsOfLargeIcons = () => {
    desktop.largeIcons = true;
    const { maxRows } = desktop.getGridMetrics();
    desktop.largeIcons = false;
    return maxRows;
  };
  const before = rowsOfLargeIcons();
  document.body.classList.add('taskbar-autohide');
  expect(rowsOfLargeIcons()).toBe(before + 1);
  document.body.classList.remove('taskbar-autohide');
  expect(rowsOfLargeIcons()).toBe(before);
});

test('a dropped file stands where it was let go, or lies in the briefcase under the pointer', () => {
  const noKeys = { ctrlKey: false, shiftKey: false };
  vfs.writeFile(documents, 'a.txt', 'one');
  const { left, top } = desktop.element.getBoundingClientRect();
  const { cellWidth, cellHeight } = desktop.getGridMetrics();
  // The pointer is halfway across the third column, and 18 pixels below the top of the second row.
  // Taken as an icon's corner, 2.5 columns would round to 3; the expected column 2 is the cell
  // under the pointer.
  const at = { x: left + 10 + cellWidth * 2.5, y: top + 28 + cellHeight };
  dropFiles([itemAt(documents, 'a.txt')], documents, { folder: desktopPath, at }, noKeys);
  expect(desktop.shownPositions()['a.txt']).toEqual({ x: 10 + 2 * cellWidth, y: 10 + cellHeight });

  makeBriefcase(desktop);
  // The briefcase's name depends on the language, so it is found by its ending.
  const [briefcase] = names().filter((name) => name.endsWith('.bfc'));
  dropFiles([itemAt([], 'a.txt')], desktopPath, { folder: [...desktopPath, briefcase!] }, noKeys);
  expect(vfs.readFile([briefcase!], 'a.txt')).toBe('one');
});

test('a file dropped on the window of a program that knows its kind is opened there and stays where it is', () => {
  const openFile = vi.fn();
  registerProgram({ id: 'notepad', title: 'n', icon: 'notepad', open: () => {}, openFile });
  const { element, id } = winManager.createWindow({ id: 'app_notepad_1', width: 200, height: 200 });
  const { left, top } = element.getBoundingClientRect();
  vfs.writeFile(documents, 'a.txt', 'one');
  vfs.writeFile(documents, 'a.wav', 'data:audio/wav;base64,');
  const items = ['a.txt', 'a.wav'].map((key) => itemAt(documents, key));
  // The point lies well inside the window of 200 by 200 pixels. Both files are dropped together,
  // but only the text file may reach `openFile`.
  dropFiles(items, documents, dropPlaceAt(left + 50, top + 100)!, { ctrlKey: false, shiftKey: false });
  winManager.closeWindow(id);
  expect(openFile.mock.calls.map(([{ key }]) => key)).toEqual(['a.txt']);
  expect(vfs.exists(documents, 'a.txt')).toBe(true);
});
