/*
 * Fixed limits, prices and lookup tables that the rest of the game reads; nothing is computed
 * here. Tables keyed by ResourceKey or TerrainId must have a row for each key or they will not
 * compile, while those keyed by plain string get no such check.
 */
import type { Difficulty, ResourceKey, TerrainId } from '../rules/types.ts';

export const ARMY_SLOTS = 5;
export const ARTIFACT_SLOTS = 8;
export const SPELLBOOK_COST = 500;
export const HERO_COST = 2000;
/**
 * The shipyard's text in factions.ts quotes this price in words, so the two change together.
 */
export const BOAT_COST = { gold: 1000, wood: 10 };
/** How far from its town a harbour may lie. */
export const HARBOUR = 12;
export const BF_COLS = 11;
export const BF_ROWS = 5;
export const VIEW_TILES = 14;
/** The most signs in a line of a box. */
export const BOX_LINE = 68;
/** More heroes than that, and nobody finds the one he wanted. */
export const MOST_HEROES = 5;

interface Resource {
  name: string;
  short: string;
  color: string;
  daily: number;
}

export const RESOURCES: Readonly<Record<ResourceKey, Resource>> = {
  gold: { name: 'Золото', short: 'Зол.', color: '#ffd24a', daily: 1000 },
  wood: { name: 'Дерево', short: 'Дер.', color: '#a9702e', daily: 2 },
  stone: { name: 'Камень', short: 'Кам.', color: '#a8acb4', daily: 2 },
  amber: { name: 'Янтарь', short: 'Янт.', color: '#ff8a2a', daily: 1 },
  salt: { name: 'Соль', short: 'Соль', color: '#f4f4ff', daily: 1 },
  quartz: { name: 'Кварц', short: 'Кварц', color: '#c07af0', daily: 1 },
};
/**
 * The type does not demand completeness: a resource left out here still compiles, unlike one left
 * out of RESOURCES.
 */
export const RES_ORDER: readonly ResourceKey[] = ['gold', 'wood', 'stone', 'amber', 'salt', 'quartz'];

interface Terrain {
  name: string;
  /**
   * Lower is quicker. At these rates 700 points pay for ten steps of road, seven of grass or four
   * of swamp.
   */
  moveCost: number;
  /**
   * Left out, and so undefined, on ground that costs 100 or less.
   */
  rough?: boolean;
}

export const TERRAINS: Readonly<Record<TerrainId, Terrain>> = {
  grass: { name: 'Луг', moveCost: 100 },
  dirt: { name: 'Пашня', moveCost: 100 },
  road: { name: 'Дорога', moveCost: 70 },
  sand: { name: 'Пески', moveCost: 150, rough: true },
  swamp: { name: 'Топь', moveCost: 175, rough: true },
  snow: { name: 'Снег', moveCost: 150, rough: true },
  water: { name: 'Море', moveCost: 100 },
};

/**
 * From easy to mad the purse shrinks from 1.5 to 0.5 while ratingMult climbs from 0.7 to 1.8. Only
 * easy sets truce, so readers must cope with its absence.
 */
export const DIFFICULTIES: Readonly<Record<string, Difficulty>> = {
  easy: {
    name: 'Оруженосец',
    about: 'Соседи ленятся, казна полна: отсюда победа уже видна.',
    aiDailyBonusGold: 0,
    ratingMult: 0.7,
    aiSloth: 0.45,
    purse: 1.5,
    truce: 14,
  },
  normal: {
    name: 'Лорд',
    about: 'Поровну хлеба, поровну неба: кто крепче, тому и победа.',
    aiDailyBonusGold: 0,
    ratingMult: 1,
    aiSloth: 0.12,
    purse: 1,
  },
  hard: {
    name: 'Маршал',
    about: 'Соседям деньги шлёт дядя чужой. Держись, родной!',
    aiDailyBonusGold: 400,
    ratingMult: 1.4,
    aiSloth: 0,
    purse: 0.75,
  },
  mad: {
    name: 'Последний',
    about: 'В казне дыра, а у них — гора. Песню о вас пора, ой, пора!',
    aiDailyBonusGold: 750,
    ratingMult: 1.8,
    aiSloth: 0,
    purse: 0.5,
  },
};

export const PLAYER_COLOURS: Readonly<Record<string, string>> = {
  blue: '#3f74e0',
  red: '#d8382e',
  green: '#2fa044',
  yellow: '#e8b820',
};
export const PLAYER_NAMES: Readonly<Record<string, string>> = {
  blue: 'Синие',
  red: 'Красные',
  green: 'Зелёные',
  yellow: 'Жёлтые',
};

/** So long a lord without a town keeps his heroes. */
export const HOMELESS_DAYS = 7;
