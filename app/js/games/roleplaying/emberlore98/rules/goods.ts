/*
 * Moves things and money between the party's inventory, worn equipment, containers, shops and
 * other people's pockets. Whatever enters or leaves the inventory goes through give and take,
 * which keep one stack for each item id. Actions that can be refused return a message for the
 * player, or null when they succeed. Opened containers and shops are worked on through game.loot
 * and game.shop, while the lasting contents stand in the area records; checkEmpty and keepStock
 * write the changes back there.
 */
import { ITEMS, LOOT, LOOT_POOLS, RECIPES, type Recipe } from '../tables/items.ts';
import { INV_CAP, SHOPS } from '../tables/shops.ts';
import { canEquip, style } from './character.ts';
import type { Game } from './game.ts';
import type { AreaObject, Creature } from './types.ts';

/**
 * An unknown id throws before anything changes. A full inventory is no refusal: the thing is added
 * all the same and the player is merely warned, which is why the answer is always true. The cap
 * counts stacks, so 50 arrows weigh as one.
 */
export function give(game: Game, id: string, count = 1, announce = false): true {
  const item = ITEMS[id];
  if (!item) throw new Error(`item ${id}`);
  const stack = game.inv.find((one) => one.id === id);
  if (stack) stack.n += count;
  else game.inv.push({ id, n: count, t: Math.round(game.time) });
  if (announce) game.emit('item', { id, n: count, name: item.name });
  if (game.inv.length > INV_CAP) game.toast('Инвентарь переполнен!', 'warn');
  return true;
}
/**
 * Asking for more than there is empties the stack without complaint, so callers that need the full
 * number check count first.
 */
export function take(game: Game, id: string, count = 1): void {
  const stack = game.inv.find((one) => one.id === id);
  if (!stack) return;
  stack.n -= count;
  if (stack.n <= 0) game.inv = game.inv.filter((one) => one !== stack);
}
export const count = (game: Game, id: string): number => game.inv.find((one) => one.id === id)?.n ?? 0;
/**
 * The purse stops at zero: with 30 in it, an amount of -50 leaves 0.
 */
export function addGold(game: Game, amount: number): void {
  game.gold = Math.max(0, game.gold + amount);
  game.emit('gold', { n: amount });
}

/**
 * The new piece leaves the inventory before the old one returns, so swapping a thing for another
 * of its own kind leaves the count as it was. Items marked fade vanish when taken off instead of
 * going back.
 */
export function equipFromInv(game: Game, c: Creature, slot: string, id: string): string | null {
  const problem = canEquip(c, slot, id);
  if (problem) return problem;
  if (game.count(id) < 1) return 'Нет в инвентаре';
  game.take(id, 1);
  const putBack = (place: string) => {
    const old = c.equip[place];
    if (old && !ITEMS[old]?.fade) game.give(old, 1);
    c.equip[place] = null;
  };
  putBack(slot);
  c.equip[slot] = id;
  // A two-handed weapon needs the other hand too, so what was held there is put back.
  if (slot === 'main' && ITEMS[id]!.hands === 2) putBack('off');
  // The share of health is read before refresh changes the maximum. With 30 of 60 and a new
  // maximum of 80, the wearer ends at 40, and never below 1.
  const share = c.hp / c.stats.hpMax;
  game.refresh(c);
  c.hp = Math.max(1, Math.round(share * c.stats.hpMax));
  game.sound('equip');
  return null;
}
export function unequip(game: Game, c: Creature, slot: string): void {
  const id = c.equip[slot];
  if (!id) return;
  c.equip[slot] = null;
  if (!ITEMS[id]?.fade) game.give(id, 1);
  game.refresh(c);
  game.sound('equip');
}
/** The other set of weapons. */
export function switchSet(game: Game, c: Creature): boolean {
  // Both hands are read before the exchange, otherwise the old weapons would be overwritten.
  // Nothing passes through the inventory. An empty second set is allowed as long as a main weapon
  // is held now, which then leaves the hands bare.
  const { main = null, off = null } = c.equip;
  if (!c.set2.main && !c.set2.off && !main) return false;
  [c.equip.main, c.equip.off] = [c.set2.main, c.set2.off];
  c.set2 = { main, off };
  c.activeSet = c.activeSet ? 0 : 1;
  // A mode that needs the old weapon ends with it.
  c.sustained = c.sustained.filter((id) => id !== 'shieldwall' || style(c) === 'shield');
  game.refresh(c);
  game.sound('equip');
  return true;
}

interface Found {
  items: [item: string, count: number][];
  gold: number;
}
/**
 * Each row of the table is rolled on its own, so one call can yield several things or none, and an
 * unknown table yields nothing. A row names money, a pool to pick from, or an item itself. Money
 * grows with level: at level 4 the factor is 2, so a row from 5 to 15 with a middling roll of 0.5
 * gives 20.
 */
export function rollLoot(game: Game, table: string, level = 1): Found {
  const found: Found = { items: [], gold: 0 };
  const factor = 1 + level * 0.25;
  for (const [chance, what, from = 0, to = 0] of LOOT[table] ?? []) {
    if (game.rng.next() >= chance) continue;
    const pool = LOOT_POOLS[what];
    if (what === 'money') found.gold += Math.round((from + (to - from) * game.rng.next()) * factor);
    else found.items.push([pool ? game.rng.pick(pool) : what, 1]);
  }
  return found;
}

