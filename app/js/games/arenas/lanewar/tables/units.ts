import type { TextPair } from '#shell/texts.ts';
import { TOWER_RANGE } from '../rules/numbers.ts';
import type { Base } from '../rules/types.ts';

type Body = Partial<Base> &
  Pick<Base, 'dmg' | 'armor' | 'walkSpeed' | 'range' | 'attackTime'> & {
    r: number;
    hp: number;
    xp: number;
    gold: number;
  };

const foot = { walkSpeed: 320, attackTime: 1.1, windUp: 0.4, vision: [750, 650], turn: 0.5 } as const;
const melee = { ...foot, r: 16, range: 60, gold: 39, xp: 56 };
const ranged = { ...foot, r: 15, range: 480, missileSpeed: 900, gold: 47, xp: 66 };

export const CREEPS = {
  melee: { ...melee, hp: 480, dmg: [18, 22], armor: 2 },
  ranged: { ...ranged, hp: 290, dmg: [21, 26], armor: 0 },
  siege: {
    ...foot,
    r: 26,
    hp: 820,
    dmg: [38, 46],
    armor: 0,
    range: 640,
    missileSpeed: 1000,
    attackTime: 2.4,
    gold: 72,
    xp: 88,
    magicResist: 0.7,
  },
  melee_super: { ...melee, hp: 700, dmg: [36, 43], armor: 3, gold: 24, xp: 30 },
  ranged_super: { ...ranged, hp: 470, dmg: [41, 46], armor: 1, gold: 24, xp: 30 },
  melee_mega: { ...melee, hp: 1250, dmg: [92, 104], armor: 4, gold: 20, xp: 26 },
  ranged_mega: { ...ranged, hp: 1000, dmg: [124, 136], armor: 2, gold: 20, xp: 26 },
} as const satisfies Record<string, Body>;
export type CreepType = keyof typeof CREEPS;

interface Neutral {
  name: TextPair;
  r: number;
  hp: number;
  gold: number;
  xp: number;
  ancient?: boolean;
  stomp?: boolean;
  dmg: readonly [number, number];
  armor: number;
  walkSpeed: number;
  range: number;
  attackTime: number;
  missileSpeed?: number;
}
const beast = { walkSpeed: 300, range: 70, attackTime: 1.4, armor: 1 } as const;

/** Those who live in the wood and wanted their peace. */
export const NEUTRALS: Readonly<Record<string, Neutral>> = {
  kobold: { ...beast, name: ['Гривенник', 'Halfpenny'], r: 13, hp: 260, gold: 14, xp: 18, dmg: [10, 13] },
  mushling: {
    ...beast,
    name: ['Подберёзник', 'Birch Bolete'],
    r: 14,
    hp: 300,
    gold: 18,
    xp: 24,
    dmg: [12, 15],
    range: 420,
    missileSpeed: 700,
  },
  wolf: {
    ...beast,
    name: ['Серый бок', 'Grey Flank'],
    r: 18,
    hp: 460,
    gold: 26,
    xp: 42,
    dmg: [20, 25],
    walkSpeed: 350,
  },
  hedgehog: {
    ...beast,
    name: ['Ёж-воевода', 'Hedgehog Warlord'],
    r: 17,
    hp: 420,
    gold: 27,
    xp: 40,
    dmg: [17, 21],
    armor: 4,
  },
  bogger: {
    ...beast,
    name: ['Кочка', 'Tussock'],
    r: 20,
    hp: 620,
    gold: 33,
    xp: 60,
    dmg: [22, 28],
    armor: 3,
    walkSpeed: 260,
  },
  frogman: {
    ...beast,
    name: ['Квакарь', 'Croaker'],
    r: 15,
    hp: 380,
    gold: 24,
    xp: 38,
    dmg: [18, 23],
    range: 450,
    missileSpeed: 800,
  },
  bandit: {
    ...beast,
    name: ['Грибник с ножом', 'Mushroomer with a Knife'],
    r: 16,
    hp: 430,
    gold: 34,
    xp: 44,
    dmg: [23, 28],
    walkSpeed: 320,
  },
  owlbear: {
    ...beast,
    name: ['Совун', 'Owler'],
    r: 26,
    hp: 980,
    gold: 62,
    xp: 108,
    dmg: [40, 48],
    armor: 4,
    stomp: true,
  },
  boar: {
    ...beast,
    name: ['Кабан Степаныч', 'Boar Stepanych'],
    r: 23,
    hp: 820,
    gold: 52,
    xp: 92,
    dmg: [34, 41],
    armor: 3,
    walkSpeed: 340,
  },
  stump: {
    ...beast,
    name: ['Пень-дедко', 'Grandfather Stump'],
    r: 24,
    hp: 900,
    gold: 50,
    xp: 94,
    dmg: [30, 36],
    armor: 6,
    walkSpeed: 230,
  },
  granite: {
    ...beast,
    name: ['Валун Прохор', 'Boulder Prokhor'],
    r: 34,
    hp: 1750,
    gold: 104,
    xp: 190,
    ancient: true,
    stomp: true,
    dmg: [62, 74],
    armor: 7,
    walkSpeed: 260,
    attackTime: 1.8,
  },
  moth: {
    ...beast,
    name: ['Лесная моль', 'Wood Moth'],
    r: 22,
    hp: 1050,
    gold: 68,
    xp: 120,
    ancient: true,
    dmg: [44, 52],
    range: 480,
    missileSpeed: 900,
  },
};

