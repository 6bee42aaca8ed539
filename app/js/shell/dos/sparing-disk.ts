import { childOf, type FileNode, type FilePath } from '../files/node.ts';
import type { DosDisk } from './places.ts';

/** Whether all that a file holds is also in what takes its place, as when something is added to its end. */
function isContained({ type, files, largeContent, content = '' }: FileNode, next: string | Partial<FileNode>): boolean {
  const text = typeof next === 'string' ? next : (next.content ?? '');
  return type === 'file' && !files && !largeContent && text.startsWith(content);
}

/**
 * The disk as a batch file gets it, which may come from anybody: what it deletes or writes over lies in the recycle bin,
 * unless it has made it itself.
 */
export function sparingDisk(disk: DosDisk): DosDisk {
  const own = new WeakSet<FileNode>(); // No names: another file may get the same one.
  const itemAt = (folder: FilePath, name: string) => childOf(disk.resolvePath(folder)?.children, name);
  const isOthers = (item: FileNode | undefined): item is FileNode => item !== undefined && !own.has(item);
  return {
    resolvePath: (path) => disk.resolvePath(path),
    createFolder: (folder, name) => disk.createFolder(folder, name),
    renameItem: (folder, from, to) => disk.renameItem(folder, from, to),
    saveToStorage: () => disk.saveToStorage(),
    deleteItem: (folder, name) => disk.deleteItem(folder, name, isOthers(itemAt(folder, name))),
    writeFile(folder, name, content, app) {
      const there = itemAt(folder, name);
      const isLost = isOthers(there) && !there.children && !there.attrs?.readonly && !isContained(there, content);
      const isSpared = isLost && disk.deleteItem(folder, name, true);
      const isKept = disk.writeFile(folder, name, content, app);
      const written = itemAt(folder, name);
      if (isKept && written && (isSpared || !isOthers(there))) own.add(written);
      if (!isKept && isSpared) disk.writeFile(folder, name, there);
      return isKept;
    },
  };
}
