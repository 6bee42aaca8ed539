import { type Bounds, clamp, Grid, hash2, inPoly, lerp, noise2, type Point, segDist } from '../core/math.ts';
import { DISTRICTS, type District } from '../map/districts.ts';
import { COBBLE, DIRT, GRASS, GRAVEL, PAVE, SAND, WATER } from '../map/kinds.ts';
import { HUB, LANDMARKS, OUTPOSTS, PARKS } from '../map/places.ts';
import type { Tower } from './bisumuiza.ts';
import type { Outskirts } from './outskirts.ts';
import type {
  Block,
  Board,
  Building,
  Collider,
  Crossing,
  Edge,
  Flora,
  Landmark,
  Lot,
  NamePlate,
  Paint,
  Parked,
  Patch,
  Piece,
  PlacePoint,
  Prop,
  Ramp,
  RoadNode,
  RoadPoint,
  Segment,
  Signpost,
  Struct,
  Tree,
} from './records.ts';

/** Terrain samples and cells of occupancy, in metres. */
export const CS = 10;
export const OC = 2;
export const PAVED = 8;
/** Of rivers, lakes and the sea. */
export const WATER_LEVEL = 0;
export const MAP_VERSION = 1;
export const KERB = 0.14;
/** What differs by less in height is one road, and no bridge over another. */
const LEVEL = 1.2;
/** Planks that lead into the air, and from behind as well, but more steeply. */
export const RAMP = { w: 3.4, len: 7, h: 0.75, back: 3.6 } as const;

export const BOUNDS: Bounds = { x0: -3500, z0: -3000, x1: 3500, z1: 3000 };
/** Biome codes that have a ground of their own; all others are grass. */
const biomeSurf: Readonly<Record<number, number>> = {
  0: WATER,
  1: SAND,
  4: DIRT,
  5: PAVE,
  6: GRAVEL,
  8: PAVE,
  9: PAVE,
};

/** The city: it is built once from map and seed, and the same seed always gives the same one. Only `wet` changes later. */
export class World {
  readonly seed: number;
  readonly b = BOUNDS;
  readonly map = { HUB, LANDMARKS, PARKS, OUTPOSTS };
  readonly nx = (BOUNDS.x1 - BOUNDS.x0) / CS + 1;
  readonly nz = (BOUNDS.z1 - BOUNDS.z0) / CS + 1;
  readonly h = new Float32Array(this.nx * this.nz);
  /** As if there were no small waters: streets cross them on it. */
  readonly dry = new Float32Array(this.nx * this.nz);
  /** Metres to the water, below 0 within it. */
  readonly shore = new Float32Array(this.nx * this.nz).fill(999);
  readonly biome = new Uint8Array(this.nx * this.nz).fill(2);
  readonly water = new Uint8Array(this.nx * this.nz);
  readonly districtOf = new Uint8Array(this.nx * this.nz);
  readonly onx = (BOUNDS.x1 - BOUNDS.x0) / OC;
  readonly onz = (BOUNDS.z1 - BOUNDS.z0) / OC;
  readonly occ = new Uint8Array(this.onx * this.onz);
  readonly patchSurf = new Uint8Array(this.onx * this.onz);

