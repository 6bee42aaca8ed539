/*
 * Turns a running game into plain data and back. A save holds only what differs from the town as
 * it was built, so `remember` must have seen the world before anything changes, and loading needs
 * the same town built afresh. References between things are written as ids or indexes and looked
 * up again on loading. That is why the world comes back first, then all sims, and only then what
 * each of them was doing.
 */
import { isRecord } from '#lib/records.ts';
import { ACTS, Action, type Target } from './action.ts';
import type { Rel } from './bonds.ts';
import type { Tile } from './core.ts';
import { Game, type GameOptions, type Household, type Note, type Opts, type Service } from './game.ts';
import { Sim } from './sim.ts';
import { rezone, type Town } from './town.ts';
import type { Lot, Ob, Wall, World } from './world.ts';

/**
 * Each pair is a place in the array and the value that now stands there.
 */
type Pairs = [number, number][];

/** The town as it was built, against which a save tells only what differs. */
interface Base {
  /**
   * Kept as JSON text, so that a comparison needs one string test and later changes to the live
   * objects cannot reach it.
   */
  objects: Map<number, string>;
  walls: (string | null)[];
  terrain: Uint8Array;
  floor: Uint8Array;
}

interface SavedAction {
  key: string;
  target: unknown;
  opt: Record<string, unknown>;
  spent: number;
  outfit: string | null;
}

type Plain = Record<string, unknown>;

export interface SavedGame {
  version: 1;
  game: Plain;
  rng: number;
  households: Household[];
  sims: (Plain & { queue: SavedAction[] })[];
  rels: [string, Rel][];
  lastSoc: [string, number][];
  notes: Note[];
  lots: Partial<Lot>[];
  objects: { gone: number[]; now: Ob[] };
  walls: [number, Wall | null][];
  terrain: Pairs;
  floor: Pairs;
  nextId: number;
  /** Visits that have not ended begin again. */
  services: Service[];
}

/**
 * Drops who holds or uses a thing, since that passes; only a baby in it stays. The base and the
 * save must both go through here, or a chair somebody merely sits on would count as changed.
 */
const kept = (ob: Ob): Ob => {
  const { held, ...rest } = ob;
  return { ...rest, use: ob.use.baby === undefined ? {} : { baby: ob.use.baby } };
};

/**
 * Held weakly, so the base goes when its world does.
 */
const bases = new WeakMap<World, Base>();
/** To be called once, before anybody moves in. */
export function remember(world: World): void {
  bases.set(world, {
    objects: new Map([...world.objects.values()].map((ob) => [ob.id, JSON.stringify(kept(ob))])),
    walls: world.walls.map((wall) => (wall ? JSON.stringify(wall) : null)),
    terrain: world.terrain.slice(),
    floor: world.floor.slice(),
  });
}

const differences = (now: Uint8Array, before: Uint8Array): Pairs => {
  const found: Pairs = [];
  for (let at = 0; at < now.length; at++) if (now[at] !== before[at]) found.push([at, now[at]!]);
  return found;
};

const lotFields = [
  'name',
  'hh',
  'sale',
  'price',
  'value',
  'doorIn',
  'frontDoor',
  'entrance',
  'roofPieces',
  'roof',
  'roofStyle',
  'roofPitch',
] as const;
const gameFields = [
  't',
  'lastHour',
  'day',
  'speed',
  'nextHH',
  'nextSimId',
  'noteId',
  'activeHH',
  'sel',
  'weather',
  'wagonCake',
  'opts',
  'fires',
  'told',
] as const;
/**
 * These are left out of a sim's record; the queue is written separately, because its actions point
 * at live objects.
 */
const notSaved = new Set(['scenes', 'queue', 'noRoute', 'thought', 'speech']);

const refer = (game: Game, target: Target): unknown => {
  if (target instanceof Sim) return { s: target.id };
  if (Array.isArray(target) || target === undefined || target === null || typeof target === 'number')
    return target ?? null;
  // Only objects have a `layer`, which tells them from lots; sims were sorted out above. Tiles and
  // numbers need no reference and are stored as they are.
  if ('layer' in target) return { o: target.id };
  return { l: game.lots.indexOf(target) };
};

