import type { Item } from '../rules/sim.ts';
import { OBJECTS } from '../tables/objects.ts';
import { COLLECT, PLANTS } from '../tables/skills.ts';

export function itemLook(item: Item): { name: string; icon: string; value?: number } {
  const value = typeof item.value === 'number' ? item.value : undefined;
  const named = (name: string, icon: string, worth = value) => ({
    name,
    icon,
    ...(worth !== undefined && { value: worth }),
  });
  switch (item.k) {
    case 'homework':
      return named(`Уроки, ${Math.round(Number(item.p ?? 0))}%`, 'm_book');
    case 'seed':
      return named(`Семена: ${PLANTS[String(item.p)]?.name.toLowerCase() ?? 'неизвестно что'}`, 'm_leaf');
    case 'harvest':
      return named(String(item.name ?? PLANTS[String(item.p)]?.name), 'n_hunger');
    case 'collect': {
      const find = COLLECT[String(item.c)];
      return named(find?.name ?? 'Что-то', 'm_clover', find?.value);
    }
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
