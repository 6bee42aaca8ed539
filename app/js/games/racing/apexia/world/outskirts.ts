/*
 * Lays a belt of land and sea round the city, with roads, trees and lamps. Heights and zones
 * follow from position: outWater gives the distance to water, outZone the kind of ground, outerH
 * the bare height, and terrain fits that height to the roads. A coarse raster caches water
 * distance and zone once it is built. buildOutskirts runs the stages in a fixed order, as the
 * roads are entered in occ and grid, which the woods then consult, and the lamps follow the
 * finished roads.
 */
import {
  type Bounds,
  clamp,
  Grid,
  hash2,
  inPoly,
  lerp,
  noise2,
  type Point,
  polyBox,
  segGap,
  smooth,
} from '../core/math.ts';
import { ROADS } from '../map/kinds.ts';
import { RIVERS } from '../map/water.ts';
import { surfaceLayer } from '../pictures/surfaces.ts';
import type { Colour } from '../scene/batch.ts';
import { fileSegments } from './network.ts';
import type { Edge, Prop, RoadNode, Segment, Tree } from './records.ts';
import { coastDistance, riverLine } from './terrain.ts';
import { WATER_LEVEL, type World } from './world.ts';

/** How far the land goes on, where the city's heights fade out, and where its shores end. */
const WIDE = 1250;
/**
 * Within BLEND of the edge the height passes from the city's to the belt's own; within SEAM the
 * correction that parts land from water fades in.
 */
const BLEND = 260;
const SEAM = 60;
const CELL = 6;
const RASTER = 25;
/** What stands out there keeps away from the city's edge; lamps go only so far. */
const GAP = 14;
const LAMPS = 320;
/** Cars may go so far beyond the city. */
const LIMIT = 900;

/**
 * The position in this list is what the raster stores, so water has to stay first: outKind takes 0
 * for it.
 */
export const ZONES = ['water', 'dunes', 'pines', 'meadow', 'forest', 'field'] as const;
export type Zone = (typeof ZONES)[number];
const fields: readonly { kind: Zone; poly: readonly Point[] }[] = [
  {
    kind: 'field',
    poly: [
      [-4700, 600],
      [-3540, 700],
      [-3560, 1900],
      [-4700, 2100],
    ],
  },
  {
    kind: 'field',
    poly: [
      [-2600, 3060],
      [-700, 3060],
      [-500, 4200],
      [-2800, 4200],
    ],
  },
  {
    kind: 'field',
    poly: [
      [3560, 900],
      [4700, 700],
      [4700, 2000],
      [3560, 2100],
    ],
  },
  {
    kind: 'field',
    poly: [
      [900, 3080],
      [1500, 3080],
      [1460, 4200],
      [700, 4200],
    ],
  },
];
const groundOf: Readonly<Record<Zone, readonly [number, number, number]>> = {
  water: [92, 88, 70],
  dunes: [232, 212, 168],
  pines: [112, 112, 66],
  meadow: [134, 150, 74],
  forest: [84, 98, 50],
  field: [186, 172, 92],
};

/**
 * One straight stretch of a river: its two points, half its width, and a box beyond which it is
 * ignored.
 */
interface Reach {
  pts: readonly Point[];
  hw: number;
  bb: Bounds;
}

/** A belt of sea, woods and meadows round the city, so that it does not end at a wall. */
export class Outskirts implements Bounds {
  readonly x0: number;
  readonly z0: number;
  readonly x1: number;
  readonly z1: number;
  readonly rivers: Reach[] = [];
  readonly zones = fields.map((zone) => ({ ...zone, bb: polyBox(zone.poly) }));
  readonly roads: Edge[] = [];
  readonly grid = new Grid<Segment>(32);
  readonly exits = new Map<number, Edge>();
  readonly trees: Tree[] = [];
  readonly lamps: Prop[] = [];
  readonly limit: Bounds & { race: number; brake: number };
  readonly occ: Uint8Array;
  readonly onx: number;
  readonly onz: number;
  raster: { nx: number; nz: number; cell: number; cells: Uint8Array; sd: Float32Array; road: boolean } | undefined;
  private readonly w: World;

