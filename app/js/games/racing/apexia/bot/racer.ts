import type { CarSpec } from '../cars/specs.ts';
import { clamp, wrap } from '../core/math.ts';
import { surface } from '../drive/surfaces.ts';
import { type DriveInput, idleInput, type Vehicle } from '../drive/vehicle.ts';
import { accAt, accTable } from '../festival/acceleration.ts';
import { lane, type Obstacle } from '../festival/lanes.ts';
import type { Race } from '../festival/race.ts';
import { type Skill, speeds } from '../festival/rival.ts';
import type { Route } from '../festival/route.ts';

interface Thing {
  x: number;
  z: number;
  vx: number;
  vz: number;
}

/** From the grid to the line, as a rival drives. */
export function estimate(
  route: Route,
  own: CarSpec,
  wet: number,
  { grip, brake, foot }: Omit<Skill, 'name'> = { grip: 0.6, brake: 0.5, foot: 1 },
  pace = 1,
): number {
  const table = accTable(own);
  let [v, time] = [0, 0];
  for (const limit of speeds(route, own, table, { grip, brake }, wet)) {
    const before = v;
    v = Math.min(limit * pace, Math.sqrt(v * v + 2 * accAt(table, v) * foot * pace * route.step));
    time += (2 * route.step) / Math.max(1, before + v);
  }
  return time;
}

/** Drives a real car through a race, with the same pedals as a player and eyes that look ahead. */
export class Racer {
  private readonly most: Float32Array;
  private readonly race: Race;
  private side = 0;
  private stuck = 0;
  private back = 0;
  private care = 0;

  constructor(race: Race, veh: Vehicle, grip = 0.6) {
    this.race = race;
    this.most = speeds(race.route, veh.spec, accTable(veh.spec), { grip, brake: grip * 0.85 }, race.wet);
    for (let i = 0; i < this.most.length; i++) if (surface(race.route.surf[i]!).loose) this.most[i]! *= 0.93;
  }

  /** So many seconds in which he remembers what has just happened. */
  beCareful(seconds: number): void {
    this.care = seconds;
  }

  input(veh: Vehicle, things: readonly Thing[] = []): DriveInput {
    const { route, pProg } = this.race;
    const own = route.project(veh.x, veh.z, this.race.lastIdx, 20);
    const here = own.d < 60 ? own.s : route.wrapS(pProg);
    const { speed, spec } = veh;
    // Looking too far ahead cuts corners.
    const ahead = 3.4 + speed * 0.36;
    const p = route.point(here + ahead);
    const room = Math.max(0.4, Math.min(p.hw, route.point(here + 10 + speed * 2).hw) - 1.3 - speed * 0.014);
    const others = this.obstacles(veh, things);
    const { want, limit } = lane(route, { s: here, d: own.lat, v: speed }, others, 3);
    const rate = clamp(0.1 - speed * 0.0016, 0.022, 0.08);
    // Before a bend there is one line only, and one place on it; unless somebody comes the other way.
    const isFree = !others.some(({ s, v }) => s > here - 4 && s < here + 20 + Math.max(0, speed - v) * 3);
    const isBend = isFree && this.most[route.idx(Math.floor((here + 8 + speed) / route.step))]! < 15;
    const wanted = isBend ? 0 : want - route.point(here + 4 + speed * 0.3).line;
    // Softly, or he is past that place before he notices.
    this.side += clamp((wanted - this.side) * 0.05, -rate, rate);
    const at = clamp(p.line + this.side, -room, room);
    const [dx, dz] = [p.x - p.tz * at - veh.x, p.z + p.tx * at - veh.z];
    const off = wrap(Math.atan2(dx, -dz) - veh.yaw);
    // Straight into a wall, and now back out of it.
    this.stuck = speed < 0.8 && this.race.state !== 'grid' ? this.stuck + 1 / 60 : 0;
    if (this.stuck > 1.2) this.back = 1.3;
    this.back = Math.max(0, this.back - 1 / 60);
    if (this.back > 0) return { ...idleInput, brk: 1, steer: -Math.sign(off) * 0.8, analog: true };
    let target = this.most[route.idx(Math.floor((here + speed * 0.12) / route.step))]!;
    if (Math.abs(off) > 0.5) target = Math.min(target, 4 + 3 / Math.abs(off));
    // Beside the road there are trees, and beside the line less grip than it seems.
    const wide = Math.abs(own.lat) - route.hw[own.i]! + 0.6;
    if (wide > 0) target = Math.min(target, Math.max(9, speed - 2 - wide));
    else if (Math.abs(own.lat - route.line[own.i]! - this.side) > 1.6) target *= 0.86;
    target = Math.min(target * (this.care > 0 ? 0.75 : 1), limit);
    this.care -= 1 / 60;
    // The circle through that place, and how far the wheels must be turned for it.
    const bend = (2 * Math.sin(clamp(off, -1.5, 1.5))) / Math.max(3, Math.hypot(dx, dz));
    const useful = Math.min(spec.lock, Math.atan((spec.base * 11.5 * spec.grip) / Math.max(9, speed * speed)) + 0.085);
    // No further than the front tyres hold: beyond that they only slide, and in a slide they look where the car goes.
    const [front] = veh.wheels;
    const flow = speed > 4 ? front!.alpha + veh.delta : 0;
    const hold = speed > 4 ? front!.ap * 1.25 : spec.lock;
    // What the car does not turn yet, or turns too much.
    const lag = speed > 5 ? (speed * bend - veh.r) * 0.16 : 0;
    const turn = clamp(Math.atan(spec.base * bend) * (1.1 + speed * 0.012) + lag, flow - hold, flow + hold);
    const [fx, fz] = veh.forward;
    const slip = speed > 5 ? Math.atan2(veh.vz * fx - veh.vx * fz, speed) : 0;
    const more = target - speed;
    const isSliding = Math.abs(slip) > 0.2;
    // A tyre that turns has less left for the brake.
    const spare = Math.max(0.25, 1 - Math.abs(turn - flow) / hold);
    return {
      ...idleInput,
      thr: clamp(more * 0.7 + 0.12, 0, isSliding ? 0.3 : 1),
      brk: clamp(-more * 1.1 - 0.1, 0, spare),
      steer: clamp(turn / useful, -1, 1),
      analog: true,
    };
  }

  private obstacles(veh: Vehicle, things: readonly Thing[]): Obstacle[] {
    const { route, lastIdx } = this.race;
    return things.flatMap(({ x, z, vx, vz }) => {
      const away = Math.hypot(x - veh.x, z - veh.z);
      if (away > 150) return [];
      const { i, s, lat, d } = route.project(x, z, lastIdx, 50);
      const [tx, tz] = [route.tx[i]!, route.tz[i]!];
      const v = vx * tx + vz * tz;
      // Whoever comes out of a side street will be somewhere else when one gets there.
      const soon = clamp(away / Math.max(6, veh.speed - v), 0, 2.2);
      const then = clamp(lat + (vz * tx - vx * tz) * soon, Math.min(0, lat), Math.max(0, lat));
      const isAside = d > route.hw[i]! + 2.5 && Math.abs(then) > route.hw[i]! + 0.5;
      return isAside ? [] : [{ s, d: then, v }];
    });
  }
}
