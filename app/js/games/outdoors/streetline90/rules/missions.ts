/*
 * Runs one job as a list of steps. The next method enters a step, resets its counters and calls
 * its entry in starts; instant steps follow one another until one has to be waited for. On each
 * update the time limit and the people or things that must survive are checked first, then the
 * step's entry in checks says whether to go on. World events come in through onEvent and garage,
 * which mostly leave a number in count for that check. Spawned things are kept in refs by name, so
 * that later steps can point at them, until cleanup lets them go.
 */
import { type City, type Garage, SEG } from './city.ts';
import { clamp, dist, genderize, type Spot, T, wrapAngle } from './core.ts';
import type { Game, Marker } from './game.ts';
import { setWanted } from './hazards.ts';
import { WEAPONS } from './people.ts';
import type { Car, Ped, Pickup, WorldEvents } from './records.ts';
import { INSTANT, type MissionDef, type Step, type StepKind, type Where } from './steps.ts';
import type { PedOptions, World } from './world.ts';

type Thing = Ped | Car | Pickup;
/**
 * The pickups made here have no kind, so its presence is tested before its value.
 */
const isCar = (thing: Thing | undefined): thing is Car => !!thing && 'kind' in thing && thing.kind === 'car';
const isPed = (thing: Thing | undefined): thing is Ped => !!thing && 'kind' in thing && thing.kind === 'ped';

/** What a job is made of, and whether it is done. */
export class Mission {
  readonly g: Game;
  readonly w: World;
  readonly city: City;
  readonly def: MissionDef;
  readonly refs = new Map<string, Thing>();
  readonly pickups: Pickup[] = [];
  /**
   * Starts before the first step, because next counts up before it reads.
   */
  idx = -1;
  /**
   * Set by next in the constructor, so it can be read afterwards as long as the definition has at
   * least one step.
   */
  cur!: Step;
  state: 'run' | 'done' = 'run';
  text = '';
  /**
   * Seconds since the step began. The start step also sets it back after each try.
   */
  t = 0;
  /**
   * Null means no limit. The wait and guard steps use it as their own countdown, which runs only
   * while the player is near.
   */
  timeLeft: number | null = null;
  /**
   * Belongs to the current step, which decides its meaning: an event that came, foes sent, lines
   * spoken, or seconds parked straight.
   */
  count = 0;
  /**
   * Also belongs to the step: a flag for a remark already made, or in follow the seconds spent too
   * near or too far.
   */
  warn = 0;
  cp = 0;
  /** Why it is lost, once it is. */
  lost: string | undefined;
  /** How many more knocks the load can take. */
  knocks: number | null = null;
  /** Those without whom there is no mission, and what is said then. */
  readonly needed = new Map<string, string>();
  /**
   * The car's velocity at the last update, and below it the rest before another knock can count.
   */
  private lastSpeed = [0, 0];
  private lastKnock = 0;

  constructor(g: Game, def: MissionDef) {
    this.g = g;
    this.w = g.world;
    this.city = g.city;
    this.def = def;
    // The first steps run inside the constructor, so the world, city and definition must be set
    // before this call.
    this.next();
  }

  placeOf(at: Where | undefined, off?: readonly [number, number]): Spot | null {
    let place: Spot | null = null;
    if (typeof at === 'string' && at.startsWith('ref:')) {
      const thing = this.refs.get(at.slice(4)) as
        | (Thing & { removed?: boolean; lastX?: number; lastY?: number })
        | undefined;
      // A name that was never filled gives null, and callers have to cope with it. A misspelt
      // place in the city throws instead.
      if (!thing) return null;
      // Something removed from the world is still looked for where it was last seen, if that was
      // recorded.
      const isGone = thing.removed && thing.lastX !== undefined;
      place = isGone ? { x: thing.lastX!, y: thing.lastY! } : { x: thing.x, y: thing.y };
    } else if (typeof at === 'string') {
      const known = this.city.places[at];
      if (!known) throw new Error(`place ${at}`);
      place = { x: known.x, y: known.y };
    } else if (at) place = { x: at.x, y: at.y };
    // Offsets are written in units of T and turned into pixels here: an off of [2, 0] moves the
    // place by 2 * T to the right.
    return place && off ? { x: place.x + off[0] * T, y: place.y + off[1] * T } : place;
  }

