/*
 * Tells who or what occupies a cell and what it costs to get there. grid turns the objects of a
 * level into arrays by cell and keeps them per GameState; stepCost prices one cell, stepCosts
 * many. path asks purpose what lies at the goal, searches with these prices, halts at guarded
 * cells and lets daysOf spread the steps over days. Code that moves, adds or removes an object
 * must raise `state.ver`, or the old arrays stay in use. Heroes and caravans are not in the arrays
 * and are looked up afresh.
 */
import { OBJ } from '../tables/objects.ts';
import { armyOf } from './armies.ts';
import * as Heroes from './heroes.ts';
import * as MapData from './map-data.ts';
import { find, stepLength } from './path.ts';
import { allied, isFoe } from './realm.ts';
import { reveal } from './sight.ts';
import type { Caravan, GameState, Hero, MapObject } from './types.ts';

// Who stands where, and how one gets there.

export interface Grid {
  /** Ids of objects whose entry, or whose closed cell, this is; 0 for none. */
  entry: Int32Array;
  block: Int32Array;
  /** 1 beside a wandering monster, 2 where it stands. */
  guard: Uint8Array;
}
interface Kept {
  ver: number;
  /** What stood where when the grids were made: heroes walk much more often than places change. */
  sum: number;
  levels: Map<number, Grid>;
}
/**
 * Weakly held, so a state that is no longer in use takes its arrays with it.
 */
const grids = new WeakMap<GameState, Kept>();

/**
 * A 32-bit hash over id, place and whether the object has an owner; those gone are left out. Which
 * player owns it makes no difference to the grid. A new type given to an object in place would not
 * show here.
 */
function standing({ map }: GameState): number {
  let sum = map.objs.length;
  for (const { id, gone, l, c, r, owner } of map.objs)
    if (!gone) sum = (Math.imul(sum, 31) + ((id << 18) ^ (l << 16) ^ (c << 8) ^ r ^ (owner < 0 ? 1 << 30 : 0))) | 0;
  return sum;
}

/** What stands on a level; kept until something changes. */
export function grid(state: GameState, l: number, _owner = -1): Grid {
  let found = grids.get(state);
  if (found?.ver !== state.ver) {
    const sum = standing(state);
    // The version rises for many reasons. If the places are the same, only the number is brought
    // up to date and the levels stay.
    if (found?.sum === sum) found.ver = state.ver;
    else grids.set(state, (found = { ver: state.ver, sum, levels: new Map() }));
  }
  const kept = found!.levels;
  const known = kept.get(l);
  if (known) return known;
  const { map } = state;
  const size = map.w * map.h;
  const made: Grid = { entry: new Int32Array(size), block: new Int32Array(size), guard: new Uint8Array(size) };
  for (const object of map.objs) {
    if (object.gone || object.l !== l) continue;
    const type = OBJ[object.t];
    const door = MapData.entry(object);
    for (const { c, r } of MapData.cells(object)) {
      if (!MapData.inside(map, c, r)) continue;
      const cell = MapData.idx(map, c, r);
      // The entry is left out of `block`, so that it can be the goal of a way; flat types close no
      // cell.
      if (door?.c === c && door.r === r) made.entry[cell] = object.id;
      else if (!type?.flat) made.block[cell] = object.id;
    }
    // Who travels under somebody's flag attacks nobody.
    if (type?.kind !== 'monster' || object.owner >= 0) continue;
    // `||=` leaves a 2 from a neighbouring monster as it is, and the 2 set below overrides a 1, so
    // the order of the objects does not matter.
    for (let r = object.r - 1; r <= object.r + 1; r++)
      for (let c = object.c - 1; c <= object.c + 1; c++)
        if (MapData.inside(map, c, r)) made.guard[MapData.idx(map, c, r)] ||= 1;
    if (MapData.inside(map, object.c, object.r)) made.guard[MapData.idx(map, object.c, object.r)] = 2;
  }
  kept.set(l, made);
  return made;
}

/**
 * The fallen stay in the list with their last place, hence the look at `alive`.
 */
