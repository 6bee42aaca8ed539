/*
 * Makes, saves, loads, edits and checks map documents. What `write` turns into text comes back
 * through `read`, which throws on a grid, object or hero that does not fit and mends or drops
 * smaller things. The brushes and `place` change the map at once; `whyNot` only answers, and
 * `place` does not ask it, so a caller who cares must ask first. `check` joins tests of seats,
 * owners and events with a walk over the map from the players' towns and heroes.
 */
import { fromBase64, pack, toBase64, unpack } from '#lib/packed.ts';
import { isRecord } from '#lib/records.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { PLAYER_COLORS } from '../tables/constants.ts';
import { FIELDS, RIVERS, ROADS, TERRAIN_INDEX, TERRAINS } from '../tables/grounds.ts';
import { OBJ } from '../tables/objects.ts';
import { UNITS } from '../tables/units.ts';
import * as MapData from './map-data.ts';
import type { Goals, Layer, LayerName, MapDocument, MapObject, PlacedHero, Seat, WorldMap } from './types.ts';

export { fromBase64, toBase64 };

// Documents of maps: blank ones, files, brushes, and what can be reached on foot.

const marker = 'Realmhold 98 map';
/**
 * `write` stamps files with this number and `read` refuses higher ones, so raising it shuts new
 * files out of programs that still have the lower number.
 */
const version = 1;
const most = { side: 256, players: 8 };

export const defaultGoals = (): Goals => ({ win: [{ kind: 'defeat' }], lose: [{ kind: 'all' }] });

export interface BlankOptions {
  w?: number;
  h?: number;
  levels?: number;
  fill?: string;
  players?: number;
  name?: string;
  about?: string;
}

export function blank(options: BlankOptions = {}): MapDocument {
  // A height left out follows the width: `{ w: 64 }` gives a map of 64 by 64.
  const { w = 48, h = w, levels = 1, fill: ground = 'meadow', players = 2, name = 'Новая карта', about = '' } = options;
  const map = MapData.create(w, h, [ground, 'cave'].slice(0, levels));
  // The slice above settles how many levels are made; the second is then wholly covered with rock,
  // so nothing of its 'cave' ground remains until somebody paints it.
  if (levels > 1) map.ter[1]!.fill(TERRAIN_INDEX.rock!);
  return {
    name,
    about,
    map,
    players: Array.from({ length: players }, (_, team): Seat => ({ who: 'both', factions: [], team, town: null })),
    goals: defaultGoals(),
    heroes: [],
    events: [],
    scenes: '',
  };
}

/** What a painter of maps has made becomes a document: its towns get a people, a name and their first buildings. */
export function fromMade(
  { name, about }: { name: string; about: string },
  { M, starts }: { M: WorldMap; starts: readonly { town: MapObject }[] },
): MapDocument {
  // Changes the town objects it was given and puts `M` itself into the document, without a copy.
  // Seats 0, 3 and 6 get 'league', the others 'barrows'.
  starts.forEach(({ town }, index) => {
    Object.assign(town, {
      faction: index % 3 === 0 ? 'league' : 'barrows',
      name: `Город игрока ${index + 1}`,
      built: ['hall1', 'fort1', 'tavern', 'dwell1', 'dwell2'],
    });
  });
  return {
    name,
    about,
    map: M,
    players: starts.map(({ town }, team) => ({ who: 'both', factions: [], team, town: town.id, auto: true })),
    goals: M.goals ?? defaultGoals(),
    heroes: [],
    events: [],
    scenes: '',
  };
}

// ── Files ──

export function write(document: MapDocument): string {
  const { map } = document;
  // A missing list of layers is written as an empty one, which `read` takes as all zeros for every
  // layer but the ground.
  const layers = (list: readonly Layer[] | undefined) => (list ?? []).map((cells) => pack(cells, 8));
  return JSON.stringify({
    game: marker,
    v: version,
    name: document.name,
    about: document.about ?? '',
    w: map.w,
    h: map.h,
    levels: map.levels,
    players: document.players,
    goals: document.goals,
    forbid: map.forbid ?? [],
    heart: map.heart ?? null,
    next: map.next,
    ter: layers(map.ter),
    road: layers(map.road),
    river: layers(map.river),
    over: layers(map.over),
    objs: map.objs,
    heroes: document.heroes ?? [],
    events: document.events ?? [],
    scenes: document.scenes ?? '',
  });
}