  nodes: RoadNode[] = [];
  edges: Edge[] = [];
  readonly segGrid = new Grid<Segment>(32);
  readonly nodeGrid = new Grid<RoadNode>(64);
  readonly cols: Collider[] = [];
  readonly colGrid = new Grid<Collider>(24);
  blocks: Block[] = [];
  readonly buildings: Building[] = [];
  readonly landmarks: Landmark[] = [];
  readonly trees: Tree[] = [];
  readonly flora: Flora[] = [];
  readonly props: Prop[] = [];
  readonly parked: Parked[] = [];
  readonly patches: Patch[] = [];
  readonly paint: Paint[] = [];
  readonly crossings: Crossing[] = [];
  readonly lots: Lot[] = [];
  readonly pieces: Piece[] = [];
  readonly ramps = new Grid<Ramp>(16);
  /** Where the ramp of each jump stands. */
  readonly jumps = new Map<string, Point>();
  readonly signposts: Signpost[] = [];
  readonly structs: Struct[] = [];
  readonly plates: NamePlate[] = [];
  /** Every street once, in the order of the alphabet. */
  streetNames: string[] = [];
  readonly planted: { x: number; z: number; kind: string; s: number; glade?: boolean }[] = [];
  readonly walkways: { pts: readonly Point[]; w: number; park: string }[] = [];
  readonly barns: { car: string; door: Point }[] = [];
  readonly boards: Board[] = [];
  readonly festPads: { bb: Bounds; poly: readonly Point[]; surf: number }[] = [];
  /** High wires over Bišumuiža, its tram and what holds the tram's wire. */
  readonly wires: Tower[] = [];
  readonly tram: Edge[] = [];
  /** Where it calls, from its first end. */
  tramStop = 0;
  readonly spans: { a: Point; b: Point; y: number }[] = [];
  readonly districts = DISTRICTS;
  rail: { pts: Point[]; s: Float32Array; len: number; y: Float32Array } = {
    pts: [],
    s: new Float32Array(),
    len: 0,
    y: new Float32Array(),
  };
  out: Outskirts | undefined;
  /** How wet the streets are, 0 to 1: the weather writes it. */
  wet = 0;

  /** What the last `ground` found. */
  lastSurf = GRASS;
  lastEdge: Edge | null = null;
  private readonly near: Collider[] = [];
  private readonly nearSegments: Segment[] = [];

  constructor(seed = 1201) {
    this.seed = seed;
  }

  // ── Rasters ──

  gi(x: number, z: number): number {
    const ix = clamp(Math.round((x - this.b.x0) / CS), 0, this.nx - 1);
    return clamp(Math.round((z - this.b.z0) / CS), 0, this.nz - 1) * this.nx + ix;
  }

  oi(x: number, z: number): number {
    const ix = Math.floor((x - this.b.x0) / OC);
    const iz = Math.floor((z - this.b.z0) / OC);
    return ix < 0 || iz < 0 || ix >= this.onx || iz >= this.onz ? -1 : iz * this.onx + ix;
  }

  get raster() {
    return { width: this.onx, height: this.onz, x: this.b.x0 + OC / 2, z: this.b.z0 + OC / 2, cell: OC };
  }

  isOutside(x: number, z: number): boolean {
    const { b } = this;
    return x < b.x0 || x > b.x1 || z < b.z0 || z > b.z1;
  }

  terrainH(x: number, z: number): number {
    if (this.out && this.isOutside(x, z)) return this.out.terrain(x, z);
    return this.sample(this.h, x, z);
  }

  sample(field: Float32Array, x: number, z: number): number {
    const fx = (x - this.b.x0) / CS;
    const fz = (z - this.b.z0) / CS;
    const ix = clamp(Math.floor(fx), 0, this.nx - 2);
    const iz = clamp(Math.floor(fz), 0, this.nz - 2);
    const tx = clamp(fx - ix, 0, 1);
    const tz = clamp(fz - iz, 0, 1);
    const at = iz * this.nx + ix;
    const below = at + this.nx;
    return lerp(lerp(field[at]!, field[at + 1]!, tx), lerp(field[below]!, field[below + 1]!, tx), tz);
  }

  surfaceBiome(x: number, z: number): number {
    for (const { bb, poly, surf } of this.festPads)
      if (x > bb.x0 && x < bb.x1 && z > bb.z0 && z < bb.z1 && inPoly(x, z, poly)) return surf;
    const cell = this.oi(x, z);
    if (cell >= 0 && this.patchSurf[cell]) return this.patchSurf[cell]! - 1;
    if (cell < 0) return this.terrainH(x, z) < WATER_LEVEL ? WATER : GRASS;
    return biomeSurf[this.biome[this.gi(x, z)]!] ?? GRASS;
  }

