import { writeText } from '#lib/stored.ts';
import { readResult, writeResult } from '../kit/results.ts';

export const SCORES_KEY = 'orvane_pinball_scores';
/** The best score alone, as older versions kept it. */
export const LEGACY_KEY = 'orvane_pinball_best';

export interface HighScore {
  score: number;
  rank: string;
}

const places = 5;
const isEntry = (entry: unknown): entry is HighScore =>
  Number.isFinite(Object(entry).score) && typeof Object(entry).rank === 'string';

export function loadScores(): HighScore[] {
  const scores = readResult<unknown[]>(SCORES_KEY, [], (_, list) => (Array.isArray(list) ? list : [])).filter(isEntry);
  if (scores.length > 0) return scores.slice(0, places);
  const best = Number.parseInt(localStorage.getItem(LEGACY_KEY) ?? '0', 10);
  return best > 0 ? [{ score: best, rank: 'Cadet' }] : [];
}

/** Enters a score below older equal ones; tells whether it is among the best. */
export function enterScore(scores: readonly HighScore[], entry: HighScore): { scores: HighScore[]; isIn: boolean } {
  if (entry.score <= 0) return { scores: [...scores], isIn: false };
  const sorted = [...scores, entry].sort((one, other) => other.score - one.score).slice(0, places);
  writeResult(SCORES_KEY, sorted);
  writeText(LEGACY_KEY, String(sorted[0]!.score));
  return { scores: sorted, isIn: sorted.includes(entry) };
}
