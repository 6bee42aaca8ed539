// The search engine Lookwell reads all pages of all sites: what it finds, and in which order results stand.

import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import {
  allSites,
  loadedSite,
  loadSite,
  type SiteEntry,
  type SitePage,
  type SiteTopic,
} from '#shell/sites/registry.ts';
import { i18n } from '#shell/texts.ts';
import { walkThrough } from './walk.ts';

export interface Found {
  title: string;
  address: string;
  about: string;
  site: string;
  isEnglish: boolean;
}
interface Page extends Found {
  words: string;
  text: string;
}

/** These are read to the last line; of other sites, the watchman knows the covers, and what was opened lately. */
const readWhole = [
  'knowlary',
  'eveningmodem',
  'quipstack',
  'bookloft',
  'playmoor',
  'echomoss',
  'joypit',
  'flickcellar',
  'glitchpress',
  'burrowtown',
  'hintcrypt',
  'gantry',
  'vestrand',
  'quirebook',
  'tunepost',
  'neonbrass',
  'grimtavern',
  'thumpdrome',
  'inkreel',
  'poligon',
  'zevvo',
  'veilcase',
  'gavelry',
  'pointhaven',
  'lanternroom',
  'pixelpaw',
] as const;

/** These have no index of their own: the watchman walks them from the front page on, and notes what he reads. */
const walkedThrough = [
  'critterfold',
  'thornquill',
  'marshlight',
  'ostler',
  'meshwright',
  'pinnet',
  'reelvault',
  'romstead',
  'solderhall',
  'vordex',
  'brightwork',
  'decorama',
  'galeforge',
  'sentrel',
  'softstore',
  'quorvex',
  'guestbook',
  'dima',
  'blazecard',
  'y2k',
  'hoopcomet',
  'tunebarrel',
  'pingle',
] as const;
const notes = new Map<PageKey, readonly SitePage[]>();

export async function readSites(): Promise<void> {
  await Promise.all(readWhole.map(loadSite));
  for (const key of walkedThrough) {
    if (notes.has(key)) continue;
    try {
      const site = await loadSite(key);
      if (site) notes.set(key, walkThrough(site, siteAddress(key)));
    } catch (error) {
      console.warn(`The search engine could not read ${key}`, error); // The others can still be found.
    }
    await new Promise((resolve) => setTimeout(resolve)); // The machine stays awake meanwhile.
  }
}

/** A word without its ending, so that "игры" finds "игру" and "cats" a cat. */
export const stemOf = (word: string): string =>
  /^[a-z]{2,}[a-rt-z]s$/.test(word)
    ? word.slice(0, -1)
    : word.length > 4
      ? word.replace(/(ами|ями|ого|его|ому|ему|ыми|ими|[аеёиоуыэюяйь]{1,2}|[аеиоуыя]?[мхв])$/, '')
      : word;

const wordsOf = (text: string): string[] => text.toLowerCase().match(/[a-zа-яё0-9]+/g) ?? [];
const fillers = new Set(
  'а без в во для до за и из или к как ли на не о об от по под при про с со у что это a an and are for how i in is my of on the to what'.split(
    ' ',
  ),
);

/** What is looked for: a question of nothing but small words means these. */
export function stemsOf(query: string): string[] {
  const words = wordsOf(query);
  const telling = words.filter((word) => !fillers.has(word));
  return (telling.length > 0 ? telling : words).map(stemOf);
}

/** Many words begin like a short one: "кот" is found as "котами", not in "который". */
export const isForm = (word: string, stem: string): boolean =>
  stem.length < 3 ? word === stem : word.startsWith(stem) && (stem.length > 4 || word.length <= stem.length + 3);

/** By its letters; names and numbers in a Russian text are few. */
function isEnglish(text: string): boolean {
  const count = (letters: RegExp) => text.match(letters)?.length ?? 0;
  return count(/[a-z]/gi) > count(/[а-яё]/gi);
}

