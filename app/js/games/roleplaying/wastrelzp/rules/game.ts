/*
 * Holds the whole state of one playthrough and moves it between cells and saves. The constructor
 * furnishes the open air first, then either starts a new story in an interior or lays a saved
 * record over what was furnished. Interiors are built by loadCell when first asked for and kept
 * from then on. Furnished things draw their chance from the seed and their own id, so a load can
 * build them again and the record need only carry what changes. enterCell takes the player, his
 * followers and the waiting mines from one cell to another.
 */
import { siteToWorld } from '../land/sites.ts';
import { INTERIORS } from '../story/interiors.ts';
import { OUTDOORS } from '../story/outdoors.ts';
import { PEOPLE } from '../story/people.ts';
import { PLACES } from '../story/places.ts';
import { type Interior, LETTERS, LOOT, TYPES } from '../tables/interior.ts';
import { item } from '../tables/items.ts';
import { FACTIONS } from '../tables/kinds.ts';
import { Actor, type ActorRecord } from './actor.ts';
import { bear } from './births.ts';
import { Collision } from './collision.ts';
import { ahead, apart, clamp, Emitter, hashStr, type Rng, rng } from './core.ts';
import { NavGrid } from './nav.ts';
import type { Cell, Entry, GameEvent, Place, QuestState, Vendor, Weather, WorldObject } from './records.ts';
import { theWorld, type World } from './world.ts';

export interface Options {
  seed?: number;
  hardcore?: boolean;
  difficulty?: string;
  restore?: GameRecord;
  world?: World;
}
/**
 * A dropped thing is saved almost whole; a furnished one only as its id and the few fields that
 * play can change.
 */
interface ObjectRecord extends Partial<WorldObject> {
  id: string;
}
export interface GameRecord {
  seed: number;
  /**
   * State of the shared generator, so that draws after a load go on from where they stopped.
   */
  chance: number;
  time: number;
  realT: number;
  hardcore: boolean;
  difficulty: string;
  needs: Needs;
  cell: string;
  player: ActorRecord;
  /**
   * Only cells that were built are listed; the others can still be made from the tables.
   */
  cells: { id: string; actors: ActorRecord[]; objects: ObjectRecord[] }[];
  found: string[];
  lastExt: [number, number];
  quests: Record<string, QuestState>;
  tracked?: string | undefined;
  notes: string[];
  rep: Record<string, Reputation>;
  flags: Flags;
  karma: number;
  wx?: Weather | undefined;
  wxTarget?: Weather | undefined;
  wxNext?: number | undefined;
  news: string[];
  /** Laid mines, in the cells where they wait. */
  mines?: (Omit<Projectile, 'by'> & { by: string; cell: string })[];
}
export interface Needs {
  food: number;
  water: number;
  slp: number;
}
export interface Reputation {
  fame: number;
  inf: number;
}
/**
 * Any name may be added, but its value is unknown to the compiler, so readers have to test or
 * convert it.
 */
export interface Flags {
  bridgeWar?: boolean;
  plannerPass?: boolean;
  crimeT?: number;
  noTravel?: string;
  [name: string]: unknown;
}
export interface Projectile {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  t: number;
  id: string;
  by: Actor;
  isMine?: boolean;
}

const isMine = (one: Projectile): boolean => one.isMine === true;

/** What a death calls for, by name: a saved actor keeps the name. */
export const DEATHS: Record<string, (game: Game, dead: Actor) => void> = {};

/** What stands free in a room turns to whoever comes in. */
const facing = new Set(['panel', 'machine', 'safe', 'piano']);

export const SAVE_PLACE = 'Пустошь';

