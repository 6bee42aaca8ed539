/*
 * Puts objects, guards, towns and roads onto the zones once the passes are cut. A candidate place
 * is tested against per-level grids for solid ground, doors, guards, roads and reserved ways, and
 * each placement marks those same grids, so the order of calls decides what still fits. Doors
 * leave anchor cells in their zone, and a later object is refused if it would cut these off from
 * one another. Roads tie passes and doors to one hub per zone, which is the town's if there is
 * one. Where something indispensable finds no room, the attempt is abandoned by an exception.
 */
import * as MapData from '../../rules/map-data.ts';
import * as MapFile from '../../rules/map-file.ts';
import { find } from '../../rules/path.ts';
import type { FactionId, MapDocument, MapObject, Mood, StackPlan } from '../../rules/types.ts';
import { FACTIONS } from '../../tables/factions.ts';
import { OBJ } from '../../tables/objects.ts';
import { UNITS, unitsOf } from '../../tables/units.ts';
import { around, type Generator, giveUp, isIsland, type Pass, type Zone } from './record.ts';
import { type Guard, guardOf, passValue } from './worth.ts';

const columnOf = (g: Generator, cell: number) => cell % g.w;
const rowOf = (g: Generator, cell: number) => Math.floor(cell / g.w);
/**
 * `firm` is settled only after all passes are cut, so nothing that asks this may run earlier.
 */
const closed = (g: Generator, l: number, cell: number) => g.solid[l]![cell] === 1 || g.firm[l]![cell] === 0;

/** Ground of the zone that is still free to be built on. */
export const openCell = (g: Generator, zone: Zone, cell: number): boolean =>
  g.zone[zone.l]![cell] === zone.id &&
  !g.border[zone.l]![cell] &&
  !g.keep[zone.l]![cell] &&
  !g.sea[zone.l]![cell] &&
  !closed(g, zone.l, cell);

export function spawn(
  g: Generator,
  zone: Zone,
  t: string,
  c: number,
  r: number,
  extra: Partial<MapObject> = {},
): MapObject {
  const { l } = zone;
  // `extra` is spread last, so a caller can replace the neutral owner -1.
  const object = MapData.add(g.M, { t, c, r, l, owner: -1, ...extra });
  for (const cell of MapData.cells(object)) g.solid[l]![MapData.idx(g.M, cell.c, cell.r)] = 1;
  const door = MapData.entry(object);
  if (door) {
    const cell = MapData.idx(g.M, door.c, door.r);
    // The entry and the cell below it both carry the object's id. Other code reads any nonzero
    // value here as taken: no building may cover it and no foreign guard may stand beside it.
    g.door[l]![cell] = object.id;
    if (door.r + 1 < g.w) {
      g.door[l]![cell + g.w] = object.id;
      // The cell in front of the door becomes an anchor, which keepsWay holds reachable when later
      // things are placed.
      zone.anchors.push(cell + g.w);
    }
  }
  g.home.set(object.id, zone.id);
  return object;
}

/** Whether a guard there would hold no road, no way and nobody else's door. */
export function zocClean(g: Generator, l: number, c: number, r: number, allowed: readonly number[]): boolean {
  // Looks at the guard's own cell and the eight around it. `allowed` names door cells the guard
  // may cover, namely those of the object it watches.
  for (let y = r - 1; y <= r + 1; y++)
    for (let x = c - 1; x <= c + 1; x++) {
      if (!MapData.inside(g.M, x, y)) continue;
      const cell = MapData.idx(g.M, x, y);
      if (g.M.road[l]![cell] || g.keep[l]![cell]) return false;
      if (g.door[l]![cell] && !allowed.includes(cell)) return false;
    }
  return true;
}

/** Cells beside a guard are not built on, or nobody could pass. */
const markZoc = (g: Generator, l: number, cell: number): void => {
  // Only the guard's own cell is marked. The cells beside it stay free of buildings because fits
  // looks for `mob` in a ring around every footprint.
  g.mob[l]![cell] = 1;
  g.solid[l]![cell] = 1;
};
const standGuard = (
  g: Generator,
  zone: Zone,
  cell: number,
  { unit, count }: Guard,
  mood: Mood,
  share = 3,
): MapObject => {
  const mob = MapData.add(g.M, {
    t: 'monster',
    c: columnOf(g, cell),
    r: rowOf(g, cell),
    l: zone.l,
    owner: -1,
    unit,
    count,
    max: share * count,
    mood,
  });
  g.home.set(mob.id, zone.id);
  markZoc(g, zone.l, cell);
  return mob;
};

