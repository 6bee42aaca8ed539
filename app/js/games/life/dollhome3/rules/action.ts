/*
 * Runs one deed of a sim as a generator that yields scene time and is sent back the minutes that
 * passed. `defAct` fills the catalogue, an `Action` binds one entry to a sim and a target, and
 * `start` hands its script to the sim's scenes. Scripts are built from the stepping methods here
 * by `yield*`, and all of these end in `tick`. Cancelling raises a flag that waits, loops and
 * walks look at between steps, so a script can still wind down. Slots claimed on objects stay
 * listed in the action until `release` gives them back.
 */
import type { Task, Wait } from '#kits/games/scenes.ts';
import { clamp } from '#lib/numbers.ts';
import { BED_H, SEAT_H } from '../tables/looks.ts';
import { OBJECTS } from '../tables/objects.ts';
import { ride } from './cars.ts';
import { DAY, DX, DY, dirAngle, type Spot, type Tile } from './core.ts';
import type { Game } from './game.ts';
import type { Memory, Sim } from './sim.ts';
import { adjTiles, frontTiles, type Ob, overTiles, type World } from './world.ts';

/** Each step gives the script the minutes that have passed. */
export type Script<Result = void> = Generator<Wait<Game>, Result, number>;
// biome-ignore lint/suspicious/noExplicitAny: a deed knows what its own target is.
export type Target = any;

export interface Options {
  user?: boolean;
  quiet?: boolean;
  name?: string;
  icon?: string;
  [more: string]: unknown;
}

/** What one can do: the catalogue `ACTS` holds them by key. */
interface ActDef {
  key: string;
  name: string | ((sim: Sim, target: Target, game: Game) => string);
  icon?: string;
  /** True when it can be done; a text says why not. */
  test?: (sim: Sim, target: Target, game: Game) => true | string | false | null | undefined;
  run: (a: Action, sim: Sim, target: Target, opt: Options) => Script<unknown>;
  /** An order that may be replaced while it runs alone. */
  soft?: boolean;
  hidden?: boolean;
  /** How much somebody wants it unasked; 0 or less for not at all. */
  appeal?: (game: Game, sim: Sim, target: Target) => number;
  /** The kinds of menus in which it stands beside things' own. */
  on?: 'self' | 'sim' | 'ground';
}

export const ACTS: Record<string, ActDef> = {};
/**
 * A second definition under the same key replaces the first.
 */
export function defAct(key: string, def: Omit<ActDef, 'key'>): void {
  ACTS[key] = { key, ...def };
}

interface SeatSpot {
  pos: { x: number; y: number };
  face: number;
  i: number;
}

const quarter = Math.PI / 2;

/**
 * Seats are given in the object's own axes and turned into world places by `localPos`. The number
 * `i` becomes the slot name in `sitOn`, so it has to stay the same for a given seat.
 */
function seatSpots(world: World, ob: Ob): SeatSpot[] {
  const face = dirAngle(ob.r);
  const at = (i: number, u: number, v: number, turn = 0): SeatSpot => ({
    pos: world.localPos(ob, u, v),
    face: face + turn,
    i,
  });
  if (ob.t === 'chess') return [at(0, -1, 0, -quarter), at(1, 1, 0, quarter)]; // They look at the board.
  if (ob.t === 'picnic_table')
    return [at(0, -0.5, -0.75), at(1, 0.5, -0.75), at(2, -0.5, 0.75, Math.PI), at(3, 0.5, 0.75, Math.PI)];
  const width = OBJECTS[ob.t]!.size[0];
  // One seat per tile of width, centred on the object: a width of 3 gives u = -1, 0 and 1, a width
  // of 1 gives 0.
  return Array.from({ length: width }, (_, i) => at(i, -width / 2 + 0.5 + i, -0.05));
}

/**
 * A double bed has two sides, slots `bed0` and `bed1` in `lieOn`. Any other bed has one, turned by
 * a quarter when the object is two or more tiles wide.
 */
export function bedSpots(world: World, ob: Ob): SeatSpot[] {
  const def = OBJECTS[ob.t]!;
  const face = dirAngle(ob.r);
  const at = (i: number, u: number, v: number, turn = 0): SeatSpot => ({
    pos: world.localPos(ob, u, v),
    face: face + turn,
    i,
  });
  if (def.double) return [at(0, -0.5, -0.1), at(1, 0.5, -0.1)];
  if (def.size[0] >= 2) return [at(0, 0, 0, quarter)];
  return [at(0, 0, def.size[1] > 1 ? -0.1 : 0)];
}

