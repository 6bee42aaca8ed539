/*
 * Runs a driving session in steps of dt seconds. A step either winds the car back through stored
 * snapshots or drives it: the vehicle moves first, then come damage, tram, traffic, the race, and
 * skills, trials and guidance. Props, sky and, outside a race, the hour move on in both cases. The
 * festival functions are handed the Game itself and work on its shared state, above all veh, race,
 * chain and profile. Results are queued with emit and leave through drain. Changing the car or its
 * place empties the snapshots, so nobody can wind back across a jump.
 */
import { BY_ID } from '../cars/catalogue.ts';
import { spec } from '../cars/specs.ts';
import { approach, clamp, hexRgb, type Point, type Rng, rng, wrap } from '../core/math.ts';
import type { Outcome } from '../festival/contest.ts';
import { settle } from '../festival/contest.ts';
import { EVENTS } from '../festival/events.ts';
import { updateGps } from '../festival/gps.ts';
import { hasPerk } from '../festival/perks.ts';
import { addXp, checkWear, collectBoard, giveCar, lateGifts } from '../festival/progress.ts';
import type { Race, RaceEvent, RaceSnapshot } from '../festival/race.ts';
import type { EventDef, StuntDef } from '../festival/records.ts';
import type { Route } from '../festival/route.ts';
import {
  type Chain,
  chainLost,
  type Doing,
  flown,
  nothingDone,
  type Shown,
  type SkillKind,
  skills,
  smashed,
  struck,
} from '../festival/skills.ts';
import { BARNS, STUNTS } from '../festival/stunts.ts';
import { type StuntState, trials } from '../festival/trials.ts';
import { type Mover, Traffic, type TrafficCar } from '../traffic/traffic.ts';
import { TRAM, Tram } from '../traffic/tram.ts';
import type { Air } from '../view/light.ts';
import type { Prop } from '../world/records.ts';
import type { World } from '../world/world.ts';
import { touch } from './collide.ts';
import { Fallen } from './fallen.ts';
import { type CarEntry, entryOf, type Profile, type Settings, saveProfile } from './profile.ts';
import { surface } from './surfaces.ts';
import { type Assist, type DriveInput, Vehicle, type VehicleEvent } from './vehicle.ts';
import { dampened, fogAt, RATES, WEATHER, weatherId } from './weather.ts';
import { Damage, type PartEvent } from './wreck.ts';

/** What the game reports: the interface makes toasts, sounds and screens of it. */
export type GameEvent =
  | { t: 'car'; id: string }
  | { t: 'weather'; w: string; instant: boolean }
  | { t: 'lightning'; x: number; z: number; d: number; seed: number }
  | { t: 'reset' }
  | { t: 'rewind' }
  | { t: 'unsaved' }
  | { t: 'recovered'; fee: number }
  | { t: 'repaired'; cost: number; outpost: string }
  | { t: 'skill'; kind: SkillKind; pts: number }
  | { t: 'bank'; total: number; xp: number; cr: number; sp: number }
  | { t: 'lost'; pts: number }
  | {
      t: 'stunt';
      stunt: StuntDef;
      value: number;
      stars: number;
      best: number;
      improved: boolean;
      xp: number;
      cr: number;
    }
  | { t: 'lentStunt'; stunt: StuntDef; value: number; stars: number }
  | { t: 'board'; id: string; kind: 'xp' | 'ft'; xp: number; count: number; total: number }
  | { t: 'levelup'; level: number; cr: number; car: string | null }
  | { t: 'gift'; id: string }
  | { t: 'item'; id: string; why: 'level' | 'reward'; level?: number }
  | { t: 'fasttravel'; id: string; cost: number }
  | { t: 'teleport'; name: string }
  | { t: 'arrived' }
  | { t: 'start'; ev: EventDef }
  | { t: 'outcome'; outcome: Outcome }
  | { t: 'outpost'; id: string; name: string }
  | { t: 'barn'; id: string; car: string }
  | { t: 'street'; name: string; n: number }
  | { t: 'crash'; speed: number; x: number; z: number; car: TrafficCar }
  | { t: 'honk' | 'tram'; x: number; z: number }
  | { t: 'engine'; what: 'misfire' | 'fire' | 'boom' | 'fixed' }
  | (PartEvent & { wx: number; wz: number })
  | RaceEvent
  | VehicleEvent;

/** Snapshots for winding back: so many seconds apart, and so many. */
const SNAP = 0.05;
/**
 * 400 snapshots 0.05 seconds apart reach back 20 seconds; the memory perk stretches that to 540,
 * or 27 seconds.
 */
const MOST = 400;
/** A day lasts 2400 seconds. */
const HOUR = 100;

/** A moment to which one may return. */
interface Snap {
  /**
   * What Vehicle.snapshot gave; it goes back unread to restore and blend.
   */
  v: unknown[];
  /**
   * Undefined outside a race and on the grid; doRewind then restores the car alone.
   */
  race: RaceSnapshot | undefined;
}

/**
 * The sky as it is at this moment, on its way to the target. The flash lies between 0 and 1 and
 * fades by itself.
 */
interface Weather extends Air {
  id: string;
  flash: number;
}

