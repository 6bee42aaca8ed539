import { mulberry32 } from '#lib/random.ts';
import { Match } from './rules/match.ts';
import { FORMATIONS } from './rules/tactics.ts';

/** For `tools/league.mjs`: the same eleven on both sides, each in another formation. */
export const sides = Object.fromEntries(Object.keys(FORMATIONS).map((id) => [id, id]));

export function meet(one: string, other: string, seed: number): number {
  const match = new Match({
    homeTeam: 'RUS',
    awayTeam: 'RUS',
    homeFormation: one,
    awayFormation: other,
    random: mulberry32(seed),
    isWatched: true,
  });
  playAlone(match);
  return Math.sign(match.score.home - match.score.away);
}

/** Nobody steers; both sides play to the end. */
export function playAlone(match: Match): void {
  while (match.state !== 'finished') {
    if (match.state === 'halftime') match.startHalf();
    if (match.shootout && !match.shootout.isOver) match.shootout.step(1 / 10);
    else if (match.shootout) match.finishMatch();
    else match.step(1 / 60);
  }
}