  waterDepth(x: number, z: number): number {
    return Math.max(0, WATER_LEVEL - this.terrainH(x, z));
  }
  isWaterAt(x: number, z: number): boolean {
    return this.terrainH(x, z) < WATER_LEVEL;
  }

  districtAt(x: number, z: number): District | null {
    if (this.isOutside(x, z)) return null;
    return DISTRICTS[this.districtOf[this.gi(x, z)]! - 1] ?? null;
  }

  // ── Roads ──

  /** The highest surface that is not above the reference; notes what it is. */
  ground(x: number, z: number, reference = 10000, hasKerbs = true): number {
    let best = this.terrainH(x, z);
    let surf = -1;
    let kerb = Number.NEGATIVE_INFINITY;
    let [road, nearest, widest] = [Number.NEGATIVE_INFINITY, 0, 0];
    this.lastEdge = null;
    for (const segment of this.segGrid.at(x, z)) {
      const { ax, az, bx, bz, hw, side, e } = segment;
      const dx = bx - ax;
      const dz = bz - az;
      const length = dx * dx + dz * dz || 1;
      let t = ((x - ax) * dx + (z - az) * dz) / length;
      t = t < 0 ? 0 : t > 1 ? 1 : t;
      const ox = x - ax - dx * t;
      const oz = z - az - dz * t;
      const away = ox * ox + oz * oz;
      const wide = hw + (e.bridge ? 1.6 : side);
      if (away > wide * wide) continue;
      const y = segment.ay + (segment.by - segment.ay) * t + 0.02;
      if (y > reference) continue;
      if (away <= hw * hw) {
        // Of one deck, the nearest piece tells the height: the next one would make stairs of every slope.
        const isOver = y > road + LEVEL;
        if (!isOver && y < road - LEVEL) continue;
        if (isOver || away < nearest) [road, nearest] = [y, away];
        // Where streets cross, the wider one goes on.
        if (!isOver && hw <= widest) continue;
        widest = hw;
        surf = e.surf;
        this.lastEdge = e;
      } else if (hasKerbs && y + KERB > kerb) kerb = y + KERB;
    }
    best = Math.max(best, road);
    if (surf < 0 && kerb > best) {
      best = kerb;
      surf = PAVE;
    }
    this.lastSurf = surf >= 0 ? surf : this.surfaceBiome(x, z);
    for (const ramp of this.ramps.at(x, z)) {
      const [dx, dz] = [x - ramp.x, z - ramp.z];
      const t = 0.5 + (dx * ramp.fx + dz * ramp.fz) / RAMP.len;
      const behind = ((t - 1) * RAMP.len) / RAMP.back;
      if (t < 0 || behind > 1 || Math.abs(dx * ramp.fz - dz * ramp.fx) > RAMP.w / 2) continue;
      const y = ramp.y + RAMP.h * (t < 1 ? t * t : 1 - behind);
      if (y > reference || y < best) continue;
      best = y;
      this.lastSurf = PAVE;
    }
    return best;
  }

  finishEdge(edge: Edge): Edge {
    const { pts } = edge;
    edge.s = new Float32Array(pts.length);
    let [x0, z0, x1, z1] = [Infinity, Infinity, -Infinity, -Infinity];
    for (let at = 0; at < pts.length; at++) {
      const [x, z] = pts[at]!;
      if (at) edge.s[at] = edge.s[at - 1]! + Math.hypot(x - pts[at - 1]![0], z - pts[at - 1]![1]);
      x0 = Math.min(x0, x);
      x1 = Math.max(x1, x);
      z0 = Math.min(z0, z);
      z1 = Math.max(z1, z);
    }
    edge.len = edge.s[pts.length - 1]!;
    return Object.assign(edge, { x0, z0, x1, z1 });
  }

