import { type Entries, entriesNow } from '../../lib/exchange.ts';
import { settingsKey as reportsKey } from '../bugreport/settings.ts';
import { passwordsKey } from '../firmware/passwords.ts';
import { exchangeSafely } from '../safe-storage.ts';
import { askNoMore } from '../unsaved.ts';
import { ARCHIVE_DB, clearPending, keepPending, keepSet, readSet, readSummaries, removeSet } from './archive.ts';
import { isInOrder } from './at-start.ts';
import { BackupCatalog } from './catalogue.ts';
import { databaseNames, dumpDatabase } from './databases.ts';
import { type Dumps, giveJobBack, PENDING_KEY, type PendingJob, type RestorePart, takeJob, takeReport } from './job.ts';
import {
  archiveSize,
  type BackupSet,
  newSetId,
  type Owners,
  type SetData,
  type SetSummary,
  sizesOf,
  summaryOf,
} from './set.ts';
import { toFileText } from './set-file.ts';
import { ownDatabaseNames, ownKeys } from './untouched.ts';

export const owners: Owners = { ofKey: BackupCatalog.componentOfKey, ofDatabase: BackupCatalog.componentOfDb };

/**
 * A restore leaves them alone, as the set may be somebody else's: with his password, the machine would never let its owner
 * in again, and with his address, all problem reports would go to him.
 */
const stayingKeys = [...ownKeys, passwordsKey, reportsKey];
const storedKeys = (): string[] => Object.keys(localStorage).filter((key) => !ownKeys.includes(key));
/** Those that belong to components. */
const otherDatabases = async () => (await databaseNames()).filter((name) => !ownDatabaseNames.includes(name));

/** Changes web storage and leaves the rest to the next start: both or, when there is no room, neither. */
async function changeWithJob(entries: Entries, job: PendingJob): Promise<boolean> {
  await takeJob();
  const isDone = await exchangeSafely({ ...entries, [PENDING_KEY]: JSON.stringify(job) });
  if (!isDone) giveJobBack();
  return isDone;
}

/** What the machine keeps, of the wanted components or of all; `unread` are databases that could not be read. */
async function readAll(isWanted: (component: string) => boolean): Promise<{ data: SetData; unread: string[] }> {
  const keys = storedKeys().filter((key) => isWanted(owners.ofKey(key)));
  const ls = Object.fromEntries(keys.map((key) => [key, localStorage.getItem(key) ?? '']));
  const idb: Dumps = {};
  const unread: string[] = [];
  for (const name of await otherDatabases()) {
    if (!isWanted(owners.ofDatabase(name))) continue;
    try {
      idb[name] = await dumpDatabase(name);
    } catch (error) {
      console.error(`The database ${name} could not be read`, error);
      unread.push(name);
    }
  }
  return { data: { ls, idb }, unread };
}