export const CAMP_TYPES: Readonly<Record<string, readonly string[]>> = {
  small: ['kobold', 'kobold', 'mushling'],
  medium: ['wolf', 'wolf', 'hedgehog'],
  large: ['owlbear', 'boar'],
  ancient: ['granite', 'moth'],
  swamp: ['bogger', 'frogman', 'frogman'],
  thieves: ['bandit', 'bandit', 'kobold'],
  wild: ['stump', 'hedgehog'],
};

export const GROTHAK = {
  name: ['Гротак', 'Grothak'] as TextPair,
  r: 70,
  hp: 5200,
  hpPerMin: 115,
  dmg: [120, 150] as const,
  dmgPerMin: 4,
  armor: 12,
  walkSpeed: 270,
  range: 130,
  attackTime: 1.8,
  magicResist: 0.5,
  xp: 900,
  respawn: [480, 660] as const,
};

export interface RuneDef {
  color: string;
  name: TextPair;
  does: TextPair;
}
export const RUNES: Readonly<Record<string, RuneDef>> = {
  bounty: { color: '#ffd040', name: ['Клад', 'Hoard'], does: ['золото всей команде', 'gold for the whole team'] },
  fury: {
    color: '#ff5040',
    name: ['Сила богатырская', 'Might of Giants'],
    does: ['удары вдвое сильнее', 'blows twice as strong'],
  },
  haste: {
    color: '#50ff70',
    name: ['Сапоги-скороходы', 'Seven-League Boots'],
    does: ['быстрее некуда', 'as fast as can be'],
  },
  arcane: {
    color: '#d070ff',
    name: ['Слово заветное', 'The Word'],
    does: ['заклинания готовы раньше', 'spells are ready sooner'],
  },
  regen: {
    color: '#60e0ff',
    name: ['Живая вода', 'Water of Life'],
    does: ['здоровье и мана возвращаются', 'health and mana come back'],
  },
  hush: { color: '#a0a0c0', name: ['Шапка-невидимка', 'Cap of Hiding'], does: ['вас не видно', 'nobody sees you'] },
  twin: {
    color: '#ffffff',
    name: ['Сам-третей', 'One Made Three'],
    does: ['две копии героя', 'two copies of the hero'],
  },
};

interface Building {
  r: number;
  hp: number;
  base: Partial<Base>;
}
const tower = (hp: number, dmg: number, armor: number): Building => ({
  r: 70,
  hp,
  base: {
    dmg: [dmg - 8, dmg + 8],
    armor,
    range: TOWER_RANGE,
    attackTime: 1,
    windUp: 0.2,
    missileSpeed: 1100,
    vision: [1500, 1000],
  },
});
export const STRUCTURES: Readonly<Record<string, Building>> = {
  tower1: tower(1900, 98, 12),
  tower2: tower(2100, 132, 13),
  tower3: tower(2300, 158, 14),
  tower4: tower(2300, 164, 14),
  rax: { r: 95, hp: 1700, base: { armor: 9, healthRegen: 4, vision: [900, 800] } },
  ancient: { r: 170, hp: 4000, base: { armor: 12, healthRegen: 4, vision: [1500, 1500] } },
  fountain: {
    r: 90,
    hp: 9999,
    base: {
      armor: 50,
      dmg: [220, 260],
      range: 1100,
      attackTime: 0.2,
      windUp: 0.05,
      missileSpeed: 1600,
      vision: [1500, 1500],
    },
  },
};
