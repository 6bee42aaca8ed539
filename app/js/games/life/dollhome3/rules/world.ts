/*
 * Keeps the town as flat arrays over tiles and storeys and answers what stands where, what may be
 * put there and how to walk. Things live in objects, and their ids are stamped into the cells they
 * cover; walls live in a list whose indices are stamped into the edges. placeObject and
 * removeObject keep the map, the lot sets, the stamps and the change counters in step, and the
 * caches compare those counters or are cleared. canPlace and the stair and lift checks only judge,
 * so they come before placing. Room numbers follow walls when computeRooms is called. The
 * functions at the end choose tiles from which a thing can be reached.
 */
import { Ways } from '#lib/ways.ts';
import { OBJECTS, type ObjectDef } from '../tables/objects.ts';
import { DX, DY, type Front, forward, isWet, type Spot, sideways, TER, type Tile } from './core.ts';
import { numberRooms } from './enclosures.ts';

/**
 * Storeys including the ground. The arrays are sized by it, so levels run from 0 to 3.
 */
const LEVELS = 4;
type Layer = 'occ' | 'surf' | 'rug' | 'ground' | 'ceil' | 'wall';
/**
 * Wall things have no cell array, because one tile can carry a thing on each of its sides;
 * wallSlots keeps them by tile and facing.
 */
type Kept = Exclude<Layer, 'wall'>;
const kept: readonly Kept[] = ['occ', 'surf', 'rug', 'ground', 'ceil'];

interface ObState {
  /** When somebody could not get there last. */
  shutAt?: number;
  [more: string]: unknown;
  on?: boolean;
  play?: string | undefined;
  fill?: number;
  water?: number | boolean;
  dead?: boolean;
  /**
   * The highest storey a lift serves; without it the lift stays on its own level.
   */
  top?: number;
}

export interface Ob {
  id: number;
  t: string;
  /**
   * The corner with the least x and y of the footprint, whichever way the thing is turned.
   */
  x: number;
  y: number;
  /**
   * Quarter turns; an odd number swaps width and depth.
   */
  r: number;
  lv: number;
  lot: number;
  col: string[];
  st: ObState;
  dirt: number;
  broken: boolean;
  upg: Record<string, boolean>;
  use: Record<string, number>;
  value: number;
  layer: Layer;
  art?: number;
  held?: boolean;
}

export interface Wall {
  /**
   * An 'h' wall lies between (x, y − 1) and (x, y), a 'v' wall between (x − 1, y) and (x, y). So x
   * and y name the tile after the edge, and the last edge has no tile behind it.
   */
  o: 'h' | 'v';
  x: number;
  y: number;
  lv: number;
  a: string;
  b: string;
  door: string | null;
  win: string | null;
  fence: boolean;
  /**
   * The index in World.walls, which is used again once the wall is gone.
   */
  id: number;
  lot: number;
}

export interface RoofPiece {
  x: number;
  y: number;
  w: number;
  h: number;
  lv: number;
  style: string;
}

export interface Lot {
  id: number;
  key: string;
  x: number;
  y: number;
  w: number;
  h: number;
  name: string;
  address: string;
  zone: 'home' | 'sale' | 'empty' | 'rabbit' | 'venue';
  hh: number | null;
  sale: boolean;
  price: number;
  value: number;
  land: number;
  doorIn: Tile | null;
  frontDoor: Tile | null;
  entrance: Tile;
  curb: Tile;
  front: Front;
  lane: Tile;
  roofPieces: RoofPiece[];
  roof: string;
  roofStyle: string;
  roofPitch: number;
  dirty: boolean;
}

type Placing = { ok: true; reason?: undefined } | { ok: false; reason: string };
interface PlaceOptions {
  lot?: number;
  lv?: number;
  /**
   * The id of a thing whose own cells count as free, so that it can be tried out on a place
   * overlapping its present one.
   */
  ignore?: number;
}

const no = (reason: string): Placing => ({ ok: false, reason });
const fine: Placing = { ok: true };

/**
 * The order of tests matters: a pool ladder is ground whatever its place says. Of the rugs only
 * two keys get the rug layer, so the key must be passed for them. Things that do not block also go
 * to ground, which walkable ignores.
 */
export const layerOf = (def: ObjectDef, key = ''): Layer => {
  if (def.poolEdge) return 'ground';
  if (def.place === 'surface') return 'surf';
  if (def.place === 'rug') return key === 'rug_small' || key === 'rug_big' ? 'rug' : 'ground';
  if (def.place === 'ceiling') return 'ceil';
  if (def.place === 'wall') return 'wall';
  return def.block === false ? 'ground' : 'occ';
};

export const footprint = ({ size: [w, d] }: ObjectDef, r: number): readonly [number, number] =>
  r % 2 ? [d, w] : [w, d];

