/*
 * Works out the points a finished floor earns from its statistics.
 */
import type { FloorStats } from './records.ts';

export const SECRET_FLOOR = 9;
export const FULL_RATIO = 10000;
export const SECRET_BONUS = 15000;

export const timeBonus = ({ par, time }: FloorStats): number => Math.max(0, par - time) * 500;

/** What the tally pays for a floor. */
export function rewardOf(stats: FloorStats): number {
  const { floor, kills, secrets, treasures } = stats;
  if (floor === SECRET_FLOOR) return SECRET_BONUS;
  // Thirty seconds under par and two full ratios give 15000 + 20000 = 35000.
  return timeBonus(stats) + FULL_RATIO * [kills, secrets, treasures].filter((ratio) => ratio >= 100).length;
}
