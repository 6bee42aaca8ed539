import { writeText } from '#lib/stored.ts';

export const scorePrefix = 'orvane_og2_best_';

type ScoreListener = (game: string, best: number) => void;

/** What was reached since the machine was switched on: it counts even where web storage refuses it. */
const reached = new Map<string, number>();
const listeners: ScoreListener[] = [];

/** Answers whether this is a new best. */
export function submitScore(game: string, score: number): boolean {
  const whole = Math.max(0, Math.floor(score));
  if (!(whole > bestScore(game))) return false;
  reached.set(game, whole);
  writeText(scorePrefix + game, String(whole));
  for (const listener of [...listeners]) listener(game, whole);
  return true;
}

export function bestScore(game: string): number {
  return reached.get(game) ?? storedBest(game);
}

function storedBest(game: string): number {
  try {
    return Math.max(Number.parseInt(localStorage.getItem(scorePrefix + game) ?? '', 10) || 0, 0);
  } catch {
    return 0;
  }
}

/** Calls the listener with each new best, until the answered function is called. */
export function onBestScore(listener: ScoreListener): () => void {
  listeners.push(listener);
  return () => {
    const at = listeners.indexOf(listener);
    if (at >= 0) listeners.splice(at, 1);
  };
}
