import { Scenes } from '#kits/games/scenes.ts';
import { bySex } from '#lib/by-sex.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import { OBJECTS } from '../tables/objects.ts';
import { AGE_INFO } from '../tables/traits.ts';
import { ACTS, Action, type Options, type Script, type Target } from './action.ts';
import * as cars from './cars.ts';
import * as choice from './choice.ts';
import { ageIdx, clamp, DAY, DX, DY, HOUR, Rng, type Spot, TER, type Tile } from './core.ts';
import * as family from './family.ts';
import * as life from './life.ts';
import * as manners from './manners.ts';
import * as people from './people.ts';
import * as services from './services.ts';
import { type Item, type Memory, NEED_KEYS, NEEDS, type Sim } from './sim.ts';
import type { Spawn, Town } from './town.ts';
import * as weather from './weather.ts';
import * as wishes from './wishes.ts';
import * as work from './work.ts';
import { isOpenSurface, type Lot, type Ob, type World } from './world.ts';

export interface Household {
  id: number;
  name: string;
  lot: number;
  funds: number;
  members: number[];
  bills: { amount: number; t: number; paid: boolean }[];
  royalties: { weekly: number; weeks: number }[];
  key: string | null;
  visits: number;
  movedIn?: number;
  welcomed?: boolean;
  party?: { t: number; host: number } | null;
  /** What the family keeps for later. */
  inv?: Item[];
}

export interface Rel {
  v: number;
  met: boolean;
  last: number;
  flags: Record<string, boolean>;
  /** What each has learnt of the other's traits. */
  known: Record<string, string[]>;
}

export interface Note {
  id: number;
  text: string;
  icon: string;
  sim: number;
  t: number;
  actions: { label: string; act: () => void }[] | null;
  minor: boolean;
  kind: string | null;
}

export interface Service {
  kind: string;
  at: number;
  lot: number;
  done?: boolean;
  caught?: boolean;
  amount?: number;
  sim?: number;
  /** For whom it comes. */
  who?: number;
  started?: boolean;
}

export interface Fire {
  x: number;
  y: number;
  lv: number;
  t: number;
  id: number;
  lot: number;
  alarmed: boolean;
}

export interface Effect {
  kind: string;
  x: number;
  y: number;
  z: number;
  t: number;
  until: number;
  text?: string | undefined;
  good?: boolean;
}

export interface Opts {
  autonomy: 'off' | 'low' | 'high' | 'full';
  aging: boolean;
  lifespan: number;
  story: boolean;
  wishes: boolean;
  tips: boolean;
}

export interface Hooks {
  notify?(note: Note): void;
  dialog?(kind: string, data: unknown): void;
  sound?(name: string, sim: Sim | null): void;
  tip?(sim: Sim, text: string): void;
  dirtyObjs?(): void;
}

export interface GameOptions {
  town: Town;
  seed?: number;
  /** Chance that leaves no trace in the seed: thoughts, topics, what breaks. */
  luck?: Random;
  opts?: Partial<Opts>;
  /** When it begins, in minutes since the first Monday. */
  t?: number;
}

export class Game {
  t: number;
  lastHour: number;
  day: number;
  speed = 1;
  readonly town: Town;
  readonly world: World;
  readonly spawns: Spawn[];
  households = new Map<number, Household>();
  nextHH = 1;
  dollhome = new Map<number, Sim>();
  nextSimId = 1;
  rels = new Map<string, Rel>();
  lastSoc = new Map<string, number>();
  notes: Note[] = [];
  noteId = 1;
  hooks: Hooks = {};
  fxList: Effect[] = [];
  services: Service[] = [];
  fires: Fire[] = [];
  cars: cars.Car[] = [];
  opts: Opts = { autonomy: 'high', aging: true, lifespan: 1, story: true, wishes: true, tips: true };
  activeHH = 0;
  sel = 0;
  readonly rng: Rng;
  readonly luck: Random;
  weather: weather.Weather | null = null;
  wagonCake = false;
  /** When each kind of thing was used last, by anybody. */
  readonly lastUse = new Map<string, number>();
  /** Who stands where, in the last minute. */
  private taken = new Map<number, number>();
  /** What the neighbours have passed on lately. */
  readonly told: string[] = [];
  /** What went wrong in somebody's script; tests read it. */
  readonly troubles: string[] = [];

  constructor({ town, seed = 3, luck = mulberry32(seed + 99), opts, t = 8 * HOUR }: GameOptions) {
    this.t = t;
    this.lastHour = Math.floor(t / HOUR);
    this.day = Math.floor(t / DAY);
    this.town = town;
    this.world = town.world;
    this.spawns = town.spawns;
    this.rng = new Rng(seed);
    this.luck = luck;
    Object.assign(this.opts, opts);
    weather.initWeather(this);
  }