function pagesOf({ key, title, about, words = '', pages = [] }: SiteEntry): Page[] {
  const whole = loadedSite(key)?.pagesToSearch?.() ?? notes.get(key) ?? [];
  const paths = new Set(whole.map(({ path }) => path));
  const inside = [...whole.filter(({ path }) => path !== '/'), ...pages.filter(({ path }) => !paths.has(path))];
  const front = whole.find(({ path }) => path === '/')?.text ?? '';
  const language = front || inside.map((page) => page.about ?? page.text ?? '').join(' ') || about;
  return [
    {
      title,
      about,
      words: `${words} ${key}`,
      text: front,
      address: siteAddress(key, '/'),
      site: title,
      isEnglish: isEnglish(language),
    },
    ...inside.map((page) => ({
      title: page.title,
      about: page.about ?? about,
      words: '',
      text: page.text ?? '',
      address: siteAddress(key, page.path),
      site: title,
      isEnglish: isEnglish(page.about ?? page.text ?? page.title),
    })),
  ];
}

/** The lines around the first of the words, as every search engine shows them. */
function extract(text: string, stems: readonly string[]): string | undefined {
  const plain = text.replace(/\s+/g, ' ').trim();
  const first = [...plain.matchAll(/[a-zа-яё0-9]+/gi)].find(([word]) =>
    stems.some((stem) => isForm(word.toLowerCase(), stem)),
  );
  if (!first) return undefined;
  const from = first.index < 70 ? 0 : plain.indexOf(' ', first.index - 60) + 1;
  const end = plain.length < from + 170 ? plain.length : plain.lastIndexOf(' ', from + 170);
  return `${from > 0 ? '...' : ''}${plain.slice(from, end)}${end < plain.length ? '...' : ''}`;
}

/**
 * Pages with the words asked for, the most fitting first: a word counts most in a title and least in a text. Where some
 * pages have all the words, those that lack one are left out. Who asks an English machine in English gets what is English first.
 */
export function search(query: string): Found[] {
  const stems = stemsOf(query);
  const scored = allSites()
    .flatMap(pagesOf)
    .map((page) => {
      const places = [
        [wordsOf(page.title), 5],
        [wordsOf(`${page.about} ${page.words}`), 2],
        [wordsOf(page.text), 1],
      ] as const;
      const scores = stems.map((stem) =>
        places.reduce((sum, [words, worth]) => sum + (words.some((word) => isForm(word, stem)) ? worth : 0), 0),
      );
      const found = scores.filter((score) => score > 0).length;
      return { page, found, score: scores.reduce((sum, score) => sum + score, 0) };
    })
    .filter(({ found }) => found > 0);
  const best = (some: typeof scored) => {
    const most = Math.max(...some.map(({ found }) => found));
    return some.filter(({ found }) => found === most).sort((a, b) => b.score - a.score);
  };
  const isAskedInEnglish = i18n.getLanguage() === 'en' && !/[а-яё]/i.test(query);
  const inOrder = isAskedInEnglish
    ? [true, false].flatMap((english) => best(scored.filter(({ page }) => page.isEnglish === english)))
    : best(scored);
  return inOrder.map(({ page: { title, address, about, site, text, isEnglish: english } }) => ({
    title,
    address,
    about: extract(text, stems) ?? about,
    site,
    isEnglish: english,
  }));
}

export const sitesOf = (topic: SiteTopic): Found[] =>
  allSites()
    .filter((site) => site.topic === topic)
    .map((entry) => {
      const isForEnglish = i18n.getLanguage() === 'en';
      const name = `${entry.key.slice(0, 1).toUpperCase()}${entry.key.slice(1)}`; // Latin, as the hosts are.
      return {
        title: isForEnglish ? name : entry.title,
        about: entry.about,
        address: siteAddress(entry.key, '/'),
        site: entry.title,
        isEnglish: isForEnglish && pagesOf(entry)[0]!.isEnglish,
      };
    })
    .sort((a, b) => a.title.localeCompare(b.title, 'ru'));
