import { expect, test } from 'vitest';
import './lost-server.ts';
import './texts-common.ts';
import { winManager } from './windows.ts';

test('a program that cannot be loaded is told of once, and again after that was read', () => {
  const fail = () => window.dispatchEvent(new Event('vite:preloadError', { cancelable: true }));
  fail();
  fail();
  expect(winManager.windows.size).toBe(1);
  winManager.closeAllWindows();
  fail();
  expect(winManager.windows.size).toBe(1);
  winManager.closeAllWindows();
});
