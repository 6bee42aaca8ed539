import type { Stats } from '../rules/types.ts';

type RuneRow = readonly [code: string, name: string, level: number, weapon: Stats, armour: Stats, shield: Stats];

/** From the commonest to the rarest; what each gives in a weapon, in an armour, and in a shield. */
export const RUNE_ROWS: readonly RuneRow[] = [
  ['vex', 'Vex', 1, { ar: 30 }, { light: 1, hp: 5 }, { block: 5 }],
  ['oss', 'Oss', 3, { maxdmg: 4 }, { def: 10 }, { def: 10 }],
  ['mur', 'Mur', 5, { mpReg: 10 }, { mpReg: 10 }, { mp: 12 }],
  ['tahl', 'Tahl', 7, { fireDmg: [4, 11] }, { resFire: 15 }, { resFire: 20 }],
  ['ith', 'Ith', 8, { coldDmg: [3, 8] }, { resCold: 15 }, { resCold: 20 }],
  ['ruun', 'Ruun', 9, { lightDmg: [1, 18] }, { resLight: 15 }, { resLight: 20 }],
  ['kesh', 'Kesh', 11, { poisonDmg: [14, 20] }, { resPoison: 15 }, { resPoison: 20 }],
  ['dol', 'Dol', 12, { mindmg: 5 }, { hp: 14 }, { thorns: 7 }],
  ['brin', 'Brin', 14, { lifeSteal: 4 }, { hpReg: 4 }, { hpReg: 5 }],
  ['sael', 'Sael', 15, { ias: 12 }, { fhr: 15 }, { fbr: 15 }],
  ['yorl', 'Yorl', 17, { manaSteal: 4 }, { mp: 20 }, { mp: 24 }],
  ['hask', 'Hask', 18, { ed: 25 }, { dmgRed: 4 }, { dmgRed: 5 }],
  ['vask', 'Vask', 20, { manaKill: 4 }, { ene: 8 }, { ene: 10 }],
  ['nem', 'Nem', 22, { str: 6 }, { str: 6 }, { str: 7 }],
  ['quor', 'Quor', 24, { dex: 6 }, { dex: 6 }, { dex: 7 }],
  ['fenn', 'Fenn', 26, { vit: 7 }, { vit: 7 }, { vit: 8 }],
  ['zhul', 'Zhul', 27, { undead: 75 }, { hpReg: 8 }, { block: 10 }],
  ['ombr', 'Ombr', 29, { itdPct: 20 }, { edef: 20 }, { edef: 25 }],
  ['garr', 'Garr', 31, { gf: 40 }, { gf: 40 }, { gf: 50 }],
  ['lume', 'Lume', 33, { mf: 20 }, { mf: 20 }, { mf: 24 }],
  ['cind', 'Cind', 34, { fireDmg: [20, 44] }, { resFire: 30 }, { resFire: 35 }],
  ['isk', 'Isk', 36, { coldDmg: [16, 34] }, { resCold: 30 }, { resCold: 35 }],
  ['volt', 'Volt', 38, { lightDmg: [2, 72] }, { resLight: 30 }, { resLight: 35 }],
  ['thorn', 'Thorn', 39, { poisonDmg: [70, 90] }, { resPoison: 30 }, { resPoison: 35 }],
  ['ardu', 'Ardu', 41, { ed: 50 }, { dmgRed: 9 }, { dmgRed: 10 }],
  ['pell', 'Pell', 43, { lifeSteal: 7 }, { hp: 45 }, { hp: 50 }],
  ['sool', 'Sool', 45, { crit: 20 }, { resAll: 14 }, { resAll: 18 }],
  ['mezh', 'Mezh', 47, { crush: 18 }, { frw: 10 }, { block: 14 }],
  ['xan', 'Xan', 50, { ed: 70 }, { hp: 70 }, { resAll: 24 }],
  [
    'zodd',
    'Zodd',
    54,
    { indestructible: 1, ed: 30 },
    { indestructible: 1, resAll: 10 },
    { indestructible: 1, resAll: 12 },
  ],
];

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
  runes: readonly string[];
  types: readonly string[];
  stats: Stats;
}
const word = (id: string, name: string, runes: string, types: string | readonly string[], stats: Stats): Runeword => ({
  id,
  name,
  runes: runes.split(' '),
  types: typeof types === 'string' ? types.split(' ') : types,
  stats,
});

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