  get lots(): Lot[] {
    return this.world.lots;
  }

  chance(p: number): boolean {
    return this.luck() < p;
  }

  pickLuck<T>(list: readonly T[]): T {
    return list[Math.floor(this.luck() * list.length)] as T;
  }

  // Who there is.

  addHousehold(name: string, lotId: number, funds: number, key: string | null = null): Household {
    const hh: Household = {
      id: this.nextHH++,
      name,
      lot: lotId,
      funds,
      members: [],
      bills: [],
      royalties: [],
      key,
      visits: 0,
    };
    this.households.set(hh.id, hh);
    const lot = this.lots[lotId];
    if (lot) {
      lot.hh = hh.id;
      lot.sale = false;
    }
    return hh;
  }

  addSim(sim: Sim, hh?: Household | null): Sim {
    sim.id = this.nextSimId++;
    this.dollhome.set(sim.id, sim);
    this.enliven(sim);
    if (hh) {
      sim.hh = hh.id;
      hh.members.push(sim.id);
    }
    sim.ageLen = this.stageLength(sim.age);
    sim.ageDays = this.rng.int(0, Math.max(0, Math.floor(0.6 * sim.ageLen)));
    if (sim.age === 'child' || sim.age === 'teen') sim.school = { perf: 10, grade: 'C', day: -1 };
    if (hh && hh.lot >= 0) this.placeAtHome(sim, hh);
    for (const key of NEED_KEYS) sim.needs[key] = 50 + this.rng.range(0, 40);
    return sim;
  }

  /** Gives somebody what is never saved. */
  enliven(sim: Sim): void {
    sim.scenes = new Scenes<Game>(this, {
      failed: (message, task) => {
        this.troubles.push(`${sim.name}, ${task.name}: ${message}`);
        const front = sim.queue[0];
        if (front) front.ok = false;
      },
    });
  }

  removeSim(sim: Sim): void {
    this.hardStop(sim);
    this.dollhome.delete(sim.id);
    const hh = this.hh(sim);
    if (hh) hh.members = hh.members.filter((id) => id !== sim.id);
  }

  placeAtHome(sim: Sim, hh: Household): void {
    const lot = this.lots[hh.lot]!;
    const { world, rng } = this;
    let tile: Tile | null = null;
    if (lot.doorIn && world.walkable(lot.doorIn[0], lot.doorIn[1])) {
      const [x, y] = [lot.doorIn[0] + rng.int(-2, 2), lot.doorIn[1] + rng.int(-2, 2)];
      tile =
        world.nearestWalkable(x, y, 4, (tx, ty) => world.lotAt(tx, ty) === lot.id && world.indoor(tx, ty)) ??
        lot.doorIn;
    }
    tile ??= world.nearestWalkable(lot.x + Math.floor(lot.w / 2), lot.y + Math.floor(lot.h / 2), 10) ?? lot.curb;
    this.putAt(sim, tile[0], tile[1], 0);
  }

  putAt(sim: Sim, x: number, y: number, lv = 0): void {
    Object.assign(sim, { x: x + 0.5, y: y + 0.5, lv, zOff: 0, lot: this.world.lotAt(x, y) });
  }

  hh(sim: Sim): Household | undefined {
    return this.households.get(sim.hh);
  }

  members(hh: Household): Sim[] {
    return hh.members.flatMap((id) => {
      const sim = this.dollhome.get(id);
      return sim && !sim.dead ? [sim] : [];
    });
  }

  get active(): Household | undefined {
    return this.households.get(this.activeHH);
  }

  get selected(): Sim | undefined {
    return this.dollhome.get(this.sel);
  }

  isActive(sim: Sim): boolean {
    return sim.hh !== 0 && sim.hh === this.activeHH;
  }

  homeLot(sim: Sim): Lot | undefined {
    return this.lots[this.hh(sim)?.lot ?? -1];
  }

  householdOnLot(sim: Sim): Sim[] {
    const hh = this.hh(sim);
    return hh ? this.members(hh).filter((member) => member.lot === sim.lot && member.isThere) : [];
  }

  stageLength(age: Sim['age']): number {
    return Math.max(1, Math.round(AGE_INFO[age].days * this.opts.lifespan));
  }

  // What is between two.

  relKey(a: Sim | number, b: Sim | number): string {
    const [one, other] = [typeof a === 'number' ? a : a.id, typeof b === 'number' ? b : b.id];
    return one < other ? `${one}:${other}` : `${other}:${one}`;
  }

