import { committed, finished } from '../../lib/database.ts';
import type { SetData, SetSummary } from './set.ts';

/** Holds the stored sets, and what the next start of the machine needs for a restore. No component owns it. */
export const ARCHIVE_DB = 'orvane_archives';

/** Each use opens the database anew, so that a reset may delete it at any time. */
async function useArchive<T>(act: (database: IDBDatabase) => Promise<T>): Promise<T> {
  const request = indexedDB.open(ARCHIVE_DB, 1);
  request.onupgradeneeded = () => {
    request.result.createObjectStore('index', { keyPath: 'id' });
    request.result.createObjectStore('data');
    request.result.createObjectStore('pending');
  };
  const database = await finished(request);
  try {
    return await act(database);
  } finally {
    database.close();
  }
}

type Stores = Record<'index' | 'data' | 'pending', IDBObjectStore>;

/** Everything that `act` writes is kept whole or not at all, and safe from a power cut once this resolves. */
const write = (names: (keyof Stores)[], act: (stores: Stores) => void): Promise<void> =>
  useArchive(async (database) => {
    const transaction = database.transaction(names, 'readwrite', { durability: 'strict' });
    const done = committed(transaction);
    act(Object.fromEntries(names.map((name) => [name, transaction.objectStore(name)])) as Stores);
    await done;
  });

export const keepSet = (summary: SetSummary, data: SetData): Promise<void> =>
  write(['index', 'data'], ({ index, data: contents }) => {
    index.put(summary);
    contents.put(data, summary.id);
  });

export const keepSummary = (summary: SetSummary): Promise<void> =>
  write(['index'], ({ index }) => {
    index.put(summary);
  });

export const removeSet = (id: string): Promise<void> =>
  write(['index', 'data'], ({ index, data }) => {
    index.delete(id);
    data.delete(id);
  });

export const readSet = (id: string): Promise<[SetSummary | undefined, SetData | undefined]> =>
  useArchive((database) => {
    const transaction = database.transaction(['index', 'data']);
    return Promise.all([
      finished<SetSummary | undefined>(transaction.objectStore('index').get(id)),
      finished<SetData | undefined>(transaction.objectStore('data').get(id)),
    ]);
  });

export const readSummaries = (): Promise<SetSummary[]> =>
  useArchive((database) => finished(database.transaction('index').objectStore('index').getAll()));

export const readPending = <T>(key: string): Promise<T | undefined> =>
  useArchive((database) => finished(database.transaction('pending').objectStore('pending').get(key)));

/** Adds to what is staged for the next start. */
export const keepPending = (records: Record<string, unknown>): Promise<void> =>
  write(['pending'], ({ pending }) => {
    for (const [key, value] of Object.entries(records)) pending.put(value, key);
  });

export const clearPending = (): Promise<void> =>
  write(['pending'], ({ pending }) => {
    pending.clear();
  });
