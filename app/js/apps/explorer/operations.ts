import { escape } from '../../lib/escape.ts';
import { placeVfsCopy } from '../../shell/desktop/files.ts';
import { type FilePath, freeName, vfs } from '../../shell/files.ts';
import { inLanguage, t } from '../../shell/texts.ts';
import { winManager } from '../../shell/windows.ts';
import type { Item } from './item-info.ts';
import { isWithin, samePath } from './places.ts';

const nameOf = ({ name, key }: { name?: string; key?: string }) => key ?? name ?? '';

/** A folder cannot go into itself, nor into one of its own. */
function refuseItself(items: readonly Item[], from: FilePath, to: FilePath): boolean {
  const outer = items.find((item) => item.children && isWithin(to, [...from, item.key]));
  if (!outer) return false;
  winManager.openDialog({
    title: t('explorer.moveTitle'),
    icon: 'error',
    message: t('explorer.intoItself', escape(nameOf(outer))),
  });
  return true;
}

/** Answers whether everything has arrived. Whatever was not copied stays where it was. */
export function copyItems(items: readonly Item[], from: FilePath, to: FilePath): boolean {
  if (refuseItself(items, from, to)) return false;
  return items.map((item) => placeVfsCopy(to, item)).every(Boolean);
}

export function moveItems(items: readonly Item[], from: FilePath, to: FilePath): boolean {
  if (samePath(from, to)) return true;
  if (refuseItself(items, from, to)) return false;
  return items.map((item) => placeVfsCopy(to, item) && vfs.deleteItem(from, item.key, false)).every(Boolean);
}

export function putOnClipboard(items: readonly Item[], folder: FilePath, mode: 'cut' | 'copy'): Item | undefined {
  const [item, ...others] = items;
  if (item) window.sharedFileClipboard = { item, mode, sourcePath: [...folder], others };
  return item;
}

export function pasteInto(folder: FilePath): void {
  const clipboard = window.sharedFileClipboard;
  if (!clipboard) return;
  const { item, others = [], mode, sourcePath = ['Desktop'] } = clipboard;
  const items = [item, ...others].map((each) => ({ ...each, key: nameOf(each) }));
  if (mode === 'copy') copyItems(items, sourcePath, folder);
  else if (moveItems(items, sourcePath, folder)) window.sharedFileClipboard = null;
}

export function makeShortcuts(items: readonly Item[], from: FilePath, to: FilePath): void {
  for (const { key, icon = 'file-txt' } of items) {
    const name = `${inLanguage(['Ярлык для', 'Shortcut to'])} ${key}.lnk`;
    const targetPath = [...from, key];
    vfs.writeFile(to, freeName(vfs.resolvePath(to)?.children, name), { type: 'shortcut', icon, targetPath });
  }
}
