import { clamp, wrap } from '../core/math.ts';
import { type DriveInput, idleInput, type Vehicle } from '../drive/vehicle.ts';
import { accTable } from '../festival/acceleration.ts';
import { lane, type Obstacle } from '../festival/lanes.ts';
import type { Race } from '../festival/race.ts';
import { speeds } from '../festival/rival.ts';

interface Thing {
  x: number;
  z: number;
  vx: number;
  vz: number;
}

/** Drives a real car through a race, with the same pedals as a player and eyes that look ahead. */
export class Racer {
  private readonly most: Float32Array;
  private readonly race: Race;
  private side = 0;
  private stuck = 0;
  private back = 0;

  constructor(race: Race, veh: Vehicle, grip = 0.6) {
    this.race = race;
    this.most = speeds(race.route, veh.spec, accTable(veh.spec), { grip, brake: grip * 0.85 }, race.wet);
  }

  input(veh: Vehicle, things: readonly Thing[] = []): DriveInput {
    const { route, pProg } = this.race;
    const own = route.project(veh.x, veh.z, this.race.lastIdx, 20);
    const here = own.d < 60 ? own.s : route.wrapS(pProg);
    // Looking too far ahead cuts corners.
    const p = route.point(here + 2.6 + veh.speed * 0.3);
    const room = Math.max(0.5, p.hw - 1.1);
    const { want, limit } = lane(route, { s: here, d: own.lat, v: veh.speed }, this.obstacles(veh, things), 2.7);
    const rate = veh.speed > 22 ? 0.04 : 0.06;
    const wanted = want - route.point(here + 4 + veh.speed * 0.3).line;
    this.side += clamp(wanted - this.side, -rate, rate);
    const at = clamp(p.line + this.side, -room, room);
    const off = wrap(Math.atan2(p.x - p.tz * at - veh.x, veh.z - p.z - p.tx * at) - veh.yaw);
    // Straight into a wall, and now back out of it.
    this.stuck = veh.speed < 0.8 && this.race.state !== 'grid' ? this.stuck + 1 / 60 : 0;
    if (this.stuck > 1.2) this.back = 1.3;
    this.back = Math.max(0, this.back - 1 / 60);
    if (this.back > 0) return { ...idleInput, brk: 1, steer: -Math.sign(off) * 0.8, analog: true };
    let target = this.most[route.idx(Math.floor((here + veh.speed * 0.12) / route.step))]!;
    if (Math.abs(off) > 0.5) target = Math.min(target, 4 + 3 / Math.abs(off));
    if (Math.abs(own.lat - at) > route.hw[own.i]! + 1) target = Math.min(target, 14);
    target = Math.min(target, limit);
    const bend = veh.speed > 14 ? route.curv[route.idx(Math.floor((here + veh.speed * 0.2) / route.step))]! : 0;
    const more = target - veh.speed;
    return {
      ...idleInput,
      thr: clamp(more * 0.7 + 0.12, 0, 1),
      brk: clamp(-more * 1.1 - 0.1, 0, 1),
      // What the bend itself asks for, and then what is wrong.
      steer: clamp(off * 2.4 + (bend * veh.speed ** 2) / (14 * veh.spec.grip), -1, 1),
      analog: true,
    };
  }

  private obstacles(veh: Vehicle, things: readonly Thing[]): Obstacle[] {
    const { route, lastIdx } = this.race;
    return things.flatMap(({ x, z, vx, vz }) => {
      if (Math.hypot(x - veh.x, z - veh.z) > 150) return [];
      const { i, s, lat, d } = route.project(x, z, lastIdx, 50);
      return d > route.hw[i]! + 2.5 ? [] : [{ s, d: lat, v: vx * route.tx[i]! + vz * route.tz[i]! }];
    });
  }
}
