/*
 * Runs the archive site against its own page markup and localStorage: saving films, the download
 * calculator, the poll and the visitors' book. The tests share the one exported site object, so
 * its status and calculator input carry over from one to the next. Between tests, localStorage is
 * emptied and spies are restored.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { paths, vfs } from '#shell/files.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { reelvaultSite as site } from './site.ts';

afterEach(() => {
  vi.restoreAllMocks();
  localStorage.clear();
});

test('a film is saved once, however often it is fetched', () => {
  expect([site.saveClip('gull'), site.saveClip('gull'), site.saveClip('none')]).toEqual([true, true, false]);
  expect(vfs.readFile([...paths.documents, 'Мои видео'], 'CHAIKA.MPG')).toBe('content/reelvault/CHAIKA.mp4');
  expect(JSON.parse(localStorage.getItem('orvane_downloaded_videos') ?? '')).toEqual(['CHAIKA.MPG']);
  // Two successful saves raise the counter twice, though the file list holds one name: 1511 + 2 =
  // 1513.
  expect(site.renderSite(`${site.baseUrl}/clip/gull`)).toContain('<td>1513</td>');
  // One failing keepFile makes saveClip return early with the no-space status.
  vi.spyOn(vfs, 'keepFile').mockReturnValueOnce(undefined);
  expect(site.saveClip('gull')).toBe(false);
  expect(site.status).toContain('не записан');
});

test('a film goes on while it is fetched', () => {
  const container = document.createElement('div');
  container.innerHTML = site.renderSite(`${site.baseUrl}/clip/piano`);
  site.attachEvents({} as WindowRecord, container);
  const screen = container.querySelector('canvas');
  container.querySelector<HTMLElement>('[data-save]')!.click();
  // The same canvas element must survive, since a redrawn page would start the film over.
  expect(container.querySelector('canvas')).toBe(screen);
  expect(container.querySelector('.reelvault-facts')!.textContent).toContain('1205');
  expect(container.querySelector('.reelvault-display')!.textContent).toContain('ROYAL.MPG сохранён');
});

test.each([
  ['4,5', '4,5 МБ через «Модем 33 600»: около 22 мин.'],
  ['0', 'Введите размер файла в мегабайтах, например 4,5.'],
  ['много', 'Введите размер файла в мегабайтах, например 4,5.'],
])('the calculator takes %s', (mb, answer) => {
  site.calc = { mb, modem: 'm33' };
  expect(site.calcResult()).toBe(answer);
});

test('one vote, and entries that are answered', () => {
  // A stored id that matches no option counts as no vote, so gull is still accepted, and piano
  // then changes nothing.
  localStorage.setItem('orvane_reelvault_poll_v1', JSON.stringify({ voted: 'gone' }));
  expect(site.pollState().voted).toBeNull();
  expect(site.vote('gull').voted).toBe('gull');
  expect(site.vote('piano').voted).toBe('gull');
  expect(site.addEntry('x'.repeat(31), 'm56', 'none', ' Когда? ')).toMatchObject({
    clip: null,
    nick: 'x'.repeat(30),
    text: 'Когда?',
  });
  expect(site.addEntry('', '', '', ' ')).toBeNull();
});