  /** Somewhere near on dry land, with nobody's car on it. */
  freeTile(x: number, y: number): Spot {
    const isFree = (px: number, py: number) =>
      this.city.walkable(px, py) && !this.w.cars.some((car) => dist(car.x, car.y, px, py) < car.m.L / 2 + 10);
    const [fx, fy] = this.city.nearestPoint(x, y, isFree) ?? [x, y];
    return { x: fx, y: fy };
  }

  spawnPed(step: Step): Ped | null {
    const place = this.placeOf(step.at, step.off);
    if (!place) return null;
    const { x, y } = this.freeTile(place.x, place.y);
    const { state = 'idle', weapon, hp, ref } = step;
    // The tag keeps scare from making them run and callOffPolice from sending them home.
    const options: PedOptions = { persist: true, tag: 'mission', state, ...(weapon && { weapon }), ...(hp && { hp }) };
    const ped = this.w.spawnPed(step.type ?? 'civ', x, y, options);
    if (state === 'guard') Object.assign(ped, { post: { x, y }, aggro: step.aggro ?? 190 });
    if (state === 'attack') ped.target = this.w.player;
    if (step.hostileAlways !== undefined) ped.hostileAlways = step.hostileAlways;
    ped.faceA = Math.atan2(this.w.py - y, this.w.px - x);
    if (ref) this.refs.set(ref, ped);
    return ped;
  }

  spawnPickup(step: Step): Pickup | null {
    const place = this.placeOf(step.at, step.off);
    if (!place) return null;
    const { x, y } = this.freeTile(place.x, place.y);
    const type = step.kind ?? 'parcel';
    // With once set and no respawn time, updatePickups never brings it back after it is taken.
    const pickup: Pickup = {
      id: `m_${step.ref}`,
      type,
      x,
      y,
      active: true,
      respawn: 0,
      t: 0,
      mission: true,
      once: true,
    };
    this.w.pickups.push(pickup);
    // Kept in a second list as well, because the collect check and cleanup must find it after it
    // is taken.
    this.pickups.push(pickup);
    if (step.ref) this.refs.set(step.ref, pickup);
    return pickup;
  }

  /** At the kerb, unless something stands there already. */
  spawnCar(step: Step): void {
    const place = this.placeOf(step.at, step.off);
    if (!place) return;
    const { car: mid = 'uval', ref, color, driver } = step;
    const { x, y, a } = this.roomFor(place, mid);
    const options = {
      persist: true,
      tag: 'mission',
      ...(color && { color }),
      ...(driver && { driver, driverTag: 'mission' }),
    };
    const car = this.w.spawnCar(mid, x, y, a, options);
    // With a driver inside it still stands, until a later drive, race or follow step gives it
    // somewhere to go.
    if (driver) car.ai = { mode: 'none' };
    if (ref) this.refs.set(ref, car);
  }

  private roomFor({ x, y }: Spot, mid: string): Spot & { a: number } {
    const { city, w } = this;
    // These two need water at the point itself and at two points 16 pixels off it diagonally,
    // which keeps them from the very edge.
    if (mid === 'strizh' || mid === 'lebed') {
      const [bx, by] = city.nearestPoint(
        x,
        y,
        (px, py) => city.isWater(px, py) && city.isWater(px + 16, py + 16) && city.isWater(px - 16, py - 16),
        900,
      ) ?? [x, y];
      return { x: bx, y: by, a: 0 };
    }
    const lane = city.net.nearestLane(x, y, undefined, 500);
    // Without a lane within 500 pixels the direction falls back to angle 0. Otherwise only the
    // first stretch of the lane counts.
    const pts = lane ? city.net.lanes[lane.lane]!.pts : [0, 0, 1, 0];
    const a = Math.atan2(pts[3]! - pts[1]!, pts[2]! - pts[0]!);
    // Whatever the street has parked there drives off before anybody looks.
    for (const away of [0, 70, -70, 140, -140, 210, -210]) {
      const spot = { x: x + Math.cos(a) * away, y: y + Math.sin(a) * away, a };
      // Parked cars within 90 pixels are cleared first; the test after this one looks for others
      // within 62 and passes over cars already marked as removed.
      for (const car of w.cars) if (car.parked && dist(car.x, car.y, spot.x, spot.y) < 90) w.removeCar(car);
      const isFree = !w.cars.some((car) => !car.removed && dist(car.x, car.y, spot.x, spot.y) < 62);
      if (isFree && city.walkable(spot.x, spot.y)) return spot;
    }
    // No spot along the street was free, so the car is put at the place asked for, whatever stands
    // there.
    return { x, y, a };
  }