/**
 * Offsets from the door, in order of preference. From each of them the cell below the door is at
 * most one step away, so the approach is always held.
 */
const spots = [
  [0, 1],
  [-1, 1],
  [1, 1],
  [-1, 2],
  [1, 2],
  [0, 2],
] as const;
export function guardSpot(g: Generator, zone: Zone, t: string, c: number, r: number): number | null {
  const { l } = zone;
  const door = MapData.entry({ t, c, r });
  if (!door) return null;
  const entry = MapData.idx(g.M, door.c, door.r);
  const allowed = [entry, entry + g.w];
  // placeNear asks for a guard's cell before the object exists, when its footprint is not yet
  // solid, so the footprint has to be excluded by hand.
  const foot = MapData.cells({ t, c, r });
  for (const [dc, dr] of spots) {
    const [x, y] = [door.c + dc, door.r + dr];
    if (!MapData.inside(g.M, x, y) || foot.some((cell) => cell.c === x && cell.r === y)) continue;
    const cell = MapData.idx(g.M, x, y);
    if (!openCell(g, zone, cell) || g.M.road[l]![cell] || (g.door[l]![cell] && !allowed.includes(cell))) continue;
    if (zocClean(g, l, x, y, allowed)) return cell;
  }
  return null;
}
export function guardObject(g: Generator, zone: Zone, object: MapObject, guard: Guard, mood: Mood = 'hostile'): void {
  const cell = guardSpot(g, zone, object.t, object.c, object.r);
  // giveUp throws, so an object is never left unguarded in silence. Choosing its place with
  // `guarded` set makes sure a cell existed at the time of placing.
  if (cell === null) giveUp('нет места для охраны перехода');
  else standGuard(g, zone, cell, guard, mood);
}

/** Room for a thing, with a free rim, so that one can walk around it. */
function fits(g: Generator, zone: Zone, t: string, c: number, r: number): boolean {
  const { l } = zone;
  const [w, h] = OBJ[t]!.foot;
  // Keeps one cell of map on every side. The loops below compute y * g.w + x without a bounds
  // check and would otherwise wrap into a neighbouring row.
  if (c < 1 || r < 1 || c + w >= g.w || r + h >= g.w) return false;
  for (let y = r; y < r + h; y++)
    for (let x = c; x < c + w; x++) {
      const cell = y * g.w + x;
      if (!openCell(g, zone, cell) || g.door[l]![cell] || g.M.road[l]![cell]) return false;
    }
  for (let y = r - 1; y <= r + h; y++) for (let x = c - 1; x <= c + w; x++) if (g.mob[l]![y * g.w + x]) return false;
  const door = MapData.entry({ t, c, r });
  if (!door) return true;
  // Three cells in front of the door must be walkable, not just the one below it.
  for (const dc of [-1, 0, 1]) {
    const cell = (door.r + 1) * g.w + door.c + dc;
    if (g.solid[l]![cell] || closed(g, l, cell)) return false;
  }
  return true;
}

/** Whoever can walk around a thing loses nothing by it. */
function isLoose(g: Generator, zone: Zone, t: string, c: number, r: number): boolean {
  // A cheap test that spares keepsWay its flood fill: if the whole ring around the footprint is
  // open, the thing cannot cut anything in two.
  const [w, h] = OBJ[t]!.foot;
  for (let y = r - 1; y <= r + h; y++)
    for (let x = c - 1; x <= c + w; x++) {
      const isRim = y < r || y === r + h || x < c || x === c + w;
      if (isRim && (x < 0 || y < 0 || x >= g.w || y >= g.w || closed(g, zone.l, y * g.w + x))) return false;
    }
  return true;
}

