import { make as makeElement } from '#lib/make.ts';
import { say } from '../rules/words.ts';

/** An element whose texts are in the language in use. */
export const make: typeof makeElement = (tag, className, ...children) =>
  makeElement(tag, className, ...children.map((child) => (typeof child === 'string' ? say(child) : child)));

export function button(label: string | Node, act: () => void, className = ''): HTMLButtonElement {
  const element = make('button', `wa-button ${className}`, label);
  element.type = 'button';
  element.addEventListener('click', act);
  return element;
}

/** Replaces what stands in a place; the keyboard stays at the same button, or at least in the game. */
export function redraw(place: HTMLElement, ...children: Node[]): void {
  const at = [...place.querySelectorAll('button')].indexOf(document.activeElement as HTMLButtonElement);
  place.replaceChildren(...children);
  if (at < 0) return;
  const next = place.querySelectorAll('button')[at];
  if (next && !next.disabled) next.focus({ preventScroll: true });
  else place.closest<HTMLElement>('.game-stage')?.focus({ preventScroll: true });
}
