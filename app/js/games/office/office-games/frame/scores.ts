/*
 * Reads and stores best scores per game through one shared store, and reports each stored score to
 * the launcher, if it has a window, and to `appPinnet`, if present.
 */
import { BestScores } from '../../kit/best-scores.ts';

export const scorePrefix = 'office_games_scores_';
export const roundPrefix = 'orvane_office_games_round_';
const best = new BestScores(scorePrefix);

export const storedBest = (game: string): number => best.of(game);

export function storeBest(game: string, score: number): void {
  best.keep(game, score);
  const launcher = window.appOfficeLauncher;
  if (launcher?.win) launcher.populateList?.();
  window.appPinnet?.onOfficeGameEvent?.(game, 'high_score', { score });
}
