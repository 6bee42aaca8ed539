import { CHAMP_ORDER, CHAMPS } from './champions.ts';
import { BOT_CHAT, BOT_NAMES } from './chat.ts';
import { CELL, DT, GRID, HASH, HASH_N, MAP, TICK, VIS_CELL, VIS_N, XP_TABLE } from './constants.ts';
import { ITEMS, PCT_STATS, SHOP_TABS, STAT_NAMES } from './items.ts';
import { STR } from './strings.ts';
import { MINIONS, MONSTERS, SPELL_ORDER, SPELLS, TOWER, TOWER_HP } from './units.ts';

/** All tables of the game in one record. */
export const DATA = {
  TICK,
  DT,
  MAP,
  CELL,
  GRID,
  HASH,
  HASH_N,
  VIS_CELL,
  VIS_N,
  XP_TABLE,
  CHAMPS,
  CHAMP_ORDER,
  ITEMS,
  SHOP_TABS,
  STAT_NAMES,
  PCT_STATS,
  SPELLS,
  SPELL_ORDER,
  MINIONS,
  TOWER,
  TOWER_HP,
  MONSTERS,
  BOT_NAMES,
  BOT_CHAT,
  STR,
} as const;
