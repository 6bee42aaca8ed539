/*
 * Checks how display settings are read from storage, saved and compared. Most cases write a raw
 * record with `store`, past `saveDisplaySettings`, and look at what `getDisplaySettings` makes of
 * it: damaged or foreign values have to yield usable settings.
 */
import { expect, test, vi } from 'vitest';
import {
  changedDisplayEffects,
  displayStorageKey,
  getDefaultDisplaySettings,
  getDisplaySettings,
  hasChanges,
  saveDisplaySettings,
} from './settings.ts';

/**
 * Writes the record only, not the separate mark that the user has chosen a delay.
 */
const store = (record: object) => localStorage.setItem(displayStorageKey, JSON.stringify(record));

test('a delay counts only once the user has chosen one', () => {
  // `later` is a field the settings do not know; it has to survive reading.
  store({ screensaverTimeout: 10, bgColor: '#123456', later: 1 });
  expect(getDisplaySettings()).toMatchObject({ screensaverTimeout: 3, bgColor: '#123456', later: 1 });
  expect(saveDisplaySettings({ screensaverTimeout: 10 })?.screensaverTimeout).toBe(10);
  expect(getDisplaySettings().screensaverTimeout).toBe(10);
});

test('settings that the disk refuses are said to be refused, and the old ones hold', () => {
  saveDisplaySettings({ wallpaper: 'nebulon' });
  // Storage throws as it does when full, so saving has to answer undefined.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  expect(saveDisplaySettings({ wallpaper: 'fractal' })).toBeUndefined();
  vi.restoreAllMocks();
  expect(getDisplaySettings().wallpaper).toBe('nebulon');
});

for (const [stored, expected] of [
  ['0', 3],
  ['abc', 3],
  [undefined, 3],
  [-5, 1],
  ['7', 7],
] as const) {
  test(`a stored delay of ${stored} reads as ${expected}`, () => {
    // Saving a delay sets the mark; without it each of these cases would read as 3. With it, '0'
    // and 'abc' fall back to 3, while -5 is raised to 1.
    saveDisplaySettings({ screensaverTimeout: 5 });
    store({ screensaverTimeout: stored });
    expect(getDisplaySettings().screensaverTimeout).toBe(expected);
  });
}

test('settings that cannot be read give the defaults', () => {
  localStorage.setItem(displayStorageKey, '{broken');
  expect(getDisplaySettings()).toEqual(getDefaultDisplaySettings());
});

test('fields of the wrong kind give their defaults, or the desktop would not start again', () => {
  const fields = Object.keys(getDefaultDisplaySettings());
  for (const wrong of [null, {}, 7]) {
    // `windowColor` is added by hand because it is optional and absent from the defaults.
    store({ ...Object.fromEntries(fields.map((field) => [field, wrong])), windowColor: wrong });
    expect(getDisplaySettings()).toMatchObject({
      ...getDefaultDisplaySettings(),
      screensaverTimeout: expect.any(Number),
    });
    expect(getDisplaySettings().windowColor).toBeUndefined();
  }
});

test('a mode or a depth that does not exist is no setting', () => {
  // Plain objects inherit `constructor`, so a check by property lookup would wrongly accept it.
  store({ wallpaperMode: 'constructor', colorDepth: 'constructor' });
  expect(getDisplaySettings()).toMatchObject({ wallpaperMode: 'stretch', colorDepth: '32bit' });
});

test('only what changes the effects is reported', () => {
  const before = getDefaultDisplaySettings();
  const after = { ...before, resolution: '640x480', largeIcons: true, desktopIcons: { network: 'folder' } };
  // The resolution is not among the effects, so a change of it alone reports nothing.
  expect(hasChanges(changedDisplayEffects(before, { ...before, resolution: '640x480' }))).toBe(false);
  expect(changedDisplayEffects(before, { ...after, colorDepth: '4bit' })).toEqual({
    flags: { largeIcons: true },
    icons: [{ slot: 'network', icon: 'folder', previous: '' }],
    values: { colorDepth: { from: '32bit', to: '4bit' } },
  });
});
