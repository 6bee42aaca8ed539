/*
 * Puts statuses on units, runs them down and moves those who are thrown. `stun`, `slow` and `push`
 * all go through `addStatus`, which interrupts the unit where needed and works out its stats anew.
 * `tickStatus` takes off one `DT` per call and does not call `recalc` itself; its answer tells the
 * caller that the stats may be out of date. A throw lives in two places, the `pushed` status and
 * `pushFx`, which `movePushed` follows step by step.
 */
import type { StatusTag } from '../tables/statuses.ts';
import { damage } from './damage.ts';
import type { Game } from './game.ts';
import { DT } from './numbers.ts';
import { interrupt } from './orders.ts';
import { isImmune } from './query.ts';
import { recalc } from './stats.ts';
import type { Status, Unit } from './types.ts';

/** Puts a status on a unit, or refreshes the one it has; nothing when it is refused. */
export function addStatus(game: Game, unit: Unit, s: Partial<Status>): Status | undefined {
  if (unit.dead) return undefined;
  // The same tag from two sources makes two statuses, unless it is `unique` or names no source.
  // Without a tag there is nothing to refresh, and a new one is added.
  const known =
    s.tag !== undefined
      ? unit.status.find(({ tag, src }) => tag === s.tag && (s.unique || s.src === undefined || src === s.src))
      : undefined;
  if (known) {
    const { t, dur } = known;
    const { t: length = 1, ...rest } = s;
    // The longer time wins: with 1.2 seconds left, a new 3 makes 3, while a new 0.5 changes
    // nothing.
    Object.assign(known, rest, { t: Math.max(t, length), dur: s.dur ?? dur });
    recalc(game, unit);
    return known;
  }
  if (s.debuff && !s.pierce && isImmune(unit)) return undefined;
  const made: Status = { ...s, t: s.t ?? 1, dur: s.t ?? 1 };
  unit.status.push(made);
  // A hard interruption also drops a pending cast order; after a hex or a push the order stays.
  if (made.stun || made.cyclone || made.maw) interrupt(game, unit, true);
  else if (made.hex || made.pushed) interrupt(game, unit, false);
  recalc(game, unit);
  return made;
}

/** Answers whether one has ended. */
export function tickStatus(game: Game, unit: Unit): boolean {
  let hasEnded = false;
  // Backwards, so that taking one out does not make the loop skip another.
  for (let at = unit.status.length - 1; at >= 0; at--) {
    const status = unit.status[at];
    if (!status) continue; // The unit fell, and all its statuses with it.
    if (status.dps && !unit.dead) {
      // This may kill the unit, which is why `dead` is asked again below.
      damage(game, game.unitById(status.src), unit, status.dps * DT, status.dtype ?? 'mag', {
        dot: true,
        quiet: true,
        nonLethal: status.nonLethal,
        pierce: status.pierce,
      });
    }
    if (status.regenPct && !unit.dead) {
      const share = (status.regenPct / 100) * DT;
      unit.hp = Math.min(unit.maxHp, unit.hp + unit.maxHp * share);
      unit.mp = Math.min(unit.maxMp, unit.mp + unit.maxMp * share);
      // Ends early once both health and mana are full.
      if (unit.hp >= unit.maxHp && unit.mp >= unit.maxMp) status.t = 0;
    }
    status.tick?.(game, unit, status);
    status.t -= DT;
    // Taking off `DT` many times leaves tiny remainders; without the margin a status could last
    // one step too long.
    if (status.t > 1e-9) continue;
    // Looked up anew, since damage or `tick` may have changed the list. If the status is gone
    // already, its `onEnd` is not called here.
    const index = unit.status.indexOf(status);
    if (index < 0) continue;
    // Taken out first, so that `onEnd` finds the unit without it.
    unit.status.splice(index, 1);
    hasEnded = true;
    status.onEnd?.(game, unit, status);
  }
  return hasEnded;
}

/**
 * `more` is spread last and can replace any of these values, even the tag.
 */
export const stun = (game: Game, src: Unit, unit: Unit, seconds: number, more: Partial<Status> = {}): void =>
  void addStatus(game, unit, { tag: 'stun', src: src.id, t: seconds, stun: true, debuff: true, ...more });

/**
 * `share` is given as a positive number: 0.4 leaves 60 per cent of the speed.
 */
export const slow = (
  game: Game,
  src: Unit,
  unit: Unit,
  share: number,
  seconds: number,
  tag: StatusTag = 'slow',
): void => void addStatus(game, unit, { tag, src: src.id, t: seconds, walkShare: -share, debuff: true });

/** Takes away what harms. */
export function cleanse(game: Game, unit: Unit): void {
  // A debuff with `pierce` stays. `onEnd` is not called for those taken away.
  unit.status = unit.status.filter(({ debuff, pierce }) => !debuff || pierce);
  recalc(game, unit);
}

/** Throws a unit somewhere, whatever it wanted. */
export function push(game: Game, unit: Unit, angle: number, distance: number, duration: number): void {
  if (unit.structure || unit.dead || isRooted(unit)) return;
  interrupt(game, unit, false);
  const [sx, sy] = [unit.x, unit.y];
  // Start and end are fixed now. A second throw in flight begins at the present place and replaces
  // the first.
  unit.pushFx = {
    sx,
    sy,
    ex: sx + Math.cos(angle) * distance,
    ey: sy + Math.sin(angle) * distance,
    t: 0,
    dur: duration,
  };
  addStatus(game, unit, { tag: 'pushed', unique: true, t: duration, pushed: true });
}

/** What has no legs is not thrown either. */
const isRooted = ({ base, kind }: Unit) => base.walkSpeed === 0 && kind !== 'hero';

export function movePushed(game: Game, unit: Unit): void {
  // To be called only while `pushFx` is set.
  const fx = unit.pushFx!;
  fx.t += DT;
  // After 0.2 of 0.5 seconds the unit is 0.4 of the way along.
  const share = Math.min(1, fx.t / fx.dur);
  const [x, y] = [fx.sx + (fx.ex - fx.sx) * share, fx.sy + (fx.ey - fx.sy) * share];
  // Over trees and ditches one flies; one comes down where one can stand.
  game.place(unit, Math.max(300, Math.min(15_700, x)), Math.max(300, Math.min(15_700, y)));
  if (share < 1) return;
  unit.pushFx = undefined;
  // The flight may end in a tree or a ditch, so the unit is moved to the nearest free ground.
  game.place(unit, ...game.map.nearestWalkable(unit.x, unit.y));
}
