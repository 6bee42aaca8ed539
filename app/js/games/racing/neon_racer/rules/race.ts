import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { carOf, noUpgrades, type Upgrades } from './cars.ts';
import { personOf } from './people.ts';
import { type Controls, idle, Physics, resolveVehicleCollision } from './physics.ts';
import { Pilot } from './pilot.ts';
import { trackOf } from './track.ts';
import { TrafficManager } from './traffic.ts';

export interface RacePlan {
  district: number;
  course: number;
  isReversed?: boolean;
  isWet?: boolean;
  laps: number;
  rivals: readonly string[];
  traffic: number;
  /** All rivals drive so much of what they can. */
  pace: number;
}
export interface Entrant {
  name: string;
  /** Of whoever sits in it; the player has none. */
  id: string | undefined;
  /** Whether the player was ahead of it when that was last said. */
  isBehind: boolean;
  car: Physics;
  pilot: Pilot | undefined;
  /** Metres since the start, and laps that are done. */
  way: number;
  lap: number;
  lapTimes: number[];
  finished: number | undefined;
  controls: Controls;
  lastProgress: number;
  drifted: number;
  bumps: number;
  /** How often he has touched one. */
  walls: number;
  /** Seconds that he has stood and wanted to go on. */
  stuck: number;
}
export type RaceEvent =
  | { kind: 'count'; left: number }
  | { kind: 'lap' | 'finish' | 'whistle' | 'drift' | 'secret' | 'land' | 'freed' }
  | { kind: 'behind' | 'ahead'; id: string }
  | { kind: 'miss' | 'horn' | 'bump' | 'wall'; force: number; x: number; z: number };

export const countdown = 3;
/** Metres from the line to the policeman, who whistles. */
const policeAt = 0.62;

/** One race: the player is the first entrant. Runs without a page. */
export class Race {
  readonly plan: RacePlan;
  readonly track;
  readonly entrants: Entrant[] = [];
  readonly traffic: TrafficManager;
  clock = -countdown;
  /** What was heard and seen in the last step. */
  events: RaceEvent[] = [];
  /** Metres of the slide that goes on, for the display. */
  slide = 0;
  private lastWall = 0;
  private wasFlying = false;
  private wasSecret = false;

  constructor(plan: RacePlan, carId: string, random: Random, upgrades: Upgrades = noUpgrades()) {
    this.plan = plan;
    const track = (this.track = trackOf(plan.district, plan.course, plan.isReversed));
    const { isWet = false } = plan;
    this.traffic = new TrafficManager(track, random, plan.traffic);
    const add = (name: string, car: Physics, pilot?: Pilot, id?: string) => {
      const place = this.entrants.length;
      const row = plan.rivals.length - place;
      car.put(track.length - 12 - row * 7, place % 2 ? 2.6 : -2.6);
      this.entrants.push({
        name,
        id,
        isBehind: false,
        car,
        pilot,
        way: -12 - row * 7,
        lap: 0,
        lapTimes: [],
        finished: undefined,
        controls: idle(),
        lastProgress: car.place.progress,
        drifted: 0,
        bumps: 0,
        walls: 0,
        stuck: 0,
      });
    };
    // The player stands at the back.
    add('Ты', new Physics(carOf(carId), track, { upgrades, isWet }));
    this.entrants[0]!.way = -12 - plan.rivals.length * 7;
    for (const id of plan.rivals) {
      const { name, car, skill, errs, line, drifts = false, knowsYards = false } = personOf(id);
      const style = { skill: skill * plan.pace, errs, line, drifts, usesNitro: skill > 0.93, knowsYards };
      add(name, new Physics(carOf(car), track, { isWet }), new Pilot(style, random), id);
    }
  }

  get player(): Entrant {
    return this.entrants[0]!;
  }
  get isOver(): boolean {
    return this.player.finished !== undefined;
  }

  /** From the first to the last; whoever has arrived stays where he is. */
  get order(): Entrant[] {
    return this.entrants.toSorted(
      (one, other) => (one.finished ?? 1e6) - (other.finished ?? 1e6) || other.way - one.way,
    );
  }
  get position(): number {
    return this.order.indexOf(this.player) + 1;
  }

