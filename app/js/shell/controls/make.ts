import type { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../../lib/make.ts';
import { Icons } from '../icons.ts';
import { showInLanguage } from '../texts.ts';

export { make };

/** A text as it stands, or a function of the language in use: `() => t('menu.file')` changes with it. */
export type Label = string | (() => string);

export const textOf = (label: Label): string => (typeof label === 'function' ? label() : label);

/** The picture of an icon key in a box of its size; an unknown key leaves the box empty. */
export function picture(key: string | undefined, size: 16 | 32 = 16): HTMLElement {
  const box = make('span', `picture picture-${size}`);
  box.ariaHidden = 'true'; // It always stands beside a name or below a tip.
  box.innerHTML = (key && Icons[key]) || '';
  return box;
}

/** The name of a control that no caption belongs to, for those who hear the screen. */
export function showName(control: Element, name: Label, life: Lifetime): void {
  showInLanguage(life, () => {
    control.ariaLabel = textOf(name);
  });
}

/** The tip of an element. What shows no words, such as a button with a picture or a field, is also called so. */
export function setTip(element: HTMLElement, tip: string): void {
  element.dataset.tooltip = tip;
  const isWordless = element.matches('select') || element.textContent.trim() === '';
  (element.querySelector('input') ?? element).setAttribute(isWordless ? 'aria-label' : 'aria-description', tip);
}

/** A button that stays held down, and says so. */
export function showPressed(button: Element, isPressed: boolean): void {
  button.classList.toggle('is-pressed', isPressed);
  button.ariaPressed = String(isPressed);
}

/** Shows a label in an element, and again after each change of the language if it depends on it. */
export function showLabel(element: Element, label: Label, life: Lifetime): void {
  if (typeof label === 'string') element.textContent = label;
  else
    showInLanguage(life, () => {
      element.textContent = label();
    });
}
