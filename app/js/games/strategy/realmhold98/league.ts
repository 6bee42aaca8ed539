import { mulberry32, shuffled } from '#lib/random.ts';
import { fightOut, realValue } from './battle/ai.ts';
import { create } from './battle/battle.ts';
import type { BattleSide, FactionId } from './rules/types.ts';
import { FACTION_ORDER } from './tables/factions.ts';
import type { Unit } from './tables/records.ts';
import { UNITS } from './tables/units.ts';

// node tools/league.mjs app/js/games/strategy/realmhold98/league.ts --seeds 20: armies of equal worth of all peoples.

export const sides = Object.fromEntries(
  FACTION_ORDER.map((people) => [
    people,
    Object.values(UNITS).filter(({ faction, machine }) => faction === people && !machine),
  ]),
);

/** Five kinds of a people, each for a fifth of the gold, of the same tiers on both sides. */
export function army(units: readonly Unit[], seed: number): BattleSide {
  const random = mulberry32(seed);
  const tiers = shuffled(random, [1, 2, 3, 4, 5, 6, 7]).slice(0, 5);
  const gold = 1500 + random() * 6000;
  const pick = mulberry32(seed * 31 + 7);
  const stacks = tiers.map((tier) => {
    const forms = units.filter((unit) => unit.tier === tier);
    const { id, cost } = forms[Math.floor(pick() * forms.length)]!;
    return { unit: id, count: gold / cost };
  });
  // What is lost by rounding the dear ones is made up with the cheap ones.
  let spare = 0;
  for (const stack of stacks.sort((a, b) => UNITS[b.unit]!.cost - UNITS[a.unit]!.cost)) {
    const wanted = stack.count + spare / UNITS[stack.unit]!.cost;
    stack.count = Math.max(1, Math.round(wanted));
    spare = (wanted - stack.count) * UNITS[stack.unit]!.cost;
  }
  return { hero: { faction: units[0]!.faction as FactionId, atk: 2, def: 2, power: 2 }, stacks };
}

/** 1 when the first wins, −1 when the second does. */
export function meet(one: readonly Unit[], other: readonly Unit[], seed: number): number {
  const battle = create({ seed, sides: [army(one, seed), army(other, seed)] });
  fightOut(battle);
  return Math.sign(realValue(battle, 0) - realValue(battle, 1));
}
