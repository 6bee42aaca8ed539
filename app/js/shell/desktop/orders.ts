import type { Desktop } from '../desktop.ts';
import type { DesktopIcon } from './built-in.ts';

export type Order = 'name' | 'type' | 'size' | 'date';

const endingOf = ({ fileData }: DesktopIcon) =>
  fileData?.type === 'folder' ? '' : (/\.([^.]+)$/.exec(fileData?.key ?? '')?.[1]?.toLowerCase() ?? '~');

const sizeOf = ({ fileData }: DesktopIcon) =>
  fileData ? (window.appExplorer?.getItemSizeBytes?.(fileData) ?? fileData.content?.length ?? 0) : 0;

/** A date as the explorer writes it, `31.12.98 10:00`, so that texts compare like moments. */
const dateOf = ({ fileData }: DesktopIcon) => {
  const text = fileData ? (window.appExplorer?.getItemModifiedStr?.(fileData) ?? fileData.date ?? '') : '';
  const [, day, month, year, time = ''] = /^(\d\d)\.(\d\d)\.(\d\d)(.*)$/.exec(text) ?? [];
  return year ? `${Number(year) < 70 ? 20 : 19}${year}${month}${day}${time}` : text;
};

const keys: Record<Order, (icon: DesktopIcon) => string | number> = {
  name: () => 0,
  type: endingOf,
  size: sizeOf,
  date: dateOf,
};

/** The machine's own places stay first; equals stand by name. */
export function arrangeBy(desktop: Desktop, order: Order): void {
  const key = keys[order];
  const compare = (one: DesktopIcon, other: DesktopIcon) => {
    const [a, b] = [key(one), key(other)];
    return a < b ? -1 : a > b ? 1 : one.title.localeCompare(other.title);
  };
  const places = desktop.icons.filter(({ isFile }) => !isFile);
  const files = desktop.icons.filter(({ isFile }) => isFile).sort(compare);
  desktop.arrangeIcons([...places, ...files].map(({ id }) => id));
}

/** Closes the gaps and leaves the order as it is seen. */
export function lineUp(desktop: Desktop): void {
  const shown = Object.entries(desktop.shownPositions());
  shown.sort(([, one], [, other]) => one.x - other.x || one.y - other.y);
  desktop.arrangeIcons(shown.map(([id]) => id));
}
