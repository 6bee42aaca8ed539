import { escape } from './escape.ts';

/** Markup of a text in which everything that the pattern finds is made into a link; the rest of it stays text. */
export function linkedText(text: string, pattern: RegExp, link: (found: string) => string): string {
  let markup = '';
  let end = 0;
  for (const match of text.matchAll(pattern)) {
    markup += escape(text.slice(end, match.index)) + link(match[0]);
    end = match.index + match[0].length;
  }
  return markup + escape(text.slice(end));
}
