import { checksum } from '../../lib/checksum.ts';
import { isRecord } from '../../lib/records.ts';
import type { ForeignSaves } from './foreign.ts';
import { archiveSize, type BackupSet, newSetId, type Owners, type SetData, sizesOf } from './set.ts';

/** The whole set as JSON; its last field tells whether the file has arrived as it was written. */
export function toFileText(set: BackupSet): string {
  const text = JSON.stringify(set);
  return `${text.slice(0, -1)},"check":"${checksum(text)}"}`;
}

const checkField = /,"check":"([0-9a-f]{8})"\}\s*$/;

/** Sets of the phone edition have no such field. */
function isUntouched(text: string): boolean {
  const found = checkField.exec(text);
  return !found || checksum(`${text.slice(0, found.index)}}`) === found[1];
}

const isDump = (value: unknown): boolean =>
  isRecord(value) && Number.isInteger(value.version) && Array.isArray(value.stores) && value.stores.every(isRecord);

function isData(value: unknown): value is SetData {
  if (!isRecord(value) || !isRecord(value.ls) || !isRecord(value.idb ?? {})) return false;
  return (
    Object.values(value.ls).every((text) => typeof text === 'string') && Object.values(value.idb ?? {}).every(isDump)
  );
}

const textIn = (value: unknown, otherwise: string): string => (typeof value === 'string' ? value : otherwise);

/** Why a file gives no set: damaged, written by a later release, or no backup at all. */
type Refusal = 'damaged' | 'newer' | 'unknown';

interface Reader {
  owners: Owners;
  convertForeign(exported: unknown): ForeignSaves | undefined;
}

/** The set in a backup file or in saves of another edition. What it says of its components is worked out anew. */
export function readFileText(text: string, { owners, convertForeign }: Reader): BackupSet | Refusal {
  let read: unknown;
  try {
    read = JSON.parse(text);
  } catch {
    return text.trimStart().startsWith('{') ? 'damaged' : 'unknown';
  }
  if (!isRecord(read)) return 'unknown';
  if (read.format !== 'OrvaneBackup') {
    const saves = convertForeign(read);
    return saves ? complete({ ...saves, isPartial: true }, saves.data, owners) : 'unknown';
  }
  if (typeof read.version === 'number' && read.version > 1) return 'newer';
  if (!isUntouched(text) || !isData(read.data)) return 'damaged';
  const data = { ls: read.data.ls, idb: read.data.idb ?? {} };
  const names = Array.isArray(read.components) ? read.components : [];
  const isFromPhone = names.some((name) => String(name).startsWith('ferrow98-'));
  return complete({ ...read, isPartial: isFromPhone || read.isPartial === true }, data, owners);
}

function complete(read: Record<string, unknown>, data: SetData, owners: Owners): BackupSet {
  const sizes = sizesOf(data, owners);
  const created = textIn(read.created, '');
  const unread = Array.isArray(read.unread) ? read.unread.filter((name) => typeof name === 'string') : [];
  return {
    format: 'OrvaneBackup',
    version: 1,
    id: textIn(read.id, newSetId()),
    label: textIn(read.label, ''),
    created: Number.isNaN(Date.parse(created)) ? new Date().toISOString() : created,
    components: Object.keys(sizes),
    sizes,
    size: archiveSize(sizes),
    ...(unread.length > 0 && { unread }),
    ...(read.isPartial === true && { isPartial: true }),
    data,
  };
}
