/*
 * Turns a deleted item into the texts and the icon that the list and the properties dialog show.
 * The functions keep no state, and each has a fallback for data that is missing or cannot be read.
 */
import type { FilePath, RecycledItem } from '#shell/files.ts';
import { localeTag, t } from '#shell/texts.ts';

/** `C:\My Documents` or the desktop. */
export function placeOf(path: FilePath): string {
  // For example, My Computer, C:, My Documents gives `C:\My Documents`, while Desktop alone leaves
  // no keys, and the empty text gives way to the desktop's name.
  const keys = path[0] === 'My Computer' || path[0] === 'Desktop' ? path.slice(1) : path;
  return keys.join('\\') || t('bin.desktop');
}

export function momentOf({ deleted }: RecycledItem): string {
  const moment = new Date(deleted);
  // A text that is no date is shown as it was stored instead of "Invalid Date".
  if (Number.isNaN(moment.getTime())) return deleted;
  const [day, month, year, hour, minute] = Array(5).fill('2-digit');
  // Some locales put a comma between date and time or a narrow no-break space before AM and PM;
  // the first comma is dropped and those spaces become plain ones.
  return moment
    .toLocaleString(localeTag(), { day, month, year, hour, minute })
    .replace(',', '')
    .replaceAll('\u202f', ' ');
}

export const sizeOf = ({ node, key }: RecycledItem): string =>
  window.appExplorer?.getItemSizeStr?.({ ...node, key }) ?? '';

/**
 * An item's own icon wins; without one, having children marks a folder, even when there are none
 * in it.
 */
export const iconOf = ({ node }: RecycledItem): string => node.icon ?? (node.children ? 'folder' : 'file-txt');
