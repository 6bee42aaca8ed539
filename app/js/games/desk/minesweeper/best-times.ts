import { layOver } from '#lib/stored.ts';
import { forgetResult, readResult, writeResult } from '../kit/results.ts';
import type { Difficulty } from './field.ts';

export type Standard = Exclude<Difficulty, 'custom'>;

export interface BestTime {
  time: number;
  /** Empty: nobody has played yet, or nobody would tell. */
  name: string;
}

const key = 'orvane_minesweeper_best';
const none: BestTime = { time: 999, name: '' };

export function readBestTimes(): Record<Standard, BestTime> {
  const stored = readResult(key, { beginner: {}, intermediate: {}, expert: {} });
  return {
    beginner: layOver(none, stored.beginner),
    intermediate: layOver(none, stored.intermediate),
    expert: layOver(none, stored.expert),
  };
}

export const writeBestTime = (field: Standard, best: BestTime): boolean =>
  writeResult(key, { ...readBestTimes(), [field]: best });

/** Whoever has told a name before, on this field or another one, is probably playing again. */
export function knownName(field: Standard): string {
  const best = readBestTimes();
  return best[field].name || (Object.values(best).find(({ name }) => name)?.name ?? '');
}

export const clearBestTimes = (): void => forgetResult(key);
