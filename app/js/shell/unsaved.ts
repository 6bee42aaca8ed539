import type { Lifetime } from '../lib/lifetime.ts';

/** The machine's own window may be closed from outside: then the browser asks, as long as something is not saved. */
export function askBeforeLeaving(life: Lifetime, isModified: () => boolean): void {
  addEventListener('beforeunload', (event) => isModified() && event.preventDefault(), { signal: life.signal });
}

/** The machine itself starts anew, and what is open belongs to the time before: nothing may keep this page. */
export function askNoMore(): void {
  addEventListener('beforeunload', (event) => event.stopImmediatePropagation(), { capture: true });
}
