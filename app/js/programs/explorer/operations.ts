/*
 * Keeps the file clipboard of the explorer in `window.sharedFileClipboard` and carries out what is
 * pasted from it. Cutting and copying only note the items and their folder; files are moved or
 * copied when pasteInto runs.
 */
import { copyItems, moveItems } from '#shell/file-transfer.ts';
import type { FilePath, FolderItem } from '#shell/files.ts';
import type { Item } from './item-info.ts';

export function putOnClipboard(items: readonly Item[], folder: FilePath, mode: 'cut' | 'copy'): Item | undefined {
  const [item, ...others] = items;
  // With no items the clipboard keeps what it had, and the answer is undefined.
  if (item) window.sharedFileClipboard = { item, mode, sourcePath: [...folder], others };
  return item;
}

/** What was cut or copied, and the folder it was taken from. */
export function clipboardItems(): { items: FolderItem[]; from: FilePath } {
  const { item, others = [], sourcePath = ['Desktop'] } = window.sharedFileClipboard ?? {};
  const items = item ? [item, ...others].map((each) => ({ ...each, key: each.key ?? each.name ?? '' })) : [];
  return { items, from: sourcePath };
}

/** Answers the names under which everything has arrived. */
export function pasteInto(folder: FilePath): string[] | undefined {
  const { items, from } = clipboardItems();
  if (window.sharedFileClipboard?.mode !== 'cut') return copyItems(items, from, folder);
  const names = moveItems(items, from, folder);
  // A cut is emptied only once moveItems has answered with names, so a move without an answer can
  // be tried again. A copy stays and can be pasted repeatedly.
  if (names) window.sharedFileClipboard = null;
  return names;
}
