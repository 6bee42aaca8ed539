/*
 * Checks the Lumeway site and its setup from outside: the background tile, the links, the guest
 * book, and the whole road from download to installed game. The programs and the game's engine are
 * loaded once, storage is emptied before each test, and clocks and spies are put back after it.
 * Pages are drawn by show the way a browser window would do it, and a test that uses it has to
 * remove the page and close the window itself.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { gameManager } from '#shell/catalogue.ts';
import { loadPrograms } from '#shell/load-programs.ts';
import { winManager } from '#shell/windows.ts';
import { setupFiles } from './content.ts';
import { copyFiles, hasInstaller, openSetup, setupState, wizardCancel, wizardNext } from './setup.ts';
import { LumewaySite } from './site.ts';
import { starTile } from './star-tile.ts';

// Characters and part of the gallery come from the engine's tables; without them the walk over the
// links would find far fewer pages.
beforeAll(async () => {
  await loadPrograms();
  await window.appLumeway98!.engine!();
});
beforeEach(() => localStorage.clear());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * The page has to hang in the document, since the site redraws only a container that is connected.
 * The window has a fixed id, by which the tests close it.
 */
function show(site: LumewaySite, path: string): HTMLElement {
  const page = document.createElement('div');
  document.body.append(page);
  page.innerHTML = site.renderSite(`http://lumeway.rec${path}`);
  site.attachEvents(winManager.createWindow({ id: 'lumeway_test' }), page);
  return page;
}

test('the sky behind the pages has its stars where they belong', async () => {
  const image = new Image();
  image.src = starTile();
  await image.decode();
  const pen = new OffscreenCanvas(image.width, image.height).getContext('2d')!;
  pen.drawImage(image, 0, 0);
  // One pixel, at 11 across and 7 down, has to have exactly this colour and be fully opaque.
  expect([...pen.getImageData(11, 7, 1, 1).data]).toEqual([0xf3, 0xdc, 0x96, 255]);
});

test('every link of every page leads somewhere, and the gallery goes round', () => {
  const site = new LumewaySite();
  // The list grows while it is being walked: for...of also reaches what is pushed during the loop,
  // and seen keeps links in a circle from running for ever.
  const [seen, open] = [new Set<string>(), ['/']];
  for (const path of open) {
    if (seen.has(path)) continue;
    seen.add(path);
    const html = site.renderSite(`http://lumeway.rec${path}`);
    expect(html, path).not.toContain('Станция не найдена');
    for (const [, next] of html.matchAll(/data-url="http:\/\/(?:www\.)?lumeway\.rec([^"]*)"/g)) open.push(next!);
  }
  expect(seen.size).toBeGreaterThan(100);
  // Pictures count from 0, so the one before the first is the last, and last + 1 is already
  // outside.
  const last = site.galleryItems().length - 1;
  expect(site.renderSite('http://lumeway.rec/gallery?pic=0')).toContain(`pic=${last}">Предыдущая`);
  expect(site.renderSite(`http://lumeway.rec/gallery?pic=${last + 1}`)).toContain('Станция не найдена');
});

test('somebody answers in the guest book, in the year of the site', () => {
  const site = new LumewaySite();
  // The visitor's day is kept and the rest replaced: 02.01.2027 has to be shown as 02.04.2000.
  site.addGuestbookEntry('Нина', '', 'Где второй лимон?', '02.01.2027');
  const entry = show(site, '/guestbook').querySelector<HTMLElement>('.lw-entry')!;
  expect(entry.querySelector('.lw-date')!.textContent).toBe('02.04.2000');
  expect(entry.querySelector('.lw-said')!.textContent).toContain('буфет: Один.');
  entry.closest('.lumeway')!.parentElement!.remove();
  winManager.closeWindow('lumeway_test');
});

test('the guest book keeps fifty, shows them as written, and says when there is no room', () => {
  const site = new LumewaySite();
  expect(site.addGuestbookEntry(' ', 'Тверь', 'Пустое имя', '01.01.2000')).toBeUndefined();
  // Fifty-one entries go in, 0 to 50; the oldest, 0, drops out, and 50 stands first.
  for (let index = 0; index <= 50; index++) site.addGuestbookEntry(`Гость ${index}`, '', '<b>Чай</b>', '01.01.2000');
  expect(site.entries().map(({ name }) => name)).toEqual(
    Array.from({ length: 50 }, (_, index) => `Гость ${50 - index}`),
  );

  const page = show(site, '/guestbook');
  expect(page.querySelector('.lw-entry p')!.textContent).toBe('<b>Чай</b>');
  const bell = vi.spyOn(window.soundSys!, 'playDing').mockImplementation(() => {});
  // Stands for a full disk: the entry cannot be stored, so the page has to show the error and keep
  // the bell silent.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  page.querySelector<HTMLInputElement>('[name=name]')!.value = 'Нина';
  page.querySelector<HTMLTextAreaElement>('[name=text]')!.value = 'Ку';
  page.querySelector<HTMLElement>('.lw-form button')!.click();
  expect(page.querySelector('.lw-error')!.textContent).toContain('нет места');
  expect(bell).not.toHaveBeenCalled();
  page.remove();
  winManager.closeWindow('lumeway_test');
});

test('the road of a passenger: download, licence, a copy that waits, and the game', () => {
  vi.useFakeTimers();
  const site = new LumewaySite();
  expect(site.installState()).toBe('none');
  site.startDownload('moscow');
  expect(site.installState()).toBe('downloading');
  // The Moscow mirror needs about 6.6 seconds, so 20 are plenty.
  vi.advanceTimersByTime(20_000);
  expect([hasInstaller(), site.installState()]).toEqual([true, 'installer']);

  openSetup();
  wizardNext();
  // This second step is made on the licence page without consent and must change nothing.
  wizardNext();
  expect(setupState()!.step, 'nobody gets past the licence').toBe('license');
  setupState()!.win.body.querySelector<HTMLInputElement>('[type=checkbox]')!.click();
  wizardNext();
  wizardNext();
  // At 300 ms a file, 900 ms make three files.
  vi.advanceTimersByTime(900);
  expect(setupState()).toMatchObject({ step: 'copy', copying: { n: 3 } });
  wizardCancel();
  vi.advanceTimersByTime(3000);
  expect(setupState()!.copying!.n, 'the copy waits for the answer').toBe(3);
  const answer = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === 'Нет')!;
  answer.click();
  vi.advanceTimersByTime(300);
  expect(setupState()!.copying!.n).toBe(4);
  copyFiles(setupState()!); // A second copy takes the place of the first one.
  // Counted from the restart, this stops one file short of the end; had the first copy gone on
  // counting, the wizard would be done too early.
  vi.advanceTimersByTime(300 * (setupFiles.length - 1));
  expect(setupState()!.step).toBe('copy');
  vi.advanceTimersByTime(300);
  expect(setupState()!.step).toBe('done');
  expect(gameManager.isInstalled('lumeway98')).toBe(true);
  wizardCancel();
  expect([setupState(), site.installState()]).toEqual([undefined, 'installed']);
});
