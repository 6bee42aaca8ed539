/*
 * Works out what trade, healing, lodging, recruits and loot cost, and moves the gold and goods
 * between the player and the world. Most functions take the whole Game, check every refusal first,
 * then change the player and answer with a short word such as 'ok' or 'gold' for the caller to act
 * on. Buying and healing share priceMod, which joins reputation, trade skill and the outcome of
 * haggling, while selling goes by the day's mood of the shopkeeper instead. Bodies, chests and
 * wagons go through one list of lines, and takeLine looks its line up again in that list before
 * moving anything.
 */
import { clamp } from '#lib/numbers.ts';
import type { Goods, Use } from '../places/records.ts';
import { addGold, count, give, has, isWorn, take } from './bag.ts';
import { canRest, passTime } from './days.ts';
import type { Game } from './game.ts';
import { goldText, ITEMS } from './items.ts';
import { spawn } from './people.ts';
import type { Actor, Faction, LimbName } from './records.ts';
import { xp } from './skills.ts';
import { KINDS, MOODS, SHOPS, type Shop } from './tables.ts';
import { healFull } from './wounds.ts';

const good = '#c8e0a0';
const shopOf = (id: string): Shop => SHOPS[id]!;
/**
 * An owner whose kind has no faction counts as 'folk', so prices and haggling there follow the
 * reputation with the folk.
 */
const facOf = (shopId: string): Faction => KINDS[shopOf(shopId).owner]?.fac ?? 'folk';
const isMember = (g: Game, shopId: string) => shopOf(shopId).member === g.pf;
const round = (value: number) => Math.floor(value + 0.5);

/**
 * A factor on the base price, lower for better standing. With reputation 0 and trade skill 15 it
 * is 1.15; with reputation 100 and skill 55 it is 0.9 * 0.9 = 0.81. A won haggle then takes off
 * haggleCut, a lost one adds a tenth.
 */
export function priceMod(g: Game, shopId: string): number {
  // Standing beyond these bounds changes nothing more, so reputation alone keeps the factor
  // between 0.9 and 1.275.
  const r = clamp(g.rep[facOf(shopId)] ?? 0, -50, 100);
  const factor = (1.15 - r / 400) * (1 - ((g.player.skills.trade ?? 15) - 15) / 400);
  const haggled = g.haggle[shopId];
  return factor * (haggled === 'ok' ? 1 - (g.haggleCut ?? 0.15) : haggled === 'fail' ? 1.1 : 1);
}

export function buyPrice(g: Game, shopId: string, id: string): number {
  const { price, type } = ITEMS[id]!;
  const { memberDiscount = 1, prosDiscount = 1 } = shopOf(shopId);
  let sum = price * priceMod(g, shopId);
  if (isMember(g, shopId)) sum *= memberDiscount * (type === 'pros' ? prosDiscount : 1);
  // This half price depends on the player's side and record, not on the shop, and comes on top of
  // any member discount.
  if (g.pf === 'emp' && type === 'pros' && g.reprimands === 0 && g.rep.emp > 0) sum *= 0.5;
  // However many discounts meet, nothing is free: the price is a whole number of at least 1.
  return Math.max(1, round(sum));
}

/** Today's temper of a shopkeeper, drawn when somebody first looks at him. */
export function moodOf(g: Game, shopId: string): string {
  const today = Math.floor(g.time / 1440);
  const names = Object.keys(MOODS);
  // The day and the letters of the shop's id are mixed into a number below 997, which picks the
  // mood. No number is drawn from g.R, so looking at a shopkeeper does not shift the game's other
  // chances.
  let sum = today * 7;
  for (const letter of shopId) sum = (sum * 31 + letter.charCodeAt(0)) % 997;
  // The first mood found is kept in g.shopMood and wins over the new sum until that entry is
  // cleared.
  return (g.shopMood[shopId] ??= names[sum % names.length]!);
}

