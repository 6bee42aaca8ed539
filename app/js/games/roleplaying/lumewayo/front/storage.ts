import type { Sheet } from '../rules/records.ts';
import { normSheet } from '../rules/sheet.ts';

export type Store = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> & {
  /** Tries again to write what is only remembered, and answers whether some of it still is. */
  isWaiting?: () => boolean;
};
const probe = 'lumewayo.probe';

/**
 * The page's own storage. Where it takes nothing more, what is there can still be read, and only what does not fit
 * stays in memory until there is room: nobody's heroes are gone because a disk is full. `onTrouble` tells the player.
 */
export function safeStorage(page: Store | undefined = pageStorage(), onTrouble: () => void = () => {}): Store {
  try {
    page!.setItem(probe, '1');
    page!.removeItem(probe);
    return page!;
  } catch {
    onTrouble();
    return inMemory(page);
  }
}
function pageStorage(): Store | undefined {
  try {
    return globalThis.localStorage;
  } catch {
    return undefined;
  }
}
function inMemory(page: Store | undefined): Store {
  const written = new Map<string, string | null>();
  const read = (key: string) => {
    try {
      return page?.getItem(key) ?? null;
    } catch {
      return null;
    }
  };
  const isWaiting = () => {
    for (const [key, value] of written)
      try {
        if (value === null) page!.removeItem(key);
        else page!.setItem(key, value);
        written.delete(key);
      } catch {}
    return written.size > 0;
  };
  return {
    getItem: (key) => (written.has(key) ? written.get(key)! : read(key)),
    setItem: (key, value) => {
      written.set(key, String(value));
      isWaiting();
    },
    removeItem: (key) => {
      written.set(key, null);
      isWaiting(); // Taking away works even when nothing fits in.
    },
    isWaiting,
  };
}

const [listKey, lastKey] = ['orvane_lumewayo_heroes', 'orvane_lumewayo_last'];
const heroKey = (id: string) => `orvane_lumewayo_hero_${id}`;

/** The player's heroes, each under a key of its own. */
export class HeroStore {
  private readonly storage: Store;
  constructor(storage: Store) {
    this.storage = storage;
  }

  private ids(): string[] {
    try {
      const ids = JSON.parse(this.storage.getItem(listKey) ?? '[]');
      return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : [];
    } catch {
      return [];
    }
  }
  private write(key: string, value: unknown): boolean {
    try {
      this.storage.setItem(key, typeof value === 'string' ? value : JSON.stringify(value));
      return true;
    } catch {
      return false;
    }
  }

  save(sheet: Sheet): boolean {
    const { id } = sheet;
    if (!id) return false;
    const ids = this.ids();
    return this.write(heroKey(id), sheet) && (ids.includes(id) || this.write(listKey, [...ids, id]));
  }
  load(id: string): (Sheet & { id: string }) | undefined {
    try {
      const stored = JSON.parse(this.storage.getItem(heroKey(id)) ?? 'null');
      return stored ? { ...normSheet(stored), id } : undefined;
    } catch {
      return undefined;
    }
  }
  list(): (Sheet & { id: string })[] {
    return this.ids().flatMap((id) => this.load(id) ?? []);
  }
  remove(id: string): void {
    this.storage.removeItem(heroKey(id));
    this.write(
      listKey,
      this.ids().filter((other) => other !== id),
    );
  }
  nextId(): string {
    const numbers = this.ids().map((id) => Number(id.slice(1)) || 0);
    return `h${Math.max(0, ...numbers) + 1}`;
  }
  setLast(id: string): void {
    this.write(lastKey, id);
  }
  get last(): string | undefined {
    return this.storage.getItem(lastKey) ?? undefined;
  }
}
