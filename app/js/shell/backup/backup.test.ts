/*
 * Drives backups through real storage calls: a snapshot becomes file text, is read back, and a
 * restore or reset leaves a job in web storage and the archive database. `startAgain` then plays
 * the next start of the machine and applies that job, so databases are checked after it. The
 * helpers `make` and `read` build and look into small databases with one `days` store, and the two
 * registered components decide which keys and databases belong together.
 */
import { beforeEach, expect, test } from 'vitest';
import { finished, openDatabase } from '../../lib/database.ts';
import { registerSavedKeys } from '../saved-keys.ts';
import { applyJob } from './apply-job.ts';
import { ARCHIVE_DB } from './archive.ts';
import { BackupCatalog } from './catalogue.ts';
import { databaseNames, deleteDatabase, dumpDatabase, restoreDatabase } from './databases.ts';
import { PENDING_KEY, takeReport } from './job.ts';
import { pack, unpack } from './packing.ts';
import { readFileText, toFileText } from './set-file.ts';
import { BackupStore, owners } from './store.ts';

registerSavedKeys('diary', { title: ['Дневник', 'Diary'], prefixes: ['diary_'], databases: ['diary', 'diary_notes'] });
registerSavedKeys('chess', { title: ['Шахматы', 'Chess'], keys: ['chess'], databases: ['chess'] });

/**
 * Plain JSON would turn the date into a string, the map and the set into empty objects and
 * infinity into null. A function, so that each use gets fresh objects.
 */
const value = () => ({
  day: new Date('1998-12-14T10:30:00Z'),
  pages: new Map<string, ArrayBuffer>([['cover', new Uint8Array([0, 255, 7]).buffer]]),
  photo: new Blob(['a sunny day'], { type: 'image/bmp' }),
  samples: new Float32Array([0.5, -1]),
  mood: new Set(['good', 'sleepy']),
  weight: Number.POSITIVE_INFINITY,
});

/**
 * The names in `values` become explicit keys although the store could number its records itself.
 * Values without a `day`, such as 'old', are stored but do not enter the index.
 */
async function make(name: string, values: Record<string, unknown>, version = 3): Promise<void> {
  const request = indexedDB.open(name, version);
  request.onupgradeneeded = () => {
    const store = request.result.createObjectStore('days', { autoIncrement: true });
    store.createIndex('by-day', 'day', { multiEntry: true });
    for (const [key, day] of Object.entries(values)) store.put(day, key);
  };
  // A connection left open would hold up a later deletion or upgrade.
  (await finished(request)).close();
}

async function read(name: string, key = 'monday'): Promise<unknown> {
  // Opening a name that does not exist would create an empty database.
  if (!(await databaseNames()).includes(name)) return undefined;
  const database = await finished(indexedDB.open(name));
  const found = await finished(database.transaction('days').objectStore('days').get(key));
  database.close();
  return found;
}

/** What the machine does first when it is switched on. */
const startAgain = async () => {
  // Calls the job directly, because `bringIntoOrder` keeps its first promise and would do its work
  // once for the whole run.
  if (localStorage.getItem(PENDING_KEY)) await applyJob();
};

const readBack = (text: string) => {
  const set = readFileText(text, { owners, convertForeign: BackupCatalog.convertForeign });
  if (typeof set === 'string') throw new Error(set);
  return set;
};

beforeEach(async () => {
  for (const name of await databaseNames()) await deleteDatabase(name);
  // Taking a report also removes it, so none from an earlier test is left.
  takeReport();
});

test('what JSON cannot carry comes through a file', async () => {
  const back = unpack(JSON.parse(JSON.stringify(await pack(value())))) as ReturnType<typeof value>;
  expect({ ...back, photo: await back.photo.text() }).toEqual({ ...value(), photo: 'a sunny day' });
  expect(back.photo.type).toBe('image/bmp');
  // An object that happens to use the marker name with an unknown kind stays an object, while the
  // date inside it is still unpacked.
  expect(unpack({ $orvane: 'moon', v: { $orvane: 'date', v: 0 } })).toEqual({ $orvane: 'moon', v: new Date(0) });
});