/** What a shop pays for one, an arrow as well. */
export function sellPrice(g: Game, shopId: string, id: string): number {
  const { price, type } = ITEMS[id]!;
  if (id === 'arrows') return 1;
  // Rounding down can give 0: an ordinary thing priced 3 brings 0.96 at a mood of 1, hence 0, and
  // sell then refuses it.
  return Math.floor(price * (type === 'pros' ? 0.12 : 0.32) * MOODS[moodOf(g, shopId)]!);
}

export function shopBuys(shopId: string, id: string): boolean {
  const item = ITEMS[id];
  // These are turned away before the shop's own list is read, so even a shop that buys 'all' does
  // not take quest things, hidden ones or those without a price.
  if (!item || item.type === 'quest' || item.hidden || !item.price) return false;
  const { buys } = shopOf(shopId);
  if (buys === 'all') return true;
  // Any other value of buys is searched for the item's id itself, not for its type.
  if (buys !== 'gear') return buys.includes(id);
  return (
    ['weapon', 'shield', 'armor', 'ammo', 'goods'].includes(item.type) || (shopId === 'forge' && item.type === 'pros')
  );
}

export function buy(g: Game, shopId: string, id: string): 'ok' | 'gold' {
  const price = buyPrice(g, shopId, id);
  const { player } = g;
  if (player.gold < price) return 'gold';
  player.gold -= price;
  // Arrows come in tens for one price, so the price in ITEMS is that of the bundle, while
  // sellPrice counts them singly.
  give(g, player, id, id === 'arrows' ? 10 : 1, true);
  g.emit('buy', { shop: shopId, id, price });
  g.emit('sfx', { s: 'coins', x: player.x, z: player.z });
  return 'ok';
}

export function sell(g: Game, shopId: string, id: string): 'ok' | 'no' {
  const { player } = g;
  // Up to ten arrows go at once: with 7 left, 7 are sold for 7 gold. With none left n is 0 and the
  // sale is refused below.
  const n = id === 'arrows' ? Math.min(10, count(player, id)) : 1;
  const price = shopBuys(shopId, id) ? sellPrice(g, shopId, id) : 0;
  // What is worn goes last: nobody sells the shirt off his own back by mistake.
  if (price < 1 || (isWorn(player, id) && count(player, id) === 1) || n < 1 || !take(player, id, n)) return 'no';
  addGold(g, player, price * n);
  return 'ok';
}

/**
 * The first answer in a shop stands while g.haggle holds it; asking again returns it without a new
 * draw and without more experience.
 */
export function tryHaggle(g: Game, shopId: string): 'ok' | 'fail' {
  const known = g.haggle[shopId];
  if (known) return known;
  // With skill 15 and reputation 0 the chance is 0.3; with skill 75 and reputation 40 it is 0.3 +
  // 0.5 + 0.1 = 0.9. The clamp below leaves some hope and some risk at either end.
  const chance = 0.3 + ((g.player.skills.trade ?? 15) - 15) / 120 + (g.rep[facOf(shopId)] ?? 0) / 400;
  const answer = g.R() < clamp(chance, 0.08, 0.92) ? 'ok' : 'fail';
  g.haggle[shopId] = answer;
  g.haggleCut = 0.1 + g.R() * 0.15;
  xp(g, g.player, 'trade', answer === 'ok' ? 2.5 : 1);
  return answer;
}

/**
 * With 60 health missing, one broken limb and bleeding, the sum is 20 + 18 + 20 + 18 = 76. A
 * member pays half, 38, and a priceMod of 1.15 makes that 44. Lost limbs add nothing, as healFull
 * does not bring them back.
 */