export interface GameOptions {
  /** The title's car stands where the title wants it. */
  isTitle?: boolean;
  seed?: number;
}

/** One game: a car on its streets, the hour and the weather, over the profile that is kept. */
export class Game {
  readonly world: World;
  readonly profile: Profile;
  readonly rng: Rng;
  /**
   * Set by sitIn, which the constructor reaches through setCar. A change of car or parts makes a
   * new Vehicle, so a reference kept from earlier goes stale.
   */
  veh!: Vehicle;
  entry!: CarEntry;
  paint1: [number, number, number] = [0.8, 0.8, 0.8];
  paint2: [number, number, number] = [0.8, 0.8, 0.8];
  mode: 'free' | 'race' = 'free';
  /**
   * Oldest first. The newest is at the end, where doRewind takes them away.
   */
  snaps: Snap[] = [];
  rewinding = false;
  /**
   * How far the car is from the newest snapshot towards the one before it: 0 is the newest, just
   * under 1 is almost at the older.
   */
  rewK = 0;
  readonly fallen: Fallen;
  clock: number;
  weather: string;
  /**
   * Seconds until the next weather is drawn. It runs down in advanceClock, so it stands still
   * during a race.
   */
  weatherT = 0;
  clearCover = 0.2;
  wx: Weather;
  /**
   * Wetness as dampened works it out, kept apart from wx.wet and copied to world.wet whenever it
   * changes.
   */
  wetK = 0;
  /**
   * Time until the next lightning, counted faster the stronger the storm is.
   */
  boltT = 6;
  readonly traffic: Traffic;
  readonly tram: Tram;
  readonly events = EVENTS;
  readonly stuntDefs = STUNTS;
  race: Race | null = null;
  isLent = false;
  /** What was before the race, for whoever gives up. */
  before: { clock: number; weather: string; uid: number } | undefined;
  chain: Chain | null = null;
  doing: Doing = nothingDone();
  /** What people have seen of this driver lately. */
  readonly shown: Shown[] = [];
  draftT = 0;
  stuntState: Record<string, StuntState> = {};
  readonly passed = new Set<string>();
  waypoint: { x: number; z: number } | null = null;
  gps: Route | null = null;
  gpsT = 3;
  /** How far along it the player is, and where it leads. */
  gpsS = 0;
  gpsTo: Point = [0, 0];
  /**
   * By uid, so a car finds its dents again after the player has sat in another one.
   */
  private readonly damages = new Map<number, Damage>();
  /**
   * Keyed by the car object itself: once a rival or a street car is dropped, its damage can be
   * collected with it.
   */
  private readonly theirs = new WeakMap<object, Damage>();
  private lookT = 0;
  /**
   * Zero means that no countdown is running; wreck starts one from there.
   */
  private wreckT = 0;
  private repairCool = 0;
  private news: GameEvent[] = [];
  private snapT = 0;
  private readonly isTitle: boolean;

  /**
   * The order matters: setWeather writes into wx, and placing the car needs the Vehicle that
   * setCar builds.
   */
  constructor(world: World, profile: Profile, { isTitle = false, seed = 20010623 }: GameOptions = {}) {
    this.world = world;
    this.fallen = new Fallen(world);
    this.profile = profile;
    this.isTitle = isTitle;
    // The played seconds shift the seed, so a profile with more time on it draws other numbers,
    // while the same seed and time repeat them.
    this.rng = rng(seed + Math.floor(profile.stats.time));
    this.clock = profile.clock;
    this.weather = weatherId(profile.weather);
    // A copy, since updateWeather changes wx in place and would otherwise spoil the WEATHER table.
    this.wx = { ...WEATHER[this.weather]!.air, id: this.weather, flash: 0 };
    this.traffic = new Traffic(world, { seed: seed % 997 });
    this.tram = new Tram(world);
    this.setWeather(this.weather, true);
    // There is no earlier car whose pose could be kept. As no race is on yet, lent cars other than
    // the current one leave the profile here.
    this.setCar(profile.current, false);
    const { pos } = profile;
    if (pos && !isTitle && this.isSound(pos.x, pos.z)) this.veh.place(pos.x, pos.z, pos.yaw, world);
    else this.toHub();
    // Boards found in earlier sessions start out broken, with the same y0 of 1e6 that Fallen.add
    // sets; the others get the height that Fallen.raise gives.
    for (const { id, prop, col } of world.boards) {
      prop.isBroken = profile.boards.includes(id);
      if (prop.isBroken) col.y0 = 1e6;
      else col.y0 = prop.y - 1;
    }
    if (!isTitle) lateGifts(this);
    // Building the game has already queued events, such as the one for the car. They are dropped,
    // so the first drain reports only what happens afterwards.
    this.news = [];
  }

  get settings(): Settings {
    return this.profile.settings;
  }
  emit(event: GameEvent): void {
    this.news.push(event);
  }
  /**
   * Hands over the list and starts a new one: an event is delivered once, and what is emitted
   * while the caller walks the list waits for the next drain.
   */
  drain(): GameEvent[] {
    const { news } = this;
    this.news = [];
    return news;
  }

