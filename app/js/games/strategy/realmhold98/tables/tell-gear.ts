/*
 * Turns a set of bonuses into one Russian line for display. Small makers tie a label to a number
 * format, and a table holds one phrase maker for each bonus key. The last function walks the
 * entries in their own order, so the key order of the object is the order of the phrases, and an
 * empty object gives an empty string.
 */
import type { Gear } from './records.ts';

/**
 * Takes a fraction and shows whole percents: 0.15 becomes +15 %. The sign is put on by hand
 * because Math.abs drops it.
 */
const percent = (value: number) => `${value > 0 ? '+' : '−'}${Math.round(Math.abs(value) * 100)} %`;
const signed = (value: number) => `${value > 0 ? '+' : '−'}${Math.abs(value)}`;
const by = (name: string) => (value: number) => `${name} ${signed(value)}`;
const share = (name: string) => (value: number) => `${name} ${percent(value)}`;
const daily = (name: string) => (value: number) => `${name}: ${value} в день`;

const words: Readonly<Record<keyof Gear, (value: number) => string>> = {
  atk: by('Натиск'),
  def: by('Стойкость'),
  power: by('Сила'),
  wis: by('Мудрость'),
  steps: by('Ход по земле'),
  boatSteps: by('Ход под парусом'),
  water: () => 'Можно идти по воде, медленно',
  water2: () => 'Можно идти по воде, как посуху',
  sight: by('Обзор'),
  morale: by('Боевой дух'),
  luck: by('Удача'),
  mana: by('Запас маны'),
  manaDay: by('Мана за ночь'),
  manaCut: (value) => `Заклинания дешевле на ${value}`,
  sorcery: share('Сила заклинаний'),
  xp: share('Опыт'),
  offence: share('Урон в ближнем бою'),
  init: share('Инициатива существ'),
  speed: by('Скорость существ'),
  hp: by('Здоровье существ'),
  shotPct: share('Урон стрелков'),
  // The bonus is held as a positive cut, so it is negated to read as less damage: 0.1 gives −10 %.
  armour: (value) => `Урон по войску ${percent(-value)}`,
  machinePct: share('Боевые машины'),
  spellBack: (value) => `Возвращает врагу ${Math.round(value * 100)} % чужого колдовства`,
  tactics: by('Полоса расстановки'),
  // Already in percent, unlike the fractions that go through percent: 10 reads +10 %.
  growth: (value) => `Прирост существ +${value} %`,
  plant: by('Кустов перед боем'),
  mirror: by('Отражений перед боем'),
  heat: by('Жар отрядов в начале боя'),
  dayGold: daily('Золото'),
  dayWood: daily('Дерево'),
  dayOre: daily('Руда'),
  dayMoonsilver: daily('Лунное серебро'),
  dayAmber: daily('Янтарь'),
  daySalt: daily('Соль'),
  dayEmber: daily('Жар-уголь'),
  yasna: by('Школа ясны'),
  morok: by('Школа морока'),
  zhar: by('Школа жара'),
  tlen: by('Школа тлена'),
  glub: by('Школа глуби'),
  road: by('Дорожные чары'),
};

/** What bonuses give, in words. */
export const tellGear = (fx: Gear): string =>
  (Object.entries(fx) as [keyof Gear, number][]).map(([key, value]) => words[key](value)).join(', ');
