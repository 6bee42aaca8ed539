/*
 * Checks the site object together with the shell's own file and display modules, with localStorage
 * as the saved state. Just the full disk and the browser view are faked. Each test makes its own
 * DecoramaSite, after filling the storage where that matters, so the site starts from what is
 * saved there.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { getDisplaySettings } from '#shell/display/settings.ts';
import '#shell/icons.ts';
import '#shell/display.ts';
import { paths, vfs } from '#shell/files.ts';
import { packs } from './data.ts';
import { DecoramaSite } from './site.ts';

beforeEach(() => localStorage.clear());
const settings = () => getDisplaySettings();

test('a wallpaper is really put on the desktop, and its file into Downloads', async () => {
  const site = new DecoramaSite();
  expect(site.state('wallpaper', 'nebulon')).toBe('new');
  expect(site.applyWallpaper('nebulon')).toBe(true);
  expect(settings()).toMatchObject({ wallpaper: 'nebulon', wallpaperMode: 'stretch' });
  expect(site.stateLabel('wallpaper', 'nebulon')).toBe('стоит у вас');
  // The picture may reach the folder after applyWallpaper has already answered, so this polls for
  // it instead of reading once.
  await vi.waitFor(() => expect(vfs.readFile(paths.downloads, 'NEBULON.BMP')).toMatch(/^data:image/));
  // An unknown id must not get true from any of the three methods, and must leave the current
  // wallpaper in place.
  expect([site.applyWallpaper('tiger'), site.applyScreensaver('tiger'), site.applyTheme('tiger')]).not.toContain(true);
  expect(settings().wallpaper).toBe('nebulon');
});

test('a theme of the add-on pack counts as downloaded neither itself nor its wallpaper', () => {
  const site = new DecoramaSite();
  expect([site.applyTheme('granny'), site.applyTheme('denim')]).toEqual([true, true]);
  expect(site.downloadedList('theme')).toEqual(['denim']);
  expect(site.downloadedList('wallpaper')).toEqual(['jeans']);
});

test('a pack brings all that is in it; one that does not fit on the disk brings nothing', () => {
  const site = new DecoramaSite();
  const [cosmos] = packs;
  // Makes a write fail as on a full disk. The spy has to be removed before the second attempt,
  // which expects the same pack to be saved.
  const full = vi.spyOn(vfs, 'writeFile').mockReturnValue(false);
  expect(site.completeDownload('pack', cosmos!)).toBeUndefined();
  expect(site.downloadedList('wallpaper')).toEqual([]);
  full.mockRestore();
  expect(site.completeDownload('pack', cosmos!)).toBe(cosmos!.file);
  expect(site.downloadedList('wallpaper')).toEqual(['nebulon', 'fractal']);
  expect(site.downloadedList('screensaver')).toEqual(['plasma']);
  expect(site.state('pack', 'cosmos')).toBe('downloaded');
});

test('what cannot be read starts anew', () => {
  localStorage.setItem('orvane_decorama_hits', 'many');
  localStorage.setItem('orvane_decorama_modem', 'telegraph');
  const site = new DecoramaSite();
  expect([site.hitCount, localStorage.getItem('orvane_decorama_hits')]).toEqual([184_921, '184921']);
  expect(site.modem().id).toBe('336');
});

test('the guestbook keeps the entries of an older one, but not those that it came with', () => {
  // The first handle and date match a line of olderSeeds; the second entry is a visitor's own.
  const older = [
    { handle: 'CyberGirl98', date: '15 Sep 1999', text: 'hi' },
    { handle: 'Я', date: '1 Oct 1999', text: 'мой' },
  ];
  localStorage.setItem('orvane_decorama_guestbook', JSON.stringify(older));
  const site = new DecoramaSite();
  expect(site.addGuestbookEntry('', '', '\r\n ').ok).toBe(false);
  // The line break and spaces inside the name become one space, its ends are trimmed, and the
  // place is cut from 45 characters to 40.
  expect(site.addGuestbookEntry(' a \n b ', 'x'.repeat(45), 'text')).toEqual({ ok: true });
  expect(site.guestbook().slice(-2)).toEqual([
    { name: 'Я', from: '', date: '1 Oct 1999', text: 'мой' },
    { name: 'a b', from: 'x'.repeat(40), date: '29.12.1998', text: 'text' },
  ]);
});

test('it leaves the pages of others alone', () => {
  const site = new DecoramaSite();
  const renderPage = vi.fn();
  const element = document.body.appendChild(document.createElement('div'));
  const browser = { renderPage, currentUrl: 'x', identifyPageKey: () => 'gavelry' };
  site.view = { window: { element }, container: element, browser } as never;
  site.refreshView();
  browser.identifyPageKey = () => 'decorama';
  site.refreshView();
  // The view is still set but its element has left the document, so the third call must draw
  // nothing. The first was refused for its page key, which leaves one rendering.
  element.remove();
  site.refreshView();
  expect(renderPage).toHaveBeenCalledTimes(1);
});
