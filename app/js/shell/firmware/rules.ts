import { type OptionRow, schemas } from './pages.ts';
import type { Drive, PageId, Settings } from './settings.ts';

export type Arrow = 'ArrowLeft' | 'ArrowRight' | 'ArrowUp' | 'ArrowDown';

/** Where an arrow key leads in a menu of two columns; the items of the left one are counted first. */
export function moveInColumns(index: number, arrow: Arrow, left: number, right: number): number {
  const inLeft = index < left;
  if (arrow === 'ArrowRight') return inLeft ? Math.min(left + index, left + right - 1) : index;
  if (arrow === 'ArrowLeft') return inLeft ? index : Math.min(index - left, left - 1);
  const step = arrow === 'ArrowDown' ? 1 : -1;
  return inLeft ? (index + step + left) % left : left + ((index - left + step + right) % right);
}

/** The next or previous of a row's options, around both ends. */
export function cycled(options: readonly string[], value: string, direction: 1 | -1): string | undefined {
  const at = options.indexOf(value);
  return at < 0 ? options[0] : options[(at + direction + options.length) % options.length];
}

export const valueOf = (settings: Settings, page: PageId, key: string): string => {
  const value = settings[page][key];
  return typeof value === 'object' ? value.type : (value ?? '');
};

/** Why a row cannot be changed now, or nothing. */
export function getLockReason(row: OptionRow, settings: Settings): string | undefined {
  if (row.readOnly || !row.requires) return undefined;
  const { page, key, equals, notEquals } = row.requires;
  const value = valueOf(settings, page, key);
  const label = schemas[page].find((other) => other.key === key)?.label ?? key;
  if (equals !== undefined && value !== equals) return `Available when ${label} is ${equals}`;
  if (notEquals !== undefined && value === notEquals) return `Available when ${label} is not ${notEquals}`;
  return undefined;
}

/** How many single values of two records differ. */
export function countDifferences(one: unknown, other: unknown): number {
  if (typeof one !== 'object' || typeof other !== 'object' || !one || !other) return one === other ? 0 : 1;
  const keys = new Set([...Object.keys(one), ...Object.keys(other)]);
  let count = 0;
  for (const key of keys)
    count += countDifferences((one as Settings)[key as PageId], (other as Settings)[key as PageId]);
  return count;
}

/** The columns of a drive: type, size, cylinders, heads, precompensation, landing zone, sectors, mode. */
export function driveColumns(drive: Drive): (string | number)[] {
  if (!drive.present) return [drive.type, 0, 0, 0, 0, 0, 0, ''];
  if (!drive.size) return [drive.type, '', '', '', '', '', '', ''];
  return [drive.type, drive.size, drive.cyl, drive.head, drive.precomp, drive.landz, drive.sector, drive.mode];
}
