/*
 * Turns a folder's record into what a list needs: the visible items, their labels, their icons and
 * their order. `itemsOf` reads the children from `vfs` and hands out copies that carry their key;
 * the other functions work on one or two such items. The three comparators share `rankOf`, so
 * places and folders stay ahead of files in ascending order, and size and date fall back on
 * `byName` for ties.
 */
import { iconForName } from '#shell/files/kinds.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { nameOfItem } from '#shell/item-name.ts';
import { compareNames } from '#shell/name-order.ts';
import { endingOf, getItemModifiedStr, getItemSizeBytes, type Item, isFolder, knowsEnding } from './item-info.ts';
import type { FolderOptions } from './options.ts';

const systemEndings = new Set(['sys', 'dll', 'vxd', 'drv', 'ocx', 'swp']);

/** Hidden by the user, or a part of the system that nobody opens by hand. */
const isHidden = (item: Item): boolean => {
  const { attrs } = item as { attrs?: { hidden?: boolean; system?: boolean } };
  // `endingOf` keeps the case of the name, so `WIN386.SWP` must be lowered to match the set.
  return Boolean(attrs?.hidden || attrs?.system) || systemEndings.has(endingOf(item.key).toLowerCase());
};

interface FolderItems {
  items: Item[];
  hidden: number;
}

export function itemsOf(path: FilePath, { showAllFiles }: FolderOptions): FolderItems {
  const children = vfs.resolvePath(path)?.children ?? {};
  // The key comes last so that it wins over one in the record. The copy is shallow: nested
  // children are still the objects of `vfs`.
  const all = Object.entries(children).map(([key, node]): Item => ({ ...node, key }));
  const items = showAllFiles ? all : all.filter((item) => !isHidden(item));
  return { items, hidden: all.length - items.length };
}

/** The name as the list shows it. */
export function labelOf(item: Item, { hideKnownExt }: FolderOptions): string {
  const name = nameOfItem(item);
  // A shortcut loses its known ending even when the option is off; an unknown ending stays in
  // view.
  if (isFolder(item) || !(hideKnownExt || item.type === 'shortcut') || !knowsEnding(name)) return name;
  // The extra 1 is the dot: `README.TXT` has the ending `TXT`, so four characters go and `README`
  // is left.
  return name.slice(0, -(endingOf(name).length + 1));
}

export const iconOf = (item: Item): string => item.icon ?? (isFolder(item) ? 'folder' : iconForName(item.key));

/** Drives and places of the machine, then folders, then files. */
const ranks = ['My Computer', 'Network Neighborhood', 'Recycle Bin', 'drive', 'special', 'folder'];
const rankOf = (item: Item): number => {
  const place = item.type === 'special' ? ranks.indexOf(item.key) : -1;
  if (place !== -1) return place;
  // A special place with another key gets 4, a plain folder 5, and what is no folder 6.
  return isFolder(item) ? Math.max(ranks.indexOf(item.type), 3) : ranks.length;
};

/** Drives stand by their letters, whatever their labels say. */
const sortedName = (item: Item): string => (item.type === 'drive' ? item.key : nameOfItem(item));

export const byName = (a: Item, b: Item): number => rankOf(a) - rankOf(b) || compareNames(sortedName(a), sortedName(b));

export const bySize = (a: Item, b: Item): number =>
  rankOf(a) - rankOf(b) || getItemSizeBytes(a) - getItemSizeBytes(b) || byName(a, b);

/** `31.12.98 10:00` or `12/31/1998 10:00` as a text that sorts like the moment. */
export function sortableDate(text: string): string {
  const [, first, mark, second, year, time = ''] = /^(\d\d)([./])(\d\d)[./](\d{2,4})\s*(.*)$/.exec(text) ?? [];
  if (!year) return text;
  // Two-digit years turn at 70: `98` is 1998, `05` is 2005.
  const whole = year.length > 2 ? year : `${Number(year) < 70 ? 20 : 19}${year}`;
  const [month, day] = mark === '.' ? [second, first] : [first, second];
  // `31.12.98 10:00` gives `1998123110:00`. The padding makes `9:05` into `09:05`, and a missing
  // time becomes `00000`, which sorts before any time of that day.
  return `${whole}${month}${day}${time.padStart(5, '0')}`;
}

export function byDate(a: Item, b: Item): number {
  const [one, other] = [a, b].map((item) => sortableDate(getItemModifiedStr(item))) as [string, string];
  return rankOf(a) - rankOf(b) || (one < other ? -1 : one > other ? 1 : byName(a, b));
}
