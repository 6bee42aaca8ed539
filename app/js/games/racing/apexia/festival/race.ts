/*
 * Runs one event from the countdown to the finish and keeps everybody on one scale, metres along
 * the route. Each step moves the clock, then the player's progress, then the traffic near the
 * rivals, and only then the rivals, who react to all of these. The player advances gate by gate,
 * and the last gate ends his race. What happens is put into `events` for others to read. Snapshots
 * hold enough to wind the race back, and the standings are worked out afresh whenever they are
 * asked for.
 */
import { clamp } from '../core/math.ts';
import { touch } from '../drive/collide.ts';
import type { Vehicle } from '../drive/vehicle.ts';
import type { TrafficCar } from '../traffic/traffic.ts';
import type { World } from '../world/world.ts';
import type { Obstacle } from './lanes.ts';
import type { EventDef, RivalDef } from './records.ts';
import { Rival } from './rival.ts';
import { Route } from './route.ts';
import { Special } from './special.ts';

/** Metres between two rows of the grid, and from one gate to the next. */
const ROW = 8;
/**
 * A spacing to aim at: each lap gets a whole number of equal stretches, so the true distance
 * differs a little.
 */
const GATE = 260;

/** So many metres ahead of the player they grow calm, and so far behind him they wake up; and by how much. */
const NERVES = [
  { calm: 40, least: 0.64, near: 70, most: 0.65 },
  { calm: 60, least: 0.74, near: 50, most: 0.85 },
  { calm: 80, least: 0.82, near: 40, most: 1 },
] as const;

/**
 * The race only adds these to its list; emptying it is left to whoever reads them.
 */
export type RaceEvent =
  | { t: 'count'; n: number }
  | { t: 'gate'; n: number; of: number }
  | { t: 'lap'; n: number; time: number }
  | { t: 'finish'; place: number; time: number }
  | { t: 'bump'; speed: number; x: number; z: number; rival: Rival };

/**
 * `prog` is in metres on the scale of the route, and `est` is the finishing time, real or
 * foreseen. For the player, `time` has his slides taken off.
 */
export interface Row {
  name: string;
  player?: boolean;
  special?: boolean;
  prog: number;
  done: boolean;
  time: number;
  car: string;
  rival?: Rival;
  est: number;
}
/**
 * Rivals are stored by their place in the list, so a snapshot fits only the race that took it. The
 * countdown, the traffic and the events are not kept.
 */
interface Snapshot {
  v: unknown[];
  r: number[][];
  sp: number[] | undefined;
  t: number;
  p: number;
  li: number;
  nc: number;
  cl: number;
  ls: number;
  lt: number[];
  fin: [boolean, number];
  slide: number;
}
export interface RaceOptions {
  diff?: number;
  wet?: number;
  car?: string;
  route?: Route;
}

/** One event that is on: its course, who drives, and how far everybody is. */
export class Race {
  readonly ev: EventDef;
  readonly route: Route;
  readonly rivals: Rival[] = [];
  readonly special: Special | null;
  readonly startS: number;
  readonly finishS: number;
  readonly length: number;
  readonly diff: number;
  readonly wet: number;
  time = 0;
  /**
   * On a loop this goes on growing from lap to lap instead of starting again at 0, so it can be
   * compared with `finishS` and the gates.
   */
  pProg: number;
  finished = false;
  finishTime = 0;
  /**
   * The sample where the player was last found; the next search starts from it.
   */
  lastIdx: number;
  /**
   * Gates of all laps in ascending order; the last one is the finish.
   */
  readonly checkS: number[] = [];
  nextCheck = 0;
  curLap = 1;
  lapStart = 0;
  lapTimes: number[] = [];
  state: 'grid' | 'race' | 'done' = 'grid';
  /**
   * The first of the four seconds passes without a number; then 3, 2, 1 and 0 are announced.
   */
  count = 4;
  traffic: Obstacle[] = [];
  events: RaceEvent[] = [];
  /** Seconds that a drifter has earned back. */
  slide = 0;
  readonly grid: { x: number; z: number; yaw: number };
  /**
   * The last sample found for each car in traffic, by its `uid`.
   */
  private readonly hints = new Map<number, number>();
  private readonly car: string;