  // ── The car ──

  carEntry(uid: number): CarEntry {
    // An unknown uid falls back to the first car, so the profile must hold at least one.
    return this.profile.cars.find((car) => car.uid === uid) ?? this.profile.cars[0]!;
  }
  assist(): Assist {
    const { abs, tcs, stm, auto, steer } = this.settings;
    return { abs, tcs, stm, auto, steer };
  }
  /**
   * The vehicle holds an object of its own made from the settings; a changed setting reaches the
   * car on the road only through this call or a new Vehicle.
   */
  applyAssists(): void {
    this.veh.assist = this.assist();
  }

  setCar(uid: number, keepPose = true): void {
    const entry = this.carEntry(uid);
    // The uid of the entry, not the argument, because carEntry may have fallen back to another
    // car.
    this.profile.current = entry.uid;
    // What was taken for a ride goes back.
    if (!this.race) this.profile.cars = this.profile.cars.filter((car) => !car.lent || car === entry);
    this.sitIn(entry, keepPose);
  }
  sitIn(entry: CarEntry, keepPose = false): void {
    // Undefined on the first call, whatever the type of veh says.
    const before = this.veh as Vehicle | undefined;
    this.entry = entry;
    this.veh = new Vehicle(spec(entry.id, entry.up), this.assist());
    this.veh.dmg = this.damageOf(entry);
    if (before && keepPose) this.veh.place(before.x, before.z, before.yaw, this.world);
    this.repaint();
    // Old snapshots describe another Vehicle and must not be restored into this one.
    this.snaps = [];
    this.emit({ t: 'car', id: entry.id });
  }
  /** After something was built in. */
  refreshSpec(): void {
    // The pose is read before sitIn replaces veh. Place and heading are carried over, the speed is
    // not.
    const { entry, veh } = this;
    const { x, z, yaw } = veh;
    this.sitIn(entry);
    this.veh.place(x, z, yaw, this.world);
  }
  /** Each car keeps its dents as long as the game lasts. */
  damageOf(entry: CarEntry): Damage | null {
    const { dmg } = this.settings;
    if (dmg === 'off' || this.isTitle) {
      // Switching damage off forgets the dents of all cars; switching it on again begins with new
      // Damage objects.
      this.damages.clear();
      return null;
    }
    let own = this.damages.get(entry.uid);
    if (!own) {
      // The seed hangs on the uid alone, so car 3 gets 310 each time its Damage is made anew.
      own = new Damage(BY_ID[entry.id]!, { wing: spec(entry.id, entry.up).wing, seed: entry.uid * 101 + 7 });
      this.damages.set(entry.uid, own);
    }
    // The setting may have changed since this Damage was made. Only the mechanical side is
    // switched; the dents stay.
    if (own.mechOn !== (dmg === 'full')) {
      own.mechOn = dmg === 'full';
      own.refreshMech();
    }
    return own;
  }
  /** Of a rival or of somebody in the street: it dents, and drives on. */
  theirDamage(car: { id: string }): Damage | undefined {
    return this.theirs.get(car);
  }
  private dentTheirs(
    car: { id: string; x: number; z: number; yaw: number },
    px: number,
    pz: number,
    speed: number,
  ): void {
    // Below a speed of 3 a touch leaves no mark.
    if (this.settings.dmg === 'off' || speed < 3) return;
    let own = this.theirs.get(car);
    if (!own) this.theirs.set(car, (own = new Damage(BY_ID[car.id]!, { mech: false, seed: Math.round(px) })));
    // Forward is (sin yaw, -cos yaw), so a yaw of 0 looks towards negative z.
    const [fx, fz] = [Math.sin(car.yaw), -Math.cos(car.yaw)];
    const [dx, dz] = [px - car.x, pz - car.z];
    // The point of contact in the car's own frame, x to its right and negative z ahead. With yaw
    // 0, a point 2 in front comes out as x 0, z -2.
    const [lx, lz] = [-dx * fz + dz * fx, -(dx * fx + dz * fz)];
    const { sh } = BY_ID[car.id]!;
    // Measured against length and width, so a long car is not taken to be hit at an end too often.
    // On a car 4.4 by 1.8, the point x 0.8, z -1.5 gives 0.34 against 0.44: a side.
    const isEnd = Math.abs(lz) / sh.len > Math.abs(lx) / sh.wid;
    // The normal points inwards: a blow to the front, at negative z, gets nz 1.
    const out = isEnd ? { nx: 0, nz: -Math.sign(lz) } : { nx: -Math.sign(lx), nz: 0 };
    own.hit({ x: lx, z: lz, ...out }, speed, [0.8, 1]);
  }
  repaint(): void {
    this.paint1 = hexRgb(this.entry.c1);
    this.paint2 = hexRgb(this.entry.c2);
  }
  /** Lends any car of the catalogue; whoever has one already takes his own. */
  take(id: string): void {
    let entry = this.profile.cars.find((car) => car.id === id);
    // The new entry must be in the profile before setCar looks for its uid. Outside a race, setCar
    // also sends back whatever was lent before.
    if (!entry) this.profile.cars.push((entry = { ...entryOf(id, this.profile.nextUid++), lent: true }));
    this.setCar(entry.uid);
  }

