/*
 * Holds one zone and carries it forward in fixed steps of DT. Commands are applied first, then
 * auras and fights, then movement against the boxes, then followers, companions and quest areas,
 * and last the tick goes up. What has to outlive the object sits in state, random generator and
 * uid counter included; the boxes, the nav grid, the cell cache and the uid index are built again
 * from it. Happenings pile up in events for somebody outside to read and empty.
 */
import { clamp } from '#lib/numbers.ts';
import type { PathId, RaceId } from '../tables/paths.ts';
import { ZONES } from '../tables/zones.ts';
import { canAct, stat } from './auras.ts';
import { copy, DT, MAX_LEVEL, MOVE, wrapAngle } from './base.ts';
import { applyCombat, heroTick } from './casting.ts';
import { companionTick } from './companions.ts';
import { foeTick, mendToughness, spawnFoes } from './foe-minds.ts';
import { initHero } from './growth.ts';
import { tickAuras } from './harm.ts';
import { Nav } from './nav.ts';
import { spawnNpcs } from './people.ts';
import { areaTick } from './quest-deeds.ts';
import type {
  Actor,
  Box,
  Command,
  EventFields,
  Foe,
  GameEvent,
  Hero,
  Look,
  Npc,
  Sheet,
  State,
  Thing,
  ZoneDef,
} from './records.ts';
import { newSheet, normSheet } from './sheet.ts';
import { followTick } from './steering.ts';

/**
 * With a state given, zone, seed, level, day and foes are not read and nobody is spawned;
 * afterInit runs either way.
 */
export interface WorldOptions {
  state?: State;
  zone?: string;
  seed?: number;
  level?: number;
  day?: number;
  foes?: boolean;
  /** Has the last word on a world that is ready. */
  afterInit?: (world: World) => void;
}
export interface HeroInfo {
  sheet?: Sheet;
  name?: string;
  race?: RaceId;
  path?: PathId;
  look?: Partial<Look>;
  sex?: 'f' | 'm';
  level?: number;
  /** The id of a companion. */
  comp?: string;
}

/** Boxes are looked up by cells of so many metres; none of whoever moves reaches farther than the margin. */
const cellSize = 4;
/**
 * Must cover the radius of whoever moves plus the way he goes in one step, since around() looks no
 * farther beyond a cell.
 */
const margin = 3;

/** One zone, step by step: the same seed and the same commands make the same evening. */
export class World {
  readonly state: State;
  readonly zone: ZoneDef;
  boxes: Box[] = [];
  queue: Command[] = [];
  events: GameEvent[] = [];
  nav!: Nav;
  /**
   * Not part of the state: the constructor gathers the open gates again from the heroes' sheets.
   */
  readonly gates = new Set<string>();
  private near = new Map<number, Box[]>();
  private readonly byId = new Map<number, Actor>();

  constructor(options: WorldOptions = {}) {
    const { zone = 'greybox', level = 1, day = 0, foes = true } = options;
    // Forced into 32 unsigned bits, with 1 in place of 0: a seed of -1 becomes 4294967295.
    const seed = (options.seed ?? 0) >>> 0 || 1;
    this.state = options.state ?? {
      v: 1,
      zone,
      seed,
      rng: seed,
      tick: 0,
      uid: 1,
      level: clamp(Math.floor(level) || 1, 1, MAX_LEVEL),
      day: Math.floor(day),
      actors: [],
      party: null,
    };
    this.zone = ZONES[this.state.zone]!;
    // This first call gets past the guard in openGates because there is no nav yet, and so lays
    // out boxes and nav even without a hero.
    this.openGates([]);
    for (const actor of this.state.actors) {
      this.byId.set(actor.uid, actor);
      if (actor.kind === 'hero') this.openGates(gatesOf(actor.sheet));
    }
    if (!options.state) {
      if (foes) spawnFoes(this);
      spawnNpcs(this);
    }
    options.afterInit?.(this);
  }

  /** Lays the boxes out anew without the gates that stand open. */
  openGates(gates: readonly string[]): void {
    // Laying out anew is costly, so it happens only for a gate that was still shut.
    if (this.nav && gates.every((gate) => this.gates.has(gate))) return;
    for (const gate of gates) this.gates.add(gate);
    this.boxes = this.zone.boxes.filter((box) => !(box[6] === 'gate' && box[7] && this.gates.has(box[7])));
    // Cached cells may still list the gate that has just gone; without a new map it would keep
    // blocking.
    this.near = new Map();
    this.nav = new Nav(this.zone, this.gates);
  }

