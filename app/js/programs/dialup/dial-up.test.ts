/*
 * Drives AppDialUp through whole calls on fake timers, with a fixed source of chance in place of
 * Math.random. Each test moves the clock by seconds and compares the state, window.isOnline and
 * the announced changes. The changes array is shared and emptied before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/texts-common.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { AppDialUp } from './dial-up.ts';
import { costOf, durationText, kilobytes } from './readings.ts';

const changes: boolean[] = [];
window.addEventListener('connectivity-changed', (event) => changes.push((event as CustomEvent).detail.isOnline));
const layer = (state: string, agreed: boolean) =>
  ({ state, hasConsent: () => agreed, setConsent: vi.fn() }) as unknown as NonNullable<Window['Orvanet']>;
let app: AppDialUp;
const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);

beforeEach(() => {
  vi.useFakeTimers();
  delete window.isOnline;
  changes.length = 0;
  // 0.9 lies above the busy share of every provider, the highest being 0.6, so each call is
  // answered.
  app = new AppDialUp(() => 0.9);
});
afterEach(() => {
  // Hanging up comes before the return to real timers, so no call outlives its test.
  app.hangUp();
  winManager.closeAllWindows();
  vi.useRealTimers();
});

test('a call ends in a connection that everybody hears of, and so does hanging up', () => {
  app.connect();
  pass(5);
  expect([app.state, window.isOnline]).toEqual(['dialling', undefined]);
  pass(20);
  expect([app.state, window.isOnline, changes]).toEqual(['connected', true, [true]]);
  app.hangUp();
  expect([app.state, window.isOnline, changes]).toEqual(['disconnected', false, [true, false]]);
});

test('hanging up while the modems talk makes no connection', () => {
  app.connect();
  pass(6);
  app.hangUp();
  pass(30);
  expect([app.state, changes]).toEqual(['disconnected', []]);
});

test('a busy line is called again until somebody answers', () => {
  // The night provider is busy below 0.6: two draws of 0 give two busy signals, and the third,
  // 0.9, gets through.
  const calls = [0, 0, 0.9];
  app = new AppDialUp(() => calls.shift() ?? 0.9);
  app.changeOptions({ provider: 'night' });
  app.connect();
  pass(12);
  expect(app.state).toBe('dialling');
  pass(40);
  expect(app.state).toBe('connected');
});

test('refusing the network of friends dials nothing; a network that stays away is reported as busy', () => {
  app.changeOptions({ provider: 'orvanet' });
  window.Orvanet = layer('offline', false);
  app.connect();
  const buttons = [...document.querySelectorAll<HTMLElement>('.win-window.is-dialog button')];
  buttons.find((button) => button.textContent === t('orvanet.notNow'))!.click();
  expect([app.state, window.isOnline]).toEqual(['disconnected', undefined]);

  window.Orvanet = layer('offline', true);
  app.connect();
  // Long enough for the dialling and the 12 seconds of patience after it.
  pass(40);
  expect([app.state, changes]).toEqual(['disconnected', []]);

  window.Orvanet = layer('online', true);
  app.connect();
  pass(16);
  expect(app.state).toBe('connected');
  delete window.Orvanet;
});

test('readings', () => {
  expect([59_999, 60_000, 6_000_000].map(durationText)).toEqual(['00:59', '01:00', '100:00']);
  // 1536 bytes are 1.5 kilobytes and round up to 2; 511 fall just short of a half and give 0.
  expect([1536, 511].map(kilobytes)).toEqual([2, 0]);
  // 61 seconds count as two minutes: 2 × 1.5 = 3, halved at three in the morning to 1.5.
  expect(costOf(1.5, new Date(1998, 11, 1, 3), 61_000)).toBe(1.5);
});