/** Whether everything that was reached before would still be reached. */
function keepsWay(g: Generator, zone: Zone, t: string, c: number, r: number): boolean {
  if (isLoose(g, zone, t, c, r)) return true;
  const { l } = zone;
  const taken = new Set(MapData.cells({ t, c, r }).map((cell) => MapData.idx(g.M, cell.c, cell.r)));
  // Collects what has to stay connected: earlier doors, the hub and the new object's own approach.
  // The fill starts at the first of these and must reach all the others.
  const goals = [...zone.anchors, ...(zone.hub === null ? [] : [zone.hub])].filter((cell) => !taken.has(cell));
  const door = MapData.entry({ t, c, r });
  if (door) goals.push((door.r + 1) * g.w + door.c);
  const from = goals[0];
  if (from === undefined) return true;
  const left = new Set(goals);
  const seen = new Uint8Array(g.w * g.w);
  // The planned footprint is marked as seen, so the fill treats it as a wall. If it plugs the only
  // gap between two anchors, the second stays in `left` and the place is refused.
  for (const cell of taken) seen[cell] = 1;
  seen[from] = 1;
  const stack = [from];
  left.delete(from);
  while (stack.length > 0 && left.size > 0) {
    const cell = stack.pop()!;
    around(g.w, cell, (next) => {
      // The fill stays inside the zone, so a detour through a neighbour does not count.
      if (seen[next] || closed(g, l, next) || g.zone[l]![next] !== zone.id) return;
      seen[next] = 1;
      left.delete(next);
      stack.push(next);
    });
  }
  return left.size === 0;
}

export interface Near {
  shore?: boolean;
  guarded?: boolean;
  aim?: readonly [number, number];
  /** Not nearer to the aim than that. */
  least?: number;
}
export function placeNear(
  g: Generator,
  zone: Zone,
  t: string,
  extra: Partial<MapObject> = {},
  { shore = false, guarded = false, aim = [zone.cx, zone.cy], least = 0 }: Near = {},
): MapObject | null {
  // Candidates are cells for the entry, not for the top left corner. With an entry at [1, 2], cell
  // (10, 12) puts the corner at (9, 10).
  const offset = OBJ[t]!.entry ?? [0, 0];
  const away = (cell: number) => Math.hypot(columnOf(g, cell) - aim[0], rowOf(g, cell) - aim[1]);
  const order = zone.all
    .map((cell) => [cell, away(cell)] as const)
    .filter(([, distance]) => distance >= least)
    .sort((a, b) => a[1] - b[1]);
  // Counts only refusals by keepsWay, the costliest check and therefore the last. The 14th ends
  // the search, except for a town, which goes on through all cells.
  let patience = 14;
  for (const [cell] of order) {
    const [c, r] = [columnOf(g, cell) - offset[0], rowOf(g, cell) - offset[1]];
    if (!fits(g, zone, t, c, r)) continue;
    if (shore && nearWater(g, zone.l, columnOf(g, cell), rowOf(g, cell), 3) === null) continue;
    if (guarded && guardSpot(g, zone, t, c, r) === null) continue;
    if (!keepsWay(g, zone, t, c, r)) {
      if (--patience === 0 && t !== 'town') return null;
      continue;
    }
    return spawn(g, zone, t, c, r, extra);
  }
  return null;
}

const hasLand = (g: Generator, l: number, cell: number): boolean => {
  let isFound = false;
  around(g.w, cell, (next, isSlant) => {
    // Diagonal neighbours do not count: land must lie straight beside the water.
    if (!isSlant && !g.sea[l]![next] && !closed(g, l, next)) isFound = true;
  });
  return isFound;
};
export function nearWater(g: Generator, l: number, c: number, r: number, radius: number): number | null {
  // Finds the nearest open water cell with land beside it. The search area is a square, so with
  // radius 3 a corner 4.2 cells away still qualifies. On a tie the first one in row order wins.
  let best: number | null = null;
  let nearest = Number.POSITIVE_INFINITY;
  for (let y = r - radius; y <= r + radius; y++)
    for (let x = c - radius; x <= c + radius; x++) {
      if (!MapData.inside(g.M, x, y)) continue;
      const cell = MapData.idx(g.M, x, y);
      if (!g.sea[l]![cell] || g.solid[l]![cell] || !MapData.isWater(g.M, l, x, y) || !hasLand(g, l, cell)) continue;
      const away = Math.hypot(x - c, y - r);
      if (away < nearest) [nearest, best] = [away, cell];
    }
  return best;
}
/** Where a boat waits for a dock. */
export function shoreCell(g: Generator, zone: Zone, dock: number): number | null {
  // A level may have no zone of its own for the sea; then only water inside the zone itself is
  // searched.
  const sea = g.zones.find((one) => one.sea && one.l === zone.l);
  const away = (cell: number) => Math.hypot(columnOf(g, cell) - columnOf(g, dock), rowOf(g, cell) - rowOf(g, dock));
  const touches = (cell: number) => {
    let isFound = false;
    around(g.w, cell, (next, isSlant) => {
      if (!isSlant && openCell(g, zone, next)) isFound = true;
    });
    return isFound;
  };
  // The nearest fitting water cell wins, or null if there is none. The lower limit of 2 rules out
  // all eight neighbours of the dock, as a diagonal one is only 1.41 away.
  return (
    [...zone.all, ...(sea?.all ?? [])]
      .filter(
        (cell) =>
          g.sea[zone.l]![cell] === 1 &&
          !g.solid[zone.l]![cell] &&
          !g.door[zone.l]![cell] &&
          MapData.isWater(g.M, zone.l, columnOf(g, cell), rowOf(g, cell)) &&
          away(cell) >= 2 &&
          away(cell) < 14 &&
          touches(cell),
      )
      .sort((a, b) => away(a) - away(b))[0] ?? null
  );
}

