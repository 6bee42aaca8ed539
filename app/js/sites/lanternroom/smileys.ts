import { webGif } from '#shell/icons.ts';

/** With or without a nose. An 8 that ends a number and a semicolon that ends an escaped character are none. */
const smileys = /:-?[()DpP]|(?<!&(?:[a-z]+|#\d+));-?\)|(?<!\d)8-?\)|B-?\)/g;
const pictures: Record<string, string> = {
  ':)': 'smile',
  ':(': 'sad',
  ':D': 'grin',
  ';)': 'laugh',
  '8)': 'cool',
  'B)': 'cool',
  ':p': 'tongue',
  ':P': 'tongue',
};

/** Puts pictures for smileys into a text that is escaped already: all at once, or one would be found in another's markup. */
export const formatSmileys = (escaped: string): string =>
  escaped.replace(smileys, (written) => webGif(pictures[written.replace('-', '')] ?? 'smile'));

export const smileyKeys: readonly [written: string, picture: string][] = [
  [':)', 'smile'],
  [':(', 'sad'],
  [':D', 'grin'],
  [';)', 'laugh'],
  ['8)', 'cool'],
  [':p', 'tongue'],
];
