import { KINDS } from '../tables/objects.ts';
import { METRICS, WAYS } from './core.ts';
import type { Cut, Floor, House, Item, Point, Stair, Wall } from './types.ts';

export const FLAG_DIM = 32;
export const FLAG_HIDDEN = 64;
export const FLAG_CUT = 128;
const HIDE_STEP = 0.25;
/** The elevation of the camera: a tile is twice as wide as it is high. */
export const ELEVATION = Math.PI / 6;

/** For each turn of the camera the ground directions of the picture's two lower edges: their sum points to the viewer. */
const TURNS = [
  [1, 0, 0, 1],
  [0, -1, 1, 0],
  [-1, 0, 0, -1],
  [0, 1, -1, 0],
] as const;
export const toViewer = (rot: number): Point => {
  const [a, b, c, d] = TURNS[rot & 3]!;
  return [(a + c) / Math.SQRT2, (b + d) / Math.SQRT2];
};

/** Walls towards the viewer are cut off, all lie down, all stand, or the roof is on. */
export type WallMode = 'cut' | 'down' | 'up' | 'roof';
export interface HouseView {
  house: House;
  floor: number;
  mode: WallMode;
  rot: number;
}

type HouseOptions = Partial<Omit<House, 'roof'>> &
  Pick<House, 'id' | 'x' | 'z' | 'w' | 'd'> & { roof?: Partial<House['roof']> };

export const create = (options: HouseOptions): House => ({
  base: 0,
  lift: 0,
  styles: [],
  floors: [],
  lamps: [],
  items: [],
  stairs: [],
  version: 0,
  ...options,
  paints: { ...options.paints },
  roof: { form: 'hip', pitch: METRICS.roofPitch, over: METRICS.roofOver, ...options.roof },
});

const floorOf = (h: House, k: number): Floor => {
  while (h.floors.length <= k) h.floors.push({ walls: new Map(), paint: new Uint8Array(h.w * h.d), tri: null });
  return h.floors[k]!;
};

export const wallKey = (x0: number, z0: number, x1: number, z1: number): string =>
  z0 < z1 || (z0 === z1 && x0 < x1) ? `${x0},${z0},${x1},${z1}` : `${x1},${z1},${x0},${z0}`;

export function addWall(h: House, k: number, x0: number, z0: number, x1: number, z1: number): void {
  const [dx, dz] = [x1 - x0, z1 - z0];
  const steps = Math.max(Math.abs(dx), Math.abs(dz));
  const isWhole = [x0, z0, x1, z1].every(Number.isInteger);
  if (!isWhole || steps < 1 || (dx && dz && Math.abs(dx) !== Math.abs(dz)))
    throw new Error('a wall runs along tile edges or diagonals');
  const floor = floorOf(h, k);
  const [sx, sz] = [dx / steps, dz / steps];
  for (let at = 0; at < steps; at++) {
    const ends = [x0 + sx * at, z0 + sz * at, x0 + sx * (at + 1), z0 + sz * (at + 1)] as const;
    if (ends.some((value, side) => value < 0 || value > (side % 2 ? h.d : h.w)))
      throw new Error('a wall leaves the lot');
    const key = wallKey(...ends);
    if (floor.walls.has(key)) continue;
    const [a, b, c, d] = key.split(',').map(Number) as [number, number, number, number];
    const paint = h.paints.outside ?? 1;
    floor.walls.set(key, { x0: a, z0: b, x1: c, z1: d, a: paint, b: paint, cut: null });
  }
  floor.tri = null;
  h.version++;
}

export const wallAt = (h: House, k: number, x0: number, z0: number, x1: number, z1: number): Wall | undefined =>
  h.floors[k]?.walls.get(wallKey(x0, z0, x1, z1));

/** The wall on a side of a tile. */
export function wallBeside(h: House, k: number, x: number, z: number, side: number): Wall | undefined {
  if (side === 0) return wallAt(h, k, x, z, x + 1, z);
  if (side === 1) return wallAt(h, k, x + 1, z, x + 1, z + 1);
  if (side === 2) return wallAt(h, k, x, z + 1, x + 1, z + 1);
  return wallAt(h, k, x, z, x, z + 1);
}

