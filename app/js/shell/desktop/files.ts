import { uniqueChildKey } from '../files/node.ts';
import { type FileNode, type FilePath, vfs } from '../files.ts';
import { inLanguage } from '../texts.ts';
import type { FileOnClipboard } from './clipboard.ts';

export const desktopPath: FilePath = ['Desktop'];

/** The name itself, or with a number before its ending when an item of that name is there: `Letter (2).txt`. */
export const freeName = (folder: FilePath, wanted: string): string =>
  uniqueChildKey(vfs.resolvePath(folder)?.children, wanted);

export const keyOf = (item: FileOnClipboard): string => item.key ?? item.name ?? '';

/** Puts a copy of an item, with all that is in it, into a folder; gives its name there. */
export function placeVfsCopy(folder: FilePath, item: FileOnClipboard): string | undefined {
  const name = freeName(folder, item.name ?? keyOf(item));
  const { key: _, ...node } = structuredClone(item);
  return vfs.writeFile(folder, name, node) ? name : undefined;
}

export const shortcutName = (name: string): string => `${inLanguage(['Ярлык для', 'Shortcut to'])} ${name}.lnk`;

export function writeShortcut(name: string, icon: string | undefined, targetPath: FilePath): boolean {
  const shortcut: FileNode = { type: 'shortcut', icon: icon ?? 'file-txt', targetPath };
  return vfs.writeFile(desktopPath, freeName(desktopPath, shortcutName(name)), shortcut);
}
