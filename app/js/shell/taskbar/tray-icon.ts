import type { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../../lib/make.ts';
import { type Label, textOf } from '../controls/make.ts';
import { Icons } from '../icons.ts';
import { i18n } from '../texts.ts';

/** Puts an element into the tray, before the clock. Answers whether there is a tray. */
export function putInTray(element: HTMLElement): boolean {
  const { trayEl, clockEl } = window.taskbar?.tray ?? {};
  if (!trayEl || !clockEl) return false;
  element.role ??= 'button';
  if (!element.isConnected) trayEl.insertBefore(element, clockEl);
  return true;
}

/** An empty place in the tray for as long as `life` lasts; nothing while there is no tray. */
export function addTrayPlace(
  onClick: () => unknown,
  onMenu: (event: MouseEvent) => unknown,
  life: Lifetime,
): HTMLElement | undefined {
  const element = make('span', 'tray-icon');
  if (!putInTray(element)) return undefined;
  element.addEventListener('click', () => onClick());
  element.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    event.stopPropagation(); // The taskbar has a menu of its own.
    onMenu(event);
  });
  life.onEnd(() => element.remove());
  return element;
}

/** Puts a program's icon into the tray; nothing while there is no tray. */
export function addTrayIcon(icon: string, tooltip: Label, onClick: () => unknown): HTMLElement | undefined {
  const element = make('span', 'tray-icon');
  if (!putInTray(element)) return undefined;
  element.innerHTML = Icons[icon] ?? '';
  const name = () => {
    element.title = textOf(tooltip);
  };
  name();
  i18n.addListener(name);
  element.addEventListener('click', () => onClick());
  return element;
}
