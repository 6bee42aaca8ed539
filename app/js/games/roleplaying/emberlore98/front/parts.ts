/*
 * Builds the small DOM pieces of the front: buttons, square pictures, filled bars and tiles, with
 * tile put together from button and picture. It also tells which creatures count as tiny.
 */
import { make } from '#lib/make.ts';
import type { Creature } from '../rules/types.ts';

export { make };

export function button(label: string | Node, act: () => void, className = ''): HTMLButtonElement {
  const element = make('button', className, label);
  element.type = 'button';
  element.addEventListener('click', (event) => {
    // The click ends here, so a handler on an element around the button does not answer it as
    // well.
    event.stopPropagation();
    act();
  });
  return element;
}
export function picture(src: string, size: number, className = ''): HTMLImageElement {
  const element = make('img', className);
  Object.assign(element, { src, width: size, height: size, draggable: false, alt: '' });
  return element;
}
export function bar(share: number, className: string, text = ''): HTMLElement {
  const fill = make('i');
  // The share is held within 0 and 1 before rounding: 0.456 gives 46%, 1.3 gives 100% and -0.2
  // gives 0%.
  fill.style.width = `${Math.round(Math.max(0, Math.min(1, share)) * 100)}%`;
  return make('div', `ember-bar ${className}`, fill, make('span', '', text));
}
/** A picture that can be pressed and tells what it is. */
export function tile(src: string, size: number, title: string, act: () => void, more = ''): HTMLButtonElement {
  const element = button(picture(src, size), act, 'ember-tile');
  element.title = title;
  if (more) element.append(make('small', '', more));
  return element;
}

/** Whom one has to bend down to. */
export const isTiny = ({ look, mouse }: Creature): boolean => mouse || look.kind === 'mouse' || look.kind === 'rat';
