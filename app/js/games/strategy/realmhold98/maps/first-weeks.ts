/*
 * Plays lands made by chance through their first week with computers in the seats and reports
 * whose first town fell. playMatch turns one seed into a template, a side, a number of players and
 * their peoples, makes the land, and plays turn by turn while noting the losses; `report` turns
 * the collected weeks into text. The same seed leads to the same choices, so a line of the report
 * names a match that can be set up again.
 */
import { playTurn } from '../matches.ts';
import * as Holdings from '../rules/holdings.ts';
import { newGame } from '../rules/new-game.ts';
import type { FactionId } from '../rules/types.ts';
import { FACTION_ORDER } from '../tables/factions.ts';
import { play } from './list.ts';
import { make, playersFor, TEMPLATES } from './rmg/make.ts';

// Nobody loses his first town before he has seen a Monday: all peoples meet on lands made by chance.
// node tools/matches.mjs app/js/games/strategy/realmhold98/maps/first-weeks.ts --matches 40 [--from 1]

const sides = [48, 72, 96] as const;

export interface Week {
  land: string;
  peoples: FactionId[];
  /** Who has lost his first town, when, and to whom. */
  lost: string[];
}

export function playMatch(seed: number): Week {
  const templates = Object.keys(TEMPLATES);
  const template = templates[seed % templates.length]!;
  // Starts from the side the seed points at and wraps around to the others until the template
  // allows players there. Seed 5 gives 5 % 3 = 2, so the order tried is 96, 48, 72.
  const side = [...sides, ...sides].slice(seed % sides.length).find((w) => playersFor(template, w).length > 0)!;
  const counts = playersFor(template, side);
  const players = counts[Math.floor(seed / templates.length) % counts.length]!;
  // The step between seats runs from 1 to 5. Seed 1 steps by 2 and takes places 1, 3, 5, 1, so a
  // people may sit at the table twice.
  const peoples = Array.from({ length: players }, (_, at) => FACTION_ORDER[(seed + at * (1 + (seed % 5))) % 6]!);
  const land = `${seed}: ${template} ${side}, ${players}`;
  // Seeds are spread 31 apart, because neighbouring numbers need not give different lands:
  // maps.test.ts expects seeds 0 and 1 to agree for one wish.
  const { doc } = make({ seed: seed * 31, template, w: side, seats: peoples.map((faction) => ({ faction })) });
  if (!doc) return { land: `${land}: no land`, peoples, lost: [] };
  const slots = peoples.map((faction) => ({ human: false, faction }));
  const { state } = newGame(play(doc, { seed, difficulty: 'normal', slots }));
  const homes = state.players.map(({ id }) => Holdings.list(state, id)[0]!);
  const lost: string[] = [];
  while (!state.over && state.day <= 7) {
    playTurn(state);
    homes.forEach((town, id) => {
      if (town.owner === id || lost.some((text) => text.startsWith(`${peoples[id]} `))) return;
      lost.push(`${peoples[id]} on day ${state.day} to ${peoples[town.owner] ?? 'nobody'}`);
    });
  }
  return { land, peoples, lost };
}

export const report = (weeks: readonly Week[]): string => {
  const bad = weeks.filter(({ lost }) => lost.length > 0);
  const lines = bad.map(({ land, lost }) => `${land}: ${lost.join('; ')}`);
  return [...lines, `${bad.length} of ${weeks.length} lands saw a first town fall in the first week`].join('\n');
};
