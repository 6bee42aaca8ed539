/*
 * Stocks the town's dealers and settles buying, selling, repair, recharging and identifying.
 * restock refills every shelf at once from the deepest floor reached, and the price functions
 * derive what the hero pays or gets from an item's value and condition. The deals follow one
 * pattern: refuse with a message if gold is short, then take the gold and change the item. Gold
 * moves only after a purchase has found room in the pack or a sold item has left it. The price
 * functions change nothing, so they can be called just to show a price.
 */
import { spellList } from '../tables/spells.ts';
import { recalc } from './character.ts';
import type { Game } from './game.ts';
import { baseOf, itemName, itemValue, newItem, randomItem } from './items.ts';
import { giveItem, invRemove } from './pack.ts';
import type { Item, Stock } from './types.ts';

export type Dealer = 'brandoc' | 'vessaly' | 'saldric' | 'tobble';

/**
 * The flag tells buy to hand out copies and leave the ware on the shelf.
 */
const endless = (game: Game, id: string): Item => ({ ...newItem(game, id), infinite: true });

/** New goods in town, as good as the hero has gone deep. */
export function restock(game: Game): void {
  const { rng, shops, maxDepth } = game;
  // Kept between 2 and 14: a hero who has not gone down yet sees goods of level 2, and beyond
  // floor 13 they grow no better.
  const ilvl = Math.max(2, Math.min(14, maxDepth + 1));
  game.needRestock = false;
  const iron = ['sword', 'axe', 'mace', 'bow', 'shield', 'helm', 'armor'] as const;
  const plain = () => randomItem(game, ilvl, { equip: true, cls: iron, uniqueChance: 0, magicBonus: -1 });
  const best = () =>
    randomItem(game, ilvl, {
      equip: true,
      cls: [...iron, 'ring', 'amulet'],
      uniqueChance: 0.03,
      magicBonus: 1,
      identify: true,
    });
  // One of a kind is enough; the best come last.
  const wares = new Map(Array.from({ length: 20 }, plain).map((item) => [item.base, item]));
  shops.brandoc = [...wares.values()].sort((a, b) => itemValue(a) - itemValue(b)).slice(-14);
  // One negative property is enough. Such pieces are dropped and not rolled again, so the premium
  // shelf may hold fewer than nine.
  const isCursed = ({ props = {} }: Item) => Object.values(props).some((amount) => amount < 0);
  // Nobody locks away what he would pay to be rid of.
  shops.premium = Array.from({ length: 9 }, best)
    .filter((item) => !isCursed(item))
    .sort((a, b) => itemValue(a) - itemValue(b));
  shops.saldric = [endless(game, 'potion_heal'), endless(game, 'potion_mana'), endless(game, 'scroll_heal')];
  if (maxDepth >= 3) shops.saldric.push(endless(game, 'potion_rejuv'));
  if (maxDepth >= 6) shops.saldric.push(endless(game, 'potion_fullheal'), endless(game, 'potion_fullmana'));
  const books = spellList.filter(({ scrollOnly, qlvl }) => !scrollOnly && qlvl <= ilvl + 1);
  shops.vessaly = [
    endless(game, 'scroll_identify'),
    endless(game, 'scroll_portal'),
    endless(game, 'potion_mana'),
    ...Array.from({ length: 4 }, () => newItem(game, 'book', { ilvl, spell: rng.pick(books).id })),
    ...Array.from({ length: 3 }, () =>
      randomItem(game, ilvl, { equip: true, cls: ['staff'], magicBonus: 1, uniqueChance: 0.02, identify: true }),
    ),
    ...Array.from({ length: 4 }, () => randomItem(game, ilvl, { consumable: true })).filter(({ base }) =>
      base.startsWith('scroll'),
    ),
  ];
  shops.tobble = randomItem(game, ilvl + 2, { equip: true, magicBonus: 1, uniqueChance: 0.1, identify: true });
  // New goods have to be paid for again before they can be looked at.
  shops.tobbleSeen = false;
}

const markup: Readonly<Record<Stock, number>> = { brandoc: 1, premium: 1.2, saldric: 1, vessaly: 1, tobble: 1.4 };

/**
 * A thing worth 100 costs 120 as premium and 140 from tobble; vessaly asks 80 once the game is
 * won. Nothing costs less than 1.
 */
export const buyPrice = (game: Game, item: Item, stock: Stock): number =>
  Math.max(1, Math.round(itemValue(item) * markup[stock] * (game.victory && stock === 'vessaly' ? 0.8 : 1)));

/** A quarter, less for what is worn out; what nobody knows is bought as plain. */
export function sellPrice(item: Item): number {
  const value = item.identified ? itemValue(item) : baseOf(item).value;
  // Wear takes away up to three fifths: at half durability the factor is 0.7, so an item worth 400
  // brings 70 instead of 100.
  const whole = item.maxDur ? 0.4 + (0.6 * item.dur!) / item.maxDur : 1;
  // Value counts up to 60,000, so no sale brings more than 15,000.
  return Math.max(1, Math.floor((Math.min(value, 60_000) / 4) * whole));
}