/**
 * The type `never` lets `return fail(...)` stand in a function of any return type, and lets the
 * compiler narrow the tested values in the lines after it.
 */
const fail = (why: string): never => {
  throw new Error(why);
};
const text = (value: unknown): string => (typeof value === 'string' ? value : '');
/**
 * Both bounds are allowed. Strings, fractions and NaN fail, so a value that passes can be used as
 * a number without more tests.
 */
const whole = (value: unknown, from: number, to: number): value is number =>
  Number.isInteger(value) && (value as number) >= from && (value as number) <= to;
/**
 * Entries that are not records vanish silently, and something that is no list becomes an empty
 * one. Lists that must not be empty need their own test, as the players have.
 */
const records = (value: unknown): Record<string, unknown>[] => (Array.isArray(value) ? value.filter(isRecord) : []);

/**
 * A cell holds an index into one of these tables, so the table's length is the limit for the
 * values of its layer.
 */
const kinds: Readonly<Record<LayerName, readonly unknown[]>> = {
  ter: TERRAINS,
  road: ROADS,
  river: RIVERS,
  over: FIELDS,
};

/** Reads a file of anybody's making: every layer, place, key and id is looked at before the game trusts it. */
export function read(source: string): MapDocument {
  const file: unknown = JSON.parse(source);
  if (!isRecord(file) || file.game !== marker) return fail('not a Realmhold 98 map');
  if (!whole(file.v, 1, 1e6)) return fail('damaged map');
  if (file.v > version) return fail('map from a newer version');
  const { w, h, levels } = file;
  // The size must be tested before any layer is read, because w * h sets how many cells are made:
  // at most 256 by 256 on each of two levels.
  if (!whole(w, 8, most.side) || !whole(h, 8, most.side) || !whole(levels, 1, 2)) return fail('damaged map size');

  const layers = (name: LayerName): Layer[] => {
    const packed = file[name];
    const list = Array.isArray(packed) ? packed : fail(`damaged ${name}`);
    // An empty list stands for a layer of zeros on each level. The ground may not be left out like
    // this.
    if (list.length === 0 && name !== 'ter')
      return Array.from({ length: levels }, () => new Array<number>(w * h).fill(0));
    if (list.length !== levels) return fail(`damaged ${name}`);
    return list.map((one) => {
      // The expected number of cells goes along, and one index past the end of the table is enough
      // to refuse the whole file. The spread turns the result into a plain array, as the other
      // layers are.
      const cells = unpack(one, w * h, 8);
      if (!cells || cells.some((cell) => cell >= kinds[name].length)) return fail(`damaged ${name}`);
      return [...cells];
    });
  };

  // Objects may hang over the edge, so places up to 8 cells outside pass: on a map 48 wide,
  // columns from -8 to 56. Code that goes from a place to a cell still has to ask
  // `MapData.inside`. A missing level counts as 0.
  const place = (one: Record<string, unknown>) =>
    whole(one.c, -8, w + 8) && whole(one.r, -8, h + 8) && whole(one.l ?? 0, 0, levels - 1);
  const ids = new Set<number>();
  const objs = records(file.objs).map((one): MapObject => {
    // `hasOwn` matters here: a plain lookup would also find inherited names such as 'toString'.
    const known = typeof one.t === 'string' && Object.hasOwn(OBJ, one.t) && place(one);
    // Ids must be unique, as links, seats and lookups go by them. An owner is -1 for nobody or a
    // seat from 0 to 7; whether that seat is taken is left to `check`.
    if (!known || !whole(one.id, 1, 1e9) || ids.has(one.id) || !whole(one.owner, -1, most.players - 1))
      return fail('damaged object');
    if (one.unit !== undefined && !Object.hasOwn(UNITS, text(one.unit))) return fail('unknown creature');
    if (one.art !== undefined && !Object.hasOwn(ARTIFACTS, text(one.art))) return fail('unknown artifact');
    ids.add(one.id);
    return { ...one, l: one.l ?? 0 } as unknown as MapObject;
  });

  const players = records(file.players).slice(0, most.players) as unknown as Seat[];
  if (players.length === 0) return fail('no players');
  const heroes = records(file.heroes);
  // Unlike objects, heroes must belong to a seat that exists, counted after the list of players
  // was cut to 8.
  if (!heroes.every((one) => place(one) && whole(one.owner, 0, players.length - 1))) return fail('damaged hero');
  const goals = isRecord(file.goals) ? file.goals : {};
  // A damaged heart is dropped and does not spoil the file.
  const heart = isRecord(file.heart) && place(file.heart) ? file.heart : null;
  // `next` is lifted above the highest id, so that `MapData.add` cannot give one out twice: ids 3
  // and 9 with a stored 5 make it 10. A seat whose town is not among the objects gets null, a team
  // out of range becomes the seat's own number, and any `who` but 'ai' becomes 'both'. Missing
  // goals become empty lists, not the default ones.
  return {
    name: text(file.name),
    about: text(file.about),
    map: {
      w,
      h,
      levels,
      ter: layers('ter'),
      road: layers('road'),
      river: layers('river'),
      over: layers('over'),
      objs,
      next: Math.max(whole(file.next, 1, 1e9) ? file.next : 1, 1 + Math.max(0, ...ids)),
      heart: heart as WorldMap['heart'],
      forbid: Array.isArray(file.forbid) ? file.forbid.map(String) : [],
    },
    players: players.map(({ who, factions, team, town, auto }, index) => ({
      who: who === 'ai' ? 'ai' : 'both',
      factions: Array.isArray(factions) ? factions : [],
      team: whole(team, 0, most.players) ? team : index,
      town: ids.has(town as number) ? town : null,
      ...(auto && { auto: true }),
    })),
    goals: {
      win: records(goals.win) as unknown as Goals['win'],
      lose: records(goals.lose) as unknown as Goals['lose'],
    },
    heroes: heroes as unknown as PlacedHero[],
    events: records(file.events) as unknown as MapDocument['events'],
    scenes: text(file.scenes),
  };
}

