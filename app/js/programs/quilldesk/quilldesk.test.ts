/*
 * Checks the word processor from its text conversions up to whole windows. The first tests call
 * pure functions, the next ones drive a bare Page through the real selection of the browser, and
 * the last ones open windows through AppQuilldesk and press keys in them. The document body, the
 * selection, the file system and the window manager are shared between tests, so a hook closes the
 * windows and makes a new app before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Lifetime } from '#lib/lifetime.ts';
import { paths, vfs } from '#shell/files.ts';
import '#shell/texts-common.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { essay } from './essay.ts';
import { PageHistory } from './history.ts';
import { Page } from './page.ts';
import { AppQuilldesk } from './quilldesk.ts';
import { buildRuler } from './ruler.ts';
import { pastedText, plainText, toMarkup } from './to-markup.ts';

// Each line break starts a paragraph: 'one\r\n\n\ntwo' splits into four lines, of which the two
// empty ones become open paragraphs. Markup is recognised by a tag and goes through cleaning,
// which drops the handler and the script. The last row shows that the placeholder wins over the
// tag after it.
test.each([
  ['', '<p><br></p>'],
  ['a < b & c', '<p>a &lt; b &amp; c</p>'],
  ['one\r\n\n\ntwo', '<p>one</p><p><br></p><p><br></p><p>two</p>'],
  ['<p>a <b>bold</b> run</p>', '<p>a <b>bold</b> run</p>'],
  ['<p onclick="x">a</p><script>alert(1)</script>', '<p>a</p>'],
  ['[RTF Document: anything] <b>', essay()],
])('the page of a file that holds "%s"', (content, markup) => expect(toMarkup(content)).toBe(markup));

// The first text would pass for markup in a document, since it has '<y' and a later '>'. The flag
// for text files asks for a known block tag at the very start and '>' at the very end, so here the
// signs stay letters.
test.each([
  ['if x<y and z>w then <kot>', '<p>if x&lt;y and z>w then &lt;kot></p>'],
  ['<p>saved by an <b>earlier</b> release</p>', '<p>saved by an <b>earlier</b> release</p>'],
])('the page of a text file that holds "%s"', (content, markup) => expect(toMarkup(content, true)).toBe(markup));

test('cells copied from a spreadsheet become a table', () => {
  const [head, rows] = [
    '<table border="1" cellspacing="0" cellpadding="3">',
    '<tr><td>Tea</td><td align="right">260</td></tr>',
  ];
  // The line break at the end is dropped before the split, so two rows come out and not a third
  // empty one. '260' matches the pattern for numbers and goes to the right.
  expect(pastedText('Tea\t260\nTea\t260\n')).toBe(`${head}${rows}${rows}</table><p><br></p>`);
  // A single line stays text even with a tab in it, because a table needs at least two lines.
  expect(pastedText('one\ttwo')).toBe('one\ttwo');
});

test('a copy without looks has a line for each paragraph', () => {
  const list = '<ul><li>one</li><li>two<br>lines</li></ul>';
  // The <br> of the empty paragraph is removed before its line break is added, otherwise it would
  // count as two lines. The <br> inside the second list item is not the last child and stays a
  // break.
  expect(plainText(`<p><b>A</b>&nbsp;&amp; B</p><p><br></p>${list}`)).toBe('A & B\n\none\ntwo\nlines');
  expect(plainText(pastedText('Tea\t260\nCakes\t3'))).toBe('Tea\t260\nCakes\t3\n');
  expect(plainText('a <i>word</i>')).toBe('a word');
});

test('the ruler has a mark every quarter of a centimetre, and numbers up to 16', () => {
  const scale = document.createElement('div');
  buildRuler(scale);
  const marks = [...scale.querySelectorAll<HTMLElement>('.ruler-number, .ruler-half, .ruler-quarter')];
  // 16 centimetres of four quarters and the mark at zero make 65. The zero has no number, which
  // leaves 16 texts.
  expect(marks).toHaveLength(65);
  expect(marks.filter(({ textContent }) => textContent).map(({ textContent }) => textContent)).toHaveLength(16);
  // A centimetre is 96 / 2.54 = 37.795 pixels: a quarter rounds to 9, the whole to 38 and sixteen
  // of them to 605. The right indent stands at 16.5 centimetres, 623.6 pixels, rounded to 624.
  expect([marks[1], marks[4], marks[64]].map((mark) => mark?.style.left)).toEqual(['9px', '38px', '605px']);
  expect(scale.querySelector<HTMLElement>('.is-right')?.style.left).toBe('624px');
});

/**
 * The page has to be in the document before it can take the focus and hold a selection.
 */