  constructor(world: World) {
    this.w = world;
    const { b } = world;
    this.x0 = b.x0 - WIDE;
    this.z0 = b.z0 - WIDE;
    this.x1 = b.x1 + WIDE;
    this.z1 = b.z1 + WIDE;
    this.limit = { x0: b.x0 - LIMIT, x1: b.x1 + LIMIT, z0: b.z0 - LIMIT, z1: b.z1 + LIMIT, race: 26, brake: 11 };
    this.onx = Math.ceil((this.x1 - this.x0) / CELL);
    this.onz = Math.ceil((this.z1 - this.z0) / CELL);
    this.occ = new Uint8Array(this.onx * this.onz);
    for (const river of RIVERS) {
      const line = riverLine(river) as [number, number, number][];
      for (let at = 0; at + 1 < line.length; at++) {
        const [a, c] = [line[at]!, line[at + 1]!];
        if (!this.outside(a[0], a[1]) && !this.outside(c[0], c[1])) continue;
        // The third numbers are full widths: 80 and 100 give a half width of 45.
        const hw = (a[2] + c[2]) / 4;
        const pts: Point[] = [
          [a[0], a[1]],
          [c[0], c[1]],
        ];
        const box = polyBox(pts);
        // outerH lets the shore act up to 160 from the bank, so a river more than 170 away can be
        // skipped without a step in the ground.
        const wide = hw + 170;
        this.rivers.push({
          pts,
          hw,
          bb: { x0: box.x0 - wide, z0: box.z0 - wide, x1: box.x1 + wide, z1: box.z1 + wide },
        });
      }
    }
  }

  outside(x: number, z: number): boolean {
    return this.w.isOutside(x, z);
  }
  edgeDist(x: number, z: number): number {
    const { b } = this.w;
    return Math.hypot(x - clamp(x, b.x0, b.x1), z - clamp(z, b.z0, b.z1));
  }
  outCoast(x: number, z: number): number {
    return coastDistance(x, z);
  }

  /** Below 0 in the water. Far from every shore the coarse raster knows enough. */
  outWater(x: number, z: number): number {
    const { raster } = this;
    if (raster) {
      const fx = (x - this.x0) / raster.cell - 0.5;
      const fz = (z - this.z0) / raster.cell - 0.5;
      const [ix, iz] = [Math.floor(fx), Math.floor(fz)];
      if (ix >= 0 && iz >= 0 && ix + 1 < raster.nx && iz + 1 < raster.nz) {
        const at = iz * raster.nx + ix;
        const { sd, nx } = raster;
        const value = lerp(lerp(sd[at]!, sd[at + 1]!, fx - ix), lerp(sd[at + nx]!, sd[at + nx + 1]!, fx - ix), fz - iz);
        // Near a shore the blend is too rough, and the exact way below is taken. Cells in the city
        // hold NaN, which fails both tests, so the same happens along its edge.
        if (value > 40 || value < -40) return value;
      }
    }
    let d = this.outCoast(x, z);
    for (const { pts, hw, bb } of this.rivers) {
      if (x < bb.x0 || x > bb.x1 || z < bb.z0 || z > bb.z1) continue;
      const [a, c] = pts as [Point, Point];
      d = Math.min(d, segGap(x, z, a[0], a[1], c[0], c[1]) - hw);
    }
    return d;
  }

  outZone(x: number, z: number, sd?: number): Zone {
    // sd also counts rivers and is no greater than the distance to the coast, so above 400 it
    // settles that the coast is far. Otherwise the coast is measured: 30 from a river but 900 from
    // the sea makes no dune.
    const coast = sd !== undefined && sd > 400 ? sd : this.outCoast(x, z);
    if (coast < 95) return coast < 36 ? 'dunes' : 'pines';
    const zone = this.zones.find(
      ({ bb, poly }) => x > bb.x0 && x < bb.x1 && z > bb.z0 && z < bb.z1 && inPoly(x, z, poly),
    );
    if (zone) return zone.kind;
    return noise2(x / 380, z / 380, 331) > 0.62 ? 'meadow' : 'forest';
  }

  /**
   * Answers null beside water or the city as well as in them, since a 0 in the cell or one of its
   * four neighbours is enough. Border cells are turned away first, so that the neighbours exist.
   */
  outKind(x: number, z: number): Zone | null {
    const { nx, nz, cells, cell } = this.outRaster();
    const [ix, iz] = [Math.floor((x - this.x0) / cell), Math.floor((z - this.z0) / cell)];
    if (ix < 1 || iz < 1 || ix >= nx - 1 || iz >= nz - 1) return null;
    const at = iz * nx + ix;
    return [at, at - 1, at + 1, at - nx, at + nx].some((one) => cells[one] === 0) ? null : ZONES[cells[at]!]!;
  }