  constructor(world: World, ev: EventDef, rivals: Readonly<Record<string, RivalDef>>, options: RaceOptions = {}) {
    const { diff = 1, wet = 0, car = '' } = options;
    this.ev = ev;
    // This picks a row from `NERVES` and from `SKILLS`, which have three each, so it must also be
    // a whole number.
    this.diff = clamp(diff, 0, 2);
    this.wet = wet;
    this.car = car;
    const closed = ev.laps > 0;
    this.route = options.route ?? Route.fromVia(world, ev.via, closed, { isLoose: ev.type === 'dirt' });
    const { route } = this;
    const rows = Math.ceil((ev.rivals.length + 1) / 2);
    // An open course needs room behind the line. Five rivals and the player make three rows and a
    // start at 34 m, and the last place is then at 34 - 6 - 16 - 2.4 = 9.6 m, still on the route.
    this.startS = closed ? route.project(...ev.via[0]!).s : rows * ROW + 10;
    // An open course keeps 46 m after the line for slowing down.
    this.finishS = closed ? this.startS + ev.laps * route.total : route.total - 46;
    this.length = this.finishS - this.startS;
    // A lap of 1000 m gives 1000 / 260, rounded to 4 gates, 250 m apart. Over two laps that makes
    // 8 entries in `checkS`.
    const gates = Math.max(2, Math.round(this.length / (closed ? Math.max(1, ev.laps) : 1) / GATE));
    const all = gates * Math.max(1, ev.laps);
    for (let k = 1; k <= all; k++) this.checkS.push(this.startS + (this.length * k) / all);
    const place = (row: number) => {
      // Two places to a row, the odd one 2.4 m further back and on the other side. On a loop the
      // result may be negative, which `Rival` takes as the lap before.
      const s = this.startS - 6 - (row >> 1) * ROW - (row % 2) * 2.4;
      const { hw } = route.point(s);
      return { s, d: (row % 2 ? 1 : -1) * Math.min(2.6, hw * 0.46) };
    };
    // The last place is the player's: whoever comes from behind has something to tell.
    for (const [row, id] of ev.rivals.entries()) {
      const def = rivals[id];
      // An unknown rival leaves his place empty, and the others keep theirs.
      if (!def) continue;
      const { s, d } = place(row);
      // `Rival` reads the route, the level, the wetness and the event from this race while it is
      // being built, so those must be set earlier.
      this.rivals.push(new Rival(this, def, s, d));
    }
    const own = place(ev.rivals.length);
    const p = route.point(own.s);
    this.grid = { x: p.x - p.tz * own.d, z: p.z + p.tx * own.d, yaw: Math.atan2(p.tx, -p.tz) };
    this.pProg = own.s;
    this.lastIdx = p.i;
    this.special = ev.special ? new Special(this, world, ev.special) : null;
  }

  /** Whoever leads by far takes it easier, and whoever sees the player drive away remembers what his car can do. */
  nervesOf(rival: Rival): { ease: number; chase: number } {
    // Between the two distances both effects are off. On the middle level, a rival 200 m ahead
    // gets an ease of 1 - 140 / 700 = 0.8, and one 130 m behind a chase of 80 / 160 = 0.5.
    const ahead = rival.progress() - this.pProg;
    const { calm, least, near, most } = NERVES[this.diff]!;
    return {
      ease: ahead > calm ? clamp(1 - (ahead - calm) / 700, least, 1) : 1,
      chase: clamp((-ahead - near) / 160, 0, most),
    };
  }

