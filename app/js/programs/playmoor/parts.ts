/*
 * Makes the buttons, headings and text blocks of the pages; in a text block each line break starts
 * a new paragraph, and an empty line gives an empty one.
 */
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';

/** Small pieces from which every page is laid out. */
export const button = (text: string, act: () => unknown, className = 'pm-button'): HTMLButtonElement =>
  pushButton(text, act, className);

export const heading = (text: string): HTMLElement => make('h2', '', text);

export const paragraphs = (text: string): HTMLElement =>
  make('div', 'pm-text', ...text.split('\n').map((line) => make('p', '', line)));
