/*
 * Holds the whole state of a play-through and drives it forward in small steps. In step the clock
 * moves first, then the hero's command is carried out, then each actor lives his turn, and after
 * that come missiles, wagons, squads, fires and the orders. Searches for neighbours go through a
 * grid of cells which refresh rebuilds, so near is only as fresh as the last refresh. Work that
 * need not be done in every step is spread out by tick and handed a longer dt to make up for it.
 * Happenings are kept in events and also passed at once to the orders.
 */
import { rebuildGarrison, refill, spawnSlot } from '../minds/garrison.ts';
import { sendRaids, stepSquads } from '../minds/squads.ts';
import { think } from '../minds/think.ts';
import { sendTraders, stepWagons } from '../minds/wagons.ts';
import { openNear } from '../minds/ways.ts';
import type { World } from '../places/world.ts';
import { CRIES, type CryKind } from '../story/cries.ts';
import { give } from './bag.ts';
import { type Rng, rng } from './core.ts';
import { cleanup, dailies, discover, passTime } from './days.ts';
import { stepFires } from './fires.ts';
import { driftBody, moveBody } from './moving.ts';
import { newActor } from './people.ts';
import { type Command, dress, stepPlayer } from './player.ts';
import type {
  Actor,
  Decal,
  Drop,
  Faction,
  Garrison,
  Happening,
  Happenings,
  Missile,
  Piece,
  QuestRecord,
  Side,
  Squad,
  Wagon,
} from './records.ts';
import { stepRag } from './skeleton.ts';
import { stepAttack, stepMissiles } from './strike.ts';
import { STARTS } from './tables.ts';
import { stepWounds } from './wounds.ts';

const cellSize = 16;
const half = 600;
/** For so many steps nobody repeats what another has said. */
const still = 2400;
/** Within this distance of the hero everybody moves in every step. */
const close = 92;

export interface GameOptions {
  faction: Side;
  name: string;
  world: World;
  seed?: number;
  hardness?: number;
  /** Nobody is put at his post: a saved game brings its own people. */
  isEmpty?: boolean;
}

/** How the orders hear what happens; set by whoever brings them in. */
export interface Orders {
  update(g: Game, dt: number): void;
  on(g: Game, happening: Happening): void;
  newGiver(g: Game): void;
  opinion(g: Game): string | undefined;
}

/** One play-through: its state, and the step in which everybody does what he does. */
export class Game {
  readonly world: World;
  pf: Side;
  player: Actor;
  actors: Actor[] = [];
  readonly byId = new Map<number, Actor>();
  /**
   * Actors by square of 16 on a side, under the key i * 1000 + j. A point at 0, 0 lies in column
   * 37 and row 37, key 37037; the valley is 75 squares wide, so rows cannot run into the next
   * column.
   */
  readonly cell = new Map<number, Actor[]>();
  wagons: Wagon[] = [];
  squads: Squad[] = [];
  garrison: Garrison[] = [];
  pools: Record<Side | 'wild', number> = { elf: 60, emp: 70, evil: 70, wild: 60 };
  rep: Record<Faction, number> = { elf: 0, emp: 0, evil: 0, folk: 5, wild: 0 };
  flags: { seen: Record<string, boolean>; outlaw: boolean; house: boolean } = { seen: {}, outlaw: false, house: false };
  stats: Record<string, number> = {};
  /** Minutes; the first morning begins at eight. */
  time = 480;
  tick = 0;
  lastDay: number | undefined;
  haggle: Record<string, 'ok' | 'fail'> = {};
  haggleCut: number | undefined;
  shopMood: Record<string, string> = {};
  reprimands = 0;
  lastBreach = 0;
  quest: QuestRecord = { step: 0, state: 'offer', d: {} };
  pieces: Piece[] = [];
  decals: Decal[] = [];
  drops: Drop[] = [];
  missiles: Missile[] = [];
  readonly R: Rng;
  nextId = 1;
  nextCaravan = 520;
  nextRaid = 700;
  /** Until then nobody lets another arrow go at the hero. */
  nextShot = 0;
  /** Until then nobody strikes at the hero. */
  nextBlow = 0;
  /** What the guard has not yet heard of. */
  deeds: string[] = [];
  /** 0 for whoever wants to see the valley, 2 for whoever wants to earn it. */
  hardness: number;
  /** The hero stands still, and is harder to notice. */
  sneaks = false;
  events: Happening[] = [];
  orders: Orders | undefined;