  peekRel(a: Sim, b: Sim): Rel | null {
    return this.rels.get(this.relKey(a, b)) ?? null;
  }

  rel(a: Sim, b: Sim): Rel {
    const key = this.relKey(a, b);
    let rel = this.rels.get(key);
    if (!rel) this.rels.set(key, (rel = { v: 0, met: false, last: this.t, flags: {}, known: {} }));
    return rel;
  }

  meet(a: Sim, b: Sim): void {
    const rel = this.rel(a, b);
    if (rel.met) return;
    rel.met = true;
    rel.last = this.t;
    this.note(a, { k: 'meet', who: b.id });
    this.note(b, { k: 'meet', who: a.id });
  }

  relAdd(a: Sim, b: Sim, dv: number): void {
    const rel = this.rel(a, b);
    const was = rel.v;
    rel.v = clamp(was + dv, -100, 100);
    if (dv > 0 && !rel.met) this.meet(a, b);
    rel.last = this.t;
    this.lastSoc.set(this.relKey(a, b), this.t);
    const { v } = rel;
    if ((was < 35 && v >= 35) || (was < 65 && v >= 65) || (was > -60 && v <= -60)) this.checkFriendship(a, b);
  }

  checkFriendship(a: Sim, b: Sim): void {
    const rel = this.rel(a, b);
    const state = rel.v <= -60 ? 'enemy' : rel.v >= 65 ? 'good_friend' : rel.v >= 35 ? 'friend' : null;
    if (!state || rel.flags[`st_${state}`]) return;
    rel.flags[`st_${state}`] = true;
    this.note(a, { k: 'rel', who: b.id, state });
    this.note(b, { k: 'rel', who: a.id, state });
    if (state !== 'enemy' && !rel.flags.counted) {
      rel.flags.counted = true;
      a.count('friends');
      b.count('friends');
    }
    const about = this.isActive(a) ? a : this.isActive(b) ? b : null;
    if (!about || state === 'good_friend') return;
    const text = state === 'friend' ? 'подружились.' : 'теперь враги.';
    this.notify(`${a.first} и ${b.first} ${text}`, {
      sim: about,
      icon: state === 'friend' ? 'm_heart' : 'm_angry',
      minor: true,
    });
  }

  familyLabel(a: Sim, b: Sim): string | null {
    const parentsOf = (sim: Sim) => sim.parents.flatMap((id) => this.dollhome.get(id) ?? []);
    if (b.parents.includes(a.id)) return bySex(b, 'Сын', 'Дочь');
    if (a.parents.includes(b.id)) return bySex(b, 'Отец', 'Мать');
    if (a.parents.some((id) => b.parents.includes(id))) return bySex(b, 'Брат', 'Сестра');
    if (parentsOf(a).some((parent) => parent.parents.includes(b.id))) return bySex(b, 'Дедушка', 'Бабушка');
    if (parentsOf(b).some((parent) => parent.parents.includes(a.id))) return bySex(b, 'Внук', 'Внучка');
    return null;
  }

  relLabel(a: Sim, b: Sim): string {
    const rel = this.peekRel(a, b);
    if (rel?.flags.married) return bySex(b, 'Муж', 'Жена');
    const kin = this.familyLabel(a, b);
    if (kin) return kin;
    if (rel?.flags.kin) {
      const years = ageIdx(b.age) - ageIdx(a.age);
      if (Math.abs(years) < 2) return 'Родня';
      return years > 0 ? bySex(b, 'Дедушка', 'Бабушка') : bySex(b, 'Внук', 'Внучка');
    }
    if (!rel?.met) return 'Незнакомец';
    const { flags, v } = rel;
    if (flags.engaged) return bySex(b, 'Жених', 'Невеста');
    if (flags.steady) return bySex(b, 'Парень', 'Девушка');
    if (flags.romance) return 'Романтический интерес';
    if (flags.ex) return bySex(b, 'Бывший', 'Бывшая');
    if (flags.bff) return 'Лучший друг';
    if (v <= -60) return 'Враг';
    if (v <= -20) return 'Неприязнь';
    if (v >= 65) return 'Хороший друг';
    return v >= 35 ? 'Друг' : 'Знакомый';
  }

  // What everybody does.

  /** Why it cannot be done, or true. */
  allows(key: string, sim: Sim, target: Target): true | string {
    const def = ACTS[key];
    if (!def || sim.dead) return 'Сейчас нельзя';
    if (!def.test) return true;
    try {
      const answer = def.test(sim, target, this);
      return answer === true ? true : typeof answer === 'string' ? answer : '';
    } catch {
      return 'Сейчас нельзя';
    }
  }

