/*
 * Moves creatures over the grid of an area. A way is planned as a list of points in the creature's
 * `path`, which `moveAlong` uses up from the front, tick by tick, while `pushOut` keeps the round
 * body out of solid cells. The keys go round all this: `steer` drops the leader's path, moves him
 * directly and notes him in `game.steered`, so that `moveAlong` does not take him for standing.
 * Those who neither walk nor have a path are spread out by `makeRoom`.
 */
import { ringCells } from '#lib/cells.ts';
import { hasEffect } from './character.ts';
import type { Game } from './game.ts';
import { baseWalk, pathWalk, solid, solidForPath } from './ground.ts';
import type { Creature, Place } from './types.ts';
import { dist, findPath, smoothPath } from './ways.ts';

const speeds = { party: 3.5, hostile: 2.7, slow: 0.9 };

/**
 * A thing, or a point that cannot be walked on, is approached by a cell beside it; only free
 * ground is walked to exactly. False means that no way was found, and the old path is gone too.
 */
export function pathTo(game: Game, c: Creature, x: number, z: number, isThing: boolean): boolean {
  const { area } = game;
  if (!area) return false;
  const isFree = !isThing && baseWalk(game, Math.floor(x), Math.floor(z));
  let goal: Place = [x, z];
  if (!isFree) {
    const cell = bestApproach(game, c, x, z);
    if (cell) goal = [cell[0] + 0.5, cell[1] + 0.5];
  }
  const allowed = (cx: number, cz: number) => pathWalk(game, cx, cz);
  const way = findPath(area, allowed, [c.x, c.z], goal);
  if (!way) {
    c.path = null;
    return false;
  }
  if (isFree) way[way.length - 1] = [x, z];
  // Stricter than the search: short cuts must also keep clear of what `solidForPath` reports,
  // though the way itself may lead through such cells.
  const clear = (cx: number, cz: number) => pathWalk(game, cx, cz) && !solidForPath(game, cx, cz);
  c.path = smoothPath(clear, [c.x, c.z], way, 0.9 * c.radius);
  c.stuckT = 0;
  return true;
}

/**
 * The nearest ring with a walkable cell wins, whatever farther rings would score. Within it,
 * nearness to the target outweighs the walk: for cell (10, 4) and a walker at (15.5, 4.5), the
 * east side scores 0.3 × 4 + 1 = 2.2, the west side 2.8.
 */
export function bestApproach(game: Game, c: Creature, x: number, z: number): Place | null {
  const [tx, tz] = [Math.floor(x), Math.floor(z)];
  for (let ring = 1; ring <= 3; ring++) {
    let best: Place | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (const [dx, dz] of ringCells(ring)) {
      if (!pathWalk(game, tx + dx, tz + dz)) continue;
      const score = 0.3 * dist(tx + dx + 0.5, tz + dz + 0.5, c.x, c.z) + Math.hypot(dx, dz);
      if (score < least) [best, least] = [[tx + dx, tz + dz], score];
    }
    if (best) return best;
  }
  return null;
}

export function pushOut(game: Game, c: Creature, r: number): void {
  for (let z = Math.floor(c.z - r); z <= Math.floor(c.z + r); z++) {
    for (let x = Math.floor(c.x - r); x <= Math.floor(c.x + r); x++) {
      if (!solid(game, x, z)) continue;
      const nearX = Math.max(x, Math.min(x + 1, c.x));
      const nearZ = Math.max(z, Math.min(z + 1, c.z));
      const [dx, dz] = [c.x - nearX, c.z - nearZ];
      const d = Math.hypot(dx, dz);
      // The middle of the body is inside the cell, so there is no direction to push in: it leaves
      // by the side it is nearest to.
      if (d <= 0.00001) {
        const [offX, offZ] = [c.x - x - 0.5, c.z - z - 0.5];
        if (Math.abs(offX) > Math.abs(offZ)) c.x = offX > 0 ? x + 1 + r : x - r;
        else c.z = offZ > 0 ? z + 1 + r : z - r;
      } else if (d < r) {
        // Measured from the nearest point of the cell: with r 0.3, a body 0.2 from a wall ends 0.3
        // from it.
        c.x = nearX + (dx / d) * r;
        c.z = nearZ + (dz / d) * r;
      }
    }
  }
}

