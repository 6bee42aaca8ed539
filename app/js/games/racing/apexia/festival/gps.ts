import type { Game } from '../drive/game.ts';
import { Route } from './route.ts';

/** The way to where the player has pointed, planned anew every three seconds. */
export function updateGps(game: Game, dt: number): void {
  const { waypoint, veh, world } = game;
  if (!waypoint || game.race) {
    game.gps = null;
    return;
  }
  if (Math.hypot(waypoint.x - veh.x, waypoint.z - veh.z) < 30) {
    game.waypoint = game.gps = null;
    game.emit({ t: 'arrived' });
    return;
  }
  game.gpsT += dt;
  // One that failed waits just as long as one that was found.
  if (game.gpsT < 3) return;
  game.gpsT = 0;
  const [fx, fz] = veh.forward;
  try {
    game.gps = Route.fromVia(
      world,
      [
        [veh.x + fx * 8, veh.z + fz * 8],
        [waypoint.x, waypoint.z],
      ],
      false,
      { yaw: veh.yaw },
    );
  } catch {
    game.gps = null;
  }
}
