// node tools/league.mjs app/js/games/action/brawlcrest3/measure.ts --seeds 10: everybody meets everybody on level 4.
import { Brain } from './minds/brain.ts';
import { ROSTER } from './roster/roster.ts';
import type { FighterDef } from './rules/definition.ts';
import { Match } from './rules/match.ts';

export const sides: Readonly<Record<string, FighterDef>> = Object.fromEntries(ROSTER.map((def) => [def.id, def]));
const mimicPool = ROSTER.filter(({ mimic, boss }) => !mimic && !boss);

export function meet(one: FighterDef, other: FighterDef, seed: number): number {
  const match = new Match([one, other], { seed, skipIntro: true, mimicPool });
  // Both brains play level 4 but draw from different seeds: seed 10 gives 31 and 72.
  const brains = [new Brain(4, seed * 3 + 1), new Brain(4, seed * 7 + 2)];
  while (match.phase !== 'over' && match.frame < 60_000) {
    // Both brains think before the step, so neither sees the other's keys for this frame.
    match.step(match.fs.map((f, at) => brains[at]!.think(match, f)));
    match.takeEvents();
  }
  // From the view of `one`: 1 won, -1 lost, 0 without a winner.
  return match.matchWinner < 0 ? 0 : match.matchWinner === 0 ? 1 : -1;
}
