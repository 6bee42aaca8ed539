/*
 * Moves units by one tick's step, either walking or dashing. `walkTo` keeps a way in `unit.path`
 * and hands its next turn to `moveToward`, which sizes the step and leaves the walls to `tryMove`.
 * Dashes skip that chain: `updateDash` sets the position itself and ends through `settle`.
 */
import { DT } from '../tables/constants.ts';
import type { Game } from './game.ts';
import { canMove } from './statuses.ts';
import type { Unit } from './types.ts';

/** Along a wall one slides. */
export function tryMove(game: Game, unit: Unit, dx: number, dy: number): void {
  const { map } = game;
  const { x, y } = unit;
  if (map.walkable(x + dx, y + dy)) {
    unit.x += dx;
    unit.y += dy;
  } else if (!map.walkable(x, y)) {
    // A unit already inside a wall is put on open ground, and its step is dropped for this tick.
    const [freeX, freeY] = map.nearestWalkable(x, y);
    unit.x = freeX;
    unit.y = freeY;
  } else {
    const whole = Math.hypot(dx, dy);
    // Sliding spends 80% of the whole step on one axis, x before y: a blocked step of (3, 4) tries
    // 4 along x first.
    if (Math.abs(dx) > 0.01 && map.walkable(x + Math.sign(dx) * whole * 0.8, y)) unit.x += Math.sign(dx) * whole * 0.8;
    else if (Math.abs(dy) > 0.01 && map.walkable(x, y + Math.sign(dy) * whole * 0.8))
      unit.y += Math.sign(dy) * whole * 0.8;
  }
}

export function moveToward(game: Game, unit: Unit, x: number, y: number, stopDist = 0): boolean {
  const [dx, dy] = [x - unit.x, y - unit.y];
  const away = Math.hypot(dx, dy);
  if (away <= stopDist + 1) {
    unit.anim.moving = false;
    return true;
  }
  const step = Math.min(away - stopDist, unit.st.ms * DT);
  tryMove(game, unit, (dx / away) * step, (dy / away) * step);
  unit.face = dx >= 0 ? 1 : -1;
  unit.anim.moving = true;
  return false;
}

/** Along a way that is found anew when its end has moved; answers whether one has come there. */
export function walkTo(game: Game, unit: Unit, x: number, y: number, stopDist = 0): boolean {
  if (!canMove(unit)) {
    unit.anim.moving = false;
    return false;
  }
  const [dx, dy] = [x - unit.x, y - unit.y];
  if (dx * dx + dy * dy <= (stopDist + 1) ** 2) {
    unit.anim.moving = false;
    unit.path = undefined;
    return true;
  }
  let { path } = unit;
  // A path older than 0.4 is dropped once its goal has moved more than 60, a younger one only
  // beyond 400. This spares a search each tick while chasing.
  const isStale =
    !path || Math.abs(path.goal[0] - x) + Math.abs(path.goal[1] - y) > (game.time - path.made > 0.4 ? 60 : 400);
  if (isStale) path = unit.path = { points: game.map.way(unit.x, unit.y, x, y), goal: [x, y], made: game.time };
  const next = path!.points[0];
  if (!next) return true;
  const isLast = path!.points.length === 1;
  const reach = isLast ? stopDist : 12;
  if (moveToward(game, unit, next[0], next[1], reach)) {
    path!.points.shift();
    if (isLast) {
      unit.path = undefined;
      return true;
    }
    // `moveToward` cleared this on reaching the turn, but the walk goes on.
    unit.anim.moving = true;
  }
  return false;
}

export function updateDash(game: Game, unit: Unit): void {
  const { dash } = unit;
  if (!dash) return;
  const [dx, dy] = [dash.tx - unit.x, dash.ty - unit.y];
  const away = Math.hypot(dx, dy);
  const step = dash.speed * DT;
  if (dash.follow?.dead) {
    settle(game, unit);
    return;
  }
  if (dash.follow) {
    dash.tx = dash.follow.x;
    dash.ty = dash.follow.y;
  }
  unit.anim.moving = true;
  if (Math.abs(dx) > 1) unit.face = dx > 0 ? 1 : -1;
  if (away <= step + (dash.stopDist ?? 0)) {
    // A dash to a fixed walkable spot lands exactly on it; one that follows a unit stops where it
    // is.
    if (!dash.follow && game.map.walkable(dash.tx, dash.ty)) {
      unit.x = dash.tx;
      unit.y = dash.ty;
    }
    settle(game, unit);
    // Called after `settle` has cleared `unit.dash`, so a dash begun in the callback survives. The
    // flag is true when a wall ended the dash.
    dash.onEnd?.(false);
    return;
  }
  const [x, y] = [unit.x + (dx / away) * step, unit.y + (dy / away) * step];
  if (!dash.passWalls && !game.map.walkable(x, y)) {
    settle(game, unit);
    dash.onEnd?.(true);
    return;
  }
  unit.x = x;
  unit.y = y;
  dash.onStep?.();
}

/** A dash may cross walls, but nobody stays in one. */
function settle(game: Game, unit: Unit): void {
  unit.dash = undefined;
  if (game.map.walkable(unit.x, unit.y)) return;
  const [x, y] = game.map.nearestWalkable(unit.x, unit.y);
  unit.x = x;
  unit.y = y;
}