/** Where somebody stands when he gets up. */
function exitTile(world: World, sim: Sim): Tile {
  const { lv } = sim;
  const [tx, ty] = [Math.floor(sim.x), Math.floor(sim.y)];
  // The tile he came from is preferred, but it counts only while it is on this floor, still
  // walkable and at most 3 tiles off. Otherwise he could glide across the house to a place he left
  // long ago.
  const from = sim.enterFrom;
  if (
    from &&
    (from[2] ?? 0) === lv &&
    world.walkable(from[0], from[1], lv) &&
    Math.hypot(from[0] + 0.5 - sim.x, from[1] + 0.5 - sim.y) <= 3
  )
    return from;
  // A neighbour must also share an open edge with his tile, or he would get up through a wall.
  for (let r = 0; r < 4; r++) {
    const [nx, ny] = [tx + DX[r]!, ty + DY[r]!];
    if (world.walkable(nx, ny, lv) && world.edgeOpen(tx, ty, nx, ny, lv)) return [nx, ny, lv];
  }
  if (world.walkable(tx, ty, lv)) return [tx, ty, lv];
  const near = world.nearestWalkable(sim.x, sim.y, 3, null, lv);
  // With nothing walkable near, his own tile is the answer even though it is blocked, so the
  // caller gets a tile in every case.
  return near ? [near[0], near[1], lv] : [tx, ty, lv];
}

/**
 * A guess for sorting, not a path length. Each floor between counts as 8 tiles, so a goal 3 tiles
 * off on the next floor scores 11 and loses to one 10 tiles off on this floor.
 */
const goalDist = ([x, y, lv = 0]: Tile, sim: Spot): number =>
  Math.hypot(x + 0.5 - sim.x, y + 0.5 - sim.y) + 8 * Math.abs(lv - (sim.lv ?? 0));

/**
 * Tiles per minute at a walk; `follow` takes 2 for an age that is not listed.
 */
const paceOf: Readonly<Record<string, number>> = { toddler: 0.7, child: 1.6, teen: 2, ya: 2, adult: 1.95, elder: 1.45 };
/** Beyond so many tiles one takes a car. */
const longWalk = 42;

/** One thing that somebody does, wants to do or was told to do. */
export class Action {
  readonly game: Game;
  readonly sim: Sim;
  readonly def: ActDef;
  readonly key: string;
  readonly target: Target;
  readonly opt: Options;
  readonly name: string;
  readonly icon: string;
  readonly user: boolean;
  readonly auto: boolean;
  gen: Script<unknown> | null = null;
  task: Task<Game> | null = null;
  dt = 0;
  cancelled = false;
  done = false;
  ok = true;
  /**
   * Each entry is an object and the slot name held on it. `reserve` reads this list in other sims'
   * queues to learn whether a claim is still alive.
   */
  reserved: [Ob, string][] = [];
  readonly t0: number;
  status = '';
  /**
   * What he wore before the first temporary change; null means there is nothing to put back.
   * `Agenda` restores it when the action ends or is stopped.
   */
  outfitBefore: string | null = null;
  /** Minutes that its loops have run; after loading, they go on from there. */
  spent = 0;
  private resumed = 0;

  constructor(game: Game, sim: Sim, def: ActDef, target: Target, opt: Options = {}) {
    this.game = game;
    this.sim = sim;
    this.def = def;
    this.key = def.key;
    this.target = target;
    this.opt = opt;
    // The name is worked out once, here, so a name that depends on the target does not change
    // while the action waits in the queue.
    this.name = opt.name ?? (typeof def.name === 'function' ? def.name(sim, target, game) : def.name);
    this.icon = opt.icon ?? def.icon ?? 'm_hand';
    this.user = opt.user === true;
    this.auto = !this.user;
    this.t0 = game.t;
  }

  /** Goes on with what was saved: its first loop has so many minutes behind it. */
  resume(minutes: number): void {
    this.resumed = minutes;
    this.spent = minutes;
  }