  // Who is there

  add<Kind extends Actor>(actor: Omit<Kind, 'uid'>): Kind {
    // The counter is saved with the state, so a restored world goes on counting and does not hand
    // out a removed actor's number again.
    const added = { uid: this.state.uid++, ...actor } as Kind;
    this.state.actors.push(added);
    this.byId.set(added.uid, added);
    return added;
  }
  remove(uid: number): void {
    // Makes a new list, so a loop already running over the old one is not upset; add() pushes onto
    // the present list instead.
    this.state.actors = this.state.actors.filter((actor) => actor.uid !== uid);
    this.byId.delete(uid);
  }
  byUid(uid: number): Actor | undefined {
    return this.byId.get(uid);
  }
  heroAt(seat: number): Hero | undefined {
    return this.heroes().find((hero) => hero.seat === seat);
  }
  heroes(): Hero[] {
    return this.state.actors.filter((actor): actor is Hero => actor.kind === 'hero');
  }
  foes(): Foe[] {
    return this.state.actors.filter((actor): actor is Foe => actor.kind === 'foe');
  }
  npcs(): Npc[] {
    return this.state.actors.filter((actor): actor is Npc => actor.kind === 'npc');
  }
  things(): Thing[] {
    return this.state.actors.filter((actor): actor is Thing => actor.kind === 'obj');
  }

  emit(k: string, uid: number, fields: EventFields = {}): void {
    this.events.push({ k, uid, ...fields });
  }

  /** From 0 up to 1; all chance comes from here. */
  roll(): number {
    // The state's rng is the generator's whole memory. One roll more or fewer anywhere shifts all
    // later ones, so whatever is only for show must not draw from here. Dividing by 2 to the 32nd
    // keeps the result below 1.
    this.state.rng = (this.state.rng + 0x6d2b79f5) >>> 0;
    let value = this.state.rng;
    value = Math.imul(value ^ (value >>> 15), value | 1);
    value ^= value + Math.imul(value ^ (value >>> 7), value | 61);
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296;
  }

  addHero(seat: number, info: HeroInfo): Hero {
    // A sheet that is handed in keeps its own level; info.level and the world's level count only
    // for a new one.
    const sheet = info.sheet
      ? normSheet(copy(info.sheet))
      : newSheet({ ...info, level: info.level ?? this.state.level, knowsAll: true });
    const { spawn } = this.zone;
    const hero = this.add<Hero>({
      kind: 'hero',
      seat,
      sheet,
      name: sheet.name,
      race: sheet.race,
      path: sheet.path,
      x: spawn.x + 1.2 * seat,
      y: spawn.y,
      z: spawn.z,
      yaw: spawn.yaw,
      vx: 0,
      vy: 0,
      vz: 0,
      ground: true,
      dead: false,
      auras: [],
      r: MOVE.radius,
      h: MOVE.height,
      mf: 0,
      ms: 0,
      mr: 0,
      auto: false,
      lvl: 1,
      hp: 1,
      base: { hp: 1, atk: 1, def: 0, pool: 0 },
      res: 0,
      energy: 0,
      target: 0,
      attacking: false,
      swingAt: 0,
      gcdUntil: 0,
      cds: {},
      cast: null,
      sit: false,
      inCombat: false,
      combatAt: -9999,
      spendAt: -9999,
      dash: null,
      ghost: false,
      corpse: null,
      comp: info.comp ?? '',
      goal: null,
      route: null,
      routeAt: 0,
    });
    // Comes after add(), so the hero already has his uid, and takes the level from the sheet, not
    // the 1 put in above.
    initHero(hero, sheet.lvl);
    this.openGates(gatesOf(sheet));
    return hero;
  }

  apply(command: Command): void {
    const hero = this.heroAt(command.seat);
    if (!hero) return;
    if (command.t === 'move') {
      Object.assign(hero, { mf: command.f, ms: command.s, mr: command.r });
      // Going forward or back ends the autorun; stepping sideways alone leaves it on.
      if (command.f) hero.auto = false;
    } else if (command.t === 'face') hero.yaw = command.yaw;
    else if (command.t === 'autorun') hero.auto = command.on;
    else if (command.t === 'jump') this.jump(hero);
    else applyCombat(this, command, hero);
  }

  private jump(hero: Hero): void {
    if (!hero.ground || hero.dead || !this.canMove(hero)) return;
    Object.assign(hero, { vy: MOVE.jump, ground: false, sit: false });
    this.emit('jump', hero.uid);
  }