export function dropPouch(game: Game, c: Creature): void {
  const { items, gold } = game.rollLoot(c.loot!, c.lvl);
  if (items.length === 0 && !gold) return;
  // The counter lives in the saved stats, so pouch names do not repeat after loading.
  game.stats.pouches = (game.stats.pouches ?? 0) + 1;
  const pouch: AreaObject = {
    sk: `pouch:${game.stats.pouches}`,
    id: `pouch${game.stats.pouches}`,
    x: Math.round(c.x * 100) / 100,
    z: Math.round(c.z * 100) / 100,
    items,
    gold,
    t: 'box',
    kind: 'pouch',
  };
  game.stateFor(game.areaId).pouches.push(pouch);
  // The object on the map is a copy, so the area record does not change until checkEmpty writes to
  // it.
  game.objs.push(structuredClone(pouch));
}

// ── Containers ──

const usualLoot: Readonly<Record<string, string>> = {
  chest: 'chest',
  corpse: 'bones',
  rubble: 'crate',
  cauldron: 'kitchen',
  altar: 'crate',
};
/** The area's record keeps what is left in it, so that nothing fills again. */
export function openBox(game: Game, obj: AreaObject): void {
  const { boxes } = game.stateFor(game.areaId);
  // Contents are rolled at the first opening, at the main character's level, and added to what was
  // placed there by hand. Pouches skip this, since theirs were rolled when they fell.
  if (obj.kind !== 'pouch' && !boxes[obj.sk]) {
    const rolled =
      obj.loot === 'none'
        ? { items: [], gold: 0 }
        : game.rollLoot(obj.loot ?? usualLoot[obj.kind!] ?? obj.kind!, game.pc.lvl);
    boxes[obj.sk] = { i: [...(obj.items ?? []), ...rolled.items], g: (obj.gold ?? 0) + rolled.gold };
  }
  const kept = boxes[obj.sk];
  // A box's list is shared with its record, so what is taken out disappears from both.
  game.loot = { obj, rec: { items: kept?.i ?? obj.items ?? [], gold: kept?.g ?? obj.gold ?? 0, empty: false } };
  game.sound('open');
  game.emit('loot', {});
  // Called at once, so that a box which was empty from the start is marked as such.
  game.checkEmpty();
}
export function checkEmpty(game: Game): void {
  const { loot } = game;
  if (!loot) return;
  const { obj, rec } = loot;
  const state = game.stateFor(game.areaId);
  // An emptied box keeps its record with an empty list, and that is what stops a second roll. An
  // emptied pouch is removed from the map and the area record instead.
  if (obj.kind !== 'pouch') state.boxes[obj.sk] = { i: rec.items, g: rec.gold };
  else {
    const kept = state.pouches.find(({ sk }) => sk === obj.sk);
    if (kept) Object.assign(kept, { items: rec.items, gold: rec.gold });
  }
  if (rec.items.length > 0 || rec.gold > 0) return;
  rec.empty = true;
  obj.empty = true;
  if (obj.kind !== 'pouch') return;
  game.objs = game.objs.filter(({ sk }) => sk !== obj.sk);
  state.pouches = state.pouches.filter(({ sk }) => sk !== obj.sk);
}
/**
 * Without an index everything goes, money included; with one, a single entry is taken and the
 * money stays.
 */
export function takeLoot(game: Game, index?: number): void {
  const { loot } = game;
  if (!loot) return;
  const { rec } = loot;
  const taken = index === undefined ? rec.items.splice(0) : rec.items.splice(index, 1);
  for (const [id, n] of taken) game.give(id, n, true);
  if (rec.gold > 0 && index === undefined) {
    game.addGold(rec.gold);
    rec.gold = 0;
  }
  game.sound('coins');
  // Scripts for found things run after all of them are in the inventory, so they can count on
  // having them.
  for (const [id] of taken) game.tryScript(`got_${id}`);
  game.checkEmpty();
}
export function closeLoot(game: Game): void {
  game.loot = null;
  game.emit('loot', {});
}

// ── Shops ──

/** What was sold there stays there until somebody buys it. */
export function openShop(game: Game, id: string): void {
  const shop = SHOPS[id];
  if (!shop) throw new Error(`shop ${id}`);
  const state = game.stateFor(`shop_${id}`);
  // The shelf is copied from the table on the first visit; later visits find the record. Copying
  // each pair keeps trade from altering the table itself.
  state.boxes.stock ??= { i: shop.stock.map(([item, n]) => [item, n]), g: 0 };
  game.shop = { id, name: shop.name, stock: state.boxes.stock.i.map(([item, n]) => ({ id: item, n })) };
  game.emit('shop', {});
}
export function closeShop(game: Game): void {
  // Must come before the shop is cleared, because keepStock reads it and does nothing without one.
  game.keepStock();
  game.shop = null;
}
export function keepStock(game: Game): void {
  const { shop } = game;
  if (shop) game.stateFor(`shop_${shop.id}`).boxes.stock = { i: shop.stock.map(({ id, n }) => [id, n]), g: 0 };
}
/**
 * Speech counts up to rank 4 and is worth 4 percent a rank, both ways. Where the shop adds no
 * factor, a thing priced 52 is bought for 57 and sold for 15 at rank 0, and for 49 and 23 at rank
 * 4.
 */
