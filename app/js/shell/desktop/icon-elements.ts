import { Icons } from '../icons.ts';
import type { DesktopIcon } from './built-in.ts';
import type { Position } from './grid.ts';

const isShortcut = ({ fileData }: DesktopIcon) => fileData?.type === 'shortcut' || fileData?.isShortcut === true;

export function buildIcon(icon: DesktopIcon): HTMLElement {
  const element = document.createElement('div');
  element.className = 'desktop-icon';
  element.classList.toggle('is-shortcut', isShortcut(icon));
  element.dataset.id = icon.id;
  element.setAttribute('role', 'option');
  const picture = document.createElement('div');
  picture.className = 'desktop-icon-img';
  picture.innerHTML = Icons[icon.icon] ?? Icons['file-txt'] ?? '';
  const label = document.createElement('div');
  label.className = 'desktop-icon-label';
  const text = document.createElement('span');
  text.textContent = icon.title;
  label.append(text);
  element.append(picture, label);
  return element;
}

export function moveIcon(element: HTMLElement, { x, y }: Position): void {
  element.style.left = `${x}px`;
  element.style.top = `${y}px`;
}

export const iconOf = (target: EventTarget | null): HTMLElement | null =>
  target instanceof Element ? target.closest<HTMLElement>('.desktop-icon') : null;
