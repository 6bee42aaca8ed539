import { childOf, type FileNode, type FilePath } from '../files/node.ts';
import type { DosDisk } from './places.ts';

/**
 * The disk as a batch file gets it, which may come from anybody: what it deletes or writes over lies in the recycle bin,
 * unless it has made it itself.
 */
export function sparingDisk(disk: DosDisk): DosDisk {
  const own = new Set<string>();
  const placeOf = (folder: FilePath, name: string) => [...folder, name].join('\\');
  const isLost = (there: FileNode | undefined, content: string | Partial<FileNode>) => {
    if (!there?.content || there.children || there.attrs?.readonly) return false;
    const text = typeof content === 'string' ? content : content.content;
    return !text?.startsWith(there.content);
  };
  return {
    resolvePath: (path) => disk.resolvePath(path),
    createFolder: (folder, name) => disk.createFolder(folder, name),
    renameItem: (folder, from, to) => disk.renameItem(folder, from, to),
    saveToStorage: () => disk.saveToStorage(),
    deleteItem: (folder, name) => disk.deleteItem(folder, name, !own.has(placeOf(folder, name))),
    writeFile(folder, name, content, app) {
      const there = childOf(disk.resolvePath(folder)?.children, name);
      const place = placeOf(folder, name);
      const isSpared = !own.has(place) && isLost(there, content) && disk.deleteItem(folder, name, true);
      const isKept = disk.writeFile(folder, name, content, app);
      if (isKept && (!there || isSpared)) own.add(place);
      if (!isKept && isSpared) disk.writeFile(folder, name, there!);
      return isKept;
    },
  };
}
