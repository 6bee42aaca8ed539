import './keys.css';
import type { Lifetime } from '../../lib/lifetime.ts';

const pushButton = 'button:not(.tab, .tool-button, .win-title-button)';

/**
 * The keyboard habits of a dialog: Enter presses the default button, Escape the cancelling one (without one,
 * `onEscape`), and a focused button looks like the default one, since Enter presses it. Buttons tell their part by
 * class: `is-default`, `is-cancel`. The underlined letters are chosen in `access-keys.ts`.
 */
export function dialogKeys(root: HTMLElement, onEscape: () => void, life: Lifetime): void {
  const press = (part: string): boolean => {
    const button = root.querySelector<HTMLButtonElement>(`button.${part}:not(:disabled)`);
    button?.click();
    return button !== null;
  };
  root.addEventListener(
    'keydown',
    (event) => {
      if (event.defaultPrevented || event.altKey || event.ctrlKey) return;
      const target = event.target as HTMLElement;
      if (event.key === 'Escape') {
        event.preventDefault();
        if (!press('is-cancel')) onEscape();
      } else if (event.key === 'Enter' && !target.closest('button:not(.tab), textarea, a, [contenteditable]')) {
        if (press('is-default')) event.preventDefault();
      }
    },
    { signal: life.signal },
  );
  root.addEventListener(
    'focusin',
    ({ target }) => root.classList.toggle('has-focused-button', (target as HTMLElement).matches(pushButton)),
    { signal: life.signal },
  );
}