// ── Brushes ──

function square(
  map: WorldMap,
  into: Layer | undefined,
  value: number | undefined,
  [column, row, size]: readonly [number, number, number],
): { c: number; r: number }[] {
  // The square always has a middle cell, so sizes 2 and 3 both paint 3 by 3, and size 1 paints one
  // cell.
  const half = Math.floor(size / 2);
  const painted: { c: number; r: number }[] = [];
  if (!into || value === undefined) return painted;
  for (let r = row - half; r <= row + half; r++) {
    for (let c = column - half; c <= column + half; c++) {
      if (!MapData.inside(map, c, r)) continue;
      into[MapData.idx(map, c, r)] = value;
      painted.push({ c, r });
    }
  }
  // Holds each cell inside the map that was written, also those that had the value before.
  return painted;
}

export const brush = (map: WorldMap, level: number, terrain: string, column: number, row: number, size: number) =>
  square(map, map.ter[level], TERRAIN_INDEX[terrain], [column, row, size]);

/**
 * An unknown field is not found, and the -1 is lifted to 0, the value of a fresh layer, so it
 * wipes the cells. `brush` differs: an unknown terrain paints nothing.
 */
export const brushField = (map: WorldMap, level: number, field: string, column: number, row: number, size: number) =>
  square(
    map,
    map.over[level],
    Math.max(
      0,
      FIELDS.findIndex(({ id }) => id === field),
    ),
    [column, row, size],
  );

export const river = (map: WorldMap, level: number, kind: number, points: readonly (readonly [number, number])[]) =>
  MapData.layLine(map, map.river[level], kind, points);

/** Fills the region of one ground; answers how many cells changed. */
export function fill(map: WorldMap, level: number, terrain: string, column: number, row: number): number {
  const ground = map.ter[level]!;
  const next = TERRAIN_INDEX[terrain];
  const start = MapData.idx(map, column, row);
  const old = ground[start];
  // Without the test for the same ground the loop would never end, since painted cells would still
  // look like old ones. The place is tested too, because a column past the edge can give the index
  // of a real cell in another row.
  if (next === undefined || next === old || !MapData.inside(map, column, row)) return 0;
  const stack = [start];
  let count = 0;
  while (stack.length > 0) {
    const at = stack.pop()!;
    // Several neighbours can push the same cell; once painted it is no longer old, so it is
    // counted once.
    if (ground[at] !== old) continue;
    ground[at] = next;
    count++;
    const c = at % map.w;
    // Keeps the fill from wrapping around: on a map 48 wide, cells 47 and 48 are neighbours in the
    // array but lie at opposite edges.
    if (c > 0) stack.push(at - 1);
    if (c < map.w - 1) stack.push(at + 1);
    if (at >= map.w) stack.push(at - map.w);
    if (at < map.w * (map.h - 1)) stack.push(at + map.w);
  }
  return count;
}

