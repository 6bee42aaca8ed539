import { layOver, type Merge, readStored, writeStored } from '#lib/stored.ts';

/** What web storage has no room for counts as long as the machine is on. */
const refused = new Map<string, unknown>();

/** Best scores, times and counts: what was shown as reached is found again, at least this evening. */
export function writeResult(key: string, value: unknown): boolean {
  const isKept = writeStored(key, value);
  if (isKept) refused.delete(key);
  else refused.set(key, value);
  return isKept;
}

export function forgetResult(key: string): void {
  refused.delete(key);
  localStorage.removeItem(key);
}

export function readResult<T extends object>(key: string, defaults: T, merge: Merge<T> = layOver): T {
  return refused.has(key) ? merge(defaults, refused.get(key)) : readStored(key, defaults, merge);
}
