/*
 * Checks who gets to answer F1: the program in front, a menu shortcut, the assistant or the help
 * window. Importing help-key.ts installs the listener under test, and real key presses travel
 * through real windows to reach it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { menuBar } from './controls/menu-bar.ts';
import './display.ts';
import './help-key.ts';
import { registerProgram } from './programs.ts';
import { winManager } from './windows.ts';

const openHelp = vi.spyOn(window.appDialogs, 'openHelp').mockResolvedValue();
afterEach(() => {
  winManager.closeAllWindows();
  // Clears the counted calls, on which the second test relies when it expects none.
  openHelp.mockClear();
  delete window.appPinnet;
});

test('F1 opens help about the program in front, unless that one has answered', async () => {
  document.getElementById('bios-post-screen')?.classList.remove('active');
  registerProgram({ id: 'ledger', title: 'ledger', icon: 'ledger', open: () => {} });
  const { element } = winManager.createWindow({ id: 'app_ledger_1' });
  await userEvent.keyboard('{F1}');
  expect(openHelp).toHaveBeenCalledExactlyOnceWith('ledger');
  // The window element hears the key before the listener on window, which then finds the default
  // prevented and opens nothing; the count stays at one.
  element.addEventListener('keydown', (event) => event.preventDefault());
  await userEvent.keyboard('{F1}');
  expect(openHelp).toHaveBeenCalledOnce();
});

test('the assistant hears F1 only when no menu of the program in front has it', async () => {
  const answerHelpKey = vi.fn(() => true);
  window.appPinnet = { answerHelpKey };
  const action = vi.fn();
  const { body, life } = winManager.createWindow({ id: 'app_ledger_2' });
  await userEvent.keyboard('{F1}');
  expect(answerHelpKey).toHaveBeenCalledOnce();
  const menus = () => [{ label: 'Help', items: [{ label: 'Keys', shortcut: 'F1', action }] }];
  body.append(menuBar({ shortcuts: true, menus }, life).element);
  await userEvent.keyboard('{F1}');
  expect(action).toHaveBeenCalledOnce();
  // Still the one call from the first press, as the menu took the second.
  expect(answerHelpKey).toHaveBeenCalledOnce();
  expect(openHelp).not.toHaveBeenCalled();
});