/** The town's grid: ground, floors, walls on the edges of tiles, and everything that stands there. */
export class World {
  readonly W: number;
  readonly H: number;
  readonly L = LEVELS;
  readonly terrain: Uint8Array;
  readonly road: Uint8Array;
  readonly floor: Uint8Array;
  /**
   * Ids of things by cell, 0 for none. One thing fills all cells of its footprint.
   */
  readonly layer: Record<Kept, Int32Array>;
  /** 0 outdoors, else the same number for all tiles of a room. */
  readonly room: Int32Array;
  /**
   * Indices into walls, 0 for no wall.
   */
  readonly hwall: Int32Array;
  readonly vwall: Int32Array;
  readonly lotMap: Int16Array;
  /**
   * Slot 0 stays null for good, so an empty edge finds no wall without a special test.
   */
  walls: (Wall | null)[] = [null];
  freeWalls: number[] = [];
  readonly wallSlots = new Map<string, number>();
  readonly objects = new Map<number, Ob>();
  lots: Lot[] = [];
  nextId = 1;
  /**
   * Rises whenever a thing is placed or removed. poolTiles compares it.
   */
  version = 0;
  wallVersion = 0;
  /**
   * Rises with stairs and lifts alone, so that ordinary furniture does not force linksFrom to walk
   * through all objects again.
   */
  linkVersion = 0;
  floorVersion = 0;
  /** How often something was put down or taken away, by lot. */
  readonly changes = new Map<number, number>();
  /**
   * Emptied as soon as a thing is placed or removed or rooms are numbered.
   */
  readonly envCache = new Map<number, number>();
  poolCache: { version: number; lots: Map<number, Tile[]> } = { version: -1, lots: new Map() };
  /**
   * The same objects as in objects, grouped by ob.lot. Changing ob.lot directly would leave a
   * thing in its old set, and removeObject would not find it there.
   */
  private readonly byLot = new Map<number, Set<Ob>>();
  nextRoom = 1;
  private readonly ways: Ways;
  private links: { version: number; from: Map<number, { to: number; cost: number }[]> } = {
    version: -1,
    from: new Map(),
  };

  constructor(W: number, H: number) {
    this.W = W;
    this.H = H;
    // A row of W tiles has W + 1 edges, hence the larger size for walls. Terrain, road and lots
    // exist once, not per storey.
    const [ground, all, edges] = [W * H, W * H * LEVELS, (W + 1) * (H + 1) * LEVELS];
    this.terrain = new Uint8Array(ground);
    this.road = new Uint8Array(ground);
    this.floor = new Uint8Array(all);
    this.layer = Object.fromEntries(kept.map((name) => [name, new Int32Array(all)])) as Record<Kept, Int32Array>;
    this.room = new Int32Array(all);
    this.hwall = new Int32Array(edges);
    this.vwall = new Int32Array(edges);
    this.lotMap = new Int16Array(ground).fill(-1);
    this.ways = new Ways(all, (cell, visit) => this.neighbours(cell, visit));
  }

  idx(x: number, y: number): number {
    return y * this.W + x;
  }

  li(x: number, y: number, lv = 0): number {
    // With W 100 and H 80, tile (5, 3) on level 1 is cell 83 × 100 + 5 = 8305. On level 0 this
    // equals idx, which is why walkable and costOf may use a cell number on terrain. No bounds are
    // checked.
    return (lv * this.H + y) * this.W + x;
  }

  inb(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this.W && y < this.H;
  }

  ter(x: number, y: number): number {
    // Beyond the edge everything is sea, so callers need no test of their own.
    return this.inb(x, y) ? this.terrain[this.idx(x, y)]! : TER.sea;
  }

  isWater(x: number, y: number): boolean {
    return isWet(this.ter(x, y));
  }

  floorAt(x: number, y: number, lv = 0): number {
    return this.inb(x, y) ? this.floor[this.li(x, y, lv)]! : 0;
  }

  /** The ground carries, too. */
  hasFloor(x: number, y: number, lv: number): boolean {
    return this.inb(x, y) && (lv === 0 ? !this.isWater(x, y) : this.floor[this.li(x, y, lv)]! > 0);
  }

  lotAt(x: number, y: number): number {
    return this.inb(x, y) ? this.lotMap[this.idx(x, y)]! : -1;
  }

  roomAt(x: number, y: number, lv = 0): number {
    return this.inb(x, y) ? this.room[this.li(x, y, lv)]! : 0;
  }

  indoor(x: number, y: number, lv = 0): boolean {
    return this.roomAt(x, y, lv) > 0;
  }

  objAt(x: number, y: number, layer: Kept, lv = 0): Ob | undefined {
    if (!this.inb(x, y)) return undefined;
    const id = this.layer[layer][this.li(x, y, lv)]!;
    return id ? this.objects.get(id) : undefined;
  }

  /** A lot's things; −1 for those of the town. */
  objectsInLot(lot: number, test?: (ob: Ob) => boolean): Ob[] {
    // Returns a fresh array, so a caller may remove things while going through it.
    const all = this.byLot.get(lot);
    if (!all) return [];
    return test ? [...all].filter(test) : [...all];
  }

  eachInLot(lot: number): Iterable<Ob> {
    // Hands out the live set without a copy: cheaper, but things placed on the lot during the loop
    // turn up in it as well.
    return this.byLot.get(lot) ?? [];
  }

  // Walls.

  edgeIndex(o: 'h' | 'v', x: number, y: number, lv = 0): number {
    const { W, H } = this;
    if (x < 0 || y < 0 || lv < 0 || lv >= LEVELS) return -1;
    // Horizontal edges have one row more than tiles, vertical ones a column more. Both kinds use
    // the same stride of W + 1, and −1 stands for an edge outside the town.
    if (o === 'h' ? x >= W || y > H : x > W || y >= H) return -1;
    return (lv * (H + 1) + y) * (W + 1) + x;
  }

