import type { PropKey, Props, Range } from '../rules/types.ts';
import type { ItemClass } from './bases.ts';

export interface Affix {
  id: string;
  /** An adjective in the masculine, or what follows the name. */
  name: string;
  key: PropKey;
  range: Range;
  qlvl: number;
  for: readonly ItemClass[];
}

const arms: readonly ItemClass[] = ['sword', 'axe', 'mace', 'bow', 'staff'];
const plates: readonly ItemClass[] = ['shield', 'helm', 'armor'];
const jewels: readonly ItemClass[] = ['ring', 'amulet'];
const all: readonly ItemClass[] = [...arms, ...plates, ...jewels];

type Row = readonly [
  name: string,
  key: PropKey,
  least: number,
  most: number,
  qlvl: number,
  where: readonly ItemClass[],
];
const table = (kind: string, rows: readonly Row[]): readonly Affix[] =>
  rows.map(([name, key, least, most, qlvl, where], at) => ({
    id: `${kind}${at}`,
    name,
    key,
    range: [least, most],
    qlvl,
    for: where,
  }));

export const PREFIXES = table('p', [
  ['обиженный', 'dmgp', -25, -10, 1, arms],
  ['приличный', 'dmgp', 15, 30, 1, arms],
  ['сердитый', 'dmgp', 31, 55, 4, arms],
  ['свирепый', 'dmgp', 56, 85, 8, arms],
  ['беспощадный', 'dmgp', 86, 130, 12, arms],
  ['меткий', 'hit', 8, 15, 1, [...arms, ...jewels]],
  ['зоркий', 'hit', 16, 28, 6, [...arms, ...jewels]],
  ['безошибочный', 'hit', 29, 45, 11, [...arms, ...jewels]],
  ['дырявый', 'acp', -30, -10, 1, plates],
  ['крепкий', 'acp', 15, 30, 1, plates],
  ['надёжный', 'acp', 31, 55, 5, plates],
  ['непробиваемый', 'acp', 56, 90, 10, plates],
  ['тёплый', 'resFire', 12, 25, 2, [...plates, ...jewels]],
  ['несгораемый', 'resFire', 26, 45, 8, [...plates, ...jewels]],
  ['резиновый', 'resLight', 12, 25, 2, [...plates, ...jewels]],
  ['заземлённый', 'resLight', 26, 45, 8, [...plates, ...jewels]],
  ['радужный', 'resAll', 10, 22, 9, [...plates, ...jewels]],
  ['учёный', 'mana', 10, 22, 2, [...jewels, 'staff', 'helm', 'armor']],
  ['мудрый', 'mana', 23, 50, 8, [...jewels, 'staff', 'helm', 'armor']],
  ['начитанный', 'spell', 1, 1, 6, ['staff', 'amulet']],
  ['академический', 'spell', 2, 2, 12, ['staff', 'amulet']],
  ['светлый', 'sight', 1, 2, 2, ['helm', 'ring', 'staff']],
  ['щедрый', 'gold', 20, 60, 3, [...jewels, 'helm']],
]);

export const SUFFIXES = table('s', [
  ['вола', 'str', 2, 5, 1, all],
  ['медведя', 'str', 6, 11, 6, all],
  ['великана', 'str', 12, 20, 12, all],
  ['кота', 'dex', 2, 5, 1, all],
  ['рыси', 'dex', 6, 11, 6, all],
  ['канатоходца', 'dex', 12, 20, 12, all],
  ['грамотея', 'mag', 2, 5, 1, all],
  ['библиотекаря', 'mag', 6, 11, 6, all],
  ['звездочёта', 'mag', 12, 20, 12, all],
  ['тётушки', 'vit', 2, 5, 1, all],
  ['бабушки', 'vit', 6, 11, 6, all],
  ['прабабушки', 'vit', 12, 20, 12, all],
  ['сытного обеда', 'life', 8, 20, 2, [...plates, ...jewels]],
  ['двух обедов', 'life', 21, 45, 8, [...plates, ...jewels]],
  ['угольков', 'fireDmg', 3, 7, 2, arms],
  ['костра', 'fireDmg', 8, 16, 8, arms],
  ['грозы', 'lightDmg', 4, 10, 4, arms],
  ['громоотвода', 'lightDmg', 11, 24, 10, arms],
  ['спешки', 'haste', 10, 18, 4, arms],
  ['опоздания', 'haste', 19, 30, 10, arms],
  ['ежа', 'thorns', 1, 3, 3, plates],
  ['дикобраза', 'thorns', 4, 7, 9, plates],
  ['комара', 'steal', 2, 4, 6, arms],
  ['упыря', 'steal', 5, 8, 12, arms],
  ['пинка', 'knockback', 1, 1, 3, ['mace', 'axe', 'sword']],
  ['упрямства', 'block', 5, 12, 3, ['shield']],
  ['здорового сна', 'regen', 1, 2, 5, [...plates, ...jewels]],
  ['на все руки', 'all', 2, 5, 8, jewels],
]);

export const AFFIXES: Readonly<Record<string, Affix>> = Object.fromEntries(
  [...PREFIXES, ...SUFFIXES].map((affix) => [affix.id, affix]),
);

/** What one unit of a property adds to the price, in tens of gold. */
export const PROP_COST: Props = {
  str: 20,
  mag: 20,
  dex: 20,
  vit: 20,
  all: 70,
  life: 6,
  mana: 5,
  ac: 12,
  acp: 4,
  dmg: 30,
  dmgp: 5,
  hit: 5,
  fireDmg: 14,
  lightDmg: 12,
  resFire: 5,
  resLight: 5,
  resAll: 12,
  haste: 9,
  gold: 3,
  thorns: 25,
  spell: 220,
};

const percent = (name: string) => (n: number) => `${name}: ${signed(n)}%`;
const plain = (name: string) => (n: number) => `${name}: ${signed(n)}`;
const signed = (n: number) => (n > 0 ? `+${n}` : `${n}`.replace('-', '−'));

export const propText: Readonly<Record<PropKey, (amount: number) => string>> = {
  str: plain('Сила'),
  mag: plain('Магия'),
  dex: plain('Ловкость'),
  vit: plain('Живучесть'),
  all: plain('Все качества'),
  life: plain('Здоровье'),
  mana: plain('Мана'),
  ac: plain('Броня'),
  acp: percent('Броня вещи'),
  dmg: plain('Урон'),
  dmgp: percent('Урон вещи'),
  hit: percent('Меткость'),
  fireDmg: (n) => `Урон огнём: 1–${n}`,
  lightDmg: (n) => `Урон молнией: 1–${n}`,
  resFire: percent('Защита от огня'),
  resLight: percent('Защита от молнии'),
  resAll: percent('Защита от стихий'),
  haste: percent('Быстрота удара'),
  block: percent('Отражение щитом'),
  thorns: (n) => `Колется: 1–${n * 3}`,
  steal: (n) => `Возвращает ${n}% урона здоровьем`,
  knockback: () => 'Отталкивает',
  gold: percent('Золото'),
  spell: plain('Уровень заклинаний'),
  sight: plain('Свет'),
  regen: (n) => `Заживает понемногу: ${signed(n)}`,
};