/**
 * Dealers without an entry, saldric and tobble, buy nothing.
 */
const takes: Partial<Record<Dealer, readonly string[]>> = {
  brandoc: ['sword', 'axe', 'mace', 'bow', 'shield', 'helm', 'armor'],
  vessaly: ['staff', 'scroll', 'book', 'potion', 'ring', 'amulet'],
};

export function shopBuys(dealer: string, item: Item): boolean {
  const base = baseOf(item);
  return !base.quest && base.id !== 'gold' && (takes[dealer as Dealer]?.includes(base.cls) ?? false);
}

function refuse(game: Game, text: string): false {
  game.message(text);
  game.sfx('cant');
  return false;
}

/**
 * For tobble the array is made on the spot, so removing from it would not touch the shop; buy
 * therefore clears shops.tobble itself.
 */
export const stockOf = ({ shops }: Game, stock: Stock): Item[] =>
  stock === 'tobble' ? (shops.tobble ? [shops.tobble] : []) : shops[stock];

export function buy(game: Game, stock: Stock, i: number): boolean {
  const { hero, shops } = game;
  const entry = stockOf(game, stock)[i];
  if (!entry) return false;
  const price = buyPrice(game, entry, stock);
  if (hero.gold < price) return refuse(game, 'У тебя недостаточно золота.');
  const { infinite, ...copy } = entry;
  // An endless ware is copied without its flag and under a new uid, so two bought potions remain
  // separate items. Any other item is handed over itself.
  const item = infinite ? { ...copy, uid: game.uid++ } : entry;
  // Room is tested by giving the item, before any gold is taken, so a full pack costs nothing.
  if (!giveItem(game, item)) return refuse(game, 'У тебя нет места для этого.');
  hero.gold -= price;
  if (!infinite) {
    if (stock === 'tobble') shops.tobble = null;
    else shops[stock].splice(i, 1);
  }
  game.sfx('gold');
  return true;
}

export function sell(game: Game, dealer: string, item: Item): boolean {
  if (!shopBuys(dealer, item)) return refuse(game, 'Такого здесь не купят.');
  // An item that cannot be removed from the pack is not paid for.
  if (!invRemove(game, item)) return false;
  game.hero.gold += sellPrice(item);
  game.sfx('gold');
  return true;
}

/**
 * Zero means there is nothing to repair, and repair then returns false without a word. Otherwise
 * the price is 12 in a hundred of the value for the share lost: 1,000 at half durability costs 60.
 * Value counts up to 20,000.
 */
export function repairPrice(item: Item): number {
  if (!item.maxDur || item.indestructible) return 0;
  const lost = 1 - item.dur! / item.maxDur;
  return lost > 0 ? Math.max(1, Math.ceil(Math.min(itemValue(item), 20_000) * 0.12 * lost)) : 0;
}

export function repair(game: Game, item: Item): boolean {
  const price = repairPrice(item);
  if (!price) return false;
  if (game.hero.gold < price) return refuse(game, 'У тебя недостаточно золота.');
  game.hero.gold -= price;
  item.dur = item.maxDur!;
  recalc(game);
  game.sfx('repair');
  return true;
}

/**
 * Each missing charge costs 8 plus three times the item level: five charges at level 4 cost 5 × 20
 * = 100. A full staff costs 0, which recharge takes as nothing to do.
 */
export const rechargePrice = (item: Item): number =>
  item.staffSpell ? Math.ceil((item.maxCharges! - item.charges!) * (8 + item.ilvl * 3)) : 0;

export function recharge(game: Game, item: Item): boolean {
  const price = rechargePrice(item);
  if (!price) return false;
  if (game.hero.gold < price) return refuse(game, 'У тебя недостаточно золота.');
  game.hero.gold -= price;
  item.charges = item.maxCharges!;
  game.sfx('learn');
  return true;
}

export const identifyPrice = 100;

export function identify(game: Game, item: Item): boolean {
  if (item.identified) return false;
  if (game.hero.gold < identifyPrice) return refuse(game, 'У тебя недостаточно золота.');
  game.hero.gold -= identifyPrice;
  item.identified = true;
  // The item may be one the hero is wearing, so his figures are worked out again.
  recalc(game);
  game.message(`Это ${itemName(item)}.`);
  game.sfx('learn');
  return true;
}

export const peekPrice = 50;

/** One look at the peddler's only thing costs fifty, and lasts until he has another. */
export function peekTobble(game: Game): boolean {
  const { hero, shops } = game;
  if (!shops.tobble) return refuse(game, 'Тоббл выворачивает карманы. Из одного выпала мышь.');
  // Once paid for, looking again is free until restock clears the flag.
  if (shops.tobbleSeen) return true;
  if (hero.gold < peekPrice) return refuse(game, 'У тебя недостаточно золота.');
  hero.gold -= peekPrice;
  shops.tobbleSeen = true;
  game.sfx('gold');
  return true;
}

/** What is worn, then what lies in the pack. */
export const allItems = ({ hero }: Game): Item[] => [...Object.values(hero.equip), ...hero.inv.map(({ item }) => item)];