// ── What can be reached ──

const isMonster = ({ t }: MapObject) => OBJ[t]?.kind === 'monster';

/** For each level, 1 on every cell that an object closes. */
export function blockedCells(map: WorldMap): Uint8Array[] {
  const blocked = Array.from({ length: map.levels }, () => new Uint8Array(map.w * map.h));
  for (const object of map.objs) {
    // Flat things can be walked over and monsters can be beaten, so neither closes a cell.
    if (object.gone || OBJ[object.t]?.flat || isMonster(object)) continue;
    blocked[object.l] ??= new Uint8Array(map.w * map.h);
    const door = MapData.entry(object);
    for (const { c, r } of MapData.cells(object)) {
      // An object leaves its own entry open, but another one that covers that cell still closes
      // it.
      if (MapData.inside(map, c, r) && !(c === door?.c && r === door.r)) blocked[object.l]![MapData.idx(map, c, r)] = 1;
    }
  }
  return blocked;
}

/**
 * A link decides alone for portals and whirlpools, and leads nowhere if its target is gone.
 * Without one, a whirlpool leads to all others and a portal to none. Moongates go by an equal
 * `moon` and ignore links.
 */
export function exitsOf(map: WorldMap, object: MapObject): MapObject[] {
  const kind = OBJ[object.t]?.kind;
  const others = map.objs.filter((other) => other !== object && !other.gone);
  if ((kind === 'portal' || kind === 'whirlpool') && object.link !== undefined)
    return others.filter(({ id }) => id === object.link);
  if (kind === 'whirlpool') return others.filter(({ t }) => t === 'whirlpool');
  if (kind === 'moongate') return others.filter(({ t, moon }) => t === 'moongate' && moon === object.moon);
  return [];
}

/**
 * With an entry, that very cell must have been walked on. Without one it is enough to stand beside
 * any cell of the object, also diagonally, since its own cells may be closed.
 */
export function reached(map: WorldMap, seen: readonly ArrayLike<number>[], object: MapObject): boolean {
  const isSeen = (c: number, r: number) => MapData.inside(map, c, r) && seen[object.l]?.[MapData.idx(map, c, r)] === 1;
  const door = MapData.entry(object);
  if (door) return isSeen(door.c, door.r);
  return MapData.cells(object).some(({ c, r }) =>
    [-1, 0, 1].some((dr) => [-1, 0, 1].some((dc) => (dc || dr) && isSeen(c + dc, r + dr))),
  );
}

