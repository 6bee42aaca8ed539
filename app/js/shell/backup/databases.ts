/*
 * Turns IndexedDB databases into dumps that can be written to a file, and dumps back into
 * databases. A restore refills the existing stores in one transaction when their layout matches
 * the dump; otherwise it tries the dump under another name before the old database is deleted and
 * rebuilt. Connections are closed after use, because an open one holds up deletion.
 */
import { committed, finished } from '../../lib/database.ts';
import { type Packed, pack, unpack } from './packing.ts';
import type { DatabaseDump, IndexDump, StoreDump } from './set.ts';

/** Made to try whether a dump can be restored at all; it lasts only for a moment. */
const trialName = 'orvane_backup_trial';

export const databaseNames = async (): Promise<string[]> =>
  (await indexedDB.databases()).flatMap(({ name }) => (name && name !== trialName ? [name] : []));

/** Nothing when there is no such database: merely asking for it must not make one. */
async function openExisting(name: string): Promise<IDBDatabase | undefined> {
  // Without a version this opens whatever is there; an upgrade is asked for only when the database
  // is new.
  const request = indexedDB.open(name);
  let isNew = false;
  request.onupgradeneeded = () => {
    isNew = true;
    // Aborting undoes the creation and makes the request fail, which is turned into undefined
    // below.
    request.transaction?.abort();
  };
  const database = await finished(request).catch((error) => {
    if (isNew) return undefined;
    throw error;
  });
  // Gives way when another connection wants to delete or upgrade the database.
  if (database) database.onversionchange = () => database.close();
  return database;
}

/**
 * Copied by hand, since an IDBIndex has its properties as getters on the prototype, which JSON
 * leaves out.
 */
const describeIndex = ({ name, keyPath, unique, multiEntry }: IDBIndex): IndexDump => ({
  name,
  keyPath,
  unique,
  multiEntry,
});

const describeStore = (store: IDBObjectStore): Omit<StoreDump, 'records'> => ({
  name: store.name,
  keyPath: store.keyPath,
  autoIncrement: store.autoIncrement,
  indexes: [...store.indexNames].map((index) => describeIndex(store.index(index))),
});

async function dumpStore(store: IDBObjectStore): Promise<StoreDump> {
  const description = describeStore(store);
  // Both requests start before the first wait, while the transaction is still active. Both answer
  // in key order, so equal positions belong to one record.
  const [keys, values] = await Promise.all([finished(store.getAllKeys()), finished(store.getAll())]);
  return { ...description, records: await pack(keys.map((key, index) => [key, values[index]])) };
}

export async function dumpDatabase(name: string): Promise<DatabaseDump> {
  const database = await openExisting(name);
  if (!database) throw new Error(`There is no database ${name}`);
  try {
    const stores: StoreDump[] = [];
    for (const store of database.objectStoreNames) {
      // A transaction of its own for each store: packing may outlast the previous one, which
      // commits once it is idle.
      stores.push(await dumpStore(database.transaction(store).objectStore(store)));
    }
    return { version: database.version, stores };
  } finally {
    database.close();
  }
}

export function deleteDatabase(name: string): Promise<unknown> {
  return finished(indexedDB.deleteDatabase(name));
}

function fill(store: IDBObjectStore, records: Packed): void {
  for (const [key, value] of unpack(records) as [IDBValidKey, unknown][]) {
    // A store with a key path finds the key in the value and throws when given another.
    if (store.keyPath === null) store.put(value, key);
    else store.put(value);
  }
}

/** The database appears with all its records, or not at all. */
async function createDatabase(name: string, { version, stores }: DatabaseDump): Promise<void> {
  // The name must be free: with the same version already there, no upgrade would run and nothing
  // would be filled.
  const request = indexedDB.open(name, version);
  request.onupgradeneeded = () => {
    try {
      for (const { name: store, keyPath, autoIncrement, indexes, records } of stores) {
        const created = request.result.createObjectStore(store, { keyPath, autoIncrement });
        for (const index of indexes) created.createIndex(index.name, index.keyPath, index);
        fill(created, records);
      }
    } catch (error) {
      console.error(`${name} cannot be made from its dump`, error);
      request.transaction?.abort();
    }
  };
  (await finished(request)).close();
}

async function replaceRecords(database: IDBDatabase, stores: readonly StoreDump[]): Promise<void> {
  // A transaction over no stores would throw.
  if (stores.length === 0) return;
  const transaction = database.transaction(
    stores.map(({ name }) => name),
    'readwrite',
  );
  const done = committed(transaction);
  try {
    for (const { name, records } of stores) {
      const store = transaction.objectStore(name);
      // Clearing and filling share the transaction, so an abort brings the old records back.
      store.clear();
      fill(store, records);
    }
  } catch (error) {
    transaction.abort();
    // The abort rejects `done` as well; that is swallowed so that the caller gets the first error.
    await done.catch(() => {});
    throw error;
  }
  await done;
}

/**
 * Compares JSON text, so the order of fields and stores counts too. Version 2 against 5 is enough
 * for a rebuild.
 */
function isBuiltLike(database: IDBDatabase, { version, stores }: DatabaseDump): boolean {
  const names = [...database.objectStoreNames];
  const built = names.map((name) => describeStore(database.transaction(name).objectStore(name)));
  const wanted = stores.map(({ records: _records, ...description }) => description);
  return database.version === version && JSON.stringify(built) === JSON.stringify(wanted);
}

/** Gives a database the contents of a dump. When that fails, the old contents are still there. */
export async function restoreDatabase(name: string, dump: DatabaseDump): Promise<void> {
  const existing = await openExisting(name);
  try {
    if (existing && isBuiltLike(existing, dump)) {
      await replaceRecords(existing, dump.stores);
      return;
    }
  } finally {
    existing?.close();
  }
  if (existing) {
    // An interrupted restore may have left a trial behind.
    await deleteDatabase(trialName);
    await createDatabase(trialName, dump); // A damaged dump or a full disk shows here, while the old one still stands.
    await deleteDatabase(trialName);
    await deleteDatabase(name);
  }
  await createDatabase(name, dump);
}
