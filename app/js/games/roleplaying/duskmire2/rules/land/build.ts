/** What all makers of places do: carve ways, put up things, place packs. */
import { around, type Place } from '#lib/cells.ts';
import type { Dice } from '#lib/dice.ts';
import { DWELLERS } from '../../tables/areas.ts';
import { FOLLOWERS, PACK_SIZES } from '../../tables/monsters.ts';
import type { Area, ObjectType, Theme, Thing } from '../types.ts';
import { floodFrom, TER, WK, walkable } from './area.ts';

export const floors: Readonly<Record<Theme, number>> = {
  town: TER.dirt,
  wild: TER.grass,
  desert: TER.sand,
  cave: TER.cave,
  brick: TER.brick,
  monastery: TER.stone,
  jail: TER.brick,
  catacomb: TER.ash,
};

/** Things that nobody walks through. */
const solid = new Set<ObjectType>(
  (
    'tree deadtree rocks boulders stash chest barrel urn shrine firepit tripod wagon well tent house sign chair cairn ' +
    'quellith cage tome brakkum altar bonethrone'
  ).split(' ') as ObjectType[],
);

/** Opens a cell, whatever stood there. */
export function clear(area: Area, x: number, y: number, ground: number = floors[area.def.theme]): void {
  if (!area.in(x, y)) return;
  const cell = area.i(x, y);
  area.walk[cell] = 1;
  area.fly[cell] = 1;
  area.wall[cell] = WK.none;
  area.ter[cell] = ground;
}
export function close(area: Area, x: number, y: number, wall: number, mayFly = false): void {
  if (!area.in(x, y)) return;
  const cell = area.i(x, y);
  area.walk[cell] = 0;
  area.fly[cell] = mayFly ? 1 : 0;
  area.wall[cell] = wall;
}

const isWithin = (thing: Thing, cells: ReadonlySet<number>, area: Area) =>
  cells.has(area.i(Math.floor(thing.x), Math.floor(thing.y)));

export function carvePath(area: Area, from: Place, to: Place, width: number, ground?: number): void {
  const length = Math.hypot(to.x - from.x, to.y - from.y);
  const count = Math.max(1, Math.ceil(length / 0.5));
  const opened = new Set<number>();
  const reach = width / 2;
  for (let at = 0; at <= count; at++) {
    const [x, y] = [from.x + ((to.x - from.x) * at) / count, from.y + ((to.y - from.y) * at) / count];
    for (let row = Math.floor(y - reach); row <= Math.floor(y + reach); row++)
      for (let column = Math.floor(x - reach); column <= Math.floor(x + reach); column++) {
        const isNear = Math.hypot(column + 0.5 - x, row + 0.5 - y) <= Math.max(0.75, reach);
        if (!isNear || column < 0 || row < 0 || column >= area.w || row >= area.h) continue;
        clear(area, column, row, ground ?? (area.ter[area.i(column, row)] || floors[area.def.theme]));
        opened.add(area.i(column, row));
      }
  }
  // Trees and stones give way; what somebody must reach never stands in one's path.
  area.objs = area.objs.filter((thing) => !(scenery.has(thing.type) && !thing.cells && isWithin(thing, opened, area)));
  for (const thing of area.objs)
    if (solid.has(thing.type) && isWithin(thing, opened, area))
      area.walk[area.i(Math.floor(thing.x), Math.floor(thing.y))] = 0;
}
const scenery = new Set<ObjectType>(['tree', 'deadtree', 'rocks', 'boulders', 'grave', 'barrel', 'urn']);

export function add(area: Area, type: ObjectType, x: number, y: number, more: Partial<Thing> = {}): Thing {
  const thing: Thing = { type, x, y, ...more };
  area.objs.push(thing);
  const cell = area.i(Math.floor(x), Math.floor(y));
  if (solid.has(type)) area.walk[cell] = 0;
  area.prot[cell] = 1;
  return thing;
}

export const hasRoom = (area: Area, x: number, y: number): boolean =>
  walkable(area, x, y) && around.every(([dx, dy]) => walkable(area, x + dx, y + dy));

/** A place for a thing that must be reached: free all around, so that it can close no way. */
export function spot(
  area: Area,
  rng: Dice,
  test: (x: number, y: number) => boolean = () => true,
  tries = 300,
): Place | undefined {
  for (let left = tries; left > 0; left--) {
    const [x, y] = [rng.int(2, area.w - 3), rng.int(2, area.h - 3)];
    const cell = area.i(x, y);
    if (area.prot[cell] || area.dist[cell]! < 0 || !hasRoom(area, x, y) || !test(x, y)) continue;
    return { x: x + 0.5, y: y + 0.5 };
  }
  return undefined;
}