  constructor({ faction, name, world, seed = 1998, hardness = 1, isEmpty = false }: GameOptions) {
    this.world = world;
    this.pf = faction;
    this.R = rng(seed);
    this.hardness = hardness;
    const start = STARTS[faction];
    const [x, z, yaw] = start.at;
    const hero = newActor(this, 'hero', x, z);
    Object.assign(hero, { player: true, fac: faction, name, title: 'Герой', yaw, gold: start.gold });
    hero.look = {
      ...hero.look,
      size: 1,
      belly: 1,
      beard: 1,
      face: 0,
      hair: 0x5a3a20,
      skin: 0xe8c0a0,
      shirt: { elf: 0x5a7a40, emp: 0x3a5a90, evil: 0x4a3a54 }[faction],
    };
    hero.skills = { melee: 30, ranged: 25, block: 20, trade: 15 };
    this.player = hero;
    this.actors.push(hero);
    this.byId.set(hero.id, hero);
    // A loaded game stops here with only a bare hero: no things, no garrison and empty cells.
    // Whoever fills it must call refresh before near can find anybody.
    if (isEmpty) return;
    for (const [id, n] of start.items) give(this, hero, id, n, true);
    dress(
      this,
      hero,
      start.items.map(([id]) => id),
    );
    this.rep[faction] = 15;
    rebuildGarrison(this);
    for (const slot of this.garrison) spawnSlot(this, slot);
    // The people must be in place before the cells are built. discover follows while tick is still
    // 0, so the starting places are marked without a message.
    this.refresh();
    discover(this);
  }

  msg(text: string, color = '#e8e0c8'): void {
    this.messages.push({ text, color });
  }
  messages: { text: string; color: string }[] = [];

  emit<Type extends keyof Happenings>(type: Type, d: Happenings[Type]): void {
    const happening = { type, d } as Happening;
    this.events.push(happening);
    // The orders hear of it before emit returns, so what they change is already in force for the
    // caller's next line.
    this.orders?.on(this, happening);
  }

  /** When each line was last said. */
  private readonly heard = new Map<string, number>();
  /** One that nobody has said lately, or the oldest. */
  unheard(lines: readonly string[]): string {
    // A line never said has an endless age and is therefore fresh. When none is fresh all ages are
    // finite, and the greatest comes first in the sorting. The list must hold at least one line.
    const age = (line: string) => this.tick - (this.heard.get(line) ?? Number.NEGATIVE_INFINITY);
    const fresh = lines.filter((line) => age(line) > still);
    const line = fresh.length ? this.R.pick(fresh) : lines.toSorted((one, other) => age(other) - age(one))[0]!;
    this.heard.set(line, this.tick);
    return line;
  }

  /** Somebody shouts, unless he has only just done so, or his neighbour shouts the same. */
  cry(a: Actor, kind: CryKind | string): void {
    // Words for the actor's own faction go before the general ones for the same kind.
    const lines = CRIES[`${kind}_${a.fac}`] ?? CRIES[kind];
    // A cry with more than one second left may not be cut short; one that is nearly over may be
    // replaced.
    if (!lines || a.dead || a.quad || (a.cry && a.cry.t > 1)) return;
    const text = this.unheard(lines);
    // unheard has already noted the line, so one held back here still counts as said for the next
    // 2400 steps.
    if (this.actors.some(({ cry }) => cry?.text === text)) return;
    a.cry = { text, t: 4.5 };
    this.emit('sfx', { s: a.look.isWoman ? 'voice_w' : 'voice_m', x: a.x, z: a.z });
  }

  free(x: number, z: number): readonly [number, number] {
    return openNear(this.world, x, z);
  }

  newGiver(): void {
    this.orders?.newGiver(this);
  }

  /** Sits by a fire while the valley goes on. */
  wait(minutes: number): void {
    passTime(this, minutes, false);
    this.player.hp = Math.min(this.player.maxHp, this.player.hp + minutes / 8);
  }

  near(x: number, z: number, r: number, out: Actor[], filter?: (a: Actor) => boolean): Actor[] {
    // The caller's list is emptied and handed back, so nothing from an earlier search survives and
    // no new array is needed.
    out.length = 0;
    // The cells only narrow the search. For x 0 and r 50 the columns 34 to 40 are looked through,
    // and the exact distance below drops whoever stands in a corner outside the circle.
    const [i0, i1] = [Math.floor((x - r + half) / cellSize), Math.floor((x + r + half) / cellSize)];
    const [j0, j1] = [Math.floor((z - r + half) / cellSize), Math.floor((z + r + half) / cellSize)];
    for (let i = i0; i <= i1; i++)
      for (let j = j0; j <= j1; j++) {
        const list = this.cell.get(i * 1000 + j);
        if (!list) continue;
        for (const a of list) if ((a.x - x) ** 2 + (a.z - z) ** 2 <= r * r && (!filter || filter(a))) out.push(a);
      }
    return out;
  }

