/*
 * Drives the picture browser through its real window and reads the results from the page. Each
 * test opens its own AppSnapvale, and the windows are closed afterwards.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { getDisplaySettings } from '#shell/display/settings.ts';
import '#shell/display.ts';
import { winManager } from '#shell/windows.ts';
import { AppSnapvale } from './snapvale.ts';

afterEach(() => {
  winManager.closeAllWindows();
  vi.useRealTimers();
});

test('folders, their pictures, and an empty one', () => {
  const app = new AppSnapvale();
  app.open();
  expect(document.querySelector('.snapvale-preview')?.textContent).toBe('Нет изображений');
  // With no picture in the folder this must do nothing, not fail.
  app.setAsWallpaper();
  document.querySelectorAll<HTMLElement>('.snapvale-folder')[1]!.click();
  expect(document.querySelectorAll('.snapvale-thumb')).toHaveLength(8);
  // One step back from the first of eight pictures wraps round to index 7.
  app.stepImage(-1);
  expect([app.currentFolder, app.selectedIndex]).toEqual(['playmoor-art', 7]);
  app.setAsWallpaper();
  expect(document.querySelector('.snapvale .status-pane')?.textContent).toBe(
    'Обои Рабочего стола обновлены: NIGHT_3.PCX (320x240)',
  );
  expect(getDisplaySettings().wallpaper).toBe(app.getCurrentImages()[7]?.src);
});

test('the slide show goes on by itself and ends with its window', () => {
  vi.useFakeTimers();
  const app = new AppSnapvale();
  app.open();
  app.selectFolder('playmoor-art');
  app.toggleSlideshow();
  // Nine steps through eight pictures end on index 1.
  vi.advanceTimersByTime(1800 * 9);
  expect(app.selectedIndex).toBe(1);
  // Without its id the window cannot be found, so the next tick must stop the show instead of
  // stepping.
  document.getElementById('win-snapvale')!.id = '';
  vi.advanceTimersByTime(1800);
  expect([app.slideshowTimer, app.selectedIndex]).toEqual([null, 1]);
});
