/*
 * Drives OpenDocument through a small editor whose state is two strings: text is what the window
 * holds, saved is what was last written, and the document is modified while they differ. The tests
 * change text or the stored file, start a save or a close, answer the dialogs through press() and
 * then look at the store and the window. Files outlive a test, so those that depend on a file
 * first put it into the state they need.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { OpenDocument } from './document.ts';
import { paths, vfs } from './files.ts';
import { recentDocuments } from './start-menu/recent.ts';
import { i18n, t } from './texts.ts';
import './texts-common.ts';
import { winManager } from './windows.ts';

const folder = paths.documents;
let text = '';
let saved = '';
let editor: OpenDocument;
const onDiscarded = vi.fn();

/**
 * Both strings start out equal, so the document is unmodified whatever the stored file holds; the
 * file is not read into text.
 */
function open(fileName: string | null) {
  text = saved = 'as saved';
  const window = winManager.createWindow({ id: 'app_editor', title: 'Editor' });
  editor = new OpenDocument(window, {
    fileName,
    path: folder,
    program: () => 'Editor',
    untitled: () => 'Untitled',
    displayName: (name) => name.replace(/\.txt$/i, ''),
    question: (name) => `Save ${name}?`,
    asksForFile: true,
    filters: () => [{ label: t('fdlg.allFiles'), exts: ['txt'] }],
    proposedName: () => '*.txt',
    isModified: () => text !== saved,
    canShow: (content) => content !== 'unreadable',
    // A refused write stops at the first operand, so saved keeps its old value and the document
    // still counts as modified.
    write: (path, name) => vfs.writeFile(path, name, text) && Boolean((saved = text)),
    onDiscarded,
  });
}

const dialogs = () => [...document.querySelectorAll<HTMLElement>('.win-window.is-dialog')];
const isOpen = () => winManager.hasWindow('app_editor');
/**
 * Clicks in the last dialog, which is the topmost one. The short wait lets steps run that a click
 * has put off by a timer, such as the save dialog after the message about a lost folder.
 */
async function press(label: string) {
  const button = [...(dialogs().at(-1)?.querySelectorAll('button') ?? [])].find((found) => found.textContent === label);
  button!.click();
  await new Promise((resolve) => setTimeout(resolve, 1));
}

beforeEach(() => {
  // A changed document left by the test before would refuse to close and ask instead, so its guard
  // is taken off first.
  for (const { id, beforeClose } of winManager.windows.values()) {
    if (beforeClose) winManager.windows.get(id)!.beforeClose = undefined;
  }
  winManager.closeAllWindows();
  onDiscarded.mockClear();
});

test('a document without changes closes at once', () => {
  open('Letter.TXT');
  expect(winManager.windows.get('app_editor')?.title).toBe('Letter - Editor');
  winManager.closeWindow('app_editor');
  expect(isOpen()).toBe(false);
});

test('the browser asks before it closes over unsaved changes', () => {
  // dispatchEvent answers false once a listener has prevented the default, so true means that
  // nothing holds the user back.
  const leave = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));
  open('Letter.TXT');
  expect(leave()).toBe(true);
  text = 'changed';
  expect(leave()).toBe(false);
  text = saved;
  winManager.closeWindow('app_editor');
  // The window is gone, so its document must no longer object, even though the strings differ
  // again.
  text = 'changed';
  expect(leave()).toBe(true);
});

test('a file that was changed elsewhere is replaced only when the user says so', async () => {
  vfs.writeFile(folder, 'Letter.TXT', 'as saved');
  open('Letter.TXT');
  text = 'mine';
  editor.save();
  expect(vfs.readFile(folder, 'Letter.TXT')).toBe('mine'); // Its own changes are no reason to ask.
  // Only the case changes: writeTo looks up the key as it is stored now, so the save goes to
  // LETTER.TXT and makes no second file.
  vfs.renameItem(folder, 'Letter.TXT', 'LETTER.TXT');
  editor.save();
  expect(vfs.exists(folder, 'Letter.TXT')).toBe(false); // The same file, whatever its letters.
  vfs.renameItem(folder, 'LETTER.TXT', 'Letter.TXT');
  // Written past the editor, so the file is no longer as the document knew it and Save has to ask.
  vfs.writeFile(folder, 'Letter.TXT', 'theirs');
  text = 'mine again';
  editor.save();
  await press(t('btn.cancel'));
  expect(vfs.readFile(folder, 'Letter.TXT')).toBe('theirs');
  editor.save();
  await press(t('document.replace'));
  expect(vfs.readFile(folder, 'Letter.TXT')).toBe('mine again');
  saved = text;
});

