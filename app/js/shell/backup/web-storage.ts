/** Values by key; `null` where there is none. */
export type Entries = Record<string, string | null>;

export const entriesNow = (keys: Iterable<string>): Entries =>
  Object.fromEntries([...keys].map((key) => [key, localStorage.getItem(key)]));

function put(entries: Entries): void {
  for (const key of Object.keys(entries)) localStorage.removeItem(key); // First, or there may be no room for the new ones.
  for (const [key, value] of Object.entries(entries)) if (value !== null) localStorage.setItem(key, value);
}

/** Gives all these keys their new values or, when web storage refuses one of them, none. */
export function exchange(entries: Entries): boolean {
  const before = entriesNow(Object.keys(entries));
  try {
    put(entries);
    return true;
  } catch (error) {
    console.warn('Web storage refused the new values; the old ones are put back', error);
    put(before);
    return false;
  }
}

/**
 * From now on nothing changes web storage: what the programs still hold in memory belongs to the time before a restore
 * or a reset. The page is about to be loaded anew; until then writing does nothing. Gives the way back.
 */
export function holdStorage(): () => void {
  const { setItem, removeItem, clear } = Storage.prototype;
  const nothing = () => {};
  Object.assign(Storage.prototype, { setItem: nothing, removeItem: nothing, clear: nothing });
  return () => Object.assign(Storage.prototype, { setItem, removeItem, clear });
}
