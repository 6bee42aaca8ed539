/*
 * Starts timed actions of a figure and carries them on step by step. `startAct` sets the action,
 * its animation and the direction, and drops the path; `updateAct` moves the clock, fires `run` at
 * each due moment and calls `after` at the end. Callbacks may replace `one.act`, so it is compared
 * with the action at hand before going on.
 */
import type { Action, Animation, Ent, Game } from './types.ts';
import { leapStep, whirlStep } from './weapons.ts';

export interface ActSpec extends Partial<Omit<Action, 't' | 'fired'>> {
  anim: Animation['n'];
  dur: number;
  x?: number;
  y?: number;
}

export function startAct(one: Ent, { anim, x, y, ...spec }: ActSpec): Action {
  const act: Action = { t: 0, fired: 0, ...spec };
  const to = spec.target && !spec.target.dead ? spec.target : x !== undefined && y !== undefined ? { x, y } : undefined;
  if (to && (to.x !== one.x || to.y !== one.y)) one.dir = Math.atan2(to.y - one.y, to.x - one.x);
  one.act = act;
  one.path = null;
  one.anim = { n: anim, t: 0, dur: spec.dur };
  return act;
}

export function updateAct(game: Game, one: Ent, dt: number): void {
  const { act, fx } = one;
  if (!act || fx.freeze > 0 || fx.stun > 0) return;
  act.t += fx.chill > 0 ? dt * 0.6 : dt;
  one.anim.t = act.t;
  if (act.target && !act.target.dead && !act.lockDir) one.dir = Math.atan2(act.target.y - one.y, act.target.x - one.x);
  if (act.whirl) {
    whirlStep(game, one, act, dt);
    if (one.act !== act) return;
  }
  if (act.leap) leapStep(one, act);
  const moments = act.hitTimes ?? [act.fireAt ?? 0.5];
  // Moments are shares of the duration: 0.4 and 0.8 of half a second fall at 0.2 and 0.4. One long
  // step can fire both.
  while (one.act === act && act.fired < moments.length && act.t >= moments[act.fired]! * act.dur) {
    act.fired++;
    act.run?.(game, one, act, act.fired - 1);
  }
  if (one.act !== act || act.t < act.dur) return;
  // Cleared before `after`, which may thus start the next action.
  one.act = null;
  if (one.anim.n !== 'death') one.anim = { n: 'idle', t: 0, dur: 1 };
  act.after?.(game, one);
}
