import { escape } from '../../../js/lib/escape.ts';
import { decodeEntities } from './entities.ts';

const plain = (markup: string): string =>
  decodeEntities(markup.replace(/<!\[CDATA\[(.*?)\]\]>/gs, (_, text: string) => escape(text)))
    .replace(/<[^<>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();

/** What stands in the first element of this name; without a search for each of many beginnings that have no end. */
function contentOf(text: string, name: string): string {
  const begin = new RegExp(`<${name}(?:\\s[^<>]*)?>`, 'i').exec(text);
  const from = begin ? begin.index + begin[0].length : 0;
  const end = begin ? text.indexOf(`</${name}>`, from) : -1;
  return end < 0 ? '' : text.slice(from, end);
}

const partOf = (text: string, ...names: string[]): string =>
  plain(names.map((name) => contentOf(text, name)).find((part) => part.trim()) ?? '');

const linkOf = (text: string): string =>
  partOf(text, 'link') || decodeEntities(/<link\s[^<>]*?href=["']([^"']+)/i.exec(text)?.[1] ?? '');

const mostItems = 100;
/** Of each, so that no document however made keeps us busy. */
const longestItem = 6000;

/** The news that a site offers to programs, as a page for people; nothing when the document holds none. */
export function feedAsPage(document: string): string | undefined {
  if (!/<(rss|feed|rdf:RDF)[\s>]/i.test(document.slice(0, 3000))) return undefined;
  const [head = '', ...items] = document.split(/<(?:item|entry)(?=[\s>])/i, mostItems + 1);
  const title = escape(partOf(head.slice(0, longestItem), 'title'));
  const rows = items.map((rest) => {
    const item = rest.slice(0, longestItem);
    const about = partOf(item, 'description', 'summary', 'content');
    const words = about.length > 400 ? `${about.slice(0, 400)}...` : about;
    const name = partOf(item, 'title') || linkOf(item);
    return `<dt><a href="${escape(linkOf(item))}"><b>${escape(name)}</b></a>${words && `<dd>${escape(words)}<br><br>`}`;
  });
  return `<title>${title}</title><h1>${title}</h1><dl>${rows.join('\n')}</dl>`;
}