  // ── A step ──

  step(dt: number, input: DriveInput): void {
    // What is over the line stays there: it has been paid.
    const isFixed = this.isTitle || this.race?.state === 'grid' || this.race?.finished;
    // On the title, on the grid and after the finish the button does nothing, and the step is
    // driven as usual.
    if (input.rewind && !isFixed) this.doRewind(dt);
    else {
      if (this.rewinding) this.endRewind();
      this.drive(dt, input);
      this.takeSnap(dt);
      this.soil(dt);
      this.count(dt);
    }
    this.respawnProps(dt);
    // The hour stands still in a race, and with it the draw of new weather; the present weather
    // still settles.
    if (!this.race) this.advanceClock(dt);
    this.updateWeather(dt);
  }

  private drive(dt: number, input: DriveInput): void {
    const { veh, race, world } = this;
    // Past the finish the throttle is cut and the brake held at 0.35 until forward speed drops to
    // 1; the player keeps 60 per cent of the steering.
    const isOver = race?.finished;
    // After the line the car is led to its rest.
    veh.step(dt, isOver ? { ...input, thr: 0, brk: veh.u > 1 ? 0.35 : 0, steer: input.steer * 0.6 } : input, world);
    for (const event of veh.events) this.handleVehEvent(event);
    // Emptied once handled, or the next step would report the same events again.
    veh.events = [];
    if (this.isTitle) return;
    this.wear(dt, input);
    this.others(dt);
    if (race) this.run(race, dt);
    // Until the start nothing counts: no skills, no trials, no guidance.
    if (race?.state === 'grid') return;
    skills(this, dt);
    trials(this, dt);
    updateGps(this, dt);
    this.lookT -= dt;
    if (this.lookT <= 0) this.lookAround();
  }

  private run(race: Race, dt: number): void {
    race.step(dt, this.veh, this.traffic.cars);
    for (const event of race.events) {
      this.emit(event);
      if (event.t === 'bump') {
        this.dentTheirs(event.rival, event.x, event.z, event.speed);
        // A bump with a rival counts at 60 per cent of its speed: one at 10 reaches struck as 6.
        struck(this, event.speed * 0.6, event.rival);
      }
      // The finish event is already queued by now, so the interface hears of the finish before the
      // outcome.
      if (event.t === 'finish') this.emit({ t: 'outcome', outcome: settle(this) });
    }
    race.events = [];
  }

  /** The engine coughs, burns, or is mended by the road. */
  private wear(dt: number, input: DriveInput): void {
    const { veh } = this;
    const dmg = veh.dmg as Damage | null;
    if (!dmg) return;
    const what = dmg.update(dt, veh.speed, veh.axL);
    if (what) this.emit({ t: 'engine', what });
    if (dmg.burnt) this.wreck(dt);
    else this.wreckT = 0;
    this.serviceStop(dt, dmg);
    const isQuick = hasPerk(this.profile, 'roadside');
    // Mending needs the button held at a speed of 1.5 or less; letting go or rolling off throws
    // away the progress. The roadside perk counts time double.
    if (!input.fix || veh.speed > 1.5) dmg.fixing = 0;
    else if (dmg.fix(dt * (isQuick ? 2 : 1))) this.emit({ t: 'engine', what: 'fixed' });
    // Turns each part's place from the car's frame into the world, the reverse of what dentTheirs
    // does. With forward at (0, -1), a part at z -2 lands 2 ahead of the car.
    const [fx, fz] = veh.forward;
    for (const part of dmg.drain()) {
      const wx = veh.x - part.x * fz - part.z * fx;
      const wz = veh.z + part.x * fx - part.z * fz;
      this.emit({ ...part, wx, wz });
    }
  }

  /** What has burnt down is fetched by somebody with a lorry, who wants money for it. */
  private wreck(dt: number): void {
    // Starts the 3.2 seconds only when no countdown is running, so later steps carry on counting
    // instead of beginning again.
    this.wreckT ||= 3.2;
    this.wreckT -= dt;
    if (this.wreckT <= 0) this.recover();
  }
  private recover(): void {
    const { profile, race, veh } = this;
    // At most what the player has: with 320 credits the fee is 320, and credits cannot fall below
    // zero by it. In a race it is free.
    const fee = race ? 0 : Math.min(500, profile.credits);
    profile.credits -= fee;
    // Must come before resetCar, which calls recover while the car is burnt; the other way round
    // the two would call each other without end.
    (veh.dmg as Damage).repair();
    this.wreckT = 0;
    this.resetCar();
    this.emit({ t: 'recovered', fee });
  }
  /** Where the festival has people of its own, they mend whoever stops. */
  private serviceStop(dt: number, dmg: Damage): void {
    // Counted down before any early return, so the pause after a repair also passes while driving
    // away.
    this.repairCool = Math.max(0, this.repairCool - dt);
    const { veh, profile, world } = this;
    if (this.repairCool > 0 || this.race || veh.speed > 3 || dmg.burnt || !dmg.damaged) return;
    const out = world.map.OUTPOSTS.find(
      ({ id, x, z }) => profile.outposts.includes(id) && Math.hypot(x - veh.x, z - veh.z) < 30,
    );
    if (!out) return;
    dmg.repair();
    this.repairCool = 4;
    this.emit({ t: 'repaired', cost: 0, outpost: out.name });
  }

