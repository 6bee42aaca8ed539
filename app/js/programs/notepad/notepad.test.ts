/*
 * Tests the text editor through its windows: documents are opened with AppNotepad, changed by
 * setting the textarea or sending key presses, and checked by title, selection, stored file or the
 * calls the mocked assistant received. Each test gets a new AppNotepad and new mocks, but the
 * window manager and the file system are shared, so a file written by one test is not removed for
 * the next. The scrolling test needs an environment with real layout.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import '#shell/texts-common.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { AppNotepad } from './notepad.ts';
import { timeAndDate } from './time-and-date.ts';

const folder = paths.documents;
let app: AppNotepad;
const areaOf = ({ body }: WindowRecord) => body.querySelector('textarea')!;
const pause = () => new Promise((resolve) => setTimeout(resolve, 1));

/**
 * Clicks a button by its visible label in the last dialog on the page, then waits a moment for
 * what follows from the answer. If there is no such button, the click throws and the test fails.
 */
async function answer(label: string) {
  const dialog = [...document.querySelectorAll('.win-window.is-dialog')].at(-1);
  [...(dialog?.querySelectorAll('button') ?? [])].find(({ textContent }) => textContent === label)!.click();
  await pause();
}
/**
 * Tells whether a handler took the key, which shows as a prevented default. The event has to be
 * cancelable for that, and has to bubble to reach handlers above the target.
 */
function press(target: Element, key: string, held: KeyboardEventInit = {}) {
  const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...held });
  target.dispatchEvent(event);
  return event.defaultPrevented;
}

beforeEach(() => {
  // A window with changed text would ask before closing and stay open, so the question is removed
  // first.
  for (const open of winManager.windows.values()) open.beforeClose = undefined;
  winManager.closeAllWindows();
  app = new AppNotepad();
  window.appPinnet = { onDocumentSaved: vi.fn(), onDocumentDiscarded: vi.fn() };
});

test.each([
  [undefined, 'notepad.untitledName'],
  ['notepad.untitled', 'notepad.untitledName'],
  ['README.TXT', 'README'],
  ['report.json', 'report.json'],
  ['page.htm', 'page.htm'],
])('a document called %s', (name, title) => {
  // Undefined is passed on as it is. File names go through the translation too and have to come
  // back unchanged; only a .txt ending is then cut, in capitals or not.
  const { id } = app.open(name && t(name), 'text');
  expect(winManager.windows.get(id)?.title).toBe(`${t(title)} - ${t('app.notepad')}`);
});

test('every call opens a window; only a folder that was given becomes the current one', () => {
  // The second call names no folder and falls back on the current one, which the first call has
  // set.
  const [first, second] = [app.open('a.txt', 'a', ['My Computer', 'C:']), app.open('a.txt', 'a')];
  expect(first.id).not.toBe(second.id);
  expect(first.id).toMatch(/^app_notepad_\d+$/);
  expect(app.currentPath).toEqual(['My Computer', 'C:']);
});

test('a text from elsewhere, with any line ends, is not changed until the user types; Cancel keeps it', async () => {
  const opened = app.openWithContent('article', 'one\r\ntwo', folder, 'article.txt');
  // Closing at once, without a question, shows that the converted line ends do not count as a
  // change.
  winManager.closeWindow(opened.id);
  expect(winManager.hasWindow(opened.id)).toBe(false);

  const again = app.open('article.txt', 'one\r\ntwo', folder);
  areaOf(again).value += '!';
  winManager.closeWindow(again.id);
  await answer(t('btn.cancel'));
  expect(winManager.hasWindow(again.id)).toBe(true);
  expect(areaOf(again).value).toBe('one\ntwo!');
  winManager.closeWindow(again.id);
  await answer(t('btn.no'));
  expect(winManager.hasWindow(again.id)).toBe(false);
  expect(window.appPinnet?.onDocumentDiscarded).toHaveBeenCalledExactlyOnceWith('notepad', 'article.txt');
});

test('Ctrl+S writes a named document to its folder and tells the assistant; other keys with S do not', () => {
  const opened = app.open('poem.txt', '', folder);
  const area = areaOf(opened);
  area.value = 'winter';
  for (const held of [{ shiftKey: true }, { altKey: true }]) {
    expect(press(area, 's', { ctrlKey: true, ...held })).toBe(false);
  }
  expect(vfs.exists(folder, 'poem.txt')).toBe(false);
  expect(press(area, 'S', { ctrlKey: true })).toBe(true);
  expect(vfs.readFile(folder, 'poem.txt')).toBe('winter');
  expect(window.appPinnet?.onDocumentSaved).toHaveBeenCalledExactlyOnceWith('notepad', 'poem.txt', 'winter', opened.id);
});

test('the next occurrence is selected, in every window alike', () => {
  // In 'a cat and a cat' the first F3 selects 2 to 5 and the second 12 to 15; searching upwards
  // then leads back to 2. The capitals match because matchCase stays false.
  Object.assign(app.findState, { text: 'CAT', down: true });
  const area = areaOf(app.open('a.txt', 'a cat and a cat'));
  press(area, 'F3');
  press(area, 'F3');
  expect([area.selectionStart, area.selectionEnd]).toEqual([12, 15]);
  app.findState.down = false;
  press(area, 'F3');
  expect([area.selectionStart, area.selectionEnd]).toEqual([2, 5]);
});

test('what is found far below comes into view', () => {
  Object.assign(app.findState, { text: 'needle', down: true });
  // The word stands below 500 lines of 16 pixels, that is 8000 pixels down, and behind 400
  // characters on its own line, so the field must scroll both ways.
  const area = areaOf(app.open('hay.txt', `${'hay\n'.repeat(500)}${'hay '.repeat(100)}needle`));
  press(area, 'F3');
  expect(area.scrollTop + area.clientHeight).toBeGreaterThan(500 * 16);
  expect(area.scrollLeft).toBeGreaterThan(1000);
});

test.each([
  [new Date(1998, 11, 26, 14, 5), '14:05 26.12.1998', '02:05 PM 12/26/1998'],
  [new Date(1999, 0, 1, 0, 0), '00:00 01.01.1999', '12:00 AM 01/01/1999'],
])('time and date of %s', (moment, russian, english) => {
  expect([timeAndDate(moment, 'ru'), timeAndDate(moment, 'en')]).toEqual([russian, english]);
});
