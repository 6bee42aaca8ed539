import { committed, finished, openDatabase } from '#lib/database.ts';
import { isRecord } from '#lib/records.ts';
import { layOver, readStored, writeStored, writeText } from '#lib/stored.ts';
import { ownerOfDatabase, ownerOfKey, registerSavedKeys } from '#shell/saved-keys.ts';
import { isSpared, namedSlots } from './spared.ts';

/**
 * A numbered slot, or one with a name: `auto` is written by the game itself, `quick` by the player with one key, and in
 * those of `spared.ts` games wait that somebody had to leave for another one.
 */
export type Slot = number | string;

/** What a list of saved games tells of one. */
export interface Save {
  slot: Slot;
  name: string;
  /** When it was saved, in milliseconds since 1970; 0 in records that do not tell. */
  time: number;
  /** How many seconds this game had been played; missing in records that do not tell. */
  played?: number | undefined;
  /** A small photograph as a data address. */
  picture?: string;
  /** It is there, but this game cannot read it. */
  isDamaged?: boolean;
}

interface SaveOptions<Data> {
  /** How many numbered slots there are; 10 when left out. */
  slots?: number;
  /** The version of `data` that this game writes; 1 when left out. */
  version?: number;
  /** Makes data of an older version into today's. */
  upgrade?(data: unknown, version: number): unknown;
  /** Whether data from outside may be given to the game. */
  check?(data: unknown): data is Data;
  /** The key of a slot, where it is not `orvane_GAME_slotN`. */
  key?(slot: Slot): string;
}

interface Stored {
  name: string;
  time?: number;
  played?: number;
  version?: number;
  picture?: string;
  data: unknown;
}

/**
 * All saves of a game in web storage together: the whole machine has five million characters there. Spared ones had room
 * once and take none from what is played.
 */
const mostCharacters = 150_000;

function unpack<Data>(record: Stored, { version = 1, upgrade, check }: SaveOptions<Data>): Data | undefined {
  const written = record.version ?? 1;
  if (written > version) return undefined; // A newer release wrote it.
  try {
    const data = written < version && upgrade ? upgrade(record.data, written) : record.data;
    return check && !check(data) ? undefined : (data as Data);
  } catch (error) {
    console.warn('A saved game could not be brought up to date', error);
    return undefined;
  }
}

const recordOf = (
  { played, ...record }: { name: string; time: number; played: number | undefined; data: unknown },
  { version = 1 }: Pick<SaveOptions<unknown>, 'version'>,
): Stored => ({ ...record, ...(played !== undefined && { played }), version });

const isStored = (value: unknown): value is Stored =>
  isRecord(value) && typeof value.name === 'string' && value.data !== undefined && value.data !== null;

const describe = (slot: Slot, record: Stored | undefined, isDamaged: boolean): Save => ({
  slot,
  name: record?.name ?? '',
  time: Number.isFinite(record?.time) ? record!.time! : 0,
  ...(Number.isFinite(record?.played) && { played: record!.played! }),
  ...(typeof record?.picture === 'string' && { picture: record.picture }),
  ...(isDamaged && { isDamaged }),
});

/** When a record is made, so that it follows all others even if the computer's clock was set back. */
export const timeAfter = (list: readonly Save[]): number =>
  list.reduce((latest, { time }) => Math.max(latest, time + 1), Date.now());

/** Small saves, in web storage. Everything is done when a call returns, so that a closing window can still save. */
export class Saves<Data> {
  readonly slots: number;
  private readonly game: string;
  private readonly options: SaveOptions<Data>;

  constructor(game: string, options: SaveOptions<Data> = {}) {
    this.game = game;
    this.options = options;
    this.slots = options.slots ?? 10;
    const prefix = `orvane_${game}_`;
    if (!ownerOfKey(prefix)) registerSavedKeys(`game_${game}`, { title: [game, game], prefixes: [prefix] });
  }

  private keyOf(slot: Slot): string {
    return (
      this.options.key?.(slot) ?? `orvane_${this.game}_${typeof slot === 'number' ? `slot${slot}` : `save_${slot}`}`
    );
  }

  private read(slot: Slot): { text: string | null; record?: Stored; data?: Data | undefined } {
    const text = localStorage.getItem(this.keyOf(slot));
    if (text === null) return { text };
    try {
      const record: unknown = JSON.parse(text);
      if (isStored(record)) return { text, record, data: unpack(record, this.options) };
    } catch {
      // Told by the missing record.
    }
    return { text };
  }

  private about(slot: Slot): Save | undefined {
    const { text, record, data } = this.read(slot);
    return text === null ? undefined : describe(slot, record, data === undefined);
  }

  /** What stands in the slots, the game's own save first; empty slots are left out. */
  get list(): Save[] {
    return [...namedSlots, ...Array.from({ length: this.slots }, (_, slot) => slot)].flatMap(
      (slot) => this.about(slot) ?? [],
    );
  }

  /** For "Continue". */
  get newest(): Save | undefined {
    return newestOf(this.list);
  }

  load(slot: Slot): Data | undefined {
    return this.read(slot).data;
  }

