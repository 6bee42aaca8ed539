/*
 * Drives the dialog for opening and saving through its elements, with clicks and pointer events on
 * the virtual disk. Each test calls `show`, which prepares a folder with one file and one
 * subfolder, opens the dialog and hands back helpers bound to it. The callback `onOk` is a mock,
 * so the tests can tell a refused choice from an accepted one. Windows are closed after each test,
 * since some checks search the whole document.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { fileDialog } from './file-dialog.ts';
import { ensureFolder, paths, vfs } from './files.ts';
import { nameOfPlace } from './item-name.ts';
import { t } from './texts.ts';
import { winManager } from './windows.ts';

const folder = [...paths.documents, 'Letters'];
const all = { label: 'All', exts: ['*'] };

function show(mode: 'open' | 'save', path = folder) {
  ensureFolder([...folder, 'Old']);
  vfs.writeFile(folder, 'mother.txt', 'Dear mother');
  const onOk = vi.fn();
  const { element } = fileDialog.show({ mode, path, filters: [all], onOk });
  // The `!` only quiets the type checker: a selector without a match gives null, and the test
  // fails where the element is used.
  const find = <T extends HTMLElement>(selector: string) => element.querySelector<T>(selector)!;
  const item = (key: string) => find(`.fdlg-item[data-key="${key}"]`);
  const name = find<HTMLInputElement>('.fdlg-name');
  const pointAt = (target: HTMLElement) => target.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  const keys = () => [...element.querySelectorAll<HTMLElement>('.fdlg-item')].map((found) => found.dataset.key);
  return { element, find, item, name, pointAt, keys, onOk, ok: () => find('.fdlg-ok').click() };
}

afterEach(() => winManager.closeAllWindows());

test('a click takes the name of a file, not of a folder; beside them it changes nothing', () => {
  const { item, name, pointAt, find } = show('open');
  pointAt(item('mother.txt'));
  expect(name.value).toBe('mother.txt');
  pointAt(item('Old'));
  expect(name.value).toBe('mother.txt');
  // The space beside the rows must not clear the choice, so `Old` stays chosen.
  pointAt(find('.list-body'));
  expect(item('Old').className).toContain('is-chosen');
});

test('up to the desktop and no further', () => {
  const { find, keys } = show('open', ['My Computer']);
  const up = find<HTMLButtonElement>('.fdlg-up');
  expect(up.disabled).toBe(false);
  up.click();
  expect(keys()).toContain('My Computer');
  expect(up.disabled).toBe(true);
  // The button must do nothing here, as the desktop takes no new folders.
  find('.fdlg-new-folder').click();
  expect(vfs.exists([], t('fdlg.newFolderName'))).toBe(false);
});

test('the list of places has all drives by their letters, and the desktop once', () => {
  const { find } = show('open');
  // Opens the list anew and looks for its rows in the whole document, not just within the dialog.
  const places = () => {
    find('.fdlg-folder').dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
    const rows = [...document.querySelectorAll<HTMLElement>('.fdlg-combo-list .drop-list-row')];
    return rows.map((row) => row.textContent);
  };
  // The order matters: the folders on the way to `Letters` stand directly below `C:`, and `D:`
  // follows after them.
  const names = [['My Computer'], ['My Computer', 'A:'], ['My Computer', 'C:'], paths.documents, folder];
  const expected = [...names, ['My Computer', 'D:']].map(nameOfPlace);
  expect(places()).toEqual([t('fdlg.desktop'), ...expected]);
  winManager.closeAllWindows();
  // `['Desktop']` is another way to write the empty path, so it must show the same name and offer
  // no way up.
  const desktop = show('open', ['Desktop']);
  expect(desktop.find('.fdlg-folder-name').textContent).toBe(t('fdlg.desktop'));
  expect(desktop.find<HTMLButtonElement>('.fdlg-up').disabled).toBe(true);
});

test('a new folder takes a free name and is the chosen one', () => {
  const base = t('fdlg.newFolderName');
  // The plain name is taken beforehand, which forces the number 2.
  ensureFolder([...folder, base]);
  const { find, item } = show('save');
  find('.fdlg-new-folder').click();
  expect(item(`${base} (2)`).className).toContain('is-chosen');
  expect(vfs.list([...folder, `${base} (2)`])).toEqual([]);
});

test('opening goes through folders to the file; a missing one is reported', () => {
  const { item, pointAt, ok, keys, name, onOk, element } = show('open', paths.documents);
  pointAt(item('Letters'));
  // With a folder chosen, OK goes into it and does not report it as the result.
  ok();
  expect(keys()).toContain('mother.txt');
  name.value = 'father.txt';
  ok();
  expect(onOk).not.toHaveBeenCalled();
  // The callback gets the key as the disk spells it, not as it was typed.
  name.value = 'MOTHER.txt';
  ok();
  expect(onOk).toHaveBeenCalledWith(folder, 'mother.txt');
  expect(element.isConnected).toBe(false);
});

test('nothing is saved beside the drives', () => {
  const { name, ok, onOk } = show('save', ['My Computer']);
  name.value = 'new.txt';
  ok();
  expect(onOk).not.toHaveBeenCalled();
  // The newest message is the last one in the document.
  expect([...document.querySelectorAll('.message')].at(-1)?.textContent).toContain(t('fdlg.notHere'));
});

test('saving over a file asks first', async () => {
  const { name, ok, onOk } = show('save');
  name.value = 'mother.txt';
  ok();
  const question = [...document.querySelectorAll('.message')].at(-1)!;
  expect(onOk).not.toHaveBeenCalled();
  // The first button is the one that agrees. The callback may follow later than the click, hence
  // the wait.
  question.querySelector('button')!.click();
  await vi.waitFor(() => expect(onOk).toHaveBeenCalledWith(folder, 'mother.txt'));
});
