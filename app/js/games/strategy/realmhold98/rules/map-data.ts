import { ROADS, TERRAIN_INDEX, TERRAINS } from '../tables/grounds.ts';
import { OBJ } from '../tables/objects.ts';
import type { Terrain } from '../tables/records.ts';
import type { Layer, MapObject, WorldMap } from './types.ts';

// Cells of a map, and what stands on them.

export const idx = (map: Pick<WorldMap, 'w'>, c: number, r: number): number => r * map.w + c;
export const inside = (map: Pick<WorldMap, 'w' | 'h'>, c: number, r: number): boolean =>
  c >= 0 && r >= 0 && c < map.w && r < map.h;

const layer = (w: number, h: number, value = 0): Layer => new Array<number>(w * h).fill(value);

/** An empty map, each level filled with its ground. */
export function create(w: number, h: number, fills: readonly string[] = ['meadow']): WorldMap {
  const each = (value = 0) => fills.map(() => layer(w, h, value));
  return {
    w,
    h,
    levels: fills.length,
    ter: fills.map((fill) => layer(w, h, TERRAIN_INDEX[fill] ?? 0)),
    road: each(),
    river: each(),
    over: each(),
    objs: [],
    next: 1,
    heart: null,
    forbid: [],
  };
}

/** The cell on which a hero visits it; nothing for what nobody enters. */
export function entry(object: Pick<MapObject, 't' | 'c' | 'r'>): { c: number; r: number } | null {
  const offset = OBJ[object.t]?.entry;
  return offset ? { c: object.c + offset[0], r: object.r + offset[1] } : null;
}

/** All cells that it covers, also those beyond the map's edge. */
export function cells({ t, c, r }: Pick<MapObject, 't' | 'c' | 'r'>): { c: number; r: number }[] {
  const [columns, rows] = OBJ[t]?.foot ?? [1, 1];
  return Array.from({ length: columns * rows }, (_, at) => ({
    c: c + (at % columns),
    r: r + Math.floor(at / columns),
  }));
}

export function add(map: WorldMap, object: Omit<MapObject, 'id'>): MapObject {
  const added: MapObject = { id: map.next++, ...object };
  map.objs.push(added);
  return added;
}

export const terrainAt = (map: WorldMap, l: number, c: number, r: number): Terrain =>
  TERRAINS[map.ter[l]?.[idx(map, c, r)] ?? 0] ?? TERRAINS[0]!;
export const isWater = (map: WorldMap, l: number, c: number, r: number): boolean =>
  terrainAt(map, l, c, r).id === 'water';
export const roadAt = (map: WorldMap, l: number, c: number, r: number): number => map.road[l]?.[idx(map, c, r)] ?? 0;

/** What walking onto this ground costs; 0 where nobody can walk. A road helps on every ground that bears it. */
export function groundCost(map: WorldMap, l: number, c: number, r: number): number {
  const { cost } = terrainAt(map, l, c, r);
  return cost > 0 ? ROADS[roadAt(map, l, c, r)]?.cost || cost : 0;
}

/** Paints all cells that pass the test. */
export function paint(map: WorldMap, l: number, terrain: string, test: (c: number, r: number) => boolean): void {
  const value = TERRAIN_INDEX[terrain];
  const ground = map.ter[l];
  if (value === undefined || !ground) return;
  for (let r = 0; r < map.h; r++) for (let c = 0; c < map.w; c++) if (test(c, r)) ground[idx(map, c, r)] = value;
}

/** The cells of a line between two others, in steps to one of the eight neighbours. */
export function lineOf(from: readonly [number, number], to: readonly [number, number]): [number, number][] {
  const length = Math.max(Math.abs(to[0] - from[0]), Math.abs(to[1] - from[1]));
  return Array.from({ length: length + 1 }, (_, at) => {
    const share = length ? at / length : 0;
    return [Math.round(from[0] + (to[0] - from[0]) * share), Math.round(from[1] + (to[1] - from[1]) * share)];
  });
}

/** Lays a road of a kind along a line through all these cells. */
export function road(map: WorldMap, l: number, kind: number, points: readonly (readonly [number, number])[]): void {
  layLine(map, map.road[l], kind, points);
}

export function layLine(
  map: WorldMap,
  into: Layer | undefined,
  kind: number,
  points: readonly (readonly [number, number])[],
): void {
  if (!into) return;
  for (let at = 0; at < Math.max(1, points.length - 1); at++) {
    for (const [c, r] of lineOf(points[at]!, points[at + 1] ?? points[at]!))
      if (inside(map, c, r)) into[idx(map, c, r)] = kind;
  }
}
