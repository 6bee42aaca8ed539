/*
 * Exercises copying, moving, deleting and making folders in AppPaneward against the imported vfs,
 * without drawing a pane until the last test opens windows. Each test begins with two fresh
 * folders, the left one being the source unless the test switches panes, and runs a handler
 * through press. The browser's confirm, prompt and alert are spied on, so a test supplies the
 * answers and counts the questions.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { AppPaneward } from './paneward.ts';

const [left, right] = ['Left', 'Right'].map((name) => [...paths.documents, name]) as [string[], string[]];
const ask = vi.spyOn(window, 'confirm');
const enter = vi.spyOn(window, 'prompt');
const tell = vi.spyOn(window, 'alert').mockImplementation(() => {});
let app: AppPaneward;
const redraw = vi.fn();

/**
 * The handlers ignore their first two arguments, so no window is needed here. Leaving out the
 * cursor means that no item is chosen on the left.
 */
function press(handler: 'handleF5Copy' | 'handleF6Move' | 'handleF7Mkdir' | 'handleF8Delete', cursor?: string) {
  app.panes.cursors.left = cursor;
  app[handler](undefined as never, 'id', redraw);
}

beforeEach(() => {
  for (const folder of [left, right]) {
    vfs.deleteItem(paths.documents, folder.at(-1)!, false);
    vfs.createFolder(paths.documents, folder.at(-1)!);
  }
  vfs.writeFile(left, 'a.txt', 'new');
  vfs.createFolder(left, 'Inner');
  vfs.writeFile([...left, 'Inner'], 'deep.txt', 'deep');
  app = new AppPaneward();
  [app.leftPath, app.rightPath] = [left, right];
  // Clearing forgets the calls but keeps the implementations, so alert stays silent. Confirm needs
  // its yes again because a test may have left it answering no.
  for (const spy of [ask, enter, tell, redraw]) spy.mockClear();
  ask.mockReturnValue(true);
});

test('a copy replaces what has its name, after one question that says so', () => {
  vfs.writeFile(right, 'a.txt', 'old');
  press('handleF5Copy', 'a.txt');
  expect(ask).toHaveBeenCalledOnce();
  // The s flag lets the dot cross the blank line between the question and the warning.
  expect(ask.mock.calls[0]?.[0]).toMatch(/My Documents\\Right.*заменён/s);
  expect([vfs.readFile(left, 'a.txt'), vfs.readFile(right, 'a.txt')]).toEqual(['new', 'new']);
  expect(redraw).toHaveBeenCalledOnce();
});

test('a folder is copied with all it contains, and the copy is one of its own', () => {
  press('handleF5Copy', 'Inner');
  // The original is changed after copying: the change would show in the copy if both shared their
  // nested nodes.
  vfs.writeFile([...left, 'Inner'], 'deep.txt', 'changed');
  expect(vfs.readFile([...right, 'Inner'], 'deep.txt')).toBe('deep');
});

test('a folder that is replaced lies in the recycle bin with all it contained', () => {
  vfs.createFolder(right, 'Inner');
  vfs.writeFile([...right, 'Inner'], 'mine.txt', 'mine');
  press('handleF5Copy', 'Inner');
  expect(vfs.readFile([...right, 'Inner'], 'deep.txt')).toBe('deep');
  expect(vfs.getRecycleBinItems().at(-1)?.node.children?.['mine.txt']?.content).toBe('mine');
});

test('nothing is copied without an item, after a no, into the same folder or into itself', () => {
  press('handleF5Copy');
  ask.mockReturnValue(false);
  press('handleF5Copy', 'a.txt');
  expect(vfs.list(right)).toEqual([]);
  ask.mockClear();
  app.rightPath = left;
  press('handleF5Copy', 'a.txt');
  app.rightPath = [...left, 'Inner'];
  press('handleF5Copy', 'Inner');
  // Both refusals come as an alert before any question: first for panes that share a folder, then
  // for a folder put into itself.
  expect(ask).not.toHaveBeenCalled();
  expect(tell).toHaveBeenCalledTimes(2);
});

test('a moved item leaves its folder, a deleted one can be restored', () => {
  press('handleF6Move', 'a.txt');
  expect([vfs.exists(left, 'a.txt'), vfs.readFile(right, 'a.txt')]).toEqual([false, 'new']);
  press('handleF8Delete', 'Inner');
  expect(vfs.exists(left, 'Inner')).toBe(false);
  vfs.restoreRecycleBinItem('Inner');
  expect(vfs.readFile([...left, 'Inner'], 'deep.txt')).toBe('deep');
});

test('after an item is gone, the cursor stands on its neighbour', () => {
  vfs.writeFile(left, 'b.txt', 'b');
  const cursorAfter = (key: string) => {
    press('handleF8Delete', key);
    return app.panes.cursors.left;
  };
  // The list starts as Inner, a.txt, b.txt and shrinks with each call: a.txt gives way to b.txt,
  // b.txt as the last one to Inner, and Inner leaves nothing to stand on.
  expect(['a.txt', 'b.txt', 'Inner'].map(cursorAfter)).toEqual(['b.txt', 'Inner', undefined]);
});

test.each([
  ['  My letters ', ['My letters']],
  ['   ', []],
  [null, []],
])('a new folder called "%s"', (answer, made) => {
  app.activePane = 'right';
  enter.mockReturnValue(answer);
  press('handleF7Mkdir');
  expect(enter).toHaveBeenCalledWith(expect.any(String), 'New Folder');
  expect(vfs.list(right).map(({ key }) => key)).toEqual(made);
});

test('two windows stand side by side', async () => {
  const [one, two] = [await app.open(), await app.open()];
  expect(one.id).not.toBe(two.id);
  expect([one.id, two.id].every((id) => winManager.hasWindow(id))).toBe(true);
});