  step(dt: number, veh: Vehicle, traffic: readonly TrafficCar[] = []): void {
    if (this.state === 'grid') {
      // Rounded up before and after, so a number is sent only in the step in which it changes.
      const before = Math.ceil(this.count);
      this.count -= dt;
      const now = Math.ceil(this.count);
      if (now < before && now <= 3) this.events.push({ t: 'count', n: Math.max(0, now) });
      veh.frozen = this.count > 0;
      if (this.count > 0) return;
      this.state = 'race';
    }
    this.time += dt;
    // The player's progress must be fresh before the rivals move, because `nervesOf` measures
    // their distance from it.
    this.follow(veh);
    this.trafficOnRoute(traffic);
    const own = this.route.project(veh.x, veh.z, this.lastIdx, 8);
    const player: Obstacle = { s: own.s, d: own.lat, v: Math.max(0, veh.u) };
    for (const rival of this.rivals) {
      // A rival is an obstacle to the others as he stands. Those earlier in the list have already
      // moved in this step, the later ones have not.
      const others = [...this.traffic, player, ...this.rivals.filter((one) => one !== rival)];
      rival.step(dt, others);
      this.bump(rival, veh);
    }
    this.special?.step(dt);
    if (this.ev.type === 'drift' && !this.finished) this.earn(dt, veh);
  }

  /** Who slides gets seconds back. */
  private earn(dt: number, veh: Vehicle): void {
    const [fx, fz] = veh.forward;
    const side = Math.abs(-veh.vx * fz + veh.vz * fx);
    const angle = Math.atan2(side, Math.abs(veh.u));
    // Only a real slide counts: faster than 7 m/s, on the ground, and neither nearly straight nor
    // nearly sideways. An angle of 0.4 gives back 0.6 s for each second, and 0.75 is the most, so
    // the clock never runs backwards.
    if (veh.speed > 7 && angle > 0.17 && angle < 1.3 && !veh.air) this.slide += dt * clamp(angle * 1.5, 0.25, 0.75);
  }
  /** The player's clock: what he has slid is taken off. */
  get clock(): number {
    return Math.max(0, this.time - this.slide);
  }

  private follow(veh: Vehicle): void {
    const { route, checkS } = this;
    if (this.finished) return;
    const found = route.project(veh.x, veh.z, this.lastIdx, 24);
    let prog = found.s;
    // The projection knows only one lap, so whole laps are added until it lies nearest to the old
    // progress. With 1000 m to a lap and progress at 1990, a find at 5 becomes 2005.
    if (route.closed) prog += Math.round((this.pProg - prog) / route.total) * route.total;
    const next = checkS[this.nextCheck]!;
    const gate = route.point(next);
    const toGate = Math.hypot(veh.x - gate.x, veh.z - gate.z);
    // The gate counts within its half width plus 9 m, and from 1.5 m before its line onwards.
    if (toGate < gate.hw + 9 && (veh.x - gate.x) * gate.tx + (veh.z - gate.z) * gate.tz > -1.5) {
      this.pass(next);
      return;
    }
    // No further than the next gate: whoever has left it out must come back.
    if (found.d < 45 && Math.abs(prog - this.pProg) < 120) {
      this.pProg = Math.min(prog, next - 0.5);
      this.lastIdx = found.i;
    }
  }

  private pass(s: number): void {
    const { checkS, ev } = this;
    this.pProg = s;
    this.lastIdx = this.route.point(s).i;
    this.nextCheck++;
    const laps = Math.max(1, ev.laps);
    // The number of gates is a multiple of the laps, so this is always whole.
    const perLap = checkS.length / laps;
    if (this.nextCheck < checkS.length) this.events.push({ t: 'gate', n: this.nextCheck, of: checkS.length });
    if (ev.laps && this.nextCheck % perLap === 0) {
      // The last lap is timed as well, though it sends no `lap` event: the finish speaks for it.
      this.lapTimes.push(this.time - this.lapStart);
      this.lapStart = this.time;
      if (this.nextCheck < checkS.length) {
        this.events.push({ t: 'lap', n: this.curLap, time: this.lapTimes.at(-1)! });
        this.curLap++;
      }
    }
    if (this.nextCheck < checkS.length) return;
    // These are set before the standings are asked for, since the player's row is built from them.
    this.finished = true;
    this.finishTime = this.clock;
    this.state = 'done';
    const place = 1 + this.standings().findIndex(({ player }) => player);
    this.events.push({ t: 'finish', place, time: this.finishTime });
  }

