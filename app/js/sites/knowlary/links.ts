import { escape } from '#lib/escape.ts';
import type { KnowlarySiteEngine } from './site.ts';

export const pageLink = (id: string, label: string): string =>
  `<a class="knowlary-link" data-wiki-page="${escape(id)}">${escape(label)}</a>`;

/** An article that only the visitor has written is called by its id. */
export const titleOf = (site: KnowlarySiteEngine, id: string): string =>
  site.contentOf(id)?.title ?? id.charAt(0).toUpperCase() + id.slice(1);

export const listOf = (site: KnowlarySiteEngine, ids: readonly string[]): string =>
  `<ul>${ids
    .toSorted((a, b) => titleOf(site, a).localeCompare(titleOf(site, b), 'ru'))
    .map((id) => `<li>${pageLink(id, titleOf(site, id))}</li>`)
    .join('')}</ul>`;