  queue(sim: Sim | null | undefined, key: string, target: Target, opt: Options = {}): Action | null {
    const def = ACTS[key];
    if (!def || !sim || sim.dead) return null;
    const answer = this.allows(key, sim, target);
    if (answer !== true) {
      if (opt.user && answer) this.tip(sim, answer);
      return null;
    }
    const action = new Action(this, sim, def, target, { ...opt });
    if (opt.user) {
      const [running] = sim.queue;
      sim.queue = sim.queue.filter((one, at) => at === 0 || one.user);
      if (running && (running.auto || (running.def.soft && sim.queue.length === 1))) running.cancel();
      if (sim.queue.length >= 8) return null;
      sim.idleT = 0;
    }
    sim.queue.push(action);
    return action;
  }

  queueFront(sim: Sim | null | undefined, key: string, target: Target, opt: Options = {}): Action | null {
    const def = ACTS[key];
    if (!def || !sim || sim.dead) return null;
    const action = new Action(this, sim, def, target, { ...opt });
    if (sim.queue.length === 0) sim.queue.push(action);
    else {
      if (!opt.quiet) sim.queue[0]!.cancel();
      sim.queue.splice(1, 0, action);
    }
    return action;
  }

  cancelAction(sim: Sim, action: Action): void {
    action.cancel();
    if (sim.queue[0] !== action) sim.queue = sim.queue.filter((one) => one !== action);
  }

  /** Ends what somebody does, this instant. */
  hardStop(sim: Sim): void {
    sim.scenes?.clear();
    for (const action of sim.queue) {
      action.cancelled = true;
      action.done = true;
      action.release();
    }
    if (sim.queue[0]?.outfitBefore) sim.outfit = sim.queue[0].outfitBefore;
    sim.queue = [];
    const wasIn = sim.seatOf !== null || sim.lieH > 0 || sim.swimming;
    Object.assign(sim, {
      seatOf: null,
      sitH: 0,
      lieH: 0,
      sleeping: false,
      swimming: false,
      prop: null,
      engage: null,
      crying: false,
      zOff: 0,
      anim: 'idle',
      censor: false,
      passedOut: false,
    });
    if (sim.riding !== null) cars.leaveCar(this, sim);
    if (wasIn && !this.world.walkable(Math.floor(sim.x), Math.floor(sim.y), sim.lv)) {
      const tile = sim.enterFrom ?? this.world.nearestWalkable(sim.x, sim.y, 6, null, sim.lv);
      if (tile) this.putAt(sim, tile[0], tile[1], tile[2] ?? sim.lv);
    }
    sim.enterFrom = null;
    sim.inside = null;
  }

  step(dt: number): void {
    this.t += dt;
    while (this.lastHour < Math.floor(this.t / HOUR)) this.onHour(++this.lastHour);
    this.findTaken();
    for (const sim of [...this.dollhome.values()]) this.simTick(sim, dt);
    this.updateCars(dt);
    this.lifeTick(dt);
    if (this.fxList.length) this.fxList = this.fxList.filter(({ until }) => until > this.t);
  }

  private findTaken(): void {
    this.taken.clear();
    for (const sim of this.dollhome.values())
      if (sim.isThere && sim.anim !== 'walk')
        this.taken.set(this.world.li(Math.floor(sim.x), Math.floor(sim.y), sim.lv), sim.id);
  }

  /** Somebody else stands there. */
  isTaken(x: number, y: number, lv: number, but: Sim): boolean {
    const id = this.taken.get(this.world.li(x, y, lv));
    return id !== undefined && id !== but.id;
  }

  /** Somebody has entered another tile. */
  stepped(sim: Sim): void {
    sim.lot = this.world.lotAt(Math.floor(sim.x), Math.floor(sim.y));
  }

  /** Somebody has come where he wanted to. */
  arrived(sim: Sim): void {
    manners.makeRoom(this, sim);
  }

  simTick(sim: Sim, dt: number): void {
    if (sim.dead) return;
    sim.animT += dt;
    if (sim.aside) manners.stepAside(this, sim, dt);
    if (!sim.svc) this.decay(sim, dt);
    if (sim.carriedBy !== null) {
      const carrier = this.dollhome.get(sim.carriedBy);
      if (carrier) Object.assign(sim, { x: carrier.x, y: carrier.y, lv: carrier.lv, lot: carrier.lot });
      return;
    }
    const front = sim.queue[0];
    if (!front) {
      sim.idleT += dt;
      if (sim.idleT >= sim.nextIdea) choice.haveIdea(this, sim);
      return;
    }
    if (!front.task) {
      if (front.cancelled) front.done = true;
      else front.start();
    } else sim.scenes.step(dt);
    sim.stillT = sim.anim === 'idle' && !front.done && sim.inside === null ? sim.stillT + dt : 0;
    if (sim.stillT > 60) {
      // It came to nothing; he shakes his head and thinks of something else.
      this.hardStop(sim);
      sim.stillT = 0;
      return;
    }
    if (front.task?.dead) front.done = true;
    if (front.done) this.endAction(sim, front);
  }

