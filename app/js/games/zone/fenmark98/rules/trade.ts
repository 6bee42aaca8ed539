/*
 * Prices goods and moves them between the player's bag and the traders' stock, and lets a mechanic
 * repair and improve them. Every mode is seen from the player: `buy` is what he pays, `sell` what
 * he is paid. `executeDeal` weighs a whole exchange with `dealValue` before anything moves, then
 * carries it out through `sell` and `buy`. Each of these checks first and changes money and goods
 * afterwards, so a refusal leaves both alone.
 */
import type { Item, Upgrade } from '../records.ts';
import { TRADERS } from '../story/traders.ts';
import { addInstance, join, madeOf, makeItem, removeInstance } from './bag.ts';
import type { Game } from './game.ts';
import { unloadWeapon } from './hands.ts';
import { ITEMS, stacks, UPGRADES, WEAPONS } from './items.ts';

/** An item and how many of it. */
export type Offer = readonly (readonly [item: Item, count: number])[];
/**
 * `balance` is what the player gains, so it is negative when he has to pay. `refused` means that
 * the trader will not take something, `ok` that the deal can go through.
 */
export interface DealValue {
  sell: number;
  buy: number;
  balance: number;
  refused: boolean;
  ok: boolean;
}

const isStack = (item: Item) => stacks.has(ITEMS[item.id]!.type);

export function restock(game: Game): void {
  const { rng } = game;
  // The old stock is thrown away as a whole, with everything the player has sold there.
  game.traderStock = Object.fromEntries(
    Object.entries(TRADERS).map(([id, { stock }]) => [
      id,
      stock.flatMap(([thing, nominal]) => {
        // A nominal 10 gives from 6 to 12, and there is at least one of everything.
        const count = Math.max(1, Math.round(nominal * (0.6 + 0.6 * rng())));
        const { type } = ITEMS[thing]!;
        // Parts lie one by one, like tools.
        if (type !== 'part' && stacks.has(type)) return madeOf(game, [[thing, count]]);
        // Things that do not stack come as separate items, two at most, each with a condition of
        // its own.
        return Array.from({ length: Math.min(count, 2) }, () => makeItem(game, thing, 1, { cond: 0.95 }));
      }),
    ]),
  );
}

export function price(game: Game, item: Item, mode: 'buy' | 'sell', traderId: string): number {
  const { type, price: asked, box = 1 } = ITEMS[item.id]!;
  // Ammunition is priced by the box: 30 rounds at 100 for 20 make 150. A weapon or outfit keeps 30
  // per cent of its price however worn; at half condition it is worth 0.65. The count matters for
  // all the rest.
  const base =
    type === 'ammo'
      ? (asked * item.count) / box
      : type === 'weapon' || type === 'outfit'
        ? asked * (0.3 + 0.7 * (item.cond ?? 1))
        : asked * item.count;
  const { sellK, buyK, artifactK } = TRADERS[traderId]!;
  if (mode === 'buy') return Math.round(base * sellK * game.diff.prices * (game.flag('prices_up') ? 1.1 : 1));
  return Math.round(base * (type === 'artifact' ? artifactK : buyK) * (game.rep >= 3 ? 1.1 : 1));
}

export function traderBuys(traderId: string, item: Item): boolean {
  const { type, price: asked } = ITEMS[item.id]!;
  // What costs nothing and what belongs to an errand is never bought, even if the trader's list
  // names its type.
  return type !== 'quest' && asked > 0 && TRADERS[traderId]!.buys.includes(type);
}

/** As it would change hands: a part of a stack, or the thing itself. */
export const dealUnit = (item: Item, count = item.count): Item =>
  isStack(item) && count !== item.count ? { ...item, count } : item;

export function buy(game: Game, traderId: string, item: Item, count = item.count || 1): boolean {
  const stock = game.traderStock[traderId]!;
  // Found by identity: it must be the very object from the stock, not a copy of it.
  const place = stock.indexOf(item);
  if (place < 0 || count <= 0) return false;
  const isPart = isStack(item) && count < item.count;
  // The part taken off gets a number of its own, as the rest of the stack keeps the old one.
  const bought = isPart ? { ...item, uid: game.uid++, count } : item;
  const cost = price(game, bought, 'buy', traderId);
  if (cost > game.player.money) {
    game.msg('Не хватает денег.', '#e08060');
    return false;
  }
  game.player.money -= cost;
  if (isPart) item.count -= count;
  else stock.splice(place, 1);
  addInstance(game, bought);
  game.sound2d('money');
  return true;
}

