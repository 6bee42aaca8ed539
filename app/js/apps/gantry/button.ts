import { make } from '../../shell/controls/make.ts';

export function button(text: string, act: () => unknown, className = ''): HTMLButtonElement {
  const element = make('button', className, text);
  element.type = 'button';
  element.addEventListener('click', act);
  return element;
}
