import { Seen } from '#kits/games/seen.ts';
import { flood, nearest, sees } from '#lib/cells.ts';
import type { Actor, Corpse, Effect, FloorItem, Monster, Npc, Projectile, Thing } from './types.ts';

export const tile = {
  WALL: 0,
  FLOOR: 1,
  DOOR: 2,
  DOOR_OPEN: 3,
  UP: 4,
  DOWN: 5,
  PILLAR: 6,
  POOL: 7,
  TREE: 8,
  HOUSE: 9,
} as const;
export type Tile = (typeof tile)[keyof typeof tile];

/** What one can stand on. */
export const WALKABLE: ReadonlySet<Tile> = new Set([tile.FLOOR, tile.DOOR_OPEN]);
const seenThrough: ReadonlySet<Tile> = new Set([
  tile.FLOOR,
  tile.DOOR_OPEN,
  tile.UP,
  tile.DOWN,
  tile.PILLAR,
  tile.POOL,
  tile.TREE,
]);

export const DIRS8 = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
  [1, -1],
  [1, 1],
  [-1, 1],
  [-1, -1],
] as const;

export type ThemeId = 'town' | 'cathedral' | 'catacombs' | 'caves' | 'hell' | 'basement';
export interface Theme {
  id: ThemeId;
  name: string;
  wall: string;
  wallTop: string;
  floor: string;
  /** How far one sees, and how near something must come before it notices the hero. */
  sight: number;
  wakes: number;
}

export const THEMES: Readonly<Record<ThemeId, Theme>> = {
  town: { id: 'town', name: 'Харроумир', wall: '#7a6a58', wallTop: '#98866c', floor: '#4c6034', sight: 14, wakes: 0 },
  cathedral: {
    id: 'cathedral',
    name: 'Собор',
    wall: '#6c6470',
    wallTop: '#8c8490',
    floor: '#544c50',
    sight: 9,
    wakes: 7,
  },
  catacombs: {
    id: 'catacombs',
    name: 'Катакомбы',
    wall: '#70604c',
    wallTop: '#8e7c62',
    floor: '#4c4234',
    sight: 7,
    wakes: 5,
  },
  caves: { id: 'caves', name: 'Пещеры', wall: '#4c5a4c', wallTop: '#5c705c', floor: '#3a4438', sight: 8, wakes: 8 },
  hell: { id: 'hell', name: 'Ад', wall: '#6c3028', wallTop: '#8c4434', floor: '#40201c', sight: 9, wakes: 11 },
  basement: {
    id: 'basement',
    name: 'Подвал',
    wall: '#8a9484',
    wallTop: '#c8ccc0',
    floor: '#8a6848',
    sight: 10,
    wakes: 0,
  },
};

export interface Room {
  x: number;
  y: number;
  w: number;
  h: number;
  cx: number;
  cy: number;
}

export interface House extends Room {
  look: 'smithy' | 'healer' | 'witch' | 'tavern' | 'home' | 'cathedral';
}

/** A floor of the dungeon, or the town. */
export class Level {
  readonly index: number;
  readonly w: number;
  readonly h: number;
  readonly theme: Theme;
  readonly tiles: Uint8Array;
  readonly explored: Uint8Array;
  readonly visible: Uint8Array;
  readonly deadSids = new Set<number>();
  items: FloorItem[] = [];
  objects: Thing[] = [];
  genObjects = 0;
  corpses: Corpse[] = [];
  effects: Effect[] = [];
  projectiles: Projectile[] = [];
  monsters: Monster[] = [];
  npcs: Npc[] = [];
  sealed = false;
  portalSpot = { x: 0, y: 0 };
  /** Torches on walls: places where light hangs. */
  torches: { x: number; y: number }[] = [];
  houses: House[] = [];
  rooms: Room[] = [];
  /** Trodden ground in town. */
  paving: Uint8Array | undefined;
  up: { x: number; y: number } | undefined;
  down: { x: number; y: number } | undefined;
  /** What must be reached there, for the search after places that cannot. */
  goals: { x: number; y: number }[] = [];
  /** Counts changes of what can be walked on. */
  changes = 0;
  /** For feet: 0 closed, 1 open, 2 a door that can be opened. */
  readonly foot: Uint8Array;
  private readonly clear: Uint8Array;
  private readonly actors: (Actor | undefined)[];
  private readonly solids: Uint8Array;

  constructor(index: number, w: number, h: number, theme: Theme) {
    this.index = index;
    this.w = w;
    this.h = h;
    this.theme = theme;
    this.tiles = new Uint8Array(w * h);
    this.explored = new Uint8Array(w * h);
    this.visible = new Uint8Array(w * h);
    this.solids = new Uint8Array(w * h);
    this.foot = new Uint8Array(w * h);
    this.clear = new Uint8Array(w * h);
    this.actors = new Array<Actor | undefined>(w * h);
  }

  inb(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this.w && y < this.h;
  }

  get(x: number, y: number): Tile {
    return this.inb(x, y) ? (this.tiles[y * this.w + x] as Tile) : tile.WALL;
  }

  set(x: number, y: number, kind: Tile): void {
    if (!this.inb(x, y)) return;
    this.tiles[y * this.w + x] = kind;
    this.clear[y * this.w + x] = Number(seenThrough.has(kind));
    this.refresh(x, y);
  }

  private refresh(x: number, y: number): void {
    const at = y * this.w + x;
    const kind = this.tiles[at] as Tile;
    this.foot[at] = this.solids[at] ? 0 : WALKABLE.has(kind) ? 1 : kind === tile.DOOR ? 2 : 0;
    this.changes++;
  }

