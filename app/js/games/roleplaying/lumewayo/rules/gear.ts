import { clamp } from '#lib/numbers.ts';
import { ITEMS, SETS } from '../tables/items.ts';
import type { Sheet } from './records.ts';

/** What is worn out helps nobody any more. */
const worn = (sheet: Sheet) => Object.values(sheet.gear).filter(({ dur }) => dur > 0);

export const gearStat = (sheet: Sheet, stat: 'hp' | 'atk' | 'def'): number =>
  worn(sheet).reduce((sum, { id }) => sum + (ITEMS[id]?.stats?.[stat] ?? 0), 0);

/** Two pieces of a set help a little, four of them twice as much. */
export function setBonus(sheet: Sheet): { atkP: number; pieces: Record<string, number> } {
  const pieces: Record<string, number> = {};
  for (const { id } of worn(sheet)) {
    const set = ITEMS[id]?.set;
    if (set) pieces[set] = (pieces[set] ?? 0) + 1;
  }
  let atkP = 0;
  for (const [set, count] of Object.entries(pieces)) {
    const { bonus } = SETS[set]!;
    atkP += count >= 4 ? bonus * 2 : count >= 2 ? bonus : 0;
  }
  return { atkP, pieces };
}

export function wear(sheet: Sheet, percent: number): void {
  for (const piece of Object.values(sheet.gear)) piece.dur = clamp(piece.dur - percent, 0, 100);
}
/** A tenth of what a piece is worth mends it from nothing. */
export const repairCost = (sheet: Sheet): number =>
  Math.ceil(
    Object.values(sheet.gear).reduce(
      (sum, { id, dur }) => sum + ((100 - dur) / 100) * (1 + (ITEMS[id]?.price ?? 0) * 0.1),
      0,
    ),
  );
export const buyPrice = (id: string): number => ITEMS[id]!.price;
export const sellPrice = (id: string): number => Math.max(1, Math.floor(ITEMS[id]!.price / 4));

export function canEquip(sheet: Sheet, id: string): boolean {
  const item = ITEMS[id];
  return item?.kind === 'gear' && item.lvl <= sheet.lvl && (!item.path || item.path === sheet.path);
}
