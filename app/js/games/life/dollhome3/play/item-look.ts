/*
 * Turns an item into what a list shows of it: a Russian name, an icon key and, when it has one, a
 * price. The switch on item.k picks the wording, reading a different field for each kind, and the
 * tables give names for plants, collectables and objects. Unknown kinds fall to a general gift.
 */
import type { Item } from '../rules/sim.ts';
import { worthOf } from '../rules/work.ts';
import { OBJECTS } from '../tables/objects.ts';
import { COLLECT, PLANTS } from '../tables/skills.ts';

export function itemLook(item: Item): { name: string; icon: string; value?: number } {
  // A worth of 0 becomes undefined here, and the spread below then leaves the key value out
  // altogether.
  const value = worthOf(item) || undefined;
  const named = (name: string, icon: string) => ({ name, icon, ...(value !== undefined && { value }) });
  switch (item.k) {
    case 'homework':
      return named(`Уроки, ${Math.round(Number(item.p ?? 0))}%`, 'm_book');
    case 'seed':
      return named(`Семена: ${PLANTS[String(item.p)]?.name.toLowerCase() ?? 'неизвестно что'}`, 'm_leaf');
    case 'harvest':
      return named(String(item.name ?? PLANTS[String(item.p)]?.name), 'n_hunger');
    case 'collect':
      return named(COLLECT[String(item.c)]?.name ?? 'Что-то', 'm_clover');
    case 'fish':
      return named(String(item.name), 'sk_fishing');
    case 'elixir':
      return named('Молодильное', 'm_bottle');
    case 'obj':
      return named(OBJECTS[String(item.t)]?.name ?? 'Вещь', 'm_box');
    case 'painting':
      return named(String(item.name), 'm_frame');
    default:
      return named(String(item.name ?? 'Вещь'), 'm_gift');
  }
}
