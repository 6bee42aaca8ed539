import type { Lifetime } from '../../lib/lifetime.ts';

/**
 * The keyboard habits of a dialog: Enter presses the default button, Escape the cancelling one (or closes).
 * Buttons tell their part by class: `is-default`, `is-cancel`.
 */
export function dialogKeys(root: HTMLElement, onEscape: () => void, life: Lifetime): void {
  root.addEventListener(
    'keydown',
    (event) => {
      if (event.defaultPrevented || event.altKey || event.ctrlKey) return;
      const target = event.target as HTMLElement;
      if (event.key === 'Escape') {
        event.preventDefault();
        const cancel = root.querySelector<HTMLButtonElement>('button.is-cancel:not(:disabled)');
        if (cancel) cancel.click();
        else onEscape();
      } else if (event.key === 'Enter' && !target.matches('button, textarea, a, [contenteditable]')) {
        const button = root.querySelector<HTMLButtonElement>('button.is-default:not(:disabled)');
        if (!button) return;
        event.preventDefault();
        button.click();
      }
    },
    { signal: life.signal },
  );
}