export function sell(game: Game, traderId: string, item: Item, count = item.count): boolean {
  if (!traderBuys(traderId, item) || !game.player.inv.includes(item) || count <= 0) return false;
  // Unloaded while it is still the player's, before it is taken out of the bag.
  if (ITEMS[item.id]!.type === 'weapon') unloadWeapon(game, item);
  const sold = removeInstance(game, item, count)!;
  // Priced before it joins the stock, and for just the part that was taken out.
  const paid = price(game, sold, 'sell', traderId);
  game.player.money += paid;
  game.stats.money += paid;
  join(game.traderStock[traderId]!, sold);
  game.sound2d('money');
  game.hooks.onSell?.(traderId, sold);
  return true;
}

export function dealValue(game: Game, traderId: string, mine: Offer, theirs: Offer): DealValue {
  const sum = (offer: Offer, mode: 'buy' | 'sell') =>
    offer.reduce((total, [item, count]) => total + price(game, dealUnit(item, count), mode, traderId), 0);
  const earned = sum(mine, 'sell');
  const spent = sum(theirs, 'buy');
  // One thing that the trader does not buy spoils the whole deal.
  const refused = mine.some(([item]) => !traderBuys(traderId, item));
  const isEmpty = mine.length + theirs.length === 0;
  // Spending the last coin is allowed; an empty exchange is not.
  const ok = !refused && !isEmpty && game.player.money + earned - spent >= 0;
  return { sell: earned, buy: spent, balance: earned - spent, refused, ok };
}

export function executeDeal(game: Game, traderId: string, mine: Offer, theirs: Offer): DealValue | undefined {
  const value = dealValue(game, traderId, mine, theirs);
  if (!value.ok) {
    if (!value.refused && mine.length + theirs.length) game.msg('Не хватает денег на сделку.', '#e08060');
    return;
  }
  // Sales go first, because their money may be needed for the purchases. With 100 in hand, 50
  // earned and 140 to pay, buying first would fail.
  for (const [item, count] of mine)
    sell(game, traderId, item, isStack(item) && count < item.count ? count : item.count);
  for (const [item, count] of theirs) buy(game, traderId, item, count);
  return value;
}

// ── The mechanic ──

/** Dearer than what it adds to the price, or one could live on it. */
export const repairCost = (item: Item): number => Math.ceil(ITEMS[item.id]!.price * 0.7 * (1 - (item.cond ?? 1)) * 0.8);

export function repair(game: Game, item: Item): boolean {
  // At half condition a thing priced 1000 costs 280 to mend, while its base value rises by 350
  // before the trader's factor.
  const cost = repairCost(item);
  // A thing without a condition cannot wear, so there is nothing to mend.
  if (item.cond === undefined || item.cond >= 1) return false;
  if (cost > game.player.money) {
    game.msg('Не хватает денег.', '#e08060');
    return false;
  }
  game.player.money -= cost;
  item.cond = 1;
  game.sound2d('repair');
  return true;
}

/** What the mechanic can do for this one: a blade has no barrel, and two barrels have no magazine. */
export function upgradesFor(item: Item): readonly Upgrade[] {
  const { type } = ITEMS[item.id]!;
  if (type === 'outfit') return UPGRADES.outfit;
  const weapon = WEAPONS[item.id];
  // Things that are no weapon end here as well as blades.
  if (!weapon || weapon.melee) return [];
  return UPGRADES.weapon.filter(({ id }) => id !== 'magazine' || weapon.mag > 2);
}

export function installUpgrade(game: Game, item: Item, upgradeId: string): boolean {
  const upgrade = upgradesFor(item).find(({ id }) => id === upgradeId);
  // Each upgrade goes in once, and three at most. One that does not suit the item was not found
  // above and is refused here too.
  if (!upgrade || !item.upg || item.upg.includes(upgradeId) || item.upg.length >= 3) return false;
  if (upgrade.price > game.player.money) {
    game.msg('Не хватает денег.', '#e08060');
    return false;
  }
  game.player.money -= upgrade.price;
  item.upg.push(upgradeId);
  game.sound2d('repair');
  return true;
}