  next(): void {
    for (;;) {
      this.idx++;
      const step = this.def.steps[this.idx];
      if (!step) {
        this.state = 'done';
        return;
      }
      this.cur = step;
      // Must come after the index has moved, since release looks from the current step onwards.
      this.release();
      this.t = 0;
      this.timeLeft = step.time ?? null;
      // All counters are reset before init, because guard and wait set their own timeLeft there
      // and a reset afterwards would wipe it.
      this.count = this.warn = this.cp = 0;
      if (step.text) {
        this.text = genderize(step.text, this.g.fem);
        this.say(this.text, 'objective');
      }
      this.init(step);
      // Instant steps go straight round the loop, so a car, its driver's orders and a line of talk
      // can all come in one call.
      if (!INSTANT.has(step.do)) return;
    }
  }

  /** Who has arrived and is not spoken of again may live as he likes. */
  private release(): void {
    // Somebody stays needed while the current or a later step names him as its ref or in at, by or
    // to.
    const left = this.def.steps.slice(this.idx);
    for (const ref of this.needed.keys())
      if (!left.some((step) => step.ref === ref || [step.at, step.by, step.to].includes(`ref:${ref}`)))
        this.needed.delete(ref);
  }

  say(text: string, kind = 'story'): void {
    this.g.msg(text, kind);
  }

  init(step: Step): void {
    starts[step.do]?.(this, step);
    // From now on update fails the mission with this text if the thing dies or is removed.
    if (step.keep && step.ref) this.needed.set(step.ref, step.keep);
  }

  /** Whatever a step is about. */
  thing(step = this.cur): Thing | undefined {
    return step.ref ? this.refs.get(step.ref) : undefined;
  }

  get car(): Car | null {
    return this.w.player.car;
  }

  update(dt: number) {
    if (this.state === 'done' || this.lost) return;
    this.t += dt;
    // While somebody is being arrested or buried, nothing is won.
    if (this.w.player.dead) return;
    // The wait and guard steps count the time down in their own checks; doing it here too would
    // make it run twice as fast.
    if (this.timeLeft !== null && this.cur.do !== 'wait' && this.cur.do !== 'guard') {
      this.timeLeft -= dt;
      if (this.timeLeft <= 0) return this.fail('Время вышло. Оно всегда выходит первым.');
    }
    // Looked at before the step's own check, so a loss in the same tick outweighs a success.
    for (const [ref, reason] of this.needed) if (isLost(this.refs.get(ref))) return this.fail(reason);
    this.feel(dt);
    if (this.lost) return;
    // A step that is not instant needs an entry in checks, or the mission would stay on it for
    // good.
    if (checks[this.cur.do]?.(this, this.cur, dt)) this.next();
  }

  fail(reason: string): void {
    // The first reason stands; later ones are ignored.
    this.lost ??= reason;
  }

