/*
 * Fills a disk once with bundled texts, system files and painted pictures, then puts some of the
 * texts into the recycle bin. The first part of a path chooses the place on the machine, the rest
 * gives the folders below it. The order matters: icons are drawn before the slow pictures, and
 * `furnished` is set only when everything has its place, just before saving.
 */
import type { VirtualFileSystem } from '../files.ts';
import type { Children, FileNode, RecycledItem } from './node.ts';
import { drawings } from './pictures.ts';
import { fileFrom, shelve, sources } from './shelf.ts';
import { systemFiles } from './system-files.ts';

const texts = sources(import.meta.glob('./disk/**/*', { query: '?raw', import: 'default', eager: true }), './disk/');

/** Where the folders of the sources lie on the machine. */
const places: Record<string, string[]> = { A: ['My Computer', 'A:'], C: ['My Computer', 'C:'], Desktop: [] };
const bin = 'Recycle Bin/';

/** Puts what the family before left behind onto a disk that has never been used. */
export async function furnish(disk: VirtualFileSystem): Promise<void> {
  const { root } = disk;
  if (root.furnished) return;
  const isThrownAway = ([path]: [string, string]) => path.startsWith(bin);
  for (const file of texts) if (!isThrownAway(file)) put(disk, file[0], fileFrom(nameOf(file[0]), file[1]));
  for (const [path, file] of systemFiles()) put(disk, `C/ORVANE/${path}`, file);
  window.desktop?.renderIcons?.();
  for (const [path, file] of drawings()) {
    put(disk, path, file);
    // Gives the browser a turn after each picture; painting all of them in one go would block it.
    await new Promise((resolve) => setTimeout(resolve));
  }
  for (const [path, source] of texts.filter(isThrownAway)) {
    throwAway(disk, path.slice(bin.length), fileFrom(nameOf(path), source));
  }
  root.furnished = true; // Only now: a machine switched off in between begins again.
  disk.saveToStorage();
  window.desktop?.renderIcons?.();
}

const nameOf = (path: string): string => path.split('/').pop()!;

/**
 * `C/Games/a.txt` gives the place `My Computer`, `C:` and the rest `Games/a.txt`. An unknown first
 * part is dropped and leads to the root, as `Desktop` does.
 */
function split(path: string): { place: string[]; rest: string } {
  const [first = '', ...rest] = path.split('/');
  return { place: places[first] ?? [], rest: rest.join('/') };
}

function put(disk: VirtualFileSystem, path: string, file: FileNode): void {
  const { place, rest } = split(path);
  const children = disk.resolvePath(place)?.children as Children | undefined;
  // If the place does not exist, the file is silently left out.
  if (children) shelve(children, rest, file);
}

function throwAway(disk: VirtualFileSystem, path: string, node: FileNode): void {
  const { place, rest } = split(path);
  // The file name is cut off, since an item remembers only its folder: `C/Games/a.txt` came from
  // `My Computer`, `C:`, `Games`.
  const folders = rest.split('/').slice(0, -1);
  const key = node.name!;
  const item: RecycledItem = {
    name: key,
    key,
    node,
    path: [...place, ...folders],
    deleted: '1998-11-04T00:50:00.000Z',
  };
  const recycled = disk.resolvePath(['Recycle Bin']);
  if (!recycled) return;
  recycled.items = [...(recycled.items ?? []), item];
  recycled.icon = 'recycle-bin';
}