function openPage(markup: string): Page {
  const page = new Page(() => {}, new Lifetime());
  document.body.append(page.element);
  page.show(markup);
  return page;
}
/**
 * Works on the first child of the first paragraph, so the markup must begin with plain text there.
 * Equal numbers set a caret.
 */
function choose({ element }: Page, start: number, end: number): void {
  element.focus();
  const text = element.querySelector('p')!.firstChild!;
  getSelection()?.setBaseAndExtent(text, start, text, end);
}

test('a selection gets a size in points, stays selected, and the change can be undone', () => {
  const page = openPage('<p>a big word</p>');
  choose(page, 2, 5);
  page.remember();
  page.setSize(72);
  expect(page.markup).toBe('<p>a <span style="font-size: 72pt;">big</span> word</p>');
  expect(getSelection()?.toString()).toBe('big');
  expect(page.look.size).toBe(72);
  page.undo();
  expect(page.markup).toBe('<p>a big word</p>');
});

test('whoever comes back from a dialog goes on where the caret was', () => {
  const page = openPage('<p>a word</p>');
  choose(page, 3, 3);
  page.remember();
  const field = document.createElement('input');
  document.body.append(field);
  field.focus();
  page.element.focus();
  expect(getSelection()?.anchorOffset).toBe(3);
  field.remove();
});

test('a copied picture stands where it is pasted', async () => {
  const page = openPage('<p>a word</p>');
  choose(page, 2, 2);
  const clipboardData = new DataTransfer();
  clipboardData.items.add(new File(['x'], 'image.png', { type: 'image/png' }));
  page.element.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
  // The file is read asynchronously, so the markup is polled. 'eA==' is the letter x in base64,
  // and offset 2 lies just before 'word'.
  await vi.waitFor(() => expect(page.markup).toContain('<img src="data:image/png;base64,eA==">word'));
});

test('old markup for fonts becomes styles', () => {
  const page = openPage('<p><font size="7" color="red">x</font></p>');
  expect(page.markup).toBe('<p><span style="color: red; font-size: 36pt;">x</span></p>');
});

test('a list stands beside its paragraph, and what follows is a paragraph', () => {
  const page = openPage('<p>one</p>');
  choose(page, 0, 3);
  page.run('insertUnorderedList');
  expect(page.markup).toBe('<ul><li>one</li></ul>');
  expect(getSelection()?.toString()).toBe('one');
  // Loose text around a list gets paragraphs of its own, while the div inside the table cell is
  // left alone.
  page.show('<div>a<ul><li>b</li></ul>c<table><tbody><tr><td><div>d</div></td></tr></tbody></table></div>');
  const table = '<table><tbody><tr><td><div>d</div></td></tr></tbody></table>';
  expect(page.markup).toBe(`<p>a</p><ul><li>b</li></ul><p>c</p>${table}`);
});

test('letters typed without a pause are undone together', () => {
  const history = new PageHistory({ markup: '', selection: undefined });
  const version = (markup: string) => ({ markup, selection: undefined });
  // The second argument is the time in milliseconds. 'ab' follows 'a' after 100 and joins its
  // step, 'abc' comes 4800 later and starts a new one, and the bold version has no time and stands
  // alone.
  history.note(version('a'), 100);
  history.note(version('ab'), 200);
  history.note(version('abc'), 5000);
  history.note(version('<b>abc</b>'));
  const undone = Array.from({ length: 4 }, () => history.undo()?.markup);
  // Three steps lead back to the empty start and the fourth undo has nothing left. The redo then
  // goes forward by one whole step, past 'a' to 'ab'.
  expect(undone).toEqual(['abc', 'ab', '', undefined]);
  expect(history.redo()?.markup).toBe('ab');
});

let app: AppQuilldesk;
const pageOf = ({ body }: WindowRecord) => body.querySelector<HTMLElement>('.quilldesk-page')!;
const dialogTexts = () => [...document.querySelectorAll('.win-window.is-dialog')].map((dialog) => dialog.textContent);