  /** What is frail hears every kerb. */
  private feel(dt: number) {
    const { car } = this;
    const speed = car ? [car.vx, car.vy] : [0, 0];
    // Measures the change in velocity since the last update, not the speed. Dropping from 200 to
    // 120 at one blow is a jolt of 80 and counts, since the limit is 78.
    const jolt = Math.hypot(speed[0]! - this.lastSpeed[0]!, speed[1]! - this.lastSpeed[1]!);
    this.lastSpeed = speed;
    this.lastKnock -= dt;
    if (this.knocks === null || jolt < 78 || this.lastKnock > 0 || !car) return;
    this.knocks--;
    // One second of rest, so that a single crash spread over several ticks costs one knock.
    this.lastKnock = 1;
    // With three knocks allowed, the fourth one ends the mission.
    if (this.knocks < 0) return this.fail('Не довёз{ла|}. Внутри теперь то же самое, но отдельно.');
    this.say(
      this.knocks
        ? `Внутри звякнуло. Осталось терпения: ${this.knocks}.`
        : 'Внутри звякнуло в последний раз. Дальше на цыпочках.',
      'info',
    );
  }

  onEvent<Name extends keyof WorldEvents>(name: Name, payload: WorldEvents[Name]): void {
    const { cur } = this;
    if (name === 'pedBoard' && cur.do === 'fetch' && (payload as WorldEvents['pedBoard']).ped === this.thing())
      this.count = 1;
    if (name === 'bombFitted' && cur.do === 'fit') this.count = 1;
    if (name === 'raceFinish' && cur.do === 'race') this.fail('Тебя обогнали. Обогнавший просил передать привет.');
    if (name === 'arrive' && cur.do === 'follow' && (payload as WorldEvents['arrive']).car === this.thing())
      this.count = 1;
    if (name === 'carDestroyed') {
      const { car, sunk } = payload as WorldEvents['carDestroyed'];
      // Two stands for a car that sank and one for any other end. A wreck step takes either, while
      // sink accepts only the two.
      if (car === this.thing() && (cur.do === 'wreck' || cur.do === 'sink')) this.count = sunk ? 2 : 1;
    }
  }

  /** What the mission wants with the player's car in a garage. */
  garage({ g, car }: WorldEvents['garage']): 'take' | undefined {
    const { cur } = this;
    if (cur.do !== 'deliver' || g.id !== cur.garage || (cur.ref && car !== this.thing())) return undefined;
    // The car is about to be taken away, and if it were still needed, its removal would count as a
    // loss before the step could finish.
    if (cur.ref) this.needed.delete(cur.ref);
    this.count = 1;
    return 'take';
  }

  markers(): Marker[] {
    const { cur } = this;
    if (this.state === 'done') return [];
    const ring = (at: Where | undefined, r = cur.r ?? 50): Marker[] => {
      const place = this.placeOf(at);
      return place ? [{ ...place, r, color: '#ffe040' }] : [];
    };
    const over = (thing: Thing | undefined, color = '#ffe040'): Marker[] =>
      thing ? [{ x: thing.x, y: thing.y, ground: false, color }] : [];
    const { by } = cur;
    const needsCar = by?.startsWith('ref:') ? this.refs.get(by.slice(4)) : undefined;
    // Blue points at what has to be fetched or boarded first; the goal itself is shown only after
    // that. The first case that fits wins, so the order of these lines matters.
    if (isCar(needsCar) && this.car !== needsCar) return over(needsCar, '#60c0ff');
    if (cur.do === 'drop' && isPed(this.thing()) && !(this.thing() as Ped).car) return over(this.thing(), '#60c0ff');
    if (cur.do === 'deliver') {
      const thing = this.thing();
      return isCar(thing) && this.car !== thing ? over(thing, '#60c0ff') : ring(cur.garage, 30);
    }
    if (cur.do === 'race') return ring(cur.ats![this.cp], 70);
    if (cur.do === 'collect') return this.pickups.filter(({ active }) => active).flatMap((one) => over(one));
    if (cur.do === 'fit') return ring('bomb1', 30);
    if (cur.do === 'lose') return [];
    if (['beat', 'wreck', 'sink'].includes(cur.do)) return over(this.thing(), '#ff5040');
    if (cur.ref && cur.do !== 'drop') return over(this.thing());
    return cur.at ? ring(cur.at) : [];
  }

