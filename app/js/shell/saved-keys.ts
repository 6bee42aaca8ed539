import type { TextPair } from './texts.ts';

/** Which stored keys and databases belong to one component of a backup. */
export interface SavedKeys {
  title: TextPair;
  /** Whole web-storage keys. */
  keys?: readonly string[];
  /** Beginnings of web-storage keys. */
  prefixes?: readonly string[];
  databases?: readonly string[];
}

const components = new Map<string, Required<SavedKeys>>();

/** `component` is `game_` and the catalogue id for a game's saves. Called again, it adds to what is known. */
export function registerSavedKeys(component: string, saved: SavedKeys): void {
  const known = components.get(component);
  const both = (part: 'keys' | 'prefixes' | 'databases') => [...(known?.[part] ?? []), ...(saved[part] ?? [])];
  components.set(component, {
    title: known?.title ?? saved.title,
    keys: both('keys'),
    prefixes: both('prefixes'),
    databases: both('databases'),
  });
}

export const savedComponents = (): [component: string, saved: Required<SavedKeys>][] => [...components];

/** The one component that a web-storage key belongs to: a whole key counts before a beginning, a longer one before a shorter. */
export function ownerOfKey(key: string): string | undefined {
  let owner: string | undefined;
  let longest = 0;
  for (const [component, { keys, prefixes }] of components) {
    if (keys.includes(key)) return component;
    for (const prefix of prefixes) {
      if (!key.startsWith(prefix) || prefix.length <= longest) continue;
      owner = component;
      longest = prefix.length;
    }
  }
  return owner;
}

export const ownerOfDatabase = (name: string): string | undefined =>
  savedComponents().find(([, { databases }]) => databases.includes(name))?.[0];
