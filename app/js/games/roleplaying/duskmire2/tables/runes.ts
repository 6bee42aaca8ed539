/*
 * Lists the runes with their gifts and the words that can be spelled from them. A rune's code ties
 * it all together: runewords are written in codes, and the item bases build their rune ids from
 * the same ones. Words name the item types they fit, using the `type` of a base and not its id.
 * The module takes in nothing but types, which lets the bases read the rows while they load.
 */
import type { Stats } from '../rules/types.ts';

interface RuneRow {
  /**
   * Short and stable: renaming it means changing every runeword that uses it and everything that
   * holds the `r_` id made from it.
   */
  code: string;
  name: string;
  /**
   * Becomes the `qlvl` of the rune's base. It rises with every row, from 1 to 54, in step with the
   * rank taken from the row's position.
   */
  level: number;
  /**
   * Damage of an element is a pair, least and most, as in tahl's fire from 4 to 11; the other
   * gifts are single numbers.
   */
  weapon: Stats;
  armour: Stats;
  /**
   * Set apart from `armour` because it may differ in kind and not just in size: vex gives light
   * and life in armour, but block in a shield.
   */
  shield: Stats;
}

/** From the commonest to the rarest; what each gives in a weapon, in an armour, and in a shield. */
export const RUNE_ROWS: readonly RuneRow[] = [
  { code: 'vex', name: 'Vex', level: 1, weapon: { ar: 30 }, armour: { light: 1, hp: 5 }, shield: { block: 5 } },
  { code: 'oss', name: 'Oss', level: 3, weapon: { maxdmg: 4 }, armour: { def: 10 }, shield: { def: 10 } },
  { code: 'mur', name: 'Mur', level: 5, weapon: { mpReg: 10 }, armour: { mpReg: 10 }, shield: { mp: 12 } },
  {
    code: 'tahl',
    name: 'Tahl',
    level: 7,
    weapon: { fireDmg: [4, 11] },
    armour: { resFire: 15 },
    shield: { resFire: 20 },
  },
  { code: 'ith', name: 'Ith', level: 8, weapon: { coldDmg: [3, 8] }, armour: { resCold: 15 }, shield: { resCold: 20 } },
  {
    code: 'ruun',
    name: 'Ruun',
    level: 9,
    weapon: { lightDmg: [1, 18] },
    armour: { resLight: 15 },
    shield: { resLight: 20 },
  },
  {
    code: 'kesh',
    name: 'Kesh',
    level: 11,
    weapon: { poisonDmg: [14, 20] },
    armour: { resPoison: 15 },
    shield: { resPoison: 20 },
  },
  { code: 'dol', name: 'Dol', level: 12, weapon: { mindmg: 5 }, armour: { hp: 14 }, shield: { thorns: 7 } },
  { code: 'brin', name: 'Brin', level: 14, weapon: { lifeSteal: 4 }, armour: { hpReg: 4 }, shield: { hpReg: 5 } },
  { code: 'sael', name: 'Sael', level: 15, weapon: { ias: 12 }, armour: { fhr: 15 }, shield: { fbr: 15 } },
  { code: 'yorl', name: 'Yorl', level: 17, weapon: { manaSteal: 4 }, armour: { mp: 20 }, shield: { mp: 24 } },
  { code: 'hask', name: 'Hask', level: 18, weapon: { ed: 25 }, armour: { dmgRed: 4 }, shield: { dmgRed: 5 } },
  { code: 'vask', name: 'Vask', level: 20, weapon: { manaKill: 4 }, armour: { ene: 8 }, shield: { ene: 10 } },
  { code: 'nem', name: 'Nem', level: 22, weapon: { str: 6 }, armour: { str: 6 }, shield: { str: 7 } },
  { code: 'quor', name: 'Quor', level: 24, weapon: { dex: 6 }, armour: { dex: 6 }, shield: { dex: 7 } },
  { code: 'fenn', name: 'Fenn', level: 26, weapon: { vit: 7 }, armour: { vit: 7 }, shield: { vit: 8 } },
  { code: 'zhul', name: 'Zhul', level: 27, weapon: { undead: 75 }, armour: { hpReg: 8 }, shield: { block: 10 } },
  { code: 'ombr', name: 'Ombr', level: 29, weapon: { itdPct: 20 }, armour: { edef: 20 }, shield: { edef: 25 } },
  { code: 'garr', name: 'Garr', level: 31, weapon: { gf: 40 }, armour: { gf: 40 }, shield: { gf: 50 } },
  { code: 'lume', name: 'Lume', level: 33, weapon: { mf: 20 }, armour: { mf: 20 }, shield: { mf: 24 } },
  {
    code: 'cind',
    name: 'Cind',
    level: 34,
    weapon: { fireDmg: [20, 44] },
    armour: { resFire: 30 },
    shield: { resFire: 35 },
  },
  {
    code: 'isk',
    name: 'Isk',
    level: 36,
    weapon: { coldDmg: [16, 34] },
    armour: { resCold: 30 },
    shield: { resCold: 35 },
  },
  {
    code: 'volt',
    name: 'Volt',
    level: 38,
    weapon: { lightDmg: [2, 72] },
    armour: { resLight: 30 },
    shield: { resLight: 35 },
  },
  {
    code: 'thorn',
    name: 'Thorn',
    level: 39,
    weapon: { poisonDmg: [70, 90] },
    armour: { resPoison: 30 },
    shield: { resPoison: 35 },
  },
  { code: 'ardu', name: 'Ardu', level: 41, weapon: { ed: 50 }, armour: { dmgRed: 9 }, shield: { dmgRed: 10 } },
  { code: 'pell', name: 'Pell', level: 43, weapon: { lifeSteal: 7 }, armour: { hp: 45 }, shield: { hp: 50 } },
  { code: 'sool', name: 'Sool', level: 45, weapon: { crit: 20 }, armour: { resAll: 14 }, shield: { resAll: 18 } },
  { code: 'mezh', name: 'Mezh', level: 47, weapon: { crush: 18 }, armour: { frw: 10 }, shield: { block: 14 } },
  { code: 'xan', name: 'Xan', level: 50, weapon: { ed: 70 }, armour: { hp: 70 }, shield: { resAll: 24 } },
  {
    code: 'zodd',
    name: 'Zodd',
    level: 54,
    weapon: { indestructible: 1, ed: 30 },
    armour: { indestructible: 1, resAll: 10 },
    shield: { indestructible: 1, resAll: 12 },
  },
];