/** Where heroes who begin at the seats' towns, or where they are placed, can come. Guards can be beaten, and boats are found. */
function walked(document: MapDocument): Uint8Array[] {
  const { map } = document;
  const blocked = blockedCells(map);
  const seen = Array.from({ length: map.levels }, () => new Uint8Array(map.w * map.h));
  const stack: { l: number; c: number; r: number }[] = [];
  // The one place that marks cells. Marking comes before pushing, so a cell gets onto the stack
  // once at most and the walk ends. The ground is not tested here: a start or the far side of a
  // gate counts on any ground, and only steps ask `isOpen`.
  const enter = (l: number, c: number, r: number) => {
    if (!MapData.inside(map, c, r) || !seen[l]) return;
    const at = MapData.idx(map, c, r);
    if (seen[l][at] || blocked[l]?.[at]) return;
    seen[l][at] = 1;
    stack.push({ l, c, r });
  };
  // Keyed by level and entry cell, so the walk finds a gate by the cell it stands on without
  // searching all objects.
  const gates = new Map<string, MapObject>();
  for (const object of map.objs) {
    const door = object.gone ? null : MapData.entry(object);
    if (door && ['portal', 'whirlpool', 'moongate'].includes(OBJ[object.t]!.kind))
      gates.set(`${object.l},${door.c},${door.r}`, object);
  }
  // One boat or shipyard on any level opens all water of the map, wherever it lies.
  const hasBoats = map.objs.some(({ t, gone }) => !gone && (t === 'boat' || t === 'shipyard'));
  const isOpen = (l: number, c: number, r: number) =>
    MapData.groundCost(map, l, c, r) > 0 || (hasBoats && MapData.isWater(map, l, c, r));
  // All players share one walk, so a cell counts as seen when any one of them can come to it.
  for (const { town } of document.players) {
    const object = map.objs.find(({ id }) => id === town);
    const door = object && MapData.entry(object);
    if (object && door) enter(object.l, door.c, door.r);
  }
  for (const { l = 0, c, r } of document.heroes) enter(l, c, r);
  while (stack.length > 0) {
    const { l, c, r } = stack.pop()!;
    const gate = gates.get(`${l},${c},${r}`);
    for (const exit of gate ? exitsOf(map, gate) : []) {
      const out = MapData.entry(exit);
      if (out) enter(exit.l, out.c, out.r);
    }
    // Diagonal steps are free, also between two closed cells that touch at a corner. The middle
    // cell is tried again too, but `enter` turns it away as seen.
    for (let dr = -1; dr <= 1; dr++)
      for (let dc = -1; dc <= 1; dc++)
        if (MapData.inside(map, c + dc, r + dr) && isOpen(l, c + dc, r + dr)) enter(l, c + dc, r + dr);
  }
  return seen;
}

/** What the players cannot come to; scenery is no place to come to. */
export function unreached(document: MapDocument): MapObject[] {
  const seen = walked(document);
  return document.map.objs.filter(
    (object) => !object.gone && OBJ[object.t]?.kind !== 'scenery' && !reached(document.map, seen, object),
  );
}

/**
 * The first kind that fits decides alone, and `worth` speaks only for kinds not named before it. A
 * mine therefore goes by its resource even if its `worth` is 5000, and an artifact object with no
 * `art` set is not valuable.
 */
export function valuable(object: MapObject): boolean {
  const type = OBJ[object.t];
  if (!type || type.kind === 'vault' || type.kind === 'menhir') return false;
  if (type.kind === 'artifact') {
    const art = object.art ? ARTIFACTS[object.art] : undefined;
    return art !== undefined && art.rank !== 'plain';
  }
  if (type.kind === 'chest') return (object.offer ?? 0) >= 2;
  if (type.kind === 'mine') return type.res !== 'wood' && type.res !== 'ore';
  return (type.worth ?? 0) >= 4000;
}

// ── Placing and checking ──

/** Why such an object may not stand there; the one that is being moved does not count. */
export function whyNot(
  document: MapDocument,
  t: string,
  c: number,
  r: number,
  l: number,
  ignored?: MapObject | PlacedHero | null,
): string {
  // An empty answer means that it may stand there; otherwise the first reason found is given. The
  // order counts: the type and the edge come first, because the later tests look up terrain under
  // cells that must lie on the map.
  const { map } = document;
  const type = OBJ[t];
  if (!type) return 'Такого предмета нет';
  const wanted = MapData.cells({ t, c, r });
  if (!wanted.every((cell) => MapData.inside(map, cell.c, cell.r))) return 'Не помещается на карте';
  const isWet = type.wet === true;
  // All cells must agree: a building with one cell of four in water is refused, and so is a ship
  // with one cell on land.
  if (!type.flat && wanted.some((cell) => MapData.isWater(map, l, cell.c, cell.r) !== isWet))
    return isWet ? 'Это стоит только на воде' : 'На воде это не стоит';
  const door = MapData.entry({ t, c, r });
  if (door && !isWet && MapData.groundCost(map, l, door.c, door.r) === 0) return 'Ко входу не подойти';
  // Flat things may share cells with anything, so the tests against objects and heroes do not
  // concern them.
  if (type.flat) return '';
  for (const object of map.objs) {
    if (object === ignored || object.gone || object.l !== l || OBJ[object.t]?.flat) continue;
    const taken = MapData.cells(object);
    if (taken.some((one) => wanted.some((cell) => cell.c === one.c && cell.r === one.r)))
      return `Место занято: ${objName(object)}`;
    const gate = MapData.entry(object);
    // The cell just below another object's entry stays free as its way in: an entry at column 10,
    // row 7 keeps row 8 of that column open. Monsters may stand there.
    if (gate && type.kind !== 'monster' && wanted.some((cell) => cell.c === gate.c && cell.r === gate.r + 1))
      return `Закрывает вход: ${objName(object)}`;
  }
  const stands = document.heroes.some(
    (hero) => hero !== ignored && (hero.l ?? 0) === l && wanted.some((cell) => cell.c === hero.c && cell.r === hero.r),
  );
  return stands ? 'Здесь стоит герой' : '';
}

