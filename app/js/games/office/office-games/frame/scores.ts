import { writeText } from '#lib/stored.ts';

export const scorePrefix = 'office_games_scores_';

export function storedBest(game: string): number {
  try {
    return Math.max(0, Number.parseInt(localStorage.getItem(scorePrefix + game) ?? '', 10) || 0);
  } catch {
    return 0;
  }
}

export function storeBest(game: string, score: number): void {
  writeText(scorePrefix + game, String(score));
  const launcher = window.appOfficeLauncher;
  if (launcher?.win) launcher.populateList?.();
  window.appPinnet?.onOfficeGameEvent?.(game, 'high_score', { score });
}
