// node tools/matches.mjs app/js/games/medieval/kavrel98/bot/days.ts --matches 3: ten days on each side, once in one piece,
// and once kept and loaded every evening.
import type { Team } from '../types.ts';
import { country } from './duels.ts';
import { live } from './dweller.ts';

interface Life {
  team: Team;
  seed: number;
  deeds: Readonly<Record<string, number>>;
  diary: readonly string[];
  isSame: boolean;
}

const teams = ['elf', 'guard', 'villain'] as const;

/**
 * The remainder picks the side, so seeds 0, 1 and 2 give elf, guard and villain, and seed 4 is a
 * guard again. The seed must be a whole number from 0 up: −1 % 3 is −1, which names no team.
 */
export function playMatch(seed: number): Life {
  const team = teams[seed % 3]!;
  const { deeds, diary, end } = live(country(), team, 10, false, seed);
  // The second life has the same seed and differs only in being reloaded each evening, so a
  // different hash means that saving lost or changed something.
  return { team, seed, deeds, diary, isSame: live(country(), team, 10, true, seed).end === end };
}

export const report = (lives: readonly Life[]): string =>
  lives
    .map(({ team, seed, deeds, diary, isSame }) =>
      [
        `${team} ${seed}: ${isSame ? 'ends alike with and without saves' : 'SAVES CHANGE THE END'}`,
        Object.entries(deeds)
          .map(([deed, times]) => `${deed} ${times}`)
          .join(', '),
        ...diary,
      ].join('\n  '),
    )
    .join('\n');
