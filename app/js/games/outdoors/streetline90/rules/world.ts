/*
 * Holds the state of the street and moves it on one step at a time. The caller passes step a time
 * span and the input; it advances the clock, sorts what is there into a grid of cells, moves the
 * player, cars, trams and people, then lets shots, fires, the wanted level and newcomers follow.
 * Those rules sit in functions that receive the World and work on it. Spawning adds to the lists
 * at once, while removal sets a mark that the end of the step acts on.
 */
import * as ai from './ai.ts';
import type { City } from './city.ts';
import { SEG } from './city.ts';
import * as combat from './combat.ts';
import { dist, insideCar, localOf, RNG, type Spot, wrapAngle } from './core.ts';
import * as hazards from './hazards.ts';
import { HAIR, PANTS, PEDS, SHIRTS, SKIN, WEAPONS } from './people.ts';
import { moveCar, movePed, separate } from './physics.ts';
import { stepPlayer } from './player.ts';
import { populate } from './population.ts';
import type {
  Car,
  Decal,
  Entity,
  Fire,
  FloatingText,
  Input,
  Look,
  Particle,
  Ped,
  PedState,
  Pickup,
  Player,
  Shot,
  Tram as TramRecord,
  WorldEvents,
} from './records.ts';
import { Tram } from './trams.ts';
import { VEHICLES } from './vehicles.ts';

export interface PedOptions {
  a?: number;
  hp?: number | undefined;
  look?: Look;
  state?: PedState;
  weapon?: string | null;
  persist?: boolean;
  tag?: string | null;
  home?: Spot;
}
export interface CarOptions {
  color?: string;
  mode?: string;
  parked?: boolean;
  persist?: boolean;
  tag?: string | null;
  spot?: number;
  /**
   * True puts a 'civ' at the wheel, a string a ped of that type; left out, the seat is empty.
   */
  driver?: boolean | string;
  driverTag?: string;
}
/** The cell of the grid that knows who is near. */
export const CELL = 128;

type Listener = <Name extends keyof WorldEvents>(name: Name, payload: WorldEvents[Name]) => void;

/** Everybody who is out in the street, and what becomes of them in a sixtieth of a second. */
export class World {
  readonly city: City;
  readonly rng: RNG;
  readonly density: number;
  nextId = 1;
  peds: Ped[] = [];
  cars: Car[] = [];
  readonly trams: TramRecord[];
  readonly grid = new Map<number, Entity[]>();
  readonly player: Player;
  wanted = { level: 0, heat: 0, cool: 0, flash: 0 };
  pickups: Pickup[] = [];
  shots: Shot[] = [];
  fx: Particle[] = [];
  texts: FloatingText[] = [];
  fires: Fire[] = [];
  decals: Decal[] = [];
  god = false;
  /** While the player stands still in the street's eyes, nobody new comes. */
  freeze = 0;
  /** How many times more cars than usual are about. */
  rush = 1;
  ringing = new Set<string>();
  hostile = new Set<string>();
  canTake?: (pickup: Pickup) => boolean;
  time = 0;
  /** Seconds for which a militiaman has had hold of the player. */
  held = 0;
  /** What was heard and where, until whoever listens has taken it. */
  heard: { kind: string; x: number; y: number; extra?: Record<string, unknown> }[] = [];
  /** How many cars are on their way through a crossing, by lane. */
  readonly busy: Uint8Array;
  readonly listeners = new Set<Listener>();
  /** Parking spots on which a car of the street stands or has stood. */
  readonly parkedAt = new Set<number>();
  /** Those who are always there, by their place in the list. */
  readonly residents = new Map<number, Ped>();
  readonly timers = { street: 0, parked: 0, police: 0 };
  private readonly lampsFound: number[] = [];
  private readonly carsFound: Entity[] = [];