export function place(
  document: MapDocument,
  t: string,
  c: number,
  r: number,
  l: number,
  extra: Partial<MapObject> = {},
): { obj: MapObject } {
  // `extra` is spread last, so it can replace the owner and even the place.
  return { obj: MapData.add(document.map, { t, c, r, l, owner: -1, ...extra }) };
}

export function objName(object: MapObject): string {
  const type = OBJ[object.t];
  // A name of its own wins, then a monster's creature, then the artifact, then the type; the bare
  // key is the last resort, so there is always something to show.
  if (object.name) return object.name;
  if (object.unit && type?.kind === 'monster') return UNITS[object.unit]?.many ?? type.name;
  if (object.art) return ARTIFACTS[object.art]?.name ?? object.art;
  return type?.name ?? object.t;
}

export interface Issue {
  level: 'error' | 'remark';
  text: string;
  c?: number;
  r?: number;
  l?: number;
  obj?: MapObject;
}
export const blocking = (issues: readonly Issue[]): Issue[] => issues.filter(({ level }) => level === 'error');

export function check(document: MapDocument): Issue[] {
  const issues: Issue[] = [];
  const { map, players } = document;
  const about = (object: MapObject) => ({ c: object.c, r: object.r, l: object.l, obj: object });
  if (players.length < 2) issues.push({ level: 'error', text: 'Нужны хотя бы два игрока' });
  players.forEach((seat, index) => {
    const hasHero = document.heroes.some(({ owner }) => owner === index);
    const town = map.objs.find(({ id }) => id === seat.town);
    const name = `Игрок ${index + 1}`;
    // One chain, so a seat gets one complaint at most. A hero makes up for a seat without a town,
    // but not for a town id that is not on the map.
    if (seat.town !== null && !town) issues.push({ level: 'error', text: `${name}: его города нет на карте` });
    else if (!town && !hasHero) issues.push({ level: 'error', text: `${name}: нет ни города, ни героя` });
    else if (town && town.owner !== index)
      issues.push({ level: 'error', text: `${name}: город принадлежит другому`, ...about(town) });
  });
  if (players.every(({ who }) => who === 'ai')) issues.push({ level: 'error', text: 'Нет места для человека' });
  // Only a town out of reach is an error; anything else is a remark and leaves `blocking` empty.
  for (const object of unreached(document)) {
    const isVital = object.t === 'town';
    issues.push({ level: isVital ? 'error' : 'remark', text: `${objName(object)}: сюда не дойти`, ...about(object) });
  }
  for (const object of map.objs) {
    const kind = OBJ[object.t]?.kind;
    if (object.owner >= players.length || object.owner >= PLAYER_COLORS.length)
      issues.push({ level: 'error', text: `${objName(object)}: у владельца нет места за столом`, ...about(object) });
    // A portal that another object links to may lack an exit of its own: it is the far end of a
    // one-way passage.
    if (kind === 'portal' && exitsOf(map, object).length === 0 && !isTarget(map, object))
      issues.push({ level: 'remark', text: `${objName(object)}: никуда не ведут`, ...about(object) });
    if (kind === 'monster' && !object.unit)
      issues.push({ level: 'error', text: 'Стража без существ', ...about(object) });
  }
  const labels = new Set([...document.scenes.matchAll(/^@\s*(\S+)/gm)].map(([, label]) => label));
  for (const { go } of document.events)
    if (!labels.has(go)) issues.push({ level: 'error', text: `Событие ведёт к метке «${go}», а её нет` });
  return issues;
}

const isTarget = (map: WorldMap, object: MapObject) => map.objs.some(({ link }) => link === object.id);