// ── Towns ──

const startBuilt = ['hall1', 'fort1', 'tavern', 'dwell1', 'dwell2'];
/**
 * Indexed by tier, and added to `startBuilt` for towns without an owner.
 */
const laterBuilt: readonly (readonly string[])[] = [
  [],
  ['dwell3'],
  ['dwell3', 'market', 'hall2'],
  ['dwell3', 'market', 'hall2', 'fort2', 'dwell4'],
];
/**
 * Share by which a home town is pushed away from the middle of the map. On a side of 96, a zone
 * centred on column 28 aims at 28 + (28 - 48) * 0.22 = 23.6.
 */
const outwards = 0.22;

export function townName(g: Generator, faction: FactionId): string {
  const used = new Set(g.M.objs.map(({ name }) => name));
  const free = FACTIONS[faction].towns.filter((name) => !used.has(name));
  // With no unused name left, the index finds nothing and the faction's first name is taken with a
  // number behind it. The random draw happens either way.
  return free[Math.floor(g.rng() * free.length)] ?? `${FACTIONS[faction].towns[0]} ${g.M.next}`;
}
function garrisonFor(g: Generator, faction: FactionId, tier: number): StackPlan[] {
  // Tier 1 gets two stacks, higher tiers three. Each stack has the full budget to itself: at tier
  // 2 and power 1 that is 2300, or 23 units costing 100 each.
  return [1, 2, 3].slice(0, 1 + tier).map((of) => {
    const [unit] = unitsOf(faction)[of - 1]!;
    return { unit, count: Math.max(1, Math.round(((900 + 700 * tier) * g.power) / UNITS[unit]!.cost)) };
  });
}

/** Who stays at home while the first hero rides out. */
const watchOf = (faction: FactionId): MapObject['garrison'] =>
  unitsOf(faction)
    .slice(0, 2)
    .map(([unit]) => ({ unit, count: Math.round(800 / UNITS[unit]!.cost), stars: 0, vet: 0 }));

export function placeTown(g: Generator, zone: Zone, faction: FactionId, owner: number): MapObject {
  const tier = Math.max(1, zone.tier);
  // `startBuilt` is copied because the branch below pushes into the list, which would otherwise
  // grow for every later town.
  const extra: Partial<MapObject> = { faction, owner, name: townName(g, faction), built: [...startBuilt] };
  if (owner >= 0) extra.garrison = watchOf(faction);
  else {
    extra.built!.push(...laterBuilt[Math.min(3, tier)]!);
    extra.garrison = garrisonFor(g, faction, tier).map((stack) => ({ stars: 0, vet: 0, ...stack }));
  }
  const half = g.w / 2;
  const aim =
    owner >= 0 && !isIsland(zone)
      ? ([zone.cx + (zone.cx - half) * outwards, zone.cy + (zone.cy - half) * outwards] as const)
      : ([zone.cx, zone.cy] as const);
  const town = placeNear(g, zone, 'town', extra, { aim });
  if (!town) return giveUp(`нет места для города в зоне ${zone.proto}`);
  zone.townObj = town;
  // hubOf returns this cell from now on, so the zone's roads start at the town. Placing the town
  // after a hub was chosen would replace that hub.
  zone.hub = (town.r + 3) * g.w + town.c + 2;
  return town;
}