export function protect(area: Area, { x, y }: Place, reach: number): void {
  for (let row = Math.floor(y - reach); row <= y + reach; row++)
    for (let column = Math.floor(x - reach); column <= x + reach; column++)
      if (area.in(column, row)) area.prot[area.i(column, row)] = 1;
}

/** Ways to all that must be reached; `dist` tells how far it is. */
export function finishOutdoorOrDungeon(area: Area, points: readonly Place[]): void {
  const start = area.entries.start!;
  area.dist = floodFrom(area, start.x, start.y);
  for (const point of points) {
    if (area.dist[area.i(Math.floor(point.x), Math.floor(point.y))]! >= 0) continue;
    carvePath(area, point, start, 2.2);
    area.dist = floodFrom(area, start.x, start.y);
  }
}

export function wallsAround(area: Area): void {
  for (let y = 0; y < area.h; y++)
    for (let x = 0; x < area.w; x++) {
      const cell = area.i(x, y);
      if (area.walk[cell] || area.wall[cell] === WK.pillar) continue;
      area.fly[cell] = 0;
      if (around.some(([dx, dy]) => walkable(area, x + dx, y + dy))) area.wall[cell] = WK.dwall;
      else area.wall[cell] = area.ter[cell] = 0;
    }
}

export const SHRINES = ['health', 'mana', 'skill', 'experience', 'armor', 'combat', 'resist', 'gems'] as const;

/** Chests, barrels, urns, bodies and shrines. */
export function furnish(area: Area, rng: Dice, { chests, clusters, shrines }: Record<string, number>): void {
  const far = (x: number, y: number) => area.dist[area.i(x, y)]! > 8;
  for (let left = chests!; left > 0; left--) {
    const at = spot(area, rng, far);
    if (at) add(area, 'chest', at.x, at.y, { v: rng.int(0, 1), locked: rng.chance(0.2) });
  }
  for (let left = clusters!; left > 0; left--) {
    const at = spot(area, rng, far);
    if (!at) continue;
    const type = rng.pick<ObjectType>(area.dungeon ? ['barrel', 'urn', 'urn', 'body'] : ['barrel', 'urn', 'body']);
    add(area, type, at.x, at.y, { v: rng.int(0, 3) });
    if (type === 'body') continue;
    for (let more = rng.int(0, 2); more > 0; more--) {
      const next = spot(area, rng, (x, y) => Math.hypot(x - at.x, y - at.y) < 4, 40);
      if (next) add(area, type, next.x, next.y, { v: rng.int(0, 3) });
    }
  }
  for (let left = shrines!; left > 0; left--) {
    const at = spot(area, rng, far);
    if (at) add(area, 'shrine', at.x, at.y, { kind: rng.pick(SHRINES) });
  }
}

/** Packs all over the place, none of them at its entries. */
export function populate(area: Area, rng: Dice, count: number): void {
  const kinds = DWELLERS[area.id];
  if (!kinds) return;
  const isFar = (x: number, y: number, least: number) =>
    Object.values(area.entries).every((entry) => Math.hypot(entry.x - x, entry.y - y) > least);
  for (let left = count; left > 0; left--) {
    const at = spot(
      area,
      rng,
      (x, y) => isFar(x, y, 12) && area.packs.every((pack) => Math.hypot(pack.x - x, pack.y - y) > 6),
    );
    if (!at) continue;
    const [mon] = rng.weighted(kinds, ([, weight]) => weight);
    const [least, most] = PACK_SIZES[mon] ?? [2, 5];
    const n = rng.int(least, most);
    const isLed = rng.chance(0.13);
    // Nobody is met by a champion on his first walk, nor by a crowd at the gate.
    const isFirst = area.id === 'heath';
    const isAtGate = isFirst && !isFar(at.x, at.y, 26);
    area.packs.push({ ...at, mon, n: isAtGate ? 2 : n, ...(isLed && !isFirst && { lead: 'champion' as const }) });
    const follower = FOLLOWERS[mon];
    if (follower) area.packs.push({ x: at.x + 1, y: at.y, mon: follower, n: rng.int(2, 4) });
  }
}

/** One with a name of its own, and those who stand by. */
export function settleBoss(area: Area, rng: Dice, at: Place, su: string, followers: number): void {
  area.packs = area.packs.filter((pack) => Math.hypot(pack.x - at.x, pack.y - at.y) > 5);
  area.packs.push({ ...at, mon: su, n: 1, lead: 'unique', su });
  const follower = FOLLOWERS[su];
  if (follower && followers) area.packs.push({ ...at, mon: follower, n: followers + rng.int(0, 1) });
}
