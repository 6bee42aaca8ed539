/*
 * Checks the search from both ends: the methods of AppFind that turn typed text, keys and paths
 * into patterns, kinds and labels, and the functions that walk folders and hold each result
 * against the conditions. Each test gets a new AppFind, so a changed matchCase does not carry
 * over, while vfs is shared by them all.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type FileNode, paths, vfs } from '#shell/files.ts';
import { i18n, t } from '#shell/texts.ts';
import '#shell/file-dialog/texts.ts';
import { AppFind } from './find.ts';
import { fits, readDay, walk } from './search.ts';

let app: AppFind;
// Some expected labels are English words, so the language has to be set.
beforeEach(() => {
  app = new AppFind();
  i18n.setLanguage('en');
});

const names = ['README.TXT', 'Thread.doc', 'SYSTEM.INI', 'notes', 'a+b (1).txt'];
// A piece without * or ? may stand anywhere in the name, so read finds Thread.doc, and a lone dot
// becomes *.* and leaves out notes. With a wildcard the whole name must fit: r?ad* does not find
// Thread.doc.
test.each([
  ['*.txt; *.ini', ['README.TXT', 'SYSTEM.INI', 'a+b (1).txt']],
  ['read', ['README.TXT', 'Thread.doc']],
  ['r?ad*', ['README.TXT']],
  ['a+b', ['a+b (1).txt']],
  ['(1)', ['a+b (1).txt']],
  ['.', ['README.TXT', 'Thread.doc', 'SYSTEM.INI', 'a+b (1).txt']],
])('%s finds %j', (named, found) => {
  expect(names.filter((name) => app.wildcard(named)?.some((pattern) => pattern.test(name)))).toEqual(found);
});

test('commas alone are no condition, and letter case counts on demand', () => {
  expect(app.wildcard(' , ;')).toBeNull();
  expect(app.wildcard('*.TXT')?.[0]?.test('readme.txt')).toBe(true);
  app.matchCase = true;
  expect(app.wildcard('*.TXT')?.[0]?.test('readme.txt')).toBe(false);
});

// RACER is known by the type of its node, the others by their key; of a.b.JPEG only the part after
// the last dot counts, in lower case.
test.each<[string, Partial<FileNode>, string]>([
  ['Letters', { type: 'folder', children: {} }, 'folder'],
  ['RACER', { type: 'executable' }, 'exe'],
  ['bat', {}, 'exe'],
  ['notes', {}, 'other'],
  ['a.b.JPEG', {}, 'img'],
])('%s %o is of the kind %s', (key, node, kind) => expect(app.typeOf(key, { type: 'file', ...node })).toBe(kind));

test.each([
  [['My Computer', 'C:', 'ORVANE', 'Desktop'], 'C:\\ORVANE\\Desktop'],
  [['My Computer', 'C:', 'My Documents'], 'C:\\My Documents'],
  [['Desktop', 'Any', 'Depth'], 'Desktop'],
  [['My Computer'], 'My Computer'],
])('%j is shown as %s', (folder, label) => expect(app.folderLabel(folder)).toBe(label));

test('a place that is gone is not offered', () => {
  expect(app.locations().map(({ label }) => label)).toContain(t('app.myDocs'));
  // Every other path resolves to the root, so only My Documents drops out.
  vi.spyOn(vfs, 'resolvePath').mockImplementation((path) => (path?.includes('My Documents') ? null : vfs.root));
  expect(app.locations().map(({ label }) => label)).toEqual(['Desktop', '(C:)', 'My Computer']);
  vi.restoreAllMocks();
});

test('a file is opened as if the explorer stood in its folder, which then is where it was', () => {
  const explorer = { currentPath: ['My Computer'], open: vi.fn(), refresh: vi.fn(), openItem: vi.fn() };
  // The path is checked during the call, and the error shows that it is put back even when opening
  // fails.
  explorer.openItem.mockImplementation(() => {
    expect(explorer.currentPath).toEqual(paths.documents);
    throw new Error('broken');
  });
  window.appExplorer = explorer;
  const result = { node: { type: 'file' as const }, folder: paths.documents, key: 'a.txt' };
  expect(() => app.openResult(result)).toThrow('broken');
  expect(explorer.openItem).toHaveBeenCalledWith(null, { type: 'file', key: 'a.txt', name: 'a.txt' });
  expect(explorer.currentPath).toEqual(['My Computer']);
  app.openResult({ node: { type: 'folder', children: {} }, folder: paths.documents, key: 'Letters' });
  expect(explorer.open).toHaveBeenCalledWith([...paths.documents, 'Letters']);
});

test('conditions hold together, and folders within folders are searched', () => {
  vfs.createFolder(paths.documents, 'Outer');
  vfs.writeFile([...paths.documents, 'Outer'], 'cat.txt', 'A Cat');
  vfs.writeFile([...paths.documents, 'Outer'], 'dog.txt', 'A dog');
  // typeOf is handed over unbound, which works as long as it does not use this. The time of 14:30
  // shows that the last day counts beyond its midnight.
  const describe = { kindOf: app.typeOf, dateOf: () => new Date(1998, 5, 25, 14, 30), sizeOf: () => 2048 };
  const [june, july] = [new Date(1998, 5, 25), new Date(1998, 6, 1)];
  const wanted = { names: app.wildcard('*.txt'), containing: 'cat', matchCase: false, kind: 'txt' as const };
  const find = (more: object, deep = true) =>
    [...walk(paths.documents, deep)]
      .filter((item) => fits(item, { ...wanted, dates: { from: june, to: june }, size: {}, ...more }, describe))
      .map(({ key }) => key);
  expect(find({})).toEqual(['cat.txt']);
  expect(find({}, false)).toEqual([]);
  // The name patterns were made beforehand, so only the text is now compared by case, and cat is
  // not in A Cat.
  expect(find({ matchCase: true })).toEqual([]);
  expect(find({ dates: { from: july, to: july } })).toEqual([]);
  expect(find({ size: { atLeast: 4096 } })).toEqual([]);
});

test.each([
  ['31.12.1998', [1998, 11, 31]],
  ['12/31/1998', [1998, 11, 31]],
  ['32.13.1998', undefined],
  ['30.02.1999', undefined],
  ['soon', undefined],
])('the date %s', (text, date) => {
  const [year = 0, month = 0, day = 0] = date ?? [];
  expect(readDay(text)).toEqual(date && new Date(year, month, day));
});
