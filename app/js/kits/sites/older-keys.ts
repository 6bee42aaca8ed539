import { type Merge, readStored } from '#lib/stored.ts';

/** What an earlier version of a site kept under a key, or nothing when there is none or it cannot be read. */
export function readOlder(key: string): unknown {
  try {
    return JSON.parse(localStorage.getItem(key) ?? 'null') ?? undefined;
  } catch {
    return undefined;
  }
}

/**
 * Reads a site's record; while nothing stands under its key, `carryOver` builds it from older keys. The older ones stay:
 * delete one only after the new record has been written.
 */
export function readCarriedOver<T extends object>(key: string, defaults: T, carryOver: () => T, merge?: Merge<T>): T {
  return localStorage.getItem(key) === null ? carryOver() : readStored(key, defaults, merge);
}
