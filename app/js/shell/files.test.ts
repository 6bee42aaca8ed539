/*
 * Runs the virtual file system on top of its stored tree and large contents, with localStorage
 * emptied before each test. Building a second system over the same storage stands for a reloaded
 * page or for another window, so much of what is checked is what survives that step. Disk trouble
 * is played by spies on the storage methods, which are restored before later steps need real
 * writes. Writes of large contents finish later than the call that starts them, so tests wait for
 * them wherever the next step depends on it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { LargeContents } from './files/large-contents.ts';
import { StoredTree } from './files/stored-tree.ts';
import { ensureFolder, type FileNode, paths, VirtualFileSystem } from './files.ts';
import { registerProgram } from './programs.ts';

const treeKey = 'orvane_vfs_data';
const picture = `data:image/png;base64,${'A'.repeat(20_000)}`;
let vfs: VirtualFileSystem;

/**
 * The contents have to be read before the file system is built, because its constructor loads the
 * tree synchronously and cannot wait. A given room limits what the large contents may take
 * together.
 */
async function switchOn(room?: number) {
  const contents = new LargeContents();
  if (StoredTree.needsContents()) await contents.read();
  const storage = new StoredTree(contents, undefined, room);
  return { vfs: new VirtualFileSystem(storage), storage };
}

beforeEach(async () => {
  localStorage.clear();
  ({ vfs } = await switchOn());
});

test('paths are matched exactly first, then without regard to case', () => {
  // A leading Desktop is dropped while the root has no child of that name, which leaves an empty
  // path and so the root.
  expect(vfs.resolvePath(['Desktop'])).toBe(vfs.root);
  expect(vfs.resolvePath(['my computer', 'c:', 'my documents'])?.name).toBe('My Documents');
  vfs.writeFile(paths.documents, 'note.txt', 'first');
  vfs.writeFile(paths.documents, 'Note.txt', 'second');
  expect(vfs.readFile(paths.documents, 'Note.txt')).toBe('second');
  // No key matches exactly, so the first one that differs only in case wins: note.txt was written
  // before Note.txt.
  expect(vfs.resolvePath([...paths.documents, 'NOTE.TXT'])?.content).toBe('first');
  expect(vfs.resolvePath([...paths.documents, 'note.txt', 'inside'])).toBeNull();
});

// The first three names are inherited by every plain object, so a lookup that did not ask for own
// keys would find them in an empty folder. Assigning to __proto__ in the ordinary way would even
// set the prototype instead of adding a child.
test.each(['constructor', '__proto__', 'toString', '1998'])('%s is a file name like any other', async (name) => {
  expect(vfs.exists(paths.documents, name)).toBe(false);
  expect(vfs.readFile(paths.documents, name)).toBeNull();
  expect(vfs.writeFile(paths.documents, name, 'text')).toBe(true);
  const again = await switchOn();
  expect(again.vfs.readFile(paths.documents, name)).toBe('text');
  expect(again.vfs.renameItem(paths.documents, name, 'plain')).toBe(true);
  expect(again.vfs.exists(paths.documents, name)).toBe(false);
});

test('no child is lost to another of its name', () => {
  vfs.writeFile(paths.documents, 'a.txt', 'A');
  vfs.writeFile(paths.documents, 'b.txt', 'B');
  expect(vfs.renameItem(paths.documents, 'a.txt', 'b.txt')).toBe(false);
  // Unlike renaming, creating a file gets round a taken name with a number, here b (2).txt.
  expect(vfs.createFile(paths.documents, 'b.txt', 'another B')).toBe(true);
  expect(vfs.createFolder(paths.documents, 'b.txt')).toBe(false);
  // Downloads is a folder with children, and a text must not replace those.
  expect(vfs.writeFile(paths.documents, 'Downloads', 'a text')).toBe(false);
  expect(['a.txt', 'b.txt', 'b (2).txt'].map((name) => vfs.readFile(paths.documents, name))).toEqual([
    'A',
    'B',
    'another B',
  ]);
});