beforeEach(() => {
  // Tests leave windows with unsaved changes behind, so their hooks are removed first and have no
  // say in the closing.
  for (const open of winManager.windows.values()) open.beforeClose = undefined;
  winManager.closeAllWindows();
  app = new AppQuilldesk();
});

test('a plain text is not changed by opening it; Ctrl+Shift+S saves it, Ctrl+Alt+S does not', async () => {
  vfs.writeFile(paths.documents, 'note.txt', 'one\ntwo');
  window.appPinnet = { onDocumentSaved: vi.fn() };
  const opened = await app.open('note.txt', paths.documents);
  const press = (held: KeyboardEventInit) =>
    pageOf(opened).dispatchEvent(new KeyboardEvent('keydown', { key: 'S', ctrlKey: true, bubbles: true, ...held }));
  press({ altKey: true });
  expect(vfs.readFile(paths.documents, 'note.txt')).toBe('one\ntwo');
  press({ shiftKey: true });
  expect(vfs.readFile(paths.documents, 'note.txt')).toBe('one\ntwo'); // For whoever reads it elsewhere.
  // innerText puts an empty line between two paragraphs, so the listener gets two line breaks
  // where the file has one.
  expect(window.appPinnet.onDocumentSaved).toHaveBeenCalledWith('quilldesk', 'note.txt', 'one\n\ntwo', opened.id);
  // No input event is needed after writing to the page directly, since changes are found by
  // comparing markup.
  pageOf(opened).innerHTML = '<p>one</p><p><b>two</b></p>';
  press({ shiftKey: true }); // A plain text cannot hold bold letters.
  expect(vfs.readFile(paths.documents, 'note.txt')).toBe('one\ntwo');
  expect(document.querySelector<HTMLInputElement>('.fdlg-name')?.value).toBe('note.doc');
  // This is the markup that was last saved, so the document counts as unchanged and the window
  // closes at once.
  pageOf(opened).innerHTML = '<p>one</p><p>two</p>';
  winManager.closeWindow(opened.id);
  expect(winManager.hasWindow(opened.id)).toBe(false);
});

test('bold letters saved into a text file are still to be saved', async () => {
  const opened = await app.open(null);
  pageOf(opened).innerHTML = '<p><b>one</b></p>';
  pageOf(opened).dispatchEvent(new KeyboardEvent('keydown', { key: 's', ctrlKey: true, bubbles: true }));
  document.querySelector<HTMLInputElement>('.fdlg-name')!.value = 'bold.txt';
  document.querySelector<HTMLElement>('.fdlg-ok')!.click();
  expect(vfs.readFile(paths.documents, 'bold.txt')).toBe('one');
  winManager.closeWindow(opened.id);
  // The file got the letters without their looks, so the window still counts as changed and does
  // not close.
  expect(winManager.hasWindow(opened.id)).toBe(true);
});

test('a web page has more than its text: it is replaced only when the user says so', async () => {
  const page = '<html><script>greet()</script><p>My home page</p></html>';
  vfs.writeFile(paths.documents, 'home.htm', page);
  const opened = await app.open('home.htm', paths.documents);
  const save = new KeyboardEvent('keydown', { key: 's', ctrlKey: true, bubbles: true });
  pageOf(opened).dispatchEvent(save);
  expect(vfs.readFile(paths.documents, 'home.htm')).toBe(page);
  expect(document.querySelector<HTMLInputElement>('.fdlg-name')?.value).toBe('home.htm');
});

test('the search goes through runs and stops at the end of the page', async () => {
  vfs.writeFile(paths.documents, 'cats.doc', '<p>A c<b>at</b></p><p>and a Cat</p>');
  const page = pageOf(await app.open('cats.doc', paths.documents));
  // Without a selection the search does not depend on where opening the file left the caret.
  getSelection()?.removeAllRanges();
  app.findText = 'cat';
  app.findNext(page);
  expect(getSelection()?.toString()).toBe('cat');
  app.findNext(page);
  expect(getSelection()?.toString()).toBe('Cat');
  app.findNext(page);
  expect(dialogTexts().at(-1)).toContain('Поиск в документе завершён');
  expect(getSelection()?.toString()).toBe('Cat');
});
