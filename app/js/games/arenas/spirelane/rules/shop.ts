/*
 * Trades gold for items at the shop, takes purchases back, and carries out what a carried item
 * does when used. A purchase is first checked without changing anything, then paid for and
 * recorded in unit.buys; undoing pops that record and needs the slot to hold the same item still.
 * Owned components lower the price and give up their slots. Where an item enters or leaves a slot
 * through trade, recalc must follow, because the unit's statistics are derived from its slots.
 */
import { XP_TABLE } from '../tables/constants.ts';
import { ITEMS } from '../tables/items.ts';
import { giveXp } from './fights.ts';
import type { Game } from './game.ts';
import { addStatus, recalc, tagged } from './statuses.ts';
import type { Target, Unit } from './types.ts';
import { mkUnit, near } from './units.ts';

export interface Plan {
  price: number;
  used: number[];
}

/** What an item would cost now, and which slots would go into it. */
export function buyPlan(unit: Unit, id: string): Plan {
  // Shared by the whole recursion, so a recipe that needs the same part twice must find it in two
  // different slots.
  const used: number[] = [];
  const saved = (parts: readonly string[] | undefined): number =>
    (parts ?? []).reduce((sum, part) => {
      // An owned part saves its full cost and its own recipe isn't searched; a lacking part is
      // replaced by whatever of its ingredients is there. If an item costs 3000, an owned part
      // 1000 and an owned ingredient of the other part 400, the price is 1600.
      const slot = unit.items.findIndex((item, index) => item?.id === part && !used.includes(index));
      if (slot < 0) return sum + saved(ITEMS[part]!.from);
      used.push(slot);
      return sum + ITEMS[part]!.cost;
    }, 0);
  const { cost, from } = ITEMS[id]!;
  return { price: cost - saved(from), used };
}

/**
 * Finds a stack with room for one more; undefined means that the purchase needs a slot of its own.
 */
const openStack = (unit: Unit, id: string) => {
  const most = ITEMS[id]!.stack;
  const first = most ? unit.items.find((item) => item?.id === id) : undefined;
  return first && first.n < most! ? first : undefined;
};

/**
 * Answers undefined when the purchase may go ahead, otherwise the key of the refusal. It changes
 * nothing.
 */
export function canBuy(game: Game, unit: Unit, id: string): string | undefined {
  // Object.hasOwn keeps names inherited from Object.prototype, such as "constructor", from passing
  // as items.
  const item = Object.hasOwn(ITEMS, id) ? ITEMS[id] : undefined;
  if (!item) return 'unknown';
  if (!game.inShop(unit)) return 'shop';
  // Adding to a stack takes no slot and uses up no parts, so the full cost is the one thing left
  // to check.
  if (openStack(unit, id)) return unit.gold >= item.cost ? undefined : 'gold';
  const { price, used } = buyPlan(unit, id);
  if (unit.gold < price) return 'gold';
  // Boots that go into the new item don't count, otherwise no pair could be built into a better
  // one.
  if (item.boots && unit.items.some((own, slot) => own && ITEMS[own.id]!.boots && !used.includes(slot))) return 'boots';
  // Slots of used parts become free during the purchase, so a full inventory is no obstacle when
  // at least one part is consumed.
  if (unit.items.filter((own) => !own).length + used.length < 1) return 'full';
  return undefined;
}

export function buy(game: Game, unit: Unit, id: string): string | undefined {
  const refusal = canBuy(game, unit, id);
  if (refusal) return refusal;
  const stack = openStack(unit, id);
  if (stack) {
    stack.n++;
    unit.gold -= ITEMS[id]!.cost;
    // No price is stored, so undoBuy falls back on the item's cost. No recalc is needed either:
    // statistics are added once per slot, whatever n is.
    unit.buys.push({ id, slot: unit.items.indexOf(stack), undo: [] });
    game.sfx('buy', unit.x, unit.y, unit.id);
    return undefined;
  }
  const { price, used } = buyPlan(unit, id);
  // Must be taken before the slots are cleared, since undoBuy puts these very instances back with
  // their count and cooldown.
  const undo = used.map((i) => ({ i, it: unit.items[i]! }));
  for (const slot of used) unit.items[slot] = undefined;
  // canBuy has made sure that a slot is free by now, so this can't be -1.
  const slot = unit.items.findIndex((item) => !item);
  unit.items[slot] = { id, n: 1, cd: 0 };
  unit.gold -= price;
  unit.buys.push({ id, slot, price, undo });
  recalc(game, unit);
  game.sfx('buy', unit.x, unit.y, unit.id);
  return undefined;
}

/**
 * Rounded down to whole gold: an item for 75 brings 52.
 */
export const worth = (id: string): number => Math.floor(0.7 * ITEMS[id]!.cost);

export function sell(game: Game, unit: Unit, slot: number): string | undefined {
  const item = unit.items[slot];
  if (!item || !game.inShop(unit)) return 'shop';
  unit.gold += worth(item.id);
  // One piece is sold at a time; the slot empties with the last.
  if (item.n > 1) item.n--;
  else unit.items[slot] = undefined;
  // A sale forgets earlier purchases: their records name slots and parts that may no longer match
  // what is carried.
  unit.buys = [];
  recalc(game, unit);
  game.sfx('sell', unit.x, unit.y, unit.id);
  return undefined;
}