test('a file put into a folder by others takes the place of none', () => {
  const keep = (name: string, content: string | Partial<FileNode>) => vfs.keepFile(paths.documents, name, content);
  const letter = { type: 'file', icon: 'file-txt', content: 'delivered', date: '01.01.98' } as const;
  expect(keep('Chords.txt', 'delivered')).toBe('Chords.txt');
  vfs.writeFile(paths.documents, 'Chords.txt', 'with my notes');
  // The search ignores case, so the edited Chords.txt counts as taken, and the new file is
  // numbered in the spelling that was asked for.
  expect(keep('CHORDS.TXT', 'delivered')).toBe('CHORDS (2).TXT');
  expect(keep('Chords.txt', 'delivered')).toBe('CHORDS (2).TXT'); // Asked for again, it is not kept twice.
  // Only the date differs, and the comparison skips date, name and attributes. Type, icon and
  // content agree, so the copy already there is the answer.
  expect(keep('Chords.txt', { ...letter, date: '02.02.98' })).toBe('CHORDS (2).TXT');
  expect(keep('Downloads', 'a text')).toBe('Downloads (2)');
  expect(vfs.readFile(paths.documents, 'Chords.txt')).toBe('with my notes');
  vfs.renameItem(paths.documents, 'Downloads', 'Mine');
  // The rename left no Downloads at this path. The folder is made anew and is empty, so the plain
  // name is free again.
  expect(vfs.keepFile(paths.downloads, 'Chords.txt', 'delivered')).toBe('Chords.txt');
  expect(vfs.keepFile(['My Computer', 'D:'], 'Chords.txt', 'delivered')).toBeUndefined();
});

test('deleted things come back, also when their folder is gone or their name is taken', () => {
  const folder = [...paths.documents, 'Letters'];
  ensureFolder(folder, vfs);
  vfs.writeFile(folder, 'mother.txt', 'Dear mother');
  vfs.deleteItem(folder, 'mother.txt');
  // The folder goes for good, while the letter waits in the bin with its old path. Restoring it
  // has to build the folder from that path.
  vfs.deleteItem(paths.documents, 'Letters', false);
  expect(vfs.restoreRecycleBinItem('mother.txt')).toEqual({ success: true });
  expect(vfs.readFile(folder, 'mother.txt')).toBe('Dear mother');
  vfs.deleteItem(folder, 'mother.txt');
  vfs.writeFile(folder, 'mother.txt', 'A new one');
  vfs.restoreRecycleBinItem('mother.txt');
  expect(vfs.readFile(folder, 'mother (2).txt')).toBe('Dear mother');
  expect(vfs.getRecycleBinItems()).toEqual([]);
  expect(vfs.emptyRecycleBin()).toBe(true);
});

test('a full disk refuses, and nothing has changed', () => {
  vfs.writeFile(paths.documents, 'diary.txt', 'old');
  // Every save of the tree goes through setItem, so each edit below fails at its last step.
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  expect(vfs.writeFile(paths.documents, 'diary.txt', 'new')).toBe(false);
  expect(vfs.deleteItem(paths.documents, 'diary.txt')).toBe(false);
  expect(vfs.renameItem(paths.documents, 'diary.txt', 'book.txt')).toBe(false);
  refuse.mockRestore();
  // The edits had already been made in memory when the save failed. Their snapshots put the
  // records back, the bin's included, so neither the text nor the list of deleted items may show a
  // trace.
  expect(vfs.readFile(paths.documents, 'diary.txt')).toBe('old');
  expect(vfs.getRecycleBinItems()).toEqual([]);
});

test('large contents outlive the page without taking room in web storage', async () => {
  const { vfs, storage } = await switchOn();
  vfs.writeFile(paths.pictures, 'cat.bmp', picture);
  vfs.deleteItem(paths.pictures, 'cat.bmp');
  // Without this wait the next start could come before the picture is written.
  await storage.settled();
  // The picture lies in the bin by now, so the contents of deleted items have to stay out of the
  // tree's text as well.
  expect(localStorage.getItem(treeKey)).not.toContain('AAAA');
  const again = await switchOn();
  again.vfs.restoreRecycleBinItem('cat.bmp');
  expect(again.vfs.readFile(paths.pictures, 'cat.bmp')).toBe(picture);
});

test('a page closed before a large content was safe loses that write only', async () => {
  const first = await switchOn();
  first.vfs.writeFile(paths.pictures, 'cat.bmp', picture);
  await first.storage.settled();
  expect(first.storage.isUnsafe).toBe(false);
  // A promise that never settles leaves the writes pending, just as when the page closes halfway.
  const hang = vi.spyOn(LargeContents.prototype, 'write').mockReturnValue(new Promise(() => {}));
  first.vfs.writeFile(paths.pictures, 'cat.bmp', `${picture}B`);
  first.vfs.writeFile(paths.pictures, 'cat.bmp', `${picture}C`);
  first.vfs.writeFile(paths.pictures, 'dog.bmp', `${picture}D`);
  expect(first.vfs.readFile(paths.pictures, 'cat.bmp')).toBe(`${picture}C`);
  expect(first.storage.isUnsafe).toBe(true); // Now the browser asks before the machine is left.
  hang.mockRestore();
  const { vfs } = await switchOn();
  // Neither B nor C was finished, so the last picture that was completely written comes back.
  expect(vfs.readFile(paths.pictures, 'cat.bmp')).toBe(picture);
  expect(vfs.readFile(paths.pictures, 'dog.bmp')).toBe('');
});