// ── Passes, hubs and roads ──

export function passGuards(g: Generator, passes: readonly Pass[]): void {
  for (const pass of passes) {
    const { a, b, mid } = pass;
    const isHome = a.cls === 'start' || b.cls === 'start';
    // A pass at a player's home is capped at tier 2: a start of tier 1 beside a middle of tier 3
    // gets 2, not 3, and so no fierce guard.
    const tier = Math.min(isHome ? 2 : 3, Math.max(a.tier, b.tier));
    const guard = guardOf(g, passValue[tier]!, a.base, tier);
    pass.guard = standGuard(g, a, mid, guard, tier === 3 ? 'fierce' : 'hostile', 2).id;
  }
}

export function hubOf(g: Generator, zone: Zone): number {
  if (zone.hub !== null) return zone.hub;
  const away = (cell: number) => Math.hypot(columnOf(g, cell) - zone.cx, rowOf(g, cell) - zone.cy);
  const free = zone.all.filter((cell) => openCell(g, zone, cell) && !g.door[zone.l]![cell]);
  const hub = free.reduce<number | null>(
    (best, cell) => (best === null || away(cell) < away(best) ? cell : best),
    null,
  );
  if (hub === null) return giveUp(`пустая зона ${zone.proto}`);
  // -1 is no object's id, but being nonzero it keeps buildings off the hub and guards away from
  // it.
  g.door[zone.l]![hub] = -1;
  zone.hub = hub;
  return hub;
}

export function roadTo(g: Generator, zone: Zone, from: number, to: number, kind: number): void {
  if (from === to) return;
  const { l } = zone;
  const cost = (cell: number) => {
    // Must come first: the ends of a pass lie on kept ground, which the next line would price at
    // 0.
    if (cell === from || cell === to) return 1;
    if (closed(g, l, cell) || g.keep[l]![cell]) return 0;
    // Existing road is cheaper, so new roads tend to merge with it: ten road cells cost 7, as much
    // as seven bare ones.
    return g.M.road[l]![cell] ? 0.7 : 1;
  };
  const found = find(g.w, g.w, from, new Set([to]), cost, undefined, 0.7);
  // Cells that already have a road keep their kind, so whichever road is laid first decides. If no
  // route is found, nothing is drawn.
  for (const cell of found ? [from, ...found.cells] : []) g.M.road[l]![cell] ||= kind;
}
const roadKind = (tier: number) => (tier >= 3 ? 3 : tier === 2 ? 2 : 1);

export function layRoads(g: Generator, passes: readonly Pass[]): void {
  // Roads to passes come before those to doors, so the better kinds are in place when the plain
  // tracks join them.
  for (const { a, b, path } of passes) {
    const kind = roadKind(Math.max(a.tier, b.tier));
    roadTo(g, a, hubOf(g, a), path[0]!, kind);
    roadTo(g, b, hubOf(g, b), path.at(-1)!, kind);
    // The stretch inside the pass is drawn directly, since roadTo does not route across kept
    // cells.
    for (const cell of path) g.M.road[a.l]![cell] ||= kind;
  }
  for (const zone of g.zones)
    for (const object of zone.doors) {
      const door = MapData.entry(object)!;
      roadTo(g, zone, hubOf(g, zone), (door.r + 1) * g.w + door.c, 1);
    }
}

/** What nobody can come to is taken away, unless a player would miss it. */
export function cull(g: Generator, document: MapDocument): void {
  const lost = MapFile.unreached(document);
  const isVital = ({ id, t }: MapObject) =>
    t === 'town' || t === 'shipyard' || OBJ[t]?.kind === 'portal' || g.zones[g.home.get(id) ?? -1]?.cls === 'start';
  // All or nothing: a single vital object among the lost ones leaves the others standing too.
  if (lost.some(isVital)) return;
  const ids = new Set(lost.map(({ id }) => id));
  // Only the object list shrinks; the marks in `solid` and `door` remain.
  g.M.objs = g.M.objs.filter(({ id }) => !ids.has(id));
}