  /**
   * Whoever is next ahead, or, for the first, at his back, and how many seconds lie between, below 0 behind him. At the
   * pace of the one in front: whoever stands at a wall has lost no minute by that.
   */
  get near(): { name: string; gap: number } | undefined {
    const { order, player, position, clock } = this;
    const other = order[position === 1 ? 1 : position - 2];
    if (!other) return undefined;
    const pace = Math.max(12, Math.max(other.way, player.way) / clock);
    return { name: other.name, gap: (player.way - other.way) / pace };
  }

  step(seconds: number): void {
    this.events = [];
    const before = this.clock;
    this.clock += seconds;
    if (before < 0 && Math.ceil(-before) !== Math.ceil(-this.clock))
      this.events.push({ kind: 'count', left: Math.max(0, Math.ceil(-this.clock)) });
    if (this.clock < 0) {
      for (const { car, controls } of this.entrants)
        car.rpm += (1100 + controls.throttle * 4800 - car.rpm) * seconds * 5;
      return;
    }
    const bodies = this.entrants.map(({ car }) => car);
    const obstacles = [...this.traffic.vehicles, ...bodies];
    for (const entrant of this.entrants) {
      const { car, pilot } = entrant;
      if (pilot) entrant.controls = pilot.drive(car, obstacles, seconds, this.paceOf(entrant));
      if (entrant.finished !== undefined && !pilot)
        entrant.controls = { ...idle(), brake: 0.5, steer: entrant.controls.steer };
      car.inWind = this.windOf(car, bodies);
      car.step(entrant.controls, seconds);
      this.fillBottle(entrant, seconds);
    }
    this.bump(bodies);
    this.passTraffic(bodies, seconds);
    for (const entrant of this.entrants) {
      this.follow(entrant, before, seconds);
      this.free(entrant, seconds);
    }
    this.tell(seconds);
  }

  /** Whoever gets no further, whatever he holds, finds himself on the street again: before the corner, if he is in one. */
  private free(entrant: Entrant, seconds: number): void {
    const { car, controls, finished, pilot } = entrant;
    const { throttle, steer, drift } = controls;
    const isAcross = Math.abs(car.awayFromStreet) > 0.5;
    const tries = pilot !== undefined || throttle > 0.5 || (isAcross && (drift || Math.abs(steer) > 0.5));
    entrant.stuck = tries && car.speed < 2 && finished === undefined ? entrant.stuck + seconds : 0;
    // Rivals try for themselves first.
    if (entrant.stuck < (pilot ? 3 : 1.2)) return;
    entrant.stuck = 0;
    car.put(this.track.beforeCorner(car.place.progress), car.place.offset * 0.4);
    if (!pilot) this.events.push({ kind: 'freed' });
  }

  /**
   * Rivals wait a little and hurry a little, never more than a clean corner is worth: whoever drives badly falls behind.
   * In the first lap they want to be caught one after the other, whoever owns the night last.
   */
  private paceOf(entrant: Entrant): number {
    const { plan, track, player, entrants } = this;
    const chased = clamp((0.72 - player.way / (track.length * plan.laps)) / 0.45);
    const row = plan.rivals.length - entrants.indexOf(entrant) + 1;
    const lead = entrant.way - player.way - chased * 14 * row;
    return 1 - clamp(lead / 1600, -0.1, 0.05);
  }

  private windOf(car: Physics, bodies: readonly Physics[]): number {
    let most = 0;
    for (const other of bodies) {
      if (other === car) continue;
      const [dx, dz] = [other.x - car.x, other.z - car.z];
      const ahead = dx * Math.sin(car.yaw) + dz * Math.cos(car.yaw);
      if (ahead < 4 || ahead > 30) continue;
      const beside = Math.abs(dx * Math.cos(car.yaw) - dz * Math.sin(car.yaw));
      if (beside < 2.4 && car.u > 20) most = Math.max(most, 1 - ahead / 34);
    }
    return most;
  }