  opaque(x: number, y: number): boolean {
    return !this.inb(x, y) || this.clear[y * this.w + x] === 0;
  }

  blocked(x: number, y: number): boolean {
    return !this.inb(x, y) || this.foot[y * this.w + x] !== 1;
  }

  actorAt(x: number, y: number): Actor | undefined {
    return this.inb(x, y) ? this.actors[y * this.w + x] : undefined;
  }

  free(x: number, y: number): boolean {
    return !this.blocked(x, y) && !this.actorAt(x, y);
  }

  /** Whether a step does not cut the corner of a wall. */
  cornerOk(x: number, y: number, dx: number, dy: number): boolean {
    return dx === 0 || dy === 0 || (!this.blocked(x + dx, y) && !this.blocked(x, y + dy));
  }

  near(x: number, y: number, test: (x: number, y: number) => boolean, r: number): { x: number; y: number } | undefined {
    return nearest({ x: x + 0.5, y: y + 0.5 }, (column, row) => this.inb(column, row) && test(column, row), {
      rings: r,
    });
  }

  place(actor: Actor, x: number, y: number): void {
    Object.assign(actor, { tx: x, ty: y, fx: x, fy: y, x, y, moving: false, moveT: 0 });
    this.actors[y * this.w + x] = actor;
  }

  /** The actor claims the tile that it steps to. */
  claim(actor: Actor, x: number, y: number): void {
    this.unplace(actor);
    this.actors[y * this.w + x] = actor;
  }

  unplace(actor: Actor): void {
    const at = actor.ty * this.w + actor.tx;
    if (this.actors[at] === actor) this.actors[at] = undefined;
  }

  addObject(object: Omit<Thing, 'idx' | 'used' | 'trap'> & Partial<Thing>): Thing {
    const made: Thing = { used: false, trap: false, idx: this.objects.length, ...object };
    this.objects.push(made);
    if (made.solid) {
      this.solids[made.y * this.w + made.x]!++;
      this.refresh(made.x, made.y);
    }
    return made;
  }

  removeObject(object: Thing): void {
    const at = this.objects.indexOf(object);
    if (at < 0) return;
    this.objects.splice(at, 1);
    this.soften(object);
  }

  /** What was broken no longer stands in the way. */
  soften(object: Thing): void {
    if (!object.solid) return;
    this.solids[object.y * this.w + object.x]!--;
    object.solid = false;
    this.refresh(object.x, object.y);
  }

  objectAt(x: number, y: number): Thing | undefined {
    return this.objects.find((object) => object.x === x && object.y === y);
  }

  get seen(): Seen {
    return new Seen(this.w, this.h, { cells: this.explored });
  }
}

/** Whether nothing opaque lies strictly between two tiles. */
export function lineClear(level: Level, x0: number, y0: number, x1: number, y1: number): boolean {
  const dx = Math.abs(x1 - x0);
  const dy = -Math.abs(y1 - y0);
  const sx = x0 < x1 ? 1 : -1;
  const sy = y0 < y1 ? 1 : -1;
  let [x, y, err] = [x0, y0, dx + dy];
  for (;;) {
    if (x === x1 && y === y1) return true;
    if ((x !== x0 || y !== y0) && level.opaque(x, y)) return false;
    const e2 = 2 * err;
    if (e2 >= dy) {
      err += dy;
      x += sx;
    }
    if (e2 <= dx) {
      err += dx;
      y += sy;
    }
  }
}

const leads: ReadonlySet<Tile> = new Set([...WALKABLE, tile.DOOR, tile.UP, tile.DOWN]);

/** How many steps away every tile lies; closed doors and stairs count as ways, −1 is out of reach. */
export function bfsDist(level: Level, sx: number, sy: number): Int32Array {
  return flood([{ x: sx, y: sy }], (x, y) => (x === sx && y === sy) || leads.has(level.get(x, y)), {
    width: level.w,
    height: level.h,
    diagonal: true,
    step: (x, y, toX, toY) => level.cornerOk(x, y, toX - x, toY - y),
  });
}

const queue = new Int32Array(64 * 64);

/**
 * The same for feet, reckoned often: what stands in the way counts, and stairs are no way but may be the goal. Whoever is
 * in `shut` counts as a wall.
 */
export function footField(level: Level, goalX: number, goalY: number, shut?: (at: number) => boolean): Int32Array {
  const { w, h, foot } = level;
  const steps = new Int32Array(w * h).fill(-1);
  const start = goalY * w + goalX;
  steps[start] = 0;
  queue[0] = start;
  const isOpen = (at: number) => foot[at] === 1;
  for (let from = 0, to = 1; from < to; from++) {
    const at = queue[from]!;
    const x = at % w;
    const y = (at - x) / w;
    for (const [dx, dy] of DIRS8) {
      const next = at + dy * w + dx;
      if (x + dx < 0 || x + dx >= w || y + dy < 0 || y + dy >= h || steps[next]! >= 0 || !foot[next]) continue;
      if (dx && dy && !(isOpen(at + dx) && isOpen(at + dy * w))) continue;
      if (shut?.(next)) continue;
      steps[next] = steps[at]! + 1;
      queue[to++] = next;
    }
  }
  return steps;
}

/** Whether something that is thrown gets from one to the other: it grazes more corners than a look does. */
export const shotClear = (level: Level, from: Standing, to: Standing): boolean =>
  sees({ x: from.tx, y: from.ty }, { x: to.tx, y: to.ty }, (x, y) => !level.opaque(x, y));

interface Standing {
  tx: number;
  ty: number;
}

export const cheb = (a: Standing, b: Standing): number => Math.max(Math.abs(a.tx - b.tx), Math.abs(a.ty - b.ty));
