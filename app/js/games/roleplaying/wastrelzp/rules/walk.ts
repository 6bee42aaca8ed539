/*
 * Moves bodies about. `goTo` and `stopMove` change only speed and facing; `moveBody` then turns
 * the speed into a new place, with walls, water and ground having their say. So steering alone
 * brings nobody anywhere. `makeWay` stands apart: it shifts people out of the player's way
 * directly, without touching their speed.
 */
import { WATER_Y } from '../land/map.ts';
import type { Actor } from './actor.ts';
import { approach, G, turnTo, yawOf } from './core.ts';
import type { Game } from './game.ts';

/** Feet of somebody who swims: the head stays out. */
const draught = 1.35;

/** The height at which somebody swims where he is, or nothing where he can stand. */
export function waterSwim({ cell }: Game, { x, z, y }: Pick<Actor, 'x' | 'y' | 'z'>): number | undefined {
  if (!cell.exterior) return undefined;
  return cell.cw.groundAt(x, z, Math.max(y, WATER_Y - draught)) < WATER_Y - draught ? WATER_Y - draught : undefined;
}

/** One step of a body: walls stop it, floors carry it, and what is not carried falls. */
export function moveBody(game: Game, actor: Actor, dt: number): void {
  const { cw } = game.cell;
  // Flyers pass by walls, water and gravity alike.
  if (actor.flying) {
    actor.x += actor.vx * dt;
    actor.y += actor.vy * dt;
    actor.z += actor.vz * dt;
    return;
  }
  const length = Math.hypot(actor.vx, actor.vz) * dt;
  // Long ways are cut into pieces of at most 0.3, so that a quick body does not jump over a wall:
  // speed 10 for 0.05 makes 0.5, thus two pieces of 0.25.
  const parts = Math.max(1, Math.ceil(length / 0.3));
  for (let part = 0; part < parts; part++) {
    const [x, z] = [actor.x + (actor.vx * dt) / parts, actor.z + (actor.vz * dt) / parts];
    [actor.x, actor.z] = cw.pushOut(x, z, actor.radius, actor.y, actor.y + actor.height * 0.92);
  }
  const { map } = game.world;
  if (game.cell.exterior) {
    actor.x = Math.min(map.x1 - 12, Math.max(map.x0 + 12, actor.x));
    actor.z = Math.min(map.z1 - 12, Math.max(map.z0 + 12, actor.z));
  }
  const swim = waterSwim(game, actor);
  // A body higher above the water goes on falling until it is near. Leaving here with `vy` at 0
  // means that a fall into water does not hurt.
  if (swim !== undefined && actor.y <= swim + 0.3) {
    actor.swim = true;
    actor.vy = 0;
    actor.y = approach(actor.y, swim, 3 * dt);
    return;
  }
  actor.swim = false;
  const ground = cw.groundAt(actor.x, actor.z, actor.y);
  actor.vy -= G * dt;
  const y = actor.y + actor.vy * dt;
  // Within 0.35 of the ground a slow fall counts as standing, which keeps feet on stairs and
  // slopes going down. A rising body is never down, or a jump would end at once.
  const isDown = actor.vy <= 0 && (y <= ground || (actor.y - ground < 0.35 && actor.vy > -3));
  if (!isDown) {
    actor.y = y;
    return;
  }
  // Kept before `vy` is cleared, for the blow below.
  const fall = -actor.vy;
  // Small steps are climbed smoothly.
  actor.y = ground > actor.y ? Math.min(ground, actor.y + Math.max(2.2, length * 4) * dt * 3) : ground;
  if (actor.y < ground - 0.5) actor.y = ground;
  actor.vy = 0;
  // Landing at 12 gives (12 - 10) * 11 = 22; up to 10.5 nothing is told.
  if (fall > 10.5) game.ev.emit('fall', { a: actor, n: (fall - 10) * 11 });
}

