/*
 * Spends a bot's skill points, talents and gold and keeps its bags in order. The entry is spend:
 * it levels and picks talents first, then makes room, tidies, shops and empties the stash, in that
 * order, because each step works with the slots the one before has left. Shopping follows the
 * hero's build list, skips what ownsBuilt calls done and falls back to nextComponent when the
 * whole item is too dear. Buying a dead hero back is decided apart from this, in maybeBuyback.
 */
import { ITEMS } from '../../tables/items.ts';
import { canLearn, chooseTalent, levelAbility, openTalent } from '../abilities.ts';
import { buy, buyback, buybackCost, buyPlan, goldOf, nearShop, sell } from '../economy.ts';
import type { Game } from '../game.ts';
import { recalc } from '../stats.ts';
import type { Item, Unit } from '../types.ts';
import { type Brain, habit, mindOf } from './know.ts';

/**
 * Goes down the recipe tree, so a part of a part counts as well. An id without a table entry or
 * without parts ends the walk with false.
 */
const partOf = (whole: string, id: string): boolean =>
  ITEMS[whole]?.from?.some((part) => part === id || partOf(part, id)) ?? false;

/** Whether this step of the build is behind him. */
export function ownsBuilt(hero: Unit, id: string): boolean {
  // What lies in the stash, rides with the courier or waits in the queue counts too, or the same
  // step would be bought again while the first one is under way.
  const held: Item[] = [
    ...hero.items,
    ...hero.backpack,
    ...hero.stash,
    ...(hero.courier?.carry.filter((load) => load.hero === hero).map(({ item }) => item) ?? []),
    ...hero.secretQueue,
  ].filter((item) => item !== undefined);
  const { charges, bottle, stick } = ITEMS[id]!;
  // Things with charges are used up, so holding one does not settle the step; bottle and stick are
  // the exceptions.
  const isKept = !charges || bottle || stick;
  return held.some((item) => (item.id === id && isKept) || partOf(item.id, id));
}

/** What to buy next on the way to an item; nothing when only the recipe is missing. */
export function nextComponent(hero: Unit, id: string): string | undefined {
  const { from } = ITEMS[id]!;
  if (!from) return id;
  const left = [...from];
  // Each thing already held strikes out one part only, so a recipe with two equal parts needs two
  // of them.
  for (const { it } of buyPlan(hero, id).used) {
    const at = left.indexOf(it.id);
    if (at >= 0) left.splice(at, 1);
  }
  // The first open part is the choice whatever it costs; a later one replaces it only when it is
  // dearer and he can pay for it. With 1000 gold and parts of 300, 900 and 1400, the choice goes
  // from 300 to 900 and stays there.
  let choice: string | undefined;
  for (const part of left) {
    const next = nextComponent(hero, part) ?? part;
    const isBetter = !choice || (ITEMS[next]!.cost > ITEMS[choice]!.cost && goldOf(hero) >= ITEMS[next]!.cost);
    if (isBetter) choice = next;
  }
  return choice;
}

const keepsakes = new Set(['vowstone', 'moonwax', 'gem', 'starfang']);

export function tidyInventory(game: Game, hero: Unit): void {
  hero.backpack.forEach((item, at) => {
    if (!item) return;
    const free = hero.items.indexOf(undefined);
    if (free >= 0) {
      hero.items[free] = item;
      hero.backpack[at] = undefined;
      recalc(game, hero);
      return;
    }
    // The extra 100,000 keeps teleports and keepsakes from being the least valuable slot, so they
    // are not swapped out for something dearer.
    const worth = (one: Item | undefined) =>
      one
        ? ITEMS[one.id]!.cost + (ITEMS[one.id]!.active === 'tp' ? 100_000 : 0) + (keepsakes.has(one.id) ? 100_000 : 0)
        : 0;
    const values = hero.items.map(worth);
    const least = values.indexOf(Math.min(...values));
    // Equal cost stays where it is, otherwise two like items would change places on every pass.
    if (ITEMS[item.id]!.cost <= values[least]!) return;
    hero.backpack[at] = hero.items[least];
    hero.items[least] = item;
    recalc(game, hero);
  });
}

/** Things that were bought for the first minutes. */
const outgrown = ['twig', 'slipper', 'mitten', 'cap', 'ring', 'stonehide', 'obs', 'mango', 'pirog', 'kompot'];

