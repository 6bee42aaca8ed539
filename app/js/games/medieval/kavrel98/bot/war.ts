// node tools/matches.mjs app/js/games/medieval/kavrel98/bot/war.ts --matches 30: three weeks of war in which nobody plays.
import { savedRandom } from '#lib/random.ts';
import { pack } from '../play/save.ts';
import { start } from '../play/start.ts';
import type { State, Team } from '../types.ts';
import { intact } from '../war/houses.ts';
import { install } from '../war/index.ts';
import { skip } from '../war/step.ts';
import { country } from './duels.ts';

// Runs while this module loads, so whoever imports `weeks` or `playMatch` has it behind him before
// a match starts.
install();

export interface Weeks {
  seed: number;
  team: Team;
  ending: string;
  day: number;
  assault: string;
  houses: number;
  people: number;
  guards: number;
  villains: number;
  /** Bytes of a save each morning. */
  sizes: number[];
  /** Departures by the calendar that did not arrive, were not robbed, and still stand there. */
  stuck: number;
  arrived: number;
}

/**
 * Starts one war and lets it run with nobody at the controls, one turn of the loop for a day. Both
 * the final state and the summary come back, so a caller can look further into `S`.
 */
export function weeks(seed: number, team: Team, days = 22): { S: State; result: Weeks } {
  const W = country();
  const S = start(W, { side: team, hero: `${team}.m`, seed });
  const rnd = savedRandom(S.chance);
  const sizes: number[] = [];
  let stuck = 0;
  for (let day = 0; day < days; day++) {
    skip(S, { W, rnd }, 24);
    // The draws have moved on, so their state goes back into `S` before packing; the save measured
    // below then holds the point they have reached.
    S.chance = rnd.state;
    sizes.push(JSON.stringify(pack(S, W)).length);
    // Keeps the worst morning, not a sum: 3 stuck today and 2 tomorrow stay 3. A caravan with
    // `stopDay` 4 counts from day 7.
    stuck = Math.max(
      stuck,
      S.caravans!.list.filter(({ done, stopDay }) => !done && stopDay !== null && S.day - stopDay > 2).length,
    );
  }
  const { sides, assault } = S.world!;
  return {
    S,
    result: {
      seed,
      team,
      sizes,
      stuck,
      ending: S.campaign?.ending?.id ?? '-',
      day: S.campaign?.ending?.day ?? 0,
      assault: assault ? `${assault.way} ${assault.day} ${assault.result}` : '-',
      houses: intact(S),
      people: sides.elf.people,
      guards: sides.guard.men,
      villains: sides.villain.men,
      arrived: S.caravans!.list.filter(({ state }) => state === 'arrived').length,
    },
  };
}

const teams = ['elf', 'guard', 'villain'] as const;
/**
 * The seed also picks the side: 7 % 3 is 1, a guard. It must be a whole number, not below zero.
 */
export const playMatch = (seed: number): Weeks => weeks(seed, teams[seed % 3]!).result;

/**
 * Reads the saves at 6, 13 and 21, so each match needs at least 22 days, which is the default of
 * `weeks`; a shorter one prints NaN.
 */
export const report = (list: readonly Weeks[]): string =>
  list
    .map(
      ({ seed, team, ending, day, assault, houses, people, guards, villains, sizes, stuck, arrived }) =>
        `${seed} ${team}: ${ending} on day ${day}; assault ${assault}; houses ${houses}, elves ${people}, guards ${guards}, fort ${villains}; stuck ${stuck}, arrived ${arrived}; saves ${[6, 13, 21].map((at) => Math.round(sizes[at]! / 1000)).join('/')} kB`,
    )
    .join('\n');
