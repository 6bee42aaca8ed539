// Somebody who plays without a page: careful, or greedy.
import { challenge, costOf, retreat, strike, useBelt } from './fight.ts';
import { buyShop, equip, repair, repairCost, temper, temperCost } from './gear.ts';
import { allocStat, claimContract, openContracts, takeContract, takenContracts } from './growth.ts';
import { here, isFighting, isHostile } from './places.ts';
import type { GameState, Slot, Stance } from './records.ts';
import { escortHome, move, patrol, reachableIds, rest, sendCourier } from './road.ts';
import { heroStats, itemOf, slots } from './state.ts';
import { ITEMS } from './tables/items.ts';
import { NODES } from './tables/road.ts';
import { STANCES, stanceIds } from './tables/stances.ts';

/** What he does against what he believes to see; guards when he has no breath or sees nothing. */
function answer(state: GameState): Stance {
  // Needs a fight in progress; the loop in fight sees to that.
  const { intent } = state.combat!;
  const seen = intent.dark || intent.hidden ? undefined : intent.seenStance;
  const can = (stance: Stance) => state.hero.stam >= costOf(state, stance);
  if (!seen) return can('thrust') ? 'thrust' : 'guard';
  // Among the winning stances that he has breath for, the heaviest is chosen. Against a cleave
  // that is thrust with weight 1 before sidestep with 0.9; if none can be paid, he guards.
  const good = stanceIds.filter((stance) => STANCES[stance].beats[seen] && can(stance));
  return good.sort((one, other) => STANCES[other].weight - STANCES[one].weight)[0] ?? 'guard';
}

function fight(state: GameState, isCareful: boolean): void {
  while (isFighting(state)) {
    const { hero } = state;
    // With maxHp 65 the careful one reacts below 16.25 health, but a foe at 30 per cent or less is
    // fought to the end. The belt is used before he thinks of retreat.
    if (isCareful && hero.hp < heroStats(state).maxHp * 0.25 && state.combat!.foe.hp > state.combat!.foe.maxHp * 0.3) {
      if (itemOf(state, state.equipped.belt)) useBelt(state);
      else retreat(state);
    } else strike(state, answer(state));
  }
}

/** At home: points, papers, repairs and the best thing that one can pay. */
export function settle(state: GameState): void {
  const order = ['vigor', 'grit', 'focus'];
  // The index shifts as points are spent: at level 2 with two points, 4 % 3 picks grit, then 3 % 3
  // picks vigor. The loop ends only because allocStat uses up a point each time.
  while (state.hero.statPoints > 0) allocStat(state, order[(state.hero.level + state.hero.statPoints) % 3]!);
  for (const { id, required } of takenContracts(state))
    if (state.contracts[id]!.progress >= required) claimContract(state, id);
  // The number taken is counted again before each new one, which holds him to five.
  for (const { id } of openContracts(state)) if (takenContracts(state).length < 5) takeContract(state, id);
  for (const slot of slots) {
    const item = itemOf(state, state.equipped[slot]);
    if (item && item.durability < item.maxDurability / 2 && repairCost(state, item) <= state.hero.groshi)
      repair(state, item.uid);
    buyBetter(state, slot);
  }
  // Tempering waits for a second pass, so it goes to the things worn after all purchases and only
  // spends from what money is left.
  for (const slot of slots) {
    const item = itemOf(state, state.equipped[slot]);
    if (item && item.temper < 3 && temperCost(item).groshi < state.hero.groshi / 3) temper(state, item.uid);
  }
  if (!itemOf(state, state.equipped.belt)) buyShop(state, 'pasty');
}
function buyBetter(state: GameState, slot: Slot): void {
  const { hero } = state;
  const own = itemOf(state, state.equipped[slot]);
  const tierOf = (id: string) => ITEMS[id]!.tier ?? 1;
  const [best] = Object.keys(ITEMS)
    .filter((id) => {
      const { slot: place, costGroshi = 0, costIron = 0, costTokens = 0 } = ITEMS[id]!;
      return place === slot && costGroshi <= hero.groshi && costIron <= hero.iron && costTokens <= hero.tokens;
    })
    .sort((one, other) => tierOf(other) - tierOf(one));
  // A thing of equal tier is not worth buying; an empty slot takes whatever can be paid. A missing
  // tier counts as 1.
  if (!best || (own && tierOf(best) <= tierOf(own.itemId))) return;
  buyShop(state, best);
  // Takes the last thing in the bag for the one just bought, so it depends on buyShop adding at
  // the end.
  equip(state, state.inventory.at(-1)!.uid);
}

