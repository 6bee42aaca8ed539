/*
 * Builds the catalogue of items once, when the module loads. Gear, junk, quest things and food are
 * all pushed into one list, gear with stats and price computed from level and quality; then ITEMS
 * indexes the finished list by id. dropsAt filters the same list for gear that suits a level and a
 * path.
 */
import { PATH_IDS, type PathId } from './paths.ts';
import { foods, junk, questThings, setsOfGear, singles } from './things.ts';

export type Quality = 1 | 2 | 3 | 4 | 5;
export interface Item {
  id: string;
  kind: 'gear' | 'junk' | 'quest' | 'food';
  name: string;
  about: string;
  /**
   * With `most` 3, dropsAt takes qualities 2 and 3; with `most` 2 it takes 1 and 2.
   */
  q: Quality;
  stack: number;
  /**
   * Gear with price 0 is left out by dropsAt.
   */
  price: number;
  /**
   * dropsAt reaches from two levels below to one above, so at level 5 it takes 3 to 6.
   */
  lvl: number;
  slot?: string;
  stats?: Partial<Record<'hp' | 'atk' | 'def', number>>;
  /**
   * Without it the piece suits all paths.
   */
  path?: PathId;
  set?: string;
  /** The share of health that it gives back. */
  mends?: number;
}

export const GEAR_SLOTS = ['cone', 'head', 'hands', 'body', 'feet', 'charm'] as const;
export const GEAR_NAMES: Readonly<Record<string, string>> = {
  cone: 'Световой конус',
  head: 'Голова',
  hands: 'Руки',
  body: 'Тело',
  feet: 'Ноги',
  charm: 'Брелок',
};
export const STAT_NAMES: Readonly<Record<string, string>> = { hp: 'здоровье', atk: 'атака', def: 'защита' };
export const QUALITY: Readonly<Record<number, { name: string; colour: string }>> = {
  1: { name: 'Обычное', colour: '#a8b0c0' },
  2: { name: 'Хорошее', colour: '#5ad07a' },
  3: { name: 'Редкое', colour: '#5aa0ff' },
  4: { name: 'Легендарное на перроне', colour: '#c07aff' },
  5: { name: 'Такого не бывает', colour: '#ffb040' },
};

/** How much of a piece's worth each place of the body has, and in what. */
const shares = {
  cone: { hp: 0, atk: 1, def: 0 },
  head: { hp: 3, atk: 0.1, def: 0.5 },
  hands: { hp: 1, atk: 0.3, def: 0.4 },
  body: { hp: 4, atk: 0, def: 0.9 },
  feet: { hp: 2, atk: 0.1, def: 0.5 },
  charm: { hp: 1.5, atk: 0.25, def: 0.2 },
} as const;
type Slot = keyof typeof shares;

/**
 * A body piece of level 6 and quality 3 is worth 9.1 * 1.41 = 12.83, so it gets hp 51 and def 12.
 * A share of 0 leaves the stat out altogether, while a tiny share still gives at least 1.
 */
export function statsOf(slot: Slot, lvl: number, q: Quality): NonNullable<Item['stats']> {
  const worth = (2.2 + lvl * 1.15) * (0.75 + q * 0.22);
  const stats: NonNullable<Item['stats']> = {};
  for (const [stat, share] of Object.entries(shares[slot]))
    if (share) stats[stat as 'hp'] = Math.max(1, Math.round(worth * share));
  return stats;
}
/**
 * Level 4 and quality 2 make 15 * 2.46, so 37.
 */
const priceOf = (lvl: number, q: Quality) => Math.round((3 + lvl * 3) * q ** 1.3);

const list: Item[] = [];
function gear(
  id: string,
  slot: Slot,
  lvl: number,
  q: Quality,
  text: [name: string, about: string],
  rest: Partial<Item> = {},
) {
  const [name, about] = text;
  const stats = statsOf(slot, lvl, q);
  // `rest` comes last, so it can replace the computed stats or price.
  list.push({ id, kind: 'gear', slot, lvl, q, name, about, stack: 1, price: priceOf(lvl, q), stats, ...rest });
}

export const SETS: Readonly<Record<string, { name: string; bonus: number }>> = Object.fromEntries(
  setsOfGear.map(({ id, name, bonus }) => [id, { name, bonus }]),
);
// `pieces` must follow the order of the slots written here, and the slot takes the place of the
// star in the id.
for (const set of setsOfGear)
  for (const [at, slot] of (['head', 'hands', 'body', 'feet'] as const).entries())
    gear(set.piece.replace('*', slot), slot, set.lvl, set.q as Quality, [set.pieces[at]!, set.about], {
      set: set.id,
      ...(set.path && { path: set.path as PathId }),
    });

const cones: Readonly<Record<PathId, readonly string[]>> = {
  bulwark: ['Фонарь сторожа', 'Прожектор тамбура', 'Лобовой свет', 'Свет, который стоит впереди'],
  sparkwright: ['Лампочка на проводе', 'Дуговая горелка', 'Тройник с характером', 'Молния в аренду'],
  mendwell: ['Ночник', 'Лампа дежурной', 'Абажур из дома', 'Окно, где не спят'],
};
const coneAbout = [
  'выдают всем. светит, и ладно',
  'кто-то из гильдии носил год и не продал',
  'включаешь, и в чате пишут «ого»',
  'я думал, такие только на скриншотах',
];
// The id uses the first letter of the path, giving cone_b1 to cone_m4. PATH_CONE and its kin spell
// these ids by hand, and two paths with the same initial would collide.
for (const path of PATH_IDS)
  for (const [at, name] of cones[path].entries())
    gear(`cone_${path[0]}${at + 1}`, 'cone', [1, 4, 6, 9][at]!, [1, 2, 3, 4][at] as Quality, [name, coneAbout[at]!], {
      path,
    });

for (const [id, slot, lvl, q, name, about] of singles) gear(id, slot as Slot, lvl, q as Quality, [name, about]);
for (const [id, price, name, about] of junk)
  list.push({ id, kind: 'junk', name, about, q: 1, stack: 20, price: price * 4, lvl: 1 });
for (const [id, name, about] of questThings)
  list.push({ id, kind: 'quest', name, about, q: 2, stack: 20, price: 0, lvl: 1 });
for (const [id, price, mends, name, about] of foods)
  list.push({ id, kind: 'food', name, about, q: mends < 0.5 ? 2 : 1, stack: 10, price, lvl: 1, mends });

/**
 * Has to stay below all the loops, or later items would not be found.
 */
export const ITEMS: Readonly<Record<string, Item>> = Object.fromEntries(list.map((item) => [item.id, item]));

/** What may lie beside somebody of that level, for that path. */
export const dropsAt = (lvl: number, path: PathId, most: Quality): string[] =>
  list
    .filter((item) => item.kind === 'gear' && !item.id.startsWith('rel') && item.price > 0)
    .filter((item) => item.lvl <= lvl + 1 && item.lvl >= lvl - 2 && item.q <= most && item.q >= Math.min(2, most - 1))
    .filter((item) => !item.path || item.path === path)
    .map(({ id }) => id);