  /** Answers whether it is really kept. If not, the slot is as it was, and the player must be told. */
  save(slot: Slot, name: string, data: Data, picture?: string, played?: number): boolean {
    const key = this.keyOf(slot);
    const before = this.read(slot);
    const { list } = this;
    const record = recordOf({ name, time: timeAfter(list), played, data }, this.options);
    const others = list
      .filter((one) => one.slot !== slot && !isSpared(one.slot))
      .reduce((sum, one) => sum + (localStorage.getItem(this.keyOf(one.slot))?.length ?? 0), 0);
    const texts = [...(picture ? [JSON.stringify({ ...record, picture })] : []), JSON.stringify(record)];
    const text = texts.find((one) => others + one.length <= mostCharacters);
    if (text === undefined) {
      console.warn(`${this.game} has no room for this save: ${texts.at(-1)!.length} characters beside ${others}`);
      return false;
    }
    // What cannot be read today may be read by another release: it is set aside, not written over.
    if (before.text !== null && before.data === undefined && !this.setAside(key, before.text)) return false;
    return writeText(key, text, { quietly: true }); // Whoever saves tells of it.
  }

  /** The game's own save at a door or a new floor. */
  auto(data: Data, name = '', picture?: string, played?: number): boolean {
    return this.save('auto', name, data, picture, played);
  }

  remove(slot: Slot): void {
    localStorage.removeItem(this.keyOf(slot));
  }

  /** Answers whether it lies there now; else it is where it was. */
  move(from: Slot, to: Slot): boolean {
    const [old, place] = [this.keyOf(from), this.keyOf(to)];
    const text = localStorage.getItem(old);
    if (text === null) return false;
    localStorage.removeItem(old); // There may be no room for both.
    if (writeText(place, text)) return true;
    writeText(old, text);
    return false;
  }

  private setAside(key: string, text: string): boolean {
    for (let number = 1; ; number++) {
      const free = `${key}_unreadable${number > 1 ? `_${number}` : ''}`;
      const there = localStorage.getItem(free);
      if (there === null || there === text) return there === text || writeText(free, text);
    }
  }
}

export const newestOf = (list: readonly Save[]): Save | undefined =>
  list
    .filter(({ isDamaged }) => !isDamaged)
    .reduce<Save | undefined>((best, one) => (best && best.time >= one.time ? best : one), undefined);

interface Entry extends Stored {
  slot: Slot;
}

/**
 * Large saves, in a database of the game's own. `list` and `newest` answer at once as soon as `ready` has come; the rest
 * are promises. What arrives after `close` counts no more.
 */
export class LargeSaves<Data> {
  readonly slots: number;
  /** What stands in the slots, the game's own save first. */
  list: Save[] = [];
  readonly ready: Promise<void>;
  private readonly options: SaveOptions<Data>;
  private readonly name: string;
  private readonly opened: Promise<IDBDatabase | undefined>;
  /** Slots whose record this release has read or written: nothing there needs to be set aside. */
  private readonly sound = new Set<Slot>();
  private isListed = false;
  private isClosed = false;
  /** Tells other windows of the same game what was written here. */
  private readonly others: BroadcastChannel;

  constructor(game: string, options: SaveOptions<Data> = {}) {
    this.options = options;
    this.slots = options.slots ?? 10;
    this.name = `orvane_${game}`;
    if (!ownerOfDatabase(this.name)) registerSavedKeys(`game_${game}`, { title: [game, game], databases: [this.name] });
    this.opened = this.open();
    this.others = new BroadcastChannel(this.name);
    this.others.onmessage = () => void this.refresh();
    this.ready = this.refresh();
  }

  private async open(): Promise<IDBDatabase | undefined> {
    try {
      const database = await openDatabase(this.name, { about: { keyPath: 'slot' }, saves: { keyPath: 'slot' } });
      database.onversionchange = () => database.close(); // The backup wants to replace it.
      return database;
    } catch (error) {
      console.warn(`${this.name} could not be opened`, error);
      return undefined;
    }
  }

  /** Looks what is there now, also from other windows. */
  async refresh(): Promise<void> {
    const database = await this.opened;
    if (!database || this.isClosed) return; // Nobody looks at the list any more.
    const entries = await finished<Save[]>(database.transaction('about').objectStore('about').getAll());
    const rank = ({ slot }: Save) => (typeof slot === 'number' ? slot : -1);
    if (this.isClosed) return;
    this.list = entries.sort((one, other) => rank(one) - rank(other));
    this.isListed = true;
  }

  get newest(): Save | undefined {
    return newestOf(this.list);
  }

  async load(slot: Slot): Promise<Data | undefined> {
    const database = await this.opened;
    if (!database) return undefined;
    const entry = await finished<Entry | undefined>(database.transaction('saves').objectStore('saves').get(slot));
    const data = entry && unpack(entry, this.options);
    if (this.isClosed) return undefined;
    if (data !== undefined) this.sound.add(slot);
    if (entry && data === undefined)
      this.list = this.list.map((save) => (save.slot === slot ? { ...save, isDamaged: true } : save));
    return data;
  }

