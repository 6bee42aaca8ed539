import { type FilePath, type FolderItem, paths, vfs } from '#shell/files.ts';
import { nameOfItem } from '#shell/item-name.ts';
import { compareNames } from '#shell/name-order.ts';

export const sides = ['left', 'right'] as const;
export type Side = (typeof sides)[number];

/** What one window shows. */
export interface Panes {
  active: Side;
  paths: Record<Side, FilePath>;
  /** Key of the item under each cursor; none stands for the way up or an empty folder. */
  cursors: Record<Side, string | undefined>;
}

export const startPanes = (): Panes => ({
  active: 'left',
  paths: { left: [...paths.documents], right: ['My Computer', 'C:'] },
  cursors: { left: undefined, right: undefined },
});

export const isFolder = ({ type, children }: FolderItem): boolean =>
  children !== undefined || type === 'folder' || type === 'drive';

/** Folders first, then the files, each by name. */
export function itemsOf(path: FilePath): FolderItem[] {
  const items = vfs.list(path).filter(({ key }) => path[0] !== 'Desktop' || path.length > 1 || !isPlace(key));
  return items.sort((a, b) => Number(isFolder(b)) - Number(isFolder(a)) || compareNames(nameOfItem(a), nameOfItem(b)));
}

const isPlace = (key: string) => ['My Computer', 'Recycle Bin', 'Network Neighborhood'].includes(key);

/** The drives and the desktop have nothing above them here. */
export const parentOf = (path: FilePath): FilePath | undefined =>
  path.length > (path[0] === 'My Computer' ? 2 : 1) ? path.slice(0, -1) : undefined;
