/*
 * Checks the guestbook through what really lands in localStorage, and the page when no wardrobe is
 * present on window.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { PinnetSite } from './site.ts';

const stored = () => JSON.parse(localStorage.getItem('orvane_pinnetfans_guestbook_v1') ?? '[]');
afterEach(() => vi.useRealTimers());

test('the guestbook keeps fifty short entries of 1998, and no blank ones', () => {
  // Months count from 0, so this is 5 March; the site writes 1998 whatever the year.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 5) });
  const site = new PinnetSite();
  expect(site.addGuestbookEntry('x'.repeat(40), ' first ')).toBe(true);
  expect(stored()).toEqual([{ name: 'x'.repeat(30), text: 'first', date: '05.03.1998' }]);
  expect(site.addGuestbookEntry('x', '  ')).toBe(false);
  // With "first" this makes 51 entries, one over the cap, so the oldest falls out and "0" ends up
  // last.
  for (let entry = 0; entry < 50; entry++) site.addGuestbookEntry('x', String(entry));
  expect(stored()).toHaveLength(50);
  expect(stored()[0].text).toBe('49');
  expect(stored()[49].text).toBe('0');
});

test('without the assistant there is a page, but no wardrobe', () => {
  delete window.pinnetWardrobe;
  const site = new PinnetSite();
  expect(site.renderSite(site.baseUrl)).toContain('Гардероб временно недоступен');
  expect(site.equip('crown')).toBe(false);
  site.refresh(); // Nothing is shown anywhere.
});