  cleanup(success: boolean): void {
    // Switched off as well as taken off the list, so that anything still holding the pickup sees
    // it as gone.
    for (const pickup of this.pickups) pickup.active = false;
    this.w.pickups = this.w.pickups.filter((pickup) => !this.pickups.includes(pickup));
    for (const thing of this.refs.values()) {
      if (!isCar(thing) && !isPed(thing)) continue;
      thing.persist = false;
      if (isCar(thing)) {
        // The people in the car were spawned along with it and may have no name in refs, so they
        // are let go here.
        for (const ped of [thing.driver, ...thing.pass]) if (ped && !ped.isPlayer) ped.persist = false;
        if (thing.ai.mode === 'race' && thing.driver && !thing.driver.isPlayer) thing.ai = { mode: 'traffic' };
        thing.stalled = false;
      } else if (!thing.dead && success && (thing.state === 'guard' || thing.state === 'attack'))
        Object.assign(thing, { state: 'walk', edge: -1, target: null });
      // Who only stood there for the story goes home with it.
      else if (!thing.dead && !thing.car && thing.state === 'idle') Object.assign(thing, { state: 'walk', edge: -1 });
      // Comes off whether the mission was won or lost; from then on fright and the police rules
      // apply to them again.
      if (isPed(thing)) thing.tag = null;
    }
    for (const garage of Object.values(this.city.garages) as Garage[])
      if (garage.kind === 'deliver') garage.open = false;
    this.g.updateGarages();
  }
}

/**
 * A thing that was never made is not lost, so a failed spawn does not end the mission by itself.
 */
const isLost = (thing: Thing | undefined): boolean =>
  !!thing && (('dead' in thing && thing.dead) || ('removed' in thing && !!thing.removed));

// ── How steps begin ──

type Start = (mission: Mission, step: Step) => void;
const starts: Readonly<Partial<Record<StepKind, Start>>> = {
  car: (mission, step) => mission.spawnCar(step),
  ped: (mission, step) => void mission.spawnPed(step),
  item: (mission, step) => void mission.spawnPickup(step),
  say: (mission, { lines = [] }) => {
    for (const line of lines) mission.say(line);
  },
  // Never lowers the level: asking for 2 from somebody who already has 4 leaves 4.
  wanted: ({ w }, { level = 1 }) => setWanted(w, Math.max(w.wanted.level, level)),
  calm: ({ w }) => setWanted(w, 0),
  drive(mission, step) {
    const car = mission.thing(step);
    const dest = mission.placeOf(step.to);
    if (!isCar(car) || !dest) return;
    // Without a mode of its own, the car follows the route carefully at 165.
    car.ai = { mode: step.mode ?? 'route', dest, speed: step.speed ?? 165, careful: !step.mode };
  },
  frail(mission, { count = 3 }) {
    // A negative count takes the frailty away again, once the load has been delivered for
    // instance.
    mission.knocks = count < 0 ? null : count;
  },
  give({ w }, { weapon = 'pistol' }) {
    const { player } = w;
    // Adds as much as a pickup would, but leaves the weapon in hand as it is.
    player.weapons[weapon] = (player.weapons[weapon] ?? 0) + WEAPONS[weapon]!.pickup;
  },
  race(mission, { ats = [], ref }) {
    const rival = ref ? mission.refs.get(ref) : undefined;
    if (isCar(rival))
      rival.ai = { mode: 'race', cps: ats.map((at) => mission.placeOf(at)!), cp: 0, speed: rival.m.max * 0.42 };
  },
  collect(mission, { ats = [], kind = 'parcel' }) {
    // The step's index goes into the name, so two collect steps in one mission do not overwrite
    // each other's refs.
    for (const [at, where] of ats.entries())
      mission.spawnPickup({ do: 'item', at: where, kind, ref: `one${mission.idx}_${at}` });
  },
  deliver({ city, g }, { garage = 'deliver1' }) {
    city.garages[garage]!.open = true;
    g.updateGarages();
  },
  start(mission, step) {
    const car = mission.thing(step);
    if (isCar(car)) car.stalled = true;
  },
  guard(mission, { time = 40 }) {
    mission.timeLeft = time;
  },
  wait(mission, { time = 30 }) {
    mission.timeLeft = time;
  },
};

// ── When they are done ──

type Check = (mission: Mission, step: Step, dt: number) => boolean;

