import { BY_ID } from '../cars/catalogue.ts';
import { spec } from '../cars/specs.ts';
import { approach, clamp, hexRgb, lerp, type Rng, rng, wrap } from '../core/math.ts';
import type { Air } from '../view/light.ts';
import type { Prop } from '../world/records.ts';
import type { World } from '../world/world.ts';
import { type CarEntry, entryOf, type Profile, type Settings, saveProfile } from './profile.ts';
import { surface } from './surfaces.ts';
import { type Assist, type DriveInput, Vehicle, type VehicleEvent } from './vehicle.ts';
import { dampened, fogAt, RATES, WEATHER, weatherId } from './weather.ts';

/** What the game reports: the interface makes toasts, sounds and screens of it. */
export type GameEvent =
  | { t: 'car'; id: string }
  | { t: 'weather'; w: string; instant: boolean }
  | { t: 'lightning'; x: number; z: number; d: number; seed: number }
  | { t: 'reset' }
  | { t: 'rewind' }
  | { t: 'unsaved' }
  | VehicleEvent;

/** Snapshots for winding back: so many seconds apart, and so many. */
const SNAP = 0.05;
const MOST = 400;
/** A day lasts 2400 seconds. */
const HOUR = 100;

interface Weather extends Air {
  id: string;
  flash: number;
  flashDir: [number, number, number];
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
  veh!: Vehicle;
  entry!: CarEntry;
  paint1: [number, number, number] = [0.8, 0.8, 0.8];
  paint2: [number, number, number] = [0.8, 0.8, 0.8];
  mode: 'free' | 'race' = 'free';
  snaps: unknown[][] = [];
  rewinding = false;
  rewK = 0;
  broken: { obj: Prop; t: number }[] = [];
  onPropBroken: (prop: Prop, isBroken: boolean) => void = () => {};
  clock: number;
  weather: string;
  weatherT = 0;
  clearCover = 0.2;
  wx: Weather;
  wetK = 0;
  boltT = 6;
  private events: GameEvent[] = [];
  private snapT = 0;
  private readonly isTitle: boolean;

  constructor(world: World, profile: Profile, { isTitle = false, seed = 20010623 }: GameOptions = {}) {
    this.world = world;
    this.profile = profile;
    this.isTitle = isTitle;
    this.rng = rng(seed + Math.floor(profile.stats.time));
    this.clock = profile.clock;
    this.weather = weatherId(profile.weather);
    this.wx = { ...WEATHER[this.weather]!.air, id: this.weather, flash: 0, flashDir: [0, 1, 0] };
    this.setWeather(this.weather, true);
    this.setCar(profile.current, false);
    const { pos } = profile;
    if (pos && !isTitle && this.isSound(pos.x, pos.z)) this.veh.place(pos.x, pos.z, pos.yaw, world);
    else this.toHub();
    this.events = [];
  }

  get settings(): Settings {
    return this.profile.settings;
  }
  emit(event: GameEvent): void {
    this.events.push(event);
  }
  drain(): GameEvent[] {
    const { events } = this;
    this.events = [];
    return events;
  }

  // ── The car ──

  carEntry(uid: number): CarEntry {
    return this.profile.cars.find((car) => car.uid === uid) ?? this.profile.cars[0]!;
  }
  assist(): Assist {
    const { abs, tcs, stm, auto, steer } = this.settings;
    return { abs, tcs, stm, auto, steer };
  }
  applyAssists(): void {
    this.veh.assist = this.assist();
  }

  setCar(uid: number, keepPose = true): void {
    const entry = this.carEntry(uid);
    const before = this.veh as Vehicle | undefined;
    this.entry = entry;
    this.profile.current = entry.uid;
    this.veh = new Vehicle(spec(entry.id, entry.up), this.assist());
    if (before && keepPose) this.veh.place(before.x, before.z, before.yaw, this.world);
    this.repaint();
    this.snaps = [];
    this.emit({ t: 'car', id: entry.id });
  }
  repaint(): void {
    this.paint1 = hexRgb(this.entry.c1);
    this.paint2 = hexRgb(this.entry.c2);
  }
  /** Lends any car of the catalogue; whoever has one already takes his own. */
  take(id: string): void {
    let entry = this.profile.cars.find((car) => car.id === id);
    if (!entry) this.profile.cars.push((entry = entryOf(id, this.profile.nextUid++)));
    this.setCar(entry.uid);
  }