  private fillBottle(entrant: Entrant, seconds: number): void {
    const { car } = entrant;
    const { model } = car;
    const angle = Math.abs(car.slip) / Math.max(6, car.u);
    if (car.isDrifting && angle > 0.12) {
      car.fill(0.24 * Math.min(1, angle * 2.2) * model.fillsByDrift * seconds);
      entrant.drifted += car.speed * seconds;
    }
    car.fill((0.012 + car.inWind * 0.09 * model.fillsByWind) * seconds);
  }

  private bump(bodies: readonly Physics[]): void {
    bodies.forEach((one, at) => {
      for (const other of bodies.slice(at + 1)) {
        const force = resolveVehicleCollision(one, other);
        if (force > 1.5 && at === 0) this.events.push({ kind: 'bump', force, x: other.x, z: other.z });
      }
    });
  }

  private passTraffic(bodies: readonly Physics[], seconds: number): void {
    for (const { kind, vehicle, racer, force } of this.traffic.step(bodies, seconds)) {
      const entrant = this.entrants.find(({ car }) => car === racer)!;
      if (kind === 'miss') entrant.car.fill(0.09 * entrant.car.model.fillsByMiss);
      else if (kind === 'bump') entrant.bumps++;
      if (entrant === this.player || kind === 'horn') this.events.push({ kind, force, x: vehicle.x, z: vehicle.z });
    }
  }

  private follow(entrant: Entrant, before: number, seconds: number): void {
    const { track, plan } = this;
    const { progress } = entrant.car.place;
    const gone = track.ahead(entrant.lastProgress, progress);
    entrant.lastProgress = progress;
    const way = entrant.way + gone;
    const line = (entrant.lap + 1) * track.length;
    if (way >= line && entrant.finished === undefined) {
      const time = before + seconds * clamp((line - entrant.way) / Math.max(1e-6, gone));
      entrant.lapTimes.push(time - entrant.lapTimes.reduce((sum, lap) => sum + lap, 0));
      entrant.lap++;
      const isLast = entrant.lap >= plan.laps;
      if (isLast) entrant.finished = time;
      if (entrant === this.player) this.events.push({ kind: isLast ? 'finish' : 'lap' });
    }
    entrant.way = way;
  }

  private tell(seconds: number): void {
    const { car, way } = this.player;
    const { length } = this.track;
    if (car.hit > 2) {
      this.events.push({ kind: 'wall', force: car.hit, x: car.x, z: car.z });
      if (this.clock - this.lastWall > 0.8) this.player.walls++;
      this.lastWall = this.clock;
    }
    const police = length * policeAt;
    const on = ((way % length) + length) % length;
    if (on >= police && on - car.speed * seconds < police && car.speed > 16) this.events.push({ kind: 'whistle' });
    if (car.isDrifting) this.slide += car.speed * seconds;
    else {
      if (this.slide > 25) this.events.push({ kind: 'drift' });
      this.slide = 0;
    }
    for (const rival of this.entrants) {
      const lead = way - rival.way;
      // Side by side nothing is decided yet.
      if (!rival.id || Math.abs(lead) < 7 || lead > 0 === rival.isBehind) continue;
      rival.isBehind = lead > 0;
      this.events.push({ kind: rival.isBehind ? 'behind' : 'ahead', id: rival.id });
    }
    if (car.place.isSecret && !this.wasSecret) this.events.push({ kind: 'secret' });
    if (this.wasFlying && !car.isFlying) this.events.push({ kind: 'land' });
    this.wasSecret = car.place.isSecret;
    this.wasFlying = car.isFlying;
  }

  /** Times of everybody: whoever is still on his way arrives as fast as he drove. */
  get results(): { name: string; time: number; best: number | undefined }[] {
    const { track, plan } = this;
    const total = track.length * plan.laps;
    return this.entrants
      .map(({ name, finished, way, lapTimes }) => ({
        name,
        time: finished ?? (this.clock * total) / Math.max(1, way),
        best: lapTimes.length ? Math.min(...lapTimes) : undefined,
      }))
      .toSorted((one, other) => one.time - other.time);
  }
}
