/*
 * Checks how stages start and end, and how firmware settings turn into scores. The animation is
 * replaced by a stub that collects the end callbacks, so a stage finishes exactly when the test
 * calls one.
 */
import { expect, test, vi } from 'vitest';
import { defaultSettings } from '#shell/firmware/settings.ts';
import { AppBenchmoor } from './benchmoor.ts';
import { measure, totalScore } from './results.ts';

test('an unknown stage runs the processor, and only the last one started ends with a sound', () => {
  const bench = new AppBenchmoor();
  const ends: (() => void)[] = [];
  const animate = vi.spyOn(bench, 'animateStage').mockImplementation((_key, _caption, _duration, end) => {
    ends.push(end);
  });
  const stop = vi.spyOn(bench, 'stopBenchAnimation');
  bench.runSingleStage('3d');
  // Every plain object inherits `constructor`, so a lookup without an own-property check would
  // take it for a stage.
  bench.runSingleStage('constructor');
  expect(animate).toHaveBeenLastCalledWith('cpu', 'CPU / FPU SIMD FRACTAL', 1300, expect.any(Function));
  // Each start first stops whatever ran before, even when nothing did.
  expect(stop).toHaveBeenCalledTimes(2);
  expect(bench).toMatchObject({ running: true, activeMetric: 'cpuInt' });
  ends[1]?.();
  expect(bench.running).toBe(false);
  expect(bench.results.cpuInt).toBeGreaterThan(700);
});

test('the firmware decides how fast the machine is', () => {
  const set = (part: 'features' | 'chipset', change: object) => ({
    ...defaultSettings,
    [part]: { ...defaultSettings[part], ...change },
  });
  const speed = (settings = defaultSettings) => measure('cpuInt', settings, 0.5);
  expect(speed(set('chipset', { hostClock: '100 MHz' }))).toBeGreaterThan(speed() * 1.4);
  // The internal cache alone brings a factor of 0.18, which is below a quarter.
  expect(speed(set('features', { internalCache: 'Disabled' }))).toBeLessThan(speed() / 4);
  expect(totalScore({ cpuInt: 812 })).toBeUndefined();
  // Each result equals its usual value, so all shares are 1.
  expect(totalScore({ cpuInt: 812, video2d: 74, video3d: 33.4, diskIo: 5120 })).toBe(1000);
});
