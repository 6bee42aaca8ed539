import { ITEMS } from '../data/items.ts';
import { SHOPS } from '../story/index.ts';
import { canEquip, hasFeat, recalc } from './character.ts';
import type { Game } from './game.ts';
import type { Creature, Slot } from './types.ts';

const refused = '#ffb0b0';
const traded = '#ffd070';

export const countItem = (game: Game, id: string): number => game.inv.find((stack) => stack.id === id)?.n ?? 0;

export function addItem(game: Game, id: string, n = 1, announce = false): void {
  const item = ITEMS[id];
  if (!item) throw new Error(`item ${id}`);
  const stack = game.inv.find((one) => one.id === id);
  if (stack) stack.n += n;
  else game.inv.push({ id, n, isNew: true });
  if (announce) game.addLog(`Получено: ${item.n}${n > 1 ? ` ×${n}` : ''}`, '#c0ffc0');
  if (item.k !== 'q') return;
  game.flags[`had_${id}`] = true;
  game.script(`got_${id}`);
}

export function removeItem(game: Game, id: string, n = 1): boolean {
  const stack = game.inv.find((one) => one.id === id);
  if (!stack || stack.n < n) return false;
  stack.n -= n;
  if (stack.n === 0) game.inv = game.inv.filter((one) => one !== stack);
  return true;
}

export function equip(game: Game, c: Creature, id: string, slot: Slot): boolean {
  const item = ITEMS[id];
  const { ok, why } = canEquip(c, item, slot);
  if (!ok) {
    game.addLog(why, refused);
    return false;
  }
  if (countItem(game, id) < 1) return false;
  if (game.combat && slot === 'body') {
    game.addLog('Нельзя менять броню в бою.', refused);
    return false;
  }
  unequip(game, c, slot);
  if (item!.two) unequip(game, c, 'l');
  removeItem(game, id, 1);
  c.equip[slot] = id;
  recalc(c);
  game.emit({ kind: 'equip', uid: c.uid });
  return true;
}

export function unequip(game: Game, c: Creature, slot: Slot): boolean {
  const id = c.equip[slot];
  if (!id || (game.combat && slot === 'body') || ITEMS[id]?.nodrop) return false;
  delete c.equip[slot];
  const isKnown = countItem(game, id) > 0;
  addItem(game, id, 1);
  if (!isKnown) game.inv.at(-1)!.isNew = false;
  recalc(c);
  game.emit({ kind: 'equip', uid: c.uid });
  return true;
}

export function buyPrice(game: Game, id: string): number {
  const { pr = 0 } = ITEMS[id] ?? {};
  const isThrifty = game.partyCreatures().some((c) => hasFeat(c, 'thrifty'));
  const talked = Math.min(0.2, Math.max(0, game.bestSkill('per')) * 0.01);
  return Math.max(1, Math.round(pr * (1.1 - talked - (isThrifty ? 0.1 : 0))));
}
export const sellPrice = (_: Game, id: string): number => Math.floor((ITEMS[id]?.pr ?? 0) * 0.5);

/** A shop fills its shelves once; then they remember what was bought and sold. */
export function openShop(game: Game, id: string): void {
  const entry = SHOPS[id];
  if (!entry) throw new Error(`shop ${id}`);
  game.shopStock[id] ??= { ...entry.stock };
  game.shop = { id, n: entry.n, stock: game.shopStock[id]! };
  game.setMode('shop');
}
export function closeShop(game: Game): void {
  game.shop = null;
  if (game.mode === 'shop') game.setMode('play');
}

export function buy(game: Game, id: string): boolean {
  const stock = game.shop?.stock;
  if (!stock?.[id]) return false;
  const price = buyPrice(game, id);
  if (game.credits < price) {
    game.addLog('Не хватает кредитов.', refused);
    return false;
  }
  game.addCredits(-price);
  if (stock[id]! > 0) stock[id]! -= 1;
  addItem(game, id, 1);
  game.addLog(`Куплено: ${ITEMS[id]!.n} за ${price} кр.`, traded);
  game.sfx('buy');
  return true;
}

export function sell(game: Game, id: string): boolean {
  const item = ITEMS[id];
  if (!item || item.k === 'q' || item.nodrop || countItem(game, id) < 1) return false;
  const price = sellPrice(game, id);
  removeItem(game, id, 1);
  game.addCredits(price);
  const stock = game.shop?.stock;
  if (stock && stock[id] !== -1) stock[id] = (stock[id] ?? 0) + 1;
  game.addLog(`Продано: ${item.n} за ${price} кр.`, traded);
  game.sfx('buy');
  return true;
}