export function healCost(g: Game, shopId: string): number {
  const { player } = g;
  if (shopOf(shopId).freeHeal && g.pf === 'elf') return 0;
  const broken = Object.values(player.limbs).filter(({ state }) => state === 'broken').length;
  let sum = 20 + 18 * broken + (player.bleed > 0 ? 20 : 0) + round((player.maxHp - player.hp) * 0.3);
  if (isMember(g, shopId)) sum = round(sum / 2);
  return round(sum * priceMod(g, shopId));
}

/**
 * A free cure passes the gold check even with an empty purse, and the message tells the two cases
 * apart by the price.
 */
export function serviceHeal(g: Game, shopId: string): 'ok' | 'gold' {
  const price = healCost(g, shopId);
  if (g.player.gold < price) return 'gold';
  g.player.gold -= price;
  healFull(g.player);
  passTime(g, 60, false);
  g.msg(price > 0 ? `Вас вылечили за ${price} зол.` : 'Вас вылечили даром: свои своих не бросают.', good);
  return 'ok';
}

export function buyHouse(g: Game): 'ok' | 'have' | 'gold' {
  const price = 1500;
  // Asked before the gold, so a second purchase costs nothing. The same flag opens the bed in
  // sleepAt and changes its label in useLabel.
  if (g.flags.house) return 'have';
  if (g.player.gold < price) return 'gold';
  g.player.gold -= price;
  g.flags.house = true;
  // The world must hold a container with this id; giving it the player's faction makes the chest
  // his.
  g.world.containers.find(({ id }) => id === 'house_chest')!.fac = 'player';
  g.msg('Теперь у вас есть дом в Развилках! Кровать и сундук ваши.', '#ffd080');
  g.emit('house', {});
  return 'ok';
}

/**
 * Beds kept for one side. A bed that is not named here, and is neither the house nor the inn, is
 * open to everybody.
 */
const bedOwners: Readonly<Record<string, string>> = { barracks: 'emp', fort: 'evil', elfhome: 'elf' };

export function sleepAt(g: Game, u: Use): 'ok' | 'notyours' | 'inn' | 'danger' {
  const { bed } = u;
  if (bed === 'house' && !g.flags.house) return 'notyours';
  // No time passes here: the answer hands the matter of the inn back to the caller, who has to
  // call rest himself if the night is to follow.
  if (bed === 'inn') return 'inn';
  if (bed && bedOwners[bed] && bedOwners[bed] !== g.pf) return 'notyours';
  return rest(g);
}

export function rest(g: Game): 'ok' | 'danger' {
  if (!canRest(g)) return 'danger';
  // 480 minutes are eight hours, on the clock where moodOf counts 1440 to a day.
  passTime(g, 480, true);
  g.msg('Вы выспались.', good);
  return 'ok';
}

export function recruit(g: Game): 'ok' | 'no' | 'gold' {
  const price = 60;
  if (g.pf !== 'evil') return 'no';
  if (g.player.gold < price) return 'gold';
  g.player.gold -= price;
  const kind = g.R() < 0.25 ? 'evilxbow' : 'recruit';
  const yard = g.world.spots.fort_yard!;
  // Up to 3 to either side of the yard's middle on each axis, so that recruits do not all appear
  // on one spot.
  const x = yard.x + (g.R() - 0.5) * 6;
  const z = yard.z + (g.R() - 0.5) * 6;
  const one = spawn(g, kind, x, z, { role: 'soldier', tags: ['army'], ai: { follow: g.player.id, order: 'follow' } });
  one.fac = 'evil';
  g.emit('recruit', { id: one.id });
  g.msg(`${one.name} вступил в ваше войско.`, '#d0c0ff');
  return 'ok';
}

