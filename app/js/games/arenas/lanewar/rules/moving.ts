/*
 * Moves units and carries out their blows. doAttack brings a unit into reach through moveToward
 * and stepTo, turns it and opens an attack; tickAttack then runs that attack down, and release
 * strikes or sends a missile. Goal and path are remembered between steps, so a way is sought again
 * only when the aim has shifted enough.
 */
import { attackLands } from './damage.ts';
import type { Game } from './game.ts';
import { DT } from './numbers.ts';
import { angleTo, atkRange, canAttack, dist, drawAggro, has, isStunned } from './query.ts';
import type { Unit } from './types.ts';

/**
 * The short way round, with a sign: from 3 to -3 it is about 0.28, not -6.
 */
const turnOf = (from: number, to: number) => Math.atan2(Math.sin(to - from), Math.cos(to - from));

/** Turns towards an angle; answers what is still missing. */
export function turn(unit: Unit, angle: number): number {
  const missing = turnOf(unit.anim.face, angle);
  const step = Math.min(Math.abs(missing), unit.base.turn);
  unit.anim.face += Math.sign(missing) * step;
  return Math.abs(missing) - step;
}

/**
 * Root stops the feet but not the blow; hex does the opposite.
 */
export const canMove = (unit: Unit): boolean =>
  unit.stats.walkSpeed > 0 && !unit.pushFx && (unit.status.length === 0 || (!isStunned(unit) && !has(unit, 'root')));
export const canStrike = (unit: Unit): boolean =>
  unit.status.length === 0 || (!isStunned(unit) && !has(unit, 'hex') && !has(unit, 'pushed'));

/**
 * Angles in radians, from about 26 to 120 degrees off the straight way, the smallest detour first.
 */
const aside = [0.45, 0.95, 1.5, 2.1] as const;

/** One step; what stands in the way is passed on the side on which it was begun. */
function stepTo(game: Game, unit: Unit, x: number, y: number): void {
  const angle = Math.atan2(y - unit.y, x - unit.x);
  unit.anim.moving = true;
  // Facing too far away, beyond about 46 degrees, it only turns and takes no step.
  if (turn(unit, angle) > 0.8) return;
  const length = Math.min(unit.stats.walkSpeed * DT, Math.hypot(x - unit.x, y - unit.y));
  const { map } = game;
  const isFree = (way: number) => {
    const [toX, toY] = [unit.x + Math.cos(way) * length, unit.y + Math.sin(way) * length];
    // Shut ground stops only those who stand on open ground; whoever is already stuck may walk
    // out.
    if (!unit.flying && !map.walkable(toX, toY) && map.walkable(unit.x, unit.y)) return false;
    game.place(unit, toX, toY);
    return true;
  };
  if (isFree(angle)) return;
  for (const away of aside) if (isFree(angle + away * unit.side)) return;
  // The new side is kept for later steps, so the unit goes round an obstacle instead of trembling
  // before it.
  unit.side = -unit.side;
  for (const away of aside) if (isFree(angle + away * unit.side)) return;
}

/** Only those who go anywhere need to know the ways; creeps keep to their lane. */
const findsWays = ({ kind, flying }: Unit) => !flying && (kind === 'hero' || kind === 'voidling' || kind === 'courier');

/**
 * True means arrived, or as near as it gets; false also covers a unit that cannot move just now.
 */
