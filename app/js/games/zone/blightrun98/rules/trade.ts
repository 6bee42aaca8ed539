/*
 * Prices goods and moves them between the player's bag and a trader's stock. Buying and selling
 * follow the same path: work out the price, refuse with a message if the purse of whoever pays is
 * too small, then move the money, the thing and the stock entry. Refusals come before the first
 * change, so a false result means that money, bag and stock are as they were. Game and trader are
 * changed in place, and a trader's money is a real limit: it grows when the player buys and
 * shrinks when he sells. The table at the end makes fresh traders at each call, so two games do
 * not share a stock.
 */
import { hooks } from '../story/hooks.ts';
import { addAmmo, addItem, isEquipped, item, removeItem, unequip } from './bag.ts';
import type { Game } from './game.ts';
import { IT } from './items.ts';
import type { Item, StockEntry, Trader } from './records.ts';

/**
 * Colour of the messages that turn a deal down, shared by buying and selling so that refusals look
 * alike.
 */
const refused = '#ff8060';

/** What a trader pays for one thing. */
export function sellPrice(record: Item, trader?: Trader): number {
  // The id must be in the item table: for an unknown one the lookup gives undefined, and taking it
  // apart throws.
  const { kind, noDrop, cost, box } = IT[record.id]!;
  // Zero does not mean free but that he will not take it. The selling code tests for exactly this
  // value, and the lower limit of 1 at the end keeps a merely cheap thing from being mistaken for
  // one.
  if (kind === 'quest' || noDrop) return 0;
  // The trader's share of the full cost, or 0.4 when no trader is given, so a price can be
  // estimated away from any shop.
  let k = trader?.buyMul ?? 0.4;
  // These replace the share instead of multiplying it. An art that costs 1000 brings 700 from
  // Barterov, whose artMul is 0.7, and 300 from Raya; a part that costs 1000 brings 750 from
  // anybody, as no trader's own factor enters.
  if (kind === 'art') k = trader?.artMul ?? 0.6;
  else if (kind === 'part') k = 0.75;
  // Wear lowers the share, but not below a tenth, so a wreck still has a price. A weapon that
  // costs 1000 in condition 0.8 brings 1000 × 0.45 × 0.8 × 0.9 = 324 from Barterov. A thing
  // without a condition counts as new.
  if (kind === 'weapon' || kind === 'suit') k *= Math.max(0.1, record.cond ?? 1) * 0.9;
  // The cost of ammunition is for a full box, so loose rounds bring their part of it. With a cost
  // of 60 for a box of 30, ten rounds at a share of 0.5 bring 60 × 0.5 × 10 / 30 = 10. Both n and
  // box must be set for this kind, or the price turns into NaN.
  if (kind === 'ammo') k *= record.n! / box!;
  // Whole money only, and at least 1, since 0 is kept for things nobody buys.
  return Math.max(1, Math.round(cost * k));
}

/** What he asks. Always more than anybody pays, or money would come from nothing. */
export function buyPrice(id: string, cond: number | undefined, trader?: Trader): number {
  // Needs an id that is in the item table, as when selling. Neither kind nor noDrop rules anything
  // out here: whatever stands in the stock gets a price.
  const { kind, cost } = IT[id]!;
  // The same floor of a tenth as in selling, but without the further 0.9. Ammunition is not
  // divided here either, because a purchase always hands over a whole box.
  const worth = kind === 'weapon' || kind === 'suit' ? Math.max(0.1, cond ?? 1) : 1;
  // Three guards keep this above the selling price: a factor of at least 1, rounding up, and a
  // minimum of 2 against the 1 paid for the cheapest thing. The weapon worth 1000 in condition 0.8
  // costs 1000 × 0.8 × 1.2 = 960 at Barterov's, who would pay 324 for it.
  return Math.max(2, Math.ceil(cost * worth * Math.max(1, trader?.sellMul ?? 1.2)));
}

/**
 * Buys one piece, or one box of ammunition, for each call. The entry has to be the very object
 * from the trader's stock, not a copy, because it is counted down in place and later removed by
 * identity.
 */
export function buy(game: Game, trader: Trader, entry: StockEntry): boolean {
  const price = buyPrice(entry.id, entry.cond, trader);
  // Having exactly the price is enough. This is the only check, and it stands before the first
  // change.
  if (game.money < price) {
    game.msg(game.str('notEnough'), refused);
    return false;
  }
  game.money -= price;
  // The price goes into his purse, so buying from a poor trader also lets him pay more for what is
  // sold to him next. A purse that was never set counts as empty.
  trader.money = (trader.money ?? 0) + price;
  const def = IT[entry.id]!;
  // Ammunition is added as a number of rounds, one box of them. Anything else becomes a record of
  // its own with an empty magazine, so a gun comes unloaded, and without a stated condition it is
  // new.
  if (def.kind === 'ammo') addAmmo(game, entry.id, def.box!);
  else addItem(game, { id: entry.id, cond: entry.cond ?? 1, mag: 0 });
  // An entry without n never runs out, as with Barterov's bread and bandages. Testing for
  // undefined and not for a falsy value keeps those two cases apart.
  if (entry.n !== undefined) {
    entry.n--;
    // Compares objects, not ids, so another entry of the same kind, say a second rifle in a
    // different condition, stays. The stock becomes a new array here; whoever still holds the old
    // one goes on seeing the entry.
    if (entry.n <= 0) trader.stock = trader.stock.filter((one) => one !== entry);
  }
  game.sound('money');
  return true;
}

