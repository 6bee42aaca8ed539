/*
 * Hands content from outside the store to five programs in turn, under the name of a file the user
 * already has, and checks that Ctrl+S brings up the save dialog and leaves that file alone. The
 * cases share files and windows, so each writes its file anew and closes the windows at its end.
 */
import { beforeAll, expect, test } from 'vitest';
import './shell.ts';
import { paths, vfs } from './files.ts';
import { loadPrograms } from './load-programs.ts';
import { findProgram } from './programs.ts';
import { winManager } from './windows.ts';

const folder = paths.documents;
const picture = () => {
  const canvas = document.createElement('canvas');
  return canvas.toDataURL();
};

beforeAll(loadPrograms);

/** Samples, packed files and texts of sites come with a name that a file of the user may have. */
test.each([
  ['notepad', 'own.txt', 'delivered'],
  ['stepbasic', 'own.bas', '10 PRINT "delivered"'],
  ['cellwright', 'own.xls', 'A1=delivered'],
  ['patternmill', 'own.ptm', 'PATTERNMILL 1\nTITLE delivered'],
  ['paint', 'own.bmp', picture()],
])('%s does not take a text from elsewhere for the file of its name', async (id, key, content) => {
  const program = findProgram(id)!;
  vfs.writeFile(folder, key, 'made by hand');
  // This node is not the stored one: path and key point at the file, but the content differs.
  program.openFile!({ path: folder, key, node: { type: 'file', content } });
  const opened = () => winManager.windows.get(winManager.activeWindowId ?? '');
  await expect.poll(() => opened()?.title).toContain('own');
  const save = () => {
    const target = opened()!.body.querySelector('textarea, [tabindex], .menu-bar') ?? opened()!.body;
    target.dispatchEvent(
      new KeyboardEvent('keydown', { key: 's', code: 'KeyS', ctrlKey: true, bubbles: true, cancelable: true }),
    );
    return document.querySelector<HTMLInputElement>('.fdlg-name')?.value;
  };
  // Each poll presses Ctrl+S again, since the answer stays undefined until a name field is there.
  await expect.poll(save).toBe(key);
  expect(vfs.readFile(folder, key)).toBe('made by hand');
  winManager.closeAllWindows();
});
