/*
 * Holds the whole state of one running chapter and moves it on step by step. The constructor
 * builds the world and the player from the map, fill puts in what the map lists, and a saved game,
 * if given, is then laid over that. In step the player and vehicles act first, then people, props
 * and the rest, and near the end the scripts and the map's own hook, all working on this one
 * object. What others should hear or show goes out through events. Saved records find their things
 * again by id or by place in a list, so restore relies on a fresh fill.
 */
import type { Line } from '#kits/games/words.ts';
import type { SavedRandom } from '#lib/random.ts';
import { chapters, maps } from '../maps/index.ts';
import { stepNpcs } from '../minds/minds.ts';
import { deserialize, make, serialize } from '../minds/npcs.ts';
import {
  doorCmd,
  makeCharger,
  makeDoor,
  makeHazard,
  pickupItems,
  spawnItem,
  stepChargers,
  stepDoors,
  stepHazards,
  updateItems,
} from './furniture.ts';
import { Fx } from './fx.ts';
import { rng, type Vec, vcopy, vec } from './math.ts';
import { liftOnto, makeProp, makeSeesaw, rebuildSurface, stepProps, stepSeesaw } from './phys.ts';
import { checkCaches, makePlayer, stepPlayer } from './player.ts';
import type {
  Button,
  Charger,
  Command,
  Door,
  GameEvent,
  Hazard,
  Item,
  ItemSpec,
  MapDef,
  Npc,
  NpcOptions,
  Player,
  Projectile,
  Prop,
  Script,
  Surface,
  Vehicle,
} from './records.ts';
import { runScripts } from './scripts.ts';
import type { ItemType, NpcType } from './tables.ts';
import { makeVehicle, stepVehicles } from './vehicle.ts';
import { stepProjectiles, updateHeld } from './weapons.ts';
import { weather, type weathers } from './weathers.ts';
import { World } from './world.ts';

/** What the player takes from one chapter into the next. */
export type Kit = Pick<Player, 'hp' | 'armour' | 'suit' | 'weapons' | 'cur' | 'clip' | 'ammo'>;
/**
 * Follows from what serialize returns: a field changed there changes the type that load and
 * restore read.
 */
export type SavedGame = ReturnType<Game['serialize']>;
/**
 * A short-lived light: t starts at 0, step adds the seconds, and the glow is dropped once t
 * reaches dur.
 */
export interface Glow {
  pos: Vec;
  col: readonly [number, number, number];
  size: number;
  t: number;
  dur: number;
}

/** A running chapter. Files beside this one hold what is done with it; nothing here knows of pages, sounds or pictures. */
export class Game {
  readonly mapId: string;
  readonly chapter: number;
  readonly def: MapDef;
  readonly world: World;
  /** 0 easy, 1 usual, 2 hard. */
  skill: number;
  player: Player;
  npcs: Npc[] = [];
  props: Prop[] = [];
  doors: Door[] = [];
  chargers: Charger[] = [];
  hazards: Hazard[] = [];
  buttons: Button[] = [];
  surfaces: Surface[] = [];
  vehicles: Vehicle[] = [];
  items: Item[] = [];
  projectiles: Projectile[] = [];
  scripts: Script[] = [];
  /** Shared by scripts, rules and the chapters' own hooks. */
  flags: Record<string, number> = {};
  stats = { caches: 0, cachesTotal: 0, found: [] as number[] };
  time = 0;
  rng: SavedRandom;
  /**
   * One counter for all prefixes. It is saved, so things made after loading do not take an id that
   * is already in use.
   */
  nextId = 1;
  readonly fx: Fx;
  /** Only looked at, behind the menu. */
  menu = false;
  glows: Glow[] = [];
  events: GameEvent[] = [];
  goal: Line = '';
  /** Seconds of this step. */
  dt = 1 / 60;
  /** Ways that were looked for in this step: a crowd must not look for all of them at once. */
  searches = 0;
  /** The loudest noise of this step, in metres. */
  loud = 0;
  over: 'next' | 'credits' | undefined;
  /** What the player had when he came into this chapter. */
  came: Kit | undefined;
  /**
   * The name is kept because the definition holds only the weather built from it. It stays
   * undefined until setWeather is called, and restore then leaves the map's own weather alone.
   */
  private weatherName: keyof typeof weathers | undefined;

