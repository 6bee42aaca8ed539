import type { SitePage } from '../registry.ts';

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
