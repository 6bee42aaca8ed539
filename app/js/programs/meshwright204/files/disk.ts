import { writeFileDate } from '#lib/file-date.ts';
import type { FileNode } from '#shell/files.ts';
import type { Ctx } from '../hooks.ts';
import { error } from '../ui/messages.ts';
import { splitFile } from './paths.ts';

/** The machine's disk; the suite's page of its own has none. */
const disk = () => (typeof window === 'undefined' ? undefined : window.vfs);

/** The file of exactly this name, else the one whose name differs only in case. */
export function readVFS(dir: readonly string[], name: string): FileNode | null {
  const children = disk()?.resolvePath([...dir])?.children;
  if (!children) return null;
  if (Object.hasOwn(children, name)) return children[name]!;
  const key = Object.keys(children).find((candidate) => candidate.toLowerCase() === name.toLowerCase());
  return key === undefined ? null : children[key]!;
}

/** The path of an open file that may be written over; none if somebody else has written there meanwhile. */
export function openFile(path: string, known: string | null | undefined): string {
  const { dir, name } = splitFile(path);
  const there = readVFS(dir, name);
  return !there || there.content === known ? path : '';
}

export const folderExists = (dir: readonly string[]): boolean => disk()?.resolvePath([...dir])?.children !== undefined;

/** Makes what is missing of a folder's path; answers whether the folder is there. */
export function ensureDir(dir: readonly string[]): boolean {
  const vfs = disk();
  if (!vfs) return false;
  for (let depth = 1; depth <= dir.length; depth++) {
    const way = dir.slice(0, depth);
    if (!vfs.resolvePath(way) && !vfs.createFolder(way.slice(0, -1), way.at(-1)!)) return false;
  }
  return folderExists(dir);
}

/** Answers whether the file is kept. Its name tells which program opens it; a picture needs no ending for that. */
export function writeVFS(
  dir: readonly string[],
  name: string,
  content: string,
  kind: 'text' | 'image' = 'text',
): boolean {
  const there = readVFS(dir, name);
  if (there?.children) return false; // Never over a folder, whatever the case of its name.
  const key = there ? keyOf(dir, there, name) : name;
  const date = writeFileDate(new Date());
  const node = kind === 'image' ? { type: 'file' as const, icon: 'file-bmp', app: 'paint', content, date } : content;
  return disk()?.writeFile([...dir], key, node) ?? false;
}

/** Puts a text beside what lies there already, under the next free name; answers that name, or nothing. */
export const keepVFS = (dir: readonly string[], name: string, content: string): string =>
  disk()?.keepFile([...dir], name, content) ?? '';

function keyOf(dir: readonly string[], node: FileNode, name: string): string {
  const children = disk()?.resolvePath([...dir])?.children ?? {};
  return Object.keys(children).find((key) => children[key] === node) ?? name;
}

/** Writes to a path that the user has chosen, and says what is wrong if it cannot. */
export function writePath(ctx: Ctx, path: string, content: string, kind: 'text' | 'image' = 'text'): boolean {
  const { dir, name } = splitFile(path);
  const fault = !name
    ? 'No file name'
    : !disk()
      ? 'No disk to write to'
      : readVFS(dir, name)?.children
        ? `${name} is a directory`
        : ensureDir(dir) && writeVFS(dir, name, content, kind)
          ? ''
          : `Can't write ${name}`;
  if (fault) error(ctx, fault);
  return fault === '';
}
