/*
 * Runs the shutdown against the real window manager, with fake timers and with stubs for firmware
 * and sound. The tests share one appShutdown, whose running flag and wait screen outlive a single
 * test. That is why the cleanup first lets a pending sequence finish and only then closes the
 * windows and restores the real clock.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import './texts-common.ts';
import { appShutdown } from './shutdown.ts';
import { t } from './texts.ts';
import { winManager } from './windows.ts';

const firmware = { startPost: vi.fn(), openSetup: vi.fn() };
const sound = { playShutdown: vi.fn(), playStartup: vi.fn(), playDing: vi.fn() };
const isGoingDown = () => document.body.classList.contains('win-shutting-down');
const isWaiting = () => appShutdown.ensureWaitScreen().classList.contains('active');
const isDimmed = () => document.querySelector('.dim-overlay') !== null;
/**
 * Without a button of that text nothing is clicked and nothing fails here; the later expectations
 * have to notice.
 */
const answer = (text: string) =>
  [...document.querySelectorAll<HTMLButtonElement>('.message button')]
    .find((found) => found.textContent === text)
    ?.click();

/** A window with unsaved work, that may go once it was asked and said so. */
function openEditor(id: string, agrees: boolean) {
  const editor = winManager.createWindow({ id });
  // An ordinary close is refused for good, so the window can only go once the shutdown has cleared
  // this handler.
  editor.beforeClose = () => false;
  editor.askBeforeShutdown = vi.fn(async () => agrees);
  return editor;
}
/**
 * One millisecond also lets pending promises run, enough for a question box to open.
 */
const settled = () => vi.advanceTimersByTimeAsync(1);

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('biosEngine', firmware);
  vi.stubGlobal('soundSys', sound);
});
afterEach(async () => {
  // Longer than the 4800 ms sequence, so the running flag is free again for the next test.
  await vi.advanceTimersByTimeAsync(6000);
  // Windows that still refuse would survive closeAllWindows and leak into the next test.
  for (const opened of winManager.windows.values()) opened.beforeClose = undefined;
  winManager.closeAllWindows();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

test('the desktop dims, the sound plays, the wait screen hides the emptying, and the end follows', async () => {
  winManager.createWindow({ id: 'app_a' });
  const done = vi.fn();
  appShutdown.runShutdownSequence(done);
  const moments: unknown[] = [];
  // The steps add up to 349, 350, 1599, 1600, 4799 and 4800 ms: one look just before and one right
  // at each of the three timers.
  for (const time of [349, 1, 1249, 1, 3199, 1]) {
    await vi.advanceTimersByTimeAsync(time);
    const heard = sound.playShutdown.mock.calls.length;
    moments.push([isDimmed(), isGoingDown(), heard, isWaiting(), winManager.windows.size, done.mock.calls.length]);
  }
  expect(moments).toEqual([
    [true, true, 0, false, 1, 0],
    [true, true, 1, false, 1, 0],
    [true, true, 1, false, 1, 0],
    [false, true, 1, true, 0, 0],
    [false, true, 1, true, 0, 0],
    [false, false, 1, false, 0, 1],
  ]);
});

test.each([
  ['restart', 1, 0],
  ['bios', 0, 1],
] as const)('%s ends in the self-test %i times, in the setup %i times', async (action, tests, setups) => {
  appShutdown.executeAction(action);
  // The flag is set before the first await, so even a call made in the same tick is refused.
  appShutdown.executeAction('shutdown'); // Ignored: one is under way.
  await vi.advanceTimersByTimeAsync(5000);
  expect([firmware.startPost.mock.calls.length, firmware.openSetup.mock.calls.length]).toEqual([tests, setups]);
});

describe('unsaved work', () => {
  test('one refusal leaves everything open and every question in place', async () => {
    const refuses = openEditor('app_a', false);
    openEditor('app_b', true);
    expect(await appShutdown.executeAction('restart')).toBe(false);
    expect(refuses.askBeforeShutdown).toHaveBeenCalledOnce();
    // Both windows must survive this: after a refusal their beforeClose handlers are still there,
    // even that of a window that would have agreed.
    winManager.closeAllWindows();
    expect([isGoingDown(), winManager.windows.size]).toEqual([false, 2]);
  });

  test('who has agreed is closed without a further question', async () => {
    openEditor('app_a', true);
    appShutdown.executeAction('restart');
    await vi.advanceTimersByTimeAsync(5000);
    expect([winManager.windows.size, firmware.startPost.mock.calls.length]).toEqual([0, 1]);
  });

  test('a window that only refuses to close is ended on request', async () => {
    // With no askBeforeShutdown and no box of its own, this window leads to the End Now question.
    winManager.createWindow({ id: 'app_a' }).beforeClose = () => false;
    appShutdown.executeAction('restart');
    await settled();
    answer(t('shutdown.endNow'));
    await vi.advanceTimersByTimeAsync(5000);
    expect(winManager.windows.size).toBe(0);
  });
});
