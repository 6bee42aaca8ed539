/*
 * Keeps the money, experience and belongings of heroes. Gold lies in two purses, safeGold and
 * looseGold, and spending empties the loose one first. buy asks buyPlan which owned parts can be
 * used and what the rest costs, pays, clears the slots of those parts, and then puts the new item
 * in the inventory, the stash or the secret queue. Functions that change what a hero carries
 * usually call recalc afterwards, because stats depend on it. Refusals go through game.fail, which
 * returns false for the caller to pass on.
 */
import { ITEMS } from '../tables/items.ts';
import type { Game } from './game.ts';
import { type Spot, secretShops } from './map.ts';
import { BUYBACK_CD, MAX_LEVEL, XP_TABLE } from './numbers.ts';
import { dist, has, isStunned, isTrueHero } from './query.ts';
import { recalc } from './stats.ts';
import type { Drop, Item, Place, Unit } from './types.ts';

/**
 * The order matters: buyPlan uses up parts from the items first, then the backpack, then the
 * stash.
 */
export const places: readonly Place[] = ['items', 'backpack', 'stash'];
export const goldOf = (hero: Unit): number => hero.safeGold + hero.looseGold;

/** Who plays on the hardest level plays against people who earn more. */
const bonus = (game: Game, hero: Unit, amount: number) =>
  game.diff === 3 && hero.bot && amount > 0 ? amount * 1.25 : amount;

export function giveGold(game: Game, hero: Unit, amount: number, reliable: boolean, src?: Unit): void {
  if (!isTrueHero(hero)) return;
  // Rounded after the bonus, so purses grow by whole numbers: 25 for a bot on level 3 becomes 31.
  const sum = Math.round(bonus(game, hero, amount));
  if (reliable) hero.safeGold += sum;
  else hero.looseGold += sum;
  // A negative sum has already changed the purse by now, but it is neither counted as earned nor
  // shown.
  if (sum <= 0) return;
  hero.goldEarned += sum;
  if (src) game.emit({ type: 'gold', unit: hero, x: src.x, y: src.y, amt: sum });
}

/** What can be lost goes first. */
export function spendGold(hero: Unit, amount: number): void {
  // With 300 loose and 200 safe, spending 400 leaves 0 loose and 100 safe. Nothing here stops the
  // safe purse from going below zero, so callers compare with goldOf first.
  const first = Math.min(hero.looseGold, amount);
  hero.looseGold -= first;
  hero.safeGold -= amount - first;
}

export function giveXp(game: Game, hero: Unit, amount: number): void {
  // A dead hero can still learn, and may rise a level while waiting to return.
  if (hero.illusion || (hero.dead && amount <= 0)) return;
  hero.xp += bonus(game, hero, amount);
  // Experience is a running total that is never reduced, and XP_TABLE[level] is the total needed
  // to leave that level. The loop lets one large gift raise several levels.
  while (hero.level < MAX_LEVEL && hero.xp >= XP_TABLE[hero.level]!) {
    hero.level++;
    gainPoint(hero);
    recalc(game, hero);
    game.emit({ type: 'levelup', unit: hero, level: hero.level });
    game.sfx('levelup', hero.x, hero.y, { unit: hero });
  }
}

export function netWorth(hero: Unit): number {
  let sum = goldOf(hero);
  for (const place of places) {
    for (const item of hero[place]) {
      if (!item) continue;
      const { cost, charges } = ITEMS[item.id]!;
      // Things with charges are worth their share: at a cost of 90 for 3 charges, 2 left count as
      // 60. An empty one still counts as one charge.
      sum += charges ? (cost * Math.max(1, item.charges)) / charges : cost;
    }
  }
  // The donkey serves the whole team, so what it carries for others is not counted here.
  for (const { item, hero: owner } of hero.courier?.carry ?? []) if (owner === hero) sum += ITEMS[item.id]!.cost;
  return Math.round(sum);
}

export interface Owned {
  it: Item;
  where: Place;
  i: number;
}

