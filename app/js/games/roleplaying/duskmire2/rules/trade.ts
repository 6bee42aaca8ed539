import { Dice } from '#lib/dice.ts';
import { BASE_LIST } from '../tables/bases.ts';
import { beltAdd, goldMax, invGrid } from './character.ts';
import { overhead, sfx } from './events.ts';
import { dropItem, hostOf, stack } from './ground.ts';
import { potionFor, rollItem } from './item-chance.ts';
import { baseOf, makeItem, sellPrice, value } from './items.ts';
import { recalc } from './recalc.ts';
import { reward } from './speech.ts';
import type { Game, Item, NpcId } from './types.ts';

const wares: Partial<Record<NpcId, { types: readonly string[]; count: number; always: readonly string[] }>> = {
  orsela: {
    types: ['wand', 'staff', 'orb', 'scepter'],
    count: 7,
    always: ['tp_tome', 'id_tome', 'tp_scroll', 'tp_scroll', 'id_scroll', 'id_scroll'],
  },
  kelmra: {
    types: [
      'sword',
      'axe',
      'mace',
      'club',
      'hammer',
      'spear',
      'polearm',
      'dagger',
      'claw',
      'javelin',
      'bow',
      'xbow',
      'helm',
      'body',
      'shield',
      'gloves',
      'boots',
      'belt',
    ],
    count: 19,
    always: ['arrows', 'arrows', 'bolts', 'key'],
  },
  gudrik: {
    types: ['ring', 'amulet', 'circlet', 'charm', 'belt', 'boots'],
    count: 8,
    always: ['tp_scroll', 'id_scroll', 'key'],
  },
};

const freshFor = 600;

/** A vendor's goods; new ones come every ten minutes, what one has sold goes with the old. */
export function stock(game: Game, id: NpcId): Item[] {
  const known = game.shops.get(id);
  if (known && game.time - known.t < freshFor) return known.items;
  const plan = wares[id];
  if (!plan) return [];
  const rng = new Dice(game.rng.int(1, 2 ** 31));
  const level = Math.max(2, game.char.level + 2);
  const items = plan.always.map((base) => makeItem(base));
  if (id !== 'kelmra')
    for (const kind of ['hp', 'mp'] as const)
      for (let left = 6; left > 0; left--) items.push(potionFor(rng, level + 4, kind));
  for (let left = plan.count; left > 0; left--) {
    const quality = rng.chance(0.35) ? 'magic' : rng.chance(0.15) ? 'socketed' : 'normal';
    const item = rollItem(rng, level, { filter: ({ type }) => plan.types.includes(type), quality });
    item.idf = true;
    items.push(item);
  }
  game.shops.set(id, { items, t: game.time });
  return items;
}

export const buyPrice = (item: Item): number =>
  Math.max(1, Math.round(value(item) * (baseOf(item).cat === 'misc' ? 1 : 0.9)));

export function pay(game: Game, price: number): boolean {
  const { char } = game;
  if (char.gold + char.stash.gold < price) {
    overhead(game, 'Недостаточно золота');
    return false;
  }
  const fromPurse = Math.min(char.gold, price);
  char.gold -= fromPurse;
  char.stash.gold -= price - fromPurse;
  return true;
}

const endless = new Set(['tp_scroll', 'id_scroll', 'arrows', 'bolts', 'key']);

export function buy(game: Game, id: NpcId, item: Item): boolean {
  const items = stock(game, id);
  const at = items.indexOf(item);
  if (at < 0) return false;
  const isEndless = endless.has(item.base) || baseOf(item).type.endsWith('pot');
  const bought = isEndless ? makeItem(item.base, item.qty === undefined ? {} : { qty: item.qty }) : item;
  const grid = invGrid(game.char);
  const toBelt = baseOf(item).type.endsWith('pot');
  const hasRoom =
    grid.room(bought) ?? hostOf(game.char, bought) ?? (toBelt && game.char.belt.filter(Boolean).length < 16);
  if (!hasRoom) {
    overhead(game, 'Сума моя полна!');
    return false;
  }
  if (!pay(game, buyPrice(item))) return false;
  const isLaid = (toBelt && beltAdd(game.char, bought)) || stack(game.char, bought) || grid.add(bought);
  if (!isLaid) dropItem(game, bought, game.hero.x, game.hero.y);
  if (!isEndless) items.splice(at, 1);
  if (baseOf(bought).cat === 'charm') recalc(game);
  sfx(game, 'buy');
  return true;
}