  wallOn(o: 'h' | 'v', x: number, y: number, lv = 0): Wall | null {
    const at = this.edgeIndex(o, x, y, lv);
    return at < 0 ? null : (this.walls[(o === 'h' ? this.hwall : this.vwall)[at]!] ?? null);
  }

  /** The wall between two tiles side by side. */
  wallBetween(x: number, y: number, nx: number, ny: number, lv = 0): Wall | null {
    // The greater coordinate names the edge: between (3, 4) and (3, 5) lies 'h' at (3, 5). Valid
    // only for tiles that share a side.
    return nx === x ? this.wallOn('h', x, Math.max(y, ny), lv) : this.wallOn('v', Math.max(x, nx), y, lv);
  }

  /**
   * A door opens the edge for walking; a fence without one blocks like a wall.
   */
  edgeOpen(x: number, y: number, nx: number, ny: number, lv = 0): boolean {
    const wall = this.wallBetween(x, y, nx, ny, lv);
    return !wall || wall.door !== null;
  }

  /**
   * Where a wall already stands it is altered, not replaced, so it keeps its id and whatever props
   * leaves out. Null means an edge outside the town. Rooms are not renumbered here; that is left
   * to computeRooms.
   */
  addWall(o: 'h' | 'v', x: number, y: number, props: Partial<Wall> = {}): Wall | null {
    const lv = props.lv ?? 0;
    const at = this.edgeIndex(o, x, y, lv);
    if (at < 0) return null;
    const edges = o === 'h' ? this.hwall : this.vwall;
    const there = this.walls[edges[at]!];
    this.wallVersion++;
    if (there) return Object.assign(there, props);
    // Ids of removed walls are used first, which keeps the list from growing when walls are
    // rebuilt.
    const id = this.freeWalls.pop() ?? this.walls.length;
    const wall: Wall = {
      o,
      x,
      y,
      a: 'paint_white',
      b: 'paint_white',
      door: null,
      win: null,
      fence: false,
      lot: -1,
      ...props,
      lv,
      id,
    };
    this.walls[id] = wall;
    edges[at] = id;
    return wall;
  }

  /**
   * Also takes down what hangs on either side. Returns false where there is no wall.
   */
  removeWall(o: 'h' | 'v', x: number, y: number, lv = 0): boolean {
    const at = this.edgeIndex(o, x, y, lv);
    const edges = o === 'h' ? this.hwall : this.vwall;
    const wall = at < 0 ? undefined : this.walls[edges[at]!];
    if (!wall) return false;
    // Must happen while the slots are still filled, since wallItems finds things through them.
    for (const ob of this.wallItems(o, x, y, lv)) this.removeObject(ob.id);
    // Clears slots whose thing no longer exists, wherever in the town they are.
    for (const [slot, id] of this.wallSlots) if (!this.objects.has(id)) this.wallSlots.delete(slot);
    // The slot is emptied before its id is free for reuse, and the edge goes back to 0; an edge
    // left alone would later show the next wall that gets this id.
    this.walls[wall.id] = null;
    this.freeWalls.push(wall.id);
    edges[at] = 0;
    this.wallVersion++;
    return true;
  }

  /** The two tiles beside an edge, each with the facing of what hangs there. */
  edgeTiles(o: 'h' | 'v', x: number, y: number): readonly (readonly [number, number, number])[] {
    return o === 'h'
      ? [
          [x, y - 1, 0],
          [x, y, 2],
        ]
      : [
          [x - 1, y, 3],
          [x, y, 1],
        ];
  }

  wallItems(o: 'h' | 'v', x: number, y: number, lv = 0): Ob[] {
    return this.edgeTiles(o, x, y).flatMap(([tx, ty, r]) => {
      // A slot may name a thing that is gone; it then counts as empty.
      const ob = this.objects.get(this.wallSlots.get(this.slotKey(tx, ty, r, lv)) ?? 0);
      return ob ? [ob] : [];
    });
  }

  slotKey(x: number, y: number, r: number, lv: number): string {
    return `${x},${y},${r},${lv}`;
  }

  /** The wall that a thing of this facing would hang on. */
  wallOfSlot(x: number, y: number, r: number, lv: number): Wall | null {
    // A thing hangs with its back to the wall, so the wall lies one step against its facing.
    return this.wallBetween(x, y, x - DX[r & 3]!, y - DY[r & 3]!, lv);
  }

  // Walking.

  walkable(x: number, y: number, lv = 0): boolean {
    if (x < 0 || y < 0 || x >= this.W || y >= this.H) return false;
    const at = (lv * this.H + y) * this.W + x;
    // The occ layer alone blocks. Rugs, things on the ground and lamps leave a tile walkable.
    if (this.layer.occ[at]) return false;
    // Relies on the order of TER: terrain from sea upwards carries nobody. Higher storeys ask for
    // a laid floor instead.
    return lv === 0 ? this.terrain[at]! < TER.sea : this.floor[at]! > 0;
  }

  canStep(x: number, y: number, nx: number, ny: number, lv = 0): boolean {
    // A straight step tests just the edge; whether the target is walkable is left to the caller.
    if (x === nx || y === ny) return this.edgeOpen(x, y, nx, ny, lv);
    // Past a corner there must be no wall at all, not even one with a door.
    return (
      this.walkable(nx, y, lv) &&
      this.walkable(x, ny, lv) &&
      !this.wallBetween(x, y, nx, y, lv) &&
      !this.wallBetween(x, y, x, ny, lv) &&
      !this.wallBetween(nx, y, nx, ny, lv) &&
      !this.wallBetween(x, ny, nx, ny, lv)
    );
  }

