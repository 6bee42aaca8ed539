import { LEVEL_XP, TOP } from '../tables/skills.ts';
import type { Sim, SkillRecord } from './types.ts';

/** Small questions about what somebody can and has done, asked all over the rules. */
export const blank = (): SkillRecord['stats'] => ({
  homeworks: 0,
  chessGames: 0,
  chessWins: 0,
  friendsNow: 0,
  peopleMet: 0,
  friendsNoFoes: 0,
  recipesKnown: 0,
  shopSales: 0,
  paintingsSold: 0,
  priciest: 0,
  workoutMins: 0,
  punchMins: 0,
  mirrorMins: 0,
  tinkerMins: 0,
  chores: 0,
  cooked: {},
  waters: {},
  genres: {},
});

export const levelOf = (xp: number): number => {
  let level = 0;
  while (level < TOP && xp >= LEVEL_XP[level + 1]!) level++;
  return level;
};
export const level = (sim: Sim, skill: string): number => levelOf(sim.skill?.xp[skill] ?? 0);
export const hasPerk = (sim: Sim, perk: string): boolean => sim.skill?.done.includes(perk) ?? false;

export const statOf = (sim: Sim, name: string): number => {
  const value = sim.skill?.stats[name];
  return typeof value === 'number' ? value : 0;
};
export const stat = (sim: Sim, name: string, by = 1): void => {
  if (sim.skill) sim.skill.stats[name] = statOf(sim, name) + by;
};
export const setStat = (sim: Sim, name: string, value: number): void => {
  if (sim.skill) sim.skill.stats[name] = value;
};
/** A statistic with a count for each name, such as dishes cooked. */
export const tally = (sim: Sim, name: string, key: string, by = 0): number => {
  const record = sim.skill?.stats[name];
  if (typeof record !== 'object') return 0;
  if (by) record[key] = (record[key] ?? 0) + by;
  return record[key] ?? 0;
};

/** Deeds that wishes and dreams ask for. */
export const bump = (sim: Sim, key: string, by = 1): void => {
  const deeds = sim.wish?.memo.deeds;
  if (deeds) deeds[key] = (deeds[key] ?? 0) + by;
};
/** A kind of deed has been done now: whoever promised to leave it alone has failed. */
export const mark = (sim: Sim, key: string): void => {
  const memo = sim.wish?.memo;
  if (memo) memo.last[key] = memo.now;
};