/**
 * The reverse of `refer`. A thing that no longer exists gives undefined, while a target that was
 * never there stays null; loading relies on this difference.
 */
function find(game: Game, reference: unknown): Target {
  if (!isRecord(reference)) return reference as Tile;
  if ('s' in reference) return game.dollhome.get(Number(reference.s));
  if ('o' in reference) return game.world.objects.get(Number(reference.o));
  return game.lots[Number(reference.l)];
}

/**
 * Options that are objects or functions cannot be restored as the same thing, so only simple
 * values are written.
 */
const plainOptions = (opt: Record<string, unknown>): Plain =>
  Object.fromEntries(
    Object.entries(opt).filter(([, value]) => typeof value !== 'object' && typeof value !== 'function'),
  );
/**
 * Such actions hang on another sim or on a service visit and would have no partner after loading.
 */
const isPassing = (key: string): boolean => key.endsWith('_join') || key.startsWith('svc_');

export function serialize(game: Game): SavedGame {
  const { world } = game;
  const base = bases.get(world);
  if (!base) throw new Error('The town was not remembered');
  // A new object has no entry in the base, so it differs too and is saved whole.
  const changed = [...world.objects.values()].filter((ob) => JSON.stringify(kept(ob)) !== base.objects.get(ob.id));
  // Visitors on duty are not written. Their visit is saved without `started` and `sim`, so the
  // service tick will bring somebody new.
  const sims = [...game.dollhome.values()].filter(({ svc }) => !svc);
  return {
    version: 1,
    game: Object.fromEntries(gameFields.map((key) => [key, game[key]])),
    rng: game.rng.state,
    households: [...game.households.values()],
    sims: sims.map((sim) => ({
      ...Object.fromEntries(Object.entries(sim).filter(([key]) => !notSaved.has(key))),
      queue: sim.queue
        .filter(({ key }) => !isPassing(key))
        .map((action) => ({
          key: action.key,
          target: refer(game, action.target),
          opt: plainOptions(action.opt),
          spent: action.task ? action.spent : 0,
          outfit: action.outfitBefore,
        })),
    })),
    rels: [...game.bonds.rels],
    lastSoc: [...game.bonds.lastSoc],
    notes: game.notes.map((note) => ({ ...note, actions: null, isOver: null })),
    lots: game.lots.map((lot) => Object.fromEntries(lotFields.map((key) => [key, lot[key]])) as Partial<Lot>),
    objects: { gone: [...base.objects.keys()].filter((id) => !world.objects.has(id)), now: changed.map(kept) },
    walls: world.walls.flatMap((wall, id): [number, Wall | null][] =>
      (wall ? JSON.stringify(wall) : null) === (base.walls[id] ?? null) ? [] : [[id, wall]],
    ),
    terrain: differences(world.terrain, base.terrain),
    floor: differences(world.floor, base.floor),
    nextId: world.nextId,
    services: game.services
      .filter(({ done }) => !done)
      .map(({ kind, at, lot, amount, who }) => ({
        kind,
        at,
        lot,
        ...(amount !== undefined && { amount }),
        ...(who !== undefined && { who }),
      })),
  };
}

/**
 * Checks only the outline. The contents of the lists, and parts such as `rels` or `terrain`, are
 * taken on trust by the loading code.
 */
export const isSavedGame = (data: unknown): data is SavedGame =>
  isRecord(data) &&
  data.version === 1 &&
  isRecord(data.game) &&
  Array.isArray(data.households) &&
  Array.isArray(data.sims) &&
  Array.isArray(data.lots) &&
  isRecord(data.objects) &&
  Array.isArray(data.walls);

