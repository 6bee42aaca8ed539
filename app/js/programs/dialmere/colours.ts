import { escape } from '#lib/escape.ts';

/** The sixteen colours of a text screen. In a text, `|14` changes to yellow, and `||` is a stroke. */
const palette = [
  '#000000',
  '#0000aa',
  '#00aa00',
  '#00aaaa',
  '#aa0000',
  '#aa00aa',
  '#aa5500',
  '#aaaaaa',
  '#555555',
  '#5555ff',
  '#55ff55',
  '#55ffff',
  '#ff5555',
  '#ff55ff',
  '#ffff55',
  '#ffffff',
];

/** What the user has typed, so that no stroke in it changes a colour. */
export const plainText = (text: string): string => text.replaceAll('|', '||');

export const withoutColours = (text: string): string =>
  text.replace(/\|(\||\d\d)/g, (_, mark) => (mark === '|' ? '|' : ''));

/** Markup of one line. */
export function colouredLine(text: string): string {
  const parts = text.split(/(\|\||\|\d\d)/);
  let colour: string | undefined;
  let markup = '';
  for (const part of parts) {
    if (/^\|\d\d$/.test(part)) colour = palette[Number(part.slice(1))];
    else if (part) {
      const words = escape(part === '||' ? '|' : part);
      markup += colour ? `<span style="color:${colour}">${words}</span>` : words;
    }
  }
  return markup || '&nbsp;';
}
