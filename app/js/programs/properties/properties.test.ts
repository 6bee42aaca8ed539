/*
 * Checks the texts and numbers of the property pages, the stored properties of shortcuts and one
 * full pass through the dialog. The tables feed single functions directly, while the later tests
 * write entries into the virtual file system and local storage. One `app` serves all tests;
 * language, windows and the mocked explorer are set afresh before each.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type FileNode, paths, vfs } from '#shell/files.ts';
import { i18n, t } from '#shell/texts.ts';
import '#shell/texts-common.ts';
import { winManager } from '#shell/windows.ts';
import * as facts from './facts.ts';
import { typedHotkey } from './hotkey.ts';
import { AppFileProperties } from './properties.ts';
import { findByKey, keepProperties, loadStore, propertiesOf, storageKey } from './shortcuts.ts';

const app = new AppFileProperties();
beforeEach(() => {
  i18n.setLanguage('en');
  winManager.closeAllWindows();
  window.appExplorer = {
    currentPath: [],
    open: vi.fn(),
    openItem: vi.fn(),
    refresh: vi.fn(),
    // The -1 lets the folder test show that a negative size is counted as 0.
    getItemSizeBytes: (item) => (item.type === 'special' ? -1 : 5000),
    getItemTypeDesc: ({ name }) => `type of ${name}`,
  };
});

// `notes.text` only has its ending cut and gets no `~1`, while `...` has no usable character left
// and falls back to `_`.
test.each([
  ['Readme.txt', false, 'README.TXT'],
  ['My Letter.txt', false, 'MYLETT~1.TXT'],
  ['notes.text', false, 'NOTES.TEX'],
  ['.abc', false, 'ABC~1'],
  ['My Documents', true, 'MYDOCU~1'],
  ['Program Files', true, 'PROGRA~1'],
  ['v1.5', true, 'V15~1'],
  ['Длинное русское имя.doc', false, 'ДЛИННО~1.DOC'],
  ['...', false, '_~1'],
])('the short name of %s', (name, isFolder, short) => expect(facts.dosName(name, isFolder)).toBe(short));

test.each([
  [['My Computer', 'C:', 'My Documents'], 'C:\\My Documents'],
  [['Desktop', 'Letters'], 'C:\\ORVANE\\Desktop\\Letters'],
  [['Games'], 'C:\\Games'],
  [[], ''],
])('%j is written as %s', (path, text) => expect(facts.pathString(path)).toBe(text));

test('made-up dates are the same every time, and nothing is created after it was changed', () => {
  for (const name of ['a', 'README.TXT', 'Письмо маме.txt', '']) {
    const { created, modified } = facts.datesFor(name, {});
    // Only `modified` is compared, because `accessed` is the time of the call.
    expect(facts.datesFor(name, {}).modified).toEqual(modified);
    expect(created.getTime()).toBeLessThanOrEqual(modified.getTime());
    // The earliest made-up date is June 25, 1998 at 8:00, when all remainders of the hash are 0.
    expect(modified.getTime()).toBeGreaterThan(new Date(1998, 5, 24).getTime());
  }
  expect(facts.datesFor('a', { date: '25.06.98 14:30' }).modified).toEqual(new Date(1998, 5, 25, 14, 30));
});

test('dates and sizes are written in the language in use', () => {
  // Months count from 0, so 5 is June. The one-digit hour shows that no leading zero is left.
  const morning = new Date(1998, 5, 25, 8, 5, 9);
  expect(facts.formatDate(morning, true)).toBe('Thursday, June 25, 1998 8:05:09 AM');
  expect(facts.sizeLine(5000, 8192)).toBe('4.88 KB (5,000 bytes), 8,192 bytes used');
  i18n.setLanguage('ru');
  expect(facts.formatDate(morning, true)).toBe('Четверг, 25 июня 1998 г. 8:05:09');
  expect(facts.sizeLine(15000, 16384)).toBe('14,6 КБ (15 000 байт), занято 16 384 байт');
});

test('a folder counts what its folders hold', () => {
  const file = (): FileNode => ({ type: 'file' });
  const folder: FileNode = {
    type: 'folder',
    children: { a: file(), inner: { type: 'folder', children: { b: file() } }, place: { type: 'special' } },
  };
  // The special item counts as a file of 0 bytes. The other two give 2 × 5000 = 10,000 bytes and 2
  // × 8192 = 16,384 on disk.
  expect(app.folderStats(folder)).toEqual({ files: 3, folders: 1, bytes: 10_000, used: 16_384 });
  expect(app.folderStats({ type: 'folder', children: {} })).toEqual({ files: 0, folders: 0, bytes: 0, used: 0 });
});

// A location directly on the drive keeps its backslash, and a bare name has none. `C:\My
// Documents` is found in the file system as a folder, so its type does not come from the mocked
// explorer.
test.each([
  ['C:\\Games\\Racer\\RACER.EXE', 'type of RACER.EXE', 'Racer'],
  [' "C:\\Games\\Racer\\RACER.EXE" ', 'type of RACER.EXE', 'Racer'],
  ['C:\\GAME.EXE', 'type of GAME.EXE', 'C:\\'],
  ['C:\\My Documents', 'File Folder', 'C:\\'],
  ['notepad', 'type of notepad', ''],
])('the target %s', (target, type, location) => expect(app.targetDetails(target)).toEqual({ type, location }));

// The field needs no Ctrl or Alt held: Q alone gives the whole combination. For a Cyrillic letter
// the key's `code` supplies the Latin one.
test.each([
  [{ key: 'q' }, 'Ctrl + Alt + Q'],
  [{ key: 'F5' }, 'Ctrl + Alt + F5'],
  [{ key: 'й', code: 'KeyQ' }, 'Ctrl + Alt + Q'],
  [{ key: 'Backspace' }, ''],
  [{ key: 'Shift', code: 'ShiftLeft' }, undefined],
  [{ key: 'ArrowUp', code: 'ArrowUp' }, undefined],
])('the key %o in the field for a combination', (pressed, typed) => {
  expect(typedHotkey(new KeyboardEvent('keydown', pressed))).toBe(typed);
});

test('a shortcut keeps its properties when it is moved, and is found by its keys', () => {
  vfs.writeFile(paths.documents, 'Link', { type: 'shortcut' });
  const properties = { startIn: 'C:\\', key: 'Ctrl + Alt + Q', run: 3 };
  // Needs the live node, since `keepProperties` writes the new id onto it; the rename below must
  // carry that id along.
  keepProperties(vfs.resolvePath([...paths.documents, 'Link'])!, properties);
  vfs.renameItem(paths.documents, 'Link', 'Other');
  expect(propertiesOf(vfs.resolvePath([...paths.documents, 'Other'])!)).toEqual(properties);
  expect(findByKey('Ctrl + Alt + Q')).toMatchObject({ folder: paths.documents, key: 'Other' });
  expect(findByKey('Ctrl + Alt + W')).toBeUndefined();
});

test('properties that cannot be read are set aside with a warning', () => {
  localStorage.setItem(storageKey, '{broken');
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(loadStore()).toEqual({});
  expect(warn).toHaveBeenCalledWith('Failed to load shortcut properties:', expect.any(SyntaxError));
  warn.mockRestore();
});

test('the dialog renames, refuses taken names, and protects a file from being written', async () => {
  vfs.writeFile(paths.documents, 'one.txt', '1');
  vfs.writeFile(paths.documents, 'two.txt', '2');
  const item = { ...vfs.resolvePath([...paths.documents, 'one.txt'])!, key: 'one.txt' };
  const { body, id } = await app.show(item, paths.documents);
  const name = body.querySelector('input')!;
  const press = (label: string) =>
    [...body.querySelectorAll('button')].find(({ textContent }) => textContent === t(label))!.click();
  const type = (text: string) => {
    name.value = text;
    // Setting `value` from code fires no event, so the dialog would not learn of the change.
    name.dispatchEvent(new Event('input'));
  };
  type('two.txt');
  press('btn.ok');
  expect(winManager.hasWindow(id)).toBe(true);
  // A Map keeps the order of insertion, so the last key is the newest window, the message over the
  // dialog.
  winManager.closeWindow([...winManager.windows.keys()].at(-1)!); // What it said about the name.
  type('three.txt');
  // The first box is `readonly`, as the boxes follow the order of `attributes`; the refused write
  // at the end depends on it.
  body.querySelector<HTMLInputElement>('input[type="checkbox"]')!.click();
  press('btn.ok');
  expect(winManager.hasWindow(id)).toBe(false);
  expect([vfs.exists(paths.documents, 'one.txt'), vfs.readFile(paths.documents, 'three.txt')]).toEqual([false, '1']);
  expect(vfs.writeFile(paths.documents, 'three.txt', 'changed')).toBe(false);
});