/**
 * Sells a whole record, found by its uid, and returns false without changing anything if the bag
 * has no such thing, nobody buys it or the trader cannot pay. The record is kept in a variable, as
 * its id and condition are still needed after it has left the bag.
 */
export function sell(game: Game, trader: Trader, uid: number): boolean {
  const record = item(game, uid);
  if (!record) return false;
  // Worked out before the magazine is emptied, but rounds in a gun do not count towards its price;
  // the player gets them back instead.
  const price = sellPrice(record, trader);
  if (price === 0) {
    game.msg(game.str('noBuy'), refused);
    return false;
  }
  // He pays the full price or nothing. Kesha, who starts with 700, takes a thing worth 700 and
  // refuses one worth 701 until somebody has bought from him.
  if ((trader.money ?? 0) < price) {
    game.msg(game.str('traderPoor'), refused);
    return false;
  }
  const { kind } = IT[record.id]!;
  // Done while the record is still in the bag, so that no slot keeps the uid of a thing that has
  // gone. Art does not pass through this step.
  if (kind !== 'art' && isEquipped(game, uid)) unequip(game, uid);
  // Rounds in the magazine go back to the player before the gun leaves, or they would be lost with
  // it. Zero and a missing magazine both skip this. When mag is above zero, ammo has to name the
  // kind of round.
  if (record.mag) {
    addAmmo(game, record.ammo!, record.mag);
    record.mag = 0;
  }
  removeItem(game, uid);
  game.money += price;
  // Cannot fall below zero, thanks to the check above.
  trader.money = (trader.money ?? 0) - price;
  // Only art, parts and weapons can be bought back; suits, ammunition and everything else vanish
  // from the game's trade. The entry has n of 1, so it goes after one purchase, and resale sets it
  // apart from his own goods. The condition is copied only when there is one, so a worn gun does
  // not return as new: sold to Barterov for 324, it stands there at 960.
  if (kind === 'art' || kind === 'part' || kind === 'weapon')
    trader.stock.push({ id: record.id, n: 1, resale: true, ...(record.cond !== undefined && { cond: record.cond }) });
  game.sound('money');
  // Runs last, when purse, bag and stock are already settled, so a story that listens sees the
  // state after the sale. It gets the id, since the record itself is out of the bag. Without a
  // listener nothing happens.
  hooks.onSell?.(game, record.id, trader);
  return true;
}

/** Who trades, and with what. He is always a little poorer than his goods. */
export const startTraders = (): Record<string, Trader> => ({
  barterov: {
    buyMul: 0.45,
    artMul: 0.7,
    sellMul: 1.2,
    money: 2600,
    stock: [
      ...['9x18', 'bandage', 'bread', 'vodka', '12buck'].map((id) => ({ id })),
      ...[
        ['medkit', 4],
        ['antirad', 3],
        ['sausage', 5],
        ['tourist', 4],
        ['tea', 3],
        ['9x18p', 4],
        ['762n', 3],
        ['545', 6],
        ['762', 4],
        ['12slug', 3],
        ['f1', 2],
        ['rgd5', 4],
        ['flares', 2],
        ['tape', 2],
      ].map(([id, n]) => ({ id: id as string, n: n as number })),
      ...[
        ['toz', 0.8],
        ['fort', 0.9],
        ['nagan', 0.7],
        ['pp91', 0.75],
        ['sks', 0.8],
        ['neighbour', 0.9],
        ['fog', 0.7],
        ['flare', 0.9],
        ['shovel', 0.9],
      ].map(([id, cond]) => ({ id: id as string, cond: cond as number, n: 1 })),
    ],
  },
  kesha: {
    buyMul: 0.5,
    artMul: 0.62,
    sellMul: 1.35,
    money: 700,
    stock: [
      ['milk', 4],
      ['cards', 1],
      ['gnome', 1],
      ['keys', 2],
      ['lamp', 1],
      ['drops', 3],
      ['obrez', 1],
      ['radio', 1],
    ].map(([id, n]) => ({ id: id as string, n: n as number })),
  },
  marrik: {
    buyMul: 0.5,
    artMul: 0.8,
    sellMul: 1.25,
    money: 6800,
    stock: [
      ...['545', '762', '9x39', 'medkit', 'bandage', 'tourist'].map((id) => ({ id })),
      ...[
        ['medkit_army', 4],
        ['antirad', 6],
        ['545bp', 5],
        ['762r', 6],
        ['f1', 5],
        ['shmel', 1],
        ['drops', 4],
      ].map(([id, n]) => ({ id: id as string, n: n as number })),
      ...[
        ['ak74', 0.85],
        ['pump', 0.9],
        ['mosin', 0.8],
        ['abakan', 0.8],
        ['val', 0.7],
        ['svd', 0.75],
        ['rpk', 0.7],
        ['plate', 0.85],
        ['aquarium', 0.7],
      ].map(([id, cond]) => ({ id: id as string, cond: cond as number, n: 1 })),
    ],
  },
  raya: {
    buyMul: 0.4,
    artMul: 0.3,
    sellMul: 1.1,
    money: 150,
    stock: [{ id: 'soup' }, { id: 'bread' }, { id: 'tea', n: 4 }, { id: 'sausage', n: 3 }],
  },
});
