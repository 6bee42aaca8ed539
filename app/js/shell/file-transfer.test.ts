/*
 * Checks copying, moving, deleting and renaming against the real vfs, together with undoing and
 * the ways a transfer is refused. Each test starts from a fresh folder with an empty folder and
 * three small files in it, and compares contents written as key plus text.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { throwAway } from './file-deletion.ts';
import { copyItems, deleteItems, moveItems, renameItem } from './file-transfer.ts';
import { canUndo, undoLast } from './file-undo.ts';
import { loadDiscs } from './files/cd-rom.ts';
import { type FilePath, type FolderItem, vfs } from './files.ts';

const room: FilePath = ['My Computer', 'C:', 'Room'];
const inner = [...room, 'Inner'];
/**
 * A file a holding =a reads 'a=a'; a folder has no content and shows its key alone.
 */
const contents = (path: FilePath) => vfs.list(path).map(({ key, content = '' }) => key + content);
const items = (...keys: string[]): FolderItem[] => keys.map((key) => ({ ...vfs.resolvePath([...room, key])!, key }));

beforeEach(() => {
  // Deeds of an earlier test are undone before the folder is built, as undoing them later would
  // disturb the new files.
  while (canUndo()) undoLast();
  vfs.createFolder(room.slice(0, 2), 'Room');
  vfs.createFolder(room, 'Inner');
  for (const name of ['a', 'b', 'c']) vfs.writeFile(room, name, `=${name}`);
});
afterEach(() => {
  window.winManager.closeAllWindows();
  vfs.deleteItem(room.slice(0, 2), 'Room', false);
});

// Each row gives a label, the deed, and what the room and the inner folder hold afterwards.
test.each<[string, () => unknown, string[], string[]]>([
  ['copying', () => copyItems(items('a', 'b'), room, room), ['Inner', 'a=a', 'b=b', 'c=c', 'a (2)=a', 'b (2)=b'], []],
  ['moving', () => moveItems(items('a', 'b'), room, inner), ['Inner', 'c=c'], ['a=a', 'b=b']],
  ['deleting', () => deleteItems(items('a', 'Inner'), room), ['b=b', 'c=c'], []],
  ['renaming', () => renameItem(room, 'a', 'z'), ['Inner', 'b=b', 'c=c', 'z=a'], []],
])('%s is saved once and can be undone', (_, act, here, there) => {
  const save = vi.spyOn(vfs, 'saveToStorage');
  const before = contents(room);
  act();
  // The one save shows that a deed on several items is written as a whole, not item by item.
  expect([contents(room), contents(inner), save.mock.calls.length]).toEqual([here, there, 1]);
  undoLast();
  // Undoing adds just one more save. Both sides are sorted, because what comes back may stand in
  // another place.
  expect([contents(room).sort(), save.mock.calls.length]).toEqual([before.sort(), 2]);
  save.mockRestore();
});

test('a file that was changed after it was cut arrives as it is now, and one that is gone not at all', () => {
  const cut = items('a', 'b');
  vfs.writeFile(room, 'a', '=new');
  expect(moveItems(cut.slice(0, 1), room, inner)).toEqual(['a']);
  expect(contents(inner)).toEqual(['a=new']);
  vfs.deleteItem(room, 'b');
  // The item taken earlier still exists as an object, but its file is gone from the folder, so the
  // move is refused.
  expect(moveItems(cut.slice(1), room, inner)).toBeUndefined();
  expect(contents(inner)).toEqual(['a=new']);
});

test('what does not fit on a disk, and what nothing can take, is refused; files of a disc stay there', async () => {
  vfs.writeFile(room, 'film', { size: '2 MB', content: '' });
  window.appExplorer = { roomFor: () => ({ needed: 2, free: 1, neededText: '', freeText: '' }) } as never;
  expect(copyItems(items('film'), room, ['My Computer', 'A:'])).toBeUndefined();
  // The same stub reports too little room, yet a move within drive C: succeeds, since it is not
  // measured.
  expect(moveItems(items('film'), room, inner)).toEqual(['film']);
  window.appExplorer = undefined;
  expect(moveItems(items('a'), room, ['My Computer'])).toBeUndefined();
  const disc = ['My Computer', 'D:'];
  await loadDiscs();
  vfs.insertCdRom('office_games_98');
  const [first] = vfs.list(disc);
  // The disc is read-only, so moving from it turns into copying and the original stays.
  expect(first && moveItems([first], disc, inner)).toEqual([first?.key]);
  expect(vfs.list(disc)[0]?.key).toBe(first?.key);
});

test('on a disk that has no room even for the recycle bin, files may go for good', () => {
  // Only the first save fails, so the deletion for good that follows can be written.
  const refuse = vi.spyOn(vfs, 'saveToStorage').mockReturnValueOnce(false);
  throwAway(items('a', 'b'), room);
  expect(contents(room)).toEqual(['Inner', 'a=a', 'b=b', 'c=c']);
  // Agrees to the newest message by its default button.
  [...document.querySelectorAll<HTMLElement>('.message .is-default')].at(-1)!.click();
  expect(contents(room)).toEqual(['Inner', 'c=c']);
  refuse.mockRestore();
});

test('a disk that refuses many changes has none of them', () => {
  const before = contents(room);
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  expect(copyItems(items('a', 'b', 'c'), room, inner)).toBeUndefined();
  refuse.mockRestore();
  // Nothing arrived, so there is no deed to remember and nothing to undo.
  expect([contents(room), contents(inner), canUndo()]).toEqual([before, [], false]);
});