  start(): void {
    const { sim } = this;
    this.gen = this.def.run(this, sim, this.target, this.opt);
    this.task = sim.scenes.run(this.gen, { blocking: false, name: this.key });
  }

  cancel(): void {
    this.cancelled = true;
  }

  /** What was held for it is free again. */
  release(): void {
    // The slot is cleared only while it still bears this sim's id, since `reserve` may have passed
    // a stale claim on to somebody else.
    for (const [ob, slot] of this.reserved) if (ob.use[slot] === this.sim.id) delete ob.use[slot];
    this.reserved = [];
  }

  reserve(ob: Ob, slot = 'use'): boolean {
    const { game, sim } = this;
    // An id in `ob.use` alone does not block. Its holder must exist, be alive and have a queued
    // action that lists this very slot; otherwise the claim is a leftover and is taken over.
    const holder = ob.use[slot];
    if (holder !== undefined && holder !== sim.id) {
      const other = game.dollhome.get(holder);
      const holds =
        other &&
        !other.dead &&
        other.queue.some((action) => action.reserved.some(([one, name]) => one === ob && name === slot));
      if (holds) return false;
    }
    ob.use[slot] = sim.id;
    this.reserved.push([ob, slot]);
    return true;
  }

  /**
   * Returns false so that scripts can write `return this.fail()`. The cleared `ok` makes
   * `Agenda.end` pause longer and leave the deed out of the memories.
   */
  fail(): false {
    this.ok = false;
    return false;
  }

  /** The next step, and how many minutes it lasts. */
  *tick(): Script<number> {
    this.dt = yield { frame: this.sim.scenes.time };
    return this.dt;
  }

  anim(name: string, prop: string | null = null): void {
    const { sim } = this;
    sim.move(name);
    sim.hold(prop);
  }

  think(icon: string, minutes = 3): void {
    this.sim.thought = { icon, until: this.game.t + minutes };
  }

  say(icon: string, minutes = 1): void {
    this.sim.speech = { icon, until: this.game.t + minutes };
  }

  note(record: Omit<Memory, 't'>): void {
    this.game.note(this.sim, record as Memory);
  }

  face(x: number, y: number): void {
    const { sim } = this;
    // Nearer than 0.05 tiles the direction means nothing, so he keeps the way he faces.
    if (Math.hypot(x - sim.x, y - sim.y) > 0.05) sim.turnTo(x, y);
  }

  faceObj(ob: Ob): void {
    const { x, y } = this.game.world.center(ob);
    this.face(x, y);
  }

  changeOutfit(kind: string, temporary = false): void {
    const { sim } = this;
    if (sim.isBaby || sim.outfit === kind) return;
    // `??=` keeps the first outfit through several temporary changes; a plain assignment would
    // later restore swimwear or the like instead of his own clothes.
    if (temporary) this.outfitBefore ??= sim.outfit;
    sim.wear(kind);
  }

  *wait(minutes: number): Script {
    // The last step is not cut, so a wait may run over by part of a step. A cancel ends it early.
    for (let left = minutes; left > 0 && !this.cancelled; ) left -= yield* this.tick();
  }

  *loop(
    maxMin: number,
    perMin: (minutes: number, total: number) => void,
    until?: (total: number) => boolean,
    opt: { noCancel?: boolean } = {},
  ): Script<number> {
    // A resumed action starts with its old minutes: saved at 45 of 60, it runs 15 more and `total`
    // goes on from 45. With nothing left, `perMin` is not called at all.
    let elapsed = Math.min(this.resumed, maxMin);
    // Spent by the first loop, so that later loops of the same script begin at zero.
    this.resumed = 0;
    while (elapsed < maxMin) {
      if (this.cancelled && !opt.noCancel) break;
      // The last step is cut to what remains: at 9.5 of 10 minutes a tick of 0.8 counts as 0.5, so
      // the effects add up to exactly `maxMin`.
      const minutes = Math.min(yield* this.tick(), maxMin - elapsed);
      elapsed += minutes;
      this.spent = elapsed;
      perMin(minutes, elapsed);
      if (until?.(elapsed)) break;
    }
    return elapsed;
  }