  // ── Others ──

  private get busy(): number {
    const { clock, race } = this;
    // At 4 o'clock 0.35, at 6 it is 0.7, through the day 1 and from 22 on 0.6. A race uses its own
    // figure instead, and 0 there does mean empty streets.
    const hour = clock < 5 ? 0.35 : clock < 7 ? 0.7 : clock < 22 ? 1 : 0.6;
    // For a race, most streets are closed; nobody has told those few.
    return race ? (race.ev.traffic ?? 0.22) : hour;
  }

  private others(dt: number): void {
    const { traffic, veh, race } = this;
    traffic.density = this.settings.traffic * this.busy;
    // Everything the traffic has to mind: the player, then the rivals, then the tram, which rails
    // adds to this same list.
    const movers: Mover[] = [{ x: veh.x, z: veh.z, vx: veh.vx, vz: veh.vz, len: veh.spec.len }];
    for (const { x, z, yaw, v, spec: own } of race?.rivals ?? [])
      movers.push({ x, z, vx: Math.sin(yaw) * v, vz: -Math.cos(yaw) * v, len: own.len });
    // Before traffic.step, which otherwise would not see the tram in this step.
    if (!race) this.rails(dt, movers);
    traffic.step(dt, veh.x, veh.z, movers);
    for (const car of traffic.cars) {
      if (car.honk === 1) this.emit({ t: 'honk', x: car.x, z: car.z });
      if (Math.abs(car.x - veh.x) < 9 && Math.abs(car.z - veh.z) < 9) this.meet(car);
    }
  }

  /** The tram waits for everybody, and gives way to nobody. For a race it stays in its shed. */
  private rails(dt: number, movers: Mover[]): void {
    const { tram, veh, traffic } = this;
    const cars = traffic.cars.map(({ x, z, tx, tz, v, len }) => ({ x, z, vx: tx * v, vz: tz * v, len }));
    // A new list, because movers goes on to the traffic, which should not meet its own cars there
    // as strangers.
    tram.step(dt, [...movers, ...cars]);
    if (tram.rings) this.emit({ t: 'tram', x: tram.x, z: tram.z });
    const { mover, x, z, yaw } = tram;
    movers.push(mover);
    // Too far away to touch. The tram is already among the movers by now, so the traffic still
    // sees it.
    if (Math.abs(x - veh.x) > 12 || Math.abs(z - veh.z) > 12) return;
    const size = { hx: TRAM.width / 2, hz: TRAM.length / 2, c: Math.cos(yaw), s: Math.sin(yaw) };
    const box = { k: 'box' as const, x, z, ...size };
    const met = touch(veh.footprint, box);
    if (!met) return;
    // The push is worked out as if the tram stood still, and its speed is added again afterwards.
    // A parked car met by a tram at 8 thus counts as hit at 8.
    veh.vx -= mover.vx;
    veh.vz -= mover.vz;
    veh.push(met, box);
    veh.vx += mover.vx;
    veh.vz += mover.vz;
  }

  /** Two cars in one place: the heavier one moves less. */
  private meet(car: TrafficCar): void {
    const { veh } = this;
    // One of them is on a bridge and the other below it, or the like: no contact.
    if (Math.abs(car.y - veh.y) > 2.2) return;
    const { sh } = BY_ID[car.id]!;
    const box = {
      k: 'box' as const,
      x: car.x,
      z: car.z,
      hx: sh.wid / 2,
      hz: sh.len / 2,
      c: Math.cos(car.yaw),
      s: Math.sin(car.yaw),
      src: { lot: '', id: car.id },
    };
    const met = touch(veh.footprint, box);
    if (!met) return;
    // A car knocked off its path has a velocity of its own; one still driving has a speed along
    // its path.
    const [vx, vz] = car.state === 'hit' ? [car.vx, car.vz] : [car.tx * car.v, car.tz * car.v];
    const mass = car.mass || 1200;
    // The player's part of the change. With 1800 against a street car of 1200 it is 0.4, so the
    // lighter car takes the other 0.6.
    const share = mass / (mass + veh.spec.mass);
    const [ox, oz] = [veh.vx, veh.vz];
    veh.vx -= vx;
    veh.vz -= vz;
    const speed = veh.push(met, box, share);
    // What the one loses the other gets.
    const [gx, gz] = [(veh.vx - (ox - vx)) * share, (veh.vz - (oz - vz)) * share];
    veh.vx = ox + gx;
    veh.vz = oz + gz;
    // The street car is moved by the rest of the overlap, since push was given only the player's
    // share.
    car.x -= met.nx * met.d * (1 - share);
    car.z -= met.nz * met.d * (1 - share);
    // A light touch has already parted the two cars, but does not throw one that is still driving
    // off its path.
    if (speed < 1.4 && car.state !== 'hit') return;
    car.shoved = 0.25;
    // Keeps momentum even. If the player at 1800 changes by 4, the 1200 car changes by 6 the other
    // way: 7200 on both sides.
    const k = veh.spec.mass / mass;
    const arm = (met.px - car.x) * -gz - (met.pz - car.z) * -gx;
    this.traffic.accidents.strike(car, -gx * k, -gz * k, (arm * k) / 3);
    if (speed < 1.4) return;
    this.dentTheirs(car, met.px, met.pz, speed);
    struck(this, speed, car);
    this.emit({ t: 'crash', speed, x: met.px, z: met.pz, car });
  }