/** The whole simulation: who is where, what time it is, what everybody thinks of the player. */
export class Game {
  readonly seed: number;
  readonly rng: Rng;
  readonly world: World;
  /**
   * Counted in minutes: 500, or twenty past eight in the morning.
   */
  time = 8 * 60 + 20;
  realT = 0;
  paused = false;
  timeScale = 1;
  targexActive = false;
  hardcore: boolean;
  difficulty: string;
  needs: Needs = { food: 0, water: 0, slp: 0 };
  player = new Actor('player', 'player');
  readonly cells = new Map<string, Cell>();
  cell: Cell;
  readonly ext: Cell;
  locations: Place[];
  /**
   * The outdoor door last gone in by; nearestLocation measures from it while the player is inside.
   */
  lastExt: [number, number] = [0, 0];
  quests: Record<string, QuestState> = {};
  tracked: string | undefined;
  notes: string[] = [];
  rep: Record<string, Reputation> = {};
  flags: Flags = {};
  karma = 0;
  readonly ev = new Emitter<GameEvent>();
  noises: { x: number; z: number; r: number; t: number; by?: Actor }[] = [];
  projectiles: Projectile[] = [];
  /** Mines wait where they were laid, while the player is elsewhere. */
  private readonly mines = new Map<string, Projectile[]>();
  wx: Weather | undefined;
  wxTarget: Weather | undefined;
  wxNext: number | undefined;
  lastEnv: { dark?: number } | undefined;
  discT = 0;
  tinkerT = 0;
  /** What the radio has still to tell. */
  news: string[] = [];
  onTake: ((id: string, n: number, object: WorldObject) => void) | undefined;
  onTimePassed: ((minutes: number) => void) | undefined;
  /** Without an interface, talks and forms are somebody else's affair. */
  ui: { openChargen(done: () => void): void; startDialogue(actor: Actor): void } | undefined;
  /**
   * Filled by the same steps that add to cells, one grid for each id; navOf relies on that.
   */
  readonly navs = new Map<string, NavGrid>();
  /**
   * Functions cannot go into a record, so calls still waiting are lost with a load.
   */
  private timers: { t: number; fn: () => void }[] = [];
  private born = 0;

  constructor({ seed, hardcore = false, difficulty = 'normal', restore, world = theWorld() }: Options = {}) {
    // A saved seed comes first: with another one the furnished things would be filled differently
    // from those the record was made with.
    this.seed = restore?.seed ?? seed ?? 0;
    this.rng = rng(this.seed);
    this.world = world;
    this.hardcore = restore?.hardcore ?? hardcore;
    this.difficulty = restore?.difficulty ?? difficulty;
    // The world is handed in and may have served another game, so what was switched off there is
    // put back.
    for (const solid of world.cw.solids) solid.disabled = false;
    // Factions without a record here are passed over by addRep and crime.
    for (const { id, hasRep } of FACTIONS) if (hasRep) this.rep[id] = { fame: 0, inf: 0 };
    // Copies, because found is written to during play and the table must stay as it is.
    this.locations = PLACES.map((place) => ({ ...place, found: false }));
    this.ext = { id: 'ext', exterior: true, name: '', actors: [], objects: [], cw: world.cw, marks: {} };
    this.cells.set('ext', this.ext);
    this.navs.set('ext', world.nav);
    this.cell = this.ext;
    // Has to precede restore, which looks up saved things by id among those already standing, and
    // needs the cell and grid set just above.
    this.furnishOutdoors();
    this.player.god = false;
    this.player.canTalk = false;
    if (restore) this.restore(restore);
    else this.begin();
  }

  private begin(): void {
    const { player } = this;
    player.name = 'Курьер';
    // One knows where one lies.
    for (const place of this.locations) place.found = place.id === 'vozn';
    player.look = { build: 0.5, top: 'shirt', topCol: [150, 120, 84], hair: 'short', faceSeed: 7 };
    player.give('rubaha');
    // Takes the first entry of the bag, so the shirt must be given before anything else.
    player.equip.body = player.inv[0];
    player.give('talon', 15);
    player.give('bint', 2);
    player.applyApparel();
    player.refreshMax();
    // Only after refreshMax, as the share is taken of the new maximum.
    player.hp = player.hpMax * 0.6;
    player.ap = player.sheet.apMax;
    this.enterCell('poliklinika');
    const at = this.cell.marks.P ?? { x: 3, z: 3 };
    const doctor = this.cell.actors.find(({ npcId }) => npcId === 'doctor') ?? { x: at.x + 1, z: at.z };
    Object.assign(player, { x: at.x, z: at.z, y: 0, yaw: Math.atan2(doctor.x - at.x, at.z - doctor.z) });
  }

  // ── Cells ──

