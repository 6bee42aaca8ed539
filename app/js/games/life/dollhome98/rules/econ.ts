/*
 * Moves money and belongings between the household, its sims and the shop. Funds change through
 * earn and spend, and an unexpired coupon scales a price or a sale by its multiplier. A thing is
 * built by item, lands in a sim's bag or in the shared store through give or keep, and leaves by
 * take, fetch or sellAll. Bags are plain arrays addressed by index, so an index goes stale after a
 * removal, and pickKey is the way to find a thing again. The last part turns things and coupons
 * into arrays for a save and checks them on the way back.
 */
import { COUPONS, FINDS, FISH, PERFECT, PLANTS, plantOf, QUALITY, recipeOf } from '../tables/hobbies.ts';
import { KINDS } from '../tables/objects.ts';
import { SKILLS } from '../tables/skills.ts';
import { agree, money } from './core.ts';
import * as House from './house.ts';
import { bump, hasPerk, stat } from './stats.ts';
import { type Goal, has, type Lot, nowOf, owns, post, type Sim, type Thing, type World } from './types.ts';

export const BAG_SIZE = 24;
const SEED_PACK = 5;
export const COUPON_DAYS = 3;
/** What the things for a serving cost, beside its price in a restaurant. */
const GROCERIES = 0.55;
const LAND_TILE = 9;
const FLOOR_TILE = 34;
const WALL_SEG = 22;
/**
 * Must equal the length of the array packThing builds, because unpack rejects a thing with any
 * other number of fields.
 */
const ITEM_FIELDS = 8;

/**
 * Doubles as the list of valid kinds: unpack throws on a thing whose kind has no entry here.
 */
export const KIND_NAMES: Readonly<Record<string, { name: string; icon: string }>> = {
  fish: { name: 'Рыба', icon: 'fish' },
  produce: { name: 'Урожай', icon: 'basket' },
  seed: { name: 'Семена', icon: 'leaf' },
  find: { name: 'Находка', icon: 'star' },
  oddity: { name: 'Диковина', icon: 'mask' },
  guitar: { name: 'Гитара', icon: 'note' },
  cert: { name: 'Сертификат', icon: 'badge' },
  painting: { name: 'Картина', icon: 'brush' },
  manuscript: { name: 'Рукопись', icon: 'pen' },
  book: { name: 'Книга', icon: 'book' },
};
const ODDITIES: Readonly<Record<string, readonly [name: string, value: number]>> = {
  gadget: ['Штука, которая жужжит', 40],
  pants: ['Штаны почти ровные', 26],
  scrap: ['Ещё хорошая вещь из бака', 12],
  lamp: ['Настольная лампа без стола', 30],
  diary: ['Чужой дневник, скучный', 18],
};

/**
 * The given fields are spread last, so they win over the defaults.
 */
export const item = (k: string, id: string, fields: Partial<Thing> = {}): Thing => ({
  k,
  id,
  q: 2,
  w: 0,
  v: 0,
  n: '',
  at: 0,
  x: null,
  ...fields,
});
export const things = (count: number): string => agree(count, 'вещь', 'вещи', 'вещей');

// Money.

export function earn(world: World, amount: number, text: string, sim?: Sim): void {
  world.funds += amount;
  if (sim) bump(sim, 'earned', amount);
  post(world, 'money', text, { amount, ...(sim && { sim: sim.id }) });
}
/**
 * All or nothing: when funds fall short it returns false and takes nothing. A price equal to the
 * funds is accepted and leaves zero.
 */
export function spend(world: World, amount: number): boolean {
  if (world.funds < amount) return false;
  world.funds -= amount;
  return true;
}

/**
 * Gives the multiplier of the first live coupon of that kind, or undefined when there is none,
 * which is why callers add ?? 1. A coupon is already dead in the minute its until is reached.
 */
export const coupon = (world: World, kind: string): number | undefined => {
  const held = world.coupons.find(({ id, until }) => until > nowOf(world) && COUPONS[id]![1] === kind);
  return held && COUPONS[held.id]![2];
};
/**
 * Getting a coupon that is already held restarts its term instead of adding to it, since the old
 * entry is dropped first. Expired ones are swept out in the same pass. The term is 3 * 1440 = 4320
 * minutes.
 */
export function keepCoupon(world: World, id: string): void {
  world.coupons = world.coupons.filter((one) => one.id !== id && one.until > nowOf(world));
  world.coupons.push({ id, until: nowOf(world) + COUPON_DAYS * 1440 });
}

