/*
 * Remembers the size and place of a few windows in local storage. Reading and saving are both
 * limited to the ids in one small table: any other window reads null, and its bounds are dropped
 * without a word.
 */
import { writeStored } from '../../lib/stored.ts';
import type { Bounds } from './geometry.ts';

export interface SavedBounds extends Partial<Bounds> {
  width: number;
  height: number;
  maximized?: boolean;
}

/** Only these windows keep their bounds; older copies lie under the second key. */
const olderKeys = new Map([
  ['app_voyant', 'orvane_voyant_window_bounds'],
  ['app_explorer', 'orvane_explorer_window_bounds'],
  ['app_skyglass', 'orvane_skyglass_window_bounds'],
]);
const keyOf = (id: string) => `orvane_bounds_${id}`;

const keepsBounds = (id: string): boolean => olderKeys.has(id);

export function readBounds(id: string): SavedBounds | null {
  const olderKey = olderKeys.get(id);
  if (!olderKey) return null;
  try {
    // The older key is read only if the current one has no entry. With neither, the text 'null'
    // parses to null and fails the width check below.
    const stored = JSON.parse(localStorage.getItem(keyOf(id)) ?? localStorage.getItem(olderKey) ?? 'null');
    return Number.isFinite(stored?.width) && Number.isFinite(stored?.height) ? stored : null;
  } catch {
    return null;
  }
}

export function saveBounds(id: string, bounds: SavedBounds): void {
  if (keepsBounds(id)) writeStored(keyOf(id), bounds, { quietly: true });
}
