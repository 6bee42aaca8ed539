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

const components = new Map<string, SavedKeys>();

/** `component` is `game_` and the catalogue id for a game's saves. Called again, it adds to what is known. */
export function registerSavedKeys(component: string, saved: SavedKeys): void {
  const known = components.get(component);
  components.set(component, {
    title: known?.title ?? saved.title,
    keys: [...(known?.keys ?? []), ...(saved.keys ?? [])],
    prefixes: [...(known?.prefixes ?? []), ...(saved.prefixes ?? [])],
    databases: [...(known?.databases ?? []), ...(saved.databases ?? [])],
  });
}

export const savedComponents = (): [component: string, saved: SavedKeys][] => [...components];
