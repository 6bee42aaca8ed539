import { BestScores } from '../../kit/best-scores.ts';

export const scorePrefix = 'orvane_og2_best_';
export const roundPrefix = 'orvane_og2_round_';

type ScoreListener = (game: string, score: number) => void;

const best = new BestScores(scorePrefix);
const listeners: ScoreListener[] = [];

/** Answers whether this is a new best. */
export function submitScore(game: string, score: number): boolean {
  const whole = Math.max(0, Math.floor(score));
  if (!(whole > bestScore(game))) return false;
  best.keep(game, whole);
  for (const listener of [...listeners]) listener(game, whole);
  return true;
}

export const bestScore = (game: string): number => best.of(game);

/** Calls the listener with each new best, until the answered function is called. */
export function onBestScore(listener: ScoreListener): () => void {
  listeners.push(listener);
  return () => {
    const at = listeners.indexOf(listener);
    if (at >= 0) listeners.splice(at, 1);
  };
}
