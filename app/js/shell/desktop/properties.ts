import { type FilePath, type FolderItem, paths, vfs } from '../files.ts';
import { findProgram } from '../programs.ts';
import { type DesktopIcon, places } from './built-in.ts';
import { desktopPath } from './files.ts';

export function showProperties(icon: DesktopIcon): void {
  if (icon.id === 'my-computer') {
    window.appCPanel?.openSystemProperties?.();
    return;
  }
  const { item, folder } = icon.fileData ? { item: icon.fileData, folder: desktopPath } : behind(icon);
  window.appExplorer?.openPropertiesDialog?.(item, folder, null);
}

/** What a place or program is on the disk; a program without a file of its own shows as a link to it. */
function behind({ id, title, icon }: DesktopIcon): { item: FolderItem; folder: FilePath } {
  const file = findProgram(id)?.file;
  const path = places.find(([place]) => place === id)?.[1] ?? [...paths.system, file ?? ''];
  const [folder, key] = [path.slice(0, -1), path.at(-1) ?? ''];
  const node = key ? vfs.resolvePath(path) : null;
  if (node) return { item: { ...node, key }, folder };
  const link = { type: 'action', name: title, icon, app: 'shortcut', content: `action:${id}`, key: title } as const;
  return { item: link, folder: desktopPath };
}
