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