export function moveToward(game: Game, unit: Unit, x: number, y: number, tolerance = 20): boolean {
  const away = Math.hypot(x - unit.x, y - unit.y);
  if (away <= tolerance) {
    unit.anim.moving = false;
    unit.goal = undefined;
    return true;
  }
  if (!canMove(unit)) {
    unit.anim.moving = false;
    return false;
  }
  // The goal is left alone here, for tickCreep keeps its own in it.
  if (!findsWays(unit)) {
    stepTo(game, unit, x, y);
    return false;
  }
  const { goal } = unit;
  // The further away, the more the aim may shift before a new search: 200 units at a distance of
  // 1000, at most 300, at least 10.
  if (!goal || Math.hypot(goal[0] - x, goal[1] - y) > Math.max(10, Math.min(away * 0.2, 300))) {
    unit.goal = [x, y];
    unit.path = game.map.findPath(unit.x, unit.y, x, y);
  }
  // Turns already reached are dropped, but the last point stays, since arrival is measured by it.
  while (unit.path.length > 1 && Math.hypot(unit.path[0]![0] - unit.x, unit.path[0]![1] - unit.y) < 40)
    unit.path.shift();
  const [toX, toY] = unit.path[0] ?? [x, y];
  if (unit.path.length <= 1 && Math.hypot(toX - unit.x, toY - unit.y) < 8) {
    unit.anim.moving = false;
    return true; // As near as one can get.
  }
  stepTo(game, unit, toX, toY);
  return false;
}

/** Walks up and strikes; answers whether that is still what the unit does. */
export function doAttack(game: Game, unit: Unit, target: Unit): boolean {
  // False tells the caller to do something else; true means the fight goes on, even if the unit
  // just walks, turns or waits.
  if (!canAttack(game, unit, target) || unit.base.dmg[1] <= 0) return false;
  const reach = atkRange(unit, target);
  if (dist(unit, target) > reach) {
    // A blow already begun is not broken off to walk after the target; tickAttack decides whether
    // it still counts.
    if (unit.attack && !unit.attack.isDone) return true;
    if (unit.base.walkSpeed === 0) return false;
    moveToward(game, unit, target.x, target.y, reach - 8);
    return true;
  }
  unit.anim.moving = false;
  unit.goal = undefined;
  if (unit.attack || !canStrike(unit)) return true;
  if (!unit.structure && turn(unit, angleTo(unit, target)) > 0.2) return true;
  // An attack speed of 100 gives 2 and halves both wind-up and period; the period gains nothing
  // beyond 6.
  const speed = Math.max(0.2, 1 + unit.stats.attackSpeed / 100);
  unit.attack = {
    target,
    t: 0,
    point: unit.base.windUp / speed,
    period: unit.base.attackTime / Math.min(6, speed),
    isDone: false,
  };
  unit.anim.kind = 'attack';
  unit.anim.t = 0;
  if (unit.kind === 'hero' && target.kind === 'hero' && target.team !== unit.team) drawAggro(game, unit, target);
  return true;
}

export function tickAttack(game: Game, unit: Unit): void {
  // To be called only while an attack is open.
  const attack = unit.attack!;
  attack.t += DT;
  if (!attack.isDone) {
    const { target } = attack;
    // Until the blow falls, the target may slip 160 beyond reach. Afterwards nothing is called
    // off, and only the rest of the period runs.
    if (!canStrike(unit) || !canAttack(game, unit, target) || dist(unit, target) > atkRange(unit, target) + 160) {
      unit.attack = undefined;
      return;
    }
    if (attack.t < attack.point) return;
    attack.isDone = true;
    unit.lastAtkT = game.time;
    release(game, unit, target);
  }
  if (attack.t >= attack.period) unit.attack = undefined;
}

function release(game: Game, unit: Unit, target: Unit): void {
  // Striking gives away the invisible.
  if (has(unit, 'invis')) unit.status = unit.status.filter(({ invis }) => !invis);
  if (unit.base.missileSpeed === 0) {
    attackLands(game, unit, target);
    return;
  }
  game.projectiles.push({
    kind:
      unit.kind === 'hero' ? unit.heroId : unit.kind === 'tower' ? `tower${unit.team}` : unit.creepType || unit.kind,
    team: unit.team,
    src: unit,
    x: unit.x,
    y: unit.y,
    speed: unit.base.missileSpeed,
    target,
    ang: 0,
    left: 6000,
    width: 0,
    // Damage is dealt when the missile arrives, to whoever is handed over as hit.
    onHit: (hit) => attackLands(game, unit, hit),
  });
  if (unit.kind !== 'creep') game.sfx('shoot', unit.x, unit.y, { unit });
}
