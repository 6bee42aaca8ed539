import './address-bar.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { type Choice, isListKey, openDropList } from './drop-list.ts';
import { captionFor } from './form.ts';
import { make, picture } from './make.ts';

interface AddressBarOptions<T extends Choice> {
  /** The key of the text before the field. */
  label: string;
  /** The address where one is. */
  current: () => string;
  /** What the list offers, each with its address as the value. */
  places: () => readonly T[];
  onChoose: (place: T) => void;
  /** Enter in the field. */
  onEnter: (text: string) => void;
}

export interface AddressBar {
  element: HTMLElement;
  input: HTMLInputElement;
  /** Shows where one is. Without an icon there is no room for one, either. */
  show(icon?: string): void;
}

/** A field that tells where one is; another place is typed, or chosen from its list. */
export function createAddressBar<T extends Choice>(options: AddressBarOptions<T>, life: Lifetime): AddressBar {
  const { signal } = life;
  const input = make('input', 'field');
  input.spellcheck = false;
  const button = make('span', 'drop-button', make('span', 'mark mark-down'));
  const combo = make('span', 'combo', input, button);
  let icon: HTMLElement | undefined;
  let close: (() => void) | undefined;

  const drop = () => {
    if (close) return close();
    const items = options.places();
    if (items.length === 0) return;
    close = openDropList(
      {
        items,
        chosen: items.findIndex(({ value }) => value === options.current()),
        below: combo,
        onChoose: (index) => options.onChoose(items[index]!),
        onClose: () => {
          close = undefined;
        },
      },
      life,
    );
  };
  button.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
  button.addEventListener(
    'pointerdown',
    (event) => {
      event.preventDefault();
      input.focus();
      drop();
    },
    { signal },
  );
  input.addEventListener('focus', () => input.select(), { signal });
  input.addEventListener(
    'keydown',
    (event) => {
      if (event.key === 'Enter') options.onEnter(input.value);
      else if (isListKey(event) || event.key === 'ArrowDown') drop();
      else if (event.key === 'Escape') input.value = options.current();
      else return;
      event.preventDefault();
      event.stopPropagation();
    },
    { signal },
  );
  return {
    element: make('div', 'address-bar', captionFor(input, options.label, life), combo),
    input,
    show(key) {
      input.value = options.current();
      if (!key) return;
      if (!icon) combo.prepend((icon = make('span', 'address-icon')));
      icon.replaceChildren(picture(key));
    },
  };
}
