/*
 * Runs Paint through its windows and sessions and checks the result mainly by reading single
 * pixels. Before each test the windows are closed and a new `AppPaint` is made, so clipboard,
 * palette and current file start afresh. `open` waits for a session that is ready, `pull` plays
 * one press, move and release, and `colourAt` reads what came of it. Stored files and display
 * settings are not reset here.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { getDisplaySettings } from '#shell/display/settings.ts';
import '#shell/display.ts';
import { paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import '#shell/texts-common.ts';
import { winManager } from '#shell/windows.ts';
import { attributesDialog } from './dialogs.ts';
import { AppPaint } from './paint.ts';
import { copySelection, makeFreeSelection, makeSelection, moveSelection, paste } from './selection.ts';
import type { PaintSession } from './session.ts';
import type { Point } from './shapes.ts';
import { UndoLists } from './undo.ts';
import { clear, invert } from './whole-picture.ts';

const folder = paths.documents;
const black = '#000000';
const white = '#ffffff';
let app: AppPaint;

async function open(...shown: Parameters<AppPaint['open']>): Promise<PaintSession> {
  const { id } = app.open(...shown);
  // `app.open` returns before its session exists, as the editor is imported on demand. Throwing
  // makes `waitFor` try again until the session is there and its picture is read.
  return vi.waitFor(() => {
    const session = [...app.sessions].find(({ win }) => win.id === id);
    if (!session || session.loading) throw new Error('It is not there yet');
    return session;
  });
}

/**
 * Alpha is left out. The padding keeps two digits for small parts: 0 becomes `00`, so red reads
 * `#ff0000`.
 */
const colourAt = ({ pen }: Pick<PaintSession, 'pen'>, x: number, y: number): string =>
  `#${[...pen.getImageData(x, y, 1, 1).data.slice(0, 3)].map((part) => part.toString(16).padStart(2, '0')).join('')}`;

/**
 * Speaks to the gestures directly, in picture coordinates, without pointer events. A pull whose
 * ends are equal serves as a click.
 */
const pull = ({ gestures }: PaintSession, from: Point, to: Point, held = {}) => {
  const keys = { shift: false, control: false, ...held };
  gestures.press(from, 0, keys);
  gestures.move(to, keys);
  gestures.release(keys);
};
/**
 * Paints past the tools, so it adds no step to undo.
 */
const box = (session: PaintSession, colour: string, x: number, y: number, w: number, h: number) => {
  session.pen.fillStyle = colour;
  session.pen.fillRect(x, y, w, h);
};

const pictureOf = (width: number, height: number, colour: string) => {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = colour;
  pen.fillRect(0, 0, width, height);
  return canvas;
};

beforeEach(() => {
  // Takes away the hook that a window left by the previous test would run before closing.
  for (const opened of winManager.windows.values()) opened.beforeClose = undefined;
  winManager.closeAllWindows();
  app = new AppPaint();
});

// The names pass through `t`, so the rows with file names rely on it giving back a key that has no
// text. Only picture endings are cut from a title, in either case; `notes.txt` keeps its own.
test.each([
  [undefined, 'paint.untitledName'],
  ['paint.untitled', 'paint.untitledName'],
  ['clouds.BMP', 'clouds'],
  ['notes.txt', 'notes.txt'],
])('a picture called %s', (name, title) => {
  const { id } = app.open(name && t(name));
  expect(winManager.windows.get(id)?.title).toBe(`${t(title)} - ${t('paint.title')}`);
});

test('a picture is written as a PNG address whatever its name, and read again at its own size', async () => {
  const session = await open('clouds.BMP', undefined, folder);
  session.resize(30, 20, white);
  // The stroke passes (5, 2), the pixel looked at after the file is read again.
  pull(session, { x: 2, y: 2 }, { x: 9, y: 2 });
  expect(session.dirty).toBe(true);
  session.doc.save();
  expect(session.dirty).toBe(false);
  const content = vfs.readFile(folder, 'clouds.BMP');
  expect(content).toMatch(/^data:image\/png;base64,/);
  const again = await open('clouds.BMP', content, folder);
  expect([again.canvas.width, again.canvas.height, colourAt(again, 5, 2)]).toEqual([30, 20, black]);
  expect([again.dirty, again.undoStack.length]).toEqual([false, 0]);
});

test('the old poster is shown until a picture is saved under its name', async () => {
  // Two ways lead to the poster: its file name with content that is no picture address, and its
  // content under another name. A stored `data:image/` address wins over the name.
  const poster = (await open('old_memes.bmp', 'anything')).canvas.toDataURL();
  expect((await open('other.bmp', 'old-poster')).canvas.toDataURL()).toBe(poster);
  const own = await open('old_memes.bmp', pictureOf(3, 3, '#ff0000').toDataURL());
  expect(colourAt(own, 1, 1)).toBe('#ff0000');
});

