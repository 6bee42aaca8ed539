/** Steps of the match a second, and the seconds of one. */
export const TICK = 30;
export const DT = 1 / 30;
/** The square map in its own units, and the cells in which one may walk or not. */
export const MAP = 14000;
export const CELL = 100;
export const GRID = 140;
/** Buckets in which units find each other. */
export const HASH = 500;
export const HASH_N = Math.ceil(MAP / HASH);
/** Cells of what a team sees. */
export const VIS_CELL = 200;
export const VIS_N = MAP / VIS_CELL;

export const XP_TABLE: readonly number[] = [
  0, 280, 660, 1140, 1720, 2400, 3180, 4060, 5040, 6120, 7300, 8580, 9960, 11440, 13020, 14700, 16480, 18360,
];