  outRaster(): NonNullable<Outskirts['raster']> {
    if (this.raster) return this.raster;
    const nx = Math.ceil((this.x1 - this.x0) / RASTER);
    const nz = Math.ceil((this.z1 - this.z0) / RASTER);
    const cells = new Uint8Array(nx * nz);
    const sd = new Float32Array(nx * nz).fill(Number.NaN);
    for (let iz = 0, at = 0; iz < nz; iz++) {
      for (let ix = 0; ix < nx; ix++, at++) {
        const [x, z] = [this.x0 + (ix + 0.5) * RASTER, this.z0 + (iz + 0.5) * RASTER];
        if (!this.outside(x, z)) continue;
        sd[at] = this.outWater(x, z);
        cells[at] = sd[at]! < 0 ? 0 : ZONES.indexOf(this.outZone(x, z, sd[at]));
      }
    }
    // this.raster is set last, so outWater works out exact values while the cells are being
    // filled.
    return (this.raster = { nx, nz, cell: RASTER, cells, sd, road: false });
  }

  /** Ground before any road lies on it. At the city's edge it is the city's. */
  outerH(x: number, z: number): number {
    const { w } = this;
    const [cx, cz] = [clamp(x, w.b.x0, w.b.x1), clamp(z, w.b.z0, w.b.z1)];
    const d = Math.hypot(x - cx, z - cz);
    const base = w.sample(w.h, cx, cz);
    if (d === 0) return base;
    const sd = this.outWater(x, z);
    const shore = smooth(0, 160, sd);
    const hills = (noise2(x / 520, z / 520, 311) - 0.5) * 5.5 + (noise2(x / 150, z / 150, 313) - 0.5) * 1.3;
    // The sea bed sinks by 1 in 10, down to -6.1. On land the hills grow in over the first 160
    // from the shore, so the ground beside the water stays low.
    const target = sd < 0 ? Math.max(-6.1, WATER_LEVEL - 0.5 + 0.1 * sd) : 0.55 + shore * (hills + 3);
    const h = lerp(base, target, smooth(0, BLEND, d));
    // Keeps the bed under the water level and land above it: at sd = 0 land is at least 0.25
    // above, from sd = 40 on at least 0.5.
    const held =
      sd < 0
        ? Math.min(h, WATER_LEVEL - 0.35 + Math.max(-0.4, 0.05 * sd))
        : Math.max(h, WATER_LEVEL + 0.25 + 0.25 * Math.min(1, sd / 40));
    // Comes in bit by bit from the edge, because there the height must equal the city's, or a
    // crack would open.
    return h + (held - h) * smooth(0, SEAM, d);
  }

  outNearRoad(x: number, z: number): boolean {
    return this.grid.at(x, z).length > 0;
  }

  /** Flush with its roads, and sloping away beside them. */
  terrain(x: number, z: number): number {
    let h = this.outerH(x, z);
    // road is set once the roads are complete; until then this gives the bare ground.
    if (!this.raster?.road || !this.outNearRoad(x, z)) return h;
    for (const { ax, az, ay, bx, bz, by, hw, side } of this.grid.at(x, z)) {
      const dx = bx - ax;
      const dz = bz - az;
      const t = clamp(((x - ax) * dx + (z - az) * dz) / (dx * dx + dz * dz || 1), 0, 1);
      const out = Math.max(0, Math.hypot(x - ax - dx * t, z - az - dz * t) - hw - side - 0.5);
      if (out > 12) continue;
      const y = lerp(ay, by, t) - 0.08;
      // With out = 5, the ground is held between y - 3 and y + 2.
      h = clamp(h, y - 0.6 * out, y + 0.4 * out);
    }
    return h;
  }

  colour(x: number, z: number): Colour {
    const base = groundOf[this.outKind(x, z) ?? (this.outCoast(x, z) < 60 ? 'dunes' : 'meadow')];
    const n = 1 + (noise2(x / 60, z / 60, 4) - 0.5) * 0.3;
    // The fourth number is the surface layer. Light zones can pass 255 after shading, as 232 *
    // 1.12 does, hence the cap.
    return [base[0] * n, base[1] * n, base[2] * n, surfaceLayer('ground')].map((value) =>
      Math.min(255, Math.round(value)),
    ) as unknown as Colour;
  }

  // ── What lies there ──

  /** Marks cells, or with less than 0 asks whether all are free. */
  outMark(x0: number, z0: number, x1: number, z1: number, test: (x: number, z: number) => boolean, v: number): boolean {
    const column = (x: number) => clamp(Math.floor((x - this.x0) / CELL), 0, this.onx - 1);
    const row = (z: number) => clamp(Math.floor((z - this.z0) / CELL), 0, this.onz - 1);
    let isFree = true;
    for (let iz = row(z0); iz <= row(z1); iz++) {
      for (let ix = column(x0); ix <= column(x1); ix++) {
        if (!test(this.x0 + (ix + 0.5) * CELL, this.z0 + (iz + 0.5) * CELL)) continue;
        const at = iz * this.onx + ix;
        const held = this.occ[at]!;
        if (held) isFree = false;
        if (v < 0 && held) return false;
        // A smaller mark wins: 1 replaces 3, but 3 does not replace 1.
        if (v >= 0 && (held === 0 || held > v)) this.occ[at] = v;
      }
    }
    return isFree;
  }