export const heroAt = (state: GameState, l: number, c: number, r: number): Hero | null =>
  state.heroes.find((hero) => hero.alive && hero.l === l && hero.c === c && hero.r === r) ?? null;
export const caravanAt = (state: GameState, l: number, c: number, r: number): Caravan | null =>
  state.caravans.find((caravan) => caravan.l === l && caravan.c === c && caravan.r === r) ?? null;
/** An enemy hero or caravan of this hero on the cell. */
export function foeAt(state: GameState, hero: Hero, l: number, c: number, r: number): Hero | Caravan | null {
  // A hero hides a caravan on the same cell: if he is no foe the answer is null, whatever the
  // caravan is.
  const other = heroAt(state, l, c, r) ?? caravanAt(state, l, c, r);
  return other && isFoe(state, hero.owner, other.owner) ? other : null;
}

/**
 * The same rule as `guard` in the grid, the monster's own cell included, but it answers with the
 * monster itself.
 */
export const monsterNear = (state: GameState, l: number, c: number, r: number): MapObject | null =>
  state.map.objs.find(
    (object) =>
      !object.gone &&
      object.l === l &&
      OBJ[object.t]?.kind === 'monster' &&
      object.owner < 0 &&
      Math.max(Math.abs(object.c - c), Math.abs(object.r - r)) <= 1,
  ) ?? null;

/** Free ground without a guard, an entry or anybody on it. */
export const isFree = (state: GameState, l: number, c: number, r: number): boolean => {
  const { map } = state;
  if (!MapData.inside(map, c, r)) return false;
  const { entry, block, guard } = grid(state, l, -1);
  const cell = MapData.idx(map, c, r);
  return !entry[cell] && !block[cell] && !guard[cell] && !heroAt(state, l, c, r) && !caravanAt(state, l, c, r);
};

export function addHero(state: GameState, plan: Heroes.HeroPlan): Hero {
  // The new id is the length of the list, and heroes are found by `state.heroes[id]`, so nobody
  // may ever be taken out of that list.
  const { owner, hid = null, name, cls, c, r, l = 0, patrol, tag, xp, arts } = plan;
  const entry = Heroes.record({ hid });
  const hero = Heroes.init(
    {
      id: state.heroes.length,
      owner,
      hid,
      name: name ?? entry?.name ?? 'Безымянный',
      cls,
      faction: plan.faction ?? Heroes.classOf({ cls }).faction,
      c,
      r,
      l,
      army: armyOf(plan.army),
      xp: 0,
      steps: 0,
      dir: 1,
      alive: true,
    },
    plan,
  );
  if (tag) hero.tag = tag;
  if (patrol) hero.patrol = { c, r, l, rad: patrol };
  // Experience and artifacts come before daySteps, so that the steps of his first day can reckon
  // with them.
  if (xp) Heroes.addXp(hero, xp);
  for (const art of arts ?? []) Heroes.giveArt(hero, art);
  hero.steps = Heroes.daySteps(state, hero);
  state.heroes.push(hero);
  reveal(state, owner, l, c, r, Heroes.sight(hero));
  state.ver++;
  return hero;
}

// ── Steps ──

/** What entering a cell costs a hero; 0 where he cannot go. Entries count as open. */
export function stepCost(state: GameState, hero: Hero, { block }: Grid, l: number, c: number, r: number): number {
  const { map } = state;
  if (!MapData.inside(map, c, r)) return 0;
  const cell = MapData.idx(map, c, r);
  // Flying holds for the one day noted in `flyDay`. It opens closed cells only; the ground there
  // still needs a price.
  if (block[cell] && hero.flyDay !== state.day) return 0;
  const terrain = MapData.terrainAt(map, l, c, r);
  // In a boat water costs 1, ground that can be walked costs the landing, and anything else is
  // closed.
  if (hero.boat !== null) return terrain.id === 'water' ? 1 : MapData.groundCost(map, l, c, r) > 0 ? landing : 0;
  const ground = MapData.groundCost(map, l, c, r);
  // A price of his own replaces that of the ground, even where the ground is closed to others.
  const own = Heroes.overGround(state, hero, terrain.id);
  if (own > 0) return own;
  // Closed ground leaves here as 0, before the skill can touch it. Below, only the part above 1
  // shrinks: ground of 1.5 with a skill of 0.5 costs 1.25.
  if (ground <= 1) return ground;
  return 1 + (ground - 1) * (1 - Heroes.skillVal(hero, 'pathfinding'));
}
/** Going ashore takes time. */
const landing = 5;

