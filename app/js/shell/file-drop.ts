import type { Lifetime } from '../lib/lifetime.ts';
import { throwAway } from './file-deletion.ts';
import { copyItems, driveOf, makeShortcuts, moveItems, samePath } from './file-transfer.ts';
import { type FilePath, type FolderItem, vfs } from './files.ts';
import { programOfWindow } from './program-of-window.ts';
import type { Program } from './programs.ts';
import { programsFor } from './programs-for-file.ts';
import { addRecentDocument } from './start-menu/recent.ts';
import { winManager } from './windows.ts';

/** Somewhere to let files go. */
export interface DropPlace {
  folder: FilePath;
  /** It opens the files; they stay where they are. */
  program?: Program;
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
  const over = [...winManager.windows.values()].find(({ element }) => element.contains(under));
  const program = over && programOfWindow(over);
  return program?.openFile && { folder: [], program };
}

function openDropped(program: Program, items: readonly FolderItem[], from: FilePath): void {
  for (const item of items.filter((each) => programsFor(each).includes(program))) {
    const { key } = item;
    const node = vfs.resolvePath([...from, key]) ?? item;
    program.openFile?.({ path: [...from], key, node });
    addRecentDocument(from, { ...node, key });
  }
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
  { folder, program, at }: DropPlace,
  { ctrlKey, shiftKey }: HeldKeys,
): void {
  if (program) {
    openDropped(program, items, from);
    return;
  }
  let arrived: string[] | undefined;
  if (folder[0] === 'Recycle Bin') throwAway(items, from);
  else if (ctrlKey && shiftKey) arrived = makeShortcuts(items, from, folder);
  else if (ctrlKey || (!shiftKey && driveOf(from) !== driveOf(folder))) arrived = copyItems(items, from, folder);
  else arrived = moveItems(items, from, folder);
  window.desktop?.renderIcons?.();
  if (arrived && at && samePath(folder, [])) window.desktop?.putNear?.(arrived, at);
  window.appExplorer?.refresh();
}
