/*
 * Counts, fills and empties the slots of a bag. An empty slot is null and the array keeps its
 * length, so things hold their places.
 */
import { ITEMS } from '../tables/items.ts';
import type { Sheet, Stack } from './records.ts';

export const bagFree = (sheet: Sheet): number => sheet.bag.filter((slot) => !slot).length;
export const bagCount = (sheet: Sheet, id: string): number =>
  sheet.bag.reduce((sum, slot) => sum + (slot?.id === id ? slot.n : 0), 0);

/** Puts in what fits and answers how many that were. */
export function bagAdd(sheet: Sheet, id: string, n: number): number {
  const item = ITEMS[id]!;
  let left = n;
  // Started stacks are topped up before empty slots are used: with stacks of 20 and a slot holding
  // 15, adding 12 puts 5 there and 7 in a new slot.
  if (item.kind !== 'gear')
    for (const slot of sheet.bag) {
      if (slot?.id !== id || left <= 0) continue;
      const more = Math.min(left, item.stack - slot.n);
      slot.n += more;
      left -= more;
    }
  for (let at = 0; at < sheet.bag.length && left > 0; at++) {
    if (sheet.bag[at]) continue;
    const count = Math.min(left, item.stack);
    sheet.bag[at] = item.kind === 'gear' ? { id, n: 1, dur: 100 } : { id, n: count };
    left -= count;
  }
  return n - left;
}

/** Whether all of it would fit. */
export function bagTakes(sheet: Sheet, things: readonly (readonly [id: string, n: number])[]): boolean {
  // The slots are copied because bagAdd changes them in place. All things share one trial bag, so
  // each finds the room the earlier ones left.
  const trial = { ...sheet, bag: sheet.bag.map((slot) => slot && { ...slot }) };
  return things.every(([id, n]) => bagAdd(trial, id, n) === n);
}

/**
 * Takes what is there and says nothing if that is less than n; count first with bagCount.
 */
export function bagRemove(sheet: Sheet, id: string, n: number): void {
  let left = n;
  for (const [at, slot] of sheet.bag.entries()) {
    if (slot?.id !== id || left <= 0) continue;
    const gone = Math.min(left, slot.n);
    slot.n -= gone;
    left -= gone;
    if (slot.n === 0) sheet.bag[at] = null;
  }
}

export const stacksOf = (stacks: readonly Stack[]): (readonly [string, number])[] => stacks.map(({ id, n }) => [id, n]);
