export type Merge<T> = (defaults: T, stored: unknown) => T;

/** Keeps of a stored record the fields that the defaults know and whose kind is right. */
export function layOver<T extends object>(defaults: T, stored: unknown): T {
  const record = { ...defaults };
  if (stored === null || typeof stored !== 'object') return record;
  for (const key of Object.keys(defaults) as (keyof T)[]) {
    if (!Object.hasOwn(stored, key)) continue;
    const value = (stored as T)[key];
    const sameKind = typeof value === typeof defaults[key] && Array.isArray(value) === Array.isArray(defaults[key]);
    if (sameKind && value !== null) record[key] = value;
  }
  return record;
}

/**
 * Reads a record from web storage, laid over its defaults. A value that cannot be parsed is set aside under
 * `KEY_unreadable`, so that the next write does not destroy it.
 */
export function readStored<T extends object>(key: string, defaults: T, merge: Merge<T> = layOver): T {
  const text = localStorage.getItem(key);
  if (text === null) return merge(defaults, undefined);
  try {
    return merge(defaults, JSON.parse(text));
  } catch (error) {
    console.warn(`Stored value ${key} could not be read, using defaults`, error);
    writeText(`${key}_unreadable`, text, { quietly: true });
    return merge(defaults, undefined);
  }
}

/** Another window of the machine has written that record: what is still held here would undo it with the next write. */
export function followStored(key: string, follow: () => void): void {
  window.addEventListener('storage', (event) => {
    if (event.key === key && event.newValue !== null) follow();
  });
}

let onRefused: (key: string) => void = () => {};

/** Hears of each record that web storage has no room for: one teller for all writers. */
export function watchRefusals(listen: typeof onRefused): void {
  onRefused = listen;
}

interface Manner {
  /** For what nobody would miss, such as a counter, and for whoever tells of the refusal himself. */
  quietly?: boolean;
}

/** Answers whether the value is really kept; a refused write leaves the old value whole. */
export function writeStored(key: string, value: unknown, manner?: Manner): boolean {
  return writeText(key, JSON.stringify(value), manner);
}

export function writeText(key: string, text: string, { quietly = false }: Manner = {}): boolean {
  try {
    localStorage.setItem(key, text);
    return true;
  } catch (error) {
    console.warn(`Could not store ${key}`, error);
    if (!quietly) onRefused(key);
    return false;
  }
}