  // ── What lies by the way ──

  /** Twice a second: places that belong to whoever has been there. */
  private lookAround(): void {
    this.lookT = 0.5;
    const { veh, profile, world, race } = this;
    if (race) return;
    for (const { id, name, x, z } of world.map.OUTPOSTS)
      if (!profile.outposts.includes(id) && Math.hypot(x - veh.x, z - veh.z) < 32) {
        // Noted before the reward, so the next look half a second later does not pay again.
        profile.outposts.push(id);
        this.emit({ t: 'outpost', id, name });
        addXp(this, 800);
      }
    for (const { car, door } of world.barns) {
      // Each barn in the world needs a partner with the same car in BARNS, or this line throws.
      const { id } = BARNS.find((barn) => barn.car === car)!;
      if (!profile.barns.includes(id) && Math.hypot(door[0] - veh.x, door[1] - veh.z) < 15) {
        profile.barns.push(id);
        // A lent car does not count as owned, so the barn still gives one for keeps.
        if (!profile.cars.some((own) => own.id === car && !own.lent)) giveCar(this, car, true);
        this.emit({ t: 'barn', id, car });
        addXp(this, 2000);
        this.save();
      }
    }
    // Called for what it leaves behind: the result is ignored, and lastEdge is read straight
    // after.
    world.ground(veh.x, veh.z, veh.y + 1);
    const edge = world.lastEdge;
    if (!edge || edge.outer) return;
    // The profile keeps the position in streetNames, not the name, so reordering that list would
    // change which streets a saved profile has found.
    const at = world.streetNames.indexOf(edge.name);
    if (at < 0 || profile.roads.includes(at)) return;
    profile.roads.push(at);
    this.emit({ t: 'street', name: edge.name, n: profile.roads.length });
    addXp(this, 40);
  }

  handleVehEvent(event: VehicleEvent): void {
    if (event.t === 'brush' || event.t === 'hit') this.knock(event);
    // The box that meet builds has a lot in its src, and meet calls struck itself; leaving such
    // hits out here keeps one crash from counting twice.
    if (event.t === 'hit' && !('lot' in (event.obj.src ?? {}))) struck(this, event.speed);
    if (event.t === 'splash' && !hasPerk(this.profile, 'swimmer')) chainLost(this);
    if (event.t === 'land') {
      flown(this, event.speed / 4.9);
      this.veh.dmg?.land(event.speed);
    }
    this.emit(event);
  }

  /** Small things fall over. */
  private knock({ obj, speed }: Extract<VehicleEvent, { t: 'brush' | 'hit' }>): void {
    const prop = obj.src as Prop | undefined;
    // A src may be some other kind of record, hence the test for a type. Props already down are
    // passed over, so one is not counted twice, and below 2.5 nothing falls.
    if (!obj.soft || !prop || !('type' in prop) || prop.isBroken || speed < 2.5 || 'seed' in prop) return;
    this.fallen.add(prop, obj);
    // The loss is 0.9 divided by the speed, at most 12 per cent: at 30 the car loses 3 per cent,
    // at 7.5 or slower the full 12.
    const slow = 1 - Math.min(0.12, 0.9 / Math.max(speed, 4));
    this.veh.vx *= slow;
    this.veh.vz *= slow;
    this.profile.stats.smashed++;
    if (prop.type === 'board' && prop.sign) collectBoard(this, prop.sign);
    else smashed(this);
  }

  private count(dt: number): void {
    const { veh, entry, profile } = this;
    const { stats } = profile;
    if (this.isTitle) return;
    stats.time += dt;
    stats.dist += veh.speed * dt;
    entry.odo += veh.speed * dt;
    stats.top = Math.max(stats.top, veh.speed);
    if (veh.air) stats.air += dt;
  }

  soil(dt: number): void {
    const { veh, entry, wx } = this;
    const ground = surface(veh.surf);
    let { dirt } = entry;
    // Water washes only a moving car, fully from a speed of 6 upwards.
    if (ground.id === 'water') dirt -= dt * 0.08 * Math.min(1, veh.speed / 6);
    const wax = hasPerk(this.profile, 'raincoat') ? 0.5 : 1;
    // On loose and fully wet ground at 12 or faster this adds 0.03 a second, so a clean car is
    // covered in some 33 seconds; the raincoat perk doubles that time.
    if (ground.loose) dirt += wax * dt * 0.012 * Math.min(1, veh.speed / 12) * (1 + 1.5 * this.world.wet);
    entry.dirt = clamp(dirt - dt * 0.0015 * wx.rain, 0, 1);
  }

