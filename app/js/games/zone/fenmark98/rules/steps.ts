/*
 * Moves an actor by one step per call, straight at the goal until something holds him up, then
 * along a path kept in his mind. Callers repeat `stepTo` each tick until it answers true; progress
 * and failed searches are remembered between calls.
 */
import type { Actor } from '../records.ts';
import { pose, turnTowards } from './actors.ts';
import { away, DT } from './clock.ts';
import type { Game } from './game.ts';
import { mindOf, minds } from './mind.ts';
import { wayOn } from './near-way.ts';

// ── To walk ──

/** One step towards a point; when something is in the way, along a path. Answers whether he is there. */
export function stepTo(game: Game, a: Actor, goal: { x: number; y: number }, speed: number, near = 1.2): boolean {
  const { world } = game;
  const mind = mindOf(game, a);
  const left = away(a, goal);
  if (left < near) {
    mind.lost = 0;
    stand(a);
    return true;
  }
  // A path is dropped once the goal has moved more than 4 from where it led.
  if (mind.pathFor && away(mind.pathFor, goal) > 4) Object.assign(mind, { path: [], pathFor: null });
  const [next] = mind.path;
  const to = next ? { x: next[0], y: next[1] } : goal;
  if (
    next &&
    away(a, to) < (mind.path[1] && Math.hypot(mind.path[1][0] - next[0], mind.path[1][1] - next[1]) < 1.2 ? 0.45 : 1)
  )
    mind.path.shift();
  turnTowards(a, Math.atan2(to.y - a.y, to.x - a.x), 8);
  const before = { x: a.x, y: a.y };
  const way = Math.min(speed * DT, left);
  world.move(a, Math.cos(a.yaw) * way, Math.sin(a.yaw) * way);
  const gone = away(a, before);
  a.vx = (a.x - before.x) / DT;
  a.vy = (a.y - before.y) / DT;
  a.animT += gone;
  pose(a, speed > 2.6 ? 'run' : 'walk');
  // Covering under 35 per cent of the step counts as stuck; good steps wear that off again.
  mind.stuck = gone < way * 0.35 ? mind.stuck + DT : Math.max(0, mind.stuck - DT);
  mind.pathT -= DT;
  // Searches draw on a shared allowance, and each actor waits 2.5 seconds between his own.
  if (mind.stuck > 0.4 && mind.pathT <= 0 && game.pathsLeft > 0) {
    game.pathsLeft--;
    mind.lost++;
    Object.assign(mind, {
      path: wayOn(world, a, goal, 110),
      pathFor: { x: goal.x, y: goal.y },
      pathT: 2.5,
      stuck: 0,
    });
  }
  return false;
}

/** He has looked for a way and not got on. */
export const isStuck = (a: Actor): boolean => (minds.get(a)?.lost ?? 0) > 1;

export function stand(a: Actor): void {
  a.vx = 0;
  a.vy = 0;
  if (a.anim === 'walk' || a.anim === 'run') pose(a, 'idle');
}