test('a database survives backup, reset, restart and restore', async () => {
  await make('diary', { monday: value() });
  localStorage.diary_name = 'Дима';
  localStorage.chess = 'e2e4';
  // Only the diary goes into the text, which is why the chess key is still missing at the end.
  const text = toFileText(await BackupStore.snapshot(['diary'], 'Лето'));

  await BackupStore.wipe();
  expect(localStorage.chess).toBeUndefined();
  await startAgain();
  expect([await databaseNames(), takeReport()]).toEqual([[ARCHIVE_DB], { kind: 'reset', failed: [] }]);

  // The prefix gives this key to the diary. It must vanish, since a restore replaces a component's
  // keys instead of merging them.
  localStorage.diary_later = 'written after the reset';
  expect(await BackupStore.restore(readBack(text), ['diary'])).toBe(true);
  await startAgain();
  expect(takeReport()).toMatchObject({ kind: 'restore', label: 'Лето', components: ['diary'], failed: [] });
  expect(takeReport()).toBeUndefined();
  const back = (await read('diary')) as ReturnType<typeof value>;
  expect(back.day).toEqual(value().day);
  expect([...new Uint8Array(back.pages.get('cover')!)]).toEqual([0, 255, 7]);
  expect(await back.photo.text()).toBe('a sunny day');
  expect((await dumpDatabase('diary')).stores[0]).toMatchObject({
    autoIncrement: true,
    indexes: [{ multiEntry: true }],
  });
  expect([localStorage.diary_name, localStorage.diary_later, localStorage.chess]).toEqual([
    'Дима',
    undefined,
    undefined,
  ]);
});

test('what could not be read into a set is left alone by its restore', async () => {
  await make('diary', { monday: 1 });
  await make('diary_notes', { monday: 2 });
  const set = await BackupStore.snapshot(['diary']);
  // `unread` says that the database existed but could not be read, so its absence from the set
  // must not cost the stored 2.
  delete set.data.idb.diary_notes;
  await BackupStore.restore({ ...set, unread: ['diary_notes'] }, ['diary']);
  await startAgain();
  expect([await read('diary'), await read('diary_notes')]).toEqual([1, 2]);
});

test('without room in web storage a restore changes nothing', async () => {
  localStorage.diary_name = 'old';
  await make('diary', { monday: 'old' });
  const set = await BackupStore.snapshot(['diary']);
  // Six million characters exceed the usual web storage quota of about five. The small key beside
  // them would fit, so finding it still 'old' proves that nothing is half written.
  set.data.ls = { diary_name: 'new', diary_novel: 'x'.repeat(6_000_000) };
  expect(await BackupStore.restore(set, ['diary'])).toBe(false);
  expect({ ...localStorage }).toEqual({ diary_name: 'old' });
  // The refused restore must not leave a job for the next start either.
  await startAgain();
  expect([await read('diary'), localStorage.diary_name, localStorage[PENDING_KEY]]).toEqual(['old', 'old', undefined]);
});

test('a component whose database is damaged stays as it was; the others come back', async () => {
  for (const name of ['diary', 'chess']) await make(name, { monday: 'old' });
  Object.assign(localStorage, { diary_name: 'old', chess: 'old' });
  const set = await BackupStore.snapshot(['diary', 'chess']);
  set.data.ls = { diary_name: 'new', chess: 'new' };
  // An object is no valid IndexedDB key, so writing this record throws, while the chess record
  // below is sound.
  set.data.idb.diary!.stores[0]!.records = [[{ not: 'a key' }, 'new']];
  set.data.idb.chess!.stores[0]!.records = [['monday', 'new']];
  await BackupStore.restore(set, ['diary', 'chess']);
  await startAgain();
  expect(takeReport()).toMatchObject({ components: ['chess'], unchanged: ['diary'], failed: ['diary'] });
  // Keys and databases of a component go together: the new `diary_name` was fine, yet it stays out
  // because the database failed.
  expect([await read('diary'), localStorage.diary_name]).toEqual(['old', 'old']);
  expect([await read('chess'), localStorage.chess]).toEqual(['new', 'new']);
});