  private endAction(sim: Sim, action: Action): void {
    action.release();
    if (action.outfitBefore !== null) sim.outfit = action.outfitBefore;
    sim.queue = sim.queue.filter((one) => one !== action);
    sim.idleT = 0;
    // One who has just failed thinks a little before the next idea.
    sim.nextIdea = action.ok ? 0.5 + 2 * this.luck() : 3 + 4 * this.luck();
    if (sim.seatOf === null && sim.lieH === 0) {
      Object.assign(sim, { anim: 'idle', animT: 0, prop: sim.carry ? 'baby' : null });
      manners.makeRoom(this, sim);
    }
    const { target } = action;
    if (action.ok && !Array.isArray(target) && target && 'layer' in target) this.lastUse.set(target.t, this.t);
    if (action.ok && !action.cancelled) this.note(sim, { k: 'do', what: action.key, user: action.user });
  }

  private decay(sim: Sim, dt: number): void {
    const { needs } = sim;
    const rests = sim.sleeping;
    for (const { key, decay } of NEEDS) {
      let loss = decay * dt;
      if (rests) loss *= key === 'energy' ? 0 : key === 'social' || key === 'fun' ? 0.25 : 0.5;
      if (key === 'hunger' && sim.hasReward('hardly_hungry')) loss /= 2;
      if (key === 'bladder' && sim.hasReward('steel_bladder')) loss /= 2;
      if (key === 'hygiene' && sim.hasReward('clean')) loss /= 2;
      if (key === 'social' && sim.has('loner')) loss *= 0.5;
      needs[key] = clamp(needs[key] - loss, -100, 100);
    }
    // Small people sleep where they are laid.
    if (sim.isBaby && (sim.inCrib !== null || sim.lieH > 0)) {
      if (needs.energy < 40) sim.sleeping = true;
      if (sim.sleeping) needs.energy = Math.min(100, needs.energy + 0.6 * dt);
      if (needs.energy >= 95 || needs.hunger < -20 || needs.bladder < -20) sim.sleeping = false;
    }
    if (sim.inside !== null) return;
    if (needs.bladder <= -98) life.bladderFail(this, sim);
    if (needs.energy <= -98 && !sim.passedOut && !sim.sleeping && !sim.isBaby) {
      sim.passedOut = true;
      this.queueFront(sim, 'pass_out', sim);
    }
    if (needs.hunger <= -100 && !sim.isKid) life.starve(this, sim, dt);
  }

  // Chance meetings with things.

  dollhomeNear(sim: Sim, r: number): Sim[] {
    const found: Sim[] = [];
    for (const other of this.dollhome.values()) {
      if (other === sim || other.dead || other.hidden || other.lv !== sim.lv) continue;
      const [dx, dy] = [Math.abs(other.x - sim.x), Math.abs(other.y - sim.y)];
      if (dx <= r && dy <= r && Math.hypot(dx, dy) <= r) found.push(other);
    }
    return found;
  }

  nearestObj(sim: Sim, pred: (ob: Ob) => boolean, radius = 40, from: Spot = sim): Ob | null {
    const { world } = this;
    let best: Ob | null = null;
    let least = Number.POSITIVE_INFINITY;
    const look = (all: Iterable<Ob>) => {
      for (const ob of all) {
        if (Math.abs(ob.x + 0.5 - from.x) > radius || Math.abs(ob.y + 0.5 - from.y) > radius || !pred(ob)) continue;
        const cost = Math.hypot(ob.x + 0.5 - from.x, ob.y + 0.5 - from.y) + 8 * Math.abs(ob.lv - (from.lv ?? 0));
        if (cost <= radius && (cost < least || (cost === least && best && ob.id < best.id))) [best, least] = [ob, cost];
      }
    };
    if (sim.lot >= 0) look(world.eachInLot(sim.lot)), look(world.eachInLot(-1));
    else look(world.objects.values());
    return best;
  }

  surfaceReachable(base: Ob, tx: number, ty: number): boolean {
    const { world } = this;
    const open = (r: number) => {
      const [x, y] = [tx + DX[r & 3]!, ty + DY[r & 3]!];
      return world.walkable(x, y, base.lv) && world.edgeOpen(tx, ty, x, y, base.lv);
    };
    return isOpenSurface(OBJECTS[base.t]!) ? [0, 1, 2, 3].some(open) : open(base.r);
  }

