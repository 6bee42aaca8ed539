/*
 * Runs the explorer against the real disk module and the document. Each test gets a new explorer
 * and a folder `Room` holding one subfolder and one text file; afterwards the windows are closed,
 * the room is deleted and the clipboard emptied. The disk outlives a single test, so those that
 * write to the floppy or relabel the drive put things back themselves. Where a window must follow
 * a disk change, the test first awaits a resolved promise to let pending microtasks run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/taskbar.ts';
import { moveItems } from '#shell/file-transfer.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { registerProgram } from '#shell/programs.ts';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { AppExplorer } from './explorer.ts';
import { itemsOf, sortableDate } from './folder-items.ts';
import { pasteInto, putOnClipboard } from './operations.ts';

const room: FilePath = ['My Computer', 'C:', 'Room'];
const drive = room.slice(0, 2);
let explorer: AppExplorer;

const at = (...keys: string[]) => [...room, ...keys];
const keysOf = (path: FilePath) => Object.keys(vfs.resolvePath(path)?.children ?? {});
/**
 * The lookup gives a node without its key, so the key is added to a copy. The entry must already
 * exist.
 */
const item = (folder: FilePath, key: string) => ({ ...vfs.resolvePath([...folder, key])!, key });

beforeEach(() => {
  explorer = new AppExplorer();
  window.appExplorer = explorer;
  vfs.createFolder(drive, 'Room');
  vfs.createFolder(room, 'Inner');
  vfs.writeFile(room, 'a.txt', 'A');
});
afterEach(() => {
  winManager.closeAllWindows();
  vfs.deleteItem(drive, 'Room', false);
  window.sharedFileClipboard = null;
  i18n.setLanguage('ru');
});

const rows = () => [...document.querySelectorAll('.explorer .list-row')].map(({ textContent }) => textContent);

test('a text that is too long for the floppy is refused, and the file stays as it was', () => {
  const floppy = ['My Computer', 'A:'];
  expect(vfs.writeFile(floppy, 'long.txt', 'x'.repeat(1_400_000))).toBe(true);
  // The two texts come to 1,500,000 characters, too many for the disk. The next write would make
  // 2,810,000 if the old text still counted, so its success shows that replaced text is left out
  // of the sum.
  expect(vfs.writeFile(floppy, 'more.txt', 'y'.repeat(100_000))).toBe(false);
  expect(vfs.writeFile(floppy, 'long.txt', 'z'.repeat(1_410_000))).toBe(true); // It takes its own place.
  expect(vfs.exists(floppy, 'more.txt')).toBe(false);
  vfs.deleteItem(floppy, 'long.txt', false);
});

test('the window opens with the bars and the view it had', async () => {
  await explorer.open(room);
  explorer.view?.toggleBar('address');
  explorer.view?.showAs('details');
  explorer.view?.sortBy('date');
  winManager.closeAllWindows();
  // The constructor reads the saved look, so this explorer has to be made after the changes.
  const next = new AppExplorer();
  await next.open(room);
  expect([next.viewMode, next.sortBy, document.querySelector<HTMLElement>('.address-bar')?.hidden]).toEqual([
    'details',
    'date',
    true,
  ]);
  // Otherwise the explorers of later tests would start with this look.
  localStorage.removeItem('orvane_explorer_look');
});

test('a new folder after going back forgets the ones ahead', async () => {
  await explorer.open(room);
  await explorer.open(at('Inner'));
  await explorer.open(drive);
  // Three visits put the index at 2, and this brings it to 1. The next open keeps entries 0 and 1,
  // drops the drive and adds Desktop at index 2.
  explorer.travel(-1);
  await explorer.open(['Desktop']);
  expect(explorer.history).toEqual([room, at('Inner'), ['Desktop']]);
  expect(explorer.historyIndex).toBe(2);
});

test('the window follows the disk, and names are text', async () => {
  await explorer.open(room);
  vfs.writeFile(room, '<img src=x>.txt', 'B');
  await Promise.resolve();
  // The row text equals the file name only if the name was not parsed as markup. The folder stands
  // before the files.
  expect(rows()).toEqual(['Inner', '<img src=x>.txt', 'a.txt']);
  vfs.deleteItem(drive, 'Room', false);
  await Promise.resolve();
  // With its folder gone, the window falls back to the parent.
  expect(explorer.currentPath).toEqual(drive);
});

test('a drive is called by the label that the user has given it', async () => {
  const disk = vfs.resolvePath(drive)!;
  const { volumeLabel = '' } = disk;
  const label = async (text: string) => {
    disk.volumeLabel = text;
    vfs.saveToStorage();
    await Promise.resolve();
  };
  await explorer.open(['My Computer']);
  expect(rows()).toContain('Orvane (C:)');
  await label('Работа');
  expect(rows()).toContain('Работа (C:)');
  // The drive is not made anew for each test as the room is, so its former label must return.
  await label(volumeLabel);
});