  private linksFrom(cell: number): readonly { to: number; cost: number }[] | undefined {
    // Rebuilt on the first question after linkVersion has changed. A new st.top on a lift is
    // therefore not seen until that counter rises.
    if (this.links.version !== this.linkVersion) {
      const from = new Map<number, { to: number; cost: number }[]>();
      const join = (one: Tile, other: Tile, cost: number) => {
        const [a, b] = [this.li(one[0], one[1], one[2]), this.li(other[0], other[1], other[2])];
        from.set(a, [...(from.get(a) ?? []), { to: b, cost }]);
        from.set(b, [...(from.get(b) ?? []), { to: a, cost }]);
      };
      for (const ob of this.objects.values()) {
        const def = OBJECTS[ob.t]!;
        if (def.stairs) {
          const { entry, exit } = this.stairInfo(ob);
          join(entry, exit, 4);
        } else if (def.elevator) {
          const [fx, fy] = forward(ob.r);
          // A lift joins neighbouring storeys, so a ride over three of them costs 21. A staircase
          // costs 4.
          for (let lv = ob.lv; lv < (ob.st.top ?? ob.lv); lv++)
            join([ob.x + fx, ob.y + fy, lv], [ob.x + fx, ob.y + fy, lv + 1], 7);
        }
      }
      this.links = { version: this.linkVersion, from };
    }
    return this.links.from.get(cell);
  }

  /** Those who walk keep to the pavement, and do not cut through other people's beds of flowers if they can help it. */
  private costOf(cell: number): number {
    // Cells past the first W × H belong to higher storeys, where terrain has no entry. Nothing
    // costs less than 1 per step, which the estimate in findPath counts on.
    if (cell >= this.W * this.H) return 1;
    const terrain = this.terrain[cell]!;
    if (terrain === TER.road) return 1.9;
    if (terrain === TER.walk || terrain === TER.path || terrain === TER.bridge || this.floor[cell]) return 1;
    return 1.25;
  }

  private neighbours(cell: number, visit: (next: number, cost: number) => void): void {
    const { W, H } = this;
    // Takes the cell number of li apart again. The cell itself need not be walkable, so somebody
    // standing on a blocked tile can still get off it.
    const lv = Math.floor(cell / (W * H));
    const y = Math.floor(cell / W) - lv * H;
    const x = cell % W;
    // Remembers which straight steps were possible. A diagonal is tried only between two open
    // ones, which spares canStep most of its hopeless calls.
    const open = [false, false, false, false];
    for (let r = 0; r < 4; r++) {
      const [nx, ny] = [x + DX[r]!, y + DY[r]!];
      if (!this.walkable(nx, ny, lv) || !this.edgeOpen(x, y, nx, ny, lv)) continue;
      open[r] = true;
      const next = cell + DX[r]! + DY[r]! * W;
      visit(next, this.costOf(next));
    }
    for (let r = 0; r < 4; r++) {
      const s = (r + 1) & 3;
      if (!open[r] || !open[s]) continue;
      const [nx, ny] = [x + DX[r]! + DX[s]!, y + DY[r]! + DY[s]!];
      if (!this.walkable(nx, ny, lv) || !this.canStep(x, y, nx, ny, lv)) continue;
      const next = cell + DX[r]! + DX[s]! + (DY[r]! + DY[s]!) * W;
      // Diagonals cost √2 times as much, as they are that much longer.
      visit(next, this.costOf(next) * Math.SQRT2);
    }
    for (const { to, cost } of this.linksFrom(cell) ?? []) {
      const at = to % (W * H);
      // A link leads nowhere while its far end is blocked, for instance by furniture in front of a
      // lift.
      if (this.walkable(at % W, Math.floor(at / W), Math.floor(to / (W * H)))) visit(to, cost);
    }
  }

  /** The way to the nearest of some tiles, without the one where it begins. */
  findPath(from: Spot, goals: readonly Tile[], { budget = 9000 } = {}): Tile[] | null {
    const { W, H } = this;
    // All goals are sought in one search, and the first one reached ends it. Goals without a level
    // are on the ground.
    const cells = new Set(goals.map(([x, y, lv = 0]) => this.li(x, y, lv)));
    const start = this.li(Math.floor(from.x), Math.floor(from.y), from.lv ?? 0);
    if (cells.size === 0 || !this.inb(Math.floor(from.x), Math.floor(from.y))) return null;
    // An empty way means one is already there, while null means there is none, so callers must
    // tell the two apart.
    if (cells.has(start)) return [];
    // Measuring the distance to many goals for each cell would be slow, so past four goals just
    // the first four are measured.
    const aims = goals.length > 4 ? goals.filter((_, at) => at < 4) : goals;
    const isExact = aims.length === goals.length;
    const way = this.ways.find(start, (cell) => cells.has(cell), {
      budget,
      estimate: (cell) => {
        const x = cell % W;
        const y = Math.floor(cell / W) % H;
        let least = Number.POSITIVE_INFINITY;
        for (const [gx, gy] of aims) {
          const [dx, dy] = [Math.abs(gx - x), Math.abs(gy - y)];
          // Distance with diagonals: for 3 across and 3 down, 6 − 0.586 × 3 = 4.242, just under 3
          // × √2. Rounding this way keeps it from overrating a way on one level. Differences of
          // level are not counted.
          const away = dx + dy - 0.586 * Math.min(dx, dy);
          if (away < least) least = away;
        }
        // A goal that was not measured may lie nearer, so 4 is taken off, though never below 0.
        // This covers goals close to the first four.
        return isExact ? least : Math.max(0, least - 4);
      },
    });
    // A way that does not arrive counts as none, also when the budget ran out.
    if (!way?.arrives) return null;
    return way.cells.map((cell) => [cell % W, Math.floor(cell / W) % H, Math.floor(cell / (W * H))] as const);
  }

