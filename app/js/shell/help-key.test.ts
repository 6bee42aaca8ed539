import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import './display.ts';
import './help-key.ts';
import { registerProgram } from './programs.ts';
import { winManager } from './windows.ts';

const openHelp = vi.spyOn(window.appDialogs, 'openHelp').mockResolvedValue();
afterEach(() => {
  winManager.closeAllWindows();
  openHelp.mockClear();
});

test('F1 opens help about the program in front, unless that one has answered', async () => {
  document.getElementById('bios-post-screen')?.classList.remove('active');
  registerProgram({ id: 'ledger', title: 'ledger', icon: 'ledger', open: () => {} });
  const { element } = winManager.createWindow({ id: 'app_ledger_1' });
  await userEvent.keyboard('{F1}');
  expect(openHelp).toHaveBeenCalledExactlyOnceWith('ledger');
  element.addEventListener('keydown', (event) => event.preventDefault());
  await userEvent.keyboard('{F1}');
  expect(openHelp).toHaveBeenCalledOnce();
});
