/*
 * Carries out clipboard and shortcut work on items, passing the cut or copied set from one call to
 * the next through window.sharedFileClipboard.
 */
import { copyItems, moveItems } from '../../shell/file-transfer.ts';
import { type FilePath, freeName, vfs } from '../../shell/files.ts';
import { inLanguage } from '../../shell/texts.ts';
import type { Item } from './item-info.ts';

export function putOnClipboard(items: readonly Item[], folder: FilePath, mode: 'cut' | 'copy'): Item | undefined {
  const [item, ...others] = items;
  // An empty choice leaves the clipboard as it was. The path is copied, so later changes to the
  // folder array don't reach it.
  if (item) window.sharedFileClipboard = { item, mode, sourcePath: [...folder], others };
  return item;
}

export function pasteInto(folder: FilePath): void {
  const clipboard = window.sharedFileClipboard;
  if (!clipboard) return;
  const { item, others = [], mode, sourcePath = ['Desktop'] } = clipboard;
  // Entries without a key fall back to their name.
  const items = [item, ...others].map((each) => ({ ...each, key: each.key ?? each.name ?? '' }));
  if (mode === 'copy') copyItems(items, sourcePath, folder);
  else if (moveItems(items, sourcePath, folder)) window.sharedFileClipboard = null;
}

export function makeShortcuts(items: readonly Item[], from: FilePath, to: FilePath): void {
  for (const { key, icon = 'file-txt' } of items) {
    const name = `${inLanguage(['Ярлык для', 'Shortcut to'])} ${key}.lnk`;
    const targetPath = [...from, key];
    // The target's children are looked up for each item, so freeName also sees the shortcuts
    // written in earlier rounds.
    vfs.writeFile(to, freeName(vfs.resolvePath(to)?.children, name), { type: 'shortcut', icon, targetPath });
  }
}
