/*
 * Builds the editor's small form controls on top of `make`, returning DOM elements with their
 * starting value and listener already attached. Data goes in as a plain value and comes out
 * through a callback on the browser's `change` event, so a typed text is reported when the edit is
 * committed and not at each key. `number` is `field` with bounds put around it. Nothing is
 * remembered here besides the element itself.
 */
import { make } from '#lib/make.ts';

// Small elements that the editor is made of.

export const button = (
  label: string,
  act: () => void,
  { isOn = false, isOff = false, title = '' } = {},
): HTMLButtonElement => {
  const element = make('button', isOn ? 'is-on' : '', label);
  element.type = 'button';
  element.disabled = isOff;
  if (title) element.title = title;
  element.addEventListener('click', act);
  return element;
};
export const heading = (text: string): HTMLElement => make('h3', '', text);
export const note = (text: string): HTMLElement => make('p', '', text);
export const row = (label: string, ...parts: (Node | string)[]): HTMLElement => {
  const element = make('label', 'row', make('span', '', label), ...parts);
  return element;
};

export function field(value: string, change: (text: string) => void, kind = 'text'): HTMLInputElement {
  const element = make('input');
  element.type = kind;
  element.value = value;
  element.addEventListener('change', () => change(element.value));
  return element;
}
/** A whole number within bounds; whatever else is typed is brought back into them. */
export const number = (
  value: number,
  least: number,
  most: number,
  change: (value: number) => void,
): HTMLInputElement => {
  const element = field(
    String(value),
    (text) => {
      const wanted = Math.round(Number(text));
      // An emptied box counts as 0 and is then clamped, while text such as "abc" gives NaN and
      // falls back to `least`. With bounds 1 and 99999, 0 becomes 1 and 2.5 becomes 3; the
      // corrected number is written back before the caller hears of it.
      const next = Math.max(least, Math.min(most, Number.isFinite(wanted) ? wanted : least));
      element.value = String(next);
      change(next);
    },
    'number',
  );
  element.min = String(least);
  element.max = String(most);
  return element;
};
export function text(value: string, rows: number, change: (text: string) => void): HTMLTextAreaElement {
  const element = make('textarea');
  element.rows = rows;
  element.value = value;
  element.addEventListener('change', () => change(element.value));
  return element;
}
export type Choice = readonly [key: string, label: string];
export function select(choices: readonly Choice[], chosen: string, change: (key: string) => void): HTMLSelectElement {
  const element = make('select');
  for (const [key, label] of choices) {
    const option = make('option', '', label);
    option.value = key;
    element.append(option);
  }
  // Set after the options are appended, because a select can take only a value that one of its
  // options has.
  element.value = chosen;
  element.addEventListener('change', () => change(element.value));
  return element;
}