  /**
   * A straight slide that looks neither at obstacles nor at `cancelled`, so he ends exactly on the
   * goal and not halfway into a chair. With 0.2 minute ticks and the usual 0.35, the shares are
   * 0.57 and then 1.
   */
  *glide(x: number, y: number, face?: number, dur = 0.35): Script {
    const { sim } = this;
    const [x0, y0] = [sim.x, sim.y];
    for (let elapsed = 0; elapsed < dur; ) {
      elapsed += yield* this.tick();
      const share = clamp(elapsed / dur, 0, 1);
      sim.stand(x0 + (x - x0) * share, y0 + (y - y0) * share);
    }
    if (face !== undefined) sim.turn(face);
  }

  glideIn(x: number, y: number, face?: number, dur = 0.5): Script {
    return this.glide(x, y, face, dur);
  }

  /** To the first of these tiles that can be reached. Far ones are driven to. */
  *walk(goals: readonly Tile[], opt: { run?: boolean; noCar?: boolean; ignoreObj?: Ob } = {}): Script<boolean> {
    const { game, sim } = this;
    if (goals.length === 0) return false;
    // Somebody seated or lying gets up first, as the path has to start from a tile he can stand
    // on.
    if (sim.seatOf !== null || sim.lieH > 0) yield* this.standUp();
    const nearest = Math.min(...goals.map((goal) => goalDist(goal, sim)));
    if (nearest > longWalk && !opt.noCar && !sim.isToddler) {
      // The ride heads for the first goal, so callers put the best one in front. The search below
      // then covers what is left on foot.
      if (!(yield* ride(game, this, sim, goals[0]!))) return false;
      if (this.cancelled) return false;
    }
    // When a tile of the path has been blocked meanwhile, a new path is sought from where he now
    // stands, up to three tries in all.
    for (let attempt = 0; attempt < 3; attempt++) {
      const way = game.world.findPath(sim, goals, { budget: nearest > 30 ? 16_000 : 7000 });
      if (!way) return false;
      const result = yield* this.follow(way, opt.run ?? false);
      if (result !== 'blocked') {
        this.anim('idle');
        if (result === 'there') game.arrived(sim);
        return result === 'there';
      }
    }
    return false;
  }

  private *follow(way: readonly Tile[], run: boolean): Script<'there' | 'blocked' | 'cancelled'> {
    const { game, sim } = this;
    const { world } = game;
    // Minutes left over from the last tile. They are kept as time, not distance, because the pace
    // is worked out anew for each tile.
    let left = 0;
    const middle: Tile = [Math.floor(sim.x), Math.floor(sim.y), sim.lv];
    // An empty path means he is already on the goal tile; he then just moves to its middle, and
    // that tile is not tested for being walkable.
    for (const [x, y, lv = 0] of way.length ? way : [middle]) {
      if (this.cancelled) return 'cancelled';
      if (!world.walkable(x, y, lv) && way.length) return 'blocked';
      if (lv !== sim.lv) {
        yield* this.climb(x, y, lv);
        continue;
      }
      const [x0, y0] = [sim.x, sim.y];
      const away = Math.hypot(x + 0.5 - x0, y + 0.5 - y0);
      const pace = (paceOf[sim.age] ?? 2) * (run ? 1.9 : 1) * (sim.carry ? 0.85 : 1);
      this.anim(sim.carry ? 'walk_baby' : run ? 'run' : sim.onFire ? 'panic_run' : 'walk', sim.carry ? 'baby' : null);
      if (away > 0.01) sim.turn(Math.atan2(y + 0.5 - y0, x + 0.5 - x0));
      // At pace 2 over one tile, two ticks of 0.3 bring `gone` to 1.2. The 0.2 too many are 0.1
      // minutes, and the next tile starts 0.2 in, so the speed does not depend on the tick length.
      // The division is sound, since inside the loop `away` is above zero.
      let gone = left * pace;
      while (gone < away) {
        sim.stand(x0 + ((x + 0.5 - x0) * gone) / away, y0 + ((y + 0.5 - y0) * gone) / away);
        gone += (yield* this.tick()) * pace;
        if (this.cancelled) break;
      }
      if (this.cancelled) return 'cancelled';
      left = (gone - away) / pace;
      sim.stand(x + 0.5, y + 0.5);
      game.stepped(sim);
    }
    return 'there';
  }

