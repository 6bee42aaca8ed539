/*
 * Finds pages and sites for a search engine over the site registry. The query is cut into
 * lower-case words and stems; the registry entries are flattened into one record per page, and
 * each record is scored by which of its words begin with those stems. Listing by topic skips the
 * scoring and sorts home pages by title.
 */
import { siteAddress } from '../../shell/sites/hosts.ts';
import { allSites, type SiteEntry, type SiteTopic } from '../../shell/sites/registry.ts';

export interface Found {
  title: string;
  address: string;
  about: string;
  site: string;
}

export const topics: Record<SiteTopic, string> = {
  computers: 'Компьютеры и железо',
  games: 'Игры',
  music: 'Музыка',
  cinema: 'Кино и мультфильмы',
  reading: 'Чтение и пресса',
  people: 'Люди и общение',
  shops: 'Фирмы и магазины',
  mysteries: 'Необъяснимое',
};

/** A word without its ending, so that "игры" finds "игру". */
export const stemOf = (word: string): string =>
  word.length > 4 ? word.replace(/(ами|ями|ого|его|ому|ему|ыми|ими|[аеёиоуыэюяйь]{1,2}|[аеиоуыя]?[мхв])$/, '') : word;

const wordsOf = (text: string): string[] => text.toLowerCase().match(/[a-zа-яё0-9]+/g) ?? [];

/**
 * Only the home page carries the site's key and extra words, so they lift that page and not its
 * subpages. A subpage without a description takes the site's.
 */
const pagesOf = ({ key, title, about, words = '', pages = [] }: SiteEntry): (Found & { words: string })[] => [
  { title, about, words: `${words} ${key}`, address: siteAddress(key, '/'), site: title },
  ...pages.map((page) => ({
    title: page.title,
    about: page.about ?? about,
    words: '',
    address: siteAddress(key, page.path),
    site: title,
  })),
];

/** Pages with the words asked for, the most fitting first: a word counts more in a title than in a description. */
export function search(query: string): Found[] {
  // Only the query is stemmed: "музыка" becomes "музык", which then matches "музыку" by prefix.
  const stems = wordsOf(query).map(stemOf);
  if (stems.length === 0) return [];
  const scored = allSites()
    .flatMap(pagesOf)
    .map((page) => {
      const has = (text: string, stem: string) => wordsOf(text).some((word) => word.startsWith(stem));
      const score = stems.reduce(
        (sum, stem) =>
          sum + (has(page.title, stem) ? 5 : 0) + (has(page.about, stem) ? 2 : 0) + (has(page.words, stem) ? 2 : 0),
        0,
      );
      return { page, score };
    })
    .filter(({ score }) => score > 0);
  // One stem found in both title and description gives 5 + 2 = 7.
  return scored.sort((a, b) => b.score - a.score).map(({ page }) => page);
}

export const sitesOf = (topic: SiteTopic): Found[] =>
  allSites()
    .filter((site) => site.topic === topic)
    .map(({ key, title, about }) => ({ title, about, address: siteAddress(key, '/'), site: title }))
    .sort((a, b) => a.title.localeCompare(b.title, 'ru'));