  constructor(city: City, { seed = 1, spawn, density = 1 }: { seed?: number; spawn: Spot; density?: number }) {
    this.city = city;
    this.rng = new RNG(seed);
    this.density = density;
    this.busy = new Uint8Array(city.net.lanes.length);
    this.trams = Tram.lay(city);
    // The player is an ordinary ped with more fields laid over the same object, so it also stands
    // in peds and goes through pedAi and movePed. Spawning draws on rng, which therefore has to be
    // set before.
    this.player = Object.assign(
      this.spawnPed('civ', spawn.x, spawn.y, { persist: true, state: 'idle', a: 0, hp: 100 }),
      {
        isPlayer: true,
        weapons: { fist: 1 },
        cur: 'fist',
        invisible: false,
        tram: null,
        speed: 58,
        run: 122,
      },
    );
  }

  get px(): number {
    return (this.player.car ?? this.player).x;
  }
  get py(): number {
    return (this.player.car ?? this.player).y;
  }

  // ── A step ──

  step(dt: number, input: Input): void {
    this.time += dt;
    // Comes before anybody acts, because near answers from this grid. Whoever moves later in the
    // step is still found in the cell where the step began.
    this.rebuildGrid();
    stepPlayer(this, dt, input);
    this.held = Math.max(0, this.held - dt * 0.4);
    ai.claimCrossings(this);
    for (const car of this.cars) ai.driveAi(this, car, dt);
    for (const car of this.cars) moveCar(this, car, dt);
    separate(this);
    for (const tram of this.trams) Tram.step(this, tram, dt);
    for (const ped of this.peds) {
      ai.pedAi(this, ped, dt);
      movePed(this, ped, dt);
    }
    combat.stepShots(this, dt);
    combat.burn(this, dt);
    combat.updateFires(this, dt);
    hazards.updateFx(this, dt);
    hazards.updateWanted(this, dt);
    hazards.updatePickups(this, dt);
    hazards.updateGarages(this, dt);
    populate(this, dt);
    // New arrays are made here, after the loops over the old ones are done; taking a car out in
    // the middle of a loop would make it skip the next.
    this.cars = this.cars.filter((car) => !car.removed);
    this.peds = this.peds.filter((ped) => !ped.removed);
    if (this.heard.length > 80) this.heard.splice(0, this.heard.length - 80);
  }

  // ── Who is there ──

  look(type: string): Look {
    const { rng } = this;
    const def = PEDS[type] ?? PEDS.civ!;
    const skin = rng.pick(SKIN);
    const hair = rng.pick(HAIR);
    const shirt = def.shirt ?? rng.pick(SHIRTS);
    const pants = def.pants ?? rng.pick(PANTS);
    const hat = def.hat ?? (def.random && rng.chance(0.2) ? rng.pick(['#303030', '#5a4030', '#3a3a50']) : null);
    const scarf = def.scarf ? rng.pick(def.scarf) : null;
    const bag = def.bag ? rng.chance(0.8) : false;
    const fem = type === 'babushka' || type === 'bride' || (!!def.random && rng.chance(0.45));
    return {
      skin,
      hair,
      shirt,
      pants,
      hat,
      scarf,
      bag,
      fem,
      helmet: def.helmet ?? null,
      band: def.band ?? null,
      stripes: !!def.stripes,
      glasses: !!def.glasses,
    };
  }

