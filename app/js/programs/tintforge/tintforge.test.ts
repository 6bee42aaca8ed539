/*
 * Exercises the filters, the painting, the history and the windows of the editor in a real
 * browser, since they need a canvas and a document. A fresh app with a new document stands before
 * each test, and gestures go through the same press, move and release as those of a pointer.
 * Results are mostly read from the layers put together, so a test sees what a user would. Tests
 * that open windows must wait for them, because their content is imported asynchronously, and
 * close them again at the end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { applyEffect, blur, brightnessContrast, contrastFactor, sepia, sharpen, wholeNumber } from './filters.ts';
import { Painting, type Point } from './painting.ts';
import { isUnsaved } from './saving.ts';
import './texts.ts';
import { AppTintforge } from './tintforge.ts';

let app: AppTintforge;
let painting: Painting;

// newDocument records the first step and marks it as saved, so each test starts with one white
// layer, a history of one step and nothing unsaved.
beforeEach(() => {
  app = new AppTintforge();
  app.newDocument();
  painting = new Painting(app);
});

/**
 * Puts the layers together on a canvas of its own; unlike app.flatten it leaves the document and
 * its history alone.
 */
function flattened(): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: app.width, height: app.height });
  app.compositeLayers(canvas.getContext('2d')!);
  return canvas;
}
const colourAt = (x: number, y: number) => [...flattened().getContext('2d')!.getImageData(x, y, 1, 1).data.slice(0, 3)];

/**
 * One whole gesture with the left button. Settings stay on the app afterwards, so a later call
 * without a colour or size goes on with the earlier ones.
 */
function draw(tool: string, from: Point, to: Point, settings: Partial<AppTintforge> = {}): void {
  Object.assign(app, { currentTool: tool, ...settings });
  painting.press(from, 0);
  painting.move(to);
  painting.release();
}

// In the second row 128 is the middle, which contrast leaves alone, so just the brightness of 20
// shows: 148. The ends stay within 0 and 255. Alpha is 200 throughout and must come out unchanged.
test.each([
  ['sepia', sepia, [255, 255, 255], [255, 255, 239]],
  ['brightness and contrast', brightnessContrast(20, 20), [0, 128, 255], [0, 148, 255]],
  ['nothing', brightnessContrast(0, 0), [1, 128, 254], [1, 128, 254]],
  ['contrast beyond all bounds', brightnessContrast(0, 5000), [100, 128, 150], [0, 128, 255]],
])('%s', (_name, effect, before, after) => {
  const image = new ImageData(1, 1);
  image.data.set([...before, 200]);
  applyEffect(image, effect);
  expect([...image.data]).toEqual([...after, 200]);
});

test('numbers as people type them, and how much contrast they give', () => {
  expect(['-12 %', '+7', 'много', ''].map(wholeNumber)).toEqual([-12, 7, 0, 0]);
  // Even full contrast has to give a finite factor.
  expect(contrastFactor(20)).toBeCloseTo(1.4942, 4);
  expect(contrastFactor(100)).toBeCloseTo(129.5, 9);
});

test('a mosaic cuts its last blocks off at the edge', () => {
  const { context } = app.activeLayer!;
  context.fillStyle = '#ff0000';
  // Blocks are 8 wide and take the colour of their top left pixel. This one is the corner of the
  // block that ends at 15, 319, which turns red; 435, 3 lies inside the block that starts at 432,
  // so its red vanishes.
  context.fillRect(8, 312, 1, 1);
  context.fillRect(435, 3, 1, 1);
  app.applyMosaicFilter();
  expect([colourAt(15, 319), colourAt(16, 319), colourAt(435, 3)]).toEqual([
    [255, 0, 0],
    [255, 255, 255],
    [255, 255, 255],
  ]);
});

