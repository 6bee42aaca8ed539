/*
 * Keeps the won and lost counts, the present streak and the longest streaks under one storage key.
 * Counting reads the stored figures, changes them and writes them back.
 */
import { readResult, writeResult } from '../kit/results.ts';

const statisticsKey = 'orvane_freecell_stats';

export interface Statistics {
  won: number;
  lost: number;
  /** The length of the present run of equal results. */
  streak: number;
  streakType: 'won' | 'lost';
  bestWin: number;
  bestLoss: number;
}

const none: Statistics = { won: 0, lost: 0, streak: 0, streakType: 'won', bestWin: 0, bestLoss: 0 };

export const readStatistics = (): Statistics => readResult(statisticsKey, none);

export const clearStatistics = (): boolean => writeResult(statisticsKey, none);

export function countResult(won: boolean): Statistics {
  const statistics = readStatistics();
  const result = won ? 'won' : 'lost';
  const best = won ? 'bestWin' : 'bestLoss';
  statistics[result]++;
  // Compared before streakType is overwritten: a loss after three wins starts again at 1, a fourth
  // win makes 4.
  statistics.streak = statistics.streakType === result ? statistics.streak + 1 : 1;
  statistics.streakType = result;
  statistics[best] = Math.max(statistics[best], statistics.streak);
  writeResult(statisticsKey, statistics);
  return statistics;
}