  outRect(x: number, z: number, tx: number, tz: number, hw: number, hd: number, v: number): boolean {
    const wide = Math.abs(tx) * hw + Math.abs(tz) * hd;
    const deep = Math.abs(tz) * hw + Math.abs(tx) * hd;
    const isIn = (px: number, pz: number) =>
      Math.abs((px - x) * tx + (pz - z) * tz) <= hw && Math.abs(-(px - x) * tz + (pz - z) * tx) <= hd;
    return this.outMark(x - wide, z - deep, x + wide, z + deep, isIn, v);
  }

  outFits(x: number, z: number, tx: number, tz: number, hw: number, hd: number, pad: number): boolean {
    const places = [
      [0, 0],
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ] as const;
    // The centre and the four corners must lie outside the city, clear of its edge and at least 10
    // from water. The cells come last, as a question that marks nothing.
    const isGood = places.every(([u, v]) => {
      const [px, pz] = [x + tx * u * hw - tz * v * hd, z + tz * u * hw + tx * v * hd];
      return this.outside(px, pz) && this.edgeDist(px, pz) >= GAP + pad && this.outWater(px, pz) >= 10;
    });
    return isGood && this.outRect(x, z, tx, tz, hw + pad, hd + pad, -1);
  }

  /** Each street that leaves the city goes on until water or the end of the land. */
  buildRoads(): void {
    const { w } = this;
    this.outRaster();
    const { b } = w;
    for (const node of w.nodes) {
      const isAtEdge = Math.min(node.x - b.x0, b.x1 - node.x, node.z - b.z0, b.z1 - node.z) < 4;
      // Goes by the first arm of the node, turned about, so the road carries on from the street.
      // The arms must have been filled by now; a node without one gets no road.
      const [from] = node.arms;
      if (!isAtEdge || !from) continue;
      const road = this.roadFrom(node, from.e, -from.dx, -from.dz);
      if (!road) continue;
      this.roads.push(road);
      this.exits.set(node.id, road);
      fileSegments(w, road);
      for (const [at, [x, z]] of road.pts.entries()) {
        // A square round the middle of each step; at steps of 18 the squares overlap and leave no
        // gap along the road.
        if (at)
          this.outRect(
            (x + road.pts[at - 1]![0]) / 2,
            (z + road.pts[at - 1]![1]) / 2,
            1,
            0,
            road.hw + 12,
            road.hw + 12,
            1,
          );
        const next = road.pts[at + 1];
        if (!next) continue;
        const segment = {
          e: road,
          i: at,
          ax: x,
          az: z,
          ay: road.y[at]!,
          bx: next[0],
          bz: next[1],
          by: road.y[at + 1]!,
          hw: road.hw,
          side: 0,
        };
        this.grid.add(
          segment,
          Math.min(x, next[0]) - 24,
          Math.min(z, next[1]) - 24,
          Math.max(x, next[0]) + 24,
          Math.max(z, next[1]) + 24,
        );
      }
    }
    this.raster!.road = true;
  }