  nearestWalkable(
    x: number,
    y: number,
    maxR = 12,
    pred?: ((x: number, y: number) => boolean) | null,
    lv = 0,
  ): Tile | null {
    // Searches square rings outwards, with radius 0 for the tile itself. Within a ring the first
    // hit by rows wins, so a corner may come before a tile that is nearer in a straight line.
    const [cx, cy] = [Math.floor(x), Math.floor(y)];
    for (let radius = 0; radius <= maxR; radius++)
      for (let dy = -radius; dy <= radius; dy++)
        for (let dx = -radius; dx <= radius; dx++) {
          // Skips the inside of the square, which smaller radii have already tried.
          if (Math.max(Math.abs(dx), Math.abs(dy)) !== radius) continue;
          const [tx, ty] = [cx + dx, cy + dy];
          if (this.walkable(tx, ty, lv) && (!pred || pred(tx, ty))) return lv ? [tx, ty, lv] : [tx, ty];
        }
    return null;
  }

  // Things.

  footTiles(def: ObjectDef, x: number, y: number, r: number): Tile[] {
    const [w, d] = footprint(def, r);
    const tiles: Tile[] = [];
    for (let dy = 0; dy < d; dy++) for (let dx = 0; dx < w; dx++) tiles.push([x + dx, y + dy]);
    return tiles;
  }

  tilesOf(ob: Ob): Tile[] {
    return this.footTiles(OBJECTS[ob.t]!, ob.x, ob.y, ob.r);
  }

  center(ob: Ob): { x: number; y: number } {
    const [w, d] = footprint(OBJECTS[ob.t]!, ob.r);
    // The middle of the footprint in fractions of tiles: a thing 2 wide and 1 deep at (4, 7) has
    // it at (5, 7.5).
    return { x: ob.x + w / 2, y: ob.y + d / 2 };
  }

  /**
   * u goes sideways and v forwards from the centre, and both turn with the thing.
   */
  localPos(ob: Ob, u: number, v: number): { x: number; y: number } {
    const { x, y } = this.center(ob);
    const [[sx, sy], [fx, fy]] = [sideways(ob.r), forward(ob.r)];
    return { x: x + sx * u + fx * v, y: y + sy * u + fy * v };
  }

  /** A staircase reaches the storey above it, a lift all that it serves. */
  objLevels(ob: Pick<Ob, 't' | 'lv' | 'st'>): number[] {
    const def = OBJECTS[ob.t]!;
    if (def.stairs) return [ob.lv, ob.lv + 1];
    if (!def.elevator) return [ob.lv];
    // Guards against a top below the lift's own level. From level 0 to top 2 this gives 0, 1 and
    // 2.
    const top = Math.max(ob.lv, ob.st.top ?? ob.lv);
    return Array.from({ length: top - ob.lv + 1 }, (_, at) => ob.lv + at);
  }

  /**
   * Gives the first obstacle as a text for the player and changes nothing. For stairs it judges
   * just the level asked for; the storey above is tested by stairsCheck.
   */
  canPlace(type: string, x: number, y: number, r: number, { lot, lv = 0, ignore = 0 }: PlaceOptions = {}): Placing {
    const def = OBJECTS[type];
    if (!def) return no('Такой вещи нет');
    const tiles = this.footTiles(def, x, y, r);
    const layer = layerOf(def, type);
    const isFree = (name: Kept, tx: number, ty: number) => {
      const id = this.layer[name][this.li(tx, ty, lv)]!;
      // Ids start at 1, so the default of 0 for ignore excuses nothing but an empty cell.
      return id === 0 || id === ignore;
    };
    for (const [tx, ty] of tiles) {
      if (!this.inb(tx, ty) || (lot !== undefined && this.lotAt(tx, ty) !== lot)) return no('За пределами участка');
      if (layer === 'wall') {
        const wall = this.wallOfSlot(tx, ty, r, lv);
        if (!wall || wall.fence) return no('Это вешают на стену');
        if (wall.door) return no('Мешает дверь');
        // Curtains are the exception and may hang over a window.
        if (wall.win && !type.startsWith('curtain')) return no('Мешает окно');
        const there = this.wallSlots.get(this.slotKey(tx, ty, r, lv));
        if (there && there !== ignore && this.objects.has(there)) return no('Здесь уже что-то висит');
        continue;
      }
      if (layer === 'surf') {
        const base = this.objAt(tx, ty, 'occ', lv);
        // The base must itself stay where it is: a thing cannot be put on the table that is being
        // ignored.
        if (!base || base.id === ignore || !OBJECTS[base.t]!.surface) return no('Это ставят на стол или тумбу');
        if (!isFree('surf', tx, ty)) return no('На столе нет места');
        continue;
      }
      if (def.poolEdge) {
        const [fx, fy] = forward(r);
        // The ladder's tile lies in the pool, and the tile behind its back must be ground on which
        // one can climb out.
        if (this.ter(tx, ty) !== TER.pool || !this.walkable(tx - fx, ty - fy))
          return no('Лесенку ставят у края бассейна');
        if (!isFree('ground', tx, ty)) return no('Здесь уже есть лесенка');
        continue;
      }
      if (def.water ? !this.isWater(tx, ty) : !this.hasFloor(tx, ty, lv))
        return no(def.water ? 'Это держится на воде' : lv ? 'Здесь нет пола' : 'Здесь вода');
      // Trees need bare ground outdoors: no upper storey, no room, no laid floor.
      if (def.tree && (lv > 0 || this.indoor(tx, ty, lv) || this.floorAt(tx, ty))) return no('Деревья растут на улице');
      if (!isFree(layer, tx, ty)) return no('Место занято');
    }
    if (layer === 'occ' || layer === 'ground') {
      // Looks for walls running through the footprint. The sum of 1 picks the neighbour to the
      // right or below, so each inner edge is tested once instead of twice. A wall with a door is
      // in the way, too.
      for (const [tx, ty] of tiles)
        for (const [nx, ny] of tiles)
          if (
            nx - tx + ny - ty === 1 &&
            Math.abs(nx - tx) + Math.abs(ny - ty) === 1 &&
            this.wallBetween(tx, ty, nx, ny, lv)
          )
            return no('Мешает стена');
    }
    return fine;
  }