/** What an item costs now, and what the hero has of it already. */
export function buyPlan(hero: Unit, id: string): { cost: number; used: Owned[] } {
  // Remembers the slot of each thing so that buy can clear it. Things marked as used cannot become
  // parts.
  const pool = places.flatMap((where) =>
    hero[where].flatMap((it, i): Owned[] => (it && !it.used ? [{ it, where, i }] : [])),
  );
  const used: Owned[] = [];
  // Walks down the recipe until it meets an owned part or one without parts. With a recipe of 200
  // and parts of 300 and 500, a hero who owns the second pays 200 + 300 = 500. The wanted item
  // itself is not looked for, so owning one does not make another free.
  const partsOf = (one: string): number => {
    const { from, recipe = 0, cost } = ITEMS[one]!;
    return from ? from.reduce((sum, part) => sum + priceOf(part), recipe) : cost;
  };
  const priceOf = (part: string): number => {
    const own = pool.findIndex(({ it }) => it.id === part);
    if (own < 0) return partsOf(part);
    // Taken out of the pool, so one owned copy cannot stand for two equal parts.
    used.push(...pool.splice(own, 1));
    return 0;
  };
  return { cost: partsOf(id), used };
}

/**
 * Lists the parts still to be bought that come from a secret shop, with repeats. An owned part
 * covers everything below it, so its own parts are not visited.
 */
export function missingSecret(id: string, used: readonly Owned[]): string[] {
  const left = used.map(({ it }) => it.id);
  const missing: string[] = [];
  const visit = (part: string, isWhole: boolean) => {
    // The wanted item is never matched against what is owned, just as in buyPlan.
    const own = isWhole ? -1 : left.indexOf(part);
    if (own >= 0) {
      left.splice(own, 1);
      return;
    }
    const { from, secret } = ITEMS[part]!;
    if (from) for (const one of from) visit(one, false);
    else if (secret) missing.push(part);
  };
  visit(id, true);
  return missing;
}

const isAt = (hero: Unit, [x, y]: Spot, r: number) => Math.hypot(hero.x - x, hero.y - y) < r;

/**
 * The side's own fountain or its own secret shop will do. nearSecret, in contrast, accepts the
 * secret shop of either side.
 */
export const nearShop = (game: Game, hero: Unit): boolean =>
  isAt(hero, game.map.fountain[hero.team]!, 1100) || isAt(hero, secretShops[hero.team]!, 450);
export const nearSecret = (hero: Unit): boolean => secretShops.some((shop) => isAt(hero, shop, 450));

export const itemIn = (hero: Unit, slot: number): Item | undefined => hero.items[slot];

export function stackInto(slots: readonly (Item | undefined)[], item: Item): boolean {
  const def = ITEMS[item.id]!;
  // Bottles and sticks keep their charges to themselves; without this test two of them would melt
  // into one.
  if (!def.charges || def.bottle || def.stick) return false;
  const like = slots.find((one) => one?.id === item.id);
  if (!like) return false;
  // The charges go into the stack already there, and the caller should then let go of the added
  // item.
  like.charges += item.charges;
  return true;
}

export function toInventory(game: Game, hero: Unit, item: Item): boolean {
  if (item.id === 'tp') {
    // Scrolls have a place of their own and take no slot, so this succeeds even with full bags.
    hero.tp.charges += Math.max(1, item.charges);
    return true;
  }
  if (stackInto(hero.items, item) || stackInto(hero.backpack, item)) return true;
  for (const place of ['items', 'backpack'] as const) {
    const free = hero[place].indexOf(undefined);
    if (free < 0) continue;
    hero[place][free] = item;
    if (place === 'items') recalc(game, hero);
    return true;
  }
  // Nothing was changed when this is reached; the item is still the caller's to place.
  return false;
}

export const newItem = (game: Game, id: string): Item => ({
  id,
  charges: ITEMS[id]!.charges ?? 0,
  cd: 0,
  boughtT: game.time,
});

