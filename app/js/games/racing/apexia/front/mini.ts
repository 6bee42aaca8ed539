/*
 * Gathers the car, a stretch of route and the pins for the small map, from the race while one is
 * on and otherwise from the free drive.
 */
import type { Game } from '../drive/game.ts';
import { isOpen } from '../festival/contest.ts';
import { TYPES } from '../festival/events.ts';
import type { MiniState } from '../view/map.ts';

/** What the small map shows besides streets. */
export function miniOf(game: Game): MiniState {
  const { veh, race, profile, gps, gpsS, waypoint, world } = game;
  if (race)
    return {
      veh,
      route: race.route,
      from: race.pProg,
      to: race.pProg + 900,
      pins: race.rivals.map(({ x, z }) => ({ x, z, col: '#f4f4f0', r: 3.4 })),
    };
  // Each axis is tested by itself: something 600 off on both still counts, though it lies about
  // 849 away. The waypoint skips this test.
  const near = (x: number, z: number) => Math.abs(x - veh.x) < 700 && Math.abs(z - veh.z) < 700;
  return {
    veh,
    route: gps,
    from: gpsS,
    to: gps?.total ?? 0,
    pins: [
      ...game.events
        .filter((ev) => isOpen(profile, ev) && near(...(ev.via[0] as [number, number])))
        .map((ev) => ({ x: ev.via[0]![0], z: ev.via[0]![1], col: TYPES[ev.type].col, r: 5 })),
      ...world.map.OUTPOSTS.filter(({ x, z }) => near(x, z)).map(({ x, z }) => ({ x, z, col: '#ffffff', r: 4.4 })),
      ...(waypoint ? [{ ...waypoint, col: '#e8401e', r: 5, isFar: true }] : []),
    ],
  };
}
