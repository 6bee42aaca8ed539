import type { Lifetime } from '../lib/lifetime.ts';
import { copyItems, moveItems, samePath } from './file-transfer.ts';
import { type FilePath, type FolderItem, vfs } from './files.ts';

/** Somewhere to let files go. */
export interface DropPlace {
  folder: FilePath;
  /** Lights up while the pointer is there. */
  element?: HTMLElement | undefined;
}

type FindPlace = (under: Element) => DropPlace | undefined;

const areas = new Map<Element, FindPlace>();

/** Files that are dragged may be dropped within this element; `find` says into which folder. */
export function acceptFiles(area: Element, find: FindPlace, life?: Lifetime): void {
  areas.set(area, find);
  life?.onEnd(() => areas.delete(area));
}

export function dropPlaceAt(x: number, y: number): DropPlace | undefined {
  const under = document.elementFromPoint(x, y);
  for (let element = under; under && element; element = element.parentElement) {
    const find = areas.get(element);
    if (find) return find(under);
  }
  return undefined;
}

const driveOf = (path: FilePath): string => (path[0] === 'My Computer' ? (path[1] ?? '') : 'C:');

/** From one drive to another files are copied, within a drive they move; Ctrl copies in any case. */
export function dropFiles(
  items: readonly FolderItem[],
  from: FilePath,
  { folder }: DropPlace,
  withCtrl: boolean,
): void {
  if (folder[0] === 'Recycle Bin') for (const { key } of items) vfs.deleteItem(from, key);
  else if (withCtrl || driveOf(from) !== driveOf(folder)) copyItems(items, from, folder);
  else if (!samePath(from, folder)) moveItems(items, from, folder);
  window.desktop?.renderIcons?.();
  window.appExplorer?.refresh();
}