/** Buys an item, with all that is missing of it; the donkey brings what one cannot take at once. */
export function buy(game: Game, hero: Unit, id: string): boolean {
  const def = ITEMS[id];
  if (!def || def.noBuy) return false;
  // The plan is made before anything changes. Its slot numbers hold until the parts are cleared
  // below, since nothing is moved in between.
  const { cost, used } = buyPlan(hero, id);
  if (goldOf(hero) < cost) return game.fail(hero, 'notEnoughGold');
  if (id === 'tp' && hero.tp.charges >= 5) return game.fail(hero, 'inventoryFull');
  spendGold(hero, cost);
  // Clearing before placing lets the finished item take the room of its own parts.
  for (const { where, i } of used) hero[where][i] = undefined;
  const item = newItem(game, id);
  const isSecret = missingSecret(id, used).length > 0 && !nearSecret(hero);
  game.sfx('buy', hero.x, hero.y, { unit: hero, local: true });
  // Paid for but not handed over: it waits in secretQueue, because a secret part is missing and
  // the hero stands at no secret shop.
  if (isSecret) hero.secretQueue.push(item);
  else if (id === 'tp') hero.tp.charges++;
  else if (hero.dead || !nearShop(game, hero)) {
    const own = used.find(({ where }) => where === 'items');
    // Holds when at least one part was in the items, none in the stash, and every direct part was
    // owned. The item then goes into the slot that part has just left.
    if (
      own &&
      used.every(({ where }) => where !== 'stash') &&
      !def.from?.some((part) => !used.some(({ it }) => it.id === part))
    )
      hero.items[own.i] = item; // Only the recipe was missing: it is put together on the spot.
    else game.toStash(hero, item);
  } else if (!toInventory(game, hero, item)) game.toStash(hero, item);
  hero.awaits = true;
  recalc(game, hero);
  return true;
}

export function sell(game: Game, hero: Unit, where: Place, i: number, force = false): boolean {
  const item = hero[where][i];
  const def = item && ITEMS[item.id]!;
  if (!def || def.noSell) return false;
  if (!force && where !== 'stash' && !nearShop(game, hero)) return game.fail(hero, 'noShop');
  // Within ten seconds of buying, the full price comes back, afterwards half rounded down: 75
  // becomes 37. With one of two charges left that shrinks to 18.
  let price = game.time - item.boughtT < 10 ? def.cost : Math.floor(def.cost / 2);
  if (def.charges && !def.bottle && !def.stick) price = Math.floor((price * item.charges) / def.charges);
  hero[where][i] = undefined;
  // The money lands in the loose purse, even if safe gold had paid for the item.
  hero.looseGold += price;
  recalc(game, hero);
  game.sfx('sell', hero.x, hero.y, { unit: hero, local: true });
  return true;
}

export function swapItems(game: Game, hero: Unit, whereA: Place, i: number, whereB: Place, j: number): void {
  const one = hero[whereA][i];
  hero[whereA][i] = hero[whereB][j];
  hero[whereB][j] = one;
  recalc(game, hero);
}

/**
 * Tells whether an item may be used, and spends nothing itself. A dead hero or a thing without an
 * active use is refused silently; the later refusals give a reason.
 */
export function checkItem(game: Game, hero: Unit, slot: number | 'tp'): boolean {
  if (hero.dead) return false;
  const item = slot === 'tp' ? undefined : hero.items[slot];
  const id = slot === 'tp' ? (hero.tp.charges > 0 ? 'tp' : '') : item?.id;
  const def = id ? ITEMS[id] : undefined;
  if (!def?.active) return false;
  if (isStunned(hero) || has(hero, 'hex')) return game.fail(hero, 'silenced');
  if ((slot === 'tp' ? hero.tp.cd : (item?.cd ?? 0)) > 0) return game.fail(hero, 'cooldown');
  if (def.charges && slot !== 'tp' && !item?.charges) return game.fail(hero, 'cooldown');
  if ((def.mana ?? 0) > hero.mp) return game.fail(hero, 'notEnoughMana');
  return true;
}

/**
 * Finds the nearest standing structure of the hero's side and lands at most 350 from it. For a
 * point 1000 away the share is 0.35, so the spot lies 350 towards that point.
 */
export function tpDest(game: Game, hero: Unit, x: number, y: number): Spot | undefined {
  let best: Unit | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const one of game.structs) {
    const away = Math.hypot(one.x - x, one.y - y);
    if (one.dead || one.team !== hero.team || away >= least) continue;
    best = one;
    least = away;
  }
  if (!best) return undefined;
  // A click exactly on the structure has distance 0 and would otherwise divide by zero.
  const share = least ? Math.min(least, 350) / least : 0;
  return game.map.nearestWalkable(best.x + (x - best.x) * share, best.y + (y - best.y) * share, 500);
}