/**
 * An unknown recipe counts as costing 8, so two servings without a coupon come to 8 * 2 * 0.55 =
 * 8.8, rounded to 9. False means nobody paid and cooking must not go on.
 */
export function payGroceries(world: World, _sim: Sim, recipe: string, servings: number): boolean {
  return spend(
    world,
    Math.round((recipeOf(recipe)?.price ?? 8) * servings * GROCERIES * (coupon(world, 'groceries') ?? 1)),
  );
}

// Bags.

export function name({ k, id, n }: Thing): string {
  if (k === 'fish') return FISH.find((one) => one.id === id)?.name ?? 'Рыба';
  if (k === 'produce') return plantOf(id)?.produce ?? 'Урожай';
  if (k === 'seed') return plantOf(id) ? `Семена: ${plantOf(id)!.name.toLowerCase()}` : 'Семена';
  if (k === 'oddity') return ODDITIES[id]?.[0] ?? 'Находка';
  if (k === 'guitar') return 'Гитара';
  if (k === 'cert' && SKILLS[id]) return `Сертификат: ${SKILLS[id].name.toLowerCase()}`;
  // Falls back from the table of finds to the thing's own name, then to its kind. The || matters,
  // because an unnamed thing holds an empty string, which ?? would let through.
  return FINDS[id]?.name ?? (n || KIND_NAMES[k]?.name || 'Находка');
}

/**
 * False means the thing was stored nowhere and still belongs to the caller, who must keep or drop
 * it. A full bag is announced, while a sim without a bag is refused silently.
 */
export function give(world: World, sim: Sim, thing: Thing): boolean {
  if (!sim.bag) return false;
  if (sim.bag.length >= BAG_SIZE) {
    post(world, 'money', `${sim.name}: инвентарь полон, «${name(thing)}» пришлось оставить`, {
      amount: 0,
      full: true,
      bad: true,
      sim: sim.id,
    });
    return false;
  }
  sim.bag.push(thing);
  return true;
}
/** What took long to make is never left lying: with a full bag it goes into the one of all. */
export function keep(world: World, sim: Sim, thing: Thing): boolean {
  // A missing bag counts as full. The result tells where the thing went, and false still means it
  // was stored.
  const hasRoom = sim.bag !== null && sim.bag.length < BAG_SIZE;
  if (hasRoom) sim.bag!.push(thing);
  else world.shared.push(thing);
  return hasRoom;
}
/**
 * Removal shifts every later index down by one. Test a search result for -1 before passing it
 * here, because splice would count it from the end and take the last thing.
 */
export const take = (sim: Sim, index: number): Thing | undefined => sim.bag?.splice(index, 1)[0];

/** How a thing is found again after the bag has changed. */
export const pickKey = ({ k, id, at, w }: Thing): string => `${k}:${id}:${at}:${w}`;
/**
 * Gives -1 for no bag or no match. The default pick matches nothing, as a key contains colons.
 * Things with equal kind, id, time and weight share a key, and the first of them is found, which
 * does no harm for seeds of one pack.
 */
export const findPicked = (sim: Sim, pick = ''): number => sim.bag?.findIndex((thing) => pickKey(thing) === pick) ?? -1;

/**
 * Worth before any shop bonus. Quality 2 is neutral for fish and produce: with v 40, quality 2
 * gives 40 and quality 4 gives 40 * 1.5 = 60. A find takes its worth from the table and uses v
 * when the table lacks it.
 */
export function value(_world: World, sim: Sim, { k, id, q, v }: Thing): number {
  if (k === 'cert' || k === 'guitar') return 0;
  const factor = k === 'painting' && hasPerk(sim, 'pricey') ? 1.5 : 1;
  const base = k === 'find' ? (FINDS[id]?.value ?? v) : v;
  return Math.round(base * (k === 'fish' || k === 'produce' ? 0.5 + 0.25 * q : 1) * factor);
}
const sellable = (thing: Thing): boolean => ['fish', 'produce', 'seed', 'find', 'oddity'].includes(thing.k);
/**
 * The bonuses multiply: both traits without a coupon give 1.08 * 1.15 = 1.242, so a thing worth
 * 100 brings 124.
 */
const shopRate = (world: World, sim: Sim): number =>
  (has(sim, 'schmoozer') ? 1.08 : 1) * (owns(sim, 'haggler') ? 1.15 : 1) * (coupon(world, 'shop') ?? 1);