  private furnishOutdoors(): void {
    const { town, cw } = this.world;
    for (const { to, x, z, y, yaw } of town.entrances) {
      // An entrance whose interior is not in the table gets no door.
      const door = INTERIORS[to];
      if (!door) continue;
      this.addObject(this.ext, {
        id: `door_${to}`,
        type: 'door',
        x,
        z,
        y,
        yaw,
        to,
        name: door.name,
        ...(door.locked && { lock: door.locked }),
      });
    }
    // The entry's own keys tell its sort: person, then kind for creatures, and whatever is left is
    // a thing.
    for (const one of OUTDOORS) {
      const [x, z] = siteToWorld(one.site, one.x, one.z);
      const place = { x, z, yaw: one.yaw ?? 0 };
      if ('person' in one) {
        const [px, pz] = this.world.nav.nearest(x, z) ?? [x, z];
        this.settle(this.ext, one.person, { ...place, x: px, z: pz }, one.wander ?? 3);
      } else if ('kind' in one) {
        for (let n = 0; n < (one.n ?? 1); n++) {
          // A group is laid out as a spiral: the first on the spot, the next 1.6 away, then 3.2,
          // each turned 2.4 radians further and moved to the nearest ground the grid allows.
          const by = n * 2.4;
          const at = this.world.nav.nearest(x + Math.cos(by) * n * 1.6, z + Math.sin(by) * n * 1.6) ?? [x, z];
          // Made from the table alone, so a later build finds the same id. An entry at 12.4 and
          // -3.6 ends in 12_-4_0. Moving it in the table may change the id, and with it the
          // creature's chance and its tie to older saves.
          const id = `${one.spawn ?? one.kind}_${one.site}_${Math.round(one.x)}_${Math.round(one.z)}_${n}`;
          const actor = bear(id, one.kind, this.rngFor(id), one.level);
          Object.assign(actor, { x: at[0], z: at[1], yaw: by, ...(one.spawn && { spawnKey: one.spawn }) });
          if (one.hostile) actor.hostile = true;
          if (one.faction) actor.faction = one.faction;
          this.join(this.ext, actor, one.wander ?? 8);
        }
      } else {
        const { object, id, item: thing, ...more } = one;
        const name = id ?? `${object ?? 'item'}_${one.site}_${Math.round(one.x)}_${Math.round(one.z)}`;
        const type = object ?? 'item';
        this.addObject(this.ext, {
          id: name,
          type,
          ...place,
          y: cw.groundAt(x, z, cw.terrainH(x, z) + 1),
          ...(thing && { item: thing, n: one.n ?? 1 }),
          ...(more.name && { name: more.name }),
          ...(more.note && { note: more.note }),
          ...(more.lock && { lock: more.lock }),
          ...(more.owner && { owner: more.owner }),
          ...(more.use && { use: more.use }),
          ...(TYPES[type]?.box && { inv: this.fill(more.loot ?? LOOT[type] ?? [], name) }),
        });
      }
    }
  }

  /** Chance that belongs to one thing, so that nothing else changes with it. */
  rngFor(id: string): Rng {
    // Each call starts over: the same id in the same game gives the same row of draws.
    return rng(this.seed ^ hashStr(id));
  }

  fill(stock: Vendor['stock'], id: string): Entry[] {
    const draw = this.rngFor(id);
    const inv: Entry[] = [];
    // All lines of a stock share one generator, so a line added in the middle shifts the draws of
    // those behind it.
    for (const [thing, probability, low, high] of stock) {
      if (draw() >= probability) continue;
      const def = item(thing);
      // Drawn before the check for an unknown thing, so such a line uses up the same draws as a
      // line whose thing stacks.
      const n = draw.int(low, high);
      if (!def) continue;
      // Five of a thing that stacks are one entry with n 5; five others are five entries, each
      // with its own condition and an empty magazine.
      if (def.stack) inv.push({ id: thing, n });
      else
        for (let count = 0; count < n; count++)
          inv.push({ id: thing, n: 1, cond: draw.range(0.35, 0.85), ...(def.mag && { loaded: 0 }) });
    }
    return inv;
  }