export function undoBuy(game: Game, unit: Unit): boolean {
  const last = unit.buys.pop();
  if (!last || !game.inShop(unit)) return false;
  const { id, slot, price, undo } = last;
  const there = unit.items[slot];
  if (there?.id !== id) return false; // It was drunk, planted or built into something else.
  // One piece of a larger stack goes back and the slot stays filled, so neither parts nor
  // statistics change.
  if (ITEMS[id]!.stack && there.n > 1) {
    there.n--;
    unit.gold += ITEMS[id]!.cost;
    return true;
  }
  // Clear first, then restore: the bought item may sit in a slot from which a part was taken, and
  // clearing later would delete that part.
  unit.items[slot] = undefined;
  for (const { i, it } of undo) unit.items[i] = it;
  // Gives back what was really paid, which is less than the cost if parts were used.
  unit.gold += price ?? ITEMS[id]!.cost;
  recalc(game, unit);
  return true;
}

export function spawnWard(game: Game, unit: Unit, x: number, y: number, pink = false): Unit {
  // Both colours are counted apart, so an owner can have three of each. A fourth kills the one
  // that stands first in game.units, to which mkUnit appends.
  const own = game.units.filter(
    (one) => !one.dead && one.kind === 'ward' && one.ownerRef === unit && one.pink === pink,
  );
  if (own.length >= 3) game.killUnit(own[0]!);
  const ward = mkUnit(game, 'ward', unit.team, x, y, {
    r: 25,
    hp: 3,
    maxHp: 3,
    ownerRef: unit,
    pink,
    life: 180,
    sight: 1100,
    trueR: 1000,
    stealth: !pink,
    baseMs: 0,
  });
  // mkUnit copies the usual speed of 325 into st, and baseMs alone wouldn't change that until a
  // recalculation.
  ward.st.ms = 0;
  game.sfx('ward', x, y, unit.id);
  return ward;
}

/** Uses what an item can do; answers a refusal or nothing. */
export function useItem(game: Game, unit: Unit, slot: number, target: Target = {}): string | undefined {
  const item = unit.items[slot];
  const def = item && ITEMS[item.id];
  if (!item || !def) return 'empty';
  if (unit.dead) return 'dead';
  if (item.cd > 0) return 'cooldown';
  const spend = () => {
    if (--item.n <= 0) unit.items[slot] = undefined;
  };
  switch (def.fx) {
    case 'hpPot':
      // Refused while the last one still works, so that no potion is spent just to renew it. A
      // flow of 10 over 15 seconds comes to about 150 health.
      if (tagged(unit, 'hpPot')) return 'cooldown';
      addStatus(game, unit, { type: 'regen', t: 15, tag: 'hpPot', flow: 10, src: unit });
      spend();
      break;
    case 'manaPot':
      if (!unit.maxMp || tagged(unit, 'manaPot')) return 'cooldown';
      addStatus(game, unit, { type: 'buff', t: 15, tag: 'manaPot', stats: { mpReg: 8 } });
      spend();
      break;
    case 'tonic':
      addStatus(game, unit, { type: 'buff', t: 180, tag: 'tonic', stats: { ad: 25, ap: 40 } });
      spend();
      recalc(game, unit);
      break;
    case 'ward':
    case 'pinkWard': {
      const { x, y } = target;
      if (x === undefined || y === undefined) return 'target';
      // The 1 avoids dividing by zero when the target is the unit's own position.
      const away = Math.hypot(x - unit.x, y - unit.y) || 1;
      // A target farther away is pulled in along the same line: at 900 the ward is aimed two
      // thirds of the way, at 600.
      const reach = Math.min(600, away);
      const [toX, toY] = game.map.nearestWalkable(
        unit.x + ((x - unit.x) / away) * reach,
        unit.y + ((y - unit.y) / away) * reach,
      );
      spend();
      spawnWard(game, unit, toX, toY, def.fx === 'pinkWard');
      // Leaves early because spawnWard has already played its own sound.
      return undefined;
    }
    case 'sandrel':
      item.cd = def.cd!;
      // Stasis isn't among the types for which addStatus interrupts a recall, so it is done here.
      game.interruptRecall(unit);
      addStatus(game, unit, { type: 'stasis', t: 2.5, tag: 'sandrel' });
      unit.order = undefined;
      break;
    case 'locket':
      item.cd = def.cd!;
      // The user is in the circle too and gets the shield as well, 180 at level 10.
      for (const friend of near(game, unit.x, unit.y, 650, (one) => one.kind === 'champ' && one.team === unit.team))
        game.shield(friend, 80 + unit.level * 10, 3);
      break;
    default:
      return 'passive';
  }
  game.sfx(`item_${def.fx}`, unit.x, unit.y, unit.id);
  return undefined;
}

/**
 * Repeats the effects that the switch in useItem handles; an effect listed here without a case
 * there would be answered with "passive".
 */
export const usable = new Set(['hpPot', 'manaPot', 'tonic', 'ward', 'pinkWard', 'sandrel', 'locket']);

/** Words in the chat that help whoever tries things out. */
export function command(game: Game, unit: Unit, text: string): boolean {
  const [word, argument] = text.trim().split(/\s+/);
  // A missing, zero or unreadable amount becomes 1000.
  if (word === '/cash') game.giveGold(unit, Math.min(100000, Number(argument) || 1000));
  else if (word === '/stage') {
    // The index stops at 17 so that the lookup stays valid at level 18, where nothing is given.
    const missing = XP_TABLE[Math.min(17, unit.level)]! - unit.xp;
    if (unit.level < 18 && missing > 0) giveXp(game, unit, missing);
  } else if (word === '/yes') giveXp(game, unit, 20000);
  else if (word === '/won') {
    const heart = game.structs.find(({ kind, team }) => kind === 'nexus' && team !== unit.team);
    if (heart) game.killUnit(heart, unit);
  } else return false;
  return true;
}
