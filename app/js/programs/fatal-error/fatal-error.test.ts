/*
 * Raises the error screen over a focused field in an open window, ends it with a key, and checks
 * that focus, active window and key listeners come through untouched.
 */
import { expect, test, vi } from 'vitest';
import { winManager } from '#shell/windows.ts';
import { AppBSOD } from './app.ts';

test('any key leads back to a desktop that has noticed nothing', async () => {
  const field = document.createElement('input');
  winManager.createWindow({ id: 'app_letter', content: field });
  field.focus();
  const heard = vi.fn();
  field.addEventListener('keydown', heard);
  const onBSOD = vi.fn();
  window.appPinnet = { onBSOD };
  const screen = () => document.querySelector('.fatal-error');
  const press = (repeat = false) =>
    (screen() ?? field).dispatchEvent(new KeyboardEvent('keydown', { key: 'a', bubbles: true, repeat }));

  const fatal = new AppBSOD();
  await fatal.show();
  expect([screen()?.textContent?.includes('0E'), winManager.activeWindowId]).toEqual([true, null]);
  press(); // Still the key that led here.
  expect(screen()).not.toBeNull();
  // The screen is deaf for its first 400 ms, so each poll presses again; the press that ends it is
  // swallowed too, which keeps the field from hearing it.
  await expect.poll(() => (press(), screen())).toBeNull();
  expect(heard).not.toHaveBeenCalled();
  expect([document.activeElement, winManager.activeWindowId]).toEqual([field, 'app_letter']);
  expect(onBSOD.mock.calls).toEqual([[true], [false]]);
});
