/*
 * Holds the state of one running game and moves it on. step advances the clock, runs the hours
 * that have passed, and then lets people, cars and daily life act in that order. The other rule
 * modules receive the Game and write straight into its lists, such as fires, services and notes.
 * Households and people refer to each other by id, with 0 for nobody, and hooks carry news, sounds
 * and redraws to the outside.
 */
import { Scenes } from '#kits/games/scenes.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import { AGE_INFO } from '../tables/traits.ts';
import { Agenda } from './agenda.ts';
import { Bonds } from './bonds.ts';
import * as cars from './cars.ts';
import { DAY, HOUR, Rng, type Spot, type Tile } from './core.ts';
import * as life from './life.ts';
import { makeRoom } from './manners.ts';
import { Nearby } from './nearby.ts';
import { type Item, type Memory, NEED_KEYS, type Sim } from './sim.ts';
import type { Spawn, Town } from './town.ts';
import * as weather from './weather.ts';
import { heard } from './wishes.ts';
import type { Lot, World } from './world.ts';

export interface Household {
  id: number;
  name: string;
  /**
   * An index into the world's lots; a negative number means they have no home to be placed in.
   */
  lot: number;
  funds: number;
  /**
   * Ids, not people, and they may still name the dead; Game.members leaves those out.
   */
  members: number[];
  bills: { amount: number; t: number; paid: boolean }[];
  royalties: { weekly: number; weeks: number }[];
  key: string | null;
  movedIn?: number;
  /** The day on which somebody began to play them. */
  since?: number;
  welcomed?: boolean;
  party?: { t: number; host: number } | null;
  /** What the family keeps for later. */
  inv?: Item[];
}

export interface Note {
  id: number;
  text: string;
  icon: string;
  /**
   * The id of the person it is about, or 0 when it concerns nobody in particular.
   */
  sim: number;
  t: number;
  actions: { label: string; act: () => void }[] | null;
  /** What it asks has been settled otherwise. */
  isOver: (() => boolean) | null;
  minor: boolean;
  kind: string | null;
}

export interface Service {
  kind: string;
  /**
   * Game time at which it is due, in minutes.
   */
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

interface Fire {
  x: number;
  y: number;
  lv: number;
  t: number;
  /**
   * The id of the fire's object in the world, by which both are removed together.
   */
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
  /**
   * Game time after which step drops it.
   */
  until: number;
  text?: string | undefined;
  good?: boolean;
}

export interface Opts {
  autonomy: 'off' | 'low' | 'high' | 'full';
  aging: boolean;
  /**
   * Multiplies the length of every stage of life; see stageLength.
   */
  lifespan: number;
  story: boolean;
  wishes: boolean;
  tips: boolean;
}

/**
 * Every hook is optional and called only if present, so a game can run with nothing listening.
 */
interface Hooks {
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
  /**
   * Counts hours from the very start, not within the day; step catches it up with t.
   */
  lastHour: number;
  day: number;
  speed = 1;
  readonly town: Town;
  readonly world: World;
  readonly spawns: Spawn[];
  households = new Map<number, Household>();
  /**
   * Ids begin at 1, here and for people, which leaves 0 free to mean none.
   */
  nextHH = 1;
  readonly dollhome = new Map<number, Sim>();
  nextSimId = 1;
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
  /** What the neighbours have passed on lately. */
  readonly told: string[] = [];
  /** What went wrong in somebody's script; tests read it. */
  readonly troubles: string[] = [];
  /**
   * These two are built before the constructor's body runs, when world, rng and luck are not yet
   * set. Their own constructors may keep the reference to the game but must not read those fields.
   */
  readonly bonds = new Bonds(this);
  readonly agenda = new Agenda(this);
  readonly nearby: Nearby;

  /**
   * Without a given luck, a second stream is derived from the seed: seed 3 starts it at 102.
   */
  constructor({ town, seed = 3, luck = mulberry32(seed + 99), opts, t = 8 * HOUR }: GameOptions) {
    this.t = t;
    // Starting from the current hour keeps earlier ones from being played: at 8 hours, the first
    // onHour is for 9.
    this.lastHour = Math.floor(t / HOUR);
    this.day = Math.floor(t / DAY);
    this.town = town;
    this.world = town.world;
    this.nearby = new Nearby(town.world, this.dollhome);
    this.spawns = town.spawns;
    this.rng = new Rng(seed);
    this.luck = luck;
    Object.assign(this.opts, opts);
    // Comes last, because it is handed the game and may need all that is set above.
    weather.initWeather(this);
  }

  get lots(): Lot[] {
    return this.world.lots;
  }

  chance(p: number): boolean {
    return this.luck() < p;
  }