  private settle(cell: Cell, id: string, { x, z, yaw }: { x: number; z: number; yaw: number }, wander: number): void {
    // A misspelt person in the tables stops the building here instead of leaving a nameless
    // figure.
    if (!PEOPLE[id]) throw new Error(`person ${id}`);
    const actor = bear(id, id, this.rngFor(id));
    Object.assign(actor, { x, z, yaw });
    this.join(cell, actor, wander);
    actor.homeAt = [x, z];
  }

  /** Puts somebody on the ground of a cell and gives him a mind. */
  join(cell: Cell, actor: Actor, wander = 4): Actor {
    actor.cell = cell.id;
    actor.y = cell.cw.groundAt(actor.x, actor.z, cell.cw.terrainH(actor.x, actor.z) + (cell.exterior ? 4 : 1));
    // An existing mind is kept. For a new one home is where the actor stands now, so x and z must
    // be set before joining.
    actor.ai ??= { state: 'idle', aware: 0, home: [actor.x, actor.z], wander };
    // Only adds: an actor who already stands in another cell has to be taken out there first, as
    // bring does.
    cell.actors.push(actor);
    return actor;
  }

  navOf(cell: Cell): NavGrid {
    return this.navs.get(cell.id)!;
  }

  loadCell(id: string): Cell {
    const known = this.cells.get(id);
    // A cell is built once in a game; later visits find it as it was left.
    if (known) return known;
    const interior = INTERIORS[id];
    if (!interior) throw new Error(`cell ${id}`);
    const cell = this.build(interior);
    this.cells.set(id, cell);
    return cell;
  }

  private build(interior: Interior): Cell {
    const { id, plan, name } = interior;
    const cw = new Collision(() => 0);
    const cell: Cell = { id, exterior: false, name, actors: [], objects: [], cw, marks: {}, plan };
    cell.look = {
      wall: interior.wall ?? 'wallpaper',
      floor: interior.floor ?? 'parquet',
      light: interior.light ?? [1, 0.9, 0.72],
      high: interior.high ?? 3,
      dado: hashStr(id),
    };
    plan.forEach((row, r) => {
      for (let c = 0; c < row.length; ) {
        // Past the end of a row the lookup gives undefined, which is no wall, so a run stops
        // there.
        const isWall = (at: number) => row[at] === '#' || row[at] === 'W';
        let n = 1;
        if (isWall(c)) {
          while (isWall(c + n)) n++;
          // Neighbouring walls become one box: for a row beginning with two of them the run has n
          // 2, centre 1 and width 2.
          cw.addBox([c + n / 2, r + 0.5], [n, 1], 0, [-1, 9], 'wall');
        }
        c += n;
      }
    });
    const counts: Record<string, number> = {};
    plan.forEach((row, r) => {
      [...row].forEach((ch, c) => {
        if ('#.W '.includes(ch)) return;
        const type = LETTERS[ch];
        if (!type) {
          // A letter that stands for no furniture is a named spot, in the middle of its square. If
          // it occurs twice, the later one counts.
          cell.marks[ch] = { x: c + 0.5, z: r + 0.5 };
          return;
        }
        // Counted row by row from the left. The number goes into ids and into the keys for names
        // and loot, so another of the same letter placed earlier in the plan renumbers those
        // behind it.
        counts[ch] = (counts[ch] ?? 0) + 1;
        this.furnish(cell, interior, { ch, type, c, r, count: counts[ch]! });
      });
    });
    this.navs.set(id, new NavGrid(cw, [0, 0, Math.max(...plan.map((row) => row.length)), plan.length], 1));
    // Last, because people and notes are placed by marks, which are complete only after the pass
    // above.
    this.people(cell, interior);
    return cell;
  }