  /**
   * Options go before the type's figures, and those before the defaults: hp is options.hp, else
   * def.hp, else 40, and maxHp starts equal to it. For the weapon, null disarms the ped, while
   * leaving it out gives the type's own. A type not in PEDS gets the figures of 'civ' but keeps
   * its own type name.
   */
  spawnPed(type: string, x: number, y: number, options: PedOptions = {}): Ped {
    const { rng } = this;
    const def = PEDS[type] ?? PEDS.civ!;
    const hp = options.hp ?? def.hp ?? 40;
    const ped: Ped = {
      id: this.nextId++,
      kind: 'ped',
      type,
      def,
      x,
      y,
      a: options.a ?? rng.range(-Math.PI, Math.PI),
      vx: 0,
      vy: 0,
      hp,
      maxHp: hp,
      armor: def.armor ? 60 : 0,
      look: options.look ?? this.look(type),
      state: options.state ?? 'walk',
      dir: rng.int(0, 3),
      lane: rng.range(-9, 9),
      t: 0,
      anim: rng.range(0, 10),
      car: null,
      weapon: options.weapon === undefined ? (def.weapon ?? null) : options.weapon,
      cool: 0,
      gang: def.gang ?? null,
      cop: !!def.cop,
      persist: !!options.persist,
      dead: false,
      deadT: 0,
      down: 0,
      hitCd: 0,
      fleeT: 0,
      target: null,
      speed: def.speed ?? 42,
      run: def.run ?? 90,
      tag: options.tag ?? null,
      home: options.home ?? null,
      burn: 0,
    };
    this.peds.push(ped);
    return ped;
  }

  /**
   * The mid must be a key of VEHICLES; there is no fallback as there is for peds. Seating a driver
   * clears parked, so a car given both ends up not parked.
   */
  spawnCar(mid: string, x: number, y: number, a = 0, options: CarOptions = {}): Car {
    const m = VEHICLES[mid]!;
    const car: Car = {
      id: this.nextId++,
      kind: 'car',
      mid,
      m,
      color: options.color ?? this.rng.pick(m.colors),
      x,
      y,
      a,
      vx: 0,
      vy: 0,
      av: 0,
      hp: m.hp,
      maxHp: m.hp,
      driver: null,
      pass: [],
      ctl: { thr: 0, steer: 0, hand: false },
      ai: { mode: options.mode ?? 'none' },
      parked: !!options.parked,
      dead: false,
      burning: false,
      burnT: 0,
      fuse: 0,
      bomb: false,
      persist: !!options.persist,
      siren: false,
      tag: options.tag ?? null,
      spot: options.spot ?? -1,
      touched: false,
      fwd: 0,
      lat: 0,
    };
    this.cars.push(car);
    this.clearLamps(car);
    if (options.driver) {
      const type = options.driver === true ? 'civ' : options.driver;
      const driver = this.spawnPed(type, x, y, { persist: car.persist, tag: options.driverTag ?? null });
      this.putIn(driver, car, true);
    }
    return car;
  }

  /**
   * Knocks over the lamps that a new car would stand on and lays them at right angles to its
   * heading. Lamps already down keep their angle.
   */
  clearLamps(car: Car): void {
    const { props } = this.city;
    for (const id of this.city.propsNear(car.x, car.y, car.m.L, this.lampsFound)) {
      const prop = props[id]!;
      if (prop.type !== 'lamp' || prop.down || !insideCar(car, prop.x, prop.y, 3)) continue;
      prop.down = true;
      prop.downA = car.a + Math.PI / 2;
    }
  }

  rebuildGrid(): void {
    for (const list of this.grid.values()) list.length = 0;
    for (const car of this.cars) this.enter(car);
    for (const ped of this.peds) if (!ped.car) this.enter(ped);
    for (const tram of this.trams) for (const car of tram.cars) this.enter(car);
  }

  private enter(entity: Entity): void {
    // Column plus a thousand rows: at x 300, y 200 the cell is column 2, row 1, and the key 1002.
    // near builds the same key, so the two must change together; keys stay distinct while columns
    // keep within a span of 1000.
    const key = Math.floor(entity.x / CELL) + Math.floor(entity.y / CELL) * 1000;
    const list = this.grid.get(key);
    if (list) list.push(entity);
    else this.grid.set(key, [entity]);
  }