const thrift = (game: Game) => Math.min(4, game.pc.skills.speech ?? 0) * 0.04;
export const buyPrice = (game: Game, id: string): number =>
  Math.max(1, Math.round((ITEMS[id]?.price ?? 0) * (SHOPS[game.shop?.id ?? '']?.dear ?? 1) * (1.1 - thrift(game))));
export const sellPrice = (game: Game, id: string): number =>
  Math.max(1, Math.floor((ITEMS[id]?.price ?? 0) * (0.3 + thrift(game))));

/**
 * All refusals come before the first change, so a failed purchase leaves purse and shelf
 * untouched. The last piece takes its entry off the shelf.
 */
export function buy(game: Game, id: string): string | null {
  const { shop } = game;
  const entry = shop?.stock.find((one) => one.id === id);
  if (!shop || !entry || entry.n <= 0) return 'Нет в наличии';
  const price = game.buyPrice(id);
  if (game.gold < price) return 'Не хватает денег';
  game.gold -= price;
  entry.n--;
  if (entry.n === 0) shop.stock = shop.stock.filter((one) => one !== entry);
  game.give(id, 1);
  game.sound('coins');
  return null;
}
export function sell(game: Game, id: string): string | null {
  const item = ITEMS[id];
  if (!item || item.quest) return 'Это нельзя продать';
  if (game.count(id) < 1) return 'Нет предмета';
  const { shop } = game;
  if (!shop) return 'Некому продать';
  game.take(id, 1);
  game.gold += game.sellPrice(id);
  // What is sold joins the open shelf and can be bought back at the buying price.
  const entry = shop.stock.find((one) => one.id === id);
  if (entry) entry.n++;
  else shop.stock.push({ id, n: 1 });
  game.sound('coins');
  return null;
}

// ── Making and taking ──

/** The skill of whoever in the party knows it best. */
export const bestSkill = (game: Game, skill: string): number =>
  Math.max(0, ...game.party.map(({ skills }) => skills[skill] ?? 0));
export const canCraft = (game: Game, { need, skill, rank }: Recipe): boolean =>
  game.bestSkill(skill) >= rank && need.every(([id, n]) => game.count(id) >= n);
export function craft(game: Game, id: string): string | null {
  const recipe = RECIPES.find((one) => one.id === id);
  if (!recipe) return 'Нет рецепта';
  // All materials are checked before the first is taken, so a refusal uses up nothing.
  if (!game.canCraft(recipe)) return 'Не хватает навыка или материалов';
  for (const [item, n] of recipe.need) game.take(item, n);
  game.give(recipe.out, recipe.n);
  game.sound('craft');
  return null;
}

/** In a hundred; whoever leads puts his hand in. */
export function stealChance(game: Game, c: Creature): number {
  const { skills, stats } = game.leader ?? game.pc;
  const { dex = 10, cun = 10 } = stats.a;
  // Rank 2 with dex 14 and cun 12 against a stealDc of 3 gives 35 + 30 + 8 + 4 - 30 = 47. The
  // limits of 5 and 95 leave some doubt in every attempt.
  const chance = 35 + 15 * (skills.stealing ?? 0) + 2 * (dex - 10) + 2 * (cun - 10) - 10 * (c.npc?.stealDc ?? 0);
  return Math.min(95, Math.max(5, chance));
}
export function stealFrom(game: Game, c: Creature): string | null {
  const thief = game.leader ?? game.pc;
  const rank = thief.skills.stealing ?? 0;
  if (rank === 0) return 'Нужен навык воровства';
  if (game.stolen[c.key]) return 'Здесь уже нечего взять';
  const { steal } = c.npc ?? {};
  if (!steal) return 'У этого человека нечего красть';
  // Marked before the roll, so a failed attempt also uses up the one chance with this person; the
  // refusals above do not.
  game.stolen[c.key] = 1;
  if (game.rng.next() * 100 < game.stealChance(c)) {
    const [what, n = 1] = steal;
    if (what === 'money') game.addGold(n);
    else game.give(what, n, true);
    game.giveXp(30);
    game.toast('Кража удалась', 'plain');
    countTheft(game);
    return null;
  }
  game.toast(`Вас заметили! ${c.name} хмурится.`, 'warn');
  // A fixed word, not a message: the player has already been told by the toast.
  return 'fail';
}
/** What lies about and belongs to somebody. */
export function steal(game: Game, id: string): void {
  game.give(id, 1, true);
  countTheft(game);
}
function countTheft(game: Game): void {
  game.stats.pinched = (game.stats.pinched ?? 0) + 1;
  // Sent at the tenth theft and again at each later one.
  if (game.stats.pinched >= 10) game.emit('achieve', { id: 'fingers' });
}