  // ── A step ──

  step(dt: number, input: DriveInput): void {
    if (input.rewind && !this.isTitle) this.doRewind(dt);
    else {
      if (this.rewinding) this.endRewind();
      this.veh.step(dt, input, this.world);
      for (const event of this.veh.events) this.handleVehEvent(event);
      this.veh.events = [];
      this.takeSnap(dt);
      this.soil(dt);
      this.count(dt);
    }
    this.respawnProps(dt);
    this.advanceClock(dt);
    this.updateWeather(dt);
  }

  handleVehEvent(event: VehicleEvent): void {
    if (event.t === 'brush' || event.t === 'hit') this.knock(event);
    this.emit(event);
  }

  /** Small things fall over. */
  private knock({ obj, speed }: Extract<VehicleEvent, { t: 'brush' | 'hit' }>): void {
    const prop = obj.src as Prop | undefined;
    if (!obj.soft || !prop || !('type' in prop) || prop.isBroken || speed < 2.5 || 'seed' in prop) return;
    prop.isBroken = true;
    obj.y0 = 1e6;
    this.broken.push({ obj: prop, t: 0 });
    const slow = 1 - Math.min(0.12, 0.9 / Math.max(speed, 4));
    this.veh.vx *= slow;
    this.veh.vz *= slow;
    this.profile.stats.smashed++;
    this.onPropBroken(prop, true);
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
    if (ground.id === 'water') dirt -= dt * 0.08 * Math.min(1, veh.speed / 6);
    if (ground.loose) dirt += dt * 0.012 * Math.min(1, veh.speed / 12) * (1 + 1.5 * this.world.wet);
    entry.dirt = clamp(dirt - dt * 0.0015 * wx.rain, 0, 1);
  }

  // ── Winding back ──

  private takeSnap(dt: number): void {
    this.snapT += dt;
    if (this.snapT < SNAP) return;
    this.snapT -= SNAP;
    this.snaps.push(this.veh.snapshot());
    if (this.snaps.length > MOST) this.snaps.shift();
  }

  doRewind(dt: number): void {
    const { snaps, veh } = this;
    if (!this.rewinding) {
      if (snaps.length < 2) return;
      this.rewinding = true;
      this.rewK = 0;
      snaps.push(veh.snapshot());
      this.emit({ t: 'rewind' });
    }
    this.rewK += dt / SNAP;
    while (this.rewK >= 1 && snaps.length > 1) {
      snaps.pop();
      this.rewK -= 1;
    }
    if (snaps.length < 2) this.rewK = 0;
    veh.restore(snaps.at(-1)!);
    if (snaps.length > 1) veh.blend(snaps.at(-2)!, this.rewK);
    veh.events = [];
  }
  private endRewind(): void {
    this.rewinding = false;
    this.snapT = 0;
  }

  // ── Where it stands ──

  /** Nobody begins in a wall or in the river. */
  private isSound(x: number, z: number): boolean {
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
    this.snaps = [];
    if (!road) {
      this.veh.place(x, z, yaw, this.world);
      return;
    }
    const along = Math.atan2(road.tx, -road.tz);
    const isAhead = Math.abs(wrap(yaw - along)) <= Math.PI / 2;
    // One drives on the right.
    const lane = road.e.hw * 0.46 * (isAhead ? 1 : -1);
    this.veh.place(
      road.x + road.rx * lane,
      road.z + road.rz * lane,
      isAhead ? along : wrap(along + Math.PI),
      this.world,
    );
  }

  resetCar(): void {
    const { veh, world } = this;
    if (world.nearestRoad(veh.x, veh.z, 400, (edge) => !edge.outer)) {
      const road = world.nearestRoad(veh.x, veh.z, 400, (edge) => !edge.outer)!;
      const along = Math.atan2(road.tx, -road.tz);
      const isAhead = Math.abs(wrap(veh.yaw - along)) <= Math.PI / 2;
      veh.place(road.x, road.z, isAhead ? along : wrap(along + Math.PI), world);
    } else this.toHub();
    this.snaps = [];
    this.emit({ t: 'reset' });
  }