  edgePoint(edge: Pick<Edge, 'pts' | 's' | 'len'> & { y: ArrayLike<number> }, along: number): PlacePoint {
    const { pts, s, y } = edge;
    const where = clamp(along, 0, edge.len);
    if (pts.length < 2) return { x: pts[0]![0], z: pts[0]![1], y: y[0]!, tx: 0, tz: -1, rx: 1, rz: 0, i: 0 };
    let low = 0;
    let high = pts.length - 1;
    while (low < high - 1) {
      const middle = (low + high) >> 1;
      if (s[middle]! <= where) low = middle;
      else high = middle;
    }
    const [ax, az] = pts[low]!;
    const [bx, bz] = pts[low + 1]!;
    const length = s[low + 1]! - s[low]!;
    const t = length > 0 ? (where - s[low]!) / length : 0;
    const by = 1 / (Math.hypot(bx - ax, bz - az) || 1);
    const tx = (bx - ax) * by;
    const tz = (bz - az) * by;
    return {
      x: lerp(ax, bx, t),
      z: lerp(az, bz, t),
      y: lerp(y[low]!, y[low + 1]!, t),
      tx,
      tz,
      rx: -tz,
      rz: tx,
      i: low,
    };
  }

  nearestRoad(x: number, z: number, most = 60, filter?: (edge: Edge) => unknown): RoadPoint | null {
    let best: { segment: Segment; d: number; t: number; x: number; z: number } | undefined;
    this.nearSegments.length = 0;
    for (const segment of this.segGrid.query(x - most, z - most, x + most, z + most, this.nearSegments)) {
      if (filter && !filter(segment.e)) continue;
      const found = segDist(x, z, segment.ax, segment.az, segment.bx, segment.bz);
      if (found.d < (best?.d ?? most)) best = { segment, ...found };
    }
    if (!best) return null;
    const { segment, d, t } = best;
    const { e, i } = segment;
    const length = Math.hypot(segment.bx - segment.ax, segment.bz - segment.az) || 1;
    const tx = (segment.bx - segment.ax) / length;
    const tz = (segment.bz - segment.az) / length;
    return {
      d,
      x: best.x,
      z: best.z,
      y: lerp(segment.ay, segment.by, t),
      e,
      i,
      t,
      tx,
      tz,
      rx: -tz,
      rz: tx,
      side: (x - best.x) * -tz + (z - best.z) * tx >= 0 ? 1 : -1,
      s: e.s[i]! + t * length,
    };
  }

  onCarriageway(x: number, z: number, y: number, except?: Edge): boolean {
    for (const { e, i, ax, az, ay, bx, bz, by, hw } of this.segGrid.at(x, z)) {
      if (e === except) continue;
      const dx = bx - ax;
      const dz = bz - az;
      const length = dx * dx + dz * dz;
      const t = length ? ((x - ax) * dx + (z - az) * dz) / length : 0;
      if ((t < 0 && i === 0) || (t > 1 && i === e.pts.length - 2)) continue;
      const on = clamp(t, 0, 1);
      if (Math.hypot(x - ax - dx * on, z - az - dz * on) < hw - 0.05 && Math.abs(lerp(ay, by, on) - y) < 1.5)
        return true;
    }
    return false;
  }

  offRoad(x: number, z: number, margin: number, except?: Edge): boolean {
    const reach = margin + 1; // Segments are filed with their own width.
    return this.segGrid
      .query(x - reach, z - reach, x + reach, z + reach)
      .every(({ e, ax, az, bx, bz, hw }) => e === except || segDist(x, z, ax, az, bx, bz).d >= hw + margin);
  }

  nodeNear(x: number, z: number, extra = 0): RoadNode | null {
    const found = this.nodeGrid.query(x - 40, z - 40, x + 40, z + 40);
    return found.find((node) => Math.hypot(node.x - x, node.z - z) < node.r + extra) ?? null;
  }

  railPoint(s: number): PlacePoint {
    return this.edgePoint(this.rail, s);
  }

  // ── What stands there ──

  addCollider(collider: Collider): Collider {
    this.cols.push(collider);
    const { k, x, z, r = 0 } = collider;
    if (k === 'seg') {
      const { x1 = x, z1 = z, x2 = x, z2 = z } = collider;
      this.colGrid.add(
        collider,
        Math.min(x1, x2) - r,
        Math.min(z1, z2) - r,
        Math.max(x1, x2) + r,
        Math.max(z1, z2) + r,
      );
    } else {
      const half = k === 'box' ? Math.hypot(collider.hx!, collider.hz!) : r;
      this.colGrid.add(collider, x - half, z - half, x + half, z + half);
    }
    return collider;
  }