/** The next step of the shortest way to a fire or home, past nobody. */
function wayToRest(state: GameState): string | undefined {
  // Maps each place found to the first step that leads there. A Map also visits entries added
  // during the loop, in order, so nearer places come first. If a fire c lies behind b, c is
  // entered with b and b is returned.
  const firsts = new Map(reachableIds(state).map((id) => [id, id]));
  for (const [id, first] of firsts) {
    const node = NODES[id]!;
    if (node.type === 'gate' || node.type === 'breather') return first;
    // A hostile place may be entered, but no way is sought through it.
    if (isHostile(state, node)) continue;
    for (const next of node.connections) if (!firsts.has(next)) firsts.set(next, first);
  }
  return undefined;
}

/** One way there and back; the careful one turns round in time, the greedy one does not. */
export function outing(state: GameState, isCareful: boolean): { tier: number; isLost: boolean } {
  // A loss is recognised by this phrase turning up more often in the events afterwards, so the
  // wording there matters here.
  const lostBefore = state.events.filter((text) => text.includes('без мешка')).length;
  let tier = 0;
  // The highest tier he will seek out: at level 1 that is 1 for the careful and 2 for the greedy,
  // at level 5 it is 3 and 4, and never above 6.
  const most = Math.min(6, 1 + Math.floor(state.hero.level / 1.7) + Number(!isCareful));
  for (let step = 0; step < 60; step++) {
    const node = here(state);
    const { hero, road } = state;
    const { maxHp } = heroStats(state);
    tier = Math.max(tier, node.tier);
    // The outing begins at the gate, so standing there ends it only after the first step.
    if (node.type === 'gate' && step > 0) break;
    if (node.type === 'breather') {
      if (hero.hp < maxHp * 0.7) rest(state);
      if (isCareful && road.lootBag.groshi > 0 && road.heat > 4) sendCourier(state);
      // hero is the live object, so this already sees the health gained by resting, and he leaves
      // only if that was not enough.
      if (isCareful && (hero.hp < maxHp * 0.6 || step > 24)) {
        escortHome(state);
        break;
      }
    }
    if (isHostile(state, node) && (!isCareful || hero.hp > maxHp * 0.45 || isFighting(state))) {
      patrol(state);
      fight(state, isCareful);
      // The fight may have moved him or cleared the place, so everything is read again on the next
      // step.
      continue;
    }
    const ways = reachableIds(state);
    const fresh = ways.filter((id) => !road.trail.includes(id) && NODES[id]!.tier <= most);
    const wantsHome = step > 36 || (isCareful && (hero.hp < maxHp * 0.5 || step > 24));
    // With no fresh place the remainder by zero is NaN, the lookup gives undefined, and he falls
    // back on the ways already known. Adding outings varies the choice from one trip to the next.
    const next = wantsHome
      ? wayToRest(state)
      : (fresh[(state.outings + step) % fresh.length] ?? ways[step % ways.length]);
    if (!next || !move(state, next)) break;
    // Moving may have started an ambush; if not, this returns at once.
    fight(state, isCareful);
  }
  const isLost = state.events.filter((text) => text.includes('без мешка')).length > lostBefore;
  return { tier, isLost };
}

/**
 * Played the greedy way, so he neither retreats nor reaches for the belt.
 */
export function duel(state: GameState, rivalId: string): void {
  challenge(state, rivalId);
  fight(state, false);
}
