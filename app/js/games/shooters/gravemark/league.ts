import { playEpisode } from './bot/play.ts';
import { MAPS } from './levels/maps.ts';
import { Game } from './rules/game.ts';

/** For `node tools/league.mjs`: the whole shift on every skill. Whoever falls less often has won. */
export const sides = { intern: 0, half: 1, full: 2, overtime: 3, risen: 4 };

const falls = new Map<string, number>();

function fallsOn(skill: number, seed: number): number {
  const key = `${skill} ${seed}`;
  let count = falls.get(key);
  if (count === undefined) {
    const { falls: fallen, exit } = playEpisode(new Game({ maps: MAPS, skill, seed }));
    count = exit ? fallen : Number.POSITIVE_INFINITY;
    falls.set(key, count);
  }
  return count;
}

export const meet = (one: number, other: number, seed: number): number =>
  Math.sign(fallsOn(other, seed) - fallsOn(one, seed)) || 0;