test('a large content that could not be written is reported and tried again', async () => {
  const onTrouble = vi.fn();
  const storage = new StoredTree(new LargeContents(), onTrouble);
  const vfs = new VirtualFileSystem(storage);
  const fail = vi.spyOn(LargeContents.prototype, 'write').mockRejectedValue(new Error('no'));
  vfs.writeFile(paths.pictures, 'cat.bmp', picture);
  await storage.settled();
  expect(onTrouble).toHaveBeenLastCalledWith(false);
  fail.mockRestore();
  // This small text has nothing to do with the picture. It shows that a save of anything takes up
  // the failed write again, after which the callback gets true.
  vfs.writeFile(paths.documents, 'other.txt', 'Any save tries again at once');
  await storage.settled();
  expect(onTrouble).toHaveBeenLastCalledWith(true);
  expect((await switchOn()).vfs.readFile(paths.pictures, 'cat.bmp')).toBe(picture);
});

test('two windows of one machine undo nothing of each other', async () => {
  vfs.writeFile([], 'old.txt', 'old');
  const other = await switchOn();
  // The live record is held on to, because following another window must update it in place.
  // Whoever keeps such a record would otherwise go on with a stale one.
  const held = other.vfs.resolvePath(paths.documents);
  vfs.writeFile(paths.documents, 'a.txt', 'A');
  vfs.writeFile(paths.documents, 'photo.png', picture);
  vfs.deleteItem([], 'old.txt', false);
  // The picture must be written before the other window follows, or it would not be taken over
  // yet.
  await vi.waitFor(() => expect(localStorage.getItem(treeKey)).not.toContain('"unsafe"'));
  // Browsers send the storage event only to other documents, so the test hands the text over
  // itself.
  await other.vfs.followOtherWindow(localStorage.getItem(treeKey)!);
  other.vfs.writeFile(paths.documents, 'b.txt', 'B');
  expect(other.vfs.resolvePath(paths.documents)).toBe(held);
  expect(other.vfs.resolvePath(['My Computer', 'D:'])?.children).toBeDefined();
  // The order counts too: the keys of the first window, then the new file at the end.
  expect(Object.keys(held!.children!)).toEqual([...Object.keys(vfs.resolvePath(paths.documents)!.children!), 'b.txt']);
  other.vfs.writeFile(paths.documents, 'c.txt', 'C');
  other.vfs.deleteItem(paths.documents, 'c.txt');
  const [thrown] = other.vfs.getRecycleBinItems();
  await other.vfs.followOtherWindow(localStorage.getItem(treeKey)!); // The records of the bin are new ones now.
  // This item was fetched before the bin got new records. It is still found, since key, time of
  // deletion and path are compared when the objects differ.
  expect(other.vfs.restoreRecycleBinItem(thrown!)).toEqual({ success: true });
  other.vfs.deleteItem(paths.documents, 'c.txt', false);
  const { vfs: later } = await switchOn();
  expect(['a.txt', 'b.txt', 'photo.png'].map((name) => later.readFile(paths.documents, name))).toEqual([
    'A',
    'B',
    picture,
  ]);
  expect(later.exists([], 'old.txt')).toBe(false);
});

test('a picture that is still being written survives what another window saves meanwhile', async () => {
  const [one, two] = [await switchOn(), await switchOn()];
  // Read afresh each time, as every save in either window replaces the text.
  const stored = () => localStorage.getItem(treeKey)!;
  one.vfs.writeFile(paths.pictures, 'cat.bmp', picture);
  await two.vfs.followOtherWindow(stored());
  expect(two.vfs.readFile(paths.pictures, 'cat.bmp')).toBeNull(); // Not even empty: it would be saved so.
  two.vfs.writeFile(paths.documents, 'b.txt', 'B');
  // The tree that arrives here was saved by a window that could not see cat.bmp. The first window
  // must not take that for a deletion while its own write is pending.
  await one.vfs.followOtherWindow(stored());
  await one.storage.settled();
  await two.vfs.followOtherWindow(stored());
  for (const { vfs } of [one, two, await switchOn()]) {
    expect([vfs.readFile(paths.pictures, 'cat.bmp'), vfs.readFile(paths.documents, 'b.txt')]).toEqual([picture, 'B']);
  }
});

