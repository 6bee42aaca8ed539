import { escape } from '#lib/escape.ts';
import { t } from '#shell/texts.ts';
import type { PagedDocument } from './documents/document.ts';

/** The markup with every occurrence of the words in its text marked; shorter words than two letters mark nothing. */
export function highlight(markup: string, query: string): string {
  if (query.length < 2) return markup;
  const template = document.createElement('template');
  template.innerHTML = markup;
  const walker = document.createTreeWalker(template.content, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  const wanted = query.toLowerCase();
  for (let text of texts) {
    for (let at = findIn(text, wanted); at !== -1; at = findIn(text, wanted)) {
      const found = text.splitText(at);
      text = found.splitText(query.length);
      const mark = document.createElement('mark');
      found.replaceWith(mark);
      mark.append(found);
    }
  }
  return template.innerHTML;
}

const findIn = ({ data }: Text, wanted: string): number => data.toLowerCase().indexOf(wanted);

export const countMarks = (markup: string): number => markup.split('<mark>').length - 1;

/** A page with its header and footer; a number that the document does not have shows the first one. */
export function pageSheet({ title, author, pages }: PagedDocument, index: number, zoom: number, query = ''): string {
  const at = pages[index] ? index : 0;
  const page = pages[at];
  if (!page) return '';
  return `<article class="lantern-sheet" style="zoom:${zoom / 100}">
    <header><span>${escape(title)}</span><span>${escape(page.subhead)}</span></header>
    <h1>${escape(page.heading)}</h1>
    <div class="lantern-body">${highlight(page.bodyHtml, query)}</div>
    <footer><span>${escape(author)}</span><span>${t('lantern.page')}${at + 1} / ${pages.length}</span></footer>
  </article>`;
}