test('a picture that cannot be read leaves a white one, and the user is told', async () => {
  // The start makes it pass as an address, so the failure comes from loading. The session stops
  // loading and reports in one go, hence the dialog exists once `open` returns.
  const session = await open('broken.bmp', 'data:image/png;base64,AAAA');
  expect(colourAt(session, 0, 0)).toBe(white);
  expect(document.querySelector('.is-dialog')?.textContent).toContain(t('paint.notLoaded'));
});

test('a curve takes three pulls; one that is not finished is kept as it is by another tool', async () => {
  const session = await open();
  session.selectTool('curve');
  pull(session, { x: 10, y: 50 }, { x: 90, y: 50 });
  expect(colourAt(session, 50, 50)).toBe(black);
  pull(session, { x: 50, y: 0 }, { x: 50, y: 10 }); // Both bends: three quarters of the way up.
  // With both control points at y = 10, the middle of the curve lies at 50 - 0.75 * 40 = 20.
  expect([colourAt(session, 50, 50), colourAt(session, 50, 20)]).toEqual([white, black]);
  pull(session, { x: 50, y: 50 }, { x: 50, y: 90 });
  expect(session.curve).toBeUndefined();
  // The three pulls together make one step.
  expect(session.undoStack).toHaveLength(1);
  pull(session, { x: 0, y: 100 }, { x: 20, y: 100 });
  // Changing the tool settles the straight line left by the first pull, and it can then be undone
  // like a finished curve.
  session.selectTool('pencil');
  expect(colourAt(session, 10, 100)).toBe(black);
  session.undo();
  expect(colourAt(session, 10, 100)).toBe(white);
});

test('without a pointer, Space puts the tool down and the arrows draw', async () => {
  const session = await open();
  const { area, middle } = session.sheet;
  session.selectTool('line');
  // The first Space presses, the second releases. Two arrows with Control reach 20 pixels, 10 for
  // each, and pixel 21 stays white.
  for (const key of [' ', 'ArrowRight', 'ArrowRight', ' ']) {
    area.dispatchEvent(new KeyboardEvent('keydown', { key, ctrlKey: key !== ' ' }));
  }
  const reached = [0, 20, 21].map((across) => colourAt(session, middle.x + across, middle.y));
  expect(reached).toEqual([black, black, white]);
});

test('a polygon closes within two pixels of its first corner, not at three', async () => {
  const session = await open();
  session.selectTool('polygon');
  pull(session, { x: 10, y: 10 }, { x: 50, y: 10 });
  pull(session, { x: 50, y: 50 }, { x: 50, y: 50 });
  // The same corner a second time adds nothing: three points remain.
  pull(session, { x: 50, y: 50 }, { x: 50, y: 50 });
  expect(session.poly?.points).toHaveLength(3);
  pull(session, { x: 13, y: 10 }, { x: 13, y: 10 });
  expect(session.poly?.points).toHaveLength(4);
  // Two away from (10, 10) on both axes, which closes the polygon; (13, 10) was three away and
  // became a corner.
  pull(session, { x: 12, y: 12 }, { x: 12, y: 12 });
  expect(session.poly).toBeUndefined();
});

test('what is selected is lifted at its first move, alone inside of the lasso, and dropped without the background', async () => {
  const session = await open();
  box(session, '#ff0000', 0, 0, 20, 20);
  box(session, '#0000ff', 100, 0, 40, 40);
  session.bg = '#00ff00';
  session.selectTool('freeselect');
  const corners = [
    { x: 0, y: 0 },
    { x: 19, y: 0 },
    { x: 0, y: 19 },
  ];
  // One corner encloses nothing, so no selection arises.
  makeFreeSelection(session, corners.slice(0, 1));
  expect(session.selection).toBeUndefined();
  makeFreeSelection(session, corners);
  expect(session.undoStack).toHaveLength(0);
  pull(session, { x: 3, y: 3 }, { x: 103, y: 3 });
  // (3, 3) lay inside the triangle and now shows the background. (18, 18) lay outside, so it
  // stayed red although it is within the bounding square.
  expect([colourAt(session, 3, 3), colourAt(session, 18, 18)]).toEqual(['#00ff00', '#ff0000']);
  session.commitAll();
  expect([colourAt(session, 103, 3), colourAt(session, 118, 18)]).toEqual(['#ff0000', '#0000ff']);

  session.selectTool('select');
  session.setOption('opaque', false);
  makeSelection(session, 0, 0, 20, 20);
  pull(session, { x: 3, y: 3 }, { x: 103, y: 23 }, { control: true });
  session.commitAll();
  // The piece moved by (100, 20). Its green pixel from (3, 3) equals the background and lets the
  // blue through at (103, 23), while the red from (18, 18) arrives at (118, 38).
  expect([colourAt(session, 3, 3), colourAt(session, 103, 23)]).toEqual(['#00ff00', '#0000ff']);
  expect(colourAt(session, 118, 38)).toBe('#ff0000');
});

