/*
 * Keeps the books of the village storehouse: goods come in from bags and caravans, and go out as
 * issued things, new buildings and repaired houses. All of it works on one record, village.stock,
 * which maps a kind of goods to an amount held to one decimal. Payments are checked before
 * anything is taken, and a refusal returns a reason to show and leaves the state as it was. Giving
 * and building also raise the player's respect, which is kept in S.standing and not in the stock.
 */
import { stash } from '../flesh/body.ts';
import { buildingOf } from '../land/places.ts';
import { ITEMS } from '../tables/items.ts';
import { ELF_MEN, ELF_WOMEN } from '../tables/rosters.ts';
import type { Player, State } from '../types.ts';
import type { Village } from './types.ts';

/** What the storehouse of Korni takes in. Nothing of it is handed out again. */
export const INTAKE: Readonly<Record<string, readonly [goods: string, amount: number]>> = {
  bread: ['food', 0.5],
  cheese: ['food', 1],
  pie: ['food', 1],
  game: ['food', 2],
  driedMeat: ['food', 0.5],
  apple: ['food', 0.1],
  mushroom: ['food', 0.2],
  berries: ['food', 0.2],
  hareHide: ['cloth', 0.5],
  foxHide: ['cloth', 1],
  wolfHide: ['cloth', 2],
  deerHide: ['cloth', 2],
  elkHide: ['cloth', 3],
  boarHide: ['cloth', 2],
  bearHide: ['cloth', 4],
  goatHide: ['cloth', 1],
  tallow: ['herbs', 1],
  salt: ['salt', 1],
  axe: ['iron', 2],
  sword: ['iron', 3],
  mace: ['iron', 3],
  flail: ['iron', 2],
  helm: ['iron', 2],
  mail: ['iron', 6],
};
/**
 * The cost is for one issue and not for one piece: take gives three arrows for one wood.
 */
export const ISSUE: Readonly<Record<string, readonly [goods: string, cost: number]>> = {
  arrow: ['wood', 1],
  stakes: ['wood', 2],
  torch: ['wood', 1],
  bandage: ['cloth', 1],
  snare: ['cloth', 1],
  rope: ['cloth', 2],
  tincture: ['herbs', 2],
};
/** What a bale is worth to the village. */
const baleValue: Readonly<Record<string, readonly [goods: string, amount: number]>> = {
  bread: ['food', 6],
  grain: ['food', 10],
  cheese: ['food', 6],
  wine: ['silver', 6],
  cloth: ['cloth', 6],
  leather: ['cloth', 5],
  salt: ['salt', 6],
  iron: ['iron', 6],
  ore: ['iron', 3],
  tools: ['wood', 12],
  wax: ['silver', 5],
  oil: ['herbs', 4],
};
export const GOODS_NAMES: Readonly<Record<string, string>> = {
  food: 'еда',
  cloth: 'полотно',
  wood: 'дерево',
  iron: 'железо',
  herbs: 'травы',
  salt: 'соль',
  silver: 'серебро',
};
/**
 * The key is also the name under which build records the upgrade. Two have effects in this code:
 * garden makes bandages and tinctures free in take, and house4 brings four people.
 */
export const BUILDS: Readonly<Record<string, { name: string; cost: Readonly<Record<string, number>> }>> = {
  garden: { name: 'Грядки Зели', cost: { wood: 12, herbs: 4 } },
  tower: { name: 'Вышка у рябин', cost: { wood: 30, iron: 4 } },
  workshop: { name: 'Мастерская Берёсты', cost: { wood: 24, iron: 8, silver: 20 } },
  house4: { name: 'Гнездо на четверых', cost: { wood: 40, cloth: 8, food: 20 } },
};
/**
 * The refusal in rebuild spells out these two numbers, so a change here needs the same change
 * there.
 */
export const REBUILD = { wood: 30, silver: 40 };

/**
 * Test ok first: why exists only on a refusal, the extra fields only on success.
 */
type Answer<Extra> = ({ ok: true } & Extra) | { ok: false; why: string };
const no = (why: string) => ({ ok: false as const, why });
/**
 * Keeps repeated small amounts from drifting: 0.1 + 0.2 is stored as 0.3 and not as
 * 0.30000000000000004.
 */
const tenth = (value: number) => Math.round(value * 10) / 10;

/**
 * Returns the live record, so writing to it changes the village. Before there is a village it
 * gives an empty object that belongs to nobody.
 */
export const stockOf = ({ village }: State): Record<string, number> => village?.stock ?? {};

const canPay = (stock: Record<string, number>, cost: Readonly<Record<string, number>>): boolean =>
  Object.entries(cost).every(([key, n]) => (stock[key] ?? 0) >= n);
/**
 * Does not check the amounts and would go below zero, so call canPay first.
 */
function spend(stock: Record<string, number>, cost: Readonly<Record<string, number>>): void {
  for (const [key, n] of Object.entries(cost)) stock[key] = tenth((stock[key] ?? 0) - n);
}

/**
 * Respect does not fall below 0. Only a gain of 1 or more leaves a line on the oak, so small gifts
 * go unrecorded. One call adds at most one line, which is why a single shift keeps the list at 40.
 */
