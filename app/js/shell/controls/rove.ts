import type { Lifetime } from '../../lib/lifetime.ts';
import { nearest } from './nearest.ts';

export const arrowSteps: Readonly<Record<string, readonly [across: number, down: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Buttons that stand in rows become one stop of the Tab key; the arrows lead from one to the next. */
export function roveByArrows(element: HTMLElement, life: Lifetime): void {
  const buttons = () => [...element.querySelectorAll<HTMLElement>('button:not(:disabled)')];
  const stopAt = (stop: Element | undefined) => {
    for (const button of buttons()) button.tabIndex = button === stop ? 0 : -1;
  };
  const { signal } = life;
  element.addEventListener('focusin', ({ target }) => stopAt(target as Element), { signal });
  element.addEventListener(
    'keydown',
    (event) => {
      const step = arrowSteps[event.key];
      if (!step || event.ctrlKey || event.altKey) return;
      event.preventDefault();
      event.stopPropagation();
      const all = buttons();
      all[nearest(all, all.indexOf(event.target as HTMLElement), ...step)]?.focus();
    },
    { signal },
  );
  stopAt(buttons().find((button) => button.classList.contains('is-pressed')) ?? buttons()[0]);
}
