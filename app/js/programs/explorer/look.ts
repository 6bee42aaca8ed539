/*
 * Keeps the explorer's look in storage under one key. Reading lays the stored values over the
 * usual ones, and saving reads again and writes the whole look, so a caller passes just what has
 * changed.
 */
import { layOver, readStored, writeStored } from '#lib/stored.ts';

export type ViewMode = 'large' | 'small' | 'list' | 'details';
export type SortKey = 'name' | 'size' | 'type' | 'date';
export type Bar = 'toolbar' | 'address' | 'status';

/** How the user last had the window; it opens so again. */
export interface Look {
  viewMode: ViewMode;
  sortBy: SortKey;
  sortAsc: boolean;
  treeWidth: number;
  /** Bars that were put away. */
  hiddenBars: Bar[];
}

export const lookKey = 'orvane_explorer_look';
const usual: Readonly<Look> = { viewMode: 'large', sortBy: 'name', sortAsc: true, treeWidth: 196, hiddenBars: [] };

export function readLook(): Look {
  // The spread is shallow: copies of `usual` share one `hiddenBars` array, which must not be
  // changed in place.
  return readStored<Look>(lookKey, { ...usual }, (defaults, stored) => {
    const look = layOver(defaults, stored);
    const isKnown = ['large', 'small', 'list', 'details'].includes(look.viewMode);
    const isSorted = ['name', 'size', 'type', 'date'].includes(look.sortBy);
    // One unknown value drops the whole stored look, not just that field.
    return isKnown && isSorted && Array.isArray(look.hiddenBars) ? look : { ...usual };
  });
}

export const saveLook = (change: Partial<Look>): boolean => writeStored(lookKey, { ...readLook(), ...change });
