/*
 * Answers what an attack needs before and while it runs: how far it reaches, whether the worn
 * weapon suits it, and whether an arrow or a thrown piece can be spent. Equipment is mostly read
 * through the computed hero.st, so emptying a slot calls for recalc. Whirl and leap advance step
 * by step and keep their progress on the Action.
 */
import { activeHands, skillById, skillLevel } from './character.ts';
import { msg, overhead, sfx } from './events.ts';
import { meleeHit, reachOf } from './fights.ts';
import { enemiesNear, tryMove } from './figures.ts';
import { baseOf } from './items.ts';
import { sval } from './power.ts';
import { recalc } from './recalc.ts';
import { angleTo, away } from './space.ts';
import type { Action, Ent, Game, Hero, Skill } from './types.ts';

export function range(one: Ent, id: string): number {
  const skill = skillById(id);
  if (!skill) return 1;
  const isRanged = one.kind === 'hero' && one.st.ranged;
  if (id === 'attack') return isRanged ? 18 : reachOf(one);
  if (id === 'throw') return 15;
  if (skill.kind === 'strike') return skill.leap ? 8.5 : skill.whirl ? 99 : reachOf(one);
  if (skill.kind === 'shot') return skill.strafe ? 99 : 18;
  if (skill.kind === 'throw') return 15;
  // A hero without points in the skill counts as level 1, as does a monster; a range of 10 gives
  // 9.
  if (skill.kind === 'stream')
    return 0.9 * sval(skill, 'range', one.kind === 'hero' ? Math.max(1, skillLevel(one, id)) : 1);
  if (skill.kind === 'corpse') return 13;
  if (skill.kind === 'summon') return skill.corpse ? 13 : 99;
  return 99;
}

export function weaponOk(hero: Hero, skill: Skill): boolean {
  const { rb, ranged, throwable } = hero.st;
  const [, left] = activeHands(hero.char);
  const shield = hero.char.equip[left];
  switch (skill.weapon) {
    case 'bow':
      return ranged;
    case 'throw':
      return throwable;
    case 'spear':
      return rb?.type === 'spear' || rb?.type === 'javelin' || rb?.type === 'polearm';
    case 'melee':
      return !ranged;
    case 'shield':
      return shield !== undefined && baseOf(shield).type === 'shield';
    default:
      return true;
  }
}

export function useAmmo(game: Game, hero: Hero, count = 1): boolean {
  if (!hero.st.ranged) return true;
  const { ammo } = hero.st;
  if (!ammo?.qty || ammo.qty <= 0) {
    overhead(game, 'Нет стрел');
    return false;
  }
  // Count may exceed what is left: 2 arrows and a count of 3 end at 0, and the call still returns
  // true.
  ammo.qty -= count;
  if (ammo.qty <= 0) {
    ammo.qty = 0;
    msg(game, 'Колчан пуст', 'red');
  }
  return true;
}

export function useThrown(game: Game, hero: Hero): boolean {
  const { rh } = hero.st;
  if (!rh?.qty || rh.qty <= 0) {
    overhead(game, 'Нечего бросить');
    return false;
  }
  if (--rh.qty > 0) return true;
  const { equip } = hero.char;
  // Slots are matched by the very object, so another stack in the second hand set stays. The last
  // piece still counts as thrown, hence true below.
  for (const slot of ['rh', 'rh2'] as const) if (equip[slot] === rh) delete equip[slot];
  msg(game, 'Метательное оружие закончилось', 'red');
  recalc(game);
  return true;
}

export function nearestInReach(game: Game, one: Ent, reach: number): Ent | undefined {
  let best: Ent | undefined;
  for (const enemy of enemiesNear(game, one.x, one.y, reach + 0.4, one.team)) {
    // Folds the turn into -π to π, so facing 3 and an enemy at -3 are 0.28 apart and not 6. From
    // 1.2 radians to either side, an enemy is passed over.
    const turn = Math.abs(((angleTo(one, enemy.x, enemy.y) - one.dir + Math.PI * 5) % (Math.PI * 2)) - Math.PI);
    if (turn < 1.2 && (!best || away(one, enemy.x, enemy.y) < away(one, best.x, best.y))) best = enemy;
  }
  return best;
}

export function whirlStep(game: Game, one: Ent, act: Action, dt: number): void {
  const [x, y] = [act.wx ?? one.x, act.wy ?? one.y];
  const left = away(one, x, y);
  if (left > 0.2) {
    const step = Math.min(left, 6.5 * dt);
    const isFree = tryMove(game, one, one.x + ((x - one.x) / left) * step, one.y + ((y - one.y) / left) * step);
    if (!isFree) act.t = act.dur;
  } else act.t = act.dur;
  // Runs on the closing step too, since arriving or being blocked only sets act.t.
  act.tick = (act.tick ?? 0) - dt;
  if (act.tick > 0) return;
  act.tick = 0.18;
  sfx(game, 'whirl', one.x, one.y);
  act.hitCd ??= new Map();
  for (const enemy of enemiesNear(game, one.x, one.y, 1.7, one.team)) {
    // Blows fall about every 0.18, but the same enemy waits 0.45: struck at 0, skipped at 0.18 and
    // 0.36, struck again at 0.54.
    if ((act.hitCd.get(enemy.id) ?? -1) > game.time) continue;
    act.hitCd.set(enemy.id, game.time + 0.45);
    meleeHit(game, one, enemy, { ed: act.ed ?? 0, reach: 1.9 });
  }
}

/** Over everything that lies between; the landing is the action's last moment. */
export function leapStep(one: Ent, act: Action): void {
  // The flight takes 85% of the duration: with dur 1, the leaper reaches the goal at 0.85 and
  // stays there.
  const share = Math.min(1, act.t / (act.dur * 0.85));
  one.x = act.sx! + (act.wx! - act.sx!) * share;
  one.y = act.sy! + (act.wy! - act.sy!) * share;
}