export function moveAlong(game: Game, c: Creature, dt: number): void {
  const point = c.path?.[0];
  if (!point) {
    if (c.path) c.path = null;
    if (c !== game.steered) c.moving = false;
    if (!c.walkSlow && c.faceAng !== null && !c.target && !game.dialog) c.ang = c.faceAng;
    return;
  }
  const speed = c.walkSlow ? speeds.slow : c.faction === 'party' ? speeds.party : speeds.hostile;
  const away = dist(c.x, c.z, ...point);
  const step = Math.min(away, speed * dt);
  if (away > 0.001) {
    c.ang = Math.atan2(point[0] - c.x, point[1] - c.z);
    c.x += ((point[0] - c.x) / away) * step;
    c.z += ((point[1] - c.z) / away) * step;
  }
  const [wantedX, wantedZ] = [c.x, c.z];
  pushOut(game, c, c.radius);
  c.moving = true;
  c.walkPh += speed * dt * 2;
  // Being pushed back by more than 0.6 of the step counts as stuck time; freer ticks take it off
  // again, so that brushing a corner does not end the walk.
  c.stuckT = dist(wantedX, wantedZ, c.x, c.z) > step * 0.6 ? c.stuckT + dt : Math.max(0, c.stuckT - dt);
  if (away - step < 0.06) {
    c.path!.shift();
    if (c.path!.length === 0) c.path = null;
  } else if (c.stuckT > 0.7) {
    // Two in a doorway: the way is looked for anew from here.
    c.stuckT = 0;
    c.path = null;
  }
}

/** Whoever stands still steps aside for whoever stands there already; those who walk pass by. */
export function makeRoom(game: Game, dt: number): void {
  const standing = game.creatures.filter((c) => !c.dead && !c.path && !c.moving);
  for (const c of standing) {
    if (c.static) continue;
    for (const other of standing) {
      const room = (c.radius + other.radius) * 1.35;
      const away = dist(c.x, c.z, other.x, other.z);
      if (other === c || away >= room) continue;
      // Both sides of a pair get their turn, so each takes half; beside somebody static, one has
      // to make all the room.
      const step = Math.min(room - away, 1.6 * dt) / (other.static ? 1 : 2);
      // On the same spot there is no direction between them, so the uid gives one.
      const angle = away > 0.01 ? Math.atan2(c.x - other.x, c.z - other.z) : c.uid * 2.4;
      c.x += Math.sin(angle) * step;
      c.z += Math.cos(angle) * step;
      pushOut(game, c, c.radius);
    }
  }
}

/** The keys walk the leader directly, in units of the area. */
export function steer(game: Game, dx: number, dz: number, dt: number): void {
  const { leader } = game;
  game.steered = null;
  const length = Math.hypot(dx, dz);
  if (
    !leader ||
    leader.dead ||
    game.paused ||
    length < 0.01 ||
    hasEffect(leader, 'stun') ||
    hasEffect(leader, 'knockdown')
  )
    return;
  // Walking by key cancels what the leader was about to do; otherwise his path would pull against
  // the keys.
  Object.assign(leader, { path: null, interact: null, attacking: false, target: null, walkSlow: false, moving: true });
  leader.x += (dx / length) * speeds.party * dt;
  leader.z += (dz / length) * speeds.party * dt;
  leader.ang = Math.atan2(dx, dz);
  leader.walkPh += speeds.party * dt * 2;
  pushOut(game, leader, leader.radius);
  game.steered = leader;
}