/**
 * Types, not kinds, so 'sword' takes in the two-handed ones and 'hammer' the mauls. Left out are
 * staffs, wands, orbs, bows and crossbows, and also javelins: they are made from the spear kind
 * but get the type 'javelin', so 'spear' does not cover them.
 */
export const MELEE = [
  'sword',
  'axe',
  'mace',
  'club',
  'hammer',
  'scepter',
  'spear',
  'polearm',
  'dagger',
  'claw',
] as const;

export interface Runeword {
  id: string;
  name: string;
  /**
   * Bare codes without the `r_` prefix, in the order they are spelled. They are plain strings, so
   * a code that no rune has would still compile.
   */
  runes: readonly string[];
  /**
   * Any one of these is enough to name a fit: 'sword shield' means a sword or a shield. A helm
   * does not include circlets, which are a type of their own.
   */
  types: readonly string[];
  stats: Stats;
}
/**
 * Lets a row be written as plain text: 'kesh brin yorl vask' splits into four codes. Use exactly
 * one space between them, since a double one would put an empty code in the list. Types may come
 * as text or as a ready list such as MELEE, which is kept as the same array and not copied, so it
 * must not be changed afterwards.
 */
const word = (id: string, name: string, runes: string, types: string | readonly string[], stats: Stats): Runeword => ({
  id,
  name,
  runes: runes.split(' '),
  types: typeof types === 'string' ? types.split(' ') : types,
  stats,
});

/**
 * No word is longer than the socket ceiling of the types it names. The orchard has three runes and
 * fits all of MELEE, where maces, clubs, daggers and claws stop at three; a fourth rune would go
 * past them. The low level of a base can still hold it below the ceiling: a short sword has 2
 * sockets, enough for the two runes of steel but not for the four of spirit, while a broad sword,
 * at level 15, has 1 + ceil(15 / 6) = 4.
 */
export const RUNEWORDS: readonly Runeword[] = [
  word('steel', 'Сталь', 'vex oss', 'sword', { ed: 35, mindmg: 3, maxdmg: 3, ias: 20, ar: 40 }),
  word('spirit', 'Дух', 'kesh brin yorl vask', 'sword shield', { allSkills: 2, fcr: 30, fhr: 45, vit: 18, mp: 90 }),
  word('soup', 'Похлёбка Титанов', 'oss mur', 'helm', { hpReg: 6, hp: 18, resCold: 20 }),
  word('threshold', 'Порог', 'mur vex', 'shield', { block: 15, def: 25, fbr: 20 }),
  word('spark', 'Первая Искра', 'tahl vex', 'staff', { allSkills: 1, fireDmg: [6, 14], fcr: 15, mp: 20 }),
  word('draughty', 'Дыхание Зимы', 'ith oss', 'bow', { ed: 40, coldDmg: [5, 12], ias: 15 }),
  word('argument', 'Последний Довод', 'dol oss vex', 'mace axe', { ed: 70, crush: 15, fhr: 15 }),
  word('lantern', 'Светоч', 'ruun mur', 'helm', { light: 3, resAll: 10, mf: 15 }),
  word('woodpile', 'Костёр Богов', 'dol tahl oss', 'axe', { ed: 80, fireDmg: [8, 20], str: 8 }),
  word('quietly', 'Безмолвие', 'mur dol', 'body', { frw: 15, dex: 10, resAll: 10, def: 30 }),
  word('patience', 'Терпение', 'brin dol mur', 'body', { hp: 40, hpReg: 8, dmgRed: 4, fhr: 25 }),
  word('gossip', 'Молва', 'sael kesh', 'bow', { ed: 60, poisonDmg: [30, 50], ias: 25, ar: 80 }),
  word('winter', 'Зима', 'ith mur yorl', 'staff', { allSkills: 2, coldDmg: [10, 26], fcr: 25, resCold: 35 }),
  word('doorman', 'Страж Врат', 'hask vex dol', 'shield', { edef: 60, block: 20, resAll: 22, thorns: 20 }),
  word('memory', 'Сокровенное', 'nem mur vex oss', 'sword', { ed: 110, hp: 40, lifeSteal: 5, allSkills: 1 }),
  word('bell', 'Колокол', 'quor hask', 'mace', { ed: 120, crush: 25, knock: 1, lightDmg: [1, 60] }),
  word('second_breakfast', 'Второй Пир', 'fenn brin', 'body', { hp: 80, vit: 14, hpReg: 12, resPoison: 40 }),
  word('orchard', 'Райский Сад', 'fenn quor nem', MELEE, { ed: 130, allStats: 12, lifeKill: 6, ias: 20 }),
  word('last_train', 'Последний Караван', 'sael garr lume', 'helm', { frw: 15, mf: 45, gf: 60, allSkills: 1 }),
  word('morning', 'Утро', 'cind volt isk ardu', 'sword axe staff', {
    ed: 190,
    allSkills: 2,
    fireDmg: [30, 70],
    lightDmg: [5, 110],
    lifeSteal: 7,
    ias: 30,
  }),
];
