import type { SitePage } from '#shell/sites/registry.ts';
import { textOfLines } from './documents.ts';

interface Article {
  id: string;
  title: string;
  lead: string;
  body: readonly string[];
}

/** Articles that stand at `/article?id=`, as the search engine reads them. */
export const articlePages = (articles: readonly Article[], site: string): SitePage[] =>
  articles.map(({ id, title, lead, body }) => ({
    path: `/article?id=${id}`,
    title: `${title} — ${site}`,
    text: [lead, ...body].join(' ').replaceAll('`', ''),
  }));

/** An article as a plain text to keep, below a heading of its site and a line with its date. */
export const articleAsText = (
  heading: string,
  dateLine: string,
  { title, author, lead, body }: Article & { author: string },
): string =>
  textOfLines([
    heading,
    '='.repeat(64),
    dateLine,
    title,
    `Автор: ${author}`,
    '-'.repeat(64),
    lead,
    '',
    ...body.flatMap((paragraph) => [paragraph, '']),
    '='.repeat(64),
  ]);