export function respect(S: State, amount: number, reason: string): number {
  S.standing.respect = tenth(Math.max(0, S.standing.respect + amount));
  if (S.village && amount >= 1) S.village.oak.push(`день ${S.day}: ${reason}`);
  if (S.village && S.village.oak.length > 40) S.village.oak.shift();
  return S.standing.respect;
}

/** Goods of a caravan as what the village makes of them. */
export function credit(S: State, goods: Readonly<Record<string, number>>): void {
  const stock = stockOf(S);
  for (const [id, n] of Object.entries(goods)) {
    // Two bales of iron add 12 iron. A bale without a row in the table counts as 1 food.
    const [key, amount] = baleValue[id] ?? ['food', 1];
    stock[key] = tenth((stock[key] ?? 0) + amount * n);
  }
}

export function deposit(S: State, P: Player, id: string, n?: number): Answer<{ n: number; gain: number }> {
  const entry = INTAKE[id];
  if (!entry && id !== 'silver') return no('Это кладовой не нужно');
  const stack = P.bag.find((one) => one.id === id);
  // Without n the whole stack is given; a larger n is cut down to what the bag holds. Zero or less
  // is refused below, before anything changes.
  const count = Math.min(n ?? Number.POSITIVE_INFINITY, stack?.n ?? 0);
  if (!stack || count <= 0) return no('В сумке этого нет');
  stack.n -= count;
  if (stack.n === 0) P.bag.splice(P.bag.indexOf(stack), 1);
  const stock = stockOf(S);
  // Silver has no row in INTAKE and goes in one for one.
  const [key, amount] = entry ?? ['silver', 1];
  stock[key] = tenth((stock[key] ?? 0) + amount * count);
  const info = ITEMS[id]!;
  // The value of the goods is divided by 8, that of silver by 12, and one gift earns at most 6.
  // Five things worth 4 each give 20 / 8 = 2.5. The gain is returned for anybody, but credited
  // only to an elf.
  const gain = tenth(Math.min(6, ((info.base / info.lot) * count) / (id === 'silver' ? 12 : 8)));
  if (P.team === 'elf') respect(S, gain, 'кладовая');
  return { ok: true, n: count, gain };
}

export function take(S: State, P: Player, id: string): Answer<object> {
  const entry = ISSUE[id];
  if (!entry) return no('Этого в кладовой не берут');
  // With the garden built these two skip both the check and the payment, so they can be had from
  // an empty store.
  const isFree = S.village?.upgrades.garden && (id === 'bandage' || id === 'tincture');
  const [key, cost] = entry;
  const stock = stockOf(S);
  if (!isFree) {
    if ((stock[key] ?? 0) < cost) return no(`В кладовой мало: ${GOODS_NAMES[key]}`);
    stock[key] = tenth(stock[key]! - cost);
  }
  stash(P.bag, id, id === 'arrow' ? 3 : 1);
  return { ok: true };
}

/** Four more who sleep in the upper nest. */
function settle(village: Village): void {
  // Read before the loop, because people grows inside it. With 20 villagers the newcomers get the
  // numbers 20 to 23, men and women by turns, each with his own job from JOBS.
  const from = village.people.length;
  for (let k = 0; k < 4; k++) {
    const list = k % 2 ? ELF_WOMEN : ELF_MEN;
    village.people.push({
      i: from + k,
      name: list[(from * 3) % 19]![0],
      fig: k % 2 ? 'f' : 'm',
      role: 'villager',
      house: 'nest-1',
      job: JOBS[k]!,
      fighter: false,
      alive: true,
      debt: 0,
      wound: null,
      away: false,
    });
  }
}
/**
 * settle takes one for each of its four newcomers by position, so the list must not become shorter
 * than four.
 */
export const JOBS = ['weave', 'carve', 'herbs', 'water'] as const;

export function build(S: State, id: string): Answer<{ name: string }> {
  const plan = BUILDS[id];
  const { village } = S;
  if (!plan || !village) return no('Нет такой постройки');
  if (village.upgrades[id]) return no('Уже построено');
  if (!canPay(village.stock, plan.cost)) return no('В кладовой не хватает');
  spend(village.stock, plan.cost);
  // Stores the day of building, and the same entry blocks a second purchase above.
  village.upgrades[id] = S.day;
  village.version++;
  if (id === 'house4') {
    settle(village);
    // The elves' head count in the world is kept apart from village.people and has to grow by the
    // same four.
    if (S.world) S.world.sides.elf.people += 4;
  }
  respect(S, 4, 'отстройка');
  return { ok: true, name: plan.name };
}

export function rebuild(S: State, id: string): Answer<{ name: string }> {
  const { village } = S;
  const house = village?.houses[id];
  if (!village || !house?.burnt) return no('Дом цел');
  if (!canPay(village.stock, REBUILD)) return no('Нужно дерева 30 и серебра 40');
  spend(village.stock, REBUILD);
  // Changes the house in place, so whoever holds the object sees it whole again. Only a burnt
  // house gets this far; a damaged one is refused as intact.
  Object.assign(house, { hp: 100, fire: 0, burnt: false });
  village.version++;
  village.hourSet = '';
  respect(S, 3, 'отстройка');
  return { ok: true, name: buildingOf(id)!.name };
}
