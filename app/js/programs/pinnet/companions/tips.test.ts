/*
 * Tests when a tip is given, kept waiting or refused, with a clock that the tests move themselves.
 * Each test makes its own `PinnetTips`, but the assistant, its options and the talk are shared, so
 * the setup and some tests put them back into a known condition. A second instance within a test
 * stands for a later start, since it reads what the first one saved.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { winManager } from '#shell/windows.ts';
import { pinnetOptions } from '../options.ts';
import { appPinnet } from '../pinnet.ts';
import './small-talk.ts';
import { pinnetTalk } from './talk.ts';
import { PinnetTips } from './tips.ts';

const bulbSound = vi.fn();
const ids = ['many-windows', 'boss-key', 'notepad-f5', 'long-session', 'night', 'ask-f1'];
const waiting = (tips: PinnetTips) => tips.pending.map(({ id }) => id);

beforeEach(() => {
  // Only timeouts and the date are faked. Noon keeps the tip for the small hours from appearing in
  // `tick`.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], now: new Date(2021, 3, 5, 12) });
  window.soundSys = { playPinnetBulb: bulbSound } as unknown as Window['soundSys'];
  bulbSound.mockClear();
  appPinnet.annoyance = 'normal';
  appPinnet.show({ instant: true });
  appPinnet.hideBalloon();
});
afterEach(() => vi.useRealTimers());

test('four tips wait at most, and the next one says how many follow', () => {
  // A hidden assistant cannot open a balloon, so each tip has to wait.
  appPinnet.hide({ instant: true });
  const tips = new PinnetTips();
  for (const id of ids) expect(tips.trigger(id)).toBe(true);
  // Six tips came, so the first two were pushed out. `showNext` takes one of the four left, hence
  // the 3 in the button.
  expect(waiting(tips)).toEqual(ids.slice(2));
  appPinnet.show({ instant: true });
  tips.showNext();
  expect(appPinnet.balloon.textContent).toContain('Следующий совет (3)');
});

test('a tip comes again after its time, a muted one never', () => {
  const tips = new PinnetTips();
  // No cooldown is given, so 60 minutes apply: refused after 59, accepted after one more.
  tips.catalog.test = { text: 'x' };
  expect(tips.trigger('test')).toBe(true);
  // Emptied because a tip still waiting would be refused for that reason alone.
  tips.pending.length = 0;
  vi.advanceTimersByTime(59 * 60_000);
  expect(tips.trigger('test')).toBe(false);
  vi.advanceTimersByTime(60_000);
  expect(tips.trigger('test')).toBe(true);
  tips.pending.length = 0;
  tips.mute('test');
  // Longer than the cooldown, so only the muting can explain the refusal.
  vi.advanceTimersByTime(90 * 60_000);
  const later = new PinnetTips();
  later.catalog.test = { text: 'x' };
  expect(later.trigger('test')).toBe(false);
  later.resetMuted();
  expect(later.trigger('test')).toBe(true);
});

/**
 * Columns: way of showing, annoyance, whether the assistant is visible, tips left waiting, sounds
 * played. The balloon is expected open exactly when nothing waits.
 */
const manners = [
  ['bulb', 'normal', true, 1, 1],
  ['balloon', 'normal', true, 0, 0],
  ['bulb', 'chaos', true, 0, 0],
  ['balloon', 'quiet', true, 1, 0],
  ['bulb', 'normal', false, 1, 0],
] as const;
for (const [mode, level, isVisible, waits, sounds] of manners) {
  test(`${isVisible ? 'shown' : 'hidden'}, ${level}, tips by ${mode}`, () => {
    pinnetOptions.set('tipsMode', mode);
    appPinnet.annoyance = level;
    if (!isVisible) appPinnet.hide({ instant: true });
    const tips = new PinnetTips();
    tips.trigger('ask-f1');
    expect(tips.pending).toHaveLength(waits);
    expect(appPinnet.balloonOpen).toBe(!waits);
    expect(bulbSound).toHaveBeenCalledTimes(sounds);
    // The options are shared, so the later tests need this value back.
    pinnetOptions.set('tipsMode', 'bulb');
  });
}

test('the tip of the day begins with the second start and comes once a day', () => {
  const tips = new PinnetTips();
  pinnetTalk.state.visits = 1;
  expect(tips.tipOfDay()).toBe(false);
  pinnetTalk.state.visits = 2;
  expect(tips.tipOfDay()).toBe(true);
  // The new instance finds the day in storage and refuses.
  expect(new PinnetTips().tipOfDay()).toBe(false);
});

test('windows and time give rise to tips', () => {
  const tips = new PinnetTips();
  tips.onWindowOpened('app_notepad_1');
  expect(waiting(tips)).toEqual([]);
  tips.onWindowOpened('app_notepad_2');
  // A desk game, so it must not start the timer for 'boss-key'; the nine seconds that follow prove
  // it.
  tips.onWindowOpened('app_minesweeper');
  vi.advanceTimersByTime(9000);
  expect(waiting(tips)).toEqual(['notepad-f5']);
  tips.onWindowOpened('app_wastrel2');
  vi.advanceTimersByTime(9000);
  // Only second 600 brings the tip; its neighbours must not add another.
  for (const second of [599, 600, 601]) tips.tick(second);
  expect(waiting(tips)).toEqual(['notepad-f5', 'boss-key', 'ask-f1']);
  winManager.closeAllWindows();
});

test('whoever asks for a tip gets one', () => {
  const tips = new PinnetTips();
  // Nothing waits, so only the forced call shows something.
  expect(tips.showNext()).toBe(false);
  expect(tips.showNext(true)).toBe(true);
  expect(appPinnet.balloon.textContent).toContain('Совет');
});