  /**
   * Does not check the place; canPlace comes before. Whatever stood in the cells would be stamped
   * over.
   */
  placeObject(type: string, x: number, y: number, r = 0, props: Partial<Ob> = {}): Ob {
    const def = OBJECTS[type]!;
    const id = props.id ?? this.nextId;
    // An id from props, as for a thing put back, pushes the counter past it: id 40 makes the next
    // one at least 41, so no id is given twice.
    this.nextId = Math.max(this.nextId, id + 1);
    const ob: Ob = {
      t: type,
      x,
      y,
      r,
      lv: 0,
      lot: this.lotAt(x, y),
      col: [...def.col],
      st: {},
      dirt: 0,
      broken: false,
      upg: {},
      use: {},
      value: def.price,
      ...props,
      id,
      layer: layerOf(def, type),
    };
    // The map, the lot's set, the stamps and the counters have to change together; removeObject
    // undoes the same four.
    this.objects.set(id, ob);
    let there = this.byLot.get(ob.lot);
    if (!there) this.byLot.set(ob.lot, (there = new Set()));
    there.add(ob);
    this.stamp(ob, id);
    this.touched(def, ob.lot);
    return ob;
  }

  private touched(def: ObjectDef, lot: number): void {
    this.version++;
    this.changes.set(lot, (this.changes.get(lot) ?? 0) + 1);
    if (def.stairs || def.elevator) this.linkVersion++;
    this.envCache.clear();
  }

  /**
   * Writes val into all cells the thing covers, or clears them with 0. The cells follow from x, y,
   * r, lv and st.top, so a thing to be moved has to be cleared before these change and stamped
   * again afterwards.
   */
  stamp(ob: Ob, val: number): void {
    const isMine = (id: number | undefined) => id === ob.id;
    for (const [x, y] of this.tilesOf(ob)) {
      if (ob.layer === 'wall') {
        const slot = this.slotKey(x, y, ob.r, ob.lv);
        if (val) this.wallSlots.set(slot, val);
        else if (isMine(this.wallSlots.get(slot))) this.wallSlots.delete(slot);
        continue;
      }
      if (!this.inb(x, y)) continue;
      const cells = this.layer[ob.layer];
      for (const lv of this.objLevels(ob)) {
        // Cuts off storeys above the highest; the arrays have no cells for them.
        if (lv >= LEVELS) continue;
        const at = this.li(x, y, lv);
        if (val || isMine(cells[at])) cells[at] = val;
      }
    }
  }

  surfaceItems(ob: Ob): Ob[] {
    if (ob.layer !== 'occ') return [];
    // A set, because an item that covers two tiles of the table would be found twice.
    const found = new Set<Ob>();
    for (const [x, y] of this.tilesOf(ob)) {
      const item = this.objAt(x, y, 'surf', ob.lv);
      if (item) found.add(item);
    }
    return [...found];
  }

  removeObject(id: number): Ob | null {
    const ob = this.objects.get(id);
    if (!ob) return null;
    this.stamp(ob, 0);
    // What stands on a table goes with it. Such items are not of the occ layer and carry nothing
    // themselves, so this ends after one step. They are not part of the result, so surfaceItems
    // has to be asked beforehand if they are to be put back.
    for (const item of this.surfaceItems(ob)) this.removeObject(item.id);
    this.objects.delete(id);
    this.byLot.get(ob.lot)?.delete(ob);
    this.touched(OBJECTS[ob.t]!, ob.lot);
    return ob;
  }

  stairInfo(ob: Pick<Ob, 't' | 'x' | 'y' | 'r' | 'lv'>) {
    const [fx, fy] = forward(ob.r);
    // Sorts the tiles along the facing, foot first. With forward (0, −1) and tiles at y 5, 6 and
    // 7, the bottom is 7 and the top 5; one enters at y 8 and comes out at y 4, a storey higher.
    const tiles = this.footTiles(OBJECTS[ob.t]!, ob.x, ob.y, ob.r).sort(
      (a, b) => a[0] * fx + a[1] * fy - (b[0] * fx + b[1] * fy),
    );
    const [bottom, top] = [tiles[0]!, tiles.at(-1)!];
    const entry: Tile = [bottom[0] - fx, bottom[1] - fy, ob.lv];
    const exit: Tile = [top[0] + fx, top[1] + fy, ob.lv + 1];
    return { lv: ob.lv, tiles, bottom, top, dir: [fx, fy] as const, entry, exit };
  }

