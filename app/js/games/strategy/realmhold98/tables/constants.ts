/*
 * Gathers the balance numbers, screen size and the names and colours of resources and players as
 * plain literals, so nothing here is calculated. The groups depend on each other by key and by
 * position: resource ids recur in the price, mine and difficulty tables, players are found by
 * index, and the level cap has to fit the experience table. The readonly types and const
 * assertions bind only the compiler; at run time importers share the same objects.
 */
import type { ResourceId, Resources } from '../rules/types.ts';

/** The screen on which everything is drawn. */
export const W = 800;
export const H = 600;

/**
 * The ids are checked against ResourceId, but an array type does not notice a resource that is
 * left out, unlike the Record tables further down.
 */
export const RESOURCES: readonly { id: ResourceId; name: string; color: string }[] = [
  { id: 'gold', name: 'Золото', color: '#e8c040' },
  { id: 'wood', name: 'Дерево', color: '#9a6a34' },
  { id: 'ore', name: 'Руда', color: '#8a94a8' },
  { id: 'moonsilver', name: 'Лунное серебро', color: '#c8e4ff' },
  { id: 'amber', name: 'Янтарь', color: '#ff9a2a' },
  { id: 'salt', name: 'Соль', color: '#f2f0ea' },
  { id: 'ember', name: 'Жар-уголь', color: '#e0401c' },
];
/**
 * Gold stands in neither this list nor RARE; the two lists and gold together cover RESOURCES
 * without overlap.
 */
export const COMMON: readonly ResourceId[] = ['wood', 'ore'];
export const RARE: readonly ResourceId[] = ['moonsilver', 'amber', 'salt', 'ember'];

export const PLAYER_NAMES = [
  'Синий',
  'Красный',
  'Зелёный',
  'Жёлтый',
  'Лиловый',
  'Рыжий',
  'Бирюзовый',
  'Розовый',
] as const;
/**
 * Runs in step with PLAYER_NAMES: index 0 is the blue name and the blue colour, index 3 the yellow
 * ones. A ninth player needs an entry in both lists.
 */
export const PLAYER_COLORS = [
  '#3f74d8',
  '#d03a30',
  '#3c9a44',
  '#e0b82c',
  '#8a4cc0',
  '#d87828',
  '#2fa8a4',
  '#d870a4',
] as const;

/**
 * From easy to worst the growth factor rises from 0.8 to 1.6 while starting gold falls from 15000
 * to 5000. Keys are plain strings, so an unknown level compiles and yields undefined.
 */
export const DIFFICULTY: Readonly<Record<string, { name: string; growth: number; res: Resources }>> = {
  easy: {
    name: 'Прогулка',
    growth: 0.8,
    res: { gold: 15000, wood: 20, ore: 20, moonsilver: 8, amber: 8, salt: 8, ember: 8 },
  },
  normal: {
    name: 'Поход',
    growth: 1,
    res: { gold: 10000, wood: 15, ore: 15, moonsilver: 5, amber: 5, salt: 5, ember: 5 },
  },
  hard: {
    name: 'Война',
    growth: 1.25,
    res: { gold: 7500, wood: 10, ore: 10, moonsilver: 3, amber: 3, salt: 3, ember: 3 },
  },
  worst: {
    name: 'Летопись',
    growth: 1.6,
    res: { gold: 5000, wood: 5, ore: 5, moonsilver: 1, amber: 1, salt: 1, ember: 1 },
  },
};

/** Experience for each level, from 0 on: level 1 needs none. */
export const XP_TABLE: readonly number[] = [
  0, 0, 1000, 2100, 3400, 4900, 6700, 8900, 11600, 14900, 19000, 24000, 30000, 37200, 45800, 56000, 68000, 82000, 98500,
  118000, 141000, 168000, 200000, 238000, 283000, 336000, 398000, 470000, 555000, 655000, 770000,
];

export const MAP = {
  /** Days that a player may stay without a town. */
  townless: 7,
  daySteps: 22,
  sight: 5,
  townSight: 6,
  mineSight: 3,
  guardMoods: { friendly: 0.6, calm: 0.3, wary: 0.12, hostile: 0, fierce: 0 },
  caravanSteps: 26,
} as const;

export const HEART = { box: 9 } as const;

/**
 * A fresh warrior and a fresh mage both start with six points, 2+2+1+1 against 0+1+2+3. maxLevel
 * must not pass the last index of XP_TABLE, which is 30 with 770000; a higher cap needs more
 * entries there, or the lookup gives undefined.
 */
export const HERO = {
  /** Days until the hero of a campaign is well again. */
  wounded: 3,
  stats: {
    warrior: { atk: 2, def: 2, power: 1, wis: 1 },
    mage: { atk: 0, def: 1, power: 2, wis: 3 },
  },
  tide: { water: 1.2, harbor: 4, share: 0.5, floodInit: 0.25 },
  forge: { atk: 2, heat: 3, cap: 5, dmg: 0.06, burn: 0.1, slag: 0.04 },
  throne: {
    edge: 0.12,
    hall: 0.1,
    seat: 'Престол один, и он уже в другом вашем городе',
    share: 0.3,
    rounds: 2,
  },
  thicket: { plant: 2 },
  earlySteps: 6,
  windTerrain: ['steppe', 'palegrass', 'saltflat'],
  windSteps: 5,
  beastTerrain: ['forest', 'fungal', 'swamp'],
  beastSteps: 5,
  worldTreeSteps: 2,
  manaDay: 2,
  memoryMana: 3,
  manaEach: 10,
  maxBag: 24,
  maxSkills: 7,
  maxLevel: 30,
  starAfter: 3,
  maxStars: 3,
  /** What a star adds to attack and defence. */
  star: 1,
  tollShare: 0.15,
} as const;

/**
 * The prices in value are counted in gold, which is itself 1, so 10 wood come to 2500. The cast
 * widens them from literal types to number, and the Record demands an entry for each resource.
 */
export const TOWN = {
  heroPrice: 2500,
  maxHeroes: 8,
  caravanFee: 0.1,
  poolWeeks: 3,
  value: { gold: 1, wood: 250, ore: 250, moonsilver: 500, amber: 500, salt: 500, ember: 500 } as Record<
    ResourceId,
    number
  >,
  contract: {
    active: 3,
    term: 14,
    sight: 3,
    heroShare: 0.35,
    bounty: 0.3,
    bountyCap: 6000,
    supply: 1.5,
    supplyBase: 1500,
    supplyWeek: 400,
    supplyTop: 6000,
    hire: 1.2,
    offers: 3,
    near: 18,
  },
} as const;

/** What places on the map ask and give. */
export const MP = {
  treasureGold: 1.25,
  treePrice: 2000,
  boat: { gold: 500, wood: 8 },
  whirlLoss: 0.25,
  mapPrice: { surface: 800, under: 1000, water: 600 },
  blackPrice: 1.4,
  forgeShare: 0.4,
  hamlet: 1000,
  ringBase: 4,
  ringStep: 0.12,
  stoneLimit: 2500,
  hireAfter: 0.15,
  sell: [0.5],
  buy: [1.6],
  weeksStock: 3,
  ruinGold: 250,
  chest: [
    { gold: 1000, xp: 500 },
    { gold: 1500, xp: 1000 },
    { gold: 2500, xp: 2000 },
    { gold: 5000, xp: 4000 },
  ],
  mine: { gold: 1000, wood: 2, ore: 2, moonsilver: 1, amber: 1, salt: 1, ember: 1 } as Record<ResourceId, number>,
} as const;