  constructor(map: string | SavedGame, skill = 1, seed = 98, kit?: Kit) {
    this.mapId = typeof map === 'string' ? map : map.map;
    const load = maps[this.mapId];
    if (!load) throw new Error(`resonant2: no chapter ${this.mapId}`);
    this.chapter = chapters.findIndex((one) => one.map === this.mapId);
    this.def = load();
    this.world = new World(this.def);
    this.skill = skill;
    this.rng = rng(seed);
    // Effects get a generator of their own, so what they draw from it does not shift the saved
    // sequence in rng.
    this.fx = new Fx(this.world, rng(seed + 7));
    // A copy, so that using up ammunition in this chapter does not change what the player came
    // with.
    this.came = structuredClone(kit);
    this.player = makePlayer(this, kit);
    this.fill();
    if (typeof map !== 'string') this.restore(map);
  }

  /**
   * Must run while time is 0, since makeProp takes that as the sign that a prop belongs to the
   * map. Things without a name of their own are numbered in the order of these loops; another
   * order would give them other ids, and saved games would no longer match.
   */
  private fill(): void {
    const { def } = this;
    for (const spec of def.doors) this.doors.push(makeDoor(this, spec));
    for (const spec of def.seesaws) {
      const seesaw = makeSeesaw(this, spec);
      // The boxes of a new seesaw are all zeros until this gives them their places.
      rebuildSurface(this, seesaw);
      this.surfaces.push(seesaw);
    }
    for (const spec of def.props) makeProp(this, spec.type, spec.x, spec.y, spec.z, spec);
    for (const spec of def.items) this.spawnItem(spec.type, spec.x, spec.z, spec);
    for (const spec of def.chargers) this.chargers.push(makeCharger(this, spec));
    for (const spec of def.hazards) this.hazards.push(makeHazard(this, spec));
    for (const spec of def.buttons) {
      const { id, x, y, z, yaw, locked = false } = spec;
      this.buttons.push({ kind: 'button', id, pos: vec(x, y, z), yaw, locked, pressed: false, spec });
    }
    for (const spec of def.vehicles) this.vehicles.push(makeVehicle(this, spec));
    // People with a dropGroup are left out here and come in only through spawnGroup.
    for (const spec of def.npcs) if (!spec.dropGroup) this.spawnNpc(spec.type, spec.x, spec.z, spec);
    for (const spec of def.scripts)
      this.scripts.push({ def: spec, enabled: !spec.off, running: false, fired: false, pc: 0, wait: 0 });
    this.stats.cachesTotal = def.caches.length;
  }

  /** One step; the interface takes sixtieths of a second. */
  step(dt: number, input: Command): void {
    // Counted before anything acts, so a prop made during a step is not taken for one of the map.
    this.time += dt;
    this.dt = dt;
    this.searches = 0;
    this.loud = 0;
    stepPlayer(this, dt, input);
    stepVehicles(this, dt, input);
    updateHeld(this, dt);
    stepNpcs(this, dt);
    stepProps(this, dt);
    for (const surface of this.surfaces) stepSeesaw(this, surface, dt);
    stepProjectiles(this, dt);
    stepDoors(this, dt);
    stepChargers(this, dt, input);
    stepHazards(this, dt);
    updateItems(this, dt);
    pickupItems(this);
    checkCaches(this);
    // Scripts run after all movement, so they judge where things ended up in this step, and the
    // map's hook then sees what the scripts have done.
    runScripts(this, dt);
    this.def.tick?.(this, dt);
    this.fx.step(dt);
    for (const glow of this.glows) glow.t += dt;
    if (this.glows.length) this.glows = this.glows.filter(({ t, dur }) => t < dur);
  }