  /**
   * Gives whole cells, not a circle: x 100 with r 40 spans 60 to 140 and so reads columns 0 and 1
   * entire. Callers who need a true distance must measure it themselves. A list passed as out is
   * emptied first.
   */
  near(x: number, y: number, r: number, out: Entity[] = []): Entity[] {
    out.length = 0;
    for (let row = Math.floor((y - r) / CELL); row <= Math.floor((y + r) / CELL); row++)
      for (let column = Math.floor((x - r) / CELL); column <= Math.floor((x + r) / CELL); column++) {
        const list = this.grid.get(column + row * 1000);
        if (list) for (const entity of list) out.push(entity);
      }
    return out;
  }

  removeCar(car: Car): void {
    // Riders go with their car, but the player is not removed this way.
    for (const ped of [car.driver, ...car.pass]) if (ped && !ped.isPlayer) this.removePed(ped);
    Object.assign(car, { removed: true, lastX: car.x, lastY: car.y });
    // The spot is free again if the car was untouched; one that was touched keeps it taken, unless
    // it is a boat.
    if (car.spot >= 0 && (!car.touched || car.m.boat)) this.parkedAt.delete(car.spot);
  }

  removePed(ped: Ped): void {
    Object.assign(ped, { removed: true, lastX: ped.x, lastY: ped.y });
  }

  // ── In and out ──

  putIn(ped: Ped, car: Car, asDriver: boolean): void {
    if (asDriver) car.driver = ped;
    else car.pass.push(ped);
    ped.car = car;
    Object.assign(ped, { x: car.x, y: car.y, vx: 0, vy: 0 });
    if (!ped.isPlayer) ped.state = 'ride';
    car.parked = false;
  }

  /** Out of the seat, wherever that is. */
  leaveSeat(ped: Ped): void {
    const { car } = ped;
    if (!car) return;
    if (car.driver === ped) car.driver = null;
    car.pass = car.pass.filter((one) => one !== ped);
    ped.car = null;
  }

  ejectPed(ped: Ped, car: Car): void {
    // Unlike exitCar this does not refuse: with no room around the car the ped lands at its
    // centre.
    const spot = this.exitSpot(car) ?? [car.x, car.y];
    this.leaveSeat(ped);
    [ped.x, ped.y] = spot;
    ped.vx = ped.vy = 0;
    if (!ped.isPlayer) Object.assign(ped, { state: 'walk', edge: -1 });
  }

  /**
   * Looks for free ground beside the car and gives null if there is none. A boat asks for the
   * nearest walkable point instead, with 70 as the limit.
   */
  exitSpot(car: Car): [number, number] | null {
    const { city } = this;
    if (car.m.boat) return city.nearestPoint(car.x, car.y, (x, y) => city.walkable(x, y), 70);
    const side = car.m.W / 2 + 8;
    const end = car.m.L / 2 + 8;
    const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
    // Pairs of along and across, in order of preference: either side, front, back, then 14 farther
    // out on either side. With W 20 the first try is 18 to one side of the centre.
    const seats = [0, -side, 0, side, end, 0, -end, 0, 0, -side - 14, 0, side + 14];
    for (let at = 0; at < seats.length; at += 2) {
      const x = car.x + seats[at]! * cos - seats[at + 1]! * sin;
      const y = car.y + seats[at]! * sin + seats[at + 1]! * cos;
      if (!city.walkable(x, y)) continue;
      // The line from the car's centre must be clear, or somebody could step out through a wall or
      // a fence.
      if (city.cross(car.x, car.y, x, y, SEG.BUILDING | SEG.FENCE | SEG.WATER | SEG.EDGE)) continue;
      if (this.cars.some((other) => other !== car && !other.removed && insideCar(other, x, y, 2))) continue;
      return [x, y];
    }
    return null;
  }

  exitCar(ped: Ped): boolean {
    const { car } = ped;
    // A land vehicle must have slowed to 110 or less; a boat may be left at any speed. A refusal
    // changes nothing.
    if (!car || (!car.m.boat && Math.hypot(car.vx, car.vy) > 110)) return false;
    const spot = this.exitSpot(car);
    if (!spot) return false;
    this.leaveSeat(ped);
    Object.assign(ped, { x: spot[0], y: spot[1], vx: 0, vy: 0, a: car.a });
    Object.assign(car.ctl, { thr: 0, steer: 0, hand: true });
    if (!car.driver) car.ai = { mode: 'none' };
    this.emit('exit', { car, ped });
    return true;
  }