export function line(world: World, sim: Sim, thing: Thing, art = ''): string {
  const { k, w, q } = thing;
  const worth = value(world, sim, thing);
  // Parts that don't apply are empty and get filtered out before joining, so no stray commas
  // appear. A weight of 2.35 becomes 23.5, then 24, then «2,4 кг»; the tiny addition keeps a
  // product that lands just under a half from rounding down.
  return [
    k === 'fish' ? `${(Math.round(w * 10 + 1e-6) / 10).toFixed(1).replace('.', ',')} кг` : '',
    ['fish', 'produce', 'seed'].includes(k) ? QUALITY[Math.min(PERFECT, Math.max(0, q))]!.toLowerCase() : '',
    art,
    worth ? `§${money(worth)}` : '',
  ]
    .filter(Boolean)
    .join(', ');
}

export function sellAll(world: World, sim: Sim): number {
  const { bag } = sim;
  let [total, count] = [0, 0];
  // Runs from the end because splice moves only the things behind the removed one, which have been
  // visited already. Without a bag the loop doesn't start.
  for (let at = (bag?.length ?? 0) - 1; at >= 0; at--) {
    const thing = bag![at]!;
    if (!sellable(thing)) continue;
    // Each thing is rounded by itself: two things worth 3 at a rate of 1.15 bring 3 + 3 = 6,
    // although 6.9 together would round to 7.
    total += Math.round(value(world, sim, thing) * shopRate(world, sim));
    count++;
    bag!.splice(at, 1);
  }
  if (!count) {
    post(world, 'money', `${sim.name}: сдать в магазин нечего`, { amount: 0, sim: sim.id });
    return 0;
  }
  stat(sim, 'shopSales', total);
  bump(sim, 'sold', count);
  earn(world, total, `${sim.name} сдаёт в магазин ${count} ${things(count)}: +§${money(total)}`, sim);
  return total;
}

/**
 * Price of a whole pack, not of one seed: a plant worth 10 costs 16 without a coupon.
 */
const seedPrice = (id: string, world: World): number =>
  Math.round((plantOf(id)?.value ?? 10) * 1.6 * (coupon(world, 'seeds') ?? 1));

/**
 * In closed, a text is the reason the choice can't be taken, and null or no value leaves it open.
 * A section holds a nested menu.
 */
export interface Option {
  label: string;
  closed?: string | null;
  tip?: { title: string; text: string; line?: string };
  icon?: string;
  /** What choosing it does: an action, a walk, something with a thing in the bag. */
  ad?: string;
  lot?: Lot;
  item?: number;
  spot?: { x: number; z: number; floor: number; tx: number; tz: number; id?: number };
  pick?: string;
  mode?: string;
  with?: number;
  go?: Goal;
  work?: boolean;
  sell?: boolean;
  buy?: string;
  deliver?: string;
  job?: string;
  bag?: number;
  use?: string;
  act?: () => void;
  section?: Option[];
  more?: boolean;
}

/**
 * What is closed is settled when the menu is built. Funds may change before the sim gets there, so
 * buySeeds goes through spend again.
 */
export function shopMenu(world: World, sim: Sim, goal: Goal): Option[] {
  return [
    {
      label: 'Сдать улов, урожай и находки',
      go: goal,
      sell: true,
      icon: 'coin',
      closed: sim.bag?.some(sellable) ? null : 'Сдавать нечего',
    },
    {
      label: 'Купить семена…',
      icon: 'leaf',
      section: PLANTS.filter(({ rarity }) => rarity === 'common').map(({ id, name: plant }) => ({
        label: `${plant}, ${SEED_PACK} шт. (§${seedPrice(id, world)})`,
        go: goal,
        buy: id,
        closed: world.funds < seedPrice(id, world) ? 'Не хватает денег' : null,
      })),
    },
  ];
}

export function buySeeds(world: World, sim: Sim, id: string): boolean {
  const plant = plantOf(id);
  const price = seedPrice(id, world);
  // The plant is tested before spend, so an unknown id costs nothing even though seedPrice would
  // give it a price.
  if (!plant || !spend(world, price)) return false;
  // Adds separate things one by one, so a pack may be split: with 22 things in the bag, two seeds
  // go in and three go to the shared store.
  for (let at = 0; at < SEED_PACK; at++)
    keep(world, sim, item('seed', id, { q: 1, v: Math.round(plant.value / 2), at: nowOf(world) }));
  post(world, 'money', `${sim.name} покупает семена: ${plant.name.toLowerCase()} × ${SEED_PACK}, −§${price}`, {
    amount: -price,
    sim: sim.id,
  });
  return true;
}