/** People make way as on a market: by a shoulder, and never into a wall. */
export function makeWay({ cell, player }: Game): void {
  for (const actor of cell.actors) {
    const dx = actor.x - player.x;
    const dz = actor.z - player.z;
    if (Math.abs(dx) > 2 || Math.abs(dz) > 2) continue;
    if (actor === player || actor.cdef || actor.dead || actor.hidden) continue;
    const d = Math.hypot(dx, dz);
    const room = actor.radius + player.radius;
    if (d >= room || Math.abs(actor.y - player.y) > 1.5) continue;
    // Only 0.7 of the overlap goes in one step, so people slide aside over several.
    const by = (room - d) * 0.7;
    // Two bodies on one spot have no direction between them, so one is picked.
    const [ux, uz] = d > 0.01 ? [dx / d, dz / d] : [1, 0];
    const [low, high] = [actor.y, actor.y + actor.height * 0.92];
    [actor.x, actor.z] = cell.cw.pushOut(actor.x + ux * by, actor.z + uz * by, actor.radius, low, high);
  }
}

export const onGround = (game: Game, actor: Actor): boolean =>
  actor.vy <= 0 && actor.y - game.cell.cw.groundAt(actor.x, actor.z, actor.y) < 0.08;

export function faceTo(actor: Actor, x: number, z: number, dt: number, rate = 6): void {
  actor.yaw = turnTo(actor.yaw, yawOf(x - actor.x, z - actor.z), rate * dt);
}

export function stopMove(actor: Actor, dt: number): void {
  actor.vx = approach(actor.vx, 0, 14 * dt);
  actor.vz = approach(actor.vz, 0, 14 * dt);
}

function steer(actor: Actor, x: number, z: number, speed: number, dt: number): void {
  const [dx, dz] = [x - actor.x, z - actor.z];
  // The 1 keeps a body already at the place from dividing by zero.
  const d = Math.hypot(dx, dz) || 1;
  const hurt = actor.crippled.rleg || actor.crippled.lleg ? 0.6 : 1;
  // The two brakes multiply: a lame swimmer keeps 0.3 of his speed.
  const pace = speed * hurt * (actor.swim ? 0.5 : 1);
  actor.vx = approach(actor.vx, (dx / d) * pace, 18 * dt);
  actor.vz = approach(actor.vz, (dz / d) * pace, 18 * dt);
  faceTo(actor, x, z, dt, 8);
}

/** One step of walking to a place, around what stands there. Answers whether it is reached. */
export function goTo(game: Game, actor: Actor, x: number, z: number, speed: number, dt: number): boolean {
  const { ai } = actor;
  const d = Math.hypot(x - actor.x, z - actor.z);
  if (d < 0.35) {
    stopMove(actor, dt);
    return true;
  }
  if (!ai) {
    steer(actor, x, z, speed, dt);
    return false;
  }
  const nav = game.navOf(game.cell);
  ai.pathT = (ai.pathT ?? 0) - dt;
  const goal = ai.goal;
  // The farther the goal, the more it may shift before the way is stale: 3 at a distance of 20,
  // but never less than 1.2.
  const isMoved = !goal || Math.hypot(goal[0] - x, goal[1] - z) > Math.max(1.2, d * 0.15);
  // Whoever does not get on looks for another way.
  const slow = Math.hypot(actor.vx, actor.vz) > 0.5 ? 0 : (ai.stuck ?? 0) + dt;
  ai.stuck = slow;
  // A shifted goal waits until `pathT` has run out; being stuck for more than 1.2 does not wait.
  if (!ai.path || (isMoved && ai.pathT <= 0) || slow > 1.2) {
    ai.goal = [x, z];
    // The seed varies the pause, so that actors do not all search in the same step.
    ai.pathT = 0.6 + actor.seed * 0.06;
    ai.stuck = 0;
    // Without a way from `nav` the actor tries the straight line.
    ai.path = d < 40 && nav.isClear(actor.x, actor.z, x, z) ? [[x, z]] : (nav.path(actor.x, actor.z, x, z) ?? [[x, z]]);
  }
  const next = ai.path[0];
  // A used-up path is dropped, so the next call searches anew.
  if (!next) {
    ai.path = undefined;
    stopMove(actor, dt);
    return false;
  }
  // Corners are cut at 0.7, while the last point must be met more closely.
  if (Math.hypot(next[0] - actor.x, next[1] - actor.z) < (ai.path.length > 1 ? 0.7 : 0.35)) ai.path.shift();
  steer(actor, ...next, speed, dt);
  return false;
}
