import type { WindowManager } from '../windows.ts';
import { hasAccessKeys, pressAccessKey } from './access-keys.ts';
import { keepTabInside } from './focus.ts';

/** True while another screen of the machine covers the desktop. */
export const isCovered = (): boolean =>
  document.querySelector('.bios-screen.active, .full-screen.active, .win-shutting-down') !== null;

/** Browsers and the systems around them keep some keys for themselves, so each has a second one. */
const switches = ({ key, altKey, ctrlKey }: KeyboardEvent) => (altKey && key === 'Tab') || (ctrlKey && key === 'F6');
const closes = ({ key, altKey, ctrlKey }: KeyboardEvent) => (altKey || ctrlKey) && key === 'F4';

/** On a button, which takes no text, a letter works without Alt. */
const asksForLetter = ({ altKey, ctrlKey, target }: KeyboardEvent) =>
  !ctrlKey && (altKey || (target as HTMLElement).matches('button, input[type="radio"], input[type="checkbox"]'));

export function serveKeys(manager: WindowManager): void {
  const claim = (event: KeyboardEvent) => {
    event.preventDefault();
    event.stopPropagation();
  };
  const switcher = manager.altTabState;

  // Before any program sees them.
  const first = (event: KeyboardEvent) => {
    if (isCovered()) return;
    if (switches(event)) {
      claim(event);
      switcher.step(() => manager.byDepth(), event.shiftKey ? -1 : 1);
    } else if (switcher.active && event.key === 'Escape') {
      claim(event);
      switcher.hide();
    }
  };
  // Only what no program has used.
  const last = (event: KeyboardEvent) => {
    if (event.defaultPrevented || isCovered()) return;
    const active = manager.windows.get(manager.activeWindowId ?? '');
    if (closes(event)) {
      claim(event);
      if (active) manager.pressClose(active.id);
      else window.appShutdown?.openDialog();
    } else if (active && event.altKey && event.code === 'Space') {
      claim(event);
      manager.openSystemMenu(active.id, undefined, true);
    } else if (active?.element.contains(event.target as Node)) {
      if (event.key === 'Tab') keepTabInside(active.element, event);
      else if (hasAccessKeys(active.options) && asksForLetter(event) && pressAccessKey(active.body, event))
        claim(event);
    }
  };
  document.addEventListener('keydown', first, { capture: true });
  document.addEventListener('keydown', last);
  document.addEventListener('keyup', ({ key }) => ['Alt', 'Control'].includes(key) && manager.commitAltTabSelection());
  window.addEventListener('blur', () => switcher.hide());
}