  private furnish(
    cell: Cell,
    { id, plan, owner, loot = {}, named = {} }: Interior,
    { ch, type, c, r, count }: { ch: string; type: string; c: number; r: number; count: number },
  ): void {
    // Whatever lies outside the plan counts as wall. The sides are asked in a fixed order, below,
    // above, left, right, so in a corner the wall below or above decides.
    const isWall = (row: number, column: number) => '#W'.includes(plan[row]?.[column] ?? '#');
    // Backs stand to the wall; the front looks into the room.
    const yaw = isWall(r + 1, c)
      ? 0
      : isWall(r - 1, c)
        ? Math.PI
        : isWall(r, c - 1)
          ? Math.PI / 2
          : isWall(r, c + 1)
            ? -Math.PI / 2
            : facing.has(type) && plan.findIndex((row) => row.includes('D')) > r
              ? Math.PI
              : 0;
    // The numbered key wins, and the plain letter names only the first of its kind. Loot differs:
    // there the plain letter serves all that have no numbered key.
    const [own, name, lock, key] = named[`${ch}${count}`] ?? (count === 1 ? (named[ch] ?? []) : []);
    const T = TYPES[type]!;
    const object = this.addObject(cell, {
      id: own ?? `${id}_${type}${count}`,
      type,
      x: c + 0.5,
      z: r + 0.5,
      y: 0,
      yaw,
      ...(name && { name }),
      ...(lock && { lock }),
      ...(key && { key }),
      ...(owner && { owner }),
      ...(type === 'pillar' && { size: [0.7, cell.look!.high, 0.7] as [number, number, number] }),
      ...(ch === 'D' && { to: 'ext' }),
      ...(T.box && { inv: this.fill(loot[`${ch}${count}`] ?? loot[ch] ?? LOOT[type] ?? [], `${id}${ch}${count}`) }),
    });
    if (type === 'door') {
      // A door hangs in the wall behind it.
      const [dx, dz] = ahead(yaw);
      Object.assign(object, { x: object.x - dx * 0.47, z: object.z - dz * 0.47 });
    }
    // Doors get no box here, except bars, which close their square.
    if (!T.solid || (T.door && type !== 'bars')) return;
    // Moves a thing from the middle of its square until its back touches the edge: with a depth of
    // 0.4 that is 0.3. From a depth of 1 on it stays put.
    const back = type === 'door' ? 0 : Math.max(0, 0.5 - T.size[2] / 2);
    const [ax, az] = ahead(yaw);
    if (type !== 'bars' && type !== 'counter')
      Object.assign(object, { x: object.x - ax * back, z: object.z - az * back });
    const [w, h, d] = T.size;
    // Added after the shift, so that the box stands where the thing does.
    object.solidRef = cell.cw.addBox(
      [object.x, object.z],
      [type === 'bars' ? 1 : w, type === 'bars' ? 1 : d],
      yaw,
      [0, h],
      type,
    );
    object.solidRef.walk = h < 0.6;
    if (type === 'bars' || type === 'curtain') object.solidRef.noRay = true;
  }

  private people(cell: Cell, { id, npcs = [], notes = {}, things = {}, spawns = [] }: Interior): void {
    const at = (mark: string) => {
      const place = cell.marks[mark];
      if (!place) throw new Error(`mark ${mark} of ${id}`);
      return place;
    };
    for (const { id: person, mark } of npcs)
      this.settle(cell, person, { ...at(mark), yaw: this.inward(cell, at(mark)) }, 0);
    for (const [mark, note] of Object.entries(notes))
      this.addObject(cell, { id: `note_${note}`, type: 'item', ...at(mark), y: 0, yaw: 0.4, note, name: 'Записка' });
    for (const [mark, [thing, n = 1]] of Object.entries(things))
      this.addObject(cell, { id: `${id}_${thing}_${mark}`, type: 'item', ...at(mark), y: 0, yaw: 0.7, item: thing, n });
    // The index enters both the id and the chance, so changing the order of spawns changes who
    // they are for a save.
    for (const [index, [kind, mark, spawnKey]] of spawns.entries()) {
      const actor = bear(`${id}_${kind}_${index}`, kind, this.rngFor(`${id}${index}`));
      // A `!` behind the name of a spawn: these do not talk first.
      Object.assign(actor, at(mark), spawnKey && { spawnKey: spawnKey.replace('!', '') });
      if (spawnKey?.endsWith('!')) actor.hostile = true;
      this.join(cell, actor, 1.5);
    }
  }
  private inward(cell: Cell, { x, z }: { x: number; z: number }): number {
    const rows = cell.plan!;
    // Turns towards the middle of the plan. In one ten wide and eight deep, somebody at x 2.5 and
    // z 4 gets a quarter turn. The first row gives the width for all.
    return Math.atan2(rows[0]!.length / 2 - x, -(rows.length / 2 - z));
  }

