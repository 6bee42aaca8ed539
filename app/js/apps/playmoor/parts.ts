/*
 * Wraps make into the buttons, headings and blocks of paragraphs used by the pages.
 */
import { make } from '../../shell/controls/make.ts';

/** Small pieces from which every page is laid out. */
export function button(text: string, act: () => unknown, className = 'pm-button'): HTMLButtonElement {
  const made = make('button', className, text);
  // Inside a form, a button without this type would submit it when clicked.
  made.type = 'button';
  made.addEventListener('click', () => void act());
  return made;
}

export const heading = (text: string): HTMLElement => make('h2', '', text);

export const paragraphs = (text: string): HTMLElement =>
  make('div', 'pm-text', ...text.split('\n').map((line) => make('p', '', line)));