export function sell(game: Game, id: NpcId, item: Item): boolean {
  const { char } = game;
  const base = baseOf(item);
  if (base.type === 'quest') {
    overhead(game, 'Это нельзя продать');
    return false;
  }
  const price = sellPrice(item, char.level);
  if (game.held === item) game.held = null;
  else if (!invGrid(char).remove(item)) return false;
  char.gold += Math.max(0, Math.min(price, goldMax(char) - char.gold));
  item.idf = true;
  game.shops.get(id)?.items.push(item);
  sfx(game, 'sell');
  if (base.cat === 'charm') recalc(game);
  return true;
}

export const owned = ({ char }: Game): Item[] => [
  ...Object.values(char.equip).filter((item) => item !== undefined),
  ...char.inv.map(({ item }) => item),
];

const stackOf = (item: Item) => baseOf(item).qty ?? 0;

export function repairAllCost(game: Game): number {
  const sum = owned(game).reduce((total, item) => {
    const worn = item.maxDur ? 1 - item.dur! / item.maxDur : 0;
    const spent = stackOf(item) ? 1 - (item.qty ?? 0) / stackOf(item) : 0;
    return total + Math.min(value(item), 400 + game.char.level * 60) * 0.12 * (worn + Math.max(0, spent));
  }, 0);
  return Math.ceil(sum);
}

export function repairAll(game: Game): boolean {
  const price = repairAllCost(game);
  if (price === 0 || !pay(game, price)) return false;
  for (const item of owned(game)) {
    if (item.maxDur) item.dur = item.maxDur;
    if (stackOf(item)) item.qty = Math.max(item.qty ?? 0, stackOf(item));
  }
  recalc(game);
  sfx(game, 'repair');
  return true;
}

export function gambleList(game: Game): Item[] {
  const known = game.gambleCache;
  if (known && game.time - known.t < 120) return known.items;
  const pool = BASE_LIST.filter(
    ({ cat, qlvl, type }) =>
      ['weapon', 'armor', 'jewel'].includes(cat) && qlvl <= game.char.level + 5 && type !== 'quiver',
  );
  const firsts = ['ring', 'amulet', 'circlet'].flatMap((type) => pool.find((base) => base.type === type) ?? []);
  const others = Array.from({ length: 17 }, () => game.rng.pick(pool));
  const items = [...firsts, ...others].map(({ id }) => ({ ...makeItem(id), gamble: true as const, idf: true }));
  game.gambleCache = { items, t: game.time };
  return items;
}

export const gamblePrice = (game: Game, item: Item): number => {
  const { cat, qlvl } = baseOf(item);
  return Math.round((90 + game.char.level * 55 + qlvl * 25) * (cat === 'jewel' ? 3 : 1));
};

/** One pays first and looks later: hardly ever a legend, mostly just blue. */
export function gamble(game: Game, offer: Item): Item | undefined {
  const items = gambleList(game);
  const at = items.indexOf(offer);
  if (at < 0) return undefined;
  if (!invGrid(game.char).room(offer)) {
    overhead(game, 'Сума моя полна!');
    return undefined;
  }
  if (!pay(game, gamblePrice(game, offer))) return undefined;
  const luck = game.rng.next();
  const quality = luck < 0.012 ? 'unique' : luck < 0.03 ? 'set' : luck < 0.14 ? 'rare' : 'magic';
  const item = rollItem(game.rng, game.char.level + game.rng.int(0, 5), { base: offer.base, quality });
  item.idf = true;
  reward(game, item);
  items.splice(at, 1);
  sfx(game, 'buy');
  return item;
}