const isWithin = (mission: Mission, at: Where | undefined, r: number): boolean => {
  const place = mission.placeOf(at);
  return !!place && dist(place.x, place.y, mission.w.px, mission.w.py) < r;
};

function comesBy(mission: Mission, by: string | undefined): boolean {
  const { player } = mission.w;
  if (!by) return true;
  if (by === 'foot') return !player.car && !player.tram;
  if (by === 'tram') return !!player.tram;
  if (by === 'car') return !!player.car && !player.car.m.boat;
  if (by === 'boat') return !!player.car?.m.boat;
  // What remains must be written as ref: and a name, and that very car is required.
  return player.car === mission.refs.get(by.slice(4));
}

const speedOf = (mission: Mission) => Math.hypot(mission.car?.vx ?? 0, mission.car?.vy ?? 0);

/** Whoever has had enough runs, and nobody has to die. */
function givesUp(ped: Ped): boolean {
  // Enough is reached at 45 percent: with 100 points of health, at 45 or less.
  if (ped.dead || ped.hp > ped.maxHp * 0.45) return false;
  const { x, y } = ped.target ?? ped;
  // The target is cleared too, so the guard step, which asks only those who are after the player,
  // does not come back to him.
  Object.assign(ped, { state: 'flee', fleeT: 12, flee: { x, y }, target: null, tag: null, persist: false });
  return true;
}

/** The nearest water that a car can roll into from where it stands: no rail and no house between. */
export const openWater = (city: City, { x, y }: Spot, reach: number): [x: number, y: number] | null =>
  city.nearestPoint(
    x,
    y,
    (px, py) => city.isWater(px, py) && !city.cross(x, y, px, py, SEG.FENCE | SEG.BUILDING),
    reach,
  );

/** A car that was left at the water knows what is meant. */
function roll(mission: Mission, car: Car): void {
  if (car.driver) {
    mission.warn = 0;
    return;
  }
  const { city } = mission;
  const bank = openWater(city, car, 130);
  if (!bank) {
    if (mission.warn === 0 && mission.t > 2 && car.touched)
      mission.say('Не катится. Нужен берег без перил и поближе.', 'info');
    mission.warn = 1;
    return;
  }
  // Standing exactly on the bank gives a distance of 0, and the 1 keeps the division from failing.
  const away = dist(car.x, car.y, ...bank) || 1;
  // Each call closes a fifth of the gap to 80 pixels a second towards the water: from rest 16,
  // then 28.8, and so on.
  car.vx += (((bank[0] - car.x) / away) * 80 - car.vx) * 0.2;
  car.vy += (((bank[1] - car.y) / away) * 80 - car.vy) * 0.2;
}

