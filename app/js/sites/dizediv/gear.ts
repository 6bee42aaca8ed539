// Things: what is worn, mended, forged, bought and sold.
import { advanceContract } from './growth.ts';
import type { GameState, Item, Lot } from './records.ts';
import { addEvent, heroStats, isWorn, itemOf, itemTitle, keepWithin, nextRandom, refuse, succeed } from './state.ts';
import { ITEMS } from './tables/items.ts';
import { COMMISSION_POOL } from './tables/lots.ts';

/** What a thing without a price counts for. */
const plainWorth = 20;
/**
 * Repair, smelting and lot prices all rest on this, so a thing without a price in groshi still
 * costs or brings something.
 */
const worth = (itemId: string): number => ITEMS[itemId]?.costGroshi ?? plainWorth;

/**
 * Returns a thing without putting it anywhere; the caller adds it to the inventory. An id that
 * ITEMS does not know gives null.
 */
export function makeItem(state: GameState, itemId: string, temper = 0): Item | null {
  // Object.hasOwn keeps out names that every object inherits, such as "toString", which a plain
  // lookup would find.
  const template = Object.hasOwn(ITEMS, itemId) ? ITEMS[itemId] : undefined;
  if (!template) return null;
  const maxDurability = template.maxDurability ?? 1;
  // The counter is shared with the lots and kept in the state, so uids do not repeat after a save
  // is loaded.
  return { uid: `itm_${state.uidCounter++}`, itemId, temper, durability: maxDurability, maxDurability };
}

/**
 * Takes the thing out of the bag and out of the slots together, so that no slot is left pointing
 * at a thing that is gone. A uid that isn't there does no harm.
 */
export function removeItem(state: GameState, uid: string): void {
  const at = state.inventory.findIndex((item) => item.uid === uid);
  if (at >= 0) state.inventory.splice(at, 1);
  for (const slot of Object.keys(state.equipped) as (keyof GameState['equipped'])[])
    if (state.equipped[slot] === uid) state.equipped[slot] = null;
}

const isFighting = ({ combat }: GameState): boolean => combat !== null && !combat.finished;

export function equip(state: GameState, uid: string): boolean {
  const item = itemOf(state, uid);
  const template = item && ITEMS[item.itemId];
  if (!item || !template) return false;
  const isForBelt = template.slot === 'consumable';
  // Only the belt may be changed during a fight; a finished fight still kept in the state does not
  // hinder.
  if (isFighting(state) && !isForBelt) return refuse(state, 'Посреди боя доспех не сменить.');
  // The old maximum has to be read before the slot changes, or there would be nothing to compare
  // with.
  const before = heroStats(state).maxHp;
  state.equipped[template.slot === 'consumable' ? 'belt' : template.slot] = uid;
  state.hero.hp += Math.max(0, heroStats(state).maxHp - before);
  keepWithin(state);
  return succeed(state, `Надето: ${itemTitle(item)}.`);
}

export function takeOff(state: GameState, uid: string): boolean {
  const item = itemOf(state, uid);
  if (!item || !isWorn(state, uid)) return false;
  if (isFighting(state) && ITEMS[item.itemId]!.slot !== 'consumable')
    return refuse(state, 'Посреди боя доспех не сменить.');
  for (const slot of Object.keys(state.equipped) as (keyof GameState['equipped'])[])
    if (state.equipped[slot] === uid) state.equipped[slot] = null;
  // Stats may have dropped with the thing, so this has to follow the emptying of the slot.
  keepWithin(state);
  return succeed(state, `Снято: ${itemTitle(item)}.`);
}

// ── The smith ──

export function repairCost({ hero }: GameState, { itemId, durability, maxDurability }: Item): number {
  const missing = maxDurability - durability;
  // Zero means that there is nothing to mend, and repair takes it for a no. Consumables are not
  // mended at all.
  if (missing <= 0 || ITEMS[itemId]?.slot === 'consumable') return 0;
  // One part follows the worth and one the bare points. A thing worth 100 with 10 of 20 points
  // missing costs 20 + 5 = 25, and 20 for the watch.
  const full = (missing / maxDurability) * worth(itemId) * 0.4 + missing * 0.5;
  return Math.max(1, Math.ceil(full * (hero.orderId === 'watch' ? 0.8 : 1)));
}
export const temperCost = ({ itemId, temper }: Item): { groshi: number; iron: number } => {
  const { tier = 1 } = ITEMS[itemId] ?? {};
  // The price grows with each tempering: at tier 2 the first costs 38 groshi and 2 iron, the
  // second 76 and 4.
  return { groshi: (12 + tier * 13) * (temper + 1), iron: tier * (temper + 1) };
};