  /**
   * Reads ahead what will be written over. What cannot be read today may be read by another release: it is set aside now,
   * as a page that is being closed gets no answer any more.
   */
  async prepare(slot: Slot): Promise<void> {
    const database = await this.opened;
    if (!database || this.isClosed || this.sound.has(slot)) return;
    try {
      const transaction = database.transaction('saves', 'readwrite');
      this.setAside(transaction.objectStore('saves'), await finished(transaction.objectStore('saves').get(slot)));
      await committed(transaction);
      this.sound.add(slot);
    } catch (error) {
      console.warn(`${this.name} could not be read ahead`, error); // Then it is read when it is written over.
    }
  }

  private setAside(saves: IDBObjectStore, before: Entry | undefined): void {
    if (before && unpack(before, this.options) === undefined)
      saves.put({ ...before, slot: `${before.slot}_unreadable_${before.time ?? 0}` });
  }

  /** Resolves with whether it is really kept. */
  async save(slot: Slot, name: string, data: Data, picture?: string, played?: number): Promise<boolean> {
    const record = recordOf({ name, time: timeAfter(this.list), played, data }, this.options);
    const database = await this.opened;
    if (!database) return false;
    try {
      const transaction = database.transaction(['about', 'saves'], 'readwrite');
      const saves = transaction.objectStore('saves');
      // What cannot be read today may be read by another release: it is set aside, not written over.
      // Nothing is read from a free slot: the first minute of a game is kept even while its page is being closed.
      const isFree = this.isListed && !this.list.some((one) => one.slot === slot);
      if (!isFree && !this.sound.has(slot)) this.setAside(saves, await finished(saves.get(slot)));
      saves.put({ ...record, slot });
      transaction.objectStore('about').put(describe(slot, { ...record, ...(picture && { picture }) }, false));
      transaction.commit(); // A page that is being closed waits for nothing.
      this.tellOthers();
      await committed(transaction);
      this.sound.add(slot);
    } catch (error) {
      console.warn(`${this.name} refused a save`, error);
      return false;
    }
    await this.refresh();
    return true;
  }

  auto(data: Data, name = '', picture?: string, played?: number): Promise<boolean> {
    return this.save('auto', name, data, picture, played);
  }

  /** They look as soon as what is being written is there. */
  private tellOthers(): void {
    const others = this.isClosed ? new BroadcastChannel(this.name) : this.others;
    others.postMessage('written');
    if (this.isClosed) others.close();
  }

  async remove(slot: Slot): Promise<void> {
    const database = await this.opened;
    if (!database) return;
    const transaction = database.transaction(['about', 'saves'], 'readwrite');
    transaction.objectStore('saves').delete(slot);
    transaction.objectStore('about').delete(slot);
    this.tellOthers();
    await committed(transaction);
    await this.refresh();
  }

  /** Resolves with whether it lies there now; else it is where it was. */
  async move(from: Slot, to: Slot): Promise<boolean> {
    const database = await this.opened;
    if (!database) return false;
    try {
      const transaction = database.transaction(['about', 'saves'], 'readwrite');
      for (const name of ['about', 'saves']) {
        const store = transaction.objectStore(name);
        const entry = await finished<{ slot: Slot } | undefined>(store.get(from));
        if (!entry) {
          transaction.abort();
          return false;
        }
        store.put({ ...entry, slot: to });
        store.delete(from);
      }
      this.tellOthers();
      await committed(transaction);
    } catch (error) {
      console.warn(`${this.name} could not move a save`, error);
      return false;
    }
    await this.refresh();
    return true;
  }

  /** Saves that have begun are still kept. */
  async close(): Promise<void> {
    this.isClosed = true;
    this.others.close();
    (await this.opened)?.close();
  }
}

/**
 * The saved games of a game, called by its catalogue id. They go into a database, unless they are small (150 kB together)
 * or a game's description wants them in web storage.
 */
export function createSaves<Data>(game: string, options: SaveOptions<Data> & { store: 'web' }): Saves<Data>;
export function createSaves<Data>(game: string, options?: SaveOptions<Data> & { store?: 'database' }): LargeSaves<Data>;
export function createSaves<Data>(
  game: string,
  { store, ...options }: SaveOptions<Data> & { store?: 'web' | 'database' } = {},
): Saves<Data> | LargeSaves<Data> {
  return store === 'web' ? new Saves(game, options) : new LargeSaves(game, options);
}

/** What the player has set, kept under `orvane_GAME_options`. */
export class Settings<Values extends object> {
  values: Values;
  private readonly key: string;
  /** As read or written last: only what differs was set here, and another window may have set something else. */
  private known: Values;

  constructor(game: string, defaults: Values) {
    this.key = `orvane_${game}_options`;
    this.values = readStored(this.key, defaults, layOver);
    this.known = { ...this.values };
  }

  change(part: Partial<Values>): boolean {
    this.values = { ...this.values, ...part };
    const { known, values } = this;
    const set = Object.entries(values).filter(([name, value]) => value !== known[name as keyof Values]);
    const there = readStored(this.key, values, layOver);
    const isKept = writeStored(this.key, { ...there, ...Object.fromEntries(set), ...part });
    if (isKept) this.known = { ...values };
    return isKept;
  }
}