  stairsCheck(type: string, x: number, y: number, r: number, lv: number, lot?: number): Placing {
    const checked = this.canPlace(type, x, y, r, { lv, ...(lot !== undefined && { lot }) });
    if (!checked.ok) return checked;
    // Has to come before the tests upstairs, which would otherwise read past the arrays.
    if (lv + 1 >= LEVELS) return no('Выше строить нельзя');
    const { entry, exit, tiles, bottom, top } = this.stairInfo({ t: type, x, y, r, lv });
    const isOurs = ([tx, ty]: Tile) => lot === undefined || this.lotAt(tx, ty) === lot;
    if (!this.walkable(entry[0], entry[1], lv) || !isOurs(entry)) return no('Внизу нужен проход');
    if (!this.walkable(exit[0], exit[1], lv + 1) || !isOurs(exit)) return no('Наверху нужен пол');
    if (!this.edgeOpen(entry[0], entry[1], bottom[0], bottom[1], lv)) return no('Мешает стена');
    if (!this.edgeOpen(exit[0], exit[1], top[0], top[1], lv + 1)) return no('Мешает стена наверху');
    // The storey above must be free over the whole staircase, as stamp marks those cells, too. Its
    // ceiling lamps do not matter.
    const isBlocked = tiles.some(([tx, ty]) =>
      kept.some((name) => name !== 'ceil' && this.layer[name][this.li(tx, ty, lv + 1)]),
    );
    return isBlocked ? no('Наверху что-то стоит') : fine;
  }

  elevatorTop(x: number, y: number, r: number, lv: number): number {
    const [fx, fy] = forward(r);
    let top = lv;
    // Climbs until the first storey that does not fit, so a gap ends the shaft even if higher
    // storeys would do. The storey needs a floor in the shaft and before the door, an empty cell
    // and no wall between them.
    for (let next = lv + 1; next < LEVELS; next++) {
      const isEmpty = (['occ', 'surf', 'rug', 'ground'] as const).every(
        (name) => !this.layer[name][this.li(x, y, next)],
      );
      if (!this.hasFloor(x, y, next) || !this.hasFloor(x + fx, y + fy, next) || !isEmpty) break;
      if (!this.edgeOpen(x, y, x + fx, y + fy, next)) break;
      top = next;
    }
    return top;
  }

  elevatorCheck(type: string, x: number, y: number, r: number, lv: number, lot: number): Placing & { top?: number } {
    const checked = this.canPlace(type, x, y, r, { lv, lot });
    if (!checked.ok) return checked;
    const [fx, fy] = forward(r);
    if (!this.walkable(x + fx, y + fy, lv) || this.lotAt(x + fx, y + fy) !== lot)
      return no('Перед дверью лифта нужен проход');
    if (!this.edgeOpen(x, y, x + fx, y + fy, lv)) return no('Мешает стена');
    const top = this.elevatorTop(x, y, r, lv);
    // Without a second storey there is nothing to ride to. The top found comes back to the caller,
    // and linksFrom and objLevels read it from st.top.
    return top > lv ? { ok: true, top } : no('На этаже выше нужен пол и в шахте, и у двери');
  }

  poolTiles(lotId: number): Tile[] {
    // Kept until version changes; digging a pool alone does not raise that counter. The array
    // handed out is the cached one, so callers must not alter it.
    if (this.poolCache.version !== this.version) this.poolCache = { version: this.version, lots: new Map() };
    let tiles = this.poolCache.lots.get(lotId);
    if (!tiles) {
      tiles = [];
      const lot = this.lots[lotId];
      if (lot)
        for (let y = lot.y; y < lot.y + lot.h; y++)
          for (let x = lot.x; x < lot.x + lot.w; x++) if (this.ter(x, y) === TER.pool) tiles.push([x, y]);
      this.poolCache.lots.set(lotId, tiles);
    }
    return tiles;
  }

  frontDoorOf(lot: Lot): { out: Tile; inn: Tile } | null {
    const from = lot.curb ?? [lot.x + Math.floor(lot.w / 2), lot.y + lot.h];
    let best: { out: Tile; inn: Tile } | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (const wall of this.walls) {
      // Just doors of this lot on the ground floor count, and gates in fences do not.
      if (!wall?.door || wall.fence || wall.lot !== lot.id || wall.lv !== 0) continue;
      const [one, other] = this.edgeTiles(wall.o, wall.x, wall.y) as unknown as [Tile, Tile];
      const isIn = this.indoor(one[0], one[1]);
      // Exactly one side must be indoors, which leaves out doors between rooms. This reads room
      // numbers, so computeRooms has to have run since the walls last changed.
      if (isIn === this.indoor(other[0], other[1])) continue;
      if (!this.walkable(one[0], one[1]) || !this.walkable(other[0], other[1])) continue;
      const [out, inn] = isIn ? [other, one] : [one, other];
      const away = Math.hypot(out[0] - from[0], out[1] - from[1]);
      // Keeps the door whose outer tile is nearest to the curb; of two equally near, the first in
      // the list.
      if (away < least) [best, least] = [{ out: [out[0], out[1]], inn: [inn[0], inn[1]] }, away];
    }
    return best;
  }

