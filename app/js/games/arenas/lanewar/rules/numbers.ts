/** Seconds of one step of the match. */
export const DT = 1 / 30;
/** Side of the land in units of the world. */
export const MAP = 16_000;
export const CELL = 50;
export const GRID = MAP / CELL;
export const SLOT = 100;
export const SN = MAP / SLOT;
/** Side of a bucket in which units are found, and buckets along a side. */
export const HASH = 500;
export const HN = MAP / HASH;
export const TOWER_RANGE = 630;
export const LANES = ['top', 'mid', 'bot'] as const;
export type LaneName = (typeof LANES)[number];
export const MAX_LEVEL = 25;
/** The whole experience after which a level is left. */
export const XP_TABLE: readonly number[] = Array.from({ length: MAX_LEVEL + 1 }, (_, level) =>
  Math.round(130 * level + 38 * level * level),
);
export const BUYBACK_CD = 480;
/** Seconds before the horn in which one shops and quarrels. */
export const COUNTDOWN = 20;