test('cut and pasted into its own folder a file stays, copied there it gets a free name', () => {
  const file = item(room, 'a.txt');
  // A cut pasted where it came from must neither rename nor remove the file.
  putOnClipboard([file], room, 'cut');
  pasteInto(room);
  expect(keysOf(room)).toEqual(['Inner', 'a.txt']);
  putOnClipboard([file], room, 'copy');
  pasteInto(room);
  pasteInto(room);
  expect(keysOf(room)).toEqual(['Inner', 'a.txt', 'a (2).txt', 'a (3).txt']);
  // In another folder the cut is a real move: the file leaves the room and the clipboard is
  // emptied.
  putOnClipboard([file], room, 'cut');
  pasteInto(at('Inner'));
  expect([keysOf(at('Inner')), vfs.exists(room, 'a.txt'), window.sharedFileClipboard]).toEqual([
    ['a.txt'],
    false,
    null,
  ]);
});

// Each path sits in an array of its own because `test.each` spreads a row into arguments. The
// targets are the folder itself, its child and its grandchild.
test.each([[room], [at('Inner')], [at('Inner', 'Deep')]])('a folder is not moved into itself: %j', (target) => {
  vfs.createFolder(at('Inner'), 'Deep');
  expect(moveItems([item(drive, 'Room')], drive, target)).toBeUndefined();
  expect(keysOf(at('Inner'))).toEqual(['Deep']);
});

// One name is free, one holds a character that is not accepted, and one belongs to the subfolder.
test.each([
  ['b.txt', true],
  ['a/b', false],
  ['Inner', false],
])('a file renamed to %s', async (name, isRenamed) => {
  await explorer.open(room);
  const list = document.querySelector('.explorer .list')!;
  // End goes to the last row, which is `a.txt` since folders come first, and F2 opens the name
  // editor on it.
  for (const key of ['End', 'F2']) list.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  const editor = document.querySelector<HTMLInputElement>('.name-editor')!;
  editor.value = name;
  editor.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  expect(keysOf(room).sort()).toEqual(['Inner', isRenamed ? name : 'a.txt']);
  expect(document.querySelectorAll('.is-dialog')).toHaveLength(isRenamed ? 0 : 1); // Which says why not.
});

test('a file goes to its program and among the recent documents, a link to its target', async () => {
  const openFile = vi.fn();
  registerProgram({ id: 'notepad', title: 'x', icon: 'file-txt', open: vi.fn(), openFile });
  explorer.currentPath = room;
  explorer.openItem(null, item(room, 'a.txt'));
  expect(openFile.mock.calls[0]?.[0]).toMatchObject({ path: room, key: 'a.txt', node: { content: 'A' } });
  expect(localStorage.getItem('orvane_recent_docs')).toContain('a.txt');
  vfs.writeFile(room, 'link.lnk', { type: 'shortcut', targetPath: at('a.txt') });
  explorer.currentPath = [...room];
  explorer.openItem(null, item(room, 'link.lnk'));
  expect(openFile).toHaveBeenCalledTimes(2);
  // Opening the link hands its target to the program without moving the explorer to another
  // folder.
  expect(explorer.currentPath).toEqual(room);
  // With the target gone, the dialog has to name the link that was opened.
  vfs.deleteItem(room, 'a.txt');
  explorer.openItem(null, item(room, 'link.lnk'));
  expect(document.querySelector('.is-dialog')?.textContent).toContain('link.lnk');
});

test('hidden and system files are counted, not shown, when the options say so', () => {
  vfs.writeFile(room, 'core.dll', '');
  const options = { style: 'web', singleClick: false, showAllFiles: false, hideKnownExt: false };
  const { items, hidden } = itemsOf(room, options);
  expect([items.map(({ key }) => key), hidden]).toEqual([['Inner', 'a.txt'], 1]);
});

// The slashed date is read month first: 2 January at 9:05 falls between 31 December and 2 January
// at 10:00. Read day first, it would be 1 February and come last.
test('dates of both ways of writing sort by time', () => {
  const dates = ['31.12.98 10:00', '01/02/1999 9:05', '02.01.99 10:00', '05.06.97'];
  expect(dates.toSorted((a, b) => (sortableDate(a) < sortableDate(b) ? -1 : 1))).toEqual([
    '05.06.97',
    '31.12.98 10:00',
    '01/02/1999 9:05',
    '02.01.99 10:00',
  ]);
});