  /**
   * Measures to the edge of the body, not its centre: 60 along and 30 across from a car 90 by 40
   * leaves 15 and 10, so about 18. If no car is nearer than r, the answer is null.
   */
  nearestCarFor(ped: Ped, r = 40, boats = false): Car | null {
    let [best, least] = [null as Car | null, r];
    for (const car of this.cars) {
      if (car.dead || car.removed || car.burning || (boats && !car.m.boat)) continue;
      if (Math.abs(car.x - ped.x) > 160 || Math.abs(car.y - ped.y) > 160) continue;
      const [along, across] = localOf(car, ped.x, ped.y);
      const away = Math.hypot(Math.max(0, Math.abs(along) - car.m.L / 2), Math.max(0, Math.abs(across) - car.m.W / 2));
      if (away < least) [best, least] = [car, away];
    }
    return best;
  }

  /**
   * Bends the ped's heading to a target within 0.22 radians, about 13 degrees, of where it faces,
   * or returns the heading unchanged. The lowest score wins: 0.1 off at half the range gives 0.1 +
   * 0.05 = 0.15, and a cop or gang member gets 0.05 taken off.
   */
  aimAssist(ped: Ped): number {
    const weapon = WEAPONS[ped.isPlayer ? (ped as Player).cur : (ped.weapon ?? '')];
    const range = weapon?.range ?? 30;
    let [best, least] = [ped.a, Number.POSITIVE_INFINITY];
    for (const other of this.near(ped.x, ped.y, range, this.carsFound)) {
      if (other.kind !== 'ped' || other === ped || other.dead) continue;
      const away = dist(ped.x, ped.y, other.x, other.y);
      if (away < 1 || away > range) continue;
      const bearing = Math.atan2(other.y - ped.y, other.x - ped.x);
      const off = Math.abs(wrapAngle(bearing - ped.a));
      if (off >= 0.22) continue;
      const score = off + (0.1 * away) / range - (other.cop || other.gang ? 0.05 : 0);
      if (score < least) [best, least] = [bearing, score];
    }
    return best;
  }

  /**
   * Tries up to 14 random points between the two radii and returns the first truthy answer of
   * pred. Null is an ordinary result that callers have to expect.
   */
  ringPoint<Found>(x: number, y: number, minR: number, maxR: number, pred: (x: number, y: number) => Found | null) {
    for (let attempt = 0; attempt < 14; attempt++) {
      const angle = this.rng.range(-Math.PI, Math.PI);
      const r = this.rng.range(minR, maxR);
      const [px, py] = [x + r * Math.cos(angle), y + r * Math.sin(angle)];
      if (!this.city.playAt(px, py)) continue;
      const found = pred(px, py);
      if (found) return found;
    }
    return null;
  }

  // ── What is told ──

  emit<Name extends keyof WorldEvents>(name: Name, payload: WorldEvents[Name]): void {
    // Goes over a copy, so a listener may add or drop listeners while it is being told.
    for (const hear of [...this.listeners]) hear(name, payload);
  }

  /**
   * Unlike emit, this calls nobody; the entry waits in heard until it is collected or pushed out
   * by newer ones.
   */
  event(kind: string, x: number, y: number, extra?: Record<string, unknown>): void {
    this.heard.push({ kind, x, y, ...(extra && { extra }) });
  }

  decal(kind: string, x: number, y: number, size: number, a = 0): void {
    this.decals.push({ kind, x, y, size, a, t: this.time });
    if (this.decals.length > 260) this.decals.splice(0, this.decals.length - 260);
  }

  say(text: string, x: number, y: number, color = '#ffe040'): void {
    this.texts.push({ text, x, y, color, t: 0 });
  }
}
