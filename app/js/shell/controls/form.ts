import type { Lifetime } from '../../lib/lifetime.ts';
import { t } from '../texts.ts';
import { make, showLabel } from './make.ts';

/** The plain controls of a dialog, each with what it does. Their texts are in the language in use already. */

export function pushButton(label: string, act: () => unknown, className = ''): HTMLButtonElement {
  const button = make('button', className, label);
  button.type = 'button';
  button.addEventListener('click', act);
  return button;
}

/** A button whose text follows the language in use. */
export function translatedButton(key: string, act: () => unknown, life: Lifetime, className = ''): HTMLButtonElement {
  const button = pushButton('', act, className);
  showLabel(button, () => t(key), life);
  return button;
}

/** The same for a text among other controls. */
export function translatedText(key: string, life: Lifetime, className = ''): HTMLSpanElement {
  const text = make('span', className);
  showLabel(text, () => t(key), life);
  return text;
}

let captions = 0;
const labelled = 'input, select, textarea, button';

/** The label of a control that does not lie in it: a press on it leads there. */
export function captionFor(control: HTMLElement, key: string, life: Lifetime): HTMLLabelElement {
  const field = control.matches('input, select') ? control : (control.querySelector('input, select') ?? control);
  field.id ||= `field-${++captions}`;
  const caption = make('label');
  caption.htmlFor = field.id;
  showLabel(caption, () => t(key), life);
  if (!field.matches(labelled)) {
    caption.id = `${field.id}-caption`;
    field.setAttribute('aria-labelledby', caption.id);
  }
  return caption;
}

export function group(title: string | Node, ...content: (Node | string)[]): HTMLFieldSetElement {
  return make('fieldset', 'group', make('legend', '', title), ...content);
}

export interface Check {
  element: HTMLLabelElement;
  input: HTMLInputElement;
}

export function checkBox(label: string | Node, isOn: boolean, onChange: (isOn: boolean) => void): Check {
  const input = make('input');
  input.type = 'checkbox';
  input.checked = isOn;
  input.addEventListener('change', () => onChange(input.checked));
  return { element: make('label', 'checkbox', input, label), input };
}

let groups = 0;

/** One choice among several, each a value and its label. */
export function optionButtons<T extends string>(
  options: readonly (readonly [value: T, label: string | Node])[],
  chosen: T,
  onChange: (value: T) => void,
): HTMLLabelElement[] {
  groups++;
  const name = `option-${groups}`;
  return options.map(([value, label]) => {
    const input = make('input');
    Object.assign(input, { type: 'radio', name, checked: value === chosen });
    input.addEventListener('change', () => onChange(value));
    return make('label', 'radio', input, label);
  });
}
