import { programOfWindow } from './program-of-window.ts';
import { isCovered } from './windows/keys.ts';
import { winManager } from './windows.ts';

/**
 * F1 belongs to the program in front, then to the assistant; what neither has answered opens help at the topic about the
 * program. Menu bars listen on the document, so the assistant is asked here, after all of them.
 */
window.addEventListener('keydown', (event) => {
  const { key, ctrlKey, altKey, shiftKey, repeat, defaultPrevented } = event;
  if (key !== 'F1' || ctrlKey || altKey || shiftKey) return;
  event.preventDefault(); // The browser has help of its own.
  if (defaultPrevented || repeat || isCovered()) return;
  if (window.appPinnet?.answerHelpKey?.()) return;
  const active = winManager.windows.get(winManager.activeWindowId ?? '');
  window.appDialogs?.openHelp(active && programOfWindow(active)?.id);
});
