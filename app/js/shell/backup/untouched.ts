import { failuresKey } from '../boot/failed-starts.ts';
import { copyName, turnKey } from '../safe-storage.ts';
import { ARCHIVE_DB } from './archive.ts';
import { PENDING_KEY } from './job.ts';

/** What the machine needs for the safety of all the rest: it is in no set. */
export const ownKeys: readonly string[] = [PENDING_KEY, turnKey, failuresKey];
export const ownDatabaseNames: readonly string[] = [ARCHIVE_DB, copyName];