/** Four walls around a rectangle of tiles. */
export function addRoom(h: House, k: number, x0: number, z0: number, x1: number, z1: number): void {
  addWall(h, k, x0, z0, x1, z0);
  addWall(h, k, x0, z1, x1, z1);
  addWall(h, k, x0, z0, x0, z1);
  addWall(h, k, x1, z0, x1, z1);
}

/** Numbers the rooms of a floor: 0 is the outdoors, which reaches in from the border. */
function numberRooms(h: House, k: number): Uint8Array {
  const numbers = new Uint8Array(h.w * h.d).fill(255);
  const flood = (from: number, number: number) => {
    const open = [from];
    numbers[from] = number;
    for (let cell = open.pop(); cell !== undefined; cell = open.pop()) {
      const [x, z] = [cell % h.w, Math.floor(cell / h.w)];
      WAYS.forEach(([dx, dz], side) => {
        const [nx, nz] = [x + dx, z + dz];
        if (nx < 0 || nz < 0 || nx >= h.w || nz >= h.d || wallBeside(h, k, x, z, side)) return;
        const next = nx + nz * h.w;
        if (numbers[next] !== 255) return;
        numbers[next] = number;
        open.push(next);
      });
    }
  };
  for (let x = 0; x < h.w; x++)
    for (const cell of [x, x + (h.d - 1) * h.w]) if (numbers[cell] === 255 && !isFullLot(h)) flood(cell, 0);
  for (let z = 0; z < h.d; z++)
    for (const cell of [z * h.w, h.w - 1 + z * h.w]) if (numbers[cell] === 255 && !isFullLot(h)) flood(cell, 0);
  let next = 1;
  numbers.forEach((number, cell) => {
    if (number === 255) flood(cell, next++);
  });
  return numbers;
}
/** A house may fill its lot to the border; then nothing of it is outdoors. */
const isFullLot = (h: House): boolean => wallAt(h, 0, 0, 0, 1, 0) !== undefined;

export function rooms(h: House, k: number): Uint8Array {
  const floor = h.floors[k];
  if (!floor) return new Uint8Array(h.w * h.d);
  return (floor.tri ??= numberRooms(h, k));
}

/** The number of the room at a place of the lot; 0 outside. */
export function roomAt(h: House, k: number, x: number, z: number): number {
  const [tx, tz] = [Math.floor(x), Math.floor(z)];
  if (!h.floors[k] || tx < 0 || tz < 0 || tx >= h.w || tz >= h.d) return 0;
  return rooms(h, k)[tx + tz * h.w]!;
}

/** Paints the inner faces of a room's walls. */
export function paintRoom(h: House, k: number, room: number, paint: number): void {
  const numbers = rooms(h, k);
  numbers.forEach((number, cell) => {
    if (number !== room) return;
    const [x, z] = [cell % h.w, Math.floor(cell / h.w)];
    for (let side = 0; side < 4; side++) {
      const wall = wallBeside(h, k, x, z, side);
      // Face a looks towards lower x or z, face b towards higher.
      if (wall) wall[side === 0 || side === 3 ? 'b' : 'a'] = paint;
    }
  });
}

export function floorRoom(h: House, k: number, room: number, paint: number): void {
  rooms(h, k).forEach((number, cell) => {
    if (number === room) h.floors[k]!.paint[cell] = paint;
  });
}

export function addItem(h: House, kind: string, floor: number, x: number, z: number, facing: number): Item {
  const item: Item = { index: h.items.length, kind, floor, x, z, facing: facing & 3 };
  h.items.push(item);
  return item;
}

export const addLamp = (h: House, floor: number, x: number, z: number, power = 1, color = '#ffd9a0'): void => {
  h.lamps.push({ floor, x, z, power, color });
};

export const floorY = (h: House, k: number): number => h.base + h.lift + k * METRICS.floorStep;

