/*
 * Moves creatures about the current area, a little with each call. A goal is turned into waypoints
 * in c.path by pathTo, moveAlong walks them one by one, and stepMove makes the actual step and
 * keeps it out of closed cells. Following the leader, scripted walks and wandering differ in how
 * they choose the goal but share c.path, so a new goal takes effect only once the old path is
 * cleared or replaced. While game.L is unset, planning and stepping do nothing.
 */
import type { Game } from './game.ts';
import { findPath, nearestWalkable, turnToward, walkLine } from './nav.ts';
import type { Creature, Point } from './types.ts';

/** Across the leader's facing and along it. */
const formation: readonly Point[] = [
  [0, 0],
  [-1.3, -1.3],
  [1.3, -1.3],
  [0, -2.6],
];

/** Finds a way around people who stand still. */
export function pathTo(game: Game, c: Creature, x: number, z: number, reach = 6): boolean {
  const nav = game.L?.nav;
  if (!nav) return false;
  const cellOf = (px: number, pz: number) => Math.floor(pz) * nav.w + Math.floor(px);
  // The walker's own cell and the goal cell stay open even if somebody stands in them; otherwise
  // the search could not start or end there.
  const [own, goal] = [cellOf(c.x, c.z), cellOf(x, z)];
  const marked: number[] = [];
  for (const one of game.ents) {
    if (one.kind !== 'npc' || one === c || one.gone || one.dead || one.following || one.scriptMove) continue;
    // People who wander or are on their way will have left their cell soon, so they are no
    // obstacle to plan around.
    if (one.wander || one.path?.length) continue;
    const cell = cellOf(one.x, one.z);
    // Cells that are blocked already are skipped, so the clean-up below can write 0 without
    // opening a real obstacle. This also keeps a cell with two people in it from being marked
    // twice.
    if (cell === goal || cell === own || !nav.inside(Math.floor(one.x), Math.floor(one.z)) || nav.block[cell]) continue;
    nav.block[cell] = 1;
    marked.push(cell);
  }
  c.path = findPath(nav, c.x, c.z, x, z, { small: c.mouse, reach, partial: true });
  // The marks must be gone before anybody else reads the grid, since stepMove, walkLine and later
  // searches share the same block layer.
  for (const cell of marked) nav.block[cell] = 0;
  c.pathGoal = [x, z];
  c.repath = 0.6;
  return c.path !== null;
}

/**
 * Tries the whole step first, then its x part, then its z part, so that somebody who walks into a
 * wall at a slant slides along it. Only the end of the step is tested, not the cells between. The
 * height is read again even if no step was possible.
 */
export function stepMove(game: Game, c: Creature, dx: number, dz: number): void {
  const nav = game.L?.nav;
  if (!nav) return;
  const isFree = (x: number, z: number) => nav.okAt(x, z, c.mouse);
  // Whoever is caught in a closed cell can always walk out.
  if (isFree(c.x + dx, c.z + dz) || !isFree(c.x, c.z)) {
    c.x += dx;
    c.z += dz;
  } else if (isFree(c.x + dx, c.z)) c.x += dx;
  else if (isFree(c.x, c.z + dz)) c.z += dz;
  c.y = nav.heightAt(c.x, c.z);
}

/**
 * The party's shared bonus is added before the factors apply: a move of 3 with a bonus of 1, as a
 * mouse on slow ground, gives 4 * 0.8 * 0.7 = 2.24.
 */
export function speedOf(game: Game, c: Creature): number {
  const nav = game.L!.nav;
  const cell = Math.floor(c.z) * nav.w + Math.floor(c.x);
  const shared = c.faction === 'party' ? (game.partyNumbers().move ?? 0) : 0;
  return (c.stats.move + shared) * (c.mouse ? 0.8 : 1) * (nav.slow[cell] ? 0.7 : 1);
}

/** True once there. */
export function moveAlong(game: Game, c: Creature, dt: number, factor = 1): boolean {
  const next = c.path?.[0];
  // No path and an empty path both count as arrived, so a caller whose planning failed ends its
  // walk instead of waiting for good.
  if (!next) return true;
  const [dx, dz] = [next[0] - c.x, next[1] - c.z];
  const away = Math.hypot(dx, dz);
  // A reached waypoint uses up this call without a step. The check also keeps the divisions by
  // away below clear of zero.
  if (away < 0.12) {
    c.path!.shift();
    return c.path!.length === 0;
  }
  // The step is cut to the distance left, so a long dt cannot carry somebody past the waypoint and
  // back again.
  const step = Math.min(away, speedOf(game, c) * factor * dt);
  game.stepMove(c, (dx / away) * step, (dz / away) * step);
  c.face = turnToward(c.face, Math.atan2(dx, dz), 10 * dt);
  c.moving = true;
  return false;
}

/**
 * Turns the slot's offset by the facing and adds it to the leader's place or the one given. With
 * facing 0 at (10, 10), slot 1 lands at (8.7, 8.7), behind and to one side. Slots past the table
 * line up straight behind: slot 4 at 3.5, slot 5 at 5.5.
 */
