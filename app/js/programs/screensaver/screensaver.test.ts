/*
 * Checks the delay read from storage, the start and end of the screen saver, and two pieces of
 * geometry used for the pipes. Time is faked: the saver counts with a one-second interval, so
 * advancing the clock by 1000 milliseconds is one tick.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { shadeAt } from './savers/pipes-raster.ts';
import { project } from './savers/pipes-space.ts';
import { AppScreensaver } from './screensaver.ts';

const settingsKey = 'orvane_display_settings';
const customKey = 'orvane_custom_screensaver_timeout';

beforeEach(() => {
  document.body.replaceChildren(); // Else the self-test would be on the screen.
  localStorage.clear();
  // Has to come before a saver is made, because its constructor starts the interval.
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

/**
 * A stored number counts only with the custom key. Zero falls back to 3 minutes, -4 is raised to
 * 1, and the broken record throws while being parsed, which leaves the 180 set beforehand.
 */
const delays: [name: string, stored: object | string | undefined, isCustom: boolean, seconds: number][] = [
  ['nothing stored', undefined, false, 180],
  ['ten minutes that nobody chose', { screensaverTimeout: 10 }, false, 180],
  ['ten minutes', { screensaverTimeout: 10 }, true, 600],
  ['no minutes', { screensaverTimeout: 0 }, true, 180],
  ['less than one', { screensaverTimeout: -4 }, true, 60],
  ['a record that cannot be read', '{', true, 180],
];
for (const [name, stored, isCustom, seconds] of delays) {
  test(`the delay with ${name}`, () => {
    if (stored !== undefined) {
      localStorage.setItem(settingsKey, typeof stored === 'string' ? stored : JSON.stringify(stored));
    }
    if (isCustom) localStorage.setItem(customKey, '1');
    expect(new AppScreensaver().timeoutSeconds).toBe(seconds);
  });
}

test('it starts after the delay, ends by a touch, and counts anew', () => {
  const saver = new AppScreensaver();
  vi.advanceTimersByTime(100_000);
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'a' }));
  // The key set the count back to 0, so this ends at 179, one tick short.
  vi.advanceTimersByTime(179_000);
  expect(saver.isActive).toBe(false);
  vi.advanceTimersByTime(1000);
  expect(saver.isActive).toBe(true);
  window.dispatchEvent(new MouseEvent('mousemove', { screenX: 5 }));
  expect(saver).toMatchObject({ isActive: false, idleTime: 0 });
});

test('a gamepad keeps it away and wakes the machine, one that lies there does not', () => {
  // The spy hands out this same object each time, so changing its fields below is what moves the
  // pad.
  const pad = { axes: [0, 0.04], buttons: [{ pressed: false }] };
  vi.spyOn(navigator, 'getGamepads').mockReturnValue([pad as unknown as Gamepad]);
  const saver = new AppScreensaver();
  vi.advanceTimersByTime(100_000);
  // The first tick already counted as a touch, as the state differed from the empty one. This move
  // resets the count again, at tick 101, which leaves 99 after 200.
  pad.axes = [-1, 0];
  vi.advanceTimersByTime(100_000);
  expect(saver.isActive).toBe(false);
  // Axes are doubled and rounded, so -0.96 is still -2 and 0.05 still 0. Nothing has changed, and
  // the count runs on past 180.
  pad.axes = [-0.96, 0.05];
  vi.advanceTimersByTime(100_000);
  expect(saver.isActive).toBe(true);
  pad.buttons = [{ pressed: true }];
  vi.advanceTimersByTime(1000);
  expect(saver.isActive).toBe(false);
  vi.restoreAllMocks();
});

test('without a saver the screen stays as it is', () => {
  localStorage.setItem(settingsKey, JSON.stringify({ screensaverMode: 'none' }));
  const saver = new AppScreensaver();
  vi.advanceTimersByTime(3_600_000);
  expect(saver.isActive).toBe(false);
});

test('the light on a ball goes from its highlight to its rim', () => {
  expect(shadeAt(-0.32, -0.35)).toBe(0);
  for (const angle of [0, 1, 2.5, 4]) expect(shadeAt(Math.cos(angle), Math.sin(angle))).toBeCloseTo(1);
});

test('the middle of the box stands in the middle of the screen, and nothing comes nearer than the nearest depth', () => {
  const grid = { gridX: 3, gridY: 3, gridZ: 3, cellSize: 40, occupied: new Set<string>() };
  const camera = { yaw: 0.7, pitch: 0.3, camDist: 800, focalLength: 400, cx: 100, cy: 50, pipeRadius: 10 };
  // Cell 1 of 3 lies at (1 - 1.5 + 0.5) × 40 = 0 on each axis, so no rotation moves it. The scale
  // is 400 / 800.
  expect(project([1, 1, 1], grid, camera)).toMatchObject({ x: 100, y: 50, zs: 800, scale: 0.5, radius: 5 });
  // With the camera in the middle of the box the depth would be 0; it is held at 100.
  expect(project([1, 1, 1], grid, { ...camera, camDist: 0 }).zs).toBe(100);
});