const checks: Readonly<Partial<Record<StepKind, Check>>> = {
  // A tram stop counts from 330 pixels away unless the step says otherwise.
  go: (mission, { at, r, by }) => isWithin(mission, at, r ?? (by === 'tram' ? 330 : 50)) && comesBy(mission, by),
  take: (mission) => mission.car !== null && mission.car === mission.thing(),
  get: (mission) => !(mission.thing() as Pickup).active,
  collect: (mission) => mission.pickups.every(({ active }) => !active),
  fetch(mission, step) {
    const ped = mission.thing(step);
    const { car } = mission;
    if (!isPed(ped) || mission.count) return true;
    // Out of the water one is pulled.
    if (car?.m.boat && speedOf(mission) < 40 && dist(car.x, car.y, ped.x, ped.y) < 100) {
      mission.w.putIn(ped, car, false);
      mission.w.event('splash', ped.x, ped.y);
      return true;
    }
    // He comes to a car that has stopped for him, and gives up one that drives off.
    if (car && !car.m.boat && speedOf(mission) < 26 && dist(car.x, car.y, ped.x, ped.y) < 130) {
      // He sets out below a speed of 26 and gives up above 60. Between the two nothing changes, so
      // he does not waver with every touch of the pedal.
      if (ped.state !== 'enter') Object.assign(ped, { state: 'enter', goalCar: car });
    } else if (ped.state === 'enter' && speedOf(mission) > 60) ped.state = 'idle';
    return ped.car !== null && ped.car === car;
  },
  drop(mission, { at, r = 60 }) {
    const ped = mission.thing();
    const { car } = mission;
    if (!isPed(ped) || !car || ped.car !== car || !isWithin(mission, at, r) || speedOf(mission) > 22) return false;
    const { walkable } = mission.city;
    // On land this is not a point and not null either. For a boat it is the nearest walkable spot,
    // or null if none lies within 130 pixels, and then nobody gets out.
    const shore = car.m.boat && mission.city.nearestPoint(car.x, car.y, walkable.bind(mission.city), 130);
    if (shore === null) return false;
    // Whoever came along gets out, too. All of them may be needed here.
    for (const one of car.pass.filter(({ tag }) => tag === 'mission')) {
      // The filter above has made a list of its own, so seats can be emptied while it is walked
      // through.
      mission.w.ejectPed(one, car);
      if (shore) [one.x, one.y] = shore;
      one.state = 'idle';
      delete one.faceA;
    }
    return true;
  },
  wreck: (mission) => mission.count > 0,
  sink(mission) {
    const thing = mission.thing();
    if (isCar(thing)) roll(mission, thing);
    // Destroyed in any way but by sinking, it can no longer be sunk.
    if (mission.count === 1) mission.fail('Сгорело. А просили утопить: это разные статьи.');
    return mission.count === 2;
  },
  beat(mission) {
    const thing = mission.thing();
    return isLost(thing) || (isPed(thing) && givesUp(thing));
  },
  lose: ({ w }) => w.wanted.level === 0,
  follow(mission, { far = 1200, near = 85, to }, dt) {
    const car = mission.thing();
    if (!isCar(car)) return true;
    // He looks for his keys until there is somebody who could follow him, and waits at corners without knowing it.
    const away = dist(car.x, car.y, mission.w.px, mission.w.py);
    // He leaves four seconds into the step if the player has a car, and after 75 seconds in any
    // case.
    const isReady = (mission.car !== null && mission.t > 4) || mission.t > 75;
    if (car.ai.mode === 'none' && isReady && to) car.ai = { mode: 'route', dest: mission.placeOf(to)!, careful: true };
    // For whoever has got ahead of him he does not wait.
    const { dest = car } = car.ai;
    const isBehind = dist(mission.w.px, mission.w.py, dest.x, dest.y) > dist(car.x, car.y, dest.x, dest.y);
    // He drives at 138 while the player is near or ahead, slows to 70 from 620 pixels behind and
    // almost stops beyond 900.
    car.ai.speed = !isBehind || away < 620 ? 138 : away > 900 ? 15 : 70;
    const isBad = car.ai.mode !== 'none' && mission.t > 18 && (away < near || (away > far && isBehind));
    // Bad seconds add up and good ones take them away at the same rate. More than 15 lose him.
    mission.warn = isBad ? mission.warn + dt : Math.max(0, mission.warn - dt);
    // True only when the count has just started from nothing, so the remark is not repeated on
    // every tick.
    if (isBad && mission.warn < dt * 1.5)
      mission.say(away > far ? 'Отстаёшь. Уйдёт.' : 'Близко. Он смотрит в зеркало.', 'info');
    if (mission.warn > 15)
      mission.fail(away > far ? 'Упустил{а}. Город большой, а он знает дворы.' : 'Заметил. Помахал и уехал.');
    return mission.count > 0;
  },
  guard(mission, step, dt) {
    const thing = mission.thing();
    if (thing && isWithin(mission, step.at ?? thing, 460)) mission.timeLeft! -= dt;
    else if (mission.t % 6 < dt) mission.say('Вернись. Сторожат вблизи.', 'info');
    for (const one of mission.refs.values()) if (isPed(one) && one.target?.isPlayer) givesUp(one);
    // They come one after the other, and each is surprised.
    const due = Math.floor(mission.t / 9);
    // One foe is due every nine seconds, at 9, 18 and 27, until the step's number is reached;
    // without one it is three.
    if (due > mission.count && mission.count < (step.count ?? 3)) {
      mission.count++;
      const place = thing ?? mission.placeOf(step.at)!;
      // They come from the right and the left in turn, 330 pixels away.
      const side = mission.count % 2 ? 1 : -1;
      const foe = mission.spawnPed({
        do: 'ped',
        at: { x: place.x + side * 330, y: place.y + 30 },
        type: step.type ?? 'stoker',
        state: 'attack',
        weapon: 'stick',
        ref: `foe${mission.idx}_${mission.count}`,
      });
      if (foe) foe.hp = Math.min(foe.hp, 40);
    }
    if (mission.timeLeft! > 0) return false;
    // His watch is over, so his fate no longer decides the mission.
    if (step.ref) mission.needed.delete(step.ref);
    return true;
  },
  race(mission, { ats = [] }) {
    if (mission.car && isWithin(mission, ats[mission.cp], 80)) mission.cp++;
    const rival = mission.thing();
    if (isCar(rival)) {
      // Who leads looks into the mirror, and who is behind drives for his life.
      const ahead = (rival.ai.cp ?? 0) - mission.cp;
      // The rival's share of its top speed depends on the lead: 0.26 when more than one checkpoint
      // ahead, 0.34 when one ahead, 0.42 when level and 0.48 when behind.
      rival.ai.speed = rival.m.max * (ahead > 1 ? 0.26 : ahead > 0 ? 0.34 : ahead < 0 ? 0.48 : 0.42);
    }
    return mission.cp >= ats.length;
  },
  park(mission, { at, by }, dt) {
    const place = mission.placeOf(at)!;
    const { car } = mission;
    if (!car || !comesBy(mission, by)) return false;
    const lane = mission.city.net.nearestLane(place.x, place.y)!;
    const { pts } = mission.city.net.lanes[lane.lane]!;
    // The sine is near 0 both along the lane and against it, so either way of standing is
    // accepted. A limit of 0.2 allows about 11 degrees.
    const off = Math.abs(Math.sin(wrapAngle(car.a - Math.atan2(pts[3]! - pts[1]!, pts[2]! - pts[0]!))));
    const isThere = dist(place.x, place.y, car.x, car.y) < 34 && speedOf(mission) < 8;
    if (isThere && off > 0.2 && mission.warn === 0) {
      mission.warn = 1;
      mission.say('Криво. Здесь люди ходят, им потом снится.', 'info');
    }
    if (!isThere) mission.warn = 0;
    // Straight parking must last more than 0.7 seconds without a break; any slip starts the count
    // again.
    mission.count = isThere && off <= 0.2 ? mission.count + dt : 0;
    return mission.count > 0.7;
  },
  wait(mission, { at, r = 130, time = 30, lines = [] }, dt) {
    if (!isWithin(mission, at, r)) {
      if (mission.t % 5 < dt) mission.say('Не уходи. Без тебя не продолжают.', 'info');
      return false;
    }
    mission.timeLeft! -= dt;
    // Lines are spread evenly over the time: three lines in 30 seconds come at the start, after
    // about 10 and after about 20. The 0.999 keeps the index below the length.
    const due = Math.floor(clamp(1 - mission.timeLeft! / time, 0, 0.999) * lines.length);
    for (; mission.count <= due && lines[mission.count]; mission.count++) mission.say(lines[mission.count]!);
    return mission.timeLeft! <= 0;
  },
  // Only fares beyond the number held in faresBefore count.
  fares: (mission, { count = 2 }) => mission.g.prog.stats.fares - mission.g.faresBefore >= count,
  fit: (mission) => mission.count > 0,
  deliver: (mission) => mission.count > 0,
  /** It starts at the seventh try, as they all do. */
  start(mission) {
    const car = mission.thing();
    if (!isCar(car) || mission.car !== car) return false;
    if (car.cranked && mission.t > 0.8) {
      // Sets the pause before the next try. The step's time limit is kept in timeLeft and is not
      // touched by this.
      mission.t = 0;
      mission.count++;
      mission.w.event('crank', car.x, car.y);
    }
    // Five tries are needed, each more than 0.8 seconds after the last, so the engine takes over
    // four seconds.
    if (mission.count < 5) return false;
    car.stalled = false;
    return true;
  },
};