export function placeWard(game: Game, hero: Unit, type: string, x: number, y: number): Unit {
  const isObserver = type === 'obs';
  const ward = game.mkUnit('ward', hero.team, x, y, {
    wardType: type,
    r: 12,
    wardHits: 2,
    owner: hero.id,
    expires: game.time + (isObserver ? 360 : 420),
  });
  ward.base = { ...ward.base, vision: isObserver ? [1600, 1000] : [150, 150] };
  recalc(game, ward);
  // Two points, one for each attack it withstands, as damage takes one at a time. They are set
  // last so that recalc has no say in them.
  ward.maxHp = ward.hp = 2;
  return ward;
}

/**
 * At level 10 with a net worth of 6500 this is 160 + 160 + 500 = 820.
 */
export const buybackCost = (hero: Unit): number =>
  Math.round(160 + hero.level * hero.level * 1.6 + netWorth(hero) / 13);

export function buyback(game: Game, hero: Unit): boolean {
  // A hero whose vowstone is about to raise him cannot pay as well.
  if (!hero.dead || hero.buybackCd > game.time || hero.vowstoneRevive) return false;
  const cost = buybackCost(hero);
  if (goldOf(hero) < cost) return game.fail(hero, 'notEnoughGold');
  spendGold(hero, cost);
  hero.buybackCd = game.time + BUYBACK_CD;
  game.respawn(hero);
  game.emit({ type: 'buyback', unit: hero });
  return true;
}

export function pickupDrop(game: Game, hero: Unit, drop: Drop): boolean {
  const { item } = drop;
  const isStone = item.id === 'vowstone';
  if (isStone && game.vowstoneHolder) return false;
  // Tried before the holder is recorded, so a hero with full bags leaves the stone on the ground
  // and free for others.
  if (!toInventory(game, hero, item)) return game.fail(hero, 'inventoryFull');
  if (isStone) {
    game.vowstoneHolder = hero;
    item.expires = game.time + 300;
    game.msg('vowstoneTaken', { unit: hero });
    game.emit({ type: 'announce', key: 'vowstone', unit: hero });
  }
  game.drops = game.drops.filter((one) => one !== drop);
  recalc(game, hero);
  game.sfx('pickup', hero.x, hero.y, { unit: hero });
  return true;
}

/** The token crumbles when its time is over; flasks fill at the fountain. */
export function tendItems(game: Game, hero: Unit, seconds: number): void {
  hero.tp.cd = Math.max(0, hero.tp.cd - seconds);
  // Quiet boots notice at once that it is no longer quiet.
  if (hero.items.some((item) => item && ITEMS[item.id]!.tranquil)) recalc(game, hero);
  const isHome = dist(hero, { x: game.map.fountain[hero.team]![0], y: game.map.fountain[hero.team]![1] }) < 900;
  if (isHome && !hero.dead) {
    // Eight percent of the maximum per second, so an empty hero is full after 12.5 seconds.
    hero.hp = Math.min(hero.maxHp, hero.hp + hero.maxHp * 0.08 * seconds);
    hero.mp = Math.min(hero.maxMp, hero.mp + hero.maxMp * 0.08 * seconds);
  }
  for (const place of places) {
    hero[place].forEach((item, at) => {
      if (!item) return;
      item.cd = Math.max(0, item.cd - seconds);
      if (isHome && ITEMS[item.id]!.bottle) item.charges = 3;
      if (!item.expires || item.expires > game.time) return;
      // Replaced by an empty slot instead of being removed, so the other items keep their numbers.
      hero[place][at] = undefined;
      game.vowstoneHolder = undefined;
    });
  }
}

export function gainPoint(hero: Unit): void {
  const spent = hero.ranks.reduce((sum, ranks) => sum + ranks, 0);
  // Spent and open points together stop at 15; levels beyond that bring no more.
  if (spent + hero.points < 15) hero.points++;
}