  /** Two cars do not share a place: both give way. */
  private bump(rival: Rival, veh: Vehicle): void {
    // A cheap test first. The height keeps a car on a bridge from touching one below it.
    if (Math.abs(rival.x - veh.x) > 8 || Math.abs(rival.z - veh.z) > 8 || Math.abs(rival.y - veh.y) > 2.4) return;
    const [c, s] = [Math.cos(rival.yaw), Math.sin(rival.yaw)];
    const box = {
      k: 'box' as const,
      x: rival.x,
      z: rival.z,
      hx: rival.spec.wid / 2,
      hz: rival.spec.len / 2,
      c,
      s,
      src: rival,
    };
    const met = touch(veh.footprint, box);
    if (!met) return;
    const p = this.route.point(rival.s);
    // The rival's speed along the route and across it, turned into the directions of the world.
    const [vx, vz] = [p.tx * rival.v - p.tz * rival.vd, p.tz * rival.v + p.tx * rival.vd];
    // In the rival's own frame he stands, and only the difference hurts.
    veh.vx -= vx;
    veh.vz -= vz;
    const speed = veh.push(met, box, 0.55);
    veh.vx += vx;
    veh.vz += vz;
    // The heavier the player's car, the more the rival is thrown: 1500 kg against 1000 kg gives
    // 0.6. The limits leave each of them some part of the blow.
    const share = clamp(veh.spec.mass / (veh.spec.mass + rival.mass), 0.25, 0.75);
    const along = met.nx * p.tx + met.nz * p.tz;
    const across = -met.nx * p.tz + met.nz * p.tx;
    rival.v = Math.max(0, rival.v - along * speed * share);
    rival.vd = clamp(rival.vd - across * (speed * share + met.d * 6), -5, 5);
    rival.d -= across * met.d * 0.45;
    // A gentle touch still moves both cars apart, but neither shakes the rival nor is reported.
    if (speed < 1.2) return;
    // A hit at 5 m/s takes his foot off for 0.6 s, and from 10 m/s on it is 1.2 s. A lighter
    // second touch does not shorten it.
    rival.shaken = Math.max(rival.shaken, Math.min(1.2, speed * 0.12));
    this.events.push({ t: 'bump', speed, x: met.px, z: met.pz, rival });
  }

  trafficOnRoute(cars: readonly TrafficCar[]): void {
    this.traffic.length = 0;
    const { route, hints, rivals } = this;
    // Cars come and go, so their old entries pile up. Dropping them all costs only one search
    // without a hint for each car.
    if (hints.size > 3 * cars.length + 32) hints.clear();
    for (const car of cars) {
      // A car with no rival within 80 m either way is left out, which saves its projection.
      if (!rivals.some(({ x, z }) => Math.abs(x - car.x) <= 80 && Math.abs(z - car.z) <= 80)) continue;
      const { i, s, d, lat } = route.project(car.x, car.z, hints.get(car.uid) ?? -1, 12);
      hints.set(car.uid, i);
      if (d > route.hw[i]! + 2) continue;
      const [vx, vz] = car.state === 'hit' ? [car.vx, car.vz] : [car.tx * car.v, car.tz * car.v];
      // Speed along the course: cars coming the other way have a negative one.
      this.traffic.push({ s, d: lat, v: vx * route.tx[i]! + vz * route.tz[i]! });
    }
  }

  // ── Winding back ──

