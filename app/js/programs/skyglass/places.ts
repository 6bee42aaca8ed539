import { readStored, writeStored } from '#lib/stored.ts';
import { inLanguage } from '#shell/texts.ts';

export interface Bookmark {
  title: string;
  url: string;
}
export interface Visit extends Bookmark {
  /** When it was last seen. */
  at: number;
}

const bookmarksKey = 'orvane_skyglass_bookmarks';
/** The taskbar counts these as personal history, and clears them with it. */
export const historyKey = 'orvane_skyglass_history';
const mostVisits = 60;

const firstOnes = (): Bookmark[] => [
  { title: inLanguage(['Снимок дня', 'Picture of the Day']), url: 'https://apod.nasa.gov/apod/astropix.html' },
  { title: inLanguage(['Погода', 'Weather']), url: 'https://wttr.in/' },
  { title: inLanguage(['Библиотека', 'Library']), url: 'http://lib.ru/' },
];

const isPlace = (value: unknown): value is Bookmark =>
  typeof Object(value).title === 'string' && typeof Object(value).url === 'string';

const readPlaces = <Place extends Bookmark>(key: string, first: Place[]): Place[] =>
  readStored(key, first, (known, stored) => (Array.isArray(stored) ? (stored.filter(isPlace) as Place[]) : known));

export const bookmarks = (): Bookmark[] => readPlaces(bookmarksKey, firstOnes());
export const keepBookmarks = (list: readonly Bookmark[]): boolean => writeStored(bookmarksKey, list);

export const visits = (): Visit[] => readPlaces<Visit>(historyKey, []);

export const forgetVisits = (): boolean => writeStored(historyKey, []);

/** An address that only led on to another has shown nothing worth remembering. */
export function forgetLeading(address: string): void {
  const known = visits();
  const others = known.filter(({ url, title }) => url !== address || title);
  if (others.length < known.length) writeStored(historyKey, others, { quietly: true });
}

/** Each address once, the newest first. A list that cannot be read stays as it is. */
export function recordVisit(url: string, title: string, at = Date.now()): void {
  if (!url || /^about:/i.test(url)) return;
  try {
    const stored: unknown = JSON.parse(localStorage.getItem(historyKey) ?? '[]');
    const others = Array.isArray(stored) ? stored.filter((visit) => Object(visit).url !== url) : [];
    writeStored(historyKey, [{ url, title, at }, ...others].slice(0, mostVisits), { quietly: true });
  } catch {
    // The taskbar empties it with the rest of the personal history.
  }
}
