/*
 * Checks the clipboard viewer in a real page: copying from a field, following other programs'
 * clipboards, screen pictures, clip files and the hidden clip. One viewer serves all the tests,
 * since its listeners on the document are never removed. Each test therefore starts from emptied
 * clipboards and ends with all windows closed. Other programs are played by plain objects on
 * window, and only their clipboard fields matter here.
 */
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { createSurface } from '#lib/canvas.ts';
import { paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { readClip, secretClip, writeClip } from './clip-file.ts';
import { AppClipboardViewer } from './clipboard-viewer.ts';

let app: AppClipboardViewer;
const pictureOf = (width: number, height: number, colour: string) => {
  const { canvas, context } = createSurface(width, height);
  context.fillStyle = colour;
  context.fillRect(0, 0, width, height);
  return canvas;
};
/**
 * One pixel as text, such as "255,255,255,255" for opaque white; undefined if there is no canvas
 * yet, which lets a poll go on.
 */
const colourAt = (canvas: HTMLCanvasElement | null, x = 1, y = 1) =>
  canvas?.getContext('2d')?.getImageData(x, y, 1, 1).data.join();

beforeAll(() => {
  app = new AppClipboardViewer(); // It listens to the page for good.
});
beforeEach(() => {
  // Set before clearClipboard, which then remembers these empty clipboards as already seen. A
  // picture left from the last test would otherwise count as known.
  window.appPaint = { clipboard: null };
  window.sharedFileClipboard = null;
  app.clearClipboard();
});
afterEach(() => {
  winManager.closeAllWindows();
  Reflect.deleteProperty(window, 'orvaneNative');
});

test('what is copied on the page, and nothing but blanks is ignored', () => {
  const field = document.createElement('textarea');
  document.body.append(field);
  // Characters 2 to 8 are "letter" in the first value and only blanks in the second, so the second
  // copy leaves the state as it was.
  for (const [value, text] of [
    ['a letter', 'letter'],
    ['a       ', 'letter'],
  ] as const) {
    field.value = value;
    field.setSelectionRange(2, 8);
    field.dispatchEvent(new ClipboardEvent('copy', { bubbles: true }));
    expect(app.state).toMatchObject({ type: 'text', format: 'CF_TEXT', text, source: 'Системный буфер (Ctrl+C)' });
  }
  field.remove();
});

test('the newest of all clipboards is shown, also after an older one of another program', () => {
  const paint = window.appPaint!;
  paint.clipboard = pictureOf(4, 3, '#ff0000');
  // Called directly, without the pointer or key event and the timer that lead to it on the page.
  app.followOthers();
  expect(app.state).toMatchObject({
    type: 'bitmap',
    text: '[Точечный рисунок DIB 4x3 • 24-бит RGB]',
    source: 'Графический редактор Paint (Ctrl+C)',
  });
  window.sharedFileClipboard = {
    item: { type: 'file', key: 'a.txt' },
    others: [{ type: 'file', key: 'b.txt' }],
    mode: 'cut',
    sourcePath: paths.documents,
  };
  app.followOthers();
  expect(app.state.hdrop?.map(({ path }) => path)).toEqual(['C:\\My Documents\\a.txt', 'C:\\My Documents\\b.txt']);
  // The cut files still lie in the shared clipboard, but setText marks them as seen, so the next
  // followOthers must not bring them back.
  app.setText('words', 'Dialmere ANSI Screen');
  app.followOthers();
  expect(app.state).toMatchObject({ type: 'text', source: 'Dialmere ANSI Screen' });
  app.clearClipboard();
  expect([paint.clipboard, window.sharedFileClipboard, app.state.type]).toEqual([null, null, 'empty']);
});

test('Print Screen takes the screen, with Alt the active window alone, and Paint can paste it', async () => {
  // The captured picture has twice the page's pixels in each direction, so a window 120 wide has
  // to come out 240 wide.
  const scale = 2;
  const { clientWidth, clientHeight } = document.documentElement;
  const screen = pictureOf(clientWidth * scale, clientHeight * scale, '#008080');
  const opened = winManager.createWindow({ id: 'app_seen', x: 40, y: 30, width: 120, height: 90 });
  const { left, top, width, height } = opened.element.getBoundingClientRect();
  const pen = screen.getContext('2d')!;
  pen.fillStyle = '#ffffff';
  pen.fillRect(left * scale, top * scale, width * scale, height * scale);
  const blob = await new Promise<Blob | null>((done) => screen.toBlob(done));
  const bytes = new Uint8Array(await blob!.arrayBuffer());
  window.orvaneNative = { capture: async () => bytes };

  // It must be cancelable, or defaultPrevented would stay false whatever the handler does.
  const press = new KeyboardEvent('keydown', { key: 'PrintScreen', altKey: true, bubbles: true, cancelable: true });
  document.body.dispatchEvent(press);
  document.body.dispatchEvent(new KeyboardEvent('keyup', { key: 'PrintScreen', altKey: true, bubbles: true }));
  expect(press.defaultPrevented).toBe(true);
  // The snapshot waits for the capture and its decoding, so the result comes some time after the
  // key.
  await expect.poll(() => app.state.bitmapCanvas?.width).toBe(width * scale);
  expect([colourAt(app.state.bitmapCanvas), window.appPaint?.clipboard]).toEqual([
    '255,255,255,255',
    app.state.bitmapCanvas,
  ]);
  await app.takeSnapshot();
  expect(app.state.bitmapCanvas?.width).toBe(screen.width);
});

test('every kind of contents comes back from a clip file', async () => {
  app.setBitmap(pictureOf(3, 2, '#00ff00'));
  const picture = writeClip(app.state);
  app.setFiles([{ path: 'C:\\a.txt', icon: 'file-txt' }]);
  const files = writeClip(app.state);
  await readClip(picture, 'a.clp', app);
  expect([app.state.type, app.state.source, colourAt(app.state.bitmapCanvas)]).toEqual([
    'bitmap',
    'a.clp',
    '0,255,0,255',
  ]);
  await readClip(files, 'b.clp', app);
  expect(app.state.hdrop).toEqual([{ path: 'C:\\a.txt', icon: 'file-txt' }]);
  // The picture fails to load before setBitmap is reached, so the contents of b.clp remain.
  await expect(readClip('data:image/png;base64,AAAA', 'c.clp', app)).rejects.toThrow();
  expect(app.state.source).toBe('b.clp');
});

test('the hidden clip is there also when its file is not', async () => {
  // Without the file, the menu item has to fall back on the text in secretClip.
  vfs.deleteItem(paths.documents, secretClip.name, false);
  const opened = app.open();
  // The panel is imported only when the window opens, so its menu bar is not there at once.
  await expect.poll(() => opened.body.querySelector('.menu-bar-entry')).toBeTruthy();
  opened.body.querySelector('.menu-bar-entry')!.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  const row = [...document.querySelectorAll('.menu *')].find(
    ({ textContent }) => textContent === `1 ${secretClip.name}`,
  )!;
  row.dispatchEvent(new PointerEvent('pointermove', { bubbles: true, clientX: 90, clientY: 90 }));
  row.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }));
  await expect.poll(() => opened.body.querySelector('pre')?.textContent).toBe(secretClip.text);
});