test('a pasted picture floats in the visible corner; a larger one makes the picture grow', async () => {
  const session = await open();
  session.resize(64, 48, white);
  // The clipboard is still empty, so nothing happens and no step is kept.
  paste(session);
  expect(session.undoStack).toHaveLength(0);
  app.clipboard = pictureOf(80, 20, '#ff0000');
  session.bg = '#00ff00';
  paste(session);
  // Each side takes the larger value: 80 from the piece, 48 from the picture. (70, 30) is in the
  // added strip below the piece, filled with the background.
  expect([session.canvas.width, session.canvas.height, colourAt(session, 70, 30)]).toEqual([80, 48, '#00ff00']);
  moveSelection(session, 0, 10);
  copySelection(session);
  session.undo();
  // One step back takes away both the piece and the growth, and one step forward returns both.
  expect([session.canvas.width, colourAt(session, 5, 15)]).toEqual([64, white]);
  session.redo();
  expect([session.canvas.width, colourAt(session, 5, 15)]).toEqual([80, '#ff0000']);
});

test('colours are inverted in the picture or the selection alone', async () => {
  const session = await open();
  box(session, '#102030', 0, 0, 10, 10);
  invert(session);
  // Each part becomes 255 minus itself: 0x10 is 16, and 239 is `ef`.
  expect(colourAt(session, 5, 5)).toBe('#efdfcf');
  invert(session);
  makeSelection(session, 0, 0, 10, 10);
  invert(session);
  expect(colourAt(session, 5, 5)).toBe(white); // It floats; its place has the background colour.
  session.commitAll();
  expect([colourAt(session, 5, 5), colourAt(session, 20, 20)]).toEqual(['#efdfcf', white]);
});

// The last two columns are the expected size. `12px` counts as 12, 99999 is cut to 4096, and `0`
// or `abc` is refused, which leaves 40 by 30.
test.each([
  ['12px', '8', 12, 8],
  ['0', '8', 40, 30],
  ['abc', '8', 40, 30],
  ['99999', '8', 4096, 8],
])('attributes: %s wide and %s high', async (width, height, ...size) => {
  const session = await open();
  session.resize(40, 30, white);
  attributesDialog(session);
  const dialog = document.querySelector('.is-dialog')!;
  const fields = dialog.querySelectorAll<HTMLInputElement>('.field');
  fields[0]!.value = width;
  fields[1]!.value = height;
  dialog.querySelector<HTMLElement>('.is-default')!.click();
  expect([session.canvas.width, session.canvas.height]).toEqual(size);
  // A width of 40 stands for refusal here: no accepted row gives it. The dialog then stays open
  // with its message.
  expect(dialog.isConnected).toBe(size[0] === 40);
  if (dialog.isConnected) expect(dialog.textContent).toContain(t('paint.attrRefusal'));
});

test('a wallpaper that the settings cannot hold leaves the old one, and the user is told', async () => {
  const session = await open();
  const { setWallpaper } = await import('./picture-file.ts');
  setWallpaper(session, 'tile');
  const kept = getDisplaySettings();
  expect([kept.wallpaper, kept.wallpaperMode]).toEqual([session.canvas.toDataURL(), 'tile']);
  // Makes storage fail as a full one does. The spy sits on the prototype, where `setItem` is
  // found.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  // Changes the picture first, so that settings saved in spite of the error would differ from
  // `kept`.
  clear(session);
  invert(session);
  setWallpaper(session, 'stretch');
  full.mockRestore();
  expect(getDisplaySettings()).toEqual(kept);
  expect(document.querySelector('.is-dialog')?.textContent).toContain(t('paint.wallpaperTooLarge'));
});

test('steps to go back to stay within their memory, the last one always', () => {
  const steps = new UndoLists(250);
  const picture = () => new ImageData(5, 5); // 100 bytes.
  // Two pictures take 200 of the 250 bytes; a third would make 300, so the oldest goes at each
  // further push.
  for (let count = 0; count < 5; count++) steps.push(picture());
  expect(steps.undoStack).toHaveLength(2);
  // 400 bytes exceed the limit alone, yet the newest step stays and both older ones go.
  steps.push(new ImageData(10, 10));
  expect(steps.undoStack).toHaveLength(1);
});

test.each(['ellipse', 'rounded', 'rectangle'] as const)('the inside of a filled %s ends at its line', async (tool) => {
  const session = await open();
  session.selectTool(tool);
  session.setOption('shape', 1);
  session.bg = '#0000ff';
  pull(session, { x: 10, y: 10 }, { x: 61, y: 43 });
  for (let y = 5; y < 50; y++) {
    // Joins a row into one string, in which neighbouring pixels are neighbouring colour codes; the
    // pattern finds white and blue side by side.
    const row = Array.from({ length: 64 }, (_, x) => colourAt(session, x + 4, y)).join('');
    // White, then the line, the inside and the line again: never white beside the inside.
    expect(row).not.toMatch(/#ffffff#0000ff|#0000ff#ffffff/);
  }
});