/** Takes the machine's state apart by component, keeps it in sets, and gives it back at the next start. */
export const BackupStore = {
  async measure(): Promise<Map<string, number>> {
    const { data, unread } = await readAll(() => true);
    const sizes = new Map(Object.entries(sizesOf(data, owners)));
    for (const component of unread.map(owners.ofDatabase)) sizes.set(component, sizes.get(component) ?? 0);
    return sizes;
  },

  /** A new set, not stored yet. Look at its `unread`: these databases are not in it. */
  async snapshot(components?: readonly string[], label = ''): Promise<BackupSet> {
    const { data, unread } = await readAll((component) => components?.includes(component) ?? true);
    const sizes = sizesOf(data, owners);
    return {
      format: 'OrvaneBackup',
      version: 1,
      id: newSetId(),
      label,
      created: new Date().toISOString(),
      components: Object.keys(sizes),
      sizes,
      size: archiveSize(sizes),
      ...(unread.length > 0 && { unread }),
      data,
    };
  },

  async save(set: BackupSet): Promise<SetSummary> {
    const summary = summaryOf(set);
    await keepSet(summary, set.data);
    return summary;
  },

  async load(id: string): Promise<BackupSet | undefined> {
    const [summary, data] = await readSet(id);
    if (!summary || !data) return undefined;
    // One that was made before the programs were there does not know yet whose data it holds.
    const sizes = summary.components.length > 0 ? summary.sizes : sizesOf(data, owners);
    return { format: 'OrvaneBackup', version: 1, ...summary, sizes, components: Object.keys(sizes), data };
  },

  /** The newest first. */
  list: async (): Promise<SetSummary[]> =>
    (await readSummaries()).sort((one, other) => (one.created < other.created ? 1 : -1)),

  remove: (id: string): Promise<void> => removeSet(id),

  /**
   * Deletes the data of these components, or all data: web storage at once, databases at the next start. Until then
   * nothing must be written any more.
   */
  async wipe(components?: readonly string[], { dropArchives = false } = {}): Promise<{ ok: boolean }> {
    const isWanted = (component: string) => components?.includes(component) ?? true;
    const drop = (await otherDatabases()).filter((name) => isWanted(owners.ofDatabase(name)));
    const isArchiveGoing = !components && dropArchives;
    if (isArchiveGoing) drop.push(ARCHIVE_DB);
    await clearPending(); // An earlier restore must not come back.
    const keys = storedKeys().filter((key) => !components || isWanted(owners.ofKey(key)));
    const job: PendingJob = {
      drop,
      put: [],
      report: components ? { kind: 'clear', components: [...components] } : { kind: 'reset' },
    };
    const removed: Entries = Object.fromEntries(keys.map((key) => [key, null]));
    return { ok: await changeWithJob(removed, job) };
  },

  /** Leaves databases to delete and to restore to the next start; replaces what was staged before. */
  async stagePending({ drop, put, report }: StagedJob, isArchiveGoing = false): Promise<void> {
    await clearPending();
    const names = isArchiveGoing ? [] : Object.keys(put);
    if (names.length > 0) await keepPending({ put });
    localStorage.setItem(PENDING_KEY, JSON.stringify({ drop, put: names, report } satisfies PendingJob));
  },

  /**
   * Brings components of a set back: web storage at once, databases at the next start. Answers false when there is no
   * room; then everything is as it was. Otherwise nothing must be written any more.
   */
  async restore(set: BackupSet, components: readonly string[]): Promise<boolean> {
    const databases = await otherDatabases();
    const parts = components.map((component) => partOf(component, set, databases));
    const names = parts.flatMap((part) => part.databases);
    const put = Object.fromEntries(Object.entries(set.data.idb).filter(([name]) => names.includes(name)));
    const job: PendingJob = {
      drop: names.filter((name) => databases.includes(name)),
      put: Object.keys(put),
      report: { kind: 'restore', label: set.label, components: [...components] },
      isRestore: true,
    };
    try {
      await clearPending();
      await keepPending({ parts: parts.map(({ after: _after, ...part }) => part), put });
    } catch (error) {
      console.error('The restore could not be prepared', error);
      return false;
    }
    const after = Object.fromEntries(parts.flatMap((part) => Object.entries(part.after)));
    const isDone = await changeWithJob(after, job);
    if (!isDone) await clearPending();
    return isDone;
  },

  toFileText,

  async reboot(): Promise<void> {
    askNoMore();
    location.reload();
  },

  get ready(): Promise<void> {
    return isInOrder();
  },

  takeReport,
};

interface StagedJob {
  drop: string[];
  put: Dumps;
  report: PendingJob['report'];
}

/** What a component has now and what it shall have. Whatever the set cannot know of stays. */
function partOf(component: string, set: BackupSet, databases: readonly string[]): RestorePart & { after: Entries } {
  const { data, unread = [], isPartial = false } = set;
  const isOwn = (key: string) => owners.ofKey(key) === component && !stayingKeys.includes(key);
  const wanted = Object.entries(data.ls).filter(([key]) => isOwn(key));
  const isWhole = !isPartial && component !== 'other';
  const gone = isWhole ? storedKeys().filter(isOwn) : [];
  const after: Entries = { ...Object.fromEntries(gone.map((key) => [key, null])), ...Object.fromEntries(wanted) };
  const dumped = Object.keys(data.idb).filter((name) => !ownDatabaseNames.includes(name));
  const concerned = new Set([...dumped, ...(isWhole ? databases : [])]);
  return {
    component,
    before: entriesNow(Object.keys(after)),
    after,
    databases: [...concerned].filter((name) => owners.ofDatabase(name) === component && !unread.includes(name)),
  };
}

declare global {
  interface Window {
    BackupStore?: typeof BackupStore;
  }
}
window.BackupStore = BackupStore;