  /** Up or down a staircase, or in a lift. */
  private *climb(x: number, y: number, lv: number): Script {
    const { sim } = this;
    const [x0, y0, from] = [sim.x, sim.y, sim.lv];
    // A change of floor with hardly any sideways move is a lift; anything else is a staircase.
    const isLift = Math.hypot(x + 0.5 - x0, y + 0.5 - y0) < 0.3;
    const height = 2.6 * (lv - from);
    const dur = isLift ? 3 : 2.6;
    if (!isLift) sim.turn(Math.atan2(y + 0.5 - y0, x + 0.5 - x0));
    this.anim(isLift ? 'idle' : 'climb_stairs');
    // There is no look at `cancelled` here, so nobody is left hanging between two floors.
    for (let elapsed = 0; elapsed < dur; ) {
      elapsed += yield* this.tick();
      const share = clamp(elapsed / dur, 0, 1);
      sim.stand(x0 + (x + 0.5 - x0) * share, y0 + (y + 0.5 - y0) * share);
      // On stairs the first and last 16% of the time are level: a share of 0.33 gives a quarter of
      // the height, 0.5 gives half. A lift rises evenly.
      sim.rise(height * (isLift ? share : clamp((share - 0.16) / 0.68, 0, 1)));
    }
    // The floor changes at the top and the extra height goes back to zero right after; without
    // that second call he would stand a storey too high.
    sim.stand(sim.x, sim.y, lv);
    sim.rise(0);
  }

  *walkToObj(ob: Ob, mode: 'front' | 'adj' | 'near' = 'front', opt: { run?: boolean } = {}): Script<boolean> {
    const { game, sim } = this;
    const { world } = game;
    let goals = mode === 'front' ? frontTiles(world, ob) : adjTiles(world, ob, mode === 'near');
    // Without a free front any side will do, except for things lying on a surface. The tiles under
    // the object are the last resort.
    if (mode === 'front' && goals.length === 0 && ob.layer !== 'surf') goals = adjTiles(world, ob);
    if (goals.length === 0) goals = overTiles(world, ob);
    if (goals.length === 0) {
      this.think('m_route', 3);
      this.noWayTo(ob);
      return this.fail();
    }
    // Tiles taken by others are left out, unless that leaves none; then he goes there all the
    // same.
    const free = goals.filter(([x, y, lv = 0]) => !game.nearby.isTaken(x, y, lv, sim));
    goals = (free.length ? free : goals).toSorted((a, b) => goalDist(a, sim) - goalDist(b, sim));
    if (yield* this.walk(goals, opt)) {
      this.faceObj(ob);
      return true;
    }
    // A cancelled walk says nothing about the way, so it is not recorded as blocked, though the
    // action fails in both cases.
    if (!this.cancelled) {
      this.noWayTo(ob);
      this.think('m_route', 3);
    }
    return this.fail();
  }

  /** Who has put a table into the doorway of his bathroom hears of it before the evening does. */
  private noWayTo(ob: Ob): void {
    const { game, sim } = this;
    sim.noRoute.set(ob.id, game.t);
    const def = OBJECTS[ob.t]!;
    const isNeeded = def.func === 'plumbing' || def.bed !== undefined;
    // At most one notice a day for each object, and only on the active lot. The default of `-DAY`
    // lets the first one through even at time 0.
    if (!isNeeded || ob.lot !== game.active?.lot || game.t - (ob.st.shutAt ?? -DAY) < DAY) return;
    ob.st.shutAt = game.t;
    game.notify(`${sim.first} не может пройти: «${def.name}». Что-то стоит на пути.`, { sim, icon: 'm_route' });
  }

  *intoObj(ob: Ob, u: number, v: number, faceDir?: number): Script<boolean> {
    const { game, sim } = this;
    const { world } = game;
    const { x, y } = world.localPos(ob, u, v);
    if (sim.seatOf === ob.id) {
      sim.stand(x, y);
      sim.turn(faceDir ?? dirAngle(ob.r));
      return true; // A loaded game goes on where he was.
    }
    const goals = [...frontTiles(world, ob), ...adjTiles(world, ob)]
      .sort((a, b) => goalDist(a, sim) - goalDist(b, sim))
      .slice(0, 5);
    if (goals.length === 0 || !(yield* this.walk(goals, { ignoreObj: ob }))) {
      if (!this.cancelled) this.noWayTo(ob);
      return this.fail();
    }
    this.face(x, y);
    // Noted before the glide, while he still stands on a walkable tile; `exitTile` uses it to
    // bring him out on the same side.
    sim.comeFrom([Math.floor(sim.x), Math.floor(sim.y), sim.lv]);
    yield* this.glide(x, y, faceDir ?? dirAngle(ob.r));
    sim.sit(0, ob.id);
    return true;
  }

