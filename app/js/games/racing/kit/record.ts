import { readStored, writeStored } from '#lib/stored.ts';

/**
 * What a game keeps in web storage, while it may be open in two windows. What another window has written is taken up
 * before anything is read or changed: no old copy in memory is written over a newer record.
 */
export class SharedRecord<T extends object> {
  private readonly key: string;
  private readonly read: (stored: unknown) => T;
  private value: T | undefined;
  private text: string | null = null;

  /** `read` makes a record of whatever is stored, or a new one of nothing. */
  constructor(key: string, read: (stored: unknown) => T) {
    this.key = key;
    this.read = read;
  }

  get current(): T {
    const text = localStorage.getItem(this.key);
    if (this.value && text === this.text) return this.value;
    this.text = text;
    this.value = readStored(this.key, this.read(undefined), (_, stored) => this.read(stored));
    return this.value;
  }

  /** Writes what was changed in `current`. A refused record stays in memory, and the old one whole. */
  keep(): boolean {
    const isKept = writeStored(this.key, this.value);
    if (isKept) this.text = localStorage.getItem(this.key);
    return isKept;
  }
}