test('a text that came from elsewhere takes the place of no file: its name is only proposed', async () => {
  vfs.writeFile(folder, 'Letter.TXT', 'my own');
  open(null);
  // The text handed in differs from the stored 'my own', which marks the file as foreign and turns
  // Save into Save As.
  editor.become('Letter.TXT', folder, 'delivered');
  text = 'delivered, and changed';
  editor.save();
  expect(vfs.readFile(folder, 'Letter.TXT')).toBe('my own');
  dialogs().at(-1)!.querySelector<HTMLInputElement>('.fdlg-name')!.value = 'Another';
  await press(t('btn.save'));
  expect(vfs.readFile(folder, 'Another.txt')).toBe(text);
  text += ' again';
  editor.save(); // Now it has a file of its own.
  expect(vfs.readFile(folder, 'Another.txt')).toBe(text);

  editor.become('New.TXT', folder, 'delivered'); // No such file: nothing can be lost,
  vfs.writeFile(folder, 'New.TXT', 'from another window'); // until there is one.
  editor.save();
  await press(t('btn.cancel'));
  expect(vfs.readFile(folder, 'New.TXT')).toBe('from another window');
  saved = text;
});

test.each([
  ['an archive', { type: 'file', content: 'PK', files: [{ name: 'a.txt', content: 'A' }] }],
  ['a program', { type: 'executable', content: 'setup:game' }],
  ['what the window cannot show', { type: 'file', content: 'unreadable' }],
] as const)('%s is more than the text of it: saved over only when the user says so', (_what, file) => {
  // The spread gives the store a list that can be changed; the one in the table is readonly
  // through its const assertion.
  vfs.writeFile(folder, 'Letter.TXT', { ...file, files: 'files' in file ? [...file.files] : undefined });
  open('Letter.TXT');
  editor.save();
  expect(dialogs().at(-1)?.querySelector('.fdlg')).not.toBeNull();
  expect(vfs.readFile(folder, 'Letter.TXT')).toBe(file.content);
});

test.each([
  ['btn.yes', false, 'changed'],
  ['btn.no', false, null],
  ['btn.cancel', true, null],
])('closing a changed document, %s', async (answer, staysOpen, written) => {
  // Tests before this one leave a Letter.TXT behind. Without it, Yes writes straight away with no
  // second dialog, and null proves that No and Cancel wrote nothing.
  vfs.deleteItem(folder, 'Letter.TXT', false);
  open('Letter.TXT');
  text = 'changed';
  winManager.closeWindow('app_editor');
  // asksForFile puts the full file name into the question, while the title would show only Letter.
  expect(dialogs().at(-1)?.textContent).toContain('Save Letter.TXT?');
  await press(t(answer));
  expect(isOpen()).toBe(staysOpen);
  expect(vfs.readFile(folder, 'Letter.TXT')).toBe(written);
  expect(onDiscarded).toHaveBeenCalledTimes(answer === 'btn.no' ? 1 : 0);
});

test('a document without a file asks where to, and a shutdown stops when that is cancelled', async () => {
  open(null);
  text = 'changed';
  // Not awaited yet: the promise settles only after the dialogs below are answered.
  const mayGo = editor.window.askBeforeShutdown!();
  await press(t('btn.yes'));
  expect(dialogs().at(-1)?.querySelector<HTMLInputElement>('.fdlg-name')?.value).toBe('*.txt');
  // The user said Yes to saving, but giving up the file dialog still counts as a refusal: it
  // reaches the shutdown as false.
  await press(t('btn.cancel'));
  expect(await mayGo).toBe(false);
  expect(isOpen()).toBe(true);

  const again = editor.window.askBeforeShutdown!();
  await press(t('btn.yes'));
  dialogs().at(-1)!.querySelector<HTMLInputElement>('.fdlg-name')!.value = 'Poem';
  await press(t('btn.save'));
  expect(await again).toBe(true);
  expect(editor.title).toBe('Poem - Editor');
  expect(vfs.readFile(folder, 'Poem.txt')).toBe('changed');
  // Save As enters the file among the recent documents; a plain Save does not.
  expect(recentDocuments()[0]).toMatchObject({ key: 'Poem.txt', path: folder });
});

test('a refused write keeps the changes and the window', async () => {
  open('Letter.TXT');
  text = 'changed';
  // The folder still exists, so the failed write ends in the abandoned step and not in the message
  // about a missing folder.
  const refuse = vi.spyOn(vfs, 'writeFile').mockReturnValue(false);
  winManager.closeWindow('app_editor');
  await press(t('btn.yes'));
  expect(isOpen()).toBe(true);
  expect(text).not.toBe(saved);
  refuse.mockRestore();
});

test('when its folder is gone, another place is chosen', async () => {
  vfs.createFolder(folder, 'Gone');
  open(null);
  // No file of that name is there, so Save tries to write at once and only then finds the folder
  // missing.
  editor.become('Letter.txt', [...folder, 'Gone']);
  vfs.deleteItem(folder, 'Gone', false);
  editor.save();
  await press(t('btn.ok'));
  expect(dialogs().at(-1)?.querySelector('.fdlg')).not.toBeNull();
});

test('the file types follow the language, also in a dialog that is open', () => {
  open(null);
  const language = i18n.getLanguage();
  const type = () => document.querySelector('.fdlg-type option')?.textContent;
  editor.saveAs();
  const before = type();
  i18n.setLanguage(language === 'ru' ? 'en' : 'ru');
  // The dialog reads its filters through a getter, so the label can change without opening it
  // again.
  expect(type()).toBe(t('fdlg.allFiles'));
  expect(type()).not.toBe(before);
  // The language is shared, so it is put back for whatever runs next.
  i18n.setLanguage(language);
});
