import { type FilePath, type FolderItem, vfs } from './files.ts';

/** What a file or folder is called in the language in use. */
export const nameOfItem = (item: FolderItem): string => vfs.getNodeDisplayName(item, item.key) ?? item.key;

/** The same for whatever stands at a path. */
export function nameOfPlace(path: FilePath): string {
  const key = path.at(-1) ?? '';
  return vfs.getNodeDisplayName(vfs.resolvePath(path) ?? undefined, key) ?? key;
}