  freeSurfaceNear(x: number, y: number, r: number, lv = 0): Tile | null {
    const { world } = this;
    const [cx, cy] = [Math.floor(x), Math.floor(y)];
    const room = world.roomAt(cx, cy, lv);
    let best: Tile | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (let ty = cy - r; ty <= cy + r; ty++)
      for (let tx = cx - r; tx <= cx + r; tx++) {
        if (!world.inb(tx, ty)) continue;
        const base = world.objAt(tx, ty, 'occ', lv);
        const def = base && OBJECTS[base.t]!;
        if (!base || !def?.surface || def.dishwasher || def.seat || world.layer.surf[world.li(tx, ty, lv)]) continue;
        if ((room && world.roomAt(tx, ty, lv) !== room) || !this.surfaceReachable(base, tx, ty)) continue;
        const away = (tx - cx) ** 2 + (ty - cy) ** 2;
        if (away < least) [best, least] = [[tx, ty], away];
      }
    return best;
  }

  callToMeal(sim: Sim, platter: Ob): void {
    const guests = [...this.dollhome.values()].filter(
      (other) => other.visitor && other.lot === sim.lot && Math.hypot(other.x - sim.x, other.y - sim.y) <= 20,
    );
    for (const other of new Set([...this.householdOnLot(sim), ...guests])) {
      if (
        other === sim ||
        other.isBaby ||
        other.isToddler ||
        other.inside !== null ||
        other.needs.hunger > 85 ||
        other.sleeping
      )
        continue;
      if (other.queue.some(({ user }) => user)) continue;
      if (other.queue[0]?.auto) other.queue[0].cancel();
      this.queue(other, 'serve_plate', platter);
    }
  }

  releaseCarry(sim: Sim): void {
    const carried = sim.carry === null ? undefined : this.dollhome.get(sim.carry);
    if (!carried) {
      sim.carry = null;
      sim.prop = null;
      return;
    }
    const crib = carried.isBaby
      ? this.nearestObj(sim, (ob) => OBJECTS[ob.t]!.crib === true && ob.use.baby === undefined, 40)
      : null;
    if (crib) this.putInCrib(sim, carried, crib);
    else this.putDown(sim);
  }

  rescue(sim: Sim): void {
    const { world } = this;
    const lot = this.lots[sim.lot] ?? this.homeLot(sim);
    const target = lot && (lot.doorIn ?? lot.entrance);
    const tile = target
      ? world.walkable(target[0], target[1], target[2])
        ? target
        : world.nearestWalkable(target[0], target[1], 5)
      : world.nearestWalkable(sim.x, sim.y, 8);
    if (tile) this.putAt(sim, tile[0], tile[1], tile[2] ?? 0);
  }

