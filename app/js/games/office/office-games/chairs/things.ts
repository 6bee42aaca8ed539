/*
 * Holds fixed data for a game with obstacles and items: sizes, points, the size of the view and
 * door-plate texts.
 */
import type { TextPair } from '#shell/texts.ts';
import type { Point } from '../frame/office-game.ts';

/** Sizes in pixels; a thing's place is its top left corner. */
export const obstacleSizes = {
  cabinet: [34, 30],
  plant: [26, 26],
  copier: [38, 34],
  boxes: [30, 28],
  colleague: [22, 22],
  puddle: [40, 26],
  papers: [36, 26],
} as const;
/**
 * Taken from the keys of the size table, so an obstacle without a size is not a valid type.
 */
export type ObstacleType = keyof typeof obstacleSizes;
export interface Obstacle extends Point {
  type: ObstacleType;
  /** Sideways: who walks does not look. */
  vx: number;
}

export const itemPoints = { folder: 20, doughnut: 35, stapler: 50, coffee: 30 } as const;
export type ItemType = keyof typeof itemPoints;
export interface Item extends Point {
  type: ItemType;
  points: number;
}

export const view = { width: 360, height: 370 };

/**
 * Each pair is Russian first, then English.
 */
export const departments: readonly TextPair[] = [
  ['КАНЦЕЛЯРИЯ', 'FRONT OFFICE'],
  ['БУХГАЛТЕРИЯ', 'ACCOUNTS'],
  ['АРХИВ', 'RECORDS'],
  ['ОТДЕЛ СБЫТА', 'SALES'],
  ['СЕРВЕРНАЯ', 'SERVER ROOM'],
  ['ДИРЕКЦИЯ', 'MANAGEMENT'],
];
