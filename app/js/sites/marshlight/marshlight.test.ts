/*
 * Checks counting, stored posts, text wrapping and game states by calling the site's methods
 * directly. Most tests share one instance, while the visit test builds two more because the count
 * moves with a new instance. Storage is cleared after each test, so posts and hits do not carry
 * over.
 */
import { afterEach, expect, test } from 'vitest';
import { MarshlightSite } from './site.ts';

afterEach(() => localStorage.clear());
const site = new MarshlightSite();

test('a visit counts once a start of the machine', () => {
  const first = new MarshlightSite();
  expect([first.visitorNumber(), first.visitorNumber(), new MarshlightSite().visitorNumber()]).toEqual([
    27401, 27401, 27402,
  ]);
});

test('an empty radio log is filled again', () => {
  localStorage.setItem('orvane_marshlight_radio_posts_v1', '[]');
  expect(site.loadRadioPosts().length).toBeGreaterThan(3);
});

test('download times', () => {
  // 12.5 MB is 13,107,200 bytes; at 1440 bytes a second that takes 9102.2 seconds.
  expect(Math.round(site.downloadTimes('12,5')[0]?.seconds ?? 0)).toBe(9102);
  expect(site.downloadTimes('много')[0]?.seconds).toBe(0);
});

test('memoranda become plain text', () => {
  const word = 'а'.repeat(90);
  const full = 'б'.repeat(76);
  expect(site.wrapText(`${full}\n\n${word} раз два`).split('\n')).toEqual([full, '', word, 'раз два']);
  expect(site.devlogStamp({ date: '14.11.1998' }, 0)).toBe('14-Nov-1998 18:42');
  // Month 13 falls back to Nov, and index 5 wraps to the second time.
  expect(site.devlogStamp({ date: '14.13.1998' }, 5)).toBe('14-Nov-1998 21:07');
});

test('the state of a game', () => {
  const game = {
    gmId: 'x',
    folder: 'X',
    exe: 'X.EXE',
    priceDisplay: '$1',
    isInstalled: true,
    isDemo: true,
    isPurchased: true,
  };
  expect(site.gameStatusText(game)).toBe('Установлено: C:\\Games\\X\\X.EXE');
  expect(site.renderGameButtons(game)).not.toContain('Страница в Gantry');
  expect(site.gameStatusText({ ...game, isInstalled: false, isDemo: false })).toContain('Куплено');
});
