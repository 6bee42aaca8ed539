/*
 * Holds the tables for a seating game: what neighbours give each other, which pairs have gifts of
 * their own, what a character costs, and the perks, weeks and difficulties to choose from.
 * Ordinary gifts are found by a character's path, while special pairs are found by the two ids in
 * order. `POOL` and the costs are worked out from `CHARS` once, as the module loads, so `CHARS`
 * has to be complete by then and this module must not be imported from there. After that `costOf`
 * is a plain lookup.
 */
import type { PathId } from '../rules/types.ts';
import { CHARS } from './chars.ts';

/** «Рубеж»: two rows of four seats, and whoever sits beside somebody gives them something. */
export const seats = { across: 4, rows: 2 } as const;

/** What a neighbour gets: more of something, as a share. */
export interface Gift {
  name: string;
  stat: 'atk' | 'hp' | 'spd' | 'crit' | 'leech' | 'guard';
  /**
   * Gifts in these tables run from 0.12 to 0.5 and are positive. `WEEKS` has figures of the same
   * kind, but there -0.15 takes away, and with `gold` the 1 is a whole coin.
   */
  by: number;
}
/**
 * The record type asks for a word for every `stat`, so a new one added to `Gift` won't compile
 * until it is named here.
 */
export const giftWords: Readonly<Record<Gift['stat'], string>> = {
  atk: 'сила',
  hp: 'здоровье',
  spd: 'скорость',
  crit: 'меткость',
  leech: 'возврат здоровья',
  guard: 'защита',
};

const gift = (name: string, stat: Gift['stat'], by: number): Gift => ({ name, stat, by });

/** Everybody leans one way and elbows the other: what the right neighbour gets, and what the left one does. */
export const GIFTS: Readonly<Record<PathId, { right: Gift; left: Gift; isFront: boolean; does: string }>> = {
  edge: {
    right: gift('Показал, куда бить', 'crit', 0.25),
    left: gift('Точит нож рядом', 'atk', 0.12),
    isFront: false,
    does: 'бьёт самого слабого в заднем ряду',
  },
  flood: {
    right: gift('Волна подхватила', 'spd', 0.18),
    left: gift('Брызги', 'leech', 0.12),
    isFront: false,
    does: 'бьёт целый ряд',
  },
  rush: {
    right: gift('Локтем вперёд', 'atk', 0.22),
    left: gift('Закрыл плечом', 'guard', 0.15),
    isFront: true,
    does: 'бьёт того, кто напротив, и соседей',
  },
  ward: {
    right: gift('Спиной к спине', 'guard', 0.28),
    left: gift('Подвинулся', 'hp', 0.2),
    isFront: true,
    does: 'притягивает удары',
  },
  mend: {
    right: gift('Передал чай', 'leech', 0.2),
    left: gift('Поправил воротник', 'hp', 0.25),
    isFront: false,
    does: 'лечит слабейшего',
  },
  choir: {
    right: gift('Задал темп', 'spd', 0.3),
    left: gift('Подпевает', 'atk', 0.2),
    isFront: false,
    does: 'даёт соседу ударить ещё раз',
  },
  hex: {
    right: gift('Шепнул слабое место', 'atk', 0.18),
    left: gift('Отвлёк', 'crit', 0.2),
    isFront: false,
    does: 'ослабляет того, кто сильнее всех',
  },
};

/** Pairs with something of their own, and something else when they sit the other way round. */
export const LINKS: readonly {
  /**
   * Order counts: `ilyena` before `pellin` gives `hp` 0.5, the reverse gives `spd` 0.4. The ids
   * are plain strings, so the compiler won't catch a misspelt one. Nobody stands in two pairs.
   */
  pair: readonly [string, string];
  name: string;
  gift: Gift;
  /**
   * Name for the reversed order; it goes with `other`, as `name` goes with `gift`.
   */
  turned: string;
  other: Gift;
}[] = [
  {
    pair: ['ilyena', 'pellin'],
    name: 'Чай с печеньем',
    gift: gift('', 'hp', 0.5),
    turned: 'Печенье без спроса',
    other: gift('', 'spd', 0.4),
  },
  {
    pair: ['haldor', 'sellwyn'],
    name: 'Старший закрыл окно',
    gift: gift('', 'guard', 0.4),
    turned: 'Младший открыл',
    other: gift('', 'atk', 0.4),
  },
  {
    pair: ['dravick', 'quillane'],
    name: 'Он ставит',
    gift: gift('', 'crit', 0.5),
    turned: 'Она ставит',
    other: gift('', 'atk', 0.45),
  },
  {
    pair: ['flamlet', 'bladelin'],
    name: 'Сказал и поправили',
    gift: gift('', 'atk', 0.35),
    turned: 'Поправили и сказал',
    other: gift('', 'spd', 0.35),
  },
  {
    pair: ['thevessmark', 'silvette'],
    name: 'Партия основателя',
    gift: gift('', 'crit', 0.4),
    turned: 'Партия без основателя',
    other: gift('', 'leech', 0.35),
  },
  {
    pair: ['mirrel', 'maelor'],
    name: 'Сначала полить',
    gift: gift('', 'leech', 0.4),
    turned: 'Сначала посадить',
    other: gift('', 'hp', 0.45),
  },
  {
    pair: ['pavrin', 'ysmene'],
    name: 'Письмо дошло',
    gift: gift('', 'atk', 0.5),
    turned: 'Ответ написан',
    other: gift('', 'spd', 0.4),
  },
  {
    pair: ['zelna', 'tamsel'],
    name: 'Выдано под роспись',
    gift: gift('', 'guard', 0.4),
    turned: 'Пробито до выдачи',
    other: gift('', 'crit', 0.35),
  },
  {
    pair: ['galdo', 'brosk'],
    name: 'Уха',
    gift: gift('', 'hp', 0.5),
    turned: 'Уха с якорем',
    other: gift('', 'atk', 0.35),
  },
  {
    pair: ['rufina', 'ondrell'],
    name: 'Потушила',
    gift: gift('', 'guard', 0.35),
    turned: 'Растопила',
    other: gift('', 'atk', 0.45),
  },
  {
    pair: ['lirra', 'vostrik'],
    name: 'Змей над рогаткой',
    gift: gift('', 'spd', 0.45),
    turned: 'Рогатка под змеем',
    other: gift('', 'crit', 0.45),
  },
  {
    pair: ['vessmark', 'dorrin'],
    name: 'Смена сдана',
    gift: gift('', 'guard', 0.35),
    turned: 'Смена принята',
    other: gift('', 'hp', 0.4),
  },
];

