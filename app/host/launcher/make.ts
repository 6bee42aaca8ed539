import { Icons } from '../../js/shell/icons.ts';
import type { Pair } from '../update/texts.ts';
import { language, say } from './language.ts';

type Properties<Name extends keyof HTMLElementTagNameMap> = Partial<Omit<HTMLElementTagNameMap[Name], 'style'>>;

export function make<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  properties: Properties<Name> = {},
  ...contents: (Node | string)[]
): HTMLElementTagNameMap[Name] {
  const element = Object.assign(document.createElement(name), properties);
  element.append(...contents);
  return element;
}

export function picture(key: string, size: 16 | 32 = 32): HTMLElement {
  const box = make('span', { className: size === 32 ? 'picture picture-32' : 'picture' });
  box.innerHTML = Icons[key] ?? '';
  return box;
}

export interface ButtonPlan {
  readonly label: Pair;
  /** The letter that is underlined and presses the button. */
  readonly key: Pair;
  readonly act: () => unknown;
  readonly isDefault?: boolean;
  readonly disabled?: boolean;
}

export function makeButton({ label, key, act, isDefault = false, disabled = false }: ButtonPlan): HTMLButtonElement {
  const text = say(label);
  const at = text.toLowerCase().indexOf(say(key).toLowerCase());
  const words = at < 0 ? [text] : [text.slice(0, at), make('u', {}, text.charAt(at)), text.slice(at + 1)];
  const button = make('button', { type: 'button', disabled, className: isDefault ? 'is-default' : '' });
  button.append(make('span', {}, ...words));
  button.dataset.keys = key.join('').toLowerCase();
  button.addEventListener('click', () => void act());
  return button;
}

const defaultButton = (place: HTMLElement) =>
  place.querySelector<HTMLButtonElement>('.is-default') ?? place.querySelector<HTMLButtonElement>('[data-keys]');
export const focusDefault = (place: HTMLElement): void => defaultButton(place)?.focus();

/** The letters press the buttons, in either alphabet, and Enter the default one; while a box is open, only its own. */
export function listenForKeys(page: HTMLElement, boxes: HTMLElement): void {
  document.addEventListener('keydown', (event) => {
    const place = boxes.firstElementChild ? boxes : page;
    if (event.key === 'Enter' && !(event.target as Element).matches('button, a')) {
      event.preventDefault();
      defaultButton(place)?.click();
    }
    if (event.ctrlKey || event.metaKey || event.key.length !== 1) return;
    if (!event.altKey && (event.target as Element).matches('select, input:not([type=checkbox])')) return;
    const buttons = [...place.querySelectorAll<HTMLButtonElement>('button[data-keys]')];
    const pressed = buttons.find((button) => button.dataset.keys!.includes(event.key.toLowerCase()));
    if (!pressed || pressed.disabled) return;
    event.preventDefault();
    pressed.focus();
    pressed.click();
  });
}

export const dateText = (date: string | number): string =>
  new Date(date).toLocaleDateString(language() === 'en' ? 'en-GB' : 'ru-RU');

/** Outlines on the 16 × 14 pixels of a title button. */
const signs = {
  minimize: 'M4 9h6v2H4z',
  close: 'M4 3h2v1h1v1h2V4h1V3h2v1h-1v1h-1v1H9v1h1v1h1v1h1v1h-2V9H9V8H7v1H6v1H4V9h1V8h1V7h1V6H6V5H5V4H4z',
};

export function titleButton(sign: keyof typeof signs, title: Pair, act: () => unknown): HTMLButtonElement {
  const button = make('button', { type: 'button', className: 'win-title-button', title: say(title), tabIndex: -1 });
  button.dataset.titleButton = sign;
  button.innerHTML = `<svg viewBox="0 0 16 14" shape-rendering="crispEdges"><path fill="currentColor" d="${signs[sign]}"/></svg>`;
  button.addEventListener('click', () => void act());
  return button;
}
