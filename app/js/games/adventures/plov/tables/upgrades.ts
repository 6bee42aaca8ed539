/*
 * Lists what the house can buy and works out what a saving player could own by a given day. The
 * order of the list matters, because the calculation buys from top to bottom out of one purse.
 */
import type { UpgradeId } from '../rules/records.ts';

export interface Upgrade {
  id: UpgradeId;
  name: string;
  price: number;
  about: string;
  /** On sale from this day on. */
  day: number;
}
export const UPGRADES: readonly Upgrade[] = [
  { id: 'radio', name: 'Радио', price: 500, day: 2, about: 'В очереди слушают и забывают злиться.' },
  { id: 'notebook', name: 'Длинный блокнот', price: 900, day: 3, about: 'Записывает и ближайший соседний стол.' },
  { id: 'kurpacha', name: 'Курпачи', price: 1200, day: 4, about: 'На мягком ждётся дольше.' },
  { id: 'saxaul', name: 'Саксаул', price: 1600, day: 6, about: 'Жар ровный: плов не просит мешать и не горит.' },
  { id: 'teapot', name: 'Второй чайник', price: 1900, day: 7, about: 'Из каждого чайника восемь пиал вместо четырёх.' },
  { id: 'galoshes', name: 'Калоши', price: 2400, day: 9, about: 'Ошпаз больше не ходит. Он скользит.' },
  {
    id: 'tandoor',
    name: 'Внук у тандыра',
    price: 2800,
    day: 10,
    about: 'Сам сажает, сам вынимает. Спорит с лепёшками.',
  },
  {
    id: 'boy',
    name: 'Мальчик с тазом',
    price: 3400,
    day: 12,
    about: 'Убирает со столов, когда вспомнит. Вспоминает часто.',
  },
  { id: 'pchak', name: 'Пчак', price: 3800, day: 14, about: 'Острый нож режет сразу два салата.' },
  { id: 'icebox', name: 'Ледник', price: 5200, day: 17, about: 'Салаты нарезаны с утра. Пчак берут в зачёт.' },
];

/** What a thrifty house can own on the morning of a day. */
export function affordable(day: number): UpgradeId[] {
  // Reckons 1300 for each day already past, so nothing on day 1. Day 4 has 3900: radio, notebook
  // and kurpacha take 2600, and the rest is not on sale yet.
  let purse = (day - 1) * 1300;
  // The filter also spends: each accepted row lowers the purse for the rows after it. A row that
  // is too dear or too early is passed over without ending the search. Prices count in full,
  // without the knife's trade-in.
  return UPGRADES.filter(({ day: from, price }) => {
    if (from > day || price > purse) return false;
    purse -= price;
    return true;
  }).map(({ id }) => id);
}
