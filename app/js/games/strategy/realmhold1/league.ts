import { simulateFullGameWithBots } from './rules/ai.ts';
import { newGame } from './rules/new-game.ts';
import type { FactionId } from './rules/types.ts';
import { FACTION_ORDER } from './tables/factions.ts';

/** For `node tools/league.mjs`: every people against every other, on the map whose halves are alike. */
export const sides = Object.fromEntries(FACTION_ORDER.map((faction) => [faction, faction]));

export function meet(one: FactionId, other: FactionId, seed: number): number {
  const world = newGame({ mapId: 'duel', seed, peoples: [one, other], isBotsOnly: true });
  const { winner } = simulateFullGameWithBots(world);
  return winner === 'blue' ? 1 : winner === 'red' ? -1 : 0;
}