  noiseAt(sim: Sim): number {
    const { world } = this;
    const room = world.roomAt(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
    let noise = 0;
    for (const ob of world.eachInLot(sim.lot)) {
      const def = OBJECTS[ob.t]!;
      if (
        ob.lv !== sim.lv ||
        Math.abs(ob.x - sim.x) > 8 ||
        Math.abs(ob.y - sim.y) > 8 ||
        !(def.tv || def.stereo) ||
        !(ob.st.on || ob.st.play)
      )
        continue;
      const { x, y } = world.center(ob);
      if (world.roomAt(Math.floor(x - 0.01), Math.floor(y - 0.01), ob.lv) === room) noise++;
    }
    const loud = ['play_guitar', 'dance', 'cry', 'drums'];
    return noise + this.dollhomeNear(sim, 5).filter((other) => loud.includes(other.anim) || other.crying).length;
  }

  workoutMoods(sim: Sim, minutes: number): void {
    if (minutes < 15) return;
    if (sim.has('athletic')) sim.addMood('workout_high', this.t);
    else if (sim.has('couch_potato')) sim.addMood('overexerted', this.t);
    else if (minutes > 90 && sim.skillLevel('athletic') < 5) sim.addMood('sore', this.t);
    sim.flags.lastWorkout = this.t;
    this.note(sim, { k: 'workout', minutes });
  }

  nearWater(sim: Sim, r: number): Tile | null {
    const { world } = this;
    const [cx, cy] = [Math.floor(sim.x), Math.floor(sim.y)];
    let best: Tile | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (let y = cy - r; y <= cy + r; y++)
      for (let x = cx - r; x <= cx + r; x++) {
        if (
          !world.walkable(x, y) ||
          ![0, 1, 2, 3].some((d) => world.inb(x + DX[d]!, y + DY[d]!) && world.isWater(x + DX[d]!, y + DY[d]!))
        )
          continue;
        const away = (x - cx) ** 2 + (y - cy) ** 2;
        if (away < least) [best, least] = [[x, y], away];
      }
    return best;
  }

  roadTile([px, py]: Tile): Tile | null {
    const { world } = this;
    const isRoad = (x: number, y: number) => {
      if (!world.inb(x, y)) return false;
      const terrain = world.ter(x, y);
      return terrain === TER.road || (terrain === TER.bridge && world.road[world.idx(x, y)]! > 0);
    };
    const [cx, cy] = [Math.floor(px), Math.floor(py)];
    if (isRoad(cx, cy)) return [cx, cy];
    for (let r = 1; r <= 7; r++)
      for (let y = cy - r; y <= cy + r; y++) for (let x = cx - r; x <= cx + r; x++) if (isRoad(x, y)) return [x, y];
    return null;
  }

  // What is told.

  note(sim: Sim, record: Omit<Memory, 't'> & { k: string }): void {
    const memory: Memory = { ...record, t: this.t };
    sim.memory.push(memory);
    if (sim.memory.length > 60) sim.memory.shift();
    wishes.heard(this, sim, memory);
  }

  notify(
    text: string,
    o: {
      sim?: Sim | null;
      icon?: string;
      actions?: Note['actions'];
      minor?: boolean;
      kind?: string;
      force?: boolean;
    } = {},
  ): Note | null {
    if (o.sim && !this.isActive(o.sim) && !o.force) return null;
    const note: Note = {
      id: this.noteId++,
      text,
      icon: o.icon ?? 'm_star',
      sim: o.sim?.id ?? 0,
      t: this.t,
      actions: o.actions ?? null,
      minor: o.minor ?? false,
      kind: o.kind ?? null,
    };
    this.notes.push(note);
    if (this.notes.length > 40) this.notes.shift();
    this.hooks.notify?.(note);
    return note;
  }

  tip(sim: Sim, text: string): void {
    if (this.isActive(sim)) this.hooks.tip?.(sim, text);
  }

  sound(name: string, sim: Sim | null = null): void {
    this.hooks.sound?.(name, sim);
  }

  dirtyObjs(): void {
    this.hooks.dirtyObjs?.();
  }

  fx(kind: string, at: Spot & { z?: number }, text?: string, minutes = 3, good = true): void {
    this.fxList.push({
      kind,
      x: at.x,
      y: at.y,
      z: (at.lv ?? 0) * 2.6 + (at.z ?? 1.9),
      t: this.t,
      until: this.t + minutes,
      text,
      good,
    });
  }

  // Money.

  /** Pays from the household; false when it cannot. Visitors and townspeople pay from their own. */
  spend(sim: Sim, amount: number, label = ''): boolean {
    const hh = this.hh(sim);
    if (!hh || hh.funds < amount) return false;
    hh.funds -= amount;
    if (this.isActive(sim) && amount > 0)
      this.fx('money', sim, `−§${Math.round(amount)}${label ? ` ${label}` : ''}`, 3, false);
    return true;
  }

  earn(sim: Sim, amount: number, label = ''): void {
    const hh = this.hh(sim);
    if (!hh) return;
    hh.funds += amount;
    if (this.isActive(sim)) this.fx('money', sim, `+§${Math.round(amount)}${label ? ` ${label}` : ''}`);
  }

  // The subjects.

  onHour(hour: number): void {
    this.day = Math.floor((hour * HOUR) / DAY);
    life.onHour(this, hour % 24);
  }
  lifeTick(dt: number): void {
    life.lifeTick(this, dt);
  }
  bladderFail(sim: Sim): void {
    life.bladderFail(this, sim);
  }
  urgent(sim: Sim, key: string): Action | null {
    return life.urgent(this, sim, key);
  }
  relDecay(): void {
    life.relDecay(this);
  }
  nightEvents(hour: number): void {
    life.nightEvents(this, hour);
  }
  kill(sim: Sim, cause: string): void {
    life.kill(this, sim, cause);
  }
  updateCars(dt: number): void {
    cars.updateCars(this, dt);
  }
  ride(action: Action, sim: Sim, goal: Tile): Script<boolean> {
    return cars.ride(this, action, sim, goal);
  }
  currentShift(sim: Sim) {
    return work.currentShift(this, sim);
  }
  startShift(sim: Sim, shift: work.Shift): void {
    work.startShift(this, sim, shift);
  }
  nextLevelDef(sim: Sim) {
    return work.nextLevelDef(sim);
  }
  fireSim(sim: Sim): void {
    work.fireSim(this, sim);
  }
  skipWork(sim: Sim): void {
    work.skipWork(this, sim);
  }
  schoolShift(sim: Sim) {
    return work.schoolShift(this, sim);
  }
  schoolTick(sim: Sim, dt: number): void {
    work.schoolTick(this, sim, dt);
  }
  endSchool(sim: Sim, early: boolean): void {
    work.endSchool(this, sim, early);
  }
  reportCards(): void {
    work.reportCards(this);
  }
  billAmount(hh: Household): number {
    return work.billAmount(this, hh);
  }
  sendBills(): void {
    work.sendBills(this);
  }
  payBills(sim: Sim): void {
    work.payBills(this, sim);
  }
  repoCheck(): void {
    work.repoCheck(this);
  }
  deliverPaper(): void {
    work.deliverPaper(this);
  }
  payRoyalties(): void {
    work.payRoyalties(this);
  }
  sellItems(sim: Sim, kinds: readonly string[]): void {
    work.sellItems(this, sim, kinds);
  }
  gainSkill(sim: Sim, skill: string, xp: number): void {
    wishes.gainSkill(this, sim, skill, xp);
  }
  checkChallenges(sim: Sim): void {
    wishes.checkChallenges(this, sim);
  }
  wishCandidates(sim: Sim) {
    return wishes.wishCandidates(this, sim);
  }
  offerWishes(sim: Sim): void {
    wishes.offerWishes(this, sim);
  }
  ltwProgress(sim: Sim): number {
    return wishes.ltwProgress(this, sim);
  }
  checkLTW(sim: Sim): void {
    wishes.checkLTW(this, sim);
  }
  buyReward(sim: Sim, key: string): boolean {
    return wishes.buyReward(this, sim, key);
  }
  oppExpire(sim: Sim): void {
    wishes.oppExpire(this, sim);
  }
  tryForBaby(a: Sim, b: Sim): boolean {
    return family.tryForBaby(this, a, b);
  }
  putDown(carrier: Sim): void {
    family.putDown(this, carrier);
  }
  putInCrib(carrier: Sim | null, baby: Sim, crib: Ob): void {
    family.putInCrib(this, carrier, baby, crib);
  }
  chatMeet(sim: Sim): void {
    family.chatMeet(this, sim);
  }
  findBedFor(a: Sim, b: Sim): Ob | null {
    return family.findBedFor(this, a, b);
  }
  marry(a: Sim, b: Sim): void {
    family.marry(this, a, b);
  }
  divorce(a: Sim, b: Sim): void {
    family.divorce(this, a, b);
  }
  moveIn(mover: Sim, other: Sim, marriage = false): void {
    family.moveIn(this, mover, other, marriage);
  }
  inviteOver(host: Sim, guest: Sim): boolean {
    return family.inviteOver(this, host, guest);
  }
  sendHome(sim: Sim): void {
    family.sendHome(this, sim);
  }
  welcomeWagon(): void {
    family.welcomeWagon(this);
  }
  walkby(): void {
    family.walkby(this);
  }
  partyCheck(): void {
    family.partyCheck(this);
  }
  startFire(x: number, y: number, sim: Sim | null, lv = 0): void {
    family.startFire(this, x, y, sim, lv);
  }
  fireTick(dt: number): void {
    family.fireTick(this, dt);
  }
  phoneAction(sim: Sim, opt: Options): void {
    family.phoneAction(this, sim, opt);
  }
  afterDeath(dead: Sim): void {
    services.afterDeath(this, dead);
  }
  sheltered(x: number, y: number, lv = 0): boolean {
    return weather.sheltered(this, x, y, lv);
  }
  weatherHour(): void {
    weather.weatherHour(this);
  }
  weatherTick(dt: number): void {
    weather.weatherTick(this, dt);
  }
  setWeather(kind: weather.Kind): void {
    weather.setWeather(this, kind);
  }
  get isRaining(): boolean {
    return weather.isRaining(this);
  }
  outdoors(sim: Sim): boolean {
    return !this.sheltered(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
  }
  plantSeed(sim: Sim, x: number, y: number, seed: string): void {
    life.plantSeed(this, sim, x, y, seed);
  }
  plantsDaily(): void {
    life.plantsDaily(this);
  }
  spawnCollectibles(): void {
    life.spawnCollectibles(this);
  }
  moveInto(hh: Household, lotId: number): true | string {
    return people.moveInto(this, hh, lotId);
  }
  newHousehold(name: string, data: readonly Partial<Sim>[]): Household {
    return people.newHousehold(this, name, data);
  }
  /** At an age that may do it, or older. */
  isOldEnough(sim: Sim, age: Sim['age']): boolean {
    return ageIdx(sim.age) >= ageIdx(age);
  }
}