test('blurring spreads a spot without darkening it, and leaves even areas alone; sharpening parts them again', () => {
  const image = new ImageData(9, 9);
  const pixel = (x: number, y: number) => [...image.data.slice((y * 9 + x) * 4, (y * 9 + x) * 4 + 4)];
  image.data.set([200, 100, 50, 255], (4 * 9 + 4) * 4);
  blur(image);
  // The neighbour of the spot is partly transparent yet keeps nearly the same colour. If the empty
  // pixels around counted as black, it would be darker.
  const [red, green, blue, alpha] = pixel(5, 4);
  expect([alpha! > 0 && alpha! < 255, Math.abs(red! - 200) < 12, Math.abs(green! - 100) < 12, blue! < 62]).toEqual([
    true,
    true,
    true,
    true,
  ]);
  expect(pixel(0, 0)).toEqual([0, 0, 0, 0]);
  // An even white area has to survive both filters right into the corner, so nothing from beyond
  // the edge may be mixed in.
  image.data.fill(255);
  blur(image);
  sharpen(image);
  expect(pixel(0, 8)).toEqual([255, 255, 255, 255]);
});

test('each step goes back to the whole stack: other layers, deleted ones, their order and names', () => {
  const red = { fgColor: '#ff0000', brushSize: 8 };
  draw('brush', { x: 10, y: 10 }, { x: 30, y: 10 }, red);
  app.addEmptyLayer();
  draw('brush', { x: 10, y: 50 }, { x: 30, y: 50 }, { fgColor: '#0000ff' });
  // The new layer went on top as index 0, so 1 is the background. The third stroke lands there,
  // still in blue, and undo must take away that one alone.
  app.selectLayer(1);
  draw('brush', { x: 10, y: 90 }, { x: 30, y: 90 });
  app.undo();
  expect([colourAt(20, 90), colourAt(20, 50), colourAt(20, 10)]).toEqual([
    [255, 255, 255],
    [0, 0, 255],
    [255, 0, 0],
  ]);
  app.selectLayer(0);
  app.deleteLayer();
  expect(colourAt(20, 50)).toEqual([255, 255, 255]);
  app.undo();
  expect([app.layers.length, colourAt(20, 50)]).toEqual([2, [0, 0, 255]]);
  // A new document is one more step in the same history, so undo brings the former one back. At
  // the first step undo does nothing.
  app.newDocument();
  app.undo();
  expect(colourAt(20, 10)).toEqual([255, 0, 0]);
  app.goTo(0);
  app.undo();
  expect([app.historyIndex, colourAt(20, 10)]).toEqual([0, [255, 255, 255]]);
});

test('steps share the pixels of layers that stayed as they were', () => {
  app.addEmptyLayer();
  draw('brush', { x: 10, y: 10 }, { x: 30, y: 10 });
  // The last two steps are from before and after the stroke. Index 1 is the untouched background,
  // whose pixels must be the very same object; index 0 was drawn on and needs its own.
  const [before, after] = app.history.slice(-2).map(({ layers }) => layers);
  expect(after?.[1]?.data).toBe(before?.[1]?.data);
  expect(after?.[0]?.data).not.toBe(before?.[0]?.data);
});

test('strokes stay inside of the selection and do not add up where they cross themselves', () => {
  app.selection = { x: 0, y: 0, w: 50, h: 50 };
  Object.assign(app, { currentTool: 'brush', brushSize: 10, opacity: 0.5 });
  painting.press({ x: 10, y: 10 }, 0);
  // The line passes over 30, 10 three times. Half black on white gives about 128; if the passes
  // added up, it would be about 32.
  for (const x of [90, 10, 90]) painting.move({ x, y: 10 });
  painting.release();
  expect(Math.abs(colourAt(30, 10)[0]! - 128)).toBeLessThan(4);
  expect(colourAt(70, 10)).toEqual([255, 255, 255]);
});

test('what is selected is moved with its frame; Escape puts it back', () => {
  draw('rectangle', { x: 10, y: 10 }, { x: 20, y: 20 }, { isFilled: true, fgColor: '#ff0000' });
  // The filled rectangle runs from 10.5 to 20.5 and so touches pixels 10 to 20, which makes 11
  // each way.
  const frame = { x: 10, y: 10, w: 11, h: 11 };
  app.selection = frame;
  draw('move', { x: 15, y: 15 }, { x: 115, y: 15 });
  expect([colourAt(15, 15), colourAt(115, 15), app.selection?.x]).toEqual([[255, 255, 255], [255, 0, 0], 110]);
  // The second move starts from the shifted place, so cancel must return to 110, not to the frame
  // of the beginning.
  painting.press({ x: 115, y: 15 }, 0);
  painting.move({ x: 215, y: 15 });
  painting.cancel();
  expect([colourAt(115, 15), app.selection?.x]).toEqual([[255, 0, 0], 110]);
});

