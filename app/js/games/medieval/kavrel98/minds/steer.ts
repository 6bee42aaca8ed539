/*
 * Leads a walker along a planned route to a goal, one steering per call, and answers null on
 * arrival. The path, the goal it was planned for and the measure of progress live on the walker's
 * brain between calls. Searches share a small budget per frame, and whoever gets none follows his
 * old path or heads straight for the goal.
 */
import { farFrom, turnTo, wrapAngle } from '../core.ts';
import { of, route, type WayOptions } from '../move/nav.ts';
import type { World } from '../move/world.ts';
import type { Beast, Brain, Person, Place, Side, Spot, State, Steering } from '../types.ts';

export interface SteerOptions {
  walk?: boolean;
  sprint?: boolean;
  reach?: number;
  avoid?: WayOptions['avoid'];
}
type Walker = {
  mv: Person['mv'];
  brain?: { path?: Spot[] | null; goal?: Spot | null; stuck?: number } | undefined;
  team?: Side | undefined;
};

/** Searches that may begin in one frame: the others wait for the next one. */
const budget = { time: -1, left: 0 };
const perFrame = 3;

function mayPlan({ time }: State): boolean {
  // The first call with a new S.time refills the budget, so all callers in a frame must pass the
  // same time.
  if (budget.time !== time) Object.assign(budget, { time, left: perFrame });
  return budget.left-- > 0;
}

/** Leads somebody to a goal; nothing once he is there. */
export function steer(
  who: Person | Beast | Walker,
  goal: Spot,
  dt: number,
  S: State,
  W: World,
  { walk = false, sprint = false, reach = 0.8, avoid }: SteerOptions = {},
): Steering | null {
  const { mv } = who;
  const brain = (who.brain ?? {}) as Brain;
  if (farFrom(mv.pos, goal) < reach) {
    brain.path = null;
    return null;
  }
  mv.walk = walk;
  const far = brain.goal ? Math.hypot(brain.goal[0] - goal[0], brain.goal[1] - goal[1]) : Number.POSITIVE_INFINITY;
  // The tolerance grows with distance: at 10 away the goal may shift by 2.4 before a new search is
  // wanted.
  const isStale = !brain.path || far > 1.2 + 0.12 * farFrom(mv.pos, goal);
  if (isStale && mayPlan(S)) {
    const team = 'team' in who ? who.team : undefined;
    const found = route(of(W), [mv.pos[0], mv.pos[2]], goal, { side: team, ...(avoid && { avoid }) });
    brain.path = found.pts.length ? found.pts : [goal];
    brain.goal = [...goal];
    brain.stuck = 0;
  }
  const path = brain.path ?? [goal];
  // The last point is never dropped, so there is still something to head for until the goal is
  // within reach.
  while (path.length > 1 && farFrom(mv.pos, path[0]!) < 0.55) path.shift();
  const next = path[0] ?? goal;
  const yaw = Math.atan2(next[0] - mv.pos[0], mv.pos[2] - next[1]);
  unstick(brain, next, mv.pos, dt);
  const off = Math.abs(wrapAngle(yaw - mv.yaw));
  // Slows down for sharp turns, and after 0.8 seconds without progress sidesteps, changing sides
  // each second.
  return {
    fwd: off > 1.4 ? 0.15 : off > 0.7 ? 0.55 : 1,
    side: (brain.stuck ?? 0) > 0.8 ? (Math.floor(S.time) % 2 ? 0.9 : -0.9) : 0,
    yaw: turnTo(mv.yaw, yaw, 7 * dt),
    sprint,
  };
}

/** Whoever comes no nearer to his next point for a while asks for another way: one can also run along a wall for ever. */
function unstick(brain: Brain, next: Spot, pos: Place, dt: number): void {
  const d = farFrom(pos, next);
  const isNew = !brain.next || brain.next[0] !== next[0] || brain.next[1] !== next[1];
  // Progress is counted from the last mark: with least at 5 he must come below 4.7 to reset the
  // clock, however slowly.
  if (isNew || d < (brain.least ?? 0) - 0.3) {
    brain.next = [...next];
    brain.least = d;
    brain.stuck = 0;
    return;
  }
  brain.stuck = (brain.stuck ?? 0) + dt;
  if (brain.stuck > 2.2) {
    // Without a path the next call to steer counts as stale and asks for a new search.
    brain.path = null;
    brain.stuck = 0;
    delete brain.next;
  }
}
