/*
 * Plays a whole match in one loop: chaseAndShoot drives it in steps of 1/60 second until the final
 * phase, and `report` turns many such scores into shares and averages.
 */
import { mulberry32 } from '#lib/random.ts';
import { chaseAndShoot } from './bots.ts';
import { Match } from './rules/match.ts';

const names = ['easy', 'normal', 'hard'] as const;

/** For `tools/matches.mjs`: somebody who only skates after the puck and shoots, on the level 0, 1 or 2. */
export function playMatch(seed: number, level: number): readonly [number, number] {
  const match = new Match(names[level], mulberry32(seed));
  while (match.phase !== 'final') chaseAndShoot(match, 1 / 60);
  return match.score;
}

/**
 * Every figure is divided by the number of results, so there must be at least one; 7 wins out of
 * 12 read 58%.
 */
export function report(results: readonly (readonly [number, number])[]): string {
  const share = (count: number) => `${Math.round((100 * count) / results.length)}%`;
  const sum = (team: 0 | 1) => (results.reduce((goals, score) => goals + score[team], 0) / results.length).toFixed(2);
  const won = results.filter(([own, other]) => own > other).length;
  const drawn = results.filter(([own, other]) => own === other).length;
  return `won ${share(won)}, drawn ${share(drawn)}, goals ${sum(0)} : ${sum(1)}`;
}