/**
 * Keeps the order in which `CHARS` is written, and the costs below depend on that order.
 */
export const POOL: readonly string[] = Object.keys(CHARS).filter((id) => id !== 'trail');

/**
 * `at` counts within one rarity, because the filter runs before the map. With `least` 1 the first
 * four-star characters cost 1, 2, 3 and then 1 again: `pellin`, `tibbet`, `sellwyn`, `brakmor`.
 */
const priced = (rarity: number, least: number) =>
  POOL.filter((id) => CHARS[id as keyof typeof CHARS].rarity === rarity).map((id, at): [string, number] => [
    id,
    least + (at % 3),
  ]);
/**
 * Four stars cost 1 to 3 and five stars 3 to 5, so the two ranges meet at 3. `trail` isn't in
 * `POOL` and gets no entry, which is why `costOf` needs its fallback.
 */
const costs: Readonly<Record<string, number>> = Object.fromEntries([...priced(4, 1), ...priced(5, 3)]);
/** What somebody costs at the table: one to five. */
export const costOf = (id: string): number => costs[id] ?? 3;

export interface Perk {
  id: string;
  name: string;
  about: string;
}
/**
 * Amounts such as the 12% of `loud` stand only inside the sentence; an entry has no field for
 * them.
 */
export const PERKS: readonly Perk[] = [
  { id: 'tips', name: 'Чаевые', about: 'На две монеты больше каждый раунд.' },
  { id: 'seat', name: 'Приставной стул', about: 'Ещё одно место за столом.' },
  { id: 'loud', name: 'Громкий голос', about: 'Все ваши бьют сильнее на 12%.' },
  { id: 'coat', name: 'Тёплые пальто', about: 'У всех ваших на 15% больше здоровья.' },
  { id: 'fresh', name: 'Сквознячок', about: 'Обновить соседей стоит одну монету.' },
  { id: 'thumb', name: 'Лёгкая рука', about: 'Двух одинаковых хватает там, где нужно три.' },
  { id: 'cushion', name: 'Мягкая подушка', about: 'Проигранный раунд отнимает на два меньше.' },
  { id: 'clock', name: 'Часы спешат', about: 'Ваши начинают первыми.' },
];

/** One rule changes each week. */
export const WEEKS: readonly { name: string; about: string; stat: Gift['stat'] | 'gold'; by: number }[] = [
  { name: 'Неделя чаевых', about: 'Все получают на монету больше.', stat: 'gold', by: 1 },
  { name: 'Неделя тёплых вещей', about: 'У всех больше здоровья.', stat: 'hp', by: 0.25 },
  { name: 'Неделя опозданий', about: 'Все медленнее.', stat: 'spd', by: -0.15 },
  { name: 'Неделя острых углов', about: 'Все бьют сильнее.', stat: 'atk', by: 0.2 },
  { name: 'Неделя метких слов', about: 'Больное место находят чаще.', stat: 'crit', by: 0.15 },
];

export const RANKS = ['Пассажир', 'Попутчик', 'Проводник', 'Контролёр', 'Машинист', 'Начальник поезда'] as const;
/**
 * `as const` keeps the keys and numbers literal, and `Difficulty` is taken from the keys, so a
 * level added here joins the type by itself. Only `hard` has a `gold` other than 0.
 */
export const difficulties = {
  easy: { skill: 0, gold: 0, name: 'лёгкая' },
  normal: { skill: 1, gold: 0, name: 'обычная' },
  hard: { skill: 2, gold: 1, name: 'для упрямых' },
} as const;
export type Difficulty = keyof typeof difficulties;