  emit(event: GameEvent): void {
    // Whoever does not listen, as a test, must not fill the memory.
    if (this.events.length > 400) this.events.splice(0, 200);
    // With 401 events waiting, the oldest 200 go and 201 stay, so this one becomes the 202nd.
    this.events.push(event);
  }
  sound(name: string, pos?: Vec, vol = 1): void {
    // The place is copied, because the thing that made the sound may move on before the event is
    // read.
    this.emit({ type: 'sound', name, vol, ...(pos && { pos: vcopy(pos) }) });
  }
  say(speaker: string, text: Line, time = 3): void {
    this.emit({ type: 'say', speaker, text, time });
  }
  /** A short cry; those of one channel keep some seconds apart. */
  bark(channel: string, speaker: string, text: Line, pos: Vec, apart = 2.5): boolean {
    const key = `bark:${channel}`;
    // The -99 lets a first cry through even at time 0. With the usual 2.5 seconds, a cry at 10
    // keeps the channel silent until 12.5, and false tells the caller that nothing was said. The
    // times lie in flags, so they are saved as well.
    if (this.time - (this.flags[key] ?? -99) < apart) return false;
    this.flags[key] = this.time;
    this.emit({ type: 'bark', speaker, text, pos: vcopy(pos) });
    return true;
  }
  addDynLight(pos: Vec, col: readonly [number, number, number], size: number, dur: number): void {
    this.glows.push({ pos: vcopy(pos), col, size, t: 0, dur });
    // At most 12 glows are kept; the oldest makes room for a thirteenth.
    if (this.glows.length > 12) this.glows.shift();
  }
  id(prefix: string, own?: string): string {
    // A name given by the map is used as it stands and does not move the counter on.
    return own ?? `${prefix}${this.nextId++}`;
  }
  pick<T>(list: readonly T[]): T {
    // The list must hold at least one entry. The draw comes from the saved generator, so each call
    // moves the chance of the whole chapter on.
    return list[Math.floor(this.rng() * list.length)]!;
  }
  flag(name: string): number {
    return this.flags[name] ?? 0;
  }

  // ── What maps, scripts and hooks call ──

  spawnItem(type: ItemType, x: number, z: number, o: Partial<ItemSpec> = {}): Item {
    return spawnItem(this, type, x, z, o);
  }
  spawnNpc(type: NpcType, x: number, z: number, opts: NpcOptions = {}): Npc {
    const npc = make(this, type, x, opts.y, z, opts);
    this.npcs.push(npc);
    return npc;
  }
  /** People of the map who wait until they are brought. */
  spawnGroup(name: string, at?: Vec): void {
    const group = this.def.npcs.filter(({ dropGroup }) => dropGroup === name);
    for (const [index, { dropGroup, ...spec }] of group.entries()) {
      // They arrive in rows of two around the given point: the first at -0.8, -0.8, the second at
      // 0.8, -0.8, the third at -0.8, 0.8. Without a point they appear at their places on the map.
      const from = at && { x: at.x + (index % 2) * 1.6 - 0.8, z: at.z + Math.floor(index / 2) * 1.6 - 0.8 };
      // Without a tag of their own they carry the group's name, so npcsOf finds them by it.
      const npc = this.spawnNpc(spec.type, from?.x ?? spec.x, from?.z ?? spec.z, { ...spec, tag: spec.tag ?? name });
      // Those set down elsewhere run to the place that the map gives them.
      if (from) npc.script = { kind: 'goto', x: spec.x, y: null, z: spec.z, run: true };
    }
    this.flags[`group:${name}`] = 1;
  }
  doorCmd(idOrTag: string, cmd: 'open' | 'close' | 'lock' | 'unlock'): void {
    doorCmd(this, idOrTag, cmd);
  }
  setWeather(name: keyof typeof weathers): void {
    // The definition is changed first and the name noted for saving; only then is the world told
    // to darken.
    this.def.weather = weather(name);
    this.weatherName = name;
    this.world.darken();
  }
  npcsOf(tag: string): Npc[] {
    // The dead are found as well, unlike in propsOf.
    return this.npcs.filter((npc) => npc.tag === tag || npc.id === tag);
  }
  propsOf(tag: string): Prop[] {
    return this.props.filter((prop) => !prop.dead && (prop.tag === tag || prop.id === tag));
  }

  // ── Keeping ──