export function repair(state: GameState, uid: string): boolean {
  const item = itemOf(state, uid);
  const cost = item ? repairCost(state, item) : 0;
  if (!item || cost === 0) return false;
  if (state.hero.groshi < cost) return refuse(state, `На починку нужно ${cost} гр.`);
  state.hero.groshi -= cost;
  item.durability = item.maxDurability;
  return succeed(state, `${itemTitle(item)}: починено за ${cost} гр.`);
}

export function temper(state: GameState, uid: string): boolean {
  const item = itemOf(state, uid);
  // Five temperings are the limit, checked before any payment.
  if (!item || item.temper >= 5 || ITEMS[item.itemId]!.slot === 'consumable') return false;
  // The price depends on the present temper, so it is read before the temper goes up.
  const { groshi, iron } = temperCost(item);
  if (state.hero.groshi < groshi || state.hero.iron < iron)
    return refuse(state, `На проковку нужно ${groshi} гр. и ${iron} жел.`);
  state.hero.groshi -= groshi;
  state.hero.iron -= iron;
  item.temper++;
  item.maxDurability += 4;
  // Tempering mends as well: the thing comes back whole, with 4 more points than it could hold
  // before. restockCommission counts the same 4 per tempering.
  item.durability = item.maxDurability;
  advanceContract(state, 'temper', item.itemId);
  return succeed(state, `Громов проковал: ${itemTitle(item)}.`);
}

export function smeltGives({ hero }: Pick<GameState, 'hero'>, item: Item): { iron: number; groshi: number } {
  const { tier = 1 } = ITEMS[item.itemId] ?? {};
  // A thing of tier 2, tempered once and worth 100, gives 3 iron and 30 groshi; the guild gets one
  // iron more. Wear makes no difference.
  return { iron: tier + item.temper + Number(hero.orderId === 'guild'), groshi: Math.round(worth(item.itemId) * 0.3) };
}
export function smelt(state: GameState, uid: string): boolean {
  const item = itemOf(state, uid);
  // Worn things have to be taken off first, and consumables don't go into the furnace.
  if (!item || isWorn(state, uid) || ITEMS[item.itemId]!.slot === 'consumable') return false;
  const { iron, groshi } = smeltGives(state, item);
  removeItem(state, uid);
  state.hero.iron += iron;
  state.hero.groshi += groshi;
  advanceContract(state, 'smelt', item.itemId);
  return succeed(state, `${itemTitle(item)} ушло в горн: +${iron} жел., +${groshi} гр.`);
}

// ── The shop ──

export const isForSale = (itemId: string): boolean =>
  ['costGroshi', 'costIron', 'costTokens'].some((cost) => Object.hasOwn(ITEMS[itemId]!, cost));

export function buyShop(state: GameState, itemId: string): boolean {
  const template = Object.hasOwn(ITEMS, itemId) ? ITEMS[itemId] : undefined;
  if (!template) return false;
  // A price that is not named counts as zero, so one check covers all three currencies.
  const { costGroshi = 0, costIron = 0, costTokens = 0, name } = template;
  const { hero } = state;
  if (hero.groshi < costGroshi || hero.iron < costIron || hero.tokens < costTokens)
    return refuse(state, `Не хватает на «${name}».`);
  hero.groshi -= costGroshi;
  hero.iron -= costIron;
  hero.tokens -= costTokens;
  const item = makeItem(state, itemId)!;
  state.inventory.push(item);
  // A consumable goes straight to the belt only if nothing hangs there yet; otherwise it waits in
  // the bag.
  if (template.slot === 'consumable') state.equipped.belt ??= item.uid;
  return succeed(state, `Куплено: ${name}.`);
}

// ── The commission shop ──

/** What the shop gives for a thing: every lot sells, so nobody names a price of his own. */
export const lotPrice = ({ itemId, temper: forged, durability, maxDurability }: Item): number =>
  Math.max(1, Math.round(worth(itemId) * (0.35 + forged * 0.02) * (durability / maxDurability)));

