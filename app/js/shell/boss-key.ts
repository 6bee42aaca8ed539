import type { Lifetime } from '../lib/lifetime.ts';
import { winManager } from './windows.ts';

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

/** Buttons on the taskbar that would still tell the name of what was put away. */
const telltales = new Set<HTMLElement>();

export function hideAll(isHiding: boolean): void {
  const inView = [...winManager.windows.values()].filter(({ isMinimized }) => !isMinimized);
  for (const one of open) {
    if (one.isHidden() === isHiding) continue;
    if (isHiding) one.hide();
    else one.show();
  }
  for (const { id, isMinimized } of inView) {
    const button = isMinimized && window.taskbar?.buttons?.map.get(id);
    if (button) telltales.add(button);
  }
  for (const button of telltales) button.hidden = isHiding;
  if (!isHiding) telltales.clear();
}

document.addEventListener('keydown', (event) => {
  // Programs that have a use for the key have taken it by now.
  if (event.key !== 'F12' || event.defaultPrevented || open.size === 0) return;
  event.preventDefault();
  if (!event.repeat) hideAll([...open].some((one) => !one.isHidden()));
});
