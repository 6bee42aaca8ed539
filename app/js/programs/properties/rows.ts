import type { Lifetime } from '#lib/lifetime.ts';
import { captionFor, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { showInLanguage } from '#shell/texts.ts';

/** A line of the dialog: what it is about and, in the language in use, what is known of it. */
export function fact(key: string, text: () => string, life: Lifetime): Node[] {
  const caption = translatedText(key, life);
  const value = make('span', 'properties-value');
  showInLanguage(life, () => {
    value.textContent = text();
  });
  return [caption, value];
}

export const fieldRow = (key: string, field: HTMLElement, life: Lifetime): Node[] => [
  captionFor(field, key, life),
  field,
];

export const separator = (): HTMLElement => make('div', 'properties-line');
