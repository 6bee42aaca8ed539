/*
 * Tests the viewer through the page, as a user meets it: a folder of small pictures is written,
 * keys are sent to the stage, and the size in the status bar tells which picture has arrived.
 * Loading is asynchronous, so the tests wait for that text or for the title.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createSurface } from '#lib/canvas.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { AppImageViewer } from './image-viewer.ts';

const folder: FilePath = [...paths.documents, 'Альбом'];
/**
 * The width is the mark of a picture: no two in the folder share one.
 */
const pictureOf = (width: number) => createSurface(width, 10).canvas.toDataURL();
const title = () => [...winManager.windows.values()][0]?.title ?? '';
const sizeShown = () => document.querySelector('.imaging-size')?.textContent;
const press = (key: string) =>
  document.querySelector('.imaging-stage')!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));

beforeEach(() => {
  vfs.createFolder(paths.documents, 'Альбом');
  // The widths come out as 11, 12 and 13. The text file added after them must be passed over when
  // stepping.
  for (const [index, name] of ['a.bmp', 'b.png', 'c.jpg'].entries()) vfs.writeFile(folder, name, pictureOf(11 + index));
  vfs.writeFile(folder, 'записка.txt', 'не рисунок');
});
afterEach(() => {
  winManager.closeAllWindows();
  vfs.deleteItem(paths.documents, 'Альбом', false);
});

test('pictures follow each other round the folder', async () => {
  const app = new AppImageViewer();
  app.open('a.bmp', null, folder);
  await vi.waitFor(() => expect(sizeShown()).toBe('11 x 10 x 24bpp'));
  // Left from the first picture wraps round to the last, 13 wide; right from there comes back to
  // 11.
  press('ArrowLeft');
  await vi.waitFor(() => expect(sizeShown()).toBe('13 x 10 x 24bpp'));
  expect(app.currentFileName).toBe('c.jpg');
  press('ArrowRight');
  await vi.waitFor(() => expect(sizeShown()).toBe('11 x 10 x 24bpp'));
});

test('a picture larger than the window is made to fit as soon as it is there', async () => {
  new AppImageViewer().open('большой.png', createSurface(1500, 700).canvas.toDataURL(), folder);
  await vi.waitFor(() => expect(sizeShown()).toBe('1500 x 700 x 24bpp'));
  const [picture, stage] = ['.imaging-stage img', '.imaging-stage'].map((name) =>
    document.querySelector(name)!.getBoundingClientRect(),
  );
  // The lower bound keeps a picture that has no layout yet, and so no width, from passing.
  expect(picture!.width).toBeGreaterThan(100);
  expect(picture!.width).toBeLessThan(stage!.width);
});

test('what cannot be loaded leaves the picture before it; an unknown name counts as the first', async () => {
  const app = new AppImageViewer();
  app.open('нет такого.bmp', pictureOf(40), folder);
  await vi.waitFor(() => expect(sizeShown()).toBe('40 x 10 x 24bpp'));
  // The unknown name counts as index 0, so one step right leads to b.png, whose content is now no
  // picture. The title changes, while the size stays at 40.
  vfs.writeFile(folder, 'b.png', 'испорчено');
  press('ArrowRight');
  await vi.waitFor(() => expect(title()).toContain('b.png'));
  expect(sizeShown()).toBe('40 x 10 x 24bpp');
});
