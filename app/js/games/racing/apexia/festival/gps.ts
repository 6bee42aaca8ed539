import type { Point } from '../core/math.ts';
import type { Game } from '../drive/game.ts';
import type { EventDef } from './records.ts';
import { Route } from './route.ts';

/** A race is begun in its ring, and not by whoever only rushes through. */
export function isAtStart({ veh }: Game, { via: [start] }: EventDef): boolean {
  return veh.speed <= 14 && Math.hypot(start![0] - veh.x, start![1] - veh.z) < 13;
}

/** Too fast for the ring he was led to: it would let him through without a word. */
export function isTooFast({ veh, waypoint, race, events }: Game): boolean {
  if (!waypoint || race || veh.speed <= 14) return false;
  const { x, z } = waypoint;
  return Math.hypot(x - veh.x, z - veh.z) < 60 && events.some(({ via: [start] }) => start![0] === x && start![1] === z);
}

/** The way to where the player has pointed. Whoever leaves it, or turns round, gets another within three seconds. */
export function updateGps(game: Game, dt: number): void {
  const { waypoint, veh } = game;
  if (!waypoint || game.race) {
    game.gps = null;
    return;
  }
  const race = game.events.find(({ via: [start] }) => start![0] === waypoint.x && start![1] === waypoint.z);
  if (race ? isAtStart(game, race) : Math.hypot(waypoint.x - veh.x, waypoint.z - veh.z) < 30) {
    game.waypoint = game.gps = null;
    game.emit({ t: 'arrived' });
    return;
  }
  game.gpsT += dt;
  // One that failed waits just as long as one that was found.
  if (game.gpsT < 3 || follows(game, waypoint)) return;
  game.gpsT = 0;
  game.gpsS = 0;
  game.gps = plan(game, [waypoint.x, waypoint.z]);
}

/** Planning takes longer than a frame, so a way is kept for as long as one is on it. */
function follows(game: Game, { x, z }: { x: number; z: number }): boolean {
  const { gps, veh } = game;
  if (!gps) return false;
  const [endX, endZ] = game.gpsTo;
  if (endX !== x || endZ !== z) return false;
  const { i, s, d } = gps.project(veh.x, veh.z, gps.idx(Math.round(game.gpsS / gps.step)), 40);
  const [fx, fz] = veh.forward;
  if (d > gps.hw[i]! + 9 || fx * gps.tx[i]! + fz * gps.tz[i]! < -0.3) return false;
  game.gpsS = s;
  return true;
}

function plan(game: Game, to: Point): Route | null {
  const { veh, world } = game;
  const [fx, fz] = veh.forward;
  game.gpsTo = to;
  const found = (from: Point, yaw?: number) => {
    try {
      return Route.fromVia(world, [from, to], false, yaw === undefined ? {} : { yaw });
    } catch {
      return null;
    }
  };
  // At the end of a blind alley one has to turn round first.
  return found([veh.x + fx * 8, veh.z + fz * 8], veh.yaw) ?? found([veh.x, veh.z]);
}