function makeRoom(game: Game, hero: Unit): void {
  const isFull = !hero.items.includes(undefined) && !hero.backpack.includes(undefined);
  const waits = hero.stash.some(Boolean) || hero.courier?.carry.some((load) => load.hero === hero);
  if (!isFull || !waits) return;
  for (const place of ['backpack', 'items'] as const) {
    const at = hero[place].findIndex((item) => item && outgrown.includes(item.id));
    if (at >= 0) {
      sell(game, hero, place, at, true);
      return;
    }
  }
  // Both bags are full here, so no empty slot can pass for the cheapest one with its cost of 0.
  const costs = hero.backpack.map((item) => (item ? ITEMS[item.id]!.cost : 0));
  sell(game, hero, 'backpack', costs.indexOf(Math.min(...costs)), true);
}

function shop(game: Game, hero: Unit, brain: Brain): void {
  if (game.time > 60 && hero.tp.charges === 0 && goldOf(hero) > 300) buy(game, hero, 'tp');
  // What is on its way does not count as a part: whoever cannot wait buys it twice.
  if (hero.secretQueue.length || hero.courier?.carry.some((load) => load.hero === hero)) return;
  // Up to six purchases a visit. The search starts again from the front each time, because every
  // purchase changes what ownsBuilt says.
  for (let step = 0; step < 6; step++) {
    const next = brain.build.find((id) => {
      const { charges, bottle, stick } = ITEMS[id]!;
      // What is drunk is bought once, before the horn.
      return charges && !bottle && !stick
        ? game.time < 0 && !hero.items.some((item) => item?.id === id)
        : !ownsBuilt(hero, id);
    });
    if (!next) return;
    // After forty minutes these heroes keep the buyback price in hand: with a buyback of 1500, an
    // item of 2000 waits until there are 3500.
    const isSaving = game.time > 2400 && hero.pos < 3 && goldOf(hero) < buybackCost(hero) + buyPlan(hero, next).cost;
    if (isSaving) return;
    if (buyPlan(hero, next).cost <= goldOf(hero)) {
      if (!buy(game, hero, next)) return;
      continue;
    }
    const part = nextComponent(hero, next);
    if (!part || part === next || buyPlan(hero, part).cost > goldOf(hero)) return;
    if (!buy(game, hero, part)) return;
  }
}

/** Points, talents and money. */
export function spend(game: Game, hero: Unit, brain: Brain): void {
  if (hero.points > 0) {
    const { learns } = hero.def;
    // The ultimate first, then the favourite; each at least once.
    const fresh = learns.find((slot) => !hero.ranks[slot] && canLearn(hero, slot));
    const slot = canLearn(hero, 3) ? 3 : (fresh ?? learns.find((one) => canLearn(hero, one)));
    if (slot !== undefined) levelAbility(game, hero, slot);
  }
  const pair = openTalent(hero);
  if (pair >= 0) chooseTalent(game, hero, pair, habit(hero, pair) < 0.5 ? 0 : 1);
  // The id shifts the turn, so the heroes do not all shop on the same tick. Before the horn every
  // call goes through.
  if ((game.tickN + hero.id) % 5 !== 0 && game.time > 0) return;
  makeRoom(game, hero);
  tidyInventory(game, hero);
  shop(game, hero, brain);
  if (nearShop(game, hero) && hero.stash.some(Boolean)) fetch(game, hero);
}

function fetch(game: Game, hero: Unit): void {
  hero.stash.forEach((item, at) => {
    for (const place of ['items', 'backpack'] as const) {
      const free = hero[place].indexOf(undefined);
      // The stash slot is looked at again because the first bag may just have taken the item;
      // without that the backpack would get it a second time.
      if (!item || free < 0 || !hero.stash[at]) continue;
      hero[place][free] = item;
      hero.stash[at] = undefined;
      recalc(game, hero);
    }
  });
}

export function maybeBuyback(game: Game, hero: Unit): boolean {
  if (game.diff === 0 || hero.buybackCd > game.time || hero.vowstoneRevive || hero.respawnT - game.time <= 12)
    return false;
  const s = mindOf(game, hero.team)?.defend?.s;
  const isThreat = s !== undefined && (s.kind === 'ancient' || s.kind === 'rax' || s.tier >= 3);
  if (!isThreat && !(game.time > 2400 && hero.pos <= 2)) return false;
  // For a threatened base the bare price is enough; otherwise 1500 must be left over afterwards.
  if (goldOf(hero) < buybackCost(hero) + (isThreat ? 0 : 1500)) return false;
  return buyback(game, hero);
}

/** Two builds a hero; which one a bot follows is his habit. */
export function buildOf(hero: Unit): readonly string[] {
  const { builds } = hero.def;
  // With two builds a habit of 0.3 gives the first and 0.7 the second; an index past the end falls
  // back to the first.
  return builds[Math.floor(habit(hero, 9) * builds.length)] ?? builds[0]!;
}
