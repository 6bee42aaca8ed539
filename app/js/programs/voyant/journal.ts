/*
 * Remembers the visited pages in storage, newest first, and sorts them by day for display.
 * `recordVisit` alone adds to the list and keeps its order, on which the address bar relies for
 * its latest addresses.
 */
import { readStored, writeStored } from '#lib/stored.ts';
import { t } from '#shell/texts.ts';
import type { Place } from './favorites.ts';

export interface Visit extends Place {
  /** When it was last seen. */
  at: number;
}

const storageKey = 'orvane_voyant_journal_v1';
const longest = 200;

/**
 * A time that is not a finite number would fit none of the day groups, so such an entry is dropped
 * on reading.
 */
const isVisit = (value: unknown): value is Visit =>
  typeof Object(value).title === 'string' &&
  typeof Object(value).address === 'string' &&
  Number.isFinite(Object(value).at);

/** The pages visited, the newest first, each once. */
export const visits = (): Visit[] =>
  readStored(storageKey, { list: [] as Visit[] }, (empty, stored) =>
    Array.isArray(Object(stored).list) ? { list: Object(stored).list.filter(isVisit) } : empty,
  ).list;

export function recordVisit(address: string, title: string, at = Date.now()): void {
  // The older visit to the same address goes, so a page seen again moves to the front with its new
  // title and time.
  const others = visits().filter((visit) => visit.address !== address);
  writeStored(storageKey, { list: [{ address, title, at }, ...others].slice(0, longest) }, { quietly: true });
}

export const forgetVisits = (): boolean => writeStored(storageKey, { list: [] });

/** The visits under the day they belong to. */
export function visitsByDay(list: readonly Visit[], now = new Date()): [day: string, visits: Visit[]][] {
  // Days are counted from local midnight: at 10:00, a visit at 23:30 the evening before is
  // yesterday's, though less than 24 hours old.
  const midnight = new Date(now.getFullYear(), now.getMonth(), now.getDate()).getTime();
  const day = 24 * 3600 * 1000;
  const groups: [string, Visit[]][] = [
    [t('voyant.today'), list.filter(({ at }) => at >= midnight)],
    [t('voyant.yesterday'), list.filter(({ at }) => at < midnight && at >= midnight - day)],
    [t('voyant.earlier'), list.filter(({ at }) => at < midnight - day)],
  ];
  return groups.filter(([, found]) => found.length > 0);
}
