import type { Lifetime } from '../lib/lifetime.ts';
import { copyItems, deleteItems, driveOf, makeShortcuts, moveItems, samePath } from './file-transfer.ts';
import type { FilePath, FolderItem } from './files.ts';

/** Somewhere to let files go. */
export interface DropPlace {
  folder: FilePath;
  /** Lights up while the pointer is there. */
  element?: HTMLElement | undefined;
  /** Where the pointer is. */
  at?: { x: number; y: number };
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
    const place = find?.(under);
    if (find) return place && { ...place, at: { x, y } };
  }
  return undefined;
}

/** The keys held while files are let go. */
export interface HeldKeys {
  ctrlKey: boolean;
  shiftKey: boolean;
}

/**
 * From one drive to another files are copied, within a drive they move. Ctrl copies and Shift moves in any case; both make
 * shortcuts.
 */
export function dropFiles(
  items: readonly FolderItem[],
  from: FilePath,
  { folder, at }: DropPlace,
  { ctrlKey, shiftKey }: HeldKeys,
): void {
  let arrived: string[] | undefined;
  if (folder[0] === 'Recycle Bin') deleteItems(items, from);
  else if (ctrlKey && shiftKey) arrived = makeShortcuts(items, from, folder);
  else if (ctrlKey || (!shiftKey && driveOf(from) !== driveOf(folder))) arrived = copyItems(items, from, folder);
  else arrived = moveItems(items, from, folder);
  window.desktop?.renderIcons?.();
  if (arrived && at && samePath(folder, [])) window.desktop?.putNear?.(arrived, at);
  window.appExplorer?.refresh();
}