  snapshot(vehicle: unknown[]): Snapshot {
    return {
      v: vehicle,
      r: this.rivals.map((rival) => rival.snapshot()),
      sp: this.special?.snapshot(),
      t: this.time,
      p: this.pProg,
      li: this.lastIdx,
      nc: this.nextCheck,
      cl: this.curLap,
      ls: this.lapStart,
      lt: [...this.lapTimes],
      fin: [this.finished, this.finishTime],
      slide: this.slide,
    };
  }
  /**
   * The lap times are copied here as they were when stored, so later laps do not alter the
   * snapshot and it can be used again. The state never returns to the grid.
   */
  restore(snapshot: Snapshot, veh: Vehicle): void {
    veh.restore(snapshot.v);
    for (const [at, rival] of this.rivals.entries()) rival.restore(snapshot.r[at]!);
    if (this.special && snapshot.sp) this.special.restore(snapshot.sp);
    this.time = snapshot.t;
    this.pProg = snapshot.p;
    this.lastIdx = snapshot.li;
    this.nextCheck = snapshot.nc;
    this.curLap = snapshot.cl;
    this.lapStart = snapshot.ls;
    this.lapTimes = [...snapshot.lt];
    [this.finished, this.finishTime] = snapshot.fin;
    this.slide = snapshot.slide;
    this.state = this.finished ? 'done' : 'race';
  }
  /**
   * Goes from the newer moment towards the older by `k`, from 0 to 1. Only motion and time are
   * blended: with 12 s and 11.5 s, a `k` of 0.4 gives 11.8 s. Gates, laps and the player's
   * progress stay those of the newer one.
   */
  restoreBlend(newer: Snapshot, older: Snapshot, k: number, veh: Vehicle): void {
    this.restore(newer, veh);
    if (k <= 0) return;
    veh.blend(older.v, k);
    for (const [at, rival] of this.rivals.entries()) rival.blend(older.r[at]!, k);
    if (this.special && older.sp) this.special.blend(older.sp, k);
    this.time += (older.t - this.time) * k;
  }

  // ── Who is where ──

  standings(): Row[] {
    const { time, finishS } = this;
    // Whoever is still driving gets his time so far plus the way left at his speed. The player is
    // reckoned at a steady 25 m/s: with 500 m left at 60 s he is expected at 80 s. The lower limit
    // for rivals keeps a standing car from dividing by zero.
    const row = (one: Omit<Row, 'est'>, speed: number): Row => ({
      ...one,
      est: one.done ? one.time : one.time + Math.max(0, finishS - one.prog) / speed,
    });
    const rows = [
      row(
        {
          name: 'Вы',
          player: true,
          prog: this.pProg,
          done: this.finished,
          time: this.finished ? this.finishTime : this.clock,
          car: this.car,
        },
        25,
      ),
      ...this.rivals.map((rival) =>
        row(
          {
            name: rival.name,
            prog: rival.progress(),
            done: rival.done,
            time: rival.done ? rival.time : time,
            car: rival.id,
            rival,
          },
          Math.max(8, 0.9 * rival.v),
        ),
      ),
    ];
    // Its share of its own way is laid over the length of the course, so it can be ranked with the
    // cars.
    const { special } = this;
    if (special)
      rows.push(
        row(
          {
            name: special.name,
            special: true,
            prog: this.startS + special.frac * this.length,
            done: special.done,
            time: special.done ? special.time : time,
            car: '',
          },
          25,
        ),
      );
    return rows.sort((one, other) => one.est - other.est);
  }
  /** As one sees it from the road: whoever is ahead is ahead, however fast the others are. */
  order(): Row[] {
    // Taking off a thousand million puts all who have finished before all who have not, and by
    // their times among themselves.
    const rank = ({ done, time, prog }: Row) => (done ? time - 1e9 : -prog);
    return this.standings().sort((one, other) => rank(one) - rank(other));
  }
}
export type { Snapshot as RaceSnapshot };
