/*
 * Turns experience into levels and levels into a hero's base values. giveXp changes the sheet and
 * calls levelUp for each level gained, which rebuilds the hero through initHero and puts the
 * running fight back.
 */
import { clamp } from '#lib/numbers.ts';
import { PATH_STATS, PATHS } from '../tables/paths.ts';
import { resMax, stat } from './auras.ts';
import { FIGHT, MAX_LEVEL } from './base.ts';
import type { Hero } from './records.ts';
import { xpNeed } from './sheet.ts';
import type { World } from './world.ts';

/** What a hero is worth at a level, and a fresh start for everything of a fight. */
export function initHero(hero: Hero, level: number): void {
  // Zero and NaN become 1, and 2.7 becomes 2.
  const lvl = clamp(Math.floor(level) || 1, 1, MAX_LEVEL);
  const { hp, atk, def, pool = [0, 0] } = PATH_STATS[hero.path];
  // A pair of 100 and 12 gives 124 at level 3.
  const at = ([first, gain]: readonly [number, number]) => first + gain * (lvl - 1);
  const base = { hp: at(hp), atk: at(atk), def: at(def), pool: at(pool) };
  Object.assign(hero, { lvl, base, hp: base.hp, res: PATHS[hero.path].isRage ? 0 : base.pool });
  hero.energy = lvl >= FIGHT.ultimate ? FIGHT.energy : 0;
  Object.assign(hero, { target: 0, attacking: false, swingAt: 0, gcdUntil: 0, cds: {}, cast: null, auras: [] });
  Object.assign(hero, { dead: false, sit: false, inCombat: false, combatAt: -9999, spendAt: -9999 });
  hero.dash = null;
}

export function levelUp(world: World, hero: Hero): void {
  // Saved because initHero wipes them; they return before health is filled, so that auras count
  // towards maxHp.
  const { res, energy, cds, target, attacking, inCombat, combatAt, auras, swingAt, gcdUntil, cast } = hero;
  initHero(hero, hero.sheet.lvl);
  Object.assign(hero, { cds, target, attacking, inCombat, combatAt, auras, swingAt, gcdUntil, cast });
  hero.hp = stat(hero, 'maxHp');
  hero.res = PATHS[hero.path].isRage ? res : resMax(hero);
  hero.energy = Math.max(energy, hero.energy);
  world.emit('levelUp', hero.uid, { lvl: hero.lvl });
}

export function giveXp(world: World, hero: Hero, xp: number, isKill = false, src = 0): void {
  const { sheet } = hero;
  if (xp <= 0 || sheet.lvl >= MAX_LEVEL) return;
  // Rest doubles kills only while it lasts: 50 xp with 30.6 rested pays 80 and leaves 0.6.
  const rested = isKill ? Math.min(xp, Math.floor(sheet.rested)) : 0;
  sheet.rested -= rested;
  sheet.xp += xp + rested;
  world.emit('xp', hero.uid, { v: xp + rested, rested, src });
  // One large gift can bring several levels, and the remainder carries over.
  while (sheet.lvl < MAX_LEVEL && sheet.xp >= xpNeed(sheet.lvl)) {
    sheet.xp -= xpNeed(sheet.lvl);
    sheet.lvl++;
    levelUp(world, hero);
  }
  if (sheet.lvl >= MAX_LEVEL) sheet.xp = 0;
}