test('the only layer stays, and the user hears why', () => {
  // The stub keeps a real alert from halting the browser.
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  app.deleteLayer();
  expect(alert).toHaveBeenCalledExactlyOnceWith(t('tintforge.errDelOnlyLayer'));
  expect(app.layers).toHaveLength(1);
});

/**
 * Clicks the last button in the document with exactly this text, and nothing if there is none.
 */
const press = (text: string) =>
  [...document.querySelectorAll('button')].findLast(({ textContent }) => textContent === text)?.click();
const isThere = (selector: string) => vi.waitFor(() => expect(document.querySelector(selector)).toBeTruthy());

test('a drawing is asked for when its last window closes, and takes the place of no other picture unasked', async () => {
  vfs.createFolder(paths.documents, paths.pictures.at(-1)!);
  // Takes the very name that the dialog will suggest, so that saving runs into a file that is
  // already there.
  vfs.writeFile(paths.pictures, 'Untitled-1.bmp', 'another');
  const stored = () => vfs.readFile(paths.pictures, 'Untitled-1.bmp');
  const [first, second] = [app.open(), app.open()];
  await vi.waitFor(() => expect(app.views.size).toBe(2));
  draw('brush', { x: 10, y: 10 }, { x: 30, y: 10 });
  // With two views open, closing one asks nothing and the drawing stays unsaved; the question
  // comes with the last window.
  winManager.closeWindow(second.id);
  expect([winManager.hasWindow(second.id), isUnsaved(app)]).toEqual([false, true]);
  winManager.closeWindow(first.id);
  press(t('btn.yes'));
  await isThere('.fdlg-name');
  expect(document.querySelector<HTMLInputElement>('.fdlg-name')?.value).toBe('Untitled-1.bmp');
  press(t('btn.save'));
  await isThere('.message');
  expect(stored()).toBe('another');
  // Has to be taken before the answer: once the last window is closed, the app forgets its layers.
  const drawing = flattened().toDataURL();
  press(t('btn.yes'));
  await vi.waitFor(() => expect(winManager.hasWindow(first.id)).toBe(false));
  expect([stored(), app.layers]).toEqual([drawing, []]);
});

test('the text tool asks, and what is typed then goes into its question', async () => {
  const { body } = app.open();
  await vi.waitFor(() => expect(body.querySelector('.tintforge-picture')).toBeTruthy());
  app.currentTool = 'text';
  await userEvent.click(body.querySelector('.tintforge-picture')!);
  // Typed without clicking into a field, so it arrives only if the question has taken the focus.
  await userEvent.keyboard('Да{Enter}');
  await vi.waitFor(() => expect(app.layers[0]?.name).toBe('Да'));
  winManager.closeAllWindows();
});

test('all windows show one document; a picture to begin with starts a new one', async () => {
  const picture = flattened();
  const pen = picture.getContext('2d')!;
  pen.fillStyle = '#00ff00';
  pen.fillRect(0, 0, 440, 320);
  // The first window keeps the document that is there; the second brings a picture and so starts a
  // new one in both.
  const [first, second] = [app.open(), app.open('green.tfd', picture.toDataURL())];
  // The step named after the file is recorded once the picture has loaded, which makes it the sign
  // to wait for.
  await vi.waitFor(() => expect(app.history.at(-1)?.name).toBe('green.tfd'));
  for (const { body } of [first, second]) {
    const shown = body.querySelector<HTMLCanvasElement>('.tintforge-picture')!;
    expect([...shown.getContext('2d')!.getImageData(9, 9, 1, 1).data]).toEqual([0, 255, 0, 255]);
  }
  winManager.closeAllWindows();
  // Closed windows must take their views out of the set, or the app would go on refreshing them.
  expect(app.views.size).toBe(0);
});
