import { beforeEach, expect, test } from 'vitest';
import { winManager } from '#shell/windows.ts';
import { AppMonTest } from './montest.ts';
import { patterns } from './patterns.ts';
import { openMonitorTest } from './window.ts';

let monitor: AppMonTest;
const stage = () => document.getElementById('app_montest-stage')!;
beforeEach(() => {
  winManager.closeAllWindows();
  monitor = new AppMonTest();
  openMonitorTest(monitor);
});

test('an unknown pattern is the first one; the stage fills the screen and comes back', () => {
  monitor.openPattern('nobody');
  expect(monitor.activePattern).toBe(patterns[0]);
  monitor.toggleFullscreen();
  expect(stage().parentElement).toBe(document.body);
  monitor.closePattern();
  expect(stage().className).toBe('montest-stage');
  expect(monitor).toMatchObject({ activePattern: undefined, isFullscreen: false });
  monitor.openPattern('focus');
  monitor.toggleFullscreen();
  winManager.closeAllWindows();
  expect(stage()).toBeNull();
});

test('moiré lines are one pixel wide, on every second column', () => {
  monitor.openPattern('moire');
  const context = stage().querySelector('canvas')!.getContext('2d')!;
  const row = context.getImageData(0, 5, 6, 1).data.filter((_, index) => index % 4 === 0);
  expect([...row]).toEqual([255, 0, 255, 0, 255, 0]);
});