  addObject(
    cell: Cell,
    record: Omit<Partial<WorldObject>, 'T'> & { id: string; type: string; x: number; z: number },
  ): WorldObject {
    // An unknown type is treated as a plain item.
    const T = TYPES[record.type] ?? TYPES.item!;
    const y = record.y ?? cell.cw.groundAt(record.x, record.z, cell.cw.terrainH(record.x, record.z) + 2);
    // T and y come after the record on purpose: T is taken from the table, and y already holds the
    // record's own height if it had one.
    const object: WorldObject = { yaw: 0, ...record, T, y };
    cell.objects.push(object);
    return object;
  }

  doorTo(cellId: string): WorldObject | undefined {
    return this.ext.objects.find(({ to }) => to === cellId);
  }

  /** Who comes along: companions, and into the open air also those who were let out. */
  private followers(from: Cell, to: Cell): Actor[] {
    // Those let out are taken along only into the open; between two interiors they stay behind.
    const freed = to.exterior ? from.actors.filter(({ ai, dead }) => !dead && ai?.follow === this.player) : [];
    return [...this.companions().filter(({ ai, cell }) => cell === from.id && !ai?.wait), ...freed];
  }

  /** Through a door: inside, or out before it. */
  enterCell(id: string, door?: WorldObject): void {
    const { player } = this;
    // Remembered before this.cell changes: its followers, its door outside and its mines are asked
    // for below.
    const from = this.cell;
    const cell = this.loadCell(id);
    const followers = this.followers(from, cell);
    this.cell = cell;
    player.cell = id;
    // Without a matching door the player keeps his coordinates and direction.
    let [x, z, yaw] = [player.x, player.z, player.yaw];
    if (cell.exterior) {
      // A door handed in wins over the first one found for the old cell, which matters when a
      // house has several.
      const out = door ?? this.doorTo(from.id);
      if (out) {
        yaw = out.yaw;
        const [ax, az] = ahead(yaw);
        [x, z] = [out.x + ax * 1.1, out.z + az * 1.1];
      }
    } else {
      const outer = this.doorTo(id);
      if (outer) this.lastExt = [outer.x, outer.z];
      const inner = cell.objects.find(({ to }) => to === 'ext');
      if (inner) {
        yaw = inner.yaw;
        const [ax, az] = ahead(yaw);
        [x, z] = [inner.x + ax * 1.1, inner.z + az * 1.1];
      }
    }
    const y = cell.cw.groundAt(x, z, cell.cw.terrainH(x, z) + 3);
    Object.assign(player, { x, z, y, yaw, vx: 0, vy: 0, vz: 0, swim: false });
    // Only now, since bring places each one by where the player already stands.
    for (const [index, actor] of followers.entries()) this.bring(actor, cell, index);
    // Shots still in the air are dropped here and only mines stay. The new cell's mines leave the
    // map once they are in projectiles, or serialize would write them twice.
    this.mines.set(from.id, this.projectiles.filter(isMine));
    this.projectiles = this.mines.get(id) ?? [];
    this.mines.delete(id);
    this.ev.emit('cell', { id });
  }

  /** Moves somebody beside the player, into whatever cell he is in. */
  bring(actor: Actor, cell: Cell, index = 0): void {
    const old = this.cells.get(actor.cell);
    // Makes a new list, so a loop still running over the old one is not disturbed.
    if (old) old.actors = old.actors.filter((one) => one !== actor);
    // Fans them out behind the player's back: the first 0.45 radians to one side, the second 0.45
    // to the other, the third 1.35.
    const by = this.player.yaw + Math.PI + (index - 0.5) * 0.9;
    const [x, z] = this.navOf(cell).nearest(this.player.x + Math.sin(by), this.player.z - Math.cos(by), 4) ?? [
      this.player.x,
      this.player.z,
    ];
    Object.assign(actor, { x, z, cell: cell.id, vx: 0, vz: 0 });
    actor.y = cell.cw.groundAt(x, z, this.player.y + 1);
    // The old path and goal belong to the cell just left.
    if (actor.ai) Object.assign(actor.ai, { path: undefined, goal: undefined });
    cell.actors.push(actor);
  }

