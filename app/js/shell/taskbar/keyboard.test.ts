import { afterEach, beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../desktop.ts';
import '../taskbar.ts';
import { make } from '../controls/make.ts';
import { winManager } from '../windows.ts';
import './keyboard.ts';

afterEach(() => winManager.closeAllWindows());

beforeEach(() => document.getElementById('bios-post-screen')?.classList.remove('active'));
test('Tab leads around the bar and to the assistant, the arrows along its groups, Escape back to the window', async () => {
  for (const id of ['a', 'b']) winManager.createWindow({ id, title: id });
  const answer = Object.assign(make('button', '', 'Hello!'), { id: 'answer' });
  const balloon = make('div', 'pinnet-balloon', make('button', 'pinnet-close'), answer);
  document.body.append(balloon);
  document.getElementById('start-button')?.focus();
  const reached: string[] = [];
  for (const key of ['{Tab}', '{Tab}', '{ArrowLeft}', '{Tab}', '{Tab}', '{Tab}', '{Tab}', '{Escape}']) {
    await userEvent.keyboard(key);
    const { id, className } = document.activeElement as HTMLElement;
    reached.push(id || (className.split(' ')[0] ?? ''));
  }
  expect(reached).toEqual([
    'quick-launch-btn',
    'taskbar-btn-b',
    'taskbar-btn-a',
    'tray-icon',
    'answer',
    'desktop-icons',
    'start-button',
    'win-window',
  ]);
  winManager.closeAllWindows();
  expect(document.activeElement?.id).toBe('desktop-icons');
  const off = document.getElementById('shutdown-screen');
  (document.activeElement as HTMLElement).blur();
  off?.classList.add('active');
  await userEvent.keyboard('{Home}');
  expect(document.activeElement).toBe(document.body); // Behind the switched-off screen nobody hears the keys.
  off?.classList.remove('active');
});
