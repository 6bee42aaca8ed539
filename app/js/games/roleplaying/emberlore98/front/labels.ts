/*
 * Picks the Russian words shown over an area object: its own label first, then a name by kind or
 * target area, then a general word.
 */
import type { AreaObject } from '../rules/types.ts';
import { AREAS } from '../story/index.ts';

const containers: Readonly<Record<string, string>> = {
  chest: 'Сундук',
  barrel: 'Бочка',
  crate: 'Ящик',
  sack: 'Мешок',
  pouch: 'Добыча',
  corpse: 'Тело',
  bookcase: 'Книжный шкаф',
  wardrobe: 'Шкаф',
  cauldron: 'Котёл',
  altar: 'Алтарь',
  bones: 'Останки',
  rubble: 'Обломки',
};

/** What is written over something that can be used. */
export function objLabel({ t, kind = '', to = '', label, lock, unlocked, empty, open }: AreaObject): string {
  if (t === 'box') {
    const name = label ?? containers[kind] ?? 'Контейнер';
    // A lock outranks emptiness: a locked, empty chest reads «Сундук (заперто)», and «(пусто)» has
    // to wait until the lock is open.
    return name + (lock && !unlocked ? ' (заперто)' : empty ? ' (пусто)' : '');
  }
  if (t === 'door') return (label ?? 'Дверь') + (lock && !open && !unlocked ? ' (заперто)' : '');
  if (t === 'exit') return label ?? AREAS[to]?.name ?? 'Выход';
  return t === 'use' ? (label ?? 'Осмотреть') : '';
}
