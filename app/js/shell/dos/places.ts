import type { Children, FileNode, FilePath, VirtualFileSystem } from '../files.ts';
import { isPattern, matches, shortName } from './names.ts';

/** What the interpreter needs of the machine's disk. */
export type DosDisk = Pick<
  VirtualFileSystem,
  'resolvePath' | 'writeFile' | 'createFolder' | 'deleteItem' | 'renameItem' | 'saveToStorage'
>;

const machine = 'My Computer';

export const startFolder: FilePath = [machine, 'C:'];
export const driveOf = (folder: FilePath): string => folder[1] ?? 'C:';

export const isReadOnly = (folder: FilePath): boolean => driveOf(folder) === 'D:';

/** `C:\My Documents`, and `C:\` for the top of a drive. */
export const showFolder = (folder: FilePath): string => `${driveOf(folder)}\\${folder.slice(2).join('\\')}`;

export const showPath = (folder: FilePath, key: string): string => `${showFolder(folder).replace(/\\$/, '')}\\${key}`;

/** A child by its name, in whatever case, or by its short name, with or without the mark `~1`. */
export function findKey(children: Children | undefined, wanted: string): string | undefined {
  const keys = Object.keys(children ?? {});
  const plain = wanted.toLowerCase();
  const short = plain.replace(/~\d+/, '');
  return (
    keys.find((key) => key === wanted) ??
    keys.find((key) => key.toLowerCase() === plain) ??
    keys.find((key) => shortName(key).toLowerCase() === plain) ??
    (short === plain ? undefined : keys.find((key) => shortName(key).toLowerCase().startsWith(short)))
  );
}

/** The folder that a text such as `..\GAMES` or `D:\` names, seen from here. */
export function findFolder(text: string, here: FilePath, disk: DosDisk): FilePath | undefined {
  const [, drive, rest = ''] = /^([a-z]:)?(.*)$/i.exec(text) ?? [];
  let folder = drive ? [machine, drive.toUpperCase()] : [...here];
  if (rest.startsWith('\\')) folder = folder.slice(0, 2);
  for (const part of rest.split('\\')) {
    if (part === '' || part === '.') continue;
    if (part === '..') {
      if (folder.length > 2) folder.pop();
      continue;
    }
    const key = findKey(disk.resolvePath(folder)?.children, part);
    if (key === undefined) return undefined;
    folder.push(key);
  }
  return disk.resolvePath(folder)?.children ? folder : undefined;
}

export interface Place {
  folder: FilePath;
  /** What follows the last backslash: a name, a pattern, or nothing. */
  name: string;
}

/** Splits `C:\GAMES\*.EXE` into the folder, which must exist, and the rest. */
export function findPlace(text: string, here: FilePath, disk: DosDisk): Place | undefined {
  const end = Math.max(text.lastIndexOf('\\'), text.indexOf(':')) + 1;
  const folder = findFolder(text.slice(0, end), here, disk);
  return folder && { folder, name: text.slice(end) };
}

/** The file that a text names, whether it is there yet or not. */
export function placeForNew(text: string, here: FilePath, disk: DosDisk): Place | undefined {
  const place = findPlace(text, here, disk);
  if (!place?.name || isPattern(place.name)) return undefined;
  return { ...place, name: findKey(disk.resolvePath(place.folder)?.children, place.name) ?? place.name };
}

export interface Entry {
  key: string;
  node: FileNode;
  isFolder: boolean;
}

export function entriesOf(folder: FilePath, disk: DosDisk): Entry[] {
  const children = disk.resolvePath(folder)?.children ?? {};
  return Object.entries(children).map(([key, node]) => ({ key, node, isFolder: node.children !== undefined }));
}

/** The entries that a name or a pattern means. */
export function choose({ folder, name }: Place, disk: DosDisk): Entry[] {
  const entries = entriesOf(folder, disk);
  if (isPattern(name)) return entries.filter(({ key }) => matches(key, name));
  const key = findKey(disk.resolvePath(folder)?.children, name);
  return entries.filter((entry) => entry.key === key);
}

/** A command may double a file, and a batch file may repeat it: this is more than all texts of the machine. */
const longestText = 4_000_000;

/** Answers false when there is no room. */
export const writeText = (folder: FilePath, name: string, text: string, disk: DosDisk): boolean =>
  text.length <= longestText && disk.writeFile(folder, name, text);

export const linesOf = (text: string): string[] => text.replace(/(\r\n|\r|\n)$/, '').split(/\r\n|\r|\n/);

/** The lines of a text file; nothing when there is none of that name. */
export function readText(text: string, here: FilePath, disk: DosDisk): string[] | undefined {
  if (/^nul:?$/i.test(text)) return [];
  const place = findPlace(text, here, disk);
  const [found] = place?.name ? choose(place, disk) : [];
  return found && !found.isFolder ? linesOf(found.node.content ?? '') : undefined;
}
