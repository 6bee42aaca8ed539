import type { Lifetime } from '../lib/lifetime.ts';

/** A window that nobody who walks past should see. */
interface Hideable {
  isHidden(): boolean;
  hide(): void;
  /** The corridor is empty again. */
  show(): void;
}

const open = new Set<Hideable>();

/** As long as `life` lasts, F12 hides the window from anywhere on the machine, together with all others like it. */
export function hideByBossKey(life: Lifetime, one: Hideable): void {
  open.add(one);
  life.onEnd(() => open.delete(one));
}

export function hideAll(isHiding: boolean): void {
  for (const one of open) {
    if (one.isHidden() === isHiding) continue;
    if (isHiding) one.hide();
    else one.show();
  }
}

document.addEventListener('keydown', (event) => {
  // Programs that have a use for the key have taken it by now.
  if (event.key !== 'F12' || event.defaultPrevented || open.size === 0) return;
  event.preventDefault();
  if (!event.repeat) hideAll([...open].some((one) => !one.isHidden()));
});