  canMove(actor: Actor): boolean {
    return !actor.dead && canAct(actor, true);
  }

  // Ground and walls

  /** All boxes that may touch somebody at that place, in the zone's order. */
  around(x: number, z: number): readonly Box[] {
    const [column, row] = [Math.floor(x / cellSize), Math.floor(z / cellSize)];
    // One number per cell, unique while rows stay between -2048 and 2047, which is about 8
    // kilometres either way. For x 5 and z -3 it is column 1, row -1, key 4095.
    const key = column * 4096 + row;
    let found = this.near.get(key);
    if (!found) {
      // Cell 0 thus gathers boxes from -3 to 7 metres, and the same list serves wherever one
      // stands in it.
      const [x0, z0] = [column * cellSize - margin, row * cellSize - margin];
      const [x1, z1] = [x0 + cellSize + 2 * margin, z0 + cellSize + 2 * margin];
      found = this.boxes.filter((box) => box[0] < x1 && box[3] > x0 && box[2] < z1 && box[5] > z0);
      this.near.set(key, found);
    }
    return found;
  }

  /**
   * The highest box top under a circle of radius r that is not above y; where there is no box, the
   * ground lies at 0.
   */
  floorBelow(x: number, z: number, y: number, r: number): number {
    let best = -Infinity;
    for (const box of this.around(x, z))
      if (box[4] <= y + MOVE.eps && box[4] > best && touches(box, x, z, r)) best = box[4];
    return best === -Infinity ? 0 : best;
  }

  ceilingAbove(actor: Actor, top: number): number {
    let lowest = 1e9;
    for (const box of this.around(actor.x, actor.z))
      if (box[1] >= top - MOVE.eps && box[1] < lowest && touches(box, actor.x, actor.z, actor.r)) lowest = box[1];
    return lowest;
  }

  /**
   * Turns the keys by the yaw: at yaw 0, forward is negative z and sideways is positive x.
   */
  wishVelocity(hero: Hero): [vx: number, vz: number] {
    const f = hero.auto && hero.mf === 0 ? 1 : hero.mf;
    const s = hero.ms;
    if (f === 0 && s === 0) return [0, 0];
    const [sin, cos] = [Math.sin(hero.yaw), Math.cos(hero.yaw)];
    const [x, z] = [sin * f + cos * s, -cos * f + sin * s];
    // Dividing by the length keeps a slanting run as fast as a straight one; any backward share
    // brings the slower speed.
    const speed = (f < 0 ? MOVE.back : MOVE.run) / Math.hypot(x, z);
    return [x * speed, z * speed];
  }

  /** The new x or z of somebody who goes d metres along that axis. */
  slide(actor: Actor, axis: 'x' | 'z', d: number, climb: number): number {
    const { eps } = MOVE;
    const [r, h] = [actor.r || MOVE.radius, actor.h || MOVE.height];
    const old = actor[axis];
    const other = axis === 'x' ? actor.z : actor.x;
    const [low, side] = axis === 'x' ? [0, 2] : [2, 0];
    let next = old + d;
    for (const box of this.around(actor.x, actor.z)) {
      // A box low enough to climb is no wall, and neither is one that begins above the head.
      if (box[4] <= actor.y + climb + eps || box[1] >= actor.y + h - eps) continue;
      const [sideLow, sideHigh] = [box[side] as number, box[side + 3] as number];
      if (other + r - eps <= sideLow || other - r + eps >= sideHigh) continue;
      const [from, to] = [box[low] as number, box[low + 3] as number];
      if (next + r <= from || next - r >= to) continue;
      // Stops him a hair before the face he came from. With radius 0.4 and a wall at 2, going from
      // 1 to 2 ends just short of 1.6. Whoever already stands inside a box is not held, so he can
      // walk out. As next only gets shorter, the nearest wall wins in whatever order the boxes
      // come.
      if (d > 0 && old + r <= from + eps) next = from - r - eps;
      else if (d < 0 && old - r >= to - eps) next = to + r + eps;
    }
    return next;
  }