export function formationSpot(game: Game, slot: number, x?: number, z?: number, face?: number): Point {
  const lead = game.leader ?? game.pc;
  const [px, pz, turn] = [x ?? lead.x, z ?? lead.z, face ?? lead.face];
  const [across, along] = formation[slot] ?? [0, -3.5 - 2 * (slot - 4)];
  const spot: Point = [
    px + across * Math.cos(turn) + along * Math.sin(turn),
    pz - across * Math.sin(turn) + along * Math.cos(turn),
  ];
  const nav = game.L?.nav;
  if (!nav) return spot;
  const found = nearestWalkable(nav, spot[0], spot[1], 5);
  // An open cell may still lie behind a wall. If it cannot be reached in a straight line, a place
  // close to the leader is used instead.
  if (found && walkLine(nav, px, pz, found[0], found[1])) return found;
  return nearestWalkable(nav, px, pz, 4) ?? [px, pz];
}

export function placeEnt(game: Game, c: Creature, x: number, z: number): void {
  c.x = x;
  c.z = z;
  c.y = game.L?.nav.heightAt(x, z) ?? 0;
  // The old waypoints start from the place just left, so they must not be walked from here.
  c.path = null;
}

export function followLeader(game: Game, c: Creature, index: number, dt: number): void {
  const { leader } = game;
  if (!leader || c === leader) return;
  const away = Math.hypot(leader.x - c.x, leader.z - c.z);
  const spot = game.formationSpot(index);
  // Whoever has fallen this far behind is put straight into the formation instead of walking.
  if (away > 40) {
    game.placeEnt(c, ...spot);
    return;
  }
  const left = Math.hypot(spot[0] - c.x, spot[1] - c.z);
  // The wider limit for a standing leader lets followers settle and turn the leader's way without
  // shuffling for the last half cell.
  if (left < 0.6 && !leader.moving) {
    c.path = null;
    c.moving = false;
    c.face = turnToward(c.face, leader.face, 4 * dt);
    return;
  }
  if (left < 0.3) {
    c.path = null;
    return;
  }
  c.repath -= dt;
  // The spot moves with the leader, so the way is planned anew every half second. An empty path is
  // not null and waits for that timer, while a null path is planned again at the next call.
  if (!c.path || c.repath <= 0) {
    game.pathTo(c, spot[0], spot[1], 4);
    c.repath = 0.5;
  }
  // The pace depends on the distance to the leader, not to the spot: at 7 away a follower goes at
  // 1.35, at 4 at 1.1.
  game.moveAlong(c, dt, away > 6 ? 1.35 : away > 3 ? 1.1 : 1);
}

/** Who stands in one place moves apart, so that faces can be told from each other. */
export function keepApart(game: Game, dt: number): void {
  const list = game.ents.filter((c) => !c.dead && !c.gone && !c.down && c.kind !== 'npc');
  for (let at = 0; at < list.length; at++)
    for (let other = at + 1; other < list.length; other++) {
      const [a, b] = [list[at]!, list[other]!];
      const [dx, dz] = [b.x - a.x, b.z - a.z];
      const away = Math.hypot(dx, dz);
      const least = a.radius + b.radius;
      if (away >= least) continue;
      // Each of the two gives way by half the overlap at most. With radii of 0.4 and centres 0.6
      // apart that is 0.1, but a dt of 0.05 limits it to 0.08, so they part smoothly.
      const push = Math.min(1.6 * dt, (least - away) / 2);
      // Two who stand on the same point have no direction between them, so one is made from the
      // list index; it has length 1 and spares a division by zero.
      const [nx, nz] = away > 0.01 ? [dx / away, dz / away] : [Math.sin(at + 1), Math.cos(at + 1)];
      // A leader steered by hand is not pushed, so the other one alone gives way.
      if (a !== game.leader || !a.dirMove) game.stepMove(a, -nx * push, -nz * push);
      if (b !== game.leader || !b.dirMove) game.stepMove(b, nx * push, nz * push);
    }
}

/** Where keys, scripts and people's own wishes lead somebody. */
export function walkFreely(game: Game, c: Creature, dt: number): boolean {
  if (c.scriptMove) {
    const [x, z, speed] = c.scriptMove;
    if (!c.path) game.pathTo(c, x, z);
    if (game.moveAlong(c, dt, speed)) {
      c.scriptMove = null;
      c.path = null;
      if (c.scriptFace !== null) c.face = c.scriptFace;
    }
    return true;
  }
  if (c === game.leader && c.dirMove) {
    const [dx, dz] = c.dirMove;
    const step = speedOf(game, c) * dt;
    const [x, z] = [c.x, c.z];
    game.stepMove(c, dx * step, dz * step);
    c.face = turnToward(c.face, Math.atan2(dx, dz), 12 * dt);
    // Judged by the ground really covered, so somebody who presses against a wall does not count
    // as moving.
    c.moving = Math.hypot(c.x - x, c.z - z) > step * 0.2;
    return true;
  }
  return false;
}

/** People who are said to wander take a few steps now and then. */
export function wanderAbout(game: Game, c: Creature, dt: number): void {
  if (!c.wander) return;
  if (c.path) {
    if (game.moveAlong(c, dt, 0.38)) c.path = null;
    return;
  }
  c.think -= dt;
  if (c.think > 0) return;
  // A draw of 0.5 gives a pause of 6.5. The timer is set before a goal is sought, so a failed try
  // also waits for the next pause.
  c.think = 3 + game.rng.next() * 7;
  const [x, z] = c.wander;
  const to = nearestWalkable(game.L!.nav, x + (game.rng.next() - 0.5) * 6, z + (game.rng.next() - 0.5) * 6, 2);
  // The goal is picked around the fixed point in c.wander, not around the present place, so people
  // do not drift off. As the straight line is known to be free, one waypoint is enough and no
  // search is needed.
  if (to && walkLine(game.L!.nav, c.x, c.z, to[0], to[1])) c.path = [to];
}