  // ── Winding back ──

  private moment(): Snap {
    const v = this.veh.snapshot();
    return { v, race: this.race?.state === 'grid' ? undefined : this.race?.snapshot(v) };
  }
  private takeSnap(dt: number): void {
    this.snapT += dt;
    if (this.snapT < SNAP || this.race?.state === 'grid') return;
    // Subtracting keeps the remainder, so the spacing stays at 0.05 on average whatever the step
    // length.
    this.snapT -= SNAP;
    this.snaps.push(this.moment());
    if (this.snaps.length > MOST * (hasPerk(this.profile, 'memory') ? 1.35 : 1)) this.snaps.shift();
  }

  doRewind(dt: number): void {
    const { snaps, veh } = this;
    if (!this.rewinding) {
      // With a single snapshot there is nothing to wind back to.
      if (snaps.length < 2) return;
      this.rewinding = true;
      this.rewK = 0;
      // The present moment goes on top, so winding starts exactly where the car is and not at a
      // snapshot up to 0.05 seconds old.
      snaps.push(this.moment());
      if (!hasPerk(this.profile, 'calm')) chainLost(this);
      this.doing = nothingDone();
      this.emit({ t: 'rewind' });
    }
    // Winding runs as fast as driving did: at 60 steps a second each adds a third, and every third
    // step uses up one snapshot.
    this.rewK += dt / SNAP;
    while (this.rewK >= 1 && snaps.length > 1) {
      // What is popped is gone; after letting go, the drive continues from the point reached.
      snaps.pop();
      this.rewK -= 1;
    }
    // At the oldest snapshot the car simply stays, however long the button is held.
    if (snaps.length < 2) this.rewK = 0;
    const [older, newest] = [snaps.at(-2), snaps.at(-1)!];
    if (this.race && newest.race) this.race.restoreBlend(newest.race, older?.race ?? newest.race, this.rewK, veh);
    else {
      veh.restore(newest.v);
      if (older) veh.blend(older.v, this.rewK);
    }
    // Whatever restoring may have left there is not to be reported as if it had just happened.
    veh.events = [];
  }
  private endRewind(): void {
    this.rewinding = false;
    this.snapT = 0;
  }

  // ── Where it stands ──

  /** Nobody begins in a wall or in the river. */
  private isSound(x: number, z: number): boolean {
    // Inside the limits of the world and on terrain above -0.2; otherwise the constructor goes to
    // the hub.
    const { limit } = this.world.out!;
    return x > limit.x0 && x < limit.x1 && z > limit.z0 && z < limit.z1 && this.world.terrainH(x, z) > -0.2;
  }
  toHub(): void {
    const { HUB } = this.world.map;
    this.travel(HUB.x, HUB.z, HUB.yaw);
  }
  /** To the nearest road, looking as asked as far as the road allows. */
  travel(x: number, z: number, yaw: number): void {
    const road = this.world.nearestRoad(x, z, 400, (edge) => !edge.bridge && !edge.outer);
    // Cleared before the branch, so that neither way out leaves a path back to the old place.
    this.snaps = [];
    if (!road) {
      this.veh.place(x, z, yaw, this.world);
      return;
    }
    // The yaw that looks along the road, the reverse of (sin, -cos): a tangent of (1, 0) gives a
    // quarter turn.
    const along = Math.atan2(road.tx, -road.tz);
    const isAhead = Math.abs(wrap(yaw - along)) <= Math.PI / 2;
    // One drives on the right.
    const lane = road.e.hw * 0.46 * (isAhead ? 1 : -1);
    // With hw 4 the car stands 1.84 to the right of the middle. Facing the other way, both the
    // offset and the heading are turned round, so it is again on its own right.
    this.veh.place(
      road.x + road.rx * lane,
      road.z + road.rz * lane,
      isAhead ? along : wrap(along + Math.PI),
      this.world,
    );
  }

  resetCar(): void {
    const { veh, world, race } = this;
    const dmg = veh.dmg as Damage | null;
    // recover repairs the car and then comes back here for the placing, so this call has nothing
    // left to do.
    if (dmg?.burnt) {
      this.recover();
      return;
    }
    dmg?.patch(0.3);
    if (race) {
      if (race.state === 'grid') return;
      // Back onto the route at the player's own progress, facing along it.
      const p = race.route.point(race.pProg);
      veh.place(p.x, p.z, Math.atan2(p.tx, -p.tz), world);
      this.traffic.makeRoom(veh.x, veh.z);
      this.snaps = [];
      this.emit({ t: 'reset' });
      return;
    }
    // Resetting costs the chain, except for a swimmer who is in the water.
    if (!veh.waterT || !hasPerk(this.profile, 'swimmer')) chainLost(this);
    // Unlike travel, this accepts bridges and puts the car in the middle of the road. With no road
    // within 400 it goes to the hub.
    if (world.nearestRoad(veh.x, veh.z, 400, (edge) => !edge.outer)) {
      const road = world.nearestRoad(veh.x, veh.z, 400, (edge) => !edge.outer)!;
      const along = Math.atan2(road.tx, -road.tz);
      const isAhead = Math.abs(wrap(veh.yaw - along)) <= Math.PI / 2;
      veh.place(road.x, road.z, isAhead ? along : wrap(along + Math.PI), world);
    } else this.toHub();
    this.traffic.makeRoom(veh.x, veh.z);
    this.snaps = [];
    this.emit({ t: 'reset' });
  }