  settle(actor: Actor, dt: number): void {
    if (actor.ground) {
      // Looks for a floor from a step's height above the feet, so stairs are climbed, and follows
      // it down by as much as MOVE.drop; past that he begins to fall in this same step.
      const floor = this.floorBelow(actor.x, actor.z, actor.y + MOVE.step, actor.r);
      actor.vy = 0;
      if (floor >= actor.y - MOVE.drop) {
        actor.y = floor;
        return;
      }
      actor.ground = false;
    }
    actor.vy = Math.max(-MOVE.fastest, actor.vy - MOVE.gravity * dt);
    const y = actor.y + actor.vy * dt;
    if (actor.vy > 0) {
      const ceiling = this.ceilingAbove(actor, actor.y + actor.h);
      if (y + actor.h > ceiling) {
        actor.y = ceiling - actor.h - MOVE.eps;
        actor.vy = 0;
      } else actor.y = y;
      return;
    }
    // Searched from the height before the fall: from the new height, a floor passed within this
    // step would no longer count, and he would drop through it.
    const floor = this.floorBelow(actor.x, actor.z, actor.y, actor.r);
    if (y > floor) {
      actor.y = y;
      return;
    }
    Object.assign(actor, { y: floor, vy: 0, ground: true });
    this.emit('land', actor.uid);
  }

  // Time

  step(): void {
    const { queue } = this;
    // Swapped before the loop, so a command queued while these run waits for the next step.
    this.queue = [];
    for (const command of queue) this.apply(command);
    this.combatTick();
    for (const actor of this.state.actors) this.move(actor);
    // Runs over a copy, as the ticks may add or remove somebody.
    for (const actor of [...this.state.actors]) {
      if (actor.kind === 'npc') followTick(this, actor, this.state.tick);
      else if (actor.kind === 'hero' && actor.comp) companionTick(this, actor);
      else if (actor.kind === 'hero') {
        actor.sheet.played += DT;
        areaTick(this, actor);
      }
    }
    this.state.tick++;
  }

  private combatTick(): void {
    const actors = [...this.state.actors];
    // Auras run out or bite for everybody before anybody acts, so the order in the list does not
    // decide whose auras count.
    for (const actor of actors) if (actor.auras.length) tickAuras(this, actor);
    for (const actor of actors) {
      if (actor.kind === 'hero') heroTick(this, actor);
      else if (actor.kind === 'foe') foeTick(this, actor);
    }
    for (const actor of actors) if (actor.kind === 'foe') mendToughness(this, actor);
  }

  private move(actor: Actor): void {
    if (actor.kind === 'obj') return;
    const [vx, vz] = this.velocityOf(actor);
    actor.vx = vx;
    actor.vz = vz;
    if (!vx && !vz && actor.ground) return;
    // In the air there is no climbing, so a jump has to clear a ledge by its own height.
    const climb = actor.ground ? MOVE.step : 0;
    // One axis after the other: whoever runs slantwise into a wall loses only the blocked part and
    // slides along it.
    if (vx) actor.x = this.slide(actor, 'x', vx * DT, climb);
    if (vz) actor.z = this.slide(actor, 'z', vz * DT, climb);
    this.settle(actor, DT);
  }

  private velocityOf(actor: Exclude<Actor, Thing>): [number, number] {
    if (actor.kind !== 'hero') return this.canMove(actor) ? [actor.wx, actor.wz] : [0, 0];
    if (actor.mr && !actor.dead) actor.yaw = wrapAngle(actor.yaw + actor.mr * MOVE.turn * DT);
    if (actor.dash) {
      // The way left over the time left: 6 metres with 3 ticks to go make 2 metres a tick. At
      // least one tick is counted, so the end never divides by zero. A dash is asked before
      // canMove, so it goes on even when he could not walk.
      const left = Math.max(1, actor.dash.until - this.state.tick) * DT;
      return [(actor.dash.x - actor.x) / left, (actor.dash.z - actor.z) / left];
    }
    if (!this.canMove(actor)) return [0, 0];
    const [vx, vz] = this.wishVelocity(actor);
    if (!vx && !vz) return [0, 0];
    actor.sit = false;
    const factor = actor.ghost ? 1.4 : stat(actor, 'move');
    return [vx * factor, vz * factor];
  }
}

/** Shortcuts that a hero has opened stay open. */
const gatesOf = (sheet: Sheet): string[] =>
  Object.keys(sheet.done)
    .filter((id) => id.startsWith('gate:'))
    .map((id) => id.slice(5));

/**
 * Measures from the nearest point of the box to the circle's centre. Exactly r away does not
 * touch, while a centre over the box counts even with a radius of 0.
 */
const touches = (box: Box, x: number, z: number, r: number): boolean => {
  const dx = x - clamp(x, box[0], box[3]);
  const dz = z - clamp(z, box[2], box[5]);
  return dx * dx + dz * dz < r * r || (dx === 0 && dz === 0);
};
