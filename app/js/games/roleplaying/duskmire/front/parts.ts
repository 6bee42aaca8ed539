/*
 * Builds the small pieces that panels and screens are put together from: item pictures, told
 * lines, buttons and mouse handlers. Pictures go through one cache of data addresses that lasts as
 * long as the module, so a panel that is rebuilt does not draw its icons again.
 */
import { make } from '#lib/make.ts';
import { baseOf, type Told } from '../rules/items.ts';
import type { Item } from '../rules/types.ts';
import { iconKey, itemIcon } from '../view/icons.ts';

const addresses = new Map<string, string>();

/** The address of an item's picture for the panels. */
export function iconURL(item: Item): string {
  // Items with the same icon key and staff spell share one address, so anything else that changes
  // the drawn icon must enter this key, or the old picture stays.
  const key = `${iconKey(item)}|${item.staffSpell ?? ''}`;
  let address = addresses.get(key);
  if (!address) addresses.set(key, (address = itemIcon(item).toDataURL()));
  return address;
}

/**
 * `cell` is the side of one cell in pixels: a thing of 2 by 3 cells is 56 by 84 at 28, and 28 by
 * 42 at 14.
 */
export function itemPicture(item: Item, cell = 28): HTMLImageElement {
  const picture = make('img', 'mire98-icon');
  const { w, h } = baseOf(item);
  Object.assign(picture, { src: iconURL(item), draggable: false });
  Object.assign(picture.style, { width: `${w * cell}px`, height: `${h * cell}px` });
  return picture;
}

export function toldLine({ text, color }: Told, className = ''): HTMLElement {
  const line = make('div', className, text);
  if (color) line.style.color = color;
  return line;
}

interface ButtonOptions {
  className?: string;
  /** A smaller line below. */
  second?: string;
  isDisabled?: boolean;
}

/** Acts on release, as buttons do; the action's name stands on the element. */
export function button(label: string, action: string, act: () => void, options: ButtonOptions = {}): HTMLButtonElement {
  const element = make('button', `mire98-button ${options.className ?? ''}`, label);
  if (options.second) element.append(make('small', '', options.second));
  // Without a type, a button inside a form would submit it.
  element.type = 'button';
  element.dataset.action = action;
  element.disabled = options.isDisabled ?? false;
  element.addEventListener('click', act);
  return element;
}

/** Both buttons of the mouse on something of a panel. */
export function onBoth(element: HTMLElement, left: (event: PointerEvent) => void, right?: () => void): void {
  element.addEventListener('pointerdown', (event) => {
    // Stops the middle button as well, so a press here does not reach listeners further up.
    event.stopPropagation();
    if (event.button === 0) left(event);
    else if (event.button === 2) right?.();
  });
}
