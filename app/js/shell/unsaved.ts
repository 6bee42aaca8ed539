import type { Lifetime } from '../lib/lifetime.ts';

/** The machine's own window may be closed from outside: then the browser asks, as long as something is not saved. */
export function askBeforeLeaving(life: Lifetime, isModified: () => boolean): void {
  addEventListener('beforeunload', (event) => isModified() && event.preventDefault(), { signal: life.signal });
}