/** The same for whoever asks for many cells: what one kind of ground costs is reckoned once. */
export function stepCosts(state: GameState, hero: Hero, ground: Grid, l: number): (cell: number) => number {
  const { map } = state;
  const [terrain, road] = [map.ter[l]!, map.road[l]!];
  // Read once, and the prices are kept, so the returned function is good only until the hero's
  // day, boat or skills change. Make a new one for each search.
  const mayFly = hero.flyDay === state.day;
  const known: number[] = [];
  const open: Grid = { ...ground, block: none(ground.block.length) };
  return (cell) => {
    if (ground.block[cell] && !mayFly) return 0;
    // Terrain 3 with road 2 gives key 50; keys stay distinct while road codes are below 16. A
    // price of 0 is kept as well, since `??=` fills only what is missing. Whether a cell is
    // blocked differs within one kind, so that is asked first.
    const kind = terrain[cell]! * 16 + road[cell]!;
    return (known[kind] ??= stepCost(state, hero, open, l, cell % map.w, Math.floor(cell / map.w)));
  };
}
let empty = new Int32Array();
/**
 * One array of zeros shared by all callers and replaced when the size changes; nobody may write to
 * it.
 */
const none = (size: number): Int32Array => (empty.length === size ? empty : (empty = new Int32Array(size)));

export type WayKind = 'attack' | 'duel' | 'caravan' | 'visit' | 'meet' | 'walk';
export interface PlannedWay {
  steps: { c: number; r: number; day: number }[];
  kind: WayKind;
  target: MapObject | Hero | Caravan | null;
  /** The hero stands beside the target already. */
  here: boolean;
}

/** Whom or what one would find on a cell. */
function purpose(state: GameState, hero: Hero, c: number, r: number): Pick<PlannedWay, 'kind' | 'target'> {
  // Heroes come before caravans, and these before objects. A caravan that is no foe is passed
  // over, and the answer is what lies beneath it.
  const other = heroAt(state, hero.l, c, r);
  if (other && other !== hero) return { kind: isFoe(state, hero.owner, other.owner) ? 'duel' : 'meet', target: other };
  const caravan = caravanAt(state, hero.l, c, r);
  if (caravan && isFoe(state, hero.owner, caravan.owner)) return { kind: 'caravan', target: caravan };
  const id = grid(state, hero.l, hero.owner).entry[MapData.idx(state.map, c, r)];
  const object = id ? (state.map.objs.find((one) => one.id === id) ?? null) : null;
  if (!object) return { kind: 'walk', target: null };
  return { kind: OBJ[object.t]?.kind === 'monster' ? 'attack' : 'visit', target: object };
}
/**
 * Targets whose cell one does not step on: the way ends beside them.
 */
const isKeptOut = (kind: WayKind) => kind !== 'walk' && kind !== 'visit';

export interface WayOptions {
  /** Ground that the player has never seen may be walked, too: for the computer. */
  knowsAll?: boolean;
}