export const certificate = (world: World, sim: Sim, skill: string): boolean =>
  keep(world, sim, item('cert', skill, { at: nowOf(world) }));

export function fetch(world: World, sim: Sim, index: number): boolean {
  const thing = world.shared[index];
  // Room is checked before anything is removed, so a refused thing stays in the shared store.
  if (!thing || !sim.bag || sim.bag.length >= BAG_SIZE) return false;
  world.shared.splice(index, 1);
  sim.bag.push(thing);
  return true;
}

/**
 * The first thing found stands for the whole stack. The members are bag indexes, valid until the
 * bag changes.
 */
export interface Stack {
  thing: Thing;
  members: number[];
}
const stackKey = ({ k, id, q }: Thing): string => `${k}:${id}:${q}`;
export function stacks(bag: readonly Thing[]): Stack[] {
  const found: Stack[] = [];
  const known = new Map<string, Stack>();
  bag.forEach((thing, at) => {
    // These kinds get a key from their position and so never merge, as two of them may differ in
    // weight, name or worth. The rest merge on kind, id and quality.
    const key = ['painting', 'manuscript', 'book', 'fish'].includes(thing.k) ? `#${at}` : stackKey(thing);
    const stack = known.get(key);
    if (stack) stack.members.push(at);
    else {
      const made = { thing, members: [at] };
      known.set(key, made);
      found.push(made);
    }
  });
  return found;
}

export function houseParts(_world: World, { house, w, d }: Lot): { land: number; structure: number; objects: number } {
  // Tiles count where the room number is above zero. A lot of 10 by 10 with 20 such tiles and 18
  // walls gives land 900 and structure 20 * 34 + 18 * 22 = 1076.
  let [tiles, walls] = [0, 0];
  house.floors.forEach((floor, k) => {
    walls += floor.walls.size;
    for (const room of House.rooms(house, k)) if (room > 0) tiles++;
  });
  return {
    land: w * d * LAND_TILE,
    structure: Math.round(tiles * FLOOR_TILE + walls * WALL_SEG),
    objects: house.items.reduce((sum, { kind }) => sum + (KINDS[kind]?.price ?? 0), 0),
  };
}

// Saves.

export const packThing = ({ k, id, q, w, v, n, at, x }: Thing): unknown[] => [k, id, q, w, v, n, at, x];

export function unpack(stored: unknown): Thing[] | null {
  // No bag stays null, which differs from an empty list: give refuses the first and fills the
  // second.
  if (stored === null || stored === undefined) return null;
  if (!Array.isArray(stored)) throw new Error('повреждён инвентарь жителя');
  return stored.map((one): Thing => {
    // One bad thing rejects the whole list. Name and extra data are not tested here, as they are
    // replaced below by an empty string or null when their type is wrong.
    const isThing =
      Array.isArray(one) &&
      one.length === ITEM_FIELDS &&
      KIND_NAMES[String(one[0])] &&
      typeof one[1] === 'string' &&
      [one[2], one[3], one[4], one[6]].every(Number.isFinite);
    if (!isThing) throw new Error('неизвестная вещь в инвентаре');
    const [k, id, q, w, v, n, at, x] = one;
    return {
      k,
      id,
      q,
      w,
      v,
      n: typeof n === 'string' ? n : '',
      at,
      x: x && typeof x === 'object' && !Array.isArray(x) ? { ...x } : null,
    };
  });
}

/**
 * The order of the pair, shared things first and then coupons, is what unpackWorld relies on.
 */
export const packWorld = ({ shared, coupons }: World): unknown[] => [
  shared.map(packThing),
  coupons.map(({ id, until }) => [id, until]),
];

export function unpackWorld(stored: unknown): Pick<World, 'shared' | 'coupons'> {
  if (stored === undefined || stored === null) return { shared: [], coupons: [] };
  if (!Array.isArray(stored) || stored.length !== 2 || !Array.isArray(stored[1]))
    throw new Error('повреждён семейный инвентарь');
  // Ids are checked here because coupon looks them up in the table without a test of its own.
  for (const one of stored[1])
    if (!Array.isArray(one) || !COUPONS[one[0]] || !Number.isFinite(one[1]))
      throw new Error('неизвестный купон в файле');
  return {
    shared: unpack(stored[0]) ?? [],
    coupons: stored[1].map(([id, until]: [string, number]) => ({ id, until })),
  };
}