  serialize() {
    const { player, world } = this;
    // These three are taken out because they point at other living objects. The vehicle is saved
    // by its id, while what was held or pulled is not kept.
    const { vehicle, held: _held, pulled: _pulled, ...body } = player;
    // True for props and items that came in after the map was filled; these must be saved whole,
    // since fill will not make them again.
    const isNew = (id: string) => !this.untouched.has(id);
    return {
      map: this.mapId,
      skill: this.skill,
      time: this.time,
      chance: this.rng.state,
      nextId: this.nextId,
      goal: this.goal,
      came: this.came,
      weather: this.weatherName,
      flags: { ...this.flags },
      stats: { ...this.stats, found: [...this.stats.found] },
      player: { ...body, vehicle: vehicle?.id },
      npcs: this.npcs.map(serialize),
      /** Props of the map that are gone, and all that are not where the map put them. */
      gone: [...this.untouched].filter(
        (id) => id[0] === 'p' && !this.props.some((prop) => prop.id === id && !prop.dead),
      ),
      props: this.props.filter((prop) => !prop.dead && (prop.moved || prop.open || isNew(prop.id))).map(keepProp),
      taken: [...this.untouched].filter((id) => id[0] === 'i' && !this.items.some((item) => item.id === id)),
      items: this.items
        .filter(({ id }) => isNew(id))
        .map(({ id, type, pos, tag }) => ({ id, type, pos: round(pos), tag })),
      doors: this.doors.map(({ open, t, locked, closeT }) => [+open, +t.toFixed(3), +locked, +closeT.toFixed(2)]),
      chargers: this.chargers.map(({ charge }) => Math.round(charge)),
      hazards: this.hazards.map(({ on }) => +on),
      buttons: this.buttons.map(({ locked, pressed }) => [+locked, +pressed]),
      surfaces: this.surfaces.map(({ angle, avel }) => [angle, avel]),
      vehicles: this.vehicles.map(({ pos, vel, yaw, speed, locked }) => ({
        pos: round(pos),
        vel: round(vel),
        yaw,
        speed,
        locked,
      })),
      scripts: this.scripts.map(({ enabled, running, fired, pc, wait }) => [
        +enabled,
        +running,
        +fired,
        pc,
        +wait.toFixed(3),
      ]),
      water: Object.values(world.legend).flatMap(({ ch, wl }) =>
        wl !== (this.def.legend[ch]?.wl ?? -1e9) ? [[ch, wl] as const] : [],
      ),
    };
  }

  /** Names of props and items that the map itself has put there. */
  private get untouched(): Set<string> {
    return (this.mapIds ??= new Set());
  }
  /**
   * An id stays in here after its prop or item is gone. That is how serialize can tell what is
   * missing, also when a game that was loaded is saved again.
   */
  private mapIds: Set<string> | undefined;
  /** Called when something of the map is made. */
  fromMap(id: string): void {
    this.untouched.add(id);
  }

  /** Goes back to what was saved, in place. */
  load(saved: SavedGame): void {
    // Time and the counter go back to the start before fill, so that props register as the map's
    // own and get the same ids as at first.
    Object.assign(this, { time: 0, nextId: 1, glows: [], events: [], over: undefined });
    for (const list of [
      'npcs',
      'props',
      'doors',
      'chargers',
      'hazards',
      'buttons',
      'surfaces',
      'vehicles',
      'items',
      'projectiles',
      'scripts',
    ] as const)
      this[list] = [];
    // fill registers the names anew; old ones left in here could be reported as missing in the
    // next save.
    this.untouched.clear();
    this.fill();
    this.restore(saved);
  }