test('what does not fit beside the other large contents is refused beforehand', async () => {
  // One picture has 20,022 characters and fits into 25,000. A second, different one would bring
  // the sum to 40,045 and is refused, but an identical one needs no further room.
  const { vfs } = await switchOn(25_000);
  expect(vfs.writeFile(paths.pictures, 'one.bmp', picture)).toBe(true);
  expect(vfs.writeFile(paths.pictures, 'two.bmp', `${picture}2`)).toBe(false);
  expect(vfs.exists(paths.pictures, 'two.bmp')).toBe(false);
  expect(vfs.writeFile(paths.pictures, 'same.bmp', picture)).toBe(true);
});

test('a tree that cannot be read is set aside', async () => {
  // The first text breaks off and does not parse. The other two are valid JSON but no tree.
  for (const damaged of ['{"type":"fol', '[]', 'null']) {
    localStorage.setItem(treeKey, damaged);
    const { vfs } = await switchOn();
    vfs.saveToStorage();
    expect(vfs.resolvePath(paths.downloads)).not.toBeNull();
  }
  // Each damaged text needs a key of its own, or the next one would overwrite it. Sorting makes
  // the order of the keys irrelevant.
  const kept = Object.keys(localStorage).filter((key) => key.startsWith(`${treeKey}_unreadable`));
  expect(kept.map((key) => localStorage.getItem(key)).sort()).toEqual(['[]', 'null', '{"type":"fol']);
});

test('an older tree is completed; its network folder becomes a computed one', async () => {
  const friend: FileNode = { type: 'file', name: 'friend.txt', content: 'Hello' };
  const network: FileNode = { type: 'special', name: 'Network Neighborhood', children: { 'friend.txt': friend } };
  const old = { type: 'folder', children: { 'Network Neighborhood': network, broken: null } };
  localStorage.setItem(treeKey, JSON.stringify(old));
  window.OrvanetShell = { children: () => ({ PC: { type: 'special', name: 'PC' } }) };
  const { vfs } = await switchOn();
  expect(vfs.list(['Network Neighborhood']).map(({ key }) => key)).toEqual(['PC']);
  // What the old network folder held moves into a folder of that name among the documents, since
  // the computed one has no place for it.
  expect(vfs.readFile([...paths.documents, 'Network Neighborhood'], 'friend.txt')).toBe('Hello');
  expect(vfs.exists([], 'broken')).toBe(false);
  const stored = JSON.parse(localStorage.getItem(treeKey)!).children['Network Neighborhood'];
  // Computed children are not saved, only the mark that they are to be computed.
  expect(stored).toEqual({ type: 'special', name: 'Network Neighborhood', dynamic: true });
  // The window is shared by the tests of this file, so the machine would otherwise turn up in
  // later ones.
  delete window.OrvanetShell;
});

test('every program that names a file has it in the system folder, also after it was deleted', () => {
  registerProgram({ id: 'editor', title: 'editor', icon: 'notepad', open: () => {}, file: 'EDITOR.EXE' });
  vfs.ensureIntegrity();
  vfs.deleteItem(paths.system, 'EDITOR.EXE', false);
  // The file was deleted past the bin, so it can only come from the list of programs.
  vfs.ensureIntegrity();
  expect(vfs.resolvePath([...paths.system, 'editor.exe'])).toMatchObject({ type: 'executable', app: 'editor' });
});

test('the disc in the drive is remembered, and nobody writes on it', async () => {
  vfs.insertCdRom('office_games_98');
  // Both forms of the call are used; with a single argument, that argument is the disc.
  vfs.insertCdRom('D:', 'office_games_2');
  vfs.ejectCdRom();
  const again = await switchOn();
  // Ejecting changes only the inserted flag, so the disc's id is still known after a restart.
  expect(again.vfs.cdRomState).toMatchObject({ inserted: false, discId: 'office_games_2' });
  expect(again.vfs.writeFile(['My Computer', 'D:'], 'a.txt', 'text')).toBe(false);
  // A state that does not parse must not stop the start: a default disc takes its place.
  localStorage.setItem('orvane_cdrom_state', '{');
  expect((await switchOn()).vfs.cdRomState.volumeLabel).toBe('PLAYMOOR_09_98');
});