  /** Good until the next call. */
  colliders(x0: number, z0: number, x1: number, z1: number): readonly Collider[] {
    this.near.length = 0;
    return this.colGrid.query(x0, z0, x1, z1, this.near);
  }

  /** Calls with the cells near a line. */
  rasterSeg(ax: number, az: number, bx: number, bz: number, r: number, use: (index: number) => void): void {
    const { b, onx, onz } = this;
    const x0 = clamp(Math.floor((Math.min(ax, bx) - r - b.x0) / OC), 0, onx - 1);
    const x1 = clamp(Math.floor((Math.max(ax, bx) + r - b.x0) / OC), 0, onx - 1);
    const z0 = clamp(Math.floor((Math.min(az, bz) - r - b.z0) / OC), 0, onz - 1);
    const z1 = clamp(Math.floor((Math.max(az, bz) + r - b.z0) / OC), 0, onz - 1);
    const dx = bx - ax;
    const dz = bz - az;
    const by = 1 / (dx * dx + dz * dz || 1);
    for (let iz = z0; iz <= z1; iz++) {
      const pz = b.z0 + (iz + 0.5) * OC - az;
      for (let ix = x0; ix <= x1; ix++) {
        const px = b.x0 + (ix + 0.5) * OC - ax;
        let t = (px * dx + pz * dz) * by;
        t = t < 0 ? 0 : t > 1 ? 1 : t;
        const ox = px - dx * t;
        const oz = pz - dz * t;
        if (ox * ox + oz * oz <= r * r) use(iz * onx + ix);
      }
    }
  }

  freeSpot(x: number, z: number, r: number, most = 80): [number, number] | null {
    const isFree = (cx: number, cz: number) => {
      for (let dx = -r; dx <= r; dx += OC)
        for (let dz = -r; dz <= r; dz += OC) {
          const cell = this.oi(cx + dx, cz + dz);
          if (cell < 0 || ![0, 6, 7].includes(this.occ[cell]!)) return false;
        }
      return true;
    };
    if (isFree(x, z)) return [x, z];
    for (let away = 3; away <= most; away += 3) {
      const count = Math.max(8, Math.round(1.2 * away));
      for (let at = 0; at < count; at++) {
        const angle = (2 * Math.PI * at) / count;
        const spot: [number, number] = [x + Math.cos(angle) * away, z + Math.sin(angle) * away];
        if (isFree(...spot)) return spot;
      }
    }
    return null;
  }

  adTheme(x: number, z: number): string {
    if (Math.hypot(x - HUB.x, z - HUB.z) < 950) return 'fest';
    const district = this.districtAt(x, z);
    if (!district) return 'city';
    if (district.id === 'jurmala') return 'jurmala';
    if (district.id === 'bikernieki') return 'track';
    const themes: Partial<Record<District['style'], string>> = {
      airport: 'air',
      hansa: 'old',
      jugend: 'centre',
      port: 'port',
      industry: 'port',
    };
    return themes[district.style] ?? 'city';
  }

  stats(): Record<string, number> {
    const counted = ['nodes', 'edges', 'buildings', 'trees', 'flora', 'props', 'parked', 'patches'] as const;
    const counts: Record<string, number> = Object.fromEntries(counted.map((name) => [name, this[name].length]));
    return { ...counts, colliders: this.cols.length, roadKm: this.edges.reduce((sum, { len }) => sum + len, 0) / 1000 };
  }
}

/** Grounds differ a little from place to place. */
export const tint = (x: number, z: number): number =>
  (noise2(x / 60, z / 60, 4) - 0.5) * 0.25 + (hash2(Math.round(x), Math.round(z), 2) - 0.5) * 0.06;
export const isStone = (surf: number): boolean => surf === COBBLE;