  /** Numbers the rooms of one lot, or of all: what no way leads out of without passing a wall. */
  computeRooms(only?: Lot): void {
    for (const lot of only ? [only] : this.lots) for (let lv = 0; lv < LEVELS; lv++) numberRooms(this, lot, lv);
    this.envCache.clear();
    // Raised after numbering, so that whoever compares wallVersion also notices new rooms when no
    // wall has changed.
    this.wallVersion++;
  }
}

/** Tiles from which somebody faces a thing; of what hangs or stands on a table, those before that. */
export function frontTiles(world: World, ob: Ob): Tile[] {
  const { lv } = ob;
  if (ob.layer === 'wall' || ob.layer === 'ground' || ob.layer === 'rug') {
    const [fx, fy] = forward(ob.r);
    // Things underfoot are used from their own tiles. For a wall thing these are the tiles right
    // below it, together with the ones a step before.
    const own = world.tilesOf(ob).filter(([x, y]) => world.walkable(x, y, lv));
    const before =
      ob.layer === 'wall'
        ? world
            .tilesOf(ob)
            .map(([x, y]): Tile => [x + fx, y + fy])
            .filter(([x, y]) => world.walkable(x, y, lv) && world.edgeOpen(x - fx, y - fy, x, y, lv))
        : [];
    if (ob.layer === 'wall' && own.length + before.length === 0)
      // Over a sofa: one looks at it from behind that.
      return world
        .tilesOf(ob)
        .flatMap(([x, y]): Tile[] =>
          [2, 3]
            .map((away): Tile => [x + fx * away, y + fy * away, lv])
            .filter(([tx, ty]) => world.walkable(tx, ty, lv) && world.roomAt(tx, ty, lv) === world.roomAt(x, y, lv)),
        );
    return [...own, ...before].map(([x, y]) => [x, y, lv]);
  }
  if (ob.layer === 'surf') {
    // Without a table beneath there is no telling from where the item can be reached, so the list
    // is empty.
    const base = world.objAt(ob.x, ob.y, 'occ', lv);
    if (!base) return [];
    return besides(world, ob.x, ob.y, lv).filter(
      ([x, y]) => isOpenSurface(OBJECTS[base.t]!) || isAhead(base, ob.x, ob.y, x, y),
    );
  }
  const [fx, fy] = forward(ob.r);
  // For a thing two tiles deep, a step forward from the back row lands in its own front row; such
  // tiles are left out.
  const own = new Set(world.tilesOf(ob).map(([x, y]) => world.idx(x, y)));
  return world
    .tilesOf(ob)
    .map(([x, y]): Tile => [x + fx, y + fy, lv])
    .filter(
      ([x, y]) => !own.has(world.idx(x, y)) && world.walkable(x, y, lv) && world.edgeOpen(x - fx, y - fy, x, y, lv),
    );
}

const isAhead = (base: Ob, x: number, y: number, nx: number, ny: number) =>
  nx === x + DX[base.r]! && ny === y + DY[base.r]!;

/** Tables are reached from all sides, counters from their front. */
export const isOpenSurface = (def: ObjectDef): boolean =>
  !def.counter && (def.table || def.desk || (def.surface ?? 1) < 0.6) === true;

/**
 * The up to four neighbours that are walkable and not cut off by a wall.
 */
const besides = (world: World, x: number, y: number, lv: number): Tile[] =>
  [0, 1, 2, 3]
    .map((r): Tile => [x + DX[r]!, y + DY[r]!, lv])
    .filter(([nx, ny]) => world.walkable(nx, ny, lv) && world.edgeOpen(x, y, nx, ny, lv));

/** Two steps from a thing, for whoever reaches over the chairs around it. */
export function overTiles(world: World, ob: Ob): Tile[] {
  const { lv } = ob;
  // Comparing rooms stands in for testing the edges between, so nobody reaches through a wall into
  // the next room. Outdoors both sides are 0. A tile may appear twice for wider things.
  const room = world.roomAt(ob.x, ob.y, lv);
  return world
    .tilesOf(ob)
    .flatMap(([x, y]) => [0, 1, 2, 3].map((r): Tile => [x + 2 * DX[r]!, y + 2 * DY[r]!, lv]))
    .filter(([x, y]) => world.walkable(x, y, lv) && world.roomAt(x, y, lv) === room);
}

/** Tiles around a thing; `near` asks for those two steps away, too, so that several people find room. */
export function adjTiles(world: World, ob: Ob, near = false): Tile[] {
  const { lv } = ob;
  // Keyed by tile, because neighbouring tiles of one thing share surroundings.
  const found = new Map<number, Tile>();
  for (const [x, y] of world.tilesOf(ob)) {
    // Holds for things one can stand on; a blocking thing fails this test on its own tiles.
    if (world.walkable(x, y, lv)) found.set(world.idx(x, y), [x, y, lv]);
    for (const tile of besides(world, x, y, lv)) found.set(world.idx(tile[0], tile[1]), tile);
  }
  // Goes one step out from a copy of what was found. Looping over the map itself would also visit
  // the tiles added meanwhile and spread on across the town.
  if (near)
    for (const [x, y] of [...found.values()])
      for (const tile of besides(world, x, y, lv)) found.set(world.idx(tile[0], tile[1]), tile);
  return [...found.values()];
}