  private restore(saved: SavedGame): void {
    // The saved time has to be back before props are made below: at time 0 makeProp would register
    // them as the map's own and lay them to sleep.
    Object.assign(this, {
      skill: saved.skill,
      time: saved.time,
      nextId: saved.nextId,
      goal: saved.goal,
      came: saved.came,
      flags: { ...saved.flags },
      stats: { ...saved.stats, found: [...saved.stats.found] },
    });
    // Lifts come first: they carry along whoever stands on them.
    for (const [at, [open, t, locked, closeT]] of saved.doors.entries()) {
      // Doors carry no id in the record and are matched by their place in the list, so the map
      // must list them in the same order as when the game was saved.
      const door = this.doors[at];
      if (door) Object.assign(door, { open: !!open, t, locked: !!locked, closeT });
    }
    // A step of no length lets the doors act on their restored state. The player's saved place is
    // written afterwards and so has the last word.
    stepDoors(this, 0);
    // Copied, so that playing on does not change the saved game, which may be loaded again.
    const { vehicle, ...body } = structuredClone(saved.player);
    Object.assign(this.player, body, { held: undefined, pulled: undefined });
    if (saved.weather) this.setWeather(saved.weather);
    for (const [ch, level] of saved.water) this.world.setWater(ch, level);
    // Props that were moved or opened are removed too, not only those that are gone. A crate
    // pushed aside would otherwise stand twice, once where the map put it and once where it was
    // saved.
    const gone = new Set([...saved.gone, ...saved.props.map(({ id }) => id)]);
    this.props = this.props.filter(({ id }) => !gone.has(id));
    for (const { id, type, pos, vel, yaw, hp, open, tag, opts, frozen, burning } of saved.props) {
      const prop = makeProp(this, type, pos[0], pos[1], pos[2], { ...opts, id, ...(tag && { tag }), yaw });
      // Marked as moved, so the next save keeps it again, and awake, so it settles on whatever is
      // below it now.
      Object.assign(prop, { vel: vec(...vel), hp, open, frozen, burning, moved: true, sleeping: false });
    }
    const taken = new Set(saved.taken);
    this.items = this.items.filter(({ id }) => !taken.has(id));
    for (const { id, type, pos, tag } of saved.items)
      this.spawnItem(type, pos[0], pos[2], { id, y: pos[1], ...(tag && { tag }) });
    for (const [at, charge] of saved.chargers.entries()) this.chargers[at]!.charge = charge;
    for (const [at, on] of saved.hazards.entries()) this.hazards[at]!.on = !!on;
    for (const [at, [locked, pressed]] of saved.buttons.entries())
      Object.assign(this.buttons[at]!, { locked: !!locked, pressed: !!pressed });
    for (const [at, [angle, avel]] of saved.surfaces.entries()) {
      Object.assign(this.surfaces[at]!, { angle, avel });
      // The boxes must follow the restored angle before liftOnto raises those who would be stuck
      // in the board.
      rebuildSurface(this, this.surfaces[at]!);
      liftOnto(this, this.surfaces[at]!);
    }
    for (const [at, { pos, vel, ...rest }] of saved.vehicles.entries())
      Object.assign(this.vehicles[at]!, rest, { pos: vec(...pos), vel: vec(...vel) });
    const driven = this.vehicles.find(({ id }) => id === vehicle);
    this.player.vehicle = driven;
    // Player and vehicle point at each other, so both ends have to be joined again.
    if (driven) driven.driver = this.player;
    // Everyone whom fill has made is dropped: the records hold all people, with those brought in
    // later.
    this.npcs = [];
    for (const record of saved.npcs) this.npcs.push(deserialize(this, record));
    for (const [at, [enabled, running, fired, pc, wait]] of saved.scripts.entries())
      if (this.scripts[at])
        Object.assign(this.scripts[at], { enabled: !!enabled, running: !!running, fired: !!fired, pc, wait });
    // Sounds and words caused by the rebuilding did not happen in play and must not be heard.
    this.events = [];
    // Last of all: making people anew has asked for chance, too.
    this.rng = rng(saved.chance);
    // Set a second time, since making things above may have counted on.
    this.nextId = saved.nextId;
  }

  /** What goes on into the next chapter. */
  get kit(): Kit {
    // Nobody starts a chapter with less than 50 health: 12 becomes 50, while 80 stays 80. The copy
    // keeps the next chapter from sharing lists with this one.
    const { hp, armour, suit, weapons, cur, clip, ammo } = this.player;
    return structuredClone({ hp: Math.max(hp, 50), armour, suit, weapons, cur, clip, ammo });
  }
}

type Triple = [number, number, number];
/**
 * To the nearest millimetre, which keeps saved games short: 1.23456 becomes 1.235.
 */
const round = ({ x, y, z }: Vec): Triple => [x, y, z].map((value) => Math.round(value * 1000) / 1000) as Triple;
const keepProp = ({ id, type, pos, vel, yaw, hp, open, tag, opts, frozen, burning }: Prop) => {
  // These three are saved from the prop itself, whose values may have changed since it was made;
  // restore puts them back among the options.
  const { id: _id, tag: _tag, yaw: _yaw, ...rest } = opts;
  return {
    id,
    type,
    pos: round(pos),
    vel: round(vel),
    yaw: +yaw.toFixed(3),
    hp,
    open,
    tag,
    opts: rest,
    frozen,
    burning,
  };
};

export function isSavedGame(data: unknown): data is SavedGame {
  // Object() turns null or undefined into an empty object, so any input can be taken apart here
  // without throwing. Below, it gives the player back unchanged only if that is already an object.
  const { map, player, npcs, props, scripts } = Object(data) as Partial<SavedGame>;
  return (
    typeof map === 'string' && map in maps && Object(player) === player && [npcs, props, scripts].every(Array.isArray)
  );
}
