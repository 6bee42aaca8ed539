import { readStored, writeStored } from '#lib/stored.ts';

/** The pages of a site that somebody has already seen, kept as a list of their names. */
export const readSeen = (key: string): Set<string> =>
  new Set(
    readStored<{ pages: string[] }>(key, { pages: [] }, (none, stored) =>
      Array.isArray(stored) ? { pages: stored.filter((page) => typeof page === 'string') } : none,
    ).pages,
  );

/** Adds a page; the list is stored only when it was not in it. */
export function addSeen(seen: Set<string>, page: string, key: string): void {
  if (seen.has(page)) return;
  seen.add(page);
  writeStored(key, [...seen], { quietly: true });
}