  /** Takes the nearest free seat; false when all are taken. */
  *sitOn(ob: Ob, anim = 'sit'): Script<SeatSpot | false> {
    const { game, sim } = this;
    const spots = seatSpots(game.world, ob).sort(
      (a, b) => Math.hypot(a.pos.x - sim.x, a.pos.y - sim.y) - Math.hypot(b.pos.x - sim.x, b.pos.y - sim.y),
    );
    // `find` stops at the first seat that `reserve` accepts, so just one slot is claimed. It is
    // held from before the walk, and nobody can take the seat while he is on his way.
    const spot = spots.find(({ i }) => this.reserve(ob, String(i)));
    if (!spot) return this.fail();
    const height = SEAT_H[ob.t] ?? 0.46;
    if (sim.seatOf !== ob.id) {
      // Sorted by distance to the chosen seat, not to the sim, so that he ends up beside his own
      // chair.
      const goals = adjTiles(game.world, ob).sort(
        (a, b) =>
          Math.hypot(a[0] + 0.5 - spot.pos.x, a[1] + 0.5 - spot.pos.y) -
          Math.hypot(b[0] + 0.5 - spot.pos.x, b[1] + 0.5 - spot.pos.y),
      );
      if (goals.length === 0 || !(yield* this.walk(goals.slice(0, 4)))) {
        if (!this.cancelled) {
          sim.noRoute.set(ob.id, game.t);
          this.think('m_route', 2);
        }
        return this.fail();
      }
      sim.comeFrom([Math.floor(sim.x), Math.floor(sim.y), sim.lv]);
      yield* this.glide(spot.pos.x, spot.pos.y, spot.face);
    }
    // Somebody already on this object skips the walk and is simply set on the seat.
    sim.stand(spot.pos.x, spot.pos.y);
    sim.turn(spot.face);
    sim.sit(height, ob.id);
    this.anim(anim);
    return spot;
  }

  /** Lies down on the first free side; gives it. */
  *lieOn(ob: Ob, anim: string): Script<SeatSpot | false> {
    // Sides are tried in their fixed order, not by distance: the second is used when the first is
    // held by another.
    const spot = bedSpots(this.game.world, ob).find(({ i }) => this.reserve(ob, `bed${i}`));
    if (!spot) return this.fail();
    return (yield* this.lieAt(ob, spot, anim)) && spot;
  }

  /**
   * Claims no slot itself; `lieOn` does that before it calls.
   */
  *lieAt(ob: Ob, { pos: { x, y }, face }: SeatSpot, anim: string): Script<boolean> {
    const { sim } = this;
    if (sim.seatOf !== ob.id) {
      if (!(yield* this.walkToObj(ob, 'adj'))) return false;
      sim.comeFrom([Math.floor(sim.x), Math.floor(sim.y), sim.lv]);
      yield* this.glideIn(x, y, face);
    }
    sim.stand(x, y);
    sim.turn(face);
    sim.lie(BED_H[ob.t] ?? 0.5, ob.id);
    this.anim(anim);
    return true;
  }

  *standUp(): Script {
    const { game, sim } = this;
    const isUp = sim.seatOf === null && sim.lieH === 0 && sim.sitH === 0;
    // The exit must be found before `comeFrom(null)` at the end wipes the tile he came from.
    const [x, y, lv = 0] = exitTile(game.world, sim);
    sim.getUp();
    this.anim('idle');
    // Somebody already on his feet on a walkable tile stays put. On a blocked tile he is still
    // moved out.
    if (isUp && game.world.walkable(Math.floor(sim.x), Math.floor(sim.y), sim.lv)) return;
    sim.stand(sim.x, sim.y, lv);
    yield* this.glide(x + 0.5, y + 0.5);
    sim.comeFrom(null);
  }
}