/** A prosthesis of the bag takes the place of a lost limb, or of another one, which goes into the bag. */
export function fitPros(g: Game, id: string): boolean {
  const { player } = g;
  // The kind is the beginning of a limb's name, so 'arm' fits 'armR'. The '?' for an item without
  // a limb begins no such name, and the function ends with false.
  const kind = ITEMS[id]?.limb ?? '?';
  const lost = (Object.keys(player.limbs) as LimbName[]).filter(
    (one) => player.limbs[one].state === 'lost' && one.startsWith(kind),
  );
  // A bare stump comes first, then a limb that wears a different prosthesis. If all the fitting
  // ones already wear this very item, nothing is taken from the bag.
  const limb = lost.find((one) => !player.pros[one]) ?? lost.find((one) => player.pros[one] !== id);
  if (!limb || !take(player, id)) return false;
  const old = player.pros[limb];
  if (old) give(g, player, old, 1, true);
  player.pros[limb] = id;
  return true;
}

// ── What lies in bodies, chests and wagons ──

export interface LootLine {
  /**
   * Either an item's id or one of two made-up forms, 'gold' and 'pros:' with the limb's name,
   * which takeLine takes apart again.
   */
  id: string;
  name: string;
  n: number;
}
type Source = Actor | { items: Goods[]; gold: number };

export function lootList(src: Source): LootLine[] {
  const lines: LootLine[] = src.gold > 0 ? [{ id: 'gold', name: goldText(src.gold), n: src.gold }] : [];
  const stacks = 'items' in src ? src.items.map(([id, n]) => ({ id, n })) : src.inv;
  for (const { id, n } of stacks) lines.push({ id, name: ITEMS[id]?.name ?? id, n });
  // Prostheses can be taken from the dead alone; on a living actor they do not show in the list.
  if ('pros' in src && src.dead)
    for (const [limb, id] of Object.entries(src.pros))
      lines.push({ id: `pros:${limb}`, name: `${ITEMS[id]!.name} (протез)`, n: 1 });
  return lines;
}

/** Takes one line out of a body, a chest or a wagon. */
export function takeLine(g: Game, src: Source, id: string, from: string): boolean {
  const { player } = g;
  // The list is built anew at each call, so a line that has been emptied since it was shown gives
  // false instead of being taken twice.
  const line = lootList(src).find((one) => one.id === id);
  if (!line) return false;
  if (id === 'gold') {
    addGold(g, player, src.gold);
    src.gold = 0;
  } else if (id.startsWith('pros:') && 'pros' in src) {
    // Cuts off the five characters of 'pros:', so 'pros:armR' leaves 'armR'.
    const limb = id.slice(5) as LimbName;
    give(g, player, src.pros[limb]!, 1, true);
    delete src.pros[limb];
  } else if ('items' in src) {
    // Removes the first stack with this id, the same one whose count the line carries.
    src.items.splice(
      src.items.findIndex(([one]) => one === id),
      1,
    );
    give(g, player, id, line.n, true);
  } else {
    take(src, id, line.n);
    give(g, player, id, line.n, true);
  }
  g.emit('take', { id, n: line.n, from });
  return true;
}

/**
 * Moves a single piece at each call and adds it to a stack of its kind if there is one. Worn
 * things are refused even when the bag holds several, which is stricter than sell.
 */
export function putInto(src: { items: Goods[] }, player: Actor, id: string): boolean {
  if (!has(player, id) || isWorn(player, id) || !take(player, id)) return false;
  const line = src.items.find(([one]) => one === id);
  if (line) line[1]++;
  else src.items.push([id, 1]);
  return true;
}

const useLabels: Readonly<Record<string, string>> = {
  chronicle: 'Камень Летописи',
  wartable: 'Военный стол',
  well: 'Колодец',
  fire: 'Костёр',
  board: 'Доска объявлений',
};

/**
 * Words for the screen alone; sleepAt decides who may lie down. A kind without a label shows its
 * own name.
 */
export function useLabel(g: Game, u: Use): string {
  if (u.kind !== 'bed') return useLabels[u.kind] ?? u.kind;
  if (u.bed === 'house') return g.flags.house ? 'Спать в своём доме' : 'Чужая кровать';
  return u.bed === 'inn' ? 'Кровать в трактире' : 'Лечь спать';
}