  // ── Services ──

  msg(text: string, kind = 'info'): void {
    this.ev.emit('msg', { text, kind });
  }
  later(seconds: number, fn: () => void): void {
    this.timers.push({ t: seconds, fn });
  }
  stepTimers(dt: number): void {
    for (const timer of this.timers) timer.t -= dt;
    const due = this.timers.filter(({ t }) => t <= 0);
    if (due.length === 0) return;
    // The due ones leave the list before they are called, so a function that calls later again
    // adds to the new list and waits for the next step.
    this.timers = this.timers.filter(({ t }) => t > 0);
    for (const { fn } of due) fn();
  }
  companions(): Actor[] {
    return [...this.cells.values()].flatMap(({ actors }) => actors.filter(({ companion, dead }) => companion && !dead));
  }
  everybody(): Actor[] {
    return [...this.cells.values()].flatMap(({ actors }) => actors);
  }
  nearestLocation(): string {
    const [x, z] = this.cell.exterior ? [this.player.x, this.player.z] : this.lastExt;
    // Sorts a copy, so the order of locations stays as it was.
    const found = this.locations.toSorted((a, b) => apart(a, { x, z }) - apart(b, { x, z }))[0];
    return found?.name ?? SAVE_PLACE;
  }
  addKarma(n: number): void {
    this.karma = clamp(this.karma + n, -200, 200);
  }
  tell(news: string): void {
    // Keeps the latest 24. News already in the list is not moved to its end.
    if (!this.news.includes(news)) this.news = [...this.news, news].slice(-24);
  }
  /** Somebody who was not there before. */
  spawn(def: string, x: number, z: number, opts: Arrival = {}): Actor {
    // The running number keeps apart two of a kind that arrive in the same minute.
    const id = opts.id ?? `${def}_${Math.round(this.time)}_${this.born++}`;
    // Draws from the shared generator, unlike furnished creatures, so an arrival moves all later
    // chance along.
    const actor = bear(id, def, this.rng, opts.level);
    Object.assign(actor, { x, z, yaw: opts.yaw ?? 0 });
    // Tested against undefined, so hostile: false is also carried over.
    for (const key of ['name', 'faction', 'hostile', 'spawnKey', 'onDeathId'] as const)
      if (opts[key] !== undefined) Object.assign(actor, { [key]: opts[key] });
    if (opts.hp) actor.hp = actor.hpMax = opts.hp;
    if (opts.weapon) {
      actor.equip.weapon = actor.give(opts.weapon);
      // An arrival comes with a full magazine, where weapons from fill start empty.
      if (actor.equip.weapon) actor.equip.weapon.loaded = item(opts.weapon)?.mag ?? 0;
    }
    return this.join(this.cell, actor, opts.wander ?? 4);
  }

  // ── Saves ──

  serialize(): GameRecord {
    const { seed, time, realT, hardcore, difficulty, needs, player, lastExt, quests, tracked, notes, rep } = this;
    const { flags, karma, wx, wxTarget, wxNext, news } = this;
    // What play changes on furnished things; place, name and the rest come again from the tables.
    const kept = ['inv', 'open', 'taken', 'hidden', 'lock'] as const;
    const cells = [...this.cells.values()].map(({ id, actors, objects }) => ({
      id,
      actors: actors.filter((one) => one !== player).map((one) => one.serialize()),
      objects: objects.map((object): ObjectRecord => {
        if (object.dropped) {
          // No table would bring a dropped thing back, so it is kept whole, less what addObject
          // sets again and what cannot be cloned, such as a function.
          const { solidRef, T, onTake, ...plain } = object;
          return plain;
        }
        return {
          id: object.id,
          ...Object.fromEntries(kept.filter((key) => object[key] !== undefined).map((key) => [key, object[key]])),
        };
      }),
    }));
    // The record shares nothing with the running game, which may go on without altering it. Mines
    // are gathered from the other cells and from the current projectiles, with the layer written
    // as an id.
    return structuredClone({
      seed,
      chance: this.rng.state,
      time,
      realT,
      hardcore,
      difficulty,
      needs,
      cell: this.cell.id,
      player: player.serialize(),
      cells,
      found: this.locations.filter(({ found }) => found).map(({ id }) => id),
      lastExt,
      quests,
      tracked,
      notes,
      rep,
      flags,
      karma,
      wx,
      wxTarget,
      wxNext,
      news,
      mines: [...this.mines, [this.cell.id, this.projectiles.filter(isMine)] as const].flatMap(([cell, mines]) =>
        mines.map((one) => ({ ...one, by: one.by.id, cell })),
      ),
    });
  }