  private roadFrom(node: RoadNode, before: Edge, dx: number, dz: number): Edge | undefined {
    const { b } = this.w;
    // Straight out first: a road along the edge would lie half in the city.
    const out: Point = node.x - b.x0 < 4 ? [-1, 0] : b.x1 - node.x < 4 ? [1, 0] : node.z - b.z0 < 4 ? [0, -1] : [0, 1];
    // Half the old direction plus the way out: a street along the edge, (0, 1), with out = (1, 0)
    // starts at about 27 degrees and so does leave the city.
    let angle = Math.atan2(dz * 0.5 + out[1], dx * 0.5 + out[0]);
    const start = angle;
    const pts: Point[] = [[node.x, node.z]];
    let [x, z] = [node.x, node.z];
    for (let step = 0; step < 66; step++) {
      // Bends about the first direction by up to 0.45 radians, growing to that over eight steps.
      // The angle is not summed up, so the road keeps heading outward and cannot curl back.
      angle = start + (noise2(step / 13, node.id, 341) - 0.5) * 0.9 * Math.min(1, step / 8);
      x += Math.cos(angle) * 18;
      z += Math.sin(angle) * 18;
      if (this.outWater(x, z) < 22 || x < this.x0 + 40 || x > this.x1 - 40 || z < this.z0 + 40 || z > this.z1 - 40)
        break;
      pts.push([x, z]);
    }
    // Four steps of 18 are the least. The heights below also take four steps to pass from the
    // node's to the ground's.
    if (pts.length < 5) return undefined;
    const kind =
      before.kind === 'ave' || before.kind === 'highway' ? 'highway' : before.surf === 2 ? 'country' : before.kind;
    const k = ROADS[kind];
    // Ids from 10000 on keep apart from the city's, which count from 0, as long as there are fewer
    // of those. The -1 in nodes stands for the far end, which has no node.
    const road = this.w.finishEdge({
      id: 10000 + this.roads.length,
      name: before.name,
      kind,
      k,
      pts,
      y: [],
      s: new Float32Array(),
      len: 0,
      hw: k.hw,
      surf: k.surf,
      outer: true,
      nodes: [node.id, -1],
      walks: [],
      x0: 0,
      z0: 0,
      x1: 0,
      z1: 0,
    });
    // Passes from the node's height to the ground's, half of each at the second step. From the
    // fourth on the road lies at 1 or higher.
    road.y = pts.map(([px, pz], at) => lerp(node.y, Math.max(0.9, this.outerH(px, pz)) + 0.1, Math.min(1, at / 4)));
    return road;
  }

  buildWoods(): void {
    const near = 15;
    const isRoomy = (x: number, z: number) => this.outMark(x, z, x, z, () => true, -1);
    // Walks a lattice of 15. The hashes depend on position alone, so the same wood grows each
    // time.
    for (let z = this.z0 + 8; z < this.z1; z += near) {
      for (let x = this.x0 + 8; x < this.x1; x += near) {
        const away = this.edgeDist(x, z);
        if (away < GAP) continue;
        const chance = hash2(x, z, 351);
        // Near the city or a road the trees stand dense; elsewhere fewer but larger ones fill the
        // space.
        const isSeen = away < 190 || this.outNearRoad(x + 30, z) || this.outNearRoad(x - 30, z);
        if (chance > (isSeen ? 0.8 : 0.2)) continue;
        const [px, pz] = [x + (hash2(x, z, 352) - 0.5) * near, z + (hash2(x, z, 353) - 0.5) * near];
        const zone = this.outKind(px, pz);
        const share = { water: 0, dunes: 0, pines: 0.8, meadow: 0.05, forest: 1, field: 0.008 }[zone ?? 'water'];
        if (hash2(x, z, 354) > share || !isRoomy(px, pz)) continue;
        // One hash picks both kind and size: 0.6 outside the pines gives a spruce, with s = 1.03
        // where isSeen holds.
        const own = hash2(x, z, 355);
        const kind =
          zone === 'pines' ? 'dunepine' : own < 0.5 ? 'pine' : own < 0.75 ? 'spruce' : own < 0.94 ? 'birch' : 'maple';
        this.trees.push({ x: px, z: pz, y: this.terrain(px, pz), kind, s: (isSeen ? 0.85 : 1.1) + own * 0.3 });
      }
    }
  }

  outLamps(): void {
    for (const road of this.roads) {
      const { lamps: step } = road.k;
      if (!step) continue;
      let side = road.id % 2 ? 1 : -1;
      for (let s = 16; s < road.len - 10; s += step, side = -side) {
        const p = this.w.edgePoint(road, s);
        // The road leads outward, so the first point beyond the limit ends the row.
        if (this.edgeDist(p.x, p.z) > LAMPS) break;
        const off = (road.hw + Math.max(0.6, road.k.side - 0.5)) * side;
        const [x, z] = [p.x + p.rx * off, p.z + p.rz * off];
        // A lamp that would stand on another road is left out, yet the side still changes.
        if (this.outRoadNear(x, z, road, 1.5)) continue;
        this.lamps.push({
          type: 'lamp',
          x,
          z,
          y: p.y,
          yaw: Math.atan2(p.tx, -p.tz) - (side * Math.PI) / 2,
          outer: true,
        });
      }
    }
  }

  outRoadNear(x: number, z: number, road: Edge, margin: number): boolean {
    return this.grid
      .at(x, z)
      .some(({ e, ax, az, bx, bz, hw }) => e !== road && segGap(x, z, ax, az, bx, bz) < hw + margin);
  }
}

export function* buildOutskirts(world: World): Generator<number> {
  world.out = new Outskirts(world);
  yield 0.2;
  world.out.buildRoads();
  yield 0.5;
  world.out.buildWoods();
  yield 0.9;
  world.out.outLamps();
}
