import { afterEach, expect, test, vi } from 'vitest';
import { startClock } from './idling.ts';
import type { AppPinnet } from './pinnet.ts';

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('hours that the computer slept through bring no tips, minutes in the background do', () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'performance'] });
  const tick = vi.fn();
  window.pinnetTips = { tick } as unknown as NonNullable<Window['pinnetTips']>;
  const clock = performance.now.bind(performance);
  let away = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => clock() + away);
  const reached = (seconds: number) => {
    away += seconds * 1000;
    vi.advanceTimersByTime(1000);
    return tick.mock.lastCall?.[0];
  };
  startClock({ running: false } as AppPinnet);
  expect([reached(0), reached(59), reached(36_000), reached(0)]).toEqual([1, 61, 61, 62]);
});