  respawnProps(dt: number): void {
    this.fallen.step(dt, this.veh);
  }

  // ── Hour and weather ──

  advanceClock(dt: number): void {
    // A step of half a second moves the clock by 0.005 hours; the remainder brings it round at
    // midnight.
    this.clock = (this.clock + dt / HOUR) % 24;
    this.profile.clock = this.clock;
    this.weatherT -= dt;
    if (this.weatherT > 0) return;
    const successors = Object.entries(WEATHER[this.weather]!.next).map(
      ([id, weight]) => [id, id === 'fog' ? weight * fogAt(this.clock) : weight] as const,
    );
    // A weighted draw: r is lowered by each weight passed. With weights 3 and 1 and r at 3.2, the
    // first fails, 0.2 is left and the second is taken. Should rounding leave none, the last one
    // serves.
    let r = this.rng() * successors.reduce((sum, [, weight]) => sum + weight, 0);
    const next = successors.find(([, weight]) => (r < weight ? true : ((r -= weight), false))) ?? successors.at(-1)!;
    this.setWeather(next[0], false);
  }

  private target(): Air {
    const { air } = WEATHER[this.weather]!;
    // The drawn cover goes into a copy, so the table keeps its own value.
    return this.weather === 'clear' ? { ...air, cover: this.clearCover } : air;
  }

  setWeather(id: string, instant = false): void {
    const before = this.weather;
    this.weather = weatherId(id);
    this.profile.weather = this.weather;
    const { lasts } = WEATHER[this.weather]!;
    // Setting the weather that already reigns is allowed: it gets a new duration, but no event is
    // sent.
    this.weatherT = this.rng.range(...lasts);
    if (this.weather === 'clear') this.clearCover = 0.06 + this.rng() * 0.34;
    this.wx.id = this.weather;
    // Otherwise only the target changes, and updateWeather brings the sky there step by step.
    if (instant) {
      Object.assign(this.wx, this.target());
      this.wetK = this.wx.wet;
      this.world.wet = this.wetK;
      this.boltT = 1.5;
    }
    if (before !== this.weather) this.emit({ t: 'weather', w: this.weather, instant });
  }

  updateWeather(dt: number): void {
    const { wx } = this;
    const target = this.target();
    // Each value moves at its own rate, and no further than RATES lists it.
    for (const key of Object.keys(RATES) as (keyof Air)[]) wx[key] = approach(wx[key], target[key], RATES[key] * dt);
    this.wetK = dampened(this.wetK, wx, dt);
    this.world.wet = this.wetK;
    wx.flash = Math.max(0, wx.flash - 3.2 * dt);
    // The flash has faded already by this line, so it dies away even when the storm does. Below
    // 0.4 the wait for lightning is suspended, not started afresh.
    if (wx.storm < 0.4) return;
    this.boltT -= dt * wx.storm;
    if (this.boltT > 0) return;
    // Between 5 and 17 seconds at full storm; at a storm of 0.5 the wait lasts twice as long.
    this.boltT = 5 + this.rng() * 12;
    this.strike(false);
  }

  strike(near: boolean): void {
    const angle = this.rng() * Math.PI * 2;
    const d = near ? 180 + this.rng() * 160 : 350 + this.rng() * 1900;
    const [x, z] = [this.veh.x + Math.cos(angle) * d, this.veh.z + Math.sin(angle) * d];
    const { wx } = this;
    // Nearer is brighter: at 1650 the flash gains 0.6, at 330 it would gain 1.4 and is cut off at
    // 1.
    wx.flash = Math.min(1, wx.flash + 0.4 + 330 / d);
    this.emit({ t: 'lightning', x, z, d, seed: Math.floor(this.rng() * 1e6) });
  }

  // ── What is kept ──

  /** The profile, with where one is by now. */
  noted(): Profile {
    const { profile, veh } = this;
    // During a race the position from before stays in the profile, so a later session does not
    // begin on the course.
    if (this.mode === 'free') {
      const round = (value: number, digits: number) => Math.round(value * 10 ** digits) / 10 ** digits;
      profile.pos = { x: round(veh.x, 1), z: round(veh.z, 1), yaw: round(veh.yaw, 3) };
    }
    // A race has an hour and a sky of its own.
    const { clock, weather } = (this.race && this.before) || this;
    // setWeather writes race weather into the profile too; here the hour and weather from before
    // the race replace it.
    Object.assign(profile, { clock, weather });
    profile.stats.time ||= 0;
    if (!this.isTitle) checkWear(this);
    return profile;
  }
  save(): boolean {
    // Everything current is noted first. A failed save is both reported as an event and returned
    // as false.
    const isKept = saveProfile(this.noted());
    if (!isKept) this.emit({ t: 'unsaved' });
    return isKept;
  }
}
export const carOf = ({ entry }: Game) => BY_ID[entry.id]!;
