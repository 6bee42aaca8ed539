/*
 * Checks extracting, packing, viewing and opening archives against the virtual file system and the
 * dialogs in the document. The dialogs are read and answered by their English captions. Windows
 * are closed before each test but files stay, so later tests meet what earlier ones wrote.
 */
import { beforeEach, expect, test } from 'vitest';
import { archiveNode, filesOf } from '#shell/files/archive.ts';
import { paths, vfs } from '#shell/files.ts';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { AppCratewise } from './cratewise.ts';

const app = new AppCratewise();
const files = ['one', 'two', 'three'].map((name) => ({ name: `${name}.txt`, content: name }));
/**
 * Reads the last dialog in the document, which is why leftovers are closed before each test.
 */
const said = () => [...document.querySelectorAll('.win-window.is-dialog')].at(-1)?.textContent;

beforeEach(() => {
  i18n.setLanguage('en');
  winManager.closeAllWindows();
  // Without a Notepad, viewFile has to fall back to its own dialog, which the markup test reads.
  window.appNotepad = undefined;
});

const press = (text: string) =>
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent === text)?.click();
const read = (name: string) => vfs.readFile(paths.documents, name);

test('everything is taken out and counted; a file of the same name is replaced only when somebody says so', async () => {
  vfs.writeFile(paths.documents, 'one.txt', 'my own');
  const extract = async (answer: string) => {
    app.extractFiles(await app.open({ name: 'A.ZIP', files }), { name: 'A.ZIP', files });
    expect(said()).toContain('one.txt');
    press(answer);
  };
  await extract('Keep Both');
  await expect.poll(() => ['one.txt', 'one (2).txt', 'two.txt'].map(read)).toEqual(['my own', 'one', 'two']);
  // By now all three names are taken, and replacing overwrites the user's one.txt as well.
  await extract('Replace');
  await expect.poll(() => files.map(({ name }) => read(name))).toEqual(['one', 'two', 'three']);
  expect(said()).toContain('3 file(s) extracted.');
});

test('a file that cannot be written is no success', async () => {
  // Relies on one.txt being there from the test before. The read-only file refuses to be replaced,
  // while the other two are written.
  vfs.resolvePath([...paths.documents, 'one.txt'])!.attrs = { readonly: true };
  app.extractFiles(await app.open(), { name: 'A.ZIP', files });
  press('Replace');
  await expect.poll(said).toContain('2 of 3');
});

test('files and folders come out of an archive as they went in', () => {
  const room = [...paths.documents, 'Room'];
  vfs.createFolder(paths.documents, 'Room');
  vfs.createFolder(room, 'Inner');
  vfs.createFolder([...room, 'Inner'], 'Empty');
  vfs.writeFile([...room, 'Inner'], 'picture.bmp', 'data:image/png;base64,AA==');
  vfs.writeFile(room, 'run.exe', { type: 'executable', icon: 'file-exe', app: 'calculator' });
  // A deep copy, because the folder is deleted and rebuilt before the comparison.
  const before = structuredClone(vfs.resolvePath(room));
  const name = app.packItems([{ ...vfs.resolvePath(room)!, key: 'Room' }], paths.documents)!;
  const packed = filesOf(vfs.resolvePath([...paths.documents, name]))!;
  // Folders with contents are implied by the paths of their files; only the empty one needs an
  // entry, marked by a closing backslash.
  expect(packed.map((file) => file.name)).toEqual([
    'Room\\Inner\\Empty\\',
    'Room\\Inner\\picture.bmp',
    'Room\\run.exe',
  ]);
  vfs.deleteItem(paths.documents, 'Room', false);
  app.extractTo(paths.documents, { name, files: packed });
  // Dates are blanked on both sides, so only names, structure and contents count.
  const withoutDates = (node: unknown) =>
    JSON.parse(JSON.stringify(node, (key, value) => (key === 'date' ? '' : value)));
  expect(withoutDates(vfs.resolvePath(room))).toEqual(withoutDates(before));
  // A name that climbs out of the target folder is refused and counted as not extracted.
  app.extractTo(paths.documents, { name, files: [{ name: '..\\..\\out.txt', content: '' }] });
  expect(said()).toContain('0 of 1');
});

test('a text with markup is shown as text', () => {
  app.viewFile({ name: 'page.htm', content: '<b>bold</b><img src=x>' });
  expect(said()).toContain('<b>bold</b><img src=x>');
});

test('only archives are opened', () => {
  vfs.writeFile(paths.documents, 'B.ZIP', archiveNode('B.ZIP', files));
  // The name ends in ZIP but the content is plain text, so the extension alone doesn't make an
  // archive.
  vfs.writeFile(paths.documents, 'C.ZIP', 'no archive');
  expect([app.openFile(paths.documents, 'B.ZIP'), app.openFile(paths.documents, 'C.ZIP')]).toEqual([true, false]);
});
