/*
 * Holds the affixes that an item can bear and turns an amount of a property into Russian text.
 * Short rows for prefixes and suffixes go through one builder, which gives each an id from its
 * place, and both results are then joined into one lookup by that id. The property key ties the
 * parts together: an amount under a key is priced by one record and worded by another. All tables
 * are built once, when the module loads.
 */
import type { PropKey, Props, Range } from '../rules/types.ts';
import type { ItemClass } from './bases.ts';

export interface Affix {
  id: string;
  /** An adjective in the masculine, or what follows the name. */
  name: string;
  key: PropKey;
  range: Range;
  /**
   * Rises with the strength of the tier, from 1 to 12 in these tables.
   */
  qlvl: number;
  for: readonly ItemClass[];
}

const arms: readonly ItemClass[] = ['sword', 'axe', 'mace', 'bow', 'staff'];
const plates: readonly ItemClass[] = ['shield', 'helm', 'armor'];
const jewels: readonly ItemClass[] = ['ring', 'amulet'];
/**
 * Leaves out potions, scrolls, books, gold and quest things, so no row below can name them through
 * this list.
 */
const all: readonly ItemClass[] = [...arms, ...plates, ...jewels];

type Row = readonly [
  name: string,
  key: PropKey,
  least: number,
  most: number,
  qlvl: number,
  where: readonly ItemClass[],
];
/**
 * The id is the kind followed by the row's index, so the second prefix is p1. Inserting, removing
 * or moving a row renumbers those after it, and an id kept elsewhere would then mean another
 * affix. New rows at the end leave the old ids as they were.
 */
const table = (kind: string, rows: readonly Row[]): readonly Affix[] =>
  rows.map(([name, key, least, most, qlvl, where], at) => ({
    id: `${kind}${at}`,
    name,
    key,
    range: [least, most],
    qlvl,
    for: where,
  }));

/**
 * Tiers of one property meet without overlap: dmgp runs 15–30, 31–55, 56–85, 86–130. The harmful
 * rows have negative ranges, still written with the smaller number first, as in -25 to -10.
 */
export const PREFIXES = table('p', [
  ['проклятый', 'dmgp', -25, -10, 1, arms],
  ['закалённый', 'dmgp', 15, 30, 1, arms],
  ['яростный', 'dmgp', 31, 55, 4, arms],
  ['кровавый', 'dmgp', 56, 85, 8, arms],
  ['беспощадный', 'dmgp', 86, 130, 12, arms],
  ['верный', 'hit', 8, 15, 1, [...arms, ...jewels]],
  ['зоркий', 'hit', 16, 28, 6, [...arms, ...jewels]],
  ['неотвратимый', 'hit', 29, 45, 11, [...arms, ...jewels]],
  ['истлевший', 'acp', -30, -10, 1, plates],
  ['крепкий', 'acp', 15, 30, 1, plates],
  ['кованый', 'acp', 31, 55, 5, plates],
  ['несокрушимый', 'acp', 56, 90, 10, plates],
  ['пепельный', 'resFire', 12, 25, 2, [...plates, ...jewels]],
  ['неопалимый', 'resFire', 26, 45, 8, [...plates, ...jewels]],
  ['янтарный', 'resLight', 12, 25, 2, [...plates, ...jewels]],
  ['грозовой', 'resLight', 26, 45, 8, [...plates, ...jewels]],
  ['благословенный', 'resAll', 10, 22, 9, [...plates, ...jewels]],
  ['вдумчивый', 'mana', 10, 22, 2, [...jewels, 'staff', 'helm', 'armor']],
  ['премудрый', 'mana', 23, 50, 8, [...jewels, 'staff', 'helm', 'armor']],
  ['заклятый', 'spell', 1, 1, 6, ['staff', 'amulet']],
  ['чернокнижный', 'spell', 2, 2, 12, ['staff', 'amulet']],
  ['светлый', 'sight', 1, 2, 2, ['helm', 'ring', 'staff']],
  ['алчный', 'gold', 20, 60, 3, [...jewels, 'helm']],
]);

/**
 * In the last row 'all' in quotes is the property that raises every quality, whereas the bare name
 * in other rows is the list of item classes.
 */
export const SUFFIXES = table('s', [
  ['вола', 'str', 2, 5, 1, all],
  ['медведя', 'str', 6, 11, 6, all],
  ['великана', 'str', 12, 20, 12, all],
  ['куницы', 'dex', 2, 5, 1, all],
  ['рыси', 'dex', 6, 11, 6, all],
  ['тени', 'dex', 12, 20, 12, all],
  ['послушника', 'mag', 2, 5, 1, all],
  ['отшельника', 'mag', 6, 11, 6, all],
  ['пророка', 'mag', 12, 20, 12, all],
  ['пахаря', 'vit', 2, 5, 1, all],
  ['паломника', 'vit', 6, 11, 6, all],
  ['столпника', 'vit', 12, 20, 12, all],
  ['живой крови', 'life', 8, 20, 2, [...plates, ...jewels]],
  ['воскресения', 'life', 21, 45, 8, [...plates, ...jewels]],
  ['углей', 'fireDmg', 3, 7, 2, arms],
  ['костра', 'fireDmg', 8, 16, 8, arms],
  ['грозы', 'lightDmg', 4, 10, 4, arms],
  ['небесного гнева', 'lightDmg', 11, 24, 10, arms],
  ['ветра', 'haste', 10, 18, 4, arms],
  ['бури', 'haste', 19, 30, 10, arms],
  ['терний', 'thorns', 1, 3, 3, plates],
  ['тернового венца', 'thorns', 4, 7, 9, plates],
  ['пиявки', 'steal', 2, 4, 6, arms],
  ['упыря', 'steal', 5, 8, 12, arms],
  ['тарана', 'knockback', 1, 1, 3, ['mace', 'axe', 'sword']],
  ['последней стражи', 'block', 5, 12, 3, ['shield']],
  ['исцеления', 'regen', 1, 2, 5, [...plates, ...jewels]],
  ['праведника', 'all', 2, 5, 8, jewels],
]);

/**
 * The letters p and s keep the two tables from colliding here, since an equal id would let the
 * later entry replace the earlier one.
 */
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
/**
 * Zero gets no sign, and a negative number swaps its hyphen for a true minus: 15 gives +15, -25
 * gives −25.
 */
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
  // The amount is the top of a spread that starts at 1, so 7 reads as 1–7.
  fireDmg: (n) => `Урон огнём: 1–${n}`,
  lightDmg: (n) => `Урон молнией: 1–${n}`,
  resFire: percent('Защита от огня'),
  resLight: percent('Защита от молнии'),
  resAll: percent('Защита от стихий'),
  haste: percent('Быстрота удара'),
  block: percent('Отражение щитом'),
  // The stored amount is a third of the top damage shown: 7 reads as 1–21.
  thorns: (n) => `Ранит напавшего: 1–${n * 3}`,
  steal: (n) => `Возвращает ${n}% урона здоровьем`,
  // Takes no amount, because the property is either there or not; its affix row has the range 1 to
  // 1.
  knockback: () => 'Отбрасывает врага',
  gold: percent('Золото'),
  spell: plain('Уровень заклинаний'),
  sight: plain('Свет'),
  regen: (n) => `Раны затягиваются: ${signed(n)}`,
};