test('a dump of another build replaces the old database only when it can be made', async () => {
  await make('diary', { monday: 'old' }, 2);
  const dump = await dumpDatabase('diary');
  dump.version = 5;
  // The versions differ, 2 against 5, so the restore first builds a trial copy. The null key makes
  // that fail before the old database is deleted.
  dump.stores[0]!.records = [[null, 'new']];
  await expect(restoreDatabase('diary', dump)).rejects.toThrow();
  expect(await read('diary')).toBe('old');
  dump.stores[0]!.records = [['monday', 'new']];
  await restoreDatabase('diary', dump);
  expect([await read('diary'), (await dumpDatabase('diary')).version]).toEqual(['new', 5]);
});

test('a database from elsewhere that is built otherwise can still be written to', async () => {
  const dump = {
    version: 9,
    stores: [{ name: 'notes', keyPath: 'x', autoIncrement: false, indexes: [], records: [] }],
  };
  // No diary exists yet, so the dump is created directly. It lacks `days`, and its `notes` store
  // takes keys from inside the value, where the caller below wants to pass them separately.
  await restoreDatabase('diary', dump);
  const database = await openDatabase('diary', { days: { keyPath: 'day' }, notes: {} });
  const stores = database.transaction(['days', 'notes'], 'readwrite');
  await finished(stores.objectStore('days').put({ day: 1 }));
  await finished(stores.objectStore('notes').put('a sunny day', 'monday'));
  database.close();
});

test('a restore brings no password that keeps the owner out, and no stranger to send reports to', async () => {
  // Both keys fall under the prefixes registered below, so only a special exception can hold them
  // back.
  const staying = ['orvane_bios_passwords', 'orvane_bugreport_settings'];
  registerSavedKeys('firmware', { title: ['BIOS', 'BIOS'], prefixes: ['orvane_bios_', 'orvane_bugreport_'] });
  for (const key of staying) localStorage[key] = 'my own';
  const set = await BackupStore.snapshot(['firmware']);
  set.data.ls = Object.fromEntries([...staying, 'orvane_bios_settings'].map((key) => [key, 'theirs']));
  await BackupStore.restore(set, ['firmware']);
  // Checked without a new start, as the restore has already written web storage.
  expect(staying.map((key) => localStorage[key])).toEqual(['my own', 'my own']);
  expect(localStorage.orvane_bios_settings).toBe('theirs');
});

test('damaged, newer and foreign files are told apart', async () => {
  localStorage.diary_name = 'Дима';
  const text = toFileText(await BackupStore.snapshot());
  // Each case pairs a file with the word for its failure or with some fields of the set. Changing
  // one letter leaves valid JSON and still counts as damage; foreign saves get their components
  // from their keys.
  const cases: [string, string | object][] = [
    [text, { components: ['diary'], data: { ls: { diary_name: 'Дима' } } }],
    [text.replace('Дима', 'Димa'), 'damaged'],
    [text.slice(0, -9), 'damaged'],
    [text.replace('"version":1', '"version":2'), 'newer'],
    ['{"format":"OrvaneBackup","data":{"ls":{"diary_name":5}}}', 'damaged'],
    [
      '{"format":"OrvaneBackup","components":["ferrow98-x"],"data":{"ls":{"chess":"1"}}}',
      { components: ['chess'], isPartial: true },
    ],
    [
      '{"lumeway98.save.a":{"level":3},"other":1}',
      { label: 'Lumeway 98', data: { ls: { 'lumeway98.save.a': '{"level":3}' } } },
    ],
    ['{"name":"something"}', 'unknown'],
    ['Dear Dima', 'unknown'],
  ];
  for (const [file, expected] of cases) {
    const found = readFileText(file, { owners, convertForeign: BackupCatalog.convertForeign });
    if (typeof expected === 'string') expect(found).toBe(expected);
    else expect(found).toMatchObject(expected);
  }
});
