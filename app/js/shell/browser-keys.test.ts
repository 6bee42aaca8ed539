/*
 * Presses real keys in the browser against two open windows and reads the page's selection.
 */
import { afterEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import './browser-keys.ts';
import { winManager } from './windows.ts';

afterEach(() => winManager.closeAllWindows());

test('Ctrl+A selects the text of the window in front and of no other', async () => {
  const text = (words: string) => `<b>Label</b><p style="user-select: text">${words}</p>`;
  winManager.createWindow({ id: 'a', content: text('first window') });
  winManager.createWindow({ id: 'b', content: text('second <i>window</i>') });
  await userEvent.keyboard('{Control>}a{/Control}');
  expect(getSelection()?.toString()).toBe('second window');
  // The last selection was made in the other window; it must not decide what is selected in this
  // one.
  winManager.bringToTop('a');
  await userEvent.keyboard('{Control>}a{/Control}');
  expect(getSelection()?.toString()).toBe('first window');
});