  /**
   * An empty list gives undefined, whatever the type says, so callers must see to it that there is
   * something to pick.
   */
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
    };
    this.households.set(hh.id, hh);
    // An index with no lot still makes a household, only without a home. Otherwise the lot is
    // linked back and taken off sale.
    const lot = this.lots[lotId];
    if (lot) {
      lot.hh = hh.id;
      lot.sale = false;
    }
    return hh;
  }

  /**
   * Gives a new id, overwriting any the person had, so this is for newcomers only.
   */
  addSim(sim: Sim, hh?: Household | null): Sim {
    sim.id = this.nextSimId++;
    this.dollhome.set(sim.id, sim);
    this.enliven(sim);
    if (hh) {
      sim.hh = hh.id;
      hh.members.push(sim.id);
    }
    sim.ageLen = this.stageLength(sim.age);
    // Needs ageLen from the line above. A newcomer starts somewhere in the first 60 percent of the
    // stage: with 10 days, from 0 to 6.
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
    // What they were doing is stopped while they can still be looked up by id.
    this.agenda.hardStop(sim);
    this.dollhome.delete(sim.id);
    const hh = this.hh(sim);
    if (hh) hh.members = hh.members.filter((id) => id !== sim.id);
  }

  placeAtHome(sim: Sim, hh: Household): void {
    const lot = this.lots[hh.lot]!;
    const { world, rng } = this;
    let tile: Tile | null = null;
    // Tries a random spot up to two tiles from the door, indoors and on the same lot, so a family
    // does not pile up on one tile. Failing that comes the door itself, then the middle of the
    // lot, and last the curb.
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
    // Takes a tile and puts the person at its centre, 4 becoming 4.5, and updates lot so that it
    // matches the new place.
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

  /**
   * Without the first test, people with no household would count as active whenever nobody is
   * being played, as both numbers are then 0.
   */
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
    // Never less than a day: 10 days at a lifespan of 0.25 round to 3, and very small values stop
    // at 1.
    return Math.max(1, Math.round(AGE_INFO[age].days * this.opts.lifespan));
  }

  step(dt: number): void {
    this.t += dt;
    // A long step may cross several hours, and each gets its own call: from 8 to 11 there are
    // calls for 9, 10 and 11. The day is worked out from that hour rather than from t, so it is
    // right for each call.
    while (this.lastHour < Math.floor(this.t / HOUR)) {
      this.lastHour++;
      this.day = Math.floor((this.lastHour * HOUR) / DAY);
      life.onHour(this, this.lastHour % 24);
    }
    this.nearby.findTaken();
    // A copy, because people may be added or removed while others act.
    for (const sim of [...this.dollhome.values()]) this.agenda.step(sim, dt);
    cars.updateCars(this, dt);
    life.lifeTick(this, dt);
    if (this.fxList.length) this.fxList = this.fxList.filter(({ until }) => until > this.t);
  }

  /** Somebody has entered another tile. */
  stepped(sim: Sim): void {
    // Rounding down undoes the half tile that putAt adds.
    sim.lot = this.world.lotAt(Math.floor(sim.x), Math.floor(sim.y));
  }

  /** Somebody has come where he wanted to. */
  arrived(sim: Sim): void {
    makeRoom(this, sim);
  }

  rescue(sim: Sim): void {
    const { world } = this;
    const lot = this.lots[sim.lot] ?? this.homeLot(sim);
    const target = lot && (lot.doorIn ?? lot.entrance);
    // Prefers the door, or else the entrance, then a walkable tile within 5 of it. With no lot
    // known it searches around the person, and if nothing is found they stay where they are.
    const tile = target
      ? world.walkable(target[0], target[1], target[2])
        ? target
        : world.nearestWalkable(target[0], target[1], 5)
      : world.nearestWalkable(sim.x, sim.y, 8);
    if (tile) this.putAt(sim, tile[0], tile[1], tile[2] ?? 0);
  }

  // What is told.

  note(sim: Sim, record: Omit<Memory, 't'> & { k: string }): void {
    const memory: Memory = { ...record, t: this.t };
    sim.memory.push(memory);
    // Only the latest 60 memories are kept; the 61st pushes out the oldest.
    if (sim.memory.length > 60) sim.memory.shift();
    heard(this, sim, memory);
  }

  notify(
    text: string,
    o: {
      sim?: Sim | null;
      icon?: string;
      actions?: Note['actions'];
      isOver?: () => boolean;
      minor?: boolean;
      kind?: string;
      force?: boolean;
    } = {},
  ): Note | null {
    // News about people outside the active household is dropped unless forced, and the caller then
    // gets null. News that names nobody always passes.
    if (o.sim && !this.isActive(o.sim) && !o.force) return null;
    const note: Note = {
      id: this.noteId++,
      text,
      icon: o.icon ?? 'm_star',
      sim: o.sim?.id ?? 0,
      t: this.t,
      actions: o.actions ?? null,
      isOver: o.isOver ?? null,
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
    // Nothing is taken unless the whole amount is there, so a payment is never partial.
    if (!hh || hh.funds < amount) return false;
    hh.funds -= amount;
    if (this.isActive(sim) && amount > 0)
      this.fx('money', sim, `−§${Math.round(amount)}${label ? ` ${label}` : ''}`, 3, false);
    return true;
  }

  earn(sim: Sim, amount: number, label = ''): void {
    const hh = this.hh(sim);
    // Somebody without a household earns nothing, and no error tells the caller.
    if (!hh) return;
    hh.funds += amount;
    if (this.isActive(sim)) this.fx('money', sim, `+§${Math.round(amount)}${label ? ` ${label}` : ''}`);
  }

  get isRaining(): boolean {
    return weather.isRaining(this);
  }

  outdoors(sim: Sim): boolean {
    return !weather.sheltered(this, Math.floor(sim.x), Math.floor(sim.y), sim.lv);
  }
}
