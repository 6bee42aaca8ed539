/*
 * Makes the small pieces that windows are built from: a sheet of paragraphs split at blank lines,
 * and buttons that submit no form.
 */
import { make } from '#lib/make.ts';

/** In which colour bad news is shouted. */
export const bad = '#ff8060';

export const paper = (text: string): HTMLElement =>
  make('div', 'twn-paper', ...text.split('\n\n').map((paragraph) => make('p', '', paragraph)));
export const button = (label: string, act: () => void, className = ''): HTMLButtonElement => {
  const one = make('button', className, label);
  one.type = 'button';
  one.addEventListener('click', act);
  return one;
};
