import { isValidName } from '#shell/dos/names.ts';
import type { ArchivedFile } from '#shell/files/archive.ts';
import { ensureFolder, type FilePath, type FolderItem, freeName, vfs } from '#shell/files.ts';

/** What goes into an archive: files in folders are named with their way, and an empty folder ends in `\`. */
export function pack(items: readonly FolderItem[], inside = ''): ArchivedFile[] {
  return items.flatMap(({ key, content, children, ...node }) => {
    const name = inside + (node.name ?? key);
    if (!children) {
      const bytes = window.appExplorer?.getItemSizeBytes?.({ ...node, key, content } as FolderItem);
      const date = node.date ?? window.appExplorer?.getItemModifiedStr?.({ ...node, key } as FolderItem);
      return [
        { name, content: content ?? '', node: structuredClone(node), ...(bytes && { bytes }), ...(date && { date }) },
      ];
    }
    const inner = Object.entries(children).map(([innerKey, child]) => ({ ...child, key: innerKey }));
    return inner.length > 0 ? pack(inner, `${name}\\`) : [{ name: `${name}\\`, content: '' }];
  });
}

/** Whether a packed file would take the place of another one. */
export const isTaken = ({ name }: ArchivedFile, folder: FilePath): boolean => {
  const node = vfs.resolvePath([...folder, ...name.split('\\')]);
  return node !== null && !node.children;
};

/**
 * Puts a packed file into a folder, with the folders that its name tells of; answers whether it is there. `beside` gives
 * it another name where its own is taken.
 */
export function unpack({ name, content, node }: ArchivedFile, folder: FilePath, beside = false): boolean {
  const way = name.split('\\');
  const last = way.pop() ?? '';
  if (![...way, last || 'folder'].every(isValidName) || !ensureFolder([...folder, ...way])) return false;
  if (!last) return true;
  const whole = node && { ...node, ...((content || node.type === 'file') && { content }) };
  const place = [...folder, ...way];
  const free = beside ? freeName(vfs.resolvePath(place)?.children, last) : last;
  const named = whole?.name === undefined ? whole : { ...whole, name: free };
  return vfs.writeFile(place, free, named ?? content, 'notepad');
}