export const cutWall = (wall: Wall | undefined, kind: Cut['kind']): void => {
  if (wall)
    wall.cut = kind === 'window' ? { kind, y0: 0.85, y1: 2.05, glass: true } : { kind, y0: 0, y1: 2.1, glass: false };
};

/** Each column's entry tile, the tile where one arrives above, and the line on which one climbs. */
export const stairColumns = ({ x, z, dir, width }: Stair) =>
  Array.from({ length: width }, (_, column) => {
    const [dx, dz] = WAYS[dir & 3]!;
    const [sx, sz] = [x - dz * column, z + dx * column];
    const run = METRICS.stairRun;
    return {
      start: [sx, sz] as Point,
      entry: [sx - dx, sz - dz] as Point,
      exit: [sx + dx * run, sz + dz * run] as Point,
      from: [sx + 0.5 - dx * 0.5, sz + 0.5 - dz * 0.5] as Point,
      to: [sx + 0.5 + dx * (run - 0.5), sz + 0.5 + dz * (run - 0.5)] as Point,
    };
  });

/** Whether a wall stands between the viewer and a room. */
function hidesRoom(h: House, k: number, { x0, z0, x1, z1 }: Wall, rot: number): boolean {
  const [vx, vz] = toViewer(rot);
  const reach = METRICS.wall / Math.tan(ELEVATION);
  for (let away = HIDE_STEP / 2; away <= reach; away += HIDE_STEP)
    if (roomAt(h, k, (x0 + x1) / 2 - vx * away, (z0 + z1) / 2 - vz * away) > 0) return true;
  return false;
}

/** Without a view the whole house is seen, with its roof. */
export const showsRoof = (h: House, view?: HouseView | null): boolean =>
  !view || view.house !== h || view.mode === 'roof';

export function wallIsLow(h: House, k: number, wall: Wall, view?: HouseView | null): boolean {
  if (!view || view.house !== h || k !== view.floor || view.mode === 'up' || view.mode === 'roof') return false;
  return view.mode === 'down' || hidesRoom(h, k, wall, view.rot);
}

const behind = (h: House, { floor, x, z, facing }: Item): Wall | undefined =>
  wallBeside(h, floor, Math.floor(x), Math.floor(z), (facing + 2) & 3);

export function itemFlags(h: House, item: Item, view?: HouseView | null): number {
  let flags = (item.facing & 3) | (item.floor << 2);
  if (item.burnt) flags |= FLAG_DIM;
  if (item.gone) flags |= FLAG_HIDDEN;
  if (!view || item.outdoor || showsRoof(h, view)) return flags;
  if (item.floor > view.floor) flags |= FLAG_HIDDEN;
  else if (item.floor < view.floor) flags |= FLAG_DIM;
  else {
    // What hangs on a wall goes with it, like its doors.
    const wall = item.seg ?? (KINDS[item.kind]!.isHung ? behind(h, item) : undefined);
    if (wall && wallIsLow(h, item.floor, wall, view)) flags |= FLAG_CUT;
  }
  return flags;
}

/** How many tiles an item covers as it stands. */
export const footprint = ({ kind, facing }: Pick<Item, 'kind' | 'facing'>): [w: number, d: number] => {
  const { w, d } = KINDS[kind]!;
  return facing & 1 ? [d, w] : [w, d];
};

/** The tiles under an item, in the lot. */
export function tilesOf(item: Item): Point[] {
  const [w, d] = footprint(item);
  const [x0, z0] = [Math.round(item.x - w / 2), Math.round(item.z - d / 2)];
  return Array.from({ length: w * d }, (_, at) => [x0 + (at % w), z0 + Math.floor(at / w)] as const);
}

/** The point before an item's middle, where whoever uses it stands. */
export function frontOf(item: Item): Point {
  const [dx, dz] = WAYS[item.facing]!;
  const away = KINDS[item.kind]!.d / 2 + 0.45;
  return [item.x + dx * away, item.z + dz * away];
}