  respawnProps(dt: number): void {
    const { veh } = this;
    this.broken = this.broken.filter((entry) => {
      entry.t += dt;
      const { obj } = entry;
      if (entry.t <= 60 || Math.hypot(obj.x - veh.x, obj.z - veh.z) <= 180) return true;
      obj.isBroken = false;
      for (const collider of this.world.colliders(obj.x - 3, obj.z - 3, obj.x + 3, obj.z + 3))
        if (collider.src === obj) delete collider.y0;
      this.onPropBroken(obj, false);
      return false;
    });
  }

  // ── Hour and weather ──

  advanceClock(dt: number): void {
    this.clock = (this.clock + dt / HOUR) % 24;
    this.profile.clock = this.clock;
    this.weatherT -= dt;
    if (this.weatherT > 0) return;
    const successors = Object.entries(WEATHER[this.weather]!.next).map(
      ([id, weight]) => [id, id === 'fog' ? weight * fogAt(this.clock) : weight] as const,
    );
    let r = this.rng() * successors.reduce((sum, [, weight]) => sum + weight, 0);
    const next = successors.find(([, weight]) => (r < weight ? true : ((r -= weight), false))) ?? successors.at(-1)!;
    this.setWeather(next[0], false);
  }

  private target(): Air {
    const { air } = WEATHER[this.weather]!;
    return this.weather === 'clear' ? { ...air, cover: this.clearCover } : air;
  }

  setWeather(id: string, instant = false): void {
    const before = this.weather;
    this.weather = weatherId(id);
    this.profile.weather = this.weather;
    const { lasts } = WEATHER[this.weather]!;
    this.weatherT = this.rng.range(...lasts);
    if (this.weather === 'clear') this.clearCover = 0.06 + this.rng() * 0.34;
    this.wx.id = this.weather;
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
    for (const key of Object.keys(RATES) as (keyof Air)[]) wx[key] = approach(wx[key], target[key], RATES[key] * dt);
    this.wetK = dampened(this.wetK, wx, dt);
    this.world.wet = this.wetK;
    wx.flash = Math.max(0, wx.flash - 3.2 * dt);
    if (wx.storm < 0.4) return;
    this.boltT -= dt * wx.storm;
    if (this.boltT > 0) return;
    this.boltT = 5 + this.rng() * 12;
    this.strike(false);
  }

  strike(near: boolean): void {
    const angle = this.rng() * Math.PI * 2;
    const d = near ? 180 + this.rng() * 160 : 350 + this.rng() * 1900;
    const [x, z] = [this.veh.x + Math.cos(angle) * d, this.veh.z + Math.sin(angle) * d];
    const { wx } = this;
    wx.flash = Math.min(1, wx.flash + 0.4 + 330 / d);
    const length = Math.hypot(d, 600);
    wx.flashDir = [(Math.cos(angle) * d) / length, 600 / length, (Math.sin(angle) * d) / length];
    this.emit({ t: 'lightning', x, z, d, seed: Math.floor(this.rng() * 1e6) });
  }

  // ── What is kept ──

  save(): boolean {
    const { profile, veh } = this;
    if (this.mode === 'free') {
      const round = (value: number, digits: number) => Math.round(value * 10 ** digits) / 10 ** digits;
      profile.pos = { x: round(veh.x, 1), z: round(veh.z, 1), yaw: round(veh.yaw, 3) };
    }
    profile.clock = this.clock;
    profile.weather = this.weather;
    profile.stats.time ||= 0;
    const isKept = saveProfile(profile);
    if (!isKept) this.emit({ t: 'unsaved' });
    return isKept;
  }

  /** Between what was and what is, for whoever draws it smoothly. */
  get share(): number {
    return lerp(0, 1, this.rewK);
  }
}
export const carOf = ({ entry }: Game) => BY_ID[entry.id]!;
