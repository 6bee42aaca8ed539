import type { Lifetime } from '../../lib/lifetime.ts';
import { type Label, textOf } from '../controls/make.ts';
import { Icons } from '../icons.ts';
import { i18n } from '../texts.ts';

/** An empty place in the tray, before the clock, for as long as `life` lasts; nothing while there is no tray. */
export function addTrayPlace(
  onClick: () => unknown,
  onMenu: (event: MouseEvent) => unknown,
  life: Lifetime,
): HTMLElement | undefined {
  const { trayEl, clockEl } = window.taskbar ?? {};
  if (!trayEl || !clockEl) return undefined;
  const element = document.createElement('span');
  element.className = 'tray-icon';
  element.addEventListener('click', () => onClick());
  element.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    event.stopPropagation(); // The taskbar has a menu of its own.
    onMenu(event);
  });
  trayEl.insertBefore(element, clockEl);
  life.onEnd(() => element.remove());
  return element;
}

/** Puts a program's icon into the tray, before the clock; nothing while there is no tray. */
export function addTrayIcon(icon: string, tooltip: Label, onClick: () => unknown): HTMLElement | undefined {
  const { trayEl, clockEl } = window.taskbar ?? {};
  if (!trayEl || !clockEl) return undefined;
  const element = document.createElement('span');
  element.className = 'tray-icon';
  element.innerHTML = Icons[icon] ?? '';
  const name = () => {
    element.title = textOf(tooltip);
  };
  name();
  i18n.addListener(name);
  element.addEventListener('click', () => onClick());
  trayEl.insertBefore(element, clockEl);
  return element;
}
