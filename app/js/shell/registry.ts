import { cutDeeper, isRecord } from '../lib/records.ts';
import { followStored, writeStored, writeText } from '../lib/stored.ts';
import { firstRegistry } from './registry/first-values.ts';
import type { RegistryKey } from './registry/keys.ts';
import { deepest, readRegistryText } from './registry/registry-text.ts';
import { registerSavedKeys } from './saved-keys.ts';

export type { RegistryKey, RegistryPath, RegistryValue } from './registry/keys.ts';
export { ensureRegistryKey, registryKeyAt, registryRoot } from './registry/keys.ts';

const storageKey = 'orvane_registry_data';
registerSavedKeys('registry', { title: ['Реестр', 'Registry'], group: 'system', keys: [storageKey] });

export function defaultRegistry(): RegistryKey {
  const root: RegistryKey = {};
  readRegistryText(firstRegistry, root);
  return root;
}

/** Throws out what is neither a key nor a value. */
function mend(key: RegistryKey): void {
  for (const part of ['keys', 'values'] as const) {
    if (!isRecord(key[part])) delete key[part];
    for (const [name, entry] of Object.entries(key[part] ?? {})) if (!isRecord(entry)) delete key[part]![name];
  }
  for (const child of Object.values(key.keys ?? {})) mend(child);
}

function parse(text: string): RegistryKey | undefined {
  try {
    const stored: RegistryKey | null = JSON.parse(text);
    if (!isRecord(stored?.keys)) return undefined;
    cutDeeper(stored, 2 * deepest);
    mend(stored);
    return stored;
  } catch {
    return undefined;
  }
}

/** The stored tree. One that cannot be read is set aside, and the machine begins with a new one. */
export function loadRegistry(): RegistryKey {
  const text = localStorage.getItem(storageKey);
  const stored = text === null ? undefined : parse(text);
  if (text !== null && !stored) {
    console.warn('The registry could not be read, using a new one');
    writeText(`${storageKey}_unreadable`, text);
  }
  return stored ?? defaultRegistry();
}

/** Calls `follow` when another window of the machine has changed the stored tree. */
export const followRegistry = (follow: () => void): void => followStored(storageKey, follow);

/** Answers whether the tree is really kept. */
export const storeRegistry = (root: RegistryKey): boolean => writeStored(storageKey, root);
