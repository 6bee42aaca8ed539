// What guests ask for, of what the day's menu has.
import { pick, type Random } from '#lib/random.ts';
import { DRINKS, EXTRAS, TYPES } from '../tables/tune.ts';
import type { Group, ItemId, TypeId } from './records.ts';

type Menu = readonly ItemId[];

/** Each kind of guest has drinks that it likes better than others. */
function drinkFor(menu: Menu, random: Random, type: TypeId): ItemId | undefined {
  const open = DRINKS.filter((drink) => menu.includes(drink));
  const { drinks } = TYPES[type];
  const weights = open.map((drink) => drinks[drink] ?? 0.5);
  let left = random() * weights.reduce((sum, weight) => sum + weight, 0);
  return open[weights.findIndex((weight) => (left -= weight) < 0)] ?? open.at(-1);
}

/** What a party asks for when it has sat down: something for everybody, and a little beside it. */
export function firstOrder(menu: Menu, random: Random, { size, type }: Pick<Group, 'size' | 'type'>): ItemId[] {
  const { plov, drink, extra } = TYPES[type];
  const items: ItemId[] = [];
  for (let guest = 0; guest < size; guest++) {
    const main = random() < plov ? 'plov' : undefined;
    if (main) items.push(main);
    if (!main || random() < drink) {
      const drunk = drinkFor(menu, random, type);
      if (drunk) items.push(drunk);
    }
  }
  const beside = [...EXTRAS, 'salad' as const].filter((item) => menu.includes(item));
  if (beside.length && random() < extra * Math.min(2, size) * 0.8) items.push(pick(random, beside));
  // The cook writes on a small pad.
  return items.slice(0, Math.max(2, size + 2));
}

export function takeawayOrder(menu: Menu, random: Random): ItemId[] {
  const goods = (['plov', 'plov', 'samsa', 'non', 'compote'] as const).filter((item) => menu.includes(item));
  return Array.from({ length: random() < 0.45 ? 1 : 2 }, () => pick(random, goods));
}

/** Whoever has eaten well asks for something more. */
export function secondOrder(menu: Menu, random: Random, type: TypeId): ItemId[] {
  const drunk = DRINKS.some((drink) => menu.includes(drink)) ? drinkFor(menu, random, type) : undefined;
  const items = drunk ? [drunk] : [];
  const extras = EXTRAS.filter((item) => menu.includes(item));
  if (extras.length && (items.length === 0 || random() < 0.3)) items.push(pick(random, extras));
  return items;
}
