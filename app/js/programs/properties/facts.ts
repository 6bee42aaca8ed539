/*
 * Turns what is known of a file into the texts and numbers that the property pages show: short
 * name, path, dates, sizes and folder totals. A missing date is derived from a hash of the name,
 * so the same name gives the same date on every call. Folder totals are summed recursively with a
 * size function that the caller supplies. Texts follow the language in use at the moment of the
 * call, so callers run them again when it changes.
 */
import { capital } from '#lib/capital.ts';
import { readFileDate } from '#lib/file-date.ts';
import { hashText } from '#lib/hash-text.ts';
import type { FileNode, FilePath } from '#shell/files.ts';
import { inLanguage, localeTag } from '#shell/texts.ts';

const day = 86_400_000;
const minute = 60_000;
/** The least that a file takes on a disk of two gigabytes. */
const cluster = 4096;

// ── Names ──

const shortened = (text: string) => text.toUpperCase().replace(/[^A-Z0-9_$!#%&\-{}()@'^А-ЯЁ]/g, '');

/** The short name that old programs see: `MYDOCU~1`. */
export function dosName(name: string, isFolder: boolean): string {
  // A dot in first place starts no ending: `.abc` gives 0 here, the whole name becomes the base,
  // and the result is `ABC~1`.
  const point = isFolder ? 0 : Math.max(0, name.lastIndexOf('.'));
  const base = point > 0 ? name.slice(0, point) : name;
  const ending = point > 0 ? shortened(name.slice(point + 1)).slice(0, 3) : '';
  const clean = shortened(base);
  // Compared with the capitalised base, so a dropped character counts even when the rest fits: the
  // folder `v1.5` gives `V15`, which differs from `V1.5`, hence `V15~1`.
  const isWhole = clean === base.toUpperCase() && clean.length > 0 && clean.length <= 8;
  const short = isWhole ? clean : `${clean.slice(0, 6) || '_'}~1`;
  return ending ? `${short}.${ending}` : short;
}

/** `C:\My Documents`; the desktop lies in the system's folder. */
export function pathString(path: FilePath): string {
  // Both branches give a copy, because `unshift` below would otherwise change the caller's path.
  const keys = path[0] === 'My Computer' ? path.slice(1) : [...path];
  if (keys.length === 0) return '';
  if (keys[0] === 'Desktop') keys.unshift('C:', 'ORVANE');
  if (!/^[a-z]:$/i.test(keys[0]!)) keys.unshift('C:');
  return keys.join('\\');
}

// ── Dates ──

/** The same number for the same name, every time. */
export const hashOf = (name: string): number => hashText(name) & 0x7fffffff;

interface Dates {
  created: Date;
  modified: Date;
  accessed: Date;
}

/** A file without a date gets one from its name. */
export function datesFor(name: string, item: Pick<FileNode, 'date'>): Dates {
  const hash = hashOf(name);
  const modified =
    readFileDate(item.date) ??
    new Date(1998, 5, 25 + (hash % 520), 8 + ((hash >> 4) % 14), (hash >> 8) % 60, (hash >> 12) % 60);
  // Between 0 and 39 days plus 599 minutes, so a file is not created after it was modified. This
  // relies on `hashOf` clearing the sign bit.
  const age = ((hash >> 5) % 40) * day + ((hash >> 9) % 600) * minute;
  return { created: new Date(modified.getTime() - age), modified, accessed: new Date() };
}

/** "Thursday, June 25, 1998 8:05:09 AM". */
export function formatDate(date: Date, withTime: boolean): string {
  const long = date.toLocaleDateString(localeTag(), {
    weekday: 'long',
    month: 'long',
    day: 'numeric',
    year: 'numeric',
  });
  const text = capital(long);
  if (!withTime) return text;
  const time = date.toLocaleTimeString(localeTag(), { hour: 'numeric', minute: '2-digit', second: '2-digit' });
  return `${text} ${time.replace(/^0(?=\d)/, '').replaceAll('\u202f', ' ')}`;
}

// ── Sizes ──

export const formatNumber = (value: number): string => value.toLocaleString(localeTag()).replaceAll('\u00a0', ' ');

/** Files take whole clusters. */
export const usedBytes = (size: number): number => Math.ceil(size / cluster) * cluster;

function humanSize(size: number): string {
  const units = [
    [1024 ** 3, 'ГБ', 'GB'],
    [1024 ** 2, 'МБ', 'MB'],
    [1024, 'КБ', 'KB'],
  ] as const;
  // The units run from large to small, so the first that fits is the largest: 5000 passes over GB
  // and MB and gives 5000 / 1024 = 4.88 KB.
  const [unit, russian, english] = units.find(([bytes]) => size >= bytes) ?? [1, 'байт', 'bytes'];
  const value = (size / unit).toLocaleString(localeTag(), { maximumSignificantDigits: unit === 1 ? 4 : 3 });
  return `${value} ${inLanguage([russian, english])}`;
}

export function sizeLine(size: number, used: number): string {
  const [exact, onDisk] = [size, used].map(formatNumber);
  return inLanguage([
    `${humanSize(size)} (${exact} байт), занято ${onDisk} байт`,
    `${humanSize(size)} (${exact} bytes), ${onDisk} bytes used`,
  ]);
}

export interface FolderStatistics {
  files: number;
  folders: number;
  bytes: number;
  used: number;
}

export function folderStats(folder: FileNode, sizeOf: (node: FileNode) => number): FolderStatistics {
  const sum: FolderStatistics = { files: 0, folders: 0, bytes: 0, used: 0 };
  for (const [key, child] of Object.entries(folder.children ?? {})) {
    if (child.type === 'folder' || child.children) {
      const inner = folderStats(child, sizeOf);
      // The 1 is the inner folder itself; the folder first asked about is not counted.
      sum.folders += inner.folders + 1;
      sum.files += inner.files;
      sum.bytes += inner.bytes;
      sum.used += inner.used;
      continue;
    }
    // A negative size counts as nothing, so it cannot lower the sums. Rounding is done file by
    // file: two files of 5000 bytes take 2 × 8192 = 16384, not the 12288 of their sum.
    const size = Math.max(0, sizeOf({ ...child, key }));
    sum.files++;
    sum.bytes += size;
    sum.used += usedBytes(size);
  }
  return sum;
}
