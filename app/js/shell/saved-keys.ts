import type { TextPair } from './texts.ts';

/** Which stored keys and databases belong to one component of a backup. */
interface SavedKeys {
  title: TextPair;
  /** Where the backup program lists it; left out, the start menu and the list of sites decide. */
  group?: 'system' | 'programs' | 'internet' | 'games';
  /** Whole web-storage keys. */
  keys?: readonly string[];
  /** Beginnings of web-storage keys. */
  prefixes?: readonly string[];
  databases?: readonly string[];
}

type KnownKeys = SavedKeys & Required<Omit<SavedKeys, 'group'>>;

const components = new Map<string, KnownKeys>();
/** A record that could not be read is set aside under this ending, and still belongs to its owner. */
const setAside = /_unreadable(_\d+)?$/;

/** `component` is `game_` and the catalogue id for a game's saves. Called again, it adds to what is known. */
export function registerSavedKeys(component: string, saved: SavedKeys): void {
  const known = components.get(component);
  const both = (part: 'keys' | 'prefixes' | 'databases') => [...(known?.[part] ?? []), ...(saved[part] ?? [])];
  components.set(component, {
    ...(known ?? saved),
    keys: both('keys'),
    prefixes: both('prefixes'),
    databases: both('databases'),
  });
}

export const savedComponents = (): [component: string, saved: KnownKeys][] => [...components];

/** The one component that a web-storage key belongs to: a whole key counts before a beginning, a longer one before a shorter. */
export function ownerOfKey(stored: string): string | undefined {
  const key = stored.replace(setAside, '');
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
