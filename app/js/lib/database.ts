/** Resolves with the result of a request to an indexed database. */
export const finished = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/** Resolves when everything that a transaction wrote is kept. */
export const committed = (transaction: IDBTransaction): Promise<void> =>
  new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error('The transaction was given up'));
  });

/**
 * Opens a database that has these stores. One that a backup has brought may be of another build, or lack them; it gets
 * what is missing, or nothing could ever be kept in it again.
 */
export async function openDatabase(
  name: string,
  stores: Readonly<Record<string, IDBObjectStoreParameters>>,
): Promise<IDBDatabase> {
  const isRight = (transaction: IDBTransaction, store: string) =>
    transaction.objectStore(store).keyPath === (stores[store]?.keyPath ?? null);
  const open = (version?: number) => {
    const request = indexedDB.open(name, version);
    request.onupgradeneeded = () => {
      const { result, transaction } = request;
      for (const [store, options] of Object.entries(stores)) {
        const isThere = result.objectStoreNames.contains(store);
        if (isThere && isRight(transaction!, store)) continue;
        if (isThere) result.deleteObjectStore(store);
        result.createObjectStore(store, options);
      }
    };
    return finished(request);
  };
  const database = await open();
  const names = Object.keys(stores);
  const isWhole =
    names.every((store) => database.objectStoreNames.contains(store)) &&
    names.every((store) => isRight(database.transaction(store), store));
  if (isWhole) return database;
  database.close();
  return open(database.version + 1);
}
