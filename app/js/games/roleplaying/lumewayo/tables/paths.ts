/**
 * Defines the three paths and two races of heroes, with their texts, starting numbers and the
 * choices for a hero's looks. The tables are keyed by PathId or RaceId, so a new path or race does
 * not compile until each of them has an entry. Items and abilities are tied in by plain string
 * ids, which the compiler does not check.
 */
export type PathId = 'bulwark' | 'sparkwright' | 'mendwell';
export type RaceId = 'human' | 'kitsel';
type Growth = readonly [first: number, gain: number];

export interface PathDef {
  name: string;
  about: string;
  resource: string;
  /** Built up by fighting instead of spent from a pool. */
  isRage: boolean;
  colour: string;
  /** How far the plain attack reaches. */
  reach: number;
}
export const PATHS: Readonly<Record<PathId, PathDef>> = {
  bulwark: {
    name: 'Заслон',
    about: 'стоит впереди, чтобы остальным было видно только спину. спина надёжная',
    resource: 'rage',
    isRage: true,
    colour: '#e0584a',
    reach: 2.6,
  },
  sparkwright: {
    name: 'Искровик',
    about: 'бьёт током издалека и очень извиняется, если задел выключатель',
    resource: 'Заряд',
    isRage: false,
    colour: '#5ab8ff',
    reach: 20,
  },
  mendwell: {
    name: 'Латальщик',
    about: 'чинит людей. один тоже справится, просто дольше и с чаем',
    resource: 'Нитки',
    isRage: false,
    colour: '#6adf9a',
    reach: 15,
  },
};
/**
 * Keeps the order in which PATHS is written, and the cones in the item table are built in that
 * order. The cast is needed because Object.keys only promises strings.
 */
export const PATH_IDS = Object.keys(PATHS) as PathId[];
/**
 * `pool` is absent for the bulwark, whose resource is built up by fighting, so readers must allow
 * for undefined.
 */
export const PATH_STATS: Readonly<Record<PathId, { hp: Growth; atk: Growth; def: Growth; pool?: Growth }>> = {
  bulwark: { hp: [160, 34], atk: [15, 3.4], def: [30, 6] },
  sparkwright: { hp: [132, 23], atk: [18, 4.4], def: [14, 3], pool: [100, 14] },
  mendwell: { hp: [125, 26], atk: [15, 3.6], def: [18, 4], pool: [120, 16] },
};
export const PATH_CONE: Readonly<Record<PathId, string>> = {
  bulwark: 'cone_b1',
  sparkwright: 'cone_s1',
  mendwell: 'cone_m1',
};
/**
 * The third cone of each path, made with level 6 and quality 3; the fourth has level 9 and quality
 * 4.
 */
export const PATH_CONE3: Readonly<Record<PathId, string>> = {
  bulwark: 'cone_b3',
  sparkwright: 'cone_s3',
  mendwell: 'cone_m3',
};
export const PATH_CONE4: Readonly<Record<PathId, string>> = {
  bulwark: 'cone_b4',
  sparkwright: 'cone_s4',
  mendwell: 'cone_m4',
};

/**
 * `racial` must match the id of the ability listed under that race.
 */
export const RACES: Readonly<Record<RaceId, { name: string; about: string; racial: string }>> = {
  human: {
    name: 'Человек',
    about: 'просыпается в общежитии на перроне. умеет собраться, когда надо, и ещё раз, когда не надо',
    racial: 'r_focus',
  },
  kitsel: {
    name: 'Китсель',
    about: 'уши, хвост и смена на складе с шести утра. очень быстро уходит в сторону',
    racial: 'r_dash',
  },
};
export const RACE_IDS = Object.keys(RACES) as RaceId[];
export const START_ZONE: Readonly<Record<RaceId, string>> = { human: 'base', kitsel: 'supply' };

/** What one picks from when a hero is made. */
export const LOOK = {
  skin: ['#ffe4d0', '#f4c8a4', '#d89c70', '#a86c48', '#7a4a34', '#d8d0e4'],
  hair: ['#2a2026', '#6a4028', '#c87838', '#f0d080', '#e8e8f4', '#d84a6a', '#5a78d8', '#58b89a', '#a068d0'],
  coat: ['#e8ecf4', '#e0584a', '#3a6ac8', '#2a9a7a', '#e0a030', '#7a4ab8', '#4a5468', '#e888b0'],
  hairs: 8,
  faces: 8,
  ears: 3,
  tails: 3,
} as const;