export function offerLot(state: GameState, uid: string): boolean {
  const item = itemOf(state, uid);
  if (!item) return false;
  // Refused before removeItem, which would otherwise strip the hero without a word.
  if (isWorn(state, uid)) return refuse(state, 'Сначала снимите: с себя не продают.');
  // The thing leaves the bag and lives on as a lot, so it can't be worn or sold twice. Its price
  // is fixed now: worth 200, tempered twice and half worn, it brings 200 * 0.39 * 0.5 = 39.
  removeItem(state, uid);
  const { itemId, temper: forged, durability, maxDurability } = item;
  state.commissionLots.push({
    lotId: `lot_${state.uidCounter++}`,
    itemId,
    temper: forged,
    durability,
    maxDurability,
    seller: state.hero.handle,
    priceGroshi: lotPrice(item),
    note: 'Служило честно.',
    mine: true,
  });
  return succeed(state, `${itemTitle(item)} лежит на прилавке. Купят, пока вы ходите.`);
}

/**
 * Turns a lot back into a thing, for buying and withdrawing alike. It gets a new uid, because a
 * lot does not keep the old one. Payment is up to the caller.
 */
const takeLot = (state: GameState, lot: Lot): Item => {
  const { itemId, temper: forged, durability, maxDurability } = lot;
  const item = { uid: `itm_${state.uidCounter++}`, itemId, temper: forged, durability, maxDurability };
  state.commissionLots = state.commissionLots.filter((one) => one !== lot);
  state.inventory.push(item);
  return item;
};

export function buyLot(state: GameState, lotId: string): boolean {
  // The hero's own lots are left out here; withdrawLot gives them back for free.
  const lot = state.commissionLots.find((one) => one.lotId === lotId && !one.mine);
  if (!lot) return refuse(state, 'Этот лот уже унесли.');
  if (state.hero.groshi < lot.priceGroshi) return refuse(state, `Не хватает на «${ITEMS[lot.itemId]!.name}».`);
  state.hero.groshi -= lot.priceGroshi;
  return succeed(state, `Куплено с рук: ${itemTitle(takeLot(state, lot))}.`);
}

export function withdrawLot(state: GameState, lotId: string): boolean {
  const lot = state.commissionLots.find((one) => one.lotId === lotId && one.mine);
  if (!lot) return false;
  return succeed(state, `${itemTitle(takeLot(state, lot))} снято с продажи.`);
}

/**
 * Pays for all of the hero's lots at once, takes them off the counter and returns a line for each
 * one sold, or an empty list.
 */
export function settleCommission(state: GameState): string[] {
  const sold = state.commissionLots.filter(({ mine }) => mine);
  for (const lot of sold) {
    state.hero.groshi += lot.priceGroshi;
    addEvent(state, `В комиссионке продано: ${itemTitle(lot)} за ${lot.priceGroshi} гр.`);
  }
  state.commissionLots = state.commissionLots.filter(({ mine }) => !mine);
  return sold.map((lot) => `${itemTitle(lot)} (${lot.priceGroshi} гр.)`);
}

/**
 * How many lots of other sellers lie on the counter; the hero's own take up no room.
 */
const shelf = 4;
export function restockCommission(state: GameState): void {
  // An empty pool has to be ruled out first, or the loop would never fill the shelf.
  while (COMMISSION_POOL.length && state.commissionLots.filter(({ mine }) => !mine).length < shelf) {
    const {
      itemId,
      temper: forged,
      wear,
      seller,
      priceGroshi,
      note,
    } = COMMISSION_POOL[state.poolCursor % COMMISSION_POOL.length]!;
    // The cursor stays in the state and only grows, and the remainder above leads it round the
    // pool, so restocking goes on where it stopped last time.
    state.poolCursor++;
    // Built for 20 points and tempered twice, a thing holds 28; with a wear of 10 it is sold at
    // 18, and never below 1.
    const maxDurability = (ITEMS[itemId]?.maxDurability ?? 1) + 4 * forged;
    state.commissionLots.push({
      lotId: `lot_${state.uidCounter++}`,
      itemId,
      temper: forged,
      durability: Math.max(1, maxDurability - wear),
      maxDurability,
      seller,
      priceGroshi,
      note,
      mine: false,
    });
  }
}

/** While the hero is out, somebody else buys, too. */
export function othersBuy(state: GameState): void {
  const theirs = state.commissionLots.filter(({ mine }) => !mine);
  // The last lot of another seller is left alone, so this does not empty the shelf.
  if (theirs.length < 2) return;
  const gone = theirs[Math.floor(nextRandom(state) * theirs.length)]!;
  state.commissionLots = state.commissionLots.filter((lot) => lot !== gone);
  addEvent(state, `Из комиссионки унесли: ${itemTitle(gone)}.`);
}
