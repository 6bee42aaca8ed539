import { committed, finished } from '../lib/database.ts';
import { type Entries, exchange } from '../lib/exchange.ts';

/**
 * The browser writes web storage to the disk only some seconds after a change, and minutes after it when much has
 * changed; what a power cut takes with it is lost. A database is on the disk at once. So whatever changes in web storage
 * is copied into one within a second, and the next start takes from there what web storage has lost.
 */
export const copyName = 'orvane_storage_copy';
/** When web storage and the copy were last alike, in both. */
export const turnKey = 'orvane_storage_turn';
const sessionKey = 'orvane_storage_read';
const delay = 700;
const retryAfter = 5000;
/** A database that hangs must not stop the machine; one that is only slow holds work that would be lost. */
const patience = 10_000;

interface Entry {
  text: string | null;
  turn: number;
}

const { setItem, removeItem, clear } = Storage.prototype;
const changed = new Set<string>();
let timer: ReturnType<typeof setTimeout> | undefined;
let writing: Promise<void> = Promise.resolve();
let isGuarded = false;
let failures = 0;
let onTrouble: (isOver: boolean) => void = () => {};

/** Hears when changes cannot reach the disk, as on one that is full, and when they have. */
export function watchSafety(listen: typeof onTrouble): void {
  onTrouble = listen;
}

/** The browser itself says nothing when web storage finds no room on the disk: the copy is the one to notice. */
async function copyChanges(): Promise<void> {
  try {
    await storageIsSafe();
    if (failures > 1) onTrouble(true);
    failures = 0;
  } catch (error) {
    console.warn('Web storage has no second copy', error);
    if (++failures === 2) onTrouble(false); // The first may have been a passing one.
    timer ??= setTimeout(copyChanges, retryAfter * Math.min(failures, 12));
  }
}

async function openCopy(): Promise<IDBDatabase> {
  const request = indexedDB.open(copyName, 1);
  request.onupgradeneeded = () => request.result.createObjectStore('entries');
  return finished(request);
}

let copy: Promise<IDBDatabase> | undefined;

/** Stays open: it is written to all the time. */
function useCopy(): Promise<IDBDatabase> {
  copy ??= openCopy().then(
    (database) => {
      const letGo = () => {
        database.close();
        copy = undefined;
      };
      database.onclose = letGo;
      database.onversionchange = letGo;
      return database;
    },
    (error) => {
      copy = undefined;
      throw error;
    },
  );
  return copy;
}

const turnNow = (): number => Number(localStorage.getItem(turnKey) ?? 0);

/** Without room for it the next start takes more from the copy than it needs, which does no harm. */
function markTurn(turn: number): void {
  try {
    setItem.call(localStorage, turnKey, String(turn));
  } catch (error) {
    console.warn('Web storage is full', error);
  }
}

async function write(): Promise<void> {
  const keys = [...changed];
  if (keys.length === 0) return;
  const turn = Math.max(Date.now(), turnNow() + 1);
  const entries = keys.map((key): [string, Entry] => [key, { text: localStorage.getItem(key), turn }]);
  markTurn(turn);
  changed.clear();
  try {
    const transaction = (await useCopy()).transaction('entries', 'readwrite', { durability: 'strict' });
    const done = committed(transaction);
    const store = transaction.objectStore('entries');
    for (const [key, entry] of entries) store.put(entry, key);
    store.put({ text: null, turn }, turnKey);
    await done;
  } catch (error) {
    for (const key of keys) changed.add(key);
    throw error;
  }
}

function note(storage: Storage, keys: Iterable<string>): void {
  if (storage !== localStorage) return;
  for (const key of keys) changed.add(key);
  timer ??= setTimeout(copyChanges, delay);
}

/** Resolves when everything that web storage holds now would survive a power cut. */
export function storageIsSafe(): Promise<void> {
  clearTimeout(timer);
  timer = undefined;
  if (!isGuarded) return Promise.resolve();
  writing = writing.catch(() => {}).then(write);
  return writing;
}

/** Gives many keys new values, `null` removing them. Refused by web storage, or cut off by a power cut, it changes none. */
export async function exchangeSafely(entries: Entries): Promise<boolean> {
  const makeSafe = () => storageIsSafe().catch((error) => console.warn('Web storage has no second copy', error));
  note(localStorage, Object.keys(entries));
  await makeSafe(); // Now the copy knows all that is about to change,
  if (isGuarded) markTurn(0); // and is believed in place of whatever reaches the disk half.
  const isDone = exchange(entries);
  await makeSafe();
  return isDone;
}

/** From now on every change is copied. */
function guardStorage(): void {
  isGuarded = true;
  Storage.prototype.setItem = function (key, text) {
    setItem.call(this, key, text);
    note(this, [String(key)]);
  };
  Storage.prototype.removeItem = function (key) {
    removeItem.call(this, key);
    note(this, [String(key)]);
  };
  Storage.prototype.clear = function () {
    const keys = Object.keys(this);
    clear.call(this);
    note(this, keys);
  };
}

/** What has changed after that turn. */
async function readLater(turn: number): Promise<Entries> {
  const store = (await useCopy()).transaction('entries').objectStore('entries');
  const last = await finished<Entry | undefined>(store.get(turnKey));
  if (!last || last.turn <= turn) return {};
  const [keys, entries] = await Promise.all([finished(store.getAllKeys()), finished<Entry[]>(store.getAll())]);
  const later = entries.flatMap((entry, index) => (entry.turn > turn ? [[String(keys[index]), entry.text]] : []));
  return Object.fromEntries([...later, [turnKey, String(last.turn)]]);
}

async function putBack(): Promise<boolean> {
  const reading = readLater(turnNow()).catch((error) => void console.error('The copy cannot be read', error));
  const lost = await Promise.race([reading, new Promise<undefined>((resolve) => setTimeout(resolve, patience))]);
  return lost !== undefined && Object.keys(lost).length > 0 && exchange(lost);
}

/** Puts back what a power cut has taken from web storage, and answers whether there was something. */
export async function recoverStorage(): Promise<boolean> {
  // Loaded anew in the same window, the page finds it as it left it; emptied by hand, it shall stay so.
  const isFresh = sessionStorage.getItem(sessionKey) === null && localStorage.getItem(turnKey) !== null;
  sessionStorage.setItem(sessionKey, '1');
  const recovering = isFresh ? putBack() : Promise.resolve(false);
  writing = recovering.then(() => {}); // Nothing is copied before.
  guardStorage();
  return recovering;
}