function restoreWorld(world: World, data: SavedGame): void {
  for (const id of data.objects.gone) world.removeObject(id);
  // Changed objects are taken away first and placed anew below, so that the old state does not
  // stand in the way.
  for (const ob of data.objects.now) if (world.objects.has(ob.id)) world.removeObject(ob.id);
  for (const [at, value] of data.terrain) world.terrain[at] = value;
  for (const [at, value] of data.floor) world.floor[at] = value;
  const edge = (wall: Wall) => (wall.o === 'h' ? world.hwall : world.vwall);
  // First all that went, or an edge of theirs would be cleared after its new wall stands.
  for (const [id] of data.walls) {
    const old = world.walls[id];
    if (old) edge(old)[world.edgeIndex(old.o, old.x, old.y, old.lv)] = 0;
  }
  for (const [id, wall] of data.walls) {
    // Wall ids are places in this list, so gaps are filled up: with 4 entries and a wall of id 6,
    // places 4 to 6 are added before it is set.
    while (world.walls.length <= id) world.walls.push(null);
    world.walls[id] = wall;
    if (wall) edge(wall)[world.edgeIndex(wall.o, wall.x, wall.y, wall.lv)] = id;
  }
  // Id 0 is never given out, because 0 in the edge arrays means that there is no wall.
  world.freeWalls = world.walls.flatMap((wall, id) => (wall || id === 0 ? [] : [id]));
  for (const [id, lot] of data.lots.entries()) {
    Object.assign(world.lots[id]!, lot, { dirty: true });
    rezone(world.lots[id]!);
  }
  // What stands on a table comes after it.
  for (const ob of [...data.objects.now].sort(
    (a, b) => Number(a.layer === 'surf') - Number(b.layer === 'surf') || a.id - b.id,
  ))
    world.placeObject(ob.t, ob.x, ob.y, ob.r, ob);
  // Takes the higher of the two, so that a new object cannot get an id that is already in use.
  world.nextId = Math.max(world.nextId, data.nextId);
  world.computeRooms();
  world.linkVersion++;
  world.floorVersion++;
}

/** Everybody goes on with what he was doing. `town` is a new one, as it was built. */
export function fromSave(town: Town, data: SavedGame, options: Omit<GameOptions, 'town'> = {}): Game {
  // Must come before the changes are put in. Otherwise the next save would compare with the loaded
  // state and lose what had been built before.
  remember(town.world);
  restoreWorld(town.world, data);
  const game = new Game({ ...options, town });
  // Saved options win, but one the save does not know keeps the value of the new game.
  Object.assign(game, data.game, { opts: { ...game.opts, ...(data.game.opts as Opts) } });
  game.rng.state = data.rng;
  game.households = new Map(data.households.map((hh) => [hh.id, hh]));
  game.bonds.rels = new Map(data.rels);
  game.bonds.lastSoc = new Map(data.lastSoc);
  game.notes = data.notes;
  for (const { queue, ...record } of data.sims) {
    const sim = new Sim(record as Partial<Sim>);
    game.dollhome.set(sim.id, sim);
    game.enliven(sim);
  }
  // A second round, because an action may aim at a sim that comes later in the list; by now all of
  // them exist.
  for (const { id, queue } of data.sims) {
    const sim = game.dollhome.get(Number(id))!;
    if (sim.riding !== null || sim.swimming) {
      // Cars are not saved, so a rider is set down on the nearest tile he can walk on. A swimmer
      // goes back to where he got in, if that is known.
      const from = sim.swimming && sim.enterFrom ? sim.enterFrom : town.world.nearestWalkable(sim.x, sim.y, 12);
      sim.getOut();
      if (sim.swimming) sim.getUp();
      if (from) game.putAt(sim, from[0], from[1]);
    }
    if (sim.zOff) game.rescue(sim);
    sim.letGo();
    sim.veil(false);
    sim.queue = queue.flatMap((saved, at): Action[] => {
      const def = ACTS[saved.key];
      const target = find(game, saved.target);
      // An action whose kind or target is gone is dropped. One that was saved with a null target
      // had none to lose and stays.
      if (!def || (saved.target !== null && target === undefined)) return [];
      const action = new Action(game, sim, def, target, saved.opt);
      // Only the first action was under way, so only it goes on from the time already spent.
      if (at === 0 && saved.spent) action.resume(saved.spent);
      action.outfitBefore = saved.outfit;
      return [action];
    });
    // Sitting without anything to do has no action that would ever end it.
    if (sim.queue.length === 0 && sim.seatOf !== null) sim.getUp(), game.rescue(sim);
  }
  game.services = data.services ?? [];
  return game;
}
