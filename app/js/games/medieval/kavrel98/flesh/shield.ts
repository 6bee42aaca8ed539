import { clamp, ease } from '#lib/numbers.ts';
import type { Fighter, GuardDir, Place } from '../types.ts';
import { add, blend, handOf, sum, unit, view } from './blade.ts';

export const SHIELD_R = 0.3;
/** Seconds until it is up; three times as long with missiles in it. */
export const SHIELD_UP = 0.22;

/** Where its middle is and where it looks, forward, right and up from the eye. */
export const SHIELD_GUARDS: Readonly<Record<GuardDir, readonly [c: Place, n: Place]>> = {
  right: [
    [0.4, 0.17, -0.32],
    [0.72, 0.69, 0],
  ],
  left: [
    [0.4, -0.26, -0.3],
    [0.74, -0.67, 0],
  ],
  up: [
    [0.36, -0.05, -0.02],
    [0.62, 0, 0.78],
  ],
  down: [
    [0.4, -0.08, -0.6],
    [0.8, 0, -0.6],
  ],
};

export interface Disc {
  c: Place;
  n: Place;
  r: number;
}

export const riseTime = (f: Pick<Fighter, 'shieldLoad'>): number => SHIELD_UP * (f.shieldLoad > 0 ? 3 : 1);

/** `shown` in the player's own view, where it is held a little higher. */
export function shieldDisc(f: Fighter, shown = false): Disc {
  const basis = view(f);
  const k = handOf(f);
  const l = shown ? 1 : 0;
  const { eye } = f.aim;
  const rest = {
    c: add(eye, sum(basis, 0.2 + 0.1 * l, -0.32 * k, -0.58 + 0.12 * l)),
    n: unit(sum(basis, 0.55, -0.83 * k, 0)),
  };
  if (!f.guard || f.act) return { ...rest, r: SHIELD_R };
  const swap: Readonly<Record<GuardDir, GuardDir>> = { left: 'right', right: 'left', up: 'up', down: 'down' };
  const placed = (dir: GuardDir) => {
    const [c, n] = SHIELD_GUARDS[k > 0 ? dir : swap[dir]];
    return { c: add(eye, sum(basis, c[0], c[1] * k, c[2])), n: unit(sum(basis, n[0], n[1] * k, n[2])) };
  };
  let to = placed(f.guard.dir);
  if (f.guard.prev && f.guard.sw < 1) {
    const from = placed(f.guard.prev);
    to = { c: blend(from.c, to.c, f.guard.sw), n: unit(blend(from.n, to.n, f.guard.sw)) };
  }
  const raised = ease(clamp(f.guard.t / riseTime(f)));
  return { c: blend(rest.c, to.c, raised), n: unit(blend(rest.n, to.n, raised)), r: SHIELD_R };
}