  private restore(record: GameRecord): void {
    // Copied once more, so that the same record can be restored again after this game has changed
    // its share.
    const saved = structuredClone(record);
    this.rng.setState(saved.chance);
    const { time, realT, needs, lastExt, quests, tracked, notes, rep, flags, karma, wx, wxTarget, wxNext, news } =
      saved;
    Object.assign(this, { time, realT, needs, lastExt, quests, tracked, notes, flags, karma, wx, wxTarget, wxNext });
    // Laid over the zeros from the constructor, so a faction the record does not know still has an
    // entry.
    this.rep = { ...this.rep, ...rep };
    this.news = news ?? [];
    for (const place of this.locations) place.found = saved.found.includes(place.id);
    // Before the cells, because revive ties followers to this.player; it also reads the quests set
    // above.
    this.player = Actor.restore(saved.player, new Actor('player', 'player'));
    this.player.refreshMax();
    for (const { id, actors, objects } of saved.cells) {
      const cell = this.loadCell(id);
      const born = new Map(cell.actors.map((one) => [one.id, one]));
      // The saved list replaces the furnished one: whoever was born with the cell but is not in
      // the record disappears, and whoever came later is born again in revive.
      cell.actors = actors.map((one) => this.revive(one, born.get(one.id)));
      for (const one of objects) this.renew(cell, one);
    }
    this.cell = this.loadCell(saved.cell);
    // Last, as it looks for the layers among all revived actors and needs the current cell.
    this.layMines(saved.mines);
  }

  private layMines(saved: GameRecord['mines'] = []): void {
    const known = new Map(this.everybody().map((one) => [one.id, one]));
    for (const { by, cell, ...mine } of saved) {
      const laid = this.mines.get(cell) ?? [];
      // The saved lists leave the player out, so his own mines find him through this fallback, as
      // do those of a layer no longer known.
      this.mines.set(cell, [...laid, { ...mine, by: known.get(by) ?? this.player }]);
    }
    this.projectiles = this.mines.get(this.cell.id) ?? [];
    this.mines.delete(this.cell.id);
  }

  private revive(saved: ActorRecord, known: Actor | undefined): Actor {
    const actor = Actor.restore(saved, known ?? bear(saved.id, saved.def, this.rngFor(saved.id)));
    const home = saved.home ?? [saved.x, saved.z];
    // State, target and grudge are not carried over: after a load everybody starts idle, and only
    // home, wander and wait return.
    actor.ai = { state: 'idle', aware: 0, home, wander: saved.wander ?? 3, wait: saved.wait ?? false };
    // Those who were let out follow again until mq06s is done.
    if (actor.freed && !this.quests.mq06s?.done) actor.ai.follow = this.player;
    if (actor.duel || actor.spawnKey === 'raid') actor.ai.alerted = true;
    return actor;
  }

  private renew(cell: Cell, saved: ObjectRecord): void {
    const object = cell.objects.find(({ id }) => id === saved.id);
    if (object) Object.assign(object, saved);
    else if (saved.dropped) this.addObject(cell, saved as WorldObject);
    // What was open when saved must not block the way: its box is switched off, and the grid,
    // which was made with the thing closed, is told to forget that spot.
    if (object?.open && object.solidRef) {
      object.solidRef.disabled = true;
      this.navOf(cell).forget(object.x, object.z);
    }
  }
}

export interface Arrival {
  id?: string;
  name?: string;
  faction?: string;
  weapon?: string;
  hostile?: boolean;
  level?: number;
  hp?: number;
  wander?: number;
  yaw?: number;
  spawnKey?: string;
  onDeathId?: string;
}
