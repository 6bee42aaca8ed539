/**
 * Whether another window has written a record since this one last read or wrote it. The `storage` event comes too late for
 * whoever writes in the same moment: he asks here first, and takes up what is new.
 */
export class StoredNews {
  private readonly seen = new Map<string, string | null>();

  constructor(keys: readonly string[]) {
    for (const key of keys) this.note(key);
  }

  /** To be called after each reading and writing. */
  note(key: string): void {
    this.seen.set(key, localStorage.getItem(key));
  }

  /** The keys whose records are new. One that was deleted is none: nothing can be taken up from it. */
  keys(): string[] {
    return [...this.seen].flatMap(([key, text]) => {
      const stored = localStorage.getItem(key);
      return stored === null || stored === text ? [] : [key];
    });
  }
}
