import { committed, finished, openDatabase } from '../../lib/database.ts';

const databaseName = 'orvane_files';
const storeName = 'contents';

/** Pictures, sounds and films: too large for web storage, so they lie in a database, and all of them in memory. */
export class LargeContents {
  private readonly contents = new Map<string, string>();
  private readonly ids = new Map<string, string>();
  private readonly safe = new Set<string>();
  private database: Promise<IDBDatabase> | undefined;
  /** Whether what lies in the database is known, so that a missing content is really missing. */
  isRead = false;

  get(id: string): string | undefined {
    return this.contents.get(id);
  }

  isSafe(id: string): boolean {
    return this.safe.has(id);
  }

  /** The id of a content; a new one is in memory only, until `write` has succeeded. */
  idOf(content: string): string {
    const known = this.ids.get(content);
    if (known) return known;
    const id = crypto.randomUUID();
    this.remember(id, content);
    return id;
  }

  private remember(id: string, content: string): void {
    this.contents.set(id, content);
    this.ids.set(content, id);
  }

  async read(): Promise<void> {
    const database = await this.open();
    const store = database.transaction(storeName).objectStore(storeName);
    const [ids, contents] = await Promise.all([finished(store.getAllKeys()), finished(store.getAll())]);
    ids.forEach((id, index) => {
      if (typeof contents[index] !== 'string') return;
      this.remember(String(id), contents[index]);
      this.safe.add(String(id));
    });
    this.isRead = true;
  }

  /** Puts into the database what is still only in memory. */
  async write(ids: Iterable<string>): Promise<void> {
    const added = [...ids].filter((id) => this.contents.has(id) && !this.safe.has(id));
    if (added.length === 0) return;
    const database = await this.open();
    const transaction = database.transaction(storeName, 'readwrite');
    const done = committed(transaction);
    const store = transaction.objectStore(storeName);
    for (const id of added) store.put(this.contents.get(id), id);
    await done;
    for (const id of added) this.safe.add(id);
  }

  /** Frees the room of every content that no file holds any more. */
  async sweep(isWanted: (id: string) => boolean): Promise<void> {
    const database = await this.open();
    const transaction = database.transaction(storeName, 'readwrite');
    const done = committed(transaction);
    const store = transaction.objectStore(storeName);
    for (const id of (await finished(store.getAllKeys())).map(String)) if (!isWanted(id)) store.delete(id);
    this.forgetAllBut(isWanted); // At once, so that a file saved meanwhile gets a new place for its content.
    await done;
  }

  forgetAllBut(isWanted: (id: string) => boolean): void {
    for (const id of [...this.contents.keys()]) if (!isWanted(id)) this.forget(id);
  }

  private forget(id: string): void {
    const content = this.contents.get(id);
    if (content !== undefined && this.ids.get(content) === id) this.ids.delete(content);
    this.contents.delete(id);
    this.safe.delete(id);
  }

  private open(): Promise<IDBDatabase> {
    this.database ??= this.connect().catch((error) => {
      this.database = undefined;
      throw error;
    });
    return this.database;
  }

  private async connect(): Promise<IDBDatabase> {
    const database = await openDatabase(databaseName, { [storeName]: {} });
    const letGo = () => {
      this.database = undefined;
    };
    database.onclose = letGo;
    database.onversionchange = () => {
      database.close(); // Somebody wants to delete it, such as a reset of the machine.
      letGo();
    };
    return database;
  }
}
