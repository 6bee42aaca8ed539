/*
 * Builds the element of a desktop icon, places it, and finds it again from an event's target; the
 * id in its dataset leads back to the icon's data.
 */
import { make } from '../../lib/make.ts';
import { Icons } from '../icons.ts';
import type { DesktopIcon } from './built-in.ts';
import type { Position } from './grid.ts';
import { buildLabel } from './label.ts';

const isShortcut = ({ fileData }: DesktopIcon) => fileData?.type === 'shortcut' || fileData?.isShortcut === true;

export function buildIcon(icon: DesktopIcon, labelWidth: number): HTMLElement {
  const element = make('div', 'desktop-icon');
  element.classList.toggle('is-shortcut', isShortcut(icon));
  element.dataset.id = icon.id;
  element.setAttribute('role', 'option');
  element.setAttribute('aria-label', icon.title); // Below the picture a long one is cut.
  const picture = make('div', 'desktop-icon-img');
  picture.innerHTML = Icons[icon.icon] ?? Icons['file-txt'] ?? '';
  element.append(picture, buildLabel(icon.title, labelWidth));
  return element;
}

export function moveIcon(element: HTMLElement, { x, y }: Position): void {
  element.style.left = `${x}px`;
  element.style.top = `${y}px`;
}

/**
 * A hit on the picture or label counts for its icon; targets that are not elements, such as the
 * document, give null.
 */
export const iconOf = (target: EventTarget | null): HTMLElement | null =>
  target instanceof Element ? target.closest<HTMLElement>('.desktop-icon') : null;
