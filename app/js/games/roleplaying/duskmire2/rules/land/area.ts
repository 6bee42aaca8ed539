import { flood, nearest, type Place, touched } from '#lib/cells.ts';
import { AREAS } from '../../tables/areas.ts';
import type { Area, AreaId, Ent, FloorItem, Thing } from '../types.ts';

/** Kinds of walls. What stands as an object (a tree, a chest) closes its cell without one. */
export const WK = { none: 0, cliff: 1, dwall: 2, wall: 3, pillar: 4, ruin: 6, water: 7, fence: 8 } as const;
/** Kinds of ground. */
export const TER = {
  void: 0,
  grass: 1,
  dirt: 2,
  road: 3,
  stone: 4,
  cave: 5,
  brick: 6,
  planks: 7,
  sand: 8,
  mud: 9,
  ash: 10,
  water: 11,
  carpet: 12,
} as const;

export class Land implements Area {
  readonly id: AreaId;
  readonly def;
  readonly dungeon: boolean;
  readonly w: number;
  readonly h: number;
  readonly walk: Uint8Array;
  readonly wall: Uint8Array;
  readonly fly: Uint8Array;
  readonly ter: Uint8Array;
  readonly prot: Uint8Array;
  readonly seen: Uint8Array;
  dist: Int32Array;
  entries: Area['entries'] = {};
  exits: Area['exits'] = [];
  objs: Thing[] = [];
  npcs: Area['npcs'] = [];
  packs: Area['packs'] = [];
  cairn?: Place;
  ents: Ent[] = [];
  items: FloorItem[] = [];
  dyn: Thing[] = [];

  constructor(id: AreaId) {
    this.id = id;
    this.def = AREAS[id];
    this.dungeon = this.def.dungeon ?? false;
    this.w = this.def.w;
    this.h = this.def.h;
    const cells = () => new Uint8Array(this.w * this.h);
    this.walk = cells();
    this.wall = cells();
    this.fly = cells();
    this.ter = cells();
    this.prot = cells();
    this.seen = cells();
    this.dist = new Int32Array(this.w * this.h).fill(-1);
  }
  i(x: number, y: number): number {
    return y * this.w + x;
  }
  in(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this.w && y < this.h;
  }
  isOpen(x: number, y: number): boolean {
    return this.in(x, y) && this.walk[this.i(x, y)] === 1;
  }
}

export const walkable = (area: Area, column: number, row: number): boolean =>
  area.in(column, row) && area.walk[row * area.w + column] === 1;
export const flyable = (area: Area, column: number, row: number): boolean =>
  area.in(column, row) && area.fly[row * area.w + column] === 1;

/** Water, fences, trees and chests do not hide anybody; walls and rock do. */
export const losLine = (area: Area, x0: number, y0: number, x1: number, y1: number): boolean =>
  touched({ x: x0, y: y0 }, { x: x1, y: y1 }, (x, y) => {
    const cell = y * area.w + x;
    return area.in(x, y) && (area.walk[cell] === 1 || area.fly[cell] === 1);
  });

export function walkLine(area: Area, x0: number, y0: number, x1: number, y1: number, radius = 0): boolean {
  const count = Math.max(1, Math.ceil(Math.hypot(x1 - x0, y1 - y0) / 0.2));
  const isFree = (x: number, y: number) => walkable(area, Math.floor(x), Math.floor(y));
  for (let at = 0; at <= count; at++) {
    const [x, y] = [x0 + ((x1 - x0) * at) / count, y0 + ((y1 - y0) * at) / count];
    if (!isFree(x, y)) return false;
    if (!radius) continue;
    if (!isFree(x - radius, y) || !isFree(x + radius, y) || !isFree(x, y - radius) || !isFree(x, y + radius))
      return false;
  }
  return true;
}

export function smooth(area: Area, startX: number, startY: number, points: readonly Place[]): Place[] {
  const result: Place[] = [];
  let anchor: Place = { x: startX, y: startY };
  for (let at = 0; at < points.length; ) {
    let next = points.length - 1;
    while (next > at && !walkLine(area, anchor.x, anchor.y, points[next]!.x, points[next]!.y, 0.28)) next--;
    anchor = points[next]!;
    result.push(anchor);
    at = next + 1;
  }
  return result;
}

export function nearestWalkable(area: Area, x: number, y: number, rings = 6): Place | null {
  if (walkable(area, Math.floor(x), Math.floor(y))) return { x, y };
  const cell = nearest({ x, y }, (column, row) => walkable(area, column, row), { first: 1, rings });
  return cell ? { x: cell.x + 0.5, y: cell.y + 0.5 } : null;
}

export const floodFrom = (area: Area, x: number, y: number): Int32Array =>
  flood([{ x, y }], (column, row) => area.walk[row * area.w + column] === 1, { width: area.w, height: area.h });