  refresh(): void {
    // The lists are emptied but kept in the map, to be filled again without making new ones.
    for (const list of this.cell.values()) list.length = 0;
    for (const a of this.actors) {
      const key = Math.floor((a.x + half) / cellSize) * 1000 + Math.floor((a.z + half) / cellSize);
      const list = this.cell.get(key);
      if (list) list.push(a);
      else this.cell.set(key, [a]);
      // Kept as a square, so whoever reads it must compare it with a squared distance, as live and
      // shout do.
      a.dist2p = (a.x - this.player.x) ** 2 + (a.z - this.player.z) ** 2;
    }
  }

  /** Everything goes on by `dt` seconds, which are as many minutes of the valley. */
  step(dt: number, command?: Command): void {
    this.time += dt;
    this.tick++;
    // The cells are rebuilt in every second step, and in both of the first two so that a new game
    // does not start with old ones.
    if (this.tick % 2 === 0 || this.tick < 3) this.refresh();
    if (command) stepPlayer(this, command, dt);
    // Goes over a copy, since actors may come or go while the others take their turn.
    for (const a of [...this.actors]) this.live(a, dt);
    stepMissiles(this, dt);
    stepWagons(this, dt);
    // One call in six steps gets the time of all six, so squads keep the same pace.
    if (this.tick % 6 === 0) stepSquads(this, dt * 6);
    stepFires(this, dt);
    for (const { rag } of this.pieces) stepRag(this, rag, dt);
    this.orders?.update(this, dt);
    if (this.tick % 15 === 0) discover(this);
    // True only in the step that crosses a mark of 20 minutes: from 499.9 to 500.1 the quotient
    // goes from 24 to 25. Comparing this way works for any size of dt, where a remainder could
    // miss the mark.
    if (Math.floor(this.time / 20) !== Math.floor((this.time - dt) / 20)) {
      refill(this);
      cleanup(this);
      sendTraders(this);
      sendRaids(this);
    }
    dailies(this);
  }

  private live(a: Actor, dt: number): void {
    if (a.dead) {
      a.deadT += dt;
      if (a.rag) stepRag(this, a.rag, dt);
      return;
    }
    // An actor not yet measured by refresh counts as close and gets the full treatment.
    const isClose = a.player || (a.dist2p ?? 0) < close * close;
    const every = isClose ? 3 : 15;
    // Adding the id spreads the work: close by, a third of the actors think in each step, and far
    // off one in fifteen. The time they missed is given back as dt * every.
    const isTurn = (this.tick + a.id) % every === 0;
    if (!a.player && isTurn) think(this, a, dt * every);
    if (isClose) {
      if (a.wagonSeat === null && a.harness === null) moveBody(this, a, dt);
      stepAttack(this, a, dt);
      this.shout(a, dt);
    } else if (isTurn && a.wagonSeat === null && a.harness === null) {
      driftBody(this, a, dt * every);
      // Far off no blow is carried on, so one that was begun is dropped and not finished later out
      // of nowhere.
      a.atk = null;
    }
    a.blockT += dt;
    a.stun = Math.max(0, a.stun - dt);
    if (isTurn) stepWounds(this, a, dt * every);
    const { action } = a;
    if (!action) return;
    action.t += dt;
    if (action.t < action.dur) return;
    // Cleared before done is called, so that done can set a new action without having it wiped out
    // afterwards.
    a.action = null;
    action.done();
  }

  private shout(a: Actor, dt: number): void {
    if (a.cry && (a.cry.t -= dt) <= 0) a.cry = null;
    if (a.player || a.quad) return;
    a.nextCry -= dt;
    // The countdown runs on below zero while the hero is more than 20 away, so someone long silent
    // may speak up as soon as he comes near.
    if (a.nextCry > 0 || (a.dist2p ?? 1e9) > 20 ** 2) return;
    a.nextCry = this.R.range(14, 60);
    const opinion = a.kind === 'crier' && this.R() < 0.6 ? this.orders?.opinion(this) : undefined;
    if (opinion && !a.cry) a.cry = { text: opinion, t: 5.5 };
    else if (a.ai.target === undefined && !a.disguised) this.cry(a, CRIES[a.kind] ? a.kind : a.fac);
    else if (a.ai.target !== undefined && a.role === 'soldier') this.cry(a, 'fight');
  }
}
