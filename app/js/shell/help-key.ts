import { programOfWindow } from './program-of-window.ts';
import { isCovered } from './windows/keys.ts';
import { winManager } from './windows.ts';

/** F1 that neither a program nor the assistant has answered opens help at the topic about the program in front. */
window.addEventListener('keydown', (event) => {
  const { key, ctrlKey, altKey, shiftKey, repeat, defaultPrevented } = event;
  if (key !== 'F1' || ctrlKey || altKey || shiftKey) return;
  event.preventDefault(); // The browser has help of its own.
  if (defaultPrevented || repeat || isCovered()) return;
  const active = winManager.windows.get(winManager.activeWindowId ?? '');
  window.appDialogs?.openHelp(active && programOfWindow(active)?.id);
});
