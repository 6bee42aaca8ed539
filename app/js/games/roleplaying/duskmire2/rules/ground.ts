import { beltAdd, goldMax, invGrid } from './character.ts';
import { overhead, sfx } from './events.ts';
import { hint } from './hints.ts';
import { baseOf } from './items.ts';
import { nearestWalkable } from './land/area.ts';
import { recalc } from './recalc.ts';
import type { Character, FloorItem, Game, Item, Slot } from './types.ts';

export function dropItem(game: Game, item: Item, x: number, y: number): FloorItem {
  const at = nearestWalkable(game.area, x, y, 3) ?? { x, y };
  const lying: FloorItem = { id: `i${++game.nid}`, item, x: at.x, y: at.y, t: 0, fromX: x, fromY: y };
  game.area.items.push(lying);
  const base = baseOf(item);
  sfx(game, base.cat === 'misc' && base.type.endsWith('pot') ? 'drop_potion' : 'drop', at.x, at.y);
  return lying;
}

export function dropHeld(game: Game): boolean {
  if (!game.held) return false;
  dropItem(game, game.held, game.hero.x, game.hero.y);
  game.held = null;
  return true;
}

/** As much as the purse still holds; the rest stays where it is. */
function takeGold(game: Game, lying: FloorItem): boolean {
  const { area, char, hero } = game;
  const taken = Math.min(lying.gold!, goldMax(char) - char.gold);
  if (taken <= 0) return false;
  char.gold += taken;
  lying.gold! -= taken;
  if (lying.gold! <= 0) area.items.splice(area.items.indexOf(lying), 1);
  sfx(game, 'gold', hero.x, hero.y);
  return true;
}

/** Called thirty times a second. */
export function pickupGoldNear(game: Game): void {
  const { area, hero } = game;
  if (hero.dead) return;
  for (const lying of area.items.toReversed())
    if (lying.gold && lying.t >= 0.3 && Math.hypot(lying.x - hero.x, lying.y - hero.y) <= 0.9) takeGold(game, lying);
  for (const lying of area.items) lying.t += 1 / 30;
}

/** Where a thing finds room with its like: keys with keys, arrows in the quiver, scrolls in their tome. */
export function hostOf(char: Character, item: Item): Item | undefined {
  const base = baseOf(item);
  const isPile = Boolean(base.maxQty || base.qty) && base.type !== 'tome' && item.q === 'normal';
  return [...char.inv.map((entry) => entry.item), ...Object.values(char.equip)].find((other) => {
    if (!other || other === item) return false;
    const host = baseOf(other);
    const isTome = base.type === 'scroll' && host.type === 'tome' && host.spell === base.spell;
    const isSame = isPile && other.base === item.base && other.q === 'normal';
    return (isTome || isSame) && (host.maxQty ?? host.qty ?? 0) > (other.qty ?? 0);
  });
}

/** Lays a thing with its like; false when some of it is left. */
export function stack(char: Character, item: Item): boolean {
  for (let host = hostOf(char, item); host; host = hostOf(char, item)) {
    const { type, maxQty, qty } = baseOf(host);
    if (type === 'tome') {
      host.qty = (host.qty ?? 0) + 1;
      return true;
    }
    const moved = Math.min((maxQty ?? qty ?? 0) - (host.qty ?? 0), item.qty ?? 0);
    host.qty = (host.qty ?? 0) + moved;
    item.qty = (item.qty ?? 0) - moved;
    if (item.qty <= 0) return true;
  }
  return false;
}

export function pickUp(game: Game, lying: FloorItem): boolean {
  const { area, char, hero } = game;
  const at = area.items.indexOf(lying);
  if (at < 0) return false;
  if (lying.gold) {
    const isTaken = takeGold(game, lying);
    if (!isTaken) overhead(game, 'Кошель мой полон!');
    return isTaken;
  }
  const { item } = lying;
  const isIn =
    stack(char, item) || (baseOf(item).type.endsWith('pot') && beltAdd(char, item)) || invGrid(char).add(item);
  if (!isIn) {
    overhead(game, 'Сума моя полна!');
    return false;
  }
  area.items.splice(area.items.indexOf(lying), 1);
  if (baseOf(item).cat === 'charm') recalc(game);
  sfx(game, 'pickup', hero.x, hero.y);
  if (!item.idf) hint(game, 'unknown');
  else if (item.sockets) hint(game, 'sockets');
  else if (char.belt.includes(item)) hint(game, 'potions');
  return true;
}

export function removeItem(game: Game, base: string): boolean {
  const { char } = game;
  const entry = char.inv.find(({ item }) => item.base === base);
  if (entry) return invGrid(char).remove(entry.item);
  if (game.held?.base === base) {
    game.held = null;
    return true;
  }
  for (const [slot, item] of Object.entries(char.equip)) {
    if (item?.base !== base) continue;
    delete char.equip[slot as Slot];
    recalc(game);
    return true;
  }
  return false;
}

export const hasItem = ({ char, held }: Game, base: string): boolean =>
  held?.base === base ||
  char.inv.some(({ item }) => item.base === base) ||
  Object.values(char.equip).some((item) => item?.base === base);
