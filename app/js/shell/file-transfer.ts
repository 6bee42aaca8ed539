import { escape } from '../lib/escape.ts';
import { placeVfsCopy } from './desktop/files.ts';
import { type FilePath, type FolderItem, vfs } from './files.ts';
import { addTexts, t } from './texts.ts';
import { winManager } from './windows.ts';

addTexts({
  'transfer.title': ['Перемещение и копирование', 'Move or Copy'],
  'transfer.intoItself': [
    'Папку «{0}» нельзя поместить в нее саму: конечная папка лежит внутри нее.',
    "The folder '{0}' cannot be put into itself: the destination lies inside it.",
  ],
});

/** The desktop is the root of the disk, whichever way its path is written. */
const fromRoot = (path: FilePath): FilePath => (path[0] === 'Desktop' ? path.slice(1) : path);

export const samePath = (a: FilePath, b: FilePath): boolean =>
  fromRoot(a).join('/').toLowerCase() === fromRoot(b).join('/').toLowerCase();

/** Whether a folder is the other one or lies somewhere within it. */
export const isWithin = (path: FilePath, outer: FilePath): boolean =>
  samePath(fromRoot(path).slice(0, fromRoot(outer).length), outer);

/** The machine's own places stay where they are. */
export const isMovable = ({ type }: FolderItem): boolean => !['drive', 'special', 'action'].includes(type);

function refuseItself(items: readonly FolderItem[], from: FilePath, to: FilePath): boolean {
  const outer = items.find((item) => item.children && isWithin(to, [...from, item.key]));
  if (!outer) return false;
  winManager.openDialog({
    title: t('transfer.title'),
    icon: 'error',
    message: t('transfer.intoItself', escape(outer.name ?? outer.key)),
  });
  return true;
}

/** Copies under free names; answers whether everything has arrived. */
export function copyItems(items: readonly FolderItem[], from: FilePath, to: FilePath): boolean {
  if (refuseItself(items, from, to)) return false;
  return items.map((item) => placeVfsCopy(to, item)).every(Boolean);
}

/** Whatever could not be copied stays where it was. */
export function moveItems(items: readonly FolderItem[], from: FilePath, to: FilePath): boolean {
  if (samePath(from, to)) return true;
  if (refuseItself(items, from, to)) return false;
  const moved = items.filter(isMovable).map((item) => placeVfsCopy(to, item) && vfs.deleteItem(from, item.key, false));
  return moved.every(Boolean);
}