/** A planned way, with the day on which each step is taken; nothing when no way leads there. */
export function path(
  state: GameState,
  hero: Hero,
  c: number,
  r: number,
  { knowsAll = false }: WayOptions = {},
): PlannedWay | null {
  const { map } = state;
  const { l } = hero;
  if (!MapData.inside(map, c, r) || (hero.c === c && hero.r === r)) return null;
  const what = purpose(state, hero, c, r);
  const here = Math.max(Math.abs(c - hero.c), Math.abs(r - hero.r)) === 1;
  if (here && isKeptOut(what.kind)) return { steps: [], ...what, here };
  const ground = grid(state, l, hero.owner);
  const seen = state.players[hero.owner]?.seen[l];
  const goal = MapData.idx(map, c, r);
  const start = MapData.idx(map, hero.c, hero.r);
  // Living heroes and caravans close their cells, except the goal, which may be one of them.
  const taken = new Set<number>();
  for (const other of state.heroes)
    if (other.alive && other !== hero && other.l === l) taken.add(MapData.idx(map, other.c, other.r));
  for (const other of state.caravans) if (other.l === l) taken.add(MapData.idx(map, other.c, other.r));
  const prices = stepCosts(state, hero, ground, l);
  const isBoat = (cell: number) => hero.boat === null && isBoatAt(state, l, cell, map.w);
  const cost = (cell: number): number => {
    // A cost of 0 closes a cell to the search. Entries are closed unless they are the goal, so no
    // way leads through a place in passing.
    if (cell !== goal && (taken.has(cell) || ground.entry[cell])) return 0;
    if (!knowsAll && seen && !seen[cell]) return 0;
    // The goal may itself be closed to walkers, so it gets a price of 1 to be reachable at all.
    // Where one stops beside the target, its cell is cut off again below.
    if (cell === goal && (isKeptOut(what.kind) || isBoat(cell))) return 1;
    return prices(cell);
  };
  // A guard lets nobody past: a way may only end beside it, or lead to the guard itself.
  const isBeside = (cell: number) =>
    Math.max(Math.abs((cell % map.w) - c), Math.abs(Math.floor(cell / map.w) - r)) <= 1;
  // Near the monster under attack the halt is lifted, or its own ring would end the way before its
  // cell.
  const stop = (cell: number) => ground.guard[cell] === 1 && !(what.kind === 'attack' && isBeside(cell));
  const found = find(map.w, map.h, start, new Set([goal]), cost, stop);
  if (!found) return null;
  const cells = isKeptOut(what.kind) ? found.cells.slice(0, -1) : found.cells;
  return { steps: daysOf(state, hero, start, cells, cost), ...what, here: cells.length === 0 };
}

/**
 * Goes through all objects, so path asks it about the goal only.
 */
const isBoatAt = (state: GameState, l: number, cell: number, w: number) =>
  state.map.objs.some(
    (object) => object.t === 'boat' && !object.gone && object.l === l && object.r * w + object.c === cell,
  );

function daysOf(
  state: GameState,
  hero: Hero,
  start: number,
  cells: readonly number[],
  cost: (cell: number) => number,
): PlannedWay['steps'] {
  const { w } = state.map;
  const whole = Heroes.daySteps(state, hero);
  // Today's rest is used first. With 4 left, 10 a day and steps of 1.5, two steps fit today; the
  // third finds only 1, so it falls on day 1 and leaves 8.5. The unused 1 is lost.
  let left = hero.steps;
  let day = 0;
  let from = start;
  return cells.map((cell) => {
    const price = cost(cell) * stepLength(from, cell, w);
    // The margin forgives rounding in slanting steps. A step dearer than a whole day takes just
    // one new day and leaves less than 0, so the next step opens another.
    if (price > left + 1e-9) {
      day++;
      left = whole;
    }
    left -= price;
    from = cell;
    return { c: cell % w, r: Math.floor(cell / w), day };
  });
}

/** What a step to a neighbour costs, aslant or not. */
export function priceOf(state: GameState, hero: Hero, c: number, r: number): number {
  // A boat's cell costs 1 to board, as path reckons for its goal, whatever stepCost would say of
  // it.
  const isBoarding = hero.boat === null && isBoatAt(state, hero.l, MapData.idx(state.map, c, r), state.map.w);
  const cost = isBoarding ? 1 : stepCost(state, hero, grid(state, hero.l, hero.owner), hero.l, c, r);
  // The distance is not checked, so the cell must be a neighbour. A cost of 2 aslant comes to
  // about 2.83.
  return cost * (c !== hero.c && r !== hero.r ? Math.SQRT2 : 1);
}
export const isFriend = (state: GameState, a: number, b: number): boolean => a === b || allied(state, a, b);
